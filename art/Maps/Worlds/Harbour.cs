/*
 * Lays out a harbour front in bands along z: sea, quay wall at Quay, lower town at level 0, then a
 * retaining wall at 23 and the upper town. Height gives the levels, and BuildMole puts masonry
 * along the same edges, so the two must agree. The sea is flooded before the ship and boats are
 * set on it, and the gangway comes after the ship because it cuts through her side. The remaining
 * methods each build one thing around the site they are handed.
 */
using static Art.Maps.Land;
using static Art.Maps.Stuff;
using static Art.Maps.Way;

namespace Art.Maps;

/// <summary>Tall merchants' houses along a quay, a ship ready to sail, and a lighthouse on the mole.</summary>
public static class Harbour
{
    private const int Sea = -2;
    private const int Quay = 4;
    private const int UpperTown = 7;

    public static void Build(Site land)
    {
        land.Shape(Height, (x, y, z) => y < 0 || z < 5 * Swell(x, 0, 9, 20) - 14 ? Sand : Math.Abs(x) <= 40 && z < 27 ? Paving : Turf);
        BuildMole(land);
        land.Flood(Sea);
        BuildTown(land);
        BuildLighthouse(land.At(21, 2, -5));
        BuildPier(land.At(-3, 0, Quay - 1, Back), 16);
        BuildPier(land.At(-24, 0, Quay - 1, Back), 12);
        // Has to follow Flood, as the hull writes Air into a hold that lies below the sea's level.
        Ship.Build(land.At(-11, Sea, 1, Back));
        BuildGangway(land.At(-3, 0, -11, Left));
        BuildBoat(land.At(13, Sea, -17, Left), Yellow);
        BuildBoat(land.At(-30, Sea, -6), Red);
        BuildCrane(land.At(4, 0, Quay + 1));

        land.Scatter(Turf, 3, (_, z) => z > 40 ? 0.035f : 0.012f, Trees.Oak);
        land.At(19, 2, -38).StartLookingAt(land.At(-1, 12, 0));
        land.Meadow();
    }

    private static float Height(int x, int z)
    {
        // The sea ends at low dunes.
        float hills = Rim(x, z, 44) * (10 + 6 * Rise(z, -12, 16));
        // Within 40 of the middle the ground is exact, not rolling: 0 from z = 4 to 22, and at
        // least the upper town's level from 23 on if the hills add nothing negative. Walls, houses
        // and stairs are placed by these numbers.
        if (Math.Abs(x) <= 40 && z >= Quay)
            return z < 23 ? 0 : UpperTown + hills;
        float shore = Rise(z + (Math.Abs(x) - 40) * 0.9f + 3 * Swell(x, z, 10, 4), -4, 12) * Rise(Math.Abs(x), 30, 41);
        return -7 + Swell(x, z, 12, 5) + 7 * shore + UpperTown * Rise(z, 8, 26) + hills;
    }

    private static void BuildMole(Site land)
    {
        Stuff wall = Mix(Ashlar, Ashlar, MossyAshlar);
        land.Box(-40, -8, Quay, 40, 0, Quay, wall);
        land.Box(-40, 1, 23, 40, UpperTown, 23, wall);
        land.Box(-40, UpperTown + 1, 23, 40, UpperTown + 1, 23, Fence);
        land.Box(32, -8, -38, 35, 0, Quay, wall);
        // Turns the mole into an L, whose arm ends in the round platform built next. The view
        // starts on that platform, at level 2.
        land.Box(20, -8, -38, 35, 0, -36, wall);
        land.At(20, 0, -37).Drum(3, -8, 2, wall);
        land.At(23, 2, -37, Right).Steps(1, -2, wall, AshlarSlab);
        land.At(20, 0, -37).Ring(3, 3, 3, Fence);
        // Opens the ring of fence where the steps leave the platform.
        land.Box(23, 3, -38, 23, 3, -36, Air);
        land.At(20, 2, -40).Lamp();
        for (int z = -33; z < 0; z += 11)
            land.At(35, 0, z).Lamp();
        land.At(21, -5, -6).Lump(9, 6, Mix(Stone, Stone, Cobble, Moss));
        // Its top at level 2 carries the lighthouse, which Build sets at the same x and z.
        land.At(21, 0, -5).Drum(6, -8, 2, wall);
        land.At(21, 0, Quay, Back).Steps(0, 2, wall, AshlarSlab);
        land.Ladder(8, Sea + 1, Quay - 1, 0, Ahead);
    }

    private static void BuildTown(Site land)
    {
        (int X, Stuff Wall, Stuff Roof, Action<Room>[] Rooms)[] row =
        [
            (-34, Brick, Slate, [Room.Store, Room.Store]),
            (-24, Yellow, Terracotta, [Room.Kitchen, Room.Study, Room.Bedroom]),
            (-14, Blue, Slate, [Room.Kitchen, Room.Bedroom]),
            (-4, Brick, Maroon, [Room.Store, Room.Kitchen, Room.Bedroom]),
            (11, Yellow, Slate, [Room.Tavern, Room.Bedroom]),
            (21, Red, Slate, [Room.Kitchen, Room.Study, Room.Bedroom]),
            (31, Malachite, Terracotta, [Room.Smithy, Room.Bedroom]),
        ];
        // The houses stand 10 apart, but 15 between -4 and 11. That gap holds the stairs at x = 3.
        foreach ((int x, Stuff wall, Stuff roof, Action<Room>[] rooms) in row)
        {
            new House(wall, White, roof) { Verge = White }.Build(land.At(x, 0, 12), rooms);
            land.At(x + 3, 0, Quay).Lamp();
        }
        // Rises through the retaining wall and its fence, so it must come after BuildMole.
        land.At(3, 0, 11).Steps(1, UpperTown, Ashlar, AshlarSlab);
        land.Box(-40, UpperTown, 27, 40, UpperTown, 28, Paving);
        var upper = new House(White, DarkPlanks, Terracotta) { IsSideways = true, HalfWidth = 5, HasShutters = true };
        foreach (int x in new[] { -27, -12, 18, 32 })
            upper.Build(land.At(x, UpperTown, 29), Room.Kitchen, Room.Bedroom);
        land.At(3, UpperTown, 31).Belfry(14, Brick, PaleBrick, Malachite);
        land.At(-20, 0, 7).Stall(Red, Melon);
        land.At(10, 0, 7).Stall(Blue, Ice);
        // A stack of 2 by 2: the lower layer is full, and the upper keeps the two cells on the
        // diagonal where i + z is 1.
        foreach (int x in new[] { -37, -28, -8, 16, 28 })
            land.At(x, 1, Quay + 2).Fill(0, 0, 0, 1, 1, 1, (i, y, z) => y == 0 || i + z == 1 ? Mix(Barrel, Barrel, Straw) : null);
    }

    private static void BuildLighthouse(Site site)
    {
        Site top = new Tower(3, 3, Red) { Stripe = White }.Build(site);
        top.Ring(4, 1, 1, Fence);
        top.Post(0, 1, 0, 3, Glow);
        top.Ring(1, 1, 3, Glass);
        foreach (Site side in top.FourWays)
            side.Post(1, 1, 1, 3, Iron);
        // Cone is called first, as an argument, and the height it returns is where the gold tip
        // goes.
        top.Put(0, top.Cone(3, 4, 4, Red), 0, Gold);
    }

    private static void BuildPier(Site pier, int length)
    {
        pier.Box(-1, 0, 0, 1, 0, length, Planks);
        // Counts back from the far end, so the tip of the pier has posts at any length above 0. A
        // length of 12 gives 12, 8 and 4.
        foreach (Site side in pier.BothSides)
            for (int z = length; z > 0; z -= 4)
            {
                side.Pile(2, 1, z, Log);
                side.Put(2, 2, z, Candle);
            }
    }

    private static void BuildGangway(Site foot)
    {
        // Slab and plank take turns, so the way climbs half a block at a time from the pier at 0
        // to the ship's deck at Sea + 4 = 2. The Air at the end takes out her bulwark and rail at
        // 3 and 4.
        foot.Put(0, 1, 0, PlankSlab);
        foot.Put(0, 1, 1, Planks);
        foot.Put(0, 2, 2, PlankSlab);
        foot.Put(0, 2, 3, Planks);
        foot.Post(0, 3, 4, 4, Air);
    }

    private static void BuildBoat(Site boat, Stuff sail)
    {
        boat.Box(-1, 0, -3, 1, 0, 3, DarkPlanks);
        boat.Walls(-2, 1, -3, 2, 1, 3, White);
        // The same bow is built twice, once turned round. Clearing the full width first lets the
        // end narrow from 5 blocks to 3 and then 1.
        foreach (Site end in new[] { boat, boat.At(0, 0, 0, Back) })
        {
            end.Box(-2, 1, 3, 2, 1, 3, Air);
            end.Box(-1, 1, 3, 1, 1, 4, White);
            end.Put(0, 1, 5, DarkPlanks);
        }
        boat.Post(0, 1, -1, 6, Fence);
        // A triangle: z reaches 3 at level 3, and 0 at level 6.
        boat.Fill(0, 3, 0, 0, 6, 3, (_, y, z) => z <= 6 - y ? sail : null);
    }

    private static void BuildCrane(Site crane)
    {
        crane.Post(0, 1, 0, 8, Log);
        crane.Box(0, 9, -6, 0, 9, 2, DarkPlanks);
        // The brace goes 4 up and 4 out, and so meets the jib at level 9.
        crane.At(0, 5, 0).Line(0, 4, -4, DarkPlanks);
        crane.Put(0, 8, 2, Cobble);
        crane.Post(0, 5, -6, 8, Fence);
        crane.Put(0, 4, -6, Barrel);
    }
}
