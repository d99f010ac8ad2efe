namespace Engine.Widgets;

/// <summary>
/// A sprite's place in its atlas, in pixels from the top left, and the borders that keep their size when it is stretched.
/// </summary>
public readonly record struct SpriteFrame(int X, int Y, int Width, int Height, int Left = 0, int Top = 0, int Right = 0, int Bottom = 0)
{
    public bool HasBorders => (Left | Top | Right | Bottom) != 0;
}
