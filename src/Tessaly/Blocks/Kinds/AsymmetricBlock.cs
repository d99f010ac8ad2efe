using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>A directional block that doesn't fill its cell, so that its box turns along with its pictures.</summary>
public abstract class AsymmetricBlock(byte id, BlockMaterial material) : DirectionalBlock(id, material)
{
    public override bool Build(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, CubeFace? onlyFace = null) =>
        CubicBlockBuilder.BuildAsymmetricCube(localPos, worldPos, map, mesh, onlyLight, blockData, onlyFace);
}
