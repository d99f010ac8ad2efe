using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>The lower half of a cell, or two halves that fill it.</summary>
public abstract class SlabBlock : Block
{
    private static readonly Vector3 HalfSize = new(1f, 0.5f, 1f);
    private static readonly Vector3 HalfOffset = new(0f, -0.25f, 0f);

    protected SlabBlock(byte id, bool isDoubleSlab, BlockMaterial material) : base(id, material)
    {
        IsDoubleSlab = isDoubleSlab;
        if (!isDoubleSlab)
            IconLocalYScale = HalfSize.Y;
    }

    public bool IsDoubleSlab { get; }

    public override bool IsFirm => IsDoubleSlab;

    /// <summary>The name of the whole block that a variant is cut from.</summary>
    public abstract string GetFullSlabName(int metaData);

    public override int QuantityDropped() => IsDoubleSlab ? 2 : 1;

    public override Vector3 GetSize(BlockData blockData) => IsDoubleSlab ? Vector3.One : HalfSize;

    public override Vector3 GetCenterOffset(BlockData blockData) => IsDoubleSlab ? Vector3.Zero : HalfOffset;
}
