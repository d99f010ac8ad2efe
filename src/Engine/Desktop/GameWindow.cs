using System.Diagnostics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>The window: it draws the running application, feeds it with input and sound, and keeps its pace.</summary>
public sealed unsafe class GameWindow : IDisposable
{
    private const int FramesPerSecond = 60;
    private const int FramesPerSecondMinimised = 10;
    private const float MillimetresInInch = 25.4f;

    private readonly TextureStore _textures = new();
    private readonly SceneRenderer _scene;
    private readonly CanvasRenderer _canvas;
    private readonly InputReader _input;
    private readonly SoundOutput _sound;
    private readonly MemoryWatch _memory = new();
    private readonly Stopwatch _clock = new();
    private bool _isMinimised;
    private bool _isCloseRequested;

    /// <summary>Opens the window. An application must be running, and all later calls come from this thread.</summary>
    public GameWindow(string title, int width = 1280, int height = 720, bool isHidden = false)
    {
        if (Display.FindProblem() is { } problem)
            throw new InvalidOperationException(problem);
        KeepMemory();
        WindowLog.Start();
        // Without AlwaysRunWindow the program would stand still while minimised, and never learn that it is.
        ConfigFlags flags = ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow;
        Raylib.SetConfigFlags(isHidden ? flags | ConfigFlags.HiddenWindow : flags);
        Raylib.InitWindow(width, height, title);
        if (!Raylib.IsWindowReady())
            throw new InvalidOperationException("The window can't open: this computer has no OpenGL 3.3.");
        // The flags of an earlier window still hold.
        if (!isHidden)
            Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
        Raylib.SetWindowMinSize(480, 320);
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetTargetFPS(FramesPerSecond);

        nint library = NativeLibrary.Load("raylib", typeof(Raylib).Assembly, null);
        Gl.Load(name => *(nint*)NativeLibrary.GetExport(library, "glad_" + name));
        _scene = new SceneRenderer(_textures);
        _canvas = new CanvasRenderer(_textures);
        _input = new InputReader();
        _sound = new SoundOutput();
        UpdateSize();
        Application.Draw = DrawFrame;
        Application.AddressOpener = static address => Process.Start(new ProcessStartInfo(address) { UseShellExecute = true })?.Dispose();
        Camera.CaptureHandler = Capture;
    }

    /// <summary>Runs one frame and answers false when the program shall end.</summary>
    public bool Step()
    {
        // Closing is a request: a running game saves first and quits then.
        if ((Raylib.WindowShouldClose() | Interlocked.Exchange(ref _isCloseRequested, false)) && Application.QuitRequested?.Invoke() != true)
            Application.Quit();
        UpdateState();
        _memory.Step();
        _input.Read();
        double seconds = _clock.Elapsed.TotalSeconds;
        _clock.Restart();
        Raylib.BeginDrawing();
        Application.Step(seconds);
        _sound.Step();
        Raylib.EndDrawing();
        return !Application.IsQuitting;
    }

    /// <summary>Does what the player's click on the window's cross does. It may be called on any thread.</summary>
    public void RequestClose() => Volatile.Write(ref _isCloseRequested, true);

    /// <summary>Shows a picture in the window's corner and in the list of open windows.</summary>
    public static void SetIcon(Texture picture)
    {
        var rows = new Color32[picture.Pixels.Length];
        for (int y = 0; y < picture.Height; y++)
            picture.Pixels.Slice(y * picture.Width, picture.Width).CopyTo(rows.AsSpan((picture.Height - 1 - y) * picture.Width));
        fixed (Color32* first = rows)
        {
            Raylib.SetWindowIcon(new Image
            {
                Data = first, Width = picture.Width, Height = picture.Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8,
            });
        }
    }

    /// <summary>Draws the present state once more and answers the picture.</summary>
    public Texture TakePicture()
    {
        DrawFrame();
        return ReadPixels(Screen.Width, Screen.Height);
    }

    public void Dispose()
    {
        Application.Draw = null;
        Camera.CaptureHandler = null;
        Input.ClipboardReader = null;
        Input.ClipboardWriter = null;
        _sound.Dispose();
        Raylib.CloseWindow();
    }

    private void DrawFrame()
    {
        _textures.Clean();
        if (Camera.All.Count == 0)
        {
            Gl.ClearColor(0f, 0f, 0f, 1f);
            Gl.Clear(Gl.ColorBit);
        }
        _scene.DrawAll();
        Widgets.Interface.Draw(_canvas);
    }

    private Texture Capture(Camera camera, int width, int height)
    {
        Texture? target = camera.Target;
        Texture picture = Texture.ForCamera(width, height);
        camera.Target = picture;
        _scene.Draw(camera);
        camera.Target = target;
        Gl.BindFramebuffer(Gl.Framebuffer, _textures.Bind(picture).Framebuffer);
        Texture result = ReadPixels(width, height);
        Gl.BindFramebuffer(Gl.Framebuffer, 0);
        picture.Destroy();
        return result;
    }

    private static Texture ReadPixels(int width, int height)
    {
        var pixels = new Color32[width * height];
        fixed (Color32* first = pixels)
            Gl.ReadPixels(0, 0, width, height, Gl.Rgba, Gl.UnsignedByte, first);
        return new Texture(width, height, pixels);
    }

    private void UpdateState()
    {
        UpdateSize();
        Application.SetFocus(Raylib.IsWindowFocused());
        bool isMinimised = Raylib.IsWindowMinimized();
        if (isMinimised == _isMinimised)
            return;
        _isMinimised = isMinimised;
        Application.SetPaused(PauseReasons.Minimised, isMinimised);
        Raylib.SetTargetFPS(isMinimised ? FramesPerSecondMinimised : FramesPerSecond);
    }

    private static void UpdateSize()
    {
        if (Raylib.GetScreenWidth() == Screen.Width && Raylib.GetScreenHeight() == Screen.Height)
            return;
        int monitor = Raylib.GetCurrentMonitor();
        int millimetres = Raylib.GetMonitorPhysicalWidth(monitor);
        float dpi = millimetres > 0 ? Raylib.GetMonitorWidth(monitor) / (millimetres / MillimetresInInch) : 96f;
        Screen.SetSize(Raylib.GetScreenWidth(), Raylib.GetScreenHeight(), dpi);
    }

    /// <summary>
    /// Software drivers take and free large blocks in each frame. Keeping them instead of asking the system again makes
    /// a frame three times as fast.
    /// </summary>
    private static void KeepMemory()
    {
        const int trimThreshold = -1;
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out nint libc)
            && NativeLibrary.TryGetExport(libc, "mallopt", out nint mallopt))
            ((delegate* unmanaged<int, int, int>)mallopt)(trimThreshold, 200_000_000);
    }
}
