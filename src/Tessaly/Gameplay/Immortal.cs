using Tessaly.Saves;

namespace Tessaly.Gameplay;

/// <summary>Lives as long as the program and tells the settings when the application is paused.</summary>
public sealed class Immortal : Component
{
    private static Immortal? _instance;

    /// <summary>A host for routines that must outlive a scene.</summary>
    public static Immortal? Instance => Alive(_instance);

    protected override void OnCreated()
    {
        if (Instance != null)
        {
            SceneObject.Destroy();
            return;
        }
        _instance = this;
        SceneObject.SurviveSceneLoads();
    }

    protected override void OnApplicationPause(bool isPaused)
    {
        EngineLog.Information($"Application paused {isPaused}");
        OptionsStorage.NotifyApplicationPause(isPaused);
    }
}
