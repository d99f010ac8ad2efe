/*
 * Starts the ads, the analytics service and the remote values on the first frame, then sends the
 * game's events. The ads run in a routine of their own, while the analytics check sets
 * sendAnalytics, the gate for all events, and raises OnFirebaseInitialized. That event starts
 * FetchFireBase; a successful fetch is activated, read by ZYNRemoteConfig and announced through
 * OnRemoteConfigInitialized. Calls to the analytics service go through Try, which turns an
 * exception into a warning.
 */
using Tessaly.Foundation;

namespace Tessaly.Ads;

/// <summary>
/// Brings the outside services up at launch, and from then on is the one sender of analytics. Events are fire and forget: those
/// that come before the service is available are dropped, and none fails its caller.
/// </summary>
public sealed class ZYNAnalysisManager : Component
{
    /// <summary>
    /// Sets these values apart from other preferences: the key "Day" would be stored as "tROASDay".
    /// Changing it would lose sight of values already saved.
    /// </summary>
    private const string AdValuePrefix = "tROAS";

    /// <summary>
    /// A type that is missing here is not counted: AdAnalysis looks it up and silently returns.
    /// </summary>
    private static readonly Dictionary<BannerAdTypes, string> BannerKinds = new()
    {
        [BannerAdTypes.BANNER] = "ad_banner",
        [BannerAdTypes.ADAPTIVE] = "ad_adaptive_banner",
        [BannerAdTypes.NATIVE] = "ad_native",
    };

    /// <summary>
    /// The same rule holds for full-screen ads: a new AdType is counted only once it has an entry
    /// here.
    /// </summary>
    private static readonly Dictionary<AdType, string> FullScreenKinds = new()
    {
        [AdType.STATIC] = "ad_static",
        [AdType.INTERSTITIAL] = "ad_interstitial",
        [AdType.REWARDED] = "ad_rewarded",
        [AdType.REWARDED_INTERSTITIAL] = "ad_rewarded_interstitial",
        [AdType.NO_AD] = "ad_no_reward",
        [AdType.OPEN_AD] = "ad_app_open",
        [AdType.OPEN_AD_MAX] = "ad_app_open_max",
        [AdType.INTERSTITIAL_LIMITED] = "ad_limited_interstitial",
    };

    /// <summary>
    /// Taken once, when this component is constructed, so the outside services must be in place by
    /// then. Remote, in contrast, is looked up at each use.
    /// </summary>
    private readonly IAnalyticsService _analytics = OutsideServices.Current.Analytics;

    public static ZYNAnalysisManager? Instance => One<ZYNAnalysisManager>.Instance;

    public AdController? adController { get; init; }

    public AnalyticsType analyticsType { get; init; }

    /// <summary>True from the moment on at which the analytics service says that it is available.</summary>
    public bool sendAnalytics { get; private set; }

    /// <summary>
    /// Stays null unless SetupPluginRemoteData finds device settings on the same scene object.
    /// </summary>
    public FirebaseRemoteData? remote_adsSettings { get; private set; }

    public FirebaseRemoteData? remote_LowEndDevices { get; private set; }

    /// <summary>The analytics service has started, or has failed to.</summary>
    public event Action? OnFirebaseInitialized;

    /// <summary>The remote values are in force, or their fetch has failed and the defaults stay.</summary>
    public event Action? OnRemoteConfigInitialized;

    private static IRemoteConfigService Remote => OutsideServices.Current.RemoteConfig;

    /// <summary>A remote value as a boolean, a text, a whole number or a list of texts, whichever the default is.</summary>
    public static T FetchValue<T>(string key, T defaultValue) => RemoteValues.Read(Remote.AllValues, key, defaultValue);

    public static void setAdValue(string key, string value) => Preferences.SetString(AdValuePrefix + key, value);

    /// <summary>
    /// The text "0" stands for a key that was never set, so callers needn't handle a missing value.
    /// </summary>
    public static string getAdValue(string key) => Preferences.GetString(AdValuePrefix + key, "0");

    public void CustomEvent(string name)
    {
        // Events are not queued: one that comes before the service has answered is lost.
        if (!sendAnalytics)
            return;
        EngineLog.Information($"ZYN_Firebase_{name}");
        Try(() => _analytics.LogEvent(name));
    }

    public void AdAnalysis(BannerAdTypes type)
    {
        if (BannerKinds.TryGetValue(type, out string? kind))
            AdAnalysis(kind);
    }

    public void AdAnalysis(AdType type)
    {
        if (FullScreenKinds.TryGetValue(type, out string? kind))
            AdAnalysis(kind);
    }

    /// <summary>Counts one ad of a kind.</summary>
    public void AdAnalysis(string kind)
    {
        if (SendsAdEventsTo(AnalyticsType.ENGINE))
            Try(() => _analytics.LogEngineEvent("Ads_Analysis", new EventParameter(PlatformDependentConstants.ClientVersionActual, kind)));
    }

    /// <summary>Reports what an ad has earned.</summary>
    public void PaidAdAnalytics(string placement, AdInfo info)
    {
        if (!SendsAdEventsTo(AnalyticsType.FIREBASE))
            return;
        EventParameter[] parameters =
        [
            new("ad_platform", "AppLovin"),
            new("ad_source", info.NetworkName),
            new("ad_unit_name", info.AdUnitIdentifier, IsSecret: true),
            new("ad_format", info.AdFormat),
            new("value", info.Revenue),
            new("currency", "USD"),
        ];
        Try(() => _analytics.LogEvent("ad_impression", parameters));
        // Written even when sending failed, because the result of Try is ignored here.
        EngineLog.Information($"ad_impression {string.Join<EventParameter>(", ", parameters)}");
    }

    public void FetchFireBase()
    {
        EngineLog.Information("FetchFireBase Start");
        // The outer Try covers the start of the fetch, the inner one its callback, which may run
        // after the outer has returned.
        Try(() => Remote.Fetch(result => Try(() => FetchComplete(result))));
    }

    /// <summary>For a publisher whose ads have to wait for a further analytics service.</summary>
    public void OnGameAnalyticsInitialized(object? sender, int code)
    {
        EngineLog.Information("GameAnalytics Initialized");
        adController?.StartAdController();
    }

    public void InitGameAnalytics()
    {
    }

    protected override void OnCreated()
    {
        // A second manager gives up its whole scene object, not just this component.
        if (!One.TryClaim(this))
            SceneObject.Destroy();
    }

    protected override void OnFirstFrame()
    {
        StartRoutine(StartAds());
        // Subscribed before StartAnalytics, since the check may answer at once and the event is
        // not repeated for latecomers.
        OnFirebaseInitialized += FetchFireBase;
        StartAnalytics();
        SetupPluginRemoteData();
    }

    /// <summary>A service that fails costs the player nothing.</summary>
    private static bool Try(Action call)
    {
        // Catches only what is thrown before the call returns; a callback that runs later needs a
        // Try of its own. The result lets StartAnalytics see whether its check was asked at all.
        try
        {
            call();
            return true;
        }
        catch (Exception error)
        {
            EngineLog.Warning(error.Message);
            return false;
        }
    }

    /// <summary>
    /// The token itself is left out of the log line.
    /// </summary>
    private static void OnTokenReceived(string token) => EngineLog.Information("Received Registration Token: ");

    private static void OnMessageReceived(PushMessage message)
    {
        EngineLog.Information("Received a new message");
        // Either part is enough to log both lines; a null one prints as nothing.
        if (message.Title != null || message.Body != null)
        {
            EngineLog.Information($"Title: {message.Title}");
            EngineLog.Information($"Body: {message.Body}");
        }
        if (message.Data.Count > 0)
            EngineLog.Information("Message data:");
        foreach ((string key, string value) in message.Data)
            EngineLog.Information($"{key}: {value}");
    }

    private bool SendsAdEventsTo(AnalyticsType type)
    {
        if (sendAnalytics && analyticsType == AnalyticsType.NONE)
            EngineLog.Information("No analytics sent");
        // The match is exact, so an ad event has one destination: with FIREBASE, PaidAdAnalytics
        // sends and AdAnalysis doesn't.
        return sendAnalytics && analyticsType == type;
    }

    /// <summary>The ads wait for neither analytics nor remote values.</summary>
    private IEnumerator<Wait?> StartAds()
    {
        ZynAdmob.Instance?.Init();
        // A routine's wait, which holds up neither the frame nor the analytics check started
        // beside it.
        yield return Wait.RealSeconds(1);
        adController?.StartAdController();
    }

    private void StartAnalytics()
    {
        bool isAsked = Try(() =>
        {
            // Consent is granted before the check. Both share one Try, so a failure of either
            // counts as not asked.
            _analytics.GrantConsent(
                [ConsentType.AdUserData, ConsentType.AnalyticsStorage, ConsentType.AdPersonalization, ConsentType.AdStorage]);
            EngineLog.Information("Checking Dependencies");
            _analytics.CheckDependencies(isAvailable =>
            {
                // Two separate Trys, so that a failure in crash reports or push messages doesn't
                // keep the event from being raised. It is raised for an unavailable service too,
                // and the remote fetch then still starts.
                Try(() => OnDependenciesChecked(isAvailable));
                Try(() => OnFirebaseInitialized?.Invoke());
            });
        });
        // The check could not be asked, so the event is raised here to let the remote fetch go
        // ahead. Exceptions inside the callback don't lead here, because its own Trys swallow
        // them.
        if (!isAsked)
            OnFirebaseInitialized?.Invoke();
    }

    private void OnDependenciesChecked(bool isAvailable)
    {
        // Comes before the test, so crash reports are requested even when the service is
        // unavailable.
        _analytics.EnableCrashReports();
        if (!isAvailable)
        {
            EngineLog.Information("=================> Firebase Initialization Failed =================>");
            return;
        }
        // Set before the push subscription, so events flow even if subscribing throws.
        sendAnalytics = true;
        OutsideServices.Current.Push.Subscribe(OnTokenReceived, OnMessageReceived);
        EngineLog.Information("=================> Firebase Initialized Successfully =================>");
    }

    private void FetchComplete(FetchResult result)
    {
        // End only chooses the log text; what happens next depends on Status.
        EngineLog.Information(result.End switch
        {
            FetchEnd.Canceled => "Fetch canceled.",
            FetchEnd.Faulted => "Fetch encountered an error.",
            _ => "Fetch completed successfully!",
        });
        // A pending fetch neither activates anything nor raises OnRemoteConfigInitialized.
        if (result.Status == FetchStatus.Pending)
        {
            EngineLog.Information("Latest Fetch call still pending.");
        }
        else if (result.Status == FetchStatus.Success)
        {
            Remote.Activate(() => OnActivated(result.Time));
        }
        else
        {
            EngineLog.Information("Firebase Local Json Activated");
            OnRemoteConfigInitialized?.Invoke();
            EngineLog.Information(
                result.Status == FetchStatus.Throttled ? $"Fetch throttled until {result.Time}" : "Fetch failed for unknown reason");
        }
    }

    private void OnActivated(DateTime fetchTime)
    {
        EngineLog.Information($"Remote data loaded and ready (last fetch time {fetchTime}).");
        EngineLog.Information("Custom Firebase Fetched");
        // Must come before the event, so that its listeners find the new values already read.
        ZYNRemoteConfig.FetchRemoteVariables();
        OnRemoteConfigInitialized?.Invoke();
    }

    private void SetupPluginRemoteData()
    {
        // Leaves both remote properties null when the settings component is absent or has no
        // parsed settings.
        if (SceneObject.Get<DeviceSettingsManager>() is not { _adsSettings: { } settings } devices)
            return;
        remote_adsSettings = Register("Device_Settings", "Device", settings.deviceSettings, OnFetchAdsSettings);
        remote_LowEndDevices = Register("LowEndDevices", "Low End", settings.lowEndDevices, OnFetchLowEndDevicesSettings);

        static FirebaseRemoteData Register(string key, string what, object defaults, FirebaseRemoteData.RemoteEvent onFetched)
        {
            // The defaults are turned into text once, here; later changes to the settings object
            // don't reach DefaultValue_Json.
            string json = DeviceSettingsManager.ToJson(defaults);
            EngineLog.Information($"Defaul {what} Json Settings {json}");
            return new FirebaseRemoteData
            {
                name = key,
                type = FirebaseRemoteData.DataType.JSON,
                DefaultValue_Json = json,
                onFetched = onFetched,
            };
        }

        void OnFetchAdsSettings(FirebaseRemoteData data)
        {
            EngineLog.Information($"Android Ads Settings Fetched Sucessfully Data: {data.DefaultValue_Json}");
            // Hands the text back to the settings component found above, which the closure keeps
            // hold of.
            devices.deviceSettingsJson = data.DefaultValue_Json;
        }

        // Only logs; unlike its neighbour it changes no settings, and so it can be static.
        static void OnFetchLowEndDevicesSettings(FirebaseRemoteData data) =>
            EngineLog.Information($"Low End Devices Ads Settings Fetched Sucessfully Data: {data.DefaultValue_Json}");
    }
}
