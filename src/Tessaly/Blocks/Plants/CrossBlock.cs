/*
 * Hands the world mesh and the tool mesh of a block to CrossBuilder instead of building cube
 * faces.
 */
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>A block drawn as two upright pictures that cross.</summary>
public abstract class CrossBlock(byte id, BlockMaterial material) : GridBlock(id, material)
{
    public override Vector3 DroppabelItemScale => new(0.4f);

    /// <summary>
    /// The requested onlyFace is ignored, because the two pictures belong to no single side.
    /// </summary>
    public override bool Build(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, CubeFace? onlyFace = null) =>
        CrossBuilder.BuildCross(localPos, worldPos, map, mesh, onlyLight, blockData);

    public override MeshData BuildTool(byte metaData) => CrossBuilder.BuildCrossTool(this);
}
