/*
 * Shows the server's roster of other players as pooled avatars. While enabled, it listens to the
 * room's events: lists and arrivals take avatars from the pool, departures put them back. Updates,
 * moves and actions go to the avatar stored under the player's id, and are dropped if there is
 * none.
 */
using Engine.Widgets;
using Protocol;
using Tessaly.Foundation;

namespace Tessaly.Online;

/// <summary>Keeps one <see cref="Enemy"/> for each of the room's other players.</summary>
public sealed class Avatars : Component
{
    private const int MostAvatars = 40;

    /// <summary>The names lie under the overlay.</summary>
    private const int NamesDepth = -10;

    private readonly Multiplayer _server = Multiplayer.Instance;

    /// <summary>By player id.</summary>
    public Dictionary<int, Enemy> Enemies { get; } = [];

    /// <summary>
    /// Built on first use, as a field initializer could not reach SceneObject.
    /// </summary>
    private SceneObjectPool<Enemy> EnemiesCache => field ??= new(Enemy.Template, SceneObject, 0, MostAvatars);

    protected override void OnCreated() => SceneObject.Add<Panel>().Depth = NamesDepth;

    protected override void OnEnabled()
    {
        _server.PlayersListReceived += OnListed;
        AtDisable(() => _server.PlayersListReceived -= OnListed);
        _server.PlayerJoinedRoom += AddEnemy;
        AtDisable(() => _server.PlayerJoinedRoom -= AddEnemy);
        _server.PlayerLeftRoom += RemoveEnemy;
        AtDisable(() => _server.PlayerLeftRoom -= RemoveEnemy);
        _server.PlayerInfoUpdated += OnUpdated;
        AtDisable(() => _server.PlayerInfoUpdated -= OnUpdated);
        _server.EnemyMoved += OnMoved;
        AtDisable(() => _server.EnemyMoved -= OnMoved);
        _server.EnemyActioned += OnActioned;
        AtDisable(() => _server.EnemyActioned -= OnActioned);
        // Players who were listed before the handlers were bound raise no event here, so they are
        // fetched now.
        RefreshEnemies();
    }

    private void OnListed(List<PlayerInfo> players) => RefreshEnemies();

    /// <summary>
    /// Only adds and updates; taking avatars away is left to RemoveEnemy.
    /// </summary>
    private void RefreshEnemies()
    {
        foreach (PlayerInfo player in _server.Enemies.Values)
        {
            if (Enemies.TryGetValue(player.Id, out Enemy? enemy))
                enemy.Info = player;
            else
                AddEnemy(player);
        }
    }

    private void AddEnemy(PlayerInfo player)
    {
        // A repeated arrival must not take a second avatar for the same id. Setting Info comes
        // last and dresses and places the avatar.
        if (!Enemies.ContainsKey(player.Id) && _server.Enemies.ContainsKey(player.Id))
            (Enemies[player.Id] = EnemiesCache.Get()).Info = player;
    }

    private void RemoveEnemy(int id)
    {
        if (!Enemies.Remove(id, out Enemy? enemy))
            return;
        EnemiesCache.Put(enemy);
    }

    /// <summary>
    /// Copies name and skin only, so the last reported camera stays.
    /// </summary>
    private void OnUpdated(PlayerInfo player) => Enemies.GetValueOrDefault(player.Id)?.UpdateInfo(player);

    private void OnMoved(MultiplayerCamera camera)
    {
        if (!Enemies.TryGetValue(camera.PlayerId, out Enemy? enemy))
            return;
        // Move reads Info.Camera, so the new camera must be stored first.
        enemy.Info.Camera = camera;
        enemy.Move(withTween: true);
    }

    private void OnActioned(PlayerAction action) => Enemies.GetValueOrDefault(action.PlayerId)?.Action(action.Action);
}
