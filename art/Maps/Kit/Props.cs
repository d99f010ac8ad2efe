using static Art.Maps.Stuff;
using static Art.Maps.Way;

namespace Art.Maps;

/// <summary>Small things that several worlds have.</summary>
public static class Props
{
    /// <summary>A table that reaches ahead, with a stool at each end.</summary>
    public static void Table(this Site site, int length)
    {
        site.Box(0, 1, -1, 0, 1, length, PlankSlab);
        site.Box(0, 1, 0, 0, 1, length - 1, RedPlanks);
        site.Put(0, 2, 0, Candle);
    }

    /// <summary>
    /// Sets the player down on a step, from where a rail hardly shows. It needs a free cell between: from the step one would climb it.
    /// </summary>
    public static void StartOnStep(this Site site, Stuff step, Site sight)
    {
        site.Put(0, 1, 0, step);
        site.At(0, 1, 0).StartLookingAt(sight);
    }

    public static void Lamp(this Site site)
    {
        site.Put(0, 1, 0, Cobble);
        site.Post(0, 2, 0, 3, Fence);
        site.Put(0, 4, 0, Glow);
        site.Put(0, 5, 0, PlankSlab);
    }

    /// <summary>A lamp on a chain, so far below the site's own cell.</summary>
    public static void Hang(this Site site, int drop)
    {
        site.Post(0, 1 - drop, 0, -1, Fence);
        site.Put(0, -drop, 0, Glow);
    }

    public static void Flag(this Site site, Stuff colour)
    {
        site.Post(0, 1, 0, 4, Fence);
        site.Box(1, 3, 0, 2, 4, 0, colour);
        site.Put(3, 4, 0, colour);
    }

    /// <summary>A market stall under a striped awning.</summary>
    public static void Stall(this Site site, Stuff colour, Stuff goods)
    {
        site.Fill(-2, 4, -1, 2, 4, 2, (x, _, _) => x % 2 == 0 ? colour : White);
        site.Box(-1, 1, 0, 1, 1, 0, goods);
        foreach (Site side in site.BothSides)
        {
            side.Put(2, 1, 0, Barrel);
            side.Post(2, 2, 0, 3, Fence);
            side.Post(2, 1, 2, 3, Fence);
        }
        site.Chest(0, 1, 2, Back);
    }

    public static void Well(this Site site)
    {
        site.Box(-1, -4, -1, 1, 1, 1, Mix(Cobble, Moss));
        site.Post(0, -3, 0, 1, Water);
        foreach (Site side in site.FourWays)
            side.Post(1, 2, 1, 3, Fence);
        site.Box(-1, 4, -1, 1, 4, 1, PlankSlab);
        site.Put(0, 4, 0, Planks);
    }

    /// <summary>A round, striped tent with a bed in it.</summary>
    public static void Tent(this Site site, Stuff colour)
    {
        site.Drum(3, -2, 0, Brown);
        for (int y = 1; y <= 6; y++)
        {
            float radius = Math.Min(3, 6 - y);
            site.Round(radius, y, y, (x, level, z) =>
                level < 4 && Solids.IsWithin(x, z, 2) ? Air : (int)(MathF.Atan2(x, z) / MathF.Tau * 12 + 12.5f) % 2 == 0 ? colour : White);
        }
        site.Put(0, 7, 0, Fence);
        site.Put(0, 4, 0, Glow);
        site.Post(0, 1, -3, 2, Air);
        site.Bed(-2, 1, 0, Ahead);
        site.Chest(2, 1, 0, Left);
    }

    /// <summary>A fenced field with a ditch down its middle and a gap in front.</summary>
    public static void Field(this Site site, int halfWidth, int depth, Stuff crop)
    {
        site.Box(-halfWidth, -2, 0, halfWidth, 0, depth, Dirt);
        site.Box(-halfWidth, 1, 0, halfWidth, 4, depth, Air);
        site.Box(-halfWidth, 0, 0, halfWidth, 0, depth, Soil);
        site.Box(-halfWidth, 1, 0, halfWidth, 1, depth, crop);
        site.Box(0, 0, 0, 0, 0, depth, Water);
        site.Box(0, 1, 0, 0, 1, depth, Air);
        site.Walls(-halfWidth, 0, 0, halfWidth, 0, depth, Turf);
        site.Walls(-halfWidth, 1, 0, halfWidth, 1, depth, Fence);
        site.Put(0, 1, 0, Air);
    }

    public static void Fountain(this Site site, int radius, Stuff stone)
    {
        site.Drum(radius, 0, 1, stone);
        site.Drum(radius - 1, 1, 1, Water);
        site.Drum(radius - 1, 0, 0, Tiles);
        site.Post(0, 1, 0, 3, stone);
        site.Put(0, 4, 0, Waterfall);
        foreach (Site side in site.FourWays)
            side.Post(0, 2, 1, 3, Waterfall);
    }

    /// <summary>
    /// Merlons around a rectangle, from the given y up, with a rail in each gap. Whoever walks up to a wall of one block climbs it.
    /// </summary>
    public static void Battlements(this Site site, int x0, int z0, int x1, int z1, Stuff stone, int y)
    {
        site.Walls(x0, y, z0, x1, y, z1, stone);
        site.Walls(x0, y + 1, z0, x1, y + 1, z1, Fence);
        site.Fill(x0, y + 1, z0, x1, y + 2, z1,
            (x, _, z) => (x == x0 || x == x1 || z == z0 || z == z1) && (x - x0 + z - z0) % 2 == 0 ? stone : null);
    }

    /// <summary>A square tower with a clock on each side, a bell and a spire. A ladder leads up to the bell.</summary>
    public static void Belfry(this Site site, int height, Stuff wall, Stuff corner, Stuff roof)
    {
        site.Box(-3, -3, -3, 3, height, 3, wall);
        site.Box(-2, 1, -2, 2, height - 1, 2, Air);
        foreach (Site side in site.FourWays)
        {
            side.Post(3, 1, 3, height + 4, corner);
            side.At(0, height - 6, -3).Draw([".www.", "wwbww", "wwbbw", "wwwww", ".www."], ('w', White), ('b', Basalt));
            side.Box(-3, height, -4, 4, height, -4, AshlarSlab);
            side.Box(-2, height + 1, -3, 2, height + 1, -3, Fence);
            side.Box(-2, height + 4, -3, 2, height + 4, -3, wall);
            for (int y = 3; y < height; y += 4)
                side.Torch(1, y, 2, Ahead);
        }
        for (int i = 0; i < 9; i++)
            site.Box((i - 8) / 2, height + 5 + i, (i - 8) / 2, (8 - i) / 2, height + 5 + i, (8 - i) / 2, roof);
        site.Put(0, height + 14, 0, Gold);
        site.Post(0, height + 3, 0, height + 4, Gold);
        site.Put(0, height, 0, Glow);
        site.Ladder(-2, 1, 2, height, Ahead);
        site.Door(0, 1, -3);
        site.Post(0, 4, -3, 5, Glass);
    }
}
