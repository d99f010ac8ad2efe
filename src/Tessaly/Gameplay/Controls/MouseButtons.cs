using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Gameplay;

/// <summary>
/// Plays the fingers on the world with the two buttons of the mouse. Under the cross the left one digs, eats and hits. The right
/// one builds and uses, also where the pointer is free.
/// </summary>
internal sealed class MouseButtons(Game game)
{
    /// <summary>A finger has to show that it is no tap before it may dig; a button needn't.</summary>
    private const float HeadStart = PlayerInput.DigTimeDelay + 0.001f;

    /// <summary>A click counts as held for this long, which is enough for a block in a creative world.</summary>
    private const float ShortestDig = 0.35f;

    private const double PauseBetweenDigs = 0.2;

    private Aim? _dig;
    private Ray _pressRay;
    private double _pressedAt;
    private double? _dugAt;
    private bool _hasDug;
    private double? _usedAt;
    private byte? _usedItem;
    private Vector3i? _lastEdit;

    /// <summary>What the tap means that the fingers report in this frame.</summary>
    public TapKind Tap { get; private set; }

    private static Vector2 Cross => Screen.Size / 2f;

    /// <summary>
    /// A step is shorter than a quarter of a second, and a row that is laid while walking must have no holes. But as long as the
    /// cross is on the block that was laid last, the next one would stick out of the row; only a bridge goes on from there.
    /// </summary>
    private double PauseBetweenUses =>
        game.Player.Model.ItemGo!.IsWalk
            && (game.Player.IsSneaking || RayBoxCollision.Raycast(game.Map, true, RayThroughCross) != _lastEdit) ? 0.2 : 0.25;

    private ItemStack? Held => game.Player.Inventory.CurrentItem;

    private Ray RayThroughCross => game.UserInput.PlayerCamera.ScreenPointToRay(Cross);

    public void Subscribe()
    {
        game.UserInput.Dig += _ =>
        {
            _dugAt = Time.Now;
            _hasDug = true;
        };
        game.Map.SetBlockEvent += (cell, _, _, _, _) => _lastEdit = cell;
    }

    public void Step()
    {
        Tap = TapKind.Anything;
        StepLeft();
        StepRight();
    }

    /// <summary>The right button does nothing more until it is pressed again.</summary>
    public void StopRepeating() => _usedAt = null;

    private void StepLeft()
    {
        bool canAct = Input.IsPointerCaptured && !game.UserInput.CantAction(Cross);
        if (_dig != null && !(canAct && Input.IsDown(MouseButton.Left)))
        {
            _dig = null;
            // Where a click is enough for a block, it means the one on which it began, though the view has turned on since.
            if (canAct && !_hasDug && Globals.DigTime < ShortestDig && Time.Now < _pressedAt + ShortestDig)
            {
                game.HandActions.DigAt(_pressRay);
                _hasDug = true;
            }
            Fingers.Lift(Fingers.Main, _hasDug ? null : HeadStart + ShortestDig);
        }
        else if (_dig != null)
        {
            if (_dugAt is { } dugAt ? Time.Now >= dugAt + PauseBetweenDigs : TakeAim() != _dig)
                BeginDig();
        }
        else if (canAct && Input.WentDown(MouseButton.Left))
        {
            _hasDug = false;
            (_pressRay, _pressedAt) = (RayThroughCross, Time.Now);
            if (game.HandActions.FindCreatureInFront(_pressRay) != null)
                TapAt(Fingers.Main, Cross, TapKind.Hit);
            else
                BeginDig();
        }
    }

    private void BeginDig()
    {
        _dig = TakeAim();
        _dugAt = null;
        Fingers.Hold(Fingers.Main, Cross, HeadStart);
    }

    /// <summary>Who eats may look around.</summary>
    private Aim TakeAim() =>
        new(game.UserInput.IsEating ? _dig?.Cell : RayBoxCollision.Raycast(game.Map, true, RayThroughCross), Held);

    private void StepRight()
    {
        // A bucket that has just been filled is not to be emptied by the same press.
        if (_usedAt != null && (!Input.IsDown(MouseButton.Right) || !game.UserInput.Enabled || Held?.ItemId != _usedItem))
            StopRepeating();
        if (Input.WentDown(MouseButton.Right) && game.UserInput.Enabled)
            Use(TapKind.Use);
        else if (_usedAt is { } usedAt && Time.Now + Time.Delta / 2f >= usedAt + PauseBetweenUses)
            Use(TapKind.UseAgain);
    }

    private void Use(TapKind kind)
    {
        _usedAt = Time.Now;
        _usedItem = Held?.ItemId;
        // One tap a frame, so that each is known for what it is. A blow goes first.
        if (Tap == TapKind.Anything)
            TapAt(Fingers.Second, Input.IsPointerCaptured ? Cross : Input.PointerPosition, kind);
    }

    private void TapAt(int finger, Vector2 position, TapKind kind)
    {
        Tap = kind;
        Fingers.TapAt(finger, position);
    }

    /// <summary>A dig begins anew when its block or its tool changes.</summary>
    private readonly record struct Aim(Vector3i? Cell, ItemStack? Tool);
}
