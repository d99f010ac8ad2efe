/*
 * Shapes a sandy sea floor, floods it, and hangs islands in the air at fixed points, which are
 * then joined and furnished. Lift makes each island and hands back the same Site, whose height 0
 * is the turf, so everything on an island is placed relative to its own middle. Build sets the
 * order: the sea comes first, since the waterfall drops until it meets something, then islands,
 * bridges and buildings. The lamps in the water come near the end, because they are placed by what
 * already stands above each column.
 */
using static Art.Maps.Land;
using static Art.Maps.Stuff;
using static Art.Maps.Way;

namespace Art.Maps;

/// <summary>Islands that drift high over the sea, tied together by bridges, with balloons between them.</summary>
public static class SkyIslands
{
    /// <summary>
    /// Height of the water. The floor is shaped around four below it, and the lamp pillars stop
    /// just under it.
    /// </summary>
    private const int Sea = -24;

    // No bridge leads to these: they are for those who fly.
    private static readonly (int X, int Y, int Z, int Radius)[] Islets =
        [(-22, 6, -16, 4), (21, 30, 20, 4), (-28, 33, 24, 5), (40, 22, -28, 5), (-44, 12, -26, 6), (36, 8, 36, 6), (-42, 14, 42, 6)];

    /// <summary>
    /// Positions here are tied to each other: moving an island also means changing the bridges that
    /// touch it.
    /// </summary>
    public static void Build(Site land)
    {
        land.Shape((x, z) => Sea - 4 + 2 * Swell(x, z, 12, 10), (_, _, _) => Sand);
        land.Flood(Sea);
        Site landing = Lift(land.At(0, 19, -40), 8), great = Lift(land.At(0, 17, 2), 14), circle = Lift(land.At(-31, 20, 2), 9);
        Site farm = Lift(land.At(32, 14, 2), 11), orchard = Lift(land.At(0, 22, 38), 11);
        // The second number is the difference in height between the two islands: from 19 down to
        // 17 is -2. The first is the length: from z = -34, 24 steps lead to -10, just inside the
        // near edge of the great island at -12.
        landing.At(0, 0, 6).RopeBridge(24, -2);
        great.At(0, 0, 12).RopeBridge(15, 5);
        great.At(-12, 0, 0, Left).RopeBridge(12, 3);
        great.At(12, 0, 0, Right).RopeBridge(11, -3);

        BuildGreatIsland(great);
        BuildCircle(circle);
        new House(White, Log, Terracotta) { HasShutters = true, Verge = DarkPlanks }.Build(farm.At(-1, 0, 1, Right), Room.Kitchen, Room.Bedroom);
        farm.At(1, 0, -5, Back).Field(3, 3, Wheat);
        landing.At(3, 0, -3).Tent(Yellow);
        orchard.At(0, 0, 1).Fountain(3, Marble);
        foreach (Site side in orchard.FourWays)
            side.At(5, 0, 5).Oak();

        foreach ((int x, int y, int z, int radius) in Islets)
            Lift(land.At(x, y, z), radius).Oak();
        BuildBalloon(land.At(17, 21, -6), Red, Yellow);
        BuildBalloon(land.At(-17, 25, 10), Blue, White);
        // A wooden corner, since the round island doesn't reach (-7, 7), almost 10 from its
        // middle. The fences close its two outer sides, and the player starts on it.
        landing.Box(-7, 0, 4, -2, 0, 7, Planks);
        landing.Box(-7, 1, 7, -2, 1, 7, Fence);
        landing.Box(-7, 1, 4, -7, 1, 7, Fence);
        landing.At(-5, 0, 6).StartLookingAt(great.At(-1, 3, 0));
        // The sky's light doesn't reach the sea below them. So no cell there is more than two steps from a lamp.
        foreach ((int x, int z) in Columns)
            if ((x + 5 * z) % 13 == 0 && land.Top(x, z) > Sea)
            {
                // The test picks one column in 13, shifted from row to row. A diamond of two steps
                // around a lamp covers 13 cells, so the diamonds fit together without gaps. Only
                // zero is tested, so negative coordinates work too. A top above Sea means that
                // something hangs over this water.
                land.Pile(x, Sea - 2, z, Sandstone);
                land.Put(x, Sea - 1, z, Glow);
            }
        land.Meadow();
    }

    /// <summary>An island with a flat top and a root of rock, deepest in its middle.</summary>
    private static Site Lift(Site top, int radius)
    {
        top.Hover();
        Stuff rock = Mix(Stone, Stone, Stone, Stone, Stone, Stone, Cobble, Moss);
        int salt = (int)(top.Luck(0, 0, 0) * 1000);
        // The box is two wider than the radius to leave room for the wavy edge, which can pass the
        // radius by 0.9 plus the swell.
        top.Fill(-radius - 2, -2 * radius, -radius - 2, radius + 2, 0, radius + 2, (x, y, z) =>
        {
            // How far the cell lies within the wavy edge; below zero is outside.
            float inside = radius + 0.9f + Swell(x, z, 5, salt) * 0.9f - Distance(x, z);
            // Max keeps the base from going negative, for which Pow with a fractional exponent
            // gives NaN. With no swell, the middle of an island of radius 8 has 8.9 inside and so
            // a depth of about 12, while the very edge has 1.
            float depth = 1 + MathF.Pow(Math.Max(inside, 0), 1.1f) * (1 + 0.3f * Swell(x, z, 3, salt + 1));
            if (inside < 0 || -y > depth)
                return null;
            // Turf on top, dirt at -1 and -2, and rock below, with a glowing cell here and there.
            return y == 0 ? Turf : y > -3 ? Dirt : top.Luck(x, y, z) < 0.07f ? Glow : rock;
        });
        return top;
    }

    private static void BuildGreatIsland(Site top)
    {
        top.Box(-1, 0, -12, 1, 0, 12, Paving);
        top.Box(-12, 0, -1, 12, 0, 1, Paving);
        top.Drum(6, 0, 0, Paving);
        Site gallery = new Tower(4, 2, Marble) { Stripe = PaleBrick }.Build(top);
        // Glass is left out where x or z is 0, so blue ribs run up between the panes.
        gallery.At(0, 1, 0).Dome(5, (x, y, z) => y is 1 or 2 && x != 0 && z != 0 ? Glass : y == 0 ? Frieze : Blue);
        gallery.Put(0, 0, 0, Glow);
        // A slanting beam, two cells thick: at x = 1 it fills heights 3 and 4, and at x = 7
        // heights 9 and 10.
        gallery.Fill(0, 3, 0, 7, 10, 0, (x, y, _) => y - x is 2 or 3 ? Gold : null);
        gallery.Post(0, 1, 0, 2, Bronze);

        // The pond spills over the edge, all the way down to the sea.
        top.At(-7, 0, -6).Drum(3, 0, 0, Water);
        for (int x = -8; x <= -6; x++)
        {
            // Declared outside the loop because the drop below needs the column where the loop
            // ends: the first air past the island's edge.
            int z = -7;
            for (; !top.Holds(x, 0, z, Air); z--)
                top.Put(x, 0, z, Waterfall);
            // Falls until a cell isn't air, which is why the sea must be flooded before.
            for (int y = 0; top.Holds(x, y, z, Air); y--)
                top.Put(x, y, z, Waterfall);
        }
        top.At(8, 0, -6).Oak();
        top.At(-8, 0, 7).Fir(12);
        top.At(8, 0, 8).Fir(10);
    }

    private static void BuildCircle(Site top)
    {
        top.Drum(2, 0, 0, Moss);
        foreach (Site side in top.FourWays)
        {
            // The posts end at 4 and the beam lies on them at 5. FourWays repeats this gate on
            // each side of the circle.
            side.Post(-2, 1, 5, 4, Mix(Ashlar, MossyAshlar));
            side.Post(2, 1, 5, 4, Mix(Ashlar, MossyAshlar));
            side.Box(-2, 5, 5, 2, 5, 5, Mix(Ashlar, MossyAshlar));
        }
        top.Put(0, 0, 0, Glow);
        Site crystal = top.At(0, 8, 0);
        // Twice as tall as wide: it reaches 4 up and down in the middle but only 2 sideways at
        // height 0.
        crystal.Fill(-2, -4, -2, 2, 4, 2, (x, y, z) => 2 * (Math.Abs(x) + Math.Abs(z)) + Math.Abs(y) <= 4 ? Diamond : null);
        crystal.Hover();
    }

    private static void BuildBalloon(Site basket, Stuff one, Stuff other)
    {
        basket.Hover();
        basket.Box(-1, 0, -1, 1, 1, 1, Planks);
        // Hollows the upper layer of the solid box, which leaves a floor with a wall one high.
        basket.Put(0, 1, 0, Air);
        basket.Put(0, 5, 0, Glow);
        foreach (Site side in basket.FourWays)
            side.Post(1, 2, 1, 5, Fence);
        // One radius for each level, from 6 up to 16, right above the ropes that end at 5.
        float[] radii = [1, 2, 2.6f, 3.4f, 4, 4.4f, 4.4f, 4.4f, 4, 3.2f, 2];
        // Whole division makes stripes two levels high: levels 6 and 7 take the first colour, 8
        // and 9 the second.
        for (int i = 0; i < radii.Length; i++)
            basket.Drum(radii[i], 6 + i, 6 + i, i / 2 % 2 == 0 ? one : other);
    }
}
