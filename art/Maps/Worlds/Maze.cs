/*
 * Plants a full grid of hedges and then opens gaps in it until the crossings are joined. Build
 * lays the ground, Plant grows the hedges, clears the middle and starts Cut at the entrance, and
 * BuildPavilion fills the clearing afterwards. Cut calls itself from crossing to crossing and
 * leaves a find at dead ends. Crossings count from the middle and become cells when multiplied by
 * Pitch, so keep the two units apart.
 */
using static Art.Maps.Land;
using static Art.Maps.Stuff;
using static Art.Maps.Way;

namespace Art.Maps;

/// <summary>A hedge maze with a domed pavilion at its heart, seen first from a lookout at the garden house.</summary>
public static class Maze
{
    // In crossings, from the middle.
    private const int Reach = 7;
    /// <summary>
    /// Crossings up to this distance belong to the clearing, and Cut doesn't enter them.
    /// </summary>
    private const int Clearing = 2;

    // In cells.
    private const int Pitch = 4;
    private const int Lookout = 14;
    /// <summary>
    /// The outer hedge runs half a pitch beyond the last crossing: 7 * 4 + 2 = 30.
    /// </summary>
    private const int Edge = Reach * Pitch + Pitch / 2;
    /// <summary>
    /// The order must match the values of Way, since Cut uses one index both for the next crossing
    /// and for the direction in which it opens the hedge.
    /// </summary>
    private static readonly (int X, int Z)[] Neighbours = [(0, 1), (1, 0), (0, -1), (-1, 0)];

    public static void Build(Site land)
    {
        land.Shape((x, z) => 12 * Rim(x, z, 50), (_, _, _) => Turf);
        Site middle = land.At(0, 0, 6);
        Plant(middle);
        BuildPavilion(middle);
        foreach (Site side in middle.FourWays)
        {
            side.Box(-Edge - 4, 0, Edge + 2, Edge + 4, 0, Edge + 4, SandPaving);
            side.At(Edge + 8, 0, Edge + 8).Fountain(3, Marble);
            // Leaves out -12, -4, 4 and 12, so the middle of each side stays open.
            for (int x = -28; x <= 28; x += 8)
                if (Math.Abs(x) > 12)
                    side.At(x, 0, Edge + 7).Fir(8);
        }
        BuildGardenHouse(land.At(0, 0, -31, Back));
        land.Scatter(Turf, 3, (x, z) => Math.Max(Math.Abs(x), Math.Abs(z - 4)) > 48 ? 0.035f : 0, Trees.Oak);
        land.At(0, Lookout, -32).StartOnStep(Frieze, middle.At(0, 7, -3));
        land.Meadow();
    }

    private static void Plant(Site middle)
    {
        middle.Box(-Edge, 0, -Edge, Edge, 0, Edge, Sandstone);
        // Adding Edge keeps the remainder from going negative and puts hedges at -30, -26 and so
        // on to 30. The paths between them are 3 wide, with crossings at multiples of 4.
        middle.Fill(-Edge, 1, -Edge, Edge, 3, Edge, (x, y, z) =>
            (x + Edge) % Pitch == 0 || (z + Edge) % Pitch == 0 ? y == 3 ? Leaves : DarkLeaves : null);
        // Clears up to 9, which leaves the hedge at 10 standing around the clearing. The inner
        // arch goes through that one.
        int open = Clearing * Pitch + 1;
        middle.Box(-open, 1, -open, open, 3, open, Air);
        Cut(middle, (0, -Reach), []);
        // One gate in, and one to the clearing: on its far side.
        BuildArch(middle.At(0, 0, -Edge));
        BuildArch(middle.At(0, 0, open + 1));
    }

    /// <summary>Goes on from a crossing to each one that hasn't been reached. So there is just one way between any two.</summary>
    private static void Cut(Site middle, (int X, int Z) from, HashSet<(int, int)> reached)
    {
        reached.Add(from);
        Site crossing = middle.At(from.X * Pitch, 0, from.Z * Pitch);
        bool isDeadEnd = true;
        foreach (int way in Enumerable.Range(0, 4).OrderBy(way => crossing.Luck(0, way, 0)))
        {
            (int X, int Z) to = (from.X + Neighbours[way].X, from.Z + Neighbours[way].Z);
            // The larger of the two distances makes the bounds square: (0, -8) lies outside, and
            // (0, -2) in the clearing. The set is asked again on each turn, after the deeper calls
            // have added to it, and this is what prevents loops.
            if (Math.Max(Math.Abs(to.X), Math.Abs(to.Z)) is > Reach or <= Clearing || reached.Contains(to))
                continue;
            // The hedge between two crossings is 2 from either, so one strip of 3 by 3 joins them.
            crossing.At(0, 0, 0, (Way)way).Box(-1, 1, Pitch / 2, 1, 3, Pitch / 2, Air);
            isDeadEnd = false;
            Cut(middle, to, reached);
        }
        if (isDeadEnd)
            MarkDeadEnd(crossing);
    }

    /// <summary>Something to find where the way ends.</summary>
    private static void MarkDeadEnd(Site end)
    {
        // Takes its luck at 9, apart from the 0 to 3 that Cut uses to order the ways at the same
        // crossing.
        switch ((int)(end.Luck(0, 9, 0) * 4))
        {
            case 0:
                end.Lamp();
                break;
            case 1:
                end.Box(-1, 0, -1, 1, 0, 1, Turf);
                end.Box(-1, 1, -1, 1, 1, 1, Flower);
                end.Pumpkin(0, 1, 0, Back);
                break;
            case 2:
                end.Box(-1, 0, -1, 1, 0, 1, Water);
                end.Post(0, 0, 0, 3, Marble);
                end.Put(0, 4, 0, Frieze);
                end.Put(0, 5, 0, Gold);
                break;
            default:
                end.Chest(0, 1, 0, Back);
                break;
        }
    }

    private static void BuildArch(Site site)
    {
        site.Box(-1, 1, 0, 1, 3, 0, Air);
        site.At(0, 1, 0)
            .Draw([".sgs.", "fffff", "mm.mm", "m...m", "m...m", "m...m"], ('m', Marble), ('f', Frieze), ('g', Glow), ('s', StoneSlab));
    }

    private static void BuildPavilion(Site site)
    {
        site.Box(-9, 0, -9, 9, 0, 9, Turf);
        site.Drum(8, 0, 0, Water);
        site.Drum(8, -1, -1, Tiles);
        site.Drum(6, 0, 1, StoneSlab);
        site.Drum(6, 0, 0, Marble);
        // Covers the middle of the slabs laid above, which leaves a ring of them as a half step
        // up.
        site.Drum(5, 1, 1, Marble);
        site.Drum(2, 1, 1, Tiles);
        site.Ring(5, 8, 8, Frieze);
        site.Ring(6, 9, 9, Marble);
        site.At(0, 9, 0).Dome(5, (x, _, z) => x == 0 || z == 0 ? Gold : Malachite);
        site.Post(0, 15, 0, 16, Gold);
        site.At(0, 14, 0).Hang(7);
        foreach (Site side in site.FourWays)
        {
            side.Box(-1, 0, 7, 1, 0, 9, Marble);
            // With its twin below, this gives eight columns that end at 7, right under the frieze.
            side.Post(2, 2, 5, 7, Marble);
            side.Post(5, 2, 2, 7, Marble);
            side.Chest(0, 2, 1, Ahead);
            side.Put(2, 1, 2, Glow);
        }
        site.Put(0, 2, 0, Gold);
        site.Put(0, 3, 0, Diamond);
    }

    private static void BuildGardenHouse(Site site)
    {
        new House(Brick, Marble, Slate) { HalfWidth = 6, IsSideways = true }.Build(site.At(0, 0, 9), Room.Kitchen, Room.Bedroom);
        // The lookout stands before the door, on pillars.
        site.Box(-2, 0, -2, 2, 0, 7, SandPaving);
        site.Box(-2, Lookout, -1, 2, Lookout, 3, Marble);
        site.Walls(-2, Lookout, -1, 2, Lookout, 3, Frieze);
        site.Walls(-2, Lookout + 1, -1, 2, Lookout + 1, 3, Fence);
        // The band halfway up follows the edge alone, so it leaves the ladder's shaft open.
        site.Walls(-2, Lookout / 2, -1, 2, Lookout / 2, 3, Frieze);
        foreach (Site side in site.BothSides)
        {
            side.Post(2, 1, -1, Lookout, Marble);
            side.Post(2, 1, 3, Lookout, Marble);
        }
        site.Post(0, 1, 3, Lookout, Marble);
        // Comes last because it passes through the platform's floor, where the marble would
        // otherwise close the way. The post behind it is its support.
        site.Ladder(0, 1, 2, Lookout, Ahead);
    }
}
