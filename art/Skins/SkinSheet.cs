using Art.Drawing;

namespace Art.Skins;

/// <summary>
/// Paints a pack of 24 skins: 4 columns of 6 cells, each 16 × 8 units of 8 pixels. A cell holds the unfolded boxes of a body,
/// in units (left, top): head top (2, 0), head sides from (0, 2), leg sides from (0, 5), chest sides from (4, 5), arm sides from (10, 5).
/// Sides follow each other as right, front, left, back; tops lie over the fronts, undersides beside them.
/// </summary>
public static class SkinSheet
{
    private const int CellWidth = 128, CellHeight = 64;

    public static Picture Paint(IEnumerable<string> lines)
    {
        var sheet = new Picture(4 * CellWidth, 8 * CellHeight);
        int index = 0;
        foreach (string line in lines.Where(line => line.Length > 0 && !line.StartsWith("//")))
        {
            Picture cell = new SkinPainter(new Figure(line[(line.IndexOf('|') + 1)..])).Paint();
            sheet.Paste(cell, index % 4 * CellWidth, index / 4 * CellHeight);
            index++;
        }
        return sheet;
    }
}
