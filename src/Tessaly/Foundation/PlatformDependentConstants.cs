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
    public const bool IsNewButtonsLook = true;
    public const bool IsStoreAvailable = true;
    public const bool GivesCoinsAway = true;
    public const bool IsLiteEdition = false;
    public const bool IsPaidEdition = false;
    public const string MediationConfigurationId = "com.ondrigo.tessalyq(googleplay-v2.9)";

    /// <summary>What the older ad mediation falls back on. It is in a layout that its parser no longer reads, so it brings no ads.</summary>
    public const string DefaultMediationConfiguration = """
        <services>
          <ip>192.0.2.1</ip>
          <service><code>millenial-banner</code><location/><weight>100</weight><init>100001</init></service>
          <service>
            <code>millenial-full</code>
            <location><loc name="ProgressBar" enabled="1"/><loc name="MainMenu" enabled="1"/></location>
            <weight>100</weight>
            <init>100002</init>
          </service>
        </services>
        """;

    /// <summary>The store page of the maker's other game.</summary>
    public static string CrossAdsLink => GameSettings.Get("CrossAdsLink");

    public static string MoreGamesLink => "market://search?q=pub:" + GameSettings.Get("PublisherName", "Ondrigo");

    public static string SupportLink =>
        $"https://{GameSettings.Get("SupportHost", "support.invalid")}/content/support-form?platform=googleplay";

    /// <summary>Whoever publishes the game may also set the whole address of a page.</summary>
    public static string DataProtectionLink =>
        GameSettings.Get("DataProtectionHost", "privacy.invalid") is var host && host.Contains("://") ? host : $"https://{host}/";

    /// <summary>The key of the analytics service; without one nothing is counted.</summary>
    public static string FlurryKey => GameSettings.Get("FlurryKey");
}
