using System.Collections;

namespace Tessaly.Foundation;

/// <summary>A table over a window of (X, Z) positions that can slide without losing what stays inside.</summary>
public sealed class Grid<T> : IEnumerable<T?>
{
    public Grid(Vector2i min, Vector2i max)
    {
        Vector2i size = new Bounds2i(min, max).Size;
        GridArray = new T?[size.Z, size.X];
        (MinX, MinZ, MaxX, MaxZ) = (min.X, min.Z, max.X, max.Z);
    }

    public int MinX { get; }

    public int MinZ { get; }

    public int MaxX { get; }

    public int MaxZ { get; }

    public Bounds2i Bounds => new(new Vector2i(MinX, MinZ), new Vector2i(MaxX, MaxZ));

    /// <summary>The values themselves: rows by z, columns by x.</summary>
    public T?[,] GridArray { get; }

    public void Set(T? value, Vector2i position) => Set(value, position.X, position.Z);

    public void Set(T? value, int x, int z) => GridArray[z - MinZ, x - MinX] = value;

    public T? Get(Vector2i position) => Get(position.X, position.Z);

    public T? Get(int x, int z) => GridArray[z - MinZ, x - MinX];

    public bool IsCorrectIndex(Vector2i position) => IsCorrectIndex(position.X, position.Z);

    public bool IsCorrectIndex(int x, int z) => x >= MinX && x <= MaxX && z >= MinZ && z <= MaxZ;

    public void Clear() => Array.Clear(GridArray);

    /// <summary>
    /// The grid for another window of the same size. Positions in both keep their values, new ones are empty. This one stays
    /// as it is, for those who still read it.
    /// </summary>
    public Grid<T> Resize(Bounds2i newBounds)
    {
        if (newBounds.Size != Bounds.Size)
            throw new NotSupportedException("Free change of grid size unsupported for now");

        var slid = new Grid<T>(newBounds.Min, newBounds.Max);
        for (int x = Math.Max(MinX, slid.MinX); x <= Math.Min(MaxX, slid.MaxX); x++)
            for (int z = Math.Max(MinZ, slid.MinZ); z <= Math.Min(MaxZ, slid.MaxZ); z++)
                slid.Set(Get(x, z), x, z);
        return slid;
    }

    /// <summary>
    /// The column and row of every element, in an order in which the values can be shifted in place: none is overwritten
    /// before it is read.
    /// </summary>
    public IEnumerable<Vector2i> SafeEnumerator(Vector2i deltaShift)
    {
        Vector2i size = Bounds.Size;
        for (int x = 0; x < size.X; x++)
            for (int z = 0; z < size.Z; z++)
                yield return new Vector2i(deltaShift.X < 0 ? size.X - 1 - x : x, deltaShift.Z < 0 ? size.Z - 1 - z : z);
    }

    /// <summary>Refills the list in that order.</summary>
    public void SafeGetVector2IList(Vector2i deltaShift, List<Vector2i> list)
    {
        list.Clear();
        list.AddRange(SafeEnumerator(deltaShift));
    }

    /// <summary>Every element, empty ones too: z outermost.</summary>
    public IEnumerator<T?> GetEnumerator()
    {
        foreach (T? value in GridArray)
            yield return value;
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
