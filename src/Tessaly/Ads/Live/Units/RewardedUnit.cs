/*
 * Runs a rewarded video through a repeating cycle of loading, showing, deciding on the reward and
 * loading again. InitializeRewardedAds starts the cycle and the ad service's callbacks carry it
 * on. ShowRewardedAd stores the caller's action, OnRewardReceived only notes that the reward was
 * earned, and OnHidden then runs the action or reports a cancellation. A loading flag keeps
 * requests from overlapping, and a timer releases it when no answer comes.
 */
using Tessaly.Texts;

namespace Tessaly.Ads;

/// <summary>The video that the player watches for a reward. It stays on when all other ads were removed.</summary>
public sealed class RewardedUnit(AdController controller) : AdUnit(controller, AdFormat.Rewarded, AdsIds.RewardedAdUnitId, "Rewarded ad")
{
    private const int WatchdogSeconds = 60;
    private DateTime currentTime_Rewarded;
    private Action? gaveRewardAction;
    private Routine? _watchdog;

    public bool IsRewardedAdReadyToLoad => IsOn && !IsBeingLoaded;

    /// <summary>
    /// A loaded ad can still be unavailable: the delay restarts with ResetRewardedTime, which runs
    /// at initialization and after a video closes.
    /// </summary>
    public bool IsRewardedAdAvailable => IsOn && Sdk.IsReady(Key) && HasPassed(currentTime_Rewarded, AdConstants.AdDelayReward);

    private bool IsOn => IsUsable && AdConstants.showRewardedAd;

    public void ResetRewardedTime() => currentTime_Rewarded = Now;

    public void LoadRewardedAd()
    {
        if (!IsRewardedAdReadyToLoad)
            return;
        IsBeingLoaded = true;
        // The timer is in place before the request goes out, so whichever answer comes finds it
        // there to stop.
        _watchdog = Controller.StartRoutine(resetRewardedAdisbeingLoaded());
        Sdk.Load(Key);
    }

    public void ShowRewardedAd(Action? rewardAction, string adPlacement)
    {
        gaveRewardAction = rewardAction;
        // Cleared for each attempt; otherwise a reward earned in an earlier video would count for
        // one that is closed early.
        AdConstants.sawRewarded = false;
        if (!IsRewardedAdAvailable)
        {
            Log("Rewarded Ad is not ready yet");
            NoAdAvailable();
            LoadRewardedAd();
            return;
        }
        ZYNAnalysisManager.Instance?.AdAnalysis(AdType.REWARDED);
        AdConstants.resumeFromAds = AdConstants.IsAdWasShowing = true;
        Sdk.Show(Key, adPlacement);
    }

    public override void OnLoaded()
    {
        // A timer left running could release the flag of a later load: started at 0 s, it would
        // fire at 60 s, ten seconds into a load begun at 50 s.
        _watchdog?.Stop();
        base.OnLoaded();
    }

    public override void OnLoadFailed(string errorCode)
    {
        _watchdog?.Stop();
        base.OnLoadFailed(errorCode);
    }

    public override void OnDisplayed() => Log("Rewarded ad displayed");

    public override void OnDisplayFailed(string errorCode)
    {
        AdConstants.resumeFromAds = false;
        Log($"Rewarded ad failed to display with error code: {errorCode}");
        NoAdAvailable();
        LoadRewardedAd();
    }

    /// <summary>The reward itself waits until the ad is hidden and the player can see it.</summary>
    public override void OnRewardReceived()
    {
        Log("Rewarded ad received reward");
        AdConstants.sawRewarded = true;
    }

    public override void OnHidden()
    {
        AdConstants.resumeFromAds = false;
        Log("Rewarded ad dismissed");
        // The delay is measured from the closing of the video, not from its start.
        ResetRewardedTime();
        Controller.Interstitial.Cap();
        DecideForReward();
        LoadRewardedAd();
    }

    internal void InitializeRewardedAds()
    {
        if (!IsRewardedAdReadyToLoad)
            return;
        Log("Initializing Rewarded Ad");
        ResetRewardedTime();
        // Comes before the first load, so that its answer has a receiver.
        Listen();
        LoadRewardedAd();
    }

    protected override void Retry() => LoadRewardedAd();

    private static void NoAdAvailable()
    {
        Log("No Rewarded Ad Available");
        ShowNativeAlert();
        AdController.OnNoRewardedVideo();
    }

    private static void ShowNativeAlert() =>
        NativePopups.ShowAlert(Language.Get("Ads_NONE_TITLE"), Language.Get("Ads_NONE_MESSAGE"), LangResources.Windows.Ok, null);

    private static void CancelReward()
    {
        Log("Reward Skipped");
        AdController.OnRewardedAdCancelled();
    }

    private void DecideForReward()
    {
        if (AdConstants.sawRewarded)
            GaveReward();
        else
            CancelReward();
    }

    private void GaveReward()
    {
        if (Controller.shouldResetIntersititialTimeOnReward)
        {
            Controller.Interstitial.ResetInterstitialTime();
            Controller.Interstitial.Cap();
        }
        Log("Gave Reward");
        gaveRewardAction?.Invoke();
    }

    /// <summary>A load that is never answered must not block all later ones.</summary>
    private IEnumerator<Wait?> resetRewardedAdisbeingLoaded()
    {
        yield return Wait.Seconds(WatchdogSeconds);
        // Nothing is requested here. The next call of LoadRewardedAd simply gets through again.
        IsBeingLoaded = false;
    }
}
