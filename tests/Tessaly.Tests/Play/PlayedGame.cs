using System.Diagnostics;
using System.Globalization;
using Engine.Desktop;
using Engine.Widgets;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Texts;
using Tessaly.World;

namespace Tessaly.Tests.Play;

/// <summary>
/// The whole game in its window, played with the mouse and the keyboard of the screen. What comes next waits for what is seen,
/// never for a time, so that a busy computer only makes it slower.
/// </summary>
internal sealed class PlayedGame : IDisposable
{
    public const string Xdotool = "/usr/bin/xdotool";
    private const float DegreesPerPixel = 0.33f;
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(3);
    private static readonly TimeSpan Notice = TimeSpan.FromSeconds(5);
    private readonly GameWindow _window;

    public PlayedGame(string dataFolder)
    {
        // What earlier games of this process left; a fresh program begins so.
        Globals.MapType = MapType.Random;
        Application.Start(dataFolder);
        _window = new GameWindow("Tessaly");
        Tessaly.Program.Start();
    }

    public static Player Player => Player.Instance!;

    public static Map Map => Scenes.FindOnly<Map>();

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
    }

    public void WaitFor(string what, Func<bool> isThere) => Do(what, isThere, static () => { });

    /// <summary>Clicks the button or the field that shows the text of this key.</summary>
    public void Click(string key)
    {
        string text = Language.Get(key);
        Vector2 point = default;
        WaitFor(text, () => FindText(text, out point));
        int slip = 0;
        Do("the pointer", () => Vector2.Distance(Input.PointerPosition, point) < 2f, () =>
        {
            // A pointer that is there already would not move.
            slip = 1 - slip;
            Vector2 place = _window.Native.ToDesktop(point);
            Act("mousemove", (int)place.X + slip, (int)place.Y);
        });
        Hold(Fingers.Main, 1);
    }

    public void Type(string text)
    {
        WaitFor("a field to write in", static () => Field != null);
        Do(text, () => Field?.Value == text, () =>
        {
            Field!.Value = "";
            Act("type", "--delay", 30, text);
        });
    }

    public void Press(Key key, string name) => Hold(key, name, name, static () => true);

    /// <summary>Holds a key until something is true.</summary>
    public void Hold(Key key, string name, string what, Func<bool> isThere)
    {
        Do(name, () => Input.IsDown(key), () => Act("keydown", name));
        WaitFor(what, isThere);
        Do($"no {name}", () => !Input.IsDown(key), () => Act("keyup", name));
    }

    /// <summary>Leads from the main panel into the world of a name, a new one or one that is there.</summary>
    public void Enter(string modeKey, string world, bool isFlat = false)
    {
        Click("Front_PLAY");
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

    public void SaveAndLeave()
    {
        Press(Key.Escape, "Escape");
        Click("GameMenuWnd_QUIT_TITLE");
        WaitFor("the menu", static () => Scenes.ActiveName == "Menu");
    }

    /// <summary>Turns the head with the mouse until the middle of the screen lies on a point of the scene.</summary>
    public void LookAt(Vector3 point)
    {
        WaitFor("the pointer to be caught", static () => Input.IsPointerCaptured && TestGame.IsPlaying);
        WaitFor("the view to turn", () =>
        {
            Vector3 way = Vector3.Normalize(point - Player.Camera!.SceneObject.Position);
            Vector3 now = Player.Camera.SceneObject.Forward;
            float yaw = float.RadiansToDegrees(MathF.Atan2(way.X, way.Z) - MathF.Atan2(now.X, now.Z));
            float pitch = float.RadiansToDegrees(MathF.Asin(now.Y) - MathF.Asin(way.Y));
            yaw = MathF.IEEERemainder(yaw, 360f);
            if (MathF.Abs(yaw) < 0.5f && MathF.Abs(pitch) < 0.5f)
                return true;
            Act("mousemove_relative", "--", MathF.Round(yaw / DegreesPerPixel), MathF.Round(pitch / DegreesPerPixel));
            for (int i = 0; i < 3; i++)
                _window.Step();
            return false;
        });
    }

    /// <summary>Builds at the middle of the screen what is held, and answers what stands there now.</summary>
    public (Vector3i Cell, byte Id) Build()
    {
        (Vector3i Cell, byte Id)? built = null;
        Action<Vector3i, BlockData> note = (cell, data) => built ??= (cell, data.Id);
        Map.BlockAdded += note;
        Do("a new block", () => built != null, static () =>
        {
            Act("mouseup", 3);
            Act("mousedown", 3);
        });
        Act("mouseup", 3);
        Map.BlockAdded -= note;
        return built!.Value;
    }

    /// <summary>Digs at the middle of the screen until a block is gone, and answers which.</summary>
    public (Vector3i Cell, byte Id) Dig()
    {
        (Vector3i Cell, byte Id)? dug = null;
        Action<Vector3i, BlockData> note = (cell, data) => dug ??= (cell, data.Id);
        Map.BlockRemoved += note;
        Hold(Fingers.Main, 1, () => dug != null);
        Map.BlockRemoved -= note;
        return dug!.Value;
    }

    private static TextField? Field => Pointer.Selected?.SceneObject.Get<TextField>();

    /// <summary>Holds a button of the mouse until something is true.</summary>
    private void Hold(int finger, int button, Func<bool>? isEnough = null)
    {
        Do("the press", () => Fingers.IsDown(finger), () =>
        {
            Act("mouseup", button);
            Act("mousedown", button);
        });
        if (isEnough != null)
            WaitFor("what the press is for", isEnough);
        Do("the release", () => !Fingers.IsDown(finger), () => Act("mouseup", button));
    }

    /// <summary>Acts, and acts again when the program took no notice for a while, until it shows what it should.</summary>
    private void Do(string what, Func<bool> isDone, Action act)
    {
        var clock = Stopwatch.StartNew();
        TimeSpan nextTry = TimeSpan.Zero;
        while (!isDone())
        {
            if (clock.Elapsed >= nextTry)
            {
                act();
                nextTry = clock.Elapsed + Notice;
            }
            // Menus and loading panels take their time for show.
            Time.Scale = TestGame.IsPlaying ? 1f : 20f;
            Assert.True(_window.Step(), $"the game ended before this: {what}");
            if (clock.Elapsed < Patience)
                continue;
            string picture = Path.Combine(Path.GetTempPath(), "tessaly-play.png");
            File.WriteAllBytes(picture, _window.TakePicture().ToPng());
            Assert.Fail($"This never came: {what}. Instead {picture} shows what was there.");
        }
    }

    /// <summary>The screen point of a text that shows and can be touched.</summary>
    private static bool FindText(string text, out Vector2 point)
    {
        foreach (Label label in Scenes.FindAll<Label>())
        {
            if (label.Text != text || !label.SceneObject.IsActive)
                continue;
            point = Interface.ToScreen(label.SceneObject.Position);
            if (Pointer.Find(point) is { } box && IsWithin(label.SceneObject, box.SceneObject))
                return true;
        }
        point = default;
        return false;
    }

    private static bool IsWithin(SceneObject? node, SceneObject parent)
    {
        while (node != null && node != parent)
            node = node.Parent;
        return node != null;
    }

    private static void Act(params object[] arguments) =>
        Process.Start(Xdotool, arguments.Select(static argument => Convert.ToString(argument, CultureInfo.InvariantCulture)!)).WaitForExit();
}
