namespace Tessaly.Store;

/// <summary>Ways to earn coins. There are none yet.</summary>
public sealed class FreeCoinsWnd : Component
{
    public static bool IsShowing => false;
}
