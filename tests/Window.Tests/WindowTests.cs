/*
 * Opens real windows and checks pixels that were drawn and input that went through the screen. The
 * drawing tests set up a scene, call Step and read the picture back; the input tests send events
 * with xdotool and let StepUntil run frames until their effect shows. Nothing arrives between
 * frames by itself, so events sent without a Step in between wait together, which several tests
 * rely on. Handlers on static events and held buttons outlive a window, so they are undone before
 * a test ends.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;
using Engine.Desktop;
using Engine.Widgets;
using SDL;
using Tessaly.Foundation;
using Tessaly.UI;

namespace Tessaly.Tests.Window;

/// <summary>What can only be seen on a screen. Each test opens its window itself, since a window belongs to its thread.</summary>
[Collection(ApplicationCollection.Name)]
public sealed class WindowTests : IDisposable
{
    private static readonly Color32 Red = new(255, 0, 0);
    private static readonly Color32 Green = new(0, 255, 0);
    private static readonly Color32 Blue = new(0, 0, 255);

    /// <summary>
    /// xUnit makes a new instance of the class for each test, so each gets its own application. It
    /// is disposed after the test's window, which goes at the end of the method.
    /// </summary>
    private readonly TestApplication _application = new();

    public void Dispose() => _application.Dispose();

    [ScreenFact]
    public void Facing_forward_map_x_minus_one_is_at_the_right_hand_and_pictures_stand_upright()
    {
        using var window = new GameWindow("Test", 320, 240, isHidden: true);
        Camera camera = AddCamera();
        // Map x runs against scene x: map (-1, 0, 4) has its middle at scene (1, 0, 4). The check
        // below aims at z 3.5, the middle of the cube's front face.
        AddCube(Vector3i.Map2ScenePosition(new Vector3i(-1, 0, 4)), Red);
        AddCube(Vector3i.Map2ScenePosition(new Vector3i(0, 1, 4)), Green);
        // A square whose picture is white at its lower left.
        var picture = new Texture(2, 2, [Color32.White, Blue, Blue, Blue]);
        new SceneObject("Square") { LocalPosition = new Vector3(-1f, 0f, 4f) }
            .Add(new MeshRenderer(Shapes.Square(), new Material(Shaders.Opaque, picture)));
        window.Step();

        Texture seen = window.TakePicture();
        Assert.Equal(Red, At(camera, seen, new Vector3(1f, 0f, 3.5f)));
        Assert.Equal(Green, At(camera, seen, new Vector3(0f, 1f, 3.5f)));
        // The square reaches from -1.5 to -0.5 in x and from -0.5 to 0.5 in y, so these three
        // points are the middles of its lower left, lower right and upper left quarters. A picture
        // turned over would show its white elsewhere.
        Assert.Equal(Color32.White, At(camera, seen, new Vector3(-1.25f, -0.25f, 4f)));
        Assert.Equal(Blue, At(camera, seen, new Vector3(-0.75f, -0.25f, 4f)));
        Assert.Equal(Blue, At(camera, seen, new Vector3(-1.25f, 0.25f, 4f)));
        // Red begins at x 0.5, green at y 0.5 and the square ends at x -0.5, so nothing covers the
        // origin.
        Assert.Equal(camera.ClearColor.ToColor32(), At(camera, seen, new Vector3(0f, 0f, 4f)));
        // This one does without WorldToScreen. If drawing and projection were mirrored alike, the
        // checks above would still pass.
        Assert.True(seen.GetPixel(seen.Width * 3 / 4, seen.Height / 2) == Red, "+x must lie in the right half");
    }

    [ScreenFact]
    public void Near_things_hide_far_ones_and_layers_go_over_each_other()
    {
        using var window = new GameWindow("Test", 320, 240, isHidden: true);
        Camera camera = AddCamera();
        AddCube(new Vector3(0f, 0f, 6f), Green);
        SceneObject near = AddCube(new Vector3(0f, 0f, 4f), Red);
        window.Step();
        Assert.Equal(Red, Centre(window.TakePicture()));

        // Hiding the near cube proves that the far one was there all along, covered and not
        // missing.
        near.Get<MeshRenderer>()!.IsHidden = true;
        window.Step();
        Assert.Equal(Green, Centre(window.TakePicture()));

        // The hand shows although it is farther away.
        SceneObject hand = AddCube(new Vector3(0f, 0f, 8f), Blue);
        hand.Layer = Layers.Hand;
        window.Step();
        Assert.Equal(Blue, Centre(window.TakePicture()));

        hand.Destroy();
        // The green cube lies at 6 and the fog is full at 3, so nothing of its own colour may be
        // left.
        Fog.IsEnabled = true;
        Fog.Start = 1f;
        Fog.End = 3f;
        Fog.Color = Color.White;
        window.Step();
        Assert.Equal(Color32.White, Centre(window.TakePicture()));

        // In flat fog the sky takes the place of the land ahead, but not of that below.
        Fog.IsFlat = true;
        window.Step();
        Assert.Equal(camera.ClearColor.ToColor32(), Centre(window.TakePicture()));
        // This cube is 6 away, farther than the fog's end, but straight below the camera and so at
        // no distance sideways. The camera turns by 90 degrees to look down at it.
        AddCube(new Vector3(0f, -6f, 0f), Red);
        camera.SceneObject.Rotation = Rotations.FromEuler(90f, 0f, 0f);
        window.Step();
        Assert.Equal(Red, Centre(window.TakePicture()));
    }

    [ScreenFact]
    public void A_mesh_beyond_16_bits_shows_whole_and_takes_new_colours_alone()
    {
        // 20,000 squares have 80,000 corners, more than the 65,536 that 16 bits can number. The
        // last square starts at corner 79,996; cut to 16 bits that would be 14,460, a square
        // behind the camera, and the centre would stay empty.
        const int quads = 20_000;
        using var window = new GameWindow("Test", 320, 240, isHidden: true);
        Camera camera = AddCamera();
        // All but the last square lie behind the camera.
        var vertices = new Vector3[quads * 4];
        int[] indices = new int[quads * 6];
        for (int i = 0; i < quads; i++)
        {
            float z = i == quads - 1 ? 4f : -4f;
            new[] { new Vector3(-1f, -1f, z), new Vector3(-1f, 1f, z), new Vector3(1f, 1f, z), new Vector3(1f, -1f, z) }
                .CopyTo(vertices, i * 4);
            // Two triangles share the corners 0 and 2 of each square. For i = 1 the indices are 4,
            // 5, 6, 4, 6, 7.
            new[] { 0, 1, 2, 0, 2, 3 }.Select(corner => i * 4 + corner).ToArray().CopyTo(indices, i * 6);
        }
        var mesh = new Mesh();
        mesh.SetVertices(vertices);
        mesh.SetIndices(0, indices);
        new SceneObject("Large").Add(new MeshRenderer(mesh, new Material(Shaders.Opaque)));
        window.Step();
        Assert.Equal(Color32.White, Centre(window.TakePicture()));

        Color32[] colors = new Color32[vertices.Length];
        Array.Fill(colors, Red);
        // Just the colours are set anew; the corners and indices given before must still hold.
        mesh.SetColors(colors);
        window.Step();
        Assert.Equal(Red, Centre(window.TakePicture()));
        // A capture is a second way to draw the scene, at a size of its own, and has to show the
        // new colours too.
        Assert.Equal(Red, Centre(camera.Capture(64, 64)));
    }

    [ScreenFact]
    public void Another_size_is_reported_and_drawn_to()
    {
        using var window = new GameWindow("Test", 320, 240);
        AddCamera();
        int resized = 0;
        // Kept in a variable because the same delegate is needed to unsubscribe from the static
        // event.
        Action count = () => resized++;
        Screen.Resized += count;
        window.Native.Size = (640, 400);
        StepUntil(window, () => resized > 0);
        Screen.Resized -= count;

        Assert.Equal((1, 640, 400), (resized, Screen.Width, Screen.Height));
        Texture seen = window.TakePicture();
        Assert.Equal((640, 400), (seen.Width, seen.Height));
        // The far corner lies outside the old 320 by 240, so it has the clear colour just if the
        // whole new area is drawn.
        Assert.Equal(Camera.Main!.ClearColor.ToColor32(), seen.GetPixel(639, 399));
    }

    [ScreenFact(Xdotool.Path)]
    public void Keys_clicks_and_notches_of_one_frame_arrive_in_order_and_escape_does_not_close_the_window()
    {
        using var window = new GameWindow("Test", 320, 240);
        var reports = new List<string>();
        Action<int, Vector2, float> lifted = (finger, position, _) => reports.Add($"finger {finger} at {position.X} {position.Y}");
        Fingers.Up += lifted;
        KeyRecorder keys = new SceneObject("Keys").Add(new KeyRecorder(reports));
        try
        {
            StepUntil(window, () => window.Native.HasFocus);
            Xdotool.PointAt(window, new Vector2(40f, 40f));
            // All goes out in one run with no frame between, and Escape comes last, so its report
            // means that the rest has been dealt with.
            Xdotool.Run("click", 1, "key", "w", "w", "click", 3, "click", "--repeat", 5, "--delay", 0, 4, "key", "Escape");
            StepUntil(window, () => reports.Contains("Escape"));
        }
        finally
        {
            Fingers.Up -= lifted;
        }
        // The window's rows count from the top, fingers from the bottom.
        Assert.Equal(["finger 0 at 40 40", "W", "W", "right button at 40 40", "Escape"], reports);
        // The five wheel notches add up although they came without delay. They are not in the
        // list, which holds presses and lifts.
        Assert.Equal(5f, keys.Notches);
    }

    [ScreenFact(Xdotool.Path)]
    public void Twenty_clicks_of_one_frame_are_twenty_and_letters_go_to_the_field_that_was_clicked_before_them()
    {
        using var window = new GameWindow("Test", 640, 480);
        var root = new SceneObject("UI");
        UIButtonAdv button = Look.Button(root, "Button", "Count", 0f, 100f);
        TextField[] fields = [Look.Field(root, "Upper", "", 0f, 0f), Look.Field(root, "Lower", "", 0f, -100f)];
        int clicks = 0;
        button.Clicked += () => clicks++;
        window.Step();
        StepUntil(window, () => window.Native.HasFocus);

        Xdotool.PointAt(window, Interface.ToScreen(button.SceneObject.Position));
        // No frame runs from here until StepUntil, so the clicks and both fields' letters wait in
        // one queue. Letters handled apart from the clicks would all end up in one field.
        Xdotool.Run("click", "--repeat", 20, "--delay", 0, 1);
        foreach (TextField field in fields)
        {
            Xdotool.PointAt(window, Interface.ToScreen(field.SceneObject.Position));
            // The backspace takes away the second d: "Upper fieldd" becomes "Upper field", and
            // then the mark follows. So erasing has to keep its place among the letters as well.
            Xdotool.Run("click", 1, "type", "--delay", 0, $"{field.SceneObject.Name} fieldd\b!");
        }
        StepUntil(window, () => fields[1].Value.EndsWith('!'));
        Assert.Equal((20, "Upper field!", "Lower field!"), (clicks, fields[0].Value, fields[1].Value));
    }

    [ScreenFact(Xdotool.Path)]
    public void A_click_that_the_window_manager_holds_back_counts_once_and_a_double_click_twice()
    {
        using var window = new GameWindow("Test", 320, 240);
        int clicks = 0;
        Action<int, Vector2, float> count = (_, _, _) => clicks++;
        StepUntil(window, () => window.Native.HasFocus);
        // Created after the window has the focus, and disposed before the window, as usings end in
        // reverse order.
        using var manager = new SlowWindowManager();
        Xdotool.PointAt(window, new Vector2(40f, 40f));
        Fingers.Up += count;
        try
        {
            Xdotool.Run("click", 1);
            StepUntil(window, () => manager.Clicks == 1);
            // The two clicks are 30 ms apart, less than the manager's nap of 40 ms, so the second
            // can come while the first is still held back.
            Xdotool.Run("click", "--repeat", 2, "--delay", 30, 1);
            StepUntil(window, () => clicks >= 3);
            // Three have been counted by now. At least ten more frames, and as many as the waiting
            // input needs, give a click reported twice the time to show up as a fourth.
            for (int frame = 0; frame < 10 || window.HasWaitingInput; frame++)
                window.Step();
        }
        finally
        {
            Fingers.Up -= count;
        }
        Assert.Equal(3, clicks);
    }

    /// <summary>
    /// The button stays down on the screen while the focus leaves, so the window must report it up
    /// without having seen a release. The finally blocks let go of it even after a failure, since
    /// it would otherwise stay pressed for the tests that follow.
    /// </summary>
    [ScreenFact(Xdotool.Path)]
    public void A_held_button_comes_up_when_the_focus_goes_and_the_next_press_is_heard()
    {
        using var window = new GameWindow("Test", 320, 240);
        StepUntil(window, () => window.Native.HasFocus);
        Xdotool.PointAt(window, new Vector2(40f, 40f));
        Xdotool.Run("mousedown", 1);
        try
        {
            StepUntil(window, static () => Input.IsDown(MouseButton.Left));
            // A depth of 0 limits the search to the root window, which then takes the focus from
            // the test's window.
            Xdotool.Run("search", "--maxdepth", 0, "", "windowfocus");
            StepUntil(window, static () => !Application.HasFocus && !Input.IsDown(MouseButton.Left));
        }
        finally
        {
            // It comes up beside the window.
            Xdotool.Run("mousemove", 1, 1, "mouseup", 1);
        }
        // The window is found again by its exact title, the one given to its constructor.
        Xdotool.Run("search", "--name", "^Test$", "windowfocus");
        StepUntil(window, static () => Application.HasFocus);
        Xdotool.PointAt(window, new Vector2(40f, 40f));
        Xdotool.Run("mousedown", 1);
        try
        {
            StepUntil(window, static () => Input.IsDown(MouseButton.Left));
        }
        finally
        {
            Xdotool.Run("mouseup", 1);
        }
        StepUntil(window, static () => !Input.IsDown(MouseButton.Left));
    }

    [ScreenFact(Xdotool.Path)]
    public void A_caught_mouse_clicks_in_the_window_though_the_pointer_lay_outside()
    {
        using var window = new GameWindow("Test", 320, 240);
        StepUntil(window, () => window.Native.HasFocus);
        // The pointer is left near the screen's corner, outside the window, where a click would go
        // elsewhere if the capture did not bring it in.
        Xdotool.Run("mousemove", 1, 1);
        window.Step();
        Input.IsPointerCaptured = true;
        // The capture is asked for first and takes hold some frames later; a press sent before
        // that could miss the window.
        StepUntil(window, () => window.Native.HoldsPointer);
        Xdotool.Run("mousedown", 1);
        try
        {
            StepUntil(window, static () => Input.IsDown(MouseButton.Left));
        }
        finally
        {
            Xdotool.Run("mouseup", 1);
        }
    }

    /// <summary>
    /// Feeds the reader hand-made events in place of real ones. Both rounds carry the same old
    /// timestamp of 1, so the stamp cannot tell the first press from the second, and the result
    /// must be false for the one after TakeFocus and true for the next.
    /// </summary>
    [ScreenFact]
    public void Only_the_click_that_brings_the_window_is_spared_however_far_its_clock_is_behind()
    {
        using var window = new GameWindow("Test", 320, 240, isHidden: true);
        var queue = new InputQueue();
        var buttons = new ButtonReader(window.Native, queue);
        Input.SparesFirstClick = true;
        bool[] counted = new bool[2];
        buttons.TakeFocus();
        for (int i = 0; i < counted.Length; i++)
        {
            buttons.Read(new SDL_MouseButtonEvent { button = 1, down = true, timestamp = 1 });
            queue.Deal();
            counted[i] = Input.IsDown(MouseButton.Left);
            // Without "down" the event is a release, which lets the second round begin with the
            // button up.
            buttons.Read(new SDL_MouseButtonEvent { button = 1, timestamp = 1 });
            queue.Deal();
            Thread.Sleep(200);
            buttons.FindPresses();
        }
        Assert.Equal([false, true], counted);
    }

    /// <summary>
    /// Passes by surviving: Xlib's own error handler would end the process. Handlers belong to the
    /// process and not to a connection, so an error on this second connection reaches the one in
    /// force for the game.
    /// </summary>
    [ScreenFact(Xdotool.Path)]
    public void An_error_that_the_X_server_reports_does_not_end_the_game()
    {
        using var window = new GameWindow("Test", 320, 240, isHidden: true);
        nint display = XOpenDisplay(null);
        // Number 1 is no window, so the server answers with an error. Closing the display waits
        // for that answer, so it arrives within the test.
        XMapWindow(display, window: 1);
        XCloseDisplay(display);
    }

    /// <summary>
    /// Runs frames until the condition holds, and none if it holds already. A closed window or 30
    /// seconds without success fails the test, so a lost event cannot hang the run.
    /// </summary>
    private static void StepUntil(GameWindow window, Func<bool> isThere)
    {
        var clock = Stopwatch.StartNew();
        while (!isThere())
        {
            Assert.True(window.Step(), "the window closed");
            Assert.True(clock.Elapsed < TimeSpan.FromSeconds(30), "the event never came");
        }
    }

    private static Camera AddCamera()
    {
        var camera = new SceneObject("Camera").Add<Camera>();
        // A dark grey that differs from each colour the tests draw, so a missed shape is not taken
        // for a hit.
        camera.ClearColor = new Color(0.2f, 0.2f, 0.2f);
        return camera;
    }

    private static SceneObject AddCube(Vector3 place, Color32 color)
    {
        var cube = new SceneObject("Cube") { LocalPosition = place };
        cube.Add(new MeshRenderer(Shapes.Cube(), new Material(Shaders.Opaque) { Color = color }));
        return cube;
    }

    /// <summary>
    /// Projects a place in the scene to the picture and cuts the result to whole pixels, so places
    /// should lie well inside a shape and not on its edge.
    /// </summary>
    private static Color32 At(Camera camera, Texture picture, Vector3 place)
    {
        Vector3 point = camera.WorldToScreen(place);
        return picture.GetPixel((int)point.X, (int)point.Y);
    }

    private static Color32 Centre(Texture picture) => picture.GetPixel(picture.Width / 2, picture.Height / 2);

    [DllImport("libX11.so.6")]
    private static extern nint XOpenDisplay(string? name);

    [DllImport("libX11.so.6")]
    private static extern int XMapWindow(nint display, nint window);

    [DllImport("libX11.so.6")]
    private static extern int XCloseDisplay(nint display);

    /// <summary>
    /// Turns what each frame's Input says into a list that a test can compare.
    /// </summary>
    private sealed class KeyRecorder(List<string> reports) : Component
    {
        public float Notches { get; private set; }

        protected internal override void OnFrame()
        {
            // Within one frame the right button is listed before any key, and keys follow in the
            // order of the enum, not of arrival. A key is listed once a frame at most, so two W in
            // the list come from two frames.
            if (Input.WentDown(MouseButton.Right))
                reports.Add($"right button at {Input.PointerPosition.X} {Input.PointerPosition.Y}");
            // Added before the keys are looked at, so a frame that reports Escape has already
            // counted its notches.
            Notches += Input.Wheel;
            foreach (Key key in Enum.GetValues<Key>())
                if (Input.WentDown(key))
                    reports.Add(key.ToString());
        }
    }
}
