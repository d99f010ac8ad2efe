using Tessaly.Foundation;

namespace Tessaly.Creatures;

/// <summary>A cell of a path, with x counted as the scene counts it.</summary>
public readonly record struct PathPoint(int X, int Y, int Z)
{
    public Vector3i MapCell => new(-X, Y, Z);
}
