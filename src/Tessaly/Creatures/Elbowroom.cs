using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>
/// Finds the way out for a body that was put into blocks: one that spawned, grew up or was loaded beside a wall. Blocks that a
/// body overlaps don't stop it, so it would walk on into the hill, or out of its pen.
/// </summary>
public static class Elbowroom
{
    private const float MaxShift = 1f;
    private const float Gap = 0.001f;
    private const int MaxChoices = 6;

    /// <summary>
    /// The shortest move that frees the box: zero for one that is free, null where there is no room nearby. For the body of an entity,
    /// blocks count as they stand in its way.
    /// </summary>
    public static Vector3? FindShift(Map map, AABB box, Entity? entity = null)
    {
        List<AABB> obstacles = map.GetCollidingBoundingBoxes(entity, box);
        if (obstacles.Count == 0)
            return Vector3.Zero;
        Span<float> xs = GetChoices(obstacles, box, 0, stackalloc float[MaxChoices]);
        Span<float> ys = GetChoices(obstacles, box, 1, stackalloc float[MaxChoices]);
        Span<float> zs = GetChoices(obstacles, box, 2, stackalloc float[MaxChoices]);

        Vector3? best = null;
        foreach (float x in xs)
            foreach (float y in ys)
                foreach (float z in zs)
                {
                    var shift = new Vector3(x, y, z);
                    if (shift.LengthSquared() < (best?.LengthSquared() ?? float.MaxValue)
                        && map.GetCollidingBoundingBoxes(entity, box.GetOffsetBoundingBox(x, y, z)).Count == 0)
                        best = shift;
                }
        return best;
    }

    /// <summary>The moves along one axis that clear an obstacle, after no move at all.</summary>
    private static Span<float> GetChoices(List<AABB> obstacles, AABB box, int axis, Span<float> choices)
    {
        choices[0] = 0f;
        int count = 1;
        foreach (AABB obstacle in obstacles)
        {
            float offset = (obstacle.Center - box.Center)[axis];
            float clearance = (obstacle.Size + box.Size)[axis] / 2f + Gap;
            foreach (float move in (ReadOnlySpan<float>)[offset + clearance, offset - clearance])
                if (MathF.Abs(move) <= MaxShift && count < choices.Length && !choices[..count].Contains(move))
                    choices[count++] = move;
        }
        return choices[..count];
    }
}
