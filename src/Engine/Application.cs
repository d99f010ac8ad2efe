namespace Engine;

/// <summary>Why the application is paused. Several reasons can hold at once.</summary>
[Flags]
public enum PauseReasons
{
    None = 0,
    Minimised = 1,
    FullScreenAd = 2,
    OutsidePage = 4,
}

/// <summary>
/// The running program: one in a process. With a window the desktop steps it; a test steps it with a clock of its own.
/// </summary>
public static class Application
{
    private const double PhysicsStep = 1d / 50d;
    private static ObjectRegistry? _objects;
    private static RoutineRunner? _routines;
    private static double _nextPhysicsStep;
    private static PauseReasons _pauseReasons;
    private static double _pageOpenedAt;
    private static FileLock? _dataFolderLock;

    public static bool IsRunning => _objects != null;

    /// <summary>The folder for everything that the player's games and settings need.</summary>
    public static string DataFolder { get; private set; } = "";

    /// <summary>Another running game has the data folder: this one may read there, and its preferences are never written.</summary>
    public static bool IsDataFolderTaken { get; private set; }

    /// <summary>The folder of the game's own files, beside the program. Nothing is written there.</summary>
    public static string ContentFolder { get; set; } = Path.Combine(AppContext.BaseDirectory, "data");

    /// <summary>True while the window is minimised, a full-screen ad is shown, or an outside page was opened.</summary>
    public static bool IsPaused => _pauseReasons != PauseReasons.None;

    public static bool HasFocus { get; private set; }

    /// <summary>True in builds for developers, which show debug views and forward their log.</summary>
    public static bool IsDevelopmentBuild { get; set; } =
#if DEBUG
        true;
#else
        false;
#endif

    /// <summary>True from the call of <see cref="Quit"/> on.</summary>
    public static bool IsQuitting { get; private set; }

    /// <summary>
    /// Asked when the player closes the window. Whoever returns true goes on alone and calls <see cref="Quit"/> when ready,
    /// so that a running game can be saved first.
    /// </summary>
    public static Func<bool>? QuitRequested { get; set; }

    /// <summary>Draws the frame, between the late steps and the routines that wait for the frame's end.</summary>
    public static Action? Draw { get; set; }

    /// <summary>Hands an address, or the path of a folder, to the system. The window sets it, or a test.</summary>
    public static Action<string>? AddressOpener { get; set; }

    /// <summary>The application has stopped. Whatever belongs to one run is forgotten now.</summary>
    public static event Action? Stopped;

    internal static ObjectRegistry Objects => _objects ?? throw new InvalidOperationException("No application is running.");

    internal static RoutineRunner Routines => _routines ?? throw new InvalidOperationException("No application is running.");

    /// <summary>Where one of the game's own files lies ("atlases/classic/blocks.png").</summary>
    public static string ContentPath(string name) => Path.Combine(ContentFolder, name);

    public static void Start(string dataFolder)
    {
        if (IsRunning)
            throw new InvalidOperationException("An application is running already.");
        Directory.CreateDirectory(dataFolder);
        DataFolder = dataFolder;
        _objects = new ObjectRegistry();
        _routines = new RoutineRunner();
        _nextPhysicsStep = 0d;
        HasFocus = IsQuitting = false;
        _pauseReasons = PauseReasons.None;
        Time.Reset();
        Scenes.Reset();
        Tween.Reset();
        Fog.Reset();
        Reachability.Override = null;
        EngineLog.PrintsInformation = true;
        Input.Reset();
        Fingers.Reset();
        AudioSource.AreAllPaused = false;
        Screen.SetSize(1280, 720);
        Screen.StaysAwake = false;
        // Whoever starts the game again at once may find the last one still saving.
        IsDataFolderTaken = !SpinWait.SpinUntil(
            () => (_dataFolderLock = FileLock.TryTake(Path.Combine(dataFolder, "game.lock"))) != null, TimeSpan.FromSeconds(3d));
        Preferences.Open(Path.Combine(dataFolder, "preferences.txt"), isReadOnly: IsDataFolderTaken);
    }

    /// <summary>One frame, so many real seconds after the last.</summary>
    public static void Step(double seconds)
    {
        Time.Advance(seconds, isGameHeld: (_pauseReasons & PauseReasons.FullScreenAd) != 0);
        AudioSource.Step(seconds);
        if (!HasFocus && Time.FrameCount == 1)
            SetFocus(true);
        // The browser takes a moment to come to the front; where none came, the game just goes on.
        if (HasFocus && (_pauseReasons & PauseReasons.OutsidePage) != 0 && Time.RealNow > _pageOpenedAt + 1d)
            SetPaused(PauseReasons.OutsidePage, false);
        Scenes.Step();
        Fingers.Step();
        for (; _nextPhysicsStep <= Time.Now; _nextPhysicsStep += PhysicsStep)
            Routines.Run(Wait.PhysicsStep);
        Objects.RunFrame();
        Routines.Run(null);
        Tween.StepAll();
        Objects.RunLateFrame();
        RunDraw();
        Routines.Run(Wait.EndOfFrame);
        Objects.Bury();
        Input.EndFrame();
    }

    /// <summary>Adds or takes away a reason to pause; the components hear of the first and the last one.</summary>
    public static void SetPaused(PauseReasons reason, bool isPaused)
    {
        bool wasPaused = IsPaused;
        _pauseReasons = isPaused ? _pauseReasons | reason : _pauseReasons & ~reason;
        if (IsPaused == wasPaused)
            return;
        Objects.Notify(isPaused
            ? static component => component.OnApplicationPause(true)
            : static component => component.OnApplicationPause(false));
    }

    /// <summary>Opens a web page or a letter in the player's own programs, and pauses until the player is back.</summary>
    public static void OpenAddress(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) || uri.Scheme is not ("http" or "https" or "mailto"))
        {
            EngineLog.Warning($"This is no address to open: {address}");
            return;
        }
        Open(uri.AbsoluteUri);
    }

    /// <summary>Shows a folder in the player's file manager, and pauses likewise. A file is never opened: it might be a program.</summary>
    public static void OpenFolder(string path)
    {
        // The separator at its end tells it from a program of the same name.
        if (Directory.Exists(path))
            Open(Path.Join(Path.GetFullPath(path), Path.DirectorySeparatorChar.ToString()));
        else
            EngineLog.Warning($"This is no folder to open: {path}");
    }

    public static void SetFocus(bool hasFocus)
    {
        if (HasFocus == hasFocus)
            return;
        HasFocus = hasFocus;
        Objects.Notify(hasFocus
            ? static component => component.OnApplicationFocus(true)
            : static component => component.OnApplicationFocus(false));
    }

    public static void NotifyLowMemory() => Objects.Notify(static component => component.OnLowMemory());

    /// <summary>Ends the program after this frame.</summary>
    public static void Quit() => IsQuitting = true;

    /// <summary>Tells everyone, destroys every object and writes the preferences.</summary>
    public static void Stop()
    {
        if (!IsRunning)
            return;
        SetFocus(false);
        Objects.Notify(static component => component.OnApplicationQuit());
        Objects.Clear(includeSurvivors: true);
        Objects.Bury();
        Preferences.SaveNow();
        _dataFolderLock?.Dispose();
        Draw = null;
        QuitRequested = null;
        AddressOpener = null;
        _objects = null;
        _routines = null;
        Stopped?.Invoke();
    }

    private static void RunDraw()
    {
        try
        {
            Draw?.Invoke();
        }
        catch (Exception error)
        {
            EngineLog.Exception(error);
        }
    }

    private static void Open(string address)
    {
        try
        {
            AddressOpener?.Invoke(address);
        }
        catch (Exception error)
        {
            EngineLog.Warning($"The address {address} can't be opened: {error.Message}");
            return;
        }
        _pageOpenedAt = Time.RealNow;
        SetPaused(PauseReasons.OutsidePage, true);
    }
}
