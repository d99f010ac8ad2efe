/*
 * Hangs a thin panel on the side of a firm block and lets it fall without that block. The
 * direction in the data points away from the wall, so its inverse gives both the supporting
 * neighbor and the way the panel is shifted; the two must agree.
 */
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>Hangs on a wall and is climbed. Its data tells the side of the wall, in the numbers of directional blocks.</summary>
public sealed class LadderBlock : AsymmetricBlock
{
    private const float Thickness = 0.125f;

    public LadderBlock(byte id) : base(id, BlockMaterial.Ladder) => IsCube = false;

    public override bool IsPlacedRelativePlayer => false;

    /// <summary>
    /// The values below Top are the four sides. An empty cell gives null, which fails the pattern
    /// as farmland does.
    /// </summary>
    public override bool CanBePlaced(Map map, CardinalDirections side, Vector3i hitPosition) =>
        side < CardinalDirections.Top
        && map.GetBlock(hitPosition) is { IsFirm: true } and not FarmlandBlock
        && base.CanBePlaced(map, side, hitPosition);

    public override void OnNeighborBlockChange(Map map, Vector3i position) =>
        FallWithout(map, position + GetDirection(map.GetBlockData(position).Data).Inverse(), position);

    public override Vector3 GetSize(BlockData blockData) =>
        GetDirection(blockData.Data) is CardinalDirections.North or CardinalDirections.South
            ? new Vector3(1f, 1f, Thickness)
            : new Vector3(Thickness, 1f, 1f);

    /// <summary>
    /// The shift is (1 - 0.125) / 2 = 0.4375; half the thickness more makes 0.5, flush with the
    /// wall.
    /// </summary>
    public override Vector3 GetCenterOffset(BlockData blockData) =>
        Vector3i.Map2ScenePosition(GetDirection(blockData.Data).Inverse()) * ((1f - Thickness) / 2f);

    public override Rect GetFace(CubeFace face, byte metaData) =>
        face < CubeFace.Top ? Faces[(int)CubeFace.Front] : default;

    public override Rect GetPreviewFace(CubeFace face, byte metaData) => Faces[(int)CubeFace.Front];

    public override MeshData BuildTool(byte metaData) =>
        CubicBlockBuilder.BuildCubeTool(this, metaData, new Vector3(-0.6f, 0.6f, 0f));
}
