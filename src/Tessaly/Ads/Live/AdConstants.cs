namespace Tessaly.Ads;

/// <summary>What the live ads share: their switches and delays, the marks of a full-screen ad, and a few preferences.</summary>
public static class AdConstants
{
    private const string AdsKey = "ADS_KEY";
    private const string SessionKey = "GameSession";
    private const string RateKey = "RATE_KEY";

    static AdConstants()
    {
        Reset();
        Application.Stopped += Reset;
    }

    public enum States
    {
        OnGameOver,
        OnPlaying,
        OnBecomeActive,
        OnPause,
        OnMainMenu,
        OnMoreGames,
        OnHalfSummaryMenu,
        Default,
        OnRewarded,
        OnRewardedInterstitial,
    }

    // A switch for each kind of ad. Only the device settings change them.
    public static bool showBannerAd { get; set; }
    public static bool showAdaptiveBannerAd { get; set; }
    public static bool showNativeBannerAd { get; set; }
    public static bool showStaticAd { get; set; }
    public static bool showInterstitialAd { get; set; }
    public static bool showRewardedAd { get; set; }
    public static bool showRewardedInterstitialAd { get; set; }
    public static bool showApplovinAppOpen { get; set; }
    public static bool showAdmobAppOpen { get; set; }

    // The class of the device.
    public static bool isLowEndDevice { get; set; }
    public static bool limitAds { get; set; }

    /// <summary>Seconds from an interstitial's or app-open ad's set-up or dismissal until the next may show.</summary>
    public static int adDelay { get; set; }

    /// <summary>The same for rewarded ads.</summary>
    public static int AdDelayReward { get; set; }

    /// <summary>
    /// Something of ours sent the game to the background. The next request for an app-open ad only clears this, so that the
    /// return from one ad brings no other.
    /// </summary>
    public static bool IsAdWasShowing { get; set; }

    /// <summary>An interstitial or a rewarded ad is on the screen.</summary>
    public static bool resumeFromAds { get; set; }

    /// <summary>The rewarded ad on the screen has earned its reward.</summary>
    public static bool sawRewarded { get; set; }

    public static int firstAppOpenSession { get; set; }

    // For a publisher's own ad code; the game reads none of these.
    public static bool isAdmobSDKInitilized { get; set; }
    public static bool shouldShowRateMenu { get; set; }
    public static bool isfirstTime { get; set; }
    public static bool showAppOpenAfterAd { get; set; }
    public static States currentState { get; set; }
    public static string packageName { get; set; } = "";

    /// <summary>Ads other than rewarded ones are on.</summary>
    public static bool shouldDisplayAds() => Preferences.GetInt(AdsKey, 1) == 1;

    public static void EnableAds() => Store(AdsKey, 1);

    public static void disableAds()
    {
        Store(AdsKey, 0);
        AdController.Instance?.Banner.HideBanner();
    }

    public static void CountGameSession() => Preferences.SetInt(SessionKey, getGameSession() + 1);

    public static int getGameSession() => Preferences.GetInt(SessionKey);

    public static bool CanShowFirstAppOpen() => getGameSession() % firstAppOpenSession == 0;

    public static bool shouldDisplayRateMenu() => Preferences.GetInt(RateKey, 1) == 1;

    public static void userHasRatedApp() => Store(RateKey, 0);

    public static bool shouldDisplayCPMenu() => Preferences.GetInt("CP_Menu", 1) == 1;

    public static bool isInternetReachable() => Reachability.IsReachable;

    public static bool GetInternetStatus() => isInternetReachable();

    public static bool checkPackageAppIsPresent(string package) => OutsideServices.Current.Device.InstalledPackages.Contains(package);

    public static void EnableGC() => GC.Collect();

    /// <summary>A log line with rich-text tags.</summary>
    public static string Colorize(string text, string color, bool bold = false) =>
        $"<color={color}>{(bold ? $"<b>{text}</b>" : text)}</color>";

    /// <summary>The values with which every run begins.</summary>
    private static void Reset()
    {
        showBannerAd = showAdaptiveBannerAd = showNativeBannerAd = showStaticAd = showInterstitialAd = true;
        showRewardedAd = showRewardedInterstitialAd = showApplovinAppOpen = showAdmobAppOpen = true;
        isLowEndDevice = limitAds = IsAdWasShowing = resumeFromAds = sawRewarded = false;
        adDelay = 1;
        AdDelayReward = 2;
        firstAppOpenSession = 2;
    }

    private static void Store(string key, int value)
    {
        Preferences.SetInt(key, value);
        Preferences.Save();
    }
}
