namespace Tessaly.Store;

/// <summary>The store. There is none yet.</summary>
public sealed class StoreWnd : Component
{
    public static bool IsShowing => false;

    public static bool IsCoinsShowing => false;
}
