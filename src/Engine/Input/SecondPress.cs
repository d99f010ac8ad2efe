using Engine.Widgets;

namespace Engine;

/// <summary>
/// Knows the second of two quick presses. It is meant for what the first one saw. Where that has given way to something else, it does
/// nothing: nobody can have read the new page, or wants to dig behind the window that was closed.
/// </summary>
internal sealed class SecondPress
{
    /// <summary>Who presses "Back" again after this time means that of the page before, which was read already.</summary>
    private const float BackAgain = 0.25f;

    /// <summary>What was pressed during a longer frame is still being dealt out after it.</summary>
    private const float LongestFrame = 0.1f;

    /// <summary>How far the mouse slips between two clicks on one spot, in pixels.</summary>
    private const float Slip = 20f;

    /// <summary>What a caught mouse clicks at; 0 is a place in a menu where nothing takes clicks.</summary>
    private const int World = -1;

    private InputEvent _lastPress;
    private float _sincePress;
    private float _sinceRelease;

    /// <summary>What the last press that counted was meant for.</summary>
    private int _target;
    private bool _wasBack;
    private float _sinceTarget;

    /// <summary>A press that did nothing, until it ends or the next one comes.</summary>
    private InputEvent? _lostPress;

    /// <summary>Once a frame.</summary>
    /// <returns>The click that counts after all: who goes on holding the button in the world means to dig.</returns>
    public InputEvent? Step()
    {
        float passed = MathF.Min(Time.RealDelta, LongestFrame);
        _sincePress += passed;
        _sinceRelease += passed;
        _sinceTarget += passed;
        if (_sincePress <= Clicks.LongestSlow || !Input.SparesFirstClick || _lostPress is not { Kind: not InputKind.KeyDown } held)
            return null;
        _lostPress = null;
        return held;
    }

    /// <summary>The button of a click that did nothing is up again.</summary>
    public void Release()
    {
        _lostPress = null;
        _sinceRelease = 0f;
    }

    public bool IsHasty(InputEvent press)
    {
        if (press.Kind is InputKind.LeftUp or InputKind.RightUp || (press.Kind == InputKind.KeyUp && press.Key == _lastPress.Key))
        {
            _sinceRelease = 0f;
            if (_lostPress == null)
                _sinceTarget = 0f;
        }
        bool isKey = press.Kind == InputKind.KeyDown;
        // A key that opens a window in the middle of a fight doesn't end the fight's clicks.
        if (isKey ? Input.IsPointerCaptured : press.Kind is not (InputKind.LeftDown or InputKind.RightDown))
            return false;
        TouchBox? button = FindButton(press);
        bool isBack = button is { IsAnswer: false, SceneObject.Name: "Back" };
        Vector2 place = Input.IsPointerCaptured ? Screen.Size / 2f : press.Position;
        // Escape leads back through any number of windows, and waits only before a question.
        bool isHasty = GetTarget(_lastPress) != _target && (press.Key != Key.Escape || button != null)
            && (press.Kind, press.Key) == (_lastPress.Kind, _lastPress.Key)
            && _sinceRelease < Clicks.LongestPause && (!isBack || !_wasBack || _sincePress < BackAgain)
            // In the world there is nothing to read, and whoever goes on clicking is in a fight.
            && _sinceTarget < (Input.IsPointerCaptured ? Clicks.LongestPause : Clicks.LongestHaste)
            && (Input.IsPointerCaptured || Vector2.Distance(place, _lastPress.Position) < Slip);
        (_lastPress, _sincePress) = (press with { Position = place }, 0f);
        _lostPress = isHasty ? press : null;
        if (!isHasty)
            (_target, _wasBack) = (GetTarget(press), isBack);
        return isHasty;
    }

    private static TouchBox? FindButton(InputEvent press) =>
        press.Kind != InputKind.KeyDown ? Pointer.FindButton(press.Position)
        : press.Key is Key.Enter or Key.KeypadEnter or Key.Escape ? Pointer.Answer : null;

    private static int GetTarget(InputEvent press) => Input.IsPointerCaptured ? World : FindButton(press)?.Id ?? 0;
}
