/*
 * Supplies the tool rows that CraftingFactory.Table splices into its own. Tools writes the rows
 * for one material, and Table calls it once per material and adds the shears. None of the rows is
 * marked ByHand, so they all need a crafting table.
 */
using static Tessaly.Blocks.BlockSet;

namespace Tessaly.Blocks;

/// <summary>The recipes of the tools: five kinds in five materials, and the shears.</summary>
internal static class ToolRecipe
{
    public static RecipeRow[] Table() =>
    [
        ..Tools(WOODEN_PLANKS_ID, WOOD_SHOVEL_ID, WOOD_AXE_ID, WOOD_PICK_ID, WOOD_SWORD_ID, WoodHoe),
        ..Tools(COBBLE_ID, STONE_SHOVEL_ID, STONE_AXE_ID, STONE_PICK_ID, STONE_SWORD_ID, StoneHoe),
        ..Tools(IRON_INGOT_ID, IRON_SHOVEL_ID, IRON_AXE_ID, IRON_PICK_ID, IRON_SWORD_ID, IronHoe),
        ..Tools(GOLD_INGOT_ID, GOLD_SHOVEL_ID, GOLD_AXE_ID, GOLD_PICK_ID, GOLD_SWORD_ID, GoldHoe),
        ..Tools(DIAMOND_INGOT_ID, DIAMOND_SHOVEL_ID, DIAMOND_AXE_ID, DIAMOND_PICK_ID, DIAMOND_SWORD_ID, DiamondHoe),
        new(1, SHEARS_ID, CraftGroup.Tool, [(2, IRON_INGOT_ID)]),
    ];

    /// <summary>
    /// The byte arguments must keep this order, since the compiler can't notice a swap. One call
    /// asks for 1 + 3 + 3 + 2 + 2 = 11 of the material and 10 sticks.
    /// </summary>
    private static RecipeRow[] Tools(byte material, byte shovel, byte axe, byte pickaxe, byte sword, byte hoe) =>
    [
        new(1, shovel, CraftGroup.Tool, [(1, material), (2, STICK_ID)]),
        new(1, axe, CraftGroup.Tool, [(3, material), (2, STICK_ID)]),
        new(1, pickaxe, CraftGroup.Tool, [(3, material), (2, STICK_ID)]),
        new(1, sword, CraftGroup.Tool, [(2, material), (2, STICK_ID)]),
        new(1, hoe, CraftGroup.Tool, [(2, material), (2, STICK_ID)]),
    ];
}
