using Engine.Widgets;

namespace Engine;

/// <summary>
/// Knows the second of two quick presses. It is meant for what the first one saw. Where that has given way to something else, it does
/// nothing: nobody can have read the new page, or wants to dig behind the window that was closed.
/// </summary>
internal sealed class SecondPress
{
    /// <summary>A quick double click is over after this time, and who goes on clicking has seen what came.</summary>
    private const float DoubleClick = 0.25f;

    /// <summary>Slow hands press long too: within a double click they pause for less than so many times as long.</summary>
    private const float PauseToPress = 2.5f;

    /// <summary>Nobody reads a question faster.</summary>
    private const float Reading = 0.42f;

    /// <summary>Whoever still goes on pressing then means what is there now.</summary>
    private const float LongestHaste = 1f;

    /// <summary>What was pressed during a longer frame is still being dealt out after it.</summary>
    private const float LongestFrame = 0.1f;

    /// <summary>How far the mouse slips between two clicks on one spot, in pixels.</summary>
    private const float Slip = 20f;

    /// <summary>What a caught mouse clicks at; 0 is a place in a menu where nothing takes clicks.</summary>
    private const int World = -1;

    private InputEvent _lastPress;
    private float _sincePress;

    /// <summary>How long the last press took.</summary>
    private float _held;
    private float _sinceTarget;

    /// <summary>What the last press was meant for.</summary>
    private int _target;

    /// <summary>A click that did nothing, while its button is still down.</summary>
    private InputEvent? _lostClick;

    /// <summary>Once a frame.</summary>
    /// <returns>The click that counts after all: who goes on holding the button in the world means to dig.</returns>
    public InputEvent? Step()
    {
        _sincePress += MathF.Min(Time.RealDelta, LongestFrame);
        _sinceTarget += MathF.Min(Time.RealDelta, LongestFrame);
        if (_sincePress <= Reading || !Input.SparesFirstClick)
            return null;
        InputEvent? held = _lostClick;
        _lostClick = null;
        return held;
    }

    /// <summary>The button of a click that did nothing is up again.</summary>
    public void Release() => _lostClick = null;

    public bool IsHasty(InputEvent press)
    {
        // The mouse's own clock says how long the press was: a slow frame must not turn a quick hand into a slow one.
        if (press.Kind is InputKind.LeftUp or InputKind.RightUp)
            _held = MathF.Min(_sincePress, (float)(press.Time - _lastPress.Time));
        else if (press.Kind == InputKind.KeyUp && press.Key == _lastPress.Key)
            _held = _sincePress;
        bool isKey = press.Kind == InputKind.KeyDown;
        // A key that opens a window in the middle of a fight doesn't end the fight's clicks.
        if (isKey ? Input.IsPointerCaptured : press.Kind is not (InputKind.LeftDown or InputKind.RightDown))
            return false;
        TouchBox? button = FindButton(press);
        Vector2 place = Input.IsPointerCaptured ? Screen.Size / 2f : press.Position;
        float pause = button is { IsAnswer: false } && _target > 0 ? MathF.Min(PauseToPress * _held, Reading) : Reading;
        // Escape leads back through any number of windows, and waits only before a question.
        bool isHasty = GetTarget(_lastPress) != _target && (press.Key != Key.Escape || button != null)
            && (press.Kind, press.Key) == (_lastPress.Kind, _lastPress.Key)
            // In the world there is nothing to read, and whoever goes on clicking is in a fight.
            && _sinceTarget < _held + (Input.IsPointerCaptured ? Reading : LongestHaste)
            && _sincePress < MathF.Max(_held + pause, DoubleClick)
            && (Input.IsPointerCaptured || Vector2.Distance(place, _lastPress.Position) < Slip);
        (_lastPress, _sincePress, _held) = (press with { Position = place }, 0f, 0f);
        _lostClick = isHasty && !isKey ? press : null;
        if (!isHasty)
            (_target, _sinceTarget) = (GetTarget(press), 0f);
        return isHasty;
    }

    private static TouchBox? FindButton(InputEvent press) =>
        press.Kind != InputKind.KeyDown ? Pointer.FindButton(press.Position)
        : press.Key is Key.Enter or Key.KeypadEnter or Key.Escape ? Pointer.Answer : null;

    private static int GetTarget(InputEvent press) => Input.IsPointerCaptured ? World : FindButton(press)?.Id ?? 0;
}
