/*
 * Drives an ad control in the host through StaticInterop: requests go out as its method calls, and
 * reports come back through its static events. Both ids must be set before StartSession, which
 * subscribes and hands them over, and EndSession undoes both. Banner calls are compared with _prev
 * to choose between showing, moving and hiding the control. Full-screen ads run on three flags: a
 * preload clears readiness, the host's report sets it, and a preload asked for during display
 * waits for the closing report. The flags are volatile because the host may report on any thread.
 */
using Tessaly.Foundation;
using static Tessaly.Ads.OlderMediation;

namespace Tessaly.Ads;

/// <summary>
/// The network whose ad control lives in a host application, reached through <see cref="StaticInterop"/>. It has no rewarded ads.
/// </summary>
public sealed class MicrosoftAdvertisingAdapter : AbstractAdsProvider
{
    private const string NetworkName = "MicrosoftAdvertising";
    /// <summary>
    /// The last banner request that went through without an exception. ShowBannerAd measures each
    /// new one against it.
    /// </summary>
    private (AdBannerType Type, AdPivot Pivot, int Horizontal, int Vertical) _prev = (AdBannerType.None, AdPivot.TopCentered, 0, 0);
    private volatile bool _isFullscreenReady;
    private volatile bool _isFullscreenDisplaying;
    private volatile bool _isDelayPreLoad;

    public string BannerApplicationId { get; private set; } = "";

    public string FullApplicationId { get; private set; } = "";

    /// <summary>"UNIT_APPLICATION".</summary>
    public override string BannerAdId { set => (BannerId, BannerApplicationId) = SplitId(value, '_', NetworkName); }

    /// <inheritdoc cref="BannerAdId"/>
    public override string FullscreenAdId { set => (FullscreenId, FullApplicationId) = SplitId(value, '_', NetworkName); }

    public override bool IsFullscreenAdsReady => _isFullscreenReady;

    public bool IsFullscreenDisplaying => _isFullscreenDisplaying;

    /// <summary>
    /// The second margin number is the banner's height less 2 when it is centred at the top: 88 for
    /// the 728 by 90 banner, 48 for the 320 by 50 one. For other pivots the margin is all zeros.
    /// </summary>
    public static (double[] Size, double[] Margin) SetBannerPosition(AdBannerType type, AdPivot pivot)
    {
        double[] size = type switch
        {
            AdBannerType.UniversalBanner320X50 => [320, 50],
            AdBannerType.TabletsIABLeaderBoard728x90 => [728, 90],
            _ => [0, 0],
        };
        return (size, [0, pivot == AdPivot.TopCentered ? size[1] - 2 : 0, 0, 0]);
    }

    public override void StartSession(bool isTestMode)
    {
        IsBannerAdsReady = true;
        // Matches the size the control is set up with below. A first request for this type can
        // therefore show or move the control, while one for another type goes to Replace.
        _prev.Type = AdBannerType.TabletsIABLeaderBoard728x90;
        // Subscribed before the host is initialized, so that a report made during that call isn't
        // missed.
        StaticInterop.AdControlBannerError += OnBannerError;
        StaticInterop.InterstitialAdReady += OnInterstitialReady;
        StaticInterop.InterstitialAdError += OnInterstitialError;
        // Cancelled and completed end the same way, as this network has no reward to tell them
        // apart.
        StaticInterop.InterstitialAdCancelled += OnInterstitialClosed;
        StaticInterop.InterstitialAdCompleted += OnInterstitialClosed;
        (double[] size, double[] margin) = SetBannerPosition(_prev.Type, _prev.Pivot);
        StaticInterop.InitializationMicrosoftAdvertisingFromWindowsStore(
            isTestMode, new MicrosoftAdvertising(BannerApplicationId, FullApplicationId, BannerId, FullscreenId, size, margin));
    }

    public override void EndSession()
    {
        StaticInterop.UnInitializationMicrosoftAdvertisingFromWindowsStore();
        // The events are static, so handlers left on them would keep this adapter alive and make
        // it hear everything twice after the next StartSession.
        StaticInterop.AdControlBannerError -= OnBannerError;
        StaticInterop.InterstitialAdReady -= OnInterstitialReady;
        StaticInterop.InterstitialAdError -= OnInterstitialError;
        StaticInterop.InterstitialAdCancelled -= OnInterstitialClosed;
        StaticInterop.InterstitialAdCompleted -= OnInterstitialClosed;
    }

    public override void ShowBannerAd(AdBannerType type, AdPivot adPivot, int horizontalOffset, int verticalOffset, int refreshFrequency)
    {
        (AdBannerType, AdPivot, int, int) request = (type, adPivot, horizontalOffset, verticalOffset);
        // Spares the host a call that changes nothing. The refresh frequency isn't compared, so a
        // new frequency alone has no effect on a banner that is showing.
        if (request == _prev && BannerIsShowing)
            return;
        try
        {
            // The local function that is chosen does the work and returns the word for the log.
            // After a 728 by 90 banner at the top, the same request once hidden shows it again,
            // another pivot moves it, and 320 by 50 goes to Replace.
            string verb = request == _prev ? ShowAgain() : type != _prev.Type ? Replace() : Move();
            Log($"{verb} Mmedia banner ads {adPivot} {horizontalOffset}-{verticalOffset}");
            // Reached only if the host's listeners didn't throw. After a failure the old request
            // stands, so the same call is tried again next time.
            _prev = request;
            BannerIsShowing = true;
        }
        catch (Exception error)
        {
            EngineLog.Error(error.Message);
        }

        string ShowAgain()
        {
            StaticInterop.ShowAdControlBannerFromWindowsStore(true, refreshFrequency);
            return "Show";
        }

        // The control can't change its size: it is only hidden, though the banner counts as showing.
        string Replace()
        {
            StaticInterop.ShowAdControlBannerFromWindowsStore(false, refreshFrequency);
            HideBannerAds(destroy: true);
            return "Load";
        }

        string Move()
        {
            (double[] size, double[] margin) = SetBannerPosition(type, adPivot);
            // Moved first and shown second, so that the banner doesn't appear at its old place.
            StaticInterop.SetBannerPositionFromWindowsStore(size, margin);
            StaticInterop.ShowAdControlBannerFromWindowsStore(true, 0);
            return "Reposition";
        }
    }

    public override void HideBannerAds(bool destroy)
    {
        StaticInterop.ShowAdControlBannerFromWindowsStore(false, 0);
        base.HideBannerAds(destroy);
    }

    /// <summary>The control refreshes itself.</summary>
    public override void RefreshBannerAds()
    {
    }

    /// <summary>The host can't load while it shows, so that waits until the ad is closed.</summary>
    public override void PreloadFullscreenAds()
    {
        _isFullscreenReady = false;
        // Remembers the request when an ad is up and clears it otherwise, so the call from
        // OnInterstitialClosed, made once the display flag is down, does load.
        _isDelayPreLoad = _isFullscreenDisplaying;
        if (!_isDelayPreLoad)
            StaticInterop.PreLoadInterstitialAdFromWindowsStore();
    }

    public override void DisplayFullscreenAds()
    {
        // Set before the host is told, because its listeners run inside the call below and may
        // report an error or a close at once.
        _isFullscreenDisplaying = true;
        OnFullscreenAdDisplayed();
        StaticInterop.ShowInterstitialAdFromWindowsStore();
    }

    private void OnInterstitialReady() => _isFullscreenReady = true;

    private void OnInterstitialError(string error)
    {
        Logger.LogError($"MicrosoftAdvertisingAdapter InterstitialAdError : {error}");
        // Read before both flags are cleared. An error while nothing is displayed, such as a
        // failed load, must not report a dismissal.
        bool wasDisplaying = _isFullscreenDisplaying;
        _isFullscreenReady = _isFullscreenDisplaying = false;
        // No other report will come, and until the ad is dismissed the overlay stays off and the escape key dead.
        if (wasDisplaying)
            OnFullscreenAdDismissed();
    }

    private void OnInterstitialClosed()
    {
        // Has to come first, or a preload from here or from the dismissal would be put off again.
        // If the dismissal itself preloads, that clears _isDelayPreLoad and the check below
        // doesn't load twice.
        _isFullscreenDisplaying = false;
        OnFullscreenAdDismissed();
        if (_isDelayPreLoad)
            PreloadFullscreenAds();
    }

    private void OnBannerError(bool isShow, string error)
    {
        Logger.LogError($"MicrosoftAdvertisingAdapter AdControlBannerError : {error}");
        // Calls the base version, so the host isn't told to hide a banner it has just reported as
        // failed.
        base.HideBannerAds(isShow);
    }
}
