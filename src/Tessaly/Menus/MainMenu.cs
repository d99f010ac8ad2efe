using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.Sounds;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>
/// Runs the menu scene: it shows and hides the home page, keeps the fade, the spinner and the windows that all roads share,
/// and sends each button of the home page on its road.
/// </summary>
public sealed class MainMenu : Component
{
    /// <summary>The fade behind the lists of worlds and rooms.</summary>
    public const float LightFade = 0.4f;

    /// <summary>The fade behind other windows.</summary>
    public const float DarkFade = 0.6f;

    private const int LoaderDepth = 90;
    private readonly Dictionary<Template, Component> _windows = [];
    private Loader? _loader;
    private MemoryController? _memoryController;

    public static event Action? FadeClicked;

    /// <summary>The player wants to play with others and has accepted the agreement. A world comes along when it is to be shared.</summary>
    public event Action<SavedGame?>? MultiplayerRequested;

    /// <summary>The game scene is about to take over: whatever still writes to the loading panel has to stop.</summary>
    public event Action? HandingOver;

    public required HomePage Home { get; init; }

    /// <summary>Darkens the landscape behind the windows.</summary>
    public required TweenColor Fade { get; init; }

    public required AdsService Banners { get; init; }

    /// <summary>The world of the next game.</summary>
    public SavedGame? SavedGame { get; set; }

    public Prompts Prompts => field ??= new Prompts(SceneObject);

    public SinglePlayerRoad SinglePlayer => field ??= new SinglePlayerRoad(this);

    public MultiplayerRoad Together { get; private set; } = null!;

    public MessageWnd MessageWnd => Prompts.MessageWnd;

    public DialogWnd DialogWnd => Prompts.DialogWnd;

    public InputWnd InputWnd => Prompts.InputWnd;

    public InputCheckboxWnd InputCheckboxWnd => GetWindow<InputCheckboxWnd>(
        WindowTemplates.InputCheckbox, static window => window.Input.SceneObject.SetActive(false));

    public OptionsWnd OptionsWnd => GetWindow<OptionsWnd>(OptionsTemplates.Options, window => window.Closed += OnWindowClosed);

    public OnlineHelpWnd OnlineHelpWnd => GetWindow<OnlineHelpWnd>(HelpTemplates.OnlineHelp, window => window.Closed += ShowMainPage);

    public EulaWnd EulaWnd => Agreement.EulaWnd;

    public Loader Loader => _loader ??= BuildLoader();

    /// <summary>The loading panel. It lives on into the game scene.</summary>
    public ProgressBar ProgressBar { get; private set; } = null!;

    private AgreementRoad Agreement => field ??= new AgreementRoad(this);

    /// <summary>
    /// The menu's one window of a template. It is made hidden and wired on first use, and anew after a change of the language:
    /// ask for it each time.
    /// </summary>
    public T GetWindow<T>(Template template, Action<T>? wire = null) where T : Component
    {
        if (_windows.TryGetValue(template, out Component? known))
            return (T)known;
        T window = template.CloneHidden(SceneObject, wire);
        _windows.Add(template, window);
        return window;
    }

    /// <summary>Shows or hides the home page.</summary>
    public void SetMainButtonsState(bool state) => Home.Enabled = state;

    /// <summary>Fades in to an alpha, or out from it. An action follows the fade; the loading panel shows 5 % meanwhile.</summary>
    public void SetFadeSpriteState(bool state, float alpha, Action? action = null)
    {
        Fade.To = Fade.To.WithAlpha(alpha);
        if (state)
            Fade.PlayForward();
        else
            Fade.PlayReverse();
        if (action == null)
            return;
        this.DelayedStart(() => ProgressBar.SetProgress(5, null), 0.3f);
        AfterFade(action);
    }

    /// <summary>Shows or hides the spinner on the way to a game. Escape gives that up.</summary>
    public void SetLoaderState(bool state, bool withFade = false, Action? action = null, float alpha = LightFade)
    {
        Loader.Enabled = state;
        WindowStack.Set(Loader, state, LoadingPanelManager.CancelToMenu);
        if (withFade)
            SetFadeSpriteState(state, alpha);
        if (action != null)
            AfterFade(action);
    }

    /// <summary>Hides the home page and darkens the land for a window.</summary>
    public void LeaveMainPage(float alpha = DarkFade)
    {
        SetMainButtonsState(false);
        SetFadeSpriteState(true, alpha);
    }

    public void ShowMainPage() => SetMainButtonsState(true);

    /// <summary>Starts the road to the rooms. Its first step is the agreement, until that was accepted.</summary>
    public void PlayTogether(SavedGame? worldToShare = null)
    {
        LeaveMainPage(LightFade);
        Agreement.Start(accepted: () => MultiplayerRequested?.Invoke(worldToShare));
    }

    /// <summary>Hands <see cref="SavedGame"/> to the game scene.</summary>
    public void LoadGameLevel(bool isMultiplayer)
    {
        HandingOver?.Invoke();
        Globals.SavedGame = SavedGame;
        Globals.IsMultiplayerMode = isMultiplayer;
        if (!isMultiplayer)
            ProgressBar.SetProgress(ProgressBar.Progress + 10, null);
        new GameLauncher(this).Start();
    }

    /// <summary>Hides every window that the menu has made, unanswered.</summary>
    public void CloseAllWnd()
    {
        Prompts.Hide();
        foreach (Component window in _windows.Values.ToList())
        {
            (window as OptionsWnd)?.HideAll();
            WindowStack.Remove(window);
            window.SceneObject.SetActive(false);
        }
        foreach (DefaultWnd window in SceneObject.GetAllInChildren<DefaultWnd>())
            window.Hide();
        foreach (MenuPage page in SceneObject.GetAllInChildren<MenuPage>())
            page.Enabled = false;
        SceneObject.Get<WorldSettingsDropdownController>()?.Hide();
    }

    public void ShowQuitDialog()
    {
        Audio.PlayButtonClick();
        SetMainButtonsState(false);
        Prompts.Ask(Language.Get("MainMenu_WANTEXIT"), null, LangResources.Windows.Yes, LangResources.Windows.No, Quit, ShowMainPage);
    }

    /// <summary>Asks whether the game is played by touch or with mouse and keys.</summary>
    public void SetTouchSupport()
    {
        SetMainButtonsState(false);
        InputCheckboxWnd window = InputCheckboxWnd;
        window.OnceClosed(OnClosed);
        window.Checkbox.Caption!.Text = Language.Get("MainMenu_Donotaskagain");
        window.Show(Language.Get("MainMenu_TouchSurface"), Language.Get("MainMenu_WindowsStoreInputType"),
            Language.Get("MainMenu_TouchSurface"), Language.Get("MainMenu_Classical_PC"), 1f);

        void OnClosed(DefaultWnd.Result result, string text)
        {
            ShowMainPage();
            OptionsStorage.TouchOrClassicalAccepted = window.Checked;
            OptionsStorage.TouchOrClassical = result == DefaultWnd.Result.LeftButton;
        }
    }

    public static void OnFadeClicked() => FadeClicked?.Invoke();

    protected override void OnCreated()
    {
        Time.Scale = 1f;
        Globals.IsGameMode = false;
        Globals.IsMultiplayerMode = false;
        OptionsStorage.LoadPlayerName();
        ProgressBar = ProgressBar.Instance ?? BuildProgressBar();
        ProgressBar.Enabled = false;
        ProgressBar.Reset();
        ProgressBar.CancelButtonClicked += LoadingPanelManager.CancelToMenu;
        AtEnd(() => ProgressBar.CancelButtonClicked -= LoadingPanelManager.CancelToMenu);
        Language.Changed += OnLanguageChanged;
        AtEnd(() => Language.Changed -= OnLanguageChanged);
        Fade.SceneObject.Get<TouchBox>()!.Pressed += OnFadePressed;
        Scenes.FindOnly<FileHelper>().WorldSetAside += TellOfWorldSetAside;
        WireHomePage();
        new StoreRoad(this).Wire();
        Together = new MultiplayerRoad(this);
        // What the last game left behind.
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
    }

    protected override void OnFirstFrame()
    {
        AdsManager.HideAllBannerAds(false);
        AdsManager.StartSession(isTestMode: false);
        this.DelayedStart(AskForAds, 0.5f);
        new CrossPromotion(this).Start();
        _memoryController = Scenes.FindOnly<MemoryController>();
        // A new player is led through the profile first.
        if (ProfileManager.IsFirstTime)
            return;
        _memoryController.ChangeViewDistanceClicked += OnChangeViewDistanceClicked;
        ShowMainPage();
    }

    /// <summary>The loading panel in the look of the menu.</summary>
    internal static ProgressBar BuildProgressBar()
    {
        var panel = ProgressBarTemplate.Instance.Clone<ProgressBar>();
        panel.SceneObject.SurviveSceneLoads();
        panel.SceneObject.Add<PageFit>();
        panel.SceneObject.Find("Fading")!.Get<Sprite>()!.Color = Look.Shade;
        FrontLook.AddLandscape(panel.SceneObject);
        return panel;
    }

    private static void AskForAds()
    {
        if (OptionsStorage.IsMainMenuFirstTimeShown)
            OptionsStorage.IsMainMenuFirstTimeShown = false;
        else
            AdsManager.ShowFullscreenAdWhenCached(LocationType.MainMenu);
        AdsManager.ShowBannerAd(LocationType.MainMenu);
    }

    // In a window of its own: it may come with any page, and for several worlds at once.
    private static void TellOfWorldSetAside(string name, string place) => NativePopups.ShowAlert(
        LangResources.Errors.Error, Language.Format("Game_WORLD_SET_ASIDE", name, place), LangResources.Windows.Ok, null);

    private static void OnFadePressed(bool isPressed)
    {
        if (!isPressed)
            OnFadeClicked();
    }

    private static void Quit()
    {
        OptionsStorage.IsApplicationStarted = false;
        Preferences.Save();
        Application.Quit();
    }

    private void WireHomePage()
    {
        Home.Back = ShowQuitDialog;
        Home.Shown += OnMainPageShown;
        Home.SinglePlayerButton.Clicked += FrontLook.WithClick(SinglePlayer.ShowWorlds);
        Home.MultiplayerButton.Clicked += FrontLook.WithClick(() => PlayTogether());
        Home.OptionsButton.Clicked += FrontLook.WithClick(() =>
        {
            LeaveMainPage();
            OptionsWnd.Enabled = true;
        });
        Home.HelpButton.Clicked += FrontLook.WithClick(() =>
        {
            LeaveMainPage();
            OnlineHelpWnd.Enabled = true;
        });
    }

    private void OnMainPageShown(bool isShown)
    {
        SetFadeSpriteState(!isShown, LightFade);
        if (isShown)
            AdsManager.ShowBannerAd(LocationType.MainMenu);
        else
            // The other pages need its corner.
            VedeZezuzAdController.HideMrec();
    }

    /// <summary>The options, the store or the skins were closed.</summary>
    internal void OnWindowClosed()
    {
        Audio.PlayButtonClick();
        ShowMainPage();
        Audio.PlaySounds();
    }

    private void OnChangeViewDistanceClicked()
    {
        _memoryController!.ChangeViewDistanceClicked -= OnChangeViewDistanceClicked;
        LeaveMainPage();
        OptionsWnd.OpenViewDistanceSlider();
    }

    // Windows write their captions once, when they are made.
    private void OnLanguageChanged()
    {
        foreach (Component window in _windows.Values)
            window.SceneObject.Destroy();
        _windows.Clear();
        ProgressBar.InitLocalization();
    }

    private void AfterFade(Action action) => this.DelayedStart(action, Fade.Duration + 0.1f);

    private Loader BuildLoader()
    {
        Loader loader = Look.Loader(SceneObject, "Loader", 0f, 0f);
        loader.SceneObject.Add<Panel>().Depth = LoaderDepth;
        loader.Enabled = false;
        return loader;
    }
}
