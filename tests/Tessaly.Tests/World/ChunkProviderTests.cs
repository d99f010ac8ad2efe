/*
 * Checks where a chunk provider takes its chunks from: the save, edits that are not written yet,
 * or the generator. Edits are marked with one glass block, and a chunk without it must have been
 * made anew. SaveChunks hands chunks over, _save.Save() brings them to disk, and a Restart
 * followed by NewProvider plays the next run of the game on the same folder.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.World;

namespace Tessaly.Tests.World;

[Collection(ApplicationCollection.Name)]
public sealed class ChunkProviderTests : IDisposable
{
    /// <summary>
    /// Set at (1, 100, 1), where the generated land has id 0, so that the id there tells an edited
    /// chunk from a new one.
    /// </summary>
    private static readonly BlockData Mark = new(BlockSet.GLASS_ID, 0, 15, 1);

    private readonly TestSave _save = new();
    private readonly SinglePlayerChunkProvider _provider;

    public ChunkProviderTests() => _provider = NewProvider();

    public void Dispose() => _save.Dispose();

    [Fact]
    public void Changed_chunks_are_loaded_and_all_others_made_again()
    {
        Vector2i[] positions = [new(20, 0), new(21, 0), new(22, 0)];
        List<Chunk> chunks = _provider.GetChunks(positions);
        chunks[0].SetBlock(Mark, 1, 100, 1);
        chunks[2].SetBlock(Mark, 1, 100, 1);
        _provider.SaveChunks(chunks);
        _save.Save();
        // Stored chunks come first and generated ones after them, so the result need not follow
        // the order of the request.
        Assert.Equal([positions[0], positions[2], positions[1]], _provider.GetChunks(positions).Select(chunk => chunk.Position));

        _save.Restart();
        Assert.Equal([Mark.Id, Mark.Id, 0], NewProvider().GetChunks(positions).Select(chunk => chunk.GetBlock(1, 100, 1).Id));
    }

    [Fact]
    public void A_chunk_that_left_the_map_comes_back_with_its_edits_before_anything_is_written()
    {
        var position = new Vector2i(20, 0);
        Chunk chunk = _provider.GetChunk(position)!;
        chunk.SetBlock(Mark, 1, 100, 1);
        // Dropped from another thread, the chunk stays alive until the game ticks. Asking for it
        // before that must take it back, or the tick would dispose a chunk that is in use.
        var worker = new Thread(() => _provider.DropChunks([chunk]));
        worker.Start();
        worker.Join();
        Assert.Contains(chunk, _provider.LiveChunks);
        Assert.Same(chunk, _provider.GetChunk(position));
        _save.Game.Tick();
        Assert.False(chunk.IsDisposed);

        // From the test's own thread the chunk is disposed at once. The edit must then come back
        // from memory, as the save folder does not exist yet.
        _provider.DropChunks([chunk]);
        Assert.True(chunk.IsDisposed);
        Assert.Equal(Mark.Id, _provider.GetChunk(position)!.GetBlock(1, 100, 1).Id);
        Assert.False(Directory.Exists(_save.Folder));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_corrupt_chunk_becomes_new_land_only_once_a_copy_is_safe(bool isDiskFull)
    {
        LoggedErrors.Expect("can't be loaded");
        Vector2i[] positions = [new(20, 0), new(40, 0)];
        List<Chunk> chunks = _provider.GetChunks(positions);
        chunks.ForEach(chunk => chunk.SetBlock(Mark, 1, 100, 1));
        _provider.SaveChunks(chunks);
        _save.Save();
        string path = _save.RegionPath(20, 0);
        byte[] file = File.ReadAllBytes(path);
        // One flipped bit makes the first chunk unreadable, while the second still loads.
        file[8192 + 100] ^= 4;
        File.WriteAllBytes(path, file);
        _save.Restart();
        SinglePlayerChunkProvider provider = NewProvider();
        int losses = 0;
        provider.ChunkLost += () => losses++;
        using FailingDisk? disk = isDiskFull ? FailingDisk.Full() : null;

        // With a full disk no copy can be made, so the damaged chunk is withheld and only the
        // second one returned. Otherwise new land takes its place and follows the loaded chunk.
        Assert.Equal(isDiskFull ? [Mark.Id] : [Mark.Id, 0], provider.GetChunks(positions).Select(chunk => chunk.GetBlock(1, 100, 1).Id));
        if (isDiskFull)
            Assert.Null(provider.GetChunk(positions[0]));
        else
            Assert.Equal(file, File.ReadAllBytes(Assert.Single(Directory.GetFiles(Path.Combine(_save.Folder, "Damaged")))));
        // The loss is told once, even though the full disk case has asked for the chunk twice.
        Assert.Equal(1, losses);
        // The damaged file itself stays byte for byte as it was, in both cases.
        Assert.Equal(file, File.ReadAllBytes(path));
    }

    [Fact]
    public void A_world_from_the_network_has_no_other_chunks_than_the_stored_ones()
    {
        _save.Chunks.SaveChunks([TestWorld.NewChunk(Vector2i.Zero), TestWorld.NewChunk(new Vector2i(1, 2))]);
        Globals.IsMultiplayerMode = true;
        LoggedErrors.Expect("The chunk Vector2i(1, 1) can't be loaded");
        // Without a generator there is nothing to make land from, so positions that were not
        // stored are left out of the result instead of being filled.
        var provider = new SinglePlayerChunkProvider(null, FileProcessor.Instance);
        Vector2i[] positions = [new(1, 2), new(1, 1), new(3, 0), new(0, 0)];
        Assert.Equal([new(1, 2), new(0, 0)], provider.GetChunks(positions).Select(chunk => chunk.Position));
    }

    private static SinglePlayerChunkProvider NewProvider() => new(
        new MapGenerator(MapGenerator.GeneratorType.CavesAndWood, 5, isChanged: false, mobGenerator: null), FileProcessor.Instance);
}
