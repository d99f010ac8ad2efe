namespace Tessaly.Menus;

/// <summary>The options. They can't be opened yet.</summary>
public sealed class OptionsWnd : Component
{
    public static bool IsShowing => false;
}
