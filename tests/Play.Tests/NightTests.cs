/*
 * Plays the survival world "Home" through TestGame and checks what is left after a night in bed, a
 * death or a trip to the menu: dropped stacks, monsters, health and inventory. The tests set
 * clock, health and position directly, then let the game catch up with Step, which runs a number
 * of frames, or WaitFor, which goes on until a condition holds. After Load a test itself waits for
 * play or for the death window, while after Enter it uses the player at once. Entering "Home"
 * without a game type picks up the world saved before.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.Store;
using Tessaly.World;
using Xunit.Abstractions;

namespace Tessaly.Tests.Play;

/// <summary>What a night in bed, a death and a way home do to all that lies on the ground.</summary>
[Collection(ApplicationCollection.Name)]
public sealed class NightTests(ITestOutputHelper output) : IDisposable
{
    private const int Evening = 13000;
    private readonly TestGame _game = new(output);

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// The stack spends half its LivePeriod before the night and half after it. If the night
    /// counted too, the first count would already be 0; if sleeping or loading reset its age, the
    /// last count would still be 64.
    /// </summary>
    [Theory]
    [InlineData(8, false, false)]
    [InlineData(8, true, true)]
    [InlineData(150, false, false)]
    [InlineData(150, true, false)]
    [InlineData(150, false, true)]
    public void What_lies_on_the_ground_is_no_older_after_a_night_in_bed(int distance, bool leavesBefore, bool leavesAfter)
    {
        _game.Enter("Home", GameType.Survival);
        Vector3i home = _game.Player.Position3i;
        TimeController.Instance!.Init(Evening);
        // The stack is dropped on this first trip and counted on a second trip to the same cell,
        // since CountItems sees only the chunks the map holds.
        GoTo(home + new Vector3i(distance, 0, 0));
        _game.Map.SurvivalController.AddDroppableItem(
            new ItemStack(BlockSet.STONE_ID, 64), Vector3i.Map2ScenePosition(_game.FindGround(8, 0) + Vector3i.Up), isDrop: true);
        GoTo(home);
        TimeController.Instance.Ticks += DroppableItem.LivePeriod / 2;
        Leave(leavesBefore);

        _game.Game.Sleep(_game.FindGround(2, 0) + Vector3i.Up, data: 0);
        _game.Step(125);
        // The night has to end at the morning and not beyond it: after 125 frames the clock may be
        // at most 20 ticks past SleepEnd.
        Assert.InRange(TimeController.Instance.DayTicks, TimeController.SleepEnd, TimeController.SleepEnd + 20);
        Leave(leavesAfter);

        GoTo(home + new Vector3i(distance, 0, 0));
        _game.Step(10);
        Assert.Equal(64, CountItems());
        TimeController.Instance.Ticks += DroppableItem.LivePeriod / 2;
        _game.Step(10);
        Assert.Equal(0, CountItems());

        void Leave(bool leaves)
        {
            if (!leaves)
                return;
            _game.SaveAndLeave();
            _game.Enter("Home");
        }
    }

    /// <summary>
    /// The digging leaves a room three cells long, wide and high at X -4 to -2 from the head, and
    /// an alcove one cell wide and two long at X -1 and 0, where the bed stands. Only the alcove's
    /// height varies.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Who_respawns_in_a_low_alcove_can_walk_out_of_it(int height)
    {
        _game.Enter("Home", GameType.Survival);
        // The bed's foot looks out of an alcove into the room.
        Vector3i head = _game.Player.Position3i with { Y = 20 };
        Vector3i foot = head + new Vector3i(-1, 0, 0);
        for (int x = -4; x <= 0; x++)
            for (int z = -1; z <= 1; z++)
                for (int y = 0; y < (x < -1 ? 3 : height); y++)
                    if (x < -1 || z == 0)
                        _game.Map.RemoveBlock(head + new Vector3i(x, y, z));
        _game.Map.SetBlockAndRecompute(new BlockData(BlockSet.BED_ID, 9, 0, 0), head, invokeEvent: true);
        _game.Map.SetBlockAndRecompute(new BlockData(BlockSet.BED_ID, 1, 0, 0), foot, invokeEvent: true);
        // Both halves of the bed are tried as the stored spawn position. The second round begins
        // with the player where the first walk ended, so it too needs a real respawn to pass
        // through the alcove.
        foreach (Vector3i half in new[] { head, foot })
        {
            _game.Player.SpawnBedPosition = half;
            _game.Player.Health = 0;
            _game.WaitFor("the question", static () => DieWnd.IsShowing);
            _game.Step(90);
            Scenes.FindOnly<DieWnd>().RespawnBtn.Collider.Click();
            _game.WaitFor("the new start", static () => TestGame.IsPlaying && Player.Instance!.Enabled);
            _game.Step(60);
            _game.Player.Look(Rotations.Look(Vector3.UnitX));
            Input.Press(Key.W);
            _game.Step(60);
            Input.Release(Key.W);
            // Only the far part of the room counts as out: -2 is the column right at the bed's
            // foot, and -1 or 0 would still be in the alcove.
            Assert.InRange((_game.Player.Position3i - head).X, -4, -3);
        }
    }

    [Fact]
    public void Who_respawns_at_night_has_no_monster_beside_the_bed()
    {
        _game.Load("Home", GameType.Survival);
        // Set before waiting for the world, so that play doesn't begin under another MobType.
        Globals.MobType = MobType.Normal;
        _game.WaitFor("the world", static () => TestGame.IsPlaying);
        TimeController.Instance!.Init(15000);
        _game.Player.SpawnBedPosition = _game.Player.Position3i;
        foreach (int away in new[] { 4, 25 })
            MobGenerator.ForceSpawnMob(EntityList.GetMobTemplateById(nameof(Zombie))!, _game.Player.Position + new Vector3(away, 0f, 0f));
        _game.Player.Health = 0;
        _game.WaitFor("the question", static () => DieWnd.IsShowing);
        _game.Step(90);
        Scenes.FindOnly<DieWnd>().RespawnBtn.Collider.Click();
        _game.WaitFor("the new start", static () => TestGame.IsPlaying && Player.Instance!.Enabled);
        // Assert.All also passes on an empty list, so the NotEmpty after it is needed: it rules
        // out a respawn that succeeds by sweeping away both zombies.
        Assert.All(_game.Map.GetEntities<Zombie>(), static zombie => Assert.True(MobGenerator.IsFarFromPlayer(zombie.Position3i)));
        Assert.NotEmpty(_game.Map.GetEntities<Zombie>());
    }

    [Fact]
    public void Who_is_struck_in_another_window_finds_the_world_standing_and_then_the_fight_goes_on()
    {
        const int night = 15000;
        _game.Load("Home", GameType.Survival);
        Globals.MobType = MobType.Normal;
        _game.WaitFor("the world", static () => TestGame.IsPlaying);
        TimeController clock = TimeController.Instance!;
        clock.Init(night);
        MobGenerator.ForceSpawnMob(EntityList.GetMobTemplateById(nameof(Zombie))!, _game.Player.Position + new Vector3(6f, 0f, 0f));
        _game.Player.Health = 1;
        Application.SetFocus(false);
        // Nothing here pauses the game by hand. The zombie starts 6 away and has to reach the
        // player while the window is without focus.
        _game.WaitFor("the first blow", () => clock.Paused);
        (long Ticks, int Health) struck = (clock.Ticks, _game.Player.Health);
        // The clock ran on after the focus was lost, so the loss of focus alone doesn't stop the
        // world; the blow does.
        Assert.NotEqual(night, struck.Ticks);
        // Health was set to 1, so a blow that took anything would have killed. The pause has to
        // come with the player still alive.
        Assert.InRange(struck.Health, 1, 2);
        _game.Step(600);
        // Neither time nor health may move in 600 frames; the tuple compares both at once.
        Assert.Equal(struck, (clock.Ticks, _game.Player.Health));
        Application.SetFocus(true);
        _game.WaitFor("the next blow", () => _game.Player.IsDead);
    }

    [Fact]
    public void Who_is_hungry_may_wait_for_the_furnace_in_another_window()
    {
        _game.Enter("Home", GameType.Survival);
        (_game.Player.FoodLevel, int health) = (0, _game.Player.Health);
        Application.SetFocus(false);
        // Losing health to hunger must not pause the clock, unlike a blow, or the furnace would
        // stand still as well.
        _game.WaitFor("hunger", () => _game.Player.Health < health);
        Assert.False(TimeController.Instance!.Paused);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_second_chance_gives_everything_back_also_to_who_left_the_game_in_between(bool leaves)
    {
        _game.Enter("Home", GameType.Survival);
        // The first save of a world heals the player.
        _game.SaveAndLeave();
        _game.Enter("Home");
        // What lay there before is no part of it.
        _game.Map.SurvivalController.AddDroppableItem(new ItemStack(BlockSet.GLASS_ID, 5), _game.Player.Position + Vector3.UnitX * 8f, isDrop: false);
        _game.Step(30);
        // Five different items make five stacks of 60. The glass dropped earlier would show up as
        // a further entry in the final comparison, which sorts the stacks so that their slots
        // don't matter.
        for (byte id = 1; id <= 5; id++)
            _game.Player.Inventory.AddItemStackToInventory(new ItemStack(id, 60));
        _game.Player.Health = 0;
        _game.WaitFor("the question", static () => DieWnd.IsShowing);
        _game.Step(90);
        // Leaving from the death window saves a dead player, so the next load leads back to the
        // same question and not into play. That is why Load is used here and not Enter.
        if (leaves)
        {
            Scenes.FindOnly<DieWnd>().QuitBtn.Collider.Click();
            _game.WaitFor("the menu", static () => TestGame.IsInMenu);
            _game.Load("Home");
            _game.WaitFor("the question", static () => DieWnd.IsShowing);
            _game.Step(90);
        }

        Account.Instance.AddResurrections(1);
        _game.Game.Vitality.OnDieWndClosed(DieWnd.Result.Resurrect);
        _game.WaitFor("the second chance", static () => TestGame.IsPlaying);
        Assert.Equal(
            [(1, 60), (2, 60), (3, 60), (4, 60), (5, 60)],
            _game.Player.Inventory.Contents.OfType<ItemStack>().Select(static stack => ((int)stack.ItemId, (int)stack.StackSize)).Order());
    }

    [Fact]
    public void Who_leaves_at_once_after_a_hunt_finds_the_loot_later()
    {
        _game.Enter("Home", GameType.Survival);
        Vector3 place = Vector3i.Map2ScenePosition(_game.FindGround(8, 0) + Vector3i.Up);
        // No frame is stepped between the last blow and the save, so the loot has to be in the
        // world as soon as DamageEntity returns, or be caught by the save itself.
        for (int i = 0; i < 10; i++)
            ((Mob)EntityList.Instance!.Instantiate("Cow", place)).DamageEntity(100, _game.Player);
        _game.SaveAndLeave();
        _game.Enter("Home");
        Assert.NotEqual(0, CountItems());
    }

    /// <summary>
    /// Sets the position again at each check, so the player can't fall or drift off while the land
    /// is still loading. It ends once the background work is idle and the chunks around the target
    /// are present.
    /// </summary>
    private void GoTo(Vector3i cell)
    {
        _game.WaitFor("the land there", () =>
        {
            _game.Player.SetPosition(cell);
            return ThreadProcessor.Instance is { IsIdle: true }
                && Vector2i.Directions.All(side => _game.Map.IsChunkPresent(Chunk.ToChunkPosition(cell) + side));
        });
    }

    /// <summary>
    /// Adds up stack sizes, not entities, so a stack of 64 counts as 64 however it is split. Drops
    /// in chunks that have left the map are not counted.
    /// </summary>
    private int CountItems() => _game.Map.OfType<Chunk>().SelectMany(static chunk => chunk.Entities).OfType<DroppableItem>()
        .Sum(static drop => drop.ItemStack.StackSize);
}
