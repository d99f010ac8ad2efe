/*
 * Checks what keys, wheel, pointer and buttons do when the game changes while they are in use: a
 * window opens, the player takes off, falls asleep or pauses. Set and Stroke send a key and let
 * two frames pass after each change, so that the game has seen it before the test goes on, while
 * DragView turns the view with a finger and reads the angles. Tests press through Input, as a real
 * device would, and then read the player, the windows or the hotbar. The order of press, change
 * and release is what each test is about and can't be shuffled.
 */
using Engine.Widgets;
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.Hud;
using Tessaly.Settings;
using Tessaly.Texts;
using Tessaly.UI;
using Tessaly.World;
using Xunit.Abstractions;

namespace Tessaly.Tests.Play;

/// <summary>Keys that are held, or let go, while the game changes under them.</summary>
[Collection(ApplicationCollection.Name)]
public sealed class KeyTests(ITestOutputHelper output) : IDisposable
{
    private readonly TestGame _game = new(output);

    /// <summary>
    /// The same key has two meanings, to sneak on the ground and to sink in flight. Reading both
    /// together shows that one ends when the other begins.
    /// </summary>
    private (bool Sneaks, bool Sinks) Shift => (_game.Player.IsSneaking, _game.Player.IsMoveDown);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Keys_do_nothing_while_the_world_is_being_built()
    {
        _game.Load("Home", GameType.Survival);
        // Pressed right after the load has begun, and never let go. E would open the inventory in
        // a running game, so an empty window stack shows that the press was dropped and not saved
        // up.
        Input.Press(Key.E);
        _game.WaitFor("the world", static () => TestGame.IsPlaying);
        Assert.Null(WindowStack.Top);
    }

    [Fact]
    public void Shift_means_what_it_should_through_taking_off_and_landing()
    {
        _game.Enter("Home");
        Set(Key.LeftShift, isDown: true);
        Assert.Equal((true, false), Shift);
        // F changes between walking and flying while Shift stays down, so the meaning has to
        // switch without a new press.
        Stroke(Key.F);
        Assert.Equal((false, true), Shift);
        Stroke(Key.F);
        Assert.Equal((true, false), Shift);
        Stroke(Key.F);
        // Shift is let go in the air. After landing the player must not sneak on account of a
        // press that is over.
        Set(Key.LeftShift, isDown: false);
        Stroke(Key.F);
        Assert.Equal((false, false), Shift);
    }

    [Fact]
    public void Space_lifts_nobody_behind_the_inventory()
    {
        _game.Enter("Home");
        Stroke(Key.F);
        Set(Key.Space, isDown: true);
        Stroke(Key.E);
        // Space is still down, but the window takes its effect away. Closing it gives the effect
        // back without another press.
        Assert.False(_game.Player.IsJumping);
        Stroke(Key.E);
        Assert.True(_game.Player.IsJumping);
    }

    [Fact]
    public void Space_jumps_once_when_it_is_tapped_and_on_and_on_while_it_is_held()
    {
        _game.Enter("Home");
        _game.WaitFor("the ground", () => _game.Player.IsGrounded);
        Stroke(Key.Space);
        Assert.Equal(1, CountLandings());
        Set(Key.Space, isDown: true);
        Assert.InRange(CountLandings(), 2, 4);

        // Each call plays 120 frames, as the counting itself steps the game. A landing is a frame
        // that ends on the ground after one that began in the air, so standing still counts
        // nothing.
        int CountLandings() => Enumerable.Range(0, 120).Count(_ =>
        {
            bool wasGrounded = _game.Player.IsGrounded;
            _game.Step();
            return _game.Player.IsGrounded && !wasGrounded;
        });
    }

    [Fact]
    public void Space_that_is_held_goes_over_from_a_jump_to_a_flight()
    {
        _game.Enter("Home");
        _game.WaitFor("the ground", () => _game.Player.IsGrounded);
        Set(Key.Space, isDown: true);
        _game.WaitFor("the jump", () => !_game.Player.IsGrounded);
        Stroke(Key.F);
        float height = _game.Player.Position.Y;
        _game.Step(60);
        // Sixty frames of rising have to bring between 7 and 10 blocks, more than a jump that
        // merely ended would leave.
        Assert.InRange(_game.Player.Position.Y - height, 7f, 10f);
    }

    [Fact]
    public void A_slot_stays_chosen_when_its_stack_is_used_up_and_the_hand_takes_what_comes_into_it()
    {
        _game.Enter("Home", GameType.Survival);
        InventoryPlayer inventory = _game.Player.Inventory;
        foreach (byte id in new[] { BlockSet.DIRT_ID, BlockSet.STONE_ID })
            inventory.AddItemStackToInventory(new ItemStack(id, 1));
        // The dirt goes to the first slot and the stone to the second, which is why Digit2 picks
        // the stone below and the active index is 1.
        inventory.CheckInventoryItems();
        Stroke(Key.Digit2);
        _game.LookAt(_game.FindGround(0, 3));
        _game.Tap();
        // The only stone has been placed. The slot stays chosen although nothing is in it.
        Assert.Equal((1, null), (_game.Game.Hud.Toolbox.ActiveHotkeyIndex, inventory.CurrentItem));

        // The freed slot is the first empty one, so the sand lands in it and is in the hand
        // without another key.
        inventory.AddItemStackToInventory(new ItemStack(BlockSet.SAND_ID, 1));
        inventory.CheckInventoryItems();
        Assert.Equal(BlockSet.SAND_ID, inventory.CurrentItem?.ItemId);
    }

    [Fact]
    public void Q_throws_away_what_lies_under_the_pointer_in_the_bag_and_in_a_chest_and_nothing_that_is_only_shown()
    {
        _game.Enter("Home", GameType.Survival);
        Toolbox toolbox = _game.Game.Hud.Toolbox;
        InventoryPlayer inventory = _game.Player.Inventory;
        foreach (byte id in new[] { BlockSet.WOOD_ID, BlockSet.STONE_ID })
            inventory.AddItemStackToInventory(new ItemStack(id, 5));
        inventory.CheckInventoryItems();
        Stroke(Key.Digit1);
        Stroke(Key.E);
        // The first slot with the wood is in the hand, but the pointer is over the second. Q has
        // to go by the pointer, so all five stones fall and the wood stays.
        ThrowAway(toolbox.Inventory.Palette.ToolButtons[1]);
        Assert.Equal((5, 0, 5), (Count(BlockSet.WOOD_ID), Count(BlockSet.STONE_ID), Pasture.Lying(BlockSet.STONE_ID)));

        var chest = new ChestTileEntity();
        chest.Contents[3] = new ItemStack(BlockSet.SAND_ID, 7);
        _game.Game.ShowToolbox(Toolbox.WindowType.Chest);
        toolbox.Chest.Initialize(chest);
        ThrowAway(toolbox.Chest.ChestPalette.ToolButtons[3]);
        Assert.Equal((null, 7), (chest.Contents[3], Pasture.Lying(BlockSet.SAND_ID)));

        _game.Game.ShowToolbox(Toolbox.WindowType.Craft);
        toolbox.Craft.SetRecipesList(CraftingFactory.SimpleRecipes);
        ThrowAway(toolbox.Craft.CraftButton.Result);
        // The two stacks are the stone and the sand from before. The result of a recipe is only a
        // picture of what could be made, and throwing it would create a third.
        Assert.Equal(2, Pasture.All<DroppableItem>().Count);

        int Count(byte id) => inventory.GetItemCount(id, 0);

        // The first two frames let the window lay out its slots, as the position of the slot is
        // read only then. The next two let the pointer be noticed before Q is struck.
        void ThrowAway(ToolBtn slot)
        {
            _game.Step(2);
            Input.MovePointer(Interface.ToScreen(slot.SceneObject.Position));
            _game.Step(2);
            Stroke(Key.Q);
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void The_shortest_tap_of_a_walking_key_is_a_step(int phase)
    {
        _game.Enter("Home");
        _game.WaitFor("the ground", () => _game.Player.IsGrounded);
        // One to three frames shift the press against any rhythm in which the game moves the
        // player, so the tap can't succeed by a lucky moment.
        _game.Step(phase);
        Vector3 before = _game.Player.Position;
        Input.Press(Key.W);
        _game.Step();
        Input.Release(Key.W);
        _game.Step(30);
        // The key was down for a single frame. At least 0.1 shows that it wasn't lost, and at most
        // 0.4 that the player didn't walk on.
        Assert.InRange(Vector3.Distance(before, _game.Player.Position), 0.1f, 0.4f);
    }

    [Fact]
    public void Who_turns_the_wheel_to_see_more_recipes_keeps_what_is_in_the_hand()
    {
        _game.Enter("Home", GameType.Survival);
        Toolbox toolbox = _game.Game.Hud.Toolbox;
        Stroke(Key.Digit1);
        _game.Game.ShowToolbox(Toolbox.WindowType.Craft);
        Input.MovePointer(Interface.ToScreen(toolbox.Craft.CraftButton.Result.SceneObject.Position));
        _game.Step(2);
        Input.TurnWheel(-1f);
        _game.Step(2);
        Assert.Equal(0, toolbox.ActiveHotkeyIndex);

        // A touchpad's list goes on after the fingers have left.
        Stroke(Key.E);
        // This turn comes just after the window has closed and still belongs to its list. Once
        // twelve frames have passed, the next turn chooses a slot again.
        Input.TurnWheel(-1f);
        _game.Step(12);
        Assert.Equal((false, 0), (ToolboxWnd.IsShowing, toolbox.ActiveHotkeyIndex));
        Input.TurnWheel(-1f);
        _game.Step();
        Assert.Equal(1, toolbox.ActiveHotkeyIndex);
    }

    [Fact]
    public void A_notch_is_one_thing_also_where_a_fine_wheel_rests_a_step_beside_it()
    {
        _game.Enter("Home");
        Toolbox toolbox = _game.Game.Hud.Toolbox;
        Stroke(Key.Digit1);
        // A step is an eighth of a notch. Seven, ten and six eighths each move on by one slot, so
        // a stroke that ends a little short or a little far still counts as one.
        Turn(steps: 7, slot: 1);
        Turn(steps: 10, slot: 2);
        Turn(steps: 6, slot: 3);
        Turn(steps: -7, slot: 2);
        Turn(steps: -1, slot: 2);
        Turn(steps: 8, slot: 3, frames: 20);
        // Short strokes of two fingers add up. What they leave of a notch is none of the wheel's business.
        Turn(steps: 4, slot: 3);
        // The four eighths before were too few by themselves. With these three they make seven,
        // which is enough for a slot.
        Turn(steps: 3, slot: 4);
        Turn(steps: 7, slot: 4);
        Input.TurnWheel(1f);
        _game.Step();
        Turn(steps: 5, slot: 3);
        _game.Step(120);
        // The rest of 120 frames has to wipe out the five eighths from before. If they still
        // counted, 8 - 5 = 3 eighths would remain and the slot wouldn't change.
        Turn(steps: -8, slot: 2);
        // A slow picture may see just a whole notch of a wheel that rolls on.
        foreach (float turn in new[] { -0.5f, -1f, -0.5f })
        {
            Input.TurnWheel(turn);
            _game.Step();
        }
        // Half a notch, a whole one and another half make two, so the choice goes from 2 to 4.
        Assert.Equal(4, toolbox.ActiveHotkeyIndex);

        // Turns by eighths with a number of frames after each and checks the slot before it rests
        // for 30 frames. Positive steps turn the wheel down, which raises the index.
        void Turn(int steps, int slot, int frames = 1)
        {
            for (int i = 0; i < Math.Abs(steps); i++)
            {
                Input.TurnWheel(-Math.Sign(steps) / 8f);
                _game.Step(frames);
            }
            Assert.Equal(slot, toolbox.ActiveHotkeyIndex);
            _game.Step(30);
        }
    }

    [Fact]
    public void What_was_done_in_bed_holds_in_the_morning()
    {
        _game.Enter("Home", GameType.Survival);
        TimeController.Instance!.Init(15000);
        // Shift goes down before the sleep and up during it, so the release arrives while the
        // player has no controls. It has to hold all the same.
        Set(Key.LeftShift, isDown: true);
        _game.Game.Sleep(_game.FindGround(2, 0) + Vector3i.Up, data: 0);
        Set(Key.LeftShift, isDown: false);
        Stroke(Key.E);
        _game.WaitFor("the morning", () => !_game.Game.Sleeping.IsAsleep);
        _game.Step(20);
        Assert.True(ToolboxWnd.IsShowing);
        // The input is still off in the morning because the inventory, opened in bed, is on the
        // screen. Closing it gives the controls back.
        Assert.False(_game.Player.IsSneaking || _game.Game.UserInput.Enabled);
        Stroke(Key.E);
        _game.WaitFor("the input", static () => TestGame.IsPlaying);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Only_the_last_of_two_windows_leaves_the_player_the_controls(int first)
    {
        _game.Enter("Home");
        HUD hud = _game.Game.Hud;
        Set(Key.W, isDown: true);
        Stroke(Key.Escape);
        _game.WaitFor("the pause", static () => GameMenuWnd.IsShowing);
        hud.MessageWnd.Show("Message");
        Action[] closings = [hud.GameMenuWnd.Close, () => hud.MessageWnd.Close(DefaultWnd.Result.LeftButton)];
        // The two cases close the windows in either order: 0 begins with the menu, 1 with the
        // message.
        foreach (int i in new[] { first, 1 - first })
        {
            // Asked before each closing, so the second round proves that one window alone still
            // holds everything back. W is down all the time, and yet the player stands.
            Assert.Equal((false, false, 0f), (hud.Enabled, _game.Game.UserInput.Enabled, _game.Player.MoveStrafing));
            closings[i]();
            _game.Step();
        }
        Assert.Equal((true, true, 1f), (hud.Enabled, _game.Game.UserInput.Enabled, _game.Player.MoveStrafing));
    }

    [Fact]
    public void An_inverted_view_goes_on_from_where_it_was_after_a_pause()
    {
        _game.Enter("Home");
        OptionsStorage.InvertYAxis = true;
        _game.Player.Rotation = Rotations.FromEuler(30f, 0f, 0f);
        Stroke(Key.Escape);
        _game.WaitFor("the pause", static () => GameMenuWnd.IsShowing);
        _game.Step(10);
        Stroke(Key.Enter);
        _game.WaitFor("the game", static () => TestGame.IsPlaying);

        Vector3 angles = DragView();
        // Twenty points of dragging turn the view by 6.6 degrees. The pitch has to stay at 30, as
        // a view that was inverted once more after the pause would jump to another angle.
        Assert.Equal(6.6f, angles.Y, 0.1f);
        Assert.Equal(30f, angles.X, 0.1f);
    }

    [Fact]
    public void Who_pauses_in_bed_gets_up_with_the_view_of_the_evening()
    {
        _game.Enter("Home", GameType.Survival);
        TimeController.Instance!.Init(15000);
        _game.Player.Rotation = Rotations.FromEuler(0f, 90f, 0f);
        _game.Game.Sleep(_game.FindGround(2, 0) + Vector3i.Up, data: 0);
        _game.Game.Hud.MenuButton.Collider.Click();
        _game.Step(10);
        _game.Game.Hud.GameMenuWnd.Close();
        _game.WaitFor("the morning", static () => TestGame.IsPlaying);
        // The 90 degrees of the evening and the 6.6 of the drag. The view in bed, which the pause
        // has interrupted, must leave no trace.
        Assert.Equal(96.6f, DragView().Y, 0.1f);
    }

    [Fact]
    public void No_arrow_stands_in_the_dark_while_one_sleeps()
    {
        _game.Enter("Home", GameType.Survival);
        _game.CatchPointer();
        TimeController.Instance!.Init(15000);
        _game.Game.Sleep(_game.FindGround(2, 0) + Vector3i.Up, data: 0);
        // Ends at the first frame in which the pointer is free, or else in the morning. The next
        // line then tells which of the two it was.
        _game.WaitFor("the morning", () => !Input.IsPointerCaptured || !_game.Game.Sleeping.IsAsleep);
        Assert.True(Input.IsPointerCaptured);
    }

    [Fact]
    public void The_mouse_is_called_free_only_while_it_is()
    {
        _game.Enter("Home");
        _game.CatchPointer();
        // The notice is built from the language and the name of the key, so the test holds in
        // whatever language is set.
        string notice = Language.Format("HUD_MOUSE_FREE", Input.GetName(Key.M));
        Stroke(Key.M);
        Assert.True(OnScreen.Shows(notice));
        Stroke(Key.M);
        Assert.False(OnScreen.Shows(notice));
    }

    /// <summary>It would be let go in the middle of the window.</summary>
    [Fact]
    public void The_mouse_is_not_caught_again_on_the_way_to_the_menu()
    {
        _game.Enter("Home");
        _game.CatchPointer();
        Stroke(Key.Escape);
        _game.WaitFor("the pause", static () => GameMenuWnd.IsShowing && !Input.IsPointerCaptured);
        _game.Game.Hud.GameMenuWnd.QuitBtn.Collider.Click();
        // Stops as soon as the pointer is caught, even for a moment, and not just at the menu. A
        // look at the end alone would miss it.
        _game.WaitFor("the menu", static () => Input.IsPointerCaptured || TestGame.IsInMenu);
        Assert.False(Input.IsPointerCaptured);
    }

    [Theory]
    [InlineData(GameType.Creative, true)]
    [InlineData(GameType.Survival, false)]
    public void Buttons_that_are_bound_to_the_input_jump_and_where_it_is_allowed_fly(GameType type, bool flies)
    {
        _game.Enter("Home", type);
        PlayerInput input = _game.Game.UserInput;
        // The handlers are called directly and no frame is stepped, so their effect has to be
        // there at once. In Survival the second call has to change nothing.
        input.JumpBtnOnClick();
        input.FlyBtnOnClick();
        Assert.Equal((true, flies), (_game.Player.IsJumping, _game.Game.Hud.IsFlyMode && !_game.Player.IsGravity));
    }

    /// <summary>
    /// Drags a finger 20 points to the side from the middle of the screen and returns the angles of
    /// the player in degrees. The tests add the 6.6 degrees of this drag to what they expect.
    /// </summary>
    private Vector3 DragView()
    {
        Fingers.Press(Fingers.Main, Screen.Size / 2f);
        Fingers.Move(Fingers.Main, Screen.Size / 2f + new Vector2(20f, 0f));
        _game.Step(2);
        return Rotations.ToEuler(_game.Player.Rotation);
    }

    /// <summary>
    /// The two frames belong to the change: a key that went down and up within one frame would be a
    /// different case, which the tests make by hand with Input.
    /// </summary>
    private void Set(Key key, bool isDown)
    {
        if (isDown)
            Input.Press(key);
        else
            Input.Release(key);
        _game.Step(2);
    }

    /// <summary>
    /// A full stroke takes four frames, two with the key down and two after it.
    /// </summary>
    private void Stroke(Key key)
    {
        Set(key, isDown: true);
        Set(key, isDown: false);
    }
}
