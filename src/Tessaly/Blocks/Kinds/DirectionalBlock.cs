using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>
/// A block whose front looks at the player who placed it. The data holds the side: 5 north, 4 south, 3 east, 2 west.
/// </summary>
public abstract class DirectionalBlock(byte id, BlockMaterial material) : Block(id, material)
{
    public const CardinalDirections DefaultDirection = CardinalDirections.North;

    // For each side face, where it ends up when the block faces north, south, east or west.
    private static readonly CubeFace[][] ConvertRotation =
    [
        [CubeFace.Front, CubeFace.Back, CubeFace.Right, CubeFace.Left],
        [CubeFace.Back, CubeFace.Front, CubeFace.Left, CubeFace.Right],
        [CubeFace.Right, CubeFace.Left, CubeFace.Back, CubeFace.Front],
        [CubeFace.Left, CubeFace.Right, CubeFace.Front, CubeFace.Back],
    ];

    public override CardinalDirections GetDirection(int direction) =>
        direction is 2 or 3 or 4 ? (CardinalDirections)(5 - direction) : DefaultDirection;

    public override BlockMetaData GetMetaData(CardinalDirections direction, Map map, Vector3i cursorPos)
    {
        CardinalDirections front = IsPlacedRelativePlayer ? direction.Inverse() : direction;
        return front < CardinalDirections.Top ? new BlockMetaData((byte)(5 - (int)front), 0, Vector3i.Zero) : default;
    }

    public override CubeFace TransformFace(CubeFace localFace, CardinalDirections dir) =>
        localFace < CubeFace.Top && dir < CardinalDirections.Top ? ConvertRotation[(int)localFace][(int)dir] : localFace;

    public override bool Build(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, CubeFace? onlyFace = null) =>
        CubicBlockBuilder.BuildDirectionalCube(localPos, worldPos, map, mesh, onlyLight, blockData, onlyFace);

    protected override bool IsFaceVisible(CubeFace face, BlockData blockData, BlockData neighbor) =>
        base.IsFaceVisible(face, blockData, neighbor)
        || (neighbor.IsTransparent && !neighbor.IsStub && neighbor.Data != blockData.Data);
}
