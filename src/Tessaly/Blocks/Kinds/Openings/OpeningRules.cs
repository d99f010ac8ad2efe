using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>What doors and trapdoors have in common: one bit of their data opens them.</summary>
internal static class OpeningRules
{
    public const byte Open = 4;

    public static void Toggle(Map map, Vector3i position)
    {
        BlockData cell = map.GetBlockData(position);
        BlockData turned = cell.WithData((byte)(cell.Data ^ Open));
        map.OnSetBlock(position, cell.Id, cell.Id, turned.Data, cell.Data);
        map.SetBlockAndRecompute(turned, position, true);
        // Nobody whom the panel touches may walk on through it.
        foreach (Entity mob in map.GetEntitiesWithinAABB(typeof(Mob), cell.Block!.GetCollisionBoundingBox(turned, position, map)))
            ((Mob)mob).FindRoom();
    }
}
