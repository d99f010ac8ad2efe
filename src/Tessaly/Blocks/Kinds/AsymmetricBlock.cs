using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>A directional block that fills only a part of its cell.</summary>
public abstract class AsymmetricBlock(byte id, BlockMaterial material) : DirectionalBlock(id, material)
{
    public override bool Build(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, Block block,
        CubeFace? onlyFace = null) =>
        CubicBlockBuilder.BuildAsymmetricCube(localPos, worldPos, map, mesh, onlyLight, blockData, block, onlyFace);

    // The builder turns the corners, so they are those of a block that faces north.
    protected override Vector3[][] InitVertices()
    {
        var cell = new BlockData(this, 0, 1, 1);
        return CubicBlockBuilder.Bounds2Vertices(new Bounds(GetCenterOffset(cell), GetSize(cell) / 2f));
    }
}
