namespace Engine;

/// <summary>The space that a camera sees: six planes, inside where normal · point + distance is above 0.</summary>
public readonly record struct Frustum(Plane Left, Plane Right, Plane Bottom, Plane Top, Plane Near, Plane Far)
{
    /// <summary>The planes of a matrix that takes the world to the clip space of depth 0 to 1.</summary>
    public static Frustum Of(in Matrix4x4 m) => new(
        Normal(m.M14 + m.M11, m.M24 + m.M21, m.M34 + m.M31, m.M44 + m.M41),
        Normal(m.M14 - m.M11, m.M24 - m.M21, m.M34 - m.M31, m.M44 - m.M41),
        Normal(m.M14 + m.M12, m.M24 + m.M22, m.M34 + m.M32, m.M44 + m.M42),
        Normal(m.M14 - m.M12, m.M24 - m.M22, m.M34 - m.M32, m.M44 - m.M42),
        Normal(m.M13, m.M23, m.M33, m.M43),
        Normal(m.M14 - m.M13, m.M24 - m.M23, m.M34 - m.M33, m.M44 - m.M43));

    public Plane this[int index] => index switch
    {
        0 => Left,
        1 => Right,
        2 => Bottom,
        3 => Top,
        4 => Near,
        5 => Far,
        _ => throw new ArgumentOutOfRangeException(nameof(index)),
    };

    /// <summary>False when the box lies wholly outside one of the planes.</summary>
    public bool Touches(in Bounds box) =>
        Touches(Left, box) && Touches(Right, box) && Touches(Bottom, box)
        && Touches(Top, box) && Touches(Near, box) && Touches(Far, box);

    private static bool Touches(in Plane plane, in Bounds box) =>
        Plane.DotCoordinate(plane, box.Center) + Vector3.Dot(Vector3.Abs(plane.Normal), box.Extents) > 0f;

    private static Plane Normal(float a, float b, float c, float d) => Plane.Normalize(new Plane(a, b, c, d));
}
