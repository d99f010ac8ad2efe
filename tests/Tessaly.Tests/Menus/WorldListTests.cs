/*
 * Covers the list of saved worlds and the home page's way into the last one: order, labels,
 * deleting, keyboard and wheel, and worlds that are damaged, locked, renamed or still being
 * copied. Tests make world folders on disk with MakeWorld, open the list by clicking its title and
 * compare Rows with what they expect. The minute given to MakeWorld sets the saved time, and
 * thereby the place in the list, so a negative minute makes an older world.
 */
using Engine.Widgets;
using Tessaly.Foundation;
using Tessaly.Menus;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.Texts;
using Xunit.Abstractions;
using static Tessaly.Tests.OnScreen;

namespace Tessaly.Tests.Menus;

public sealed class WorldListTests(ITestOutputHelper output) : TestMenu(output)
{
    /// <summary>
    /// Rows from top to bottom as they stand on screen, since the order in which the scene finds
    /// them needn't be that of the list. They are searched anew at each use, so a rebuilt list is
    /// seen without further work.
    /// </summary>
    private static List<SavedGameListItem> Rows =>
        [.. Scenes.FindAll<SavedGameListItem>().OrderByDescending(static row => row.SceneObject.Position.Y)];

    [Fact]
    public void Every_world_is_listed_newest_first_with_its_true_mode()
    {
        MakeWorld("Saved/Survival/Wild", GameType.Survival, minute: 1);
        string palace = MakeWorld("Palace", GameType.Creative, minute: 2);
        File.WriteAllBytes(Path.Combine(palace, "screen.png"), new Texture(910, 512).ToPng());
        File.WriteAllText(Path.Combine(MakeWorld("Cave", GameType.Survival), "screen.png"), "noise");
        string broken = Path.Combine(MakeWorld("Saved/Creative/Broken", GameType.Creative), "level.dat");
        File.WriteAllText(broken, "noise");
        // A level file that can't be read gives no saved time, so the file's own write time is
        // shown. It has to be set after the writing, which would change it to the present.
        File.SetLastWriteTime(broken, new DateTime(2026, 3, 5, 9, 5, 0));
        Directory.CreateDirectory(Path.Combine(Game.Folder, "Notes"));

        Click("SinglePlayerWnd_TITLE");
        // The date has the day before the month. Palace alone can be uploaded: Broken is a
        // creative world by its folder but is damaged, and the other two are survival worlds.
        Assert.Equal(
            [
                ("Broken", "Damaged", "05/03/2026 09:05 AM", false), ("Palace", "Creative", "04/03/2026 01:02 PM", true),
                ("Wild", "Survival", "04/03/2026 01:01 PM", false), ("Cave", "Survival", "04/03/2026 01:00 PM", false),
            ],
            Rows.Select(static row => (row.Text, row.GameTypeLbl.Text, row.DateLabel.Text, row.UploadOnlineButton.Enabled)));
        // The picture arrives some frames after the row, so the test has to wait for it.
        Game.WaitFor("the picture", static () => Rows[1].ScreenshotTexture.Texture != null);
        // A folder without a world in it is not listed, and must not be removed either.
        Assert.True(Directory.Exists(Path.Combine(Game.Folder, "Notes")));

        SavedGame? shared = null;
        // With the licence accepted beforehand, the click leads straight to the request.
        OptionsStorage.EulaAccepted = true;
        Menu.MultiplayerRequested += world => shared = world;
        Click("SinglePlayerWnd_UPLOAD_ONLINE");
        Assert.Equal(palace, shared?.Path.FullName);
    }

    [Fact]
    public void A_world_that_is_copied_in_takes_the_place_of_the_notice_that_there_is_none_once_it_is_whole()
    {
        Click("SinglePlayerWnd_TITLE");
        string land = Path.Combine(MakeWorld("Home", GameType.Survival), "region");
        Game.Step(100);
        Assert.True(Shows(Language.Get("SinglePlayerWnd_EMPTY")));
        // A fresh write time on the region folder looks like a copy under way, and the world stays
        // hidden. Moving the time back a minute stands for a copy that has come to rest.
        Directory.SetLastWriteTime(land, DateTime.Now.AddMinutes(-1));
        Game.WaitFor("the world", static () => Rows is [{ Text: "Home" }]);
        Assert.False(Shows(Language.Get("SinglePlayerWnd_EMPTY")));
    }

    [Fact]
    public void A_world_that_a_backup_holds_is_listed_at_once_as_it_was_saved_last_and_isnt_called_damaged()
    {
        MakeWorld("Saved/Survival/Wild", GameType.Survival, minute: 1);
        string home = MakeWorld("Home", GameType.Creative, minute: 2);
        string level = Path.Combine(Directory.CreateDirectory(Path.Combine(home, "save.committed")).FullName, "level.dat");
        File.Move(Path.Combine(home, "level.dat"), level);
        // Makes each disk step below this world's folder fail, so the backup can't be moved back
        // into place. The list has to read the name, mode and time from the backup itself.
        Disk.BeforeStep = (_, path) =>
        {
            if (path.StartsWith(home))
                throw new UnauthorizedAccessException();
        };
        try
        {
            Click("SinglePlayerWnd_TITLE");
        }
        finally
        {
            // The hook is static and would make the disk fail for later tests too.
            Disk.BeforeStep = null;
        }
        Assert.Equal([("Home", "Creative"), ("Wild", "Survival")], Rows.Select(static row => (row.Text, row.GameTypeLbl.Text)));
        Press(Key.Escape);

        // While this stream is open nobody else can open the level file. A file that is merely
        // busy must not make the world count as damaged.
        using (new FileStream(level, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Click("SinglePlayerWnd_TITLE");
        Assert.DoesNotContain("Damaged", Rows.Select(static row => row.GameTypeLbl.Text));
    }

    [Fact]
    public void A_world_is_deleted_after_a_question()
    {
        string kept = MakeWorld("Kept", GameType.Creative);
        string gone = MakeWorld("Gone", GameType.Survival, minute: 1);
        // The noise makes this world a damaged one and its write time the newest, so it heads the
        // list and its key is the one clicked.
        File.WriteAllText(Path.Combine(gone, "level.dat"), "noise");
        Click("SinglePlayerWnd_TITLE", "SinglePlayerWnd_DELETE", "Common_CANCEL");
        Assert.Equal(2, Rows.Count);
        // The first click raises the question and the second answers it, as both keys bear the
        // same text.
        Click("SinglePlayerWnd_DELETE", "SinglePlayerWnd_DELETE");
        Assert.Equal(["Kept"], Rows.Select(static row => row.Text));
        Assert.True(Directory.Exists(kept) && !Directory.Exists(gone));
    }

    /// <summary>Green means "go on" everywhere, also to a child who can't read.</summary>
    [Fact]
    public void Whoever_presses_only_what_is_green_destroys_no_world()
    {
        string level = Path.Combine(MakeWorld("Home", GameType.Survival), "level.dat");
        Click("SinglePlayerWnd_TITLE", "SinglePlayerWnd_DELETE");
        ClickGreen();
        Click("SinglePlayerWnd_CREATE");
        // The name is already taken, so going on leads to the question whether to overwrite, whose
        // green key must spare the world as well.
        Field!.Value = "Home";
        ClickGreen();
        Assert.True(Shows(LangResources.Messages.OverwriteRoom));
        ClickGreen();
        Assert.True(File.Exists(level) && Rows.Count == 1);

        void ClickGreen()
        {
            // Finds whatever touchable thing has the "button" sprite as its face. If there is
            // none, taking the value throws and the test fails.
            ClickAt(FindTouchable(Scenes.FindAll<Sprite>().Where(static face => face.SpriteName == "button").Select(static face => face.SceneObject))!.Value);
            Game.Step(25);
        }
    }

    /// <summary>
    /// Enter is pressed several times in quick succession, with different pauses and holding times.
    /// The presses that follow the one raising the question must not answer it.
    /// </summary>
    [Theory]
    [InlineData(4, 12, 5)]
    [InlineData(2, 42, 30)]
    public void The_key_that_asks_whether_to_delete_a_world_is_no_answer_until_it_can_be_read(int times, int frames, int held)
    {
        string level = Path.Combine(MakeWorld("Home", GameType.Survival), "level.dat");
        Click("SinglePlayerWnd_TITLE");
        // Goes on with Tab until the delete key of the row has the focus, however many keys come
        // before it.
        while (Scenes.FindOnly<MenuKeys>().Focus != Rows[0].DeleteButton.Collider)
            Press(Key.Tab);
        var enter = new InputEvent(InputKind.KeyDown) { Key = Key.Enter };
        Game.Hurry(enter, times, frames, held);
        Game.Hurry(enter, times: 1, frames: 40);
        Assert.True(File.Exists(level));
        // After a pause in the presses the question has been readable long enough, and a single
        // Enter now deletes.
        Game.Hurry(enter, times: 1);
        Assert.False(File.Exists(level));
    }

    [Fact]
    public void The_list_stands_where_it_was_after_a_question_and_at_its_top_when_it_is_opened_anew()
    {
        // World 0 is the newest and stands at the top; World 19 is the oldest and stands last.
        for (int i = 0; i < 20; i++)
            MakeWorld($"World {i}", GameType.Survival, minute: -i);
        Click("SinglePlayerWnd_TITLE");
        for (int i = 0; i < 20; i++)
            Press(Key.Down);
        Click("SinglePlayerWnd_DELETE", "Common_CANCEL");
        Assert.NotNull(FindTouchable("World 19"));
        // Clicks by position, because the delete keys share one text and a click by text could hit
        // another row. The last touchable row is World 19.
        ClickAt(Interface.ToScreen(Rows.Last(static row => FindTouchable(row.Text) != null).DeleteButton.SceneObject.Position));
        Game.Step(25);
        Click("SinglePlayerWnd_DELETE");
        // With World 19 gone, World 18 is the end of the list and must be in sight, so the list
        // has not jumped back to its top.
        Assert.Equal((null, true), (FindTouchable("World 19"), FindTouchable("World 18") != null));
        Press(Key.Escape);
        Game.Step(60);
        Click("SinglePlayerWnd_TITLE");
        Assert.NotNull(FindTouchable("World 0"));
    }

    [Fact]
    public void Enter_opens_no_world_that_the_wheel_has_taken_out_of_sight()
    {
        for (int i = 0; i < 20; i++)
            MakeWorld($"World {i}", GameType.Survival, minute: -i);
        Click("SinglePlayerWnd_TITLE");
        Press(Key.Down, Key.Down);
        Assert.Same(Rows.Find(static row => row.Text == "World 1")!.SceneObject, Scenes.FindOnly<MenuKeys>().Focus?.SceneObject);
        // The pointer is put over the list first so that the wheel turns it.
        Input.MovePointer(Screen.Size / 2f);
        Input.TurnWheel(-6f);
        Game.Step(60);
        Assert.Null(Scenes.FindOnly<MenuKeys>().Focus);
        Press(Key.Enter);
        // World 1 had the focus before it was scrolled away. Enter must not open it, and the
        // newest world is the one expected here.
        Assert.Equal("World 0", Menu.SavedGame!.GameName);
    }

    /// <summary>
    /// Opening, uploading and deleting are tried in turn. Here the lock is already held, so the
    /// refusal comes in place of the question whether to delete.
    /// </summary>
    [Theory]
    [InlineData("NewGameWnd_CREATIVE")]
    [InlineData("SinglePlayerWnd_UPLOAD_ONLINE")]
    [InlineData("SinglePlayerWnd_DELETE")]
    public void A_world_that_another_game_holds_is_left_alone_and_the_player_is_told(string clicked)
    {
        using WorldLock? other = WorldLock.TryTake(MakeWorld("Busy", GameType.Creative));
        Click("SinglePlayerWnd_TITLE", clicked);
        Assert.Equal(Language.Get("Game_WORLD_IS_OPEN"), Message);
        Press(Key.Enter);
        Assert.Equal(["Busy"], Rows.Select(static row => row.Text));
    }

    [Fact]
    public void A_world_whose_folder_was_renamed_is_no_new_one_and_the_list_shows_its_new_name()
    {
        string folder = MakeWorld("Old", GameType.Survival);
        Click("SinglePlayerWnd_TITLE");
        // The list on screen still shows the old name, so the click goes to a folder that is no
        // longer there.
        Directory.Move(folder, Path.Combine(Game.Folder, "New"));
        ClickText("Old");
        Assert.Equal(Language.Get("Game_WORLD_IS_GONE"), Message);
        Press(Key.Enter);
        Assert.Equal(["New"], Rows.Select(static row => row.Text));
        // Opening must not create the missing folder again, which would leave an empty world under
        // the old name.
        Assert.False(Directory.Exists(folder));
    }

    [Fact]
    public void A_world_that_is_opened_while_the_question_stands_is_not_deleted()
    {
        string world = MakeWorld("Busy", GameType.Creative);
        Click("SinglePlayerWnd_TITLE", "SinglePlayerWnd_DELETE");
        using WorldLock? other = WorldLock.TryTake(world);
        // The lock was taken after the question came up, so it has to be looked at again when the
        // answer is given.
        Click("SinglePlayerWnd_DELETE");
        Assert.Equal(Language.Get("Game_WORLD_IS_OPEN"), Message);
        Assert.True(File.Exists(Path.Combine(world, "level.dat")));
    }

    [Fact]
    public void A_long_list_has_few_rows_and_the_keys_reach_its_end()
    {
        for (int i = 0; i < 200; i++)
            MakeWorld($"World {i}", GameType.Survival, minute: -i);
        Click("SinglePlayerWnd_TITLE");
        for (int i = 0; i < 200; i++)
            Press(Key.Down);
        // 200 worlds share a handful of rows, which take on other worlds as the list moves. A row
        // object must therefore not be kept as if it belonged to one world.
        Assert.InRange(Rows.Count, 5, 10);
        Assert.NotNull(FindTouchable("World 199"));
        Press(Key.Enter);
        Assert.Equal("World 199", Menu.SavedGame!.GameName);

        // Escape gives the load up.
        Press(Key.Escape);
        Game.Step(60);
        Assert.True(TestGame.IsInMenu && Menu.Home.Enabled && !Menu.ProgressBar.Enabled);
    }

    [Fact]
    public void The_home_page_never_shows_without_the_last_worlds_picture_as_it_is_now()
    {
        string picture = Path.Combine(MakeWorld("Palace", GameType.Creative), "screen.png");
        // The same file is written twice in different sizes. The page shows it at half width, 455
        // and then 910, so a kept older picture would fail the second round.
        foreach (int width in (int[])[910, 1820])
        {
            Menu.Home.Enabled = false;
            File.WriteAllBytes(picture, new Texture(width, 512).ToPng());
            Menu.Home.Enabled = true;
            // No frame is stepped after the page is enabled, so the picture must be there at once.
            Assert.Equal(width / 2, Menu.Home.LastWorld.Texture?.Width);
        }
    }

    [Fact]
    public void Two_clicks_lead_back_into_the_last_world()
    {
        Game.Enter("Home");
        Game.SaveAndLeave();
        // Clears what entering the world left behind, so the values compared at the end must come
        // from the two clicks.
        Globals.Reset();
        Click("SinglePlayerWnd_TITLE");
        ClickText("Home");
        Game.WaitFor("the world", static () => TestGame.IsPlaying);
        Assert.Equal((GameType.Creative, MapType.Saved, "Home"), (Globals.GameType, Globals.MapType, Globals.WorldName));
    }
}
