/*
 * Raises a mountain, hollows it and fits a mine into the space. The order in Build matters: Hollow
 * needs the rock, Enrich looks for rock that touches the Air left by Hollow, and the building
 * methods then cut and furnish both. Hub, galleries and way out share Level, and the hub's axis at
 * x = 0, z = 6 is also the centre of the mountain, the cavern and the headframe. Move one of these
 * and the others have to follow.
 */
using static Art.Maps.Land;
using static Art.Maps.Stuff;
using static Art.Maps.Way;

namespace Art.Maps;

/// <summary>A hollow mountain: a trestle over a cavern of crystals, lava and water, galleries in its walls, a camp outside.</summary>
public static class Mine
{
    // The level of the trestle and the galleries, and that of the lakes.
    private const int Level = -5;
    private const int Lakes = -17;
    private const int Summit = 30;

    public static void Build(Site land)
    {
        land.Shape(Height, (x, y, z) => y > 13 + 5 * Swell(x, z, 8, 11) ? Stone : Turf);
        Hollow(land);
        Enrich(land);
        Site hub = land.At(0, Level, 6);
        BuildHub(hub);
        // Zip pairs the four directions with the four rooms in order, so each gallery gets its own
        // kind of chamber.
        foreach ((Site side, Action<Room> use) in hub.FourWays.Zip<Site, Action<Room>>([Room.Smithy, Room.Bedroom, Room.Store, Room.Cottage]))
        {
            BuildGallery(side);
            // The gallery is open to 2 on either side, so the chamber's front wall at 3 takes the
            // place of its side wall, turned to face it.
            BuildChamber(side.At(3, 0, 36, Right), use);
        }
        BuildBalcony(hub.At(-10, 4, -18));
        BuildHeadframe(land.At(0, Summit, 6));
        BuildWayOut(land.At(0, Level, -34, Back));
        BuildCamp(land);
        // No firs grow where the camp stands.
        land.Scatter(Turf, 3, (x, z) => z < -42 && Math.Abs(x) < 24 ? 0 : 0.02f, Trees.Fir);
        hub.At(-10, 4, -18).StartOnStep(Planks, hub.At(-1, 2, 0));
        land.Meadow();
    }

    /// <summary>
    /// The swell is scaled by the distance from the axis and by z, to leave the summit and the
    /// camp's ground calm. The headframe and the top of the shaft count on the summit's level.
    /// </summary>
    private static float Height(int x, int z) =>
        Summit * Hill(x, z - 6, 9, 56) + 4 * Swell(x, z, 11, 12) * Rise(Distance(x, z - 6), 9, 20) * Rise(z, -44, -34);

    private static void Hollow(Site land)
    {
        foreach ((int x, int z) in Columns)
        {
            // Falls from 1 on the axis to 0 at the cavern's wall, as the square of the distance.
            // Columns at 0 or below stay rock.
            float room = 1 - MathF.Pow(Distance(x / 1.15f, z - 6) / (24 + 2 * Swell(x, z, 9, 13)), 2);
            if (room <= 0)
                continue;
            // About one column in 25 gets a spike that lowers its roof by 2 to 6.
            float spike = land.Luck(x, 0, z) < 0.04f ? 2 + 4 * land.Luck(x, 1, z) : 0;
            // On the axis, with no swell or spike, the roof is -5 + 3 + 13 = 11. At the wall the
            // root nears 0, and the roof comes down to about -2.
            int roof = Level + 3 + (int)(13 * MathF.Sqrt(room) + 2 * Swell(x, z, 5, 14) - spike);
            float lakes = Math.Max(Hill(x + 12, z - 8, 5, 11), Hill(x - 12, z - 4, 5, 11));
            // The bed is held at Lakes + 0.5, which rounds down to -17, so much of the floor is
            // level. A lake at full strength takes off 3.5 more and gives -20.
            int floor = (int)MathF.Floor(Math.Max(Lakes + 0.5f, Level - 20 * MathF.Sqrt(room) + Swell(x, z, 6, 15)) - 3.5f * lakes);
            land.Post(x, floor + 1, z, roof, Air);
            // Fills from the bed up to the lakes' level, lava on one side and water on the other.
            // Where the floor is at -17 or higher, the range is empty.
            land.Post(x, floor + 1, z, Lakes, x < 0 ? Lava : Water);
            if (floor < Lakes && x > 0)
                land.Put(x, floor, z, Mix(Glow, Blue, Blue, Blue, Blue));
        }
        foreach ((int x, int z) in new[] { (-14, 12), (-15, 12), (13, 9), (14, 9), (14, 8) })
            for (int y = Lakes + 1; land.Holds(x, y, z, Air); y++)
                land.Put(x, y, z, x < 0 ? Lavafall : Waterfall);
    }

    /// <summary>Veins of ore and glowing stone in the cavern's skin, and crystals on its floor.</summary>
    private static void Enrich(Site land)
    {
        Stuff[] ores = [GoldOre, GoldOre, IronOre, CoalOre, RubyOre, LapisOre, DiamondOre];
        land.Fill(-32, Lakes, -24, 32, 14, 36, (x, y, z) =>
        {
            // Needs stone that is 4 or more below the mountain's surface and has Air beside it.
            // The depth keeps ore off the outer slopes. Ore written on the way isn't Air, so it
            // can't make its neighbours count as bare.
            if (!land.Holds(x, y, z, Stone) || y > Height(x, z) - 4 || !IsBare(land.At(x, y, z)))
                return null;
            // Cells that share these shifted numbers share one luck, which makes patches instead
            // of single blocks, slanted because y is mixed in. The shift rounds down below 0 too:
            // -1 >> 2 is -1, where -1 / 4 would be 0 and double the patch there.
            float vein = land.Luck((x + y) >> 2, y >> 1, (z - y) >> 2);
            // The same luck picks the ore, so a patch is of one kind: 0.1505 gives 150 % 7 = 3,
            // coal. Gold is listed twice and comes up more often.
            return land.Luck(x, y, z) < 0.035f ? Glow : vein < 0.22f ? ores[(int)(vein * 1000) % ores.Length] : null;
        });
        (int X, int Z, Stuff Gem)[] clusters =
            [(6, -3, Diamond), (-6, -2, Emerald), (19, 15, Emerald), (7, 19, Diamond), (-8, 21, Diamond), (21, -2, Diamond), (-22, 0, Gold)];
        foreach ((int x, int z, Stuff gem) in clusters)
        {
            int y = Level;
            // Goes down from the trestle's level to the first cell that isn't Air, so the crystals
            // need the finished cavern.
            while (land.Holds(x, y, z, Air))
                y--;
            Site root = land.At(x, y, z);
            root.Drum(1, 0, 1, Glow);
            root.Post(0, 1, 0, 7, gem);
            // The sideways lean comes out as -1, 0 or 1, and the rise as 3, 4 or 5.
            foreach (Site side in root.FourWays)
                side.At(0, 1, 1).Line((int)(side.Luck(1, 0, 1) * 3) - 1, 3 + (int)(side.Luck(1, 1, 1) * 3), 2, gem);
        }
    }

    private static bool IsBare(Site cell) =>
        cell.Holds(0, 1, 0, Air) || cell.Holds(0, -1, 0, Air) || cell.FourWays.Any(side => side.Holds(0, 0, 1, Air));

    /// <summary>The platform in the middle, under the shaft, with stairs to the cavern's floor and a ladder to the summit.</summary>
    private static void BuildHub(Site hub)
    {
        // Opens the shaft from the platform to the summit, 35 up. The log and ladder below stand
        // inside it and must come later.
        hub.Drum(3, 1, Summit - Level, Air);
        hub.Drum(6, 0, 0, Planks);
        hub.Ring(6, 1, 1, Fence);
        hub.Drum(1, Lakes - Level - 3, 0, Cobble);
        // The foot of the stairs, 12 below the platform at the lakes' level. The spiral rises by
        // the same 12.
        hub.At(0, Lakes - Level, 0).Drum(4, -3, 0, Cobble);
        hub.At(0, Lakes - Level, 0, Right).Spiral(1, 3, Level - Lakes, 7, Planks, PlankSlab);
        hub.Post(0, 1, 0, Summit - Level, Log);
        hub.Ladder(0, 1, -1, Summit - Level, Ahead);
        foreach (Site side in hub.FourWays)
        {
            side.Post(4, 1, 4, 2, Log);
            side.Put(4, 3, 4, Glow);
            side.At(4, 0, 4).Hang(3);
        }
        for (int y = 4; y < Summit - Level; y += 6)
            hub.Torch(1, y, 0, Left);
    }

    /// <summary>A trestle from the hub to the wall, a ledge, and a propped gallery.</summary>
    private static void BuildGallery(Site side)
    {
        side.Box(-6, 1, 20, 6, 4, 25, Air);
        side.Box(-6, 0, 20, 6, 0, 25, Planks);
        side.Box(-6, 1, 20, 6, 1, 20, Fence);
        side.At(0, 0, 6).Bridge(0, 14, 0, 0, Planks, PlankSlab);
        // Holds the bridge at the middle of its span: 6 + 14 / 2 = 13.
        side.Pile(0, -1, 13, Log);
        side.Box(-2, 1, 26, 2, 4, 40, Air);
        side.Box(-2, 0, 26, 2, 0, 40, Gravel);
        // Steel on both sides, with sleepers of two woods taking turns between them. It replaces
        // the planks and gravel laid above.
        side.Fill(-1, 0, 22, 1, 0, 40, (x, _, z) => x != 0 ? Steel : z % 2 == 0 ? DarkPlanks : Planks);
        foreach (Site half in side.BothSides)
        {
            half.Pile(6, -1, 20, Log);
            half.Box(6, 1, 20, 6, 1, 25, Fence);
            half.Post(6, 1, 26, 4, Log);
            half.Torch(6, 3, 25, Ahead);
            half.Put(1, 2, 13, Candle);
            for (int z = 26; z <= 38; z += 4)
            {
                half.Post(2, 1, z, 3, Log);
                half.Box(0, 4, z, 2, 4, z, DarkPlanks);
                half.Torch(1, 3, z, Right);
            }
        }
        side.Box(0, 1, 31, 0, 1, 32, Iron);
        side.Put(0, 2, 31, GoldOre);
        side.Put(0, 2, 32, CoalOre);
        side.Box(3, 1, 24, 4, 1, 25, Mix(Barrel, Powder));
    }

    private static void BuildChamber(Site door, Action<Room> furnish)
    {
        door.Box(-4, 0, 0, 4, 4, 8, Mix(Stone, Stone, Cobble, IronOre));
        door.Box(-3, 1, 1, 3, 3, 7, Air);
        door.Box(-3, 0, 1, 3, 0, 7, Planks);
        door.Put(0, 4, 2, Glow);
        door.Put(0, 4, 6, Glow);
        door.Door(0, 1, 0);
        // Half width 3 and depth 7 match the Air cut above.
        furnish(new Room(door, 3, 7));
    }

    /// <summary>A shelf high in the cavern's wall, with steps down to the nearest ledge.</summary>
    private static void BuildBalcony(Site shelf)
    {
        // Cut 4 further than the floor, to open the view into the cavern.
        shelf.Box(-2, 1, -6, 2, 5, 6, Air);
        shelf.Box(-2, 0, -6, 2, 0, 1, Planks);
        shelf.Box(-2, 0, 2, 2, 0, 2, Planks);
        shelf.Box(-2, 1, 2, 2, 1, 2, Fence);
        shelf.Box(-2, 1, -2, -2, 1, 1, Fence);
        // Starts at -3 to leave -6 to -4 free for the steps, which go down 4 to the level of the
        // trestle.
        shelf.Box(2, 1, -3, 2, 1, 1, Fence);
        shelf.At(0, 0, -5, Right).Steps(1, -4, Cobble, StoneSlab);
        shelf.At(-2, 0, -4).Lamp();
        shelf.Chest(-2, 1, -5, Right);
    }

    private static void BuildHeadframe(Site top)
    {
        // Null at the two cells in the middle keeps the log and ladder that the hub brought up to
        // this level.
        top.Round(5, 0, 0, (x, _, z) => x == 0 && z is 0 or -1 ? null : Solids.IsWithin(x, z, 3) && z > -1 ? Glass : Planks);
        foreach (Site side in top.FourWays)
        {
            side.Post(3, 1, 3, 5, Log);
            side.Box(-3, 5, 3, 3, 5, 3, DarkPlanks);
            side.Post(2, 5, 2, 10, Log);
            side.Box(-2, 10, 2, 2, 10, 2, DarkPlanks);
            side.Put(3, 6, 3, Candle);
        }
        top.Box(-2, 10, 0, 2, 10, 0, DarkPlanks);
        top.Post(0, 1, 0, 9, Fence);
        top.At(8, 0, 0).Tent(Brown);
        top.At(-7, 0, 2).Lump(2.5f, 2.5f, Mix(GoldOre, Gravel));
        top.At(0, 11, 0).Draw(
            ["..iii..", ".i.f.i.", "i..f..i", "iffgffi", "i..f..i", ".i.f.i.", "..iii.."], ('i', Steel), ('f', Fence), ('g', Glow));
    }

    private static void BuildWayOut(Site end)
    {
        end.At(0, 0, 1).Steps(1, -Level, Cobble, StoneSlab);
        Site mouth = end.At(0, -Level, 11);
        mouth.Box(-1, 1, 0, 1, 3, 6, Air);
        mouth.Box(-1, 0, 0, 1, 0, 6, Gravel);
        foreach (Site half in end.BothSides)
            for (int z = 3; z <= 11; z += 4)
            {
                // The stairs gain one block in two, so the props at z = 3, 7 and 11 stand at 1, 3
                // and 5.
                int y = (z + 1) / 2 - 1;
                half.Post(2, y, z, y + 5, Log);
                half.Box(0, y + 5, z, 2, y + 5, z, DarkPlanks);
                half.Torch(1, y + 4, z, Right);
            }
    }

    private static void BuildCamp(Site land)
    {
        land.Path(Gravel, 3, (0, -46), (0, -55));
        land.Path(Gravel, 3, (-9, -55), (9, -55));
        var cabin = new House(DarkPlanks, Log, Slate) { Base = Planks, HasShutters = true };
        cabin.Build(land.On(-10, -55, Left), Room.Tavern, Room.Bedroom);
        (cabin with { Base = Cobble }).Build(land.On(10, -55, Right), Room.Smithy);
        land.On(3, -51).Lamp();
        land.On(-6, -49).Lump(2.5f, 2.5f, Mix(CoalOre, Gravel));
    }
}
