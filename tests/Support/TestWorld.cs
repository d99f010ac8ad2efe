/*
 * Builds a flat map inside a test application and lets tests read, change and step it. The
 * constructor creates the scene with its script host, thread processor and map, then fills the
 * window with chunks from NewChunk. Place and Remove go through the map's own methods, while Step
 * and the two waits hand control to the application, which runs the frames. Dispose ends that
 * application.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Tests;

/// <summary>A small world of stone under the open sky, in an application without a window.</summary>
internal sealed class TestWorld : IDisposable
{
    public const int GroundHeight = 64;

    public static readonly BlockData Air = new BlockData(0).WithLight(15, 1);

    /// <summary>
    /// A field initialiser runs before the constructor's body, so the application exists by the
    /// time the first scene object is made.
    /// </summary>
    private readonly TestApplication _application = new();

    /// <param name="radius">How many chunks the window reaches out from chunk (0, 0).</param>
    public TestWorld(int radius = 1)
    {
        var scene = new SceneObject("Test world");
        scene.Add<ScriptHost>();
        scene.Add<ThreadProcessor>();
        Map = scene.Add<Map>();
        Map.Init(new Bounds2i(Vector2i.Zero, radius), Bounds2i.Infinite, seed: 5);
        // Both ends are included: a radius of 1 gives x and z from -1 to 1, which is 9 chunks.
        for (int x = -radius; x <= radius; x++)
            for (int z = -radius; z <= radius; z++)
                Map.SetChunk(NewChunk(new Vector2i(x, z)));
    }

    public Map Map { get; }

    public BlockData this[int x, int y, int z] => Map.GetBlockData(x, y, z);

    public static BlockData Cell(byte id, byte data = 0) => new(id, data, 1, 1);

    /// <summary>Stone up to the ground on bedrock.</summary>
    public static Chunk NewChunk(Vector2i position)
    {
        ChunkContent content = ChunkContent.Create();
        BlockData stone = Cell(BlockSet.STONE_ID);
        for (int x = 0; x < Chunk.SizeX; x++)
            for (int y = 0; y < Chunk.SizeY; y++)
                for (int z = 0; z < Chunk.SizeZ; z++)
                    content.Blocks[Chunk.Index(x, y, z)] =
                        y == 0 ? Cell(BlockSet.BEDROCK_ID) : y < GroundHeight ? stone : Air;
        // Has to agree with the loop above: the highest stone is at y = 63 and the first air at y
        // = 64, so the map holds the height of the first free cell.
        Array.Fill(content.HeightMap, (byte)GroundHeight);
        return new Chunk(position, content);
    }

    public bool Place(byte id, int x, int y, int z) =>
        Map.SetBlockAndRecompute(Cell(id), new Vector3i(x, y, z), invokeEvent: true);

    public bool Remove(int x, int y, int z) => Map.RemoveBlock(new Vector3i(x, y, z));

    public void Step(int frames = 1, double seconds = 1d / 60d) => _application.Step(frames, seconds);

    public void WaitFor(string what, Func<bool> isThere) => _application.WaitFor(what, isThere);

    /// <summary>Steps until the workers have done all that was queued.</summary>
    public void WaitForWorkers()
    {
        Step();
        // A missing ThreadProcessor does not match the pattern and counts as not idle, so the wait
        // goes on instead of failing on null.
        WaitFor("an end of all work", static () => ThreadProcessor.Instance is { IsIdle: true });
    }

    public void Dispose() => _application.Dispose();
}
