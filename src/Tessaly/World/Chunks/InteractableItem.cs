using Tessaly.Blocks;
using Tessaly.Foundation;

namespace Tessaly.World;

/// <summary>
/// A block that takes part in the life of its chunk. Randomly ticked blocks stand at world cells;
/// blocks that emit particles stand at the same cells with x negated, as the scene counts them.
/// </summary>
public readonly record struct InteractableItem(Vector3i Position, Block Block)
{
    public void OnTick() => Block.UpdateTick(Map.Instance!, Position);
}
