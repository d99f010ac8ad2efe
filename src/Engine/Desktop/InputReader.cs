using SDL;

namespace Engine.Desktop;

/// <summary>Turns the window's events of keyboard and mouse into those of the engine.</summary>
internal sealed class InputReader(NativeWindow window, InputQueue queue)
{
    /// <summary>As <see cref="Input.IsShortcut"/> has them.</summary>
    private static readonly SDL_Keymod ShortcutKeys =
        OperatingSystem.IsMacOS() ? SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI : SDL_Keymod.SDL_KMOD_CTRL;

    /// <summary>Two fingers on a touchpad scroll a list as far as in other programs. They count as ten notches on a centimetre.</summary>
    private const float FingerShare = 0.15f;

    /// <summary>What each held key went down as; it comes up as the same.</summary>
    private readonly Dictionary<SDL_Scancode, Key> _held = [];

    private readonly ButtonReader _buttons = new(window, queue);
    private readonly MotionReader _motion = new(window);

    public void Read(in SDL_Event happened)
    {
        switch (happened.Type)
        {
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                ReadKeyDown(happened.key);
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP when _held.Remove(happened.key.scancode, out Key key):
                queue.Add(new InputEvent(InputKind.KeyUp) { Key = key });
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                queue.Add(new InputEvent(InputKind.Text) { Text = happened.text.GetText() ?? "" });
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                queue.Add(new InputEvent(InputKind.Wheel) { Notches = GetNotches(happened.wheel, OperatingSystem.IsMacOS()) });
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                queue.Add(new InputEvent(InputKind.Move)
                {
                    Position = window.ToPixels(happened.motion.x, happened.motion.y),
                    Movement = _motion.GetMovement(happened.motion),
                });
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                _buttons.Read(happened.button);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                _buttons.TakeFocus();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                _buttons.LoseFocus();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE:
                // Under X11 a caught pointer gets out of a window that has become smaller, and would click beside it. It is caught anew.
                window.HoldsPointer = false;
                break;
        }
    }

    /// <summary>Once a frame, after its events.</summary>
    public void EndFrame() => _buttons.FindPresses();

    /// <summary>
    /// A wheel turns by whole 120ths of a notch, and fingers by any part of it. On a Mac it's the other way round: fingers turn by
    /// whole tenths, and a slow notch is 0.1000061, a quick one any number. Shift turns the wheel sideways there.
    /// </summary>
    internal static float GetNotches(SDL_MouseWheelEvent wheel, bool isMac)
    {
        float turn = isMac && wheel.y == 0f && Input.IsShiftDown ? -wheel.x : wheel.y;
        double steps = turn * 120d;
        bool isWhole = Math.Abs(steps - Math.Round(steps)) < 0.0002;
        if (isWhole == isMac)
            return turn * FingerShare;
        return isMac ? MathF.Sign(turn) : turn;
    }

    private void ReadKeyDown(SDL_KeyboardEvent stroke)
    {
        // A field's shortcuts go by the letter: Ctrl+A is wherever the A is.
        bool isShortcut = Input.IsTextFocused && (stroke.mod & ShortcutKeys) != 0;
        Key key = isShortcut ? KeyMap.ByLetter(stroke) : KeyMap.ByPlace(stroke.scancode);
        if (key == Key.None)
            return;
        bool isNew = _held.TryAdd(stroke.scancode, key);
        if (isNew && key == Key.F11)
            window.IsFullScreen = !window.IsFullScreen;
        queue.Add(new InputEvent(isNew ? InputKind.KeyDown : InputKind.KeyRepeat) { Key = _held[stroke.scancode] });
    }
}
