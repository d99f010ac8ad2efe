using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>Looks for a kind of block within a creature's sight.</summary>
public static class BlockSearch
{
    private const int RandomTries = 10;

    /// <summary>Glances at a few cells; it may miss what is there.</summary>
    public static Vector3i? FindBlockRandom(this Mob mob, byte blockId)
    {
        int radius = mob.SightRadius;
        for (int i = 0; i < RandomTries; i++)
        {
            Vector3i cell = mob.Position3i + new Vector3i(Offset(), Offset(), Offset());
            if (Entity.Map!.GetBlockData(cell).Id == blockId)
                return cell;
        }
        return null;

        int Offset() => Chance.Range(-radius, radius + 1);
    }

    /// <summary>The nearest such block to which an open way leads.</summary>
    public static Vector3i? FindBlockFloodFill(this Mob mob, byte blockId)
    {
        Vector3i start = mob.Position3i;
        HashSet<Vector3i> known = [start];
        var open = new Queue<Vector3i>(known);
        while (open.TryDequeue(out Vector3i cell))
        {
            BlockData block = Entity.Map!.GetBlockData(cell);
            if (block.Id == blockId)
                return cell;
            if (block.IsObstacle && cell != start)
                continue;
            foreach (Vector3i direction in Vector3i.Directions)
                if (Vector3i.DistanceSquared(cell + direction, start) <= mob.SightRadius * mob.SightRadius && known.Add(cell + direction))
                    open.Enqueue(cell + direction);
        }
        return null;
    }
}
