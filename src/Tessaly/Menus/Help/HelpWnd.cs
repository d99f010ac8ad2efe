namespace Tessaly.Menus;

/// <summary>The help. It can't be opened yet.</summary>
public sealed class HelpWnd : Component
{
    public static bool IsShowing => false;
}
