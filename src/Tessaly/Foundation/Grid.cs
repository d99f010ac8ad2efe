using System.Collections;

namespace Tessaly.Foundation;

/// <summary>A table over a window of (X, Z) positions that can slide without losing what stays inside.</summary>
public sealed class Grid<T> : IEnumerable<T?>
{
    // Rows are z, columns are x.
    private readonly T?[,] _grid;
    private readonly List<Vector2i> _resultList = [];

    public Grid(Vector2i min, Vector2i max)
    {
        Vector2i size = new Bounds2i(min, max).Size;
        _grid = new T?[size.Z, size.X];
        (MinX, MinZ, MaxX, MaxZ) = (min.X, min.Z, max.X, max.Z);
    }

    public int MinX { get; private set; }

    public int MinZ { get; private set; }

    public int MaxX { get; private set; }

    public int MaxZ { get; private set; }

    public Bounds2i Bounds => new(new Vector2i(MinX, MinZ), new Vector2i(MaxX, MaxZ));

    public T?[,] GridArray => _grid;

    public void Set(T? value, Vector2i position) => Set(value, position.X, position.Z);

    public void Set(T? value, int x, int z) => _grid[z - MinZ, x - MinX] = value;

    public T? Get(Vector2i position) => Get(position.X, position.Z);

    public T? Get(int x, int z) => _grid[z - MinZ, x - MinX];

    public bool IsCorrectIndex(Vector2i position) => IsCorrectIndex(position.X, position.Z);

    public bool IsCorrectIndex(int x, int z) => x >= MinX && x <= MaxX && z >= MinZ && z <= MaxZ;

    public void Clear() => Array.Clear(_grid);

    /// <summary>Slides the window. Positions that stay inside keep their values, new ones are empty.</summary>
    public void Resize(Bounds2i newBounds)
    {
        Bounds2i oldBounds = Bounds;
        if (newBounds.Size != oldBounds.Size)
            throw new NotSupportedException("Free change of grid size unsupported for now");

        Vector2i delta = newBounds.Min - oldBounds.Min;
        SafeGetVector2IList(delta, _resultList);
        foreach (Vector2i local in _resultList)
            _grid[local.Z, local.X] = oldBounds.Contains(local + newBounds.Min)
                ? _grid[local.Z + delta.Z, local.X + delta.X]
                : default;

        lock (this)
            (MinX, MinZ, MaxX, MaxZ) = (newBounds.Min.X, newBounds.Min.Z, newBounds.Max.X, newBounds.Max.Z);
    }

    /// <summary>Refills the list with all local indices, so ordered that a shift overwrites nothing that it still needs.</summary>
    public void SafeGetVector2IList(Vector2i deltaShift, List<Vector2i> list)
    {
        list.Clear();
        list.AddRange(SafeEnumerator(deltaShift));
    }

    public IEnumerable<Vector2i> SafeEnumerator(Vector2i deltaShift)
    {
        Vector2i size = Bounds.Size;
        for (int i = 0; i < size.X; i++)
            for (int j = 0; j < size.Z; j++)
                yield return new Vector2i(
                    deltaShift.X < 0 ? size.X - 1 - i : i,
                    deltaShift.Z < 0 ? size.Z - 1 - j : j);
    }

    /// <summary>Every element, empty ones too: z outermost.</summary>
    public IEnumerator<T?> GetEnumerator()
    {
        foreach (T? value in _grid)
            yield return value;
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
