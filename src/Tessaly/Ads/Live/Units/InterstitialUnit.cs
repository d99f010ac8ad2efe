/*
 * Loads one interstitial ahead, shows it on request and loads the next when it closes or fails to
 * display. A show has to pass two waits: the remote cap, which a closed app-open ad also restarts,
 * and the shorter delay inside IsInterstitialAdAvailable. From the show until the close,
 * isIntersitialOpened blocks further loads.
 */
namespace Tessaly.Ads;

/// <summary>The full-screen ad between two things that the player does. Each full-screen ad caps the next one for a while.</summary>
public sealed class InterstitialUnit(AdController controller)
    : AdUnit(controller, AdFormat.Interstitial, AdsIds.InterstitialAdUnitId, "Interstitial")
{
    private DateTime currentTime_Interstitial;
    private DateTime interstitialCappingTime;

    public bool isIntersitialOpened { get; private set; }

    public bool IsInterstitialReadyToLoad => IsOn && !IsBeingLoaded;

    public bool IsInterstitialAdAvailable => IsOn && Sdk.IsReady(Key) && HasPassed(currentTime_Interstitial, AdConstants.adDelay);

    /// <summary>
    /// If the remote delay were 30 and an ad closed at 12:00:00, a request at 12:00:29 would be
    /// refused and one at 12:00:30 would pass. Before the first Cap the time is the earliest date,
    /// so this is true.
    /// </summary>
    public bool IsInterTimeComplete => HasPassed(interstitialCappingTime, ZYNRemoteConfig.adDelayTime_sdk);

    private bool IsOn => IsUsable && AdConstants.shouldDisplayAds() && AdConstants.showInterstitialAd;

    public void ResetInterstitialTime() => currentTime_Interstitial = Now;

    public void LoadInterstitial()
    {
        if (isIntersitialOpened || !IsInterstitialReadyToLoad)
            return;
        IsBeingLoaded = true;
        Sdk.Load(Key);
    }

    public void ShowInterstitial(string adPlacement)
    {
        if (!IsInterTimeComplete)
        {
            EngineLog.Information("--------Not Showing Inter Due To Time Capping.--------");
            return;
        }
        if (!IsInterstitialAdAvailable)
        {
            Log("Interstitial Ad is not ready yet");
            // Does nothing if a load is already running, so repeated requests do not pile up
            // loads.
            LoadInterstitial();
            return;
        }
        ZYNAnalysisManager.Instance?.AdAnalysis(AdType.INTERSTITIAL);
        isIntersitialOpened = AdConstants.resumeFromAds = AdConstants.IsAdWasShowing = true;
        Sdk.Show(Key, adPlacement);
    }

    public override void OnDisplayed() => Log("Interstitial Display Event");

    public override void OnDisplayFailed(string errorCode)
    {
        Log($"Interstitial failed to display with error code: {errorCode}");
        LoadNext();
    }

    public override void OnHidden()
    {
        Log("Interstitial dismissed");
        ResetInterstitialTime();
        Cap();
        // The cap works both ways: the app-open unit also calls Cap here when its ad closes.
        Controller.AppOpen.Cap();
        LoadNext();
    }

    internal void InitializeInterstitialAds()
    {
        if (!IsInterstitialReadyToLoad)
            return;
        Log("Initializing interstitial Ad");
        ResetInterstitialTime();
        Listen();
        LoadInterstitial();
    }

    internal void Cap() => interstitialCappingTime = Now;

    /// <summary>
    /// Goes through the usual gate, so if ads were switched off in the meantime nothing loads and
    /// the chain of retries ends.
    /// </summary>
    protected override void Retry() => LoadInterstitial();

    private void LoadNext()
    {
        // Has to come first, since LoadInterstitial returns at once while the mark is set.
        isIntersitialOpened = AdConstants.resumeFromAds = false;
        LoadInterstitial();
    }
}
