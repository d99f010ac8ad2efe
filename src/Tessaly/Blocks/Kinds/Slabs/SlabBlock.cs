using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>A slab that brings its own light, and leaves out the faces that its neighbours cover.</summary>
public abstract class SlabBlock(byte id, bool isDoubleSlab, BlockMaterial material) : HalfHighBlock(id, isDoubleSlab, material)
{
    public override Vector3i GetAlphaCoords(CubeFace face) =>
        !IsDoubleSlab && face == CubeFace.Top ? Vector3i.Zero : base.GetAlphaCoords(face);

    protected override bool IsFaceVisible(CubeFace face, BlockData blockData, BlockData neighbor)
    {
        if (IsDoubleSlab)
            return base.IsFaceVisible(face, blockData, neighbor);
        if (neighbor.IsStub)
            return false;
        return face switch
        {
            CubeFace.Top => true,
            CubeFace.Bottom => neighbor.IsTransparent || neighbor.IsPartlyTransparent,
            _ => neighbor.IsTransparent,
        };
    }
}
