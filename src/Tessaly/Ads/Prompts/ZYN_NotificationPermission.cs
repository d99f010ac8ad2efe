namespace Tessaly.Ads;

/// <summary>
/// Asks for the permission to post notifications, where the system has one: at the first start, and at every fifth after it.
/// </summary>
public sealed class ZYN_NotificationPermission : Component
{
    private const int FirstLevelThatAsks = 33;
    private const int StartsBetweenRequests = 5;

    public static int PremissionCount
    {
        get => Preferences.GetInt(nameof(PremissionCount));
        set => Preferences.SetInt(nameof(PremissionCount), value);
    }

    public static int AndroidVersion => OutsideServices.Current.Permission.ApiLevel;

    public static void RequestNotificationPermission()
    {
        INotificationPermission permission = OutsideServices.Current.Permission;
        if (permission.IsGranted)
            return;
        // The return from the system's dialog is no occasion for an app-open ad.
        AdConstants.IsAdWasShowing = true;
        permission.Request();
    }

    protected override void OnFirstFrame()
    {
        if (AndroidVersion >= FirstLevelThatAsks && PremissionCount++ % StartsBetweenRequests == 0)
            RequestNotificationPermission();
    }
}
