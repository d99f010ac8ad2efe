/*
 * Drives the lobby as players meet it: peers log in over the game connection, create rooms, and
 * upload a world over HTTP with the UploadToken that Create returned. The tests then look at the
 * outcome from outside, through a peer's List, a download, or the files under Folder. The server
 * notices a disconnect in its own time, so a test that drops a peer waits with Eventually, or for
 * an event, before it looks.
 */
using System.Formats.Tar;
using static Server.Tests.Packages;

namespace Server.Tests;

public sealed class LobbyTests : ServerTest
{
    [Fact]
    public async Task A_room_is_listed_once_its_world_is_stored_and_a_token_works_once()
    {
        Peer ann = await LogIn("Ann");
        Peer bo = await LogIn("Bo");
        string token = (await ann.Create("Hut")).UploadToken;
        // The name is taken from Create on, while List and Join answer as if there were no room
        // until the upload is stored.
        Assert.Empty(await bo.List());
        Assert.Equal(ERROR_JOIN_ROOM_DOESNT_EXIST, (await bo.Join("Hut")).Error);
        Assert.Equal(ERROR_CREATE_ROOM_NAME_EXISTS, (await bo.Create("Hut")).Error);

        Assert.NotEqual("OK", await Upload(WebPort, "", World));
        Assert.Equal("OK", await Upload(WebPort, token, World));
        // The upload before has spent the token, so a second package cannot replace a stored
        // world.
        Assert.NotEqual("OK", await Upload(WebPort, token, Pack(Region(), Level())));

        using HttpResponseMessage download = await Get($"/tessaly-web/rooms/{(await bo.List()).Single().Id}/game.tar.gz");
        // NonValidated gives the header as it was received, so this checks the length that the
        // server sent.
        Assert.Equal(World.Length.ToString(), download.Content.Headers.NonValidated["Content-Length"].ToString());
        Assert.Equal(World, await download.Content.ReadAsByteArrayAsync());
        Assert.Equal(HttpStatusCode.NotFound, (await Get("/tessaly-web/rooms/99/game.tar.gz")).StatusCode);
    }

    [Fact]
    public async Task A_room_whose_creator_leaves_before_the_upload_gives_its_name_back()
    {
        Peer ann = await LogIn("Ann");
        Peer bo = await LogIn("Bo");
        string token = (await ann.Create("Hut")).UploadToken;
        ann.Dispose();
        // The predicate creates the room itself, so the attempt that succeeds also leaves "Hut"
        // with Bo. Ann's token must then fail although a room of that name exists again.
        await Eventually(async () => !(await bo.Create("Hut")).HasError);
        Assert.NotEqual("OK", await Upload(WebPort, token, World));
    }

    [Theory]
    [InlineData("leaves", false)]
    [InlineData("lists", false)] // The upload's answer was lost, and the game is back at the lists.
    [InlineData("arrives", true)]
    [InlineData("has a guest", true)]
    public async Task A_shared_world_stays_only_if_somebody_has_been_in_it(string what, bool stays)
    {
        Peer ann = await LogIn("Ann");
        Peer bo = await LogIn("Bo");
        Assert.Equal("OK", await Upload(WebPort, (await ann.Create("Hut")).UploadToken, World));
        Assert.Single(await bo.List());
        ann.Send(EventFactory.Like(0)); // Too early to count.
        // Asking for the lists counts as leaving the room, so a world nobody has entered goes just
        // as it does on a disconnect.
        if (what == "lists")
            Assert.Empty(await ann.List());
        if (what == "arrives")
            await ann.Arrive();
        if (what == "has a guest")
            await bo.Join("Hut");
        ann.Dispose();
        // All() holds for an empty list too, so the wait ends either when the room is gone or when
        // its count has settled: 1 with Bo inside, otherwise 0.
        await Eventually(async () => (await bo.List()).All(room => room.UserCount == (what == "has a guest" ? 1 : 0)));

        Assert.Equal(stays, (await bo.List()).Count == 1);
        Assert.Equal(stays, Directory.GetFiles(Path.Combine(Folder, "rooms")).Length == 1);
        Assert.Equal(stays, (await bo.Create("Hut")).HasError);
    }

    [Fact]
    public async Task Only_a_world_is_accepted_as_a_package()
    {
        // Appended to World, this makes a package longer than Limits.PackageBytes by exactly
        // World.Length.
        byte[] noise = new byte[Limits.PackageBytes];
        new Random(1).NextBytes(noise);
        // World[..^8] lacks the eight bytes in which gzip ends with checksum and size. The
        // level.dat of Limits.UnpackedBytes uses up that figure alone, before the region is added.
        byte[][] packages =
        [
            [], [1, 2, 3], World[..(World.Length / 2)], World[..^8], Pack(Level()), Pack(Level(), Level(), Region()),
            Pack(Level(), Region(), Entry("../../evil", [1])),
            Pack(new UstarTarEntry(TarEntryType.SymbolicLink, "level.dat") { LinkName = "../secret" }, Region()),
            Pack(Entry("level.dat", new byte[Limits.UnpackedBytes]), Region()),
            Pack(new PaxTarEntry(
                TarEntryType.RegularFile, "level.dat", [new("comment", new string('c', 2 * WorldArchive.MaxHeaderBytes))]), Region()),
            [.. World, .. noise],
        ];
        Peer ann = await LogIn("Ann");
        Peer bo = await LogIn("Bo");
        foreach (byte[] package in packages)
        {
            CreateRoomResponseEvent created = await ann.Create("Hut");
            Assert.False(created.HasError); // The other player's failed upload has freed the name.
            Assert.NotEqual("OK", await Upload(WebPort, created.UploadToken, package));
            (ann, bo) = (bo, ann);
        }
        Assert.Empty(await ann.List());
        Assert.Empty(Directory.GetFiles(Path.Combine(Folder, "rooms")));
    }

    [Fact]
    public async Task Lists_are_sorted_and_come_in_pages_of_fifty()
    {
        Peer ann = await LogIn("Ann");
        // Ann moves on with each new room, so she ends in Room 51 and the rest stand empty until
        // Bo enters Room 09.
        for (int room = 0; room < 52; room++)
            await ann.Host(WebPort, $"Room {room:00}", isReadOnly: room is 7 or 9);
        Peer bo = await Guest("Bo", "Room 09");
        bo.Send(EventFactory.Dislike(0));

        // 51 rooms are rated 0 and fill positions 0 to 50 in name order; the dislike puts Room 09
        // behind them at 51.
        Assert.Equal(["Room 51", "Room 09"], Names(await bo.List(RoomType.RoomsByRating, from: 50)));
        List<RoomPack> busiest = await bo.List(RoomType.RoomsByPlayerNumber);
        Assert.Equal(50, busiest.Count);
        Assert.Equal(["Room 09", "Room 51", "Room 00"], Names(busiest[..3]));
        Assert.Equal(["Room 09", "Room 07"], Names(await bo.List(RoomType.RoomsReadOnly)));
        Assert.Empty(await bo.List(RoomType.RoomsByRating, from: 52));
        // Room 51 comes first because Ann is in it; the empty rooms with a 5 in their names
        // follow.
        Assert.Equal(["Room 51", "Room 05", "Room 15"],
            Names((await bo.Ask<RoomlistEvent>(EventFactory.RoomSearch(0, "5", 1))).RoomsPacket.Rooms[..3]));

        static IEnumerable<string?> Names(List<RoomPack> rooms) => rooms.Select(room => room.Name);
    }

    [Fact]
    public async Task A_like_counts_once_for_each_device_even_if_a_reset_follows_at_once()
    {
        Peer ann = await Host("Ann", "Hut");
        Array.ForEach([EventFactory.Dislike(0), EventFactory.Like(0), EventFactory.Like(0)], ann.Send);
        Assert.Equal(1, (await ann.List()).Single().Rating);

        for (int guests = 1; guests <= 30; guests++)
        {
            Peer guest = await Guest($"Guest {guests}", "Hut");
            // The server is busy, and has answers to write, when the reset comes.
            Array.ForEach([EventFactory.SavePurchasedItems(0, "{}"), EventFactory.Ping(0, true), EventFactory.Like(0)], guest.Send);
            guest.Dispose();
            // Waiting for the departure keeps the thirty guests from filling the room, which holds
            // twenty.
            await ann.Next<PlayerDisconnectedEvent>();
        }
        Assert.Equal(31, (await ann.List()).Single().Rating);
    }

    [Fact]
    public async Task The_price_list_is_a_file_if_there_is_one()
    {
        const string Address = "/purchases-com.ondrigo.tessalyq.txt";
        Assert.Equal(HttpStatusCode.NotFound, (await Get(Address)).StatusCode);
        // Written while the server runs: the same address answers at once, with the text
        // unchanged.
        WriteFile("purchases.txt", "{\nid: gold\n}");
        Assert.Equal("{\nid: gold\n}", await (await Get(Address)).Content.ReadAsStringAsync());
    }
}
