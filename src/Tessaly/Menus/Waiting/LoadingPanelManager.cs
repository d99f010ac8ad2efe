using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Online;
using Tessaly.Saves;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>A panel that fills its bar over a fixed time, then goes on to a scene unless the player cancelled.</summary>
public sealed class LoadingPanelManager : Component
{
    private const int PanelDepth = 80;
    private bool _isCanceled;

    /// <summary>The player pressed the cancel button.</summary>
    public event Action? Canceled;

    /// <summary>Whether the end of the time, or the cancel button, loads a scene.</summary>
    public bool LoadScene { get; set; } = true;

    public int NextSceneIndex { get; set; } = 1;

    /// <summary>How long the bar fills, in seconds.</summary>
    public float LoadingTime { get; set; } = 15f;

    /// <summary>The panel runs unseen and takes no click, unless a full-screen ad is showing.</summary>
    public bool IsDiscreet { get; set; }

    /// <summary>All that can be seen of the panel.</summary>
    public required SceneObject Cover { get; init; }

    public required LoadingBar Progress { get; init; }

    public required UIButtonAdv CancelButton { get; init; }

    /// <summary>Makes a hidden panel.</summary>
    public static LoadingPanelManager Build(SceneObject parent)
    {
        var panel = new SceneObject("LoadingPanel", parent, isActive: false);
        panel.Add<Panel>().Depth = PanelDepth;
        SceneObject cover = Look.Node(panel, "Cover");
        FrontLook.AddLandscape(cover);
        Look.ScreenShade(cover);
        FrontLook.AddLine(cover, "Title", "Front_LOADING", 0f, 70f, 600, 34);
        return panel.Add(new LoadingPanelManager
        {
            Cover = cover,
            Progress = FrontLook.AddLoadingBar(cover, 0f),
            CancelButton = FrontLook.AddButton(cover, "Cancel", "Common_CANCEL", 0f, -160f, 220, face: "button-quiet"),
        });
    }

    /// <summary>Gives up a load, and starts the menu afresh.</summary>
    public static void CancelToMenu()
    {
        StopTransfers();
        Scenes.Load(MenuScene.Name);
    }

    /// <summary>Ends whatever a cancelled load still has going on the network.</summary>
    public static void StopTransfers()
    {
        FileHelper.Instance?.StopDownloadMapFile();
        Multiplayer.Instance.HardDisconnect();
    }

    public static void AppOpen()
    {
        EngineLog.Information("AppOpen called! Initialize ads, analytics, etc.");
        VedeZezuzAdController.ShowAppOpen("Splash");
    }

    public void OnCancelButtonClicked()
    {
        EngineLog.Information("Loading canceled by player!");
        _isCanceled = true;
        // Whoever listens leads back by a way of their own.
        if (Canceled != null)
        {
            Canceled();
            return;
        }
        StopTransfers();
        if (LoadScene)
            Scenes.Load(MenuScene.Name);
    }

    protected override void OnCreated() => CancelButton.Clicked += OnCancelButtonClicked;

    protected override void OnEnabled()
    {
        _isCanceled = false;
        ShowCover();
        StartRoutine(StartLoading());
    }

    protected override void OnFrame() => ShowCover();

    private void ShowCover() => Cover.SetActive(!IsDiscreet || AdsManager.IsDisplayingFullscreenAds);

    private IEnumerator<Wait?> StartLoading()
    {
        for (float timer = 0f; timer < LoadingTime;)
        {
            if (_isCanceled)
                yield break;
            timer += Time.Delta;
            Progress.Show(timer / LoadingTime);
            yield return null;
        }
        Progress.Show(1f);
        if (!_isCanceled && LoadScene)
            Scenes.Load(NextSceneIndex);
    }
}
