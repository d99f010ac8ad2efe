using Tessaly.Foundation;

namespace Tessaly.Ads;

/// <summary>
/// What the five units of the mediation share: the gate, the loading mark, the retries, the wall clock, and that the game stands
/// still under an ad that covers the screen.
/// </summary>
public abstract class AdUnit(AdController controller, AdFormat format, string id, string name) : IAdListener
{
    private const int MaxRetryExponent = 6;
    private readonly Func<DateTime> _clock = OutsideServices.Current.WallClock;
    private int _retryAttempt;

    /// <summary>A unit without one is never set up, loaded or shown.</summary>
    public bool HasIdentifier => id.Length > 0;

    protected AdController Controller => controller;

    protected IMediationSdk Sdk => controller.Sdk;

    internal UnitKey Key { get; } = new(format, id);

    protected bool IsUsable => controller.isSdkInitialized && HasIdentifier;

    protected bool IsBeingLoaded { get; set; }

    protected DateTime Now => _clock();

    public virtual void OnLoaded()
    {
        IsBeingLoaded = false;
        _retryAttempt = 0;
        LogLoaded();
    }

    /// <summary>Tries again after 2, 4, 8 and so on up to 64 seconds of game time, for ever.</summary>
    public virtual void OnLoadFailed(string errorCode)
    {
        IsBeingLoaded = false;
        _retryAttempt++;
        LogLoadFailed(errorCode);
        controller.DelayedStart(Retry, Wait.Seconds(1 << Math.Min(MaxRetryExponent, _retryAttempt)));
    }

    public virtual void OnRevenuePaid(AdInfo info)
    {
        Log($"{name} revenue paid");
        AdController.TrackAdRevenue(id, info);
    }

    public virtual void OnClicked() => Log($"{name} clicked");

    public virtual void OnDisplayed()
    {
    }

    public virtual void OnDisplayFailed(string errorCode)
    {
    }

    public virtual void OnRewardReceived()
    {
    }

    public virtual void OnHidden()
    {
    }

    void IAdListener.OnDisplayed()
    {
        FullScreenAds.Begin(this);
        OnDisplayed();
    }

    void IAdListener.OnDisplayFailed(string errorCode)
    {
        FullScreenAds.End(this);
        OnDisplayFailed(errorCode);
    }

    // The unit first: the program's return asks for an ad of its own.
    void IAdListener.OnHidden()
    {
        try
        {
            OnHidden();
        }
        finally
        {
            FullScreenAds.End(this);
        }
    }

    protected static void Log(string text) => EngineLog.Information($"-------- {text} --------");

    protected abstract void Retry();

    protected virtual void LogLoaded() => Log($"{name} loaded");

    protected virtual void LogLoadFailed(string errorCode) => Log($"{name} failed to load with error code: {errorCode}");

    protected void Listen() => Sdk.SetListener(format, this);

    /// <summary>True from the very moment on at which the seconds are over.</summary>
    protected bool HasPassed(DateTime since, int seconds) => (Now - since).TotalSeconds >= seconds;
}
