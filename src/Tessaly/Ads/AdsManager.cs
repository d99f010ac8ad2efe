namespace Tessaly.Ads;

/// <summary>
/// The older ad mediation. It never gets a configuration, so it answers "none" and shows nothing;
/// windows still ask it where a banner would be.
/// </summary>
public static class AdsManager
{
    private const int TabletHeight = 720;

    /// <summary>Ads other than rewarded ones may be shown.</summary>
    public static bool ShowAds { get; set; } = !Application.IsRunning || Preferences.GetInt("AdsShow", 1) == 1;

    /// <summary>A banner covers a part of the screen, so windows keep clear of it.</summary>
    public static bool IsBanneCoverShoven { get; set; }

    /// <summary>An ad fills the screen.</summary>
    public static bool IsDisplayingFullscreenAds { get; set; }

    /// <summary>Where the last banner stood.</summary>
    public static AdPivot LastAdPivot { get; set; } = AdPivot.TopCentered;

    public static bool IsConfigValid => false;

    public static bool IsRewardedAvailable => false;

    public static event Action? FullscreenAdDisplayed;

    public static event Action? FullscreenAdDismissed;

    public static event Action? RewardedAdDismissed;

    /// <summary>Banners were hidden; true when their cover goes too.</summary>
    public static event Action<bool>? BannerAdHide;

    /// <summary>A banner was asked for: its network, its place and its height in pixels.</summary>
    public static event Action<AdProvider, AdPivot, int>? ShowBannerCover;

    /// <summary>Ads stay off from now on. Whoever sold that writes it down.</summary>
    public static void RemoveAds()
    {
        ShowAds = false;
        HideAllBannerAds(true);
    }

    public static AdConfig? GetConfigByLocation(LocationType screen, AdsType kind) => null;

    public static bool ShowBannerAd(LocationType screen) => false;

    public static void ShowBannerAd(AdConfig config, AdPivot pivot, AdBannerType type, int horizontalOffset,
        int verticalOffset, int refreshFrequency)
    {
    }

    public static void HideAllBannerAds(bool hideCover)
    {
    }

    public static bool IsFullscreenAdCachedForLocation(LocationType screen) => false;

    public static void ShowFullscreenAd(LocationType screen)
    {
    }

    public static void ShowFullscreenAdWhenCached(LocationType screen)
    {
    }

    public static bool IsRewardedAdCached() => false;

    public static void ShowRewardedAd()
    {
    }

    public static int GetBannerWidthInPx(AdBannerType type) => Screen.Height > TabletHeight ? 730 : 320;

    public static int GetBannerHeightInPx(AdBannerType type) => Screen.Height > TabletHeight ? 90 : 50;

    public static void OnFullscreenAdDisplayed()
    {
        IsDisplayingFullscreenAds = true;
        FullscreenAdDisplayed?.Invoke();
    }

    public static void OnFullscreenAdDismissed()
    {
        IsDisplayingFullscreenAds = false;
        FullscreenAdDismissed?.Invoke();
    }

    public static void OnRewardedAdDismissed() => RewardedAdDismissed?.Invoke();

    public static void OnBannerAdHide(bool hideCover) => BannerAdHide?.Invoke(hideCover);

    public static void OnShowBannerCover(AdProvider network, AdPivot pivot, int height) =>
        ShowBannerCover?.Invoke(network, pivot, height);
}
