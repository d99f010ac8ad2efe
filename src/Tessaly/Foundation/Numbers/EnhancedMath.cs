namespace Tessaly.Foundation;

/// <summary>Rounds up or down to a number of decimals.</summary>
public static class EnhancedMath
{
    public static double RoundUp(double value, int precision) => Round(value, precision, Math.Ceiling);

    public static double RoundDown(double value, int precision) => Round(value, precision, Math.Floor);

    private static double Round(double value, int precision, Func<double, double> round) =>
        round(value * Math.Pow(10, precision)) * Math.Pow(10, -precision);
}
