using System.Net.Sockets;
using Protocol;
using Tessaly.Foundation;

namespace Tessaly.Online;

/// <summary>
/// Keeps the one connection to the game server: it hands what arrives to the main thread, pings a quiet line, and makes a lost
/// connection again while a room is being played. Its clock is the real one, since the server goes on when the game stands still.
/// </summary>
public sealed class NetworkWorker : Component
{
    /// <summary>A lost connection is made again only for a player who did something within so many seconds.</summary>
    public const int MaxIdleTime = 120;

    public const int TimeoutMSec = 5000;

    private const int MaxReconnects = 4;
    private const double ReconnectDelay = 3d;
    private const double DispatchPeriod = 0.1;

    /// <summary>After so many seconds of a sound line all attempts are there again.</summary>
    private const double SoundLine = 120d;

    private const double LongestDisconnect = 3d;

    /// <summary>The server says something several times a second.</summary>
    private const int SilenceMSec = 2000;

    private readonly Multiplayer _multiplayer = Multiplayer.Instance;
    private Socket? _socket;
    private ConnectionAttempt? _attempt;
    private NetworkReader? _networkReader;
    private NetworkWriter? _networkWriter;
    private Routine? _ping;
    private (string Host, int Port, int RecvTimeout) _server;
    private int _connectionCount;
    private double _connectedAt;
    private double _lastSendTime;
    private double _lastUsefulEvSendTime;
    private bool _canReconnect = true;
    private bool _reconnecting;
    private volatile bool _pingResponseReceived;
    private long _heardAt;

    public event Action<Inbox>? EventsReceived;

    /// <summary>Raised on the reader's thread.</summary>
    public event Action? EventReceived;

    /// <summary>The connection is gone and won't be made again.</summary>
    public event Action? ConnectionLost;

    public event Action? Reconnected;

    /// <summary>The seconds without a request after which the server is pinged.</summary>
    public static int PingTimeout { get; set; } = 30;

    /// <summary>The seconds that the server has to answer a ping.</summary>
    public static int ConnectTimeout { get; set; } = 40;

    public bool IsConnected => _socket != null;

    public bool IsConnecting => _attempt != null;

    /// <summary>Nothing comes from the server. On a wireless line that may be over in a moment, and then nothing is lost.</summary>
    public bool IsSilent => Environment.TickCount64 - Volatile.Read(ref _heardAt) > SilenceMSec;

    public bool ProcessEvents { get => Incoming.IsGateOpen; set => Incoming.IsGateOpen = value; }

    public Inbox Incoming { get; private set; } = new();

    public AwaitedAnswers Awaited { get; } = new();

    public int ReadEventsCount => Incoming.Count;

    public int BufferEnd => _networkReader?.BufferEnd ?? 0;

    /// <summary>The attempts are counted up to the next reported loss, also those that worked, unless the line held for long since.</summary>
    public bool CanReconnect => _canReconnect && _multiplayer.IsPlayingInRoom && _connectionCount < MaxReconnects && Globals.IsGameMode;

    /// <summary>By the game's clock: whoever opens the laptop again goes on in the room.</summary>
    public bool HasUsefullGameEventsDueIdleTime => Time.Now - _lastUsefulEvSendTime < MaxIdleTime;

    /// <summary>Opens the connection, in place of any other. The game goes on meanwhile, for <see cref="TimeoutMSec"/> at most.</summary>
    /// <param name="ended">
    /// Called in a later frame with null, or with the <see cref="ConnectionAttempt.Failure"/>. Not called if the worker is
    /// disconnected first.
    /// </param>
    public void Connect(string host, int port, int recvTimeout, int sendTimeout, Action<Exception?> ended)
    {
        ArgumentException.ThrowIfNullOrEmpty(host);
        _server = (host, port, recvTimeout);
        Close();
        EngineLog.Information("Begin connect");
        StartRoutine(AwaitConnection(_attempt = new ConnectionAttempt(host, port, TimeoutMSec), sendTimeout, ended));
    }

    /// <summary>Queues a request. One that is given while the connection is closed is never written.</summary>
    public void Send(ClientGameEvent @event)
    {
        ArgumentNullException.ThrowIfNull(@event, "event");
        if (!IsConnected && !IsConnecting && !_reconnecting)
            OnConnectionLost(withReconnect: false);
        _lastSendTime = Time.RealNow;
        if (UsefullGameEvents.Contains(@event))
            _lastUsefulEvSendTime = Time.Now;
        if (_networkWriter == null)
            return;
        Awaited.OnSent(@event);
        _networkWriter.Send(@event);
    }

    /// <summary>Closes once all that is queued has been written.</summary>
    public void Disconnect() => StartRoutine(DisconnectWhenSent());

    /// <summary>Closes at once.</summary>
    public void HardDisconnect(bool mayReconnect)
    {
        Close();
        _canReconnect = mayReconnect;
        if (mayReconnect)
            return;
        Incoming.Clear();
        _connectionCount = 0;
    }

    public void StartPing()
    {
        StopPing();
        _pingResponseReceived = true;
        _lastSendTime = Time.RealNow;
        _ping = StartRoutine(PingWhenQuiet());
    }

    public void StopPing() => _ping?.Stop();

    public void OnConnectionLost(bool withReconnect)
    {
        Logger.Log(Logger.LogComponents.Network, $"OnConnectionLost {withReconnect}");
        if (IsConnected)
        {
            if (Time.Now - _connectedAt > SoundLine)
                _connectionCount = 0;
            HardDisconnect(withReconnect);
        }
        if (CanReconnect && HasUsefullGameEventsDueIdleTime)
        {
            if (!_reconnecting && !IsConnecting)
                Reconnect();
            return;
        }
        _connectionCount = 0;
        ConnectionLost?.Invoke();
    }

    public void Reconnect()
    {
        EngineLog.Information($"Reconnect: {++_connectionCount}");
        StopAllRoutines();
        StartRoutine(ConnectAgain());
    }

    public void StopIO()
    {
        _networkReader?.Stop();
        _networkWriter?.Stop();
        (_networkReader, _networkWriter) = (null, null);
    }

    protected override void OnCreated()
    {
        if (One.TryClaim(this))
            SceneObject.SurviveSceneLoads();
        else
            SceneObject.Destroy();
    }

    protected override void OnApplicationQuit() => HardDisconnect(mayReconnect: false);

    protected override void OnDestroyed() => Close();

    private IEnumerator<Wait?> AwaitConnection(ConnectionAttempt attempt, int sendTimeout, Action<Exception?> ended)
    {
        do
            yield return null;
        while (!attempt.HasEnded);
        _attempt = null;
        EngineLog.Information(attempt.Failure is TimeoutException ? "Timeout!!!" : "Timeout not reached");
        if (attempt.Failure == null)
            StartIO(attempt.Socket, sendTimeout);
        ended(attempt.Failure);
    }

    private void StartIO(Socket socket, int sendTimeout)
    {
        // By the game's clock, which stands still while the computer sleeps: nobody knows what the line did then.
        (_socket, _connectedAt, _heardAt) = (socket, Time.Now, Environment.TickCount64);
        (socket.ReceiveTimeout, socket.SendTimeout) = (_server.RecvTimeout, sendTimeout);
        var stream = new NetworkStream(socket);
        Inbox inbox = Incoming = new Inbox { IsGateOpen = ProcessEvents };
        _networkReader = new NetworkReader(stream, message => OnEvent(message, inbox), mustWait: () => inbox.IsFull);
        _networkWriter = new NetworkWriter(stream);
        StartRoutine(Dispatch());
        StartPing();
    }

    private void Close()
    {
        StopAllRoutines();
        _reconnecting = false;
        StopIO();
        Awaited.Clear();
        _attempt?.Socket.Dispose();
        _socket?.Dispose();
        (_attempt, _socket) = (null, null);
    }

    private void OnEvent(ClientGameEvent message, Inbox inbox)
    {
        Volatile.Write(ref _heardAt, Environment.TickCount64);
        EventReceived?.Invoke();
        if (message is PingResponseEvent)
        {
            _pingResponseReceived = true;
            Logger.Log(Logger.LogComponents.Network, "Ping response");
        }
        inbox.Add(message);
    }

    private IEnumerator<Wait?> Dispatch()
    {
        Wait period = Wait.RealSeconds(DispatchPeriod);
        while (true)
        {
            yield return period;

            // Read before the batch, so that the server's last words are heard before the loss, also through a closed gate.
            (Socket? socket, string? failure) = (_socket, _networkReader?.Failure ?? _networkWriter?.Failure);
            if ((ProcessEvents || failure != null) && Incoming.Count > 0)
                EventsReceived?.Invoke(Incoming);
            if (socket != _socket)
                yield break;
            if (failure != null)
                Lose(failure, withReconnect: true);
            else if (ProcessEvents && Awaited.IsOverdue)
                Lose("A request was not answered.", withReconnect: false);
        }
    }

    private IEnumerator<Wait?> PingWhenQuiet()
    {
        Wait second = Wait.RealSeconds(1d);
        while (IsConnected)
        {
            double quiet = Time.RealNow - _lastSendTime;
            if (_pingResponseReceived && quiet > PingTimeout)
                Ping();
            else if (!_pingResponseReceived && quiet > ConnectTimeout && !_multiplayer.IsTellingChanges)
                Lose("A ping was not answered.", withReconnect: false);
            yield return second;
        }
    }

    private void Ping()
    {
        _pingResponseReceived = false;
        if (_multiplayer.PlayerId == -1)
            return;
        Send(EventFactory.Ping(_multiplayer.PlayerId, _multiplayer.IsUserActive));
        _multiplayer.IsUserActive = false;
        Logger.Log(Logger.LogComponents.Network, "Ping send");
    }

    private void Lose(string reason, bool withReconnect)
    {
        EngineLog.Warning($"The connection to {_server.Host} is lost. {reason}");
        OnConnectionLost(withReconnect);
    }

    private IEnumerator<Wait?> ConnectAgain()
    {
        _reconnecting = true;
        yield return Wait.RealSeconds(ReconnectDelay);
        _reconnecting = false;
        _multiplayer.Connect(_server.Host, _server.Port, _server.RecvTimeout, isConnected =>
        {
            if (isConnected)
                Reconnected?.Invoke();
            else
                OnConnectionLost(withReconnect: true);
        });
    }

    private IEnumerator<Wait?> DisconnectWhenSent()
    {
        double end = Time.RealNow + LongestDisconnect;
        while (_networkWriter is { Sending: true } && Time.RealNow < end)
            yield return Wait.RealSeconds(0.05);
        HardDisconnect(mayReconnect: false);
    }
}
