/*
 * Times the writing and reading of a thousand generated chunks through one ChunkProcessor. SetUp
 * generates the chunks and saves them once. Save then writes that same list again and again, and
 * Load reads the same positions back.
 */
using BenchmarkDotNet.Attributes;
using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.World;

namespace Bench;

/// <summary>A thousand chunks to and from one region file. Packing and unpacking should be nearly all of it.</summary>
[SimpleJob(launchCount: 1, warmupCount: 1, iterationCount: 3)]
public class SaveBench : ApplicationBench
{
    /// <summary>
    /// A grid 32 wide: index 33 becomes (1, 1), and the last one, 999, becomes (7, 31).
    /// </summary>
    private static readonly Vector2i[] Positions =
        [.. Enumerable.Range(0, 1000).Select(static i => new Vector2i(i % 32, i / 32))];

    private ChunkProcessor _files = null!;
    private List<Chunk> _chunks = [];

    protected override void SetUp()
    {
        OptionsStorage.Init();
        var scene = new SceneObject("Bench");
        scene.Add<ThreadProcessor>();
        scene.Add<Map>().Init(new Bounds2i(Vector2i.Zero, 40), Bounds2i.Infinite, seed: 5);
        _files = scene.Add<ChunkProcessor>();
        FileBase.Init(new SavedGame(Path.Combine(Application.DataFolder, "World"), "World"));
        var generator = new MapGenerator(MapGenerator.GeneratorType.CavesAndWood, seed: 5, isChanged: true, mobGenerator: null);
        _chunks = [.. Positions.Select(generator.GenerateChunk)];
        // Load needs saved chunks even when Save hasn't run before it.
        _files.SaveChunks(_chunks);
    }

    [Benchmark]
    public void Save() => _files.SaveChunks(_chunks);

    [Benchmark]
    public int Load()
    {
        List<Chunk> chunks = _files.LoadChunks(Positions);
        // Disposing happens within the measured call, so its cost is part of the result.
        chunks.ForEach(static chunk => chunk.Dispose());
        return chunks.Count;
    }
}
