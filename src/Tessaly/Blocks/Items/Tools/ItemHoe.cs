/*
 * A use turns dirt or grass that is hit on its top face into farmland and costs one use, while
 * breaking blocks wears nothing.
 */
using Tessaly.Foundation;
using Tessaly.World;
using static Tessaly.Blocks.BlockSet;

namespace Tessaly.Blocks;

/// <summary>Tills dirt from above into farmland.</summary>
public sealed class ItemHoe(byte id, ToolMaterial material) : ItemTool(id, 1, material)
{
    public override bool OnBlockDestroyed(Map map, ItemStack stack, byte blockId, Vector3i position) => false;

    public override void OnItemUse(Map map, ItemStack stack, Ray ray)
    {
        map.GetPositions(ray, out Vector3i? above, out Vector3i? soil);
        if (above == null || soil == null || RayBoxCollision.GetBlockSide(map, ray) != CardinalDirections.Top)
            return;
        if (map.GetBlock(soil.Value)?.Id is not (DIRT_WITH_GRASS_ID or DIRT_ID))
            return;
        // The soil starts at moisture 1, which still shows the ordinary top. When the write is
        // refused, the hoe keeps its use.
        if (!BlockPlacement.Write(map, soil.Value, new BlockData(FARMLAND_ID, 1, 1, 1)))
            return;
        stack.DamageItem(1);
        map.NotifyBlockChange(above.Value);
    }
}
