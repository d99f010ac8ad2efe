/*
 * Both Noise methods skew a point onto a grid of whole cells, find the simplex of that cell in
 * which it lies, and add up what the simplex's corners contribute. Corner weighs the slope of a
 * corner's gradient by the distance to it, and the gradient is picked by running the corner's cell
 * coordinates through Perm. The tables are only read once they are built, so any thread may call
 * in.
 */
namespace Tessaly.World;

/// <summary>
/// Simplex noise over the reference permutation, without a seed. Land is made from it again and again, so every sum is
/// rounded to single precision in the order in which it is written here.
/// </summary>
public static class PerlinSimplexNoise
{
    /// <summary>
    /// F2 is (√3 - 1) / 2 and G2 is (3 - √3) / 6: one skews the plane so that triangles become
    /// halves of squares, the other undoes it.
    /// </summary>
    private const float F2 = 0.36602542f;
    private const float G2 = 0.21132487f;
    private const float G2x2 = 0.42264974f;
    private const float F3 = 0.33333334f;
    private const float G3 = 0.16666667f;
    private const float G3x2 = 0.33333334f;
    private const float G3x3 = 0.5f;

    /// <summary>
    /// Static fields are set in the order of the text, so this table and Perm must stay above
    /// PermGradients, which reads both.
    /// </summary>
    private static readonly (float X, float Y, float Z)[] Gradients =
    [
        (1, 1, 0), (-1, 1, 0), (1, -1, 0), (-1, -1, 0),
        (1, 0, 1), (-1, 0, 1), (1, 0, -1), (-1, 0, -1),
        (0, 1, 1), (0, -1, 1), (0, 1, -1), (0, -1, -1),
    ];

    private static readonly byte[] Permutation =
    [
        151, 160, 137, 91, 90, 15, 131, 13, 201, 95, 96, 53, 194, 233, 7, 225,
        140, 36, 103, 30, 69, 142, 8, 99, 37, 240, 21, 10, 23, 190, 6, 148,
        247, 120, 234, 75, 0, 26, 197, 62, 94, 252, 219, 203, 117, 35, 11, 32,
        57, 177, 33, 88, 237, 149, 56, 87, 174, 20, 125, 136, 171, 168, 68, 175,
        74, 165, 71, 134, 139, 48, 27, 166, 77, 146, 158, 231, 83, 111, 229, 122,
        60, 211, 133, 230, 220, 105, 92, 41, 55, 46, 245, 40, 244, 102, 143, 54,
        65, 25, 63, 161, 1, 216, 80, 73, 209, 76, 132, 187, 208, 89, 18, 169,
        200, 196, 135, 130, 116, 188, 159, 86, 164, 100, 109, 198, 173, 186, 3, 64,
        52, 217, 226, 250, 124, 123, 5, 202, 38, 147, 118, 126, 255, 82, 85, 212,
        207, 206, 59, 227, 47, 16, 58, 17, 182, 189, 28, 42, 223, 183, 170, 213,
        119, 248, 152, 2, 44, 154, 163, 70, 221, 153, 101, 155, 167, 43, 172, 9,
        129, 22, 39, 253, 19, 98, 108, 110, 79, 113, 224, 232, 178, 185, 112, 104,
        218, 246, 97, 228, 251, 34, 242, 193, 238, 210, 144, 12, 191, 179, 162, 241,
        81, 51, 145, 235, 249, 14, 239, 107, 49, 192, 214, 31, 181, 199, 106, 157,
        184, 84, 204, 176, 115, 121, 50, 45, 127, 4, 150, 254, 138, 236, 205, 93,
        222, 114, 67, 29, 24, 72, 243, 141, 128, 195, 78, 66, 215, 61, 156, 180,
    ];

    // Twice over, so that a sum of two places needs no wrapping.
    private static readonly byte[] Perm = [.. Permutation, .. Permutation];
    /// <summary>
    /// The gradient of each place, looked up beforehand. The highest place asked for is 255 + 1 +
    /// 255 = 511, the last one here.
    /// </summary>
    private static readonly (float X, float Y, float Z)[] PermGradients = Array.ConvertAll(Perm, p => Gradients[p % 12]);

    /// <summary>Noise in the plane, from 0 to 1.</summary>
    public static float Noise(float x, float y)
    {
        // For (1, 0.5) the skew is 0.549, which gives cell (1, 1). Unskewed, the point lies at
        // (0.423, -0.077) from that corner, so x0 > y0 and the middle corner is one step along x.
        float skew = (x + y) * F2;
        // At (0, 0) both floors are -1 and x0 = y0 = 0.577. The point is then the far corner of
        // its cell instead of the near one, and the three corners still enclose it.
        int i = FastFloor(x + skew);
        int j = FastFloor(y + skew);
        float unskew = (i + j) * G2;
        float x0 = x - (i - unskew);
        float y0 = y - (j - unskew);
        (int i1, int j1) = x0 > y0 ? (1, 0) : (0, 1);

        // The mask wraps negative cells too, -1 to 255, so the noise repeats after 256 cells of
        // the skewed grid.
        int ii = i & 255;
        int jj = j & 255;
        float sum = Corner(x0, y0, ii + Perm[jj]);
        sum += Corner(x0 - i1 + G2, y0 - j1 + G2, ii + i1 + Perm[jj + j1]);
        sum += Corner(x0 - 1f + G2x2, y0 - 1f + G2x2, ii + 1 + Perm[jj + 1]);
        // Stretches the sum to about -1 to 1 and moves it to 0 to 1; a sum of 0 gives 0.5.
        return (1f + 70f * sum) * 0.5f;
    }

    /// <summary>Noise in space, from about -1 to 1.</summary>
    public static float Noise(float x, float y, float z)
    {
        float skew = (x + y + z) * F3;
        int i = FastFloor(x + skew);
        int j = FastFloor(y + skew);
        int k = FastFloor(z + skew);
        float unskew = (i + j + k) * G3;
        // The order of the three offsets picks one of six tetrahedra. With 0.5, 0.1 and 0.3 the
        // path from the near to the far corner steps along x, then z, then y, so the middle
        // corners are (1, 0, 0) and (1, 0, 1).
        float x0 = x - (i - unskew);
        float y0 = y - (j - unskew);
        float z0 = z - (k - unskew);
        (int i1, int j1, int k1, int i2, int j2, int k2) = (x0 >= y0, y0 >= z0, x0 >= z0) switch
        {
            (true, true, _) => (1, 0, 0, 1, 1, 0),
            (true, false, true) => (1, 0, 0, 1, 0, 1),
            (true, false, false) => (0, 0, 1, 1, 0, 1),
            (false, false, _) => (0, 0, 1, 0, 1, 1),
            (false, true, false) => (0, 1, 0, 0, 1, 1),
            (false, true, true) => (0, 1, 0, 1, 1, 0),
        };

        int ii = i & 255;
        int jj = j & 255;
        int kk = k & 255;
        // The innermost lookup takes z, the next adds y, the last adds x. Each corner must add its
        // own steps at the same depth, or neighbouring cells would disagree about a shared corner.
        float sum = Corner(x0, y0, z0, ii + Perm[jj + Perm[kk]]);
        sum += Corner(x0 - i1 + G3, y0 - j1 + G3, z0 - k1 + G3, ii + i1 + Perm[jj + j1 + Perm[kk + k1]]);
        sum += Corner(x0 - i2 + G3x2, y0 - j2 + G3x2, z0 - k2 + G3x2, ii + i2 + Perm[jj + j2 + Perm[kk + k2]]);
        sum += Corner(x0 - 1f + G3x3, y0 - 1f + G3x3, z0 - 1f + G3x3, ii + 1 + Perm[jj + 1 + Perm[kk + 1]]);
        return 32f * sum;
    }

    private static float Corner(float x, float y, int place)
    {
        // A corner reaches as far as a squared distance of 0.5. At (0.5, 0) the reach is 0.25, and
        // its fourth power, 0.0039, weighs the slope, so a contribution fades out at the rim
        // without a jump.
        float reach = 0.5f - x * x - y * y;
        if (reach < 0f)
            return 0f;
        ref readonly (float X, float Y, float Z) gradient = ref PermGradients[place];
        reach *= reach;
        return reach * reach * (gradient.X * x + gradient.Y * y);
    }

    private static float Corner(float x, float y, float z, int place)
    {
        float reach = 0.6f - x * x - y * y - z * z;
        if (reach < 0f)
            return 0f;
        ref readonly (float X, float Y, float Z) gradient = ref PermGradients[place];
        reach *= reach;
        return reach * reach * (gradient.X * x + gradient.Y * y + gradient.Z * z);
    }

    // One too low at 0 and at negative whole numbers: the land depends on it.
    private static int FastFloor(float value) => value > 0f ? (int)value : (int)value - 1;
}
