using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>Leads from the main panel over the kind of game to a named world, and hands the choice to the game scene.</summary>
public sealed class MainMenuManager : Component
{
    private const string SelectedModeKey = "SelectedMode";
    private const float PanelSeconds = 5f;

    public enum Mode
    {
        None = 0,
        Survival = 1,
        Creative = 2,
    }

    public SceneObject MainMenuPanel { get; set; } = null!;

    public SceneObject ExitPanel { get; set; } = null!;

    public SceneObject ModePanel { get; set; } = null!;

    public SceneObject SurvivalModePanel { get; set; } = null!;

    public SceneObject CreativeModePanel { get; set; } = null!;

    public LoadingPanelManager LoadingPanel { get; set; } = null!;

    public Sprite SurvivalPicture { get; set; } = null!;

    public Sprite CreativePicture { get; set; } = null!;

    public TextField SurvivalInput { get; set; } = null!;

    public TextField CreativeInput { get; set; } = null!;

    public WorldSettingsDropdownController WorldSettings { get; set; } = null!;

    /// <summary>Tells what is wrong with a name.</summary>
    public MessageWnd MessageWnd { get; set; } = null!;

    public Mode CurrentMode { get; private set; }

    public void OpenModePanel()
    {
        MainMenuPanel.SetActive(false);
        ModePanel.SetActive(true);
        VedeZezuzAdController.ShowInterAd("Main_Menu_Open");
        VedeZezuzAdController.ShowAnalytics("Main_Menu_Open");
        StartRoutine(LoadPanel());
    }

    public void CloseModePanel()
    {
        ModePanel.SetActive(false);
        MainMenuPanel.SetActive(true);
        VedeZezuzAdController.ShowAnalytics("Close_Mode_Panel");
    }

    public void OpenSurvivalPanel()
    {
        OpenWorldPanel(SurvivalModePanel, CreativeModePanel, Mode.Survival);
        WorldSettings.Show(withCreatures: true);
        SurvivalInput.IsSelected = true;
        Globals.GameType = GameType.Survival;
        Globals.MobType = WorldSettings.Mob;
    }

    public void OpenCreativePanel()
    {
        OpenWorldPanel(CreativeModePanel, SurvivalModePanel, Mode.Creative);
        WorldSettings.Show(withCreatures: false);
        CreativeInput.IsSelected = true;
        Globals.GameType = GameType.Creative;
        Globals.MapType = WorldSettings.Map;
    }

    /// <summary>Back from the name of the world to the kind of game.</summary>
    public void CloseWorldPanel()
    {
        SurvivalModePanel.SetActive(false);
        CreativeModePanel.SetActive(false);
        WorldSettings.Hide();
        ModePanel.SetActive(true);
    }

    public void OpenExitPanel()
    {
        ExitPanel.SetActive(true);
        VedeZezuzAdController.ShowAnalytics("Exit_Btn_Clk");
    }

    public void ExitNo()
    {
        ExitPanel.SetActive(false);
        VedeZezuzAdController.ShowAnalytics("Exit_No_Btn_Clk");
    }

    public void ExitYes()
    {
        VedeZezuzAdController.ShowAnalytics("Exit_Yes_Btn_Clk");
        Application.Quit();
    }

    /// <summary>Starts the world of the typed name: a new one, or the one that is called so already.</summary>
    public void OnOkButtonPressed()
    {
        bool isSurvival = SurvivalModePanel.IsActive;
        if (!isSurvival && !CreativeModePanel.IsActive)
            return;
        string name = (isSurvival ? SurvivalInput : CreativeInput).Value.Trim();
        if (FindFault(name) is { } fault)
        {
            MessageWnd.Show(LangResources.Errors.Error, fault);
            return;
        }
        if (TryOpen(name) is not { } savedGame)
        {
            MessageWnd.Show(LangResources.Errors.Error, LangResources.Messages.WorldIsCorrupted);
            return;
        }

        CurrentMode = isSurvival ? Mode.Survival : Mode.Creative;
        Globals.GameType = isSurvival ? GameType.Survival : GameType.Creative;
        Globals.MobType = WorldSettings.Mob;
        Globals.MapType = WorldSettings.Map;
        Globals.SavedGame = savedGame;
        Globals.WorldName = name;
        Globals.IsMultiplayerMode = false;
        EngineLog.Information($"[MainMenuManager] Starting game. Mode: {Globals.GameType}, Mob: {Globals.MobType}, "
            + $"Map: {Globals.MapType}, World: {name}");
        VedeZezuzAdController.ShowAnalytics($"Start_Game_{CurrentMode}_{name}");

        LoadingPanel.LoadScene = true;
        LoadingPanel.NextSceneIndex = Scenes.ActiveIndex + 1;
        LoadingPanel.SceneObject.SetActive(true);
        VedeZezuzAdController.ShowInterAd("Gameplay_Load_Ad");
        StartRoutine(StartGameLoading());
    }

    /// <summary>What is wrong with a world's name, or null.</summary>
    public static string? FindFault(string name)
    {
        if (name.Length == 0)
            return LangResources.Messages.PleaseEnterWorldName;
        if (!Tools.IsASCIIString(name))
            return LangResources.Messages.EnglishOnly;
        return WorldFolders.IsAllowedName(name) ? null : LangResources.Messages.SpecialCharacter;
    }

    protected override void OnFirstFrame()
    {
        ExitPanel.SetActive(false);
        LoadingPanel.SceneObject.SetActive(false);
        CurrentMode = (Mode)Preferences.GetInt(SelectedModeKey);
        UpdateModeButtons(CurrentMode);
    }

    /// <summary>The world of a name, which need not be there yet; null when its level file can't be read.</summary>
    private static SavedGame? TryOpen(string name)
    {
        try
        {
            return new SavedGame($"{OptionsStorage.PersistentDataPath}/{name}", name);
        }
        catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            EngineLog.Exception(error);
            return null;
        }
    }

    private void OpenWorldPanel(SceneObject shown, SceneObject hidden, Mode mode)
    {
        ModePanel.SetActive(false);
        hidden.SetActive(false);
        shown.SetActive(true);
        CurrentMode = mode;
        Preferences.SetInt(SelectedModeKey, (int)mode);
        Preferences.Save();
        UpdateModeButtons(mode);
        VedeZezuzAdController.ShowAnalytics($"Select_{mode}_Mode");
        VedeZezuzAdController.ShowAnalytics($"Open_{mode}_Panel");
    }

    private void UpdateModeButtons(Mode mode)
    {
        SurvivalPicture.SpriteName = mode == Mode.Survival ? "mode-survival-selected" : "mode-survival";
        CreativePicture.SpriteName = mode == Mode.Creative ? "mode-creative-selected" : "mode-creative";
    }

    private IEnumerator<Wait?> LoadPanel()
    {
        LoadingPanel.LoadScene = false;
        LoadingPanel.LoadingTime = PanelSeconds;
        LoadingPanel.SceneObject.SetActive(true);
        yield return Wait.Seconds(PanelSeconds);
        LoadingPanel.SceneObject.SetActive(false);
    }

    private static IEnumerator<Wait?> StartGameLoading()
    {
        yield return Wait.EndOfFrame;
        yield return Wait.Seconds(0.2);
        Scenes.LoadInBackground(GameScene.Name);
    }
}
