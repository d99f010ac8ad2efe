using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Gameplay;

/// <summary>
/// The left button of the mouse digs, eats and hits. A press acts at once, on what is under the cross in its own moment. Held, it goes
/// on, and it ends that of the other button.
/// </summary>
internal sealed class LeftButton(Game game)
{
    /// <summary>A shorter press is a click. It does one thing, there where it began: the second waits until the button is surely held.</summary>
    private const float LongestClick = 0.3f;

    /// <summary>
    /// A click in survival counts as held for this long, which is enough for grass, crops and torches, but not for the bed behind a
    /// monster that a sword missed.
    /// </summary>
    private const float ShortestDig = 0.145f;

    /// <summary>Plants are cut in passing, but whoever mines or cuts a row looks at a torch for no longer, and doesn't mean it.</summary>
    private const float LongestGlance = 0.5f;

    /// <summary>Shorter than a step, so that a row that is cut while walking has no holes.</summary>
    private const double Pause = 0.2;

    private readonly DugSurface _surface = new(game);
    private double? _pressedAt;
    private bool _beganOnBlock;
    private double? _restsUntil;
    private Ray _ray;
    private Aim _aim;
    private double _since;
    private float? _digTime;

    /// <summary>Whoever comes into the way isn't hit.</summary>
    public bool IsDigging => _pressedAt != null && !UserInput.IsEating;

    /// <summary>The frame nearest to a moment counts as that moment.</summary>
    private static double Now => Time.Now + Time.Delta / 2f;

    /// <summary>A click is enough for what is being dug: for plants, and for everything in a creative world of one's own.</summary>
    private bool IsClickEnough => _digTime <= (Globals.IsSurvival ? ShortestDig : LongestClick);

    private Block? Aimed => _aim.Cell is { } cell ? game.Map.GetBlock(cell) : null;

    private ItemStack? Held => game.Player.Inventory.CurrentItem;

    private PlayerInput UserInput => game.UserInput;

    private Ray Cross => UserInput.RayThrough(PlayerInput.ScreenCenter);

    public static bool MayBeClick(double? pressedAt) => Now < pressedAt + LongestClick;

    public void Step()
    {
        bool canAct = Input.IsPointerCaptured && !UserInput.CantAction(PlayerInput.ScreenCenter);
        if (canAct && Input.WentDown(MouseButton.Left))
            Press(Cross);
        else if (_pressedAt != null && !(canAct && Input.IsDown(MouseButton.Left)))
            End(canAct);
        else if (_pressedAt != null)
            Hold(Cross);
    }

    /// <summary>The button does nothing more until it is pressed again.</summary>
    public void End(bool canAct = true)
    {
        if (_pressedAt == null)
            return;
        bool isClick = MayBeClick(_pressedAt);
        _pressedAt = null;
        if (canAct && !_surface.IsBegun && IsClickEnough)
            Dig();
        else if (canAct && isClick && UserInput.IsEating && (FindTarget(_ray) ?? FindTarget(Cross)) is { } ray)
            UserInput.DoBuild(ray, TapKind.Hit);
        _digTime = null;
        UserInput.DoDigStop(null);
    }

    private void Press(Ray ray)
    {
        game.RightButton.End();
        _surface.Forget();
        UserInput.HasEaten = false;
        Entity? creature = game.HandActions.FindCreatureInFront(ray);
        // Whoever holds a meal eats, though a cow looks on or a zombie comes. Only a click meets it.
        bool isFree = creature == null || PlayerInput.IsMealInHand;
        // A click at the dying is one blow too many, but whoever goes on holding digs.
        _pressedAt = isFree || !creature!.CanBeCollidedWith ? Time.Now : null;
        _restsUntil = Time.Now + LongestClick;
        if (isFree)
            Begin(ray);
        else
            UserInput.DoBuild(ray, TapKind.Hit);
        _beganOnBlock = isFree && _aim.Cell != null;
    }

    private void Begin(Ray ray)
    {
        bool wasClickEnough = IsClickEnough;
        if (Held != _aim.Tool)
            UserInput.HasEaten = false;
        (_ray, _aim, _restsUntil) = (ray, TakeAim(ray), null);
        _digTime = UserInput.DoDigStart(ray);
        if (_digTime < LongestGlance && Aimed is TorchBlock && Time.Now > _pressedAt)
            _digTime = LongestGlance;
        // Whoever moves along a wall never looks at one block for long.
        if (!wasClickEnough || !IsClickEnough)
            _since = Time.Now;
    }

    private void Hold(Ray ray)
    {
        bool hasNext = !Globals.IsSurvival && _surface.HasNext(ray);
        // What a click is enough for is done where it began. But in a creative world only the first block is, and then the cross counts.
        bool staysThere = IsClickEnough && (Globals.IsSurvival || (_beganOnBlock && !_surface.IsBegun));
        if (_restsUntil != null)
        {
            if (Now < _restsUntil && !hasNext)
                return;
            Begin(ray);
        }
        else if (!staysThere && TakeAim(ray) != _aim)
        {
            UserInput.DoDigStop(ray);
            Begin(ray);
        }
        bool isDue = (hasNext && IsClickEnough) || (Now >= _since + _digTime && !_surface.IsPassingHole);
        if (isDue && !(MayBeClick(_pressedAt) && _surface.IsBegun))
            Dig();
    }

    private void Dig()
    {
        // Whoever clears grass while walking is at the next tuft soon.
        _restsUntil = (_digTime <= ShortestDig && Aimed is { IsFlimsy: true } ? _since : Time.Now) + Pause;
        _surface.Dig(_ray);
        _digTime = null;
        // What a meal leaves in the hand is no other thing.
        _aim = _aim with { Tool = Held };
    }

    /// <summary>A spider leaps out of the line in which a click began, and the cross follows it.</summary>
    private Ray? FindTarget(Ray ray) => game.HandActions.FindCreatureInFront(ray) == null ? null : ray;

    /// <summary>Who eats may look around, but a ripe plant goes first.</summary>
    private Aim TakeAim(Ray ray) => new(
        RayBoxCollision.Raycast(game.Map, true, ray) is var cell && UserInput.IsEating && !UserInput.IsHarvest(cell) ? _aim.Cell : cell, Held);

    /// <summary>A dig begins anew when its block or its tool changes.</summary>
    private readonly record struct Aim(Vector3i? Cell, ItemStack? Tool);
}
