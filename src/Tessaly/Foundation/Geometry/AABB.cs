namespace Tessaly.Foundation;

/// <summary>
/// A box of the physical world in scene coordinates: a body, a block's obstacle, or a region to search.
/// The operations that return a new box take it from <see cref="AABBPool"/>, so it is good for this frame only.
/// </summary>
public sealed class AABB
{
    public static readonly AABBPool AABBPool = new(300, 2000, spare: 4000);

    private const float SamePointLimit = 9.99999944e-11f;

    internal AABB(float minX, float minY, float minZ, float maxX, float maxY, float maxZ) =>
        SetBounds(minX, minY, minZ, maxX, maxY, maxZ);

    public float MinX { get; set; }

    public float MinY { get; set; }

    public float MinZ { get; set; }

    public float MaxX { get; set; }

    public float MaxY { get; set; }

    public float MaxZ { get; set; }

    public Vector3 Center => new((MinX + MaxX) / 2f, (MinY + MaxY) / 2f, (MinZ + MaxZ) / 2f);

    public Vector3 Size => new(MaxX - MinX, MaxY - MinY, MaxZ - MinZ);

    /// <summary>A box of its own, for what outlives the frame.</summary>
    public static AABB NewBoundingBox(float minX, float minY, float minZ, float maxX, float maxY, float maxZ) =>
        new(minX, minY, minZ, maxX, maxY, maxZ);

    public AABB Copy() => AABBPool.GetAABB(MinX, MinY, MinZ, MaxX, MaxY, MaxZ);

    public AABB SetBounds(float minX, float minY, float minZ, float maxX, float maxY, float maxZ)
    {
        MinX = minX;
        MinY = minY;
        MinZ = minZ;
        MaxX = maxX;
        MaxY = maxY;
        MaxZ = maxZ;
        return this;
    }

    public AABB SetBounds(AABB other) =>
        SetBounds(other.MinX, other.MinY, other.MinZ, other.MaxX, other.MaxY, other.MaxZ);

    public float GetAverageEdgeLength() => (MaxX - MinX + (MaxY - MinY) + (MaxZ - MinZ)) / 3f;

    public AABB Offset(float x, float y, float z) =>
        SetBounds(MinX + x, MinY + y, MinZ + z, MaxX + x, MaxY + y, MaxZ + z);

    public AABB Offset(Vector3 offset) => Offset(offset.X, offset.Y, offset.Z);

    /// <summary>Puts the middle of the box's bottom at the point.</summary>
    public AABB TranslateEntityBB(float x, float y, float z)
    {
        Vector3 size = Size;
        return SetBounds(x - size.X / 2f, y, z - size.Z / 2f, x + size.X / 2f, y + size.Y, z + size.Z / 2f);
    }

    public AABB TranslateEntityBB(Vector3 position) => TranslateEntityBB(position.X, position.Y, position.Z);

    public AABB GetOffsetBoundingBox(float x, float y, float z) =>
        AABBPool.GetAABB(MinX + x, MinY + y, MinZ + z, MaxX + x, MaxY + y, MaxZ + z);

    /// <summary>The box stretched along a motion.</summary>
    public AABB AddCoord(float x, float y, float z) => AABBPool.GetAABB(
        x < 0f ? MinX + x : MinX, y < 0f ? MinY + y : MinY, z < 0f ? MinZ + z : MinZ,
        x > 0f ? MaxX + x : MaxX, y > 0f ? MaxY + y : MaxY, z > 0f ? MaxZ + z : MaxZ);

    public AABB Expand(float x, float y, float z) =>
        AABBPool.GetAABB(MinX - x, MinY - y, MinZ - z, MaxX + x, MaxY + y, MaxZ + z);

    public AABB Contract(float x, float y, float z) => Expand(-x, -y, -z);

    /// <summary>True when the boxes overlap; touching isn't enough.</summary>
    public bool IntersectWith(AABB other) => OverlapsInX(other) && OverlapsInY(other) && OverlapsInZ(other);

    public bool IsVec3Inside(Vector3 point) =>
        point.X > MinX && point.X < MaxX && point.Y > MinY && point.Y < MaxY && point.Z > MinZ && point.Z < MaxZ;

    public bool IsVecInYZ(Vector3? point) =>
        point is { } p && MinY <= p.Y && p.Y <= MaxY && MinZ <= p.Z && p.Z <= MaxZ;

    public bool IsVecInXZ(Vector3? point) =>
        point is { } p && MinX <= p.X && p.X <= MaxX && MinZ <= p.Z && p.Z <= MaxZ;

    public bool IsVecInXY(Vector3? point) =>
        point is { } p && MinX <= p.X && p.X <= MaxX && MinY <= p.Y && p.Y <= MaxY;

    /// <summary>How far along x the other box may move before it touches this one.</summary>
    public float CalculateXOffset(AABB other, float offset) => OverlapsInY(other) && OverlapsInZ(other)
        ? Clip(offset, MinX - other.MaxX, MaxX - other.MinX)
        : offset;

    public float CalculateYOffset(AABB other, float offset) => OverlapsInX(other) && OverlapsInZ(other)
        ? Clip(offset, MinY - other.MaxY, MaxY - other.MinY)
        : offset;

    /// <summary>The same for a rise that also ends level with the top of this box, wherever it stands.</summary>
    public float CalculateStepOffset(AABB other, float offset)
    {
        offset = CalculateYOffset(other, offset);
        float step = MaxY - other.MinY;
        return step > 0f && offset > step ? step : offset;
    }

    public float CalculateZOffset(AABB other, float offset) => OverlapsInX(other) && OverlapsInY(other)
        ? Clip(offset, MinZ - other.MaxZ, MaxZ - other.MinZ)
        : offset;

    /// <summary>Where the segment first meets the box. On an edge the later face of the two counts.</summary>
    public (int Side, Vector3 Point)? FindIntercept(Vector3 from, Vector3 to)
    {
        ReadOnlySpan<(Vector3? Point, int Side)> candidates =
        [
            (OnX(MinX), 4),
            (OnX(MaxX), 5),
            (OnY(MinY), 0),
            (OnY(MaxY), 1),
            (OnZ(MinZ), 2),
            (OnZ(MaxZ), 3),
        ];

        Vector3? nearest = null;
        foreach ((Vector3? point, _) in candidates)
            if (point is { } p && (nearest is not { } n || from.SquareDistanceTo(p) < from.SquareDistanceTo(n)))
                nearest = p;
        if (nearest is not { } hit)
            return null;

        int side = -1;
        foreach ((Vector3? point, int candidateSide) in candidates)
            if (point is { } p && hit.SquareDistanceTo(p) < SamePointLimit)
                side = candidateSide;
        return (side, hit);

        Vector3? OnX(float x) => from.GetIntermediateWithXValue(to, x) is { } point && IsVecInYZ(point) ? point : null;
        Vector3? OnY(float y) => from.GetIntermediateWithYValue(to, y) is { } point && IsVecInXZ(point) ? point : null;
        Vector3? OnZ(float z) => from.GetIntermediateWithZValue(to, z) is { } point && IsVecInXY(point) ? point : null;
    }

    public override string ToString() => $"box[{MinX}, {MinY}, {MinZ} -> {MaxX}, {MaxY}, {MaxZ}]";

    // The gaps to the near side of this box (for a motion upwards on the axis) and to its far side.
    private static float Clip(float offset, float gapAhead, float gapBehind)
    {
        if (offset > 0f && gapAhead >= 0f && gapAhead < offset)
            offset = gapAhead;
        if (offset < 0f && gapBehind <= 0f && gapBehind > offset)
            offset = gapBehind;
        return offset;
    }

    private bool OverlapsInX(AABB other) => MinX < other.MaxX && MaxX > other.MinX;

    private bool OverlapsInY(AABB other) => MinY < other.MaxY && MaxY > other.MinY;

    private bool OverlapsInZ(AABB other) => MinZ < other.MaxZ && MaxZ > other.MinZ;
}
