using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>A block drawn as two upright pictures that cross.</summary>
public abstract class CrossBlock : Block
{
    protected CrossBlock(byte id, BlockMaterial material) : base(id, material)
    {
        IsCube = false;
        Transparent = true;
    }

    public override Vector3 DroppabelItemScale => new(0.4f);

    public virtual Rect GetFace(byte metaData) => Faces[0];

    public override Rect GetPreviewFace(CubeFace face, byte metaData) => GetFace(0);

    public override bool Build(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData) =>
        CrossBuilder.BuildCross(localPos, worldPos, map, mesh, onlyLight, blockData);

    public override MeshData BuildTool(byte metaData) => CrossBuilder.BuildCrossTool(this);
}
