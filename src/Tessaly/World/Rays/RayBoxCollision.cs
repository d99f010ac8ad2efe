using Tessaly.Blocks;
using Tessaly.Foundation;

namespace Tessaly.World;

/// <summary>Finds out which block a ray points at. Rays are in scene space; they pass through air and fluids.</summary>
public static class RayBoxCollision
{
    private const float NoDirection = 9.99999944e-11f;

    /// <summary>A hit within this share of the reach from its end is at the reach.</summary>
    private const float ReachTolerance = 1e-6f;

    /// <summary>How close to an edge a hit counts for both faces.</summary>
    private const float EdgeWidth = 1e-4f;

    /// <summary>Where the ray enters the nearest block that can be dug. Nothing counts that is as far as the reach.</summary>
    /// <remarks>
    /// With <paramref name="lockY"/> only the cells at the height of the ray's origin count, and with
    /// <paramref name="passesPlants"/> the ray goes on through plants and snow.
    /// </remarks>
    public static BlockHit? Cast(Map map, Ray ray, float reach, bool lockY = false, bool passesPlants = false)
    {
        Vector3 end = ray.GetPoint(reach);
        (int minX, int maxX) = Range(ray.Origin.X, end.X);
        (int minY, int maxY) = Range(ray.Origin.Y, lockY ? ray.Origin.Y : end.Y);
        (int minZ, int maxZ) = Range(ray.Origin.Z, end.Z);

        BlockHit? nearest = null;
        float best = reach - reach * ReachTolerance;
        for (int z = minZ; z <= maxZ; z++)
            for (int y = minY; y <= maxY; y++)
                for (int x = minX; x <= maxX; x++)
                {
                    BlockData cell = map.GetBlockData(-x, y, z);
                    if (cell.IsAir || !cell.IsDestroyable || (passesPlants && cell.Block is PlantBlock or SnowPlateBlock))
                        continue;
                    var position = new Vector3i(-x, y, z);
                    (Vector3 center, Vector3 size) = GetBox(map, cell, position);
                    float distance = RayBoxIntersection(ray, center, size);
                    if (distance >= best)
                        continue;
                    best = distance;
                    nearest = new BlockHit(position, FaceAt(ray.Origin - center + ray.Direction * distance, size / 2f), ray.GetPoint(distance));
                }
        return nearest;
    }

    /// <summary>The point of that hit alone.</summary>
    public static Vector3? Intersection(Map map, Ray ray, float distance, bool lockY) => Cast(map, ray, distance, lockY)?.Point;

    /// <summary>The cell of the block that the ray hits within the player's reach, or the cell in front of the face that it hits.</summary>
    public static Vector3i? Raycast(Map map, bool inside, Ray ray) => Raycast(map, inside, ray, Globals.InteractionDistance);

    public static Vector3i? Raycast(Map map, bool inside, Ray ray, float interactionDistance)
    {
        if (Cast(map, ray, interactionDistance) is not { } hit)
            return null;
        return inside ? hit.Cell : hit.Cell + hit.Side;
    }

    /// <summary>Both cells and the point from one cast.</summary>
    public static void Raycast(Map map, Ray ray, out Vector3i? blockPos, out Vector3i? outBlockPos, out Vector3? intersectionPos) =>
        (blockPos, outBlockPos, intersectionPos) = Cast(map, ray, Globals.InteractionDistance) is { } hit
            ? (hit.Cell, hit.Cell + hit.Side, hit.Point)
            : default((Vector3i?, Vector3i?, Vector3?));

    /// <summary>The face of a cell's block on which a point lies. The point is in map orientation.</summary>
    public static CardinalDirections GetBlockSide(Vector3 intersectionPos, Vector3i targetPos, Map map)
    {
        (Vector3 center, Vector3 size) = GetBox(map, map.GetBlockData(targetPos), targetPos);
        return FaceAt(intersectionPos.InvertXCoord() - center, size / 2f);
    }

    /// <summary>The face that the ray hits within the player's reach.</summary>
    public static CardinalDirections GetBlockSide(Map map, Ray ray) =>
        Cast(map, ray, Globals.InteractionDistance)?.Side ?? CardinalDirections.None;

    /// <summary>How far along the ray the box begins: 0 inside it, the largest number when the ray misses it.</summary>
    public static float RayBoxIntersection(Ray ray, Vector3 center, Vector3 size)
    {
        if (ray.Direction.LengthSquared() < NoDirection)
            return 0f;
        // Seen from the box, so that numbers stay small far from the middle of the world.
        Vector3 origin = ray.Origin - center;
        Vector3 half = size / 2f;
        float enter = 0f;
        float leave = float.MaxValue;
        for (int axis = 0; axis < 3; axis++)
        {
            if (ray.Direction[axis] == 0f)
            {
                if (MathF.Abs(origin[axis]) > half[axis])
                    return float.MaxValue;
                continue;
            }
            float near = (-half[axis] - origin[axis]) / ray.Direction[axis];
            float far = (half[axis] - origin[axis]) / ray.Direction[axis];
            enter = MathF.Max(enter, MathF.Min(near, far));
            leave = MathF.Min(leave, MathF.Max(near, far));
        }
        if (!(enter <= leave))
            return float.MaxValue;
        DrawBounds.ForDebug(new Bounds(center, half), Color.Black);
        return enter;
    }

    /// <summary>Each number rounded to so many decimals, halves to even.</summary>
    public static Vector3 RoundVec(Vector3 v, int digits) => new(
        (float)Math.Round((double)v.X, digits), (float)Math.Round((double)v.Y, digits), (float)Math.Round((double)v.Z, digits));

    /// <summary>The box of a block in the scene; the whole cell where there is none.</summary>
    private static (Vector3 Center, Vector3 Size) GetBox(Map map, BlockData cell, Vector3i position) => cell.Block is { } block
        ? (Vector3i.Map2ScenePosition(position) + block.GetCenterOffset(cell, map, position), block.GetSize(cell, map, position))
        : (Vector3i.Map2ScenePosition(position), Vector3.One);

    private static (int Min, int Max) Range(float start, float end)
    {
        int a = Vector3i.RoundToInt(start);
        int b = Vector3i.RoundToInt(end);
        return a < b ? (a, b) : (b, a);
    }

    /// <summary>The face on which a point lies. On an edge the x sides come first, then top and bottom.</summary>
    private static CardinalDirections FaceAt(Vector3 point, Vector3 half)
    {
        if (IsNear(-point.X, half.X))
            return CardinalDirections.West;
        if (IsNear(point.X, half.X))
            return CardinalDirections.East;
        if (IsNear(point.Y, half.Y))
            return CardinalDirections.Top;
        if (IsNear(-point.Y, half.Y))
            return CardinalDirections.Bottom;
        if (IsNear(point.Z, half.Z))
            return CardinalDirections.North;
        return IsNear(-point.Z, half.Z) ? CardinalDirections.South : CardinalDirections.None;
    }

    private static bool IsNear(float a, float b) => MathF.Abs(a - b) < EdgeWidth;
}
