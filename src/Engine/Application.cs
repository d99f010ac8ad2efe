namespace Engine;

/// <summary>
/// The running program: one in a process. With a window the desktop steps it; a test steps it with a clock of its own.
/// </summary>
public static class Application
{
    private const double PhysicsStep = 1d / 50d;
    private static ObjectRegistry? _objects;
    private static RoutineRunner? _routines;
    private static double _nextPhysicsStep;

    public static bool IsRunning => _objects != null;

    /// <summary>The folder for everything that the player's games and settings need.</summary>
    public static string DataFolder { get; private set; } = "";

    /// <summary>The folder of the game's own files, beside the program. Nothing is written there.</summary>
    public static string ContentFolder { get; set; } = Path.Combine(AppContext.BaseDirectory, "data");

    /// <summary>True while the window is minimised, a full-screen ad is shown, or an outside page was opened.</summary>
    public static bool IsPaused { get; private set; }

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
    /// Asked when the player closes the window. Whoever answers true goes on alone and calls <see cref="Quit"/> when ready,
    /// so that a running game can be saved first.
    /// </summary>
    public static Func<bool>? QuitRequested { get; set; }

    /// <summary>Draws the frame, between the late steps and the routines that wait for the frame's end.</summary>
    public static Action? Draw { get; set; }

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
        IsPaused = HasFocus = IsQuitting = false;
        Time.Reset();
        Scenes.Reset();
        Tween.Reset();
        Fog.Reset();
        Input.Reset();
        Fingers.Reset();
        Screen.SetSize(1280, 720);
        Preferences.Open(Path.Combine(dataFolder, "preferences.txt"));
    }

    /// <summary>One frame, so many real seconds after the last.</summary>
    public static void Step(double seconds)
    {
        Time.Advance(seconds);
        AudioSource.Step(seconds);
        if (!HasFocus && Time.FrameCount == 1)
            SetFocus(true);
        Scenes.Step();
        Fingers.Step();
        for (; _nextPhysicsStep <= Time.Now; _nextPhysicsStep += PhysicsStep)
            Routines.Run(Wait.PhysicsStep);
        Objects.RunFrame();
        Routines.Run(null);
        Tween.StepAll();
        Objects.RunLateFrame();
        Draw?.Invoke();
        Routines.Run(Wait.EndOfFrame);
        Objects.Bury();
        Input.EndFrame();
    }

    public static void SetPaused(bool isPaused)
    {
        if (IsPaused == isPaused)
            return;
        IsPaused = isPaused;
        Objects.Notify(isPaused
            ? static component => component.OnApplicationPause(true)
            : static component => component.OnApplicationPause(false));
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
        Preferences.Save();
        Draw = null;
        QuitRequested = null;
        _objects = null;
        _routines = null;
    }
}
