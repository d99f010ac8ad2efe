namespace Art.Maps;

/// <summary>The four ways on the ground, clockwise. Ahead is +z and right is +x, both as a <see cref="Site"/> is turned.</summary>
public enum Way
{
    Ahead,
    Right,
    Back,
    Left,
}
