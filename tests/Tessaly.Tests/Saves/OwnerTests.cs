/*
 * Plays a world whose files are deleted, replaced, cut short or held open between saves, and
 * checks which version of each chunk wins. The constructor saves three marked chunks of one region
 * and restarts, so each test begins with a stored world and nothing loaded. The other machine is
 * played by editing NBT records and writing region files directly, while Disk.BeforeStep and
 * FailingDisk break off a save at a chosen step. Find restarts again and reads the marks in the
 * order Home, Hut, Far. Restart also replaces the provider, so chunks fetched before it belong to
 * the old one.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.World;

namespace Tessaly.Tests.Saves;

/// <summary>Other programs take a region file away while its world is played, hold it, or put another one in its place.</summary>
[Collection(ApplicationCollection.Name)]
public sealed class OwnerTests : IDisposable
{
    /// <summary>
    /// Chunks 0 to 31 share a region, so all three are stored in r.0.0.mcr.
    /// </summary>
    private static readonly Vector2i Home = new(0, 0);
    private static readonly Vector2i Hut = new(1, 0);
    private static readonly Vector2i Far = new(20, 0);

    private readonly TestSave _save = new();
    private readonly string _path;
    private SinglePlayerChunkProvider _provider;

    public OwnerTests()
    {
        _path = _save.RegionPath(0, 0);
        _provider = NewProvider();
        foreach (Chunk chunk in _provider.GetChunks([Home, Hut, Far]))
            Mark(chunk, 1);
        Save();
        Restart();
    }

    public void Dispose() => _save.Dispose();

    [Theory]
    [InlineData("gone")]
    [InlineData("old")]
    [InlineData("cut off")]
    [InlineData("held")]
    public void A_save_brings_back_what_the_game_knows_of_a_region(string fate)
    {
        // Taken before Far gets its 2, so putting these bytes back undoes a save that the game has
        // already made.
        byte[] old = File.ReadAllBytes(_path);
        Mark(_provider.GetChunk(Far)!, 2);
        Save();
        FileStream? held = null;
        if (fate == "gone")
            File.Delete(_path);
        else if (fate == "held")
            held = new FileStream(_path, FileMode.Open, FileAccess.Read, FileShare.None);
        else
            File.WriteAllBytes(_path, fate == "old" ? old : old[..5000]);
        using (held)
        {
            // Nothing near the player has changed.
            Save();
            Mark(_provider.GetChunk(Hut)!, 3);
            Save();
        }
        // Far's 2 is in none of the files put in place, so it must come from what the game
        // remembers of its own save.
        Assert.Equal([1, 3, 2], Find());
        // Whatever was in the way may be of use to somebody.
        Assert.Equal(fate is "old" or "cut off", Directory.Exists(Path.Combine(_save.Folder, Salvage.FolderName)));
    }

    [Fact]
    public void What_another_machine_has_built_later_counts()
    {
        Chunk home = _provider.GetChunk(Home)!;
        // This copy is from before Far's 2 is saved. The file written below is thus newer for Home
        // but older for Far, and the save has to judge each chunk by itself.
        RegionFile newer = RegionFile.Load(_path)!;
        Mark(_provider.GetChunk(Far)!, 2);
        Save();
        var files = new NbtFileProcessor();
        NbtFile record = files.LoadFile(newer, Hut)!;
        // A record names its own chunk. Hut's serves as Home's once xPos is changed; the other
        // coordinate is 0 for both.
        record.Query<NbtCompound>("//Level").Set(new NbtInt("xPos", Home.X));
        Assert.True(files.SaveFile(newer, Home, record));
        File.WriteAllBytes(_path, newer.Contents);
        Mark(home, 3);
        Save();
        Assert.True(_save.Chunks.IsOutdated);
        // What is loaded is of no use any more.
        home.WasChanged = true;
        Save();
        // Home's 3 has given way to the foreign 1, while Far's 2 has been put back into the file.
        Assert.Equal([1, 1, 2], Find());
    }

    /// <summary>The other machine's files come when this game has saved already, and the first of a region while the player is there.</summary>
    [Fact]
    public void Land_that_only_animals_changed_or_that_was_new_gives_way_to_what_was_built_on_another_machine()
    {
        var files = new NbtFileProcessor();
        var remote = new Vector2i(40, 0);
        var arriving = new RegionFile([]);
        RegionFile region = RegionFile.Load(_path)!;
        NbtFile record = files.LoadFile(region, Home)!;
        // That machine's clock is years behind.
        files.SaveFile(region, Home, record, time: 2_000_000_000);
        File.WriteAllBytes(_path, region.Contents);
        Restart();
        Chunk home = _provider.GetChunk(Home)!;
        // 40 is beyond 31, so this chunk belongs to the next region, which has no file yet. It is
        // new land with a mark of its own, and the loop below doesn't save it.
        Mark(_provider.GetChunk(remote)!, 3);
        for (int i = 0; i < 3; i++)
        {
            // Only the flag is set and no block, which is how a chunk looks when just its animals
            // have changed.
            home.WasChanged = true;
            FileProcessor.Instance.Save([home]);
        }
        // This is the block that Mark and Read use: column 1, 1 of 16 by 16, each 128 high, at
        // height 100, so (16 + 1) * 128 + 100 = 2276.
        record.Query<NbtByteArray>("//Level/Data").Value[(1 * 16 + 1) * 128 + 100] = 2;
        // Home's record must be stored before xPos is changed, because the same tree is then used
        // for the remote chunk.
        files.SaveFile(region, Home, record);
        record.Query<NbtCompound>("//Level").Set(new NbtInt("xPos", remote.X));
        files.SaveFile(arriving, remote, new NbtFile(record.RootTag));
        File.WriteAllBytes(_path, region.Contents);
        File.WriteAllBytes(_save.RegionPath(remote.X, 0), arriving.Contents);
        Save();
        Restart();
        // The foreign 2 wins twice: over Home, where no block was changed here, and over the
        // remote chunk, although that was marked 3.
        Assert.Equal((2, 2), (Read(_provider.GetChunk(Home)!), Read(_provider.GetChunk(remote)!)));
    }

    [Theory]
    [InlineData("level.dat", true)]
    [InlineData("r.0.0.mcr", true)]
    [InlineData("r.0.0.mcr", false)]
    public void What_was_done_on_another_machine_counts_although_the_last_save_was_kept_from_its_place(string held, bool isOpen)
    {
        var files = new NbtFileProcessor();
        string path = Path.Combine(_save.Folder, "level.dat");
        NbtFile level = files.LoadFile(path);
        // The highest possible time makes this level later than whatever the game writes, so it
        // can be recognised at the end.
        level.Query<NbtCompound>("//Data").Set(new NbtLong("LastPlayed", long.MaxValue));
        RegionFile region = RegionFile.Load(_path)!;
        NbtFile record = files.LoadFile(region, Home)!;
        record.Query<NbtByteArray>("//Level/Data").Value[(1 * 16 + 1) * 128 + 100] = 2;
        files.SaveFile(region, Home, record, time: 2_000_000_000);
        Mark(_provider.GetChunk(Home)!, 3);
        // The save is committed, but one of its files can't be moved to its place. Save doesn't
        // throw here; the rest is left for the next save or the next start.
        Disk.BeforeStep = (_, path) =>
        {
            if (path.EndsWith(Path.Combine("save.committed", held)))
                throw new UnauthorizedAccessException();
        };
        try
        {
            Save();
        }
        finally
        {
            // The hook is static and would go on failing the later saves and other tests.
            Disk.BeforeStep = null;
        }
        // The other machine's files arrive while the unfinished save still waits with Home's 3.
        // Completing it blindly would write over them.
        files.SaveCompressedFile(path, level);
        File.WriteAllBytes(_path, region.Contents);
        if (isOpen)
            Save();
        else
            BreakOffDeletion();
        Assert.Equal([2, 1, 1], Find());
        Assert.Equal(long.MaxValue, Level.GetLastPlayed(File.ReadAllBytes(path)));
    }

    [Fact]
    public void Whichever_step_of_a_save_fails_what_is_built_next_is_saved()
    {
        bool hasFailed = true;
        // Each round lets one later step fail. If a save takes 7 steps, round 8 counts only 7, so
        // nothing fails, hasFailed turns false and the loop ends after one unbroken save.
        for (int step = 1; hasFailed; step++)
        {
            // Fetched anew in each round, since Find has replaced the provider.
            Chunk home = _provider.GetChunk(Home)!;
            Mark(home, 2);
            int count = 0;
            // Whether the failure gets out of Save depends on the step, so an exception is
            // accepted but not demanded.
            using (new FailingDisk(() => ++count == step))
                _ = Record.Exception(Save);
            hasFailed = count >= step;
            Mark(home, 3);
            Save();
            Assert.Equal([3, 1, 1], Find());
        }
    }

    [Theory]
    [InlineData("gone")]
    [InlineData("old")]
    [InlineData("held")]
    public void Land_whose_file_is_out_of_reach_waits_for_it_and_is_not_built_anew(string fate)
    {
        byte[] stored = File.ReadAllBytes(_path);
        using (FileStream? held = fate == "held" ? new FileStream(_path, FileMode.Open, FileAccess.Read, FileShare.None) : null)
        {
            if (fate == "gone")
                File.Delete(_path);
            else if (fate == "old")
                File.WriteAllBytes(_path, new RegionFile([]).Contents);
            // Instead of new land the provider returns null and names the file it waits for. An
            // empty region in place of the stored one counts as out of reach too.
            Assert.Equal((null, "r.0.0.mcr"), (_provider.GetChunk(Far), _provider.LateFile));
        }
        File.WriteAllBytes(_path, stored);
        Restart();
        Assert.Equal(1, Read(_provider.GetChunk(Far)!));
    }

    [Fact]
    public void New_land_waits_for_the_file_of_a_region_that_is_held_for_a_moment()
    {
        Mark(_provider.GetChunk(new Vector2i(5, 0))!, 2);
        var held = new FileStream(_path, FileMode.Open, FileAccess.Read, FileShare.None);
        // The timer runs on a pool thread, so the file is let go after 300 ms even while Save
        // blocks this one.
        using var end = new Timer(_ => held.Dispose(), null, dueTime: 300, Timeout.Infinite);
        Save();
        // A save that took the held file for a missing one could write a region with only the new
        // chunk in it.
        Assert.Equal([1, 1, 1], Find());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_the_player_carried_on_another_machine_counts_although_a_save_waits_for_a_file(bool comesMeanwhile)
    {
        _provider.GetChunk(Home);
        var files = new NbtFileProcessor();
        string path = Path.Combine(_save.Folder, "level.dat");
        NbtFile level = files.LoadFile(path);
        level.Query<NbtCompound>("//Data").Set(new NbtLong("LastPlayed", long.MaxValue));
        // Either the foreign level is there from the start and is itself held, or it arrives while
        // the save waits for the region.
        if (!comesMeanwhile)
            files.SaveCompressedFile(path, level);
        var held = new FileStream(comesMeanwhile ? _path : path, FileMode.Open, FileAccess.Read, FileShare.None);
        using var end = new Timer(_ =>
        {
            // The level is written before the region is released, so it is in place when the
            // waiting save goes on.
            if (comesMeanwhile)
                files.SaveCompressedFile(path, level);
            held.Dispose();
        }, null, dueTime: 300, Timeout.Infinite);
        Save();
        Assert.Equal(long.MaxValue, Level.GetLastPlayed(File.ReadAllBytes(path)));
    }

    [Fact]
    public void What_was_built_on_another_machine_counts_although_the_file_of_its_region_is_held_for_a_moment()
    {
        var files = new NbtFileProcessor();
        RegionFile region = RegionFile.Load(_path)!;
        NbtFile record = files.LoadFile(region, Home)!;
        record.Query<NbtByteArray>("//Level/Data").Value[(1 * 16 + 1) * 128 + 100] = 2;
        files.SaveFile(region, Home, record, time: 2_000_000_000);
        // Another chunk of the region needs saving, so the save has to write this file although
        // Home isn't loaded.
        _provider.GetChunk(Hut)!.WasChanged = true;
        File.WriteAllBytes(_path, region.Contents);
        var held = new FileStream(_path, FileMode.Open, FileAccess.Read, FileShare.None);
        using var end = new Timer(_ => held.Dispose(), null, dueTime: 300, Timeout.Infinite);
        Save();
        Assert.Equal([2, 1, 1], Find());
    }

    [Fact]
    public void Regions_far_behind_the_player_are_let_go()
    {
        // Chunk 200 lies in region 6, as 200 / 32 = 6.25, far from the region of the other tests.
        var remote = new Vector2i(200, 0);
        Mark(_provider.GetChunk(remote)!, 1);
        Save();
        Save();
        File.Delete(_save.RegionPath(remote.X, 0));
        // A deleted region that the game still remembered would be written again, as in the case
        // "gone". This one has been let go by the saves before, so its file stays away.
        Save();
        Assert.False(File.Exists(_save.RegionPath(remote.X, 0)));
    }

    private static SinglePlayerChunkProvider NewProvider() => new(
        new MapGenerator(MapGenerator.GeneratorType.Flat, 5, isChanged: false, mobGenerator: null), FileProcessor.Instance);

    private static void Mark(Chunk chunk, byte data) => chunk.SetBlock(new BlockData(BlockSet.GLASS_ID, data, 1, 1), 1, 100, 1);

    private static int Read(Chunk chunk) => chunk.GetBlock(1, 100, 1).Data;

    /// <summary>As the autosave does it.</summary>
    private void Save() => FileProcessor.Instance.Save([.. _provider.LiveChunks.Where(static chunk => chunk.NeedsSaving)]);

    private void Restart()
    {
        // If the restart throws, the assignment below isn't reached and the old provider stays.
        _save.Restart();
        _provider = NewProvider();
    }

    /// <summary>The world is opened while another program holds a file of the old save.</summary>
    private void BreakOffDeletion()
    {
        Disk.BeforeStep = static (step, path) =>
        {
            if (step != "delete")
                return;
            // Taking level.dat away first leaves the old save half deleted, as if the deletion had
            // stopped midway.
            File.Delete(Path.Combine(path, "level.dat"));
            throw new IOException();
        };
        // The exception is caught so that the hook is cleared in any case; the restart in Find
        // must be able to finish the deletion. IsType asks for exactly IOException, so an error of
        // a derived type from File.Delete would not pass.
        Exception? refusal = Record.Exception(Restart);
        Disk.BeforeStep = null;
        Assert.IsType<IOException>(refusal);
    }

    /// <summary>The marks that the next game finds in the three chunks.</summary>
    private IEnumerable<int> Find()
    {
        Restart();
        return _provider.GetChunks([Home, Hut, Far]).OrderBy(static chunk => chunk.Position.X).Select(Read);
    }
}
