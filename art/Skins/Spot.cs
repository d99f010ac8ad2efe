namespace Art.Skins;

public enum Side
{
    Right,
    Front,
    Left,
    Back,
    Top,
    Bottom,
}

/// <summary>One pixel on a part of the body.</summary>
/// <param name="X">From the left edge of its side.</param>
/// <param name="Y">From the top of the part; -1 on the top itself, and the part's height on its underside.</param>
/// <param name="Out">How far from the part's middle, to either side.</param>
/// <param name="Deep">How far behind the front.</param>
/// <param name="U">The column in the cell.</param>
/// <param name="V">The row in the cell.</param>
public readonly record struct Spot(Side Side, int X, int Y, int Out, int Deep, int U, int V)
{
    public bool IsFront => Side == Side.Front;

    public bool IsBack => Side == Side.Back;

    public bool IsFlank => Side is Side.Right or Side.Left;

    /// <summary>A repeatable number from 0 to 1, the same within patches of the given size.</summary>
    public float Chance(int width, int height, int seed) => Drawing.Noise.Hash(U / width, V / height, seed);
}
