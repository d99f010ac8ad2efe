/*
 * Answers through IPlantable which plant stands here and what kind of ground it asks for. The type
 * is decided by id in this class, whereas subclasses can override the accepted soil and the box.
 */
using Tessaly.Foundation;
using Tessaly.World;
using static Tessaly.Blocks.BlockSet;

namespace Tessaly.Blocks;

public class FlowerBlock(byte id) : PlantBlock(id, BlockMaterial.Plants), IPlantable
{
    public EnumPlantType GetPlantType(Map map, Vector3i position) =>
        Id is CROPS_BLOCK_ID or PumpkinStem or MelonStem ? EnumPlantType.Crop : EnumPlantType.Plains;

    public int GetPlantId(Map map, Vector3i position) => Id;

    public virtual bool CanThisPlantGrowOnThisBlockId(byte id) => id is DIRT_WITH_GRASS_ID or DIRT_ID or FARMLAND_ID;

    public override Vector3 GetSize(BlockData blockData) => new(0.19f, 0.6f, 0.19f);

    public override Vector3 GetCenterOffset(BlockData blockData) => new(0f, -0.22f, 0f);
}
