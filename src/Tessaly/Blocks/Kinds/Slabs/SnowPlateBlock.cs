/*
 * Lays a flat layer on the floor of a cell, over firm ground or leaves, and breaks it once the
 * cell below is empty.
 */
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>A thin layer of snow. It melts away with the block below it.</summary>
public sealed class SnowPlateBlock : Block
{
    private static readonly Vector3 Size = new(1f, 0.125f, 1f);
    /// <summary>
    /// Equals -(1 - 0.125) / 2, so the layer's bottom lies at -0.5; it must change together with
    /// the height in Size.
    /// </summary>
    private static readonly Vector3 Offset = new(0f, -0.4375f, 0f);

    public SnowPlateBlock(byte id) : base(id, BlockMaterial.Snow) => IconLocalYScale = 0.125f;

    /// <summary>
    /// Checks the block under the new cell, not the one that was hit.
    /// </summary>
    public override bool CanBePlaced(Map map, CardinalDirections side, Vector3i hitPosition) =>
        map.GetBlock(hitPosition + side + Vector3i.Down) is { IsFirm: true } or LeavesBlock
        && base.CanBePlaced(map, side, hitPosition);

    public override void OnNeighborBlockChange(Map map, Vector3i position)
    {
        if (map.GetBlock(position + Vector3i.Down) == null)
            BreakBlock(map, position);
    }

    public override Vector3 GetSize(BlockData blockData) => Size;

    public override Vector3 GetCenterOffset(BlockData blockData) => Offset;
}
