namespace Engine;

/// <summary>Makes the smaller copies of a picture that far surfaces show.</summary>
internal static class Mipmaps
{
    private const byte HalfAlpha = 128;

    /// <summary>
    /// Each copy has half the size of the one before. Tiles of 2 to the power of the count stay apart, and keep as much
    /// of their area opaque as they have in full size: plain averages would turn leaves into solid blocks.
    /// </summary>
    public static List<Color32[]> Build(ReadOnlySpan<Color32> pixels, int width, int height, int count)
    {
        var copies = new List<Color32[]>();
        ReadOnlySpan<Color32> last = pixels;
        int tile = 1 << count;
        for (int level = 1; level <= count && (width >> level) > 0 && (height >> level) > 0; level++)
        {
            Color32[] copy = Halve(last, width >> (level - 1), width >> level, height >> level);
            for (int y = 0; y + tile <= height; y += tile)
                for (int x = 0; x + tile <= width; x += tile)
                    KeepCover(pixels, copy, width, new Tile(x, y, tile), level);
            copies.Add(copy);
            last = copy;
        }
        return copies;
    }

    private static Color32[] Halve(ReadOnlySpan<Color32> source, int sourceWidth, int width, int height)
    {
        var result = new Color32[width * height];
        for (int y = 0; y < height; y++)
        {
            for (int x = 0; x < width; x++)
            {
                int first = y * 2 * sourceWidth + x * 2;
                result[y * width + x] = Average(source[first], source[first + 1], source[first + sourceWidth], source[first + sourceWidth + 1]);
            }
        }
        return result;
    }

    /// <summary>Colours count by their alpha, so that what can't be seen doesn't darken its neighbours.</summary>
    private static Color32 Average(Color32 a, Color32 b, Color32 c, Color32 d)
    {
        int alpha = a.A + b.A + c.A + d.A;
        if (alpha == 0)
            return new Color32((byte)((a.R + b.R + c.R + d.R) / 4), (byte)((a.G + b.G + c.G + d.G) / 4), (byte)((a.B + b.B + c.B + d.B) / 4), 0);
        return new Color32(
            (byte)((a.R * a.A + b.R * b.A + c.R * c.A + d.R * d.A) / alpha),
            (byte)((a.G * a.A + b.G * b.A + c.G * c.A + d.G * d.A) / alpha),
            (byte)((a.B * a.A + b.B * b.A + c.B * c.A + d.B * d.A) / alpha),
            (byte)(alpha / 4));
    }

    /// <summary>Makes as large a part of a tile opaque as in full size, where its pixels are either opaque or clear.</summary>
    private static void KeepCover(ReadOnlySpan<Color32> full, Color32[] copy, int width, Tile tile, int level)
    {
        int opaque = 0;
        for (int y = tile.Y; y < tile.Y + tile.Size; y++)
        {
            foreach (Color32 pixel in full.Slice(y * width + tile.X, tile.Size))
            {
                if (pixel.A is not (0 or 255))
                    return;
                opaque += pixel.A / 255;
            }
        }
        if (opaque == 0 || opaque == tile.Size * tile.Size)
            return;

        int side = tile.Size >> level;
        int first = (tile.Y >> level) * (width >> level) + (tile.X >> level);
        var places = new int[side * side];
        for (int i = 0; i < places.Length; i++)
            places[i] = first + i / side * (width >> level) + i % side;
        // Of equal ones the order is scattered: a fixed one would leave a line.
        Array.Sort(places, (a, b) =>
            copy[a].A != copy[b].A ? copy[b].A - copy[a].A : (a * 40503 & 0xFFFF) - (b * 40503 & 0xFFFF));
        int kept = (int)MathF.Round((float)opaque * places.Length / (tile.Size * tile.Size));
        for (int i = 0; i < places.Length; i++)
        {
            byte alpha = copy[places[i]].A;
            copy[places[i]] = copy[places[i]] with { A = i < kept ? Math.Max(alpha, HalfAlpha) : Math.Min(alpha, (byte)(HalfAlpha - 1)) };
        }
    }

    private readonly record struct Tile(int X, int Y, int Size);
}
