/*
 * Creates the mediation's banner view and then loads, shows and hides it. AdController calls
 * InitializeBannerAds once the service is ready, and later leads requests to ShowBanner after
 * testing the general switches for ads. The results of loading arrive in OnLoaded and
 * OnLoadFailed, which keep isBannerAdShowing and use up the controller's wish to show a banner at
 * the start.
 */
namespace Tessaly.Ads;

/// <summary>The mediation's banner. It is created once and from then on only shown and hidden.</summary>
public sealed class BannerUnit(AdController controller) : ViewUnit(controller, AdFormat.Banner, AdsIds.BannerAdUnitId, "Banner ad")
{
    private const int UsualWidth = 320;

    /// <summary>
    /// Set by a successful load and not by ShowBanner; HideBanner and a failed load clear it.
    /// </summary>
    public bool isBannerAdShowing { get; private set; }

    public bool IsBannerAdReadyToLoad => IsUsable && AdConstants.shouldDisplayAds() && AdConstants.showBannerAd;

    public bool IsBannerAdAvailable => IsBannerAdReadyToLoad && !IsBeingLoaded;

    /// <summary>When <see cref="ResetBannerTime"/> was last called.</summary>
    public DateTime BannerTime { get; private set; }

    private bool ShowsOnStart => Controller.showBannerOnIntialization && !ZYNRemoteConfig.use_admob_banner;

    public void ResetBannerTime() => BannerTime = Now;

    public void LoadBanner()
    {
        Log("Loading Banner ad");
        IsBeingLoaded = true;
        Sdk.Load(Key);
    }

    public void ShowBanner(string placement)
    {
        if (!HasIdentifier)
            return;
        Log("Showing Banner ad");
        ShowView(placement);
    }

    public void HideBanner()
    {
        isBannerAdShowing = false;
        Log("Hiding Banner ad");
        SetViewVisible(false);
    }

    public void ToggleBannerVisibility(bool show)
    {
        // The mark itself stays as it is, so a banner toggled off can be toggled on again, whereas
        // after HideBanner a toggle does nothing until another load succeeds.
        if (Controller.useBannerAd && AdConstants.shouldDisplayAds() && isBannerAdShowing)
            SetViewVisible(show);
    }

    public override void OnLoaded()
    {
        ZYNAnalysisManager.Instance?.AdAnalysis(BannerAdTypes.BANNER);
        base.OnLoaded();
        isBannerAdShowing = true;
        if (ShowsOnStart)
            Controller.ShowBannerAd(BannerAdTypes.BANNER, "BannerOnStart");
        // Cleared only after ShowsOnStart has read it, so the first load alone can show the banner
        // unasked.
        Controller.showBannerOnIntialization = false;
    }

    public override void OnLoadFailed(string errorCode)
    {
        base.OnLoadFailed(errorCode);
        // The base method has already planned a retry. That retry still loads the banner, but no
        // longer shows it by itself.
        isBannerAdShowing = Controller.showBannerOnIntialization = false;
    }

    internal void InitializeBannerAds()
    {
        if (!Controller.useBannerAd || !IsBannerAdReadyToLoad)
            return;
        Log("Initializing Banner ad");
        // Comes before any load, so that the result finds its listener.
        Listen();
        Sdk.SetBannerWidth(Key, Controller.isSmartBanner ? Screen.Width : UsualWidth);
        Sdk.CreateView(Key, Controller.bannerPosition);
        Sdk.SetPlacement(Key, "Banner");
        if (Controller.isAdaptiveBanner)
            Sdk.SetBannerExtraParameter(Key, "adaptive_banner", "true");
        Sdk.SetBannerBackgroundColor(Key, Controller.shouldHaveBannerBg ? Color.Black : Color.Clear);
        OnViewCreated();
        if (ShowsOnStart)
            LoadBanner();
    }

    protected override void Retry() => LoadBanner();
}
