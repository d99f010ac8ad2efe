namespace Tessaly.Settings;

/// <summary>
/// Lives as long as the program. It tells the settings when the application is paused, and knows whether the last run came to
/// its end.
/// </summary>
public sealed class Immortal : Component
{
    private const int WidestUsualScreen = 2048;

    /// <summary>A host for routines that must outlive a scene.</summary>
    public static Immortal? Instance => One<Immortal>.Instance;

    /// <summary>The last run ended while the game was in front, without a goodbye. Whoever tells the player clears it.</summary>
    public bool HasCrashed { get; set; }

    /// <summary>Starts a routine that outlives windows and scenes.</summary>
    public static Routine Run(IEnumerator<Wait?> routine) =>
        (Instance ?? new SceneObject(nameof(Immortal)).Add<Immortal>()).StartRoutine(routine);

    /// <summary>Leaves the full screen of a very wide monitor for one frame, so that the system picks its resolution anew.</summary>
    public static IEnumerator<Wait?> RefreshFullScreen()
    {
        if (Screen.Display is not { IsFullScreen: true, LargestWidth: > WidestUsualScreen } display)
            yield break;
        display.IsFullScreen = false;
        yield return null;
        display.IsFullScreen = true;
    }

    protected override void OnCreated()
    {
        if (!One.TryClaim(this))
        {
            SceneObject.Destroy();
            return;
        }
        SceneObject.SurviveSceneLoads();
    }

    protected override void OnApplicationPause(bool isPaused)
    {
        EngineLog.Information($"Application paused {isPaused}");
        OptionsStorage.NotifyApplicationPause(isPaused);
    }

    protected override void OnApplicationFocus(bool hasFocus)
    {
        // Only a run that was cut off leaves the mark behind.
        HasCrashed |= hasFocus && OptionsStorage.IsApplicationStarted;
        OptionsStorage.IsApplicationStarted = hasFocus;
        Preferences.Save();
        if (!hasFocus)
            EngineLog.Information("ApplicationEnterBackground!!! False");
    }
}
