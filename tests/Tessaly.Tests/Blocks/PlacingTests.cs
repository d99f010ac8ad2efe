/*
 * Tests placing, activating and breaking blocks through the same calls a player's actions use, on
 * a small dirt floor. Hold puts one stack into the hand, Use sends a ray at a side of a block
 * through Map.UseItem, and Break harvests and removes a block and tells its neighbours. Drops
 * arrive through the BlockHarvested event and collect in _drops. PlaceOnEverySide runs this cycle
 * for all six sides against a short text of expected results, and a random test checks after each
 * step that Stands holds for the cells around. The static Chance.Source is replaced during a test
 * and restored in Dispose.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;
using static Tessaly.Blocks.BlockSet;

namespace Tessaly.Tests.Blocks;

[Collection(ApplicationCollection.Name)]
public sealed class PlacingTests : IDisposable
{
    // The block that is hit stands on dirt; the player stands aside and looks north.
    private static readonly Vector3i Target = new(6, 65, 6);

    private readonly TestPlayer _test = new();
    private readonly List<ItemStack> _drops = [];

    public PlacingTests()
    {
        Chance.Source = new LowDice();
        // Must be attached before anything is broken, since drops are not kept anywhere else.
        Map.BlockHarvested += (_, stacks, _) => _drops.AddRange(stacks);
        // The floor is 7 by 7 cells at height 64 with the target above its middle, which leaves
        // room on all sides for doors and beds.
        for (int x = 3; x <= 9; x++)
            for (int z = 3; z <= 9; z++)
                _test.World.Place(DIRT_ID, x, 64, z);
    }

    private Map Map => _test.World.Map;

    public void Dispose()
    {
        Chance.Source = Random.Shared;
        _test.Dispose();
    }

    /// <summary>
    /// The data of the new block on the north, south, east, west, top and bottom side of the one that is hit; a dash where
    /// it can't be placed. Then what it leaves behind when it breaks.
    /// </summary>
    public static TheoryData<byte, byte, string, string> SpecialItems => new()
    {
        // item             hit            N S E W T B     drops
        { TORCH_ID,         STONE_ID,      "3 4 1 2 5 -",  "1 x 90" },
        { TORCH_ID,         FenceId,       "- - - - 5 -",  "1 x 90" },
        { TORCH_ID,         GLASS_ID,      "- - - - - -",  "" },
        { LADDER_ID,        STONE_ID,      "5 4 3 2 - -",  "1 x 76" },
        { LADDER_ID,        FARMLAND_ID,   "- - - - - -",  "" },
        { WoodenTrapDoorId, STONE_ID,      "3 1 2 0 - -",  "1 x 201" },
        { WoodenTrapDoorId, SLAB_ID,       "3 1 2 0 - -",  "1 x 201" },
        { IronTrapDoorId,   LEAVES_ID,     "- - - - - -",  "" },
        { CHEST_ID,         STONE_ID,      "4 4 4 4 4 -",  "1 x 54" },
        { CHEST_ID,         CHEST_ID,      "- - - - - -",  "" },
        { FURNACE_ID,       STONE_ID,      "4 4 4 4 4 -",  "1 x 61" },
        { DISPENSER_ID,     STONE_ID,      "4 4 4 4 4 4",  "1 x 23" },
        { PUMPKIN_ID,       STONE_ID,      "4 4 4 4 4 4",  "1 x 86" },
        { PumpkinLantern,   STONE_ID,      "4 4 4 4 4 4",  "1 x 192" },
        { WoodDoorItem,     STONE_ID,      "- - - - 2 -",  "1 x 123" },
        { IronDoorItem,     STONE_ID,      "- - - - 2 -",  "1 x 124" },
        { CellDoorItem,     GLASS_ID,      "- - - - - -",  "" },
        { BedItem,          STONE_ID,      "2 - 2 2 - -",  "1 x 125" },
        { FLOWER_ID,        STONE_ID,      "0 0 0 0 - -",  "1 x 122" },
        { GRASS_ID,         DIRT_ID,       "0 0 0 0 0 -",  "1 x 153" },
        { Seeds,            FARMLAND_ID,   "- - - - 0 -",  "1 x 153" },
        { PumpkinSeeds,     FARMLAND_ID,   "- - - - 0 -",  "1 x 193, 1 x 193, 1 x 193" },
        { MelonSeeds,       DIRT_ID,       "- - - - - -",  "" },
        { Carrot,           FARMLAND_ID,   "- - - - 0 -",  "1 x 166" },
        { Potato,           FARMLAND_ID,   "- - - - 0 -",  "1 x 168, 1 x 170" },
        { SnowId,           STONE_ID,      "0 0 0 0 0 -",  "1 x 78" },
        { SnowId,           GLASS_ID,      "0 0 0 0 - -",  "1 x 78" },
        { SnowId,           LEAVES_ID,     "0 0 0 0 0 -",  "1 x 78" },
    };

    /// <summary>
    /// The torch row on stone, "3 4 1 2 5 -", says data 3 on the north side, 5 on top and refusal
    /// on the underside, and "1 x 90" one dropped item of id 90. On a fence the same torch stands
    /// on top only. An empty drops text goes with rows where each side is refused.
    /// </summary>
    [Theory]
    [MemberData(nameof(SpecialItems))]
    public void Each_block_has_its_way_to_stand(byte itemId, byte hitId, string data, string drops) =>
        PlaceOnEverySide(itemId, hitId, data, drops);

    [Fact]
    public void Plain_blocks_stand_anywhere()
    {
        // What differs from "one of itself".
        var drops = new Dictionary<int, string>
        {
            [STONE_ID] = "1 x 4",
            [DIRT_WITH_GRASS_ID] = "1 x 3",
            [FARMLAND_ID] = "1 x 3",
            [COAL_ORE_ID] = "1 x 126",
            [DIAMOND_ORE_ID] = "1 x 111",
            [LAPIS_LAZULI_ORE_ID] = "1 x 21, 1 x 21, 1 x 21, 1 x 21",
            [REDSTONE_ORE_ID] = "1 x 73, 1 x 73, 1 x 73, 1 x 73",
            [GLOW_STONE_ID] = "1 x 89, 1 x 89",
            [MELON_ID] = "1 x 110, 1 x 110, 1 x 110",
            [CLAY_ORE_ID] = "1 x 82, 1 x 82, 1 x 82, 1 x 82",
            [SnowBlockId] = "1 x 79, 1 x 79, 1 x 79, 1 x 79",
            [BOOKSHELF_ID] = "1 x 47, 1 x 47, 1 x 47",
        };
        // These leave nothing at all when broken.
        foreach (byte id in new[] { LEAVES_ID, LEAVES_JUNGLE_ID, GLASS_ID, ICE_ID, WATER_ID, LAVA_ID })
            drops[id] = "";
        var special = SpecialItems.Select(row => (byte)row[0]).ToHashSet();

        foreach (Item item in ItemSet.Instance)
        {
            // Slabs have a test of their own because they merge, and the special items are covered
            // by the table above.
            if (item is not ItemBlock || item is ItemSlab || special.Contains(item.Id))
                continue;
            // The and parts bind before the or, so this means two separate id ranges. Blocks in
            // them drop cobble instead of themselves.
            bool isDecorative = item.Id is >= BLACK_ROCK_ID and <= STONEWORK_ID or >= DarkBricks and <= BlackBricks;
            // An entry in the dictionary wins over both defaults.
            string left = drops.GetValueOrDefault(item.Id, $"1 x {(isDecorative ? COBBLE_ID : item.Id)}");
            PlaceOnEverySide(item.Id, STONE_ID, "0 0 0 0 0 0", left);
        }
    }

    [Fact]
    public void Two_equal_slabs_become_a_whole_block()
    {
        // Three slabs of variant 3: the first lies in the target cell and the second joins it
        // there.
        Hold(new ItemStack(SLAB_ID, 3, 3));
        Use(Target + Vector3i.Down, CardinalDirections.Top);
        // Whoever has jumped up from the first one stands on the second.
        Vector3 aside = _test.Player.Position;
        _test.Player.SetPosition(Vector3i.Map2ScenePosition(Target) + new Vector3(0f, 0.5f, 0f));
        Use(Target, CardinalDirections.Top);
        // The cell itself changes its id and keeps the variant as data; nothing is put on top.
        Assert.Equal((DOUBLE_SLAB_ID, 3), IdAndData(Target));
        _test.Player.SetPosition(aside);

        // The lower block is whole now, so this slab goes into the cell above it. The next one has
        // variant 2, does not match, and takes yet another cell.
        Hold(new ItemStack(SLAB_ID, 1, 3));
        Use(Target, CardinalDirections.Top);
        Hold(new ItemStack(SLAB_ID, 1, 2));
        Use(Target + Vector3i.Up, CardinalDirections.Top);
        Assert.Equal((SLAB_ID, 3), IdAndData(Target + Vector3i.Up));
        Assert.Equal((SLAB_ID, 2), IdAndData(Target + Vector3i.Up * 2));

        Break(Target);
        // A double slab yields two separate stacks of one, each keeping the variant 3.
        Assert.Equal(["1 x 44:3", "1 x 44:3"], _drops.Select(stack => $"{stack.StackSize} x {stack.ItemId}:{stack.ItemDurability}"));
    }

    [Theory]
    [InlineData(SLAB_ID)]
    [InlineData(STONE_ID)]
    public void Nothing_is_built_into_the_topmost_layer(byte id)
    {
        // The block to be built would stand at MaxBlockY - 1, which is refused, so the cell must
        // stay air.
        Vector3i below = Target with { Y = Map.MaxBlockY - 2 };
        _test.World.Place(DIRT_ID, below.X, below.Y, below.Z);
        Hold(new ItemStack(id));
        Use(below, CardinalDirections.Top);
        Assert.True(Map.GetBlockData(below + Vector3i.Up).IsAir);
    }

    [Fact]
    public void A_second_door_becomes_the_other_wing_and_each_half_opens_both()
    {
        Vector3i ground = Target + Vector3i.Down;
        // The order matters: the left door has to stand already when the one in the target cell is
        // placed, as that one adapts to its neighbour.
        foreach (Vector3i below in new[] { ground + Vector3i.Left, ground })
        {
            Hold(new ItemStack(WoodDoorItem));
            Use(below, CardinalDirections.Top);
        }
        Assert.Equal((CLOSED_WOOD_DOOR_ID, 5), IdAndData(Target));
        // Bit 8 marks the upper half: 5 | 8 = 13.
        Assert.Equal((CLOSED_WOOD_DOOR_ID, 13), IdAndData(Target + Vector3i.Up));

        var door = (DoorBlock)Instance[CLOSED_WOOD_DOOR_ID]!;
        Assert.False(door.IsDoorOpen(Map, Target.X, Target.Y, Target.Z));
        // The lower half opens the door and the upper half closes it. Each result is read from the
        // upper cell, so both halves must have changed.
        foreach (Vector3i half in new[] { Target, Target + Vector3i.Up })
        {
            bool wasOpen = door.IsDoorOpen(Map, Target.X, Target.Y, Target.Z);
            Assert.True(door.OnBlockActivated(Map, half, Map.GetBlockData(half).Data));
            Assert.NotEqual(wasOpen, door.IsDoorOpen(Map, Target.X, Target.Y + 1, Target.Z));
        }
        // After two activations the stored data is back where it started.
        Assert.Equal((5, 13), (Map.GetBlockData(Target).Data, Map.GetBlockData(Target + Vector3i.Up).Data));

        // Both halves report the same 5 with 16 added, though 16 is not in the data stored in the
        // cells; the upper half also keeps its 8, giving 29.
        Assert.Equal(5 | 16, door.GetFullMetadata(Map, Target.X, Target.Y, Target.Z));
        Assert.Equal(5 | 8 | 16, door.GetFullMetadata(Map, Target.X, Target.Y + 1, Target.Z));

        // Only the ground of the second door goes, and the change has to be announced for the door
        // to notice.
        Map.RemoveBlock(ground);
        Map.NotifyBlockChange(ground);
        Assert.True(Map.GetBlockData(Target).IsAir && Map.GetBlockData(Target + Vector3i.Up).IsAir);
        // Two halves are removed, but one door item may drop.
        Assert.Equal(WoodDoorItem, Assert.Single(_drops).ItemId);
    }

    /// <summary>The upper half of a door whose lower half was replaced isn't anybody else's partner.</summary>
    [Fact]
    public void Half_a_door_leaves_its_neighbours_alone()
    {
        // A lower half with stone where its upper half should be.
        _test.World.Place(CLOSED_WOOD_DOOR_ID, Target.X, Target.Y, Target.Z);
        _test.World.Place(STONE_ID, Target.X, Target.Y + 1, Target.Z);

        Instance[CLOSED_WOOD_DOOR_ID]!.OnBlockActivated(Map, Target, 0);
        Instance[CLOSED_WOOD_DOOR_ID]!.BreakBlock(Map, Target);

        Assert.True(Map.GetBlockData(Target).IsAir);
        // Neither opening nor breaking the door may write to the cell above without checking that
        // a door is there.
        Assert.Equal((STONE_ID, 0), IdAndData(Target + Vector3i.Up));
    }

    [Fact]
    public void A_bed_lies_in_the_players_direction_and_is_forgotten_with_either_half()
    {
        Hold(new ItemStack(BedItem));
        Use(Target + Vector3i.Down, CardinalDirections.Top);
        Vector3i head = Target + Vector3i.Forward;
        Assert.Equal((BED_ID, 2), IdAndData(Target));
        // The head carries the foot's data with bit 8 set: 2 | 8 = 10.
        Assert.Equal((BED_ID, 10), IdAndData(head));

        // The foot is remembered but the head is broken, so the bed must find its other half to
        // clear the spawn point.
        _test.Player.SpawnBedPosition = Target;
        Break(head);

        Assert.True(Map.GetBlockData(Target).IsAir && Map.GetBlockData(head).IsAir);
        // This position stands for no bed.
        Assert.Equal(new Vector3i(-1, -1, -1), _test.Player.SpawnBedPosition);
    }

    [Fact]
    public void Only_what_stops_nobody_is_built_into_the_player()
    {
        Vector3i feet = _test.Player.Position3i;
        Hold(new ItemStack(STONE_ID));

        // The ray starts inside the player's own cell, so a block built against the side that is
        // hit would end up in the player.
        Use(feet + Vector3i.Down + Vector3i.Left, CardinalDirections.East, into: feet);
        Use(feet + Vector3i.Down, CardinalDirections.Top);

        Assert.True(Map.GetBlockData(feet).IsAir);
        // A refused placement must not use up the item.
        Assert.Equal(1, _test.Player.Inventory.CurrentItem!.StackSize);

        // A torch has no body to collide with, so the same place is allowed.
        Hold(new ItemStack(TORCH_ID));
        Use(feet + Vector3i.Down, CardinalDirections.Top);
        Assert.Equal(TORCH_ID, Map.GetBlockData(feet).Id);
    }

    [Fact]
    public void Water_on_water_rises_up_to_the_rim_of_a_pool_and_an_open_lake_stays()
    {
        // A basin of two cells, two deep, with a lake of one cell's depth beside it.
        for (int z = 5; z <= 8; z++)
            for (int x = 5; x <= 7; x++)
                for (int y = 65; y <= 66; y++)
                    if (x != 6 || z is 5 or 8)
                        _test.World.Place(STONE_ID, x, y, z);
        Hold(new ItemStack(WATER_ID, 20));
        // Eight uses meet a pool of four cells. The other four would have to rise above the rim,
        // which they must not, and 20 - 4 = 16 shows that they cost nothing.
        for (int i = 0; i < 4; i++)
            for (int z = 6; z <= 7; z++)
                Use(new Vector3i(6, 64, z), CardinalDirections.Top);
        Assert.Equal("WW-", string.Concat(Enumerable.Range(65, 3).Select(y => Map.GetBlockData(6, y, 7).IsFluid ? 'W' : '-')));
        Assert.Equal(16, _test.Player.Inventory.CurrentItem!.StackSize);

        // This cell has no walls around it, so the second use may not raise the water to height
        // 66.
        for (int i = 0; i < 2; i++)
            Use(new Vector3i(9, 64, 4), CardinalDirections.Top);
        Assert.True(Map.GetBlockData(9, 65, 4).IsFluid && Map.GetBlockData(9, 66, 4).IsAir);

        // The look passes the hole that a post of two blocks has left in a deeper lake, and ends at the floor beside it.
        for (int i = 0; i < 18; i++)
            _test.World.Place(i % 9 == 4 ? AIR_ID : WATER_ID, 11 + i % 3, 64 + i / 9, 5 + i / 3 % 3);
        // The same ray is used twice: the first use fills the lower cell of the hole and the
        // second the upper one.
        for (int y = 64; y <= 65; y++)
        {
            Map.UseItem(new Ray(new Vector3(-12f, 66.5f, 5f), Vector3.Normalize(new Vector3(0f, -2.2f, 1.7f))), _test.Player.Inventory.CurrentItem!);
            Assert.True(Map.GetBlockData(12, y, 6).IsFluid);
        }
    }

    [Fact]
    public void Tall_grass_gives_way_and_snow_shows_on_the_grass_below()
    {
        Vector3i ground = Target + Vector3i.Down;
        _test.World.Place(DIRT_WITH_GRASS_ID, ground.X, ground.Y, ground.Z);
        _test.World.Place(GRASS_ID, Target.X, Target.Y, Target.Z);
        Hold(new ItemStack(SnowBlockId));

        // The side of the tall grass is hit, yet the snow takes the grass's own cell instead of
        // the one next to it.
        Use(Target, CardinalDirections.North);
        Assert.Equal((SnowBlockId, 0), IdAndData(Target));
        // Data 1 marks grass with snow on top; it must go back to 0 when the snow is gone.
        Assert.Equal(1, Map.GetBlockData(ground).Data);

        Break(Target);
        Assert.Equal(0, Map.GetBlockData(ground).Data);
    }

    /// <summary>
    /// The first use takes one of three items. The second meets its own kind, which it must not
    /// replace, so two remain.
    /// </summary>
    [Theory]
    [InlineData(SnowId)]
    [InlineData(GRASS_ID)]
    public void What_gives_way_to_other_blocks_is_not_lost_in_its_own_kind(byte id)
    {
        Hold(new ItemStack(id, 3));
        Use(Target + Vector3i.Down, CardinalDirections.Top);
        Use(Target, CardinalDirections.Top);
        Assert.Equal((id, 2), (Map.GetBlockData(Target).Id, _test.Player.Inventory.CurrentItem!.StackSize));
    }

    [Fact]
    public void A_fence_reaches_out_to_its_neighbours()
    {
        _test.World.Place(FenceId, Target.X, Target.Y, Target.Z);
        _test.World.Place(FenceId, Target.X, Target.Y, Target.Z + 1);
        _test.World.Place(STONE_ID, Target.X - 1, Target.Y, Target.Z);
        _test.World.Place(GLASS_ID, Target.X + 1, Target.Y, Target.Z);
        BlockData cell = Map.GetBlockData(Target);

        // Along x and z the box runs from 0.21875 - 0.28125 = -0.0625 to 0.21875 + 0.28125 = 0.5,
        // which is from just behind the middle to the cell's edge. It joins one neighbour on each
        // axis; with both x neighbours joined the size there would be 1.
        Assert.Equal(new Vector3(0.5625f, 1f, 0.5625f), cell.Block!.GetSize(cell, Map, Target));
        Assert.Equal(new Vector3(0.21875f, 0f, 0.21875f), cell.Block.GetCenterOffset(cell, Map, Target));
        // The collision box is half a block taller than the visible one.
        Assert.Equal(1.5f, cell.Block.GetCollisionSize(cell, Map, Target).Y);
    }

    [Fact]
    public void Whatever_is_built_and_broken_nothing_floats_or_stays_half()
    {
        var random = new Random(5);
        Item[] items = [.. ItemSet.Instance.Where(item => item is ItemBlock)];
        for (int i = 0; i < 3000; i++)
        {
            var hit = new Vector3i(random.Next(4, 9), random.Next(64, 68), random.Next(4, 9));
            // Empty cells have a null block and are skipped, as there is nothing to hit.
            if (Map.GetBlockData(hit) is not { Block: { } block } cell)
                continue;
            if (random.Next(4) == 0)
            {
                Break(hit);
            }
            else if (!block.OnBlockActivated(Map, hit, cell.Data))
            {
                // Reached only when the block does not react to being activated, so opening a door
                // is a step of its own and builds nothing.
                Hold(new ItemStack(items[random.Next(items.Length)]));
                Use(hit, (CardinalDirections)random.Next(6));
            }
            // The box is wider than the range of hits because a new block goes beside the one hit,
            // and a door or bed takes a second cell beyond that.
            foreach (Vector3i position in new Bounds3i(new Vector3i(2, 63, 2), new Vector3i(10, 70, 10)))
                Assert.True(Stands(position), $"{Map.GetBlock(position)} at {position} after {block} was hit in step {i}");
        }
    }

    /// <summary>
    /// Says whether a cell has what its block depends on: the other half for doors and beds, the
    /// block behind for ladders and trapdoors, the ground for plants, snow plates and doors. Other
    /// blocks and air pass.
    /// </summary>
    private bool Stands(Vector3i position)
    {
        BlockData cell = Map.GetBlockData(position);
        // A clear bit 8 means the lower half of a door or the foot of a bed, which tells where to
        // look for the partner. From a bed's head the direction is turned round.
        bool isFirst = (cell.Data & 8) == 0;
        return cell.Block switch
        {
            DoorBlock => IsOtherHalf(isFirst ? Vector3i.Up : Vector3i.Down) && Map.GetBlock(position + Vector3i.Down) != null,
            BedBlock => IsOtherHalf(BedBlock.GetDirectionV3i(cell.Data) * (isFirst ? 1 : -1)),
            LadderBlock or TrapDoorBlock => Map.GetBlock(position + cell.Block.GetDirection(cell.Data).Inverse()) != null,
            PlantBlock or SnowPlateBlock => Map.GetBlock(position + Vector3i.Down) != null,
            _ => true,
        };

        // The halves must have the same id and differ in bit 8 and nothing else: 5 ^ 13 = 8 fits,
        // but 5 ^ 12 = 9 does not.
        bool IsOtherHalf(Vector3i direction) =>
            Map.GetBlockData(position + direction) is var other && other.Id == cell.Id && (other.Data ^ cell.Data) == 8;
    }

    private void PlaceOnEverySide(byte itemId, byte hitId, string data, string drops)
    {
        _test.World.Place(hitId, Target.X, Target.Y, Target.Z);
        // The six entries stand in the order of CardinalDirections, so the loop index serves for
        // both.
        string[] expected = data.Split(' ');
        for (int i = 0; i < 6; i++)
        {
            var side = (CardinalDirections)i;
            string what = $"{ItemSet.Instance[itemId]!.Name} on the {side} side of {Instance[hitId]!.Name}";
            // The underside is free to be hit once the ground below is gone.
            Vector3i hit = side == CardinalDirections.Bottom ? Target + Vector3i.Up * 3 : Target;
            if (side == CardinalDirections.Bottom)
                _test.World.Place(hitId, hit.X, hit.Y, hit.Z);
            Vector3i placed = hit + side;
            Hold(new ItemStack(itemId));
            _drops.Clear();

            Use(hit, side);

            // Reads as (expected is not a dash) == (cell is not air), so a wrong refusal fails as
            // much as a wrong placement.
            Assert.True(expected[i] != "-" == !Map.GetBlockData(placed).IsAir, what);
            // One item was held, so the hand is empty exactly when it was placed.
            Assert.True(expected[i] != "-" == (_test.Player.Inventory.CurrentItem == null), what);
            if (expected[i] != "-")
            {
                Assert.True(expected[i] == Map.GetBlockData(placed).Data.ToString(), what);
                // Clears the cell again, so that this block can't support or hinder the one on the
                // next side.
                Break(placed);
                Assert.True(drops == string.Join(", ", _drops.Select(stack => $"{stack.StackSize} x {stack.ItemId}")), what);
                Assert.True(Map.GetBlockData(placed).IsAir, what);
            }
            if (side == CardinalDirections.Bottom)
                Map.RemoveBlock(hit);
        }
    }

    [Fact]
    public void A_segment_meets_the_box_of_a_slab_and_not_its_cell()
    {
        var cell = new BlockData(SLAB_ID, 0, 1, 1);
        Vector3 center = Vector3i.Map2ScenePosition(Target);
        // Both ends are given relative to the middle of the cell.
        MovingObjectPosition? Trace(Vector3 from, Vector3 to) =>
            cell.Block!.CollisionRayTrace(Map, Target.X, Target.Y, Target.Z, center + from, center + to, cell);

        MovingObjectPosition hit = Trace(Vector3.UnitY, -Vector3.UnitY)!;

        // A slab fills the lower half of its cell, so a line from above meets its top exactly at
        // the cell's middle.
        Assert.Equal((center, 1, Target), (hit.HitVec, hit.SideHit, new Vector3i(hit.BlockX, hit.BlockY, hit.BlockZ)));
        // This line crosses the cell a quarter above the middle and passes over the slab.
        Assert.Null(Trace(new Vector3(-1f, 0.25f, 0f), new Vector3(1f, 0.25f, 0f)));
    }

    private void Hold(ItemStack stack)
    {
        // Emptied first so that the stack lands in the hotbar place read below.
        _test.Player.Inventory.Clear();
        _test.Player.Inventory.AddItemStackToInventory(stack);
        _test.Player.Inventory.CurrentItem = _test.Player.Inventory.HotBar[0];
    }

    /// <summary>Uses what is held on a side of a block, from right before it.</summary>
    private void Use(Vector3i hit, CardinalDirections side, Vector3i? into = null)
    {
        Vector3 outwards = Vector3i.Map2ScenePosition(side);
        // From the middle of the block, 0.9 leads 0.4 beyond its face. With into given, the ray
        // starts in the middle of that cell instead.
        Vector3 start = Vector3i.Map2ScenePosition(into ?? hit) + outwards * (into == null ? 0.9f : 0f);
        // Low enough to meet slabs, doors and the like.
        if (side < CardinalDirections.Top)
            start.Y -= 0.45f;
        // The ray runs against the outward direction, back towards the side that is to be hit.
        Map.UseItem(new Ray(start, -outwards), _test.Player.Inventory.CurrentItem!);
    }

    private void Break(Vector3i position)
    {
        Block block = Map.GetBlock(position)!;
        // Harvesting comes while the block still stands in the map, then it is removed, and last
        // the neighbours learn of it so that whatever leaned on it can fall. The position must
        // hold a block.
        block.HarvestBlock(Map, position);
        block.BreakBlock(Map, position);
        Map.NotifyBlockChange(position);
    }

    /// <summary>
    /// Data is widened to int so that the pair compares directly with plain number literals.
    /// </summary>
    private (byte Id, int Data) IdAndData(Vector3i position) =>
        (Map.GetBlockData(position).Id, Map.GetBlockData(position).Data);
}
