/*
 * Builds a castle world through Build, which hands each part a site moved and turned to its own
 * origin, so that the part works in local coordinates. Later calls overwrite earlier ones, so the
 * order counts: ground, water and paths, then walls, towers and stairs, then gate and keep, and
 * the planting last. The corner towers look for the finished walls to decide where their doors go.
 * Large parts are set down as solid boxes and hollowed out afterwards.
 */
using static Art.Maps.Land;
using static Art.Maps.Stuff;
using static Art.Maps.Way;

namespace Art.Maps;

/// <summary>A castle in its moat: gatehouse, wall walks, four towers, and a keep with a throne above and a dungeon below.</summary>
public static class Castle
{
    /// <summary>
    /// Distance from the middle of the castle to the middle line of each wall, which is three
    /// blocks thick.
    /// </summary>
    private const int Half = 19;
    /// <summary>
    /// The wall walk is level with the upper floor of the corner towers because both use the height
    /// of a storey. Doors between them depend on that.
    /// </summary>
    private const int Walk = Tower.Storey;
    /// <summary>
    /// One block in seven is mossy.
    /// </summary>
    private static readonly Stuff Masonry = Mix(Ashlar, Ashlar, Ashlar, Ashlar, Ashlar, Ashlar, MossyAshlar);

    public static void Build(Site land)
    {
        // Ground below the water level of -2 is gravel, which gives the moat its bed.
        land.Shape(Height, (_, y, _) => y < -2 ? Gravel : Turf);
        land.Flood(-2);
        land.Path(Road, 3, (-10, -47), (-4, -41), (0, -34), (0, -31));
        land.Path(Road, 3, (0, -34), (14, -37), (40, -36));
        land.Path(Paving, 5, (0, -18), (0, 0));
        land.Path(Paving, 3, (-9, -9), (9, -9));
        // Each wall is built in a frame where x runs along it and negative z points out of the
        // castle.
        foreach (Site side in land.FourWays)
            BuildWall(side.At(0, 0, -Half));
        foreach (Site side in land.BothSides)
        {
            BuildCorner(side.At(Half, 0, -Half));
            // Turned Back, so that the rear towers, like the front ones, have their ladder on the
            // courtyard side.
            BuildCorner(side.At(Half, 0, Half, Back));
            // Ten treads of half a block climb the 5 blocks to the walk, from x 5 to x 14, along
            // the inner face of the front wall.
            side.At(5, 0, -17, Right).Steps(0, Walk, Masonry, AshlarSlab);
            // Keeps the cell free where one steps from the last tread onto the walk.
            side.Box(14, Walk + 1, -18, 14, Walk + 1, -18, Air);
            side.At(4, 0, -5).Lamp();
        }
        BuildGate(land.At(0, 0, -Half));
        BuildKeep(land);

        var shed = new House(White, DarkPlanks, Terracotta) { HalfWidth = 3, Depth = 4, Base = Planks };
        shed.Build(land.At(-11, 0, -9, Left), Room.Store);
        land.At(11, 0, -9).Well();
        land.On(11, -42, Back).Tent(Red);
        land.On(21, -43, Back).Tent(Blue);
        land.On(31, -42, Back).Tent(Yellow);
        // No trees within 36 of the middle, nor in the strip from z -54 to -25 up to 42 to either
        // side, which holds road, tents and starting point. So (0, 40) has a chance of 0.03 and
        // (0, -40) has none.
        land.Scatter(Turf, 3, (x, z) => Math.Max(Math.Abs(x), Math.Abs(z)) > 36 && (z > -25 || z < -54 || Math.Abs(x) > 42) ? 0.03f : 0,
            spot => (spot.Luck(0, 9, 0) < 0.5f ? (Action<Site>)Trees.Fir : Trees.Oak)(spot));
        // The start is near the top of the mound that Height raises around (-11, -50).
        land.On(-10, -48).StartLookingAt(land.At(-1, 14, -8));
        land.Meadow();
    }

    private static float Height(int x, int z)
    {
        // Zero inside the square of the walls, and outside it the distance to its edge. At (26, 0)
        // it is 7, where the moat term is centred.
        float away = Distance(Math.Max(Math.Abs(x) - Half, 0), Math.Max(Math.Abs(z) - Half, 0));
        return 15 * Rim(x, z, 46) + 6 * Hill(x + 11, z + 50, 4, 15) - 5 * Rise(Math.Abs(away - 7), 6, 3);
    }

    private static void BuildWall(Site wall)
    {
        // Reaches down to -5 so that the wall stands in the ground beside the moat.
        wall.Box(-Half, -5, -1, Half, Walk, 1, Masonry);
        wall.Battlements(-Half, -2, Half, -2, Masonry, Walk);
        // Testing for != 0 catches odd x on both sides of the middle, as -3 % 2 is -1 in C#.
        wall.Fill(-Half, Walk - 1, -2, Half, Walk - 1, -2, (x, _, _) => x % 2 != 0 ? Cobble : null);
        foreach (Site side in wall.BothSides)
        {
            // Hangs on the battlements at z -2, so they need a firm block there, two above the
            // walk.
            side.Torch(9, Walk + 2, -1, Back);
            side.Post(11, -5, -2, Walk - 1, Masonry);
        }
    }

    /// <summary>Its doors open to the two wall walks.</summary>
    private static void BuildCorner(Site site)
    {
        // Has no door of its own at ground level; it is entered from the walks, through the doors
        // added below.
        Site tip = new Tower(4, 2, Masonry) { HasDoor = false }.BuildRoofed(site, Terracotta);
        tip.Flag(Yellow);
        // A firm cell at walk height, 7 blocks out, means that a wall runs that way. This works
        // only once the walls stand.
        foreach (Site side in site.FourWays.Where(side => side.IsFirm(0, Walk, 7)))
        {
            // Beside the ladder, where that is in the way.
            int lane = side.Holds(0, 1, 3, Air) ? 0 : 1;
            // Clears room for feet and head inside the door; without it the survey would say that
            // the door leads nowhere.
            side.Box(lane, Walk + 1, 3, lane, Walk + 2, 3, Air);
            // The upper floor has a window at Walk + 2 and Walk + 3 on some sides. The door
            // replaces its lower pane and this block the upper one.
            side.Put(lane, Walk + 3, 4, Masonry);
            side.Door(lane, Walk + 1, 4);
        }
    }

    private static void BuildGate(Site gate)
    {
        gate.Box(-6, -5, -3, 6, 11, 1, Masonry);
        gate.Battlements(-7, -4, 7, 2, Masonry, 11);
        // The guard room, cut from the solid block. One layer, at Walk, is left between it and the
        // passage below.
        gate.Box(-5, Walk + 1, -2, 5, 9, 0, Air);
        gate.Box(-1, 1, -3, 1, 4, 1, Air);
        // A raised grille: it takes only the top row of the passage, so three blocks of height
        // stay open.
        gate.Box(-1, 4, -3, 1, 4, -3, Fence);
        gate.Box(-1, 0, -3, 1, 0, 1, Paving);
        // Sits in the single layer between passage and guard room, and so lights both.
        gate.Put(0, Walk, -1, Glow);
        gate.Ladder(0, Walk + 1, 0, 11, Ahead);
        gate.At(0, 7, -3).Draw(["pgp", "pgp", "ppp"], ('p', PaleBrick), ('g', Glass));
        foreach (Site side in gate.BothSides)
        {
            side.At(4, 4, -4).Draw(["yyy", "rrr", "yry", "ryr", "rrr", ".r."], ('r', Red), ('y', Gold));
            side.Door(6, Walk + 1, 0, Left);
            side.Torch(2, 3, -4, Ahead);
            side.Torch(5, Walk + 3, -1, Right);
            side.Chest(4, Walk + 1, -2, Ahead);
            side.Cannon(2, Walk + 1, -2, Back);
        }
        gate.At(0, 0, -14).Bridge(1, 9, 0, 0, DarkPlanks, PlankSlab);
        // Closes the gap of one row: the bridge ends at z -14 + 9 = -5 and the gate begins at -3.
        gate.Box(-1, 0, -4, 1, 0, -4, DarkPlanks);
    }

    private static void BuildKeep(Site keep)
    {
        keep.Box(-9, 0, -2, 9, 19, 14, PaleBrick);
        keep.Battlements(-10, -3, 10, 15, PaleBrick, 19);
        // Each pair is a floor and the free height above it. Floor + height + 1 has to give the
        // next floor: 0 + 7 + 1 = 8, 8 + 5 + 1 = 14, and 14 + 4 + 1 = 19 for the roof.
        foreach ((int floor, int height) in new[] { (0, 7), (8, 5), (14, 4) })
        {
            keep.Box(-8, floor + 1, -1, 8, floor + height, 13, Air);
            keep.Box(-8, floor, -1, 8, floor, 13, floor == 0 ? Flags : DarkPlanks);
            keep.Walls(-9, floor, -2, 9, floor, 14, Ashlar);
            // The middle window is left out on the ground floor, where the main door goes.
            keep.Fill(-6, floor + 2, -2, 6, floor + height - 1, -2, (x, _, _) =>
                Math.Abs(x) is 5 or 6 || (floor > 0 && Math.Abs(x) < 2) ? Glass : null);
            foreach (Site side in keep.BothSides)
                for (int z = 2; z < 13; z += 4)
                {
                    side.Post(9, floor + 2, z, floor + height - 1, Glass);
                    side.Torch(8, floor + 3, z + 1, Right);
                    side.At(3, floor + height + 1, z).Hang(Math.Max(1, height - 4));
                }
        }
        BuildHall(keep);
        BuildLibrary(keep.At(0, 8, 0));
        BuildChamber(keep.At(0, 14, 0));
        BuildDungeon(keep.At(0, -6, 0));
        keep.Box(-7, -5, 14, -7, 0, 14, Cobble);
        // Runs from the dungeon through all floors to the roof. It comes after the rooms because
        // their floors and ceilings would otherwise close its shaft.
        keep.Ladder(-7, -5, 13, 19, Ahead);

        Site roof = keep.At(0, 19, 5);
        // Without a footing, as the usual 6 blocks would fill part of the chamber below the roof.
        new Tower(4, 1, PaleBrick) { Footing = 0 }.BuildRoofed(roof, Blue).Flag(Red);
        foreach (Site side in keep.BothSides)
            foreach (int z in new[] { -3, 15 })
            {
                Site turret = side.At(10, 0, z);
                turret.Drum(1, 0, 17, Ashlar);
                turret.Drum(2, 18, 23, PaleBrick);
                // Cone returns the y above its tip, here 24 + 7 = 31, and the gold goes there.
                turret.Put(0, turret.Cone(2.6f, 24, 7, Blue), 0, Gold);
            }
    }

    private static void BuildHall(Site hall)
    {
        hall.At(0, 1, -3).Draw(["..g..", ".aaa.", "aa.aa", "a...a", "a...a", "a...a"], ('a', Ashlar), ('g', Gold));
        hall.Door(0, 1, -2);
        hall.Box(-1, 0, -1, 1, 0, 10, Red);
        hall.Box(-3, 1, 10, 3, 1, 13, StoneSlab);
        hall.Box(-2, 1, 11, 2, 1, 13, Red);
        hall.At(0, 2, 13).Draw(["r.g.r", "rgdgr", "rgrgr", "rgrgr"], ('r', Red), ('g', Gold), ('d', Diamond));
        hall.Put(0, 2, 12, PlankSlab);
        foreach (Site side in hall.BothSides)
        {
            side.Torch(2, 3, -4, Ahead);
            side.Post(3, 9, -3, 17, Blue);
            side.Put(3, 18, -3, Gold);
            side.Put(1, 2, 12, Gold);
            side.Put(1, 3, 12, Candle);
            side.At(5, 0, 2).Table(6);
            side.Put(5, 2, 7, Candle);
            side.Box(7, 1, 2, 7, 1, 7, PlankSlab);
            // Hangings at z 0, 4, 8 and 12 miss the windows at 2, 6 and 10 and the torches at 3, 7
            // and 11. Those at 0 and 8 are red.
            for (int z = 0; z <= 12; z += 4)
                side.Post(8, 3, z, 7, z % 8 == 0 ? Red : Blue);
        }
    }

    private static void BuildLibrary(Site floor)
    {
        // The shelves stop at x -5 to leave the ladder at x -7 within reach.
        floor.Box(-5, 1, 13, 8, 4, 13, Books);
        floor.At(0, 0, 3).Table(6);
        floor.Put(0, 2, 8, Candle);
        // Spaced like the hangings in the hall, to keep windows and torches free.
        foreach (Site side in floor.BothSides)
            for (int z = 0; z <= 8; z += 4)
                side.Box(4, 1, z, 8, 3, z, Books);
    }

    private static void BuildChamber(Site floor)
    {
        floor.Box(-2, 4, 10, 2, 4, 13, Red);
        floor.Box(-2, 1, 13, 2, 3, 13, Red);
        floor.Put(0, 3, 13, Glow);
        floor.At(0, 0, 2).Table(3);
        floor.Stove(8, 1, 8, Left);
        floor.Post(8, 2, 8, 4, Brick);
        floor.Put(-8, 1, 8, Jukebox);
        floor.Bed(0, 1, 11, Ahead);
        foreach (Site side in floor.BothSides)
        {
            side.Bed(1, 1, 11, Ahead);
            // The bedposts end at 3, right under the canopy at 4.
            side.Post(2, 1, 10, 3, Fence);
            side.Chest(4, 1, 13, Back);
            side.Post(8, 1, 4, 3, Books);
            side.Put(8, 1, -1, Barrel);
            side.Put(8, 2, -1, Leaves);
        }
    }

    private static void BuildDungeon(Site vault)
    {
        // Filled solid first; the aisle, the cross passage and the cells are then cut from it. Its
        // top lies one block below the floor of the hall.
        vault.Box(-9, 0, -2, 9, 5, 14, Mix(Cobble, Cobble, Cobble, Moss));
        vault.Box(-8, 1, 11, 8, 3, 13, Air);
        vault.Box(-1, 1, -1, 1, 3, 13, Air);
        vault.Put(0, 4, 12, Glow);
        vault.Torch(-6, 3, 11, Back);
        vault.Box(5, 1, 12, 8, 2, 13, Barrel);
        foreach (Site side in vault.BothSides)
            for (int z = 0; z <= 8; z += 4)
            {
                // Cells are three deep and four apart, which leaves a wall of one block between
                // them, at z 2 and 6, and another at 10 before the cross passage.
                side.Box(3, 1, z - 1, 7, 3, z + 1, Air);
                side.CellDoor(2, 1, z, Right);
                side.Put(5, 4, z, Glow);
                // Hangs on the wall between two cell doors, not above a door.
                side.Torch(1, 3, z + 2, Right);
                if (z > 0)
                {
                    side.Bed(6, 1, z + 1, Right);
                    continue;
                }
                // A heap in two steps: at x 6 only y 1 passes (6 - 1 = 5), at x 7 both y 1 and y 2
                // do.
                side.Fill(6, 1, -1, 7, 2, 1, (x, y, _) => x - y >= 5 ? Mix(Gold, Gold, Gold, Emerald, Diamond) : null);
                side.Chest(4, 1, -1, Ahead);
            }
    }
}
