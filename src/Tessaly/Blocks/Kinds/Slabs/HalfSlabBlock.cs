using Tessaly.Foundation;

namespace Tessaly.Blocks;

/// <summary>A slab whose top is lit by its own cell even where two fill it.</summary>
public abstract class HalfSlabBlock(byte id, bool isDoubleSlab, BlockMaterial material) : SlabBlock(id, isDoubleSlab, material)
{
    public override Vector3i GetAlphaCoords(CubeFace face) => face == CubeFace.Top ? Vector3i.Zero : base.GetAlphaCoords(face);
}
