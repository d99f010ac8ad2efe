namespace Tessaly.Foundation;

/// <summary>The six neighbours of a cell, numbered like <see cref="Vector3i.Directions"/>.</summary>
public enum CardinalDirections
{
    North = 0,
    South = 1,

    /// <summary>Towards map -x.</summary>
    East = 2,

    /// <summary>Towards map +x.</summary>
    West = 3,
    Top = 4,
    Bottom = 5,
    None = 6,
}
