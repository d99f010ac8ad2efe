using System.Diagnostics;
using System.Globalization;
using Engine.Desktop;
using Engine.Widgets;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.UI;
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
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);
    private readonly GameWindow _window;

    public PlayedGame(string dataFolder)
    {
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

    public void WaitFor(string what, Func<bool> isThere)
    {
        var clock = Stopwatch.StartNew();
        while (!isThere())
        {
            // The menus take their time for show.
            Time.Scale = TimeController.Instance == null ? 20f : 1f;
            Assert.True(_window.Step(), $"the game ended before this: {what}");
            if (clock.Elapsed < Patience)
                continue;
            string picture = Path.Combine(Path.GetTempPath(), "tessaly-play.png");
            File.WriteAllBytes(picture, _window.TakePicture().ToPng());
            Assert.Fail($"This never came: {what}. Instead {picture} shows what was there.");
        }
    }

    /// <summary>Clicks the button or the field that shows the text of this key.</summary>
    public void Click(string key)
    {
        string text = Language.Get(key);
        Vector2 point = default;
        WaitFor(text, () => FindText(text, out point));
        Vector2 corner = Raylib_cs.Raylib.GetWindowPosition();
        Act("mousemove", corner.X + point.X, corner.Y + Screen.Height - point.Y);
        WaitFor("the pointer", () => Vector2.Distance(Input.PointerPosition, point) < 2f);
        Press(Fingers.Main, "1");
    }

    public void Type(string text)
    {
        WaitFor("a field to write in", () => Input.IsTextFocused);
        foreach (char letter in text)
        {
            string before = Field?.Value ?? "";
            Act("key", letter);
            WaitFor(letter.ToString(), () => Field?.Value.Length > before.Length);
        }
    }

    public void Press(Key key, string name)
    {
        Act("keydown", name);
        WaitFor(name, () => Input.IsDown(key));
        Act("keyup", name);
        WaitFor($"no {name}", () => !Input.IsDown(key));
    }

    /// <summary>Leads from the main panel into the world of a name, a new one or one that is there.</summary>
    public void Enter(string modeKey, string world, bool isFlat = false)
    {
        Click("Front_PLAY");
        Click(modeKey);
        if (isFlat)
        {
            Click("NewGameWnd_RANDOM_MAP");
            Click("NewGameWnd_FLATMAP");
        }
        Click("Front_WORLD_NAME");
        Type(world);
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
        Action<Vector3i, BlockData> note = (cell, data) => built = (cell, data.Id);
        Map.BlockAdded += note;
        Act("mousedown", 3);
        WaitFor("a new block", () => built != null);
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
        Press(Fingers.Main, "1", () => dug != null);
        Map.BlockRemoved -= note;
        return dug!.Value;
    }

    public void Hold(Key key, string name, string what, Func<bool> isThere)
    {
        Act("keydown", name);
        WaitFor(what, isThere);
        Act("keyup", name);
        WaitFor($"no {name}", () => !Input.IsDown(key));
    }

    private static TextField? Field => Pointer.Selected?.SceneObject.Get<TextField>();

    /// <summary>A press that holds until something is true.</summary>
    private void Press(int finger, string button, Func<bool>? isEnough = null)
    {
        Act("mousedown", button);
        WaitFor("the press", () => Fingers.IsDown(finger));
        if (isEnough != null)
            WaitFor("what the press is for", isEnough);
        Act("mouseup", button);
        WaitFor("the release", () => !Fingers.IsDown(finger));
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
