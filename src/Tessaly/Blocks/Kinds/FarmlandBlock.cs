/*
 * Keeps its moisture in the data and changes it in random ticks. Water nearby fills it up; without
 * water it falls step by step, and dry soil without a plant becomes dirt. A solid block on top
 * turns it into dirt at once, whatever the moisture.
 */
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>Tilled soil. Its data is its moisture: 7 near water, one less with each dry spell.</summary>
public sealed class FarmlandBlock : Block
{
    private const byte Wet = 7;
    private const int WaterReach = 4;
    private static readonly Rect FertileTop = ConvertCoords(6, 5);

    public FarmlandBlock(byte id) : base(id, BlockMaterial.Ground) => NeedsRandomTicks = true;

    public override byte IdDropped(byte blockMetaData) => BlockSet.DIRT_ID;

    /// <summary>
    /// Moisture 2 to 7 shows the fertile picture, 0 and 1 the ordinary one.
    /// </summary>
    public override Rect GetFace(CubeFace face, byte metaData) =>
        face == CubeFace.Top && metaData > 1 ? FertileTop : base.GetFace(face, metaData);

    public override void OnNeighborBlockChange(Map map, Vector3i position)
    {
        // Plants are exempt even if their material is solid, or a crop would ruin the soil it
        // stands on.
        if (map.GetBlock(position + Vector3i.Up) is { Material.Solid: true } above && above.Material != BlockMaterial.Plants)
            TurnIntoDirt(map, position);
    }

    public override void UpdateTick(Map map, Vector3i pos)
    {
        // Most ticks end here. From 7, bare soil without water needs eight that pass: seven down
        // to 0 and one more to become dirt.
        if (!Chance.OneIn(500))
            return;
        BlockData cell = map.GetBlockData(pos);
        if (IsWaterNearby(map, pos))
            map.SetBlockAndRecompute(cell.WithData(Wet), pos, false);
        else if (cell.Data > 0)
            map.SetBlockAndRecompute(cell.WithData((byte)(cell.Data - 1)), pos, false);
        else if (map.GetBlock(pos + Vector3i.Up)?.Material != BlockMaterial.Plants)
            TurnIntoDirt(map, pos);
    }

    private static void TurnIntoDirt(Map map, Vector3i position) =>
        BlockPlacement.Write(map, position, new BlockData(BlockSet.DIRT_ID, 0, 1, 1));

    private static bool IsWaterNearby(Map map, Vector3i pos)
    {
        // Searches 9 by 9 columns on the soil's own level and the one above, 162 cells at most.
        // Water below the soil doesn't count.
        for (int x = -WaterReach; x <= WaterReach; x++)
            for (int z = -WaterReach; z <= WaterReach; z++)
                for (int y = 0; y <= 1; y++)
                    if (map.GetBlock(pos + new Vector3i(x, y, z))?.Material == BlockMaterial.Water)
                        return true;
        return false;
    }
}
