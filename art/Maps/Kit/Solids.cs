using static Art.Maps.Stuff;

namespace Art.Maps;

/// <summary>Plain shapes. Both ends of a range belong to it; round shapes stand around the site's own column.</summary>
public static class Solids
{
    /// <summary>Asks for each cell of a box what goes there; null leaves it as it is.</summary>
    public static void Fill(this Site site, int x0, int y0, int z0, int x1, int y1, int z1, Func<int, int, int, Stuff?> stuffAt)
    {
        for (int y = y0; y <= y1; y++)
            for (int z = z0; z <= z1; z++)
                for (int x = x0; x <= x1; x++)
                    if (stuffAt(x, y, z) is { } stuff)
                        site.Put(x, y, z, stuff);
    }

    public static void Box(this Site site, int x0, int y0, int z0, int x1, int y1, int z1, Stuff stuff) =>
        site.Fill(x0, y0, z0, x1, y1, z1, (_, _, _) => stuff);

    public static void Post(this Site site, int x, int y0, int z, int y1, Stuff stuff) => site.Box(x, y0, z, x, y1, z, stuff);

    /// <summary>Builds downwards from a cell until it meets something firm.</summary>
    public static void Pile(this Site site, int x, int y, int z, Stuff stuff)
    {
        for (; !site.IsFirm(x, y, z); y--)
            site.Put(x, y, z, stuff);
    }

    /// <summary>The four sides of a box.</summary>
    public static void Walls(this Site site, int x0, int y0, int z0, int x1, int y1, int z1, Stuff stuff) =>
        site.Fill(x0, y0, z0, x1, y1, z1, (x, _, z) => x == x0 || x == x1 || z == z0 || z == z1 ? stuff : null);

    /// <summary>Half a cell more than the radius, so that no single block sticks out at the four ends.</summary>
    public static bool IsWithin(int x, int z, float radius) => x * x + z * z <= radius * radius + radius;

    public static void Drum(this Site site, float radius, int y0, int y1, Stuff stuff) => site.Round(radius, y0, y1, (_, _, _) => stuff);

    public static void Round(this Site site, float radius, int y0, int y1, Func<int, int, int, Stuff?> stuffAt)
    {
        int reach = (int)radius + 1;
        site.Fill(-reach, y0, -reach, reach, y1, reach, (x, y, z) => IsWithin(x, z, radius) ? stuffAt(x, y, z) : null);
    }

    /// <summary>The rim of a drum, without a gap at the corners: fences join along it.</summary>
    public static void Ring(this Site site, float radius, int y0, int y1, Stuff stuff) =>
        site.Round(radius, y0, y1, (x, _, z) => IsRim(x, z, radius) ? stuff : null);

    public static bool IsRim(int x, int z, float radius) => !IsWithin(Math.Abs(x) + 1, Math.Abs(z) + 1, radius);

    /// <returns>The y above its tip.</returns>
    public static int Cone(this Site site, float radius, int y, int height, Stuff stuff)
    {
        for (int i = 0; i < height; i++)
            site.Drum(radius * (height - 1 - i) / (height - 1), y + i, y + i, stuff);
        return y + height;
    }

    /// <summary>The upper half of a ball, hollow.</summary>
    public static void Dome(this Site site, int radius, Func<int, int, int, Stuff> stuffAt) =>
        site.Fill(-radius, 0, -radius, radius, radius, radius, (x, y, z) =>
            Land.Distance(x, y, z) > radius + 0.5f ? null : Land.Distance(x, y, z) > radius - 0.7f ? stuffAt(x, y, z) : Air);

    /// <summary>A lump with a ragged skin, which leaves alone what stands there already.</summary>
    public static void Lump(this Site site, float radius, float height, Stuff stuff)
    {
        int reach = (int)radius + 1;
        site.Fill(-reach, -(int)height, -reach, reach, (int)height, reach, (x, y, z) =>
            Land.Distance(x, y * radius / height, z) < radius + 0.4f - 0.7f * site.Luck(x, y, z) && site.Holds(x, y, z, Air) ? stuff : null);
    }

    /// <summary>A line from the site's own cell.</summary>
    public static void Line(this Site site, int x, int y, int z, Stuff stuff)
    {
        int steps = Math.Max(Math.Abs(x), Math.Max(Math.Abs(y), Math.Abs(z)));
        for (int i = 0; i <= steps; i++)
            site.Put(Part(x, i), Part(y, i), Part(z, i), stuff);

        int Part(int whole, int i) => (int)MathF.Round(whole * i / (float)steps, MidpointRounding.AwayFromZero);
    }

    /// <summary>An upright picture, centred over the site. Its rows run from the top down; a letter without a stuff leaves its cell.</summary>
    public static void Draw(this Site site, string[] rows, params (char Letter, Stuff Stuff)[] legend)
    {
        int half = rows[0].Length / 2;
        site.Fill(-half, 0, 0, half, rows.Length - 1, 0,
            (x, y, _) => Array.Find(legend, entry => entry.Letter == rows[^(y + 1)][x + half]).Stuff);
    }
}
