/*
 * Builds an icon from shapes and turns it into a picture. Add and Dot store a ramp and a tone for
 * each texel they cover, Shade and Shine alter tones, Cut empties texels, and Paint reads the
 * colours at the end. Later calls replace what earlier ones left, so Shade and Shine belong after
 * the Add they refine.
 */
using Art.Drawing;

namespace Art.Items;

/// <summary>An icon of 32 × 32 texels: shapes are lit from the top left and get a dark outline at the end.</summary>
public sealed class Icon
{
    public const int Size = 32;

    /// <summary>
    /// Null marks an empty texel, whose tone is not read.
    /// </summary>
    private readonly Ramp?[,] _ramps = new Ramp?[Size, Size];
    private readonly float[,] _tones = new float[Size, Size];

    /// <summary>Adds a shape; its upper left edge is light, its lower right edge dark.</summary>
    public void Add(Shape shape, Ramp ramp, float tone = 0, float relief = 0.45f)
    {
        for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++)
            {
                if (!Has(shape, x, y))
                    continue;
                // Looks one and two steps along the diagonal. At the upper left edge 1 + 0.4 is
                // clamped to 1 and gives 0.45 with the default relief; one step further in, 0.4
                // gives 0.18. A negative relief swaps light and dark.
                float light = (Has(shape, x + 1, y + 1) ? 0 : -1) + (Has(shape, x - 1, y - 1) ? 0 : 1)
                    + (Has(shape, x + 2, y + 2) ? 0 : -0.4f) + (Has(shape, x - 2, y - 2) ? 0 : 0.4f);
                _ramps[x, y] = ramp;
                _tones[x, y] = tone + Math.Clamp(light, -1, 1) * relief;
            }
    }

    public void Dot(int x, int y, Ramp ramp, float tone = 0)
    {
        _ramps[x, y] = ramp;
        _tones[x, y] = tone;
    }

    /// <summary>The one bright spot.</summary>
    public void Shine(int x, int y, int length = 1)
    {
        // Climbs to the right, one texel up for each step, and skips empty texels.
        for (int i = 0; i < length; i++)
            if (_ramps[x + i, y - i] != null)
                _tones[x + i, y - i] = 1;
    }

    public void Shade(Shape shape, float amount)
    {
        for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++)
                if (Has(shape, x, y))
                    _tones[x, y] += amount;
    }

    public void Cut(Shape shape)
    {
        for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++)
                if (Has(shape, x, y))
                    _ramps[x, y] = null;
    }

    public Picture Paint()
    {
        var picture = new Picture(Size, Size);
        for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++)
                picture[x, y] = _ramps[x, y]?.At(_tones[x, y]) ?? Outline(x, y);
        return picture;
    }

    // The outline takes its hue from what it surrounds.
    private Colour Outline(int x, int y)
    {
        // The first filled neighbour gives the hue, in the order below, right, above, left;
        // diagonal ones do not count.
        foreach ((int dx, int dy) in new[] { (0, 1), (1, 0), (0, -1), (-1, 0) })
        {
            int nx = x + dx, ny = y + dy;
            if (nx is >= 0 and < Size && ny is >= 0 and < Size && _ramps[nx, ny] is { } ramp)
                return ramp.Base.Mix(Colour.Hex("1c1620"), 0.78f);
        }
        return Colour.Clear;
    }

    /// <summary>
    /// The centre of the texel decides, so a box from 15 to 16.9 covers rows 15 and 16.
    /// </summary>
    private static bool Has(Shape shape, int x, int y) => shape(x + 0.5f, y + 0.5f);
}
