namespace Tessaly.Online;

/// <summary>Where a chat line is typed. There is no chat yet.</summary>
public sealed class ChatInputMessageWindow : Component
{
    public static bool IsShowing => false;
}
