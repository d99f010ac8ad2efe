using Tessaly.Creatures;
using Tessaly.Foundation;

namespace Tessaly.Gameplay;

/// <summary>
/// The left button of the mouse digs, eats and hits. A press acts at once, on what is under the cross in its own moment. Held, it goes
/// on, and it ends that of the other button.
/// </summary>
internal sealed class LeftButton(Game game)
{
    /// <summary>While a picture stands, nobody sees that the work is done. So no more of it counts as a pause.</summary>
    private const float LongestPicture = 0.15f;

    private ILeftPress? _press;

    /// <summary>Whoever comes into the way isn't hit.</summary>
    public bool IsDigging => _press != null && !game.UserInput.IsEating;

    private Ray Cross => game.UserInput.RayThrough(PlayerInput.ScreenCenter);

    /// <summary>The frame nearest to a moment counts as that moment.</summary>
    public static double Now => Time.Now + MathF.Min(Time.Delta, LongestPicture) / 2f;

    /// <summary>How much later a pause ends because the last picture stood for so long.</summary>
    public static float Standstill => MathF.Max(0f, Time.Delta - LongestPicture);

    public static bool MayBeClick(double pressedAt, bool isSlow = false) => Now < pressedAt + (isSlow ? Clicks.LongestSlow : Clicks.Longest);

    public void Step()
    {
        bool canAct = Input.IsPointerCaptured && !game.UserInput.CantAction(PlayerInput.ScreenCenter);
        if (canAct && Input.WentDown(MouseButton.Left))
            Press(Cross);
        else if (!canAct || !Input.IsDown(MouseButton.Left))
            End(canAct);
        else
            _press?.Hold(Cross);
    }

    /// <summary>The button does nothing more until it is pressed again.</summary>
    public void End(bool canAct = true)
    {
        if (_press == null)
            return;
        if (canAct)
            _press.Release(Cross);
        _press = null;
        game.UserInput.DoDigStop(null);
    }

    private void Press(Ray ray)
    {
        game.RightButton.End();
        game.UserInput.HasEaten = false;
        _press = null;
        Entity? creature = game.HandActions.FindCreatureInFront(ray);
        // Whoever holds a meal eats, though a cow looks on or a zombie comes. Only a click meets it.
        bool isFree = creature == null || PlayerInput.IsMealInHand;
        if (!isFree)
            game.UserInput.DoBuild(ray, TapKind.Hit);
        // A click at the dying is one blow too many, but whoever goes on holding digs.
        if (!isFree && creature!.CanBeCollidedWith)
            return;
        double startsAt = isFree ? Time.Now : Time.Now + Clicks.Longest;
        _press = Globals.DigTime <= Clicks.Longest ? new DigSweep(game, startsAt) : new TimedDig(game, startsAt);
        _press.Hold(ray);
    }
}
