namespace Tessaly.Ads;

/// <summary>The system's permission to post notifications.</summary>
public interface INotificationPermission
{
    int ApiLevel { get; }

    bool IsGranted { get; }

    /// <summary>Opens the system's dialog, which sends the game to the background for a moment.</summary>
    void Request();
}
