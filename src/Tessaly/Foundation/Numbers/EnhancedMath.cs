/*
 * Scales by a power of ten, takes the ceiling or floor, and scales back.
 */
namespace Tessaly.Foundation;

/// <summary>Rounds up or down to a number of decimals.</summary>
public static class EnhancedMath
{
    public enum RoundingDirection
    {
        Up = 0,
        Down = 1,
    }

    public static double RoundUp(double value, int precision) => Round(value, precision, RoundingDirection.Up);

    public static double RoundDown(double value, int precision) => Round(value, precision, RoundingDirection.Down);

    public static double Round(double value, int precision, RoundingDirection direction)
    {
        double scaled = value * Math.Pow(10, precision);
        // Up means towards positive infinity: -1.25 at precision 1 becomes -12.5, then -12, and
        // about -1.2.
        return (direction == RoundingDirection.Up ? Math.Ceiling(scaled) : Math.Floor(scaled)) * Math.Pow(10, -precision);
    }
}
