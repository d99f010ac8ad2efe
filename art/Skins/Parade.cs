/*
 * Lays 24 figures flat on one page, twelve to a row, by copying the front rectangles of head,
 * chest, arm and leg out of each cell; one arm and one leg serve both sides, unmirrored.
 */
using Art.Drawing;

namespace Art.Skins;

/// <summary>Shows the figures of a skin sheet from the front and from behind, to judge them.</summary>
public static class Parade
{
    public static Picture Paint(Picture sheet)
    {
        var page = new Picture(24 * 20, 2 * 72);
        for (int skin = 0; skin < 24; skin++)
        {
            int cellX = skin % 4 * 128, cellY = skin / 4 * 64;
            // Skin 13 comes from column 1, row 3 of the sheet and lands at (44, 76).
            int x = skin % 12 * 40 + 4, y = skin / 12 * 72 + 4;
            Copy(16, 16, 16, 16, 8, 0);
            Copy(40, 40, 16, 24, 8, 16);
            Copy(88, 40, 8, 24, 0, 16);
            Copy(88, 40, 8, 24, 24, 16);
            Copy(8, 40, 8, 24, 8, 40);
            Copy(8, 40, 8, 24, 16, 40);

            void Copy(int fromX, int fromY, int width, int height, int toX, int toY) =>
                page.Paste(sheet.Cut(cellX + fromX, cellY + fromY, width, height), x + toX, y + toY);
        }
        return page;
    }
}
