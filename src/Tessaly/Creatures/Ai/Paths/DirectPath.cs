/*
 * Follows the level line between two points from grid cell to grid cell and fails at the first
 * unsafe column. LeadsTo makes the steps, IsSafeToStandAt tests a square of columns around each
 * cell, and IsSafeColumn asks the map. Only the start's height is used, so the whole line is
 * judged on that level.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>Tells whether a body can walk along a straight line: with room for it, and on safe ground.</summary>
public readonly struct DirectPath
{
    private readonly Entity _entity;
    private readonly Vector3 _origin;
    private readonly Vector2 _direction;

    private DirectPath(Entity entity, Vector3 origin, Vector2 direction) => (_entity, _origin, _direction) = (entity, origin, direction);

    public static bool IsDirectPathBetweenPoints(Entity entity, Vector3 from, Vector3 to)
    {
        var way = new Vector2(to.X - from.X, to.Z - from.Z);
        // A way shorter than 0.0001 is refused, since normalizing a zero vector would give NaN.
        return way.LengthSquared() >= 1e-8f && new DirectPath(entity, from, Vector2.Normalize(way)).LeadsTo(to);
    }

    /// <summary>Visits the columns that the line crosses.</summary>
    private bool LeadsTo(Vector3 end)
    {
        int width = (int)MathF.Ceiling(_entity.Width);
        int x = MathUtils.FastFloor(_origin.X), z = MathUtils.FastFloor(_origin.Z);
        if (!IsSafeToStandAt(x, z, width + 2))
            return false;

        int stepX = _direction.X < 0f ? -1 : 1, stepZ = _direction.Y < 0f ? -1 : 1;
        // The distance along the line to the next cell border: from x 2.25 with direction 0.6 it
        // is 0.75 / 0.6 = 1.25. A component of 0 gives infinity, so the other axis is stepped.
        float toNextX = (x - _origin.X + (stepX > 0 ? 1f : 0f)) / _direction.X;
        float toNextZ = (z - _origin.Z + (stepZ > 0 ? 1f : 0f)) / _direction.Y;
        while ((MathUtils.FastFloor(end.X) - x) * stepX > 0 || (MathUtils.FastFloor(end.Z) - z) * stepZ > 0)
        {
            if (toNextZ <= toNextX)
            {
                toNextZ += 1f / MathF.Abs(_direction.Y);
                z += stepZ;
            }
            else
            {
                toNextX += 1f / MathF.Abs(_direction.X);
                x += stepX;
            }
            if (!IsSafeToStandAt(x, z, width))
                return false;
        }
        return true;
    }

    private bool IsSafeToStandAt(int centreX, int centreZ, int width)
    {
        for (int x = centreX - width / 2; x < centreX - width / 2 + width; x++)
            for (int z = centreZ - width / 2; z < centreZ - width / 2 + width; z++)
                if (IsAhead(x, z) && !IsSafeColumn(-x, z))
                    return false;
        return true;
    }

    /// <summary>
    /// From (0.5, 0.5) along +x, the column at x -1 gives -1 and is skipped, so a wall behind the
    /// body doesn't stop it.
    /// </summary>
    private bool IsAhead(int x, int z) => (x + 0.5f - _origin.X) * _direction.X + (z + 0.5f - _origin.Z) * _direction.Y >= 0f;

    private bool IsSafeColumn(int mapX, int z)
    {
        Map map = Entity.Map!;
        int feet = (int)_origin.Y;
        // With feet at 64 and a height of 1.8 this tests cells 64 and 65.
        for (int y = feet; y <= feet + (int)_entity.Height; y++)
            if (map.GetBlockData(mapX, y, z).IsObstacle)
                return false;
        // Null below the feet counts as no footing, and water carries only a body that is already
        // in it.
        BlockMaterial? ground = map.GetBlock(mapX, feet - 1, z)?.Material;
        return ground != null && ground != BlockMaterial.Lava && (ground != BlockMaterial.Water || _entity.IsInWater);
    }
}
