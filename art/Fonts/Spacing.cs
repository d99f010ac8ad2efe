/*
 * Measures at each height how far the ink stands back from the glyph's sides, and derives from it
 * the room beside a letter and the kerning of a pair. The constructor fills the profiles and the
 * room, which FontSheet puts into the advance; Kern then compares two finished spacings.
 */
using System.Numerics;

namespace Art.Fonts;

/// <summary>Sets the room beside each letter by eye: what counts is the white between two letters, not their outermost points.</summary>
public sealed class Spacing
{
    private const int Rows = 15;
    private const float Step = 1;
    private const float Stem = 1.75f;
    private const float Depth = 3.4f;
    private const float TightenBy = 0.72f;
    private const float SignRoom = 1.25f;

    private readonly float[] _left = new float[Rows], _right = new float[Rows];
    private readonly bool _tall;

    public Spacing(Glyph glyph, bool isLetter)
    {
        _tall = glyph.Top > 13;
        for (int row = 0; row < Rows; row++)
            (_left[row], _right[row]) = Measure(glyph, row * Step);
        // The more a side recedes, the less room it gets: a mean of 1 gives 1.75 - 0.72 = 1.03.
        Before = isLetter ? Stem - Mean(_left) * TightenBy : SignRoom;
        After = isLetter ? Stem - Mean(_right) * TightenBy : SignRoom;
    }

    public float Before { get; }

    public float After { get; }

    /// <summary>How much closer (or farther) this pair should stand than usual.</summary>
    public static float Kern(Spacing first, Spacing second)
    {
        float sum = 0, nearest = float.MaxValue;
        // Unless both are tall, only the heights from 0 to 10 count.
        int rows = first._tall && second._tall ? Rows : 11;
        for (int row = 0; row < rows; row++)
        {
            float gap = first._right[row] + second._left[row];
            sum += MathF.Min(gap, Depth * 1.5f);
            nearest = MathF.Min(nearest, gap);
        }
        float white = sum / rows + first.After + second.Before;
        // Corrects 62 percent of the difference from the usual white of 3.5: a white of 4.5 gives
        // -0.62.
        float kern = (2 * Stem - white) * 0.62f;
        // Ink never comes nearer than this.
        return MathF.Max(kern, 1.5f - nearest - first.After - second.Before);
    }

    /// <summary>
    /// The cap keeps rows without ink, which hold 99, from ruling the mean.
    /// </summary>
    private float Mean(float[] profile) => profile.Take(_tall ? Rows : 11).Average(depth => MathF.Min(depth, Depth));

    private static (float Left, float Right) Measure(Glyph glyph, float y)
    {
        float left = 99, right = 99;
        for (float x = glyph.Left; x <= glyph.Right; x += 0.1f)
        {
            if (glyph.Distance(new Vector2(x, y)) > 0)
                continue;
            left = MathF.Min(left, x - glyph.Left);
            right = MathF.Min(right, glyph.Right - x);
        }
        return (left, right);
    }
}
