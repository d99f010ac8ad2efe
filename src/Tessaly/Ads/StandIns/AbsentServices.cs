/*
 * Fills the places of push messages, store reviews, notification permission and the older ad
 * network with objects that do nothing or report failure, so callers need no null checks.
 */
namespace Tessaly.Ads;

// The services of which a desktop has nothing at all. Each says so, and none pretends.

internal sealed class NoPush : IPushService
{
    public void Subscribe(Action<string> tokenReceived, Action<PushMessage> messageReceived)
    {
    }
}

internal sealed class NoReviews : IReviewService
{
    private const string Error = "ReviewUnavailable";

    /// <summary>
    /// Answers before it returns, so InappReviewManager logs the error and stops without trying to
    /// launch.
    /// </summary>
    public void RequestReviewFlow(Action<string?> done) => done(Error);

    public void LaunchReviewFlow(Action<string?> done) => done(Error);
}

internal sealed class NoPermissions : INotificationPermission
{
    /// <summary>
    /// Zero lies below the level of 33 from which ZYN_NotificationPermission asks, so its first
    /// frame makes no request here.
    /// </summary>
    public int ApiLevel => 0;

    public bool IsGranted => false;

    public void Request()
    {
    }
}

internal sealed class NoAppodeal : IAppodealSdk
{
    public void Initialize(string appKey, AppodealFlags kinds, AppodealOptions options, AppodealAd receiver)
    {
    }

    public bool IsLoaded(AppodealFlags kind) => false;

    public bool IsPrecache(AppodealFlags kind) => false;

    public void Cache(AppodealFlags kind)
    {
    }

    public void Show(AppodealFlags kind)
    {
    }

    public void Hide(AppodealFlags kind)
    {
    }

    public void Resume()
    {
    }
}
