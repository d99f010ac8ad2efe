using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.Texts;
using Tessaly.World;

namespace Tessaly.Gameplay;

/// <summary>The night in a bed.</summary>
internal sealed class Sleeping(Game game)
{
    /// <summary>How far the feet lie below the bed, so that the eyes are between the mattress and whatever is right above it.</summary>
    private const float Depth = 1.3f;

    private static readonly Color WarningColor = new(1f, 0.92156863f, 0.015686275f);

    public bool IsAsleep { get; private set; }

    private HUD Hud => game.Hud;

    private Player Player => game.Player;

    /// <summary>Lies down in a bed, when it is night and nobody lurks.</summary>
    public void Sleep(Vector3i bed, byte data)
    {
        if (!Player.CanSleep)
        {
            Hud.SystemMessagesWnd.Add(
                Player.IsEnemyNearby ? LangResources.Messages.YouCantSleepMonstersNearby : LangResources.Messages.YouCanOnlySleepAtNight,
                WarningColor);
            return;
        }
        game.StartRoutine(SleepThroughNight(bed, data));
    }

    /// <summary>
    /// Puts a sleeper back on its feet. Its body lies in the floor beneath the bed, which is no place to be saved or resurrected in.
    /// </summary>
    public void GetUp()
    {
        if (Player.BeforeBed is not var (position, look))
            return;
        Player.BeforeBed = null;
        Player.IsGravity = true;
        Player.SetPosition(position);
        Player.Rotation = look;
        game.InputSwitch.TakeUpLook();
    }

    private IEnumerator<Wait?> SleepThroughNight(Vector3i bed, byte data)
    {
        IsAsleep = true;
        Player.BeforeBed = (Player.Position, Player.Rotation);
        Player.Motion = Vector3.Zero;
        Player.SetPosition(Vector3i.Map2ScenePosition(bed) - Depth * Vector3.UnitY);
        Player.SpawnBedPosition = bed;
        Player.Look(Rotations.Look(-Vector3i.Map2ScenePosition(BedBlock.GetDirectionV3i(data))));
        game.InputSwitch.Apply();
        Player.IsGravity = false;
        Hud.Fading(fadeOut: true, 1.5f);
        bool isDisturbed = NightVisit.NeedToWakeUp(game.Map, Player);
        yield return Wait.Seconds(1.5);
        if (!isDisturbed)
            SkipNight();
        yield return Wait.Seconds(0.5);
        IsAsleep = false;
        GetUp();
        if (!game.Departure.IsLeaving)
            Hud.Fading(fadeOut: false, 0.5f);
    }

    /// <summary>No time passes for the monsters either, and all of the evening would still stand at the door.</summary>
    private void SkipNight()
    {
        TimeController.Instance!.SkipNight();
        foreach (EntityMob monster in game.Map.GetEntities<EntityMob>())
            monster.Vanish();
    }
}
