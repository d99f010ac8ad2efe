/*
 * Tests the client against a scripted server: what it sends, which events it raises in which
 * order, and when it gives up a connection. The constructor turns the client's events into short
 * texts in _events, and the tests compare the whole list, so that a missing, extra or misplaced
 * event is noticed. Server.Answers holds the replies by request; a test that removes one sends the
 * reply itself.
 */
using Protocol;
using Tessaly.Foundation;
using Tessaly.Online;
using Xunit.Abstractions;
using static Protocol.GameEvent;
using static Tessaly.Tests.ScriptedServer;

namespace Tessaly.Tests.Online;

public sealed class ClientTests : OnlineTest
{
    private readonly List<string> _events = [];

    public ClientTests(ITestOutputHelper output)
        : base(output)
    {
        Client.ConnectionLost += () => _events.Add("lost");
        // Names are joined without a gap: "ab" stands for two entries, a before b, and an empty
        // list leaves nothing after the blank.
        Client.PlayersListReceived += players => _events.Add($"list {string.Concat(players.Select(static player => player.Name))}");
        Client.PlayerJoinedRoom += player => _events.Add($"joined {player.Name}");
        Client.SearchRoomListed += rooms => _events.Add($"found {rooms.Count}");
        Client.RoomListed += (type, rooms) => _events.Add($"{type} {string.Concat(rooms.Select(static room => room.Name))}");
    }

    [Fact]
    public void An_edit_names_its_chunk_and_needs_a_login()
    {
        Assert.Throws<InvalidOperationException>(() => Client.CreateRoom("Early", null, isReadOnly: false));
        Assert.False(Client.IsOwner);

        LogIn();
        Client.SetBlock(new Vector3i(-1, 70, 17), blockId: 1, prevBlockId: 2, blockData: 3, prevBlockData: 4);
        Settle();
        // The cell is split into chunk and place within it: x = -1 is 15 (000F) in chunk -1
        // (FFFF), and z = 17 is 1 in chunk 1. Height 70 is 0046. The last four bytes are the new
        // block with its data, then the old one with its data.
        Assert.Equal("000F00460001FFFF000101030204", Convert.ToHexString(Server.Heard(C_SET_BLOCK_TYPE_REQ).Single().Data!));
    }

    [Fact]
    public void The_opening_gate_delivers_the_listed_players_first()
    {
        LogIn();
        Client.ChatMsgReceived += (line, _) => _events.Add(line);
        Client.GraphicsInitializedResponse += () => _events.Add("ready");
        NetworkWorker worker = One<NetworkWorker>.Instance!;
        // With the gate shut, the messages are held back and no event is raised, which the empty
        // list below confirms.
        Client.ProcessEvents = false;
        // Without the scripted reply, the test can send the response itself, as the last message
        // of its batch.
        Server.Answers.TryRemove(C_PLAYER_GRAPHICS_INITED_REQ, out _);
        Client.GraphicsInitialized(default, default, default);
        // A heartbeat may have slipped in just before.
        worker.Incoming.Clear();
        Server.Send(
            Chat("Bo> too early"),
            Frame(S_PLAYERS_INFO, static body =>
            {
                ObjectCodec.Encode(body, new PlayerInfo { Id = 1, Name = "A" });
                ObjectCodec.Encode(body, new PlayerInfo { Id = 2, Name = "B" });
            }),
            Arrival(3, "C"),
            Frame(S_PLAYER_DISCONNECTED, static body => body.Write(2)),
            Frame(S_PLAYER_GRAPHICS_INITED_RESP));
        WaitFor("the messages", () => worker.ReadEventsCount >= 3);
        Assert.Empty(_events);

        Client.ProcessEvents = true;
        // Opening an open gate must not deliver anything a second time.
        Client.ProcessEvents = true;
        // The chat line from before the player list is dropped. Player 2 has left while the gate
        // was shut, so the list names only A, and C follows as a newcomer.
        Assert.Equal(["list A", "joined C", "ready"], _events);
        Assert.Equal([1, 3], Client.Enemies.Keys.Order());
    }

    [Fact]
    public void Lists_come_whole_and_sorted_and_half_of_one_does_not_outlive_its_connection()
    {
        LogIn();
        Client.ListRooms(RoomType.RoomsByPlayerNumber, 0);
        // Only one part of two, so this list never becomes whole. The next login has to discard
        // it, and no trace of it may turn up in the events below.
        Receive(Rooms(RoomType.RoomsByPlayerNumber, 2, new RoomPack { Name = "stale" }));
        LogIn();
        Client.ListRooms(RoomType.RoomsByRating, 0);
        Client.ListRooms(RoomType.RoomsReadOnly, 0);
        Receive(Rooms(RoomType.RoomsByRating, 2, new RoomPack { Name = "b", Rating = 1 }));
        Assert.Empty(_events);

        Receive(Rooms(RoomType.RoomsByRating, 2, new RoomPack { Name = "a", Rating = 5 }), Rooms(RoomType.RoomsReadOnly, 0));
        // Room b came first, but a has the higher rating and leads the list. Each finished list
        // also raises the search event, here with no rooms.
        Assert.Equal(["found 0", "RoomsByRating ab", "found 0", "RoomsReadOnly "], _events);
    }

    [Theory]
    [InlineData("0000001C7FFFFFFF")]
    [InlineData("0000001C0000000C2D0000000000000000000064")]
    public void A_corrupt_frame_is_a_lost_connection(string frame)
    {
        LogIn();
        Server.Send(Convert.FromHexString(frame));
        WaitFor("the loss", () => _events.Count > 0);
        // Single fails on a second event, so the loss has to be reported exactly once.
        Assert.Equal(("lost", false), (_events.Single(), Client.IsConnected));
    }

    [Fact]
    public void A_quiet_line_is_pinged_and_a_request_that_is_never_answered_ends_it()
    {
        LogIn();
        Client.IsUserActive = true;
        Pass(NetworkWorker.PingTimeout + 1);
        Settle();
        // Silence alone leads to a single ping and to no event.
        Assert.Equal([1], Server.Heard(C_PING_REQ).Single().Data!);
        Assert.Empty(_events);

        Client.StopPing();
        Client.ListRooms(RoomType.RoomsByRating, 0);
        // A list of a type that nobody has asked for raises no event and doesn't count as the
        // answer, so the open request still runs out of patience.
        Receive(Rooms(RoomType.RoomsReadOnly, 1));
        Pass(AwaitedAnswers.Patience + 1);
        Assert.Equal(["lost"], _events);
    }
}
