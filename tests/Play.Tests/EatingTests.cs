/*
 * Plays meals in a running game and checks what they do to the food level, the stack in the hand,
 * the aimed block and the particles. xUnit makes a new instance for each test case, so the
 * constructor opens a fresh Survival game, clears out its animals and steps ten frames, and
 * Dispose ends that game. The tests put an item into the hand, press through the mouse or a finger
 * and let frames pass. Frame counts matter here, since a meal is measured by how long the press
 * lasts.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.Meshing;
using Tessaly.World;
using Xunit.Abstractions;

namespace Tessaly.Tests.Play;

/// <summary>What is seen of a meal, and of what bad food does.</summary>
[Collection(ApplicationCollection.Name)]
public sealed class EatingTests : IDisposable
{
    private readonly TestGame _game;

    public EatingTests(ITestOutputHelper output)
    {
        _game = new TestGame(output);
        _game.Enter("Home", GameType.Survival);
        Pasture.All<Mob>().ForEach(static mob => mob.Dispose());
        _game.Step(10);
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_meal_takes_two_seconds_wherever_one_looks_and_sheds_four_crumbs_at_a_time()
    {
        ParticleSystem crumbs = EatParticles.Instance!.SceneObject.Get<ParticleSystem>()!;
        // Crumbs with so long a life outlast the 130 frames of the test, so Count adds up what was
        // shed instead of showing what is still in the air.
        crumbs.Lifetime = (10f, 10f);
        ItemStack bread = Pasture.Hold(BlockSet.Bread, 3);
        _game.Player.FoodLevel = 5;
        _game.CatchPointer();
        Input.Press(MouseButton.Left);
        _game.Step(70);
        // After 70 frames the loaf is still uneaten and a single burst of four has fallen.
        Assert.Equal((3, 4), (bread.StackSize, crumbs.Count));
        _game.LookAt(_game.FindGround(1, 1));
        _game.Step(60);
        Assert.Equal(2, bread.StackSize);
        // More than four proves that crumbs went on falling after the view had moved. Eight is the
        // limit of two bursts.
        Assert.InRange(crumbs.Count, 5, 8);
    }

    [Fact]
    public void Milk_is_drunk_as_fast_as_bread_is_eaten_whatever_lies_under_the_cross()
    {
        Vector3i cell = _game.FindGround(1, 1);
        _game.Place(BlockSet.BEDROCK_ID, cell);
        _game.LookAt(cell);
        Pasture.Hold(BlockSet.BucketMilk);
        _game.CatchPointer();
        Input.Press(MouseButton.Left);
        // These are the same 130 frames that the bread gets above in two parts, 70 and 60.
        _game.Step(130);
        Assert.Equal(BlockSet.BucketEmpty, _game.Player.Inventory.CurrentItem?.ItemId);
    }

    [Fact]
    public void A_hungry_farmer_harvests_with_food_in_the_hand_and_then_eats()
    {
        Vector3i plant = _game.FindGround(1, 1) + Vector3i.Up;
        _game.Place(BlockSet.FARMLAND_ID, plant + Vector3i.Down);
        // A dry field may turn into dirt once it is bare.
        _game.Place(BlockSet.STILL_WATER_ID, plant + new Vector3i(2, -1, 2));
        _game.Map.SetBlockAndRecompute(new BlockData(BlockSet.CARROT_BLOCK_ID, FieldPlantBlock.Ripe, 0, 0), plant, invokeEvent: true);
        // The cross is led to the soil below, yet the crop has to go first and the soil has to
        // stay.
        _game.LookAt(plant + Vector3i.Down);
        Pasture.Hold(BlockSet.Bread);
        _game.Player.FoodLevel = 5;
        _game.CatchPointer();
        Input.Press(MouseButton.Left);
        _game.Step(5);
        // Five frames are enough for the harvest but not for a meal, so the food level is still 5.
        Assert.Equal((true, 5), (_game.Map.GetBlockData(plant).IsAir, _game.Player.FoodLevel));
        _game.Step(140);
        // The button was never let go, so the same press goes on to the bread and lifts the level
        // from 5 to 10. The farmland shows that it didn't dig as well.
        Assert.Equal((BlockSet.FARMLAND_ID, 10), (_game.Map.GetBlockData(plant + Vector3i.Down).Id, _game.Player.FoodLevel));
    }

    [Theory]
    [InlineData(BlockSet.Bread, true)]
    [InlineData(BlockSet.Bread, false)]
    [InlineData(BlockSet.BucketMilk, true)]
    [InlineData(BlockSet.BucketMilk, false)]
    public void The_press_that_ate_breaks_nothing_and_the_next_one_does(byte food, bool isPointerCaught)
    {
        Vector3i cell = _game.FindGround(1, 1);
        _game.LookAt(cell);
        Pasture.Hold(food, 2);
        // One point short of full, so a single loaf fills the player up and the second press finds
        // nobody hungry.
        _game.Player.FoodLevel = 19;
        if (isPointerCaught)
            _game.CatchPointer();
        Press();
        // Bread shows in the food level, milk in the empty bucket that it leaves.
        Assert.True(_game.Player.FoodLevel == 20 || _game.Player.Inventory.HasItem(BlockSet.BucketEmpty));
        Assert.False(_game.Map.GetBlockData(cell).IsEmpty);
        Press();
        Assert.True(_game.Map.GetBlockData(cell).IsEmpty);

        // Holds for 300 frames, more than twice the length of a meal, so that a press which went
        // on to dig would have time to show it. Both kinds of press are let go, whichever was
        // used.
        void Press()
        {
            if (isPointerCaught)
                Input.Press(MouseButton.Left);
            else
                Fingers.Press(Fingers.Main, Screen.Size / 2f);
            _game.Step(300);
            Input.Release(MouseButton.Left);
            Fingers.Lift(Fingers.Main);
            _game.Step(5);
        }
    }

    [Fact]
    public void A_meal_ends_with_another_thing_in_the_hand_and_the_press_digs_on()
    {
        Vector3i cell = _game.FindGround(1, 1);
        _game.LookAt(cell);
        _game.Player.FoodLevel = 5;
        _game.CatchPointer();
        Pasture.Hold(BlockSet.Bread);
        Input.Press(MouseButton.Left);
        _game.Step(30);
        // The swap comes after 30 frames, well before the meal is over, and the button stays down
        // throughout.
        Pasture.Hold(BlockSet.STONE_ID);
        _game.Step(60);
        Assert.Equal((true, 5), (_game.Map.GetBlockData(cell).IsEmpty, _game.Player.FoodLevel));
    }

    [Theory]
    [InlineData("Cow", 6, 5, true)]
    [InlineData("Cow", 140, 10, false)]
    [InlineData("Dog", 140, 10, false)]
    [InlineData("Wolf", 140, 10, false)]
    public void With_bread_in_the_hand_a_click_hits_the_animal_and_holding_eats(string kind, int frames, int food, bool isHurt)
    {
        Pasture.Hold(BlockSet.Bread);
        _game.Player.FoodLevel = 5;
        _game.CatchPointer();
        var animal = (Mob)EntityList.Instance!.Instantiate(kind, _game.Player.Position + new Vector3(0f, 0.1f, 2f));
        int health = animal.Health;
        Face();
        Input.Press(MouseButton.Left);
        _game.Step(2);
        // Spiders leap, and others run.
        animal.SetPosition(animal.Chunk!, animal.Position + Vector3.UnitX);
        Face();
        // Two frames have passed since the press and Face adds one, so a count of 6 holds the
        // button for 2 + 1 + 4 = 7 frames.
        _game.Step(frames - 2);
        Input.Release(MouseButton.Left);
        _game.Step(4);
        Assert.Equal((food, isHurt), (_game.Player.FoodLevel, animal.Health < health));

        // Aims from the camera at the middle of the animal, then steps once so that the new view
        // counts.
        void Face()
        {
            _game.Player.Look(Rotations.Look(animal.BoundingBox.Center - _game.Player.Camera!.SceneObject.Position));
            _game.Step();
        }
    }

    [Fact]
    public void Hunger_looks_sick_for_as_long_as_bad_food_lasts()
    {
        _game.Player.AddPotionEffect(new PotionEffect(Potion.Hunger.Id, 1000, 0));
        _game.Player.FoodLevel = 12;
        Assert.Equal("eat-full-poisoned", ShownHunger());
        // The effect has to come back from the save, since the second game adds none.
        _game.SaveAndLeave();
        _game.Enter("Home");
        Assert.Equal("eat-full-poisoned", ShownHunger());
        _game.Player.RemoveAllPotionEffects();
        Assert.Equal("eat-full", ShownHunger());

        static string ShownHunger() => HUD.Instance!.HungerUI.FirstSprite.SpriteName;
    }

    [Fact]
    public void Motes_rise_in_the_colour_of_the_newest_effect_until_the_last_one_ends()
    {
        ParticleSystem motes = PotionEffectParticles.Instance!.SceneObject.Get<ParticleSystem>()!;
        foreach (Potion potion in new[] { Potion.Hunger, Potion.Poison })
        {
            _game.Player.AddPotionEffect(new PotionEffect(potion.Id, 1000, 0));
            _game.Player.DoNotifyAddPotionEffect(potion);
            _game.Step(180);
            // The colour is dimmed by the light on the player, out of 15. A red of 0.8 in a light
            // of 12 gives 0.64. Hunger isn't taken away before Poison comes, so the second round
            // shows that the newer one wins.
            Assert.Equal(potion.Color.X * _game.Player.Model.GetLight() / 15f, motes.StartColor.R, 0.001f);
            Assert.True(motes.Count > 0);
        }
        _game.Player.RemoveAllPotionEffects();
        _game.Step(180);
        Assert.Equal(0, motes.Count);
    }
}
