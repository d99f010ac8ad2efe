namespace Tessaly.Ads;

/// <summary>
/// Where every screen asks for ads and sends its events. A placement is any text that names the spot in the game. Nobody
/// learns the outcome: whether an ad shows is up to the <see cref="AdController"/>.
/// </summary>
public sealed class VedeZezuzAdController : Component
{
    public static VedeZezuzAdController? Instance => One<VedeZezuzAdController>.Instance;

    public static void ShowAppOpen(string placement) =>
        Ask($"ShowAppOpen called for placement: {placement}")?.ShowAppLovinAppOpen(placement);

    public static void ShowInterAd(string placement) =>
        Ask($"ShowInterAd called for placement: {placement}")?.ShowAd(AdType.INTERSTITIAL, placement, null);

    public static void ShowBanner(string placement) =>
        Ask($"ShowBanner called for placement: {placement}")?.ShowBannerAd(BannerAdTypes.BANNER, placement);

    public static void ShowMrec(string placement) =>
        Ask($"ShowMrec called for placement: {placement}")?.ShowBannerAd(BannerAdTypes.NATIVE, placement);

    /// <summary>Shows the banner and the medium rectangle.</summary>
    public static void ShowAds(string placement)
    {
        EngineLog.Information($"ShowAds called for placement: {placement}");
        ShowBanner(placement);
        ShowMrec(placement);
    }

    /// <summary>Hides only the medium rectangle: the banner stays, or comes up.</summary>
    public static void HideAds(string placement)
    {
        EngineLog.Information($"HideAds called for placement: {placement}");
        ShowBanner(placement);
        HideMrec();
    }

    public static void HideMrec() => Ask("HideMrec called")?.HideBannerAd(BannerAdTypes.NATIVE);

    public static void HideBanner() => Ask("HideBanner called")?.HideBannerAd(BannerAdTypes.BANNER);

    public static void ShowRateUs() => Ask("ShowRateUs called")?.PromptRateMenu(false);

    /// <summary>Sends an event of this name.</summary>
    public static void ShowAnalytics(string placement)
    {
        EngineLog.Information($"ShowAnalytics called for placement: {placement}");
        if (ZYNAnalysisManager.Instance is { } analytics)
            analytics.CustomEvent(placement);
        else
            EngineLog.Warning("ZYNAnalysisManager instance not found!");
    }

    protected override void OnCreated()
    {
        if (One.TryClaim(this))
        {
            EngineLog.Information("VedeZezuzAdController instance created.");
            return;
        }
        EngineLog.Warning("VedeZezuzAdController instance already exists. Destroying duplicate.");
        SceneObject.Destroy();
    }

    private static AdController? Ask(string request)
    {
        EngineLog.Information(request);
        if (AdController.Instance == null)
            EngineLog.Warning("AdController instance not found!");
        return AdController.Instance;
    }
}
