/*
 * Plays the server's side of the game's protocol for one client at a time. A background thread
 * accepts a connection, cuts the incoming bytes into requests, records each one and answers it
 * from a table that a test may change meanwhile. Tests push further frames from their own threads
 * through the same sending method, so both sides share the current socket and one lock. When a
 * connection ends, the thread waits for the next, until disposal.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Protocol;
using static Protocol.GameEvent;

namespace Tessaly.Tests;

/// <summary>A game server on loopback that lets everybody in, and otherwise says only what the test tells it to.</summary>
internal sealed class ScriptedServer : IDisposable
{
    public const int PlayerId = 7;

    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    /// <summary>
    /// Keeps frames from the test and from the serving thread from mixing, and lets Hang stall
    /// both.
    /// </summary>
    private readonly Lock _sending = new();
    private readonly ConcurrentQueue<ClientGameEvent> _requests = new();
    /// <summary>
    /// Null until the first client is accepted, so sending needs a connection. Afterwards it holds
    /// the latest socket, even a closed one.
    /// </summary>
    private volatile Socket? _client;
    private volatile bool _isDisposed;

    public ScriptedServer()
    {
        // Port 0 asks the system for a free port, which is known only once the listener has
        // started.
        _listener.Start();
        Port = ((IPEndPoint)_listener.LocalEndpoint).Port;
        new Thread(Accept) { IsBackground = true }.Start();
    }

    public int Port { get; }

    /// <summary>The frame that answers each type of request.</summary>
    public ConcurrentDictionary<byte, byte[]> Answers { get; } = new()
    {
        [C_CHECK_VERSION_REQ] = Frame(S_CHECK_VERSION_RESP),
        [C_LOGIN_REQ] = Frame(S_LOGIN_RESP, static body =>
        {
            body.Write(PlayerId);
            BufferUtils.WriteStr(body, "Ann");
            body.Write(false);
        }),
        [C_JOIN_ROOM_REQ] = Joined(isReadOnly: false),
        [C_PLAYER_GRAPHICS_INITED_REQ] = Frame(S_PLAYER_GRAPHICS_INITED_RESP),
        [C_PLAYER_MOVE_REQ] = Frame(S_PLAYER_MOVE_RESP),
    };

    public static byte[] Frame(byte type, Action<BEBinaryWriter>? writeBody = null, sbyte error = 0, int playerId = 0)
    {
        using BEBinaryWriter body = ObjectCodec.PreparePackBuffer();
        writeBody?.Invoke(body);
        return Frames.Encode(new ClientGameEvent(type, error) { PlayerId = playerId, Data = ObjectCodec.ByteBufferToArray(body) });
    }

    /// <summary>
    /// Joined(true) has the body 0, 1 and Joined(false) has 0, 0.
    /// </summary>
    public static byte[] Joined(bool isReadOnly) => Frame(S_JOIN_ROOM_RESP, body => body.Write([0, (byte)(isReadOnly ? 1 : 0)]));

    public static byte[] Rooms(RoomType type, int pages, params IEnumerable<RoomPack> rooms) => Frame(
        S_ROOM_LIST_RESP, body => ObjectCodec.Encode(body, new RoomsPacket { SortType = type, PacketCount = pages, Rooms = [.. rooms] }));

    /// <summary>What has been changed in the room so far.</summary>
    public static byte[] Page(IEnumerable<BlockInfo> blocks, int pages = 1) =>
        Frame(S_MODIFIED_BLOCKS, body => ObjectCodec.Encode(body, new ModifiedBlockPack([.. blocks], 0, pages)));

    public static BlockInfo ReadEdit(ClientGameEvent request) => ObjectCodec.DecodeBlockInfo(ObjectCodec.PrepareUnpackBuffer(request.Data!));

    /// <summary>Tells the player that the room has an edit of theirs.</summary>
    public static byte[] Echo(BlockInfo edit) => Frame(S_SET_BLOCK_TYPE, body => ObjectCodec.Encode(body, edit), playerId: PlayerId);

    public static byte[] Arrival(int id, string name, Vector3 at = default, int skin = 0) => Frame(SB_PLAYER_JOINED_ROOM, body =>
        ObjectCodec.Encode(body, new PlayerInfo
        {
            Id = id,
            Name = name,
            SkinId = skin,
            Camera = new MultiplayerCamera(id, at, Vector3.UnitZ),
        }));

    /// <summary>
    /// A player's line goes only into the second string: Chat("hi") writes the kind, "" and "hi".
    /// Other kinds carry the line in both.
    /// </summary>
    public static byte[] Chat(string line, ChatMessageType kind = ChatMessageType.Player, int from = 0) => Frame(SB_CHAT_MSG, body =>
    {
        body.Write((byte)kind);
        NIOUtils.PutStr(body, kind == ChatMessageType.Player ? "" : line);
        NIOUtils.PutStr(body, line);
    }, playerId: from);

    /// <summary>
    /// A copy in order of arrival. Requests are never removed, so those from before a reconnect
    /// still count.
    /// </summary>
    public List<ClientGameEvent> Heard(byte type) => [.. _requests.Where(request => request.EventType == type)];

    public void Send(params byte[][] frames)
    {
        lock (_sending)
            _client!.Send([.. frames.SelectMany(static frame => frame)]);
    }

    /// <summary>For so long nothing comes through. Then all that waited does.</summary>
    public Task Hang(TimeSpan time) => Task.Run(() =>
    {
        // Answers need this lock too, so the serving thread stops reading at its next answer and
        // later requests wait in the socket.
        lock (_sending)
            Thread.Sleep(time);
    });

    /// <summary>Resets the connection, and takes the next one.</summary>
    public void Drop() => _client!.Close(0);

    public void Dispose()
    {
        // Set before the listener closes, because that close makes the waiting accept throw, and
        // the loop then checks this flag to end.
        _isDisposed = true;
        _listener.Dispose();
        _client?.Dispose();
    }

    private void Accept()
    {
        while (!_isDisposed)
        {
            // Caught inside the loop, so that a cut connection leads to the next accept.
            try
            {
                using Socket client = _listener.AcceptSocket();
                client.NoDelay = true;
                Serve(_client = client);
            }
            catch (Exception end) when (end is SocketException or InvalidOperationException)
            {
                // The game has left, or the test has cut the line.
            }
        }
    }

    private void Serve(Socket client)
    {
        // New for each connection, so half a frame from a cut one cannot spoil the next.
        var frames = new FrameBuffer();
        byte[] bytes = new byte[4096];
        while (true)
        {
            // After 100 ms of silence the client gets a ping response it did not ask for.
            if (!client.Poll(TimeSpan.FromMilliseconds(100), SelectMode.SelectRead))
            {
                Answer(Frame(S_PING_RESP));
                continue;
            }
            // Zero bytes mean that the client has closed its side.
            if (client.Receive(bytes) is not (> 0 and var count))
                return;
            frames.Append(bytes.AsSpan(0, count));
            // One read can bring several frames or only part of one; the rest stays buffered for
            // the next read.
            while (frames.TryTake(out ArraySegment<byte> payload))
            {
                var request = new ClientGameEvent(payload[0]);
                request.Read(ObjectCodec.PrepareUnpackBuffer(payload[1..]));
                // Recorded before it is answered, so a test that has seen the answer also finds
                // the request in Heard.
                _requests.Enqueue(request);
                // The table comes first, so an entry for block edits replaces their echo. Any
                // other unlisted type gets a ping response.
                Answer(Answers.GetValueOrDefault(request.EventType)
                    ?? (request.EventType == C_SET_BLOCK_TYPE_REQ ? Echo(ReadEdit(request)) : Frame(S_PING_RESP)));
            }
        }
    }

    private void Answer(byte[] frame)
    {
        try
        {
            Send(frame);
        }
        catch (SocketException)
        {
            // The game leaves with a reset. Like the real server, this one still reads its last requests.
        }
    }
}
