/*
 * Draws a heart and a spark of 16 by 16 pixels from layers of shapes. Paint tests each pixel's
 * middle and overwrites it, so later layers replace earlier ones, alpha included.
 */
using Art.Drawing;

namespace Art.Creatures;

/// <summary>The small pictures that rise from creatures.</summary>
public static class Tokens
{
    private const int Size = 16;

    public static Picture Heart()
    {
        Shape heart = Shapes.Disc(4.8f, 5.6f, 3.5f).Or(Shapes.Disc(11.2f, 5.6f, 3.5f))
            .Or(Shapes.Polygon(1.8f, 7.4f, 8, 5, 14.2f, 7.4f, 8, 14.6f));
        // Four copies, each shifted by one pixel, stick out around the heart as its outline.
        Shape outline = heart.Move(1, 0).Or(heart.Move(-1, 0)).Or(heart.Move(0, 1)).Or(heart.Move(0, -1));
        return Paint(
            (outline, "8C1C3C"), (heart, "DC3458"), (heart.And(heart.Move(-1, -1)), "FF5C7C"), (Shapes.Disc(4.5f, 4.8f, 1.3f), "FFE0E6"));
    }

    public static Picture Spark()
    {
        // The roots bend the sides inwards: with a reach of 8 the points lie 8 from the middle,
        // but the diagonals only 2 along each axis.
        Shape Star(float reach) => (x, y) => MathF.Sqrt(MathF.Abs(x - 8)) + MathF.Sqrt(MathF.Abs(y - 8)) < MathF.Sqrt(reach);
        return Paint((Star(12.5f), "A8E4FFB0"), (Star(8), "FFFFFF"));
    }

    private static Picture Paint(params (Shape Shape, string Colour)[] layers)
    {
        var picture = new Picture(Size, Size);
        foreach ((Shape shape, string colour) in layers)
            for (int y = 0; y < Size; y++)
                for (int x = 0; x < Size; x++)
                    if (shape(x + 0.5f, y + 0.5f))
                        picture[x, y] = Colour.Hex(colour);
        return picture;
    }
}
