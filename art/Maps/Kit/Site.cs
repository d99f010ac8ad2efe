using Art.Drawing;
using Tessaly.Foundation;

namespace Art.Maps;

/// <summary>
/// A place in a plot, and a way to look. Things are built around their own (0, 0, 0) with the floor at y = 0 and their front
/// towards -z; the site moves, turns and mirrors them.
/// </summary>
public sealed class Site(Plot plot, Vector3i origin, Vector3i right, Vector3i ahead)
{
    /// <summary>The lowest y that can be built on.</summary>
    public int Bottom => 1 - origin.Y;

    /// <summary>This site and its mirror image, for what is alike to the left and to the right.</summary>
    public Site[] BothSides => [this, new(plot, origin, right * -1, ahead)];

    public Site[] FourWays => [.. Enum.GetValues<Way>().Select(way => At(0, 0, 0, way))];

    public Site At(int x, int y, int z, Way way = Way.Ahead) => new(plot, Cell(x, y, z), Toward(way + 1), Toward(way));

    /// <summary>The site whose floor is the highest block of a column.</summary>
    public Site On(int x, int z, Way way = Way.Ahead) => At(x, Top(x, z), z, way);

    public Vector3i Toward(Way way) => ((int)way % 4) switch { 0 => ahead, 1 => right, 2 => ahead * -1, _ => right * -1 };

    public void Put(int x, int y, int z, Stuff stuff)
    {
        Vector3i cell = Cell(x, y, z);
        plot[cell] = stuff.Pick(cell);
    }

    /// <summary>Puts a block only where nothing is yet.</summary>
    public void Add(int x, int y, int z, Stuff stuff)
    {
        if (Holds(x, y, z, Stuff.Air))
            Put(x, y, z, stuff);
    }

    public bool Holds(int x, int y, int z, Stuff stuff) => stuff.Includes(plot[Cell(x, y, z)].Id);

    public bool IsFirm(int x, int y, int z) => plot.IsFirm(Cell(x, y, z));

    /// <summary>The y of the highest block of a column.</summary>
    public int Top(int x, int z)
    {
        int y = Plot.Size - 1 - origin.Y;
        while (Holds(x, y, z, Stuff.Air))
            y--;
        return y;
    }

    /// <summary>A number from 0 to 1 that is the same for a cell on every run.</summary>
    public float Luck(int x, int y, int z)
    {
        Vector3i cell = Cell(x, y, z);
        return Noise.Hash(cell.X, cell.Z, cell.Y + Plot.Size);
    }

    /// <summary>Sets the player down on this site's floor, looking at a cell.</summary>
    public void StartLookingAt(Site sight) => (plot.Start, plot.Sight) = (Cell(0, 1, 0), sight.Cell(0, 0, 0));

    /// <summary>Says that the thing at this site needs nothing to carry it.</summary>
    public void Hover() => plot.Hovering.Add(origin);

    private Vector3i Cell(int x, int y, int z) => origin + right * x + Vector3i.Up * y + ahead * z;
}
