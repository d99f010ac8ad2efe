namespace Tessaly.Ads;

/// <summary>What the host needs to set its ad control up. The size is a width and a height, the margin four numbers.</summary>
public sealed record MicrosoftAdvertising(
    string BannerApplicationId, string FullApplicationId, string BannerId, string FullscreenId, double[] Size, double[] Margin);

/// <summary>
/// Where the game and a host application with an ad control of its own meet. On a desktop there is no host, and nobody listens.
/// </summary>
public static class StaticInterop
{
    // From the game to the host.
    public static event Action<MicrosoftAdvertising>? InitializationMicrosoftAdvertising;
    public static event Action? UnInitializationMicrosoftAdvertising;
    public static event Action? PreLoadInterstitialAd;
    public static event Action? ShowInterstitialAd;
    public static event Action<bool, int>? ShowAdControlBanner;
    public static event Action<double[], double[]>? SetAdControlBannerPosition;

    // From the host to the game, on any thread.
    public static event Action? InterstitialAdReady;
    public static event Action? InterstitialAdCancelled;
    public static event Action? InterstitialAdCompleted;
    public static event Action<string>? InterstitialAdError;
    public static event Action<bool, string>? AdControlBannerError;

    public static void InitializationMicrosoftAdvertisingFromWindowsStore(bool isTestMode, MicrosoftAdvertising adsId) =>
        InitializationMicrosoftAdvertising?.Invoke(adsId);

    public static void UnInitializationMicrosoftAdvertisingFromWindowsStore() => UnInitializationMicrosoftAdvertising?.Invoke();

    public static void PreLoadInterstitialAdFromWindowsStore() => PreLoadInterstitialAd?.Invoke();

    public static void ShowInterstitialAdFromWindowsStore() => ShowInterstitialAd?.Invoke();

    public static void ShowAdControlBannerFromWindowsStore(bool isShow, int refreshFrequency) =>
        ShowAdControlBanner?.Invoke(isShow, refreshFrequency);

    public static void SetBannerPositionFromWindowsStore(double[] size, double[] margin) =>
        SetAdControlBannerPosition?.Invoke(size, margin);

    public static void InterstitialAdReadFromWindowsStore() => InterstitialAdReady?.Invoke();

    public static void InterstitialAdCancelledFromWindowsStore() => InterstitialAdCancelled?.Invoke();

    public static void InterstitialAdCompletedFromWindowsStore() => InterstitialAdCompleted?.Invoke();

    public static void InterstitialAdErrorFromWindowsStore(string error) => InterstitialAdError?.Invoke(error);

    public static void AdControlBannerErrorFromWindowsStore(bool isShow, string error) => AdControlBannerError?.Invoke(isShow, error);
}
