using System.Diagnostics;
using Engine.Desktop;
using Engine.Widgets;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.Texts;
using Tessaly.World;

namespace Tessaly.Tests.Window;

/// <summary>
/// The whole game in its window, played with the mouse and the keyboard of the screen. What comes next waits for what is seen,
/// never for a time, so that a busy computer only makes it slower. Nothing is done twice: a lost click fails the test, and so
/// does a logged error that <see cref="LoggedErrors"/> was not told of. <see cref="OtherPlayer"/> brings a second one.
/// </summary>
internal sealed class PlayedGame : IDisposable
{
    private const float DegreesPerCount = 0.15f;
    private const int MaxClicks = 60;
    private const int TicksBetweenClicks = 21;

    /// <summary>A click that comes sooner on the same spot may be half of a double click. In seconds.</summary>
    private const float Reading = 0.6f;

    /// <summary>The game counts no more of a slow frame.</summary>
    private const float LongestFrame = 0.1f;

    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(3);

    private readonly LoggedErrors _errors = new();
    private readonly GameWindow _window;
    private Vector2 _clicked;
    private float _sinceClick;

    /// <param name="dataFolder">It stays, so that a later game can go on in it.</param>
    /// <param name="settings">The lines of the player's settings.txt.</param>
    /// <param name="options">What else stands on the command line.</param>
    public PlayedGame(string dataFolder, string settings = "", params string[] options)
    {
        StartOptions start = StartOptions.Parse("Tessaly", ["--data", dataFolder, .. options]);
        Directory.CreateDirectory(dataFolder);
        if (settings.Length > 0)
            File.WriteAllText(Path.Combine(dataFolder, "settings.txt"), settings);
        Application.Start(dataFolder);
        _window = new GameWindow("Tessaly");
        Tessaly.Program.Start(start);
        WaitFor("the keyboard", () => _window.Native.HasFocus);
    }

    public static Player Player => Player.Instance!;

    public static Map Map => Scenes.FindOnly<Map>();

    /// <summary>How much faster time runs outside play, where menus and loading panels take their time for show.</summary>
    public float MenuSpeed { get; set; } = 20f;

    /// <summary>Ends the program as the cross of the window does: a running world is saved first.</summary>
    public void Close()
    {
        _window.RequestClose();
        var clock = Stopwatch.StartNew();
        while (_window.Step())
            Assert.True(clock.Elapsed < Patience, "the game never ended");
    }

    public void Dispose()
    {
        _window.Dispose();
        Application.Stop();
        _errors.Dispose();
    }

    /// <summary>Lets the game run until something is true.</summary>
    public void WaitFor(string what, Func<bool> isThere)
    {
        var clock = Stopwatch.StartNew();
        while (!isThere())
        {
            Time.Scale = TestGame.IsPlaying ? 1f : MenuSpeed;
            Assert.True(_window.Step(), $"the game ended before this: {what}");
            _sinceClick += MathF.Min(Time.RealDelta, LongestFrame);
            if (clock.Elapsed < Patience)
                continue;
            string picture = Path.Combine(Path.GetTempPath(), $"tessaly-play-{System.Environment.ProcessId}.png");
            SavePicture(picture);
            Assert.Fail($"This never came: {what}. Instead {picture} shows what was there.");
        }
    }

    public void SavePicture(string file) => File.WriteAllBytes(file, _window.TakePicture().ToPng());

    /// <summary>Clicks the button or the field that shows the text of this key.</summary>
    public void Click(string key) => ClickText(Language.Get(key));

    public void ClickText(string text) => Click(text, () => OnScreen.FindTouchable(text));

    /// <summary>Clicks the button that is, or holds, the object of this name.</summary>
    public void ClickObject(string name) => Click(name, () => OnScreen.FindTouchable(
        Scenes.FindAll<Widget>().Select(static widget => widget.SceneObject).Where(node => node.Name == name)));

    /// <summary>Puts the pointer on a pixel, whatever lies there.</summary>
    public void PointAt(Vector2 pixel) => Xdotool.PointAt(_window, pixel);

    /// <summary>Writes over what the selected field holds.</summary>
    public void Type(string text)
    {
        WaitFor("a field to write in", static () => OnScreen.Field != null);
        Xdotool.Run("key", "ctrl+a", "BackSpace");
        Xdotool.Run("type", "--delay", 0, "--", text);
        WaitFor(text, () => OnScreen.Field?.Value == text && !_window.HasWaitingInput);
    }

    /// <summary>Taps a key; the name is the one that xdotool knows it by.</summary>
    public void Press(Key key, string name)
    {
        Xdotool.Run("key", name);
        WaitFor(name, () => Input.IsDown(key));
        WaitFor($"no {name}", () => !Input.IsDown(key));
    }

    /// <summary>Holds a key until something is true.</summary>
    public void Hold(Key key, string name, string what, Func<bool> isThere)
    {
        Hold("key", name, what, () => Input.IsDown(key) && isThere());
        WaitFor($"no {name}", () => !Input.IsDown(key));
    }

    /// <summary>Leads from the home page into the world of a name, a new one or one that is there.</summary>
    public void Enter(string modeKey, string world, bool isFlat = false)
    {
        Click("MainMenu_NEWGAME");
        Click(modeKey);
        Type(world);
        if (isFlat)
        {
            Click("NewGameWnd_RANDOM_MAP");
            Click("NewGameWnd_FLATMAP");
        }
        Click("Front_START");
        WaitFor("the world", () => TestGame.IsPlaying);
    }

    /// <summary>Leads from the home page over the list into one of the player's worlds.</summary>
    public void Continue(string world)
    {
        Click("SinglePlayerWnd_TITLE");
        ClickText(world);
        WaitFor("the world", () => TestGame.IsPlaying);
    }

    public void SaveAndLeave()
    {
        Press(Key.Escape, "Escape");
        Click("GameMenuWnd_QUIT_TITLE");
        WaitFor("the menu", static () => Scenes.ActiveName == "Menu");
    }

    /// <summary>Moves the mouse to the right, and returns by how many degrees the view turned.</summary>
    public float Turn(int counts)
    {
        WaitForMouseLook();
        float yaw = PlayerInput.Instance!.RotationAngle.X;
        Xdotool.Run("mousemove_relative", counts, 0);
        WaitFor("the view to turn", () => PlayerInput.Instance.RotationAngle.X != yaw);
        return PlayerInput.Instance.RotationAngle.X - yaw;
    }

    /// <summary>Turns the head with the mouse until the middle of the screen lies on a point of the scene.</summary>
    public void LookAt(Vector3 point)
    {
        WaitForMouseLook();
        WaitFor("the view to turn", () =>
        {
            Vector3 way = Vector3.Normalize(point - Player.Camera!.SceneObject.Position);
            Vector3 now = Player.Camera.SceneObject.Forward;
            float yaw = float.RadiansToDegrees(MathF.Atan2(way.X, way.Z) - MathF.Atan2(now.X, now.Z));
            float pitch = float.RadiansToDegrees(MathF.Asin(now.Y) - MathF.Asin(way.Y));
            yaw = MathF.IEEERemainder(yaw, 360f);
            if (MathF.Abs(yaw) < 0.5f && MathF.Abs(pitch) < 0.5f)
                return true;
            Xdotool.Run("mousemove_relative", "--", MathF.Round(yaw / DegreesPerCount), MathF.Round(pitch / DegreesPerCount));
            for (int i = 0; i < 3; i++)
                _window.Step();
            return false;
        });
    }

    /// <summary>Builds at the middle of the screen what is held, and returns what stands there now.</summary>
    public (Vector3i Cell, byte Id) Build()
    {
        (Vector3i Cell, byte Id)? built = null;
        Action<Vector3i, BlockData> note = (cell, data) => built ??= (cell, data.Id);
        Map.BlockAdded += note;
        Xdotool.Run("click", 3);
        WaitFor("a new block", () => built != null);
        Map.BlockAdded -= note;
        return built!.Value;
    }

    /// <summary>Digs at the middle of the screen until a block is gone, and returns which.</summary>
    /// <param name="withOneClick">The button is not held.</param>
    public (Vector3i Cell, byte Id) Dig(bool withOneClick = false)
    {
        (Vector3i Cell, byte Id)? dug = null;
        Action<Vector3i, BlockData> note = (cell, data) => dug ??= (cell, data.Id);
        Map.BlockRemoved += note;
        if (withOneClick)
            Xdotool.Run("click", 1);
        else
            Hold("mouse", "1", "a block to break", () => dug != null);
        WaitFor("a block to break", () => dug != null);
        WaitFor("the release", static () => !Input.IsDown(MouseButton.Left));
        Map.BlockRemoved -= note;
        return dug!.Value;
    }

    /// <summary>Aims at a creature and clicks a mouse button until something is true. It moves, so a click may miss.</summary>
    public void ClickOn(Entity target, int button, string what, Func<bool> isThere)
    {
        for (int clicks = 0; !isThere(); clicks++)
        {
            Assert.True(clicks < MaxClicks, $"This never came: {what}.");
            LookAt(target.BoundingBox.Center);
            Xdotool.Run("click", button);
            long ready = TimeController.Instance!.Ticks + TicksBetweenClicks;
            WaitFor("the hand", () => isThere() || TimeController.Instance.Ticks > ready);
        }
    }

    private void WaitForMouseLook() =>
        WaitFor("the pointer to be caught", () => _window.Native.HoldsPointer && TestGame.IsPlaying);

    /// <summary>Waits until the pointer rests on the target, which may still be sliding in, and clicks once.</summary>
    private void Click(string what, Func<Vector2?> findTarget)
    {
        // A dialog takes a few frames to lay itself out, and its buttons stand still in between.
        const int framesAtRest = 3;
        Vector2? aim = null;
        int frames = 0;
        WaitFor(what, () =>
        {
            Vector2? last = aim;
            aim = _window.Native.HoldsPointer ? null : findTarget();
            if (aim is not { } point)
                return false;
            if (aim == last)
                return ++frames >= framesAtRest && Vector2.Distance(Input.PointerPosition, point) < 2f
                    && (Vector2.Distance(point, _clicked) > 40f || _sinceClick > Reading);
            frames = 0;
            Xdotool.PointAt(_window, point);
            return false;
        });
        _clicked = aim!.Value;
        Xdotool.Run("click", 1);
        WaitFor($"the press on {what}", static () => Fingers.IsDown(Fingers.Main));
        _sinceClick = 0f;
        WaitFor($"the click on {what}", static () => !Fingers.IsDown(Fingers.Main));
    }

    /// <summary>Lets go whatever happens: the screen's next test would find it still held.</summary>
    private void Hold(string device, string name, string what, Func<bool> isThere)
    {
        Xdotool.Run($"{device}down", name);
        try
        {
            WaitFor(what, isThere);
        }
        finally
        {
            Xdotool.Run($"{device}up", name);
        }
    }
}
