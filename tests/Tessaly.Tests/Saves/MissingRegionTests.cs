/*
 * Plays a small flat world whose region file r.0.0.mcr is moved away, held open or brought back,
 * and checks what saving and loading make of it. The constructor marks three chunks of that region
 * with 1, saves them and drops Far, so that Home and Hut stay loaded. Tests then change marks
 * through Mark, call Save, and use Wait to let the time allowed for a missing file run out. Find
 * restarts the save and reads the marks back in the order Home, Hut, Far.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.World;

namespace Tessaly.Tests.Saves;

/// <summary>Another program takes a region file away while its world is played, and perhaps brings it back.</summary>
[Collection(ApplicationCollection.Name)]
public sealed class MissingRegionTests : IDisposable
{
    /// <summary>
    /// All three lie in region 0, 0, as a region spans 32 by 32 chunks and 20 is still below 32.
    /// One file therefore decides the fate of them all.
    /// </summary>
    private static readonly Vector2i Home = new(0, 0);
    private static readonly Vector2i Hut = new(1, 0);
    private static readonly Vector2i Far = new(20, 0);

    private readonly TestSave _save = new();
    private readonly SinglePlayerChunkProvider _provider;
    private readonly string _path;
    private readonly string _away;

    public MissingRegionTests()
    {
        _provider = NewProvider();
        _path = _save.RegionPath(0, 0);
        _away = Path.Combine(Application.DataFolder, "away");
        foreach (Chunk chunk in _provider.GetChunks([Home, Hut, Far]))
            Mark(chunk, 1);
        Save();
        // Once dropped, Far is no longer among the live chunks that Save picks from, so its mark
        // shows whether the contents of the file have survived.
        _provider.DropChunks([_provider.LiveChunks.Single(static chunk => chunk.Position == Far)]);
        Save();
    }

    public void Dispose() => _save.Dispose();

    [Fact]
    public void A_file_that_is_back_for_the_next_save_has_lost_nothing_and_is_copied()
    {
        byte[] stored = TakeAway();
        Mark(Live(Home), 2);
        // The save must stop and name the file instead of starting a new one at the same path,
        // which would be in the way of the old one.
        Assert.Equal("r.0.0.mcr", Assert.Throws<MissingRegionException>(Save).Files);
        Assert.False(File.Exists(_path));

        File.Move(_away, _path);
        Save();
        // Home's 2 comes from the loaded chunk and Far's 1 from the returned file, so the save has
        // merged both.
        Assert.Equal([2, 1, 1], Find());
        Assert.Equal(stored, File.ReadAllBytes(Assert.Single(Copies)));
    }

    [Fact]
    public void A_file_that_stays_away_leaves_what_is_loaded_and_new_land()
    {
        TakeAway();
        Assert.Throws<MissingRegionException>(Save);
        Mark(Live(Home), 2);
        // It is given a few seconds.
        Assert.Throws<MissingRegionException>(Save);
        Wait();
        Save();
        // Hut keeps its 1 without having been changed, because it was still loaded. Far was known
        // only to the lost file and starts again as new land with 0.
        Assert.Equal([2, 1, 0], Find());
        Assert.False(Directory.Exists(Path.Combine(_save.Folder, Salvage.FolderName)));
    }

    [Fact]
    public void An_old_file_that_comes_back_over_a_new_one_costs_neither()
    {
        byte[] stored = TakeAway();
        Mark(Live(Home), 2);
        Assert.Throws<MissingRegionException>(Save);
        Wait();
        Save();
        Save();
        // The saves after Wait have made a new file at this path, so the move has to overwrite it.
        File.Move(_away, _path, overwrite: true);
        Mark(Live(Hut), 3);
        Assert.Throws<MissingRegionException>(Save);
        Save();
        Assert.Equal(stored, File.ReadAllBytes(Assert.Single(Copies)));
        // Home's 2 was in the overwritten file and Far's 1 only in the old one; neither may be
        // lost, nor Hut's new 3.
        Assert.Equal([2, 3, 1], Find());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Land_whose_file_is_out_of_reach_waits_for_it_and_is_not_built_anew(bool isHeld)
    {
        LoggedErrors.Expect("can't be loaded for now");
        var told = new List<string>();
        _provider.FilesMissed += told.Add;
        _provider.ChunkLost += () => told.Add("held");
        // FileShare.None makes other attempts to open the file fail, so it is there but can't be
        // read.
        FileStream? held = isHeld ? new FileStream(_path, FileMode.Open, FileAccess.Read, FileShare.None) : null;
        if (!isHeld)
            TakeAway();
        Assert.Null(_provider.GetChunk(Far));
        Assert.Null(_provider.GetChunk(Far));
        // Both requests get null at once, but nobody is told until the time is up, and then just
        // once.
        Assert.Empty(told);
        Wait();
        Assert.Null(_provider.GetChunk(Far));
        Assert.Equal([isHeld ? "held" : "r.0.0.mcr"], told);

        held?.Dispose();
        if (!isHeld)
            File.Move(_away, _path);
        Wait();
        Assert.Equal(1, Read(_provider.GetChunk(Far)!));
        Save();
        Assert.Equal([1, 1, 1], Find());
    }

    [Fact]
    public void Land_whose_file_stays_away_becomes_new_land_in_a_while()
    {
        LoggedErrors.Expect("can't be loaded for now");
        TakeAway();
        Assert.Null(_provider.GetChunk(Far));
        Assert.Throws<MissingRegionException>(Save);
        Wait();
        Save();
        Assert.Equal(0, Read(_provider.GetChunk(Far)!));
    }

    [Fact]
    public void A_new_region_is_no_missing_one()
    {
        // No file has ever existed for this region, so the first save must create it without
        // throwing.
        Mark(_provider.GetChunk(new Vector2i(-5, 40))!, 1);
        Save();
        Assert.True(File.Exists(_save.RegionPath(-5, 40)));
    }

    [Fact]
    public void A_save_that_a_power_cut_left_behind_writes_over_no_file_that_has_come_back_since()
    {
        byte[] stored = TakeAway();
        Mark(Live(Home), 2);
        Assert.Throws<MissingRegionException>(Save);
        Wait();
        // The disk fails as soon as the folder save.committed exists: the save is complete but not
        // yet in place. The move below, which doesn't overwrite, works only because the path is
        // still empty. Restart then finishes the save and has to copy the returned file first.
        using (new FailingDisk(() => Directory.Exists(Path.Combine(_save.Folder, "save.committed"))))
            Assert.Throws<IOException>(Save);
        File.Move(_away, _path);
        _save.Restart();
        Assert.Equal(stored, File.ReadAllBytes(Assert.Single(Copies)));
    }

    private string[] Copies => Directory.GetFiles(Path.Combine(_save.Folder, Salvage.FolderName));

    private static SinglePlayerChunkProvider NewProvider() => new(
        new MapGenerator(MapGenerator.GeneratorType.Flat, 5, isChanged: false, mobGenerator: null), FileProcessor.Instance);

    private static void Mark(Chunk chunk, byte data) => chunk.SetBlock(new BlockData(BlockSet.GLASS_ID, data, 1, 1), 1, 100, 1);

    private static int Read(Chunk chunk) => chunk.GetBlock(1, 100, 1).Data;

    private static void Wait() => Application.Step(6d);

    /// <summary>
    /// Single throws if the chunk isn't loaded, so a test can't mark a chunk that Save would not
    /// see.
    /// </summary>
    private Chunk Live(Vector2i position) => _provider.LiveChunks.Single(chunk => chunk.Position == position);

    /// <summary>As the autosave does it.</summary>
    private void Save() => FileProcessor.Instance.Save([.. _provider.LiveChunks.Where(_save.Chunks.NeedsSaving)]);

    private byte[] TakeAway()
    {
        File.Move(_path, _away);
        return File.ReadAllBytes(_away);
    }

    /// <summary>The marks that the next game finds in the three chunks.</summary>
    private IEnumerable<int> Find()
    {
        _save.Restart();
        return NewProvider().GetChunks([Home, Hut, Far]).OrderBy(static chunk => chunk.Position.X).Select(Read);
    }
}
