using Tessaly.Blocks;
using Tessaly.Foundation;
using static Tessaly.Blocks.BlockSet;

namespace Art.Maps;

/// <summary>Blocks that face a way. Each kind counts the ways differently, so the block itself is asked for its data.</summary>
public static class Fittings
{
    private const int SecondHalf = 8;
    private const int Open = 4;

    /// <summary>A closed door, as somebody would set it who looks the given way.</summary>
    public static void Door(this Site site, int x, int y, int z, Way way = Way.Ahead, byte id = CLOSED_WOOD_DOOR_ID)
    {
        int data = DataFor(id, site.Toward(way), 0);
        site.Put(x, y, z, new Stuff(id, data));
        site.Put(x, y + 1, z, new Stuff(id, data | SecondHalf));
    }

    /// <summary>A bed with its foot in the cell.</summary>
    public static void Bed(this Site site, int x, int y, int z, Way head)
    {
        int data = DataFor(BED_ID, site.Toward(head), 0);
        site.Put(x, y, z, new Stuff(BED_ID, data));
        site.At(x, y, z, head).Put(0, 0, 1, new Stuff(BED_ID, data | SecondHalf));
    }

    public static void CellDoor(this Site site, int x, int y, int z, Way way) => site.Door(x, y, z, way, CellDoorId);

    public static void Torch(this Site site, int x, int y, int z, Way wall)
    {
        var side = (CardinalDirections)Array.IndexOf(Vector3i.Directions, site.Toward(wall + 2));
        site.Put(x, y, z, new Stuff(TORCH_ID, Instance[TORCH_ID]!.GetMetaData(side, null!, default).DataLo));
    }

    public static void Ladder(this Site site, int x, int y0, int z, int y1, Way wall) =>
        site.Post(x, y0, z, y1, Facing(site, LADDER_ID, wall + 2));

    /// <summary>An open hatch, flat against a wall.</summary>
    public static void Shutter(this Site site, int x, int y, int z, Way wall) =>
        site.Put(x, y, z, new Stuff(WoodenTrapDoorId, DataFor(WoodenTrapDoorId, site.Toward(wall + 2), 0) | Open));

    public static void Chest(this Site site, int x, int y, int z, Way front) => site.Put(x, y, z, Facing(site, CHEST_ID, front));

    public static void Stove(this Site site, int x, int y, int z, Way front) => site.Put(x, y, z, Facing(site, FURNACE_ACTIVE_ID, front));

    public static void Cannon(this Site site, int x, int y, int z, Way front) => site.Put(x, y, z, Facing(site, DISPENSER_ID, front));

    public static void Pumpkin(this Site site, int x, int y, int z, Way front) => site.Put(x, y, z, Facing(site, PumpkinLantern, front));

    private static Stuff Facing(Site site, byte id, Way front) => new(id, DataFor(id, site.Toward(front), 2));

    /// <summary>Of the four values from the first one on, that with which the block faces the direction.</summary>
    private static int DataFor(byte id, Vector3i direction, int first) =>
        Enumerable.Range(first, 4).First(data => direction == BlockSet.Instance[id]!.GetDirection(data));
}
