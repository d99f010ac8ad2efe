using System.Diagnostics;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>The window: it draws the running application, feeds it with input and sound, and keeps its pace.</summary>
public sealed unsafe class GameWindow : IDisposable
{
    private const int FramesPerSecondMinimised = 10;

    private readonly TextureStore _textures = new();
    private readonly SceneRenderer _scene;
    private readonly CanvasRenderer _canvas;
    private readonly InputQueue _events = new();
    private readonly InputReader _input;
    private readonly SoundOutput _sound;
    private readonly MemoryWatch _memory = new();
    private readonly FramePace _pace = new();
    private readonly Stopwatch _clock = new();
    private bool _isCloseRequested;

    /// <summary>Opens the window. An application must be running, and all later calls come from this thread.</summary>
    /// <exception cref="WindowException">There is no screen, or no OpenGL 3.3.</exception>
    public GameWindow(string title, int width = 1280, int height = 720, bool isHidden = false)
    {
        KeepMemory();
        WindowLog.Start();
        Native = new NativeWindow(title, width, height, isHidden);
        Gl.Load(static name => SDL_GL_GetProcAddress(name));
        _scene = new SceneRenderer(_textures);
        _canvas = new CanvasRenderer(_textures);
        PointerReports.Correct();
        _input = new InputReader(Native, _events);
        _sound = new SoundOutput();
        UpdateSize();
        Screen.Display = Native;
        Application.Draw = DrawFrame;
        Application.AddressOpener = static address => Process.Start(new ProcessStartInfo(address) { UseShellExecute = true })?.Dispose();
        Camera.CaptureHandler = Capture;
        Input.KeyNamer = KeyMap.GetName;
        Input.ClipboardReader = static () => SDL_GetClipboardText() ?? "";
        Input.ClipboardWriter = static text => SDL_SetClipboardText(text);
    }

    /// <summary>False lets one frame follow the other without a rest, to measure them.</summary>
    public bool KeepsPace { get; init; } = true;

    internal NativeWindow Native { get; }

    /// <summary>True while something that the player did still waits for its frame.</summary>
    internal bool HasWaitingInput => !_events.IsEmpty;

    /// <summary>Runs one frame and returns false when the program shall end.</summary>
    public bool Step()
    {
        ReadEvents();
        // Closing is a request: a running game saves first and quits then.
        if (Interlocked.Exchange(ref _isCloseRequested, false) && Application.QuitRequested?.Invoke() != true)
            Application.Quit();
        UpdateState();
        _memory.Step();
        _events.Deal();
        double seconds = _clock.Elapsed.TotalSeconds;
        _clock.Restart();
        Application.Step(seconds);
        _sound.Step();
        ApplyWishes();
        Native.Present();
        if (KeepsPace)
            _pace.Wait(Native.IsMinimised ? FramesPerSecondMinimised : FramePace.GetRate(Native.MonitorRate));
        return !Application.IsQuitting;
    }

    /// <summary>Does what the player's click on the window's cross does. It may be called on any thread.</summary>
    public void RequestClose() => Volatile.Write(ref _isCloseRequested, true);

    /// <summary>Shows a picture in the window's corner and in the list of open windows.</summary>
    public void SetIcon(Texture picture) => Native.SetIcon(picture);

    /// <summary>Draws the present state once more and returns the picture.</summary>
    public Texture TakePicture()
    {
        DrawFrame();
        return ReadPixels(Screen.Width, Screen.Height);
    }

    public void Dispose()
    {
        Screen.Display = null;
        Application.Draw = null;
        Camera.CaptureHandler = null;
        Input.KeyNamer = null;
        Input.ClipboardReader = null;
        Input.ClipboardWriter = null;
        _sound.Dispose();
        Native.Dispose();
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

    private void ReadEvents()
    {
        SDL_Event happened;
        while (SDL_PollEvent(&happened))
        {
            if (happened.Type is SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED or SDL_EventType.SDL_EVENT_QUIT)
                RequestClose();
            else if (happened.Type is SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED && !happened.adevice.recording)
                _sound.OnDeviceAdded(happened.adevice.which);
            else if (happened.Type is SDL_EventType.SDL_EVENT_AUDIO_DEVICE_REMOVED)
                _sound.OnDeviceRemoved(happened.adevice.which);
            else
                _input.Read(happened);
        }
        _input.EndFrame();
    }

    private void UpdateState()
    {
        UpdateSize();
        Application.SetFocus(Native.HasFocus);
        Application.SetPaused(PauseReasons.Minimised, Native.IsMinimised);
    }

    private void UpdateSize()
    {
        (int width, int height) = Native.SizeInPixels;
        Screen.SetSize(width, height, Screen.UsualDpi * Native.Scale);
    }

    /// <summary>Does what the frame asked of the pointer and the screen saver.</summary>
    private void ApplyWishes()
    {
        Native.HoldsPointer = Input.IsPointerCaptured && Native.HasFocus;
        if (Screen.StaysAwake && !Native.IsMinimised)
            SDL_DisableScreenSaver();
        else
            SDL_EnableScreenSaver();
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
