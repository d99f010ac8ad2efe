using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>A fluid. There are two kinds each of water and of lava, and side by side they show no wall.</summary>
public abstract class FluidBlock(byte id, BlockMaterial material) : Block(id, material)
{
    public override int QuantityDropped() => 0;

    protected override bool IsFaceVisible(CubeFace face, BlockData blockData, BlockData neighbor) =>
        !(neighbor.IsFluid && neighbor.Block!.Material == Material) && base.IsFaceVisible(face, blockData, neighbor);
}
