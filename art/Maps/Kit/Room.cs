/*
 * Furnishes one storey of a house. The public methods fit the Action<Room> that House.Build takes,
 * which calls them once the walls, windows and torches of the storey stand, and passes a Side and
 * End one less than its half width and depth, so 3 and 7 by default. Floor coverings go to y = 0
 * and furniture starts at y = 1. A later block replaces an earlier one in the same cell.
 */
using static Art.Maps.Stuff;
using static Art.Maps.Way;

namespace Art.Maps;

/// <summary>
/// The inside of a storey, from -Side to Side and from 1 to End, and the ways to furnish it. All of them keep the middle free:
/// it leads from the door to the ladder.
/// </summary>
public sealed record Room(Site Floor, int Side, int End)
{
    public static void Kitchen(Room room)
    {
        (Site floor, int side, int end) = room;
        room.Hearth();
        floor.At(side, 0, 3).Table(2);
        floor.Post(side, 1, end, 2, Books);
        floor.Put(-side, 1, 1, Barrel);
    }

    /// <summary>Kitchen and bedroom in one.</summary>
    public static void Cottage(Room room)
    {
        (Site floor, int side, int end) = room;
        room.Hearth();
        room.Rug(Red);
        floor.Bed(side, 1, end - 1, Ahead);
        floor.At(side, 0, 2).Table(1);
        floor.Post(-side, 1, 1, 2, Books);
    }

    public static void Bedroom(Room room)
    {
        (Site floor, int side, int end) = room;
        // Luck hashes the floor's own cell, so a storey keeps its colour on every run.
        room.Rug(floor.Luck(0, 0, 0) < 0.5f ? Red : Blue);
        foreach (Site half in floor.BothSides)
        {
            half.Bed(side, 1, end - 1, Ahead);
            half.Chest(side, 1, end - 3, Left);
            half.Put(side - 1, 1, end, RedPlanks);
            half.Put(side - 1, 2, end, Candle);
            // At Side 3 the second bed would stand at x = 1, right beside the ladder's column; at
            // Side 4 it fits at x = 2, past the candle.
            if (side > 3)
                half.Bed(side - 2, 1, end - 1, Ahead);
        }
        floor.Post(-side, 1, 1, 2, Books);
        floor.Put(side, 1, 1, Jukebox);
    }

    public static void Study(Room room)
    {
        (Site floor, int side, int end) = room;
        room.Rug(Malachite);
        // The upper shelf is left out at z = 2, 6 and so on, where the house has its side windows.
        foreach (Site half in floor.BothSides)
            half.Fill(side, 1, 1, side, 2, end, (_, y, z) => y == 1 || z % 4 != 2 ? Books : null);
        floor.At(side - 1, 0, end - 2).Table(1);
    }

    public static void Store(Room room)
    {
        (Site floor, int side, int end) = room;
        Stuff goods = Mix(Straw, Straw, Barrel, Barrel, Melon, White);
        foreach (Site half in floor.BothSides)
        {
            // Asking half, not floor, gives each side its own cells and so its own pile.
            half.Fill(side, 1, 3, side, 2, end, (x, y, z) => y == 1 || half.Luck(x, y, z) < 0.5f ? goods : null);
            half.Chest(side, 1, 1, Left);
        }
    }

    public static void Smithy(Room room)
    {
        (Site floor, int side, int end) = room;
        // The paving has to come first, or it would cover the water set into the floor below.
        floor.Box(-side, 0, 1, side, 0, end, Paving);
        room.Hearth();
        floor.Stove(side, 1, end, Left);
        floor.Stove(side, 1, end - 1, Left);
        floor.Put(side, 1, end - 3, Iron);
        floor.Put(side, 0, end - 4, Water);
        floor.Box(-side, 1, 1, -side, 1, 2, CoalOre);
    }

    public static void Tavern(Room room)
    {
        (Site floor, int side, int end) = room;
        room.Hearth();
        floor.Box(2, 1, end - 2, side, 1, end - 2, RedPlanks);
        floor.Put(2, 2, end - 2, Candle);
        // The barrels leave the row at end - 1 free behind the counter.
        floor.Box(2, 1, end, side, 2, end, Barrel);
        foreach (Site half in floor.BothSides)
        {
            half.At(side, 0, 2).Table(1);
            half.At(2, 0, 2).Table(1);
        }
    }

    private void Hearth()
    {
        Floor.Stove(-Side, 1, End, Right);
        // House.Build puts its chimney over this same column, so the two must move together.
        Floor.Post(-Side, 2, End, 3, Brick);
        Floor.Put(-Side, 1, End - 1, Bench);
        Floor.Chest(-Side, 1, End - 2, Right);
    }

    private void Rug(Stuff colour) => Floor.Box(-1, 0, 3, 1, 0, End - 2, colour);
}
