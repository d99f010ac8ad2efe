using System.Net.Sockets;
using Protocol;

namespace Tessaly.Online;

/// <summary>One end of the connection: it takes the worker's messages one by one, unless its gate is closed.</summary>
public abstract class Client
{
    private const int SendTimeout = 2000;

    private bool _processEvents = true;

    /// <summary>A message with an error code arrived.</summary>
    public event Action<ClientGameEvent>? ErrorReceived;

    public bool IsConnected => Worker is { IsConnected: true };

    public bool IsConnecting => Worker is { IsConnecting: true };

    /// <summary>The gate. It is closed while a room's world loads; opening it delivers the players listed meanwhile, then the rest.</summary>
    public bool ProcessEvents
    {
        get => _processEvents;
        set
        {
            _processEvents = value;
            Worker?.ProcessEvents = value;
            if (!value || Worker == null)
                return;
            if (Worker.Incoming.TakePlayerInfos() is { } players)
                OnReceived(new PlayersInfoEvent(players));
            WorkerOnEventReceived(Worker.Incoming);
        }
    }

    /// <summary>There is none before the first connection.</summary>
    protected NetworkWorker? Worker { get; private set; }

    /// <summary>Begins to connect, and tells whether it worked when that is known.</summary>
    public virtual void Connect(string host, int port, int recvTimeout, Action<bool> ended)
    {
        Worker ??= BindWorker();
        try
        {
            Worker.Connect(host, port, recvTimeout, SendTimeout, End);
        }
        catch (ArgumentException noHost)
        {
            End(noHost);
        }

        void End(Exception? failure)
        {
            if (failure != null)
            {
                LogFailure($"No connection to {host}:{port}.", failure.GetBaseException());
                OnConnectFailed();
            }
            ended(failure == null);
        }
    }

    /// <inheritdoc cref="NetworkWorker.Disconnect"/>
    public virtual void Disconnect() => Component.Alive(Worker)?.Disconnect();

    /// <inheritdoc cref="NetworkWorker.HardDisconnect"/>
    public virtual void HardDisconnect() => Component.Alive(Worker)?.HardDisconnect(mayReconnect: false);

    public void Send(ClientGameEvent request) => Worker!.Send(request);

    public void StartPing() => Worker!.StartPing();

    public void StopPing() => Worker!.StopPing();

    public virtual void OnReceived(ClientGameEvent message)
    {
        if (message.Error < 0)
            ErrorReceived?.Invoke(message);
    }

    protected abstract void OnConnectFailed();

    protected abstract void WorkerOnConnectionLost();

    protected abstract void WorkerOnReconnected();

    private static void LogFailure(string text, Exception cause)
    {
        // Who plays alone runs no server, and the store asks for one all the same.
        if (cause is SocketException { SocketErrorCode: SocketError.ConnectionRefused })
            EngineLog.Information($"{text} {cause.Message}");
        else
            EngineLog.Warning($"{text} {cause.Message}");
    }

    private NetworkWorker BindWorker()
    {
        NetworkWorker worker = One<NetworkWorker>.Instance ?? new SceneObject("Network").Add<NetworkWorker>();
        worker.ProcessEvents = _processEvents;
        worker.EventsReceived += WorkerOnEventReceived;
        worker.ConnectionLost += WorkerOnConnectionLost;
        worker.Reconnected += WorkerOnReconnected;
        return worker;
    }

    // Only what waits now: a server that sends faster than the game works must not hold the frame for ever.
    private void WorkerOnEventReceived(Inbox inbox)
    {
        for (int left = inbox.Count; left > 0 && inbox.Take() is { } message; left--)
        {
            try
            {
                OnReceived(message);
            }
            catch (Exception error)
            {
                // The routine that dispatches would end with it, and the game would never hear from the server again.
                EngineLog.Exception(error);
            }
        }
    }
}
