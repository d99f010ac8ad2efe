using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Hud;
using Xunit.Abstractions;

namespace Tessaly.Tests.Play;

/// <summary>What the right button of a caught mouse builds and uses.</summary>
public sealed class RightButtonTests(ITestOutputHelper output) : MouseTest(output)
{
    [Fact]
    public void The_right_button_builds_four_times_a_second_but_opens_a_trapdoor_once()
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID);
        Game.LookAt(Game.FindGround(0, 7));
        Game.Click(MouseButton.Right, frames: 120);
        Assert.Equal(8, Built);

        Vector3i hatch = Game.FindGround(2, -2) + Vector3i.Up;
        Game.Place(BlockSet.WoodenTrapDoorId, hatch);
        byte closed = Game.Map.GetBlockData(hatch).Data;
        Game.LookAt(hatch);
        int stones = CountStones();
        Game.Click(MouseButton.Right, frames: 25);
        Assert.NotEqual(closed, Game.Map.GetBlockData(hatch).Data);
        Assert.Equal(stones, CountStones());

        int CountStones() => Enumerable.Range(0, 27)
            .Count(i => Game.Map.GetBlockData(hatch + new Vector3i(i % 3 - 1, i / 3 % 3 - 1, i / 9 - 1)).Id == BlockSet.STONE_ID);
    }

    [Theory]
    [InlineData(BlockSet.SLAB_ID, BlockSet.SLAB_ID)]
    [InlineData(BlockSet.GRASS_ID, BlockSet.WOODEN_PLANKS_ID)]
    public void The_frame_grows_with_what_is_built_inside_it(byte there, byte held)
    {
        Enter(GameType.Creative);
        Vector3i cell = Game.FindGround(0, 2) + Vector3i.Up;
        Game.Place(there, cell);
        Pasture.Hold(held, 2);
        Game.Player.Look(Rotations.Look(Vector3i.Map2ScenePosition(cell) - new Vector3(0f, 0.1f, 0f) - Game.Player.Camera!.SceneObject.Position));
        Game.Step(3);
        CubeCursor frame = Scenes.FindAll<CubeCursor>().Single(static frame => frame.Enabled);
        Assert.InRange(frame.SceneObject.LocalScale.Y, 0.4f, 0.6f);
        Game.Click(MouseButton.Right);
        Assert.Equal((true, Vector3.One + Block.DefaultCursorSize), (frame.Enabled, frame.SceneObject.LocalScale));
    }

    [Theory]
    [InlineData(40f)]
    [InlineData(70f)]
    public void A_row_that_is_laid_while_walking_has_no_holes(float pitch)
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID);
        Game.Player.Look(Rotations.FromEuler(pitch, 0f, 0f));
        var row = new List<int>();
        Game.Map.BlockAdded += (cell, _) => row.Add(cell.Z);
        Input.Press(Key.S);
        Game.Step(30);
        Game.Click(MouseButton.Right, frames: 120);
        Assert.Equal(Enumerable.Range(row.Min(), row.Max() - row.Min() + 1), row.Distinct().Order());
        Assert.True(row.Count > 8);
    }

    [Theory]
    [InlineData(-10f)]
    [InlineData(20f)]
    public void A_road_that_runs_across_the_grid_has_no_holes(float yaw)
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID);
        Game.Player.Look(Rotations.FromEuler(40f, yaw, 0f));
        var road = new List<int>();
        Game.Map.BlockAdded += (cell, _) => road.Add(cell.X);
        Input.Press(Key.D);
        Game.Step(30);
        Game.Click(MouseButton.Right, frames: 240);
        Assert.Equal(Enumerable.Range(road.Min(), road.Max() - road.Min() + 1), road.Distinct().Order());
    }

    /// <summary>As while land is being loaded: after each slow frame the body hurries.</summary>
    [Fact]
    public void A_row_that_is_laid_through_slow_frames_is_whole_and_one_block_high()
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID);
        Game.Player.Look(Rotations.FromEuler(50f, 0f, 0f));
        var row = new List<int>();
        Game.Map.BlockAdded += (cell, _) => row.Add(cell.X);
        Input.Press(Key.D);
        Game.Step(30);
        Input.Press(MouseButton.Right);
        for (int frame = 0; frame < 300; frame++)
            Application.Step(frame % 30 < 6 ? 1d / 13d : 1d / 60d);
        Assert.Equal(Enumerable.Range(row.Min(), row.Max() - row.Min() + 1), row.Order());
        Assert.True(row.Count > 20);
    }

    /// <param name="lead">Frames by which the key is down before the button.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(30)]
    public void A_row_that_is_laid_in_flight_has_no_holes_and_nothing_on_top(int lead)
    {
        Enter(GameType.Creative);
        // It also changes the ground that it is laid on.
        Pasture.Hold(BlockSet.SnowBlockId);
        Game.Player.IsGravity = false;
        // The whole first cell lies ahead.
        Game.Player.SetPosition(Vector3i.Map2ScenePosition(Game.Player.Position3i) + new Vector3(-0.4f, 2f, 0f));
        Game.Player.Look(Rotations.FromEuler(60f, 0f, 0f));
        var row = new List<int>();
        Game.Map.BlockAdded += (cell, _) => row.Add(cell.X);
        Input.Press(Key.D);
        Game.Step(lead);
        Game.Click(MouseButton.Right, frames: 200);
        Assert.Equal(Enumerable.Range(row.Min(), row.Max() - row.Min() + 1), row.Order());
        Assert.True(row.Count > 20);
    }

    /// <param name="yaw">Looking back, one sees the side of each new block before the wall beside it.</param>
    /// <param name="lead">Frames by which the key is down before the button, or the button before the key.</param>
    /// <param name="doorway">It stays free, and the row goes on behind it.</param>
    [Theory]
    [InlineData(true, 0f, 120, 30, 0)]
    [InlineData(true, 0f, 120, -9, 0)]
    [InlineData(false, -10f, 40, 30, 0)]
    [InlineData(true, 0f, 120, 30, 1)]
    [InlineData(true, 0f, 120, 30, 2)]
    public void Nothing_sticks_out_of_a_row_that_is_laid_along_a_wall(bool isAfoot, float yaw, int frames, int lead, int doorway)
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID);
        Vector3i feet = Game.Player.Position3i;
        for (int i = 0; i < 50; i++)
            if (i % 25 < 16 || i % 25 >= 16 + doorway)
                Game.Place(BlockSet.DIRT_ID, feet + new Vector3i(i % 25 - 12, i / 25, 4));
        Game.Player.IsGravity = isAfoot;
        Game.Player.Look(Rotations.FromEuler(0f, yaw, 0f));
        var row = new List<Vector3i>();
        Game.Map.BlockAdded += (cell, _) => row.Add(cell);
        for (int frame = Math.Min(0, -lead); frame < frames; frame++)
        {
            if (frame == 0)
                Input.Press(MouseButton.Right);
            if (frame == -lead)
                Input.Press(Key.A);
            Game.Step();
        }
        Assert.True(row.Count > 5);
        Assert.All(row, cell => Assert.Equal(feet.Z + 3, cell.Z));
        Assert.Equal(row.Count + doorway, row.Max(static cell => cell.X) - row.Min(static cell => cell.X) + 1);
    }

    [Fact]
    public void A_wall_that_is_laid_by_leading_the_cross_to_and_fro_is_whole_and_flat()
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID, 64);
        Vector3i feet = Game.Player.Position3i;
        Game.Player.IsGravity = false;
        Game.Player.SetPosition(Game.Player.Position + Vector3.UnitY * 3f);
        var wall = new List<Vector3i>();
        Game.Map.BlockAdded += (cell, _) => wall.Add(cell - feet);
        Vector3[] turns = [.. Enumerable.Range(0, 6).Select(static i => new Vector3((i + 1) / 2 % 2 == 0 ? -3f : 3f, i / 2 - 0.5f, 3.8f))];
        LookAt(feet, turns[0]);
        Input.Press(MouseButton.Right);
        Lead(feet, 3f, turns);
        Assert.All(wall, static cell => Assert.Equal(4, cell.Z));
        Assert.Equal(21, wall.Count);
    }

    /// <summary>Each row hangs on the one before.</summary>
    [Theory]
    [InlineData(2f)]
    [InlineData(3.5f)]
    public void A_roof_that_is_drawn_from_above_is_whole_and_flat(float speed)
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID, 64);
        Vector3i feet = Game.Player.Position3i;
        for (int i = 0; i < 75; i++)
            if (i % 5 is 0 or 4 || i / 5 % 5 is 0 or 4)
                Game.Place(BlockSet.DIRT_ID, feet + new Vector3i(i % 5 - 2, i / 25, i / 5 % 5 + 2));
        Game.Player.IsGravity = false;
        Game.Player.SetPosition(Game.Player.Position + Vector3.UnitY * 5f);
        var roof = new List<Vector3i>();
        Game.Map.BlockAdded += (cell, _) => roof.Add(cell - feet);
        Vector3[] turns = [.. Enumerable.Range(0, 10).Select(static i =>
            new Vector3((i + 1) / 2 % 2 == 0 ? -2f : 2f, i < 2 ? 2.5f : 3f, i < 2 ? 6f : 6.5f - i / 2))];
        LookAt(feet, turns[0]);
        Input.Press(MouseButton.Right);
        Lead(feet, speed, turns);
        Assert.All(roof, static cell => Assert.Equal(3, cell.Y));
        Assert.Equal(25, roof.Count);
    }

    /// <summary>The button stays down on the way back to the beginning of the next row.</summary>
    [Fact]
    public void A_floor_whose_rows_all_begin_on_the_same_side_is_whole_and_flat()
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID, 64);
        Vector3i feet = Game.Player.Position3i;
        for (int i = 0; i < 20; i++)
            Game.Place(BlockSet.DIRT_ID, feet + new Vector3i(i % 5 - 2, i / 5, 7));
        Game.Player.IsGravity = false;
        Game.Player.SetPosition(Game.Player.Position + Vector3.UnitY * 5f);
        var floor = new List<Vector3i>();
        Game.Map.BlockAdded += (cell, _) => floor.Add(cell - feet);
        LookAt(feet, new Vector3(-2f, 3.1f, 6.5f));
        Input.Press(MouseButton.Right);
        for (float z = 6.5f; z > 2f; z--)
        {
            Lead(feet, 3.5f, new Vector3(-2f, 3.1f, z), new Vector3(2f, 3.1f, z));
            Game.Step(6);
            Lead(feet, 9f, new Vector3(2f, 3.1f, z), new Vector3(-2f, 3.1f, z - 1f));
            Game.Step(z > 3f ? 18 : 0);
        }
        Assert.All(floor, static cell => Assert.Equal(3, cell.Y));
        Assert.Equal(25, floor.Count);
    }

    [Fact]
    public void A_kerb_that_is_drawn_away_from_oneself_over_a_cellar_is_one_block_high()
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID, 64);
        Vector3i feet = Game.Player.Position3i;
        for (int i = 0; i < 75; i++)
            Game.Map.RemoveBlock(feet + new Vector3i(i % 5 - 2, -2 - i / 5 % 2, i / 10 + 1));
        Game.Player.IsGravity = false;
        Game.Player.SetPosition(Game.Player.Position + new Vector3(0f, 4f, 3f));
        var kerb = new List<Vector3i>();
        Game.Map.BlockAdded += (cell, _) => kerb.Add(cell - feet);
        LookAt(feet, new Vector3(0f, -0.5f, 2f));
        Input.Press(MouseButton.Right);
        Lead(feet, 2.5f, new Vector3(0f, -0.5f, 2f), new Vector3(0f, -0.5f, 6.1f));
        Assert.Equal(Enumerable.Range(2, 5).Select(static z => new Vector3i(0, 0, z)), kerb);
    }

    /// <summary>Only in the air does a whole row follow.</summary>
    [Fact]
    public void The_way_back_along_a_row_on_the_ground_costs_one_block_at_most()
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID, 64);
        Vector3i feet = Game.Player.Position3i;
        LookAt(feet, new Vector3(-2f, -0.5f, 3f));
        Input.Press(MouseButton.Right);
        Lead(feet, 4f, new Vector3(-2f, -0.5f, 3f), new Vector3(2f, -0.5f, 3f));
        Lead(feet, 3f, new Vector3(2f, 0f, 2.5f), new Vector3(-1.5f, 0f, 2.5f));
        Assert.InRange(Built, 5, 6);
    }

    [Fact]
    public void One_layer_covers_a_cliff_though_the_cross_wanders_over_it()
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID, 64);
        Vector3i feet = Game.Player.Position3i;
        for (int i = 0; i < 20; i++)
            Game.Place(BlockSet.DIRT_ID, feet + new Vector3i(i % 5 - 2, i / 5, 5));
        var layer = new List<Vector3i>();
        Game.Map.BlockAdded += (cell, _) => layer.Add(cell - feet);
        LookAt(feet, new Vector3(-1f, 1f, 4.5f));
        Input.Press(MouseButton.Right);
        Lead(feet, 3f, new Vector3(-1f, 1f, 4.5f), new Vector3(1f, 1f, 4.5f), new Vector3(1f, 2f, 4.5f), new Vector3(-1f, 2f, 4.5f));
        Lead(feet, 5f, new Vector3(-1f, 2f, 3.5f), new Vector3(1f, 1f, 3.5f), new Vector3(-1f, 1f, 3.5f));
        Assert.All(layer, static cell => Assert.Equal(4, cell.Z));
        Assert.Equal(6, layer.Count);
    }

    [Fact]
    public void Nothing_is_laid_on_top_of_a_hole_in_a_roof_that_is_filled_with_a_long_press()
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID, 64);
        Vector3i feet = Game.Player.Position3i;
        for (int i = 0; i < 9; i++)
            if (i != 4)
                Game.Place(BlockSet.DIRT_ID, feet + new Vector3i(i % 3 - 1, 3, i / 3 + 2));
        Game.Player.IsGravity = false;
        Game.Player.SetPosition(Game.Player.Position + Vector3.UnitY * 5f);
        Built = 0;
        LookAt(feet, new Vector3(0f, 3.2f, 3.5f));
        Game.Click(MouseButton.Right, frames: 50);
        Assert.Equal(1, Built);
    }

    [Fact]
    public void A_cross_that_rests_at_a_ledge_lays_only_what_it_rests_on()
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID, 64);
        Vector3i feet = Game.Player.Position3i;
        for (int i = 0; i < 12; i++)
            Game.Place(BlockSet.DIRT_ID, feet + new Vector3i(i % 4 - 1, i / 4, 3));
        Game.Player.IsGravity = false;
        Game.Player.SetPosition(Game.Player.Position + new Vector3(0f, 2f, -1f));
        var ledge = new List<Vector3i>();
        Game.Map.BlockAdded += (cell, _) => ledge.Add(cell - feet);
        LookAt(feet, new Vector3(0f, 2f, 2.5f));
        Input.Press(MouseButton.Right);
        Lead(feet, 2.5f, new Vector3(0f, 2f, 2.5f), new Vector3(1f, 2f, 2.5f));
        foreach ((float x, int frames) in new[] { (0f, 2), (1f, 20) })
        {
            LookAt(feet, new Vector3(x, 2f, 1.5f));
            Game.Step(frames);
        }
        Assert.Equal([new(0, 2, 2), new(-1, 2, 2), new(-1, 2, 1)], ledge);
    }

    [Fact]
    public void Walls_that_are_drawn_from_within_leave_the_room_free()
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID, 64);
        Vector3i feet = Game.Player.Position3i;
        Game.Player.IsGravity = false;
        var walls = new List<Vector3i>();
        Game.Map.BlockAdded += (cell, _) => walls.Add(cell - feet);
        for (int y = 0; y < 3; y++)
        {
            float low = y - 0.5f;
            Vector3[] corners = [new(-2.7f, low, -2.7f), new(2.7f, low, -2.7f), new(2.7f, low, 2.7f), new(-2.7f, low, 2.7f), new(-2.7f, low, -2f)];
            LookAt(feet, corners[0]);
            Input.Press(MouseButton.Right);
            Lead(feet, 2f, corners);
            Input.Release(MouseButton.Right);
            Game.Step();
            Game.Player.SetPosition(Game.Player.Position + Vector3.UnitY);
        }
        Assert.All(walls, static cell => Assert.Equal(3, Math.Max(Math.Abs(cell.X), Math.Abs(cell.Z))));
        Assert.Equal(72, walls.Count);
    }

    [Fact]
    public void A_field_that_is_sown_to_and_fro_has_no_gaps()
    {
        Enter(GameType.Creative);
        Vector3i feet = Game.Player.Position3i;
        for (int i = 0; i < 15; i++)
            Game.Place(BlockSet.FARMLAND_ID, feet + new Vector3i(i % 5 - 2, -1, i / 5 + 2));
        Pasture.Hold(BlockSet.Seeds, 64);
        var plants = new HashSet<Vector3i>();
        Game.Map.BlockAdded += (cell, _) => plants.Add(cell - feet);
        Vector3[] turns = [.. Enumerable.Range(0, 6).Select(static i => new Vector3((i + 1) / 2 % 2 == 0 ? -2f : 2f, -0.5f, 4.2f - i / 2 * 0.9f))];
        LookAt(feet, turns[0]);
        Input.Press(MouseButton.Right);
        Lead(feet, 2.3f, turns);
        Assert.Equal(15, plants.Count);
    }

    [Fact]
    public void A_road_over_steps_has_no_holes()
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID);
        Vector3i feet = Game.Player.Position3i;
        for (int i = 0; i < 120; i++)
            if (i % 4 >= 2)
                Game.Place(BlockSet.DIRT_ID, feet + new Vector3i(i % 24 - 12, 0, i / 24 + 2));
        Game.Player.Look(Rotations.FromEuler(40f, 0f, 0f));
        var road = new HashSet<int>();
        Game.Map.BlockAdded += (cell, _) => road.Add(cell.X);
        Input.Press(Key.D);
        Game.Step(10);
        Game.Click(MouseButton.Right, frames: 120);
        Assert.Equal(Enumerable.Range(road.Min(), road.Count), road.Order());
        Assert.True(road.Count > 7);
    }

    [Fact]
    public void A_bridge_grows_under_whoever_sneaks_backwards()
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID, 64);
        Vector3i feet = Game.Player.Position3i;
        for (int i = 0; i < 300; i++)
            Game.Map.RemoveBlock(feet + new Vector3i(i % 5 - 2, -1 - i / 5 % 5, -1 - i / 25));
        var bridge = new List<Vector3i>();
        Game.Map.BlockAdded += (cell, _) => bridge.Add(cell - feet);
        Game.Player.Look(Rotations.FromEuler(80f, 0f, 0f));
        Input.Press(Key.LeftShift);
        Input.Press(Key.S);
        Game.Step(60);
        Game.Click(MouseButton.Right, frames: 180);
        Assert.Equal(Enumerable.Range(1, bridge.Count).Select(static z => new Vector3i(0, -1, -z)), bridge);
        Assert.InRange(bridge.Count, 9, 12);
    }

    /// <param name="pitch">Whoever looks a little ahead sees the side of the pillar from each jump.</param>
    /// <param name="shift">Frames of a small step.</param>
    [Theory]
    [InlineData(89f, 3)]
    [InlineData(76f, 0)]
    public void A_pillar_grows_with_each_jump_though_its_builder_shifts_a_little(float pitch, int shift)
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID);
        Game.Player.Look(Rotations.FromEuler(pitch, 0f, 0f));
        var heights = new HashSet<int>();
        Game.Map.BlockAdded += (cell, _) => heights.Add(cell.Y);
        Input.Press(Key.Space);
        Input.Press(MouseButton.Right);
        for (int i = 0; i < 6; i++)
        {
            Key key = i % 2 == 0 ? Key.W : Key.S;
            Input.Press(key);
            Game.Step(shift);
            Input.Release(key);
            Game.Step(40 - shift);
        }
        Assert.True(heights.Count > 6, $"only {heights.Count} blocks high");
    }

    [Fact]
    public void Water_from_a_held_button_climbs_no_wall()
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.WATER_ID);
        Vector3i ground = Game.FindGround(0, 3);
        for (int y = 1; y < 5; y++)
            Game.Place(BlockSet.STONE_ID, ground + new Vector3i(0, y, 1));
        Game.LookAt(ground);
        Built = 0;
        Game.Click(MouseButton.Right, frames: 60);
        Assert.Equal(1, Built);
    }

    [Fact]
    public void Two_animals_are_fed_without_a_pause()
    {
        Enter(GameType.Survival);
        Pasture.Hold(BlockSet.Wheat, 2);
        Cow[] cows = [.. new[] { -1f, 1f }.Select(x =>
            (Cow)MobGenerator.ForceSpawnMob(MobTemplates.Cow, Game.Player.Position + new Vector3(x, 0.1f, 2f)))];
        foreach (Cow cow in cows)
        {
            Game.Player.Look(Rotations.Look(cow.BoundingBox.Center - Game.Player.Camera!.SceneObject.Position));
            Game.Click(MouseButton.Right);
        }
        Assert.All(cows, static cow => Assert.True(cow.IsInLove));
    }

    [Fact]
    public void A_right_click_lays_one_block_while_walking_and_a_held_button_goes_on_with_another_kind()
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID);
        Game.Player.Look(Rotations.FromEuler(40f, 0f, 0f));
        Input.Press(Key.S);
        Game.Step(30);
        Game.Click(MouseButton.Right, frames: 16);
        Assert.Equal(1, Built);

        Input.Press(MouseButton.Right);
        Game.Step(30);
        Pasture.Hold(BlockSet.DIRT_ID);
        int before = Built;
        Game.Step(60);
        Assert.InRange(Built, before + 3, before + 6);
    }
}
