using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Hands the window's keys, characters and mouse on to the engine, once a frame.</summary>
internal sealed class InputReader
{
    private static readonly (KeyboardKey Native, Key Key)[] Keys = MapKeys();
    private readonly MouseFingers _mouse = new();
    private bool _isCaptured;

    /// <summary>The window system reports a false jump after the start, and when the pointer is let go or held.</summary>
    private int _skippedMovements = 2;

    public InputReader()
    {
        Input.ClipboardReader = static () => Raylib.GetClipboardText_();
        Input.ClipboardWriter = static text => Raylib.SetClipboardText(text);
    }

    public void Read()
    {
        ReadKeys();
        for (int character = Raylib.GetCharPressed(); character != 0; character = Raylib.GetCharPressed())
            Input.Type(char.ConvertFromUtf32(character));
        Input.TurnWheel(Raylib.GetMouseWheelMove());
        ReadMouse();
    }

    private static void ReadKeys()
    {
        // Keys that came up within the same frame show only in this queue.
        for (int pressed = Raylib.GetKeyPressed(); pressed != 0; pressed = Raylib.GetKeyPressed())
            foreach ((KeyboardKey native, Key key) in Keys)
                if ((int)native == pressed)
                    Input.Press(key);
        foreach ((KeyboardKey native, Key key) in Keys)
        {
            bool isDown = Raylib.IsKeyDown(native);
            if (isDown && !Input.IsDown(key))
                Input.Press(key);
            else if (!isDown && Input.IsDown(key))
                Input.Release(key);
            if (isDown && Raylib.IsKeyPressedRepeat(native))
                Input.Repeat(key);
        }
    }

    private void ReadMouse()
    {
        bool wantsCapture = Input.IsPointerCaptured && Raylib.IsWindowFocused();
        if (wantsCapture != _isCaptured)
        {
            _isCaptured = wantsCapture;
            _skippedMovements = 2;
            if (wantsCapture)
                Raylib.DisableCursor();
            else
                Raylib.EnableCursor();
        }
        Vector2 position = Raylib.GetMousePosition();
        Vector2 movement = Raylib.GetMouseDelta();
        bool isAway = Input.IsPointerCaptured && !_isCaptured;
        if (_skippedMovements > 0 || isAway)
        {
            _skippedMovements = Math.Max(0, _skippedMovements - 1);
            movement = Vector2.Zero;
        }
        _mouse.Step(
            new Vector2(position.X, Screen.Height - position.Y),
            new Vector2(movement.X, -movement.Y),
            Raylib.IsMouseButtonDown(MouseButton.Left),
            Raylib.IsMouseButtonPressed(MouseButton.Right));
    }

    private static (KeyboardKey Native, Key Key)[] MapKeys()
    {
        var odd = new Dictionary<Key, KeyboardKey>
        {
            [Key.Digit0] = KeyboardKey.Zero, [Key.Digit1] = KeyboardKey.One, [Key.Digit2] = KeyboardKey.Two,
            [Key.Digit3] = KeyboardKey.Three, [Key.Digit4] = KeyboardKey.Four, [Key.Digit5] = KeyboardKey.Five,
            [Key.Digit6] = KeyboardKey.Six, [Key.Digit7] = KeyboardKey.Seven, [Key.Digit8] = KeyboardKey.Eight,
            [Key.Digit9] = KeyboardKey.Nine, [Key.Menu] = KeyboardKey.KeyboardMenu, [Key.KeypadPeriod] = KeyboardKey.KpDecimal,
            [Key.KeypadMinus] = KeyboardKey.KpSubtract, [Key.KeypadPlus] = KeyboardKey.KpAdd,
        };
        return Enum.GetValues<Key>()
            .Where(static key => key != Key.None)
            .Select(key => (odd.TryGetValue(key, out KeyboardKey native) ? native : Enum.Parse<KeyboardKey>(key.ToString().Replace("Keypad", "Kp")), key))
            .ToArray();
    }
}
