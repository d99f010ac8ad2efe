using Tessaly.Blocks;

namespace Tessaly.World;

/// <summary>The ids of the blocks that receive random ticks or emit particles.</summary>
internal static class LivingBlocks
{
    private static readonly bool[] Ids = Find();

    public static bool Contains(byte id) => Ids[id];

    private static bool[] Find()
    {
        var ids = new bool[256];
        foreach (Block block in BlockSet.Instance)
            ids[block.Id] = block.NeedsRandomTicks || block.NeedGenerateParticles;
        return ids;
    }
}
