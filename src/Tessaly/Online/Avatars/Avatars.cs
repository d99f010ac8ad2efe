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
    private readonly Subscriptions _subscriptions = new();
    private SceneObjectPool<Enemy> _enemiesCache = null!;

    /// <summary>By player id.</summary>
    public Dictionary<int, Enemy> Enemies { get; } = [];

    protected override void OnCreated()
    {
        SceneObject.Add<Panel>().Depth = NamesDepth;
        _enemiesCache = new SceneObjectPool<Enemy>(Enemy.Template, SceneObject, 0, MostAvatars);
        _subscriptions.Add(() => _server.PlayersListReceived += OnListed, () => _server.PlayersListReceived -= OnListed);
        _subscriptions.Add(() => _server.PlayerJoinedRoom += AddEnemy, () => _server.PlayerJoinedRoom -= AddEnemy);
        _subscriptions.Add(() => _server.PlayerLeftRoom += RemoveEnemy, () => _server.PlayerLeftRoom -= RemoveEnemy);
        _subscriptions.Add(() => _server.PlayerInfoUpdated += OnUpdated, () => _server.PlayerInfoUpdated -= OnUpdated);
        _subscriptions.Add(() => _server.EnemyMoved += OnMoved, () => _server.EnemyMoved -= OnMoved);
        _subscriptions.Add(() => _server.EnemyActioned += OnActioned, () => _server.EnemyActioned -= OnActioned);
        RefreshEnemies();
    }

    protected override void OnDisabled() => _subscriptions.Clear();

    private void OnListed(List<PlayerInfo> players) => RefreshEnemies();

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
        if (!Enemies.ContainsKey(player.Id))
            (Enemies[player.Id] = _enemiesCache.Get()).Info = player;
    }

    private void RemoveEnemy(int id)
    {
        if (!Enemies.Remove(id, out Enemy? enemy))
            return;
        ChatHistory.Remove(enemy.Info.Name);
        _enemiesCache.Put(enemy);
    }

    private void OnUpdated(PlayerInfo player) => Enemies.GetValueOrDefault(player.Id)?.UpdateInfo(player);

    private void OnMoved(MultiplayerCamera camera)
    {
        if (!Enemies.TryGetValue(camera.PlayerId, out Enemy? enemy))
            return;
        enemy.Info.Camera = camera;
        enemy.Move(withTween: true);
    }

    private void OnActioned(PlayerAction action) => Enemies.GetValueOrDefault(action.PlayerId)?.Action(action.Action);
}
