/*
 * Tests the player's inventory: storing, stacking, the hotbar, tool wear, digging times and
 * armour. The hotbar holds references to stacks of the main inventory, not copies, which is why
 * many checks ask for the same object. Most tests use the survival inventory made in the
 * constructor, while the creative one comes from NewCreativeInventory. A random test at the end
 * keeps its own count of each item and compares it with the inventory after each step. The static
 * ItemStack.CanChange decides whether counts can change, so Dispose resets it.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using static Tessaly.Blocks.BlockSet;

namespace Tessaly.Tests.Blocks;

[Collection(ApplicationCollection.Name)]
public sealed class InventoryTests : IDisposable
{
    private readonly InventorySurvival _inventory = new(null!);

    public InventoryTests()
    {
        // The game type is static, so it is set before Init and does not depend on which test ran
        // earlier.
        Globals.GameType = GameType.Survival;
        _inventory.Init(null, null, null);
    }

    public void Dispose() => ItemStack.CanChange = false;

    [Fact]
    public void An_item_is_found_in_any_variant_but_a_stack_only_in_its_own()
    {
        // Five slabs of variant 2. The item lookup ignores the variant, while the stack lookup
        // needs it to match, so a slab of variant 0 is not found.
        _inventory.MainInventory[3] = new ItemStack(SLAB_ID, 5, 2);
        _inventory.ArmorInventory[0] = new ItemStack(PUMPKIN_ID);

        Assert.Equal(3, _inventory.GetInventorySlotContainItem(SLAB_ID));
        Assert.True(_inventory.HasItemStack(new ItemStack(SLAB_ID, 1, 2)));
        Assert.False(_inventory.HasItemStack(new ItemStack(SLAB_ID)));
        // HasItemStack also looks at worn armour, but HasItem does not.
        Assert.True(_inventory.HasItemStack(new ItemStack(PUMPKIN_ID)));
        Assert.False(_inventory.HasItem(PUMPKIN_ID));
    }

    [Fact]
    public void A_large_stack_opens_new_slots_that_the_hotbar_shows()
    {
        Assert.True(_inventory.AddItemStackToInventory(new ItemStack(STICK_ID, 70)));

        // 70 sticks are split at the limit of 64, and the remaining 6 open a second slot.
        Assert.Equal([64, 6], _inventory.MainInventory.OfType<ItemStack>().Select(stack => (int)stack.StackSize));
        Assert.Same(_inventory.MainInventory[0], _inventory.HotBar[0]);
        Assert.Same(_inventory.MainInventory[1], _inventory.HotBar[1]);
    }

    [Fact]
    public void Items_go_to_their_like_first()
    {
        // Slot 2 is left as the first free slot, ahead of the dirt in slot 5. Of the 10 new dirt,
        // 4 must still fill slot 5 up to 64 before the other 6 go into slot 2.
        foreach (int slot in new[] { 0, 1, 3, 4 })
            _inventory[slot] = new ItemStack(STONE_ID);
        _inventory[5] = new ItemStack(DIRT_ID, 60);

        _inventory.AddItemStackToInventory(new ItemStack(DIRT_ID, 10));

        Assert.Equal((64, 6), (_inventory[5]!.StackSize, _inventory[2]!.StackSize));
    }

    [Fact]
    public void A_full_inventory_takes_nothing()
    {
        Fill(DIRT_ID, 64);
        var stack = new ItemStack(DIRT_ID, 10);

        Assert.False(_inventory.AddItemStackToInventory(stack));
        // A refused stack keeps its count, so the caller still has all 10 items.
        Assert.Equal(10, stack.StackSize);
    }

    [Fact]
    public void A_new_item_in_the_hand_pushes_the_others_along()
    {
        // Seven different items fill seven of the eight hotbar places, so the last one is free and
        // nothing visible drops out when the rest move along.
        for (int i = 0; i < 7; i++)
            _inventory.AddItemStackToInventory(new ItemStack((byte)(SAND_ID + i)));
        ItemStack?[] before = [.. _inventory.HotBar];
        var held = new ItemStack(TORCH_ID);

        _inventory.CurrentItem = held;

        // A stack that the hotbar doesn't show yet is put in front and selected.
        Assert.Equal([held, .. before[..7]], _inventory.HotBar);
        Assert.Equal(0, _inventory.CurrentItemIndex);
    }

    [Fact]
    public void Counts_stay_within_a_stack()
    {
        var few = new ItemStack(DIRT_ID, 3);
        few.DecreaseItemCount(5);
        var many = new ItemStack(DIRT_ID, 60);

        // Taking 5 from 3 stops at zero instead of wrapping round.
        Assert.Equal(0, few.StackSize);
        // The return value is what was accepted, not what is left over: 60 + 10 is cut to 64, so
        // 4.
        Assert.Equal(4, many.IncreaseItemCount(10));
        Assert.Equal(64, many.StackSize);

        // With CanChange off, as in the creative inventory, a decrease has no effect.
        ItemStack.CanChange = false;
        many.DecreaseItemCount(5);
        Assert.Equal(64, many.StackSize);
    }

    /// <summary>59 uses, two for each hit: the last one breaks the axe.</summary>
    [Fact]
    public void A_worn_out_tool_leaves_the_hand()
    {
        _inventory.AddItemStackToInventory(new ItemStack(ItemSet.Instance[WOOD_AXE_ID]!));
        ItemStack axe = _inventory.CurrentItem = _inventory.HotBar[0]!;

        // After 29 hits 58 uses are gone and one is left, so the axe must still be in the hand
        // when hit 30 starts.
        for (int hit = 1; hit <= 30; hit++)
        {
            Assert.Same(axe, _inventory.CurrentItem);
            axe.HitEntity(null!, null!);
        }

        Assert.Null(_inventory.CurrentItem);
        // The broken axe has to leave its main slot as well as the hand.
        Assert.All(_inventory.MainInventory, Assert.Null);
    }

    /// <summary>
    /// The seconds are a number that goes with the block (1.5 stone, 3 ores, 50 obsidian), times
    /// 1.5 or 4.995, divided by the speed of the tool (2 wood, 4 stone, 6 iron, 8 diamond, 12
    /// gold), times 0.75. An iron pick on diamond ore gives 3 * 1.5 / 6 * 0.75 = 0.5625. The factor
    /// does not tell whether the block is harvested: an iron pick digs obsidian at 1.5 and gets
    /// nothing. Gold is the fastest pick here, yet fails on iron ore.
    /// </summary>
    [Theory]
    [InlineData(null, STONE_ID, 1.5f * 4.995f * 0.75f, false)]
    [InlineData(STICK_ID, STONE_ID, 1.5f * 1.5f * 0.75f, false)]
    [InlineData(WOOD_PICK_ID, STONE_ID, 1.5f * 0.75f * 0.75f, true)]
    [InlineData(WOOD_PICK_ID, GOLD_ORE_ID, 3f * 4.995f / 2f * 0.75f, false)]
    [InlineData(WOOD_PICK_ID, IRON_ORE_ID, 3f * 4.995f / 2f * 0.75f, false)]
    [InlineData(STONE_PICK_ID, IRON_ORE_ID, 3f * 1.5f / 4f * 0.75f, true)]
    [InlineData(GOLD_PICK_ID, IRON_ORE_ID, 3f * 4.995f / 12f * 0.75f, false)]
    [InlineData(IRON_PICK_ID, DIAMOND_ORE_ID, 3f * 1.5f / 6f * 0.75f, true)]
    [InlineData(IRON_PICK_ID, OBSIDIAN_ID, 50f * 1.5f / 6f * 0.75f, false)]
    [InlineData(DIAMOND_PICK_ID, OBSIDIAN_ID, 50f * 1.5f / 8f * 0.75f, true)]
    [InlineData(IRON_SWORD_ID, STONE_ID, 1.5f * 0.75f, false)]
    [InlineData(WOOD_AXE_ID, WOOD_ID, 2f * 0.75f * 0.75f, true)]
    [InlineData(WOOD_SHOVEL_ID, SnowBlockId, 0.2f * 0.75f * 0.75f, true)]
    [InlineData(WOOD_SHOVEL_ID, SnowId, 0.2f * 0.75f * 0.75f, false)]
    [InlineData(null, DIRT_ID, 0.5f * 1.5f * 0.75f, true)]
    public void The_right_tool_digs_faster_and_gets_the_block(byte? tool, byte blockId, float seconds, bool isHarvested)
    {
        // Null stands for the bare hand, so nothing is selected.
        if (tool is { } id)
            _inventory.CurrentItem = new ItemStack(ItemSet.Instance[id]!);
        Block block = Instance[blockId]!;

        Assert.Equal(seconds, _inventory.GetCurrentToolDigTime(block), 4);
        Assert.Equal(isHarvested, _inventory.CanHarvestBlock(block));
    }

    [Fact]
    public void Worn_armour_comes_back_into_the_freed_slot()
    {
        Fill(DIRT_ID, 64);
        // Wearing the helmet empties slot 7, which makes it the single free slot in an inventory
        // full of dirt.
        _inventory[7] = new ItemStack(ItemSet.Instance[LeatherHelmet]!);
        Assert.True(_inventory.WearArmor(_inventory[7]!));
        ItemStack leather = _inventory.ArmorInventory[0]!;
        _inventory[7] = new ItemStack(ItemSet.Instance[IronHelmet]!);

        Assert.True(_inventory.WearArmor(_inventory[7]!));

        // The two helmets change places, which works in a full inventory because the new one
        // leaves its slot before the old one needs it.
        Assert.Same(leather, _inventory[7]);
        Assert.Equal(IronHelmet, _inventory.ArmorInventory[0]!.ItemId);
        // The iron helmet alone counts 2; the leather one must no longer add to it.
        Assert.Equal(2, _inventory.TotalArmorValue);
        // With no free slot the helmet can't be taken off, and it must stay on rather than vanish.
        Assert.False(_inventory.RemoveArmor(ArmorType.Helmet));
        Assert.NotNull(_inventory.ArmorInventory[0]);
    }

    /// <summary>
    /// The quarter is rounded down but is at least 1: damage 3 gives 1 and damage 9 gives 2.
    /// </summary>
    [Theory]
    [InlineData(3, 1)]
    [InlineData(9, 2)]
    public void Armour_wears_by_a_quarter_of_the_damage(int damage, int wear)
    {
        _inventory.AddItemStackToInventory(new ItemStack(ItemSet.Instance[IronChestPlate]!));
        _inventory.WearArmor(_inventory[0]!);

        _inventory.DamageArmor(damage);

        // Slot 1 is the chest plate's place, and a new iron one has 240 uses.
        Assert.Equal(240 - wear, _inventory.ArmorInventory[1]!.ItemDurability);
    }

    [Fact]
    public void The_creative_inventory_offers_all_that_can_be_built()
    {
        Assert.Equal(106, NewCreativeInventory().MainInventory.Count(stack => stack != null));
        // The constructor has set up a survival inventory before, so it is the creative Init that
        // turns this off.
        Assert.False(ItemStack.CanChange);
    }

    /// <summary>Stores, throws, splits, crafts, wears and takes off at random, and counts every item each time.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(2, false)]
    [InlineData(3, true)]
    public void No_item_is_ever_lost_or_doubled(int seed, bool isCreative)
    {
        var random = new Random(seed);
        InventoryPlayer inventory = isCreative ? NewCreativeInventory() : _inventory;
        Item[] items = [.. ItemSet.Instance];
        // Starts from what is there, because the creative inventory is filled from the beginning.
        int[] expected = CountItems(inventory);
        for (int step = 0; step < 20_000; step++)
        {
            int slot = random.Next(inventory.MainInventory.Length);
            switch (random.Next(7))
            {
                case 0:
                    // Half of the finds are planks, so that recipes have something to work with.
                    // Next excludes its upper bound, hence the + 1 for a full stack.
                    Item item = random.Next(2) == 0 ? items[random.Next(items.Length)] : ItemSet.Instance[WOODEN_PLANKS_ID]!;
                    var found = new ItemStack(item, (byte)random.Next(1, item.MaxStackSize + 1));
                    expected[item.Id] += found.StackSize;
                    inventory.AddItemStackToInventory(found);
                    // Whatever is still on the stack after the call was not stored. With 10 found
                    // and room for 4, the sum is +10 - 6 = 4.
                    expected[item.Id] -= found.StackSize;
                    break;
                case 1 when inventory[slot] is { } thrown:
                    // Counted before the removal, so that nothing done to the stack there can
                    // change the number.
                    expected[thrown.ItemId] -= thrown.StackSize;
                    inventory.RemoveItemStackFromInventory(thrown);
                    break;
                case 2:
                    // Up to 64 are asked for, whatever the slot holds, so the returned stack and
                    // not the request says how many left. An empty slot gives null.
                    if (inventory.DecreaseStackSize(slot, (byte)random.Next(1, 65)) is { } taken)
                        expected[taken.ItemId] -= taken.StackSize;
                    break;
                case 3:
                    Recipe recipe = CraftingFactory.AllRecipes[random.Next(CraftingFactory.AllRecipes.Count)];
                    // A refused craft must leave the counts as they were, so nothing is booked.
                    if (!CraftingFactory.DoCraft(recipe, inventory))
                        break;
                    expected[recipe.CraftingResult.ItemId] += recipe.CraftingResult.StackSize;
                    foreach (ItemStack component in recipe.Components)
                        expected[component.ItemId] -= component.StackSize;
                    break;
                case 4 when inventory[slot] is { } worn && InventoryPlayer.IsWearable(worn.Item):
                    inventory.WearArmor(worn);
                    break;
                case 5:
                    // Whether this succeeds or fails for lack of room doesn't matter: worn armour
                    // is counted too, so the sums stay equal.
                    inventory.RemoveArmor((ArmorType)random.Next(4));
                    break;
                case 6:
                    // The slot may be empty, so this also tries an empty hand.
                    inventory.CurrentItem = inventory[slot];
                    break;
            }

            Assert.Equal(expected, CountItems(inventory));
            // A stack that stays in the hotbar after leaving the main inventory could be used a
            // second time.
            Assert.All(inventory.HotBar, stack => Assert.True(stack == null || inventory.MainInventory.Contains(stack)));
        }
    }

    private static int[] CountItems(InventoryPlayer inventory)
    {
        // Item ids are bytes, so 256 places cover them all and the id is the index.
        int[] counts = new int[256];
        foreach (ItemStack? stack in inventory.MainInventory.Concat(inventory.ArmorInventory))
            if (stack != null)
                counts[stack.ItemId] += stack.StackSize;
        return counts;
    }

    private static InventoryCreative NewCreativeInventory()
    {
        var inventory = new InventoryCreative(null!);
        inventory.Init();
        return inventory;
    }

    private void Fill(byte itemId, byte count)
    {
        // Writes the slots directly, which avoids the merging and searching of
        // AddItemStackToInventory.
        for (int i = 0; i < _inventory.MainInventory.Length; i++)
            _inventory[i] = new ItemStack(itemId, count);
    }
}
