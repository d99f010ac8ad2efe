/*
 * Loads and shows a banner and an app-open ad of a second network, and swaps the banner with the
 * mediation's as loads succeed or fail. Public calls put actions into a queue, which a routine
 * started in OnCreated empties on the main thread. Network callbacks go through OnMainThread, so
 * the ad fields are touched by one thread only and need no locks. Init must run before the first
 * loads, because it prepares the network and then requests what the remote configuration allows.
 * Each frame the banner's area is reported, so that screens can make room for it.
 */
using System.Collections.Concurrent;
using System.Globalization;
using Tessaly.Foundation;

namespace Tessaly.Ads;

/// <summary>
/// The second ad network: a banner that takes the place of the mediation's while it loads well, and an app-open ad. Everything
/// that it asks of the network goes through one queue, an action at a time.
/// </summary>
public sealed class ZynAdmob : Component
{
    private const int BannerRetrySeconds = 5;

    private readonly ISecondNetwork _network = OutsideServices.Current.SecondNetwork;
    /// <summary>
    /// Taken at construction, so the component has to be created on the main thread; OnMainThread
    /// compares against this number.
    /// </summary>
    private readonly int _mainThread = Environment.CurrentManagedThreadId;
    private readonly ConcurrentQueue<Action> mainThreadQueue = new();
    /// <summary>
    /// One action runs per pass, so ten waiting actions need about half a second. Real seconds keep
    /// the queue moving when game time stands still.
    /// </summary>
    private readonly Wait updateDelay = Wait.RealSeconds(0.05);
    private INetworkBanner? bannerView;
    private (int Width, int Height) bannerViewSize;
    private bool isBannerLoaded;
    /// <summary>
    /// Kept apart from isBannerLoaded, because a hidden banner stays loaded and can be shown again
    /// without a new request.
    /// </summary>
    private bool isBannerHidden;
    private INetworkAppOpenAd? appOpenAd;
    private int appOpenRetryCount;

    public static ZynAdmob? Instance => One<ZynAdmob>.Instance;

    /// <summary>Without one there is no banner.</summary>
    public string bannerId { get; init; } = "";

    /// <summary>Without one there is no app-open ad.</summary>
    public string appOpenID { get; init; } = "";

    public AdViewPosition bannerPosition { get; init; }

    public BannerType bannerSize { get; init; }

    /// <summary>In points, for <see cref="BannerType.AnchoredBannerCustomHeight"/>.</summary>
    public float anchoredBannerHeight { get; set; } = 100f;

    public bool IsAppOpenAvailable => appOpenAd is { CanShow: true };

    /// <summary>Halves go to the even neighbour.</summary>
    public static int GetBannerHeightDp(float desiredDp) => (int)MathF.Round(desiredDp * DisplayMetricsUtil.GetScale());

    /// <summary>
    /// The answer may come on another thread, hence OnMainThread. Loading waits for it, and each
    /// kind of ad is requested only where its remote switch is on.
    /// </summary>
    public void Init() => _network.Initialize(() => OnMainThread(() =>
    {
        EngineLog.Information("AdMob initialized.");
        if (ZYNRemoteConfig.use_admob_banner)
            LoadBanner();
        if (ZYNRemoteConfig.use_admob_appOpen)
            LoadAppOpenAd();
    }));

    /// <summary>Any thread may call this.</summary>
    public void EnqueueOnMainThread(Action action) => mainThreadQueue.Enqueue(action);

    public void LoadBanner() => EnqueueOnMainThread(RequestBanner);

    /// <summary>
    /// The check runs when the action leaves the queue, not at the call, so ads switched off in
    /// between keep the banner from being shown.
    /// </summary>
    public void ShowBanner() => EnqueueOnMainThread(() =>
    {
        if (!AdConstants.shouldDisplayAds())
            return;
        bannerView?.Show();
        isBannerHidden = false;
    });

    public void HideBanner() => EnqueueOnMainThread(() =>
    {
        bannerView?.Hide();
        isBannerHidden = true;
    });

    public void LoadAppOpenAd() => EnqueueOnMainThread(RequestAppOpenAd);

    public void ShowAppOpenAd() => EnqueueOnMainThread(() =>
    {
        if (!IsAppOpenAvailable)
        {
            EngineLog.Information("App open ad is not ready yet.");
            // The request is queued for a later pass and this call shows nothing; the caller has
            // to ask again once an ad is there.
            LoadAppOpenAd();
            return;
        }
        EngineLog.Information("Showing app open ad.");
        AdController.HideMrecForAppOpen();
        // Cannot be null: availability was checked within this same action, and other changes to
        // the field wait for the main thread.
        appOpenAd!.Show();
    });

    /// <summary>
    /// The invariant culture reads "50.5" alike on devices that write decimals with a comma. Text
    /// that is no number throws. The new height takes effect at the next banner request.
    /// </summary>
    public void SetHeight(string height) => anchoredBannerHeight = float.Parse(height, CultureInfo.InvariantCulture);

    /// <summary>Runs the action after so many real seconds.</summary>
    public IEnumerator<Wait?> DelayAction(Action action, double delay)
    {
        yield return Wait.RealSeconds(delay);
        action();
    }

    protected override void OnCreated()
    {
        One.TryClaim(this);
        StartRoutine(RunQueue());
    }

    /// <summary>
    /// Null reports that no space is taken, which covers a banner that is loading, failed, hidden
    /// or destroyed.
    /// </summary>
    protected override void OnFrame() => LiveBanner.Report(this, isBannerLoaded && !isBannerHidden ? GetBannerArea() : null);

    protected override void OnDestroyed() => DestroyBanner();

    private IEnumerator<Wait?> RunQueue()
    {
        while (true)
        {
            // An action that throws is logged and lost, but the loop lives on; without the catch
            // one error would end the queue for good. The wait stands outside because C# forbids
            // yield return in a try block with a catch.
            try
            {
                if (mainThreadQueue.TryDequeue(out Action? action))
                    action();
            }
            catch (Exception error)
            {
                EngineLog.Exception(error);
            }
            yield return updateDelay;
        }
    }

    /// <summary>
    /// On the main thread the action runs at once, ahead of those still in the queue. Only calls
    /// from other threads wait their turn.
    /// </summary>
    private void OnMainThread(Action action)
    {
        if (Environment.CurrentManagedThreadId == _mainThread)
            action();
        else
            EnqueueOnMainThread(action);
    }

    private void DestroyBanner()
    {
        bannerView?.Destroy();
        bannerView = null;
        // Both flags describe the banner that is gone, so its successor starts as neither loaded
        // nor hidden.
        isBannerLoaded = isBannerHidden = false;
    }

    private void RequestBanner()
    {
        // Comes before the checks, so a request made while ads are off still removes the old
        // banner.
        DestroyBanner();
        if (bannerId.Length == 0 || !AdConstants.shouldDisplayAds())
            return;
        bannerViewSize = GetBannerSize();
        INetworkBanner banner = bannerView = _network.CreateBanner(bannerId, bannerViewSize, bannerPosition);
        // Subscribed before Load, so that an early report is not missed. The lambda keeps its own
        // banner, which lets the handler tell a replaced one from the current one.
        banner.Reported += report => OnMainThread(() => OnBannerReport(banner, report));
        banner.Load();
    }

    private (int Width, int Height) GetBannerSize()
    {
        if (bannerSize != BannerType.AnchoredBannerCustomHeight)
        {
            return bannerSize switch
            {
                BannerType.MediumRectangleBanner => (300, 250),
                BannerType.IABBanner => (468, 60),
                BannerType.leaderBoardBanner => (728, 90),
                BannerType.AnchoredBannerAutoHeight => _network.AnchoredAdaptiveSize,
                _ => (320, 50),
            };
        }
        // The fraction is cut before scaling: 50.9 becomes 50, which at a scale of 1.5 gives 75.
        int height = GetBannerHeightDp((int)anchoredBannerHeight);
        EngineLog.Information($"Final Height: {height}");
        return (_network.AnchoredAdaptiveSize.Width, height);
    }

    /// <summary>
    /// The width is scaled to pixels here, while the network gives the height in pixels already.
    /// Call it only while isBannerLoaded is true, which guarantees a banner.
    /// </summary>
    private Rect GetBannerArea() => LiveBanner.GetArea(
        new Vector2(bannerViewSize.Width * DisplayMetricsUtil.GetScale(), bannerView!.HeightInPixels), bannerPosition);

    private void OnBannerReport(INetworkBanner banner, NetworkAdReport report)
    {
        switch (report)
        {
            case { Event: NetworkAdEvent.Loaded }:
                // A late report from a replaced banner must not mark the current one as loaded.
                isBannerLoaded = banner == bannerView;
                AdsManager.HideMaxBanner();
                EngineLog.Information("AdMob Ad Loaded");
                EngineLog.Information($"Banner Height in pixels: {banner.HeightInPixels}");
                break;
            case { Event: NetworkAdEvent.LoadFailed, Error: var error }:
                EngineLog.Information("AdMob Ad Load Failed");
                // The mediation's banner fills the place until a later attempt succeeds and hides
                // it again.
                AdsManager.ShowMaxBanner();
                EngineLog.Information($"[GMA][BANNER] Failed code={error?.Code} domain={error?.Domain} msg={error?.Message} "
                    + $"adapter={error?.Adapter} ri={error?.ResponseInfo}");
                this.DelayedStart(LoadBanner, Wait.Seconds(BannerRetrySeconds));
                break;
            default:
                EngineLog.Information(report.Event switch
                {
                    NetworkAdEvent.Paid => "AdMob Ad Paid",
                    NetworkAdEvent.ImpressionRecorded => "AdMob Ad Impression",
                    NetworkAdEvent.Opened => "opend",
                    NetworkAdEvent.Closed => "closed",
                    _ => report.Event.ToString(),
                });
                break;
        }
    }

    private void RequestAppOpenAd()
    {
        // An ad not yet shown is given up too, so until the new one arrives IsAppOpenAvailable is
        // false.
        appOpenAd?.Destroy();
        appOpenAd = null;
        if (appOpenID.Length == 0 || !AdConstants.shouldDisplayAds())
            return;
        EngineLog.Information("Loading the app open ad.");
        _network.LoadAppOpen(appOpenID, (ad, error) => OnMainThread(() =>
        {
            // No retry is scheduled after a failed load; the next ShowAppOpenAd finds no ad and
            // requests one.
            if (ad == null || error != null)
            {
                EngineLog.Error($"app open ad failed to load an ad with error : {error}");
                return;
            }
            EngineLog.Information($"App open ad loaded with response : {ad.ResponseInfo}");
            appOpenAd = ad;
            ad.Reported += report => OnMainThread(() => OnAppOpenReport(report));
        }));
    }

    private void OnAppOpenReport(NetworkAdReport report)
    {
        switch (report.Event)
        {
            case NetworkAdEvent.Paid:
                EngineLog.Information($"App open ad paid {report.Value} {report.CurrencyCode}.");
                break;
            case NetworkAdEvent.ImpressionRecorded:
                EngineLog.Information("App open ad recorded an impression.");
                break;
            case NetworkAdEvent.Clicked:
                EngineLog.Information("App open ad was clicked.");
                break;
            case NetworkAdEvent.Opened:
                FullScreenAds.Begin(this);
                EngineLog.Information("App open ad full screen content opened.");
                appOpenRetryCount = 0;
                break;
            case NetworkAdEvent.Closed:
                // The shown ad is used up. Its replacement is only queued here, so the old ad is
                // destroyed after this handler has finished.
                LoadAppOpenAd();
                EngineLog.Information("App open ad full screen content closed.");
                AdController.ShowMrecAfterAppOpen();
                FullScreenAds.End(this);
                break;
            case NetworkAdEvent.FailedToOpen:
                FullScreenAds.End(this);
                AdConstants.IsAdWasShowing = false;
                EngineLog.Error($"App open ad failed to open full screen content with error : {report.Error}");
                // The wait doubles with each failure in a row: 2 s, then 4 s, then 8 s. An ad that
                // opens sets the count back to zero.
                double delay = Math.Pow(2d, ++appOpenRetryCount);
                EngineLog.Information($"  Retrying app open in {delay}s...");
                StartRoutine(DelayAction(LoadAppOpenAd, delay));
                break;
        }
    }
}
