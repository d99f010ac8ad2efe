using Tessaly.Foundation;

namespace Tessaly.Ads;

/// <summary>
/// Puts ads and analytics together. <c>Live</c> shows the ads of today and <c>Older</c> is the weighted mediation that
/// nothing starts any more; both reach the outside only through the interfaces in <c>Services</c>, which <c>StandIns</c>
/// implements for a desktop. Without identifiers in the settings no ad ever shows.
/// </summary>
public static class AdLayer
{
    /// <summary>Over every scene and window of the game.</summary>
    internal const int PanelDepth = 1000;

    private static readonly Template Services = new("Ads", root =>
    {
        root.SurviveSceneLoads();
        AdController controller = root.Add(new AdController
        {
            adStatus = AdStatus.Live, bannerPosition = AdViewPosition.TopCenter, NativeBannerPos = AdViewPosition.BottomLeft,
        });
        root.Add(new ZynAdmob
        {
            bannerId = GameSettings.Get("SecondNetworkBannerId"), appOpenID = GameSettings.Get("SecondNetworkAppOpenId"),
            bannerPosition = AdViewPosition.TopCenter,
        });
        if (GameSettings.Get("DeviceSettingsJson") is { Length: > 0 } json)
            root.Add(new DeviceSettingsManager { deviceSettingsJson = json });
        root.Add(new ZYNAnalysisManager { adController = controller, analyticsType = AnalyticsType.FIREBASE });
        root.Add(ZYNSessionAnalyticsManager.WithAllMilestones());
        root.Add<TenjinSdkInitializer>();
        root.Add<ZYN_NotificationPermission>();
        root.Add<VedeZezuzAdController>();
        root.Add<AdsManager>();
        root.Add<LoadingBanner>();
    });

    /// <summary>The splash has to stay until the ads have started and an app-open ad has loaded.</summary>
    public static bool GreetsWithAd => AdsIds.AppOpenAdUnitId_MAX.Length > 0 && AdConstants.shouldDisplayAds();

    /// <summary>Makes what lives as long as the program. The ads start a second after the next frame.</summary>
    public static void Start() => Services.Clone();

    /// <summary>Adds what interrupts a running game, as far as the settings switch it on.</summary>
    public static void AddToGame()
    {
        if (AdsIds.InterstitialAdUnitId.Length > 0)
            PromptTemplates.TimerAd.Clone();
        if (GameSettings.IsOn("RatingPrompt"))
            PromptTemplates.RateUs.Clone();
    }
}
