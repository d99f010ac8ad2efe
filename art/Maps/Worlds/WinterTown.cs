/*
 * Builds a snowy town around a tall fir, inside a ring of mountains that Height raises. Build lays
 * streets on the bare ground first, then puts the pond, the fir, houses and smaller things at
 * fixed coordinates. Trees are scattered only on the outskirts, and the snowfall runs last, over
 * the finished town. Inside the smaller builders the order matters as well, since later shapes
 * overwrite or carve earlier ones.
 */
using static Art.Maps.Land;
using static Art.Maps.Stuff;
using static Art.Maps.Way;

namespace Art.Maps;

/// <summary>A town in the snow: a great fir with lights, a market, a frozen pond, and mountains all around.</summary>
public static class WinterTown
{
    private static readonly Stuff Street = Mix(Paving, Paving, Gravel);
    /// <summary>
    /// The template for all the houses here; each variation is a copy that changes only the named
    /// parts.
    /// </summary>
    private static readonly House Chalet = new(RedPlanks, Log, Snow) { Base = Cobble, Verge = DarkPlanks, HasShutters = true };

    public static void Build(Site land)
    {
        // Bare rock shows only above 9, in patches, so the low ground of the town stays white.
        land.Shape(Height, (x, y, z) => y > 9 && Swell(x, z, 6, 18) > 0.45f ? Stone : Snow);
        land.Path(Street, 17, (0, 1), (0, 3));
        land.Path(Street, 3, (-7, -34), (-12, -24), (-11, -10), (0, 0), (0, 19));
        land.Path(Street, 3, (-32, 9), (32, 9));
        land.Path(Street, 3, (-14, -5), (16, -5));
        Freeze(land.At(0, 0, -17));
        BuildGreatFir(land.At(0, 0, 3));
        BuildHouses(land);
        land.At(14, 0, 16).Belfry(15, Brick, PaleBrick, Maroon);
        land.At(-9, 0, -2).Stall(Red, Mix(Gold, Barrel));
        land.At(9, 0, -3).Stall(Blue, Mix(Straw, Red));
        BuildSnowman(land.At(12, 0, -12));
        BuildIgloo(land.At(21, 0, -25, Right));
        foreach ((int x, int z) in new[] { (-14, -22), (-9, -11), (-8, 7), (8, 7), (-27, 7), (27, 7) })
            land.On(x, z).Lamp();

        // The middle gets a chance of 0, which keeps firs out of the streets and houses.
        land.Scatter(Snow, 2, (x, z) => Math.Abs(x) > 33 || z > 33 || z < -44 ? 0.035f : 0, Trees.Fir);
        land.On(-4, -35).StartLookingAt(land.At(1, 8, 5));
        land.Snowfall(Mix(Street, Snow, Gold, Red, Blue, Glow, Basalt));
    }

    /// <summary>
    /// The second term is a low hill around (-3, -38). The player starts on it and looks over the
    /// town.
    /// </summary>
    private static float Height(int x, int z) =>
        26 * Rim(x, z, 36) * (1 + 0.2f * Swell(x, z, 12, 16)) + 5 * Hill(x + 3, z + 38, 4, 13);

    /// <summary>
    /// An oval bowl, 1.4 times as long in x as in z: without swell, the ice reaches about 9 by 6.5.
    /// Adding y shrinks it by one for each level down, and the levels under the ice are filled with
    /// snow.
    /// </summary>
    private static void Freeze(Site pond) => pond.Fill(-11, -2, -8, 11, 0, 8, (x, y, z) =>
        Distance(x / 1.4f, z) + Swell(x, z, 6, 17) < 6.5f + y ? y == 0 ? Ice : Snow : null);

    private static void BuildGreatFir(Site root)
    {
        // Shared by the tree, the box of ornaments and the star, which must agree.
        const int height = 20;
        root.Fir(height);
        Stuff ornaments = Mix(Glow, Glow, Glow, Red, Red, Gold, Blue);
        // Replaces only needles that are already there, so it must follow Fir and can't hang
        // anything in the air. About 18 in 100 turn into ornaments.
        root.Fill(-6, 3, -6, 6, height, 6, (x, y, z) => root.Holds(x, y, z, DarkLeaves) && root.Luck(x, y, z) < 0.18f ? ornaments : null);
        // A cross of gold around a light; the dots leave their cells alone.
        root.At(0, height + 2, 0).Draw([".g.", "glg", ".g."], ('g', Gold), ('l', Glow));
        foreach (Site side in root.FourWays)
        {
            side.Put(1, 1, 3, Mix(Red, Blue, Gold));
            side.Chest(-1, 1, 2, Ahead);
            side.Put(0, 0, 2, Glow);
        }
    }

    private static void BuildHouses(Site land)
    {
        House pale = Chalet with { Wall = White, Frame = DarkPlanks, Verge = RedPlanks };
        // Setting Base to null drops the cobble that would otherwise be copied from Chalet.
        House red = Chalet with { Wall = Red, Frame = White, Base = null };
        Chalet.Build(land.At(-16, 0, -14, Left), Room.Kitchen, Room.Bedroom);
        red.Build(land.At(-19, 0, -3), Room.Cottage);
        (pale with { HalfWidth = 6 }).Build(land.At(-12, 0, 13), Room.Tavern, Room.Bedroom);
        Chalet.Build(land.At(-26, 0, 12), Room.Store, Room.Study);
        (red with { HalfWidth = 6, IsSideways = true }).Build(land.At(2, 0, 21), Room.Kitchen, Room.Study, Room.Bedroom);
        (Chalet with { Wall = Yellow }).Build(land.At(25, 0, 12), Room.Smithy, Room.Bedroom);
        pale.Build(land.At(20, 0, -3), Room.Kitchen, Room.Bedroom);
        red.Build(land.At(21, 0, -12, Right), Room.Cottage);
    }

    private static void BuildSnowman(Site site)
    {
        // A thin core up to the head. The wider belly and the red scarf then go over parts of it,
        // so the core must come first.
        site.Drum(1, 1, 8, Snow);
        site.Drum(2, 1, 3, Snow);
        site.Drum(1, 5, 5, Red);
        site.Put(1, 4, -2, Red);
        site.Drum(1, 9, 9, Blue);
        site.Put(0, 10, 0, Red);
        // The front is towards negative z: at -2 the nose sticks out one past the head, whose
        // radius is 1.
        site.Put(0, 6, -2, Terracotta);
        site.Put(0, 2, -2, Basalt);
        foreach (Site side in site.BothSides)
        {
            side.Put(1, 7, -1, Basalt);
            side.Box(2, 4, 0, 3, 4, 0, Fence);
            side.Put(3, 5, 0, Fence);
        }
    }

    private static void BuildIgloo(Site site)
    {
        site.At(0, 1, 0).Dome(4, (x, y, _) => y == 2 && x == 0 ? Ice : Snow);
        site.Drum(3, 0, 0, Brown);
        site.Put(0, 0, 0, Glow);
        // A solid block, through which the next line cuts a passage one wide and two high. That
        // leaves walls and a roof one thick and opens the dome as well.
        site.Box(-1, 1, -6, 1, 3, -4, Snow);
        site.Box(0, 1, -6, 0, 2, -4, Air);
        site.Bed(2, 1, 0, Ahead);
        site.Chest(-2, 1, 1, Right);
    }
}
