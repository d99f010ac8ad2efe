/*
 * Checks how worlds are found, moved, replaced, set aside and deleted in the data folder, and how
 * the settings and the price list are read. Most tests lay out folders, often with MakeWorld, and
 * then call GetSavedGames, which also moves, removes or sets aside folders; therefore they look at
 * the disk as well as at the list. Folders that were written a moment ago may still be in the
 * middle of a copy, so tests that expect a clean-up call LetTimePass first. CreativeGamesMoved and
 * Disk.BeforeStep are static: the first is reset to make the move run again, the second must be
 * cleared after use.
 */
using System.Runtime.Versioning;
using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.Settings;

namespace Tessaly.Tests.Saves;

[Collection(ApplicationCollection.Name)]
public sealed class FileHelperTests : IDisposable
{
    /// <summary>
    /// The value is above int.MaxValue, so the constant needs unchecked to become the negative int
    /// that an exception carries as its HResult.
    /// </summary>
    private const int AccessDenied = unchecked((int)0x80070005);
    private readonly TestApplication _application = new();
    /// <summary>
    /// Field initialisers run from top to bottom, so the application exists before the component is
    /// added.
    /// </summary>
    private readonly FileHelper _files = new SceneObject("Menu").Add<FileHelper>();

    private string Root => Path.Combine(_application.DataFolder, "Saved");

    public void Dispose() => _application.Dispose();

    [Fact]
    public void Old_worlds_move_to_the_creative_ones()
    {
        Assert.Empty(_files.GetSavedGames(onlyCreative: false));
        // Two of the worlds bear the names of the group folders themselves. The one called
        // Creative has to end up as Creative/Creative, and Saved then holds nothing but the group
        // folder.
        foreach (string name in new[] { "A", "Creative", "Survival" })
            MakeWorld(name);
        Assert.Equal(["A", "Creative", "Survival"], _files.GetSavedGames(onlyCreative: true).Select(static game => game.GameName).Order());
        Assert.True(OptionsStorage.CreativeGamesMoved);
        Assert.Equal(["Creative"], Directory.GetDirectories(Root).Select(Path.GetFileName));
        Assert.Equal(3, _files.GetSavedGames(onlyCreative: false).Count);
    }

    [Theory]
    [InlineData("http://web.example/worlds")]
    [InlineData("http://web.example/worlds/")]
    public void The_address_of_shared_worlds_may_lack_its_last_slash(string address)
    {
        // Either spelling must lead to the same two addresses, with exactly one slash before what
        // is appended.
        File.WriteAllText(Path.Combine(_application.DataFolder, "settings.txt"), $"WorldWebAddress = {address}");
        Assert.Equal(("http://web.example/worlds/upload", "http://web.example/worlds/rooms/"), (Constants.WorldUploadURL, Constants.WorldDownloadURL));
    }

    [Fact]
    public void Worlds_are_listed_by_their_last_save()
    {
        // Made in the order 10, 12, 11, so that neither the order of creation nor that of the
        // names gives the expected 12, 11, 10 by chance.
        MakeWorld("Creative/ten", hour: 10);
        MakeWorld("Survival/twelve", hour: 12);
        MakeWorld("Creative/eleven", hour: 11);
        Assert.Equal(["twelve", "eleven", "ten"], _files.GetSavedGames(onlyCreative: false).Select(static game => game.GameName));
        Assert.Equal(["eleven", "ten"], _files.GetSavedGames(onlyCreative: true).Select(static game => game.GameName));
    }

    [Fact]
    public void No_world_is_lost_by_its_name_or_by_the_damage_of_another()
    {
        // Names that also mean something in the layout: region is the folder for land, Creative
        // and Survival are the groups. Four names in two groups make the 8 worlds expected below.
        foreach (string name in new[] { "region", "Creative", "Survival", "Home" })
        {
            MakeWorld("Creative/" + name);
            MakeWorld("Survival/" + name);
        }
        // A world with an unreadable level stays in the list, marked as corrupt, and must not keep
        // the other seven out.
        File.WriteAllText(Path.Combine(Root, "Creative/Home/level.dat"), "noise");
        // These two hold neither a level nor land. Once they are old enough they have to vanish,
        // which leaves four folders in each group.
        Directory.CreateDirectory(Path.Combine(Root, "Creative/without level/region"));
        Directory.CreateDirectory(Path.Combine(Root, "Survival/empty"));
        LetTimePass();
        // The second run starts the move of old worlds again over folders that are already in
        // their place; it must find the same 8 and move nothing.
        for (int run = 0; run < 2; run++)
        {
            OptionsStorage.CreativeGamesMoved = false;
            List<SavedGame> games = _files.GetSavedGames(onlyCreative: false);
            Assert.Equal((8, "Home"), (games.Count, games.Single(static game => game.IsCorrupt).GameName));
        }
        Assert.Equal(4, _files.GetSavedGames(onlyCreative: false).Count(static game => game.GameType == GameType.Survival));
        Assert.Equal(4, Directory.GetDirectories(Path.Combine(Root, "Creative")).Length);
        Assert.Equal(4, Directory.GetDirectories(Path.Combine(Root, "Survival")).Length);
    }

    [Theory]
    [InlineData("Saved/Creative/Backups/Castle.zip")]
    [InlineData("Saved/Survival/Notes/2026/plan.txt")]
    [InlineData("Saved/Notes/plan.txt")]
    [InlineData("Saved/Creative/__MACOSX/Castle/region/._r.0.0.mcr")]
    [InlineData("__MACOSX/region/._r.0.0.mcr")]
    public void Files_that_are_the_players_own_stay_where_they_are(string file)
    {
        // The two .mcr cases end like land, but they lie under __MACOSX and begin with a dot and
        // an underscore; they have to be left alone like any note or archive.
        string path = Path.Combine(_application.DataFolder, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, "mine");
        MakeWorld("Creative/Home");
        // Setting anything aside fails the test at once, also if the file could still be found
        // later.
        _files.WorldSetAside += static (name, _) => Assert.Fail($"{name} counts as damaged.");
        Assert.Equal("Home", Assert.Single(_files.GetSavedGames(onlyCreative: false)).GameName);
        Assert.True(File.Exists(path));
    }

    [Fact]
    public void A_world_that_was_unpacked_into_a_folder_of_its_name_is_listed_and_deleted_as_any_other()
    {
        // The name climbs out of Saved, so the world lies in Farm/Farm beside it. The outer folder
        // has no level of its own, only the note.
        MakeWorld("../Farm/Farm");
        string note = Path.Combine(_application.DataFolder, "Farm/note.txt");
        File.WriteAllText(note, "mine");
        SavedGame world = Assert.Single(_files.GetSavedGames(onlyCreative: false));
        Assert.Equal("Farm", world.GameName);
        world.Delete();
        // Deleting takes the inner folder only; the note in the outer one belongs to the player.
        Assert.Equal((false, true), (world.Exists, File.Exists(note)));
    }

    /// <summary>
    /// The rights of a folder do not hold back a superuser, so the test needs an ordinary user, and
    /// Unix file modes are not available on Windows.
    /// </summary>
    [OrdinaryUserFact]
    [UnsupportedOSPlatform("windows")]
    public void A_closed_folder_hides_no_world_and_its_name_is_taken()
    {
        MakeWorld("A");
        MakeWorld("Creative/Home");
        MakeWorld("Z");
        // One closed folder lies among the old worlds, one among the creative ones and one inside
        // a world that is about to be moved.
        string[] closed = [Path.Combine(Root, "Closed"), Path.Combine(Root, "Creative/Closed"), Path.Combine(Root, "Z/Closed")];
        foreach (string folder in closed)
        {
            File.WriteAllText(Path.Combine(Directory.CreateDirectory(folder).FullName, "diary.txt"), "mine");
            // The file goes in first, since without any rights the folder can no longer be written
            // to.
            File.SetUnixFileMode(folder, UnixFileMode.None);
        }
        try
        {
            Assert.Equal(["A", "Home", "Z"], _files.GetSavedGames(onlyCreative: false).Select(static game => game.GameName).Order());
            // A folder that cannot be read counts as the player's own, so its name is not given to
            // a new world.
            Assert.True(WorldFolders.IsPlayersOwn(closed[0]));
            Assert.True(WorldFolders.IsPlayersOwn(closed[1]));
        }
        finally
        {
            // The rights have to come back even after a failure, or Dispose could not remove the
            // folders. Listing may have moved Z to Creative/Z along with its closed folder, so
            // both places are tried and those that do not exist are skipped.
            foreach (string folder in closed.Append(Path.Combine(Root, "Creative/Z/Closed")).Where(Directory.Exists))
                File.SetUnixFileMode(folder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        }
    }

    [Fact]
    public void A_folder_with_nothing_but_a_file_managers_notes_is_as_good_as_empty()
    {
        string folder = Directory.CreateDirectory(Path.Combine(Root, "Creative/Home")).FullName;
        foreach (string name in new[] { ".DS_Store", "desktop.ini" })
            File.WriteAllText(Path.Combine(folder, name), "");
        // Without this the folder would be too young to be removed, as a copy might still be
        // arriving in it.
        LetTimePass();
        Assert.False(WorldFolders.IsPlayersOwn(folder));
        Assert.Empty(_files.GetSavedGames(onlyCreative: false));
        Assert.False(Directory.Exists(folder));
    }

    [Theory]
    [InlineData("Saved/Creative/Home", "region")]
    [InlineData("Saved/Creative/Home", ".")]
    [InlineData("Saved/Creative/Home", "region/old")]
    [InlineData("Home", "region")]
    public void Land_without_a_level_is_set_aside_unless_a_game_has_it_open(string folder, string land)
    {
        string path = Path.Combine(_application.DataFolder, folder);
        // Path.Combine keeps the "." of the second case, which puts the land right into the
        // world's folder; the third hides it one level below region.
        File.WriteAllText(Path.Combine(Directory.CreateDirectory(Path.Combine(path, land)).FullName, "r.0.0.mcr"), "land");
        var told = new List<string>();
        _files.WorldSetAside += (_, place) => told.Add(place);
        // While the lock is held the land must be neither listed nor set aside.
        using (WorldLock.TryTake(path))
            Assert.Empty(_files.GetSavedGames(onlyCreative: false));
        Assert.Empty(told);

        // Called after the lock is released, so that neither a game nor a running copy can be the
        // reason to leave the land alone.
        LetTimePass();
        Assert.Empty(_files.GetSavedGames(onlyCreative: false));
        // The second listing must find nothing more to set aside, as Assert.Single below allows
        // one report only.
        Assert.Empty(_files.GetSavedGames(onlyCreative: false));
        // The folder moves whole: the land lies under the reported place by the same inner path as
        // before.
        Assert.Equal("land", File.ReadAllText(Path.Combine(Assert.Single(told), land, "r.0.0.mcr")));
        Assert.False(Directory.Exists(path));
    }

    [Theory]
    [InlineData("Saved/Creative/Home")]
    [InlineData("Saved/Home")]
    [InlineData("Home")]
    public void A_world_that_is_still_being_copied_stays_in_one_piece_and_no_new_one_begins_in_it(string folder)
    {
        _files.WorldSetAside += static (name, _) => Assert.Fail($"{name} counts as damaged.");
        string path = Path.Combine(_application.DataFolder, folder);
        Directory.CreateDirectory(path);
        // The test plays a copy step by step: an empty folder, an empty region, land, and at last
        // the level. LetTimePass is not called, so the folder stays young and must be left alone
        // at each step.
        Assert.Empty(_files.GetSavedGames(onlyCreative: false));
        Directory.CreateDirectory(Path.Combine(path, "region"));
        Assert.Empty(_files.GetSavedGames(onlyCreative: false));
        // A copy keeps the dates of its files.
        File.WriteAllText(Path.Combine(path, "region/r.0.0.mcr"), "land");
        // The file looks old although it has just arrived, so its date must not be taken as a sign
        // that the copy is over.
        File.SetLastWriteTime(Path.Combine(path, "region/r.0.0.mcr"), new DateTime(2026, 1, 1));
        Assert.Empty(_files.GetSavedGames(onlyCreative: false));
        // The unfinished copy already holds its name, so that a new world cannot begin in the same
        // folder.
        Assert.True(WorldFolders.IsPlayersOwn(path));

        new NbtFileProcessor().SaveCompressedFile(Path.Combine(path, "level.dat"), new NbtFile());
        // The listings above may have ended the move of old worlds; resetting the flag lets the
        // now complete world be picked up from its old place.
        OptionsStorage.CreativeGamesMoved = false;
        SavedGame world = Assert.Single(_files.GetSavedGames(onlyCreative: false));
        // Read through the path of the listed world, since listing may have moved it.
        Assert.Equal("land", File.ReadAllText(Path.Combine(world.Path.FullName, "region/r.0.0.mcr")));
    }

    [Fact]
    public void A_world_whose_first_save_was_committed_and_then_cut_off_is_listed()
    {
        // The only level lies in save.committed and none in the world's own folder, so the world
        // appears only if the committed save is taken into account.
        string committed = Directory.CreateDirectory(Path.Combine(Root, "Survival/Home/save.committed")).FullName;
        new NbtFileProcessor().SaveCompressedFile(Path.Combine(committed, "level.dat"), new NbtFile());
        Assert.Equal("Home", Assert.Single(_files.GetSavedGames(onlyCreative: false)).GameName);
    }

    [Theory]
    [InlineData("Fun/save.committed", "Mine")]
    [InlineData("Fun/save.open", "Mine")]
    [InlineData("Fun/region", "Saved/Creative/Castle/region")]
    [InlineData("Fun/pictures", "Mine")]
    [InlineData("Fun", "Mine")]
    public void A_copied_world_with_a_link_in_it_touches_none_of_the_players_own_files(string link, string target)
    {
        MakeWorld("Creative/Castle");
        Write("Saved/Creative/Castle/region/r.0.0.mcr", "castle");
        Write("Mine/plan.txt", "mine");
        // Bait for a search that follows links: this folder looks like a world by its level.dat,
        // and the empty one below looks like something to tidy away.
        Write("Mine/Another program/level.dat", "mine");
        Directory.CreateDirectory(Path.Combine(_application.DataFolder, "Mine/Empty"));
        // With this case a committed save waits to be finished. Putting its r.0.0.mcr into region
        // would go through the link and overwrite the castle's land.
        if (link.EndsWith("region", StringComparison.Ordinal))
            Write("Saved/Creative/Fun/save.committed/r.0.0.mcr", "fun");
        string path = Path.Combine(Root, "Creative", link);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        // The target is given relative to the folder that holds the link, since that is where a
        // relative link is resolved from.
        Directory.CreateSymbolicLink(path, Path.GetRelativePath(Path.GetDirectoryName(path)!, Path.Combine(_application.DataFolder, target)));
        string before = ListFiles();

        // The list itself does not matter here, only what making it does to the disk.
        _files.GetSavedGames(onlyCreative: false);
        Assert.Equal(before, ListFiles());

        void Write(string name, string text)
        {
            string file = Path.Combine(_application.DataFolder, name);
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text);
        }

        // A folder adds its path and a file its path and text, so removed, added and changed
        // entries all show. Fun is not covered, as listing may rightly change it. Sorting is
        // needed because the file system promises no order.
        string ListFiles() => string.Join('\n', new[] { "Mine", "Saved/Creative/Castle" }.SelectMany(
            folder => Directory.GetFileSystemEntries(Path.Combine(_application.DataFolder, folder), "*", SearchOption.AllDirectories)
                .Select(static entry => File.Exists(entry) ? entry + File.ReadAllText(entry) : entry).Order()));
    }

    [Fact]
    public void A_world_that_the_player_keeps_elsewhere_stays_in_the_list()
    {
        string elsewhere = Directory.CreateDirectory(Path.Combine(_application.DataFolder, "Other disk", "Worlds")).FullName;
        foreach (string name in new[] { "Castle", "Group/Hut" })
        {
            MakeWorld("Creative/" + name);
            // For Group/Hut the whole Group folder is moved and linked, so the world lies one
            // level below the link.
            string folder = Path.Combine(Root, "Creative", name.Split('/')[0]);
            Directory.Move(folder, Path.Combine(elsewhere, Path.GetFileName(folder)));
            Directory.CreateSymbolicLink(folder, Path.Combine(elsewhere, Path.GetFileName(folder)));
        }
        // The second run shows that the first left the links and what they lead to in place.
        for (int run = 0; run < 2; run++)
        {
            Assert.Equal(["Castle", "Hut"], _files.GetSavedGames(onlyCreative: false).Select(static game => game.GameName).Order());
            // A lock that cannot be taken through the link gives null here, and the call on it
            // fails the test.
            WorldLock.TryTake(Path.Combine(Root, "Creative/Castle"))!.Dispose();
        }
    }

    [Theory]
    [InlineData(false, 18)]
    [InlineData(true, 18)]
    [InlineData(true, AccessDenied)]
    public void A_world_comes_to_the_others_also_where_they_lie_on_another_disk(bool isReplacing, int error)
    {
        if (isReplacing)
            MakeWorld("Creative/Home");
        string room = Path.Combine(_application.DataFolder, "Downloaded", "1");
        Directory.CreateDirectory(Path.Combine(room, "region"));
        File.WriteAllText(Path.Combine(room, "level.dat"), "");
        File.WriteAllText(Path.Combine(room, "region", "r.0.0.mcr"), "land");
        // Only a step on the room's own folder fails, not one on the files in it. Moving the
        // folder in one go is thus impossible, and Replace has to bring its content over in
        // another way.
        Disk.BeforeStep = (_, path) =>
        {
            if (path == room)
                throw new IOException("The way leads to another disk", error);
        };
        try
        {
            WorldFolders.Replace(Path.Combine(Root, "Creative", "Home"), room);
        }
        finally
        {
            // The hook is static and would otherwise reach into the tests that follow.
            Disk.BeforeStep = null;
        }
        Assert.Equal("land", File.ReadAllText(Path.Combine(Root, "Creative", "Home", "region", "r.0.0.mcr")));
        // Neither the replaced world nor a half-made copy may stay beside the new one.
        Assert.Single(Directory.GetDirectories(Path.Combine(Root, "Creative")));
    }

    [Fact]
    public void What_was_copied_from_a_disc_is_replaced_and_deleted_though_it_is_marked_as_read_only()
    {
        string source = Path.Combine(_application.DataFolder, "Disc");
        string level = Path.Combine(Directory.CreateDirectory(source).FullName, "level.dat");
        File.WriteAllText(level, "old");
        File.SetAttributes(level, FileAttributes.ReadOnly);
        var copy = new DirectoryInfo(Path.Combine(_application.DataFolder, "Downloaded", "copy"));
        new DirectoryInfo(source).CopyTo(copy, [".dat"]);
        // The source is still marked as read-only, so the copy must have dropped the mark.
        Assert.False(Assert.Single(copy.GetFiles()).IsReadOnly);

        // As Windows does.
        Disk.BeforeStep = (step, _) =>
        {
            // A new FileInfo is made at each step because an existing one keeps the attributes it
            // has once read. Writing and deleting succeed only if the mark is taken off before the
            // rename or the delete.
            if (step is "rename" or "delete" && new FileInfo(level) is { Exists: true, IsReadOnly: true })
                throw new UnauthorizedAccessException();
        };
        try
        {
            SafeFile.WriteAllText(level, "new");
            Assert.Equal("new", File.ReadAllText(level));
            // Marked again, so that deleting has to deal with the mark by itself.
            File.SetAttributes(level, FileAttributes.ReadOnly);
            Disk.Delete(source);
            Assert.False(Directory.Exists(source));
        }
        finally
        {
            Disk.BeforeStep = null;
        }
    }

    [Fact]
    public void The_price_list_is_kept_enciphered()
    {
        LoggedErrors.Expect("Error decrypting");
        string path = Constants.PriceListFilePath;
        FileHelper.RewritePriceList("");
        Assert.Equal(("", 16), (FileHelper.LoadPriceList(), new FileInfo(path).Length));
        // Exactly 16 bytes of text make a file of 32, so a text that fills its block takes up one
        // more.
        FileHelper.RewritePriceList("16 bytes of text");
        Assert.Equal(("16 bytes of text", 32), (FileHelper.LoadPriceList(), new FileInfo(path).Length));
        // Ten bytes are no whole block of 16, so deciphering fails. The caller gets an empty text
        // and no exception, and the error goes to the log, as announced at the start.
        File.WriteAllBytes(path, File.ReadAllBytes(path)[..10]);
        Assert.Equal("", FileHelper.LoadPriceList());
    }

    /// <summary>Nobody can still be copying what lies in the data folder. The clock was wrong when some of it was written.</summary>
    private void LetTimePass()
    {
        // Folders are dated eleven minutes back and files a year ahead. A clean-up that still
        // happens has therefore gone by the folders and was not held up by a file from the future.
        foreach (string folder in Directory.GetDirectories(_application.DataFolder, "*", SearchOption.AllDirectories))
            Directory.SetLastWriteTime(folder, DateTime.Now.AddMinutes(-11));
        foreach (string file in Directory.GetFiles(_application.DataFolder, "*", SearchOption.AllDirectories))
            File.SetLastWriteTime(file, DateTime.Now.AddYears(1));
    }

    /// <summary>
    /// The name is a path below Saved, such as A, Creative/A or ../Farm/Farm. The hour dates
    /// level.dat alone; the folders keep the present time and so count as young until LetTimePass
    /// is called.
    /// </summary>
    private void MakeWorld(string name, int hour = 9)
    {
        string path = Path.Combine(Root, name);
        Directory.CreateDirectory(Path.Combine(path, "region"));
        new NbtFileProcessor().SaveCompressedFile(Path.Combine(path, "level.dat"), new NbtFile());
        File.SetLastWriteTime(Path.Combine(path, "level.dat"), new DateTime(2026, 1, 1, hour, 0, 0));
    }
}
