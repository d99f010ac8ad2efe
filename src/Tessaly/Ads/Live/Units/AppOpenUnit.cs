/*
 * Decides whether a request for an app-open ad is met by the second network, by the mediation or
 * not at all. PlanSplashShow has to run before InitializeAppOpenAds, which starts the first load;
 * OnLoaded then shows that ad itself if the splash is still on and waiting for it. Later requests
 * reach Show from the controller when the program resumes. Closing an ad normally starts the
 * waiting time here and in the interstitial unit and loads the next ad.
 */
namespace Tessaly.Ads;

/// <summary>The full-screen ad that greets the player: once on the splash, and whenever the game comes back from the background.</summary>
public sealed class AppOpenUnit(AdController controller) : AdUnit(controller, AdFormat.AppOpen, AdsIds.AppOpenAdUnitId_MAX, "App Open Ads")
{
    private const int SplashScene = 0;
    private int appOpenSplashCall;
    private DateTime currentTime_AppOpenAd;
    /// <summary>
    /// Set by Cap, for instance when an interstitial closes. Until the first call it holds the
    /// earliest possible date, so the first ad is not held back.
    /// </summary>
    private DateTime appOpenCappingTime;

    /// <summary>The next ad that loads while the splash shows is shown at once.</summary>
    public bool showMaxOpenAdOnSplashSecondTime { get; private set; }

    public bool IsAppOpenAdReadyToLoad => IsOn && !IsBeingLoaded;

    public bool IsAppOpenAdAvailable => IsOn && Sdk.IsReady(Key) && HasPassed(currentTime_AppOpenAd, AdConstants.adDelay);

    private bool IsOn => IsUsable && AdConstants.shouldDisplayAds() && AdConstants.showApplovinAppOpen;

    public void ResetAppOpenTime() => currentTime_AppOpenAd = Now;

    public void reloadAppOpen() => Sdk.Load(Key);

    public void Show(string placement)
    {
        if (!ZYNRemoteConfig.Use_AppOpen_Ad)
            return;
        EngineLog.Information($"Is AD Was Showin: {AdConstants.IsAdWasShowing}");
        // Tested before the switch for ads, so the mark is used up even while ads are off. After
        // an interstitial, the first resume clears it and shows nothing; the second may show an
        // ad.
        if (AdConstants.IsAdWasShowing)
        {
            AdConstants.IsAdWasShowing = false;
            return;
        }
        if (!AdConstants.shouldDisplayAds())
            return;
        if (ZYNRemoteConfig.use_admob_appOpen && ZynAdmob.Instance is { IsAppOpenAvailable: true } secondNetwork)
        {
            secondNetwork.ShowAppOpenAd();
            AdConstants.IsAdWasShowing = true;
        }
        else if (IsUsable)
        {
            ShowOwn(placement);
        }
    }

    public override void OnLoaded()
    {
        base.OnLoaded();
        if (Scenes.ActiveIndex != SplashScene || !showMaxOpenAdOnSplashSecondTime)
            return;
        // Cleared before Show, so that a later load on the splash, such as the one after this ad
        // closes, does not show another by itself.
        showMaxOpenAdOnSplashSecondTime = false;
        Show(appOpenSplashCall == 0 && ZYNRemoteConfig.ApOpn_first_time ? "AppOpenFirstTime" : "AppOpenSecondTimeonward");
    }

    public override void OnDisplayed() => Announce("Display App Open Ads");

    public override void OnDisplayFailed(string errorCode)
    {
        Announce("Display Failed App Open Ads");
        AdConstants.IsAdWasShowing = false;
    }

    public override void OnRevenuePaid(AdInfo info)
    {
        Announce("App Open Ads Renevue Paid");
        // The base method is not called, so the revenue has to be reported here; doing both would
        // report it twice.
        AdController.TrackAdRevenue(Key.Id, info);
    }

    public override void OnHidden()
    {
        if (IsAppOpenAdReadyToLoad)
        {
            Announce("Closed App Open Ads");
            ResetAppOpenTime();
            Cap();
            Controller.Interstitial.Cap();
            // Set by hand because reloadAppOpen does not do it; OnLoaded or OnLoadFailed clears it
            // again.
            IsBeingLoaded = true;
            reloadAppOpen();
        }
        AdController.ShowMrecAfterAppOpen();
    }

    /// <param name="startedBefore">0 on the very first launch.</param>
    internal void PlanSplashShow(int startedBefore)
    {
        appOpenSplashCall = startedBefore;
        // With 0 the remote setting decides; with 1 the splash show is planned whatever that
        // setting says.
        showMaxOpenAdOnSplashSecondTime = startedBefore != 0 || ZYNRemoteConfig.ApOpn_first_time;
    }

    internal void InitializeAppOpenAds()
    {
        if (!IsAppOpenAdReadyToLoad || !ZYNRemoteConfig.Use_AppOpen_Ad)
            return;
        Log("Initializing App Open Ad");
        ResetAppOpenTime();
        Listen();
        reloadAppOpen();
    }

    internal void Cap() => appOpenCappingTime = Now;

    protected override void Retry() => reloadAppOpen();

    protected override void LogLoaded() => Announce("Loaded App Open Ads");

    protected override void LogLoadFailed(string errorCode) => Announce("Load Failed App Open Ads");

    private static void Announce(string text) => EngineLog.Information($"=============> {text} <===============");

    private void ShowOwn(string placement)
    {
        if (!HasPassed(appOpenCappingTime, ZYNRemoteConfig.adDelayTime_sdk))
        {
            EngineLog.Information("----- Not Showing App Open Ad due to Time Capping. ------");
            return;
        }
        if (!Sdk.IsReady(Key))
        {
            EngineLog.Information("Load App Open Ad");
            reloadAppOpen();
            return;
        }
        ZYNAnalysisManager.Instance?.AdAnalysis(AdType.OPEN_AD_MAX);
        // Has to stand before the program returns from the ad, as that return calls Show again.
        // OnDisplayFailed takes it back, or the next request would be lost for an ad that never
        // appeared.
        AdConstants.IsAdWasShowing = true;
        AdController.HideMrecForAppOpen();
        Sdk.Show(Key, placement);
    }
}
