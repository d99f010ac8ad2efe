namespace Engine;

/// <summary>
/// A rectangle by its lower left corner and size, most often of texture coordinates. A negative width mirrors the picture.
/// </summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public float XMax => X + Width;

    public float YMax => Y + Height;
}
