namespace Tessaly.Store;

/// <summary>The wallet's way to the game server. There is no client yet, so every sync ends with the local wallet.</summary>
internal sealed class WalletSync
{
    public const sbyte UpdateRequired = -2;

    public event Action? Failed;

    public event Action<sbyte, string?>? BuildRefused { add { } remove { } }

    public static bool IsConnected => false;

    public static void Upload(Account account)
    {
    }

    public void Start() => Failed?.Invoke();

    public void Stop()
    {
    }
}
