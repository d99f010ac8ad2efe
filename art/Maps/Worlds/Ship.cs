/*
 * Builds the ship from one formula for the hull, then adds what stands on and in it. Build fills
 * the box around her by asking IsInHull whether a cell belongs to her and HullAt what it is made
 * of. That fill also writes Air inside, so the cabin, the ladder and the hold's cargo have to come
 * after it.
 */
using static Art.Maps.Stuff;
using static Art.Maps.Way;

namespace Art.Maps;

/// <summary>The three-master in the harbour. Its site lies on the water at the stern, and looks to the bow.</summary>
public static class Ship
{
    private const int Length = 28;
    private const int Keel = -3;
    private const int Deck = 4;

    public static void Build(Site ship)
    {
        ship.Fill(-4, Keel, 0, 4, Deck + 2, Length, (x, y, z) => IsInHull(x, y, z) ? HullAt(x, y, z) : null);
        ship.At(0, Deck + 1, Length).Line(0, 2, 5, Log);
        BuildCabin(ship.At(0, Deck, 0));
        // Stands on the cabin's roof, 4 above the deck, so it is shorter.
        BuildMast(ship.At(0, Deck + 4, 3), 12, 3);
        BuildMast(ship.At(0, Deck, 14), 21, 5, 4, 2);
        BuildMast(ship.At(0, Deck, 22), 16, 4, 3);

        ship.Post(0, -1, 11, Deck, Log);
        // Passes through the deck and makes the hatch to the hold.
        ship.Ladder(0, -1, 10, Deck, Ahead);
        foreach (Site side in ship.BothSides)
        {
            side.Cannon(4, Deck + 1, 9, Right);
            side.Cannon(4, Deck + 1, 16, Right);
            side.Box(2, -1, 12, 2, -1, 16, Mix(Barrel, Barrel, Powder, Straw));
            side.Chest(2, -1, 8, Left);
            side.Bed(2, -1, 6, Back);
        }
        for (int z = 5; z < 22; z += 4)
            ship.At(0, Deck, z).Hang(2);
    }

    /// <summary>Widest amidships, and narrower towards the keel and both ends.</summary>
    private static bool IsInHull(int x, int y, int z)
    {
        int depth = Math.Max(0, Deck - y);
        // The stern widens from 0.8 to full width at z = 6. Ahead of 16 the width falls as a
        // square, and depth counts as extra length, so the bow slopes back towards the keel. At
        // deck level and z = 28, 4.5 * 0.078 leaves one block.
        float taper = z < 6 ? 0.8f + z / 30f : 1 - MathF.Pow(Math.Max(0, z + depth * 0.6f - 16) / 12.5f, 2);
        return y >= Keel && z >= depth / 2 && Math.Abs(x) <= (4.5f - depth * depth * 0.05f) * taper;
    }

    private static Stuff HullAt(int x, int y, int z)
    {
        // Without a gap at the corners: the rail joins along it.
        bool isSkin = !IsInHull(Math.Abs(x) + 1, y, z + 1) || !IsInHull(Math.Abs(x) + 1, y, z) || !IsInHull(x, y, z + 1)
            || !IsInHull(x, y, z - 1) || !IsInHull(x, y - 1, z);
        // The outline stays that of the deck above it, so the top layer of skin becomes the rail.
        if (isSkin && y > Deck + 1)
            return Fence;
        if (isSkin)
            return y == Deck ? Yellow : y <= 0 ? Maroon : y == 2 && z % 4 == 0 && Math.Abs(x) == 4 ? Glass : DarkPlanks;
        // Planks at -2 floor the hold. Air, unlike null, drives out the sea.
        return y is Deck or < -1 ? Planks : Air;
    }

    private static void BuildCabin(Site deck)
    {
        deck.Walls(-3, 1, 0, 3, 3, 6, RedPlanks);
        deck.Box(-3, 4, 0, 3, 4, 6, Planks);
        deck.Walls(-3, 4, 0, 3, 4, 6, Yellow);
        deck.Walls(-3, 5, 0, 3, 5, 6, Fence);
        deck.Box(-2, 2, 0, 2, 2, 0, Glass);
        deck.Door(0, 1, 6, Back);
        deck.Bed(-2, 1, 2, Back);
        deck.Chest(-2, 1, 4, Right);
        deck.At(2, 0, 2).Table(2);
        deck.Ladder(2, 1, 7, 4, Back);
        // Opens the roof's rail where the ladder arrives.
        deck.Put(2, 5, 6, Air);
        foreach (Site side in deck.BothSides)
        {
            side.Box(3, 2, 2, 3, 2, 4, Glass);
            side.Torch(1, 3, 5, Ahead);
            side.Torch(1, 3, 7, Back);
            side.Put(3, 6, 0, Glow);
        }
    }

    /// <summary>A sail for each half width, from the lowest up. The wind comes from behind, so they bulge ahead.</summary>
    private static void BuildMast(Site foot, int height, params int[] sails)
    {
        foot.Post(0, 1, 0, height, Log);
        foot.At(0, height, 0, Right).Flag(Red);
        int y = 5;
        foreach (int half in sails)
        {
            (int low, int yard) = (y, y + Math.Max(half, 4) - 1);
            // The lowest and highest rows hang at z = 1 and those between at 2, which makes the
            // bulge. A half width of 5 gets red stripes at x = -2 and 2.
            foot.Fill(-half, low, 1, half, yard, 2, (x, level, z) =>
                z == (level > low && level < yard ? 2 : 1) ? half == 5 && Math.Abs(x) % 4 == 2 ? Red : White : null);
            foot.Box(-half - 1, yard + 1, 1, half + 1, yard + 1, 1, PlankSlab);
            // Skips the yard and one free row. After a first sail from 5 to 9, the next starts at
            // 12.
            y = yard + 3;
        }
    }
}
