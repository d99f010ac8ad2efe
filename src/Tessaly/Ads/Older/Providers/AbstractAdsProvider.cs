/*
 * Gives the mediation one face for unlike ad networks: identifiers and kinds come in from the
 * parser, then a session starts, and banner, preload and display calls follow. An adapter answers
 * through the protected On methods, which pass the current listeners to Raise and so to the main
 * thread's inbox. The ready properties steer the choice of network, so an adapter has to keep them
 * true to what it holds.
 */
using static Tessaly.Ads.OlderMediation;

namespace Tessaly.Ads;

/// <summary>
/// One network of the older mediation. An adapter reports what its network does on any thread; the events are raised on the
/// main one, since the overlay and the windows listen to them.
/// </summary>
public abstract class AbstractAdsProvider
{
    private readonly MainThreadInbox _inbox = MainThreadInbox.Instance;

    public string BannerId { get; protected set; } = "";

    /// <summary>For rewarded ads too.</summary>
    public string FullscreenId { get; protected set; } = "";

    public bool BannerIsShowing { get; protected set; }

    public AdsType EnabledAdsTypes { get; set; }

    /// <summary>The identifier as the configuration writes it.</summary>
    /// <exception cref="ArgumentException">The network does not understand it.</exception>
    public virtual string BannerAdId { set => BannerId = value; }

    /// <inheritdoc cref="BannerAdId"/>
    public virtual string FullscreenAdId { set => FullscreenId = value; }

    public virtual bool IsBannerAdsReady { get; set; }

    public virtual bool IsFullscreenAdsReady { get; set; }

    public virtual bool IsRewardedAdsReady => false;

    public event Action? FullscreenAdDismissed;

    public event Action? FullscreenAdDisplayed;

    public event Action? BannerAdDisplayed;

    public event Action? BannerAdHide;

    public event Action? FailedToLoadBanner;

    public event Action? ReceivedInterstitialAd;

    public event Action? RewardedAdsDisplayed;

    public event Action? RewardedAdsDissmised;

    public void SetAdsType(AdsType kinds) => EnabledAdsTypes = kinds;

    /// <summary>
    /// The mediation calls it once the identifiers are set and before the first preload.
    /// </summary>
    public abstract void StartSession(bool isTestMode);

    public abstract void EndSession();

    /// <summary>
    /// Records the state and shows nothing; an override has to show the banner itself, and call
    /// this or set the flag.
    /// </summary>
    public virtual void ShowBannerAd(AdBannerType type, AdPivot adPivot, int horizontalOffset, int verticalOffset, int refreshFrequency) =>
        BannerIsShowing = true;

    /// <summary>
    /// The event is raised even when no banner was showing, since HideAll goes through all
    /// registered adapters.
    /// </summary>
    public virtual void HideBannerAds(bool destroy)
    {
        BannerIsShowing = false;
        Raise(BannerAdHide);
    }

    public abstract void RefreshBannerAds();

    /// <summary>
    /// The mediation calls it without checking for a load in progress, so an adapter has to bear
    /// repeated calls.
    /// </summary>
    public abstract void PreloadFullscreenAds();

    public abstract void DisplayFullscreenAds();

    /// <summary>
    /// The mediation calls it after IsRewardedAdsReady was true, so an adapter with rewarded ads
    /// has to override both.
    /// </summary>
    public virtual void DisplayRewardedAds()
    {
    }

    protected virtual void OnReceivedInterstitialAd() => Raise(ReceivedInterstitialAd);

    protected virtual void OnBannerAdDisplayed() => Raise(BannerAdDisplayed);

    protected void OnFailedToLoadBanner() => Raise(FailedToLoadBanner);

    protected void OnFullscreenAdDisplayed()
    {
        Log("AbstractAdsProvider - Fullscreen Ad Displayed");
        Raise(FullscreenAdDisplayed);
    }

    protected void OnFullscreenAdDismissed()
    {
        Log("AbstractAdsProvider - Fullscreen Ad Dismissed");
        Raise(FullscreenAdDismissed);
    }

    protected void OnRewardedAdsShown() => Raise(RewardedAdsDisplayed);

    protected void OnRewardedAdsDismissed()
    {
        Log("AbstractAdsProvider - Rewarded Ad Dismissed");
        Raise(RewardedAdsDissmised);
    }

    /// <summary>The two halves of an identifier.</summary>
    protected static (string First, string Second) SplitId(string text, char separator, string network) =>
        text.Split(separator) is [var first, var second]
            ? (first, second)
            : throw new ArgumentException($"Incorrect Init parameter in ad config for {network} network");

    /// <summary>
    /// The delegate is taken when the network reports, so a listener removed before the next frame
    /// is still called. With no listeners, nothing is queued.
    /// </summary>
    private void Raise(Action? listeners)
    {
        if (listeners != null)
            _inbox.Run(listeners);
    }
}
