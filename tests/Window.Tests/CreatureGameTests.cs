/*
 * Plays breeding and fighting through real mouse clicks in the whole game. Both tests enter a flat
 * world, dispose of the creatures already there and put their own beside the player, so that what
 * they count and hit is known. ClickOn then aims and clicks until the creature shows the expected
 * state.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.World;

namespace Tessaly.Tests.Window;

/// <summary>Creatures in the whole game, met with the mouse.</summary>
public sealed class CreatureGameTests : PlayedTest
{
    /// <summary>
    /// The numbers by which xdotool knows the mouse buttons.
    /// </summary>
    private const int LeftButton = 1;
    private const int RightButton = 3;

    public CreatureGameTests() => SkipProfile();

    /// <summary>
    /// Read anew each time, since leaving and entering a world may bring another player object.
    /// </summary>
    private static Player Player => PlayedGame.Player;

    [ScreenFact(Xdotool.Path)]
    public void Two_fed_cows_have_a_calf_and_all_three_are_there_next_time()
    {
        using var game = new PlayedGame(Folder);
        EnterEmptyMeadow(game);
        // The wheat stays in the hand, and keeps the family near.
        ItemStack wheat = Pasture.Hold(BlockSet.Wheat, 5);
        foreach (Cow cow in new[] { Put(MobTemplates.Cow, 1f, 3f), Put(MobTemplates.Cow, -1f, 3f) })
            game.ClickOn(cow, RightButton, "a cow in love", () => cow.IsInLove || cow.GrowingAge > 0);
        // One wheat for each cow: 5 - 2 = 3. A click that missed must not use any up.
        Assert.Equal(3, wheat.StackSize);
        game.WaitFor("a calf in its skin", static () => Pasture.All<Calf>() is [{ MetaData: >= 0 }]);
        (string Kind, int Skin)[] family = Family();
        Assert.Equal(["Calf", "Cow", "Cow"], family.Select(static member => member.Kind));

        game.SaveAndLeave();
        game.Enter("Front_SURVIVAL", "Meadow");
        Assert.Equal(family, Family());
        game.Close();

        // Others may have appeared, but not so near.
        static (string, int)[] Family() =>
            [.. Pasture.All<Cow>().Where(static cow => cow.GetDistanceSqrToEntity(Player) < 8f * 8f)
                .Select(static cow => (cow.Id, cow.MetaData)).Order()];
    }

    [ScreenFact(Xdotool.Path)]
    public void At_night_a_zombie_finds_the_player_and_a_sword_kills_it()
    {
        using var game = new PlayedGame(Folder);
        EnterEmptyMeadow(game);
        TimeController.Instance!.Init(15000);
        game.WaitFor("the dark", static () => Player.Model.GetLight() < 8);
        Mob zombie = Put(MobTemplates.Zombie, 6f, 6f);
        game.WaitFor("a blow", static () => Player.Health < 20);
        // A single blow takes 3 of 20. It is read as soon as health drops, before a second one can
        // land.
        Assert.Equal(17, Player.Health);

        // On a busy computer aiming takes longer than a life lasts.
        Player.IsImmortal = true;
        ItemStack sword = Pasture.Hold(BlockSet.IRON_SWORD_ID);
        game.ClickOn(zombie, LeftButton, "the zombie's death", () => zombie.IsDead);
        Assert.True(sword.IsItemDamaged);
        game.WaitFor("the end of the corpse", () => zombie.IsDestroyed);
        game.Close();
    }

    private static void EnterEmptyMeadow(PlayedGame game)
    {
        game.Enter("Front_SURVIVAL", "Meadow", isFlat: true);
        game.WaitFor("the ground", static () => Player is { IsGrounded: true, IsAttackDisabled: false });
        // Otherwise a creature that came with the world could be counted as family or deal the
        // first blow.
        Pasture.All<Mob>().ForEach(static mob => mob.Dispose());
    }

    private static Mob Put(MobTemplate kind, float x, float z) =>
        MobGenerator.ForceSpawnMob(kind, Player.Position + new Vector3(x, 0.1f, z));
}
