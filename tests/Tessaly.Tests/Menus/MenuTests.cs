/*
 * Tests the menu mostly by setting the fields of its managers and calling their methods directly,
 * without clicks or keys. Each test gets its own TestGame, and the constructor loads the menu
 * scene before the test body runs. From there the tests fill in a profile or a world's name and
 * settings, start the game through OnOkButtonPressed and compare Globals and the game's folder
 * with what was chosen. Starting and leaving a world takes time, so they step the game or wait for
 * a state before they look.
 */
using Tessaly.Foundation;
using Tessaly.Menus;
using Tessaly.Tests.Play;
using Tessaly.Texts;
using Tessaly.UI;
using Xunit.Abstractions;

namespace Tessaly.Tests.Menus;

[Collection(ApplicationCollection.Name)]
public sealed class MenuTests : IDisposable
{
    private readonly TestGame _game;

    public MenuTests(ITestOutputHelper output)
    {
        _game = new TestGame(output);
        Show();
    }

    /// <summary>
    /// Found anew on each use: loading the menu scene again, or coming back from a world, replaces
    /// the objects of the scene, so a kept reference could point to one that is gone.
    /// </summary>
    private static MainMenuManager Menu => Scenes.FindOnly<MainMenuManager>();

    private static ProfileManager Profile => Scenes.FindOnly<ProfileManager>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_first_start_asks_who_plays_and_the_next_one_remembers()
    {
        Assert.True(Profile.ProfilePanel.IsActive);
        // The blanks around the name must be gone when the profile is read back after the second
        // Show.
        Profile.NameInput.Value = " Mira ";
        Profile.AgeInput.Value = "31";
        Profile.GenderDropdown.SelectedIndex = 1;
        Profile.SelectAvatar(3);
        Profile.SelectFlag(5);
        Profile.FinishProfileFlow();
        // The main panel does not appear within the call that finishes the profile, so the game
        // has to run on until it does. Loading the scene earlier would cut that short.
        _game.WaitFor("the main panel", static () => Profile.MainMenuPanel.IsActive);

        Show();
        Assert.True(Profile.MainMenuPanel.IsActive && !Profile.ProfilePanel.IsActive);
        Assert.Equal(("Mira", "31", 1), (Profile.NameInput.Value, Profile.AgeInput.Value, Profile.GenderDropdown.SelectedIndex));
        Assert.Equal([3], Enumerable.Range(0, Profile.Avatars.Length).Where(static i => Profile.Avatars[i].Mark.IsActiveSelf));
        Assert.Equal([5], Enumerable.Range(0, Profile.Flags.Length).Where(static i => Profile.Flags[i].Mark.IsActiveSelf));
    }

    [Fact]
    public void The_game_gets_what_was_chosen()
    {
        // Index 1 stands for peaceful in the one list and for flat in the other, as the check on
        // Globals below shows. Both are set before the panel is opened and have to survive that.
        Menu.WorldSettings.MobDropdown.SelectedIndex = 1;
        Menu.WorldSettings.WorldDropdown.SelectedIndex = 1;
        Menu.OpenSurvivalPanel();
        Menu.SurvivalInput.Value = " Home ";
        Menu.OnOkButtonPressed();
        Assert.Equal(
            (GameType.Survival, MobType.Peaceful, MapType.Flat, "Home", false),
            (Globals.GameType, Globals.MobType, Globals.MapType, Globals.WorldName, Globals.IsMultiplayerMode));
        // A survival world lies directly in the game's folder, under its trimmed name.
        Assert.Equal(Path.Combine(_game.Folder, "Home"), Globals.SavedGame!.Path.FullName);
        _game.WaitFor("the world", static () => TestGame.IsPlaying);

        // The creative world takes the land that was chosen, and the next one as well, although the first was saved whole.
        _game.SaveAndLeave();
        foreach (string name in new[] { "Plain", "Another plain" })
        {
            Menu.OpenCreativePanel();
            Menu.CreativeInput.Value = name;
            Menu.OnOkButtonPressed();
            _game.WaitFor("the world", static () => TestGame.IsPlaying);
            Assert.Equal((GameType.Creative, MapType.Flat), (Globals.GameType, Globals.MapType));
            _game.SaveAndLeave();
        }
    }

    /// <summary>
    /// Besides blanks, accents and path characters, names of folders that the game itself uses are
    /// refused. The row "saved" shows that letter case does not matter there.
    /// </summary>
    [Theory]
    [InlineData("   ", "LangResources.Messages.PleaseEnterWorldName")]
    [InlineData("Café", "Constants.Messages.EnglishOnly")]
    [InlineData("../Home", "Constants.Messages.SpecialCharacter")]
    [InlineData("a:b", "Constants.Messages.SpecialCharacter")]
    [InlineData("..", "Constants.Messages.SpecialCharacter")]
    [InlineData("saved", "Constants.Messages.SpecialCharacter")]
    [InlineData("Downloaded", "Constants.Messages.SpecialCharacter")]
    [InlineData("Upload", "Constants.Messages.SpecialCharacter")]
    public void A_name_that_is_no_name_is_refused(string name, string message)
    {
        // Taken before the attempt, so that the last check can show that a refused name has
        // created no file or folder.
        string[] before = Directory.GetFileSystemEntries(_game.Folder);
        Menu.OpenCreativePanel();
        Menu.CreativeInput.Value = name;
        Menu.OnOkButtonPressed();
        Assert.Equal(Language.Get(message), Menu.MessageWnd.TextLabel.Text);
        Menu.MessageWnd.Close(DefaultWnd.Result.LeftButton);
        // Gives a start that was wrongly set off 60 steps to leave the menu; checking at once
        // could miss it.
        _game.Step(60);
        Assert.True(TestGame.IsInMenu);
        Assert.Equal(before, Directory.GetFileSystemEntries(_game.Folder));
    }

    private void Show()
    {
        // Loads the menu from scratch, which also serves as a restart within a test. The two steps
        // let the new scene come up before its objects are used.
        Scenes.Load(MenuScene.Name);
        _game.Step(2);
    }
}
