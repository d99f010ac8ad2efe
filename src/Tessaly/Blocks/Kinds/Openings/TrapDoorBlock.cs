using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.Sounds;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>
/// A hatch on the side of a block. Bits 0 and 1 of its data tell the side, bit 2 whether it is open: then it stands
/// against the block that carries it, else it lies at the top of its cell.
/// </summary>
public sealed class TrapDoorBlock : Block
{
    private const float Thickness = 0.1875f;
    private const float Offset = 0.4062f;

    private static readonly CardinalDirections[] Sides =
        [CardinalDirections.West, CardinalDirections.South, CardinalDirections.East, CardinalDirections.North];

    // Where an open one stands, in the scene.
    private static readonly Vector3[] Walls = [Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitX, -Vector3.UnitZ];

    public TrapDoorBlock(byte id, BlockMaterial material) : base(id, material) => IconLocalYScale = Thickness;

    public override bool IsPlacedRelativePlayer => false;

    /// <summary>An open one above a ladder is climbed like the ladder's last rung.</summary>
    public static bool IsRung(Map map, Vector3i cell) =>
        map.GetBlockData(cell) is { Block: TrapDoorBlock } hatch && IsOpen(hatch) && map.GetBlock(cell + Vector3i.Down) is LadderBlock;

    public override bool CanBePlaced(Map map, CardinalDirections side, Vector3i hitPosition) =>
        side < CardinalDirections.Top
        && map.GetBlock(hitPosition) is { IsFirm: true } or { Id: BlockSet.SLAB_ID }
        && base.CanBePlaced(map, side, hitPosition);

    public override BlockMetaData GetMetaData(CardinalDirections direction, Map map, Vector3i cursorPos) =>
        new((byte)Array.IndexOf(Sides, direction < CardinalDirections.Top ? direction : CardinalDirections.East), 0, Vector3i.Zero);

    public override bool OnBlockActivated(Map map, Vector3i position, byte metadata)
    {
        Audio.PlayDoor(isOpening: !IsOpen(map.GetBlockData(position)));
        OpeningRules.Toggle(map, position);
        return true;
    }

    public override void OnNeighborBlockChange(Map map, Vector3i position) =>
        FallWithout(map, position + GetDirection(map.GetBlockData(position).Data).Inverse(), position);

    public override CardinalDirections GetDirection(int direction) => Sides[direction & 3];

    public override Vector3 GetSize(BlockData blockData)
    {
        if (!IsOpen(blockData))
            return new Vector3(1f, Thickness, 1f);
        return Walls[blockData.Data & 3].X != 0f ? new Vector3(Thickness, 1f, 1f) : new Vector3(1f, 1f, Thickness);
    }

    public override Vector3 GetCenterOffset(BlockData blockData) =>
        (IsOpen(blockData) ? Walls[blockData.Data & 3] : Vector3.UnitY) * Offset;

    /// <summary>Whoever climbs out would hit their head on the panel.</summary>
    public override void AddCollisionBoxesToList(
        Map map, int x, int y, int z, AABB entityAABB, List<AABB> collisionList, Entity? entity)
    {
        if (!IsRung(map, new Vector3i(x, y, z)))
            base.AddCollisionBoxesToList(map, x, y, z, entityAABB, collisionList, entity);
    }

    public override Rect GetPreviewFace(CubeFace face, byte metaData) =>
        Faces[(int)(face < CubeFace.Top ? CubeFace.Left : CubeFace.Top)];

    public override bool Build(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, CubeFace? onlyFace = null) =>
        TrapDoorBuilder.BuildTrapDoor(localPos, worldPos, map, mesh, onlyLight, blockData);

    public override MeshData BuildTool(byte metaData) => TrapDoorBuilder.BuildDoorTool(this);

    protected override void SetFaces(byte[] tc)
    {
        Array.Fill(Faces, ConvertCoords(tc[0], tc[1], 1f, 0.125f));
        Faces[(int)CubeFace.Top] = ConvertCoords(tc[0], tc[1]);
        Faces[(int)CubeFace.Bottom] = ConvertCoords(tc[0] + 1, tc[1], -1f);
    }

    // The faces are those of a closed one, so some look elsewhere when it stands.
    protected override Vector3i GetFaceDirection(CubeFace face, byte metaData) => face switch
    {
        CubeFace.Right when (metaData & OpeningRules.Open) != 0 => Vector3i.Up,
        CubeFace.Left when (metaData & OpeningRules.Open) != 0 => Vector3i.Down,
        _ => Vector3i.Directions[(int)face].RotateAroundYAxis((metaData & 3) * -90),
    };

    protected override bool IsFaceVisible(CubeFace face, BlockData blockData, BlockData neighbor) =>
        face >= CubeFace.Top
        || base.IsFaceVisible(face, blockData, neighbor)
        || (neighbor.Id == Id && neighbor.Data != blockData.Data && (IsOpen(neighbor) || IsOpen(blockData)));

    private static bool IsOpen(BlockData blockData) => (blockData.Data & OpeningRules.Open) != 0;
}
