namespace Tessaly.Ads;

/// <summary>
/// The live ads: it starts the mediation service, sets its five units up once that is ready, and leads each request to its
/// unit. A request never fails; where an ad is refused, the log says why.
/// </summary>
public sealed partial class AdController : Component
{
    private const string StartedBeforeKey = "AppOpenSplash";
    private bool _isStarted;

    public AdController()
    {
        Sdk = OutsideServices.Current.Mediation;
        Banner = new BannerUnit(this);
        MRec = new MRecUnit(this);
        Interstitial = new InterstitialUnit(this);
        Rewarded = new RewardedUnit(this);
        AppOpen = new AppOpenUnit(this);
    }

    public static AdController? Instance => One<AdController>.Instance;

    /// <summary>A controller in test opens the mediation's debugger.</summary>
    public AdStatus adStatus { get; init; }

    public bool useBannerAd { get; init; } = true;

    /// <summary>The banner is as wide as the screen.</summary>
    public bool isSmartBanner { get; init; }

    public bool isAdaptiveBanner { get; init; }

    /// <summary>The banner shows at its first load, unless the second network's is preferred.</summary>
    public bool showBannerOnIntialization { get; set; }

    public bool shouldHaveBannerBg { get; init; }

    public AdViewPosition bannerPosition { get; init; }

    /// <summary>
    /// The medium rectangle sits at <see cref="MrecPosition"/>, clear of the edge, and not at <see cref="NativeBannerPos"/>.
    /// </summary>
    public bool customMrecPosition { get; init; }

    public AdViewPosition NativeBannerPos { get; init; }

    public CustomMrecPos MrecPosition { get; init; }

    public bool useBannerHeightForMrecOffset { get; init; }

    public float mrecOffset { get; init; } = 70f;

    public bool shouldResetIntersititialTimeOnReward { get; init; }

    public bool dontDestroyOnLoad { get; init; } = true;

    /// <summary>Until then nothing loads or shows.</summary>
    public bool isSdkInitialized { get; private set; }

    public InappReviewManager? iapInstance { get; private set; }

    public BannerUnit Banner { get; }

    public MRecUnit MRec { get; }

    public InterstitialUnit Interstitial { get; }

    public RewardedUnit Rewarded { get; }

    public AppOpenUnit AppOpen { get; }

    internal IMediationSdk Sdk { get; }

    /// <summary>Starts the mediation service. Only the first call counts.</summary>
    public void StartAdController()
    {
        if (_isStarted)
            return;
        _isStarted = true;
        Sdk.SetExtraParameter("disable_all_logs", EngineLog.PrintsInformation ? "false" : "true");
        AppOpen.PlanSplashShow(Preferences.GetInt(StartedBeforeKey));
        Preferences.SetInt(StartedBeforeKey, 1);
        iapInstance = SceneObject.GetOrAdd<InappReviewManager>();
        SceneObject.Get<DeviceSettingsManager>()?.ApplyDeviceSettings();
        Sdk.Initialize(OnSdkReady);
    }

    public void LoadAd(AdType type)
    {
        if (type is AdType.REWARDED or AdType.REWARDED_INTERSTITIAL)
            Rewarded.LoadRewardedAd();
        else if (type is AdType.STATIC or AdType.INTERSTITIAL)
            Interstitial.LoadInterstitial();
    }

    /// <summary>Shows an interstitial or a rewarded ad. The action runs after a rewarded ad that was watched is closed.</summary>
    public void ShowAd(AdType type, string adPlacement, Action? rewardAction)
    {
        if (type is AdType.REWARDED or AdType.REWARDED_INTERSTITIAL)
        {
            if (rewardAction == null)
                EngineLog.Information("Your Reward Action is null User will not Get any Reward");
            Rewarded.ShowRewardedAd(rewardAction, adPlacement);
        }
        else if (type is AdType.STATIC or AdType.INTERSTITIAL && AdConstants.shouldDisplayAds())
        {
            Interstitial.ShowInterstitial(adPlacement);
        }
    }

    public void ShowAppLovinAppOpen(string placement) => AppOpen.Show(placement);

    public void ShowBannerAd(BannerAdTypes type, string placement)
    {
        if (!useBannerAd || !AdConstants.shouldDisplayAds())
            return;
        if (type == BannerAdTypes.NATIVE)
            MRec.ShowMRec(placement);
        else if (type != BannerAdTypes.IDLE_NATIVE)
            Banner.ShowBanner(placement);
    }

    public void HideBannerAd(BannerAdTypes type)
    {
        if (type == BannerAdTypes.NATIVE)
            MRec.HideMRec();
        else if (type != BannerAdTypes.IDLE_NATIVE)
            Banner.HideBanner();
    }

    /// <summary>The views live as long as the program, so this only hides.</summary>
    public void DestroyBannerAd(BannerAdTypes type) => HideBannerAd(type);

    public static void HideMrecForAppOpen() => Instance?.MRec.StepAside();

    public static void ShowMrecAfterAppOpen() => Instance?.MRec.ComeBack();

    public void PromptRateMenu(bool ratePopUp)
    {
        if (!AdConstants.shouldDisplayRateMenu())
            return;
        MRec.HideMRec();
        reviewDialogMethod?.Invoke();
    }

    public static void TrackAdRevenue(string adString, AdInfo adInfo) => ZYNAnalysisManager.Instance?.PaidAdAnalytics(adString, adInfo);

    protected override void OnCreated()
    {
        EngineLog.PrintsInformation = false;
        if (!One.TryClaim(this))
        {
            SceneObject.Destroy();
            return;
        }
        if (dontDestroyOnLoad)
            SceneObject.SurviveSceneLoads();
        Sdk.SetPrivacy(hasUserConsent: true, doNotSell: false);
        AdConstants.CountGameSession();
        AtEnd(() => Array.ForEach(Enum.GetValues<AdFormat>(), format => Sdk.SetListener(format, null)));
    }

    protected override void OnFrame()
    {
        Banner.ReportArea();
        MRec.ReportArea();
    }

    protected override void OnApplicationPause(bool isPaused)
    {
        if (isPaused)
            return;
        EngineLog.Information("=============> Calling App Open Ads <===============");
        ShowAppLovinAppOpen("AppOpenOnResume");
    }

    private void OnSdkReady()
    {
        isSdkInitialized = true;
        EngineLog.Information("MAX SDK Initialized");
        Banner.InitializeBannerAds();
        MRec.InitializeMRecAds();
        // An ad that is meant for the splash has to load before all others.
        bool isAppOpenFirst = AppOpen.showMaxOpenAdOnSplashSecondTime;
        if (isAppOpenFirst)
            AppOpen.InitializeAppOpenAds();
        Interstitial.InitializeInterstitialAds();
        Rewarded.InitializeRewardedAds();
        if (!isAppOpenFirst)
            AppOpen.InitializeAppOpenAds();
        maxSdkInitializationAddition?.Invoke();
        if (adStatus == AdStatus.Test)
            Sdk.ShowMediationDebugger();
        Sdk.SetExtraParameter("pisw", "true");
    }
}
