/*
 * Lays out a village from fixed coordinates, on ground that Height shapes with a brook through it
 * and hills around. Build goes from the ground up: terrain, water, roads, then buildings, and
 * after them stalls, lamps, fields and plants. Several places are given twice, once in Height and
 * once where something is built on them, and have to move together. The houses are variations on
 * two templates.
 */
using static Art.Maps.Land;
using static Art.Maps.Stuff;
using static Art.Maps.Way;

namespace Art.Maps;

/// <summary>Thatched houses around a green, with a brook, a chapel, fields and a windmill on its hill.</summary>
public static class Village
{
    /// <summary>
    /// A template: the with expressions below copy it and change only what they name, so it stays
    /// as it is for the next house.
    /// </summary>
    private static readonly House Thatched = new(White, Log, Straw) { Verge = DarkPlanks, HasShutters = true };
    private static readonly House Tiled = new(White, DarkPlanks, Terracotta) { Base = Cobble, Verge = DarkPlanks };

    public static void Build(Site land)
    {
        // Sand lies only below the water level of -1, so the bed of the brook is sandy and its
        // banks are green.
        land.Shape(Height, (_, y, _) => y < -1 ? Sand : Turf);
        land.Flood(-1);
        LayRoads(land);
        BuildHouses(land);
        BuildChapel(land.At(3, 0, 17));
        // The middle of the hill that Height raises at (-25, 8).
        BuildMill(land.On(-25, 8));
        // Spans the brook where the main road meets it: at x = 0 its middle is z = -21 and it is 6
        // wide to each side, so from -27 to -15 is 12.
        land.At(0, 0, -27).Bridge(1, 12, 0, 1.6f, Ashlar, AshlarSlab);

        land.At(1, 0, 1).Well();
        land.At(-5, 0, 7).Stall(Red, Melon);
        land.At(8, 0, 7).Stall(Blue, Straw);
        foreach ((int x, int z) in new[] { (-3, -12), (4, -4), (-5, -2), (0, 12), (20, 3), (-4, -29) })
            land.On(x, z).Lamp();
        land.At(-14, 0, -35).Field(5, 7, Wheat);
        land.At(-27, 0, -36).Field(5, 8, Carrots);
        land.At(36, 0, -12).Field(5, 12, Wheat);
        land.At(38, 0, 8).Field(4, 9, Potatoes);
        land.On(-7, -30).Pumpkin(0, 1, 0, Back);

        // The first case wins over the others and keeps the fields and the approach clear: (10,
        // -45) is more than 40 away from the middle, yet gets no oak.
        land.Scatter(
            Turf, 3, (x, z) => z < -8 && z > -52 && Math.Abs(x) < 36 ? 0 : Distance(x, z) > 40 ? 0.03f : z > 14 ? 0.02f : 0, Trees.Oak);
        land.On(22, -28).Oak();
        land.At(7, 0, -9).Field(2, 5, Carrots);
        land.On(-17, -13).Bush();
        land.On(-34, -8).Oak();
        // No bushes within 14 of (8, -38), where the player starts, so that the view stays open.
        land.Scatter(Turf, 2, (x, z) => Distance(x - 8, z + 38) > 14 ? 0.004f : 0, Trees.Bush);
        land.On(8, -38).StartLookingAt(land.At(-2, 6, 5));
        land.Meadow();
    }

    private static float Height(int x, int z)
    {
        // The middle of the brook winds with the sine: z is -21 at x = 0 and about -18 at x = 14.
        float brook = Rise(Math.Abs(z + 21 - 3 * MathF.Sin(x / 9f)), 6, 1.5f);
        float hills = 14 * Rim(x, z, 43) + 6 * Hill(x + 25, z - 8, 6, 16) + 8 * Hill(x - 10, z + 42, 4, 15);
        // Blending towards -3.4, rather than digging down from the hills, keeps the bed level and
        // under water even where the brook cuts through high ground.
        return float.Lerp(hills, -3.4f, brook);
    }

    private static void LayRoads(Site land)
    {
        land.Path(Mix(Paving, Gravel, Paving), 13, (0, 2), (3, 3));
        // Runs straight along x = 0 from -28 to -14 to meet both ends of the bridge.
        land.Path(Road, 3, (8, -38), (2, -33), (0, -28), (0, -14), (1, 0), (3, 14));
        land.Path(Road, 3, (0, 0), (24, 0), (29, 3), (30, 22));
        land.Path(Road, 2, (0, 0), (-14, -1), (-22, -2), (-25, 3));
        land.Path(Road, 2, (0, 12), (-6, 14), (-6, 28));
    }

    private static void BuildHouses(Site land)
    {
        Thatched.Build(land.At(-10, 0, -13), Room.Cottage);
        (Thatched with { HalfWidth = 3, Roof = Terracotta }).Build(land.At(14, 0, -12), Room.Cottage);
        (Tiled with { Roof = Slate, Base = Brick }).Build(land.At(25, 0, -12), Room.Smithy, Room.Bedroom);
        (Tiled with { HalfWidth = 6, IsSideways = true }).Build(land.At(19, 0, 6), Room.Tavern, Room.Bedroom);
        Tiled.Build(land.At(-9, 0, 19, Left), Room.Kitchen, Room.Bedroom);
        (Thatched with { Base = Cobble }).Build(land.At(-9, 0, 31, Left), Room.Kitchen, Room.Study);
        Thatched.Build(land.At(26, 0, 23, Left), Room.Cottage);
        new House(RedPlanks, White, DarkPlanks) { HalfWidth = 5, Depth = 12, HasChimney = false }.Build(land.At(33, 0, 25), Room.Store);
    }

    private static void BuildChapel(Site site)
    {
        // The furniture is placed by the nave's own Side and End, so it follows the size of the
        // house.
        new House(PaleBrick, Ashlar, Slate) { HalfWidth = 5, Depth = 12, HasChimney = false }.Build(site.At(0, 0, 3), nave =>
        {
            nave.Floor.Box(0, 0, 1, 0, 0, nave.End, Red);
            foreach (Site side in nave.Floor.BothSides)
            {
                // Benches in every second row, at 2, 4, 6 and 8. They begin at x = 2, which leaves
                // an aisle three wide.
                side.Fill(2, 1, 2, nave.Side, 1, 8, (_, _, z) => z % 2 == 0 ? PlankSlab : null);
                // Starts at x = 0 on both sides, so the halves meet in one block three wide.
                side.Box(0, 1, nave.End, 1, 1, nave.End, Frieze);
                side.Put(1, 2, nave.End, Candle);
            }
        });
        site.Belfry(13, PaleBrick, Ashlar, Slate);
        // Opens the way between the tower and the nave, so it must come after both are built.
        site.Post(0, 1, 3, 3, Air);
        site.Put(0, 3, 4, Air);
        site.Box(0, 0, -2, 0, 0, 3, Red);
    }

    private static void BuildMill(Site site)
    {
        Site cap = new Tower(3, 3, White) { Stripe = PaleBrick }.Build(site);
        cap.At(0, 1, 0).Dome(4, (_, _, _) => DarkPlanks);
        // The floor goes in before the ladder and the lamp, which replace cells of it.
        cap.Drum(4, 0, 0, DarkPlanks);
        cap.Ladder(0, 0, 2, 0, Ahead);
        cap.Put(0, 0, 0, Glow);
        // Far enough in front for the sails to clear the cap. The axle reaches back from here to z
        // = -3, at the tower.
        Site hub = cap.At(0, -1, -6);
        hub.Box(0, 0, -1, 0, 0, 3, Log);
        // Each sail is the one before, turned by a quarter around the axle.
        for (int reach = 1; reach <= 7; reach++)
            for (int cloth = 0; cloth <= (reach < 3 ? 0 : 3); cloth++)
            {
                (int x, int y) = (reach + cloth / 2, reach - (cloth + 1) / 2);
                // Turning (x, y) into (y, -x) takes (1, 1) to (1, -1), (-1, -1) and (-1, 1). The
                // cloth steps down beside the diagonal spar without holes: at reach 3 the cells
                // are (3, 3), (3, 2), (4, 2) and (4, 1).
                for (int sail = 0; sail < 4; sail++, (x, y) = (y, -x))
                    hub.Put(x, y, 0, cloth == 0 ? DarkPlanks : White);
            }
    }
}
