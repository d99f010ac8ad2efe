/*
 * Collects a texture as parallel arrays of material, tone and alpha, and turns them into a Picture
 * only in Paint. Put, and Box and Fill through it, replaces all three values of a texel, whereas
 * Shade, Bevel and Light add to the tone, so shading has to follow the material it acts on.
 */
using Art.Drawing;

namespace Art.Blocks;

/// <summary>One 32 × 32 tile in the making: each texel is a tone of some material. Coordinates wrap round, so that patterns tile.</summary>
public sealed class Tile
{
    public const int Size = 32;

    private readonly Ramp?[] _ramps = new Ramp?[Size * Size];
    private readonly float[] _tones = new float[Size * Size];
    private readonly float[] _alphas = new float[Size * Size];

    public void Fill(Ramp ramp, float tone = 0) => Box(0, 0, Size, Size, ramp, tone);

    public void Put(int x, int y, Ramp ramp, float tone = 0, float alpha = 1)
    {
        int i = Index(x, y);
        _ramps[i] = ramp;
        _tones[i] = tone;
        _alphas[i] = alpha;
    }

    /// <summary>
    /// Leaves tone and alpha in place; a later Put makes the texel visible again, while Shade on it
    /// doesn't show in the picture.
    /// </summary>
    public void Clear(int x, int y) => _ramps[Index(x, y)] = null;

    public void Shade(int x, int y, float amount) => _tones[Index(x, y)] += amount;

    public void Shade(Func<int, int, float> amount)
    {
        for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++)
                Shade(x, y, amount(x, y));
    }

    public void Box(int left, int top, int width, int height, Ramp ramp, float tone = 0, float alpha = 1)
    {
        for (int y = top; y < top + height; y++)
            for (int x = left; x < left + width; x++)
                Put(x, y, ramp, tone, alpha);
    }

    /// <summary>Makes a rectangle look raised (or sunk, for a negative amount): light from the top left.</summary>
    public void Bevel(int left, int top, int width, int height, float amount)
    {
        for (int x = left; x < left + width; x++)
        {
            Shade(x, top, amount);
            Shade(x, top + height - 1, -amount);
        }
        // Starts and stops one row in, because the loop above has already shaded the corners.
        for (int y = top + 1; y < top + height - 1; y++)
        {
            Shade(left, y, amount);
            Shade(left + width - 1, y, -amount);
        }
    }

    /// <summary>Lights a surface of the given height from the top left.</summary>
    public void Light(Func<int, int, float> height, float strength)
    {
        // A surface rising towards the lower right faces the light and gains tone; a falling one
        // loses it.
        for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++)
                Shade(x, y, (Height(x + 1, y + 1) - Height(x - 1, y - 1)) * strength);

        float Height(int x, int y) => height(Noise.Wrap(x, Size), Noise.Wrap(y, Size));
    }

    public Picture Paint()
    {
        var picture = new Picture(Size, Size);
        for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++)
            {
                int i = Index(x, y);
                // A missing ramp cuts the whole chain short, so the texel becomes Colour.Clear.
                picture[x, y] = _ramps[i]?.At(_tones[i]).Fade(_alphas[i]) ?? Colour.Clear;
            }
        return picture;
    }

    /// <summary>
    /// Masking with 31 wraps negative numbers too, so -1 becomes 31; it works only while Size is a
    /// power of two.
    /// </summary>
    private static int Index(int x, int y) => (y & Size - 1) * Size + (x & Size - 1);
}
