/*
 * Measures what it costs to remove one block and put it back, with the light recomputed after
 * each. SetUp builds chunks of stone up to a fixed height, hollows three rooms into them and puts
 * a torch in one. EditTwice then works on the cell that Place selects and leaves stone there
 * again, so each invocation starts from the same blocks.
 */
using BenchmarkDotNet.Attributes;
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Bench;

/// <summary>One edit with all the light that changes by it: a block goes and comes back.</summary>
[MemoryDiagnoser]
public class RelightBench : ApplicationBench
{
    private const int Ground = 64;
    private Map _map = null!;
    private BlockData _stone;

    /// <summary>On open ground, in a dark cave, in a cave lit by a torch, and in a hall's ceiling.</summary>
    [Params("ground", "cave", "torch cave", "ceiling")]
    public string Place { get; set; } = "";

    /// <summary>
    /// Each of these cells is stone after SetUp: height 63 is the top layer, and 30 lies just above
    /// the caves, whose upper corner is at 29.
    /// </summary>
    private Vector3i Position => Place switch
    {
        "ground" => new Vector3i(0, Ground - 1, 0),
        "ceiling" => new Vector3i(0, Ground - 1, 40),
        "torch cave" => new Vector3i(40, 30, 0),
        _ => new Vector3i(0, 30, 0),
    };

    protected override void SetUp()
    {
        _map = new SceneObject("Map").Add<Map>();
        _map.Init(new Bounds2i(Vector2i.Zero, 5), Bounds2i.Infinite, 5);
        // NewChunk reads this field, so it is set before the chunks are made.
        _stone = new BlockData(BlockSet.STONE_ID, 0, 1, 1);
        foreach (Vector2i position in Positions())
            _map.SetChunk(NewChunk(position));
        Hollow(new Vector3i(-6, 26, -6), new Vector3i(6, 29, 6));
        Hollow(new Vector3i(34, 26, -6), new Vector3i(46, 29, 6));
        Hollow(new Vector3i(-6, Ground - 10, 34), new Vector3i(6, Ground - 2, 46));
        // The torch comes after Hollow, which would otherwise overwrite its cell.
        _map.SetBlockAndRecompute(new BlockData(BlockSet.TORCH_ID, 0, 1, 1), new Vector3i(40, 26, 0), invokeEvent: false);
    }

    /// <summary>
    /// Both edits count as operations, so the reported time is that of one.
    /// </summary>
    [Benchmark(OperationsPerInvoke = 2)]
    public void EditTwice()
    {
        _map.RemoveBlock(Position);
        LightComputer.RecomputeBlockLight(Position);
        _map.SetBlockAndRecompute(_stone, Position, invokeEvent: false);
    }

    private static IEnumerable<Vector2i> Positions()
    {
        List<Vector2i> positions = [];
        new Bounds2i(Vector2i.Zero, 5).GetVectorsIntoList(positions);
        return positions;
    }

    private Chunk NewChunk(Vector2i position)
    {
        ChunkContent content = ChunkContent.Create();
        // The height sits above the lowest four bits of the index: 1023 >> 4 is 63 and gives
        // stone, 1024 >> 4 is 64 and gives an empty block.
        for (int i = 0; i < Chunk.BlocksCount; i++)
            content.Blocks[i] = (i >> 4 & 127) < Ground ? _stone : new BlockData(0).WithLight(15, 1);
        Array.Fill(content.HeightMap, (byte)Ground);
        return new Chunk(position, content);
    }

    private void Hollow(Vector3i min, Vector3i max)
    {
        foreach (Vector3i cell in new Bounds3i(min, max))
            _map.SetBlock(new BlockData(0).WithLight(1, 1), cell);
    }
}
