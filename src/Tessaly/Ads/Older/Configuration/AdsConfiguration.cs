namespace Tessaly.Ads;

/// <summary>What the parsed texts have said: the networks, their entries for each kind of ad, and a few numbers.</summary>
internal sealed class AdsConfiguration
{
    /// <summary>The last text was parsed to its end.</summary>
    public bool IsAvailable { get; set; }

    /// <summary>Heaviest first.</summary>
    public Dictionary<AdsType, List<AdConfig>> AdConfigs { get; } = [];

    public Dictionary<AdProvider, AbstractAdsProvider> AdsProviders { get; } = [];

    /// <summary>The number of the installation's first request that is served.</summary>
    public Dictionary<AdsType, int> AdStartFrom { get; } = ZeroForEachKind();

    /// <summary>They only grow: a second text adds to those of the first.</summary>
    public Dictionary<AdsType, int> AdTotalWeights { get; set; } = ZeroForEachKind();

    /// <summary>Seconds of game time between two full-screen ads.</summary>
    public int FullscreenCooldown { get; set; }

    public int ReloadOnFailTimeout { get; set; } = 60;

    /// <summary>The providers of a kind's entries, heaviest first, and once for each entry.</summary>
    public IEnumerable<AbstractAdsProvider> GetProviders(AdsType kind, Func<AdConfig, bool>? counts = null) =>
        GetRegistered(kind).Where(config => counts?.Invoke(config) ?? true).Select(config => AdsProviders[config.AdNetworkName]);

    /// <summary>The one number between two entries' ranges belongs to no network.</summary>
    public AdProvider? Draw(AdsType kind)
    {
        int total = AdTotalWeights.GetValueOrDefault(kind);
        if (total < 1)
            return null;
        int drawn = Chance.Range(1, total);
        return AdConfigs.GetValueOrDefault(kind)?.Find(config => config.Start < drawn && drawn <= config.End)?.AdNetworkName;
    }

    /// <summary>An entry that has the screen disabled passes it on to the next; one that does not name it ends the search.</summary>
    public AdConfig? Choose(LocationType screen, AdsType kind)
    {
        foreach (AdConfig config in GetRegistered(kind))
        {
            if (config.Locations.Find(location => location.LocationType == screen) is not { } location)
                return null;
            if (!location.Enabled)
                continue;
            bool isReady = AdsProviders[config.AdNetworkName].IsBannerAdsReady;
            EngineLog.Information($"AdsProviders[adsConfig.AdNetworkName].IsBannerAdsReady {isReady}");
            if (isReady)
                return config;
        }
        return null;
    }

    private static Dictionary<AdsType, int> ZeroForEachKind() =>
        new() { [AdsType.Banner] = 0, [AdsType.Fullscreen] = 0, [AdsType.Rewarded] = 0 };

    private IEnumerable<AdConfig> GetRegistered(AdsType kind) =>
        (AdConfigs.GetValueOrDefault(kind) ?? []).Where(config => AdsProviders.ContainsKey(config.AdNetworkName));
}
