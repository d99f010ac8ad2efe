namespace Tessaly.Ads;

// The bridges to the live ads. They need no configuration, and do nothing where their target is missing.
public sealed partial class AdsManager
{
    private const double AdBreakSeconds = 1.5;

    /// <summary>
    /// There is something for ad removal to remove: an ad other than a rewarded one is set up, here or among the live ads.
    /// </summary>
    public static bool CanRemoveAds => IsConfigValid
        || AdController.Instance is { Banner.HasIdentifier: true } or { MRec.HasIdentifier: true }
            or { Interstitial.HasIdentifier: true } or { AppOpen.HasIdentifier: true }
        || ZynAdmob.Instance is { bannerId.Length: > 0 } or { appOpenID.Length: > 0 };

    public static bool IsInterstitialAvailable =>
        AdController.Instance?.Interstitial is { IsInterstitialAdAvailable: true, IsInterTimeComplete: true };

    public static bool IsRewardedAvailable => AdController.Instance is { Rewarded.IsRewardedAdAvailable: true };

    /// <summary>Shown during an ad break.</summary>
    public SceneObject adBreakPanel { get => field ??= PromptTemplates.AdBreak.Clone(SceneObject, isActive: false); set; }

    /// <summary>Shows the banner of whichever network is preferred.</summary>
    public static void ShowBanner()
    {
        if (ZYNRemoteConfig.use_admob_banner)
            ZynAdmob.Instance?.ShowBanner();
        else
            ShowMaxBanner();
    }

    public static void HideBanner()
    {
        ZynAdmob.Instance?.HideBanner();
        HideMaxBanner();
    }

    public static void ShowMaxBanner() => AdController.Instance?.ShowBannerAd(BannerAdTypes.BANNER, "Banner");

    public static void HideMaxBanner() => AdController.Instance?.HideBannerAd(BannerAdTypes.BANNER);

    public static void ShowMrec(string placement)
    {
        EngineLog.Information(AdConstants.Colorize("ShowMrec", "yellow"));
        AdController.Instance?.ShowBannerAd(BannerAdTypes.NATIVE, placement);
    }

    public static void HideMrec()
    {
        EngineLog.Information(AdConstants.Colorize("hideMrec", "yellow"));
        AdController.Instance?.HideBannerAd(BannerAdTypes.NATIVE);
    }

    /// <summary>An ad break is announced only where an ad will follow it.</summary>
    public static void ShowInterstitilAd(string placement, bool showAdBreak)
    {
        if (!showAdBreak)
            AdController.Instance?.ShowAd(AdType.INTERSTITIAL, placement, null);
        else if (IsInterstitialAvailable)
            instance?.StartRoutine(instance.ShowInterstitialAd(placement));
    }

    /// <summary>The reward is given after a video that was watched to its end, or at once in a program without ads.</summary>
    public static void ShowRewardedAd(string placement, Action? reward)
    {
        if (AdController.Instance is { } live)
            live.ShowAd(AdType.REWARDED, placement, reward);
        else
            reward?.Invoke();
    }

    public static void SendFirebaseEevents(string name)
    {
        name = name.Replace(" ", "");
        if (ZYNAnalysisManager.Instance is { } analytics)
            analytics.CustomEvent(name);
        else
            EngineLog.Information($"ZYN_{name}");
    }

    public IEnumerator<Wait?> ShowInterstitialAd(string placement)
    {
        adBreakPanel.SetActive(true);
        yield return Wait.RealSeconds(AdBreakSeconds);
        adBreakPanel.SetActive(false);
        AdController.Instance?.ShowAd(AdType.INTERSTITIAL, placement, null);
    }
}
