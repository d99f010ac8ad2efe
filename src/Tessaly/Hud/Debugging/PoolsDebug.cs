using Engine.Widgets;
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.World;

namespace Tessaly.Hud;

/// <summary>Shows on its label how many objects wait in the busiest pools, and how many may. For developers.</summary>
public sealed class PoolsDebug : Component
{
    protected override void OnEnabled() => StartRoutine(Refresh(SceneObject.Get<Label>()!));

    private static IEnumerator<Wait?> Refresh(Label label)
    {
        yield return null;
        while (true)
        {
            label.Text = $"Pools: {Fill(MeshData.Cache)} md, {Fill(ChunkContent.Cache)} cc, {Fill(ChunkletGO.Cache)} cgo";
            yield return Wait.Seconds(1);
        }
    }

    private static string Fill<T>(PoolBase<T> pool) where T : class, IPoolable => $"{pool.Count}/{pool.MaxCapacity}";
}
