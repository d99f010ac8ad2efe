/*
 * Plays whole games in which the player feeds cows or fights a zombie by tapping. EnterEmptyMeadow
 * starts a flat survival world and removes its mobs, Put places new ones near the player, and
 * TapUntil aims and taps until a condition holds. The game runs in steps, so results such as a
 * calf or a blow are waited for instead of expected at once.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Tests.Creatures;
using Tessaly.World;
using Xunit.Abstractions;

namespace Tessaly.Tests.Play;

/// <summary>Creatures in whole games, met with the player's finger.</summary>
[Collection(ApplicationCollection.Name)]
public sealed class CreatureGameTests(ITestOutputHelper output) : IDisposable
{
    private readonly TestGame _game = new(output);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Two_fed_cows_have_a_calf_and_all_three_are_there_next_time()
    {
        EnterEmptyMeadow();
        ItemStack wheat = Pasture.Hold(BlockSet.Wheat, 5);
        foreach (Cow cow in new[] { Put(MobTemplates.Cow, 2f, 1f), Put(MobTemplates.Cow, -2f, 1f) })
            TapUntil(cow, () => cow.IsInLove);
        // Each cow takes one wheat: 5 - 2 = 3.
        Assert.Equal(3, wheat.StackSize);
        _game.WaitFor("a calf", static () => Pasture.All<Calf>().Count == 1);
        _game.Step();
        // Kept from before the game is left, so both families are gathered around the same point.
        Vector3 home = _game.Player.Position;
        (string, int)[] family = Family();

        _game.SaveAndLeave();
        _game.Enter("Meadow");
        Assert.Equal(["Calf", "Cow", "Cow"], family.Select(static member => member.Item1));
        // Compares metadata as well as kinds. All<Cow> includes the calf, and sorting makes the
        // order of the mobs irrelevant.
        Assert.Equal(family, Family());

        // Others may have appeared, but not so near.
        (string, int)[] Family() => [.. Pasture.All<Cow>().Where(cow => Vector3.Distance(cow.Position, home) < 10f)
            .Select(static cow => (cow.Id, cow.MetaData)).Order()];
    }

    [Fact]
    public void At_night_a_zombie_finds_the_player_and_a_sword_kills_it()
    {
        EnterEmptyMeadow();
        TimeController.Instance!.Init(15000);
        _game.Step(200);
        Mob zombie = Put(MobTemplates.Zombie, 9f, 9f);
        _game.WaitFor("a blow", () => _game.Player.Health < 20);
        // The wait ends at the first loss of health, so this is a single blow of 3.
        Assert.Equal(17, _game.Player.Health);

        ItemStack sword = Pasture.Hold(BlockSet.IRON_SWORD_ID);
        TapUntil(zombie, () => zombie.IsDead);
        Assert.True(sword.IsItemDamaged);
        // Death and removal are separate: the body stays for a while after IsDead.
        _game.WaitFor("the end of the corpse", () => zombie.IsDestroyed);
        Assert.False(_game.Player.IsDead);
    }

    private void EnterEmptyMeadow()
    {
        _game.Enter("Meadow", GameType.Survival, MapType.Flat);
        Pasture.All<Mob>().ForEach(static mob => mob.Dispose());
    }

    private Mob Put(MobTemplate kind, float x, float z) => MobGenerator.ForceSpawnMob(kind, _game.Player.Position + new Vector3(x, 0.1f, z));

    /// <summary>
    /// Aims afresh before each tap, because the mob may have moved, and lets 62 steps pass after
    /// it. The condition is checked first, so a mob that already meets it isn't tapped. After 20
    /// taps without success the test fails instead of running on for ever.
    /// </summary>
    private void TapUntil(Mob mob, Func<bool> isDone)
    {
        for (int taps = 0; !isDone(); taps++)
        {
            Assert.True(taps < 20, $"taps do nothing to the {mob.Id}");
            _game.Player.Look(Rotations.Look(mob.BoundingBox.Center - _game.Player.Camera!.SceneObject.Position));
            _game.Tap();
            _game.Step(62);
        }
    }
}
