/*
 * Holds, clicks and leads the left mouse button in a running game and checks which cells end up in
 * Dug. A test enters a game first, because the scene is built from ground near the player or from
 * the player's own cell; then it aims, presses and lets frames pass before it asserts. Cells and
 * aimed points are given relative to such a cell, and blocks are centred on whole numbers, so 3.5
 * is the front face of a block at 4. Sweep is the shared way to dig one block and lead the cross
 * on; it leaves the button down, and a caller that needs the release does it itself.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Sounds;
using Tessaly.World;
using Xunit.Abstractions;

namespace Tessaly.Tests.Play;

/// <summary>What the left button of a caught mouse digs and hits.</summary>
public sealed class LeftButtonTests(ITestOutputHelper output) : MouseTest(output)
{
    /// <param name="last">How long the last picture stands, in seconds. Meanwhile nobody sees that the first block is gone.</param>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(25, 1)]
    [InlineData(25, 1, 0.4)]
    [InlineData(25, 1, 0.9)]
    [InlineData(60, 2)]
    public void The_left_button_digs_and_never_builds(int frames, int blocks, double last = 1d / 60d)
    {
        Enter(GameType.Creative);
        Game.LookAt(Game.FindGround(0, 2));
        Input.Press(MouseButton.Left);
        // The long picture is one of the counted frames: with 25 and 0.4 the button is held for 24
        // ordinary frames and then one of 0.4 seconds.
        Game.Step(frames - 1);
        Application.Step(last);
        Input.Release(MouseButton.Left);
        // Whatever is still dug or built after the release would appear in these frames and spoil
        // the count.
        Game.Step(60);
        Assert.Equal((blocks, 0), (Dug.Count, Built));
    }

    /// <summary>
    /// Time spent on the sky or on the stone must not count for the grass. The button is down for
    /// 60 frames on each of them, then 20 on the grass without result, and the grass goes within
    /// the next 30. Carried-over time would break it before the first assertion.
    /// </summary>
    [Fact]
    public void A_held_button_digs_the_block_that_the_cross_comes_to_in_that_blocks_own_time()
    {
        Enter(GameType.Survival);
        Vector3i stone = Game.FindGround(1, 2), grass = Game.FindGround(-1, 2);
        Game.Place(BlockSet.STONE_ID, stone);
        Game.Player.Look(Rotations.FromEuler(-60f, 0f, 0f));
        Input.Press(MouseButton.Left);
        Game.Step(60);
        Game.LookAt(stone);
        Game.Step(60);
        Game.LookAt(grass);
        Game.Step(20);
        Assert.Empty(Dug);
        Game.Step(30);
        Assert.Equal([grass], Dug);
    }

    /// <summary>Grass is gone before the hand gets there, and earth is hit once and a half.</summary>
    [Theory]
    [InlineData(BlockSet.GRASS_ID, "grass")]
    [InlineData(BlockSet.DIRT_ID, "gravel")]
    public void What_breaks_sounds_like_itself_and_not_like_the_wall_behind_it(byte block, string material)
    {
        Enter(GameType.Survival);
        Vector3i cell = Game.FindGround(0, 2) + Vector3i.Up * 2;
        Game.Place(BlockSet.DIRT_ID, cell + Vector3i.Down);
        Game.Place(block, cell);
        // A column of stone right behind the cell, from one below it to one above, so that the
        // cross meets stone as soon as the block is gone.
        for (int height = -1; height < 2; height++)
            Game.Place(BlockSet.STONE_ID, cell + new Vector3i(0, height, 1));
        Game.Player.Look(Rotations.Look(Vector3i.Map2ScenePosition(cell) - new Vector3(0f, 0.25f, 0f) - Game.Player.Camera!.SceneObject.Position));
        List<string> heard = [];
        Audio.Played += heard.Add;
        Input.Press(MouseButton.Left);
        Game.WaitFor("the end of the block", () => Dug.Count > 0);
        // The button stays down past the break, so the hand is now on the stone. A sound of stone
        // in these frames fails the test.
        Game.Step(9);
        Input.Release(MouseButton.Left);
        Game.Step(30);
        Audio.Played -= heard.Add;
        Assert.Equal([cell], Dug);
        // Only the first such sound is taken out, and nothing happens if there was none. A second
        // one would have to pass the check of the material below.
        heard.Remove(AudioContainer.PickupBlockDrop.Name);
        // Assert.All passes on an empty list, so silence has to be ruled out first.
        Assert.NotEmpty(heard);
        Assert.All(heard, sound => Assert.StartsWith(material, sound));
    }

    /// <summary>
    /// The pig stands between the player and the glass and has one point of health, so the first
    /// click kills it. The next two clicks find it dead and must still spare the glass, while a
    /// press of 45 frames takes it.
    /// </summary>
    [Fact]
    public void The_click_after_the_last_blow_does_not_break_what_is_behind_but_a_held_button_does()
    {
        Enter(GameType.Creative);
        Vector3i window = Game.FindGround(0, 3) + Vector3i.Up;
        Game.Place(BlockSet.GLASS_ID, window);
        Mob pig = MobGenerator.ForceSpawnMob(MobTemplates.Pig, Game.Player.Position + new Vector3(0f, 0.1f, 1.5f));
        pig.Health = 1;
        // The aim is at the cell under the window, but the line of sight goes through the glass,
        // which is why the glass is what breaks in the end.
        Game.LookAt(window + Vector3i.Down);
        for (int i = 0; i < 3; i++)
        {
            Game.Click(MouseButton.Left);
            Assert.True(pig.IsDead);
        }
        Assert.Empty(Dug);
        Game.Click(MouseButton.Left, frames: 45);
        Assert.Equal([window], Dug);
    }

    /// <summary>
    /// The blow that uses up the sword must do the sword's full damage, and the slot must be empty
    /// afterwards.
    /// </summary>
    [Fact]
    public void A_sword_strikes_its_last_blow_like_the_others()
    {
        Enter(GameType.Survival);
        ItemStack sword = Pasture.Hold(BlockSet.IRON_SWORD_ID);
        // Leaves exactly one point of durability, so the next blow is the last.
        sword.DecreaseItemDurability(sword.MaxDurability - 1);
        Mob cow = MobGenerator.ForceSpawnMob(MobTemplates.Cow, Game.Player.Position + new Vector3(0f, 0.1f, 1.5f));
        // Worked out before the click, because afterwards there is no sword in the hand to ask for
        // its damage.
        int left = cow.Health - sword.GetDamageVsEntity(cow);
        Game.Player.Look(Rotations.Look(cow.BoundingBox.Center - Game.Player.Camera!.SceneObject.Position));
        Game.Click(MouseButton.Left);
        Assert.Equal((left, null), (cow.Health, Game.Player.Inventory.CurrentItem));
    }

    [Theory]
    [InlineData(GameType.Creative)]
    [InlineData(GameType.Survival)]
    public void A_click_takes_the_block_on_which_it_began_though_the_view_turns_on(GameType type)
    {
        Enter(type);
        Pasture.Hold(BlockSet.DIAMOND_SHOVEL_ID);
        Vector3i aimed = Game.FindGround(0, 3);
        Game.LookAt(aimed);
        Input.Press(MouseButton.Left);
        for (int x = 0; x < 6; x++)
        {
            // The frame comes before the turn, so the press is first seen on the aimed block. The
            // first turn goes to that same block again, and the later ones lead up to five cells
            // aside before the release.
            Game.Step();
            Game.LookAt(Game.FindGround(x, 3));
        }
        Input.Release(MouseButton.Left);
        Game.Step(30);
        Assert.Equal([aimed], Dug);
    }

    /// <summary>
    /// The cross starts at 0.3, passes the border between two blocks at 0.5 and ends at 0.78. At
    /// 0.48 blocks in 0.2 seconds it is on the neighbour for about 0.12 seconds before the release,
    /// and that must not cost a second block.
    /// </summary>
    [Fact]
    public void A_hand_that_moves_on_at_the_end_of_a_long_press_takes_no_second_block()
    {
        Enter(GameType.Creative);
        Vector3i feet = Game.Player.Position3i;
        for (int x = -1; x < 2; x++)
            Game.Place(BlockSet.DIRT_ID, feet + new Vector3i(x, 1, 4));
        Sweep(feet, new Vector3(0.3f, 1f, 3.5f), new Vector3(0.78f, 1f, 3.5f), seconds: 0.2f);
        Input.Release(MouseButton.Left);
        Game.Step(30);
        Assert.Equal([feet + new Vector3i(0, 1, 4)], Dug);
    }

    /// <summary>The press over the sky came too early, and means the block on which it ends.</summary>
    [Fact]
    public void A_creative_click_that_begins_beside_a_wall_takes_the_block_that_the_cross_is_on_at_its_end()
    {
        Enter(GameType.Creative);
        Vector3i edge = Game.Player.Position3i + new Vector3i(0, 3, 4);
        Game.Place(BlockSet.DIRT_ID, edge);
        Game.Place(BlockSet.DIRT_ID, edge + Vector3i.Left);
        // No block was placed here, so the press begins on none. It lasts ten frames: two here,
        // four on the edge and four on its neighbour, and only the neighbour may go.
        Game.LookAt(edge + Vector3i.Right * 2);
        Input.Press(MouseButton.Left);
        Game.Step(2);
        Game.LookAt(edge);
        Game.Step(4);
        Game.LookAt(edge + Vector3i.Left);
        Game.Step(4);
        Input.Release(MouseButton.Left);
        Game.Step(30);
        Assert.Equal([edge + Vector3i.Left], Dug);
    }

    /// <param name="wall">Through a fence one sees what stands behind it.</param>
    [Theory]
    [InlineData(true, 120, BlockSet.DIRT_ID)]
    [InlineData(true, 120, BlockSet.FenceId)]
    [InlineData(false, 60, BlockSet.DIRT_ID)]
    public void Whoever_moves_along_a_wall_digs_all_of_it_and_nothing_behind(bool isAfoot, int frames, byte wall)
    {
        Enter(GameType.Creative);
        Vector3i feet = Game.Player.Position3i;
        // The first 50 make a wall 25 wide and two high, the other 50 a wall of dirt right behind
        // it. For example, 60 gives x = -2, y = 0 and z = 5, which is in the back one.
        for (int i = 0; i < 100; i++)
            Game.Place(i < 50 ? wall : BlockSet.DIRT_ID, feet + new Vector3i(i % 25 - 12, i / 25 % 2, 4 + i / 50));
        Game.Player.IsGravity = isAfoot;
        Game.Player.Look(Quaternion.Identity);
        Input.Press(Key.A);
        Game.Step(30);
        // Read before the click, since the first block dug must be the one under the cross at the
        // press.
        Vector3i? first = FindAimed();
        Game.Click(MouseButton.Left, frames);
        Assert.Equal(first, Dug[0]);
        Assert.InRange(Dug.Count, 7, 10);
        Assert.All(Dug, cell => Assert.Equal(feet.Z + 4, cell.Z));
        // Whoever flies passes two cells until the press is surely no click.
        int span = Dug.Max(static cell => cell.X) - Dug.Min(static cell => cell.X) + 1;
        // The span counts columns from the first to the last one dug. On foot there may be no gap;
        // in flight 8 blocks over 10 columns still pass. More blocks than columns would mean that
        // both rows of a column went.
        Assert.InRange(Dug.Count, isAfoot ? span : span - 2, span);
    }

    /// <summary>
    /// The row stands on the ground and the view is tilted down, so each block that goes opens the
    /// view to the ground and to the next block. Anything dug below the feet fails.
    /// </summary>
    [Fact]
    public void Whoever_walks_up_to_a_row_of_blocks_digs_one_after_the_other()
    {
        Enter(GameType.Creative);
        Vector3i feet = Game.Player.Position3i;
        for (int z = 2; z < 20; z++)
            Game.Place(BlockSet.DIRT_ID, feet + new Vector3i(0, 0, z));
        Game.Player.Look(Rotations.FromEuler(45f, 0f, 0f));
        Input.Press(Key.W);
        Game.Click(MouseButton.Left, frames: 150);
        Assert.All(Dug, cell => Assert.Equal(feet.Y, cell.Y));
        Assert.InRange(Dug.Count, 8, 12);
    }

    /// <param name="gap">Cells from one to the next. Single ones don't save the ground that is dug.</param>
    [Theory]
    [InlineData(BlockSet.FLOWER_ID, 1)]
    [InlineData(BlockSet.CROPS_BLOCK_ID, 1)]
    [InlineData(BlockSet.DIRT_ID, 1)]
    [InlineData(BlockSet.GRASS_ID, 4)]
    public void Whoever_presses_just_before_a_row_digs_what_stands_on_the_ground_and_not_the_ground(byte block, int gap)
    {
        Enter(GameType.Creative);
        Vector3i feet = Game.Player.Position3i;
        for (int z = 6; z < 20; z += gap)
            Game.Place(block, feet + new Vector3i(0, 0, z));
        Game.Player.Look(Rotations.FromEuler(45f, 0f, 0f));
        Input.Press(Key.W);
        // Over the sky FindAimed gives null, which equals no number, so the wait goes on until the
        // cross is on the cell right before the row.
        Game.WaitFor("the last block before the row", () => FindAimed()?.Z == feet.Z + 5);
        Game.Click(MouseButton.Left, frames: 120);
        int ground = Dug.Count(cell => cell.Y < feet.Y), row = Dug.Count - ground;
        // The two kinds swap roles with the gap. In a closed row 6 to 10 of its blocks go and one
        // or two of the ground; with single plants four cells apart it is the other way round.
        Assert.InRange(gap == 1 ? row : ground, 6, 10);
        Assert.InRange(gap == 1 ? ground : row, 1, 2);
    }

    /// <summary>
    /// Bedrock never gets into Dug, even after 40 frames. The same press must still be good for the
    /// grass, which has to go within 20 frames of the cross reaching it.
    /// </summary>
    [Fact]
    public void A_press_on_bedrock_digs_what_the_cross_comes_to()
    {
        Enter(GameType.Creative);
        Vector3i bedrock = Game.FindGround(0, 3), grass = Game.FindGround(2, 3);
        Game.Place(BlockSet.BEDROCK_ID, bedrock);
        Game.LookAt(bedrock);
        Input.Press(MouseButton.Left);
        Game.Step(40);
        Game.LookAt(grass);
        Game.Step(20);
        Assert.Equal([grass], Dug);
    }

    /// <summary>
    /// At 15 frames per second and 0.3 seconds the cross covers 20 blocks a second, more than one
    /// per frame. Blocks that no single frame shows under the cross must go all the same.
    /// </summary>
    [Theory]
    [InlineData(60, 2f)]
    [InlineData(15, 0.3f)]
    public void Whoever_stands_and_sweeps_along_a_wall_digs_all_of_it(int framesPerSecond, float seconds)
    {
        Enter(GameType.Creative);
        FramesPerSecond = framesPerSecond;
        Vector3i feet = Game.Player.Position3i;
        for (int i = 0; i < 60; i++)
            Game.Place(BlockSet.DIRT_ID, feet + new Vector3i(i % 15 - 7, i / 15 % 2, 4 + i / 30));
        Sweep(feet, new Vector3(-3f, 1f, 3.5f), new Vector3(3f, 1f, 3.5f), seconds);
        // Puts the cross exactly on the end of the path and gives it one more frame, so that the
        // last block has its chance.
        LookAt(feet, new Vector3(3f, 1f, 3.5f));
        Application.Step(1d / framesPerSecond);
        // Sorted, because the order of digging doesn't matter here. A block from the second layer
        // or the other row would repeat a column and fail, just as a missing one would.
        Assert.Equal(Enumerable.Range(feet.X - 3, 7), Dug.Select(static cell => cell.X).Order());
    }

    [Fact]
    public void What_the_cross_passes_before_the_first_block_is_gone_stays_on_a_slow_computer_too()
    {
        Enter(GameType.Creative);
        Vector3i feet = Game.Player.Position3i;
        for (int x = -3; x <= 3; x++)
            Game.Place(BlockSet.DIRT_ID, feet + new Vector3i(x, 1, 4));
        LookAt(feet, new Vector3(-3f, 1f, 3.5f));
        Input.Press(MouseButton.Left);
        while (Dug.Count == 0)
        {
            Application.Step(1d / 15d);
            // Even frame counts aim at -3 and odd ones at 3, so the cross leaps over the five
            // blocks between at each turn.
            LookAt(feet, new Vector3(Time.FrameCount % 2 * 6f - 3f, 1f, 3.5f));
        }
        // The x of a point runs against the x of a cell: the point at -3 is on the cell at +3,
        // where the press began.
        Assert.Equal([feet + new Vector3i(3, 1, 4)], Dug);
    }

    /// <param name="from">The corner at which it begins. From the far one, a side wall is in line with the first block.</param>
    /// <param name="seconds">In a slow sweep each block is under the cross for longer than a dig takes.</param>
    [Theory]
    [InlineData(1f, 0.4f)]
    [InlineData(1f, 3f)]
    [InlineData(5f, 0.4f)]
    [InlineData(5f, 3f)]
    public void Whoever_sweeps_over_the_front_of_a_house_leaves_its_other_walls(float from, float seconds)
    {
        Enter(GameType.Creative);
        Vector3i feet = Game.Player.Position3i;
        // A hollow house five wide, four deep and four high. A cell is filled if it is in a side
        // wall or in the front or back one: 27 gives x = -3 and z = 5, which is inside and stays
        // empty.
        for (int i = 0; i < 80; i++)
            if (i % 5 is 0 or 4 || i / 5 % 4 is 0 or 3)
                Game.Place(BlockSet.DIRT_ID, feet + new Vector3i(i % 5 - 5, i / 20, 4 + i / 5 % 4));
        Sweep(feet, new Vector3(from, 3f, 3.5f), new Vector3(6f - from, 0f, 3.5f), seconds);
        // The path runs from corner to corner of a front five wide and four high. It meets at
        // least one block per column, and at most 8, as it crosses four upright borders and three
        // level ones.
        Assert.InRange(Dug.Count, 5, 8);
        Assert.All(Dug, cell => Assert.Equal(feet.Z + 4, cell.Z));
    }

    [Fact]
    public void Whoever_clears_a_flower_bed_leaves_the_lawn()
    {
        Enter(GameType.Creative);
        Vector3i feet = Game.Player.Position3i;
        for (int i = 0; i < 6; i++)
            Game.Place(BlockSet.FLOWER_ID, feet + new Vector3i(i % 3 - 1, 0, 2 + i / 3));
        Sweep(feet, new Vector3(-1f, -0.2f, 2f), new Vector3(1f, -0.2f, 2f), seconds: 0.6f);
        // Goes on from where the sweep ended, with the button still down: over to the second row
        // and back along it, at 3 blocks per second.
        Lead(feet, 3f, new Vector3(1f, -0.2f, 2f), new Vector3(1f, -0.2f, 3f), new Vector3(-1f, -0.2f, 3f));
        Assert.Equal(6, Dug.Count);
        Assert.All(Dug, cell => Assert.Equal(feet.Y, cell.Y));
    }

    [Fact]
    public void Whoever_cuts_grass_here_and_there_while_walking_digs_no_trench()
    {
        Enter(GameType.Creative);
        Vector3i feet = Game.Player.Position3i;
        for (int z = 3; z < 40; z += 6)
            Game.Place(BlockSet.GRASS_ID, feet + new Vector3i(0, 0, z));
        Game.LookAt(feet + new Vector3i(0, -1, 3));
        Input.Press(Key.W);
        Game.Click(MouseButton.Left, frames: 360);
        // Only the ground is counted. Seven tufts stand six cells apart, with bare ground under
        // the cross between them, and a held button that took all it passed would dig far more
        // than six cells.
        Assert.InRange(Dug.Count(cell => cell.Y < feet.Y), 0, 6);
    }

    /// <summary>The cross never rests, and soon shows only what lies behind the first holes.</summary>
    [Fact]
    public void Whoever_hacks_at_the_ground_never_waits_for_more_than_a_second()
    {
        Enter(GameType.Creative);
        Vector3i feet = Game.Player.Position3i;
        Input.Press(MouseButton.Left);
        int dug = 0;
        for (int second = 0; second < 12; second++)
        {
            // The path is about 4.2 blocks long, so at 4 blocks per second one round takes
            // slightly more than a second.
            Lead(feet, 4f, new Vector3(-1f, -0.5f, 2f), new Vector3(1f, -0.5f, 3f), new Vector3(-1f, -0.5f, 3f));
            Assert.True(Dug.Count > dug, $"nothing went in second {second}");
            dug = Dug.Count;
        }
    }

    [Fact]
    public void Whoever_digs_a_tunnel_while_walking_looks_up_and_down_and_comes_through()
    {
        Enter(GameType.Creative);
        Vector3i feet = Game.Player.Position3i;
        // Solid stone, three wide, three high and six deep, from 2 to 7 cells ahead.
        for (int i = 0; i < 54; i++)
            Game.Place(BlockSet.STONE_ID, feet + new Vector3i(i % 3 - 1, i / 3 % 3, 2 + i / 9));
        Input.Press(Key.W);
        Input.Press(MouseButton.Left);
        for (int look = 0; look < 40; look++)
        {
            // Asked anew for each look, because the player walks on and the path of the cross has
            // to go with him.
            Vector3i here = Game.Player.Position3i;
            // Even looks lead the cross down from 1 to 0 and odd ones up again, so each begins at
            // the height where the last one ended.
            Lead(here, 3f, new Vector3(0f, 1f - look % 2, 1.5f), new Vector3(0f, look % 2, 1.5f));
        }
        // The last layer of stone is at 7, so a greater distance means that the player is out on
        // the other side.
        Assert.True(Game.Player.Position3i.Z > feet.Z + 7);
    }

    [Fact]
    public void Whoever_stands_at_the_end_of_a_row_and_sweeps_along_it_digs_all_of_it()
    {
        Enter(GameType.Creative);
        Vector3i feet = Game.Player.Position3i;
        for (int z = 2; z < 9; z++)
            Game.Place(BlockSet.DIRT_ID, feet + new Vector3i(0, 0, z));
        // Runs along the top faces from the far end to the near one, 6 blocks in the default 2
        // seconds.
        Sweep(feet, new Vector3(0f, 0.5f, 8f), new Vector3(0f, 0.5f, 2f));
        Assert.Equal(Enumerable.Range(feet.Z + 2, 7), Dug.Select(static cell => cell.Z).Order());
    }

    [Theory]
    [InlineData(BlockSet.FLOWER_ID, 1)]
    [InlineData(BlockSet.TORCH_ID, 1)]
    [InlineData(BlockSet.GLASS_ID, 0)]
    [InlineData(BlockSet.LEAVES_ID, 0)]
    public void A_click_in_survival_takes_what_gives_way_at_once_and_breaks_no_pane(byte block, int dug)
    {
        Enter(GameType.Survival);
        Pasture.Hold(BlockSet.IRON_SWORD_ID);
        Vector3i cell = Game.FindGround(0, 3) + Vector3i.Up;
        Game.Place(block, cell);
        Game.LookAt(cell + Vector3i.Down);
        Game.Click(MouseButton.Left, frames: 5);
        // Where 0 is expected, the ground behind the pane must be whole as well.
        Assert.Equal(dug, Dug.Count);
    }

    /// <param name="slip">In blocks, where the cross is. Further on, one who works is leading it.</param>
    [Theory]
    [InlineData(BlockSet.FLOWER_ID, BlockSet.DIRT_ID, 0.1f)]
    [InlineData(BlockSet.FLOWER_ID, BlockSet.DIRT_ID, 0.4f)]
    [InlineData(BlockSet.TORCH_ID, BlockSet.DIRT_ID, 0.4f)]
    [InlineData(BlockSet.CROPS_BLOCK_ID, BlockSet.CROPS_BLOCK_ID, 0.1f)]
    [InlineData(BlockSet.DIRT_ID, BlockSet.DIRT_ID, 0.1f)]
    public void A_slow_click_in_survival_takes_one_thing_and_not_what_is_behind_it(byte block, byte behind, float slip)
    {
        Enter(GameType.Survival);
        Pasture.Hold(BlockSet.IRON_SHOVEL_ID);
        Vector3i cell = Game.FindGround(0, 2) + Vector3i.Up * 2;
        for (int z = 0; z < 2; z++)
            Game.Place(block == BlockSet.CROPS_BLOCK_ID ? BlockSet.FARMLAND_ID : BlockSet.DIRT_ID, cell + new Vector3i(0, -1, z));
        Game.Place(behind, cell + new Vector3i(0, 0, 1));
        // Set directly to give the crops their ripe state. The neighbour behind was placed before,
        // so it is there from the first frame of the press.
        Game.Map.SetBlockAndRecompute(new BlockData(block, FieldPlantBlock.Ripe, 0, 0), cell, invokeEvent: true);
        LookAt(cell, new Vector3(0f, -0.2f, 0f));
        Input.Press(MouseButton.Left);
        Game.Step(15);
        LookAt(cell, new Vector3(slip, -0.2f, 0f));
        // Makes 47 frames with the button down, 15 before the slip and 32 after it. That is long
        // for a click, yet only the first thing may go.
        Game.Step(32);
        Input.Release(MouseButton.Left);
        Game.Step(30);
        Assert.Equal([cell], Dug);
    }

    /// <summary>
    /// A torch gives way to a click of five frames. Here the cross is on it for four in the middle
    /// of a press that began on stone, and that must not count as a click. The stone isn't finished
    /// either.
    /// </summary>
    [Fact]
    public void Whoever_mines_leaves_the_torch_that_the_cross_comes_past()
    {
        Enter(GameType.Survival);
        Vector3i torch = Game.FindGround(0, 3) + Vector3i.Up, stone = torch + Vector3i.Left;
        Game.Place(BlockSet.TORCH_ID, torch);
        Game.Place(BlockSet.STONE_ID, stone);
        Game.LookAt(stone);
        Input.Press(MouseButton.Left);
        Game.Step(20);
        Game.LookAt(torch + Vector3i.Down);
        Game.Step(4);
        Game.LookAt(stone);
        Game.Step(20);
        Assert.Empty(Dug);
    }

    [Theory]
    [InlineData(BlockSet.GRASS_ID, BlockSet.Egg)]
    [InlineData(BlockSet.CROPS_BLOCK_ID, BlockSet.Bread)]
    public void A_row_of_plants_is_cut_while_walking_whatever_is_in_the_hand(byte plant, byte held)
    {
        Enter(GameType.Survival);
        Pasture.Hold(held);
        Game.Player.FoodLevel = 10;
        Vector3i first = Game.FindGround(0, 5) + Vector3i.Up;
        for (int z = 0; z < 10; z++)
        {
            Vector3i cell = first + new Vector3i(0, 0, z);
            Game.Place(plant == BlockSet.GRASS_ID ? BlockSet.DIRT_ID : BlockSet.FARMLAND_ID, cell + Vector3i.Down);
            Game.Map.SetBlockAndRecompute(new BlockData(plant, FieldPlantBlock.Ripe, 0, 0), cell, invokeEvent: true);
        }
        // The cross takes a quarter of a second to come past the torch at its end.
        Game.Place(BlockSet.TORCH_ID, first + new Vector3i(0, 0, 10));
        Game.Player.Look(Rotations.FromEuler(40f, 0f, 0f));
        Input.Press(Key.W);
        Game.Click(MouseButton.Left, frames: 240);
        // The torch stands at the same height as the plants, so digging it would make 11. Soil
        // lies one lower and isn't counted.
        Assert.Equal(10, Dug.Count(cell => cell.Y == first.Y));
    }

    /// <summary>Digs at one point, and leads the cross to another with the button held. Both are seen from a cell.</summary>
    private void Sweep(Vector3i cell, Vector3 from, Vector3 to, float seconds = 2f)
    {
        // There must be a block under the cross at the start, and Dug must be empty: otherwise the
        // wait has nothing to wait for, or ends at once.
        LookAt(cell, from);
        Input.Press(MouseButton.Left);
        Game.WaitFor("the first block", () => Dug.Count > 0);
        // Turns the time into a speed in blocks per second: 6 blocks in 0.3 seconds give 20. The
        // time counts from the end of the first block, not from the press.
        Lead(cell, Vector3.Distance(from, to) / seconds, from, to);
    }
}
