/*
 * Sends clicks and keys into a running game and checks what they did to blocks, animals and
 * windows. A test enters a game, puts something in the player's hand, aims, sends its strokes and
 * lets some frames pass before it counts. The strokes go through an InputQueue, through Game.Hurry
 * for a run of quick clicks, or straight to Input. Dug and Built hold what the clicks changed in
 * the world.
 */
using Engine.Widgets;
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.Settings;
using Tessaly.UI;
using Xunit.Abstractions;

namespace Tessaly.Tests.Play;

/// <summary>Clicks that meet a window, and what one button of a caught mouse leaves to the other.</summary>
public sealed class MouseTests(ITestOutputHelper output) : MouseTest(output)
{
    /// <summary>
    /// The order of the strokes decides. In "E left" the bag closes before the button goes down,
    /// and a block is dug. In "left E" the button went down on the open bag, and nothing may happen
    /// in the world, though it is still down when the bag closes.
    /// </summary>
    [Theory]
    [InlineData("E left", 1, 0)]
    [InlineData("E right", 0, 1)]
    [InlineData("left E", 0, 0)]
    public void A_button_belongs_to_the_world_if_it_went_down_after_the_bag_had_closed(string strokes, int dug, int built)
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID);
        // Tilts the view so that a block is in reach once the bag is closed.
        Game.Game.UserInput.RotationAngle = new Vector2(0f, 60f);
        var queue = new InputQueue();
        // Opens the bag. The E among the strokes closes it again.
        Do("E");
        Game.Step(10);
        Do(strokes.Split(' '));
        // Long enough for a button that is wrongly taken for held to dig or build.
        Game.Step(60);
        Assert.Equal((false, dug, built), (ToolboxWnd.IsShowing, Dug.Count, Built));

        // All in one frame, as a slow computer hears of it.
        void Do(params string[] names)
        {
            // All go down before any goes up: "E left" becomes E down, left down, E up, left up.
            foreach (bool isDown in new[] { true, false })
                foreach (string name in names)
                    queue.Add(new InputEvent(name switch
                    {
                        "E" => isDown ? InputKind.KeyDown : InputKind.KeyUp,
                        "left" => isDown ? InputKind.LeftDown : InputKind.LeftUp,
                        _ => isDown ? InputKind.RightDown : InputKind.RightUp,
                    })
                    { Key = Key.E, Position = Screen.Size / 2f });
            // The queue may spread its events over several frames, so frames run until it is
            // empty.
            while (!queue.IsEmpty)
            {
                queue.Deal();
                Game.Step();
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
        Game.Player.Inventory.AddItemStackToInventory(new ItemStack(BlockSet.STONE_ID, 64));
        var click = new InputEvent(InputKind.LeftDown) { Position = Screen.Size / 2f };
        Game.Hurry(click);
        Game.Hurry(new InputEvent(InputKind.KeyDown) { Key = key }, times: 1, frames: 6);
        // These clicks were meant for the fight and land in the window that has just opened.
        Game.Hurry(click, times: 4);
        Assert.NotNull(WindowStack.Top);
        // One press of the same key has to lead back to the bare game. A click that had closed the
        // window or opened another would show here or in the check above.
        Game.Hurry(new InputEvent(InputKind.KeyDown) { Key = key }, times: 1);
        Assert.Null(WindowStack.Top);
    }

    /// <summary>
    /// Clicks from the fight run on into the question. The first four after death may not answer
    /// it, but ten in all have to.
    /// </summary>
    [Fact]
    public void Who_dies_and_goes_on_clicking_comes_back_after_a_look_at_the_question()
    {
        Enter(GameType.Survival);
        var click = new InputEvent(InputKind.LeftDown) { Position = Screen.Size / 2f };
        Game.Hurry(click);
        Game.Player.Health = 0;
        Game.Hurry(click, times: 4);
        Assert.True(DieWnd.IsShowing);
        Game.Hurry(click, times: 6);
        Assert.False(DieWnd.IsShowing);
    }

    [Fact]
    public void Who_clicks_respawn_too_soon_comes_back_as_soon_as_the_question_takes_answers()
    {
        Enter(GameType.Survival);
        Game.Player.Health = 0;
        // Half a second at 60 frames a second, without a click before it. From here five clicks
        // have to be enough, though the first of them may come too early.
        Game.Step(30);
        Game.Hurry(new InputEvent(InputKind.LeftDown) { Position = Screen.Size / 2f }, times: 5);
        Assert.False(DieWnd.IsShowing);
    }

    /// <param name="clicks">Five a second.</param>
    [Theory]
    [InlineData(2, 0)]
    [InlineData(5, 2)]
    public void A_double_click_on_the_bags_cross_leaves_the_block_behind_it_whole_and_who_goes_on_clicking_digs(int clicks, int dug)
    {
        // With two clicks, the second falls on the place where the cross was and may not reach the
        // block behind it. With five, the player clearly means to dig, and two blocks go.
        Enter(GameType.Creative);
        Game.Game.UserInput.RotationAngle = new Vector2(0f, 60f);
        Game.Game.ShowToolbox(Toolbox.WindowType.Inventory);
        Game.Step(10);
        // Read while the bag is open, and after ten frames in which it can take its place. The
        // later clicks go to the same point, though the cross is gone by then.
        Vector2 cross = Interface.ToScreen(((ToolboxWnd)WindowStack.Top!).CloseButton.SceneObject.Position);
        Game.Hurry(new InputEvent(InputKind.LeftDown) { Position = cross }, clicks);
        Game.Step(30);
        Assert.Equal((false, dug), (ToolboxWnd.IsShowing, Dug.Count));
    }

    /// <summary>
    /// Wheat feeds with either button. Shears and stone hit with the left one, and with the right
    /// one shears shear and stone does nothing.
    /// </summary>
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
        // Grass on the blocks between the player and the sheep, so that the line of sight runs
        // through it.
        for (int z = 1; z < 4; z++)
            Game.Place(BlockSet.GRASS_ID, Game.FindGround(0, z) + Vector3i.Up);
        // Sets the count back after the grass was placed, for the check at the end expects 0.
        Built = 0;
        Pasture.Hold(held);
        var sheep = (Sheep)MobGenerator.ForceSpawnMob(MobTemplates.Sheep, Game.Player.Position + new Vector3(0f, 0.1f, 2f));
        int health = sheep.Health;
        Game.WaitFor("the sheep to stand", () => sheep.IsGrounded);
        for (int i = 0; i < 2; i++)
        {
            // Aims low, where the grass stands, and anew for each click because the sheep may have
            // walked.
            Vector3 legs = sheep.BoundingBox.Center with { Y = sheep.BoundingBox.MinY + 0.3f };
            Game.Player.Look(Rotations.Look(legs - Game.Player.Camera!.SceneObject.Position));
            Game.Step();
            // No block may be marked as the target, or the click would go to the grass and not to
            // the sheep.
            Assert.DoesNotContain(Scenes.FindAll<CubeCursor>(), static frame => frame.Enabled);
            Game.Click(button);
        }
        // The words are joined, so two effects at once, such as "hurtshorn", fail as well.
        Assert.Equal(result, (sheep.Health < health ? "hurt" : "") + (sheep.IsSheared ? "shorn" : "") + (sheep.IsInLove ? "fed" : ""));
        Assert.Equal((0, 0), (Dug.Count, Built));
    }

    /// <summary>
    /// Tending changes the animal or the thing in the hand, and the second click of a double click
    /// may not turn into a blow. With the bucket, the third click does hit.
    /// </summary>
    [Theory]
    [InlineData(BlockSet.SHEARS_ID, 1, false)]
    [InlineData(BlockSet.SHEARS_ID, 2, false)]
    [InlineData(BlockSet.BucketEmpty, 2, false)]
    [InlineData(BlockSet.BucketEmpty, 3, true)]
    public void A_double_click_of_a_free_mouse_tends_an_animal_and_does_not_hit_it(byte held, int clicks, bool hits)
    {
        Enter(GameType.Survival);
        // One button now both hits and tends, so the game has to tell from the clicks which is
        // meant.
        OptionsStorage.IsSplitControlMode = false;
        Pasture.Hold(held);
        MobTemplate kind = held == BlockSet.SHEARS_ID ? MobTemplates.Sheep : MobTemplates.Cow;
        Mob animal = MobGenerator.ForceSpawnMob(kind, Game.Player.Position + new Vector3(0f, 0.1f, 2f));
        int health = animal.Health;
        Game.WaitFor("the animal to stand", () => animal.IsGrounded);
        Click(clicks);
        Assert.Equal(hits, animal.Health < health);
        // The sheep has to be shorn, or the bucket in the hand has to be full of milk.
        Assert.True(animal is Sheep { IsSheared: true } || Game.Player.Inventory.CurrentItem?.ItemId == BlockSet.BucketMilk);

        // With something else in the hand, the next click isn't lost.
        Pasture.Hold(BlockSet.Wheat);
        Click(times: 1);
        Assert.True(animal is AnimalEntity { IsInLove: true });

        void Click(int times)
        {
            // Aims again at each call, since the animal moves between them.
            Game.Player.Look(Rotations.Look(animal.BoundingBox.Center - Game.Player.Camera!.SceneObject.Position));
            Game.Hurry(new InputEvent(InputKind.LeftDown) { Position = Screen.Size / 2f }, times);
        }
    }

    /// <summary>
    /// The two presses overlap: left is down for 10 frames, and right joins it for the last 4. Both
    /// have to count, one for digging and one for building.
    /// </summary>
    [Fact]
    public void A_block_is_changed_though_the_right_button_goes_down_before_the_left_one_is_up()
    {
        Enter(GameType.Creative);
        Pasture.Hold(BlockSet.STONE_ID);
        Vector3i aimed = Game.FindGround(0, 3);
        Game.LookAt(aimed);
        Input.Press(MouseButton.Left);
        Game.Step(6);
        Input.Press(MouseButton.Right);
        Game.Step(4);
        Input.Release(MouseButton.Left);
        Input.Release(MouseButton.Right);
        // Time for a button to repeat itself, which the exact counts below would show.
        Game.Step(30);
        Assert.Equal([aimed], Dug);
        Assert.Equal(1, Built);
    }
}
