/*
 * Follows a new world from the menu to the folder it is played from, by way of both the page for a
 * new game and the window in the list of worlds. The tests click their way there, type a name with
 * Answer and then look at the message, at Globals and at the files in Game.Folder. Much of it
 * concerns names: which are refused, which open an existing world, and when a world may be
 * replaced. Worlds are prepared on disk with MakeWorld before the name is entered, as the menu's
 * answer depends on what lies there.
 */
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.Menus;
using Tessaly.Texts;
using Tessaly.UI;
using Xunit.Abstractions;
using static Tessaly.Tests.OnScreen;

namespace Tessaly.Tests.Menus;

public sealed class NewWorldTests(ITestOutputHelper output) : TestMenu(output)
{
    private static NewGameWnd NewGame => Menu.SinglePlayer.NewGameWnd;

    [Fact]
    public void The_game_gets_what_was_chosen()
    {
        // A creative world takes the land that was chosen, and the next one as well, although the first was saved whole.
        Click("MainMenu_NEWGAME", "Front_CREATIVE", "NewGameWnd_RANDOM_MAP", "NewGameWnd_FLATMAP");
        Answer("Plain");
        Game.WaitFor("the world", static () => TestGame.IsPlaying);
        Game.SaveAndLeave();
        Click("MainMenu_NEWGAME", "Front_CREATIVE");
        // The notice about flat land belongs to survival, so it must be absent here although flat
        // is still the chosen land from the world before.
        Assert.False(Shows(Language.Get("Front_FLAT_SURVIVAL")));
        Answer("Another plain");
        Game.WaitFor("the world", static () => TestGame.IsPlaying);
        Assert.Equal((GameType.Creative, MapType.Flat), (Globals.GameType, Globals.MapType));
        Game.SaveAndLeave();

        // In survival, where flat land has no wood, it has to be chosen anew.
        Click("MainMenu_NEWGAME", "Front_SURVIVAL", "NewGameWnd_NORMAL",
            "NewGameWnd_PEACEFUL", "NewGameWnd_RANDOM_MAP", "NewGameWnd_FLATMAP");
        Assert.True(Shows(Language.Get("Front_FLAT_SURVIVAL")));
        Answer(" Home ");
        Assert.Equal(
            (GameType.Survival, MobType.Peaceful, MapType.Flat, "Home", false),
            (Globals.GameType, Globals.MobType, Globals.MapType, Globals.WorldName, Globals.IsMultiplayerMode));
        Assert.Equal(Path.Combine(Game.Folder, "Home"), Globals.SavedGame!.Path.FullName);
    }

    [Fact]
    public void A_name_that_was_given_up_does_not_stand_before_the_next()
    {
        Click("MainMenu_NEWGAME", "Front_CREATIVE");
        // Escape gives up the page with "Castl" in the field. Opening it again must start with an
        // empty field, or the next name would be added to the old one.
        Field!.Value = "Castl";
        Press(Key.Escape);
        Click("Front_CREATIVE");
        Assert.Equal("", Field!.Value);
    }

    [Fact]
    public void A_new_world_has_monsters_though_the_last_one_had_none()
    {
        // Entering this world sets the shared Globals.MobType to peaceful. The new world must not
        // inherit that value, hence the check for normal mobs after it.
        Game.Enter("Village");
        Assert.Equal(MobType.Peaceful, Globals.MobType);
        Game.SaveAndLeave();
        Click("MainMenu_NEWGAME", "Front_SURVIVAL");
        Answer("Wild");
        Assert.Equal((MobType.Normal, MapType.Random), (Globals.MobType, Globals.MapType));
    }

    [Theory]
    [InlineData("   ", "LangResources.Messages.PleaseEnterWorldName")]
    [InlineData("Café", "Constants.Messages.EnglishOnly")]
    [InlineData("../Home", "Constants.Messages.SpecialCharacter")]
    [InlineData("..", "Constants.Messages.SpecialCharacter")]
    [InlineData("saved", "Front_NAME_RESERVED")]
    [InlineData("Upload", "Front_NAME_RESERVED")]
    [InlineData("Backups", "Front_FOLDER_TAKEN")]
    public void A_name_that_is_no_name_is_refused_on_both_roads(string name, string message)
    {
        // Creates a folder that holds a file but no world. The name "Backups" is well formed, yet
        // it has to be refused because a new world would land among somebody's own files.
        File.WriteAllText(Path.Combine(Directory.CreateDirectory(Path.Combine(Game.Folder, "Backups")).FullName, "Castle.zip"), "mine");
        // Both ways to a new world must give the same answer, so each is walked from a fresh menu.
        foreach (string[] road in new string[][]
        {
            ["MainMenu_NEWGAME", "Front_CREATIVE"],
            ["SinglePlayerWnd_TITLE", "SinglePlayerWnd_CREATE"],
        })
        {
            ShowMenu();
            Click(road);
            Answer(name);
            // The name is passed for messages that mention it. A message without a place ignores
            // the argument, so one check serves all rows.
            Assert.Equal(Language.Format(message, name), Message);
            Press(Key.Enter);
            Game.Step(60);
            // After the message is closed the player must still be in the menu with a field to
            // type in, so the name can be corrected.
            Assert.True(TestGame.IsInMenu && Field != null);
        }
        // A world keeps its land in a folder named "region"; finding none at any depth shows that
        // no world was begun.
        Assert.DoesNotContain(
            Directory.GetDirectories(Game.Folder, "*", SearchOption.AllDirectories), static path => path.EndsWith("region"));
    }

    [Theory]
    [InlineData("Home", GameType.Creative, "Front_WORLD_IS_CREATIVE")]
    [InlineData("Home", GameType.Survival, "Front_WORLD_EXISTS")]
    [InlineData("Saved/Creative/Home", GameType.Creative, "Front_WORLD_IS_CREATIVE")]
    [InlineData("Saved/Survival/Home", GameType.Survival, "Front_WORLD_EXISTS")]
    public void The_page_says_whose_name_was_typed_and_opens_that_world(string path, GameType mode, string notice)
    {
        string world = MakeWorld(path, mode);
        Click("MainMenu_NEWGAME", "Front_SURVIVAL");
        // Typed in the wrong case on purpose: the notice must still find the world and show its
        // name as stored, "Home".
        Input.Type("hOME");
        Game.Step(3);
        Assert.True(Shows(Language.Format(notice, "Home")));
        Press(Key.Enter);
        // The existing world opens from its own folder, even where it is creative and the page was
        // opened for survival.
        Assert.Equal(world, Globals.SavedGame!.Path.FullName);
    }

    [Theory]
    [InlineData("Front_CREATIVE", "Saved/Creative/House")]
    [InlineData("Front_SURVIVAL", "House")]
    public void Of_two_worlds_of_a_name_the_one_of_the_chosen_kind_opens(string mode, string path)
    {
        // The same name exists once in each mode, in different folders. The chosen mode decides
        // which opens, so neither may hide the other.
        MakeWorld("House", GameType.Survival);
        MakeWorld("Saved/Creative/House", GameType.Creative);
        Click("MainMenu_NEWGAME", mode);
        Answer("House");
        Assert.Equal(Path.Combine(Game.Folder, path), Globals.SavedGame!.Path.FullName);
    }

    [Fact]
    public void A_double_click_leaves_the_focus_in_the_field_that_it_opened()
    {
        Click("MainMenu_NEWGAME");
        Game.Hurry(new InputEvent(InputKind.LeftDown) { Position = FindTouchable(Language.Get("Front_CREATIVE"))!.Value });
        Assert.Same(Scenes.FindOnly<MainMenuManager>().CreativeInput, Field);
    }

    [Fact]
    public void A_choice_that_the_window_does_not_show_keeps_its_value()
    {
        Click("SinglePlayerWnd_TITLE", "SinglePlayerWnd_CREATE", "NewGameWnd_CREATIVE",
            "NewGameWnd_RANDOM_MAP", "NewGameWnd_FLATMAP", "Common_CANCEL");
        // In creative mode the mobs count as peaceful and the flat land is kept even after Cancel.
        Assert.Equal((GameType.Creative, MapType.Flat, MobType.Peaceful), (NewGame.GameType, NewGame.Map, NewGame.Mob));
        Click("SinglePlayerWnd_CREATE", "NewGameWnd_SURVIVAL");
        Assert.True(Shows(Language.Get("Front_FLAT_SURVIVAL")));
        Click("Common_CANCEL");
        // Back in survival the mobs are normal again, so the peaceful value of creative mode has
        // not overwritten the player's choice. The land, which was not touched, is still flat.
        Assert.Equal((GameType.Survival, MapType.Flat, MobType.Normal), (NewGame.GameType, NewGame.Map, NewGame.Mob));
        Click("SinglePlayerWnd_CREATE", "NewGameWnd_RANDOM_MAP");
        Assert.Equal(MapType.Random, NewGame.Map);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_ready_made_world_that_cannot_be_copied_whole_leaves_nothing_behind_and_costs_no_other(bool isReplacing)
    {
        // The failed copy logs an error with the name of the land file; announcing it here keeps
        // it from counting as unexpected.
        LoggedErrors.Expect("r.0.0.mcr");
        string content = Application.ContentFolder;
        // All nine maps are broken in the same way, so the result does not depend on which one the
        // game copies. The link points to a file that does not exist, so copying fails in the
        // middle of a world that otherwise looks complete.
        for (int i = 1; i <= 9; i++)
        {
            string world = MakeWorld($"Upload/Maps/{i}", GameType.Creative);
            File.CreateSymbolicLink(Path.Combine(world, "region", "r.0.0.mcr"), "nowhere");
        }
        if (isReplacing)
            MakeWorld("Saved/Creative/Home", GameType.Creative);
        Click("MainMenu_NEWGAME", "Front_BUILT_WORLDS", "NewGameWnd_PREDEFINED_MAP");
        // Switched just before the name is entered, so that the broken maps under "Upload" are
        // copied instead of the real ones. The folder is a static setting, and the finally block
        // restores it even if a step fails.
        Application.ContentFolder = Path.Combine(Game.Folder, "Upload");
        try
        {
            Answer("Home");
            // With a world of that name present, the game first asks whether to replace it, and
            // Enter says yes.
            if (isReplacing)
                Press(Key.Enter);
        }
        finally
        {
            Application.ContentFolder = content;
        }
        Assert.Equal(Language.Get("SinglePlayerWnd_FILES_FAILED"), Message);
        Press(Key.Enter);
        // The old world must still be listed after the failed replacement, and without an old one
        // the list stays empty. A half copied world may not show up in either case.
        Assert.Equal(isReplacing ? ["Home"] : [], Scenes.FindAll<SavedGameListItem>().Select(static row => row.Text));
        Assert.Empty(Directory.GetFileSystemEntries(Path.Combine(Game.Folder, "Downloaded")));
    }

    [Fact]
    public void A_new_world_takes_the_place_of_none_that_is_still_being_copied_whatever_was_played_last()
    {
        // A folder with land but without a level.dat looks like a world whose copy is still under
        // way.
        string land = Path.Combine(Game.Folder, "Saved/Survival/Home/region/r.0.0.mcr");
        Directory.CreateDirectory(Path.GetDirectoryName(land)!);
        File.WriteAllText(land, "land");
        // Sets the mode of the last game to creative, while the folder above belongs to survival.
        // The check must look at the mode of the new world and not at this leftover value.
        Globals.GameType = GameType.Creative;
        Click("SinglePlayerWnd_TITLE", "SinglePlayerWnd_CREATE");
        Answer("Home");
        Assert.Equal((Language.Format("Front_FOLDER_TAKEN", "Home"), true), (Message, File.Exists(land)));
    }

    [Theory]
    [InlineData("Saved/Survival/Home")]
    [InlineData("Home")]
    [InlineData("hoME")]
    public void A_world_is_replaced_only_after_a_yes_to_that_very_question(string path)
    {
        // A creative world of the same name also exists, so the game has to pick the survival one
        // as the world to be replaced.
        MakeWorld("Saved/Creative/Home", GameType.Creative);
        string level = Path.Combine(MakeWorld(path, GameType.Survival), "level.dat");
        Click("SinglePlayerWnd_TITLE", "SinglePlayerWnd_CREATE");
        Answer("Home");
        Assert.True(Shows(LangResources.Messages.OverwriteRoom));
        // Escape declines the question, and the last Enter answers the one about quitting. That
        // yes must not be taken for a yes to replacing, so level.dat has to be there still.
        Press(Key.Escape, Key.Escape, Key.Escape, Key.Enter);
        Assert.True(Application.IsQuitting && File.Exists(level));

        ShowMenu();
        Click("SinglePlayerWnd_TITLE", "SinglePlayerWnd_CREATE");
        Answer("Home");
        Press(Key.Enter);
        // Right after the yes the old level.dat is gone, before the new world has finished
        // loading.
        Assert.False(File.Exists(level));
        Game.WaitFor("the world", static () => TestGame.IsPlaying);
        // The new world takes the very folder of the old one. For the row "hoME" this means that
        // the folder keeps its spelling although "Home" was typed.
        Assert.Equal(Path.GetDirectoryName(level), Globals.SavedGame!.Path.FullName);
        // When play begins, nothing of the loading may be left on the screen.
        Assert.True(Scenes.Find<GameSceneLoader>() == null && ProgressBar.Instance == null);
    }
}
