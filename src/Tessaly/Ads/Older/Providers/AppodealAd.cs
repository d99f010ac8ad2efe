/*
 * Puts the Appodeal SDK behind one component that outlives scene loads. Initialize gives the SDK
 * this object as the receiver of its callbacks, and the methods whose names begin with a small
 * "on" then log what the network reports and, where there is an event for it, raise it. Requests
 * go the other way, each turned into the flag of one kind of ad. Both directions share
 * _rewardedVideoIsDisplaying, which ShowRewardedAd sets and the closing or failing callbacks take
 * back, so that the end of a rewarded video can be told from that of a skippable one.
 */
namespace Tessaly.Ads;

/// <summary>Wraps the Appodeal network: starts it, asks it for ads, and turns its callbacks into events on the callbacks' thread.</summary>
public sealed class AppodealAd : Component
{
    private const int VerboseLog = 2;

    public static readonly Template Agent = new("AppodealAdAgent", static root =>
    {
        root.SurviveSceneLoads();
        root.Add<AppodealAd>();
    });

    private readonly IAppodealSdk _sdk = OutsideServices.Current.Appodeal;
    private bool _isInterstitialEnabled;
    /// <summary>
    /// Volatile, and taken back by an atomic exchange in EndRewardedVideo, because callbacks may
    /// come on another thread than the request. If two callbacks race to end the same video, just
    /// one of them sees true.
    /// </summary>
    private volatile bool _rewardedVideoIsDisplaying;

    public enum BannerPosition
    {
        Top,
        Bottom,

        /// <summary>The network has no banner for it.</summary>
        Center,
    }

    public static AppodealAd? Instance => One<AppodealAd>.Instance;

    /// <summary>
    /// A precached interstitial is enough, even while IsLoaded is still false.
    /// </summary>
    public bool IsFullscreenReady => _sdk.IsLoaded(AppodealFlags.Interstitial) || _sdk.IsPrecache(AppodealFlags.Interstitial);

    public bool IsRewardedAdsReady => _sdk.IsLoaded(AppodealFlags.RewardedVideo);

    /// <summary>The last rewarded video has reported its reward.</summary>
    public bool IsRewardedVideoFinished { get; private set; }

    public event Action? FullscreenLoaded, FullscreenFailedToLoad, FullscreenShown, FullscreenClosed;

    public event Action? BannerShown, BannerLoaded, BannerFailedToLoad;

    public event Action? RewardedShown, RewardedClosed, RewardedFailedToLoad;

    public void Initialize(string appKey, bool isTestMode, AdsType enabledAdsTypes)
    {
        // Only ever or-ed, so a later call without Fullscreen doesn't switch interstitials off
        // again.
        _isInterstitialEnabled |= enabledAdsTypes.HasFlag(AdsType.Fullscreen);
        // Each kind adds its own flag or None. Banner and Fullscreen without Rewarded, for
        // instance, give Banner | Interstitial.
        AppodealFlags flags = FlagsOf(AdsType.Banner, AppodealFlags.Banner) | FlagsOf(AdsType.Rewarded, AppodealFlags.RewardedVideo)
            | FlagsOf(AdsType.Fullscreen, AppodealFlags.Interstitial);
        OlderMediation.Log($"Enabled Appodeal flags: {enabledAdsTypes}");
        _sdk.Initialize(appKey, flags, new AppodealOptions(isTestMode, isTestMode ? VerboseLog : 0,
            MutesVideosIfCallsMuted: true, ChecksLocationPermission: false, DisabledNetworks: ["flurry", "inmobi", "startapp"]), this);

        AppodealFlags FlagsOf(AdsType kind, AppodealFlags flag) => enabledAdsTypes.HasFlag(kind) ? flag : AppodealFlags.None;
    }

    /// <summary>
    /// Center has no flag, so the answer is false without asking the SDK.
    /// </summary>
    public bool IsBannerAdsReady(BannerPosition position) => FlagOf(position) is { } flag && _sdk.IsLoaded(flag);

    public void PreloadBannerAd(BannerPosition position) => ForBanner(position, _sdk.Cache);

    public void ShowBannderAd(BannerPosition position) => ForBanner(position, _sdk.Show);

    public void HideBanner(BannerPosition position) => ForBanner(position, _sdk.Hide);

    /// <summary>The network loads its full-screen ads by itself.</summary>
    public void PreloadFullscreenAd()
    {
    }

    public void ShowFullscreenAd()
    {
        // A request that comes too early is dropped, not kept until an ad arrives.
        if (_isInterstitialEnabled && IsFullscreenReady)
            _sdk.Show(AppodealFlags.Interstitial);
    }

    public void ShowRewardedAd()
    {
        // Set before Show, since a callback that came during the call would otherwise find false
        // and be taken for a skippable video's.
        _rewardedVideoIsDisplaying = true;
        IsRewardedVideoFinished = false;
        _sdk.Show(AppodealFlags.RewardedVideo);
    }

    public void OnRewardedShown() => RewardedShown?.Invoke();

    public void OnRewardedClosed() => RewardedClosed?.Invoke();

    public void OnRewardedFailedToLoad() => RewardedFailedToLoad?.Invoke();

    // The network's callbacks.
    public void onBannerLoaded(bool isPrecache) => Report("Banner loaded", BannerLoaded);
    public void onBannerFailedToLoad() => Report("Banner failed", BannerFailedToLoad);
    public void onBannerShown() => Report("Banner opened", BannerShown);
    public void onBannerClicked() => Report("banner clicked");
    public void onBannerExpired() => Report("Banner Expired");
    public void onInterstitialLoaded(bool isPrecache) => Report("Interstitial loaded", FullscreenLoaded);
    public void onInterstitialFailedToLoad() => Report("Interstitial failed", FullscreenFailedToLoad);
    public void onInterstitialShown() => Report("Interstitial opened", FullscreenShown);
    public void onInterstitialClosed() => Report("Interstitial closed", FullscreenClosed);
    public void onInterstitialClicked() => Report("Interstitial clicked");
    public void onInterstitialExpired() => Report("Interstitial Expired");
    public void onRewardedVideoLoaded(bool precache) => Report("Rewarded Video loaded");
    /// <summary>
    /// The argument is worked out first, so the flag is down before anything is logged or raised. A
    /// load that fails while no video is asked for gives null and is only logged.
    /// </summary>
    public void onRewardedVideoFailedToLoad() => Report("Rewarded Video failed", EndRewardedVideo() ? RewardedFailedToLoad : null);
    public void onRewardedVideoShown() => Report("Rewarded Video opened", RewardedShown);
    public void onRewardedVideoExpired() => Report("Rewarded Video Expired");
    /// <summary>
    /// Skippable videos share the full-screen events with interstitials, so a listener can't tell
    /// the two apart.
    /// </summary>
    public void onSkippableVideoLoaded() => Report("Video loaded", FullscreenLoaded);
    public void onSkippableVideoFailedToLoad() => Report("Video failed", FullscreenFailedToLoad);
    public void onSkippableVideoShown() => Report("Video opened", FullscreenShown);
    public void onSkippableVideoFinished() => Report("Video finished");

    /// <summary>
    /// Raises no event. The reward is only recorded in IsRewardedVideoFinished, which the next
    /// ShowRewardedAd clears.
    /// </summary>
    public void onRewardedVideoFinished(double amount, string name)
    {
        Report($"Rewarded Video finished: Reward: {amount}{name}");
        IsRewardedVideoFinished = true;
    }

    public void onRewardedVideoClosed(bool isPrecache)
    {
        // Must come before the event: a listener that asks for the next video from RewardedClosed
        // sets the flag anew, and clearing it afterwards would lose that request.
        EndRewardedVideo();
        Report("Rewarded Video closed", RewardedClosed);
    }

    /// <summary>The network closes some rewarded videos as if they were skippable ones.</summary>
    public void onSkippableVideoClosed()
    {
        if (EndRewardedVideo())
            Report("Rewarded Video closed from onSkippableVideoClosed", RewardedClosed);
        else
            Report("Video closed", FullscreenClosed);
    }

    /// <summary>
    /// Lets Instance find this component, so that AppodealAdapter reuses it rather than cloning
    /// another.
    /// </summary>
    protected override void OnCreated() => One<AppodealAd>.Replace(this);

    protected override void OnApplicationFocus(bool hasFocus)
    {
        if (hasFocus)
            _sdk.Resume();
    }

    private static AppodealFlags? FlagOf(BannerPosition position) => position switch
    {
        BannerPosition.Top => AppodealFlags.BannerTop,
        BannerPosition.Bottom => AppodealFlags.BannerBottom,
        _ => null,
    };

    private static void ForBanner(BannerPosition position, Action<AppodealFlags> call)
    {
        if (FlagOf(position) is { } flag)
            call(flag);
    }

    /// <summary>
    /// Listeners run on the caller's thread, before the callback returns to the network. Null means
    /// there is nothing to raise, either because nobody listens or because the report is only for
    /// the log.
    /// </summary>
    private static void Report(string text, Action? listeners = null)
    {
        EngineLog.Information($"Appodeal: {text}");
        listeners?.Invoke();
    }

    /// <summary>True when one had been asked for.</summary>
    private bool EndRewardedVideo() => Interlocked.Exchange(ref _rewardedVideoIsDisplaying, false);
}
