/*
 * Holds the pause panel of a running game and switches the time scale between 0 and 1 with it.
 * Build creates the panel, the loading panel and the controller, and wires the buttons. PauseGame
 * and ResumeGame undo each other, while quitting restores the time, shows the loading panel and
 * leaves the rest to the listeners of QuitRequested.
 */
using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>The panel that stops all time in a single-player game.</summary>
public sealed class PauseMenuController : Component
{
    private const int PanelDepth = 32;

    /// <summary>The player leaves. Whoever listens saves the world and then loads the menu: the loading panel only waits.</summary>
    public event Action? QuitRequested;

    public static bool IsPaused { get; private set; }

    public required MenuPage PausePanel { get; init; }

    public required LoadingPanelManager LoadingPanel { get; init; }

    public static PauseMenuController Build(SceneObject parent)
    {
        MenuPage page = FrontLook.AddPage(parent, "PausePanel", "GameMenuWnd_GAME_MENU", 380, 200);
        page.SceneObject.Get<Panel>()!.Depth = PanelDepth;
        Look.ScreenShade(page.SceneObject);
        page.DefaultButton = FrontLook.AddButton(page.SceneObject, "Resume", "GameMenuWnd_BACK_GAME", 0f, 12f, 300);

        LoadingPanelManager loading = LoadingPanelManager.Build(parent);
        // The game shows its own spinner while it saves, and may have to ask the player something.
        loading.IsDiscreet = true;
        loading.LoadScene = false;
        loading.CancelButton.Enabled = false;

        // The controller has to exist before the buttons are wired, since their handlers are its
        // methods.
        var pause = new PauseMenuController { PausePanel = page, LoadingPanel = loading };
        // Going back and the default button both resume the game.
        page.Lead(pause.OnResumeClicked, pause.OnResumeClicked);
        FrontLook.AddButton(page.SceneObject, "Quit", "GameMenuWnd_QUIT_TITLE", 0f, -52f, 300, pause.OnQuitToMenuClicked, "button-blue");
        return parent.Add(pause);
    }

    public static void ShowAds(string placement) => VedeZezuzAdController.ShowAds(placement);

    public static void HideAds(string placement) => VedeZezuzAdController.HideAds(placement);

    public void PauseGame()
    {
        PausePanel.Enabled = true;
        Time.Scale = 0f;
        IsPaused = true;
        // The game is already stopped at this point, so it pauses without an ad controller too;
        // only the ad and the analytics call are left out.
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
    }

    /// <summary>
    /// The argument is the present state and not the wanted one: TogglePause(true) resumes and
    /// TogglePause(false) pauses.
    /// </summary>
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
        // Time has to run again before the game is left, because the scale would otherwise stay at
        // 0.
        Time.Scale = 1f;
        PausePanel.Enabled = false;
        // Shown before the event is raised, so that the panel is already up while the listeners
        // work.
        LoadingPanel.SceneObject.SetActive(true);
        VedeZezuzAdController.ShowAnalytics("Pause_Menu_Btn_Clk");
        QuitRequested?.Invoke();
    }

    /// <summary>
    /// The flag is static and outlives its controller. Quitting does not clear it, so each new
    /// controller does.
    /// </summary>
    protected override void OnCreated() => IsPaused = false;
}
