using System.Net;
using System.Net.Sockets;
using System.Numerics;
using Protocol;

namespace Server.Tests;

/// <summary>A scripted player on a real socket.</summary>
public sealed class Peer : IDisposable
{
    public static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    private readonly Socket _socket =
        new(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true, LingerState = new(true, 0) };
    private readonly FrameBuffer _frames = new();
    private readonly byte[] _received = new byte[4096];

    /// <param name="from">Another loopback address, to stand for another machine.</param>
    public Peer(int port, IPAddress? from = null)
    {
        if (from is not null)
            _socket.Bind(new IPEndPoint(from, 0));
        _socket.Connect(IPAddress.Loopback, port);
    }

    public int Id { get; private set; }

    /// <summary>Shows which text was chosen, and with what it was filled.</summary>
    public static string ShowKey(string key) => key switch
    {
        _ when key.EndsWith("Format") => key + " {0}:{1} {2}",
        _ when key.Contains(".PLAYER_") || key.EndsWith(".REPORTED_ABUSE") => key + " {0}",
        _ => key,
    };

    public void Send(ClientGameEvent request) => Send(Frames.Encode(request));

    public void Send(byte[] bytes) => _socket.Send(bytes);

    public void Build(int x, int y, int z, byte type, byte previous = 0) =>
        Send(EventFactory.BlockType(Id, x & 15, y, z & 15, x >> 4, z >> 4, type, previous, 0, 0));

    /// <exception cref="EndOfStreamException">The server has closed the connection.</exception>
    public async ValueTask<ArraySegment<byte>> NextPayload(CancellationToken cancellation)
    {
        ArraySegment<byte> payload;
        while (!_frames.TryTake(out payload))
        {
            int count = await _socket.ReceiveAsync(_received, cancellation);
            _frames.Append(count > 0 ? _received.AsSpan(0, count) : throw new EndOfStreamException());
        }
        return payload;
    }

    /// <summary>Returns what arrives up to and with the first such message, without the heartbeats.</summary>
    public async Task<List<ClientGameEvent>> ReadTo<T>(Func<T, bool>? isWanted = null) where T : ClientGameEvent
    {
        using var patience = new CancellationTokenSource(Patience);
        List<ClientGameEvent> messages = [];
        while (true)
        {
            ClientGameEvent message = EventParser.Parse(await NextPayload(patience.Token), ShowKey);
            if (message is T wanted && isWanted?.Invoke(wanted) != false)
                return [.. messages, message];
            if (message is not PingResponseEvent)
                messages.Add(message);
        }
    }

    public async Task<T> Next<T>(Func<T, bool>? isWanted = null) where T : ClientGameEvent => (T)(await ReadTo(isWanted))[^1];

    public Task<T> Ask<T>(ClientGameEvent request) where T : ClientGameEvent
    {
        Send(request);
        return Next<T>();
    }

    /// <summary>Waits until the server has handled all that this peer sent, and returns all that it was sent until then.</summary>
    public async Task<List<ClientGameEvent>> Drain()
    {
        Send(EventFactory.CheckVersion("", 28));
        return (await ReadTo<CheckVersionResponseEvent>())[..^1];
    }

    public async Task<LoginResponseEvent> LogIn(string? name, string? device = null)
    {
        var answer = await Ask<LoginResponseEvent>(EventFactory.Login(name, 3, "2.9", device ?? $"id-of-{name}", "PC", "Linux", ""));
        Id = answer.LoginId;
        return answer;
    }

    public Task<CreateRoomResponseEvent> Create(string room, string password = "", bool isReadOnly = false) =>
        Ask<CreateRoomResponseEvent>(EventFactory.CreateRoom(Id, room, password, isReadOnly));

    public Task<JoinRoomResponseEvent> Join(string room, string password = "") =>
        Ask<JoinRoomResponseEvent>(EventFactory.JoinRoom(Id, room, password));

    /// <summary>Creates a room, uploads its world and stands in it.</summary>
    public async Task Host(int webPort, string room, string password = "", bool isReadOnly = false)
    {
        string answer = await Packages.Upload(webPort, (await Create(room, password, isReadOnly)).UploadToken, Packages.World);
        if (answer != "OK")
            throw new IOException($"The world of {room} was refused: {answer}");
        await Arrive();
    }

    /// <summary>Says that the game is ready, and returns what the room tells a newcomer.</summary>
    public Task<List<ClientGameEvent>> Arrive()
    {
        Send(EventFactory.GraphicsInited(Id, Vector3.One, new Vector3(10.5f, 64, 3.5f), Vector3.UnitY));
        return Drain();
    }

    public async Task<List<RoomPack>> List(RoomType type = RoomType.RoomsByRating, int from = 0) =>
        (await Ask<RoomlistEvent>(EventFactory.RoomList(Id, type, from))).RoomsPacket.Rooms;

    public async Task WaitUntilDropped()
    {
        try
        {
            await Next<ClientGameEvent>(_ => false);
        }
        catch (Exception end) when (end is EndOfStreamException or SocketException)
        {
        }
    }

    /// <summary>Resets the connection, as the game does.</summary>
    public void Dispose() => _socket.Dispose();
}
