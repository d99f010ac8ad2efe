namespace Engine.Models;

/// <summary>One of the six sides of a box: the way it faces, and the ways its picture runs as seen from outside.</summary>
public readonly record struct BoxSide(Vector3 Normal, Vector3 Right, Vector3 Up)
{
    public static readonly BoxSide[] All =
    [
        new(Vector3.UnitZ, -Vector3.UnitX, Vector3.UnitY),
        new(-Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY),
        new(Vector3.UnitX, Vector3.UnitZ, Vector3.UnitY),
        new(-Vector3.UnitX, -Vector3.UnitZ, Vector3.UnitY),
        new(Vector3.UnitY, Vector3.UnitX, Vector3.UnitZ),
        new(-Vector3.UnitY, Vector3.UnitX, -Vector3.UnitZ),
    ];

    /// <summary>The width and height of this side on a box of that size.</summary>
    public Vector2 Measure(Vector3 size) => new(Vector3.Dot(size, Vector3.Abs(Right)), Vector3.Dot(size, Vector3.Abs(Up)));
}
