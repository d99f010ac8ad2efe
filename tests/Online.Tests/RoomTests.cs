/*
 * Plays the game scene against a scripted server and checks the map, the screen and the requests
 * that the server heard. A test usually calls EnterRoom, changes what the server answers through
 * Server.Answers, pushes frames with Receive, or cuts the line with Lose and mends it with
 * ComeBack. Build and Write make edits as the player would, Edit and Echo make frames of the
 * room's changes, and SentSince reads back what was sent. Order matters: an answer has to be in
 * place before the request that asks for it, so Tell comes before ComeBack. Settle usually stands
 * before a count, so that nothing under way is missed.
 */
using Protocol;
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.Hud;
using Tessaly.Menus;
using Tessaly.Online;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.Texts;
using Tessaly.UI;
using Tessaly.World;
using Xunit.Abstractions;
using static Protocol.GameEvent;
using static Tessaly.Tests.OnScreen;
using static Tessaly.Tests.ScriptedServer;

namespace Tessaly.Tests.Online;

/// <summary>The game scene in a room of the scripted server.</summary>
public sealed class RoomTests(ITestOutputHelper output) : OnlineTest(output)
{
    /// <summary>Null before the loss is told.</summary>
    private static string? ToldLoss => (WindowStack.Top as InputWnd)?.Message!.Text;

    /// <summary>
    /// Looks at the top window alone, so it is false as long as a window of another type lies over
    /// the message.
    /// </summary>
    private static bool IsLossTold => ToldLoss != null;

    private static HUD Hud => HUD.Instance!;

    /// <summary>
    /// The overlay may be off while the window is resized, and the areas that take clicks must
    /// still be right once it is on again.
    /// </summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void The_chat_and_the_controls_take_their_clicks_along_when_the_window_grows(bool isOverlayOn, bool isFlying)
    {
        EnterRoom();
        OptionsStorage.IsSplitControlMode = false;
        Hud.IsFlyMode = isFlying;
        Hud.Enabled = isOverlayOn;
        Screen.SetSize(2400, 720);
        // These steps run with the overlay in the state under test, before it is switched on for
        // the checks.
        Game.Step(5);
        Hud.Enabled = true;

        PlayerInput input = PlayerInput.Instance!;
        // At a width of 2400, x = 2380 lies at the right edge and belongs to a control, while 2000
        // is free for the world. Lower down, x = 50 belongs to a control at the left and 1300 is
        // free. A layout left at the old width would get at least one of these wrong.
        Assert.False(input.CantAction(new Vector2(2000f, 150f)));
        Assert.True(input.CantAction(new Vector2(2380f, 150f)));
        Assert.True(input.CantAction(new Vector2(50f, 500f)));
        Assert.False(input.CantAction(new Vector2(1300f, 500f)));
    }

    /// <summary>
    /// A move waits for the answer to the one before it, or for MoveTimeout, and a player who holds
    /// still sends none.
    /// </summary>
    [Fact]
    public void Moves_go_out_one_at_a_time_and_only_on_a_change()
    {
        EnterRoom();
        int before = CountMoves();
        // Without an answer the first turn stays open, so the second one, half a second later, is
        // held back and the count rises by one, not by two.
        Server.Answers.TryRemove(C_PLAYER_MOVE_REQ, out _);
        for (int turn = 1; turn <= 2; turn++)
        {
            Game.Player.Look(Rotations.FromEuler(0f, 90f * turn, 0f));
            Pass(0.5);
        }
        Assert.Equal(before + 1, CountMoves());

        // This answer serves later requests. The move that is already out got none, so the held
        // one goes out by the timeout.
        Server.Answers[C_PLAYER_MOVE_REQ] = Frame(S_PLAYER_MOVE_RESP);
        // Longer frames than of a second don't count.
        for (int second = 0; second < MultiplayerGame.MoveTimeout; second++)
            Pass(1);
        Assert.Equal(before + 2, CountMoves());
        // Nothing has changed since the last move, so 120 more steps must leave the count alone.
        Game.Step(120);
        Assert.Equal(before + 2, CountMoves());

        int CountMoves()
        {
            // Settling first counts a move that has left the game but has not yet reached the
            // server.
            Settle();
            return Server.Heard(C_PLAYER_MOVE_REQ).Count;
        }
    }

    /// <summary>
    /// A line that is silent for a while counts as hanging: the player sees a notice, but the
    /// connection is kept and not replaced.
    /// </summary>
    [Fact]
    public void A_line_that_hangs_for_seconds_is_told_of_but_not_lost()
    {
        EnterRoom();
        Server.Hang(TimeSpan.FromSeconds(4));
        WaitFor("the notice", static () => Shows(Language.Get("MultiplayerGame_RECONNECTING")));
        // Six more seconds of game time must not turn the notice into a loss.
        for (int second = 0; second < 6; second++)
            Pass(1);
        Assert.True(Shows(Language.Get("MultiplayerGame_RECONNECTING")));
        WaitFor("the end", static () => Shows(Language.Get("MultiplayerGame_RECONNECTED")));
        Server.Hang(TimeSpan.FromSeconds(4));
        WaitFor("the next notice", static () => Shows(Language.Get("MultiplayerGame_RECONNECTING")));
        // The second hang takes back the good news of the first, so that the two notices never
        // contradict each other.
        Assert.False(Shows(Language.Get("MultiplayerGame_RECONNECTED")));
        // A single login proves that both hangs were sat out on the first connection.
        Assert.Single(Server.Heard(C_LOGIN_REQ));
    }

    [Fact]
    public void What_is_said_into_a_hanging_line_is_not_lost_without_a_word()
    {
        EnterRoom();
        Server.Hang(TimeSpan.FromSeconds(4));
        WaitFor("the notice", static () => Shows(Language.Get("MultiplayerGame_RECONNECTING")));
        // The message is written while nothing gets through and the line then breaks, so it cannot
        // arrive. The player has to be told so.
        Press(Key.T);
        Answer("hello");
        Lose();
        WaitFor("a word", static () => Shows(Language.Get("MultiplayerGame_NOT_SENT")));
    }

    /// <summary>
    /// A report that is held back must keep its own player and text, although the same window is
    /// opened again for another one.
    /// </summary>
    [Fact]
    public void A_report_that_waits_for_the_line_is_no_other_when_the_next_one_is_begun()
    {
        EnterRoom();
        Receive(Arrival(1, "Bo"));
        Server.Hang(TimeSpan.FromSeconds(4));
        WaitFor("the notice", static () => Shows(Language.Get("MultiplayerGame_RECONNECTING")));
        Hud.OnReportAbuseBtnClick();
        // The keys pick Bo from the list, who is the player 1 of the expected report.
        Press(Key.Down, Key.Down, Key.Enter);
        Hud.ReportAbuseWnd.Input.Value = "rude";
        Click("ReportAbuseWnd_SEND");
        // Opening the window again may clear its fields. If the waiting report still read them, it
        // would go out without "rude" or without its player.
        Hud.OnReportAbuseBtnClick();
        WaitFor("the report", () => Server.Heard(C_REPORT_ABUSE_REQ).Count > 0);
        Assert.Equal(EventFactory.ReportAbuse(PlayerId, 1, "rude").Data, Server.Heard(C_REPORT_ABUSE_REQ).Single().Data);
    }

    /// <summary>
    /// Four returns are granted in a row. Each of them resends what was dug meanwhile and rejoins
    /// with the room's password, and the fifth loss is final.
    /// </summary>
    [Fact]
    public void Four_losses_are_mended_with_what_was_built_meanwhile_and_the_fifth_is_told()
    {
        EnterRoom();
        for (int loss = 1; loss <= 4; loss++)
        {
            // Bo comes in anew in each round, because the list of players is emptied by a return.
            // His lines are collected under his id 9 across all the losses.
            Receive(Arrival(9, "Bo"), Chat($"Bo> {loss}", from: 9));
            Pass(10);
            Lose();
            // Each round digs in another column, so that the search for the sent edit cannot
            // succeed with that of an earlier round.
            Vector3i cell = Game.FindGround(loss, 2);
            Game.Game.DigBlock(Game.Map.GetBlock(cell), cell, light: 1f);
            // Two seconds are too few for a new attempt. With the 1.1 that follow they make the
            // 3.1 that ComeBack waits by default.
            Pass(2);
            Assert.False(Client.IsConnected);
            ComeBack(after: 1.1);
            Assert.Contains(At(cell, 0), SentSince(0));
            // Nobody has announced Bo on the new connection, so an avatar left over from the old
            // one would be a ghost.
            Assert.Empty(MultiplayerGame.Instance!.Enemies);
        }
        // The first join and the four returns make five, each with the password in its data.
        Assert.Equal(5, Server.Heard(C_JOIN_ROOM_REQ).Count(static join => join.Data.AsSpan().IndexOf("secret"u8) >= 0));
        Assert.Equal(["1", "2", "3", "4"], ChatHistory.Get(9));
        Assert.False(IsLossTold);
        Lose();
        Assert.True(IsLossTold);
    }

    /// <summary>
    /// Attempts that are used up come back after a time on a sound line, but that time has to be
    /// played through, not slept through.
    /// </summary>
    [Fact]
    public void Minutes_of_a_sound_line_bring_the_attempts_back_and_a_long_sleep_does_not()
    {
        EnterRoom();
        LoseAndComeBack(times: 4);
        // 130 passes of a second each add up to enough sound time for four new attempts.
        for (int second = 0; second < 130; second++)
        {
            Pass(1);
            // The click keeps the player from being idle. Without any, StayIdle shows that a loss
            // is told at once.
            Client.ActionPerform(ActionType.Click);
        }
        LoseAndComeBack(times: 4);
        // Two frames of 100 seconds are longer than the 130 above, yet such long frames must not
        // count, so the next loss finds no attempt left.
        for (int sleep = 0; sleep < 2; sleep++)
        {
            Pass(100);
            Client.ActionPerform(ActionType.Click);
        }
        Lose();
        Assert.True(IsLossTold);
    }

    /// <summary>
    /// One frame of an hour is no idleness, in contrast to StayIdle, which passes its time second
    /// by second. The loss after it is mended as usual.
    /// </summary>
    [Fact]
    public void Whoever_opens_the_laptop_after_an_hour_comes_back_into_the_room()
    {
        EnterRoom();
        Pass(3600);
        LoseAndComeBack(times: 1);
    }

    /// <param name="told">The cell in the room's list of changes; -1 where it is not in there.</param>
    [Theory]
    [InlineData(-1, 2, true)]
    [InlineData(0, 2, true)]
    [InlineData(1, 2, true)]
    [InlineData(2, 2, false)]
    [InlineData(9, 9, false)]
    public void Who_comes_back_repeats_an_edit_unless_somebody_else_has_changed_the_cell(int told, int stands, bool isRepeated)
    {
        EnterRoom();
        Vector3i cell = Game.FindGround(2, 2) + Vector3i.Up;
        // The room gets to know colour 1 before the loss. Colour 2 is built without a line, so it
        // is the edit whose fate is tested.
        Build(cell, 1);
        Settle();
        Lose();
        Build(cell, 2);
        // Zero stands for air, other numbers for wool of that colour, and with -1 the room's list
        // is left as it is. Colour 9 was never set by this player, so somebody else was there and
        // the cell keeps it. Air and colour 1 are older states of the player's own cell, so colour
        // 2 is sent again. Colour 2 is already what was wanted, so nothing is sent.
        if (told >= 0)
            Tell(At(cell, told == 0 ? (byte)0 : BlockSet.WOOL_ID, (byte)told));
        // Counted before the return, so that SentSince shows the repetition and not the first
        // edit.
        int sent = Server.Heard(C_SET_BLOCK_TYPE_REQ).Count;
        ComeBack();
        Assert.Equal(stands, Game.Map.GetBlockData(cell).Data);
        Assert.Equal(isRepeated ? [2] : [], SentSince(sent).Select(static edit => (int)edit.BlockData));
    }

    /// <param name="isHeard">Whether the room has echoed the edit, long before the line breaks.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_what_the_room_has_not_echoed_is_sent_again_however_old_it_is(bool isHeard)
    {
        EnterRoom();
        Vector3i cell = Game.FindGround(2, 2);
        BlockData ground = Game.Map.GetBlockData(cell);
        // With this answer the server hears the edit but echoes nothing, so the game cannot know
        // whether the room has it.
        if (!isHeard)
            Server.Answers[C_SET_BLOCK_TYPE_REQ] = Frame(S_PING_RESP);
        Game.Game.DigBlock(ground.Block, cell, light: 1f);
        Settle();
        // Nine seconds on a working line must neither make an open edit count as done nor bring
        // back one that is done.
        for (int second = 0; second < 9; second++)
            Pass(1);
        Lose();
        // Where the hole is known, this is a friend who has filled it.
        Tell(At(cell, ground.Id, ground.Data));
        ComeBack();
        // When the hole was echoed, the friend's block stays and one request was heard. When it
        // was not, the hole wins and a second request repeats it.
        Assert.Equal((isHeard ? ground.Id : (byte)0, isHeard ? 1 : 2),
            (Game.Map.GetBlockData(cell).Id, Server.Heard(C_SET_BLOCK_TYPE_REQ).Count));
    }

    /// <summary>
    /// Echoes have to be matched to edits in their order and not by what they contain, since the
    /// first and the third edit are equal here.
    /// </summary>
    [Fact]
    public void The_echo_of_an_older_edit_that_looks_the_same_is_not_that_of_the_last()
    {
        EnterRoom();
        Server.Answers[C_SET_BLOCK_TYPE_REQ] = Frame(S_PING_RESP);
        Vector3i cell = Game.FindGround(2, 2) + Vector3i.Up;
        Build(cell, 1);
        Build(cell, 2);
        Build(cell, 1);
        // These are the echoes of the first two edits. If the first one were taken for that of the
        // third, nothing would seem open any more.
        Receive(Echo(At(cell, BlockSet.WOOL_ID, 1)), Echo(At(cell, BlockSet.WOOL_ID, 2)));
        Pass(1.1);
        Pass(1.1);
        Lose();
        Tell(At(cell, BlockSet.WOOL_ID, 2));
        ComeBack();
        // The third edit is still open, so colour 1 replaces the room's 2 and goes out once more
        // after the three requests from before.
        Assert.Equal((1, 1), (Game.Map.GetBlockData(cell).Data, SentSince(3).Single().BlockData));
    }

    /// <summary>
    /// The room's order decides between an edit of one's own and those of others, unless the own
    /// one was held up so long that it would bury newer work.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_edit_that_a_hanging_line_brings_late_replaces_nothing_that_was_built_since(bool hangs)
    {
        EnterRoom();
        Server.Answers[C_SET_BLOCK_TYPE_REQ] = Frame(S_PING_RESP);
        Vector3i cell = Game.FindGround(2, 2) + Vector3i.Up;
        Build(cell, 1);
        // 1.1 seconds without an echo make the first edit a late one, 0.1 seconds do not.
        Pass(hangs ? 1.1 : 0.1);
        Build(cell, 2);
        // In the room's order both wool edits come last, after the stone and the glass of others.
        Receive(Edit(cell, BlockSet.STONE_ID), Edit(cell, BlockSet.GLASS_ID), Echo(At(cell, BlockSet.WOOL_ID, 1)), Echo(At(cell, BlockSet.WOOL_ID, 2)));
        Settle();
        // On a good line the later wool stands and nothing more is sent. After a hang the glass is
        // kept, and it is sent again because the room itself ended with the wool.
        Assert.Equal(hangs ? [At(cell, BlockSet.GLASS_ID)] : [], SentSince(2));
        Assert.Equal(hangs ? BlockSet.GLASS_ID : BlockSet.WOOL_ID, Game.Map.GetBlockData(cell).Id);
    }

    /// <summary>
    /// Coming in depends on the room's list being complete, not on a timeout.
    /// </summary>
    [Fact]
    public void A_newcomer_comes_in_when_the_list_of_changes_is_read_however_long_that_takes()
    {
        var cell = new Vector3i(20, 70, 20);
        // The first page says that there are two, so the game knows that more is to come.
        Server.Answers[C_PLAYER_GRAPHICS_INITED_REQ] = [.. Frame(S_PLAYER_GRAPHICS_INITED_RESP), .. Page([At(cell, BlockSet.STONE_ID)], pages: 2)];
        Server.Answers.TryRemove(C_PLAYER_MOVE_REQ, out _);
        // EnterRoom keeps this thread busy until the game has come in, so the rest of the list
        // must be sent from another one. It comes five seconds after a move would have timed out.
        Task rest = Task.Run(async () =>
        {
            await Task.Delay(TimeSpan.FromSeconds(MultiplayerGame.MoveTimeout + 5));
            Server.Send(Page([At(cell, BlockSet.GLASS_ID)]), Chat("Bo> Over here!", from: 9), Frame(S_PLAYER_MOVE_RESP));
        });
        EnterRoom();
        // Had the game come in early, the task would still be waiting here.
        Assert.True(rest.IsCompleted && OnScreen.Shows("Bo> Over here!"));
        // Both pages name the same cell, and the later one wins.
        Assert.Equal(BlockSet.GLASS_ID, Game.Map.GetBlockData(cell).Id);
    }

    /// <summary>
    /// Until the room has told its changes after a return, edits are held back, so that they cannot
    /// overwrite something the player has not seen yet.
    /// </summary>
    [Fact]
    public void What_is_built_before_the_room_has_told_its_changes_waits_for_them()
    {
        EnterRoom();
        // Kept in order to be handed out by hand later, because the entry itself is removed.
        byte[] answer = Server.Answers[C_PLAYER_MOVE_REQ];
        Vector3i free = Game.FindGround(2, 2) + Vector3i.Up, taken = free + Vector3i.Right;
        Lose();
        Server.Answers.TryRemove(C_PLAYER_MOVE_REQ, out _);
        ComeBack();
        Build(free, 1);
        Build(taken, 1);
        Client.SendChatMessage("back");
        Settle();
        // The edits wait, but a chat line does not.
        Assert.Equal((0, 1), (Server.Heard(C_SET_BLOCK_TYPE_REQ).Count, Server.Heard(C_CHAT_MSG).Count));
        // While a long list arrives, a second move goes out. Its answer doesn't tell either what was built meanwhile.
        for (int second = 0; second < MultiplayerGame.MoveTimeout; second++)
            Pass(1.1);
        // Two answers do not release the edits yet. The stone that arrives next then takes the
        // second cell from the player.
        Receive(answer, answer, Edit(taken, BlockSet.STONE_ID));
        Assert.Equal((BlockSet.STONE_ID, 0), (Game.Map.GetBlockData(taken).Id, Server.Heard(C_SET_BLOCK_TYPE_REQ).Count));
        Receive(answer);
        Settle();
        // The third answer releases what is held. The edit under the stone has been dropped, so
        // the free cell's is sent alone.
        Assert.Equal([At(free, BlockSet.WOOL_ID, 1)], SentSince(0));
        Build(taken, 2);
        Settle();
        // From now on an edit goes out at once and makes the second request.
        Assert.Equal(2, Server.Heard(C_SET_BLOCK_TYPE_REQ).Count);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_leaves_before_the_room_has_told_its_changes_leaves_what_was_built_there(bool closesWindow)
    {
        // The edit is still held back when the player leaves, since the room never answers the
        // move. Both ways out have to send it before the line is closed.
        EnterRoom();
        Lose();
        Server.Answers.TryRemove(C_PLAYER_MOVE_REQ, out _);
        ComeBack();
        Vector3i cell = Game.FindGround(2, 2) + Vector3i.Up;
        Build(cell, 1);
        if (closesWindow)
        {
            // The window's way out is not over with this call: the end of the line and of the
            // program are waited for below.
            Assert.True(Application.QuitRequested!());
        }
        else
        {
            Game.Game.QuitToTitle();
            Game.Step(5);
            Click("Game_LIKE", "Common_NO");
        }
        WaitFor("the end of the line", static () => !Client.IsConnected);
        // The wait is trivially over for the way through the menu, where the program goes on.
        WaitFor("the end of the program", () => Application.IsQuitting || !closesWindow);
        Assert.Equal([At(cell, BlockSet.WOOL_ID, 1)], SentSince(0));
    }

    /// <summary>
    /// Leaving is possible although the room has not echoed the last edit yet.
    /// </summary>
    [Fact]
    public void Who_leaves_while_the_line_hangs_leaves_what_was_built_there()
    {
        EnterRoom();
        Server.Answers[C_SET_BLOCK_TYPE_REQ] = Frame(S_PING_RESP);
        Vector3i cell = Game.FindGround(2, 2) + Vector3i.Up;
        Build(cell, 1);
        Game.Game.QuitToTitle();
        Game.Step(5);
        Click("Game_LIKE", "Common_NO");
        Pass(5d);
        Settle();
        // The echo comes five seconds after the player has chosen to leave, and the menu must
        // follow.
        Server.Send(Echo(At(cell, BlockSet.WOOL_ID, 1)));
        WaitFor("the menu", static () => TestGame.IsInMenu);
    }

    /// <summary>
    /// A copy that is saved on leaving must hold the room's changes, even those that arrive after
    /// the player has agreed to it.
    /// </summary>
    [Fact]
    public void A_copy_of_the_world_waits_for_what_was_built_in_the_room()
    {
        EnterRoom();
        byte[] answer = Server.Answers[C_PLAYER_MOVE_REQ];
        Lose();
        Server.Answers.TryRemove(C_PLAYER_MOVE_REQ, out _);
        ComeBack();
        Vector3i cell = Game.FindGround(2, 2);
        Game.Game.QuitToTitle();
        Game.Step(5);
        Click("Game_LIKE", "Common_YES");
        Pass(2d);
        Game.Step(30);
        // The glass comes after the player's yes, followed by the answer that completes the list.
        // A copy taken at the click would still hold the old ground.
        Server.Send(Page([At(cell, BlockSet.GLASS_ID)]), answer);
        WaitFor("the menu", static () => TestGame.IsInMenu);

        (Globals.SavedGame, Globals.IsMultiplayerMode) = (SavedGame.FindAll("Keep").Single(), false);
        // The copy is played without the server, so the glass can only come from its files.
        Scenes.Load(GameScene.Name);
        Game.WaitFor("the copy", static () => TestGame.IsPlaying);
        Assert.Equal(BlockSet.GLASS_ID, Game.Map.GetBlockData(cell).Id);
    }

    /// <summary>
    /// A world whose changes are not all known is not offered for keeping: one key closes the
    /// message and leads to the menu.
    /// </summary>
    [Fact]
    public void Who_loses_the_room_before_it_has_told_its_changes_is_offered_no_copy_without_them()
    {
        Server.Answers.TryRemove(C_PLAYER_MOVE_REQ, out _);
        EnterRoom();
        // Idleness makes the following loss final at once, without attempts to return.
        StayIdle();
        Lose();
        Game.Step(70);
        Assert.StartsWith(LangResources.Errors.ErrorConnectionLost, Message);
        Press(Key.Enter);
        WaitFor("the menu", static () => TestGame.IsInMenu);
    }

    /// <param name="isRenewed">A door like it has stood there before.</param>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void No_half_of_a_door_and_no_floating_torch_is_left_of_what_was_built_without_a_line(bool breaksAgain, bool isRenewed)
    {
        EnterRoom();
        Vector3i foot = Game.FindGround(2, 2) + Vector3i.Up, ground = Game.FindGround(3, 2), torch = ground + Vector3i.Up;
        // This door comes from the room. The player breaks it without a line and puts up an equal
        // one, so the cells look as if nothing had happened.
        if (isRenewed)
            Receive(Edit(foot, BlockSet.CLOSED_WOOD_DOOR_ID), Edit(foot + Vector3i.Up, BlockSet.CLOSED_WOOD_DOOR_ID, 8));
        Lose();
        if (isRenewed)
            Game.Map.GetBlock(foot)!.BreakBlock(Game.Map, foot);
        // The head of the door carries data 8, here and in the tests below.
        Write(foot, BlockSet.CLOSED_WOOD_DOOR_ID, 0);
        Write(foot + Vector3i.Up, BlockSet.CLOSED_WOOD_DOOR_ID, 8);
        Write(torch, BlockSet.TORCH_ID, 5);
        // Somebody has put stone where the door's foot is and dug away what the torch stands on.
        // The foot is thus lost to the player, and the head and the torch must not stay without it
        // or the ground.
        Tell(At(foot, BlockSet.STONE_ID), At(ground, 0));
        ComeBack();
        if (breaksAgain)
        {
            Lose();
            // By now the room also knows the head that was sent after the first return, so it
            // comes back in its list and has to go once more.
            Tell(At(foot, BlockSet.STONE_ID), At(ground, 0), At(foot + Vector3i.Up, BlockSet.CLOSED_WOOD_DOOR_ID, 8));
            ComeBack();
        }
        for (int second = 0; second < 5; second++)
            Pass(1);
        Settle();
        Assert.Equal((BlockSet.STONE_ID, true, true),
            (Game.Map.GetBlockData(foot).Id, Game.Map.GetBlockData(foot + Vector3i.Up).IsAir, Game.Map.GetBlockData(torch).IsAir));
        // More than one edit may have gone out for a cell. What counts is that the last one leaves
        // air, or the room would keep a half or a torch that this map no longer has.
        Assert.All(
            SentSince(0).GroupBy(static edit => (edit.WorldX, edit.Y, edit.WorldZ)), static cell => Assert.Equal(0, cell.Last().BlockType));
    }

    /// <summary>
    /// Wool that was built before a door came in turns out to replace the door's head, and its foot
    /// must then go too.
    /// </summary>
    [Fact]
    public void An_edit_that_comes_late_leaves_no_half_of_the_door_that_it_replaces()
    {
        EnterRoom();
        Server.Answers[C_SET_BLOCK_TYPE_REQ] = Frame(S_PING_RESP);
        Vector3i foot = Game.FindGround(2, 2) + Vector3i.Up, head = foot + Vector3i.Up;
        Build(head, 1);
        Receive(Edit(foot, BlockSet.CLOSED_WOOD_DOOR_ID), Edit(head, BlockSet.CLOSED_WOOD_DOOR_ID, 8));
        // Before the echo the door stands whole in the map, as the room told it.
        Assert.Equal(BlockSet.CLOSED_WOOD_DOOR_ID, Game.Map.GetBlockData(head).Id);
        // The echo after the door says that the wool came last in the room, so it takes the head's
        // cell and leaves the foot alone.
        Receive(Echo(At(head, BlockSet.WOOL_ID, 1)));
        Pass(1);
        Pass(1);
        Settle();
        // The foot's removal has to be sent as well, since the room has no rule of its own that
        // would show up here.
        Assert.Equal([At(head, BlockSet.WOOL_ID, 1), At(foot, 0)], SentSince(0));
    }

    [Fact]
    public void An_edit_whose_echo_was_lost_leaves_no_half_of_the_door_that_it_replaced()
    {
        EnterRoom();
        Server.Answers[C_SET_BLOCK_TYPE_REQ] = Frame(S_PING_RESP);
        Vector3i foot = Game.FindGround(2, 2) + Vector3i.Up, head = foot + Vector3i.Up;
        Build(foot, 1);
        Pass(1.1);
        Lose();
        // The list contains the player's wool, so the edit did arrive and merely its echo was
        // lost. The room still has the head of the door whose foot the wool replaced.
        Tell(At(foot, BlockSet.WOOL_ID, 1), At(head, BlockSet.CLOSED_WOOD_DOOR_ID, 8));
        ComeBack();
        for (int second = 0; second < 3; second++)
        {
            // The room's answer to a move says that its list is complete.
            Game.Player.Look(Rotations.FromEuler(0f, second * 20f, 0f));
            CatchUp();
            Pass(1);
        }
        Assert.True(Game.Map.GetBlockData(head).IsAir);
    }

    /// <param name="order">The room's order of what both do to the foot and the head; the player's own is in capitals.</param>
    [Theory]
    [InlineData("FfhH")]
    [InlineData("fFHh")]
    public void No_half_is_left_of_a_door_that_one_opens_while_another_breaks_it(string order)
    {
        EnterRoom();
        Server.Answers[C_SET_BLOCK_TYPE_REQ] = Frame(S_PING_RESP);
        Vector3i foot = Game.FindGround(2, 2) + Vector3i.Up, head = foot + Vector3i.Up;
        Receive(Edit(foot, BlockSet.CLOSED_WOOD_DOOR_ID), Edit(head, BlockSet.CLOSED_WOOD_DOOR_ID, 8));
        // Opening the door sends two edits, the foot's first and the head's second, which are
        // echoed below in that order.
        Game.Map.GetBlock(foot)!.OnBlockActivated(Game.Map, foot, 0);
        Settle();
        BlockInfo[] opened = [.. SentSince(0)];
        // With "FfhH" the friend empties the foot after the player's edit, but the player's head
        // comes last, so the head remains. With "fFHh" it is the foot.
        foreach (char step in order)
            Receive(step switch
            {
                'F' => Echo(opened[0]),
                'H' => Echo(opened[1]),
                'f' => Edit(foot, 0),
                _ => Edit(head, 0),
            });
        // One cell is air and the other is not: exactly one half stands until the game tidies up.
        Assert.NotEqual(Game.Map.GetBlockData(foot).IsAir, Game.Map.GetBlockData(head).IsAir);
        Pass(1);
        Pass(1);
        Settle();
        Assert.True(Game.Map.GetBlockData(foot).IsAir && Game.Map.GetBlockData(head).IsAir);
        // Skips the two edits of the opening. The half is removed with a single request.
        Assert.Equal(0, SentSince(2).Single().BlockType);
    }

    /// <summary>
    /// Each of two players does something sensible, but together it leaves a torch in the air.
    /// Whoever sees that sends the removal, whether the torch is their own or not.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void No_torch_floats_where_one_digs_what_another_puts_it_on(bool isOwnTorch)
    {
        EnterRoom();
        Vector3i ground = Game.FindGround(2, 2), torch = ground + Vector3i.Up;
        if (isOwnTorch)
            Write(torch, BlockSet.TORCH_ID, 5);
        else
            Game.Game.DigBlock(Game.Map.GetBlock(ground), ground, light: 1f);
        Receive(isOwnTorch ? Edit(ground, 0) : Edit(torch, BlockSet.TORCH_ID, 5));
        // It is not removed at once, because the missing part could still be on its way, as in the
        // next test.
        Assert.False(Game.Map.GetBlockData(torch).IsAir);
        Pass(1);
        Pass(1);
        Settle();
        Assert.Equal((true, At(torch, 0)), (Game.Map.GetBlockData(torch).IsAir, SentSince(0).Last()));
    }

    /// <summary>
    /// The two halves of a door come as separate frames. The tidying that removes lone halves must
    /// give the second one time to arrive.
    /// </summary>
    [Fact]
    public void A_friends_door_that_comes_half_by_half_beside_a_new_block_stays()
    {
        EnterRoom();
        Vector3i foot = Game.FindGround(2, 2) + Vector3i.Up, head = foot + Vector3i.Up;
        // The player's own block next to the door gives the game a reason to look at this
        // neighbourhood.
        Build(foot + Vector3i.Right, 1);
        Settle();
        Game.Step(50);
        Receive(Edit(foot, BlockSet.CLOSED_WOOD_DOOR_ID));
        // For 20 steps the foot stands without a head. Removing it now would destroy a friend's
        // door.
        Game.Step(20);
        Receive(Edit(head, BlockSet.CLOSED_WOOD_DOOR_ID, 8));
        Pass(1);
        Pass(1);
        Settle();
        // The wool is the one edit that was sent, so no half was removed.
        Assert.Single(SentSince(0));
    }

    /// <param name="haveJustCome">The others come in at the same time, and are a little faster.</param>
    /// <param name="roof">What a small roof is made of on which all start; nothing for the ground.</param>
    /// <param name="step">What stands in its middle, under the first one's feet.</param>
    [Theory]
    [InlineData(false, 0, 0)]
    [InlineData(true, 0, 0)]
    [InlineData(true, BlockSet.SLAB_ID, 0)]
    [InlineData(true, BlockSet.STONE_ID, BlockSet.STONE_ID)]
    public void Who_arrives_where_somebody_stands_goes_to_the_nearest_free_place(bool haveJustCome, byte roof, byte step)
    {
        byte[] answer = Server.Answers[C_PLAYER_MOVE_REQ];
        // The answer is held back and given by hand with the others' arrival, so the choice of a
        // place happens while the test knows who stands where.
        Server.Answers.TryRemove(C_PLAYER_MOVE_REQ, out _);
        EnterRoom();
        if (roof != 0)
        {
            Vector3i middle = Game.Player.Position3i + Vector3i.Up * 4;
            // Nine blocks make a square of 3 by 3 around the middle: 0 gives the corner (-1, -1)
            // and 8 the corner (1, 1). There is little room on it to get out of the way.
            for (int i = 0; i < 9; i++)
                Game.Place(roof, middle + new Vector3i(i % 3 - 1, 0, i / 3 - 1));
            Game.Place(step, middle + Vector3i.Up);
            Game.Player.SetPosition(middle + Vector3i.Up * 2);
            Game.Step(60);
        }
        Vector3 start = Game.Player.Position;
        var friends = new List<PlayerInfo>();
        for (int id = 1; id <= 3; id++)
        {
            // Each friend appears exactly where the player stands now, so the player has to give
            // way three times, and not into the place of an earlier friend.
            Game.Player.GetCurrentPositionAndRotation(out Vector3 place, out _);
            friends.Add(new PlayerInfo { Id = id, Name = "Bo", Camera = new MultiplayerCamera(id, place, Vector3.UnitZ) });
            // The list names all the friends so far, whereas an arrival tells of the new one
            // alone.
            byte[] list = Frame(S_PLAYERS_INFO, body =>
            {
                foreach (PlayerInfo friend in friends)
                    ObjectCodec.Encode(body, friend);
            });
            Receive(haveJustCome ? Arrival(id, "Bo", place) : list, answer);
            Game.Step(60);
            // Far enough from everybody not to overlap, and still close by.
            Assert.All(MultiplayerGame.Instance!.Enemies.Values, enemy => Assert.InRange(Vector3.Distance(enemy.Feet, Game.Player.Position), 0.6f, 3f));
            // Measured from the first place, so that three evasions do not add up to a long way.
            Assert.InRange(Vector3.Distance(start, Game.Player.Position), 0.6f, 3.1f);
        }
    }

    /// <summary>
    /// If both games tried to get their place back, they would throw each other out without end, so
    /// this loss is not mended.
    /// </summary>
    [Fact]
    public void A_game_whose_place_another_one_takes_says_so_and_stays_out()
    {
        EnterRoom();
        Server.Send(Frame(S_POPUP_MESSAGE, static body => body.Write([(byte)PopupMessageType.PlaysElsewhere, .. new byte[12]])));
        Server.Drop();
        WaitFor("the reason", static () => IsLossTold);
        Assert.StartsWith(Language.Get("PopupMessageType.PLAYS_ELSEWHERE"), ToldLoss);
        // Longer than the 3.1 seconds after which a mended loss would be under repair.
        Pass(4);
        Assert.False(Client.IsConnected || Client.IsConnecting);
    }

    [Theory]
    [InlineData("idle")]
    [InlineData("login refused")]
    [InlineData("join refused")]
    [InlineData("server gone")]
    public void A_loss_that_cannot_be_mended_is_told_over_whatever_is_open(string why)
    {
        EnterRoom();
        // The chat is open when the line breaks, so the message has to come over it and end the
        // typing.
        Hud.OnChatBtnClick();
        if (why == "idle")
            StayIdle();
        else if (why == "login refused")
            Server.Answers[C_LOGIN_REQ] = Frame(S_LOGIN_RESP, static body => body.Write(new byte[11]), ERROR_LOGIN_IP_BLACKLISTED);
        else if (why == "join refused")
            Server.Answers[C_JOIN_ROOM_REQ] = Frame(S_JOIN_ROOM_RESP, error: ERROR_JOIN_ROOM_DOESNT_EXIST);
        else
            Server.Dispose();
        Lose();
        // An idle player's loss is final at once. In the other cases the game first has to try and
        // be refused or fail.
        Assert.Equal(why == "idle", IsLossTold);
        // Each round passes the pause before an attempt and then waits for its end, so that the
        // attempts do not run into one another.
        for (int attempt = 0; attempt < 4 && !Client.IsConnected; attempt++)
        {
            Pass(3.1);
            WaitFor("the attempt's end", static () => !Client.IsConnecting);
        }
        WaitFor("the message", static () => IsLossTold);
        Game.Step(70);
        Assert.False(Hud.ChatInputWindow.Enable || Game.Game.UserInput.Enabled || Client.IsConnected);
        Assert.StartsWith(why switch
        {
            "login refused" => "Your connection can be used again in",
            "join refused" => "This room no longer exists",
            _ => LangResources.Errors.ErrorConnectionLost,
        }, ToldLoss);

        Click("Common_NO");
        WaitFor("the menu", static () => TestGame.IsInMenu);
    }

    /// <summary>
    /// The notice replaces the pause menu and does not lie over it, so closing it leads straight
    /// back into the game.
    /// </summary>
    [Fact]
    public void A_notice_of_the_server_takes_the_place_of_the_pause_menu_and_gives_the_game_back()
    {
        EnterRoom();
        Game.Game.PauseMenu.Open();
        Receive(Frame(S_POPUP_MESSAGE, static body => body.Write([(byte)PopupMessageType.ReadOnly, .. new byte[12]])));
        Game.Step(70);
        Assert.Equal((LangResources.Messages.ReadOnly, false, false), (Message, GameMenuWnd.IsShowing, TestGame.IsPlaying));
        Press(Key.Escape);
        Assert.True(TestGame.IsPlaying);
    }

    /// <summary>
    /// The server refuses the changed profile, and the player must read why instead of believing
    /// that the others see the skin.
    /// </summary>
    [Fact]
    public void A_new_skin_that_the_others_will_not_see_is_no_success()
    {
        EnterRoom();
        Server.Answers[C_UPDATE_PROFILE_REQ] = Frame(S_UPDATE_PROFILE_RES, error: ERROR_LOGIN_BAD_WORD);
        OptionsStorage.Skin = 5;
        WaitFor("the reason", static () => Message == LangResources.Errors.ErrorLoginBadWord);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_parental_lock_takes_the_chat_out_of_the_game(bool isChatOn)
    {
        OptionsStorage.EnableChat = isChatOn;
        EnterRoom();
        // The server's own line comes last. Once it is on the screen, the player's line before it
        // has been dealt with, and its absence means something.
        Receive(Arrival(1, "Bo"), Chat("Bo> psst", from: 1), Chat("Bo", ChatMessageType.PlayerJoinedRoom));
        WaitFor("the server's own line", static () => Shows("Bo has joined"));
        Assert.Equal(isChatOn, Shows("Bo> psst"));
        // With the lock on, the key brings a hint in place of the chat window.
        Press(Key.T);
        Assert.Equal((isChatOn, !isChatOn), (Hud.ChatInputWindow.Enable, Shows(Language.Get("CHAT_ChatDisabled"))));
        Hud.ChatInputWindow.Close(WindowButtonType.CancelButton);

        Press(Key.Escape);
        Game.Step(20);
        Click("GameMenuWnd_PLAYERS_LIST");
        ClickText("Bo");
        // The list of players keeps the written lines too, so the lock has to hold there as well.
        Assert.Equal((isChatOn, !isChatOn), (Shows("psst"), Shows(Language.Get("CHAT_ChatDisabled"))));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(400)]
    public void Blocks_go_in_and_out_with_their_data(int count)
    {
        EnterRoom();
        Vector3i ground = Game.FindGround(2, 0), corner = ground + new Vector3i(8, 1, 0);
        // Rows of 20 with data from 1 to 15: number 17 lies at (17, 0, 0) with data 3, number 399
        // at (19, 0, 19) with data 10.
        BlockInfo[] blocks =
        [
            .. Enumerable.Range(0, count)
                .Select(i => At(corner + new Vector3i(i % 20, 0, i / 20), BlockSet.WOOL_ID, (byte)(1 + i % 15))),
        ];
        // A single block takes the event for one change, many take the paged list, and both must
        // keep the data.
        Receive(count == 1 ? Frame(S_SET_BLOCK_TYPE, body => ObjectCodec.Encode(body, blocks[0])) : Page(blocks));
        Assert.All(blocks, block =>
        {
            BlockData cell = Game.Map.GetBlockData(new Vector3i(block.WorldX, block.Y, block.WorldZ));
            Assert.Equal((block.BlockType, block.BlockData), (cell.Id, cell.Data));
        });

        Game.LookAt(ground);
        Game.Player.Inventory.CurrentItem = new ItemStack(BlockSet.TORCH_ID, 1);
        Game.Tap();
        Settle();
        BlockData torch = Game.Map.GetBlockData(ground + Vector3i.Up);
        BlockInfo edit = SentSince(0).Single();
        // The torch gets its data when it is placed. The room must be sent the same value, or
        // others would see it differently.
        Assert.NotEqual(0, torch.Data);
        Assert.Equal((BlockSet.TORCH_ID, torch.Data), (edit.BlockType, edit.BlockData));
    }

    [Fact]
    public void Who_stands_on_a_half_slab_rises_with_it_when_somebody_doubles_it()
    {
        EnterRoom();
        // Over a pit, and near the edge of the slab.
        Vector3i slab = Game.FindGround(0, 0);
        // Three blocks under the slab are taken away, so a player who is not lifted has nothing
        // close below to stand on.
        for (int depth = 1; depth < 4; depth++)
            Game.Map.RemoveBlock(slab + Vector3i.Down * depth);
        Receive(Edit(slab, BlockSet.SLAB_ID));
        // A map position is the middle of its block, which is the top of a half slab. The shift of
        // 0.4 sideways puts the player near the edge.
        Vector3 feet = Vector3i.Map2ScenePosition(slab) + new Vector3(0.4f, 0f, 0.4f);
        Game.Player.SetPosition(feet);
        Game.Step(30);
        Assert.Equal(feet, Game.Player.SafePosition);
        Receive(Edit(slab, BlockSet.DOUBLE_SLAB_ID));
        Game.Step(30);
        // The doubled slab reaches half a block higher, and the feet keep their place sideways.
        Assert.Equal(feet + new Vector3(0f, 0.5f, 0f), Game.Player.SafePosition);
    }

    /// <param name="rise">How far a newcomer is lifted, in whose start place it has been built.</param>
    [Theory]
    [InlineData(BlockSet.STONE_ID, 1f)]
    [InlineData(BlockSet.GLASS_ID, 1f)]
    [InlineData(BlockSet.FenceId, 1.5f)]
    [InlineData(BlockSet.TORCH_ID, 0f)]
    public void Nobody_is_built_in(byte id, float rise)
    {
        EnterRoom();
        // The first half of the test: a block is put where the player has just come in. Fences
        // lift by 1.5, full blocks by 1, and a torch does not lift at all.
        float height = Game.Player.NextPosition.Y;
        Receive(Page([At(Game.Player.Position3i, id)]));
        Assert.Equal(rise, Game.Player.NextPosition.Y - height, 0.1f);

        Vector3i ground = Game.FindGround(2, 0);
        Vector3 feet = Vector3i.Map2ScenePosition(ground) + Vector3.UnitY * 0.5f;
        // Arrivals count in other axes than the scene: X is negated, X and Z are shifted by half a
        // block, and the height is that of the eyes, 1.6 above the feet.
        Receive(Arrival(9, "Bo", new Vector3(0.5f - feet.X, feet.Y + 1.6f, feet.Z + 0.5f)));
        Game.LookAt(ground);
        Game.Player.Inventory.CurrentItem = new ItemStack(id, 1);
        Game.Tap();
        // Bo stands in the cell that is aimed at, so the torch alone can be placed there.
        Assert.Equal(rise == 0f, Game.Map.GetBlockData(ground + Vector3i.Up).Id == id);
    }

    [Fact]
    public void A_guest_of_a_read_only_room_changes_nothing_but_opens_doors()
    {
        // Must be set before the room is entered, since the join's answer carries the setting.
        Server.Answers[C_JOIN_ROOM_REQ] = Joined(isReadOnly: true);
        EnterRoom();
        Assert.True(Shows(LangResources.Messages.ReadOnly));
        // Lets the first notice disappear, so that a later one can be told from it.
        Game.Step(400);
        Vector3i ground = Game.FindGround(2, 0), door = Game.FindGround(0, 2) + Vector3i.Up;
        Game.Place(BlockSet.WoodenTrapDoorId, door);
        Game.LookAt(door);
        Game.Tap();
        // The changed data shows that the trapdoor has opened, and no notice may complain about
        // it.
        Assert.NotEqual(0, Game.Map.GetBlockData(door).Data);
        Assert.False(Shows(LangResources.Messages.ReadOnly));
        Game.LookAt(ground);
        Game.Player.Inventory.CurrentItem = new ItemStack(BlockSet.STONE_ID, 1);
        Game.Tap();
        Game.Step();
        Assert.True(Shows(LangResources.Messages.ReadOnly));
        int frames = 0;
        // Long enough to dig in an ordinary room. The ground must still be there afterwards.
        Game.Hold("a long press", () => ++frames > 300);
        Settle();
        Assert.Equal(ground, Game.FindGround(2, 0));
        // Not even the opened door is sent: it is a change in this map alone.
        Assert.Empty(Server.Heard(C_SET_BLOCK_TYPE_REQ));
    }

    /// <summary>
    /// Frames with places outside the map, unknown blocks, broken numbers and overlong names must
    /// leave the world, the avatars and the screen usable.
    /// </summary>
    [Fact]
    public void What_strangers_send_harms_nothing()
    {
        EnterRoom();
        Vector3i near = Game.FindGround(-8, -8) + Vector3i.Up;
        // Kept for comparison, because a refused block must not leave a trace in the height map
        // either.
        int height = LightComputer.GetHeightFromHeightMap(near);
        // The first id for which there is no block, looked up so that the test stays right when
        // blocks are added.
        byte unknown = (byte)Enumerable.Range(1, 254).First(static id => BlockSet.Instance[(byte)id] == null);
        Receive(
            Edit(near with { Y = 200 }, BlockSet.STONE_ID), Edit(near with { Y = -1 }, BlockSet.STONE_ID), Edit(near with { Y = 0 }, 0),
            Edit(near with { X = -40 }, BlockSet.STONE_ID), Edit(near, 255), Edit(near, unknown),
            Arrival(1, "[000000]Ghost", new Vector3(float.NaN), skin: -1),
            Arrival(2, new string('W', 3000), new Vector3(1e38f), skin: 0x7FFF),
            Frame(S_PLAYER_MOVE, static body => ObjectCodec.Encode(body, new MultiplayerCamera(1, Vector3.One, new Vector3(float.NaN)))),
            Frame(S_PLAYER_MOVE,
                static body => ObjectCodec.Encode(body, new MultiplayerCamera(1, new Vector3(float.PositiveInfinity), default))),
            Chat("[000000]Ghost> [FF0000]boo"));
        Game.Step(5);
        Assert.Equal((height, true), (LightComputer.GetHeightFromHeightMap(near), Game.Map.GetBlockData(near).IsAir));
        Assert.True(Game.Map.GetBlockData(near with { Y = 0 }).IsUndestroyable);
        Assert.All(MultiplayerGame.Instance!.Enemies.Values, static enemy =>
            Assert.True(float.IsFinite(enemy.Body.Figure.SceneObject.LocalToWorld.GetDeterminant() + enemy.SceneObject.Position.Length())));
        // Square brackets in a name become round ones, so a name cannot colour the text, while the
        // colour of the message itself stays.
        WaitFor("the line", static () => Shows("(000000)Ghost> [FF0000]boo"));

        // Every block with every data byte, near enough to be meshed.
        Vector3i corner = Game.Player.Position3i + new Vector3i(-24, 3, -24);
        // The low byte of the number is the block and the high one its data, which gives 65,536
        // cells in layers of 48 by 48. The last one, 65,535, lies in layer 28, so the heap is 29
        // layers high.
        Receive(Page(Enumerable.Range(0, 1 << 16).Select(i =>
            BlockInfo.At(corner.X + i % 48, corner.Y + i / (48 * 48), corner.Z + i / 48 % 48, (byte)i, (byte)(i >> 8)))));
        Game.Step(2);
        WaitFor("the meshes", static () => ThreadProcessor.Instance is { IsIdle: true });
    }

    /// <summary>
    /// A stored world may hold far more than its size suggests. Such a chunk is cut down or left
    /// out, and the player comes in all the same.
    /// </summary>
    [Fact]
    public void A_world_that_is_packed_with_sheep_or_ballast_holds_nobody_up()
    {
        LoggedErrors.Expect("unpacks to more than");
        Vector2i pen = new(3, 3), ballast = Vector2i.Zero;
        Vector3 spot = Vector3i.Map2ScenePosition(Chunk.ToWorldPosition(pen, 8, 70, 8));
        // The same sheep is stored 500 times at one spot inside the pen's chunk.
        NbtCompound sheep =
        [
            new NbtString("id", "Sheep"),
            new NbtList("Pos", new NbtDouble("", spot.X), new NbtDouble("", spot.Y), new NbtDouble("", spot.Z)),
            new NbtList("Rotation", new NbtFloat("", 0f), new NbtFloat("", 0f)),
        ];
        EnterRoom(world =>
        {
            AddTag(world, pen, new NbtList("Entities", [.. Enumerable.Repeat(sheep, 500)]));
            // A megabyte of equal bytes packs into very little, so it is noticed on unpacking and
            // not by the size of the file.
            AddTag(world, ballast, new NbtByteArray("Ballast", new byte[1 << 20]));
        });
        Assert.InRange(Scenes.FindAll<Sheep>().Count, 1, 50);
        // The ballast's chunk is replaced by a stub, and the player is told that the room is
        // damaged.
        Assert.Equal((true, Language.Get("Game_ROOM_DAMAGED")), (Game.Map.GetChunk(ballast).IsStub, Message));

        static void AddTag(string world, Vector2i chunk, NbtTag tag)
        {
            var files = new NbtFileProcessor();
            string path = Path.Combine(world, WorldArchive.Region);
            RegionFile region = RegionFile.Load(path)!;
            NbtFile record = files.LoadFile(region, chunk)!;
            record.Query<NbtCompound>("//Level").Set(tag);
            files.SaveFile(region, chunk, record);
            // The region is changed in memory and then written back whole. The second call loads
            // the file again and would lose the first one's tag without this.
            File.WriteAllBytes(path, region.Contents);
        }
    }

    /// <summary>
    /// Events are taken off the line as fast as the game can use them, so a flood neither fills the
    /// memory nor locks the player in.
    /// </summary>
    [Fact]
    public async Task A_flood_of_players_and_lines_is_taken_in_portions_and_can_be_left()
    {
        EnterRoom();
        byte[][] flood = [.. Enumerable.Range(100, 10_000).SelectMany(static id => (byte[][])[Arrival(id, $"p{id}"), Chat($"p{id}> hi")]),
            Chat("end> ")];
        // Sending from another thread lets the game work on the flood while it is still arriving.
        Task sending = Task.Run(() => Server.Send(flood));
        int mostWaiting = 0;
        WaitFor("the flood's end", () =>
        {
            mostWaiting = Math.Max(mostWaiting, One<NetworkWorker>.Instance!.ReadEventsCount);
            return Shows("end> ");
        });
        // The flood has 20,001 frames, two for each player and the last line, so at most 5,000 may
        // wait at once. At least one must have been seen waiting, or the measure would mean
        // nothing.
        Assert.InRange(mostWaiting, 1, flood.Length / 4);
        Assert.Equal(Multiplayer.MostEnemies, MultiplayerGame.Instance!.Enemies.Count);
        Game.Game.QuitToTitle();
        Game.Step(5);
        Click("Game_DISLIKE", "Common_NO");
        WaitFor("the menu", static () => TestGame.IsInMenu);
        // Brings an error of the sending thread into the test and does not leave it running.
        await sending;
    }

    /// <summary>
    /// The paged list is worked off by another way than single changes, so the same hall is built
    /// by both and compared.
    /// </summary>
    [Fact]
    public void Many_changes_at_once_are_lit_like_single_ones_and_bury_nobody()
    {
        EnterRoom();
        // The two places are at the same height and 70 blocks apart, so that the light of one does
        // not reach the other.
        Vector3i single = Game.FindGround(0, 0) with { X = 20, Z = 20 }, batch = single with { X = 90 }, feet = Game.Player.Position3i;
        // A roof with a torch under it, over a pit.
        (Vector3i Offset, byte Id)[] hall =
        [
            .. Enumerable.Range(0, 400).Select(static i => (new Vector3i(i % 20, 4, i / 20), BlockSet.STONE_ID)),
            .. Enumerable.Range(0, 9).Select(static i => (new Vector3i(i % 3 - 1, 0, i / 3), (byte)0)),
            (new Vector3i(9, 1, 9), BlockSet.TORCH_ID),
        ];
        Receive([.. hall.Select(block => Edit(single + block.Offset, block.Id))]);
        WaitFor("the light", static () => ThreadProcessor.Instance is { IsIdle: true });
        List<(byte, int, int)> expected = Describe(single);

        // The batch also puts a stone at the player's feet, which has to lift the player by one
        // block.
        Receive(Page([.. hall.Select(block => At(batch + block.Offset, block.Id)), At(feet, BlockSet.STONE_ID)]));
        Assert.Equal(expected, Describe(batch));
        Assert.Equal(feet + Vector3i.Up, Game.Player.Position3i);

        // Reads 24 by 24 cells in five layers, with a border of two around the roof, where light
        // comes in from the side. Numbers run along X, then Z, then up: 0 is (-2, 0, -2) and 2,879
        // is (21, 4, 21). Sunlit cells count as 15, block light of 0 as 1, and the light in opaque
        // blocks is left out, since these differences do not matter.
        List<(byte, int, int)> Describe(Vector3i corner) =>
        [
            .. from i in Enumerable.Range(0, 24 * 24 * 5)
               let position = corner + new Vector3i(i % 24 - 2, i / (24 * 24), i / 24 % 24 - 2)
               let cell = Game.Map.GetBlockData(position)
               select cell.IsTransparent
                   ? (cell.Id, LightComputer.IsSunLight(position) ? 15 : cell.SkyLight, Math.Max(1, cell.BlockLight))
                   : (cell.Id, 0, 0),
        ];
    }

    [Fact]
    public void A_line_is_sent_in_its_colour_and_its_writer_can_be_reported()
    {
        EnterRoom();
        foreach (string letter in (string[])["t", "h", "e"])
        {
            // The letter of the key that opens the window is not written.
            Key key = Enum.Parse<Key>(letter, ignoreCase: true);
            Input.Press(key);
            Input.Type(letter);
            Game.Step();
            Input.Release(key);
        }
        // Whoever was building clicks once more.
        ClickAt(Screen.Size / 2f);
        Assert.Equal(("he", 160), (Field!.Value, Field.CharacterLimit));
        Receive(Chat("bob> hm?"));
        WaitFor("what is said meanwhile", static () => Shows("bob> hm?"));
        Hud.ChatInputWindow.SetColor(new Color(1f, 0.5f, 0f));
        Answer("hello");
        Receive([Arrival(1, "bob"), Arrival(2, "Alice"), Arrival(3, ""), .. Enumerable.Range(0, 11).Select(static i => Chat($"bob> {i}", from: 1))]);
        // The chosen colour goes in front of the text as hexadecimal: 0.5 of 255 is 127.5 and
        // becomes 7F.
        Assert.Equal("[FF7F00]hello"u8.ToArray(), Server.Heard(C_CHAT_MSG).Single().Data);
        // Eleven lines were written, from 0 to 10, and the last ten are kept.
        Assert.Equal(Enumerable.Range(1, 10).Select(static i => $"{i}"), ChatHistory.Get(1));

        Press(Key.Escape);
        Game.Step(20);
        // The room goes on without the player, so the menu must not stop the time.
        Assert.False(TimeController.Instance!.Paused);
        Click("GameMenuWnd_PLAYERS_LIST");
        Assert.True(Shows("Players (3)"));
        // The rows are in the order of the names and not of the ids, and the player without a name
        // gets none.
        Assert.Equal(["Alice", "bob"], Hud.PlayersListWnd.SceneObject.GetAllInChildren<ListImageItem>().Select(static row => row.Text));
        // A report needs a player first and a text second. Each missing part brings its own
        // message, and nothing is sent until both are there.
        Click("HUD_REPORT_ABUSE", "ReportAbuseWnd_SEND");
        Assert.Equal(LangResources.Messages.ChoosePlayer, Message);
        // Two steps down lead to bob, the second row, whose id is 1.
        Press(Key.Escape, Key.Down, Key.Down, Key.Enter);
        Click("ReportAbuseWnd_SEND");
        Assert.Equal(LangResources.Messages.EnterReportDescr, Message);
        Press(Key.Escape);
        Hud.ReportAbuseWnd.Input.Value = " rude";
        Click("ReportAbuseWnd_SEND");
        Settle();
        // The single report holds the text as it was typed, with the space in front.
        Assert.Equal(EventFactory.ReportAbuse(PlayerId, 1, " rude").Data, Server.Heard(C_REPORT_ABUSE_REQ).Single().Data);
        Assert.True(TestGame.IsPlaying);
    }

    /// <summary>
    /// The rows stand for ids and not names, so two players called Max keep their lines apart while
    /// the list is open.
    /// </summary>
    [Fact]
    public void The_open_list_of_players_knows_who_comes_and_goes_and_which_of_two_namesakes_wrote_what()
    {
        EnterRoom();
        Hud.OnPlayerListBtnClick();
        Assert.True(Shows(Language.Get("PlayersListWnd_ALONE")));
        Receive(Arrival(1, "Max"), Arrival(2, "Max"), Chat("Max", ChatMessageType.PlayerJoinedRoom), Chat("Max> rude", from: 2));
        Game.Step(5);
        // The first Max has written nothing, the line belongs to the one with id 2.
        Assert.Equal(["Max hasn't written anything yet.", "rude"], Rows().Select(Read));

        Receive(Frame(S_PLAYER_DISCONNECTED, static body => body.Write(1)), Chat("Max", ChatMessageType.PlayerLeftRoom));
        Game.Step(5);
        // The right one of the two is gone, and what was being read is still shown.
        Assert.Equal((1, "rude"), (Rows().Count, Hud.PlayersListWnd.Picker.Messages.Text));

        // Whoever writes a report goes on reading what it is about.
        Click("HUD_REPORT_ABUSE");
        Rows().Single().ButtonOnClick();
        Receive(Frame(S_PLAYER_DISCONNECTED, static body => body.Write(2)), Chat("Max", ChatMessageType.PlayerLeftRoom));
        // The reported player has left too, but the lines must stay readable while the report is
        // written.
        Assert.True(Shows("rude"));

        // Asks the scene anew each time and counts live rows alone, since the list changes while
        // it is open.
        List<ListImageItem> Rows() => [.. Scenes.FindAll<ListImageItem>().Where(static row => row.IsLive)];

        string Read(ListImageItem row)
        {
            // The messages shown are those of the chosen row, so it has to be clicked before
            // reading.
            row.ButtonOnClick();
            return Hud.PlayersListWnd.Picker.Messages.Text;
        }
    }

    /// <summary>
    /// Keeping a room's world must propose a free name, refuse bad ones, replace a world only after
    /// a question, and survive a disk that fails in the middle.
    /// </summary>
    [Fact]
    public void The_world_of_a_room_is_kept_under_an_honest_name_and_costs_no_other_world()
    {
        EnterRoom();
        string home = MakeWorld("Home", GameType.Creative);
        string mine = MakeWorld("Saved/Creative/Mine", GameType.Creative);
        // These marker files later tell whether a world was replaced or left alone.
        foreach (string world in (string[])[home, mine])
            File.WriteAllText(Path.Combine(world, "region", "old"), "");
        foreach (string copy in (string[])["Saved/Creative/Keep", "Keep 2/Keep 2", "Saved/Creative/A castle of ours"])
            MakeWorld(copy, GameType.Creative);
        Vector3i cell = Game.FindGround(2, 0);
        // The dug cell marks the room's world, so that it can be recognised after it was kept.
        Receive(Edit(cell, 0));
        Game.Game.QuitToTitle();
        Game.Step(5);
        Click("Game_LIKE");
        WaitFor("the like", () => Server.Heard(C_LIKE_WORLD_REQ).Count == 1 && !Client.IsConnected);
        // "Keep" and "Keep 2" are taken, so 3 is next, also when dots follow the name. The long
        // name has 16 characters and is cut so that it has 16 again with its number.
        Assert.Equal(("Keep 3", "Keep 3", "A castle of ou 2"),
            (Hud.InputWnd.Input.Value, WorldNames.FindFree("Keep ..."), WorldNames.FindFree("A castle of ours")));
        foreach (string name in (string[])["", "..", "a:b", "Café", "Mine"])
        {
            Keep(name);
            // The window for the name must not pass as an answer, so it is excluded: another
            // window has to have come over it.
            Assert.True(WindowStack.Top is MessageWnd or DialogWnd and not InputWnd);
            Press(Key.Escape);
        }
        // Differs from "Home" in its case alone and must count as the same world, which is then
        // replaced after the question.
        Keep("home");
        // The disk fails as soon as the room's folder is in its new place.
        string room = Globals.SavedGame!.Path.FullName;
        // The disk works again before the second try, which has to go on from a room that has
        // already been moved.
        using (new FailingDisk(() => !Directory.Exists(room)))
        {
            Click("Common_OK");
            WaitFor("the failure", static () => Shows(Language.Get("Game_SAVE_FAILED")));
        }
        Game.Step(70);
        Click("Game_SAVE_AGAIN");
        WaitFor("the menu", static () => TestGame.IsInMenu);
        // Both worlds are found once and in their old places, so no second folder has come into
        // being beside them.
        Assert.Equal([home, mine], new[] { "home", "mine" }.SelectMany(SavedGame.FindAll).Select(static world => world.Path.FullName));
        // Mine still has its marker, while that of Home went with the world that was replaced.
        Assert.True(File.Exists(Path.Combine(mine, "region", "old")) && !File.Exists(Path.Combine(home, "region", "old")));

        Globals.SavedGame = new SavedGame(home, "Home");
        Scenes.Load(GameScene.Name);
        Game.WaitFor("the kept world", static () => TestGame.IsPlaying);
        // The hole that was dug in the room shows that its world now stands under the old name.
        Assert.True(Game.Map.GetBlockData(cell).IsEmpty);

        void Keep(string name)
        {
            Hud.InputWnd.Input.Value = name;
            Click("Common_YES");
        }
    }

    [Theory]
    [InlineData(1f, 4.65f)]
    [InlineData(5f, 10f)]
    [InlineData(15f, 0f)]
    public void An_avatar_jumps_to_its_first_place_then_glides_unless_it_is_too_fast(float step, float speed)
    {
        var start = new Vector3(-10f, 65.6f, 3f);
        var enemy = Enemy.Template.Clone<Enemy>();
        enemy.Info = new PlayerInfo { Camera = new MultiplayerCamera(1, start, Vector3.UnitZ) };
        // The first place is taken at once, without a glide from wherever the template stood.
        Assert.Equal((start, 0.1f), (enemy.SceneObject.Position, enemy.MoveTime));

        // The speed is the distance over this time: 5 in 0.5 seconds gives 10. A distance of 1
        // would give 2, but 4.65 is expected as the least. 15 would give 30, which is too fast, so
        // the avatar jumps and the speed is 0.
        enemy.MoveTime = 0.5f;
        enemy.Info.Camera = new MultiplayerCamera(1, start + Vector3.UnitX * step, Angles.GetAt(1.57f));
        enemy.Move(withTween: true);
        Assert.Equal(speed, enemy.GlideSpeed);
        Game.Step(6);
        // Six steps are a tenth of a second, so a gliding avatar has covered a tenth of its speed.
        // One that jumped is already there.
        Assert.Equal(speed == 0f ? step : speed / 10f, enemy.SceneObject.Position.X - start.X, 0.01f);
        Assert.Equal(speed > 0f, enemy.Body.Figure.Clips.IsPlaying(PlayerFigure.Walk));
        Game.Step(90);
        Assert.True(enemy.Body.Figure.Clips.IsPlaying(PlayerFigure.Idle));
        SceneObject figure = enemy.Body.Figure.SceneObject;
        // The figure stands at its feet, 1.6 below the given place, which is that of the eyes:
        // 65.6 becomes 64.
        Assert.Equal(0f, Vector3.Distance(figure.Position, new Vector3(step - 10f, 64f, 3f)), 0.01f);
        // 1.57 is about a quarter turn, so the figure looks along X.
        Assert.Equal(1f, figure.Forward.X, 0.01f);
    }

    private static BlockInfo At(Vector3i cell, byte id, byte data = 0) => BlockInfo.At(cell.X, cell.Y, cell.Z, id, data);

    /// <summary>
    /// A change that the room tells as somebody else's. For the player's own edits the tests use
    /// Echo, which the game matches to what it has sent.
    /// </summary>
    private static byte[] Edit(Vector3i cell, byte id, byte data = 0) =>
        Frame(S_SET_BLOCK_TYPE, body => ObjectCodec.Encode(body, At(cell, id, data)));

    private void Build(Vector3i cell, byte colour) => Write(cell, BlockSet.WOOL_ID, colour);

    /// <summary>
    /// Takes the way of the player's own edits, so the change is also sent to the room, or kept for
    /// it while there is no line.
    /// </summary>
    private void Write(Vector3i cell, byte id, byte data) => BlockPlacement.Write(Game.Map, cell, new BlockData(id, data, 1, 1));

    /// <summary>What the room has changed when the game comes back.</summary>
    private void Tell(params BlockInfo[] blocks) =>
        Server.Answers[C_PLAYER_GRAPHICS_INITED_REQ] = [.. Frame(S_PLAYER_GRAPHICS_INITED_RESP), .. Page(blocks)];

    /// <summary>
    /// The server's record runs from the start of the test and is not emptied, so count is the
    /// number of older requests to skip.
    /// </summary>
    private IEnumerable<BlockInfo> SentSince(int count) => Server.Heard(C_SET_BLOCK_TYPE_REQ).Skip(count).Select(ReadEdit);

    /// <summary>
    /// By default a little more than three seconds pass, enough for the next attempt. A test that
    /// has already let time pass gives the rest.
    /// </summary>
    private void ComeBack(double after = 3.1)
    {
        Pass(after);
        WaitFor("the way back", static () => Client.IsInRoom);
        CatchUp();
    }

    private static void StayIdle()
    {
        // Single seconds, because a long frame does not count as idleness, and ten more than the
        // limit.
        for (int second = 0; second < NetworkWorker.MaxIdleTime + 10; second++)
            Pass(1);
    }

    private void LoseAndComeBack(int times)
    {
        for (int loss = 0; loss < times; loss++)
        {
            Lose();
            ComeBack();
        }
    }

    private void Lose()
    {
        Server.Drop();
        // The game notices the cut a little later than the server makes it. Waiting here makes
        // sure that the next edits are really made without a line.
        WaitFor("the loss", static () => !Client.IsConnected);
    }
}
