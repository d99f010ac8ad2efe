/*
 * Plays whole sessions with real mouse and keyboard events and checks what a second start finds on
 * disk. The two world tests open one PlayedGame, save and close it, and open another on the same
 * Folder, so what they compare lives in locals declared outside the using blocks. The other two
 * check that neighbouring players keep apart, and that losing the display ends the program in
 * order.
 */
using System.Diagnostics;
using Tessaly.Blocks;
using Tessaly.Foundation;
using static Tessaly.Tests.OnScreen;

namespace Tessaly.Tests.Window;

/// <summary>What a player does on the first two days, from the start of the program to its end.</summary>
public sealed class PlayTests : PlayedTest
{
    [ScreenFact(Xdotool.Path)]
    public void A_new_player_builds_in_a_flat_world_and_finds_it_again()
    {
        var cells = new Dictionary<Vector3i, byte>();
        Vector3 position;
        Vector3 view;
        using (var game = new PlayedGame(Folder))
        {
            game.ClickObject("Name");
            game.Type("Mira");
            game.Click("Front_NEXT");
            game.Click("Front_NEXT");
            game.Click("Front_DONE");
            game.Click("Front_UNDERSTOOD");
            game.Enter("Front_CREATIVE", "Home", isFlat: true);

            Vector3i ground = GetGround();
            for (int i = 0; i < 5; i++)
            {
                game.Press(Key.Digit1 + i, $"{i + 1}");
                // The targets lie in a row three cells ahead, at x from -2 to 2. Aiming at the top
                // of a ground block puts the new one on it.
                game.LookAt(GetTop(ground + new Vector3i(i - 2, 0, 3)));
                (Vector3i cell, byte id) = game.Build();
                // Add throws on a repeated cell, so the five blocks must also stand in five
                // different places.
                cells.Add(cell, id);
            }
            Assert.Equal(5, cells.Values.Distinct().Count());
            Assert.True(Screen.StaysAwake);
            // One above the ground at x 0 is the third block built. The lookup by the dug cell
            // below fails if another cell was hit.
            game.LookAt(GetTop(ground + new Vector3i(0, 1, 3)));
            (Vector3i dug, byte dugId) = game.Dig(withOneClick: true);
            Assert.Equal(cells[dug], dugId);
            // Id 0 is what the map must return for this cell after the restart.
            cells[dug] = 0;

            position = PlayedGame.Player.Position;
            view = PlayedGame.Player.Camera!.SceneObject.Forward;
            game.SaveAndLeave();
            Assert.False(Screen.StaysAwake);
            game.Close();
        }
        using (var game = new PlayedGame(Folder))
        {
            game.Continue("Home");
            foreach ((Vector3i cell, byte id) in cells)
                Assert.Equal(id, PlayedGame.Map.GetBlockData(cell).Id);
            Assert.True(Vector3.Distance(position, PlayedGame.Player.Position) < 0.1f, "the player stands elsewhere");
            Assert.True(Vector3.Distance(view, PlayedGame.Player.Camera!.SceneObject.Forward) < 0.01f, "the player looks elsewhere");
            game.Close();
        }
    }

    [ScreenFact(Xdotool.Path)]
    public void A_survivor_digs_dirt_picks_it_up_places_it_and_finds_it_again()
    {
        SkipProfile();
        Vector3i placed;
        using (var game = new PlayedGame(Folder))
        {
            game.Enter("Front_SURVIVAL", "Wild", isFlat: true);
            Vector3i ground = GetGround();
            // The jump is proved by a change from grounded to not and back, so the player has to
            // have landed from the entry first.
            game.WaitFor("the ground", static () => PlayedGame.Player.IsGrounded);
            game.Press(Key.Space, "space");
            game.WaitFor("the jump", static () => !PlayedGame.Player.IsGrounded);
            game.WaitFor("the landing", static () => PlayedGame.Player.IsGrounded);
            // An inch of the desk.
            Assert.InRange(game.Turn(counts: 800), 60f, 180f);
            game.LookAt(GetTop(ground + new Vector3i(0, 0, 1)));
            game.Dig();
            ItemStack?[] hotBar = PlayedGame.Player.Inventory.HotBar;
            // The view still points at the hole one cell ahead, so walking forward leads to the
            // dropped dirt. Slot 0 is the one that key 1 selects below.
            game.Hold(Key.W, "w", "the dirt in the hand", () => hotBar[0]?.ItemId == BlockSet.DIRT_ID);

            game.Press(Key.Digit1, "1");
            game.LookAt(GetTop(ground + new Vector3i(0, 0, 4)));
            (placed, byte id) = game.Build();
            Assert.Equal(BlockSet.DIRT_ID, id);
            game.SaveAndLeave();
            game.Close();
        }
        using (var game = new PlayedGame(Folder))
        {
            game.Continue("Wild");
            Assert.Equal(BlockSet.DIRT_ID, PlayedGame.Map.GetBlockData(placed).Id);
            // The one piece of dirt was placed, so a leftover here would mean that the block was
            // stored twice.
            Assert.All(PlayedGame.Player.Inventory.MainInventory, Assert.Null);
            game.Close();
        }
    }

    /// <summary>
    /// The order matters: Tom types his name and reports his colour, then Mira types hers, and
    /// after "done" Tom checks that his name still shows. A name or setting shared between the two
    /// would surface on one side.
    /// </summary>
    [ScreenFact(Xdotool.Path, OtherPlayer.Xvfb)]
    public void Two_players_on_one_computer_keep_their_own_names_and_settings()
    {
        using var other = new OtherPlayer(
            static (game, talk) =>
            {
                game.ClickObject("Name");
                game.Type("Tom");
                talk.Say($"my colour is {GameSettings.Get("colour")}");
                game.WaitFor("the first player", () => talk.HasHeard("done"));
                Assert.True(Shows("Tom"));
                game.Close();
            },
            Path.Combine(Folder, "second"), "colour = blue");
        using var game = new PlayedGame(Path.Combine(Folder, "first"), "colour = red");
        game.ClickObject("Name");
        game.WaitFor("the second player", () => other.HasSaid("my colour is blue"));
        game.Type("Mira");
        Assert.Equal("red", GameSettings.Get("colour"));
        other.Tell("done");
        game.WaitFor("the second player's end", () => other.IsDone);
    }

    [ScreenFact(OtherPlayer.Xvfb)]
    public void Signing_out_of_the_desktop_is_no_crash()
    {
        // This also creates preferences.txt, which HasNoted reads from its first poll on and which
        // must exist by then.
        SkipProfile();
        using Process screen = OtherPlayer.StartScreen(out string display);
        // The program runs as a process of its own on a separate screen, because that screen is
        // killed under it.
        using var game = Process.Start(new ProcessStartInfo("dotnet", [typeof(Tessaly.Program).Assembly.Location, "--data", Folder])
        {
            Environment = { ["DISPLAY"] = display, ["SDL_VIDEO_DRIVER"] = "x11" },
        })!;
        Assert.True(SpinWait.SpinUntil(() => HasNoted("ApplicationIsStarted=1"), TimeSpan.FromMinutes(2)));
        // The display vanishes while the game runs. The mark must go from 1 to 0 all the same,
        // which a process that just died would not write.
        screen.Kill();
        game.WaitForExit();
        Assert.True(HasNoted("ApplicationIsStarted=0"));

        bool HasNoted(string line) => File.ReadAllLines(Path.Combine(Folder, "preferences.txt")).Contains(line);
    }

    /// <summary>
    /// Steps down from the player's own cell to the first that is not empty. There is no lower
    /// limit, so something solid must lie beneath the player.
    /// </summary>
    private static Vector3i GetGround()
    {
        Vector3i cell = PlayedGame.Player.Position3i;
        while (PlayedGame.Map.GetBlockData(cell).IsEmpty)
            cell += Vector3i.Down;
        return cell;
    }

    /// <summary>
    /// Half a unit above the middle of a cell is the centre of its upper face.
    /// </summary>
    private static Vector3 GetTop(Vector3i cell) => Vector3i.Map2ScenePosition(cell) + new Vector3(0f, 0.5f, 0f);
}
