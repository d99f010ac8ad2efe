/*
 * Decides whether a full-screen or rewarded ad may be shown, and which network shows it. Show runs
 * through the switch, the session, the cool-down and the counter, then lets DisplayDrawn try a
 * weighted draw before it searches the entries in order of weight. ShowWhenCached either shows at
 * once or notes the screen, and ShowAwaited takes up that note when an ad has arrived. The
 * cool-down runs from the last StartCooldown, which Show does not call itself.
 */
using Tessaly.Settings;
using static Tessaly.Ads.OlderMediation;

namespace Tessaly.Ads;

/// <summary>
/// The full-screen and rewarded ads of the older mediation. A network is drawn by weight; where that one has nothing, the
/// heaviest that has something steps in.
/// </summary>
internal sealed class OlderFullscreenAds(OlderMediation mediation)
{
    /// <summary>
    /// Null when no request waits. There is room for one screen, so a later wait replaces an
    /// earlier one.
    /// </summary>
    private LocationType? _locationAwaitingWhenCached;
    private double _prevFullscreenShowTime;

    public bool IsDisplaying
    {
        get;
        set
        {
            Log($"AdsManager - IsDisplayingFullscreenAds = {(value ? "true" : "false")};");
            field = value;
        }
    }

    public bool IsAnyCached => Configuration.AdsProviders.Values.Any(static provider => provider.IsFullscreenAdsReady);

    private AdsConfiguration Configuration => mediation.Configuration;

    private bool IsConfigured => Configuration.AdConfigs.ContainsKey(AdsType.Fullscreen);

    /// <summary>
    /// A time of 0 means that no cool-down was started. With one started at 100 and 60 seconds to
    /// wait, requests are refused until 160, and at 160 they pass.
    /// </summary>
    private bool IsCoolingDown => _prevFullscreenShowTime > 0d && Time.Now - _prevFullscreenShowTime < Configuration.FullscreenCooldown;

    public void StartCooldown() => _prevFullscreenShowTime = Time.Now;

    public bool IsCachedFor(LocationType screen)
    {
        // None stands for any screen, so the locations are not looked at.
        if (screen == LocationType.None)
            return IsConfigured && IsAnyCached;
        bool isCached = Configuration.GetProviders(AdsType.Fullscreen, config => config.IsEnabledOn(screen))
            .Any(static provider => provider.IsFullscreenAdsReady);
        Log($"AdsManager - FullscreenAdCached For '{screen}' Location: {isCached}");
        return isCached;
    }

    public bool IsRewardedCached()
    {
        bool isCached = Configuration.GetProviders(AdsType.Rewarded).Any(static provider => provider.IsRewardedAdsReady);
        Log($"AdsManager - RewardedAdCached: {isCached}");
        return isCached;
    }

    public void Show(LocationType screen)
    {
        // Cleared before the gates, so a request that is refused also ends the wait.
        _locationAwaitingWhenCached = null;
        if (!mediation.ShowAds || !mediation.PassSessionGate() || !IsConfigured || IsCoolingDown)
            return;
        // The counter rises after the other gates, so requests refused by them do not use it up.
        // The draw does not look at the screen.
        if (!mediation.PassStartFrom(AdsType.Fullscreen, ++OptionsStorage.FullscreenAdsCallsCount) || DisplayDrawn(AdsType.Fullscreen))
            return;
        Log("AdsManager - Showing Fullscreen Ad");
        foreach (AbstractAdsProvider provider in Configuration.GetProviders(
            AdsType.Fullscreen, config => config.Locations.Count == 0 || config.IsEnabledOn(screen)))
        {
            if (provider.IsFullscreenAdsReady)
            {
                provider.DisplayFullscreenAds();
                return;
            }
            // Networks passed over for having nothing are told to load, ready for a later request.
            provider.PreloadFullscreenAds();
        }
    }

    public void ShowWhenCached(LocationType screen)
    {
        if (!mediation.ShowAds)
            return;
        Log("AdsManager - ShowFullscreenAdWhenCached");
        if (IsCachedFor(screen))
        {
            Show(screen);
            return;
        }
        Log("AdsManager - ShowFullscreenAdWhenCached: not cached yet... waiting");
        Preload();
        _locationAwaitingWhenCached = screen;
    }

    public void ShowAwaited()
    {
        Log("Ads Manager - OnReceivedInterstitialAd");
        // The wait goes on while no network enabled for that screen has an ad.
        if (_locationAwaitingWhenCached is not { } screen || !IsCachedFor(screen))
            return;
        Log($"Ads Manager - OnReceivedInterstitialAd: received for location: {screen}");
        Show(screen);
    }

    public void Preload()
    {
        if (!mediation.PassSessionGate())
            return;
        Log("AdsManager - Preload Fullscreen Ads");
        foreach (AbstractAdsProvider provider in Configuration.GetProviders(AdsType.Fullscreen))
            provider.PreloadFullscreenAds();
    }

    /// <summary>Rewarded ads know neither the ads switch nor the cool-down nor the counter.</summary>
    public void ShowRewarded()
    {
        if (!mediation.PassSessionGate() || DisplayDrawn(AdsType.Rewarded))
            return;
        Log("AdsManager - Showing Rewarded Ad");
        Configuration.GetProviders(AdsType.Rewarded).FirstOrDefault(static provider => provider.IsRewardedAdsReady)?.DisplayRewardedAds();
    }

    /// <summary>
    /// False sends the caller on to its search by weight: nothing was drawn, or the drawn network
    /// is not registered or has no ad ready.
    /// </summary>
    public bool DisplayDrawn(AdsType kind)
    {
        AdProvider? network = Configuration.Draw(kind);
        Log($"DisplayWeightedRandomFullscreenAd networkName: {network?.ToString() ?? "none"}");
        if (network == null)
            return false;
        if (!Configuration.AdsProviders.TryGetValue(network.Value, out AbstractAdsProvider? provider))
        {
            Log("AdsProviders.ContainsKey(networkName): False");
            return false;
        }
        if (kind == AdsType.Rewarded ? !provider.IsRewardedAdsReady : !provider.IsFullscreenAdsReady)
            return false;
        if (kind == AdsType.Rewarded)
        {
            provider.DisplayRewardedAds();
        }
        else
        {
            provider.DisplayFullscreenAds();
            // Asks for the next ad right away, so that the network can have one ready for a later
            // request.
            provider.PreloadFullscreenAds();
        }
        return true;
    }
}
