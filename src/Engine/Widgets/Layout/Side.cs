namespace Engine.Widgets;

/// <summary>A corner, an edge's middle or the centre of a rectangle.</summary>
public enum Side
{
    BottomLeft,
    Left,
    TopLeft,
    Top,
    TopRight,
    Right,
    BottomRight,
    Bottom,
    Center,
}
