/*
 * Ann's window runs in the test itself and Bo's in an OtherPlayer that follows PlayAsGuest; the
 * two keep in step by words such as "open", "here" and "read". Ann uploads a world, both meet and
 * build in it, the server is stopped and started again, and at the end a hash of the cells shows
 * whether both hold the same world. Each wait for a word guards the step after it, so a word
 * changed on one side must be changed on the other.
 */
using Server.Tests;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.Online;
using Tessaly.World;
using static Tessaly.Tests.OnScreen;

namespace Tessaly.Tests.Window;

/// <summary>Two people at two windows, and the server as its operator runs it.</summary>
public sealed class TogetherPlayTests : PlayedTest
{
    private ServerProcess? _server;

    /// <summary>
    /// Null without a game or before anyone else is there. A third player would make
    /// SingleOrDefault throw.
    /// </summary>
    private static Enemy? Other => MultiplayerGame.Instance?.Enemies.Values.SingleOrDefault();

    /// <summary>
    /// The server keeps its data inside Folder, so it has to stop before the base class deletes
    /// that.
    /// </summary>
    public override void Dispose()
    {
        _server?.Dispose();
        base.Dispose();
    }

    [ScreenFact(Xdotool.Path, OtherPlayer.Xvfb)]
    public void Two_players_build_one_world_through_a_restart_of_the_server()
    {
        // Port 0 leaves the choice to the system. The ports really taken are read back and given
        // to both games as settings.
        StartServer(0, 0);
        (int port, int webPort) = (_server!.Port, _server.WebPort);
        string settings = $"GameServerPort = {port}\nWorldWebPort = {webPort}\n";
        // Bo starts early but waits for "open", since his search would find no room before Ann has
        // made it.
        using var bo = new OtherPlayer(PlayAsGuest, Path.Combine(Folder, "bo"), settings, "--server", "127.0.0.1");
        using var game = new PlayedGame(Path.Combine(Folder, "ann"), settings);
        Introduce(game, "Ann");
        game.Enter("Front_CREATIVE", "Home", isFlat: true);
        game.SaveAndLeave();
        game.Click("MainMenu_MULTIPLAYER");
        game.Click("EulaWnd_ACCEPT");
        game.Click("MultiPlayerWnd_UPLOAD");
        game.Type("Castle");
        game.Click("CreateRoomWnd_ENTER_ROOM_PASS");
        game.Type("sesame");
        game.Click("CreateRoomWnd_START");
        game.WaitFor("the room", static () => TestGame.IsPlaying);
        Build(game, 2, 2);
        bo.Tell("open");

        Meet(game, "Bo", Key.A, bo.Tell, bo.HasSaid);
        game.Press(Key.T, "t");
        game.Type("hello Bo");
        game.Press(Key.Enter, "Return");
        game.WaitFor("the own line", static () => Shows("Ann> [FFFFFF]hello Bo"));
        game.WaitFor("Bo to read it", () => bo.HasSaid("read"));

        // One block just before the end, which the server may not have stored, and one that it never hears of.
        Build(game, -2, 2);
        _server.Dispose();
        game.WaitFor("the loss", static () => !Multiplayer.Instance.IsConnected);
        // The same ports again, because both games were told them at their start and look for the
        // server there.
        StartServer(port, webPort);
        Build(game, -3, 0);
        // "bye" may go out when both are back: it is Bo's sign to leave, and he would miss it if
        // he were still away.
        game.WaitFor("both to be back", static () => Multiplayer.Instance.IsInRoom && Other != null);
        game.Press(Key.T, "t");
        game.Type("bye");
        game.Press(Key.Enter, "Return");

        game.WaitFor("Bo to leave", () => bo.HasSaid("left") && Other == null);
        // Hashed after Bo has gone, when neither side builds any more. It covers the block set
        // during the outage too.
        string cells = HashCells();
        game.WaitFor("Bo's copy of the world", () => bo.HasSaid(cells));
        game.Close();
    }

    private static void PlayAsGuest(PlayedGame game, Talk talk)
    {
        Introduce(game, "Bo");
        game.WaitFor("Ann's room", () => talk.HasHeard("open"));
        game.Click("MainMenu_MULTIPLAYER");
        game.Click("EulaWnd_ACCEPT");
        game.Click("MultiPlayerWnd_SEARCH");
        game.Type("cast");
        game.Press(Key.Enter, "Return");
        game.ClickText("Castle");
        game.Type("sesame");
        game.Press(Key.Enter, "Return");
        game.WaitFor("the room", static () => TestGame.IsPlaying);

        Meet(game, "Ann", Key.D, talk.Say, talk.HasHeard);
        game.WaitFor("Ann's line", static () => Shows("Ann> [FFFFFF]hello Bo"));
        talk.Say("read");
        game.WaitFor("Ann's last word", static () => Shows("Ann> [FFFFFF]bye"));
        game.Press(Key.Escape, "Escape");
        game.Click("GameMenuWnd_QUIT_TITLE");
        game.Click("Game_LIKE");
        game.Click("Common_YES");
        talk.Say("left");
        game.WaitFor("the menu", static () => TestGame.IsInMenu);
        // Bo opens his own copy of the room's world from the menu, so his hash tells what was kept
        // on his side.
        game.Continue("Castle");
        talk.Say(HashCells());
    }

    private static void Introduce(PlayedGame game, string name)
    {
        game.ClickObject("Name");
        game.Type(name);
        foreach (string button in (string[])["Front_NEXT", "Front_NEXT", "Front_DONE", "Front_UNDERSTOOD"])
            game.Click(button);
    }

    /// <summary>Each steps aside and builds a block, and sees the other do the same.</summary>
    private static void Meet(PlayedGame game, string name, Key key, Action<string> say, Func<string, bool> hasHeard)
    {
        game.WaitFor(name, () => Other?.NickName.Text == name);
        (Vector3 own, Vector3 others) = (PlayedGame.Player.Position, Other!.SceneObject.Position);
        // Counting starts before "here" is said, and the other builds after hearing it, so no
        // block is missed.
        int blocks = 0;
        PlayedGame.Map.BlockAdded += (_, _) => blocks++;
        say("here");
        game.WaitFor($"{name} to look", () => hasHeard("here"));
        // Both look along z, so Ann's A and Bo's D take them to opposite sides.
        game.LookAt(own + new Vector3(0f, 1f, 20f));
        game.Hold(key, $"{key}".ToLowerInvariant(), "some steps", () => Vector3.Distance(own, PlayedGame.Player.Position) > 3f);
        Build(game, 0, 3);
        // Two blocks are the own one and the other's. Each walks more than 3 units, but 2.5 seen
        // from here is enough, as the last bit of the way may not have arrived.
        game.WaitFor($"{name} to walk and build", () => blocks == 2 && Vector3.Distance(others, Other!.SceneObject.Position) > 2.5f);
    }

    /// <summary>
    /// The offsets count from the player's cell, and -1 is the layer underfoot, so the player must
    /// stand on level ground.
    /// </summary>
    private static void Build(PlayedGame game, int x, int z)
    {
        game.LookAt(Vector3i.Map2ScenePosition(PlayedGame.Player.Position3i + new Vector3i(x, -1, z)) + new Vector3(0f, 0.5f, 0f));
        game.Build();
    }

    /// <summary>
    /// Folds the cells in map order into one number, so two maps agree when the same cells come in
    /// the same order. Id is shifted above Data: id 2 with data 1 counts as 2 * 256 + 1 = 513. The
    /// product is meant to wrap at 64 bits.
    /// </summary>
    private static string HashCells()
    {
        ulong hash = 0;
        foreach (Chunk? chunk in PlayedGame.Map)
            foreach (BlockData cell in chunk!.Blocks)
                hash = (hash + ((ulong)cell.Id << 8 | cell.Data)) * 1099511628211;
        return $"{hash}";
    }

    /// <summary>
    /// The start runs on the pool while this thread waits, so the test needs no await and stays on
    /// the thread that owns its window. A failed start comes out wrapped in an AggregateException.
    /// </summary>
    private void StartServer(int port, int webPort) =>
        _server = Task.Run(() => ServerProcess.Start(Path.Combine(Folder, "server"), port, webPort)).Result;
}
