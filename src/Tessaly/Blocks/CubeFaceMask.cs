namespace Tessaly.Blocks;

/// <summary>A set of faces, one bit for each <see cref="CubeFace"/>.</summary>
public static class CubeFaceMask
{
    public const byte Front = 1 << 0;
    public const byte Back = 1 << 1;
    public const byte Right = 1 << 2;
    public const byte Left = 1 << 3;
    public const byte Top = 1 << 4;
    public const byte Bottom = 1 << 5;
    public const byte Sides = Front | Back | Right | Left;
}
