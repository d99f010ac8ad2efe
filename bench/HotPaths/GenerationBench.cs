using BenchmarkDotNet.Attributes;
using Tessaly.Foundation;
using Tessaly.World;

namespace Bench;

/// <summary>One decorated chunk on one core, as a mean over land of all kinds. The aim is half a millisecond.</summary>
public class GenerationBench
{
    private readonly ChunkContent _content = new();
    private readonly ChunkSculptor _sculptor = new(5);
    private int _next;

    [Benchmark]
    public void DecoratedChunk()
    {
        _next = (_next + 1) % 4096;
        _sculptor.Fill(new Vector2i(_next / 64 * 3 - 96, _next % 64 * 3 - 96), _content);
    }
}
