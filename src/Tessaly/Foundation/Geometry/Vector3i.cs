namespace Tessaly.Foundation;

/// <summary>
/// A block cell in map space: the scene mirrored on the x axis, so the cell (x, y, z) is the unit cube around the scene
/// point (-x, y, z).
/// </summary>
public struct Vector3i : IEquatable<Vector3i>
{
    public static readonly Vector3i Zero = new(0, 0, 0);
    public static readonly Vector3i One = new(1, 1, 1);
    public static readonly Vector3i Forward = new(0, 0, 1);
    public static readonly Vector3i Back = new(0, 0, -1);
    public static readonly Vector3i Up = new(0, 1, 0);
    public static readonly Vector3i Down = new(0, -1, 0);
    public static readonly Vector3i Left = new(1, 0, 0);
    public static readonly Vector3i Right = new(-1, 0, 0);

    /// <summary>The six neighbours, numbered like <see cref="CardinalDirections"/> and <see cref="CubeFace"/>.</summary>
    public static readonly Vector3i[] Directions = [Forward, Back, Right, Left, Up, Down];

    public static readonly Vector3i[] DiagonalDirections =
    [
        Left + Forward + Down, Right + Forward + Down, Left + Back + Down, Right + Back + Down,
        Left + Forward + Up, Right + Forward + Up, Left + Back + Up, Right + Back + Up,
    ];

    private static readonly Vector3i[] Turns = [Forward, Right, Back, Left];

    public int X;
    public int Y;
    public int Z;

    public Vector3i(int x, int y, int z)
    {
        X = x;
        Y = y;
        Z = z;
    }

    public Vector3i(int x, int z) : this(x, 0, z)
    {
    }

    public int this[int index]
    {
        readonly get => index switch
        {
            0 => X,
            1 => Y,
            2 => Z,
            _ => throw WrongIndex(),
        };
        set
        {
            switch (index)
            {
                case 0: X = value; break;
                case 1: Y = value; break;
                case 2: Z = value; break;
                default: throw WrongIndex();
            }
        }
    }

    /// <summary>The cell whose centre is nearest; halves go to the greater scene coordinate.</summary>
    public static Vector3i Scene2MapPosition(Vector3 point) =>
        new(-RoundToInt(point.X), RoundToInt(point.Y), RoundToInt(point.Z));

    /// <summary>The centre of the cell in the scene.</summary>
    public static Vector3 Map2ScenePosition(Vector3i cell) => new(-cell.X, cell.Y, cell.Z);

    public static int RoundToInt(float value) => MathUtils.RoundToInt(value);

    public static int DistanceSquared(Vector3i a, Vector3i b) => a.DistanceSquared(b);

    public static int ManhattanDistance(Vector3i a, Vector3i b) =>
        Math.Abs(a.X - b.X) + Math.Abs(a.Y - b.Y) + Math.Abs(a.Z - b.Z);

    /// <summary>The largest difference on one axis.</summary>
    public static int MaxiDistance(Vector3i a, Vector3i b) =>
        Math.Max(Math.Abs(a.X - b.X), Math.Max(Math.Abs(a.Y - b.Y), Math.Abs(a.Z - b.Z)));

    public void Set(int x, int y, int z)
    {
        X = x;
        Y = y;
        Z = z;
    }

    public readonly int DistanceSquared(Vector3i other)
    {
        int x = X - other.X;
        int y = Y - other.Y;
        int z = Z - other.Z;
        return x * x + y * y + z * z;
    }

    /// <summary>The mirrored cell. The value itself stays.</summary>
    public readonly Vector3i InvertXCoord() => new(-X, Y, Z);

    /// <summary>Mirrors the value itself and returns it.</summary>
    public Vector3i InvertX()
    {
        X = -X;
        return this;
    }

    /// <summary>A horizontal unit vector turned by quarters: forward, right, back, left.</summary>
    public readonly Vector3i RotateAroundYAxis(int angle)
    {
        if (angle == 0 || this == Up || this == Down)
            return this;
        if (angle % 90 != 0)
            throw new ArgumentException("use only values multiple of 90");
        int start = Array.IndexOf(Turns, this);
        if (start < 0)
            throw new InvalidOperationException("use only for 'unit vectors'");
        int quarters = (angle % 360 + 360) % 360 / 90;
        if (quarters == 0)
            throw new InvalidOperationException("wrong state of RotateAroundYAxis");
        return Turns[(start + quarters) % 4];
    }

    public readonly bool Equals(Vector3i other) => X == other.X && Y == other.Y && Z == other.Z;

    public override readonly bool Equals(object? other) => other is Vector3i cell && Equals(cell);

    public override readonly int GetHashCode() => (X << 4) ^ (Y << 2) ^ Z;

    public override readonly string ToString() => $"Vector3i({X}, {Y}, {Z})";

    public static Vector3i operator +(Vector3i a, Vector3i b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z);

    public static Vector3i operator -(Vector3i a, Vector3i b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z);

    public static Vector3i operator *(Vector3i a, int factor) => new(a.X * factor, a.Y * factor, a.Z * factor);

    public static bool operator ==(Vector3i a, Vector3i b) => a.Equals(b);

    public static bool operator !=(Vector3i a, Vector3i b) => !a.Equals(b);

    /// <summary>The plain numbers, not mirrored. For a place in the scene use <see cref="Map2ScenePosition"/>.</summary>
    public static explicit operator Vector3(Vector3i a) => new(a.X, a.Y, a.Z);

    /// <summary>Each number truncated towards zero, not mirrored. For a cell use <see cref="Scene2MapPosition"/>.</summary>
    public static explicit operator Vector3i(Vector3 a) => new((int)a.X, (int)a.Y, (int)a.Z);

    public static explicit operator Vector2i(Vector3i a) => new(a.X, a.Z);

    public static implicit operator Vector3i(CardinalDirections direction) =>
        direction == CardinalDirections.None ? Zero : Directions[(int)direction];

    public static implicit operator Vector3i(CubeFace face) => Directions[(int)face];

    private static IndexOutOfRangeException WrongIndex() => new("Vector3i component index out of range");
}
