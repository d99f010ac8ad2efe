using System.Numerics;
using Art.Drawing;
using static Art.Maps.Stuff;

namespace Art.Maps;

/// <summary>Shapes the ground, and covers it. All of this is done from the middle of the plot.</summary>
public static class Land
{
    private const int Half = Plot.Size / 2;

    public static IEnumerable<(int X, int Z)> Columns =>
        Enumerable.Range(0, Plot.Size * Plot.Size).Select(i => (i % Plot.Size - Half, i / Plot.Size - Half));

    public static float Distance(float x, float z) => MathF.Sqrt(x * x + z * z);

    public static float Distance(float x, float y, float z) => MathF.Sqrt(x * x + y * y + z * z);

    /// <summary>From -1 to 1, in swells of about the given size.</summary>
    public static float Swell(float x, float z, int size, int seed) =>
        Noise.Soft(x / Plot.Size, z / Plot.Size, Plot.Size / size, Plot.Size / size, seed);

    /// <summary>Goes softly from 0 to 1 while the value goes from one mark to the other.</summary>
    public static float Rise(float value, float from, float to)
    {
        float t = Math.Clamp((value - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }

    /// <summary>1 on a flat top around (0, 0), and 0 from the foot outwards.</summary>
    public static float Hill(float x, float z, float top, float foot) => Rise(Distance(x, z), foot, top);

    /// <summary>Uneven hills from 0 to about 1 along the edge of the world, which hide that it ends.</summary>
    public static float Rim(int x, int z, float from) =>
        Rise(MathF.Pow(MathF.Pow(x, 4) + MathF.Pow(z, 4), 0.25f), from, Half + 2) * (1 + 0.35f * Swell(x, z, 18, 1) + 0.1f * Swell(x, z, 7, 2));

    /// <summary>Fills each column with rock up to its height, and covers it. Turf has dirt below it.</summary>
    public static void Shape(this Site site, Func<int, int, float> heightAt, Func<int, int, int, Stuff> coverAt)
    {
        foreach ((int x, int z) in Columns)
        {
            int y = (int)MathF.Round(heightAt(x, z));
            Stuff cover = coverAt(x, y, z);
            site.Post(x, site.Bottom, z, y - 3, Stone);
            site.Post(x, y - 2, z, y - 1, cover == Turf ? Dirt : cover);
            site.Put(x, y, z, cover);
        }
    }

    /// <summary>Fills all hollows with water up to a level.</summary>
    public static void Flood(this Site site, int level) =>
        site.Fill(-Half, site.Bottom, -Half, Half, level, Half, (x, y, z) => site.Holds(x, y, z, Air) ? Water : null);

    /// <summary>Lays a path over turf, sand and snow, from point to point.</summary>
    public static void Path(this Site site, Stuff stuff, float width, params (int X, int Z)[] points)
    {
        Stuff open = Mix(Turf, Sand, Snow);
        foreach ((int x, int z) in Columns)
            if (points.Zip(points.Skip(1)).Any(leg => DistanceToLeg(x, z, leg.First, leg.Second) <= width / 2)
                && site.On(x, z).Holds(0, 0, 0, open))
                site.On(x, z).Put(0, 0, 0, stuff);
    }

    /// <summary>Builds something on a share of the columns that end in the given ground and have room around them.</summary>
    public static void Scatter(this Site site, Stuff ground, int room, Func<int, int, float> shareAt, Action<Site> build)
    {
        foreach ((int x, int z) in Columns)
            if (site.Luck(x, room, z) < shareAt(x, z) && Math.Max(Math.Abs(x), Math.Abs(z)) < Half - room
                && site.On(x, z) is var spot && spot.Holds(0, 0, 0, ground) && HasRoom(spot, room))
                build(spot);
    }

    /// <summary>Tall grass here and there, and flowers in patches.</summary>
    public static void Meadow(this Site site)
    {
        site.Scatter(Turf, 0, (x, z) => Swell(x, z, 8, 3) > 0.45f ? 0.2f : 0.005f, spot => spot.Put(0, 1, 0, Flower));
        site.Scatter(Turf, 0, (_, _) => 0.07f, spot => spot.Put(0, 1, 0, Grass));
    }

    /// <summary>Lets it snow on everything under the open sky but the given stuff.</summary>
    public static void Snowfall(this Site site, Stuff swept)
    {
        foreach ((int x, int z) in Columns)
        {
            Site spot = site.On(x, z);
            if (spot.IsFirm(0, 0, 0) && !spot.Holds(0, 0, 0, swept))
                spot.Put(0, 1, 0, SnowCover);
        }
    }

    private static bool HasRoom(Site spot, int room)
    {
        for (int z = -room; z <= room; z++)
            for (int x = -room; x <= room; x++)
                if (spot.Top(x, z) > 3)
                    return false;
        return true;
    }

    private static float DistanceToLeg(int x, int z, (int X, int Z) from, (int X, int Z) to)
    {
        Vector2 leg = new(to.X - from.X, to.Z - from.Z), point = new(x - from.X, z - from.Z);
        return Vector2.Distance(point, leg * Math.Clamp(Vector2.Dot(point, leg) / leg.LengthSquared(), 0, 1));
    }
}
