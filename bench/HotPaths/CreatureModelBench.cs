using BenchmarkDotNet.Attributes;
using Engine.Desktop;
using Tessaly.Creatures;

namespace Bench;

/// <summary>
/// A frame in which creatures of all kinds walk before the camera: clips, bones and draws, without minds or the driver's time.
/// </summary>
[MemoryDiagnoser]
public class CreatureModelBench : ApplicationBench
{
    private SceneRenderer _renderer = null!;
    private SceneObject _herd = null!;

    [Params(80, 500)]
    public int Count { get; set; }

    protected override void SetUp()
    {
        _renderer = DrawWithoutDriver();
        _herd = new SceneObject("Herd");
        new SceneObject("Camera", _herd) { LocalPosition = new Vector3(10f, 2f, -30f) }.Add<Camera>();
        for (int i = 0; i < Count; i++)
        {
            var root = new SceneObject("Creature", _herd) { LocalPosition = new Vector3(i % 20, 0f, i / 20) };
            CreatureModels.Add(root, CreatureModels.Kinds[i % CreatureModels.Kinds.Count]).Play("Walk");
        }
    }

    [Benchmark]
    public int Frame()
    {
        _herd.LocalPosition = Vector3.Transform(Vector3.UnitX * 5f, Rotations.FromEuler(0f, (float)(Time.Now * 15d % 360d), 0f));
        Application.Step(1d / 60d);
        return _renderer.DrawCount;
    }
}
