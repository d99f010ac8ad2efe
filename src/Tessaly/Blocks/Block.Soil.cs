/*
 * Decides whether a plant may stand on this block. CanSustainPlant first lets a flower judge by
 * block id, then asks for the plant's type in the cell above and matches it against the id, the
 * neighbours or the cell's data. A plant type without a rule is refused.
 */
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Blocks;

// The block as ground under a plant. The position is that of the ground.
public partial class Block
{
    public bool CanSustainPlant(Map map, Vector3i position, IPlantable plant)
    {
        if (plant is FlowerBlock flower && flower.CanThisPlantGrowOnThisBlockId(Id))
            return true;
        // In the Beach rule the pattern binds tighter than &&, so sand needs water beside it just
        // as dirt does.
        return plant.GetPlantType(map, position + Vector3i.Up) switch
        {
            EnumPlantType.Plains => Id is BlockSet.DIRT_WITH_GRASS_ID or BlockSet.DIRT_ID,
            EnumPlantType.Beach =>
                Id is BlockSet.SAND_ID or BlockSet.DIRT_WITH_GRASS_ID or BlockSet.DIRT_ID && HasWaterBeside(map, position),
            EnumPlantType.Water => map.GetBlockData(position) is { Data: 0, Block.Material: var material }
                && material == BlockMaterial.Water,
            EnumPlantType.Crop => Id == BlockSet.FARMLAND_ID,
            _ => false,
        };
    }

    /// <summary>Moist farmland.</summary>
    public bool IsFertile(Map map, Vector3i position) =>
        Id == BlockSet.FARMLAND_ID && map.GetBlockData(position).Data != 0;

    /// <summary>
    /// Looks at the first four entries of Directions; a null block counts as dry.
    /// </summary>
    private static bool HasWaterBeside(Map map, Vector3i position)
    {
        for (int i = 0; i < 4; i++)
            if (map.GetBlock(position + Vector3i.Directions[i])?.Material == BlockMaterial.Water)
                return true;
        return false;
    }
}
