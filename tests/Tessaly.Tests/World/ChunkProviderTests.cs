using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.Tests.Saves;
using Tessaly.World;

namespace Tessaly.Tests.World;

[Collection(ApplicationCollection.Name)]
public sealed class ChunkProviderTests : IDisposable
{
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
        _save.SavedChunks.Save();
        Assert.Equal([positions[0], positions[2], positions[1]], _provider.GetChunks(positions).Select(chunk => chunk.Position));

        _save.Restart();
        Assert.Equal([Mark.Id, Mark.Id, 0], NewProvider().GetChunks(positions).Select(chunk => chunk.GetBlock(1, 100, 1).Id));
    }

    [Fact]
    public void A_chunk_that_left_the_map_comes_back_with_its_edits_even_while_the_worker_is_busy()
    {
        using var gate = new ManualResetEventSlim();
        ThreadProcessor.AddTask(gate.Wait, ThreadProcessor.Priority.BelowNormal);
        var position = new Vector2i(20, 0);
        Chunk chunk = _provider.GetChunk(position)!;
        chunk.SetBlock(Mark, 1, 100, 1);
        _provider.DropChunks([chunk]);
        ThreadProcessor.Instance!.Clear();

        Chunk again = _provider.GetChunk(position)!;
        Assert.True(chunk.IsDisposed);
        Assert.Equal(Mark.Id, again.GetBlock(1, 100, 1).Id);
        again.SetBlock(Mark, 2, 100, 1);
        _provider.DropChunks([again]);
        gate.Set();
        ThreadProcessor.Instance.WaitForSaves();
        Assert.Equal(Mark.Id, _provider.GetChunk(position)!.GetBlock(2, 100, 1).Id);
    }

    [Fact]
    public void A_damaged_chunk_is_missing_and_its_file_is_left_alone()
    {
        LoggedErrors.Expect("can't be loaded");
        Vector2i[] positions = [new(20, 0), new(40, 0)];
        List<Chunk> chunks = _provider.GetChunks(positions);
        chunks.ForEach(chunk => chunk.WasChanged = true);
        _provider.SaveChunks(chunks);
        _save.SavedChunks.Save();
        string path = _save.RegionPath(20, 0);
        byte[] file = File.ReadAllBytes(path);
        new Random(1).NextBytes(file.AsSpan(8192 + 5));
        File.WriteAllBytes(path, file);
        _save.Restart();

        Assert.Equal([positions[1]], NewProvider().GetChunks(positions).Select(chunk => chunk.Position));
        Assert.Equal(file, File.ReadAllBytes(path));
    }

    [Fact]
    public void A_world_from_the_network_has_no_other_chunks_than_the_stored_ones()
    {
        _save.Chunks.SaveChunks([TestWorld.NewChunk(Vector2i.Zero), TestWorld.NewChunk(new Vector2i(1, 2))]);
        Globals.IsMultiplayerMode = true;
        try
        {
            var provider = new SinglePlayerChunkProvider(null, FileProcessor.Instance);
            Vector2i[] positions = [new(1, 2), new(1, 1), new(3, 0), new(0, 0)];
            Assert.Equal([new(1, 2), new(0, 0)], provider.GetChunks(positions).Select(chunk => chunk.Position));
        }
        finally
        {
            Globals.IsMultiplayerMode = false;
        }
    }

    private static SinglePlayerChunkProvider NewProvider() => new(
        new MapGenerator(MapGenerator.GeneratorType.CavesAndWood, 5, isChanged: false, mobGenerator: null), FileProcessor.Instance);
}
