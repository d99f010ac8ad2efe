/*
 * Raises a mound in a lagoon for each giant tree, then puts trunk, deck and hut on the same spot,
 * one above the other. The trunk must come first, because the deck leaves a hole for it and the
 * roof fills only air. The lookout tree has no hut but a stair and a chest. Once the decks stand,
 * Join ties them together by their coordinates, which also drive the shape of the ground.
 */
using static Art.Maps.Land;
using static Art.Maps.Stuff;
using static Art.Maps.Way;

namespace Art.Maps;

/// <summary>Huts in the crowns of giant trees over a lagoon, with rope bridges from one to the next.</summary>
public static class TreeHouses
{
    /// <summary>
    /// Shared by the deck and by Join, which starts each bridge at the rim and takes two radii off
    /// its length.
    /// </summary>
    private const int DeckRadius = 8;
    private const int Lagoon = -1;

    // Each bridge runs along x or z, so neighbours share one of them.
    private static readonly (int X, int Deck, int Z)[] Giants =
        [(0, 13, 2), (-28, 10, 2), (28, 15, 2), (0, 16, 32), (-28, 12, 32), (28, 13, 32), (28, 12, -28)];

    /// <summary>
    /// Kept out of Giants so that it gets no hut, yet Height adds it to them to give it a mound.
    /// </summary>
    private static readonly (int X, int Deck, int Z) Lookout = (0, 14, -36);

    public static void Build(Site land)
    {
        land.Shape(Height, (_, y, _) => y <= Lagoon ? Sand : Turf);
        land.Flood(Lagoon);
        foreach ((int x, int deck, int z) in Giants)
        {
            // The trunk grows 14 past the deck, which leaves room for a hut whose roof ends 8
            // above it.
            Grow(land.At(x, 0, z), deck + 14);
            BuildDeck(land.At(x, deck, z));
            BuildHut(land.At(x, deck, z), x == 0 ? White : RedPlanks);
        }
        Grow(land.At(Lookout.X, 0, Lookout.Z), Lookout.Deck + 14);
        BuildDeck(land.At(Lookout.X, Lookout.Deck, Lookout.Z));
        land.At(Lookout.X, 0, Lookout.Z, Right).Spiral(2, 4, Lookout.Deck, 8, Planks, PlankSlab);
        land.At(Lookout.X, Lookout.Deck, Lookout.Z).Chest(0, 1, 2, Ahead);

        // One of the two differences in Join is zero, as joined trees share x or z. Here the
        // length is 2 + 36 - 16 = 22 and the bridge drops by 1.
        Join(land, Lookout, Giants[0]);
        // Pairs of indices into Giants, so the order of that list matters. The tree with the
        // smaller x or z goes first, or the length would come out negative.
        foreach ((int from, int to) in new[] { (1, 0), (0, 2), (0, 3), (1, 4), (3, 5), (6, 2) })
            Join(land, Giants[from], Giants[to]);
        land.Scatter(Turf, 3, (x, z) => Distance(x, z) > 44 ? 0.04f : 0, Trees.Oak);
        land.Scatter(Sand, 2, (x, z) => Math.Abs(x) > 8 ? 0.01f : 0, Trees.Palm);
        land.Scatter(Turf, 1, (_, _) => 0.015f, Trees.Bush);
        land.At(-4, Lookout.Deck, Lookout.Z + 4).StartOnStep(Log, land.At(0, 15, 2));
        land.Meadow();
    }

    /// <summary>
    /// The last factor undoes the first terms: where Hill is 1 and Rim 0, the ground comes out at
    /// exactly 0, whatever the swell, and the trees are rooted at that height. With a swell of 0.5
    /// that is -2.1 + 2.1. Max, unlike a sum, keeps neighbouring mounds from piling up.
    /// </summary>
    private static float Height(int x, int z) =>
        -3 + 1.8f * Swell(x, z, 14, 6) + 15 * Rim(x, z, 36) * (1 + 0.2f * Swell(x, z, 9, 7))
        + Giants.Append(Lookout).Max(tree => Hill(x - tree.X, z - tree.Z, 5, 13)) * (3 - 1.8f * Swell(x, z, 14, 6));

    private static void Grow(Site root, int height)
    {
        root.Drum(2, -2, 6, Log);
        root.Drum(1, 7, height, Log);
        root.At(0, height + 3, 0).Lump(6, 3.4f, Leaves);
        foreach (Site side in root.FourWays)
        {
            // A root that slopes outward: 2 high next to the trunk, and already below the ground
            // at z = 5.
            side.Fill(0, -2, 2, 0, 2, 5, (_, y, z) => y + z <= 4 ? Log : null);
            side.Torch(1, 5, 3, Back);
            // For luck from 0 up to 1, the reach is 5 to 7 and the lift -2 to 1.
            int reach = 5 + (int)(side.Luck(1, 0, 2) * 3), lift = (int)(side.Luck(2, 0, 1) * 4) - 2;
            side.At(0, height - 4, 1).Line(3, 3 + lift, reach, Log);
            // Sits one above the far end of the branch just drawn, so both must use the same lift
            // and reach.
            Site bough = side.At(3, height + lift, reach + 1);
            bough.Lump(4.2f, 2.4f, side.Luck(1, 1, 2) < 0.4f ? DarkLeaves : Leaves);
            bough.At(1, -2, 1).Hang(2);
            bough.Post(-2, -5, 1, -2, DarkLeaves);
        }
    }

    private static void BuildDeck(Site deck)
    {
        deck.Round(DeckRadius, 0, 0, (x, _, z) => Solids.IsWithin(x, z, 1) ? null : Solids.IsRim(x, z, DeckRadius) ? DarkPlanks : Planks);
        deck.Ring(DeckRadius, 1, 1, Fence);
        foreach (Site side in deck.FourWays)
        {
            // A slanting prop from the trunk at z = 2, four below the deck, out to z = 6 right
            // beneath it.
            side.Fill(0, -4, 2, 0, -1, 6, (_, y, z) => z - y is 6 or 7 ? Log : null);
            side.At(5, 0, 5).Hang(2);
            side.Put(DeckRadius - 1, 2, -3, Candle);
        }
    }

    private static void BuildHut(Site deck, Stuff wall)
    {
        deck.Ring(5, 1, 3, wall);
        // A cone of straw, from radius 6.2 at the eaves, which stick out past the wall, to 2.2 at
        // the top. Testing for air spares the trunk.
        for (int y = 4; y < 9; y++)
            deck.Round(10.2f - y, y, y, (x, level, z) => deck.Holds(x, level, z, Air) ? Straw : null);
        foreach (Site side in deck.FourWays)
        {
            // The solid log frame comes before the door that is set into it.
            side.Box(-1, 1, 5, 1, 3, 5, Log);
            side.Door(0, 1, 5, Back);
            side.Box(3, 2, 3, 4, 2, 4, Glass);
            // This corner lies 5.7 from the middle, outside the wall of radius 5, so the pane
            // there is taken away again.
            side.Put(4, 2, 4, Air);
            side.Torch(0, 3, 2, Back);
            side.Torch(1, 3, 6, Back);
        }
        deck.Bed(3, 1, 1, Ahead);
        deck.Chest(-3, 1, 2, Back);
        deck.Post(3, 1, -2, 2, Books);
        deck.Put(-3, 1, -2, Bench);
    }

    /// <summary>The second tree lies ahead of the first, or to its right.</summary>
    private static void Join(Site land, (int X, int Deck, int Z) from, (int X, int Deck, int Z) to) =>
        land.At(from.X, from.Deck, from.Z, from.X == to.X ? Ahead : Right).At(0, 0, DeckRadius)
            .RopeBridge(to.X - from.X + to.Z - from.Z - 2 * DeckRadius, to.Deck - from.Deck);
}
