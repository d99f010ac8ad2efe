namespace Tessaly.Online;

/// <summary>Who is in the room. There are no rooms yet.</summary>
public sealed class PlayersListWnd : Component
{
    public static bool IsShowing => false;
}
