namespace Tessaly.Menus;

/// <summary>Shows the game's name for a moment while the menu is made ready behind it.</summary>
public sealed class SplashManager : Component
{
    private const float ReadyProgress = 0.9f;

    public int NextSceneIndex { get; set; } = 1;

    /// <summary>The shortest time that the splash stays, in seconds.</summary>
    public float MinimumSplashTime { get; set; } = 5f;

    public LoadingBar? Progress { get; set; }

    protected override void OnFirstFrame() => StartRoutine(LoadSceneWithTimer());

    private IEnumerator<Wait?> LoadSceneWithTimer()
    {
        SceneLoad load = Scenes.LoadInBackground(NextSceneIndex, allowActivation: false);
        for (float timer = 0f; timer < MinimumSplashTime;)
        {
            timer += Time.Delta;
            Progress?.Show(timer / MinimumSplashTime);
            yield return null;
        }
        Progress?.Show(1f);
        while (!load.IsDone)
        {
            if (load.Progress >= ReadyProgress)
                load.AllowActivation = true;
            yield return null;
        }
    }
}
