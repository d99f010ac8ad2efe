namespace Tessaly.Foundation;

/// <summary>The faces of a block's box. Each lies towards the neighbour of the same number.</summary>
public enum CubeFace
{
    Front = 0,
    Back = 1,
    Right = 2,
    Left = 3,
    Top = 4,
    Bottom = 5,
}
