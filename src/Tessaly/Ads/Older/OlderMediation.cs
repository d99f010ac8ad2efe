using Tessaly.Foundation;
using Tessaly.Settings;

namespace Tessaly.Ads;

/// <summary>The older mediation of one run: its configuration, its session, and the gates that every request has to pass.</summary>
internal sealed class OlderMediation
{
    /// <summary>The download is given frames, not seconds.</summary>
    private const int DownloadFrames = 250;

    private bool _isConfigurationDownloading;

    public OlderMediation()
    {
        Banners = new OlderBanners(this);
        Fullscreen = new OlderFullscreenAds(this);
    }

    public AdsConfiguration Configuration { get; } = new();

    public OlderBanners Banners { get; }

    public OlderFullscreenAds Fullscreen { get; }

    public bool ShowAds { get; set; } = OptionsStorage.ShowAds;

    public bool IsSessionStarted { get; private set; }

    /// <summary>There is a configuration, and a session runs.</summary>
    public bool IsOpen => Configuration.IsAvailable && IsSessionStarted;

    public static void Log(string text) => Logger.Log(Logger.LogComponents.Ads, text);

    /// <summary>A request that finds the gate shut asks for a session, and ends.</summary>
    public bool PassSessionGate()
    {
        if (!IsOpen)
            AdsManager.StartSession(Application.IsDevelopmentBuild);
        return IsOpen;
    }

    /// <summary>The first requests of an installation are let go, so that a new player is not greeted by ads.</summary>
    public bool PassStartFrom(AdsType kind, int callsCount)
    {
        int startFrom = Configuration.AdStartFrom[kind];
        if (callsCount < startFrom)
        {
            Log($"Skipping displaying {kind} _optionsService.Options.{kind}AdsCallsCount: {callsCount}; "
                + $"AdStartFrom[AdsTypes.{(kind == AdsType.Banner ? "Banner" : "Full")}]{startFrom}");
        }
        return callsCount >= startFrom;
    }

    public IEnumerator<Wait?> StartSession()
    {
        if (_isConfigurationDownloading)
            yield break;
        _isConfigurationDownloading = true;
        yield return Immortal.Run(Download());
        if (!Configuration.IsAvailable)
            yield break;
        foreach (AbstractAdsProvider provider in Configuration.AdsProviders.Values)
            provider.StartSession(Application.IsDevelopmentBuild);
        IsSessionStarted = true;
        Fullscreen.Preload();
    }

    public void EndSession()
    {
        foreach (AbstractAdsProvider provider in Configuration.AdsProviders.Values)
            provider.EndSession();
        IsSessionStarted = false;
    }

    public IEnumerator<Wait?> Download()
    {
        Log("Downloading Ads configuration");
        WebRequest? request = AdsManager.OpenURL(
            $"{GameSettings.Get("AdConfigurationServer")}/ad/tsly/{PlatformDependentConstants.MediationConfigurationId}.php");
        for (int frame = 1; request is { IsDone: false } && frame < DownloadFrames; frame++)
            yield return null;
        _isConfigurationDownloading = false;
        Configuration.IsAvailable = false;
        if (request is { IsDone: false })
        {
            Log("Timeout !!! Downloading Ads configuration");
        }
        else if (request is { Error: null })
        {
            Parse(request.Text);
        }
        else if (request != null)
        {
            Logger.LogError(Logger.LogComponents.Ads, $"ERROR: {request.Error}");
            if (Reachability.IsReachable)
                Parse(PlatformDependentConstants.DefaultMediationConfiguration);
        }
    }

    public void Parse(string text) => Configuration.IsAvailable = new AdsConfigurationParser(Configuration, ShowAds).TryParse(text);
}
