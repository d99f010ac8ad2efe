using BenchmarkDotNet.Attributes;
using Gallery;
using Tessaly.Foundation;
using Tessaly.World;

namespace Bench;

/// <summary>The light of all the land that a game opens with: 11 × 11 chunks on one core.</summary>
public class LandLightBench : ApplicationBench
{
    private List<Chunk> _chunks = [];

    [Params(5, 77, 130)]
    public int Seed { get; set; }

    protected override void SetUp()
    {
        Map map = SeededWorld.AddTo(new SceneObject("World"));
        SeededWorld.Generate(map, Seed, new Vector2i(3, 4), radius: 4);
        _chunks = [.. map.OfType<Chunk>()];
    }

    [Benchmark]
    public void Light() => LightComputer.ComputeAllLight(_chunks);
}
