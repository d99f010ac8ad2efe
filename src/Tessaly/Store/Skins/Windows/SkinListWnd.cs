namespace Tessaly.Store;

/// <summary>The choice of skins. There is none yet.</summary>
public sealed class SkinListWnd : Component
{
    public static bool IsShowing => false;
}
