namespace Tessaly.Menus;

/// <summary>The lock of the chat. It can't be opened yet.</summary>
public sealed class ParentalControlWnd : Component
{
    public static bool IsShowing => false;
}
