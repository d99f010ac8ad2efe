using Tessaly.Foundation;

namespace Tessaly.Meshing;

/// <summary>
/// In which order the chunklets around the player are shown: what the camera sees first, layer by layer away from the eye,
/// then what lies beside the picture, and last what is behind.
/// </summary>
internal static class VisibilityOrder
{
    private const int ChunkletSize = 16;

    /// <summary>The chunklets of a box in this order.</summary>
    /// <param name="origin">The player's chunklet, inside the box.</param>
    /// <param name="rotation">Where the player looks.</param>
    /// <param name="frustum">What the camera sees, or null for everything.</param>
    /// <param name="box">The chunklets to show.</param>
    public static List<Vector3i> GetVisibleChunklets(Vector3i origin, Quaternion rotation, Frustum? frustum, ChunkletsBounds3i box)
    {
        if (!box.Contains(origin))
            throw new ArgumentOutOfRangeException(nameof(origin), origin, null);
        var ray = new Rayi(origin, Vector3.Transform(Vector3.UnitZ, rotation).InvertXCoord());
        int axis = GetDominantAxis(ray.Direction);
        List<Vector3i> order = [];
        List<Vector3i> deferred = [];
        List<Vector3i> layer = [];

        Vector3i size = box.Max - box.Min;
        int reach = Math.Max(size.X, Math.Max(size.Y, size.Z));
        float walked = 0f;
        Vector3i current = origin;
        while (current[axis] >= box.Min[axis] && current[axis] <= box.Max[axis])
        {
            // A steep look soon leaves the box through its top or bottom, but the land ahead goes on.
            GetPlane(box.Clamp(current), reach, axis, box, layer);
            foreach (Vector3i chunklet in layer)
                (IsInCameraFrustrum(chunklet, frustum) ? order : deferred).Add(chunklet);
            int passed = current[axis];
            while (current[axis] == passed)
                current = ray.GetPoint(++walked);
        }
        order.AddRange(deferred);

        current = origin;
        int back = ray.Direction[axis] >= 0f ? -1 : 1;
        while (box.Contains(current))
        {
            current[axis] += back;
            GetPlane(current, reach, axis, box, layer);
            foreach (Vector3i chunklet in layer)
                if (box.Contains(chunklet))
                    order.Add(chunklet);
        }
        return order;
    }

    /// <summary>The axis along which the direction is longest: x before z before y.</summary>
    public static int GetDominantAxis(Vector3 direction)
    {
        Vector3 length = Vector3.Abs(direction);
        float longest = MathF.Max(length.X, MathF.Max(length.Y, length.Z));
        if (IsNear(length.X, longest))
            return 0;
        return IsNear(length.Z, longest) ? 2 : 1;
    }

    /// <summary>Refills the list with a centre and the rings around it that lie in the box, on the plane across an axis.</summary>
    public static void GetPlane(Vector3i center, int distance, int axis, ChunkletsBounds3i box, List<Vector3i> result)
    {
        result.Clear();
        result.Add(center);
        int a = (axis + 1) % 3;
        int b = (axis + 2) % 3;
        for (int ring = 1; ring <= distance; ring++)
        {
            for (int i = -ring; i <= ring; i++)
            {
                Add(i, -ring);
                Add(i, ring);
            }
            for (int i = -ring + 1; i < ring; i++)
            {
                Add(-ring, i);
                Add(ring, i);
            }
        }

        void Add(int alongA, int alongB)
        {
            Vector3i position = center;
            position[a] += alongA;
            position[b] += alongB;
            if (box.Contains(position))
                result.Add(position);
        }
    }

    /// <summary>Whether the camera sees at least one corner of the chunklet.</summary>
    private static bool IsInCameraFrustrum(Vector3i chunklet, Frustum? frustum)
    {
        if (frustum is not { } planes)
            return true;
        for (int corner = 0; corner < 8; corner++)
        {
            var cell = new Vector3i(corner & 1, corner >> 1 & 1, corner >> 2);
            if (IsInside(planes, Vector3i.Map2ScenePosition(chunklet * ChunkletSize + cell * (ChunkletSize - 1))))
                return true;
        }
        return false;
    }

    private static bool IsInside(in Frustum planes, Vector3 point)
    {
        for (int i = 0; i < 6; i++)
            if (Plane.DotCoordinate(planes[i], point) <= 0f)
                return false;
        return true;
    }

    private static bool IsNear(float a, float b) => MathF.Abs(a - b) <= 1e-6f * b;
}
