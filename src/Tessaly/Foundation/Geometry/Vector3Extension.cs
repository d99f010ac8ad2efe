/*
 * Adds tolerant comparison, mirroring, normalising and plane crossing to Vector3. The three
 * GetIntermediate methods hand the two coordinates of their axis to Cross, which does the shared
 * work. Nothing here changes its arguments or keeps state.
 */
namespace Tessaly.Foundation;

public static class Vector3Extension
{
    public const float Epsilon = 0.1f;

    private const float ParallelLimit = 1e-7f;

    public static bool EqualTo(this Vector3 a, Vector3 b) => a.EqualToByPrecision(b, Epsilon);

    /// <summary>
    /// Each axis is compared by itself and strictly, so a difference equal to the precision counts
    /// as unequal.
    /// </summary>
    public static bool EqualToByPrecision(this Vector3 a, Vector3 b, float precision) =>
        MathF.Abs(a.X - b.X) < precision && MathF.Abs(a.Y - b.Y) < precision && MathF.Abs(a.Z - b.Z) < precision;

    public static Vector3 InvertXCoord(this Vector3 a) => new(-a.X, a.Y, a.Z);

    /// <summary>The direction, or zero for a vector too short to have one.</summary>
    public static Vector3 NormalizedOrZero(this Vector3 a) => a.Length() > 0.00001f ? Vector3.Normalize(a) : Vector3.Zero;

    public static float SquareDistanceTo(this Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b);

    /// <summary>Where the segment crosses the plane x = value, if it does.</summary>
    public static Vector3? GetIntermediateWithXValue(this Vector3 from, Vector3 to, float value) =>
        Cross(from, to, from.X, to.X, value);

    public static Vector3? GetIntermediateWithYValue(this Vector3 from, Vector3 to, float value) =>
        Cross(from, to, from.Y, to.Y, value);

    public static Vector3? GetIntermediateWithZValue(this Vector3 from, Vector3 to, float value) =>
        Cross(from, to, from.Z, to.Z, value);

    private static Vector3? Cross(Vector3 from, Vector3 to, float start, float end, float value)
    {
        float length = end - start;
        // Squaring drops the sign, so segments may run either way; one shorter than about 0.0003
        // on this axis would give a useless divisor.
        if (length * length < ParallelLimit)
            return null;
        // From 2 to 6 with value 3 the part is 0.25; both ends, 0 and 1, still count as crossings.
        float part = (value - start) / length;
        return part is >= 0f and <= 1f ? from + (to - from) * part : null;
    }
}
