namespace Tessaly.Ads;

/// <summary>The values that tune the ads from outside. Each is named as its key, and has its default until a fetch succeeds.</summary>
public static class ZYNRemoteConfig
{
    static ZYNRemoteConfig()
    {
        Reset();
        Application.Stopped += Reset;
    }

    /// <summary>The devices that print the whole log.</summary>
    public static List<string> deviceIds { get; set; } = [];

    public static bool Use_AppOpen_Ad { get; set; }

    /// <summary>Seconds between two rating prompts. With 0 or less there is none.</summary>
    public static int Rate_us_popup { get; set; }

    /// <summary>Seconds from one full-screen ad to the next.</summary>
    public static int adDelayTime_sdk { get; set; }

    /// <summary>The second network's app-open ad is preferred.</summary>
    public static bool use_admob_appOpen { get; set; }

    /// <summary>The second network's banner is preferred.</summary>
    public static bool use_admob_banner { get; set; }

    public static int Inter_timer_ad { get; set; }

    /// <summary>Even the very first launch shows an app-open ad.</summary>
    public static bool ApOpn_first_time { get; set; }

    /// <summary>Seconds of play between two timer ads. This one is never fetched.</summary>
    public static int timer_Ad { get; set; }

    public static void FetchRemoteVariables()
    {
        deviceIds = ZYNAnalysisManager.FetchValue(nameof(deviceIds), deviceIds);
        SetLogStatus();
        Use_AppOpen_Ad = ZYNAnalysisManager.FetchValue(nameof(Use_AppOpen_Ad), Use_AppOpen_Ad);
        Rate_us_popup = ZYNAnalysisManager.FetchValue(nameof(Rate_us_popup), Rate_us_popup);
        adDelayTime_sdk = ZYNAnalysisManager.FetchValue(nameof(adDelayTime_sdk), adDelayTime_sdk);
        use_admob_appOpen = ZYNAnalysisManager.FetchValue(nameof(use_admob_appOpen), use_admob_appOpen);
        use_admob_banner = ZYNAnalysisManager.FetchValue(nameof(use_admob_banner), use_admob_banner);
        Inter_timer_ad = ZYNAnalysisManager.FetchValue(nameof(Inter_timer_ad), Inter_timer_ad);
        ApOpn_first_time = ZYNAnalysisManager.FetchValue(nameof(ApOpn_first_time), ApOpn_first_time);
    }

    public static void SetLogStatus()
    {
        if (deviceIds.Count > 0 && deviceIds.Contains(Device.Id))
        {
            EngineLog.PrintsInformation = true;
            EngineLog.Information("Id Found Enabling All logs.");
        }
        else
        {
            EngineLog.Information("Id not Found Disable All logs.");
            EngineLog.PrintsInformation = false;
        }
    }

    /// <summary>The values with which every run begins.</summary>
    private static void Reset()
    {
        deviceIds = [];
        Use_AppOpen_Ad = true;
        Rate_us_popup = 60;
        adDelayTime_sdk = 10;
        use_admob_appOpen = false;
        use_admob_banner = true;
        Inter_timer_ad = 120;
        ApOpn_first_time = true;
        timer_Ad = 60;
    }
}
