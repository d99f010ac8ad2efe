using System.Collections;

namespace Tessaly.Foundation;

/// <summary>A box of cells. Both corners belong to it, and they are never the wrong way round.</summary>
public struct Bounds3i : IEquatable<Bounds3i>, IEnumerable<Vector3i>
{
    // From a cell's centre to its corner with the greatest x and the least y and z.
    public static readonly Vector3 BoundsVector = new(0.5f, -0.5f, -0.5f);

    private Vector3i _min;
    private Vector3i _max;

    public Bounds3i(Vector3i min, Vector3i max)
    {
        _min = min;
        _max = max;
        Validate();
    }

    public Bounds3i(Vector3i center, int extends) : this(center - Vector3i.One * extends, center + Vector3i.One * extends)
    {
    }

    public Vector3i Min
    {
        readonly get => _min;
        set
        {
            _min = value;
            Validate();
        }
    }

    public Vector3i Max
    {
        readonly get => _max;
        set
        {
            _max = value;
            Validate();
        }
    }

    /// <summary>The scene's box around the cells.</summary>
    public static Bounds MapToSceneBounds(Bounds3i bounds) => Bounds.FromCorners(
        Vector3i.Map2ScenePosition(bounds.Min) + BoundsVector,
        Vector3i.Map2ScenePosition(bounds.Max + Vector3i.One) + BoundsVector);

    /// <summary>The cells under a box of the scene.</summary>
    public static Bounds3i SceneToMapBounds(Bounds box)
    {
        // The mirrored x swaps the corners on that axis.
        Vector3i low = Vector3i.Scene2MapPosition(box.Min);
        Vector3i high = Vector3i.Scene2MapPosition(box.Max);
        return new Bounds3i(new Vector3i(high.X, low.Y, low.Z), new Vector3i(low.X, high.Y, high.Z));
    }

    public readonly bool Contains(Vector3i cell) =>
        cell.X >= _min.X && cell.X <= _max.X && cell.Y >= _min.Y && cell.Y <= _max.Y
        && cell.Z >= _min.Z && cell.Z <= _max.Z;

    /// <summary>Every cell, x outermost and z innermost.</summary>
    public readonly IEnumerator<Vector3i> GetEnumerator()
    {
        (Vector3i min, Vector3i max) = (_min, _max);
        for (int x = min.X; x <= max.X; x++)
            for (int y = min.Y; y <= max.Y; y++)
                for (int z = min.Z; z <= max.Z; z++)
                    yield return new Vector3i(x, y, z);
    }

    readonly IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public readonly void GetVectorsIntoList(List<Vector3i> list)
    {
        list.Clear();
        list.AddRange(this);
    }

    /// <summary>Refills the list with the cells that the other box lacks.</summary>
    public readonly void Substract(Bounds3i other, List<Vector3i> list)
    {
        list.Clear();
        list.AddRange(Substract(other));
    }

    public readonly IEnumerable<Vector3i> Substract(Bounds3i other) => this.Where(cell => !other.Contains(cell));

    public readonly bool Equals(Bounds3i other) => _min == other._min && _max == other._max;

    public override readonly bool Equals(object? other) => other is Bounds3i bounds && Equals(bounds);

    public override readonly int GetHashCode() => _min.GetHashCode() ^ (_max.GetHashCode() << 2);

    public override readonly string ToString() => $"Bounds3i(min = {_min}, max = {_max})";

    public static Bounds3i operator +(Bounds3i a, Vector3i offset) => new(a._min + offset, a._max + offset);

    public static Bounds3i operator -(Bounds3i a, Vector3i offset) => new(a._min - offset, a._max - offset);

    public static bool operator ==(Bounds3i a, Bounds3i b) => a.Equals(b);

    public static bool operator !=(Bounds3i a, Bounds3i b) => !a.Equals(b);

    private readonly void Validate()
    {
        if (_max.X < _min.X || _max.Y < _min.Y || _max.Z < _min.Z)
            throw new ArgumentException($"Min {_min} greater then Max {_max}");
    }
}
