/*
 * Exercises recipes and fuel values against a survival inventory that has no player. RecipeOf
 * picks a recipe by its result, the tests lay components into slots, and CraftingFactory.DoCraft
 * either swaps them for the result or returns false. ItemStack.CanChange is static and governs
 * whether counts may change, so Dispose switches it off again after each test.
 */
using Tessaly.Blocks;
using static Tessaly.Blocks.BlockSet;

namespace Tessaly.Tests.Blocks;

[Collection(ApplicationCollection.Name)]
public sealed class CraftingTests : IDisposable
{
    private readonly InventorySurvival _inventory = new(null!);

    public CraftingTests() => _inventory.Init(null, null, null);

    public void Dispose() => ItemStack.CanChange = false;

    [Fact]
    public void The_simplest_things_need_no_table()
    {
        byte[] simple = [STICK_ID, TORCH_ID, WOODEN_PLANKS_ID, WORK_BENCH_ID, DIAMOND_INGOT_ID, IRON_INGOT_ID, GOLD_INGOT_ID];
        Assert.All(simple, static id => Assert.Contains(RecipeOf(id), CraftingFactory.SimpleRecipes));
        Assert.All([SHEARS_ID, DiamondBoots], static id => Assert.DoesNotContain(RecipeOf(id), CraftingFactory.SimpleRecipes));
    }

    [Fact]
    public void Components_may_lie_in_several_slots()
    {
        Recipe sticks = RecipeOf(STICK_ID);
        _inventory[3] = new ItemStack(WOODEN_PLANKS_ID);
        // Sticks take two planks. With one in slot 3 the craft fails and the shortage names the
        // single plank that is missing.
        Assert.False(CraftingFactory.DoCraft(sticks, _inventory));
        Assert.Equal((WOODEN_PLANKS_ID, 1), sticks.GetShortageRsources(_inventory).Select(s => (s.ItemId, (int)s.StackSize)).Single());

        _inventory[8] = new ItemStack(WOODEN_PLANKS_ID);
        Assert.True(CraftingFactory.DoCraft(sticks, _inventory));

        // Being the single stack left also proves that the planks were taken from both slots.
        Assert.Equal("4 x Stick (63:0)", Assert.Single(_inventory.MainInventory.OfType<ItemStack>()).ToString());
    }

    [Fact]
    public void A_crafted_tool_is_new()
    {
        _inventory[0] = new ItemStack(WOODEN_PLANKS_ID, 3);
        _inventory[1] = new ItemStack(STICK_ID, 2);

        CraftingFactory.DoCraft(RecipeOf(WOOD_PICK_ID), _inventory);

        // A wooden tool starts with 59 uses.
        Assert.Equal(59, Assert.Single(_inventory.MainInventory.OfType<ItemStack>()).ItemDurability);
    }

    /// <param name="spare">Items of each component that the craft leaves over.</param>
    [Theory]
    [InlineData(1, "62 2 2")]
    [InlineData(0, "64 2 -")]
    public void A_full_inventory_has_room_for_a_result_only_where_a_component_is_used_up(int spare, string after)
    {
        // The torch recipe turns one stick and one coal into 4 torches, and slot 0 has room for 2.
        // With nothing to spare, the stick's slot comes free and takes the other 2, giving "64 2
        // -". With one to spare no slot comes free, so the craft is refused and all counts stay.
        for (int i = 0; i < _inventory.MainInventory.Length; i++)
            _inventory[i] = new ItemStack(DIRT_ID, 64);
        _inventory[0] = new ItemStack(TORCH_ID, 62);
        _inventory[1] = _inventory.HotBar[5] = new ItemStack(STICK_ID, (byte)(1 + spare));
        _inventory[2] = new ItemStack(Coal, (byte)(1 + spare));

        Assert.Equal(spare == 0, CraftingFactory.DoCraft(RecipeOf(TORCH_ID), _inventory));

        Assert.Equal(after, string.Join(' ', _inventory.MainInventory.Take(3).Select(static stack => stack?.StackSize.ToString() ?? "-")));
        // The hotbar must follow slot 1, whether that still holds the sticks or now the new
        // torches.
        Assert.Same(_inventory[1], _inventory.HotBar.OfType<ItemStack>().First());
    }

    /// <summary>
    /// Zero marks what does not burn; the wooden door is such a case although planks and chests do.
    /// </summary>
    [Theory]
    [InlineData(WOODEN_PLANKS_ID, 300)]
    [InlineData(WOOL_ID, 300)]
    [InlineData(CHEST_ID, 300)]
    [InlineData(WOOD_PICK_ID, 200)]
    [InlineData(STICK_ID, 100)]
    [InlineData(Coal, 1600)]
    [InlineData(WoodDoorItem, 0)]
    [InlineData(IRON_INGOT_ID, 0)]
    public void Fuels_burn_for_so_many_ticks(byte itemId, int ticks) =>
        Assert.Equal(ticks, FurnaceFactory.GetItemBurnTime(new ItemStack(itemId)));

    /// <summary>
    /// Takes the first recipe with this result and throws if there is none.
    /// </summary>
    private static Recipe RecipeOf(byte itemId) =>
        CraftingFactory.AllRecipes.First(recipe => recipe.CraftingResult.ItemId == itemId);
}
