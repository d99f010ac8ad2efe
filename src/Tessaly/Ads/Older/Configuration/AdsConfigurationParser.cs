/*
 * Turns one XML text into weighted entries for each kind of ad, and into adapters with their event
 * handlers attached. TryParse guards Parse, which reads the root's numbers first, since the memory
 * limits among them decide what Register accepts. It then goes over the services twice: once to
 * join the kinds of each network, once to build the entries. Numbers, adapters and total weights
 * go into the shared configuration as they are read, while the entries wait in a field of the
 * parser. Use an instance for one text, as that field is not emptied.
 */
using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Tessaly.Foundation;
using static Tessaly.Ads.OlderMediation;

namespace Tessaly.Ads;

/// <summary>Reads one XML text into the configuration, and registers the networks that it names.</summary>
internal sealed class AdsConfigurationParser(AdsConfiguration configuration, bool showAds)
{
    private readonly int _systemMemory = OutsideServices.Current.Device.SystemMemory;
    /// <summary>
    /// Holds the entries in document order until the last service is read, so that a text that
    /// fails halfway leaves the configuration's entries alone.
    /// </summary>
    private readonly Dictionary<AdsType, List<AdConfig>> _parsed = [];
    private int _minMemorySizeForAppodealFullscreen;
    private int _minMemorySizeForAppodealBanner;

    /// <summary>After a failure the entries are those of before, and the log has one error.</summary>
    public bool TryParse(string text)
    {
        Log("ParseAdsConfiguration - Start");
        try
        {
            // The text comes from the web: with no document type, it has no entities that could name a file or an address.
            using var reader = XmlReader.Create(
                new StringReader(text), new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit, XmlResolver = null });
            return Parse(XDocument.Load(reader));
        }
        catch (Exception error) when (error is XmlException or FormatException or OverflowException or ArgumentException)
        {
            // A malformed document, a missing child, a weight that is no int, an unknown screen
            // name or an identifier that an adapter refuses with an ArgumentException ends here.
            EngineLog.Error($"The ad configuration can't be read: {error.Message}");
            return false;
        }
    }

    private static string Attribute(XElement element, string name) => (string?)element.Attribute(name) ?? "";

    private static string Child(XElement service, string name) =>
        service.Descendants(name).FirstOrDefault()?.Value ?? throw new FormatException($"A service has no \"{name}\".");

    /// <summary>What is no number counts as 0.</summary>
    private static int Number(XElement element, string name, int absent = 0) =>
        Attribute(element, name) is not { Length: > 0 } text
            ? absent
            : int.TryParse(text, CultureInfo.InvariantCulture, out int number) ? number : 0;

    private static T Member<T>(XElement element, string name, T absent) where T : struct, Enum =>
        Attribute(element, name) is { Length: > 0 } text ? AdsManager.EnumTryParse<T>(text) : absent;

    private static AbstractAdsProvider? GetAdsProdiver(AdProvider network) => network switch
    {
        AdProvider.Appodeal => new AppodealAdapter(),
        AdProvider.Microsoftadvertising => new MicrosoftAdvertisingAdapter(),
        _ => null,
    };

    private bool Parse(XDocument document)
    {
        ReadNumbers(document.Root!);
        List<XElement> services = [.. document.Descendants("service")];
        // A text with no services fails without an exception, but its numbers have already been
        // taken over.
        if (services.Count == 0)
            return false;
        // A network may have one service for each kind of ad, but its adapter is told its kinds
        // once, on registration. So they are joined first: Banner (1) and Fullscreen (2) under one
        // name, in whatever case, make 3.
        var kindsByName = new Dictionary<string, AdsType>(StringComparer.OrdinalIgnoreCase);
        foreach (XElement service in services)
        {
            string name = Child(service, "name");
            kindsByName[name] = kindsByName.GetValueOrDefault(name) | Tools.EnumTryParse(Attribute(service, "type"), AdsType.None);
        }
        foreach (XElement service in services)
            ReadService(service, kindsByName[Child(service, "name")]);
        // A kind that this text does not mention keeps the entries of an earlier text.
        foreach ((AdsType kind, List<AdConfig> entries) in _parsed)
        {
            // Of equal weights the later one comes first.
            configuration.AdConfigs[kind] = [.. Enumerable.Reverse(entries).Order(new AdsManager.AdConfigComparer())];
            EngineLog.Information($"Add config {kind}");
        }
        Log("ParseAdsConfiguration - Finish (IsConfigAvailable = true)");
        return true;
    }

    /// <summary>
    /// An absent attribute writes 0 over an earlier value. That means no cool-down, no requests let
    /// go and no memory limit.
    /// </summary>
    private void ReadNumbers(XElement root)
    {
        configuration.FullscreenCooldown = Number(root, "fullscreenCooldown");
        configuration.AdStartFrom[AdsType.Banner] = Number(root, "bannerStartFrom");
        configuration.AdStartFrom[AdsType.Fullscreen] = Number(root, "fullscreenStartFrom");
        _minMemorySizeForAppodealFullscreen = Number(root, "minMemorySizeForAppodealFullscreen");
        _minMemorySizeForAppodealBanner = Number(root, "minMemorySizeForAppodealBanner");
        Logger.LogWarning(Logger.LogComponents.Ads, $"MinMemorySizeForAppodealFullscreen: {_minMemorySizeForAppodealFullscreen}");
        Logger.LogWarning(Logger.LogComponents.Ads, $"MinMemorySizeForAppodealBanner: {_minMemorySizeForAppodealBanner}");
        if (_minMemorySizeForAppodealFullscreen < _minMemorySizeForAppodealBanner)
            Logger.LogWarning(
                Logger.LogComponents.Ads, "_minMemorySizeForAppodealFullscreen < _minMemorySizeForAppodealBanner. That's strange!");
    }

    /// <param name="networkKinds">The kinds of all services of this one's network.</param>
    private void ReadService(XElement service, AdsType networkKinds)
    {
        AdProvider network = AdsManager.EnumTryParse<AdProvider>(Child(service, "name"));
        int weight = int.Parse(Child(service, "weight"), CultureInfo.InvariantCulture);
        string id = Child(service, "id");
        AdsType kind = AdsManager.EnumTryParse<AdsType>(Attribute(service, "type"));
        // A network that is registered already keeps its adapter, so its handlers are not attached
        // twice. A service whose network is refused adds no weight.
        if ((configuration.AdsProviders.GetValueOrDefault(network) ?? Register(network, networkKinds)) is not { } provider)
        {
            Log($"Skipping ad provider: {Child(service, "name")} for {kind}");
            return;
        }
        List<Location> locations = [.. service.Descendants("loc").Select(loc => ReadLocation(loc, kind))];
        // The table has keys for the three single kinds, so None or a combination such as All ends
        // the parse.
        if (!configuration.AdTotalWeights.TryGetValue(kind, out int start))
            throw new FormatException($"A service has the type {kind}, which is not one kind of ad.");
        _parsed.TryAdd(kind, []);
        _parsed[kind].Add(new AdConfig(network, weight, locations, start, start + weight));
        // Draw leaves out an entry's start and takes in its end. From a total of 0, weights 70 and
        // 30 get 0 to 70 and 71 to 101, and the total becomes 102.
        configuration.AdTotalWeights[kind] = start + weight + 1;
        // Full-screen and rewarded services share one identifier, so the last of them in the text
        // counts.
        if (kind == AdsType.Banner)
            provider.BannerAdId = id;
        else
            provider.FullscreenAdId = id;
    }

    private Location ReadLocation(XElement loc, AdsType kind)
    {
        // An unknown screen name throws and fails the whole text. A location is enabled when the
        // attribute is missing, empty or 1; even "true" disables it.
        var location = new Location(Enum.Parse<LocationType>(Attribute(loc, "name")), Attribute(loc, "enabled") is "" or "1");
        if (location.LocationType == LocationType.MainMenu && int.TryParse(Attribute(loc, "ReloadOnFail"), out int timeout))
            configuration.ReloadOnFailTimeout = timeout;
        if (kind != AdsType.Banner)
            return location;
        location.X = Number(loc, "x");
        location.Y = Number(loc, "y");
        location.Parent = Member(loc, "parent", Parent.None);
        location.ReserveParent = Member(loc, "parent2", Parent.Hotbar);
        location.BannerType = Member(loc, "size", BannerPlacement.Default.Type);
        location.AdPivot = Member(loc, "pivot", BannerPlacement.Default.Pivot);
        location.RefreshFrequency = Number(loc, "freq", BannerPlacement.Default.RefreshFrequency);
        return location;
    }

    /// <summary>Null for a network that has no adapter, or nothing left to show on this device.</summary>
    private AbstractAdsProvider? Register(AdProvider network, AdsType kinds)
    {
        if (network == AdProvider.Appodeal)
            kinds = LimitByMemory(kinds);
        bool hasRewarded = kinds.HasFlag(AdsType.Rewarded);
        // With ads switched off, a network is still registered for its rewarded ads, as those
        // ignore the switch; one with just banners and full-screen ads is not.
        if (kinds == AdsType.None || !(showAds || hasRewarded) || GetAdsProdiver(network) is not { } provider)
            return null;
        configuration.AdsProviders[network] = provider;
        if (showAds)
        {
            provider.FullscreenAdDismissed += AdsManager.OnFullscreenAdDismissed;
            provider.FullscreenAdDisplayed += AdsManager.OnFullscreenAdDisplayed;
            provider.BannerAdDisplayed += AdsManager.OnBannerAdDisplayed;
            provider.FailedToLoadBanner += AdsManager.OnFailedToLoadBanner;
            provider.ReceivedInterstitialAd += AdsManager.OnReceivedInterstitialAd;
        }
        if (hasRewarded)
        {
            provider.RewardedAdsDissmised += AdsManager.OnRewardedAdDismissed;
            provider.RewardedAdsDisplayed += AdsManager.OnRewardedAdDisplayed;
        }
        provider.SetAdsType(kinds);
        Log($"Added {network}");
        return provider;
    }

    /// <summary>
    /// The two limits are tested apart, and memory equal to a limit passes. With 900 on the device
    /// and limits of 1000 for full-screen ads and 500 for banners, All (7) shrinks to Banner (1);
    /// below both, None makes Register refuse the network.
    /// </summary>
    private AdsType LimitByMemory(AdsType kinds)
    {
        if (_systemMemory < _minMemorySizeForAppodealFullscreen)
        {
            Log("Disabled Fullscreen and Rewarded ads for Appodeal due to memory limits ");
            kinds &= ~(AdsType.Fullscreen | AdsType.Rewarded);
        }
        if (_systemMemory < _minMemorySizeForAppodealBanner)
        {
            Log("Disabled Banner ads for Appodeal due to memory limits ");
            kinds &= ~AdsType.Banner;
        }
        return kinds;
    }
}
