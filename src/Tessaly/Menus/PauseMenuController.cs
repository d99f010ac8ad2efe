using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>The panel that stops all time in a single-player game.</summary>
public sealed class PauseMenuController : Component
{
    private const int PanelDepth = 32;

    /// <summary>The game was paused (true) or goes on.</summary>
    public event Action<bool>? PauseChanged;

    /// <summary>The player leaves. Whoever listens saves the world and then loads the menu: the loading panel only waits.</summary>
    public event Action? QuitRequested;

    public static bool IsPaused { get; private set; }

    public MenuPage PausePanel { get; private set; } = null!;

    public LoadingPanelManager LoadingPanel { get; private set; } = null!;

    public static void ShowAds(string placement)
    {
        VedeZezuzAdController.ShowBanner(placement);
        VedeZezuzAdController.ShowMrec(placement);
    }

    public static void HideAds(string placement)
    {
        VedeZezuzAdController.ShowBanner(placement);
        VedeZezuzAdController.HideMrec();
    }

    public void PauseGame()
    {
        PausePanel.Enabled = true;
        Time.Scale = 0f;
        IsPaused = true;
        PauseChanged?.Invoke(true);
        if (AdController.Instance is not { } ads)
            return;
        ads.ShowAd(AdType.INTERSTITIAL, "Pause_Btn_Clk_Gameplay", null);
        VedeZezuzAdController.ShowAnalytics("Pause_Btn_Clk");
    }

    public void ResumeGame()
    {
        PausePanel.Enabled = false;
        Time.Scale = 1f;
        IsPaused = false;
        EngineLog.Information("Resume Game clicked");
        PauseChanged?.Invoke(false);
    }

    public void TogglePause(bool isPaused)
    {
        if (isPaused)
            ResumeGame();
        else
            PauseGame();
    }

    public void OnResumeClicked() => ResumeGame();

    public void OnQuitToMenuClicked()
    {
        EngineLog.Information("Quit to Menu clicked");
        Time.Scale = 1f;
        PausePanel.Enabled = false;
        LoadingPanel.SceneObject.SetActive(true);
        VedeZezuzAdController.ShowAnalytics("Pause_Menu_Btn_Clk");
        QuitRequested?.Invoke();
    }

    protected override void OnCreated()
    {
        IsPaused = false;
        PausePanel = FrontLook.AddPage(SceneObject, "PausePanel", "GameMenuWnd_GAME_MENU", 380, 200, OnResumeClicked);
        SceneObject page = PausePanel.SceneObject;
        page.Get<Panel>()!.Depth = PanelDepth;
        Look.ScreenShade(page);
        PausePanel.DefaultButton = FrontLook.AddButton(page, "Resume", "GameMenuWnd_BACK_GAME", 0f, 12f, 300, OnResumeClicked);
        FrontLook.AddButton(page, "Quit", "GameMenuWnd_QUIT_TITLE", 0f, -52f, 300, OnQuitToMenuClicked, "button-blue");
        LoadingPanel = LoadingPanelManager.Build(SceneObject);
        // The game shows its own spinner while it saves, and may have to ask the player something.
        LoadingPanel.IsDiscreet = true;
        LoadingPanel.LoadScene = false;
        LoadingPanel.CancelButton!.Enabled = false;
    }
}
