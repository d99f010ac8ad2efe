/*
 * Drives the menus as a player would, by clicks, typed answers and Escape, and checks which page
 * or message is on top afterwards. The scripted server's replies are put into Server.Answers
 * before the step that asks for them, and WaitFor bridges the frames until an effect shows. Tests
 * of the download point the web port at a host that is silent, absent or serves a prepared
 * package, and one test uses a real server process. OpenLists is the common start for tests that
 * need the room lists with one room in them.
 */
using System.Formats.Tar;
using Engine.Desktop;
using Protocol;
using Server.Tests;
using Tessaly.Foundation;
using Tessaly.Menus;
using Tessaly.Online;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.Store;
using Tessaly.Texts;
using Tessaly.UI;
using Xunit.Abstractions;
using static Protocol.GameEvent;
using static Tessaly.Tests.OnScreen;
using static Tessaly.Tests.ScriptedServer;

namespace Tessaly.Tests.Online;

/// <summary>From the home page to a room, and back when something fails.</summary>
public sealed class RoadTests(ITestOutputHelper output) : OnlineTest(output)
{
    /// <summary>
    /// The id is also part of the path from which the room's package is downloaded, rooms/42, so
    /// the two have to change together.
    /// </summary>
    private static readonly RoomPack Keep = new() { Id = 42, Name = "Keep" };

    /// <summary>
    /// The home page alone is not enough, because a wait that is still going on shows the loader.
    /// </summary>
    private static bool IsAtHome => Menu.Home.Enabled && !Menu.Loader.Enabled;

    private static MultiPlayerWnd Lists => Menu.Together.Lobby.MultiPlayerWnd;

    [Fact]
    public void When_nobody_answers_the_message_names_the_host_and_the_way_out()
    {
        // With the scripted server gone and another host set in the way the command line does it,
        // the connection must fail. The message has to name both that host and the option that
        // changes it.
        Server.Dispose();
        Constants.ServerOfThisRun = StartOptions.Parse("Tessaly", ["--server", "127.0.0.9"]).Server;
        OptionsStorage.PlayerName = "";
        Click("MainMenu_MULTIPLAYER");
        // The underscore is refused with a message. Escape closes only that message, and the
        // question for the name is still there to take the next answer.
        Answer("A_n");
        Assert.Equal(LangResources.Messages.EnglishOnly, Message);
        Press(Key.Escape);
        Answer("Ann");
        WaitFor("the message", static () => Message != null);
        Assert.Matches(@"127\.0\.0\.9.*--server", Message);
        Press(Key.Escape);
        Assert.True(IsAtHome);
    }

    /// <summary>
    /// A refusal of 0 marks names that the game itself turns down, so the server hears no login.
    /// The other names are sent, and the server's error code decides which reason is shown.
    /// </summary>
    [Theory]
    [InlineData("José", 0, "MainMenu_NAME_LETTERS")]
    [InlineData("Саша", 0, "MainMenu_NAME_LETTERS")]
    [InlineData("Bo> ", ERROR_LOGIN_NAME_FORBIDDEN, "Constants.Errors.ErrorLoginNameForbidden")]
    [InlineData("rude", ERROR_LOGIN_BAD_WORD, "Constants.Errors.ErrorLoginBadWord")]
    public void Another_name_is_asked_for_with_the_reason_and_the_world_is_still_shared(string name, sbyte refusal, string why)
    {
        MakeWorld("Saved/Creative/Castle", GameType.Creative);
        // With a second world beside it, the form at the end shows whether the choice of "Castle"
        // has survived the detour through the name.
        MakeWorld("Saved/Creative/Newer", GameType.Creative, minute: 1);
        OptionsStorage.PlayerName = name;
        // Kept so that the second name can be accepted after the first has been refused.
        byte[] welcome = Server.Answers[C_LOGIN_REQ];
        Server.Answers[C_LOGIN_REQ] = Frame(S_LOGIN_RESP, static body => body.Write(new byte[11]), refusal);
        Menu.PlayTogether(FileHelper.Instance!.GetSavedGames(onlyCreative: true).Single(static world => world.GameName == "Castle"));
        WaitFor("the question", () => Shows(Language.Format(why, name)));
        Assert.Equal(refusal == 0, Server.Heard(C_LOGIN_REQ).Count == 0);

        Server.Answers[C_LOGIN_REQ] = welcome;
        Game.Step(10);
        Answer("Ann");
        WaitFor("the form", static () => WindowStack.Top is CreateRoomWnd);
        Assert.Equal("Castle", Menu.Together.Share.CreateRoomWnd.SelectRoomBtn.Text);
        // A text is sent as two bytes of length and then its letters, so "Ann" begins with 0, 3.
        // The last login is the one to look at, since a refused one may stand before it.
        Assert.Equal("\0\u0003Ann"u8, Server.Heard(C_LOGIN_REQ)[^1].Data.AsSpan(0, 5));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_server_hears_whether_guests_may_only_look_around(bool isReadOnly)
    {
        MakeWorld("Saved/Creative/Castle", GameType.Creative);
        OpenLists();
        Click("MultiPlayerWnd_UPLOAD");
        if (isReadOnly)
            Click("CreateRoomWnd_READONLY");
        Menu.Together.Share.CreateRoomWnd.Input.Value = "Fort";
        Click("CreateRoomWnd_START");
        WaitFor("the request", () => Server.Heard(C_CREATE_ROOM_REQ).Count == 1);
        // The body holds the name with its length 4, an empty password with the length 0, and one
        // byte that is 1 for a room that may only be looked at.
        Assert.Equal([0, 4, .. "Fort"u8, 0, 0, (byte)(isReadOnly ? 1 : 0)], Server.Heard(C_CREATE_ROOM_REQ)[0].Data!);
    }

    /// <summary>
    /// When both texts are bad, the name is reported first, as the second case shows. An empty name
    /// is refused like one with foreign letters.
    /// </summary>
    [Theory]
    [InlineData("Fort", "Schlüssel", "Constants.Messages.EnterPasswordInput")]
    [InlineData("Höhle", "Schlüssel", "CreateRoomWnd_ENTER_ROOM_NAME")]
    [InlineData("", "", "CreateRoomWnd_ENTER_ROOM_NAME")]
    public void A_refused_room_says_whether_its_name_or_its_password_is_meant(string name, string password, string titleKey)
    {
        MakeWorld("Saved/Creative/Castle", GameType.Creative);
        OpenLists();
        Click("MultiPlayerWnd_UPLOAD");
        Menu.Together.Share.CreateRoomWnd.PasswordInput.Value = password;
        Menu.Together.Share.CreateRoomWnd.Input.Value = name;
        Click("CreateRoomWnd_START");
        Assert.Equal(Language.Get(titleKey), Assert.IsType<MessageWnd>(WindowStack.Top).Label.Text);
    }

    [Fact]
    public void A_silent_host_leaves_the_spinner_turning_and_then_is_named()
    {
        using var host = new SilentHost();
        UseServer(host.Port, webPort: 1);
        Menu.PlayTogether();
        Game.Step(5);
        // The steps before have returned while the attempt is still open, so connecting doesn't
        // hold up the frames and the spinner can turn.
        Assert.True(Client.IsConnecting && Menu.Loader.Enabled);
        WaitFor("the message", static () => Message != null);
        Assert.Contains($"{host.Port}", Message);
        Press(Key.Escape);
        Assert.True(IsAtHome);
    }

    /// <summary>
    /// One case waits for the login, which the menu sends at once. The other waits for the answer
    /// to a join, and for that the lists have to be open and a room clicked.
    /// </summary>
    [Theory]
    [InlineData(C_LOGIN_REQ)]
    [InlineData(C_JOIN_ROOM_REQ)]
    public void Escape_gives_up_the_wait_for_a_slow_answer(byte request)
    {
        Server.Answers.TryRemove(request, out _);
        if (request == C_LOGIN_REQ)
        {
            Menu.PlayTogether();
        }
        else
        {
            OpenLists();
            ClickText("Keep");
        }
        WaitFor("the request", () => Server.Heard(request).Count == 1);
        Press(Key.Escape);
        // Giving up must end the connection as well, or a late answer could still arrive on it.
        Assert.True(IsAtHome && !Client.IsConnected);
    }

    [Fact]
    public void Who_is_put_out_by_another_game_during_the_download_reads_why()
    {
        // The package never comes from this host, so the download is still under way when the
        // server sends its message.
        using var web = new SilentHost();
        UseServer(Server.Port, web.Port);
        OpenLists();
        ClickText("Keep");
        WaitFor("the download", static () => Menu.ProgressBar.Enabled);
        Server.Send(Frame(S_POPUP_MESSAGE, static body => body.Write([(byte)PopupMessageType.PlaysElsewhere, .. new byte[12]])));
        // The loss follows right after the reason. The general message about a lost connection
        // must not take the place of the specific one.
        Server.Drop();
        WaitFor("the reason", static () => Message == Language.Get("PopupMessageType.PLAYS_ELSEWHERE"));
    }

    [Fact]
    public void A_download_clears_the_last_room_but_no_world_that_the_player_has_put_beside_it()
    {
        using var web = new SilentHost();
        UseServer(Server.Port, web.Port);
        // Both worlds lie in the folder for downloads, and only their names differ: "41" looks
        // like the id of a room, "Farm" doesn't.
        string world = MakeWorld("Downloaded/Farm", GameType.Survival);
        string room = MakeWorld("Downloaded/41", GameType.Creative);
        OpenLists();
        ClickText("Keep");
        WaitFor("the download", static () => Menu.ProgressBar.Enabled);
        // Checked while the download is still waiting for its first data, so the old room has to
        // be cleared before the new one arrives.
        Assert.Equal((true, false), (Directory.Exists(world), Directory.Exists(room)));
    }

    [Fact]
    public void Answers_that_nobody_asked_for_start_nothing()
    {
        MakeWorld("Saved/Creative/Private", GameType.Creative);
        OpenLists();
        Click("MultiPlayerWnd_UPLOAD");
        // All three are well-formed answers, but no request for them is open: a token for an
        // upload, a join and another login. If the game followed them, it would pack a private
        // world or leave the form.
        Receive(Frame(S_CREATE_ROOM_RESP, static body => body.Write("token"u8.ToArray())),
            Joined(isReadOnly: false), Server.Answers[C_LOGIN_REQ]);
        Game.Step(5);
        Assert.IsType<CreateRoomWnd>(WindowStack.Top);
        Assert.False(Menu.ProgressBar.Enabled || Directory.Exists(Path.Combine(Game.Folder, "Upload")));
    }

    [Fact]
    public void Endless_lists_and_texts_leave_a_page_that_works()
    {
        // A single list with 20,000 rooms. The page has to cut it down, and the test leaves open
        // where, as long as 50 to 500 remain.
        Server.Answers[C_ROOM_LIST_REQ] = Rooms(
            RoomType.RoomsByRating, 1, Enumerable.Range(0, 20_000).Select(static id => new RoomPack { Id = id, Name = $"r{id:00000}" }));
        // The refusal carries 100,000 lines of three bytes, which makes 300,000 bytes of text. The
        // message still has to appear, and its button has to work.
        Server.Answers[C_JOIN_ROOM_REQ] = Frame(
            S_JOIN_ROOM_RESP, static body =>
                body.Write([.. Enumerable.Repeat("WW\n"u8.ToArray(), 100_000).SelectMany(static line => line)]), ERROR_JOIN_ROOM_FAILED);
        Menu.PlayTogether();
        WaitFor("the lists", static () => MultiPlayerWnd.IsShoving && Lists.RatingList.Count > 0);
        Assert.InRange(Lists.RatingList.Count, 50, 500);
        Game.Step(5);
        ClickText("r00000");
        WaitFor("the message", static () => Message != null);
        Game.Step(20);
        Click("Common_OK");
        Assert.True(MultiPlayerWnd.IsShoving);
    }

    /// <summary>
    /// The error -1 offers an update, and Escape declines it and goes on to the login. With -2, and
    /// also with -9, Escape leads back home without a login.
    /// </summary>
    [Theory]
    [InlineData(-1, true)]
    [InlineData(-2, false)]
    [InlineData(-9, false)]
    public void Only_an_update_that_is_not_required_can_be_declined(sbyte error, bool logsIn)
    {
        Server.Answers[C_CHECK_VERSION_REQ] = Frame(S_CHECK_VERSION_RESP, error: error);
        Menu.PlayTogether();
        WaitFor("the answer", static () => WindowStack.Top is DefaultWnd);
        Assert.Equal(logsIn, Shows(LangResources.Messages.UpdateAvailable));
        Press(Key.Escape);
        WaitFor("a page", () => logsIn ? MultiPlayerWnd.IsShoving : IsAtHome);
        Assert.Equal(logsIn, Client.IsLoggedIn);
    }

    /// <summary>
    /// The menu for playing together and the store both run into the same check of the version, so
    /// both have to end in the same way.
    /// </summary>
    [Theory]
    [InlineData("MainMenu_MULTIPLAYER")]
    [InlineData("Front_STORE")]
    public void Who_downloads_the_update_hears_that_a_phone_has_it_and_is_back_at_home(string way)
    {
        StoreManager.Instance.LoadBuiltInItems();
        Server.Answers[C_CHECK_VERSION_REQ] = Frame(S_CHECK_VERSION_RESP, error: ERROR_UPDATE_REQUIRED);
        Click(way);
        WaitFor("the answer", static () => Shows(LangResources.Messages.CriticalUpdateAvailable));
        Click("MainMenu_DOWNLOAD");
        // The download can't be started here, so a toast says so, and the game returns home
        // without a further click.
        WaitFor("the toast", static () => Shows(Language.Get("Ads_NO_APP_STORE")));
        WaitFor("the home page", static () => IsAtHome);
    }

    [Fact]
    public void A_search_goes_on_after_a_full_page_and_says_when_it_finds_nothing()
    {
        OpenLists();
        // Fifty rooms make a full page, after which the search has to reckon with more.
        Server.Answers[C_ROOM_SEARCH_REQ] = Rooms(
            RoomType.RoomsSearch, 1, Enumerable.Range(0, 50).Select(static id => new RoomPack { Id = id, Name = $"a{id}" }));
        Click("MultiPlayerWnd_SEARCH");
        // The blank at the end is dropped: the requests compared below carry just "a".
        Answer("a ");
        SearchWnd search = Menu.Together.Lobby.SearchWnd;
        WaitFor("the page", () => CountRows() == 50);

        // A room that was shared meanwhile has moved one to the next page.
        Server.Answers[C_ROOM_SEARCH_REQ] = Rooms(
            RoomType.RoomsSearch, 1, Enumerable.Range(49, 50).Select(static id => new RoomPack { Id = id, Name = $"a{id}" }));
        PullPastTheEnd();
        // The second page begins with room 49, which is already shown. It may not appear twice, so
        // 50 and 50 rooms make 99 rows.
        WaitFor("the second page", () => CountRows() == 99);

        Server.Answers[C_ROOM_SEARCH_REQ] = Rooms(RoomType.RoomsSearch, 1);
        PullPastTheEnd();
        // The empty page adds one row for the end of the list, which makes 100. After that,
        // pulling must not send another request.
        WaitFor("the end", () => CountRows() == 100);
        PullPastTheEnd();
        // Each request starts at the number of rooms shown so far: 0, 50 and 99. A start counted
        // in pages would ask for 100 and skip a room.
        Assert.Equal([.. new[] { 0, 50, 99 }.Select(static from => EventFactory.RoomSearch(PlayerId, "a", from).Data)],
            Server.Heard(C_ROOM_SEARCH_REQ).Select(static request => request.Data));

        // The same search again, now with an empty answer from the start: the old rows have to go,
        // and the single row left is the notice.
        search.OnSubmit();
        WaitFor("the notice", () => CountRows() == 1);
        Assert.True(Shows(Language.Get("SearchWnd_NORESULTS")) && !search.BottomItemLoader.Enabled);

        Server.Drop();
        WaitFor("the loss", static () => Message == LangResources.Errors.ErrorConnection);
        Press(Key.Escape);
        // The search page has to close along with the connection and may not stay open over the
        // home page.
        Assert.True(IsAtHome && !search.Enabled);

        // Counts the rows for the end and for the notice too, not only those of rooms.
        int CountRows() => search.SceneObject.GetAllInChildren<RoomListItem>().Count;

        void PullPastTheEnd()
        {
            // The distance is far greater than the list is long, so the drag passes its end
            // wherever the list stands.
            search.ResultPanel.Drag(new Vector2(0f, 10_000f));
            Game.Step(10);
        }
    }

    [Fact]
    public void On_a_slow_line_a_search_waits_for_its_own_answer()
    {
        OpenLists();
        // The refresh gets no reply by itself, so its request is still open when the two searches
        // go out.
        Server.Answers.TryRemove(C_ROOM_LIST_REQ, out _);
        Click("MultiPlayerWnd_REFRESH", "MultiPlayerWnd_SEARCH");
        Answer("fort");
        Answer("keep");
        // Both answers belong to earlier requests: the list to the refresh, and the empty result
        // to "fort". The spinner has to go on for "keep", and the empty result may not be shown as
        // its own.
        Receive(Rooms(RoomType.RoomsByRating, 1, Keep), Rooms(RoomType.RoomsSearch, 1));
        Assert.True(Menu.Together.Lobby.SearchWnd.BottomItemLoader.Enabled);
        Receive(Rooms(RoomType.RoomsSearch, 1, Keep));
        Assert.True(Shows("Keep") && !Shows(Language.Get("SearchWnd_NORESULTS")));
    }

    [Fact]
    public void The_lists_know_the_room_that_a_search_has_found()
    {
        Server.Answers[C_ROOM_LIST_REQ] = Rooms(RoomType.RoomsByRating, 1);
        Menu.PlayTogether();
        // The lists are loaded empty first, and the room exists only from here on. The search
        // finds it before the lists have heard of it.
        WaitFor("the empty lists", static () => Shows(Language.Get("MultiPlayerWnd_EMPTY")));
        var locked = new RoomPack { Id = 43, Name = "Locked", HasPassword = true };
        Server.Answers[C_ROOM_LIST_REQ] = Rooms(RoomType.RoomsByRating, 1, locked);
        Server.Answers[C_ROOM_SEARCH_REQ] = Rooms(RoomType.RoomsSearch, 1, locked);
        Server.Answers[C_JOIN_ROOM_REQ] = Frame(S_JOIN_ROOM_RESP, error: ERROR_JOIN_ROOM_WRONG_PASSWORD);
        Click("MultiPlayerWnd_SEARCH");
        Answer("lock");
        WaitFor("the room", static () => Shows("Locked"));
        Game.Step(5);
        ClickText("Locked");
        Answer("wrong");
        WaitFor("the refusal", static () => Message == LangResources.Errors.EnterRoomFailedWrongPassword);
        Press(Key.Escape);
        // After the refused password the way leads back to the lists. They have to show the room
        // by now, and the hint that there are none has to be gone.
        WaitFor("the room in the lists", static () => MultiPlayerWnd.IsShoving && Shows("Locked"));
        Assert.False(Shows(Language.Get("MultiPlayerWnd_EMPTY")));
    }

    [Fact]
    public void Whoever_waits_for_a_friends_room_sees_without_a_click_when_it_comes_and_after_one_when_it_is_gone()
    {
        // The bytes of the empty list are kept, so that the room can vanish again later.
        byte[] none = Server.Answers[C_ROOM_LIST_REQ] = Rooms(RoomType.RoomsByRating, 1);
        Menu.PlayTogether();
        WaitFor("the empty lists", static () => Shows(Language.Get("MultiPlayerWnd_EMPTY")));
        Server.Answers[C_ROOM_LIST_REQ] = Rooms(RoomType.RoomsByRating, 1, Keep);
        // Nothing is clicked in between, so the page has to ask for the lists again by itself
        // while it is empty.
        WaitFor("the room", static () => Shows("Keep") && !Shows(Language.Get("MultiPlayerWnd_EMPTY")));
        // From now on the server denies the room in both ways, in the list and on joining, but the
        // page still shows it until the click.
        Server.Answers[C_ROOM_LIST_REQ] = none;
        Server.Answers[C_JOIN_ROOM_REQ] = Frame(S_JOIN_ROOM_RESP, error: ERROR_JOIN_ROOM_DOESNT_EXIST);
        Game.Step(5);
        ClickText("Keep");
        WaitFor("the refusal", static () => Message == LangResources.Errors.EnterRoomFailed);
        Press(Key.Escape);
        WaitFor("the empty lists again", static () => Shows(Language.Get("MultiPlayerWnd_EMPTY")) && !Shows("Keep"));
    }

    [Fact]
    public void Lists_that_arrive_behind_a_message_are_not_taken_for_empty()
    {
        Menu.PlayTogether();
        WaitFor("the lists", static () => MultiPlayerWnd.IsShoving);
        Click("MultiPlayerWnd_UPLOAD");
        Assert.Equal(LangResources.Messages.CreateWorldInSingleFirst, Message);
        // The message covers the page, so the client's event tells when the list has come in, and
        // not the screen.
        bool hasArrived = false;
        Client.RoomListed += (_, _) => hasArrived = true;
        Server.Send(Rooms(RoomType.RoomsByRating, 1, Keep));
        WaitFor("the list", () => hasArrived);
        Press(Key.Escape);
        // Whether the lists are empty has to be judged by what has arrived, also when it came
        // while another window was on top.
        Assert.Equal((true, false), (Shows("Keep"), Shows(Language.Get("MultiPlayerWnd_EMPTY"))));
    }

    [Theory]
    [InlineData("no server")]
    [InlineData("missing")]
    [InlineData("no package")]
    [InlineData("path")]
    [InlineData("link")]
    [InlineData("third file")]
    [InlineData("too large")]
    [InlineData("no world")]
    public void A_download_that_is_no_world_leaves_nothing_behind_and_leads_back(string fault)
    {
        using var web = new LoopbackWeb();
        // The case "missing" leaves the path without a file, so the server is there but has
        // nothing to give.
        if (fault != "missing")
        {
            // "path" and "link" try to reach out of the target folder by going up two levels, and
            // "third file" adds an entry beside the two of a world. In "too large" level.dat alone
            // takes up the whole limit, and the region comes on top. "no server" ends in the last
            // arm as well, but its package is never fetched.
            web.Files["/tessaly-web/rooms/42/game.tar.gz"] = fault switch
            {
                "no package" => [1, 2, 3],
                "path" => Packages.Pack(Packages.Region(), Packages.Entry("../../level.dat", [1])),
                "link" => Packages.Pack(Packages.Region(), new UstarTarEntry(TarEntryType.SymbolicLink, "level.dat") { LinkName = "../../settings.txt" }),
                "third file" => Packages.Pack(Packages.Level(), Packages.Region(), Packages.Entry("more", [1])),
                "too large" => Packages.Pack(Packages.Region(), Packages.Entry("level.dat", new byte[WorldArchive.MaxUnpackedBytes])),
                _ => Packages.World,
            };
        }
        int port = fault == "no server" ? 1 : new Uri(web.Address).Port;
        UseServer(Server.Port, port);
        OpenLists();
        List<string> order = [];
        // Both events write into one list, so that their order can be checked: the room has to be
        // known before the page closes with "Join".
        Lists.RoomSelected += room => order.Add(room.Name!);
        Lists.Closed += result => order.Add($"{result}");
        int percent = 0;
        // The progress is read at the very moment when the download ends, because the panel is
        // gone by the time the message is closed.
        FileHelper.Instance!.DownloadFileCompleted += _ => percent = Menu.ProgressBar.Progress;
        ClickText("Keep");
        WaitFor("the message", static () => Message != null);
        Assert.Equal(["Keep", "Join"], order);
        // Without a file the panel stays at 0. Any file that arrives brings it to 30, even one
        // that is refused when it is unpacked.
        Assert.Equal(fault is "no server" or "missing" ? 0 : 30, percent);
        // Host and port are named only when nobody answers there. In the other cases the server
        // was reached, and naming it would mislead the player.
        Assert.Equal(fault == "no server", Message!.Contains($"127.0.0.1, port {port}"));
        // The whole game folder is searched and not just the one for the room, since an entry with
        // "../../" would end up further above.
        if (fault != "no world")
            Assert.DoesNotContain(Directory.GetFiles(Game.Folder, "*", SearchOption.AllDirectories),
                static file => Path.GetExtension(file) is ".dat" or ".mcr" or ".gz");

        Press(Key.Escape);
        WaitFor("the lists anew", static () => MultiPlayerWnd.IsShoving && Lists.RatingList.Count == 1);
        Assert.False(Menu.ProgressBar.Enabled || Menu.Loader.Enabled);
    }

    [Fact]
    public void A_host_shares_a_world_and_keeps_the_room_beside_it()
    {
        using ServerProcess real = StartRealServer(Path.Combine(Game.Folder, "server"));
        // Makes a world with a saved region, whose bytes are kept to show later that sharing
        // leaves it alone.
        Game.Enter("Home");
        Game.SaveAndLeave();
        byte[] region = File.ReadAllBytes(Path.Combine(Game.Folder, "Home", WorldArchive.Region));

        // At first the web port is dead.
        UseServer(real.Port, webPort: 1);
        Menu.PlayTogether();
        WaitFor("the empty lists", static () => Shows(Language.Get("MultiPlayerWnd_EMPTY")));
        Share();
        WaitFor("the failure", static () => Message?.Contains("127.0.0.1, port 1.") == true);
        Press(Key.Escape);
        // Only the web port changes, and the same steps have to succeed now, so the failed upload
        // may not have left anything that blocks a second try.
        UseServer(real.Port, real.WebPort);
        Share();
        WaitFor("the room", static () => TestGame.IsPlaying && Client.IsInRoom);

        // A change made in the room, so that room and shared world differ from here on.
        Vector3i cell = Game.FindGround(2, 0);
        Game.Game.DigBlock(Game.Map.GetBlock(cell), cell, light: 1f);
        Game.Game.QuitToTitle();
        Game.Step(5);
        Click("Game_LIKE", "Common_YES");
        WaitFor("the menu", static () => TestGame.IsInMenu);
        // The kept room appears as a world of its own under the name of the room. "Home" is still
        // there, and its region has the same bytes as before the block was dug.
        Assert.Equal(
            ["Castle", "Home"], FileHelper.Instance!.GetSavedGames(onlyCreative: true).Select(static world => world.GameName).Order());
        Assert.Equal(region, File.ReadAllBytes(Path.Combine(Game.Folder, "Home", WorldArchive.Region)));

        void Share()
        {
            Click("MultiPlayerWnd_UPLOAD");
            Answer("Castle");
        }
    }

    [Fact]
    public void The_upload_moves_the_panel_from_15_to_20_by_its_blocks() =>
        Assert.Equal(
            [15, 17, 18, 20], new long[] { 0, 4096, 8192, 10_000 }.Select(static sent => FileHelper.GetUploadProgress(sent, 10_000)));

    private static ServerProcess StartRealServer(string folder) => Task.Run(() => ServerProcess.Start(folder)).Result;

    /// <summary>
    /// Sets the reply to list requests before the menu asks for it. A test that wants other lists
    /// has to set its own reply after this call, or it is overwritten.
    /// </summary>
    private void OpenLists()
    {
        Server.Answers[C_ROOM_LIST_REQ] = Rooms(RoomType.RoomsByRating, 1, Keep);
        Menu.PlayTogether();
        WaitFor("the lists", static () => MultiPlayerWnd.IsShoving && Lists.RatingList.Count == 1);
        Game.Step(5);
    }
}
