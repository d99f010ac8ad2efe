/*
 * Sends the server broken, excessive or abandoned traffic and checks that honest players are still
 * served. Valid frames come from Honest, are damaged by Mutate and delivered by Attack on
 * connections of their own, while a pair of ordinary peers keeps playing in the same room. Further
 * tests leave answers unread, cut uploads short, and try to gain fresh credit by reconnecting or
 * by inventing devices, the last of these on Throttles directly.
 */
using System.Buffers;
using System.Diagnostics;
using System.Net.Sockets;
using System.Text;
using Server.Connections;

namespace Server.Tests;

public sealed class HostileClientTests : ServerTest
{
    /// <summary>
    /// Well-formed events from which the damaged frames are made, so that the damage lands in many
    /// different kinds of request.
    /// </summary>
    private static readonly ClientGameEvent[] Honest =
    [
        EventFactory.CheckVersion("M", 28), EventFactory.Login("Eve", 1, "2.9", "66", "PC", "OS", "M"), EventFactory.Chat(1, "hello"),
        EventFactory.CreateRoom(1, "Cave", "", true), EventFactory.JoinRoom(1, "Hut", ""),
        EventFactory.RoomList(1, RoomType.RoomsByRating, 0),
        EventFactory.BlockType(1, 1, 2, 3, 1, 1, 1, 0, 0, 0), EventFactory.Move(1, Vector3.One, Vector3.One, default),
        EventFactory.GraphicsInited(1, Vector3.One, Vector3.One, default), EventFactory.Action(1, ActionType.Click), EventFactory.Like(1),
        EventFactory.RoomSearch(1, "u", 0), EventFactory.ReportAbuse(1, 1, "rude"), EventFactory.UpdatePlayerInfo(1, "Eva", 2),
        EventFactory.SavePurchasedItems(1, "{}"), EventFactory.LoadPurchasedItems(1), EventFactory.Ping(1, true),
    ];

    [Theory]
    [InlineData("0000001C 00010001")]
    [InlineData("0000001C FFFFFFFF")]
    [InlineData("0000001C 00000002 2F00")]
    [InlineData("0000001C 0000000C 2F 00 00000000 0000 7FFFFFFF")]
    [InlineData("0000001C 0000000E 01 00 00000000 0000 00000002 7FFF")]
    [InlineData("'GET / HTTP/1.1'")]
    public async Task Garbage_ends_its_connection(string bytes)
    {
        Peer peer = Connect();
        peer.Send(Hex.Bytes(bytes));
        await peer.WaitUntilDropped();
    }

    [Fact]
    public async Task An_honest_pair_plays_on_among_thousands_of_mutated_frames()
    {
        Peer ann = await Host("Ann", "Hut");
        Peer bo = await Guest("Bo", "Hut");
        // A fixed seed repeats the same frames in each run; only the order in which the server
        // receives them may vary.
        var random = new Random(17);
        for (int round = 0; round < 200; round++)
        {
            // One frame a connection: after garbage the server would not read a second.
            byte[][] frames = [.. Enumerable.Range(0, 15).Select(_ => Mutate(Frames.Encode(Honest[random.Next(Honest.Length)]), random))];
            // The fifteen attacks run at once, and all have ended before the pair makes its move.
            await Task.WhenAll(frames.Select(Attack));

            // Both the block and the height sent below depend on the round, so a late event from
            // an earlier round cannot pass for the current one. The filters by player skip
            // whatever the attackers did in the room.
            ann.Build(round % 100, 100, 0, (byte)round);
            Assert.Equal(BlockInfo.At(round % 100, 100, 0, (byte)round, 0),
                (await bo.Next<SetBlockTypeEvent>(edit => edit.PlayerId == ann.Id)).BlockInfo);
            bo.Send(EventFactory.Move(0, new Vector3(0, round, 0), Vector3.UnitX, default));
            Assert.Equal(round, (await ann.Next<PlayerMoveEvent>(move => move.PlayerId == bo.Id)).Camera.At.Y);
        }
    }

    [Fact]
    public async Task A_client_that_does_not_read_is_dropped()
    {
        Peer ann = await Host("Ann", "Hut");
        Peer deaf = await Guest("Bo", "Hut");
        byte[] questions = [.. Enumerable.Repeat(Frames.Encode(EventFactory.LoadPurchasedItems(0)), 500).SelectMany(frame => frame)];
        // The largest wallet allowed is stored first, so that each of the 500 short questions asks
        // for a large answer, and none of them is read.
        deaf.Send(EventFactory.SavePurchasedItems(0, new string('w', Limits.WalletBytes)));
        deaf.Send(questions);
        Assert.Equal(deaf.Id, (await ann.Next<PlayerDisconnectedEvent>()).EnemyId);
    }

    [Fact]
    public async Task Uploads_that_break_off_fill_no_log_with_errors()
    {
        // Announces 999 bytes of content but stops in the middle of the first field.
        byte[] start = Encoding.ASCII.GetBytes(
            "POST /tessaly-web/upload HTTP/1.1\r\nHost: x\r\nContent-Type: multipart/form-data; boundary=b\r\nContent-Length: 999\r\n\r\n"
            + "--b\r\nContent-Disposition: form-data; name=\"uploadToken\"\r\n\r\n12");
        Parallel.For(0, 300, _ =>
        {
            // Lingering for zero seconds makes closing reset the connection at once and not end it
            // in an orderly way.
            using var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { LingerState = new LingerOption(true, 0) };
            socket.Connect(IPAddress.Loopback, WebPort);
            socket.Send(start);
        });
        await Host("Ann", "Hut");
    }

    [Fact]
    public async Task Coming_back_brings_no_fresh_credit()
    {
        const int questions = 60;
        await Host("Ann", "Hut");
        var clock = Stopwatch.StartNew();
        Peer bo = await Guest("Bo", "Hut");
        // Spends the whole burst before leaving, with each edit in a cell of its own: 100 to a
        // row, then the next row.
        for (int edit = 0; edit < Limits.RequestBurst; edit++)
            bo.Build(edit % 100, edit / 100, 0, 1);
        await bo.Drain();
        bo.Dispose();

        bo = await LogIn("Bo");
        for (int question = 0; question < questions; question++)
            bo.Send(EventFactory.RoomList(0, RoomType.RoomsByRating, 0));
        await bo.Drain();
        // Time alone earns what goes beyond the burst. A slow machine only takes longer.
        Assert.InRange(clock.Elapsed.TotalSeconds, (double)questions * Limits.HeavyRequestWeight / Limits.RequestsPerSecond, double.MaxValue);
    }

    [Fact]
    public void An_address_gains_little_by_inventing_devices()
    {
        // Thousands of waits end when others run, and in the test's own context each would start a thread.
        SynchronizationContext.SetSynchronizationContext(null);
        var throttles = new Throttles(new ServerOptions());
        var frame = new ReadOnlySequence<byte>(Frames.Encode(EventFactory.BlockType(0, 1, 1, 1, 0, 0, 1, 0, 0, 0)));
        Request edit = Request.TryTake(ref frame)!;
        // Offers six bursts from one address, with a new device for every 1000 edits. The count
        // must reach one burst but stay below six, so the address has a limit beyond those of its
        // devices.
        int edits = Enumerable.Range(0, 6 * Limits.RequestBurst).Count(number => IsFree($"device {number / 1000}", "192.0.2.1"));
        Assert.InRange(edits, Limits.RequestBurst, 5.5 * Limits.RequestBurst);

        // Dropping the entries with full credit must not drop the exhausted address: it stays
        // blocked even for a new device, while another address and loopback are free.
        throttles.ForgetWholeOnes();
        Assert.Equal([false, true, true], new[] { "192.0.2.1", "192.0.2.2", "127.0.0.1" }.Select(address => IsFree("new device", address)));

        // Credit was at hand if the task is complete on return. Tasks that have to wait are
        // counted as not free and left alone.
        bool IsFree(string device, string address) => throttles.Spend(device, IPAddress.Parse(address), edit, default).IsCompleted;
    }

    private static byte[] Mutate(byte[] frame, Random random)
    {
        // Overwrites one to three bytes in the given array itself, so the caller must pass a frame
        // that nobody else uses.
        for (int changes = random.Next(1, 4); changes > 0; changes--)
        {
            // Mostly past the lengths, or hardly a frame would get as far as its handler.
            int first = frame.Length > 20 && random.Next(4) > 0 ? 20 : 0;
            frame[random.Next(first, frame.Length)] = random.GetItems<byte>([0, 1, 0x7F, 0x80, 0xFF, (byte)random.Next(256)], 1)[0];
        }
        // One frame in ten is also cut off at a random length, which may be zero.
        return random.Next(10) == 0 ? frame[..random.Next(frame.Length)] : frame;
    }

    /// <summary>Enters the room, sends the frame, and waits until the server is through with it.</summary>
    private async Task Attack(byte[] frame, int number)
    {
        using var socket = new Socket(SocketType.Stream, ProtocolType.Tcp);
        await socket.ConnectAsync(IPAddress.Loopback, Port);
        // The number gives each attacker of a round a device of its own, so that they do not share
        // one device's credit.
        ClientGameEvent[] entering =
        [
            EventFactory.Login("Eve", 1, "2.9", $"eve-{number}", "", "", ""), EventFactory.JoinRoom(0, "Hut", ""),
            EventFactory.GraphicsInited(0, default, default, default),
        ];
        // A reset is as good an end as an orderly close. Running out of patience is not caught, so
        // a server that hangs fails the test.
        try
        {
            // The entry and the damaged frame go out together, then the sending side is closed.
            // The copy ends only when the server closes its side, which shows that it is done.
            await socket.SendAsync((byte[])[.. entering.SelectMany(Frames.Encode), .. frame]);
            socket.Shutdown(SocketShutdown.Send);
            await new NetworkStream(socket).CopyToAsync(Stream.Null).WaitAsync(Peer.Patience);
        }
        catch (Exception reset) when (reset is IOException or SocketException)
        {
        }
    }
}
