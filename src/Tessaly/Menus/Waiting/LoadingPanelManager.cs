using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>A panel that fills its bar over a fixed time, then goes on to a scene unless the player cancelled.</summary>
public sealed class LoadingPanelManager : Component
{
    private bool _isCanceled;

    /// <summary>Whether the end of the time, or the cancel button, loads a scene.</summary>
    public bool LoadScene { get; set; } = true;

    public int NextSceneIndex { get; set; } = 1;

    /// <summary>How long the bar fills, in seconds.</summary>
    public float LoadingTime { get; set; } = 15f;

    public LoadingBar? Progress { get; set; }

    public UIButtonAdv? CancelButton { get; set; }

    public void OnCancelButtonClicked()
    {
        EngineLog.Information("Loading canceled by player!");
        _isCanceled = true;
        if (LoadScene)
            Scenes.Load(MenuScene.Name);
    }

    protected override void OnEnabled()
    {
        _isCanceled = false;
        if (CancelButton != null)
            CancelButton.Clicked += OnCancelButtonClicked;
        StartRoutine(StartLoading());
    }

    protected override void OnDisabled()
    {
        if (CancelButton != null)
            CancelButton.Clicked -= OnCancelButtonClicked;
    }

    private IEnumerator<Wait?> StartLoading()
    {
        for (float timer = 0f; timer < LoadingTime;)
        {
            if (_isCanceled)
                yield break;
            timer += Time.Delta;
            Progress?.Show(timer / LoadingTime);
            yield return null;
        }
        Progress?.Show(1f);
        if (!_isCanceled && LoadScene)
            Scenes.Load(NextSceneIndex);
    }
}
