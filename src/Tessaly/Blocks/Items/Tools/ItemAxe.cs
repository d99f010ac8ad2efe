/*
 * Digs at its material's speed on wood, and on slabs and pumpkins by id whatever their material;
 * other blocks get hand speed.
 */
using static Tessaly.Blocks.BlockSet;

namespace Tessaly.Blocks;

public sealed class ItemAxe(byte id, ToolMaterial material) : ItemTool(id, 3, material)
{
    public override float GetStrengthVsBlock(Block block) =>
        block.Material == BlockMaterial.Wood || block.Id is DOUBLE_SLAB_ID or SLAB_ID or PUMPKIN_ID
            ? ToolMaterial.EfficiencyOnProperMaterial
            : 1f;
}
