namespace Tessaly.Foundation;

/// <summary>A position in the horizontal plane of the map: a chunk, a region or a column of blocks.</summary>
public struct Vector2i : IEquatable<Vector2i>
{
    public static readonly Vector2i Zero = new(0, 0);
    public static readonly Vector2i One = new(1, 1);
    public static readonly Vector2i Forward = new(0, 1);
    public static readonly Vector2i Back = new(0, -1);

    /// <summary>Not mirrored: the other way than <see cref="Vector3i.Left"/>.</summary>
    public static readonly Vector2i Left = new(-1, 0);

    /// <summary>Not mirrored: the other way than <see cref="Vector3i.Right"/>.</summary>
    public static readonly Vector2i Right = new(1, 0);

    public static readonly Vector2i[] Directions = [Forward, Back, Right, Left];

    public static readonly Vector2i[] DiagonalDirections =
        [Left + Forward, Right + Forward, Left + Back, Right + Back];

    public int X;
    public int Z;

    public Vector2i(int x, int z)
    {
        X = x;
        Z = z;
    }

    /// <summary>The column whose centre is nearest to the scene's (x, z).</summary>
    public static Vector2i Scene2MapPosition(Vector2 point) =>
        new(-MathUtils.RoundToInt(point.X), MathUtils.RoundToInt(point.Y));

    /// <summary>The scene's (x, z) of the column's centre.</summary>
    public static Vector2 Map2ScenePosition(Vector2i column) => new(-column.X, column.Z);

    public static int DistanceSquared(Vector2i a, Vector2i b) => a.DistanceSquared(b);

    /// <summary>The larger difference of the two axes.</summary>
    public static int RoughDistance(Vector2i a, Vector2i b) => Math.Max(Math.Abs(a.X - b.X), Math.Abs(a.Z - b.Z));

    /// <summary>The sum of the differences on both axes.</summary>
    public static int LightDistance(Vector2i a, Vector2i b) => Math.Abs(a.X - b.X) + Math.Abs(a.Z - b.Z);

    public void Set(int x, int z)
    {
        X = x;
        Z = z;
    }

    public readonly int DistanceSquared(Vector2i other)
    {
        int x = X - other.X;
        int z = Z - other.Z;
        return x * x + z * z;
    }

    /// <summary>Mirrors the value itself and returns it, unlike <see cref="Vector3i.InvertXCoord"/>.</summary>
    public Vector2i InvertXCoord()
    {
        X = -X;
        return this;
    }

    public readonly bool Equals(Vector2i other) => X == other.X && Z == other.Z;

    public override readonly bool Equals(object? other) => other is Vector2i position && Equals(position);

    public override readonly int GetHashCode() => X ^ (Z << 2);

    public override readonly string ToString() => $"Vector2i({X}, {Z})";

    public static Vector2i operator +(Vector2i a, Vector2i b) => new(a.X + b.X, a.Z + b.Z);

    public static Vector2i operator -(Vector2i a, Vector2i b) => new(a.X - b.X, a.Z - b.Z);

    public static Vector2i operator *(Vector2i a, int factor) => new(a.X * factor, a.Z * factor);

    public static Vector2i operator /(Vector2i a, int divisor) => new(a.X / divisor, a.Z / divisor);

    public static bool operator ==(Vector2i a, Vector2i b) => a.Equals(b);

    public static bool operator !=(Vector2i a, Vector2i b) => !a.Equals(b);

    public static explicit operator Vector3i(Vector2i a) => new(a.X, 0, a.Z);

    public static explicit operator Vector2(Vector2i a) => new(a.X, a.Z);

    public static explicit operator Vector2i(Vector2 a) => new((int)a.X, (int)a.Y);

    /// <summary>The axis along which the vector is longer; on a tie north or south.</summary>
    public static explicit operator CardinalDirections(Vector2i a)
    {
        if (a == Zero)
            return CardinalDirections.None;
        if (Math.Abs(a.Z) < Math.Abs(a.X))
            return a.X < 0 ? CardinalDirections.East : CardinalDirections.West;
        return a.Z < 0 ? CardinalDirections.South : CardinalDirections.North;
    }
}
