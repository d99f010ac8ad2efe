/*
 * Starts the whole program on a data folder of its own and steps it until the menu or a notice
 * appears. xUnit makes a new instance of the class for each test, so each gets a fresh
 * TestApplication, disposed of afterwards. The shared collection keeps these tests from running
 * beside others in it, which matters because Application, Scenes and OptionsStorage are static.
 * Where the folder must be changed before the program sees it, the application is stopped, the
 * folder prepared, and the application started again before Program.Start.
 */
using Engine.Desktop;
using Engine.Widgets;
using Tessaly.Menus;
using Tessaly.Settings;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Tests.Play;

/// <summary>The program from its start to the menu, without a window.</summary>
[Collection(ApplicationCollection.Name)]
public sealed class StartTests : IDisposable
{
    private readonly TestApplication _application = new();

    public void Dispose() => _application.Dispose();

    [Theory]
    [InlineData(false, 5, 5)]
    [InlineData(true, 5, 4)]
    [InlineData(true, 2, 2)]
    public void After_a_run_that_was_cut_off_the_player_sees_less_far(bool wasCutOff, int radius, int expected)
    {
        // The mark a previous run leaves behind has to be set before the start. After a cut-off
        // run a radius of 5 becomes 4, while 2 stays as it is, and the window appears only if the
        // radius changed.
        OptionsStorage.IsApplicationStarted = wasCutOff;
        OptionsStorage.ChunkletLookRadius = radius;
        Tessaly.Program.Start(StartOptions.Parse("Tessaly", ["--data", _application.DataFolder]));
        // Waits at most 100 steps, ten seconds of game time, for the menu.
        for (int i = 0; i < 100 && Scenes.ActiveName != MenuScene.Name; i++)
            _application.Step(seconds: 0.1);
        _application.Step(3);
        Assert.Equal(expected, OptionsStorage.ChunkletLookRadius);
        Assert.Equal(expected != radius, DefaultWnd.IsShowing);
        Assert.True(OptionsStorage.IsApplicationStarted);
        // Losing the focus clears the mark, so a program that is ended in the background does not
        // count as cut off at the next start.
        Application.SetFocus(false);
        Assert.False(OptionsStorage.IsApplicationStarted);
    }

    [Fact]
    public void A_first_start_on_a_full_disk_says_so_and_saves_once_there_is_room()
    {
        string preferences = Path.Combine(_application.DataFolder, "preferences.txt");
        // Without this file the start counts as the first one.
        File.Delete(preferences);
        string key;
        using (FailingDisk.Full())
        {
            Tessaly.Program.Start(StartOptions.Parse("Tessaly", ["--data", _application.DataFolder]));
            // The key in use while nothing could be written. It must still be the same once the
            // file exists, or what was made with it could no longer be read.
            key = Constants.PriceListFileCryptoKey;
            _application.WaitFor("the notice", static () => OnScreen.Shows(Language.Get("Game_PREFERENCES_FAILED")));
            _application.WaitFor("the menu", static () => Scenes.ActiveName == MenuScene.Name);
        }
        // The disk has room again from here on, and the file must appear without any further
        // action.
        _application.WaitFor("the preferences", () => File.Exists(preferences));
        Assert.Equal(key, Constants.PriceListFileCryptoKey);
    }

    [Fact]
    public void Damaged_preferences_are_told_of_before_the_menu_gets_a_key()
    {
        // The application is stopped before its file is altered, so that the next start reads the
        // damaged text.
        Application.Stop();
        File.AppendAllText(Path.Combine(_application.DataFolder, "preferences.txt"), "WalletCo\0\0\0\0");
        Application.Start(_application.DataFolder);
        Tessaly.Program.Start(StartOptions.Parse("Tessaly", ["--data", _application.DataFolder]));
        _application.WaitFor("the menu", static () => WindowStack.IsShowing<MenuPage>());
        _application.Step();
        Assert.Contains(Scenes.FindAll<Label>(), static label => label.Text.StartsWith(Language.Get("Game_PREFERENCES_LOST")));
        // The menu is already open, but the notice has to lie above it.
        Assert.IsAssignableFrom<DefaultWnd>(WindowStack.Top);
    }

    [Fact]
    public void A_second_game_in_a_data_folder_says_so_and_leaves_it_alone()
    {
        // With the application stopped, the test itself takes the lock as a first game would, and
        // holds it to the end of the method.
        Application.Stop();
        using FileLock? first = FileLock.TryTake(Path.Combine(_application.DataFolder, "game.lock"));
        (string, DateTime)[] before = ListFiles();
        Application.Start(_application.DataFolder);
        Tessaly.Program.Start(StartOptions.Parse("Tessaly", ["--data", _application.DataFolder]));
        _application.Step(60);
        Assert.Contains(Scenes.FindAll<Label>(), static label => label.Text == Language.Get("Game_FOLDER_TAKEN"));
        Assert.False(Application.IsQuitting);
        Scenes.FindOnly<MessageWnd>().OkButton.Collider.Click();
        Assert.True(Application.IsQuitting);
        // Stopped before the folder is listed again, so that anything written on the way out would
        // show too.
        Application.Stop();
        Assert.Equal(before, ListFiles());
    }

    /// <summary>
    /// Sorted, because the file system promises no order. Only the top level is listed; a subfolder
    /// appears with its own time of writing.
    /// </summary>
    private (string Path, DateTime Written)[] ListFiles() =>
        [.. Directory.GetFileSystemEntries(_application.DataFolder).Order().Select(static path => (path, File.GetLastWriteTimeUtc(path)))];
}
