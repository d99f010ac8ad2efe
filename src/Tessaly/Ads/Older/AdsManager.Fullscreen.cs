namespace Tessaly.Ads;

public sealed partial class AdsManager
{
    /// <summary>A full-screen or rewarded ad of this mediation is on the screen.</summary>
    public static bool IsDisplayingFullscreenAds { get => Fullscreen.IsDisplaying; set => Fullscreen.IsDisplaying = value; }

    public static event Action? FullscreenAdDisplayed;

    public static event Action? FullscreenAdDismissed;

    public static event Action? RewardedAdDisplayed;

    /// <summary>In a later frame than the dismissal, watched or not.</summary>
    public static event Action? RewardedAdDismissed;

    private static OlderFullscreenAds Fullscreen => Mediation.Fullscreen;

    public static bool IsAnyFullscreenAdCached() => Fullscreen.IsAnyCached;

    public static bool IsFullscreenAdCachedForLocation(LocationType screen) => Fullscreen.IsCachedFor(screen);

    public static void ShowFullscreenAd(LocationType screen) => Fullscreen.Show(screen);

    /// <summary>Shows an ad now, or as soon as a network reports one for the screen.</summary>
    public static void ShowFullscreenAdWhenCached(LocationType screen) => Fullscreen.ShowWhenCached(screen);

    public static void PreloadFullscreenAd() => Fullscreen.Preload();

    /// <summary>True when the network that was drawn had an ad of the kind, and showed it.</summary>
    public static bool DisplayWeightedRandomFullscreenAd(AdsType kind) => Fullscreen.DisplayDrawn(kind);

    public static bool IsRewardedAdCached() => Fullscreen.IsRewardedCached();

    public static void ShowRewardedAd() => Fullscreen.ShowRewarded();

    public static void OnReceivedInterstitialAd() => Fullscreen.ShowAwaited();

    public static void OnFullscreenAdDisplayed()
    {
        Fullscreen.StartCooldown();
        IsDisplayingFullscreenAds = true;
        FullscreenAdDisplayed?.Invoke();
    }

    public static void OnFullscreenAdDismissed()
    {
        IsDisplayingFullscreenAds = false;
        FullscreenAdDismissed?.Invoke();
    }

    public static void OnRewardedAdDisplayed()
    {
        IsDisplayingFullscreenAds = true;
        RewardedAdDisplayed?.Invoke();
    }

    public static void OnRewardedAdDismissed()
    {
        IsDisplayingFullscreenAds = false;
        MainThreadInbox.Instance.Post(static () => RewardedAdDismissed?.Invoke());
    }
}
