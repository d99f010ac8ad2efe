/*
 * Plays clients against a running server and checks whom it lets in and what it refuses: names,
 * devices, room passwords, reports, bans and address caps. Peers connect, log in, and then create
 * or join rooms, in that order, since each stage opens only after the one before. The lists of
 * words and bans are files in the server's folder, rewritten during a test to see the change take
 * effect without a restart. Passwords and AddressCap are also tested directly, without a
 * connection.
 */
using System.Diagnostics;
using System.Net.Sockets;
using System.Text.RegularExpressions;
using Server.Access;

namespace Server.Tests;

public sealed class AccessTests : ServerTest
{
    [Fact]
    public async Task Names_that_will_not_do_are_refused()
    {
        WriteFile("words.txt", "# no comment\nBogey\n");
        Peer peer = Connect();
        Assert.Equal(ERROR_UPDATE_REQUIRED, (await peer.Ask<CheckVersionResponseEvent>(EventFactory.CheckVersion("", 27))).Error);
        // A refused name leaves the connection open, so one peer can try them all. Sixteen
        // characters pass and seventeen do not; a listed word is found inside a longer name and in
        // any case. The last name succeeds, so the peer is logged in for the rooms below.
        foreach ((string? name, int error) in new (string?, int)[]
            { (null, -8), ("Seventeen letters", -6), ("Zoé", -7), ("a> b", -7),
                ("a\nb", -7), (" ", -7), ("MrBOGEYman", -5), ("Sixteen letters!", 0) })
        {
            // The name is on both sides only so that a failure shows which case it was.
            Assert.Equal((name, error), (name, (await peer.LogIn(name)).Error));
        }

        await Host("Ann", "Hut");
        // Room names have error numbers of their own: seventeen characters give -7 here but -6 at
        // login. "hUT" collides with "Hut" because case is ignored.
        foreach ((string name, int error) in new[]
        {
            ("", -4),
            ("hUT", -3),
            ("Seventeen letters", -7),
            ("a/b", -8),
            ("..", -8),
            ("bogey", -6),
            ("v1.0", 0),
        })
            Assert.Equal((name, error), (name, (await peer.Create(name)).Error));
        Assert.Equal(-5, (await peer.Ask<UpdateProfileResponseEvent>(EventFactory.UpdatePlayerInfo(0, "bogey", 0))).Error);
    }

    [FactNotOn("Windows", "Only an administrator may make a link.")]
    public async Task A_list_of_words_is_read_again_through_a_link_and_may_be_deleted()
    {
        string words = Path.Combine(Folder, "words.txt");
        File.Delete(words);
        // A relative target is resolved from the link's own folder, so this points to the file
        // written next.
        File.CreateSymbolicLink(words, "shared.txt");
        WriteFile("shared.txt", "ogre");
        await LogIn("Troll");
        // Only the target changes and the link stays as it was, so the server has to notice a
        // change behind the link.
        WriteFile("shared.txt", "ogre\r\ntroll\r\n");
        Assert.Equal(ERROR_LOGIN_BAD_WORD, (await Connect().LogIn("Troll")).Error);
        // Removes the link and not its target. The target still lists the name, but without
        // words.txt it no longer applies.
        File.Delete(words);
        await LogIn("Troll");
    }

    [Fact]
    public async Task Nothing_gets_through_before_login_or_joining()
    {
        Peer host = await Host("Ann", "Hut");
        Peer stranger = Connect();
        // The events carry the host's id although the stranger sends them, so that a server going
        // by the id in the event would let them through.
        ClientGameEvent[] roomTraffic =
        [
            EventFactory.GraphicsInited(host.Id, default, default, default), EventFactory.Chat(host.Id, "hi"), EventFactory.Like(host.Id),
            EventFactory.BlockType(host.Id, 1, 1, 1, 0, 0, 1, 0, 0, 0), EventFactory.Action(host.Id, ActionType.Click),
        ];
        Array.ForEach([.. roomTraffic, EventFactory.RoomList(host.Id, RoomType.RoomsByRating, 0),
            EventFactory.LoadPurchasedItems(host.Id)], stranger.Send);
        Assert.Empty(await stranger.Drain());
        Assert.Equal(ERROR_JOIN_ROOM_FAILED, (await stranger.Join("Hut")).Error);
        Assert.Equal(ERROR_CREATE_ROOM_NON_LOGGED_IN_USER, (await stranger.Create("Den")).Error);

        // Logging in is not enough: without joining, the same events still reach nobody.
        await stranger.LogIn("Bo");
        Array.ForEach(roomTraffic, stranger.Send);
        Assert.Empty(await stranger.Drain());
        Assert.Empty(await host.Drain());
        // The like in the traffic must not have counted either.
        Assert.Equal(0, (await host.List()).Single().Rating);
    }

    [Fact]
    public async Task A_wallet_belongs_to_its_device_and_needs_no_name()
    {
        await Host("Ann", "Hut");
        // The wallet's size is judged in bytes: 30,000 of these letters are accepted, while 20,000
        // of the accented one, at two bytes each in UTF-8, are refused although they are fewer.
        string wallet = new('w', 30_000);
        Peer store = Connect();
        await store.LogIn("", "id-of-Bo");
        Assert.Equal(0, (await store.Ask<SavePurchasedItemResponseEvent>(EventFactory.SavePurchasedItems(0, wallet))).Error);
        Assert.Equal(
            -1, (await store.Ask<SavePurchasedItemResponseEvent>(EventFactory.SavePurchasedItems(0, new string('é', 20_000)))).Error);
        // Without a name the device may keep a wallet but neither join nor create a room.
        Assert.Equal(ERROR_JOIN_ROOM_FAILED, (await store.Join("Hut")).Error);
        Assert.Equal(ERROR_CREATE_ROOM_NULL_USER, (await store.Create("Den")).Error);

        // Bo finds the wallet on a new connection, through the device alone. Cy asks with the id
        // of the peer that saved it and gets nothing.
        Assert.Equal(wallet, (await (await LogIn("Bo")).Ask<LoadPurchasesResponseEvent>(EventFactory.LoadPurchasedItems(0))).Purchases);
        Assert.Null((await (await LogIn("Cy")).Ask<LoadPurchasesResponseEvent>(EventFactory.LoadPurchasedItems(store.Id))).Purchases);
    }

    [FactNotOn("macOS", NoOtherMachine)]
    public async Task A_locked_room_opens_only_to_its_password_and_keeps_no_secret_in_the_clear()
    {
        await Host("Ann", "Hut", "open-sesame");
        // The guest needs an address of its own, because the download below carries neither name
        // nor password and is judged by where it comes from.
        Peer guest = await LogIn("Bo", OtherMachine);
        Assert.Equal(ERROR_JOIN_ROOM_WRONG_PASSWORD, (await guest.Join("Hut", "open-barley")).Error);
        Assert.Equal(HttpStatusCode.Forbidden, await DownloadFromOtherMachine());
        Assert.Equal(0, (await guest.Join("Hut", "open-sesame")).Error);
        Assert.Equal(HttpStatusCode.OK, await DownloadFromOtherMachine());
        await guest.Ask<SavePurchasedItemResponseEvent>(EventFactory.SavePurchasedItems(0, "a wallet"));
        // On coming back, the owner needs no password for the room.
        Assert.True((await (await LogIn("Ann")).Join("Hut")).IsOwner);

        // The server has these files open.
        string kept = Log + string.Concat(Directory.GetFiles(Folder, "server.db*").Select(path =>
        {
            using var reader = new StreamReader(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
            return reader.ReadToEnd();
        }));
        // Shows that the stored data really was read; otherwise the next check could pass on empty
        // text.
        Assert.Contains("a wallet", kept);
        Assert.DoesNotMatch("open-sesame|open-barley|id-of-", kept);
    }

    [Fact]
    public async Task A_guess_waits_for_the_wrong_one_before_it()
    {
        var passwords = new Passwords();
        byte[] stored = await Passwords.Hash("right");
        Assert.NotEqual(stored, await Passwords.Hash("right"));
        var clock = Stopwatch.StartNew();
        // Not awaited, so the wrong guess is still serving its delay when the right one arrives.
        Task<bool> wrong = passwords.Check("wrong", stored, IPAddress.Parse("2001:db8::1"), default);

        // The two addresses share their first 64 bits and count as one guesser, so even the right
        // password has to wait. Half the delay is demanded, which leaves room for inexact timers.
        Assert.True(await passwords.Check("right", stored, IPAddress.Parse("2001:db8::2"), default));
        Assert.True(clock.Elapsed > Limits.WrongPasswordDelay / 2);
        Assert.False(await wrong);
    }

    [Fact]
    public async Task A_report_is_logged_with_what_a_ban_needs()
    {
        Peer ann = await Host("Ann", "Hut");
        Peer bo = await Guest("Bo", "Hut");
        // The line break in the report becomes a space in the log, as the pattern below expects,
        // so a report cannot begin a log line of its own.
        Assert.Equal("PopupMessageType.REPORTED_ABUSE Bo",
            (await ann.Ask<PopupMessageEvent>(EventFactory.ReportAbuse(0, bo.Id, "Он сломал\nмою башню"))).Message);
        Assert.Equal(
            "PopupMessageType.ABUSE_TOO_OFTEN", (await ann.Ask<PopupMessageEvent>(EventFactory.ReportAbuse(0, bo.Id, "again"))).Message);

        string device = Regex.Match(Log, """about "Bo" \(device (\w+), address 127.0.0.1\).*: Он сломал мою башню""").Groups[1].Value;
        // The first two lines are faulty and must be logged, while the third still takes effect.
        // The device is the one read from the log, which shows that the entry is enough for a ban.
        WriteFile("bans.txt", $"nonsense\ndevice {device}, 2999-01-01 a stray comma\ndevice {device} 2999-01-01 reported\n");
        // The ban reaches a player who is already connected: he is told, then dropped, and the
        // others in the room learn that he left.
        Assert.Equal("PopupMessageType.PLAYER_IS_BANNED_FOR Constants.BanMessages.AbuseReported", (await bo.Next<PopupMessageEvent>()).Message);
        await bo.WaitUntilDropped();
        Assert.Equal(bo.Id, (await ann.Next<PlayerDisconnectedEvent>()).EnemyId);
        // Another name on the same device is refused as well.
        LoginResponseEvent refusal = await Connect().LogIn("Other name", "id-of-Bo");
        Assert.Matches(@"DeviceIdBlacklistedFormat \d{8,}:\d+ Constants.BanMessages.AbuseReported$", refusal.Message);
        Assert.Contains("nonsense", Log);
        Assert.Contains("a stray comma", Log);

        // This ban ended in the past, so the device may log in again.
        WriteFile("bans.txt", $"device {device} 2001-01-01T12:00 over and done\n");
        await LogIn("Bo");
    }

    [TheoryNotOn("macOS", NoOtherMachine)]
    [InlineData("127.0.0.2")]
    [InlineData("127.0.0.2/31")]
    public async Task A_banned_address_is_told_why(string banned)
    {
        WriteFile("bans.txt", $"address {banned} 2999-01-01 Ask the teacher");
        Assert.Matches(@"IpBlacklistedFormat \d+:\d+ Ask the teacher$", (await Connect(OtherMachine).LogIn("Bo")).Message);
        await LogIn("Bo");
    }

    [Fact]
    public void Caps_hold_for_each_address_but_loopback()
    {
        var cap = new AddressCap(1, new ServerOptions());
        IPAddress far = IPAddress.Parse("192.0.2.1");
        // With a cap of one, the second attempt from the far address fails, while a loopback
        // address may take as often as it likes.
        Assert.Equal([true, false, true, true], new[] { far, far, OtherMachine, OtherMachine }.Select(cap.TryTake).ToList());
        cap.Release(far);
        Assert.True(cap.TryTake(far));
        // The first two share their first 64 bits and therefore one cap; the third differs within
        // them and has its own.
        Assert.Equal([true, false, true], new[] { "2001:db8::1", "2001:db8::2:1", "2001:db8:0:1::1" }.Select(IPAddress.Parse).Select(cap.TryTake));
    }

    private async Task<HttpStatusCode> DownloadFromOtherMachine()
    {
        // Binding to the other address makes the request come from there; port 0 lets the system
        // choose a free one. The status is the second word of the first line, as 403 in "HTTP/1.1
        // 403 Forbidden".
        using var client = new TcpClient(new IPEndPoint(OtherMachine, 0));
        await client.ConnectAsync(IPAddress.Loopback, WebPort);
        await client.GetStream().WriteAsync("GET /tessaly-web/rooms/1/game.tar.gz HTTP/1.0\r\n\r\n"u8.ToArray());
        return (HttpStatusCode)int.Parse((await new StreamReader(client.GetStream()).ReadLineAsync())!.Split(' ')[1]);
    }
}
