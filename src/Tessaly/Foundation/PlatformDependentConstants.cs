namespace Tessaly.Foundation;

/// <summary>The identity of this build, for the store, the network login and the links of the menus.</summary>
public static class PlatformDependentConstants
{
    public const string BundleId = "com.ondrigo.tessalyq";
    public const string ClientVersionActual = "2.9";
    public const int BundleVersionCode = 2901;
    public const string MarketName = "GooglePlay";
    public const string MarketNameDisplay = "Google Play";
    public const string UpdateLinkAtStore = "market://details?id=com.ondrigo.tessalyq";
    public const string GameName = "Tessaly";
    public const string RateLink = "market://details?id=com.ondrigo.tessalyq&reviewId=0";
    public const string CrossAdsLink = "market://details?id=com.ondrigo.vandrio";
    public const bool IsNewButtonsLook = true;
    public const bool IsStoreAvailable = true;
    public const bool GivesCoinsAway = true;
    public const string MediationConfigurationId = "com.ondrigo.tessalyq(googleplay-v2.9)";

    public static string MoreGamesLink => "market://search?q=pub:" + GameSettings.Get("PublisherName", "Ondrigo");

    public static string SupportLink =>
        $"https://{GameSettings.Get("SupportHost", "support.invalid")}/content/support-form?platform=googleplay";

    public static string DataProtectionLink => $"https://{GameSettings.Get("DataProtectionHost", "privacy.invalid")}/";

    /// <summary>The key of the analytics service; without one nothing is counted.</summary>
    public static string FlurryKey => GameSettings.Get("FlurryKey");
}
