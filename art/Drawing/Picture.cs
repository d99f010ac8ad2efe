namespace Art.Drawing;

/// <summary>Pixels from the top row down, colour not multiplied by alpha.</summary>
public sealed class Picture(int width, int height)
{
    private readonly Colour[] _pixels = new Colour[width * height];

    public int Width { get; } = width;

    public int Height { get; } = height;

    public Colour this[int x, int y]
    {
        get => _pixels[y * Width + x];
        set => _pixels[y * Width + x] = value;
    }

    /// <summary>Lays a colour over what is there; points outside are ignored.</summary>
    public void Blend(int x, int y, Colour colour)
    {
        if (x < 0 || y < 0 || x >= Width || y >= Height || colour.A <= 0)
            return;
        Colour under = this[x, y];
        float alpha = colour.A + under.A * (1 - colour.A);
        float share = colour.A / alpha;
        this[x, y] = new Colour(
            under.R + (colour.R - under.R) * share,
            under.G + (colour.G - under.G) * share,
            under.B + (colour.B - under.B) * share,
            alpha);
    }

    /// <summary>Copies a picture over the pixels at a place.</summary>
    public void Paste(Picture source, int left, int top)
    {
        for (int y = 0; y < source.Height; y++)
            for (int x = 0; x < source.Width; x++)
                this[left + x, top + y] = source[x, y];
    }

    public Picture Cut(int left, int top, int width, int height)
    {
        var cut = new Picture(width, height);
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
                cut[x, y] = this[left + x, top + y];
        return cut;
    }

    /// <summary>Gives clear pixels the colour of the nearest visible one, so that no dark edge shows where pixels are mixed.</summary>
    public void Bleed()
    {
        var edge = new Queue<(int X, int Y)>();
        bool[,] known = new bool[Width, Height];
        for (int y = 0; y < Height; y++)
            for (int x = 0; x < Width; x++)
                if (this[x, y].A > 0)
                {
                    known[x, y] = true;
                    edge.Enqueue((x, y));
                }
        while (edge.TryDequeue(out (int X, int Y) from))
            foreach ((int x, int y) in new[] { (from.X - 1, from.Y), (from.X + 1, from.Y), (from.X, from.Y - 1), (from.X, from.Y + 1) })
            {
                if (x < 0 || y < 0 || x >= Width || y >= Height || known[x, y])
                    continue;
                known[x, y] = true;
                this[x, y] = this[from.X, from.Y] with { A = 0 };
                edge.Enqueue((x, y));
            }
    }

    /// <summary>Makes one pixel of each four.</summary>
    public Picture Halve()
    {
        var small = new Picture(Width / 2, Height / 2);
        for (int y = 0; y < small.Height; y++)
            for (int x = 0; x < small.Width; x++)
            {
                Colour[] four = [this[2 * x, 2 * y], this[2 * x + 1, 2 * y], this[2 * x, 2 * y + 1], this[2 * x + 1, 2 * y + 1]];
                float alpha = four.Sum(c => c.A);
                if (alpha > 0)
                    small[x, y] = new(
                        four.Sum(c => c.R * c.A) / alpha, four.Sum(c => c.G * c.A) / alpha, four.Sum(c => c.B * c.A) / alpha, alpha / 4);
            }
        return small;
    }

    /// <summary>Each pixel becomes a square of the given size.</summary>
    public Picture Enlarge(int factor)
    {
        var large = new Picture(Width * factor, Height * factor);
        for (int y = 0; y < large.Height; y++)
            for (int x = 0; x < large.Width; x++)
                large[x, y] = this[x / factor, y / factor];
        return large;
    }
}
