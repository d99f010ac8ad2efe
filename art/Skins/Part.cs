namespace Art.Skins;

/// <summary>
/// A box of the body, unfolded in a cell of 128 × 64 pixels: top and underside in the first row, then right, front, left and back.
/// The game's figure reads the same places.
/// </summary>
public sealed record Part(int Left, int Top, int Width, int Height, int Depth)
{
    public static readonly Part Head = new(0, 0, 16, 16, 16);

    /// <summary>Lies around the head, and is clear where nothing is worn.</summary>
    public static readonly Part Hat = new(64, 0, 16, 16, 16);

    public static readonly Part Chest = new(32, 32, 16, 24, 8);

    /// <summary>The right limbs; the left ones are their mirror images.</summary>
    public static readonly Part Arm = new(80, 32, 8, 24, 8), Leg = new(0, 32, 8, 24, 8);

    /// <summary>Two planes that cross above the head, seen from the front and from the right. The last four rows lie beside the head.</summary>
    public static readonly Area Crest = new(48, 0, 32, 16), Profile = new(0, 0, 16, 16);

    /// <summary>Stands off the back to both sides; its left edge is at the spine.</summary>
    public static readonly Area Wing = new(112, 32, 16, 32);

    public Area this[Side side] => side switch
    {
        Side.Top => new(Left + Depth, Top, Width, Depth),
        Side.Bottom => new(Left + Depth + Width, Top, Width, Depth),
        Side.Right => new(Left, Top + Depth, Depth, Height),
        Side.Front => new(Left + Depth, Top + Depth, Width, Height),
        Side.Left => new(Left + Depth + Width, Top + Depth, Depth, Height),
        _ => new(Left + 2 * Depth + Width, Top + Depth, Width, Height),
    };

    public IEnumerable<Spot> Spots()
    {
        foreach (Side side in Enum.GetValues<Side>())
        {
            Area area = this[side];
            for (int y = 0; y < area.Height; y++)
                for (int x = 0; x < area.Width; x++)
                {
                    int row = side switch { Side.Top => -1, Side.Bottom => Height, _ => y };
                    int fromMiddle = side is Side.Right or Side.Left ? Width / 2 - 1 : Math.Abs(2 * x + 1 - Width) / 2;
                    int deep = side switch
                    {
                        Side.Front => 0, Side.Back => Depth - 1, Side.Right => Depth - 1 - x, Side.Left => x, Side.Top => Depth - 1 - y, _ => y,
                    };
                    yield return new Spot(side, x, row, fromMiddle, deep, area.Left + x, area.Top + y);
                }
        }
    }
}

public readonly record struct Area(int Left, int Top, int Width, int Height);
