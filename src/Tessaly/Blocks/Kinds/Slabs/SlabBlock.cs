using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>A slab that brings its own light, and leaves out the faces that its neighbours cover.</summary>
public abstract class SlabBlock(byte id, bool isDoubleSlab, BlockMaterial material) : HalfHighBlock(id, isDoubleSlab, material)
{
    // An opaque cell holds no light of its own, so a new slab takes the brightest light around it.
    public override void OnBlockAdded(Map map, Vector3i position)
    {
        int skyLight = 1;
        int blockLight = 1;
        foreach (Vector3i direction in Vector3i.Directions)
        {
            BlockData neighbor = map.GetBlockData(position + direction);
            if (neighbor.IsStub || !neighbor.IsTransparent)
                continue;
            skyLight = Math.Max(skyLight, neighbor.SkyLight);
            blockLight = Math.Max(blockLight, neighbor.BlockLight);
        }
        map.SetBlockLite(map.GetBlockData(position).WithLight(skyLight, blockLight), position);
    }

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
