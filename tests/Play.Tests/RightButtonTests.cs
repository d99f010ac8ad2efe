/*
 * Runs the game frame by frame with the right mouse button down and checks which blocks appear and
 * what gets used. A test enters a game, puts something in the player's hand, aims the view and
 * presses for a given number of frames. The outcome is read from Built or from a handler on the
 * map's BlockAdded event, which has to be attached before the press under test or early blocks
 * would be missed. Keys pressed for walking stay down while the button works, so the order of
 * presses and steps decides whether the player is already moving when building begins.
 */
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
    public void The_right_button_builds_four_times_a_second()
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID);
        Game.LookAt(Game.FindGround(0, 7));
        // For so long it may be the click of an unpractised hand.
        Game.Click(MouseButton.Right, frames: 47);
        Assert.Equal(1, Built);
        // Counting starts again for the longer press: one block at once, then four in the 60
        // frames beyond the 47 that still pass for a click.
        Built = 0;
        Game.Click(MouseButton.Right, frames: 47 + 60);
        Assert.Equal(1 + 4, Built);
    }

    /// <summary>Slow hands hold the button long, and some players click everything twice.</summary>
    [Theory]
    [InlineData(1, 47)]
    [InlineData(2, 9)]
    [InlineData(2, 6, 36)]
    public void A_click_opens_a_door_once_and_builds_nothing(int clicks, int frames, int pause = 12)
    {
        Enter(GameType.Creative);
        // The door goes into the cell above the ground, so the view is aimed at the ground first
        // and at the door's own cell afterwards.
        Vector3i foot = Game.FindGround(0, 2) + Vector3i.Up;
        Pasture.Hold(BlockSet.WoodDoorItem);
        Game.LookAt(foot + Vector3i.Down);
        Game.Click(MouseButton.Right);
        // The data byte of the door as it was set, for comparison after the clicks. Opening
        // changes the data and not the position.
        byte closed = Game.Map.GetBlockData(foot).Data;

        Pasture.Hold(BlockSet.STONE_ID);
        Game.LookAt(foot);
        Game.Step(30);
        int stones = 0;
        // Only stones are counted, so an event that the door itself might raise does not disturb
        // the result.
        Game.Map.BlockAdded += (_, block) => stones += block.Id == BlockSet.STONE_ID ? 1 : 0;
        // With 9 frames down and a pause of 12, the second click begins 21 frames after the first;
        // with 6 and 36 it begins after 42.
        for (int i = 0; i < clicks; i++)
        {
            Game.Click(MouseButton.Right, frames);
            Game.Step(pause);
        }
        Assert.Equal(0, stones);
        // If both clicks of a pair were obeyed, the second would shut the door again and the data
        // would equal the first value.
        Assert.NotEqual(closed, Game.Map.GetBlockData(foot).Data);
    }

    [Fact]
    public void While_a_picture_stands_no_further_block_is_laid()
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID);
        Game.LookAt(Game.FindGround(0, 7));
        Input.Press(MouseButton.Right);
        // Steps singly so as to stop right after the second block; the limit of 60 frames keeps a
        // failure from looping forever.
        for (int i = 0; i < 60 && Built < 2; i++)
            Game.Step();
        // One single frame of 0.9 seconds. At four blocks a second it would have time for three
        // more, yet none may be laid while no new picture is shown.
        Application.Step(0.9);
        Assert.Equal(2, Built);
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
        // The view runs from the camera to a point a little below the cell's scene position,
        // because what is there reaches only about half the height of a block.
        Game.Player.Look(Rotations.Look(Vector3i.Map2ScenePosition(cell) - new Vector3(0f, 0.1f, 0f) - Game.Player.Camera!.SceneObject.Position));
        Game.Step(3);
        // Single throws unless exactly one cursor is enabled, so this line is a check as well.
        CubeCursor frame = Scenes.FindAll<CubeCursor>().Single(static frame => frame.Enabled);
        Assert.InRange(frame.SceneObject.LocalScale.Y, 0.4f, 0.6f);
        Game.Click(MouseButton.Right);
        // The same frame object must still be enabled and now enclose a full block: one unit on
        // each axis plus the cursor's margin.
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
        // With a yaw of zero the S key moves the player along Z, so that coordinate alone tells
        // whether the row has holes.
        var row = new List<int>();
        Game.Map.BlockAdded += (cell, _) => row.Add(cell.Z);
        Input.Press(Key.S);
        Game.Step(30);
        Game.Click(MouseButton.Right, frames: 120);
        // Compares the Z values with an unbroken range from the lowest to the highest. Blocks at
        // 3, 4 and 6 would be held against 3, 4, 5, 6 and fail. Distinct permits two blocks with
        // the same Z. If nothing was laid, Min throws.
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
        // The player moves sideways here, mainly along X. Because of the yaw the road also drifts
        // in Z, so one X may receive several blocks, which Distinct below allows for.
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
        // In every 30 frames the first 6 last a thirteenth of a second and the other 24 a
        // sixtieth. The 300 frames thus make about 8.6 seconds, with ten bursts of slow frames.
        for (int frame = 0; frame < 300; frame++)
            Application.Step(frame % 30 < 6 ? 1d / 13d : 1d / 60d);
        // There is no Distinct here, so a second block with the same X, such as one on top of the
        // row, makes the comparison fail just as a hole does.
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
        // With a lead of 0 no frame passes between key and button, and the row begins from a
        // standstill; with 30 the player is already moving.
        Game.Step(lead);
        Game.Click(MouseButton.Right, frames: 200);
        // A repeated X fails as well as a missing one, which is how a block on top of another
        // would show.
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
        // Builds a wall 25 cells wide and two high, four cells ahead: i % 25 is the column and i /
        // 25 the layer. Columns from 16 on stay free for the doorway, so a doorway of 2 leaves the
        // offsets 4 and 5 open, and one of 0 leaves none.
        for (int i = 0; i < 50; i++)
            if (i % 25 < 16 || i % 25 >= 16 + doorway)
                Game.Place(BlockSet.DIRT_ID, feet + new Vector3i(i % 25 - 12, i / 25, 4));
        Game.Player.IsGravity = isAfoot;
        Game.Player.Look(Rotations.FromEuler(0f, yaw, 0f));
        var row = new List<Vector3i>();
        Game.Map.BlockAdded += (cell, _) => row.Add(cell);
        // Frame 0 is the one in which the button goes down. A lead of 30 starts the loop at -30
        // with the key; a lead of -9 starts it at 0 with the button, and the key follows in frame
        // 9.
        for (int frame = Math.Min(0, -lead); frame < frames; frame++)
        {
            if (frame == 0)
                Input.Press(MouseButton.Right);
            if (frame == -lead)
                Input.Press(Key.A);
            Game.Step();
        }
        Assert.True(row.Count > 5);
        // The wall is at Z + 4, so Z + 3 is the layer of cells directly before it. A block nearer
        // to the player would stick out.
        Assert.All(row, cell => Assert.Equal(feet.Z + 3, cell.Z));
        // The row spans as many columns as it has blocks, plus the free doorway: 10 blocks and a
        // doorway of 2 span 12. Two blocks in one column would raise the count but not the span.
        Assert.Equal(row.Count + doorway, row.Max(static cell => cell.X) - row.Min(static cell => cell.X) + 1);
    }

    [Fact]
    public void A_road_over_steps_has_no_holes()
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID);
        Vector3i feet = Game.Player.Position3i;
        // Lays five rows of 24 cells, from Z + 2 to Z + 6. In each, two free cells alternate with
        // two raised by one block; 24 is a multiple of 4, so the steps line up from row to row.
        for (int i = 0; i < 120; i++)
            if (i % 4 >= 2)
                Game.Place(BlockSet.DIRT_ID, feet + new Vector3i(i % 24 - 12, 0, i / 24 + 2));
        Game.Player.Look(Rotations.FromEuler(40f, 0f, 0f));
        var road = new HashSet<int>();
        Game.Map.BlockAdded += (cell, _) => road.Add(cell.X);
        Input.Press(Key.D);
        Game.Step(10);
        Game.Click(MouseButton.Right, frames: 120);
        // The set holds each X once, so a range of the same length from the lowest value matches
        // only if there is no gap: 3, 4, 6 would be compared with 3, 4, 5.
        Assert.Equal(Enumerable.Range(road.Min(), road.Count), road.Order());
        Assert.True(road.Count > 7);
    }

    [Fact]
    public void A_bridge_grows_under_whoever_sneaks_backwards()
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID, 64);
        Vector3i feet = Game.Player.Position3i;
        // Digs a pit behind the player, 5 cells wide, 5 deep and 12 long (5 * 5 * 12 = 300). It
        // begins one cell behind the feet, so there is nothing to stand on there but what gets
        // built.
        for (int i = 0; i < 300; i++)
            Game.Map.RemoveBlock(feet + new Vector3i(i % 5 - 2, -1 - i / 5 % 5, -1 - i / 25));
        var bridge = new List<Vector3i>();
        Game.Map.BlockAdded += (cell, _) => bridge.Add(cell - feet);
        Game.Player.Look(Rotations.FromEuler(80f, 0f, 0f));
        Input.Press(Key.LeftShift);
        Input.Press(Key.S);
        Game.Step(60);
        Game.Click(MouseButton.Right, frames: 180);
        // The blocks are compared in the order in which they were laid, relative to the feet: (0,
        // -1, -1), then (0, -1, -2) and so on. One laid aside, too high or out of turn fails.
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
        // Heights and not blocks are counted, so blocks laid side by side on one level do not make
        // the pillar look taller.
        var heights = new HashSet<int>();
        Game.Map.BlockAdded += (cell, _) => heights.Add(cell.Y);
        Input.Press(Key.Space);
        Input.Press(MouseButton.Right);
        // Six turns of 40 frames, with jump and button held throughout. W and S take turns, so the
        // small steps roughly cancel out; with a shift of 0 the key is released before any frame
        // passes.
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
        // A wall four blocks high directly behind the ground cell, up which the water could be
        // laid if each new block served as the next target.
        for (int y = 1; y < 5; y++)
            Game.Place(BlockSet.STONE_ID, ground + new Vector3i(0, y, 1));
        Game.LookAt(ground);
        // Cleared after the setup, so that only what the press builds is counted. In its 60 frames
        // a solid block would be laid about five times.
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
        // The second cow is aimed at and clicked right after the first, with no steps between, so
        // a wait carried over from the first feeding would leave her unfed.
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
        // Sixteen frames still count as a click, even though walking brings new cells into view
        // during them.
        Game.Click(MouseButton.Right, frames: 16);
        Assert.Equal(1, Built);

        Input.Press(MouseButton.Right);
        Game.Step(30);
        Pasture.Hold(BlockSet.DIRT_ID);
        // Read after the change of block but before any frame passes. The 60 frames that follow
        // should bring about four blocks, and the range leaves room for the walk.
        int before = Built;
        Game.Step(60);
        Assert.InRange(Built, before + 3, before + 6);
    }
}
