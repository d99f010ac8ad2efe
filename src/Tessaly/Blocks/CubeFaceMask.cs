using Tessaly.Foundation;

namespace Tessaly.Blocks;

/// <summary>Some of the faces of a block, one bit for each <see cref="CubeFace"/>.</summary>
[Flags]
public enum CubeFaceMask : byte
{
    None = 0,
    Front = 1,
    Back = 2,
    Right = 4,
    Left = 8,
    Top = 16,
    Bottom = 32,
}

public static class CubeFaceMaskExtensions
{
    public static CubeFaceMask ToMask(this CubeFace face) => (CubeFaceMask)(1 << (int)face);

    public static bool Contains(this CubeFaceMask mask, CubeFace face) => (mask & face.ToMask()) != 0;
}
