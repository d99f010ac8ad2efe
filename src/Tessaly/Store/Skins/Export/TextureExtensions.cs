namespace Tessaly.Store;

/// <summary>The two steps from a skin's cell to its exported picture.</summary>
public static class TextureExtensions
{
    /// <summary>A scaled copy, made of the nearest pixels.</summary>
    public static Texture ResizeTexture(this Texture source, float scale)
    {
        var result = new Texture(Near(source.Width * scale), Near(source.Height * scale));
        for (int y = 0; y < result.Height; y++)
            for (int x = 0; x < result.Width; x++)
                result.SetPixel(x, y, source.GetPixel(Find(x, result.Width, source.Width), Find(y, result.Height, source.Height)));
        return result;

        static int Find(int place, int size, int sourceSize) => Math.Min(sourceSize - 1, Near((float)place / size * sourceSize));
    }

    /// <summary>
    /// A larger picture with the source at its top, and the areas moved. Where two pixels meet, the one moved first stays.
    /// </summary>
    public static Texture ReplaceTexture(this Texture source, int newWidth, int newHeight, IReadOnlyList<TextureArea> moveItems)
    {
        var pixels = new Color32[newWidth * newHeight];
        Span<Color32> laid = pixels.AsSpan(pixels.Length - source.Pixels.Length);
        source.Pixels.CopyTo(laid);
        var points = new List<TexturePoint>();
        for (int i = 0; i < laid.Length; i++)
        {
            var place = new Vector2(i % source.Width, source.Height - 1 - i / source.Width);
            foreach (TextureArea area in moveItems)
            {
                if (!area.Covers(place))
                    continue;
                if (!area.IsClear)
                    points.Add(new TexturePoint(source.Pixels[i], place, area.Move(place)));
                if (area.IsClear || !area.IsCopy)
                    laid[i] = Color32.Clear;
            }
        }
        foreach ((Color32 color, _, Vector2 to) in points.DistinctBy(point => point.NewPoint))
            if (to.X >= 0 && to.X < newWidth && to.Y >= 0 && to.Y < newHeight)
                pixels[(int)to.X + (newHeight - 1 - (int)to.Y) * newWidth] = color;
        return new Texture(newWidth, newHeight, pixels);
    }

    private static int Near(float value) => (int)MathF.Round(value);
}
