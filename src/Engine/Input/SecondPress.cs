using Engine.Widgets;

namespace Engine;

/// <summary>
/// Knows the second of two quick presses. It is meant for what the first one saw. Where that has given way to something else, it does
/// nothing: nobody can have read the new page, or wants to dig behind the window that was closed. The time between them begins when the
/// first one ends, since slow hands press long.
/// </summary>
internal sealed class SecondPress
{
    /// <summary>A quick double click is over after this time. Who goes on clicking "Next" or "Back" knows what comes.</summary>
    private const float DoubleClick = 0.17f;

    /// <summary>Nobody reads a page faster, and slow double clicks are over too.</summary>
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
    private bool _wasHasty;
    private float _sincePress;
    private float _sinceTarget;

    /// <summary>What the last press was meant for, and the name of its button.</summary>
    private int _target;
    private string? _name;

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
        if (press.Kind is InputKind.LeftUp or InputKind.RightUp || (press.Kind == InputKind.KeyUp && press.Key == _lastPress.Key))
            (_sincePress, _sinceTarget) = (0f, _wasHasty ? _sinceTarget : 0f);
        bool isKey = press.Kind == InputKind.KeyDown;
        // A key that opens a window in the middle of a fight doesn't end the fight's clicks.
        if (isKey ? Input.IsPointerCaptured : press.Kind is not (InputKind.LeftDown or InputKind.RightDown))
            return false;
        TouchBox? button = FindButton(press);
        Vector2 place = Input.IsPointerCaptured ? Screen.Size / 2f : press.Position;
        bool isPage = button is { IsAnswer: false } && _name != null;
        // Escape leads back through any number of windows, and waits only before a question.
        bool isHasty = GetTarget(_lastPress) != _target && (press.Key != Key.Escape || button != null)
            && (press.Kind, press.Key) == (_lastPress.Kind, _lastPress.Key)
            // In the world there is nothing to read, and whoever goes on clicking is in a fight.
            && _sinceTarget < (Input.IsPointerCaptured ? Reading : LongestHaste)
            && _sincePress < (isPage && button!.SceneObject.Name == _name ? DoubleClick : Reading)
            && (Input.IsPointerCaptured || Vector2.Distance(place, _lastPress.Position) < Slip);
        (_lastPress, _wasHasty, _sincePress) = (press with { Position = place }, isHasty, 0f);
        _lostClick = isHasty && !isKey ? press : null;
        // A third click is no double click any more; only a question still waits.
        if (!isHasty || isPage)
            (_target, _name, _sinceTarget) = (GetTarget(press), button?.SceneObject.Name, 0f);
        return isHasty;
    }

    private static TouchBox? FindButton(InputEvent press) =>
        press.Kind != InputKind.KeyDown ? Pointer.FindButton(press.Position)
        : press.Key is Key.Enter or Key.KeypadEnter or Key.Escape ? Pointer.Answer : null;

    private static int GetTarget(InputEvent press) => Input.IsPointerCaptured ? World : FindButton(press)?.Id ?? 0;
}
