/*
 * Fits AppodealAd to the interface that the mediation expects of a provider. The key and the
 * banner's place have to be set before StartSession, which finds or clones the component,
 * initializes it and subscribes to its events. Until then _ad is null, readiness is false and
 * requests reach no network. Afterwards calls go down to the component, and its events come back
 * up as the base class's displayed and dismissed reports, with the banner hidden while a
 * full-screen ad is up.
 */
using Tessaly.Foundation;
using static Tessaly.Ads.OlderMediation;

namespace Tessaly.Ads;

/// <summary>The Appodeal network. One key serves all its ads, and its banner has one place whatever the screen asks for.</summary>
public sealed class AppodealAdapter : AbstractAdsProvider
{
    private AppodealAd.BannerPosition _bannerPosition;
    private AppodealAd? _ad;

    /// <summary>
    /// Goes through the setter, so the key from the settings fills BannerId and FullscreenId alike.
    /// Setting either ad id later replaces both.
    /// </summary>
    public AppodealAdapter() => FullscreenAdId = GameSettings.Get("AppodealKey");

    /// <summary>"top-KEY", "center-KEY" or "bottom-KEY".</summary>
    public override string BannerAdId
    {
        set
        {
            (string position, FullscreenAdId) = SplitId(value, '-', "Appodeal");
            // Any other word counts as top. With "center-KEY" the key is still taken, but
            // AppodealAd then skips its banner calls.
            _bannerPosition = position switch
            {
                "center" => AppodealAd.BannerPosition.Center,
                "bottom" => AppodealAd.BannerPosition.Bottom,
                _ => AppodealAd.BannerPosition.Top,
            };
        }
    }

    public override string FullscreenAdId { set => BannerId = FullscreenId = value; }

    public override bool IsFullscreenAdsReady => _ad is { IsFullscreenReady: true };

    public override bool IsRewardedAdsReady => _ad is { IsRewardedAdsReady: true };

    public override void StartSession(bool isTestMode)
    {
        IsBannerAdsReady = true;
        // Leaves before a component is found or cloned, so _ad stays as it was.
        if (EnabledAdsTypes == AdsType.None)
        {
            Logger.LogError(Logger.LogComponents.Ads, "Appodeal enabled ads types is None. This shoudn't happen.");
            return;
        }
        AppodealAd ad = AppodealAd.Instance ?? AppodealAd.Agent.Clone<AppodealAd>();
        ad.Initialize(FullscreenId, isTestMode, EnabledAdsTypes);
        // A second session must not hear everything twice, or one video would be paid twice.
        if (ad != _ad)
            ListenTo(_ad = ad);
    }

    /// <summary>The network can't be stopped.</summary>
    public override void EndSession()
    {
    }

    /// <summary>
    /// The arguments are ignored. The place comes from _bannerPosition alone.
    /// </summary>
    public override void ShowBannerAd(AdBannerType type, AdPivot adPivot, int horizontalOffset, int verticalOffset, int refreshFrequency)
    {
        _ad?.ShowBannderAd(_bannerPosition);
        BannerIsShowing = true;
    }

    public override void HideBannerAds(bool destroy)
    {
        _ad?.HideBanner(_bannerPosition);
        base.HideBannerAds(destroy);
    }

    /// <summary>
    /// Asks the network to cache a banner for the place, not to show it.
    /// </summary>
    public override void RefreshBannerAds() => _ad?.PreloadBannerAd(_bannerPosition);

    public override void PreloadFullscreenAds() => Log("AppodealAd - Preloading FullscreenAds");

    public override void DisplayFullscreenAds() => _ad?.ShowFullscreenAd();

    public override void DisplayRewardedAds() => _ad?.ShowRewardedAd();

    /// <summary>
    /// Nothing unsubscribes these handlers, not even EndSession, so this may run just once for each
    /// component.
    /// </summary>
    private void ListenTo(AppodealAd ad)
    {
        ad.FullscreenLoaded += static () => Log("AppodealAd - Received Ad Interstitial");
        ad.FullscreenFailedToLoad += static () => Log("AppodealAd - Failed To Receive Ad Interstitial");
        ad.FullscreenShown += () =>
        {
            OnFullscreenAdDisplayed();
            Log("AppodealAd - Hide banner before fullscreen");
            HideBannerAds(destroy: false);
        };
        ad.FullscreenClosed += () =>
        {
            OnFullscreenAdDismissed();
            Log("AppodealAd - Show banner again after fullscreen");
            // The empty arguments do no harm, since ShowBannerAd reads none of them.
            ShowBannerAd(AdBannerType.None, AdPivot.None, 0, 0, 0);
        };
        ad.RewardedShown += OnRewardedAdsShown;
        ad.RewardedClosed += OnRewardedAdsDismissed;
        ad.BannerShown += () =>
        {
            Log("AppodealAd - OnBannerShown");
            OnBannerAdDisplayed();
        };
        ad.BannerLoaded += static () => Log("AppodealAd - Received banner ad");
        ad.BannerFailedToLoad += static () => Log("AppodealAd - failed to load banner. ");
    }
}
