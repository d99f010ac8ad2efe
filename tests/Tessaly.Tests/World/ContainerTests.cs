/*
 * Checks how chests stack and split items and how a furnace uses up fuel and source. No world or
 * clock is needed: the tile entities are created directly, and Tick calls a furnace's update as
 * often as a test wants.
 */
using Tessaly.Blocks;
using Tessaly.World;

namespace Tessaly.Tests.World;

[Collection(ApplicationCollection.Name)]
public sealed class ContainerTests
{
    /// <summary>
    /// The switch is static and the test framework makes a new instance for each test, so it is set
    /// again before each one.
    /// </summary>
    public ContainerTests() => ItemStack.CanChange = true;

    [Fact]
    public void A_chest_fills_matching_stacks_before_empty_slots()
    {
        var chest = new ChestTileEntity { [3] = new ItemStack(BlockSet.STONE_ID, 60) };
        var stack = new ItemStack(BlockSet.STONE_ID, 10);
        Assert.True(chest.AddItemStack(stack, 10));
        // Slot 3 takes 4 to reach 64 and the other 6 go to slot 0, the first empty one. The stack
        // passed in is itself used up.
        Assert.Equal((64, 6, 0), (chest[3]!.StackSize, chest[0]!.StackSize, stack.StackSize));

        for (int i = 0; i < ChestTileEntity.ChestSize; i++)
            chest[i] = new ItemStack(BlockSet.DIRT_ID, 64);
        stack = new ItemStack(BlockSet.STONE_ID, 10);
        Assert.False(chest.AddItemStack(stack, 10));
        // With no room at all, the caller's stack must stay whole.
        Assert.Equal(10, stack.StackSize);
    }

    [Fact]
    public void Variants_of_an_item_lie_in_stacks_of_their_own()
    {
        var chest = new ChestTileEntity { [0] = new ItemStack(BlockSet.SLAB_ID, 5, 1) };
        // The third argument differs, 3 against 1, so the two may not join despite the same id.
        chest.AddItemStack(new ItemStack(BlockSet.SLAB_ID, 2, 3), 2);
        Assert.Equal((5, 2), (chest[0]!.StackSize, chest[1]!.StackSize));
    }

    [Fact]
    public void Taking_more_than_there_is_empties_the_slot()
    {
        var chest = new ChestTileEntity { [0] = new ItemStack(BlockSet.STONE_ID, 10) };
        Assert.Equal((4, 6), (chest.DecreaseStackSize(0, 4)!.StackSize, chest[0]!.StackSize));
        // Asking for 64 yields the 6 that are left, and the emptied slot then gives null.
        Assert.Equal(6, chest.DecreaseStackSize(0, 64)!.StackSize);
        Assert.Null(chest.DecreaseStackSize(0, 1));
    }

    [Fact]
    public void A_piece_of_coal_smelts_eight_items()
    {
        FurnaceTileEntity furnace = Furnace(source: 9, fuel: new ItemStack(BlockSet.Coal, 1));
        List<bool> states = [];
        furnace.NotifyFurnaceChangeState += changed => states.Add(changed.IsBurning);
        // Eight items at 200 ticks each take 1600 ticks; the one after that sees the fire out. The
        // ninth item stays in the source.
        Tick(furnace, 1601);
        Assert.Equal((8, 1), (furnace.Result!.StackSize, furnace.Source!.StackSize));
        Assert.Equal([true, false], states);
        Assert.Null(furnace.Fuel);
    }

    [Fact]
    public void A_full_furnace_stops_cooking()
    {
        FurnaceTileEntity furnace = Furnace(source: 5, fuel: new ItemStack(BlockSet.Coal, 1));
        Tick(furnace, 201);
        // Leaves room for one more item. The next 250 ticks finish it, and then cooking stands at
        // 0 while the coal, lit for only 451 of its 1600 ticks, burns on.
        furnace.Result!.StackSize = 63;
        Tick(furnace, 250);
        Assert.Equal((64, 0), (furnace.Result.StackSize, furnace.FurnaceCookTime));
        Assert.True(furnace.IsBurning);
    }

    private static FurnaceTileEntity Furnace(byte source, ItemStack fuel) =>
        new() { Source = new ItemStack(BlockSet.IRON_ORE_ID, source), Fuel = fuel };

    private static void Tick(FurnaceTileEntity furnace, int ticks)
    {
        for (int i = 0; i < ticks; i++)
            furnace.UpdateEntity();
    }
}
