using System.Text;

namespace Engine;

/// <summary>
/// The keyboard and the mouse. The window feeds it, or a test does: the next frame sees what was fed.
/// What a press on the screen means is reported by <see cref="Fingers"/>.
/// </summary>
public static class Input
{
    private const int KeyCount = (int)Key.KeypadEqual + 1;
    private static readonly bool[] Down = new bool[KeyCount];
    private static readonly bool[] Pressed = new bool[KeyCount];
    private static readonly bool[] Repeated = new bool[KeyCount];
    private static readonly bool[] ButtonDown = new bool[2];
    private static readonly bool[] ButtonPressed = new bool[2];
    private static readonly StringBuilder Text = new();
    private static string _typed = "";
    private static Vector2 _pad;
    private static string _clipboard = "";

    /// <summary>How often a button of the mouse was clicked in a row.</summary>
    public static Clicks Clicks { get; private set; } = new();

    /// <summary>Notches that the wheel turned since the last frame, away from the player counting up.</summary>
    public static float Wheel { get; private set; }

    /// <summary>Where the pointer was when the wheel turned: a slow frame may have seen it go on since.</summary>
    public static Vector2 WheelPosition { get; private set; }

    /// <summary>Where the pointer is, in pixels from the bottom left.</summary>
    public static Vector2 PointerPosition { get; private set; }

    /// <summary>
    /// While true the pointer is hidden and held in the window; its movement turns the view as finger
    /// <see cref="Fingers.Look"/>, it points at the centre of the screen, and its buttons play no fingers by themselves.
    /// </summary>
    public static bool IsPointerCaptured { get; set; }

    /// <summary>While true the click that brings the window to the front does nothing else. In a menu it is a click like others.</summary>
    public static bool SparesFirstClick { get; set; }

    /// <summary>While true the keys write text, and the axes rest.</summary>
    public static bool IsTextFocused { get; set; }

    /// <summary>The characters that were typed since the last frame.</summary>
    public static string TypedText
    {
        get
        {
            if (_typed.Length != Text.Length)
                _typed = Text.ToString();
            return _typed;
        }
    }

    /// <summary>The text that the system's other programs can paste.</summary>
    public static string Clipboard
    {
        get => ClipboardReader?.Invoke() ?? _clipboard;
        set
        {
            _clipboard = value;
            ClipboardWriter?.Invoke(value);
        }
    }

    internal static Func<Key, string>? KeyNamer { get; set; }

    internal static Func<string>? ClipboardReader { get; set; }

    internal static Action<string>? ClipboardWriter { get; set; }

    /// <summary>The letters that are pressed now mean copy, paste and the like. A Mac has a key of its own for that.</summary>
    public static bool IsShortcut =>
        IsDown(Key.LeftControl) || IsDown(Key.RightControl)
        || (OperatingSystem.IsMacOS() && (IsDown(Key.LeftSuper) || IsDown(Key.RightSuper)));

    public static bool IsShiftDown => IsDown(Key.LeftShift) || IsDown(Key.RightShift);

    /// <summary>What stands on a key of the player's keyboard. The game's keys go by their place, where others have other letters.</summary>
    public static string GetName(Key key) => KeyNamer?.Invoke(key) ?? key.ToString();

    public static bool IsDown(Key key) => Down[(int)key];

    public static bool IsDown(MouseButton button) => ButtonDown[(int)button];

    /// <summary>True in the frame in which the key went down.</summary>
    public static bool WentDown(Key key) => Pressed[(int)key];

    public static bool WentDown(MouseButton button) => ButtonPressed[(int)button];

    /// <summary>True in the frame in which the key went down, and again and again while it is held, as when text is deleted.</summary>
    public static bool WasRepeated(Key key) => Pressed[(int)key] || Repeated[(int)key];

    /// <summary>"Horizontal" or "Vertical", from -1 to 1: the keys W, A, S, D and the arrows, else the on-screen pad.</summary>
    public static float GetAxis(string name)
    {
        if (IsTextFocused)
            return 0f;
        return name switch
        {
            "Horizontal" => GetAxis(Key.A, Key.Left, Key.D, Key.Right, _pad.X),
            "Vertical" => GetAxis(Key.S, Key.Down, Key.W, Key.Up, _pad.Y),
            _ => throw new ArgumentException($"There is no axis {name}."),
        };
    }

    /// <summary>What the axes say while no key is held.</summary>
    public static void SetPad(Vector2 position) => _pad = position;

    public static void Press(Key key)
    {
        Down[(int)key] = true;
        Pressed[(int)key] = true;
    }

    public static void Press(MouseButton button)
    {
        ButtonDown[(int)button] = ButtonPressed[(int)button] = true;
        Clicks.Press(button);
    }

    public static void Release(Key key) => Down[(int)key] = false;

    public static void Release(MouseButton button)
    {
        ButtonDown[(int)button] = false;
        Clicks.Release();
    }

    /// <summary>The keyboard repeats a key that is held.</summary>
    public static void Repeat(Key key) => Repeated[(int)key] = true;

    public static void Type(string text) => Text.Append(text);

    public static void TurnWheel(float notches)
    {
        Wheel += notches;
        WheelPosition = PointerPosition;
    }

    public static void MovePointer(Vector2 position) => PointerPosition = position;

    /// <summary>Forgets what lasts for one frame only.</summary>
    internal static void EndFrame()
    {
        Array.Clear(Pressed);
        Array.Clear(Repeated);
        Array.Clear(ButtonPressed);
        Text.Clear();
        _typed = "";
        Wheel = 0f;
    }

    internal static void Reset()
    {
        EndFrame();
        Array.Clear(Down);
        Array.Clear(ButtonDown);
        _pad = PointerPosition = Vector2.Zero;
        IsPointerCaptured = SparesFirstClick = IsTextFocused = false;
        _clipboard = "";
        Clicks = new Clicks();
    }

    private static float GetAxis(Key less, Key lessToo, Key more, Key moreToo, float pad)
    {
        bool isLess = IsDown(less) || IsDown(lessToo);
        bool isMore = IsDown(more) || IsDown(moreToo);
        if (!isLess && !isMore)
            return pad;
        return (isMore ? 1f : 0f) - (isLess ? 1f : 0f);
    }
}
