/*
 * Turns floats into integers by a cast and a correction.
 */
namespace Tessaly.Foundation;

public static class MathUtils
{
    public static int FastFloor(float value)
    {
        int truncated = (int)value;
        // The cast cuts towards zero: -2.5 gives -2, hence one less.
        return value < truncated ? truncated - 1 : truncated;
    }

    /// <summary>The nearest integer; halves go up.</summary>
    public static int RoundToInt(float value) => FastFloor(value + 0.5f);
}
