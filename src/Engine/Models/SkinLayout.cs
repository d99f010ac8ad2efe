namespace Engine.Models;

/// <summary>Gives every side of every box its own patch of a skin. The same boxes always get the same patches.</summary>
public static class SkinLayout
{
    public const int Width = 256;

    /// <summary>Pixels around each patch, at the least, that repeat its edge.</summary>
    public const int Margin = 2;

    /// <summary>How many smaller copies the margin allows.</summary>
    public const int Mipmaps = 2;

    private const int PixelsPerUnit = 2;

    /// <summary>
    /// The width or height of a patch with its margins. It fills whole pixels of the smallest copy: one that mixed in a neighbour
    /// would show its colour, and one that mixed in the clear background would glow in the dark.
    /// </summary>
    public static int AddMargins(int pixels)
    {
        const int step = 1 << Mipmaps;
        return (pixels + 2 * Margin + step - 1) / step * step;
    }

    /// <summary>Fills in the boxes' patches, row by row from the tallest, and returns the height of the skin.</summary>
    internal static int Arrange(IEnumerable<Box> boxes)
    {
        int x = 0, y = 0, top = 0;
        var sides = boxes.SelectMany(box => BoxSide.All.Select((side, index) => (Box: box, Index: index, Size: CountPixels(box, side))));
        foreach ((Box box, int index, Vector2 size) in sides.OrderByDescending(side => side.Size.Y))
        {
            int width = (int)MathF.Ceiling(size.X), height = (int)MathF.Ceiling(size.Y);
            if (x + AddMargins(width) > Width)
                (x, y) = (0, top);
            box.Patches[index] = new SkinPatch(x + Margin, y + Margin, width, height);
            x += AddMargins(width);
            top = Math.Max(top, y + AddMargins(height));
        }
        return top;
    }

    private static Vector2 CountPixels(Box box, BoxSide side) => side.Measure(box.Size) * PixelsPerUnit * (box.IsFine ? 2f : 1f);
}
