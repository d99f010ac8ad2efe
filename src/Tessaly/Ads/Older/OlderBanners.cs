/*
 * Serves banner requests by counting them, choosing a network and handing the placement to its
 * adapter. Both ways in, by screen or with an entry already chosen, pass CountRequest and end in
 * Ask, which remembers the network and the placement and reports the banner's height for the
 * cover. HideAll is the way back, for all registered networks at once.
 */
using Tessaly.Settings;

namespace Tessaly.Ads;

/// <summary>The banners of the older mediation, and what is remembered of the last one.</summary>
internal sealed class OlderBanners(OlderMediation mediation)
{
    public AdProvider Network { get; set; }

    public BannerPlacement Last { get; set; } = BannerPlacement.Default;

    private AdsConfiguration Configuration => mediation.Configuration;

    public bool Show(LocationType screen)
    {
        // Counting comes first, so a request uses up a number even when no network turns out to be
        // ready.
        if (!CountRequest(logsStartFrom: true) || Configuration.Choose(screen, AdsType.Banner) is not { } config)
            return false;
        // This network's control can't be moved while another banner shows.
        if (config.AdNetworkName == AdProvider.Microsoftadvertising)
            HideAll(hideCover: false);
        Ask(config, config.Locations.Find(location => location.LocationType == screen && location.Enabled) is { } place
            ? BannerPlacement.Of(place)
            : BannerPlacement.Default);
        return true;
    }

    public void Show(AdConfig config, BannerPlacement placement)
    {
        if (CountRequest(logsStartFrom: false))
            Ask(config, placement);
    }

    public void HideAll(bool hideCover)
    {
        if (!mediation.IsOpen)
            return;
        EngineLog.Information($"AdsManager - HideAllBannerAds {hideCover}");
        foreach (AbstractAdsProvider provider in Configuration.AdsProviders.Values)
            provider.HideBannerAds(destroy: false);
        AdsManager.OnBannerAdHide(hideCover);
    }

    /// <summary>True when the request is to be served.</summary>
    private bool CountRequest(bool logsStartFrom)
    {
        // A request stopped here is not counted. Past it, a start of 3 lets calls 1 and 2 go and
        // serves the third.
        if (!mediation.ShowAds || !mediation.PassSessionGate() || !Configuration.AdConfigs.ContainsKey(AdsType.Banner))
            return false;
        if (logsStartFrom)
            EngineLog.Information($"Ad Stasrt from {Configuration.AdStartFrom[AdsType.Banner]}");
        return mediation.PassStartFrom(AdsType.Banner, ++OptionsStorage.BannerAdsCallsCount);
    }

    private void Ask(AdConfig config, BannerPlacement placement)
    {
        Network = config.AdNetworkName;
        Last = placement;
        // The network has to be registered, or this lookup throws; Choose returns only such
        // entries.
        Configuration.AdsProviders[Network].ShowBannerAd(
            placement.Type, placement.Pivot, placement.HorizontalOffset, placement.VerticalOffset, placement.RefreshFrequency);
        AdsManager.OnShowBannerCover(Network, placement.Pivot, AdsManager.GetBannerHeightInPx(placement.Type));
    }
}
