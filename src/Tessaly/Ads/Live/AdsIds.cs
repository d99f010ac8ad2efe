using Tessaly.Foundation;

namespace Tessaly.Ads;

/// <summary>The publisher's identifiers and keys, from the settings. A unit without an identifier is switched off.</summary>
public static class AdsIds
{
    public static string BannerAdUnitId => GameSettings.Get(nameof(BannerAdUnitId));

    public static string MRECBannerAdUnitId => GameSettings.Get(nameof(MRECBannerAdUnitId));

    public static string AppOpenAdUnitId_MAX => GameSettings.Get("AppOpenAdUnitId");

    public static string InterstitialAdUnitId => GameSettings.Get(nameof(InterstitialAdUnitId));

    public static string RewardedAdUnitId => GameSettings.Get(nameof(RewardedAdUnitId));

    public static string SDKKey => GameSettings.Get("MediationKey");

    public static string TenjinKey => GameSettings.Get("AttributionKey");
}
