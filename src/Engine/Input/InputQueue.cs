namespace Engine;

/// <summary>
/// Deals the player's events out to the frames, in their order. A frame sees a state and not a history: it could not tell two
/// presses of a key from one, nor whether a letter came before a click. So a frame gets one press, or one run of letters or of
/// wheel notches, and whatever came after that waits for the next frame.
/// </summary>
internal sealed class InputQueue
{
    private readonly Queue<InputEvent> _waiting = new();
    private readonly MouseFingers _mouse = new();
    private readonly SecondPress _second = new();
    private readonly List<Key> _released = [];
    private bool _isButtonReleased;
    private Load _load;

    /// <summary>What the frame was given last, but for movements of the mouse: they may come between a key and its letter.</summary>
    private InputKind? _last;

    /// <summary>What a frame has been given.</summary>
    private enum Load
    {
        Nothing,
        Press,
        Letters,
        Notches,
    }

    public bool IsEmpty => _waiting.Count == 0;

    public void Add(InputEvent happened) => _waiting.Enqueue(happened);

    /// <summary>Feeds <see cref="Input"/> and <see cref="Fingers"/> for the next frame.</summary>
    public void Deal()
    {
        _load = Load.Nothing;
        _last = null;
        _released.Clear();
        _isButtonReleased = false;
        _mouse.FollowCapture();
        if (_second.Step() is { } held)
            Feed(held);
        while (_waiting.TryPeek(out InputEvent next))
        {
            if (IsIdle(next))
            {
                _second.Release();
                _waiting.Dequeue();
                continue;
            }
            if (!TryTake(next))
                break;
            _waiting.Dequeue();
            if (!_second.IsHasty(next))
                Feed(next);
            if (next.Kind != InputKind.Move)
                _last = next.Kind;
        }
    }

    /// <summary>True for a click that does nothing: first for its press, and then for the release that is left of it.</summary>
    private bool IsIdle(InputEvent next) => next.Kind switch
    {
        InputKind.LeftDown or InputKind.RightDown => (next.BringsWindow && Input.SparesFirstClick) || IsOutrun(next),
        InputKind.LeftUp => !Input.IsDown(MouseButton.Left),
        InputKind.RightUp => !Input.IsDown(MouseButton.Right),
        _ => false,
    };

    /// <summary>
    /// A caught mouse can click faster than slow frames follow, and every key would wait behind its clicks. So one that still waits
    /// gives way to the next. In a menu each has a place of its own, and all count.
    /// </summary>
    private bool IsOutrun(InputEvent press) => Input.IsPointerCaptured && _waiting.Skip(1).Any(later => later.Kind == press.Kind);

    /// <summary>True for the keys that only write into the selected field; the field reads their letters, not the keys.</summary>
    private static bool Writes(Key key) =>
        Input.IsTextFocused && !Input.IsShortcut
        && key is (>= Key.A and <= Key.Digit9) or (>= Key.Apostrophe and <= Key.Grave) or Key.Space or Key.LeftShift or Key.RightShift;

    private bool TryTake(InputEvent next) => next.Kind switch
    {
        // A caught mouse that turns on after a press must not aim it anew.
        InputKind.Move => !Input.IsPointerCaptured || _last is not (InputKind.LeftDown or InputKind.RightDown),
        InputKind.Wheel => TryLoad(Load.Notches),
        // A letter stays with its key, or the key that opens a field would be written into it.
        InputKind.Text => _last is InputKind.KeyDown or InputKind.KeyRepeat || TryLoad(Load.Letters),
        InputKind.KeyDown or InputKind.KeyRepeat or InputKind.KeyUp when Writes(next.Key) => TryLoad(Load.Letters),
        // Repeats must not pile up behind slow frames, or a key would go on acting after its release.
        InputKind.KeyRepeat => !Input.IsTextFocused || Input.WasRepeated(next.Key) || TryLoad(Load.Press),
        // Whoever only asks whether a key is down sees it down for one frame at least, and up for one.
        InputKind.KeyUp => _load != Load.Press,
        // The interface acts on the release too, so there it has a frame of its own.
        InputKind.LeftUp or InputKind.RightUp when Input.IsPointerCaptured => _load != Load.Press,
        InputKind.LeftDown or InputKind.RightDown when Input.IsPointerCaptured => !_isButtonReleased && TryLoad(Load.Press),
        InputKind.KeyDown => !_released.Contains(next.Key) && TryLoad(Load.Press),
        _ => TryLoad(Load.Press),
    };

    private bool TryLoad(Load load)
    {
        if (_load != Load.Nothing && (_load != load || load == Load.Press))
            return false;
        _load = load;
        return true;
    }

    private void Feed(InputEvent happened)
    {
        switch (happened.Kind)
        {
            case InputKind.KeyDown:
                Input.Press(happened.Key);
                break;
            case InputKind.KeyRepeat:
                Input.Repeat(happened.Key);
                break;
            case InputKind.KeyUp:
                Input.Release(happened.Key);
                _released.Add(happened.Key);
                break;
            case InputKind.Text:
                Input.Type(happened.Text!);
                break;
            case InputKind.Wheel:
                Input.TurnWheel(happened.Notches);
                break;
            case InputKind.Move:
                _mouse.Move(happened.Position, happened.Movement);
                break;
            case InputKind.LeftDown:
                _mouse.PressLeft(happened.Position, happened.Time);
                break;
            case InputKind.LeftUp:
                _mouse.ReleaseLeft(happened.Time);
                _isButtonReleased = true;
                break;
            case InputKind.RightDown:
                _mouse.PressRight(happened.Position);
                break;
            case InputKind.RightUp:
                Input.Release(MouseButton.Right);
                _isButtonReleased = true;
                break;
        }
    }
}
