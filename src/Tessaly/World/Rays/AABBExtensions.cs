using Tessaly.Foundation;

namespace Tessaly.World;

public static class AABBExtensions
{
    /// <summary>Where the segment first meets the box, as a hit that names no block yet.</summary>
    public static MovingObjectPosition? CalculateIntercept(this AABB box, Vector3 from, Vector3 to) =>
        box.FindIntercept(from, to) is { } hit ? new MovingObjectPosition(0, 0, 0, hit.Side, hit.Point) : null;
}
