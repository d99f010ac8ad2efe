using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.Sounds;
using Tessaly.World;
using static Tessaly.Blocks.BlockSet;

namespace Tessaly.Blocks;

/// <summary>
/// A door of two cells that share bits 0 to 2 of their data: which way it was placed, and whether it is open.
/// Bit 3 marks the upper half.
/// </summary>
public sealed class DoorBlock : Block
{
    private const byte UpperHalf = 8;
    private const float Thickness = 0.125f;
    private const float Nudge = 0.03f;

    private static readonly CardinalDirections[] Facings =
        [CardinalDirections.South, CardinalDirections.West, CardinalDirections.North, CardinalDirections.East];

    // By the low three bits of the data: the wall of the cell, in the scene, against which the panel stands.
    private static readonly Vector3[] Walls =
    [
        Vector3.UnitZ, Vector3.UnitX, -Vector3.UnitZ, -Vector3.UnitX,
        Vector3.UnitX, -Vector3.UnitZ, -Vector3.UnitX, Vector3.UnitZ,
    ];

    // By the direction of a first wing: where it stands, seen from the second.
    private static readonly Vector3i[] FirstWings = [Vector3i.Right, Vector3i.Back, Vector3i.Left, Vector3i.Forward];

    private Rect[] _lowerFaces = [];
    private Rect[] _upperFaces = [];

    public DoorBlock(byte id, BlockMaterial material) : base(id, material) => IsCube = false;

    protected override bool HoldsAnimals => true;

    public override byte IdDropped(byte blockMetaData) => Id switch
    {
        CLOSED_WOOD_DOOR_ID or OPENED_WOOD_DOOR_ID => WoodDoorItem,
        CLOSED_IRON_DOOR_ID or OPENED_IRON_DOOR_ID => IronDoorItem,
        CellDoorId => CellDoorItem,
        _ => throw new InvalidOperationException("unknown door block id"),
    };

    public override bool CanBePlaced(Map map, CardinalDirections side, Vector3i hitPosition)
    {
        Vector3i lower = hitPosition + side;
        BlockMaterial? inTheWay = map.GetBlock(lower)?.Material;
        return side == CardinalDirections.Top
            && inTheWay != BlockMaterial.Snow && inTheWay != BlockMaterial.Grass
            && map.GetBlock(hitPosition) is { IsFirm: true }
            && IsFree(map, lower + Vector3i.Up)
            && base.CanBePlaced(map, side, hitPosition);
    }

    /// <summary>Beside a closed door that looks the same way it becomes the other wing, hinged on the far side.</summary>
    public override BlockMetaData GetMetaData(CardinalDirections direction, Map map, Vector3i cursorPos)
    {
        int facing = direction switch
        {
            CardinalDirections.North => 2,
            CardinalDirections.South => 0,
            CardinalDirections.East => 3,
            _ => 1,
        };
        BlockData neighbor = map.GetBlockData(cursorPos + Vector3i.Up + FirstWings[facing]);
        int data = neighbor.Id == Id && neighbor.Data == facing ? (facing + 3) | OpeningRules.Open : facing;
        return new BlockMetaData((byte)data, (byte)(data | UpperHalf), Vector3i.Up);
    }

    public override bool OnBlockActivated(Map map, Vector3i position, byte metadata)
    {
        BlockData cell = map.GetBlockData(position);
        Audio.PlayDoor(isOpening: !IsDoorOpen(map, position.X, position.Y, position.Z));
        Vector3i? otherHalf = FindOtherHalf(map, position, cell);
        OpeningRules.Toggle(map, position);
        if (otherHalf is { } other)
            OpeningRules.Toggle(map, other);
        return true;
    }

    public override void OnNeighborBlockChange(Map map, Vector3i position) =>
        FallWithout(map, position + Vector3i.Down, position);

    public override bool BreakBlock(Map map, Vector3i position, float? particlesLight = null)
    {
        BlockData cell = map.GetBlockData(position);
        if (cell.Block is not DoorBlock)
            return false;
        Vector3i? otherHalf = FindOtherHalf(map, position, cell);
        RemoveCell(map, position);
        if (otherHalf is { } other)
            RemoveCell(map, other);
        ShowCrumbs(position, cell, particlesLight);
        return true;
    }

    public override bool IsHalfMissing(Map map, Vector3i position) => FindOtherHalf(map, position, map.GetBlockData(position)) == null;

    /// <summary>Creatures that pass or break doors ask this.</summary>
    public bool IsDoorOpen(Map map, int x, int y, int z) =>
        (GetFullMetadata(map, x, y, z) & OpeningRules.Open) != 0 != IsSecondWing(map, new Vector3i(x, y, z));

    /// <summary>
    /// Whether the door keeps creatures out. A second wing whose first is gone looks like an open door, so what stands behind its panel
    /// has to tell: that of an open door has the wall there.
    /// </summary>
    public bool IsInTheWay(Map map, Vector3i position)
    {
        Vector3 wall = Walls[map.GetBlockData(position).Data & 7];
        return !IsDoorOpen(map, position.X, position.Y, position.Z)
            || !map.GetBlockData(Vector3i.Scene2MapPosition(Vector3i.Map2ScenePosition(position) + wall)).IsObstacle;
    }

    /// <summary>An open panel leaves a body little room to aim, so whoever lives brushes past it.</summary>
    public override void AddCollisionBoxesToList(
        Map map, int x, int y, int z, AABB entityAABB, List<AABB> collisionList, Entity? entity)
    {
        if (!GivesWay(map, new Vector3i(x, y, z), entity))
            base.AddCollisionBoxesToList(map, x, y, z, entityAABB, collisionList, entity);
    }

    /// <summary>Moves whoever brushes past an open panel to where there is room for it.</summary>
    public override void OnEntityCollidedWithBlock(Map map, int x, int y, int z, Entity entity)
    {
        var position = new Vector3i(x, y, z);
        BlockData cell = map.GetBlockData(position);
        if (GivesWay(map, position, entity) && GetCollisionBoundingBox(cell, position, map).IntersectWith(entity.BoundingBox))
            entity.AddVelocity(Walls[cell.Data & 7] * -Nudge);
    }

    /// <summary>Both halves in one number: bits 0 to 2 of the lower one, bit 3 of this one, and bit 0 of the upper one as bit 4.</summary>
    public int GetFullMetadata(Map map, int x, int y, int z)
    {
        int half = map.GetBlockData(x, y, z).Data & UpperHalf;
        int lowerY = half == 0 ? y : y - 1;
        return map.GetBlockData(x, lowerY, z).Data & 7 | half | (map.GetBlockData(x, lowerY + 1, z).Data & 1) << 4;
    }

    public override CardinalDirections GetDirection(int direction) => Facings[direction & 3];

    public override Vector3 GetSize(BlockData blockData)
    {
        Vector3 wall = Walls[blockData.Data & 7];
        return new Vector3(wall.X != 0f ? Thickness : 1f, 1f, wall.Z != 0f ? Thickness : 1f);
    }

    public override Vector3 GetCenterOffset(BlockData blockData) => Walls[blockData.Data & 7] * ((1f - Thickness) / 2f);

    /// <summary>The cursor surrounds both halves.</summary>
    public override Vector3 GetCursorSize(BlockData blockData) => base.GetCursorSize(blockData) + Vector3.UnitY;

    public override Vector3 GetCursorCenterOffset(BlockData blockData, Map map, Vector3i position) =>
        GetCenterOffset(blockData) + new Vector3(0f, (blockData.Data & UpperHalf) == 0 ? 0.5f : -0.5f, 0f);

    public override Rect GetFace(CubeFace face, byte metaData) =>
        ((metaData & UpperHalf) == 0 ? _lowerFaces : _upperFaces)[(int)face];

    /// <summary>Both halves at once: their tiles lie one above the other.</summary>
    public override Rect GetPreviewFace(CubeFace face, byte metaData)
    {
        Rect lower = _lowerFaces[(int)CubeFace.Back];
        return lower with { Height = lower.Height * 2f };
    }

    public override bool Build(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, CubeFace? onlyFace = null) =>
        DoorBuilder.BuildDoor(localPos, worldPos, map, mesh, onlyLight, blockData);

    public override MeshData BuildTool(byte metaData) => DoorBuilder.BuildDoorTool(this);

    /// <summary>The tiles of the upper and of the lower half.</summary>
    protected override void SetFaces(byte[] tc)
    {
        Rect edge = ConvertCoords(tc[0], tc[1], 1f, Thickness);
        _upperFaces = HalfFaces(tc[0], tc[1], edge);
        _lowerFaces = HalfFaces(tc[2], tc[3], edge);
    }

    protected override bool IsFaceVisible(CubeFace face, BlockData blockData, BlockData neighbor) =>
        face < CubeFace.Top || base.IsFaceVisible(face, blockData, neighbor);

    // The front is the back seen through the door, so its tile is mirrored.
    private static Rect[] HalfFaces(byte column, byte row, Rect edge)
    {
        Rect side = ConvertCoords(column, row, Thickness);
        return [ConvertCoords(column + 1, row, -1f), ConvertCoords(column, row), side, side, edge, edge];
    }

    /// <summary>The lower half tells for both: a fence doesn't reach up to the other.</summary>
    private bool GivesWay(Map map, Vector3i position, Entity? entity) => entity is LivingEntity
        && !IsInTheWay(map, (map.GetBlockData(position).Data & UpperHalf) == 0 ? position : position + Vector3i.Down);

    /// <summary>A second wing closes as an open door of another direction would stand, so its bit says the opposite.</summary>
    private bool IsSecondWing(Map map, Vector3i position)
    {
        byte data = map.GetBlockData(position).Data;
        int facing = (data + 1) & 3;
        BlockData first = map.GetBlockData(position + FirstWings[facing]);
        return first.Id == Id && (first.Data & 3) == facing && ((first.Data ^ data) & UpperHalf) == 0;
    }

    private static Vector3i? FindOtherHalf(Map map, Vector3i position, BlockData cell)
    {
        Vector3i other = position + ((cell.Data & UpperHalf) == 0 ? Vector3i.Up : Vector3i.Down);
        BlockData half = map.GetBlockData(other);
        return half.Id == cell.Id && ((half.Data ^ cell.Data) & UpperHalf) != 0 ? other : null;
    }
}
