/*
 * Every 5 ticks, and when the player's DieAction fires, Look rebuilds a single list of the mobs in
 * the 3 by 3 chunks centred on the player's own; between those moments the list may lag behind the
 * world.
 */
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>Keeps track of the creatures in the nine chunks around the player. It only watches, and changes none of them.</summary>
public sealed class MobSightController : IDisposable
{
    private const int Period = 5;
    private readonly List<Mob> _mobs = [];
    private readonly Map _map;
    private readonly Player _player;

    public MobSightController(Map map, Player player)
    {
        _map = map;
        _player = player;
        TimeController.Instance!.SubscribeToTicksCustom(Look, Period);
        player.DieAction += Look;
    }

    /// <summary>
    /// A view of the live list, not a snapshot: the next Look clears and refills it.
    /// </summary>
    public IReadOnlyList<Mob> Mobs => _mobs;

    public void Dispose()
    {
        TimeController.Instance?.UnsubscribeFromTicksCustom(Look, Period);
        _player.DieAction -= Look;
    }

    private void Look()
    {
        _mobs.Clear();
        Vector2i centre = Chunk.ToChunkPosition(_player.Position3i);
        for (int x = -1; x <= 1; x++)
            for (int z = -1; z <= 1; z++)
                _mobs.AddRange(_map.GetChunk(centre + new Vector2i(x, z)).Entities.OfType<Mob>());
    }
}
