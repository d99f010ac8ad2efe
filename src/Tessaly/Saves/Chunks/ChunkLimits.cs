using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Saves;

/// <summary>
/// What one chunk may hold. A world may come from anybody, and a record of some kilobytes can unpack to more than a game could
/// move in a minute.
/// </summary>
internal static class ChunkLimits
{
    /// <summary>Takes out of a chunk's tree what no play can have put there.</summary>
    /// <returns>Whether there was anything.</returns>
    public static bool Apply(NbtFile record)
    {
        bool isTooMuch = false;
        if (record.TryQuery<NbtList>("//Level/Entities") is { Count: > Entity.MostLoaded } entities)
            Keep(entities.Take(Entity.MostLoaded), entities);
        // A cell has one container: the last of those that claim it.
        if (record.TryQuery<NbtList>("//Level/TileEntities") is { Count: > 1, ElementType: NbtTagType.Compound } containers)
            Keep(containers.Cast<NbtCompound>().Reverse().DistinctBy(GetCell).Reverse(), containers);
        return isTooMuch;

        void Keep(IEnumerable<NbtTag> kept, NbtList all)
        {
            var list = new NbtList(all.Name, [.. kept]);
            if (list.Count == all.Count)
                return;
            record.Query<NbtCompound>("//Level").Set(list);
            isTooMuch = true;
        }
    }

    private static Vector3i? GetCell(NbtCompound container) =>
        container.TryQuery<NbtInt>("//x") is { } x && container.TryQuery<NbtInt>("//y") is { } y && container.TryQuery<NbtInt>("//z") is { } z
            ? Chunk.ToLocalPosition(new Vector3i(x.Value, y.Value, z.Value))
            : null;
}
