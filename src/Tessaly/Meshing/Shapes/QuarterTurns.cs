/*
 * Rotates a vector about one axis by reading the quarter's cosine and sine from two tables with a
 * shared index.
 */
namespace Tessaly.Meshing;

/// <summary>
/// Turns by whole quarters, without the rounding of sines and cosines: neighbouring faces must meet exactly.
/// </summary>
internal static class QuarterTurns
{
    /// <summary>
    /// Indexed by quarters &amp; 3, so counts wrap both ways: -1 reads entry 3, cosine 0 and sine
    /// -1, the same as three quarters forward.
    /// </summary>
    private static readonly int[] Cosines = [1, 0, -1, 0];
    private static readonly int[] Sines = [0, 1, 0, -1];

    public static Vector3 TurnX(this Vector3 v, int quarters)
    {
        (int cos, int sin) = (Cosines[quarters & 3], Sines[quarters & 3]);
        return new Vector3(v.X, v.Y * cos - v.Z * sin, v.Y * sin + v.Z * cos);
    }

    public static Vector3 TurnY(this Vector3 v, int quarters)
    {
        (int cos, int sin) = (Cosines[quarters & 3], Sines[quarters & 3]);
        return new Vector3(v.X * cos + v.Z * sin, v.Y, -v.X * sin + v.Z * cos);
    }

    public static Vector3 TurnZ(this Vector3 v, int quarters)
    {
        (int cos, int sin) = (Cosines[quarters & 3], Sines[quarters & 3]);
        return new Vector3(v.X * cos - v.Y * sin, v.X * sin + v.Y * cos, v.Z);
    }
}
