/*
 * Takes one ready-made world through the menus: made and named, left, entered again from the list,
 * left and deleted. The player's place is noted on the first visit and compared on the second. The
 * folder on disk is checked before and after the deletion, so the list and the files have to
 * agree.
 */
using Tessaly.Foundation;
using Tessaly.Menus;
using Tessaly.Texts;
using static Tessaly.Tests.OnScreen;

namespace Tessaly.Tests.Window;

/// <summary>The life of a world in the menus, from its making to its deletion.</summary>
public sealed class ReadyMadeWorldTests : PlayedTest
{
    [ScreenFact(Xdotool.Path)]
    public void A_ready_made_world_is_listed_with_its_picture_entered_again_and_deleted()
    {
        using var game = new PlayedGame(Folder);
        game.Click("Front_LATER");
        game.Click("Front_UNDERSTOOD");
        game.Click("MainMenu_NEWGAME");
        game.Click("Front_BUILT_WORLDS");
        game.Click("NewGameWnd_PREDEFINED_MAP");
        game.Type("Outing");
        game.Click("Common_OK");
        game.WaitFor("the world", static () => TestGame.IsPlaying);
        Assert.Equal((GameType.Creative, MapType.Saved), (Globals.GameType, Globals.MapType));
        Vector3 place = PlayedGame.Player.Position;
        game.SaveAndLeave();

        game.Click("SinglePlayerWnd_TITLE");
        // The pattern matches exactly one list item whose picture is loaded; an empty list or a
        // second world keeps the wait going.
        game.WaitFor("the world's picture", static () => Scenes.FindAll<SavedGameListItem>() is [{ ScreenshotTexture.Texture: not null }]);
        game.ClickText("Outing");
        game.WaitFor("the world", static () => TestGame.IsPlaying);
        // Height is left out: just the place on the ground has to match.
        Assert.Equal((place.X, place.Z), (PlayedGame.Player.Position.X, PlayedGame.Player.Position.Z));
        game.SaveAndLeave();

        string world = Path.Combine(Folder, "Saved", "Creative", "Outing");
        Assert.True(Directory.Exists(world));
        game.Click("SinglePlayerWnd_TITLE");
        game.Click("SinglePlayerWnd_DELETE");
        game.Click("SinglePlayerWnd_DELETE");
        game.WaitFor("an empty list", static () => Shows(Language.Get("SinglePlayerWnd_EMPTY")));
        Assert.False(Directory.Exists(world));
    }
}
