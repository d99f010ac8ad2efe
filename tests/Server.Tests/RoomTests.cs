/*
 * Tests what happens inside a room: joining, arriving, building, chatting and leaving, with
 * several peers on one server. A peer first joins, which gives it a seat, and then arrives, after
 * which it receives the room's changes and its own edits count. Drain collects what the server has
 * sent so far, and the tests also use it to make sure that earlier messages have been dealt with
 * before another peer acts. Builder keeps a peer's view of the world, so that views can be
 * compared.
 */
using System.Net.Sockets;
using Server.Access;
using Server.Connections;
using Server.Rooms;
using Server.Storage;

namespace Server.Tests;

public sealed class RoomTests : ServerTest
{
    [Fact]
    public async Task Players_who_edit_the_same_cells_end_with_the_same_world()
    {
        List<Peer> peers = [await Host("Ann", "Hut"), await Guest("Bo", "Hut"), await Guest("Cy", "Hut"), await Guest("Di", "Hut")];
        List<Builder> builders = [.. peers.Select(peer => new Builder(peer))];
        // Each task has its own builder and seed, so the choices repeat from run to run while the
        // order in which the server receives them does not.
        Task[] building = [.. builders.Select((builder, seed) => Task.Run(() => builder.BuildAtRandom(new Random(seed))))];
        // Joins while the others are building, so its welcome and the live edits have to fit
        // together without a gap.
        builders.Add(await JoinLate("Midway"));
        await Task.WhenAll(building);
        builders.Add(await JoinLate("Last"));

        // Building is over by now, so this last Drain brings each view the remaining edits of the
        // others.
        foreach (Builder builder in builders)
            builder.Apply(await builder.Peer.Drain());
        // The edits fall on 2 x 2 x 2 cells, and emptied cells stay in the dictionary as 0, so the
        // count is 8 whatever the final types are.
        Assert.Equal(8, builders[0].World.Count);
        Assert.All(builders, builder => Assert.Equal(builders[0].World, builder.World));
    }

    [Fact]
    public async Task Who_reconnects_replaces_the_old_connection_and_gets_every_changed_cell()
    {
        Peer ann = await Host("Ann", "Hut");
        Peer old = await Guest("Bo", "Hut");
        for (int cell = 0; cell < 1500; cell++)
            ann.Build(cell % 100, cell / 100, 0, 1);
        // The emptied cell still counts among the 1500 changes. It must be sent as type 0, because
        // a newcomer who has just the uploaded world could not know that it was changed.
        ann.Build(0, 0, 0, type: 0, previous: 1);
        await ann.Drain();

        Peer bo = await LogIn("Bo");
        await bo.Join("Hut");
        List<ClientGameEvent> welcome = await bo.Arrive();
        // The two messages of type 40 are the pages of changed cells; one page does not hold all
        // 1500.
        Assert.Equal([38, 45, 40, 40], welcome.Select(message => (int)message.EventType));
        Assert.Equal("Ann", welcome.OfType<PlayersInfoEvent>().Single().PlayersInfo.Single().Name);
        Assert.Equal(
            [(0, 2), (1, 2)], welcome.OfType<ModifiedBlocksEvent>().Select(page => (page.Blocks.CurPacket, page.Blocks.PacketCount)));
        Assert.Equal(1500, BlocksIn(welcome).Count());
        Assert.Contains(BlockInfo.At(0, 0, 0, 0, 0), BlocksIn(welcome));
        Assert.Equal("PopupMessageType.PLAYS_ELSEWHERE", (await old.Next<PopupMessageEvent>()).Message);
        await old.WaitUntilDropped();
        // Ann must hear that the old connection has left (33) before she hears of the new one
        // (46). Chat lines are left out.
        Assert.Equal([(33, old.Id), (46, bo.Id)],
            (await ann.Drain()).Where(message => message is not ChatEvent).Select(message => ((int)message.EventType, message.PlayerId)));
    }

    [Fact]
    public async Task Who_reads_a_large_rooms_changes_slowly_misses_no_edit_made_meanwhile()
    {
        Peer ann = await Host("Ann", "Hut");
        await LargeRoom.Fill(Folder);
        var bo = new Builder(await LogIn("Bo"));
        await bo.Peer.Join("Hut");
        // Bo announces himself but reads nothing yet, so the large welcome is still under way when
        // Ann builds.
        bo.Peer.Send(EventFactory.GraphicsInited(0, default, default, default));
        await ann.Next<PlayerJoinedRoomEvent>();
        // A step of 127 gives just x = 0 and x = 127, the two ends of the world.
        for (int x = 0; x < 128; x += 127)
            ann.Build(x, 1, 1, 9);
        await ann.Drain();

        bo.Apply(await bo.Peer.Drain());
        // One of the two edited cells was already among those of LargeRoom and the other is new,
        // hence one more.
        Assert.Equal(LargeRoom.Cells + 1, bo.World.Count);
        Assert.Equal([(0, 1, 1), (127, 1, 1)], bo.World.Where(cell => cell.Value == 9).Select(cell => cell.Key).Order());
    }

    [Fact]
    public async Task The_line_of_a_newcomer_stays_alive_while_the_disk_stalls()
    {
        await Host("Ann", "Hut");
        await LargeRoom.Fill(Folder);
        Peer bo = await LogIn("Bo");
        // Joined before the disk stalls, so that the arrival alone has to cope with the stall.
        await bo.Join("Hut");
        using (new StalledDisk(Folder))
        {
            bo.Send(EventFactory.GraphicsInited(0, default, default, default));
            await bo.Next<PlayersInfoEvent>();
            // Bo has sent no ping: the server sends these by itself while the cells cannot be
            // read, and the cells follow once the disk is free.
            for (int beat = 0; beat < 3; beat++)
                await bo.Next<PingResponseEvent>();
        }
        Assert.Equal(LargeRoom.Cells, BlocksIn(await bo.Drain()).Count());
    }

    [Fact]
    public async Task A_guests_edits_in_a_read_only_room_are_undone()
    {
        Peer owner = await Host("Ann", "Hut", isReadOnly: true);
        owner.Build(1, 1, 1, 5);
        await owner.Drain();
        Peer guest = await Guest("Bo", "Hut");
        // The room knows this cell as 5, so the answer is 5 and not the 9 that the guest claims
        // was there.
        guest.Build(1, 1, 1, type: 0, previous: 9);
        // For a cell without a stored change the room goes by the guest's own word, 3. The next
        // edit claims 0, but the answer is 3 again, so the first claim holds.
        guest.Build(2, 2, 2, type: 0, previous: 3);
        guest.Build(2, 2, 2, type: 7, previous: 0);

        List<ClientGameEvent> answers = await guest.Drain();
        Assert.Equal([BlockInfo.At(1, 1, 1, 5, 0), BlockInfo.At(2, 2, 2, 3, 0), BlockInfo.At(2, 2, 2, 3, 0)], BlocksIn(answers));
        Assert.Equal("Constants.Messages.ReadOnly", answers.OfType<PopupMessageEvent>().Single().Message);
        Assert.Empty(BlocksIn(await owner.Drain()));
        // A newcomer receives the owner's cell alone, so the guest's edits were not stored either.
        Assert.Equal((byte)5, (await JoinLate("Cy")).World.Single().Value);
    }

    [Fact]
    public async Task Edits_outside_the_uploaded_world_are_undone()
    {
        Peer ann = await Host("Ann", "Hut");
        (int X, int Y, int Z)[] outside = [(-1, 5, 5), (128, 5, 5), (5, -1, 5), (5, 128, 5), (5, 5, -1), (5, 5, 64)];
        Array.ForEach(outside, cell => ann.Build(cell.X, cell.Y, cell.Z, 1, previous: 255));
        ann.Build(127, 127, 63, 1);

        // Cells outside are answered with 0 whatever previous value was claimed. The accepted edit
        // also comes back to its builder.
        Assert.Equal([.. outside.Select(cell => BlockInfo.At(cell.X, cell.Y, cell.Z, 0, 0)), BlockInfo.At(127, 127, 63, 1, 0)],
            BlocksIn(await ann.Drain()));
        Assert.Equal((127, 127, 63), (await JoinLate("Bo")).World.Single().Key);
    }

    [Fact]
    public async Task A_room_holds_twenty_and_joining_another_leaves_it()
    {
        Peer ann = await Host("Ann", "Hut");
        Peer bo = await Host("Bo", "Den");
        // Nineteen guests, since Ann has the twentieth seat.
        for (int guest = 1; guest < Limits.PlayersPerRoom; guest++)
            await Guest($"Guest {guest}", "Hut");
        Peer late = await LogIn("Late");
        JoinRoomResponseEvent refusal = await late.Join("Hut");
        Assert.Equal((ERROR_JOIN_ROOM_FAILED, ""), (refusal.Error, refusal.Message));

        Assert.False((await ann.Join("Den")).IsOwner);
        Assert.Equal(0, (await late.Join("Hut")).Error);
        await late.Arrive();
        late.Build(1, 1, 1, 1);
        await late.Drain();
        // Ann and Bo are in the other room now, so the edit in "Hut" must not reach them.
        Assert.Empty(await ann.Drain());
        Assert.Empty(await bo.Drain());
    }

    [Fact]
    public async Task Whoever_was_just_in_a_full_room_comes_back_into_it()
    {
        Peer ann = await Host("Ann", "Hut");
        // Joining a room that does not exist still takes Ann out of "Hut".
        await ann.Join("Nowhere");
        for (int guest = 1; guest <= Limits.PlayersPerRoom; guest++)
            await Guest($"Guest {guest}", "Hut");
        // The guests have taken all twenty seats, yet Ann gets in because she has only just left.
        // Guest 1 may also reconnect, while a stranger is turned away.
        Assert.True((await ann.Join("Hut")).IsOwner);
        await Guest("Guest 1", "Hut");
        Assert.Equal(ERROR_JOIN_ROOM_FAILED, (await (await LogIn("Late")).Join("Hut")).Error);
    }

    [Fact]
    public async Task Who_never_arrives_changes_nothing_and_keeps_nobody_out()
    {
        Peer ann = await Host("Ann", "Hut");
        ann.Build(1, 1, 1, 5);
        await ann.Join("Nowhere");
        List<Peer> ghosts = [];
        for (int ghost = 1; ghost <= Limits.PlayersPerRoom; ghost++)
        {
            ghosts.Add(await LogIn($"Ghost {ghost}"));
            await ghosts[^1].Join("Hut");
            // The ghost has joined but not arrived, so this edit must have no effect; Ann later
            // still finds 5.
            ghosts[^1].Build(1, 1, 1, 0, previous: 5);
            await ghosts[^1].Drain();
        }
        Assert.Matches("Room 1 \"Hut\" was opened by \"Ann\" \\(device [0-9a-f]{32}, address 127.0.0.1\\)", Log);
        Assert.Matches("\"Ghost 20\" \\(device [0-9a-f]{32}, address 127.0.0.1\\) joined \"Hut\"", Log);
        Assert.True((await ann.Join("Hut")).IsOwner);
        Assert.Equal(5, BlocksIn(await ann.Arrive()).Single().BlockType);

        // As a game does that comes back: ready first, and then what it built meanwhile.
        ghosts[0].Send([.. Frames.Encode(EventFactory.GraphicsInited(0, default, default, default)),
            .. Frames.Encode(EventFactory.BlockType(0, 2, 2, 2, 0, 0, 7, 0, 0, 0))]);
        await ghosts[0].Drain();
        Assert.Equal(BlockInfo.At(2, 2, 2, 7, 0), BlocksIn(await ann.Drain()).Single());
    }

    [Fact]
    public async Task A_full_room_keeps_a_seat_for_who_fetches_the_world_but_not_for_ever()
    {
        // The room is used here without the server, so it gets a database file of its own.
        await using var database = new Database(Path.Combine(Folder, "other.db"));
        var room = new Room(new RoomDetails(1, "Hut", "device 1", null, false), new RoomStore(database));
        room.Open(new WorldSize(1, 1));
        List<Member?> guests = [];
        for (int guest = 1; guest <= Limits.PlayersPerRoom; guest++)
            guests.Add(Enter(guest));
        Assert.Null(Enter(21));

        // The default time lies far in the past, so these four seats have run out unless something
        // renews or secures them.
        foreach (Member? guest in guests[..4])
            guest!.SeatEnd = default;
        // Arriving secures guests[1] and KeepSeat renews guests[2] by address. Guests[0] has
        // "device 1", which the RoomDetails name, and keeps its seat too. That leaves guests[3],
        // whose seat goes to 22, and nothing for 23.
        room.Arrive(guests[1]!, default);
        room.KeepSeat(guests[2]!.Player.Address);
        Assert.NotNull(Enter(22));
        Assert.Null(Enter(23));
        Assert.Equal([Presence.Loading, Presence.Present, Presence.Loading, Presence.Gone], guests[..4].Select(guest => guest!.Presence));

        // Each player has an address of its own, so that KeepSeat finds just one. The socket is
        // not connected, as the test looks at seats and not at messages.
        Member? Enter(int id) => room.Enter(
            new Player(id, $"Guest {id}", 0, $"device {id}", new IPAddress(id)), new Outbox(new Socket(SocketType.Stream, ProtocolType.Tcp), () => { }));
    }

    [Fact]
    public async Task Chat_is_kept_clean_and_to_one_line()
    {
        Peer ann = await Host("Ann", "Hut");
        WriteFile("words.txt", "bad");
        const string Warning = "ChatMessageType.PLAYER_GETS_A_WARNING Ann";
        (string Line, string Shown)[] cases =
        [
            ("[BADBAD]good", "Ann> [BADBAD]good"),
            ("[FFFFFF]so b[FF0000]AD", Warning),
            ("b[/s]a[s]d", Warning),
            ("[b[s]ad", Warning),
            ("b[[s]s]ad", "Ann> b[[s]s]ad"), // Players read "b[s]ad".
            ("b[-]ad", "Ann> b[-]ad"),
            ("one\nBo> two", "Ann> one Bo> two"),
            (new string('é', 30_000), "Ann> " + new string('é', Limits.ChatLength)),
        ];
        Array.ForEach(cases, chat => ann.Send(EventFactory.Chat(0, chat.Line)));
        // Cast throws on anything but chat, so the eight lines must bring exactly these eight
        // answers, in order.
        Assert.Equal(cases.Select(chat => chat.Shown), (await ann.Drain()).Cast<ChatEvent>().Select(line => line.ChatMessage));
    }

    /// <summary>
    /// Applies the welcome, so the builder starts with the changes made before it came; later edits
    /// wait for the next Drain.
    /// </summary>
    private async Task<Builder> JoinLate(string name)
    {
        var late = new Builder(await LogIn(name));
        await late.Peer.Join("Hut");
        late.Apply(await late.Peer.Arrive());
        return late;
    }

    /// <summary>Like the game, it shows its own edit at once and then applies whatever arrives.</summary>
    private sealed record Builder(Peer Peer)
    {
        /// <summary>
        /// Holds the changed cells alone; one that is absent counts as 0 when an edit names its
        /// previous type.
        /// </summary>
        public Dictionary<(int X, int Y, int Z), byte> World { get; } = [];

        public void Apply(List<ClientGameEvent> messages)
        {
            // Later blocks overwrite earlier ones, so messages must be applied in the order they
            // came.
            foreach (BlockInfo block in BlocksIn(messages))
                World[(block.WorldX, block.Y, block.WorldZ)] = block.BlockType;
        }

        public async Task BuildAtRandom(Random random)
        {
            for (int edit = 1; edit <= 500; edit++)
            {
                (int X, int Y, int Z) cell = (15 + random.Next(2), random.Next(2), random.Next(2));
                byte type = (byte)random.Next(4);
                Peer.Build(cell.X, cell.Y, cell.Z, type, World.GetValueOrDefault(cell));
                // Set before the server has answered. If another player's edit wins, a later Apply
                // corrects the cell.
                World[cell] = type;
                // Up to ten edits are under way between two Drains, which gives the players time
                // to collide on the same cells.
                if (edit % 10 == 0)
                    Apply(await Peer.Drain());
            }
        }
    }
}
