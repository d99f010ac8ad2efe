using Tessaly.Foundation;

namespace Tessaly.World;

/// <summary>A block that a ray hits: its cell, the face, and the point on it in the scene.</summary>
public readonly record struct BlockHit(Vector3i Cell, CardinalDirections Side, Vector3 Point);
