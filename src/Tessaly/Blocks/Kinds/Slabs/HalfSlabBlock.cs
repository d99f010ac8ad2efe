using Tessaly.Foundation;

namespace Tessaly.Blocks;

/// <summary>A slab whose top is lit by its own cell, single or double.</summary>
public abstract class HalfSlabBlock(byte id, bool isDoubleSlab, BlockMaterial material) : HalfHighBlock(id, isDoubleSlab, material)
{
    public override Vector3i GetAlphaCoords(CubeFace face) => face == CubeFace.Top ? Vector3i.Zero : base.GetAlphaCoords(face);
}
