/*
 * Follows dropped stacks from AddDroppableItem through falling, merging, floating and ageing until
 * they are taken or expire. Most tests add a drop through the map's SurvivalController, run ticks
 * and look at the drop itself or at what DropsOf finds in the chunks. Age is measured on the
 * shared TimeController, so the tests push its Ticks forward instead of waiting, and a few real
 * ticks then decide the outcome.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Tests.Creatures;

[Collection(ApplicationCollection.Name)]
public sealed class DroppableItemTests
{
    private const byte Cobblestone = 4;
    /// <summary>
    /// The scene position of map cell (8, GroundHeight, 8), since scene X is map X negated. Whole
    /// numbers are cell centres, so a drop that lies on the floor has a Y of GroundHeight - 0.5.
    /// </summary>
    private static readonly Vector3 FarPlace = new(-8f, TestWorld.GroundHeight, 8f);

    [Theory]
    [InlineData(Cobblestone, 40, 40, 0, 0, new[] { 40, 40 })]
    [InlineData(Cobblestone, 30, 30, 0, 0, new[] { 60 })]
    [InlineData(44, 3, 3, 1, 2, new[] { 3, 3 })]
    public void Equal_stacks_that_lie_together_become_one(byte id, int a, int b, short variantA, short variantB, int[] left)
    {
        using var test = new TestPlayer();
        SurvivalController rules = test.World.Map.SurvivalController;
        rules.AddDroppableItem(new ItemStack(id, (byte)a, variantA), FarPlace, isDrop: false);
        rules.AddDroppableItem(new ItemStack(id, (byte)b, variantB), FarPlace, isDrop: false);
        test.Tick();
        // 30 and 30 merge into 60, but 40 and 40 would make 80 and stay two heaps. Variants 1 and
        // 2 of the same id stay apart too. Sorting makes the check independent of the order in the
        // chunks.
        Assert.Equal(left, DropsOf(test).Select(static drop => (int)drop.ItemStack.StackSize).Order());
    }

    [Fact]
    public void What_a_player_loses_by_dying_gets_into_no_heap_that_lay_there_before()
    {
        using var test = new TestPlayer();
        test.Player.Health = 0;
        // Without the cleared motion the heaps could hop apart, and distance alone would explain
        // why they stay two.
        foreach (byte count in new byte[] { 5, 20 })
            test.World.Map.SurvivalController.AddDroppableItem(new ItemStack(Cobblestone, count), FarPlace, isDrop: true).Motion = Vector3.Zero;
        test.Tick(20);
        // Equal heaps on one spot do not merge while the player is dead; the same 20 ticks after
        // Resurrect are enough to join them.
        Assert.Equal(2, DropsOf(test).Count());
        test.Player.Resurrect();
        test.Tick(20);
        Assert.Single(DropsOf(test));
    }

    [Fact]
    public void A_drop_in_a_cave_is_dark_from_its_first_frame_and_lies_on_the_ground()
    {
        using var test = new TestPlayer();
        test.World.Remove(8, 20, 8);
        DroppableItem drop = test.World.Map.SurvivalController.AddDroppableItem(
            new ItemStack(Cobblestone, 1), Vector3i.Map2ScenePosition(new Vector3i(8, 20, 8)), isDrop: false);
        (SceneObject node, Mesh mesh) = drop.Model.Mesh.Single();
        for (int frame = 0; frame < 40; frame++)
        {
            // Checked before the tick, so the first round sees the colours the drop was created
            // with.
            Assert.InRange(mesh.Colors.ToArray().Max(static color => color.R), 0, 100);
            test.Tick();
        }
        // Measures the lowest point of the drawn mesh, not the entity's position. The floor of
        // cell 20 is at 20 - 0.5 = 19.5, and 0.02 is the tolerance.
        Assert.Equal(19.5f, node.ToWorld(mesh.Bounds.Min).Y, 0.02f);
    }

    [Fact]
    public void A_drop_is_taken_when_the_player_comes_near_but_not_right_after_a_throw()
    {
        using var test = new TestPlayer();
        SurvivalController rules = test.World.Map.SurvivalController;
        var taken = new List<byte>();
        void Take(DroppableItem drop)
        {
            taken.Add(drop.ItemStack.ItemId);
            drop.Dispose();
        }
        DroppableItem.ItemPickedUp += Take;
        try
        {
            rules.AddDroppableItem(new ItemStack(Cobblestone, 1), test.Feet, isDrop: false);
            rules.AddDroppableItem(new ItemStack(3, 1), test.Feet, isDrop: true);
            test.Tick(20);
            // Both lie at the player's feet, but the one added with isDrop true must still be
            // waiting after 20 ticks and be taken by tick 50.
            Assert.Equal([Cobblestone], taken);
            test.Tick(30);
            Assert.Equal([Cobblestone, (byte)3], taken);
            Assert.Empty(DropsOf(test));
        }
        finally
        {
            // The event is static and outlives the test, so a handler left on it would also
            // dispose the drops of later tests.
            DroppableItem.ItemPickedUp -= Take;
        }
    }

    [Fact]
    public void A_stack_that_is_thrown_away_stays_away_wherever_the_player_looks()
    {
        using var test = new TestPlayer();
        for (int yaw = 0; yaw < 360; yaw += 30)
        {
            // The first angle alternates with the yaw: 0 gives 30, 30 gives 60, 60 gives 30 again.
            test.Player.Look(Rotations.FromEuler(yaw % 60 + 30f, yaw, 0f));
            test.Tick();
            test.World.Map.SurvivalController.OnPaletteLongPress(new ItemStack(Cobblestone, 1));
            test.Tick(60);
            DroppableItem drop = Assert.Single(DropsOf(test));
            // The 60 ticks outlast the time in which a thrown drop cannot be taken, so a stack
            // that landed within reach would be gone by now.
            Assert.InRange(Vector3.Distance(drop.NextPosition, test.Feet), 2f, 4f);
            // Clears the place for the next direction, whose Assert.Single must find only its own
            // stack.
            drop.Dispose();
        }
    }

    [Fact]
    public void A_drop_floats_where_it_has_fallen_into_the_water()
    {
        using var test = new TestPlayer();
        // One layer of water, 13 by 13 cells around FarPlace, leaves the drop room to drift from
        // its sideways push.
        for (int x = 2; x <= 14; x++)
            for (int z = 2; z <= 14; z++)
                test.World.Place(BlockSet.STILL_WATER_ID, x, TestWorld.GroundHeight, z);
        DroppableItem drop = test.World.Map.SurvivalController.AddDroppableItem(
            new ItemStack(Cobblestone, 1), FarPlace + Vector3.UnitY, isDrop: true);
        drop.DropItem(new Vector3(0.2f, 0f, 0f));
        test.Tick(60);
        Vector3 place = drop.NextPosition;
        // On the floor it would lie at GroundHeight - 0.5, so about 0.4 above the cell's centre
        // means that it floats.
        Assert.Equal(TestWorld.GroundHeight + 0.4f, place.Y, 0.2f);
        test.Tick(600);
        // Compared with the place it had after 60 ticks: bobbing within 0.2 is allowed, drifting
        // on is not.
        Assert.InRange(Vector3.Distance(drop.NextPosition, place), 0f, 0.2f);
    }

    [Fact]
    public void A_drop_is_gone_after_three_minutes()
    {
        using var test = new TestPlayer();
        test.World.Map.SurvivalController.AddDroppableItem(new ItemStack(Cobblestone, 1), FarPlace, isDrop: false);
        // Leaps to one tick before the end of the period. The drop outlasts the next tick and goes
        // with the one after it.
        TimeController.Instance!.Ticks += DroppableItem.LivePeriod - 1;
        test.Tick();
        Assert.Single(DropsOf(test));
        test.Tick();
        Assert.Empty(DropsOf(test));
    }

    [Fact]
    public void The_time_in_which_the_player_is_dead_does_not_count_for_a_drop()
    {
        using var test = new TestPlayer();
        test.World.Map.SurvivalController.AddDroppableItem(new ItemStack(Cobblestone, 1), FarPlace, isDrop: false);
        TimeController.Instance!.Ticks += DroppableItem.LivePeriod - 10;
        test.Player.Health = 0;
        // Only 10 ticks of life are left, so 50 counted ticks would remove the drop. Afterwards 5
        // living ticks keep it and 15 end it.
        test.Tick(50);
        test.Player.Resurrect();
        test.Tick(5);
        Assert.Single(DropsOf(test));
        test.Tick(10);
        Assert.Empty(DropsOf(test));
    }

    [Fact]
    public void A_death_in_the_morning_after_does_not_bring_the_slept_ticks_back()
    {
        using var test = new TestPlayer();
        TimeController clock = TimeController.Instance!;
        clock.Init(13000);
        test.World.Map.SurvivalController.AddDroppableItem(new ItemStack(Cobblestone, 1), FarPlace, isDrop: false);
        test.Tick(20);
        clock.SkipNight();
        // Without the ticks leapt over by SkipNight and those spent dead, the age is 20 +
        // (LivePeriod - 50) + 20 = LivePeriod - 10 at the first check and LivePeriod + 10 at the
        // second. A night counted as age would remove the drop too early, and one given back after
        // the death would keep it too long.
        clock.Ticks += DroppableItem.LivePeriod - 50;
        test.Player.Health = 0;
        test.Tick(100);
        test.Player.Resurrect();
        test.Tick(20);
        Assert.Single(DropsOf(test));
        test.Tick(20);
        Assert.Empty(DropsOf(test));
    }

    [Fact]
    public void A_heap_lives_as_long_as_its_youngest_part()
    {
        using var test = new TestPlayer();
        SurvivalController rules = test.World.Map.SurvivalController;
        rules.AddDroppableItem(new ItemStack(Cobblestone, 10), FarPlace, isDrop: false);
        TimeController.Instance!.Ticks += DroppableItem.LivePeriod - 200;
        rules.AddDroppableItem(new ItemStack(Cobblestone, 50), FarPlace, isDrop: false);
        test.Tick();
        // By now the first 10 items are far beyond their period, while the 50 added later have
        // about 10 ticks left. The heap of 60 must go by the later ones.
        TimeController.Instance.Ticks += DroppableItem.LivePeriod - 10;
        test.Tick();
        Assert.Equal(60, Assert.Single(DropsOf(test)).ItemStack.StackSize);
        test.Tick(20);
        Assert.Empty(DropsOf(test));
    }

    [Fact]
    public void A_drop_falls_and_then_lies_still()
    {
        using var test = new TestPlayer();
        foreach (float height in new[] { 0f, 0.7f, 3.3f, 17.9f })
        {
            DroppableItem drop = test.World.Map.SurvivalController.AddDroppableItem(
                new ItemStack(Cobblestone, 1), FarPlace + new Vector3(0f, height, 0f), isDrop: false);
            test.Tick(80);
            Vector3 place = drop.NextPosition;
            // The 3 is an int and so means three decimals, not a tolerance.
            Assert.Equal(TestWorld.GroundHeight - 0.5f, place.Y, 3);
            test.Tick(40);
            Assert.Equal(place, drop.NextPosition);
            // Otherwise the next drop, which lands on the same spot, could merge with this one.
            drop.Dispose();
        }
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(-1, 0)]
    [InlineData(0, 1)]
    [InlineData(0, -1)]
    public void A_drop_that_is_walled_in_comes_out_into_the_tunnel(int x, int z)
    {
        using var test = new TestPlayer();
        var buried = new Vector3i(8, 50, 8);
        // Starts at 1, so the cell with the drop stays solid and the only opening is the four-cell
        // tunnel on one side.
        for (int i = 1; i <= 4; i++)
            test.World.Remove(buried.X + i * x, buried.Y, buried.Z + i * z);
        DroppableItem drop = test.World.Map.SurvivalController.AddDroppableItem(
            new ItemStack(Cobblestone, 1), Vector3i.Map2ScenePosition(buried), isDrop: false);
        test.Tick(100);
        Assert.Equal(buried.Y - 0.5f, drop.NextPosition.Y, 3);
        // The drop lies exactly on the border between two cells; the 0.1 lifts the point clearly
        // into the upper one.
        Assert.True(test.World.Map.GetBlockData(Vector3i.Scene2MapPosition(drop.NextPosition + new Vector3(0f, 0.1f, 0f))).IsEmpty);
    }

    [Theory]
    [InlineData(0.3f, 0f)]
    [InlineData(-0.3f, 0f)]
    [InlineData(0f, 0.3f)]
    [InlineData(0f, -0.3f)]
    public void A_buried_drop_comes_out_on_the_nearest_side(float x, float z)
    {
        using var test = new TestPlayer();
        test.World.Place(Cobblestone, 8, TestWorld.GroundHeight, 8);
        DroppableItem drop = test.World.Map.SurvivalController.AddDroppableItem(
            new ItemStack(Cobblestone, 1), FarPlace + new Vector3(x, -0.4f, z), isDrop: false);
        // New drops get a random hop, which could choose the side in place of the offset.
        drop.Motion = Vector3.Zero;
        test.Tick(60);
        Vector3 way = drop.NextPosition - FarPlace;
        // Projects the way onto the offset, whose length is 0.3. A drop 0.6 out on the right side
        // gives 0.6 × 0.3 = 0.18; the limit of 0.15 stands for 0.5, the face of the block.
        Assert.True(way.X * x + way.Z * z > 0.15f, $"it lies at {way}");
    }

    [Fact]
    public void Drops_hop_to_all_sides()
    {
        using var test = new TestPlayer();
        var sides = new HashSet<(bool, bool)>();
        // If the four quarters are equally likely, 50 tries miss one in only about two of a
        // million runs.
        for (int i = 0; i < 50; i++)
        {
            DroppableItem drop = test.World.Map.SurvivalController.AddDroppableItem(new ItemStack(Cobblestone, 1), FarPlace, isDrop: false);
            sides.Add((drop.Motion.X > 0f, drop.Motion.Z > 0f));
            drop.Dispose();
        }
        Assert.Equal(4, sides.Count);
    }

    [Fact]
    public void A_hidden_drop_stops_where_it_comes_out_of_a_block_and_is_seen_where_it_lands()
    {
        using var test = new TestPlayer();
        // More than a whole chunklet above the ground, so disabling the stone's chunklet leaves
        // the one where the drop lands enabled.
        var stone = new Vector3i(8, TestWorld.GroundHeight + Chunklet.SizeY + 2, 8);
        test.World.Place(Cobblestone, stone.X, stone.Y, stone.Z);
        test.World.Map.GetChunk(Vector2i.Zero).Chunklets[stone.Y / Chunklet.SizeY].Disable();
        DroppableItem drop = test.World.Map.SurvivalController.AddDroppableItem(
            new ItemStack(Cobblestone, 1), Vector3i.Map2ScenePosition(stone) + new Vector3(-0.4f, -0.3f, 0f), isDrop: false);
        test.Tick(200);
        // Reads Position rather than NextPosition, so the drop must have really been moved to the
        // ground and not only have it as its target.
        Assert.Equal(TestWorld.GroundHeight - 0.5f, drop.Position.Y, 2);
        Assert.True(drop.IsLive);
    }

    [Fact]
    public void A_broken_drop_does_not_stop_the_others()
    {
        using var test = new TestPlayer();
        LoggedErrors.Expect("NullReferenceException");
        // Made without a stack and placed first. Its failure is announced to LoggedErrors
        // beforehand because it is expected here.
        EntityList.Instance!.Instantiate("Item", FarPlace);
        DroppableItem drop = test.World.Map.SurvivalController.AddDroppableItem(
            new ItemStack(Cobblestone, 1), FarPlace + new Vector3(0f, 0.2f, 0f), isDrop: false);
        test.Tick(20);
        // The good drop starts 0.2 up, so it gets grounded only if its own updates still run.
        Assert.True(drop.IsGrounded);
    }

    [Fact]
    public void A_taken_drop_flies_from_where_it_lay()
    {
        using var test = new TestPlayer();
        Vector3 place = test.Feet + new Vector3(0.8f, 0f, 0.8f);
        DroppableItem drop = test.World.Map.SurvivalController.AddDroppableItem(new ItemStack(Cobblestone, 1), place, isDrop: false);
        test.Tick();
        Assert.True(drop.IsMovingToPlayer);
        // It starts about 1.13 from the feet. After one tick it must already be flying, yet not
        // have jumped to the player.
        Assert.InRange(Vector3.Distance(drop.Position, test.Feet), 0.3f, 1.3f);
    }

    /// <summary>
    /// Skips empty chunk slots. The query is lazy, so each enumeration reads the chunks as they are
    /// at that moment.
    /// </summary>
    private static IEnumerable<DroppableItem> DropsOf(TestPlayer test) =>
        test.World.Map.Where(static chunk => chunk != null).SelectMany(static chunk => chunk!.Entities).OfType<DroppableItem>();
}
