using System.Numerics;

namespace Art.Creatures;

/// <summary>The place on a resting creature that one pixel of its skin covers.</summary>
public readonly record struct Spot(Vector3 Point, Vector3 Normal)
{
    /// <summary>The same place on the right half: what is painted there shows on both.</summary>
    public Vector3 Folded => Point with { X = MathF.Abs(Point.X) };
}
