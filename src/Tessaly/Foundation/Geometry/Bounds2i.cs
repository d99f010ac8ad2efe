namespace Tessaly.Foundation;

/// <summary>A box of (X, Z) positions. Both corners belong to it.</summary>
public struct Bounds2i : IEquatable<Bounds2i>
{
    /// <summary>Stands for "nothing in common". It is also the box of the one position (0, 0).</summary>
    public static readonly Bounds2i Empty = new(Vector2i.Zero, Vector2i.Zero);

    /// <summary>The chunk limits of a world without limits.</summary>
    public static readonly Bounds2i Infinite = new(new Vector2i(-1000, -1000), new Vector2i(1000, 1000));

    public Vector2i Min;
    public Vector2i Max;

    public Bounds2i(Vector2i min, Vector2i max)
    {
        if (max.X < min.X || max.Z < min.Z)
            throw new ArgumentException($"Min point {min} greater then Max {max} ");
        Min = min;
        Max = max;
    }

    public Bounds2i(Vector2i center, int extends)
        : this(center - new Vector2i(extends, extends), center + new Vector2i(extends, extends))
    {
    }

    public Bounds2i(Vector2i min, int xSize, int zSize)
        : this(min, new Vector2i(min.X + xSize - 1, min.Z + zSize - 1))
    {
    }

    public readonly Vector2i Size => new(Max.X - Min.X + 1, Max.Z - Min.Z + 1);

    public readonly bool Contains(Vector2i position) =>
        position.X >= Min.X && position.X <= Max.X && position.Z >= Min.Z && position.Z <= Max.Z;

    /// <summary>Refills the list with every position, x first.</summary>
    public readonly void GetVectorsIntoList(List<Vector2i> list)
    {
        list.Clear();
        for (int x = Min.X; x <= Max.X; x++)
            for (int z = Min.Z; z <= Max.Z; z++)
                list.Add(new Vector2i(x, z));
    }

    /// <summary>Refills the list with the positions that the other box lacks, in the same order.</summary>
    public readonly void Substract(Bounds2i other, List<Vector2i> list)
    {
        list.Clear();
        for (int x = Min.X; x <= Max.X; x++)
            for (int z = Min.Z; z <= Max.Z; z++)
                if (new Vector2i(x, z) is var position && !other.Contains(position))
                    list.Add(position);
    }

    public readonly Bounds2i Intersect(Bounds2i other)
    {
        var min = new Vector2i(Math.Max(Min.X, other.Min.X), Math.Max(Min.Z, other.Min.Z));
        var max = new Vector2i(Math.Min(Max.X, other.Max.X), Math.Min(Max.Z, other.Max.Z));
        return min.X > max.X || min.Z > max.Z ? Empty : new Bounds2i(min, max);
    }

    public readonly bool Equals(Bounds2i other) => Min == other.Min && Max == other.Max;

    public override readonly bool Equals(object? other) => other is Bounds2i bounds && Equals(bounds);

    public override readonly int GetHashCode() => Min.GetHashCode() ^ (Max.GetHashCode() << 2);

    public override readonly string ToString() => $"Bounds2i(min = {Min}, max = {Max})";

    public static bool operator ==(Bounds2i a, Bounds2i b) => a.Equals(b);

    public static bool operator !=(Bounds2i a, Bounds2i b) => !a.Equals(b);
}
