/*
 * Turns random choices into input events for Monkey. The deeds put their events in a queue, and
 * Deal, called once before each frame, adds the releases that have come due and hands the frame
 * its share. Keys and buttons are thus let go by frame count, without the caller's help. Resizing,
 * losing focus and emptying a text field act on the program directly. The diary keeps the latest
 * deeds for the message of a failed run.
 */
using Engine.Widgets;
using Tessaly.Menus;
using Tessaly.UI;

namespace Tessaly.Tests.Play;

/// <summary>What a monkey does to the mouse, the keys and the window. It all takes the road that a real window's events take.</summary>
internal sealed class Paws(Random luck)
{
    /// <summary>
    /// A key that stands here more than once is drawn more often: W has 3 chances in 28.
    /// </summary>
    private static readonly Key[] GameKeys =
    [
        Key.W, Key.W, Key.W, Key.A, Key.S, Key.D, Key.Space, Key.Space, Key.LeftShift, Key.E, Key.E, Key.F, Key.Q, Key.M, Key.P, Key.T,
        Key.Escape, Key.Enter, Key.Tab, Key.Backspace, Key.Up, Key.Down, Key.Left, Key.Right, Key.Digit1, Key.Digit2, Key.Digit3, Key.Digit8,
    ];

    private static readonly Key[] AllKeys = Enum.GetValues<Key>()[1..];
    private static readonly string[] Names = ["Ann", "Bob", "Hut", "Tower", "12"];
    /// <summary>
    /// Hard cases for a name: a path that climbs, a file name that Windows reserves, markup, a
    /// format placeholder, letters beyond ASCII, a character of two UTF-16 units, and 300 letters.
    /// </summary>
    private static readonly string[] Nonsense = [" ", "../x", "NUL", "Saved", "[ff0000]red", "{0}", "Grüße", "Дом", "a@b.c", "😀", new('w', 300)];
    private static readonly (int Width, int Height)[] Sizes = [(1280, 720), (800, 600), (500, 900), (2560, 1080), (320, 200), (1920, 1080)];

    private readonly InputQueue _events = new();
    /// <summary>
    /// Ordered by the frame in which each release is due.
    /// </summary>
    private readonly PriorityQueue<InputEvent, long> _releases = new();
    private readonly HashSet<Key> _heldKeys = [];
    /// <summary>
    /// Counted by description and not by object, so the knowledge outlives a window that is built
    /// anew.
    /// </summary>
    private readonly Dictionary<string, int> _clicks = [];
    private readonly Queue<string> _diary = new();
    private Vector2 _pointer;
    private long _frame;

    /// <summary>The last things that it did.</summary>
    public string Diary => string.Join('\n', _diary);

    /// <summary>Gives the next frame its share of what was done.</summary>
    public void Deal()
    {
        // A key pressed for 0 frames in frame 10 is due at 10 and goes up in the Deal of frame 11,
        // behind its own key-down in the queue.
        for (_frame++; _releases.TryPeek(out InputEvent release, out long due) && due <= _frame; _releases.Dequeue())
        {
            _heldKeys.Remove(release.Key);
            Add(release);
        }
        _events.Deal();
    }

    public void DoAnything()
    {
        // The first case that fits wins, so the bounds depend on the state. With a captured
        // pointer, 0 to 19 looks, 20 to 44 holds a button, and 45 to 61 falls through to a click
        // anywhere.
        switch (luck.Next(100))
        {
            case < 20 when Input.IsPointerCaptured: Look(); break;
            // The factor of 0 or 1 makes at least half of these short clicks, and the others last
            // up to 149 frames.
            case < 45 when Input.IsPointerCaptured: Hold(luck.Next(2) == 0 ? MouseButton.Left : MouseButton.Right, luck.Next(2) * luck.Next(150)); break;
            case < 30 when Input.IsTextFocused: Write(Pick(luck.Next(3) == 0 ? Nonsense : Names)); break;
            case < 55 when !Input.IsPointerCaptured: ClickSomethingNew(); break;
            case < 62: ClickAt(AnyPoint(), "anywhere"); break;
            case < 66: Drag(); break;
            case < 70: Add(new InputEvent(InputKind.Wheel) { Notches = luck.Next(-3, 4) }); break;
            case < 94: Press(Pick(GameKeys), luck.Next(2) * luck.Next(120)); break;
            case < 98: Press(Pick(AllKeys), luck.Next(20)); break;
            case < 99: Resize(); break;
            default: LookAway(); break;
        }
    }

    public void Press(Key key, int frames = 0)
    {
        // A key that is down stays as it is until its planned release, so downs and ups come in
        // pairs.
        if (!_heldKeys.Add(key))
            return;
        Note($"{key} for {frames} frames");
        Add(new InputEvent(InputKind.KeyDown) { Key = key });
        _releases.Enqueue(new InputEvent(InputKind.KeyUp) { Key = key }, _frame + frames);
    }

    public void WriteName() => Write(Pick(Names) + (luck.Next(2) == 0 ? luck.Next(100) : null));

    /// <summary>Clicks one of the controls that fit, those that it knows least most gladly. False when none shows.</summary>
    public bool ClickSomethingNew(Func<TouchBox, bool>? fits = null)
    {
        if (Input.IsPointerCaptured)
            return false;
        // The smallest of these random values wins, which makes the chance of a control
        // proportional to 1 / (1 + clicks). A new one beats one clicked three times in 4 cases out
        // of 5. Taking the draw from 1 keeps zero out of the logarithm.
        TouchBox? chosen = Controls.FindAll().Where(fits ?? (static _ => true))
            .MinBy(box => (1 + _clicks.GetValueOrDefault(Describe(box))) * -Math.Log(1d - luck.NextDouble()));
        if (chosen == null)
            return false;
        string name = Describe(chosen);
        _clicks[name] = _clicks.GetValueOrDefault(name) + 1;
        // Before the centre is measured, because revealing may move the control.
        Controls.Reveal(chosen);
        Vector2 point = Interface.ToScreen(Controls.GetCenter(chosen));
        // One in eight is a double click.
        for (int i = luck.Next(8) == 0 ? 2 : 1; i > 0; i--)
            ClickAt(point, name);
        return true;
    }

    /// <summary>
    /// Two parents are named as well, to tell apart buttons of the same name in different windows.
    /// </summary>
    private static string Describe(TouchBox box) => $"{box.SceneObject.Parent?.Parent}/{box.SceneObject.Parent}/{box.SceneObject}";

    private T Pick<T>(T[] choices) => choices[luck.Next(choices.Length)];

    private Vector2 AnyPoint() => Screen.Size * new Vector2(luck.NextSingle(), luck.NextSingle());

    private void ClickAt(Vector2 point, string name)
    {
        Note($"click {name} at {point}");
        MoveTo(point);
        Add(new InputEvent(InputKind.LeftDown));
        Add(new InputEvent(InputKind.LeftUp));
    }

    private void Hold(MouseButton button, int frames)
    {
        Note($"{button} button for {frames} frames");
        Add(new InputEvent(button == MouseButton.Left ? InputKind.LeftDown : InputKind.RightDown));
        _releases.Enqueue(new InputEvent(button == MouseButton.Left ? InputKind.LeftUp : InputKind.RightUp), _frame + frames);
    }

    private void Drag()
    {
        MoveTo(AnyPoint());
        Hold(MouseButton.Left, luck.Next(60));
        // Queued at once, while the release waits for a later Deal, so the button goes up at this
        // second point.
        MoveTo(AnyPoint());
    }

    // Mostly down, where there is something to dig.
    private void Look() => Add(new InputEvent(InputKind.Move) { Movement = new Vector2(luck.Next(-300, 300), luck.Next(-120, 100)) });

    private void MoveTo(Vector2 point)
    {
        _pointer = point;
        Add(new InputEvent(InputKind.Move));
    }

    private void Write(string text)
    {
        Note($"write {text}");
        // Emptied first, so that the text replaces the old one. Nothing happens if no text field
        // is selected.
        Pointer.Selected?.SceneObject.Get<TextField>()?.Value = "";
        Add(new InputEvent(InputKind.Text) { Text = text });
    }

    private void Resize()
    {
        (int width, int height) = Pick(Sizes);
        Note($"resize to {width} x {height}");
        Screen.SetSize(width, height);
    }

    private void LookAway()
    {
        Note("minimise and come back");
        // No frame runs between going and coming back.
        foreach (bool isAway in (bool[])[true, false])
        {
            Application.SetFocus(!isAway);
            Application.SetPaused(PauseReasons.Minimised, isAway);
        }
    }

    /// <summary>
    /// Position and time are stamped when an event joins the queue, so a release gets those of its
    /// own frame. Time is counted at 60 frames a second, which keeps the gaps between clicks the
    /// same on any computer.
    /// </summary>
    private void Add(InputEvent happened) => _events.Add(happened with { Position = _pointer, Time = _frame / 60d });

    private void Note(string deed)
    {
        _diary.Enqueue($"{_frame} in {Scenes.ActiveName}/{WindowStack.Top?.SceneObject} {(WindowStack.Top as MessageWnd)?.TextLabel.Text}: {deed}");
        if (_diary.Count > 25)
            _diary.Dequeue();
    }
}
