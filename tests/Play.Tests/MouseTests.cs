using Engine.Widgets;
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.Sounds;
using Tessaly.UI;
using Tessaly.World;
using Xunit.Abstractions;

namespace Tessaly.Tests.Play;

/// <summary>The two buttons of a caught mouse, in whole games.</summary>
[Collection(ApplicationCollection.Name)]
public sealed class MouseTests(ITestOutputHelper output) : IDisposable
{
    private readonly TestGame _game = new(output);
    private readonly List<Vector3i> _dug = [];
    private int _built;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(1, 1)]
    [InlineData(25, 1)]
    [InlineData(60, 2)]
    public void The_left_button_digs_and_never_builds(int frames, int blocks)
    {
        Enter(GameType.Creative);
        _game.LookAt(_game.FindGround(0, 2));
        _game.Click(MouseButton.Left, frames);
        _game.Step(60);
        Assert.Equal((blocks, 0), (_dug.Count, _built));
    }

    [Fact]
    public void A_held_button_digs_the_block_that_the_cross_comes_to_in_that_blocks_own_time()
    {
        Enter(GameType.Survival);
        Vector3i stone = _game.FindGround(1, 2), grass = _game.FindGround(-1, 2);
        _game.Place(BlockSet.STONE_ID, stone);
        _game.Player.Look(Rotations.FromEuler(-60f, 0f, 0f));
        Input.Press(MouseButton.Left);
        _game.Step(60);
        _game.LookAt(stone);
        _game.Step(60);
        _game.LookAt(grass);
        _game.Step(20);
        Assert.Empty(_dug);
        _game.Step(30);
        Assert.Equal([grass], _dug);
    }

    /// <summary>Grass is gone before the hand gets there, and earth is hit once and a half.</summary>
    [Theory]
    [InlineData(BlockSet.GRASS_ID, "grass")]
    [InlineData(BlockSet.DIRT_ID, "gravel")]
    public void What_breaks_sounds_like_itself_and_not_like_the_wall_behind_it(byte block, string material)
    {
        Enter(GameType.Survival);
        Vector3i cell = _game.FindGround(0, 2) + Vector3i.Up * 2;
        _game.Place(BlockSet.DIRT_ID, cell + Vector3i.Down);
        _game.Place(block, cell);
        for (int height = -1; height < 2; height++)
            _game.Place(BlockSet.STONE_ID, cell + new Vector3i(0, height, 1));
        _game.Player.Look(Rotations.Look(Vector3i.Map2ScenePosition(cell) - new Vector3(0f, 0.25f, 0f) - _game.Player.Camera!.SceneObject.Position));
        List<string> heard = [];
        Audio.Played += heard.Add;
        Input.Press(MouseButton.Left);
        _game.WaitFor("the end of the block", () => _dug.Count > 0);
        _game.Step(9);
        Input.Release(MouseButton.Left);
        _game.Step(30);
        Audio.Played -= heard.Add;
        Assert.Equal([cell], _dug);
        heard.Remove(AudioContainer.PickupBlockDrop.Name);
        Assert.NotEmpty(heard);
        Assert.All(heard, sound => Assert.StartsWith(material, sound));
    }

    [Fact]
    public void The_right_button_builds_four_times_a_second_but_opens_a_trapdoor_once()
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID);
        _game.LookAt(_game.FindGround(0, 7));
        _game.Click(MouseButton.Right, frames: 40);
        Assert.Equal(3, _built);

        Vector3i hatch = _game.FindGround(2, -2) + Vector3i.Up;
        _game.Place(BlockSet.WoodenTrapDoorId, hatch);
        byte closed = _game.Map.GetBlockData(hatch).Data;
        _game.LookAt(hatch);
        int stones = CountStones();
        _game.Click(MouseButton.Right, frames: 25);
        Assert.NotEqual(closed, _game.Map.GetBlockData(hatch).Data);
        Assert.Equal(stones, CountStones());

        int CountStones() => Enumerable.Range(0, 27)
            .Count(i => _game.Map.GetBlockData(hatch + new Vector3i(i % 3 - 1, i / 3 % 3 - 1, i / 9 - 1)).Id == BlockSet.STONE_ID);
    }

    [Theory]
    [InlineData("E left", 1, 0)]
    [InlineData("E right", 0, 1)]
    [InlineData("left E", 0, 0)]
    public void A_button_belongs_to_the_world_if_it_went_down_after_the_bag_had_closed(string strokes, int dug, int built)
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID);
        _game.Game.UserInput.RotationAngle = new Vector2(0f, 60f);
        var queue = new InputQueue();
        Do("E");
        _game.Step(10);
        Do(strokes.Split(' '));
        _game.Step(60);
        Assert.Equal((false, dug, built), (ToolboxWnd.IsShowing, _dug.Count, _built));

        // All in one frame, as a slow computer hears of it.
        void Do(params string[] names)
        {
            foreach (bool isDown in new[] { true, false })
                foreach (string name in names)
                    queue.Add(new InputEvent(name switch
                    {
                        "E" => isDown ? InputKind.KeyDown : InputKind.KeyUp,
                        "left" => isDown ? InputKind.LeftDown : InputKind.LeftUp,
                        _ => isDown ? InputKind.RightDown : InputKind.RightUp,
                    })
                    { Key = Key.E, Position = Screen.Size / 2f });
            while (!queue.IsEmpty)
            {
                queue.Deal();
                _game.Step();
            }
            queue.Deal();
        }
    }

    [Theory]
    [InlineData(Key.Escape)]
    [InlineData(Key.P)]
    [InlineData(Key.E)]
    public void The_clicks_of_a_fight_press_nothing_in_a_window_that_a_key_opens_meanwhile(Key key)
    {
        Enter(GameType.Survival);
        _game.Player.Inventory.AddItemStackToInventory(new ItemStack(BlockSet.STONE_ID, 64));
        var click = new InputEvent(InputKind.LeftDown) { Position = Screen.Size / 2f };
        _game.Hurry(click);
        _game.Hurry(new InputEvent(InputKind.KeyDown) { Key = key }, times: 1, frames: 6);
        _game.Hurry(click, times: 4);
        Assert.NotNull(WindowStack.Top);
        _game.Hurry(new InputEvent(InputKind.KeyDown) { Key = key }, times: 1);
        Assert.Null(WindowStack.Top);
    }

    [Fact]
    public void Who_dies_and_goes_on_clicking_comes_back_after_a_look_at_the_question()
    {
        Enter(GameType.Survival);
        var click = new InputEvent(InputKind.LeftDown) { Position = Screen.Size / 2f };
        _game.Hurry(click);
        _game.Player.Health = 0;
        _game.Hurry(click, times: 4);
        Assert.True(DieWnd.IsShowing);
        _game.Hurry(click, times: 6);
        Assert.False(DieWnd.IsShowing);
    }

    [Fact]
    public void Who_clicks_respawn_too_soon_comes_back_as_soon_as_the_question_takes_answers()
    {
        Enter(GameType.Survival);
        _game.Player.Health = 0;
        _game.Step(30);
        _game.Hurry(new InputEvent(InputKind.LeftDown) { Position = Screen.Size / 2f }, times: 5);
        Assert.False(DieWnd.IsShowing);
    }

    /// <param name="clicks">Five a second.</param>
    [Theory]
    [InlineData(2, 0)]
    [InlineData(5, 2)]
    public void A_double_click_on_the_bags_cross_leaves_the_block_behind_it_whole_and_who_goes_on_clicking_digs(int clicks, int dug)
    {
        Enter(GameType.Creative);
        _game.Game.UserInput.RotationAngle = new Vector2(0f, 60f);
        _game.Game.ShowToolbox(Toolbox.WindowType.Inventory);
        _game.Step(10);
        Vector2 cross = Interface.ToScreen(((ToolboxWnd)WindowStack.Top!).CloseButton.SceneObject.Position);
        _game.Hurry(new InputEvent(InputKind.LeftDown) { Position = cross }, clicks);
        _game.Step(30);
        Assert.Equal((false, dug), (ToolboxWnd.IsShowing, _dug.Count));
    }

    [Theory]
    [InlineData(MouseButton.Left, BlockSet.SHEARS_ID, "hurt")]
    [InlineData(MouseButton.Right, BlockSet.SHEARS_ID, "shorn")]
    [InlineData(MouseButton.Left, BlockSet.Wheat, "fed")]
    [InlineData(MouseButton.Right, BlockSet.Wheat, "fed")]
    [InlineData(MouseButton.Left, BlockSet.STONE_ID, "hurt")]
    [InlineData(MouseButton.Right, BlockSet.STONE_ID, "")]
    public void One_button_hits_a_sheep_in_the_grass_and_the_other_tends_it(MouseButton button, byte held, string result)
    {
        Enter(GameType.Survival);
        for (int z = 1; z < 4; z++)
            _game.Place(BlockSet.GRASS_ID, _game.FindGround(0, z) + Vector3i.Up);
        _built = 0;
        Pasture.Hold(held);
        var sheep = (Sheep)MobGenerator.ForceSpawnMob(MobTemplates.Sheep, _game.Player.Position + new Vector3(0f, 0.1f, 2f));
        int health = sheep.Health;
        _game.WaitFor("the sheep to stand", () => sheep.IsGrounded);
        for (int i = 0; i < 2; i++)
        {
            Vector3 legs = sheep.BoundingBox.Center with { Y = sheep.BoundingBox.MinY + 0.3f };
            _game.Player.Look(Rotations.Look(legs - _game.Player.Camera!.SceneObject.Position));
            _game.Step();
            Assert.DoesNotContain(Scenes.FindAll<CubeCursor>(), static frame => frame.Enabled);
            _game.Click(button);
        }
        Assert.Equal(result, (sheep.Health < health ? "hurt" : "") + (sheep.IsSheared ? "shorn" : "") + (sheep.IsInLove ? "fed" : ""));
        Assert.Equal((0, 0), (_dug.Count, _built));
    }

    [Theory]
    [InlineData(BlockSet.SLAB_ID, BlockSet.SLAB_ID)]
    [InlineData(BlockSet.GRASS_ID, BlockSet.WOODEN_PLANKS_ID)]
    public void The_frame_grows_with_what_is_built_inside_it(byte there, byte held)
    {
        Enter(GameType.Creative);
        Vector3i cell = _game.FindGround(0, 2) + Vector3i.Up;
        _game.Place(there, cell);
        Pasture.Hold(held, 2);
        _game.Player.Look(Rotations.Look(Vector3i.Map2ScenePosition(cell) - new Vector3(0f, 0.1f, 0f) - _game.Player.Camera!.SceneObject.Position));
        _game.Step(3);
        CubeCursor frame = Scenes.FindAll<CubeCursor>().Single(static frame => frame.Enabled);
        Assert.InRange(frame.SceneObject.LocalScale.Y, 0.4f, 0.6f);
        _game.Click(MouseButton.Right);
        Assert.Equal((true, Vector3.One + Block.DefaultCursorSize), (frame.Enabled, frame.SceneObject.LocalScale));
    }

    [Theory]
    [InlineData(40f)]
    [InlineData(70f)]
    public void A_row_that_is_laid_while_walking_has_no_holes(float pitch)
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID);
        _game.Player.Look(Rotations.FromEuler(pitch, 0f, 0f));
        var row = new List<int>();
        _game.Map.BlockAdded += (cell, _) => row.Add(cell.Z);
        Input.Press(Key.S);
        _game.Step(30);
        _game.Click(MouseButton.Right, frames: 120);
        Assert.Equal(Enumerable.Range(row.Min(), row.Max() - row.Min() + 1), row.Distinct().Order());
        Assert.True(row.Count > 8);
    }

    /// <summary>As while land is being loaded: after each slow frame the body hurries.</summary>
    [Fact]
    public void A_row_that_is_laid_through_slow_frames_is_whole_and_one_block_high()
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID);
        _game.Player.Look(Rotations.FromEuler(50f, 0f, 0f));
        var row = new List<int>();
        _game.Map.BlockAdded += (cell, _) => row.Add(cell.X);
        Input.Press(Key.D);
        _game.Step(30);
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
        _game.Player.IsGravity = false;
        // The whole first cell lies ahead.
        _game.Player.SetPosition(Vector3i.Map2ScenePosition(_game.Player.Position3i) + new Vector3(-0.4f, 2f, 0f));
        _game.Player.Look(Rotations.FromEuler(60f, 0f, 0f));
        var row = new List<int>();
        _game.Map.BlockAdded += (cell, _) => row.Add(cell.X);
        Input.Press(Key.D);
        _game.Step(lead);
        _game.Click(MouseButton.Right, frames: 200);
        Assert.Equal(Enumerable.Range(row.Min(), row.Max() - row.Min() + 1), row.Order());
        Assert.True(row.Count > 20);
    }

    /// <param name="yaw">Looking back, one sees the side of each new block before the wall beside it.</param>
    /// <param name="lead">Frames by which the key is down before the button, or the button before the key.</param>
    [Theory]
    [InlineData(true, 0f, 120, 30)]
    [InlineData(true, 0f, 120, -9)]
    [InlineData(false, -10f, 40, 30)]
    public void Nothing_sticks_out_of_a_row_that_is_laid_along_a_wall(bool isAfoot, float yaw, int frames, int lead)
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID);
        Vector3i feet = _game.Player.Position3i;
        for (int i = 0; i < 50; i++)
            _game.Place(BlockSet.DIRT_ID, feet + new Vector3i(i % 25 - 12, i / 25, 4));
        _game.Player.IsGravity = isAfoot;
        _game.Player.Look(Rotations.FromEuler(0f, yaw, 0f));
        var row = new List<Vector3i>();
        _game.Map.BlockAdded += (cell, _) => row.Add(cell);
        for (int frame = Math.Min(0, -lead); frame < frames; frame++)
        {
            if (frame == 0)
                Input.Press(MouseButton.Right);
            if (frame == -lead)
                Input.Press(Key.A);
            _game.Step();
        }
        Assert.True(row.Count > 5);
        Assert.All(row, cell => Assert.Equal(feet.Z + 3, cell.Z));
        Assert.Equal(row.Count, row.Max(static cell => cell.X) - row.Min(static cell => cell.X) + 1);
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
        _game.Player.Look(Rotations.FromEuler(pitch, 0f, 0f));
        var heights = new HashSet<int>();
        _game.Map.BlockAdded += (cell, _) => heights.Add(cell.Y);
        Input.Press(Key.Space);
        Input.Press(MouseButton.Right);
        for (int i = 0; i < 6; i++)
        {
            Key key = i % 2 == 0 ? Key.W : Key.S;
            Input.Press(key);
            _game.Step(shift);
            Input.Release(key);
            _game.Step(40 - shift);
        }
        Assert.True(heights.Count > 6, $"only {heights.Count} blocks high");
    }

    [Fact]
    public void Water_from_a_held_button_climbs_no_wall()
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.WATER_ID);
        Vector3i ground = _game.FindGround(0, 3);
        for (int y = 1; y < 5; y++)
            _game.Place(BlockSet.STONE_ID, ground + new Vector3i(0, y, 1));
        _game.LookAt(ground);
        _built = 0;
        _game.Click(MouseButton.Right, frames: 60);
        Assert.Equal(1, _built);
    }

    [Fact]
    public void The_click_after_the_last_blow_does_not_break_what_is_behind_but_a_held_button_does()
    {
        Enter(GameType.Creative);
        Vector3i window = _game.FindGround(0, 3) + Vector3i.Up;
        _game.Place(BlockSet.GLASS_ID, window);
        Mob pig = MobGenerator.ForceSpawnMob(MobTemplates.Pig, _game.Player.Position + new Vector3(0f, 0.1f, 1.5f));
        pig.Health = 1;
        _game.LookAt(window + Vector3i.Down);
        for (int i = 0; i < 3; i++)
        {
            _game.Click(MouseButton.Left);
            Assert.True(pig.IsDead);
        }
        Assert.Empty(_dug);
        _game.Click(MouseButton.Left, frames: 45);
        Assert.Equal([window], _dug);
    }

    [Fact]
    public void A_sword_strikes_its_last_blow_like_the_others()
    {
        Enter(GameType.Survival);
        ItemStack sword = Pasture.Hold(BlockSet.IRON_SWORD_ID);
        sword.DecreaseItemDurability(sword.MaxDurability - 1);
        Mob cow = MobGenerator.ForceSpawnMob(MobTemplates.Cow, _game.Player.Position + new Vector3(0f, 0.1f, 1.5f));
        int left = cow.Health - sword.GetDamageVsEntity(cow);
        _game.Player.Look(Rotations.Look(cow.BoundingBox.Center - _game.Player.Camera!.SceneObject.Position));
        _game.Click(MouseButton.Left);
        Assert.Equal((left, null), (cow.Health, _game.Player.Inventory.CurrentItem));
    }

    [Fact]
    public void Two_animals_are_fed_without_a_pause()
    {
        Enter(GameType.Survival);
        Pasture.Hold(BlockSet.Wheat, 2);
        Cow[] cows = [.. new[] { -1f, 1f }.Select(x =>
            (Cow)MobGenerator.ForceSpawnMob(MobTemplates.Cow, _game.Player.Position + new Vector3(x, 0.1f, 2f)))];
        foreach (Cow cow in cows)
        {
            _game.Player.Look(Rotations.Look(cow.BoundingBox.Center - _game.Player.Camera!.SceneObject.Position));
            _game.Click(MouseButton.Right);
        }
        Assert.All(cows, static cow => Assert.True(cow.IsInLove));
    }

    [Fact]
    public void A_creative_click_takes_the_block_on_which_it_began_though_the_view_turns_on()
    {
        Enter(GameType.Creative);
        Vector3i aimed = _game.FindGround(0, 3);
        _game.LookAt(aimed);
        Input.Press(MouseButton.Left);
        for (int x = 0; x < 6; x++)
        {
            _game.Step();
            _game.LookAt(_game.FindGround(x, 3));
        }
        Input.Release(MouseButton.Left);
        _game.Step(30);
        Assert.Equal([aimed], _dug);
    }

    [Fact]
    public void A_right_click_lays_one_block_while_walking_and_a_held_button_goes_on_with_another_kind()
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID);
        _game.Player.Look(Rotations.FromEuler(40f, 0f, 0f));
        Input.Press(Key.S);
        _game.Step(30);
        _game.Click(MouseButton.Right, frames: 16);
        Assert.Equal(1, _built);

        Input.Press(MouseButton.Right);
        _game.Step(30);
        Pasture.Hold(BlockSet.DIRT_ID);
        int before = _built;
        _game.Step(60);
        Assert.InRange(_built, before + 3, before + 6);
    }

    [Fact]
    public void A_block_is_changed_though_the_right_button_goes_down_before_the_left_one_is_up()
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID);
        Vector3i aimed = _game.FindGround(0, 3);
        _game.LookAt(aimed);
        Input.Press(MouseButton.Left);
        _game.Step(6);
        Input.Press(MouseButton.Right);
        _game.Step(4);
        Input.Release(MouseButton.Left);
        Input.Release(MouseButton.Right);
        _game.Step(30);
        Assert.Equal([aimed], _dug);
        Assert.Equal(1, _built);
    }

    /// <param name="wall">Through a fence one sees what stands behind it.</param>
    [Theory]
    [InlineData(true, 120, BlockSet.DIRT_ID)]
    [InlineData(true, 120, BlockSet.FenceId)]
    [InlineData(false, 60, BlockSet.DIRT_ID)]
    public void Whoever_moves_along_a_wall_digs_all_of_it_and_nothing_behind(bool isAfoot, int frames, byte wall)
    {
        Enter(GameType.Creative);
        Vector3i feet = _game.Player.Position3i;
        for (int i = 0; i < 100; i++)
            _game.Place(i < 50 ? wall : BlockSet.DIRT_ID, feet + new Vector3i(i % 25 - 12, i / 25 % 2, 4 + i / 50));
        _game.Player.IsGravity = isAfoot;
        _game.Player.Look(Quaternion.Identity);
        Input.Press(Key.A);
        _game.Step(30);
        Vector3i? first = FindAimed();
        _game.Click(MouseButton.Left, frames);
        Assert.Equal(first, _dug[0]);
        Assert.InRange(_dug.Count, 7, 10);
        Assert.All(_dug, cell => Assert.Equal(feet.Z + 4, cell.Z));
        // Whoever flies passes two cells until the press is surely no click.
        int span = _dug.Max(static cell => cell.X) - _dug.Min(static cell => cell.X) + 1;
        Assert.InRange(_dug.Count, isAfoot ? span : span - 2, span);
    }

    [Fact]
    public void Whoever_walks_up_to_a_row_of_blocks_digs_one_after_the_other()
    {
        Enter(GameType.Creative);
        Vector3i feet = _game.Player.Position3i;
        for (int z = 2; z < 20; z++)
            _game.Place(BlockSet.DIRT_ID, feet + new Vector3i(0, 0, z));
        _game.Player.Look(Rotations.FromEuler(45f, 0f, 0f));
        Input.Press(Key.W);
        _game.Click(MouseButton.Left, frames: 150);
        Assert.All(_dug, cell => Assert.Equal(feet.Y, cell.Y));
        Assert.InRange(_dug.Count, 8, 12);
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
        Vector3i feet = _game.Player.Position3i;
        for (int z = 6; z < 20; z += gap)
            _game.Place(block, feet + new Vector3i(0, 0, z));
        _game.Player.Look(Rotations.FromEuler(45f, 0f, 0f));
        Input.Press(Key.W);
        _game.WaitFor("the last block before the row", () => FindAimed()?.Z == feet.Z + 5);
        _game.Click(MouseButton.Left, frames: 120);
        int ground = _dug.Count(cell => cell.Y < feet.Y), row = _dug.Count - ground;
        Assert.InRange(gap == 1 ? row : ground, 6, 10);
        Assert.InRange(gap == 1 ? ground : row, 1, 2);
    }

    [Fact]
    public void Whoever_stands_and_sweeps_along_a_wall_digs_all_of_it()
    {
        Enter(GameType.Creative);
        Vector3i feet = _game.Player.Position3i;
        for (int i = 0; i < 60; i++)
            _game.Place(BlockSet.DIRT_ID, feet + new Vector3i(i % 15 - 7, i / 15 % 2, 4 + i / 30));
        Vector3 wall = Vector3i.Map2ScenePosition(feet + new Vector3i(0, 1, 4)) - _game.Player.Camera!.SceneObject.Position;
        Input.Press(MouseButton.Left);
        for (int frame = 0; frame < 120; frame++)
        {
            _game.Player.Look(Rotations.Look(wall + new Vector3(frame / 20f - 3f, 0f, -0.5f)));
            _game.Step();
        }
        Assert.Equal(Enumerable.Range(feet.X - 3, 7), _dug.Select(static cell => cell.X).Order());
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
        Vector3i cell = _game.FindGround(0, 3) + Vector3i.Up;
        _game.Place(block, cell);
        _game.LookAt(cell + Vector3i.Down);
        _game.Click(MouseButton.Left, frames: 5);
        Assert.Equal(dug, _dug.Count);
    }

    [Fact]
    public void Whoever_mines_leaves_the_torch_that_the_cross_comes_past()
    {
        Enter(GameType.Survival);
        Vector3i torch = _game.FindGround(0, 3) + Vector3i.Up, stone = torch + Vector3i.Left;
        _game.Place(BlockSet.TORCH_ID, torch);
        _game.Place(BlockSet.STONE_ID, stone);
        _game.LookAt(stone);
        Input.Press(MouseButton.Left);
        _game.Step(20);
        _game.LookAt(torch + Vector3i.Down);
        _game.Step(4);
        _game.LookAt(stone);
        _game.Step(20);
        Assert.Empty(_dug);
    }

    [Theory]
    [InlineData(BlockSet.GRASS_ID, BlockSet.Egg)]
    [InlineData(BlockSet.CROPS_BLOCK_ID, BlockSet.Bread)]
    public void A_row_of_plants_is_cut_while_walking_whatever_is_in_the_hand(byte plant, byte held)
    {
        Enter(GameType.Survival);
        Pasture.Hold(held);
        _game.Player.FoodLevel = 10;
        Vector3i first = _game.FindGround(0, 5) + Vector3i.Up;
        for (int z = 0; z < 10; z++)
        {
            Vector3i cell = first + new Vector3i(0, 0, z);
            _game.Place(plant == BlockSet.GRASS_ID ? BlockSet.DIRT_ID : BlockSet.FARMLAND_ID, cell + Vector3i.Down);
            _game.Map.SetBlockAndRecompute(new BlockData(plant, FieldPlantBlock.Ripe, 0, 0), cell, invokeEvent: true);
        }
        // The cross takes a quarter of a second to come past the torch at its end.
        _game.Place(BlockSet.TORCH_ID, first + new Vector3i(0, 0, 10));
        _game.Player.Look(Rotations.FromEuler(40f, 0f, 0f));
        Input.Press(Key.W);
        _game.Click(MouseButton.Left, frames: 240);
        Assert.Equal(10, _dug.Count(cell => cell.Y == first.Y));
    }

    private Vector3i? FindAimed() =>
        RayBoxCollision.Raycast(_game.Map, true, _game.Player.Camera!.ScreenPointToRay(Screen.Size / 2f));

    private void Enter(GameType type)
    {
        _game.Enter("Meadow", type);
        Pasture.All<Mob>().ForEach(static mob => mob.Dispose());
        _game.WaitFor("the ground", () => _game.Player.IsGrounded);
        _game.CatchPointer();
        _game.Step(30);
        _game.Map.BlockRemoved += (cell, _) => _dug.Add(cell);
        _game.Map.BlockAdded += (_, _) => _built++;
    }
}
