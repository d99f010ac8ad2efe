/*
 * Digs stony blocks, anvils and ice at its material's speed, and decides by mining level which
 * ores and metal blocks leave something behind.
 */
using static Tessaly.Blocks.BlockSet;

namespace Tessaly.Blocks;

public sealed class ItemPickaxe(byte id, ToolMaterial material) : ItemTool(id, 2, material)
{
    public override float GetStrengthVsBlock(Block block) =>
        IsStony(block) || block.Material == BlockMaterial.Anvil || block.Id == ICE_ID
            ? ToolMaterial.EfficiencyOnProperMaterial
            : 1f;

    /// <summary>
    /// Iron has level 2, so it harvests diamond ore but not obsidian, which asks for 3. Blocks
    /// without an entry, ice among them, need to be stony.
    /// </summary>
    public override bool CanHarvestBlock(Block block) => block.Id switch
    {
        OBSIDIAN_ID => ToolMaterial.MiningLevel == 3,
        GOLD_ORE_ID or GOLD_BLOCK_ID or DIAMOND_ORE_ID or DIAMOND_BLOCK_ID or REDSTONE_ORE_ID => ToolMaterial.MiningLevel >= 2,
        IRON_ORE_ID or IRON_BLOCK_ID or LAPIS_LAZULI_ORE_ID or LAPIS_LAZULI_BLOCK_ID => ToolMaterial.MiningLevel >= 1,
        _ => IsStony(block),
    };

    private static bool IsStony(Block block) =>
        block.Material == BlockMaterial.Rock || block.Material == BlockMaterial.Iron || block.Material == BlockMaterial.IronDoor;
}
