namespace Tessaly.Online;

/// <summary>Reports another player. There are none yet.</summary>
public sealed class ReportAbuseWnd : Component
{
    public static bool IsShowing => false;
}
