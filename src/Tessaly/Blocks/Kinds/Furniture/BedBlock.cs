/*
 * Treats two cells as one bed. Both store the same facing and the head adds its bit, so either
 * cell can work out where its partner lies. CanBePlaced and GetMetaData settle the two cells and
 * their data; BreakBlock removes the partner too, if IsHalfMissing confirms that it belongs to
 * this bed, and clears the player's spawn bed. SetFaces must run before faces are asked for, since
 * GetFace and the preview read the arrays that it fills.
 */
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.World;
using static Tessaly.Blocks.BlockSet;

namespace Tessaly.Blocks;

/// <summary>A bed of two cells. Bits 0 and 1 of the data tell which way the head lies, bit 3 marks the head.</summary>
public sealed class BedBlock : Block
{
    private const byte Head = 8;
    private const float Height = 0.5625f;
    /// <summary>
    /// Rests the box on the cell's floor: -0.5 + 0.5625 / 2 = -0.21875.
    /// </summary>
    private const float CenterY = -0.21875f;

    /// <summary>
    /// The index is the facing kept in the data, so a new order would turn beds that already stand.
    /// GetCursorSize also relies on west and east having the odd places.
    /// </summary>
    private static readonly CardinalDirections[] Facings =
        [CardinalDirections.South, CardinalDirections.West, CardinalDirections.North, CardinalDirections.East];

    // Quarter turns of front, back, right and left, and likewise of north, south, east and west.
    private static readonly int[] Quarters = [0, 2, 1, 3];
    /// <summary>
    /// Indexed by the sum of the face's and the direction's quarter turns. It starts at Back
    /// because the pictures are laid out for a bed that faces south, which is two turns.
    /// </summary>
    private static readonly CubeFace[] Turned = [CubeFace.Back, CubeFace.Left, CubeFace.Front, CubeFace.Right];

    /// <summary>
    /// Both arrays are indexed by CubeFace and stay empty until SetFaces has run; a lookup before
    /// that throws.
    /// </summary>
    private Rect[] _footFaces = [];
    private Rect[] _headFaces = [];

    public BedBlock(byte id) : base(id, BlockMaterial.Bed) => IsCube = false;

    /// <summary>The way from the foot to the head.</summary>
    public static Vector3i GetDirectionV3i(byte metaData) => Facings[metaData & 3];

    public static bool IsBlockHeadOfBed(byte metaData) => (metaData & Head) != 0;

    /// <summary>
    /// The stored way leads from foot to head, so the head goes backwards. Data 9 is a head facing
    /// west, and its foot lies one cell to the east.
    /// </summary>
    public static Vector3i GetOtherHalf(Vector3i position, byte metaData) =>
        position + GetDirectionV3i(metaData) * (IsBlockHeadOfBed(metaData) ? -1 : 1);

    /// <summary>Whether the ground under the foot and under the head carries a bed.</summary>
    public static bool CheckBelowBlocksCorrection(BlockData nearBelowBlock, BlockData farBelowBlock) =>
        nearBelowBlock.Block is { IsFirm: true } && farBelowBlock.Block is { IsFirm: true } or { Id: SLAB_ID };

    /// <summary>Neither half may flatten grass or snow.</summary>
    public static bool CheckCurrentBlocksCorrection(BlockData nearCurrentBlock, BlockData farCurrentBlock) =>
        !IsGrassOrSnow(nearCurrentBlock) && !IsGrassOrSnow(farCurrentBlock);

    public override byte IdDropped(byte blockMetaData) => BedItem;

    public override bool CanBePlaced(Map map, CardinalDirections side, Vector3i hitPosition)
    {
        Vector3i foot = hitPosition + side;
        // The head's cell depends on where the player looks, so a player must exist here. Space,
        // ground and plants are then checked with both cells in view, before either is written.
        Vector3i head = foot + GetMetaData(Player.Instance!.GetPlayerDirection(), map, foot).Direction;
        return base.CanBePlaced(map, side, hitPosition)
            && IsFree(map, head)
            && CheckBelowBlocksCorrection(map.GetBlockData(foot + Vector3i.Down), map.GetBlockData(head + Vector3i.Down))
            && CheckCurrentBlocksCorrection(map.GetBlockData(foot), map.GetBlockData(head));
    }

    public override BlockMetaData GetMetaData(CardinalDirections direction, Map map, Vector3i cursorPos)
    {
        // Looking north gives facing 2: the foot stores 2, the head 2 | 8 = 10, and the offset
        // leads north. A direction that isn't in the table, such as up, gives facing 0 and no
        // offset.
        int facing = Array.IndexOf(Facings, direction);
        return facing < 0
            ? new BlockMetaData(0, Head, Vector3i.Zero)
            : new BlockMetaData((byte)facing, (byte)(facing | Head), direction);
    }

    public override bool OnBlockActivated(Map map, Vector3i position, byte metadata)
    {
        // Using the bed does the same as clicking it, and counts as handled whatever comes of it.
        OnBlockClicked(position, metadata);
        return true;
    }

    public override bool BreakBlock(Map map, Vector3i position, float? particlesLight = null)
    {
        BlockData cell = map.GetBlockData(position);
        if (cell.Block is not BedBlock)
            return false;
        // The partner's place and the state of the pair must be known before the first removal,
        // because both are read from cells that are about to be cleared.
        Vector3i other = GetOtherHalf(position, cell.Data);
        bool isWhole = !IsHalfMissing(map, position);
        RemoveCell(map, position);
        ForgetBed(position);
        // A stray half goes alone; otherwise this would remove whatever block happens to be where
        // the partner should lie.
        if (isWhole)
        {
            RemoveCell(map, other);
            ForgetBed(other);
        }
        ShowCrumbs(position, cell, particlesLight);
        return true;
    }

    public override bool IsHalfMissing(Map map, Vector3i position)
    {
        BlockData cell = map.GetBlockData(position), other = map.GetBlockData(GetOtherHalf(position, cell.Data));
        // The facings must agree and the head bits must differ. 2 ^ 10 = 8 is a whole bed; 2 ^ 2 =
        // 0 is two feet, and 1 ^ 10 = 11 has two facings.
        return other.Id != cell.Id || (other.Data ^ cell.Data) != Head;
    }

    /// <summary>
    /// The mask drops the head bit, so 2 and 10 both give north.
    /// </summary>
    public override CardinalDirections GetDirection(int direction) => Facings[direction & 3];

    public override CubeFace TransformFace(CubeFace localFace, CardinalDirections dir)
    {
        if (localFace >= CubeFace.Top)
            return localFace;
        int turns = dir < CardinalDirections.Top ? Quarters[(int)dir] : 0;
        // South leaves the sides as they are: front is 0, and (0 + 2) % 4 = 2 is Front again. East
        // is one turn, so front becomes Left.
        return Turned[(Quarters[(int)localFace] + turns) % 4];
    }

    public override Vector3 GetSize(BlockData blockData) => new(1f, Height, 1f);

    public override Vector3 GetCenterOffset(BlockData blockData) => new(0f, CenterY, 0f);

    /// <summary>The cursor surrounds both halves.</summary>
    public override Vector3 GetCursorSize(BlockData blockData) =>
        base.GetCursorSize(blockData) + ((blockData.Data & 1) != 0 ? Vector3.UnitX : Vector3.UnitZ);

    public override Vector3 GetCursorCenterOffset(BlockData blockData, Map map, Vector3i position)
    {
        // Moves the centre half a cell towards the partner, so that both halves put the cursor on
        // the same spot between them.
        float toOtherHalf = IsBlockHeadOfBed(blockData.Data) ? -0.5f : 0.5f;
        return GetCenterOffset(blockData) + Vector3i.Map2ScenePosition(GetDirectionV3i(blockData.Data)) * toOtherHalf;
    }

    public override Rect GetFace(CubeFace face, byte metaData) =>
        (IsBlockHeadOfBed(metaData) ? _headFaces : _footFaces)[(int)face];

    /// <summary>The long faces show both halves: their tiles lie side by side.</summary>
    public override Rect GetPreviewFace(CubeFace face, byte metaData) => face switch
    {
        CubeFace.Front => _footFaces[(int)CubeFace.Back],
        CubeFace.Right => _footFaces[(int)CubeFace.Front],
        CubeFace.Back => Wide(_footFaces[(int)CubeFace.Right]),
        _ => Wide(_footFaces[(int)face]),
    };

    public override bool Build(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, CubeFace? onlyFace = null) =>
        BedBuilder.BuildBed(localPos, worldPos, map, mesh, onlyLight, blockData, onlyFace);

    public override MeshData BuildTool(byte metaData) => BedBuilder.BuildBedTool(this);

    /// <summary>Seven tiles: head end, side and top of the foot, foot end, side and top of the head, underside.</summary>
    protected override void SetFaces(byte[] tc)
    {
        // The bytes are pairs of column and row, so 14 are needed. The ends and sides are cut to
        // the bed's height, while the top and underside use whole tiles.
        Rect headEnd = Side(tc[0], tc[1]);
        Rect footEnd = Side(tc[6], tc[7]);
        Rect footSide = Side(tc[2], tc[3]);
        Rect headSide = Side(tc[8], tc[9]);
        Rect underside = ConvertCoords(tc[12], tc[13]);
        // The order is that of CubeFace: front, back, right, left, top, bottom. Both halves share
        // the ends and the underside and differ in side and top.
        _footFaces = [footEnd, headEnd, footSide, footSide, ConvertCoords(tc[4], tc[5]), underside];
        _headFaces = [footEnd, headEnd, headSide, headSide, ConvertCoords(tc[10], tc[11]), underside];
    }

    /// <summary>
    /// The top lies at 0.0625, well below the cell's upper edge, so a block above doesn't cover it.
    /// </summary>
    protected override bool IsFaceVisible(CubeFace face, BlockData blockData, BlockData neighbor) =>
        face >= CubeFace.Top || base.IsFaceVisible(face, blockData, neighbor);

    /// <summary>
    /// Takes the tile from row + 0.4375 to row + 1, the same share as the bed's height, so the
    /// picture isn't squeezed.
    /// </summary>
    private static Rect Side(byte column, byte row) => ConvertCoords(column, row + 1f - Height, 1f, Height);

    private static Rect Wide(Rect face) => face with { Width = face.Width * 2f };

    /// <summary>
    /// A cell without a block gives no material and so counts as neither.
    /// </summary>
    private static bool IsGrassOrSnow(BlockData cell) =>
        cell.Block?.Material is { } material && (material == BlockMaterial.Grass || material == BlockMaterial.Snow);

    /// <summary>
    /// The spawn may be noted at either half, so BreakBlock calls this for each cell that it
    /// removes. Without a player, or with a spawn elsewhere, nothing changes.
    /// </summary>
    private static void ForgetBed(Vector3i position)
    {
        if (Player.Instance is { } player && player.SpawnBedPosition == position)
            player.SpawnBedPosition = PlayerEntity.NoBed;
    }
}
