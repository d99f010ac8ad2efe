/*
 * Switches between the panels that lead to a new world, of which ShowOnly leaves at most one
 * active. Opening the survival or creative panel stores the mode and sets the game type; the OK
 * button then reads the mode from the panel that is open, checks the name, fills Globals and
 * starts a routine that loads the game scene. The loading panel serves twice: for a few seconds
 * when a choice of mode or world opens, and without a time limit on the way to the game.
 */
using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.Saves;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>Leads from the home page over the kind of game to a named world, and hands the choice to the game scene.</summary>
public sealed class MainMenuManager : Component
{
    private const string SelectedModeKey = "SelectedMode";
    private const float PanelSeconds = 5f;
    /// <summary>
    /// The routine that hides the loading panel after PanelSeconds. It is kept so that it can be
    /// stopped before the panel is shown again.
    /// </summary>
    private Routine? _loadPanel;

    /// <summary>
    /// The numbers are written to the preferences, so changing one would change the meaning of a
    /// stored choice.
    /// </summary>
    public enum Mode
    {
        None = 0,
        Survival = 1,
        Creative = 2,
    }

    public required SceneObject MainMenuPanel { get; init; }

    public required LoadingPanelManager LoadingPanel { get; init; }

    /// <summary>Tells what is wrong with a name.</summary>
    public required Prompts Prompts { get; init; }

    public required SceneObject ExitPanel { get; init; }

    public required SceneObject ModePanel { get; init; }

    public required SceneObject SelectWorldModePanel { get; init; }

    public required SceneObject SurvivalModePanel { get; init; }

    public required SceneObject CreativeModePanel { get; init; }

    public required UIButtonAdv SurvivalButton { get; init; }

    public required UIButtonAdv CreativeButton { get; init; }

    public required TextField SurvivalInput { get; init; }

    public required TextField CreativeInput { get; init; }

    public required WorldSettingsDropdownController WorldSettings { get; init; }

    public Mode CurrentMode { get; private set; }

    public static void ShowAds(string placement) => VedeZezuzAdController.ShowAds(placement);

    /// <summary>Back to the banner alone for the next placement; a medium rectangle stays as it is.</summary>
    public static void HideAds(string placement) => VedeZezuzAdController.ShowBanner(placement);

    public void OpenModePanel()
    {
        ShowOnly(ModePanel);
        VedeZezuzAdController.ShowInterAd("Main_Menu_Open");
        VedeZezuzAdController.ShowAnalytics("Main_Menu_Open");
        RestartLoadPanel();
    }

    public void CloseModePanel() => ShowOnly(MainMenuPanel, "Close_Mode_Panel");

    public void OpenSelectModePanel()
    {
        ShowOnly(SelectWorldModePanel, "Open_Select_World_Panel");
        RestartLoadPanel();
    }

    public void CloseSelectModePanel() => ShowOnly(ModePanel, "Close_Select_World_Panel");

    public void OpenSurvivalPanel()
    {
        SelectSurvivalMode();
        ShowOnly(SurvivalModePanel, "Open_Survival_Panel");
        Globals.GameType = GameType.Survival;
        // Must follow ShowOnly, which hides the world settings on every change of panel.
        WorldSettings.Show(isSurvival: true);
        SurvivalInput.Value = "";
        SurvivalInput.IsSelected = true;
    }

    public void OpenCreativePanel()
    {
        SelectCreativeMode();
        ShowOnly(CreativeModePanel, "Open_Creative_Panel");
        Globals.GameType = GameType.Creative;
        WorldSettings.Show(isSurvival: false);
        CreativeInput.Value = "";
        CreativeInput.IsSelected = true;
    }

    public void SelectSurvivalMode() => SelectMode(Mode.Survival);

    public void SelectCreativeMode() => SelectMode(Mode.Creative);

    public void CloseSurvivalPanel() => ShowOnly(ModePanel);

    public void CloseCreativePanel() => ShowOnly(ModePanel);

    public void OpenExitPanel() => ShowOnly(ExitPanel, "Exit_Btn_Clk");

    public void ExitNo() => ShowOnly(MainMenuPanel, "Exit_No_Btn_Clk");

    public void ExitYes()
    {
        ShowOnly(MainMenuPanel, "Exit_Yes_Btn_Clk");
        Application.Quit();
    }

    /// <summary>Starts the world of the typed name: a new one, or the one that is called so already.</summary>
    public void OnOkButtonPressed()
    {
        // The open panel decides, not CurrentMode, which also holds the choice restored from the
        // last visit. With neither panel open the press is ignored.
        bool isSurvival = SurvivalModePanel.IsActive;
        if (!isSurvival && !CreativeModePanel.IsActive)
            return;
        string name = (isSurvival ? SurvivalInput : CreativeInput).Value.Trim();
        GameType mode = isSurvival ? GameType.Survival : GameType.Creative;
        // A fault is told and the method ends before anything is changed, so the panel stays open
        // with the typed name for another try.
        if (FindObstacle(name, mode) is { } fault)
        {
            Prompts.Tell(LangResources.Messages.EnterWorldName, fault);
            return;
        }

        CurrentMode = isSurvival ? Mode.Survival : Mode.Creative;
        Globals.GameType = mode;
        Globals.WorldName = name;
        // Comes after the game type and the name are set and before ShowOnly hides the settings.
        WorldSettings.UpdateGlobalsAndSavedGame();
        Globals.IsMultiplayerMode = false;
        EngineLog.Information($"[MainMenuManager] Starting game. Mode: {Globals.GameType}, Mob: {Globals.MobType}, "
            + $"Map: {Globals.MapType}, World: {name}");
        // No panel equals null, so this hides them all.
        ShowOnly(null, $"Start_Game_{CurrentMode}_{name}");
        ShowLoadingPanel(leadsToGame: true);
        VedeZezuzAdController.ShowInterAd("Gameplay_Load_Ad");
        StartRoutine(StartGameLoading());
    }

    public void OnCancelButtonClicked()
    {
        EngineLog.Information("Loading cancelled by user.");
        LoadingPanel.SceneObject.SetActive(false);
        LoadingPanelManager.CancelToMenu();
        VedeZezuzAdController.ShowAnalytics("Cancel_Loading_Game");
    }

    /// <summary>
    /// Marks the button of the mode and makes it the default of the panel. With Mode.None neither
    /// is marked, but survival is still the default.
    /// </summary>
    public void UpdateModeButtons(Mode mode)
    {
        SurvivalButton.SetFace(mode == Mode.Survival ? "button" : "button-blue");
        CreativeButton.SetFace(mode == Mode.Creative ? "button" : "button-blue");
        ModePanel.Get<MenuPage>()!.DefaultButton = mode == Mode.Creative ? CreativeButton : SurvivalButton;
    }

    protected override void OnFirstFrame()
    {
        // Only restores the choice. SelectMode is not used here, as it would store the value again
        // and report a selection the player did not make.
        CurrentMode = (Mode)Preferences.GetInt(SelectedModeKey);
        UpdateModeButtons(CurrentMode);
        LoadingPanel.CancelButton.Enabled = false;
        LoadingPanel.Canceled += OnCancelButtonClicked;
    }

    /// <summary>
    /// Returns null when the world can be started. The name is checked first; only a valid one is
    /// resolved to the world it would open, and that world must not be in use already.
    /// </summary>
    private static string? FindObstacle(string name, GameType mode) =>
        WorldNames.FindFault(name) ?? (WorldLock.IsTaken(WorldNames.FindToOpen(name, mode).Path.FullName) ? Language.Get("Game_WORLD_IS_OPEN") : null);

    private static IEnumerator<Wait?> StartGameLoading()
    {
        // The waits let the loading panel appear before the load begins.
        yield return Wait.EndOfFrame;
        yield return Wait.Seconds(0.2);
        // The game scene reports its progress on the loading panel that outlives this one.
        ProgressBar.Instance?.SetProgress(0, Language.Get("MainMenu_LOADING") + "...");
        Scenes.LoadInBackground(GameScene.Name);
    }

    /// <summary>
    /// Saved at once, so the choice is kept even if the player leaves without starting a world.
    /// </summary>
    private void SelectMode(Mode mode)
    {
        CurrentMode = mode;
        Preferences.SetInt(SelectedModeKey, (int)mode);
        Preferences.Save();
        UpdateModeButtons(mode);
        VedeZezuzAdController.ShowAnalytics($"Select_{mode}_Mode");
    }

    /// <summary>
    /// Activates the given panel and hides the rest; null hides them all. The world settings are
    /// hidden too, so a caller that needs them shows them afterwards.
    /// </summary>
    private void ShowOnly(SceneObject? shown, string? analyticsEvent = null)
    {
        WorldSettings.Hide();
        SceneObject[] panels = [MainMenuPanel, ExitPanel, ModePanel, SelectWorldModePanel, SurvivalModePanel, CreativeModePanel];
        foreach (SceneObject panel in panels)
            panel.SetActive(panel == shown);
        if (analyticsEvent != null)
            VedeZezuzAdController.ShowAnalytics(analyticsEvent);
    }

    /// <summary>Starts the panel's time anew.</summary>
    private void ShowLoadingPanel(bool leadsToGame)
    {
        // A timer still running would hide the new panel too early. If one panel opens at 0 s and
        // the next at 3 s, the old timer would end at 5 s, only 2 s into the second showing.
        _loadPanel?.Stop();
        // Switched off while its values are set and on again after them, so a panel that was still
        // showing starts afresh with the new values.
        LoadingPanel.SceneObject.SetActive(false);
        LoadingPanel.IsDiscreet = !leadsToGame;
        LoadingPanel.LoadScene = leadsToGame;
        LoadingPanel.NextSceneIndex = Scenes.ActiveIndex + 1;
        LoadingPanel.SceneObject.SetActive(true);
    }

    private void RestartLoadPanel()
    {
        ShowLoadingPanel(leadsToGame: false);
        // Only the short showing gets a timer. On the way to the game none is started, so the
        // panel is not hidden after PanelSeconds.
        _loadPanel = StartRoutine(LoadPanel());
    }

    private IEnumerator<Wait?> LoadPanel()
    {
        yield return Wait.Seconds(PanelSeconds);
        LoadingPanel.SceneObject.SetActive(false);
    }
}
