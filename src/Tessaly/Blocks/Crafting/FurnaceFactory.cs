/*
 * Answers whether a stack can be smelted, into what, and how long it burns. Questions about a
 * source go through GetSmeltingRecipe, which scans SmeltingList, while fuel is judged separately
 * by GetItemBurnTime. A null stack is allowed: it finds no recipe and burns for 0 ticks.
 */
using static Tessaly.Blocks.BlockSet;

namespace Tessaly.Blocks;

/// <summary>What furnaces make, and what they burn.</summary>
public static class FurnaceFactory
{
    private static readonly Recipe[] SmeltingList =
    [
        Smelt(IRON_ORE_ID, IRON_INGOT_ID),
        Smelt(GOLD_ORE_ID, GOLD_INGOT_ID),
        Smelt(DIAMOND_ORE_ID, DIAMOND_INGOT_ID),
        Smelt(SAND_ID, GLASS_ID),
        Smelt(WOOD_ID, Coal),
        Smelt(COAL_ORE_ID, Coal),
        Smelt(RAW_BEEF_ID, STEAK_ID),
        Smelt(RAW_PORKCHOP_ID, COOKED_PORKCHOP_ID),
        Smelt(COBBLE_ID, STONE_ID),
        Smelt(RawChicken, CookedChicken),
        Smelt(Potato, CookedPotato),
    ];

    public static bool ItemIsSource(ItemStack? stack) => GetSmeltingRecipe(stack) != null;

    public static bool ItemIsFuel(ItemStack? stack) => GetItemBurnTime(stack) > 0;

    /// <summary>
    /// Compares ids only, with the one component that Smelt gives a recipe; a null stack yields a
    /// null id, which matches none.
    /// </summary>
    public static Recipe? GetSmeltingRecipe(ItemStack? stack) =>
        Array.Find(SmeltingList, recipe => recipe.Components[0].ItemId == stack?.ItemId);

    public static ItemStack? GetSmeltingResult(ItemStack? stack) => GetSmeltingRecipe(stack)?.CraftingResult;

    /// <summary>
    /// Takes the first match. For Coal that is the WOOD_ID row, but the COAL_ORE_ID row would give
    /// the same text, as the key is built from the result.
    /// </summary>
    public static string GetDescriptionRecipe(int resultId) =>
        Array.Find(SmeltingList, recipe => recipe.CraftingResult.ItemId == resultId)?.Description ?? "";

    /// <summary>The ticks for which a fuel burns; 0 for what is none.</summary>
    public static int GetItemBurnTime(ItemStack? stack) => stack?.Item switch
    {
        ItemBlock when BlockSet.Instance[stack.ItemId]?.Material == BlockMaterial.Wood => 300,
        ItemTool tool when tool.ToolMaterial == ToolMaterial.Wood => 200,
        { Id: STICK_ID } => 100,
        { Id: Coal } => 1600,
        _ => 0,
    };

    private static Recipe Smelt(byte source, byte result) =>
        new(new ItemStack(result), CraftGroup.None, "FurnaceRecipe", [new ItemStack(source)]);
}
