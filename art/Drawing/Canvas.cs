namespace Art.Drawing;

/// <summary>Paints smooth shapes on a picture, with soft edges.</summary>
public sealed class Canvas(Picture picture)
{
    public Canvas(int width, int height) : this(new Picture(width, height)) { }

    public Picture Picture { get; } = picture;

    public void Fill(Field shape, Colour colour) => Fill(shape, (_, _) => colour);

    /// <summary>Fills from one colour at the top to another at the bottom.</summary>
    public void Fill(Field shape, Colour top, Colour bottom, float from, float to) =>
        Fill(shape, (_, y) => top.Mix(bottom, Math.Clamp((y - from) / (to - from), 0, 1)));

    public void Fill(Field shape, Func<float, float, Colour> colour) => Fill(shape, colour, 1);

    /// <summary>Fills with an edge that fades over many pixels.</summary>
    public void Blur(Field shape, Colour colour, float width) => Fill(shape, (_, _) => colour, width);

    private void Fill(Field shape, Func<float, float, Colour> colour, float softness)
    {
        for (int y = 0; y < Picture.Height; y++)
            for (int x = 0; x < Picture.Width; x++)
            {
                float cover = Math.Clamp(0.5f - shape(x + 0.5f, y + 0.5f) / softness, 0, 1);
                if (softness > 1)
                    cover = cover * cover * (3 - 2 * cover);
                if (cover > 0)
                    Picture.Blend(x, y, colour(x + 0.5f, y + 0.5f).Fade(cover));
            }
    }
}
