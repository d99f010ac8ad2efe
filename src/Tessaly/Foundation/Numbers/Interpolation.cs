namespace Tessaly.Foundation;

/// <summary>Linear interpolation over 15 steps, and between two whole positions.</summary>
public static class Interpolation
{
    public const float Fftn = 1f / 15f;

    public static float Lerp15(int x, float q00, float q01) => q00 + (q01 - q00) * x * Fftn;

    public static float Lerp(int x, int a, int b, float q00, float q01) => ((x - a) * q01 + (b - x) * q00) / (b - a);

    /// <summary>Between eight corners, named q with their x, y and z.</summary>
    public static float TriLerp(
        int x, int y, int z,
        float q000, float q001, float q010, float q011, float q100, float q101, float q110, float q111,
        int y1, int y2)
    {
        float low = Lerp15(z, Lerp15(x, q000, q100), Lerp15(x, q001, q101));
        float high = Lerp15(z, Lerp15(x, q010, q110), Lerp15(x, q011, q111));
        return Lerp(y, y1, y2, low, high);
    }
}
