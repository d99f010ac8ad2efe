/*
 * Speed and harvest follow separate tests, a list of ids and mainly the ground material, so they
 * can differ: farmland is harvested but dug at hand speed.
 */
using static Tessaly.Blocks.BlockSet;

namespace Tessaly.Blocks;

public sealed class ItemShovel(byte id, ToolMaterial material) : ItemTool(id, 1, material)
{
    public override float GetStrengthVsBlock(Block block) => IsEffective(block) ? ToolMaterial.EfficiencyOnProperMaterial : 1f;

    public override bool CanHarvestBlock(Block block) => block.Id == SnowBlockId || block.Material == BlockMaterial.Ground;

    private static bool IsEffective(Block block) => block.Id is
        GRASS_ID or DIRT_ID or DIRT_WITH_GRASS_ID or SAND_ID or GRAVEL_ID or SnowBlockId or SnowId or CLAY_ORE_ID or SOUL_SAND_ID;
}
