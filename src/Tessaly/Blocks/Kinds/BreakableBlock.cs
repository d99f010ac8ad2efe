namespace Tessaly.Blocks;

/// <summary>
/// Glass and ice: nothing is left of them. Their faces lie a hair inside the cell, since a face that shared its plane with that of
/// a bed, or of each other, would flicker.
/// </summary>
public abstract class BreakableBlock(byte id, BlockMaterial material) : Block(id, material)
{
    private const float Hair = 1f / 256f;

    public override int QuantityDropped() => 0;

    protected override Vector3[][] InitVertices() => Array.ConvertAll(base.InitVertices(), static face =>
    {
        // Two opposite corners together point outwards, one unit long.
        Vector3 inwards = -(face[0] + face[2]) * Hair;
        return Array.ConvertAll(face, corner => corner + inwards);
    });
}
