using Tessaly.Foundation;

namespace Tessaly.Blocks;

/// <summary>A see-through block with one picture for all its faces, and a flat icon.</summary>
public abstract class GridBlock : Block
{
    protected GridBlock(byte id, BlockMaterial material) : base(id, material)
    {
        IsCube = false;
        Transparent = true;
    }

    public virtual Rect GetFace(byte metaData) => Faces[0];

    public override Rect GetPreviewFace(CubeFace face, byte metaData) => GetFace(0);
}
