namespace Art.Drawing;

/// <summary>Repeatable noise that tiles without a seam.</summary>
public static class Noise
{
    /// <summary>A number from 0 to 1 that depends on the three values only.</summary>
    public static float Hash(int x, int y, int seed)
    {
        uint h = (uint)x * 0x9E3779B1u ^ (uint)y * 0x85EBCA77u ^ (uint)seed * 0xC2B2AE3Du;
        h = (h ^ h >> 15) * 0x2C1B3C6Du;
        h = (h ^ h >> 12) * 0x297A2D39u;
        return ((h ^ h >> 15) & 0xFFFFFF) / 16777216f;
    }

    /// <summary>Soft noise from -1 to 1 with the given number of cells along a side of the unit square.</summary>
    public static float Soft(float u, float v, int cellsX, int cellsY, int seed)
    {
        float x = u * cellsX, y = v * cellsY;
        int x0 = (int)MathF.Floor(x), y0 = (int)MathF.Floor(y);
        float fx = Ease(x - x0), fy = Ease(y - y0);
        float At(int i, int j) => Hash(Wrap(i, cellsX), Wrap(j, cellsY), seed);
        float top = At(x0, y0) + (At(x0 + 1, y0) - At(x0, y0)) * fx;
        float bottom = At(x0, y0 + 1) + (At(x0 + 1, y0 + 1) - At(x0, y0 + 1)) * fx;
        return (top + (bottom - top) * fy) * 2 - 1;
    }

    public static int Wrap(int value, int size) => (value % size + size) % size;

    private static float Ease(float t) => t * t * (3 - 2 * t);
}
