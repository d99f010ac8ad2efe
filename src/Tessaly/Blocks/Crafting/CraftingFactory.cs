/*
 * Turns a compact table of rows into the recipe lists and carries out a craft. Table gathers its
 * own rows with those of ToolRecipe.Table and Armor, and RecipeRow.ToRecipe makes them recipes
 * once, when the class is initialised. SimpleRecipes filters AllRecipes, so it must stay declared
 * after it: static initialisers run in textual order. DoCraft works on the recipe and inventory it
 * is given and doesn't consult the lists.
 */
using static Tessaly.Blocks.BlockSet;

namespace Tessaly.Blocks;

/// <summary>All recipes of the game.</summary>
public static class CraftingFactory
{
    /// <summary>
    /// Recipe.Description joins it with the result's id to look up the text, so two recipes with
    /// the same result share one description.
    /// </summary>
    internal const string DescriptionKey = "CraftRecipe";

    /// <summary>What a crafting table offers.</summary>
    public static IReadOnlyList<Recipe> AllRecipes { get; } = [.. Table().Select(row => row.ToRecipe())];

    /// <summary>What can be made by hand.</summary>
    public static IReadOnlyList<Recipe> SimpleRecipes { get; } = [.. AllRecipes.Where(recipe => !recipe.IsWorkBenchNeeded)];

    /// <summary>Makes the thing once, if everything is there and the whole result fits.</summary>
    public static bool DoCraft(Recipe recipe, InventoryPlayer inventory)
    {
        // Both questions come before anything is taken, so a refusal costs the player nothing.
        // HasRoomIn also counts slots that the components will empty: a slot with exactly 3 Wheat
        // is free again once Bread has used them.
        if (!recipe.CanBeCrafted(inventory) || !recipe.HasRoomIn(inventory))
            return false;
        // Components go first because the room counted above may be theirs; adding the result
        // first could find no slot.
        foreach (ItemStack component in recipe.Components)
            inventory.DecreaseStackSize(component);
        // CraftingResult hands out a copy, so later changes to the player's stack don't reach the
        // recipe.
        inventory.AddItemStackToInventory(recipe.CraftingResult);
        inventory.CheckInventoryItems();
        return true;
    }

    /// <summary>
    /// A row reads: count, result, tab, components. Without ByHand it becomes a WorkBenchRecipe, so
    /// a diamond block is split into 9 ingots by hand, but putting them together again needs the
    /// table. Counts are cast to byte and must not exceed 255.
    /// </summary>
    private static RecipeRow[] Table() =>
    [
        new(4, STICK_ID, CraftGroup.Tool, [(2, WOODEN_PLANKS_ID)], ByHand: true),
        new(4, TORCH_ID, CraftGroup.Tool, [(1, STICK_ID), (1, Coal)], ByHand: true),

        ..ToolRecipe.Table(),

        new(4, WOODEN_PLANKS_ID, CraftGroup.Block, [(1, WOOD_ID)], ByHand: true),
        new(1, WORK_BENCH_ID, CraftGroup.Block, [(4, WOODEN_PLANKS_ID)], ByHand: true),
        new(9, DIAMOND_INGOT_ID, CraftGroup.Item, [(1, DIAMOND_BLOCK_ID)], ByHand: true),
        new(9, IRON_INGOT_ID, CraftGroup.Item, [(1, IRON_BLOCK_ID)], ByHand: true),
        new(9, GOLD_INGOT_ID, CraftGroup.Item, [(1, GOLD_BLOCK_ID)], ByHand: true),

        new(1, CHEST_ID, CraftGroup.Block, [(8, WOODEN_PLANKS_ID)]),
        new(1, FURNACE_ID, CraftGroup.Block, [(8, COBBLE_ID)]),
        new(1, BedItem, CraftGroup.Block, [(3, WOODEN_PLANKS_ID), (3, WOOL_ID)]),
        new(1, WoodDoorItem, CraftGroup.Block, [(6, WOODEN_PLANKS_ID)]),
        new(1, IronDoorItem, CraftGroup.Block, [(6, IRON_INGOT_ID)]),
        new(1, CellDoorItem, CraftGroup.Block, [(6, IRON_INGOT_ID)]),
        new(2, WoodenTrapDoorId, CraftGroup.Block, [(6, WOODEN_PLANKS_ID)]),
        new(1, IronTrapDoorId, CraftGroup.Block, [(4, IRON_INGOT_ID)]),
        new(3, FenceItem, CraftGroup.Block, [(4, WOODEN_PLANKS_ID), (2, STICK_ID)]),
        new(3, LADDER_ID, CraftGroup.Block, [(7, STICK_ID)]),
        new(1, Bread, CraftGroup.Block, [(3, Wheat)]),
        new(1, WOOL_ID, CraftGroup.Block, [(4, Silk)]),
        new(1, PumpkinLantern, CraftGroup.Block, [(1, PUMPKIN_ID), (1, TORCH_ID)]),
        new(1, SAND_STONE_ID, CraftGroup.Block, [(4, SAND_ID)]),

        new(1, DIAMOND_BLOCK_ID, CraftGroup.Item, [(9, DIAMOND_INGOT_ID)]),
        new(1, GOLD_BLOCK_ID, CraftGroup.Item, [(9, GOLD_INGOT_ID)]),
        new(1, IRON_BLOCK_ID, CraftGroup.Item, [(9, IRON_INGOT_ID)]),
        new(1, BucketEmpty, CraftGroup.Item, [(3, IRON_INGOT_ID)]),
        new(1, Bale, CraftGroup.Item, [(9, Wheat)]),
        new(9, Wheat, CraftGroup.Item, [(1, Bale)]),

        ..Armor(Leather, LeatherHelmet, LeatherChestPlate, LeatherLeggins, LeatherBoots),
        ..Armor(GOLD_INGOT_ID, GoldHelmet, GoldChestPlate, GoldLeggins, GoldBoots),
        ..Armor(IRON_INGOT_ID, IronHelmet, IronChestPlate, IronLeggins, IronBoots),
        ..Armor(DIAMOND_INGOT_ID, DiamondHelmet, DiamondChestPlate, DiamondLeggins, DiamondBoots),
    ];

    /// <summary>
    /// The arguments are all bytes, so swapped ones still compile. A full set costs 5 + 8 + 6 + 4 =
    /// 23 of the material.
    /// </summary>
    private static RecipeRow[] Armor(byte material, byte helmet, byte chestPlate, byte leggings, byte boots) =>
    [
        new(1, helmet, CraftGroup.Armor, [(5, material)]),
        new(1, chestPlate, CraftGroup.Armor, [(8, material)]),
        new(1, leggings, CraftGroup.Armor, [(6, material)]),
        new(1, boots, CraftGroup.Armor, [(4, material)]),
    ];
}
