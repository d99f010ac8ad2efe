using Protocol;
using Tessaly.Foundation;
using Tessaly.Online;
using Tessaly.Settings;

namespace Tessaly.Store;

/// <summary>
/// The wallet's way to the game server: connect, have the build checked, log in, and ask for the server's copy. The answer goes
/// to <see cref="Account.DecodePurchases"/>; every other end is told here, so that no window waits for ever.
/// </summary>
internal sealed class WalletSync
{
    public const sbyte UpdateRequired = -2;

    /// <summary>The seconds that a store window waits for the server.</summary>
    private const double Patience = 5d;

    /// <summary>Seconds. A silent host keeps the store waiting, and the store syncs each time it is shown.</summary>
    private const double PauseAfterFailure = 60d;

    private Routine? _timeout;
    private double _nextConnection;

    /// <summary>The server's copy won't come.</summary>
    public event Action? Failed;

    /// <summary>The server knows a newer build. <see cref="Failed"/> follows, unless the update is required.</summary>
    public event Action<sbyte, string?>? BuildRefused;

    public static bool IsConnected => Client.IsConnected;

    private static Multiplayer Client => Multiplayer.Instance;

    // A connection without a login is somebody else's, and so is that of a room, even while it is being made again.
    private bool MayConnect =>
        !IsConnected && !Client.IsConnecting && !Globals.IsMultiplayerMode
            && OptionsStorage.PlayerName.Length > 0 && Time.RealNow >= _nextConnection;

    /// <summary>What is bought before the server's copy has come must not replace that. The newer of the two goes up when it comes.</summary>
    public static void Upload(Account account)
    {
        if (Client is { IsLoggedIn: true, IsWalletCompared: true })
            Client.SavePurchasedItems(account.EncodePurchases());
    }

    /// <summary>Does nothing while a sync is running: its end is the end of both.</summary>
    public void Start()
    {
        if (_timeout != null)
            return;
        if (!Client.IsLoggedIn && !MayConnect)
        {
            Failed?.Invoke();
            return;
        }
        Client.ConnectionLost += MultiplayerOnConnectionLost;
        _timeout = Immortal.Run(GiveUpLater());
        if (Client.IsLoggedIn)
            Client.LoadPurchasedItems();
        else
            ConnectToServer();
    }

    public void Stop()
    {
        _timeout?.Stop();
        _timeout = null;
        Client.CheckVersionOk -= CheckVersionOk;
        Client.CheckVersionFail -= CheckVersionFailed;
        Client.LoginOk -= MultiplayerOnLoginOk;
        Client.LoginFail -= MultiplayerFailed;
        Client.ConnectionLost -= MultiplayerOnConnectionLost;
    }

    private static void Log(string step) => Logger.Log(Logger.LogComponents.Market, "StoreManager " + step);

    private static void CheckVersionOk()
    {
        Log("CheckVersionOk");
        Client.LoginWithProfile();
    }

    private static void MultiplayerOnLoginOk(int playerId)
    {
        Log("MultiplayerOnLoginOk ");
        Client.LoadPurchasedItems();
    }

    private void ConnectToServer()
    {
        Log("ConnectToServer");
        Client.CheckVersionOk += CheckVersionOk;
        Client.CheckVersionFail += CheckVersionFailed;
        Client.LoginOk += MultiplayerOnLoginOk;
        Client.LoginFail += MultiplayerFailed;
        Client.Greet(connected: static () => Log("Connected To Server"));
    }

    private IEnumerator<Wait?> GiveUpLater()
    {
        // The frame that opens a store window may be a long one.
        yield return null;
        yield return Wait.RealSeconds(Patience);
        MultiplayerFailed(0, "no answer");
    }

    private void CheckVersionFailed(sbyte errorCode, string? message)
    {
        Logger.LogWarning(
            Logger.LogComponents.Market, $"StoreManager CheckVersionFailed(sbyte errorCode : {errorCode}, string message : {message})");
        Stop();
        Client.HardDisconnect();
        BuildRefused?.Invoke(errorCode, message);
        if (errorCode != UpdateRequired)
            Failed?.Invoke();
    }

    private void MultiplayerOnConnectionLost()
    {
        Log("connection lost");
        MultiplayerFailed(0, "");
    }

    private void MultiplayerFailed(sbyte errorCode, string? message)
    {
        Logger.LogWarning(Logger.LogComponents.Market, $"The wallet was not synced: {errorCode} {message}");
        if (errorCode == GameEvent.ErrorLoginConnection || Client.IsConnecting)
        {
            Log("Failed To Server ");
            _nextConnection = Time.RealNow + PauseAfterFailure;
        }
        Stop();
        // Left open without a login, the connection would keep every later sync from making its own.
        if (!Client.IsLoggedIn && !Globals.IsMultiplayerMode)
            Client.HardDisconnect();
        Failed?.Invoke();
    }
}
