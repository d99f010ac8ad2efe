/*
 * Cuts a sheet into its 256 tiles, drops the empty ones and pastes the others nine times each on a
 * page of sixteen columns, with a gap of four pixels between groups.
 */
using Art.Drawing;

namespace Art.Blocks;

/// <summary>Lays every tile of a sheet side by side 3 × 3, which shows seams and patterns that repeat too loudly.</summary>
public static class Mosaic
{
    private const int Times = 3;

    public static Picture Paint(Picture sheet)
    {
        var tiles = new List<Picture>();
        for (int i = 0; i < 256; i++)
        {
            Picture tile = sheet.Cut(i % 16 * Tile.Size, i / 16 * Tile.Size, Tile.Size, Tile.Size);
            // Looks at alpha because unused tiles may carry colour at alpha 0.
            if (Enumerable.Range(0, Tile.Size * Tile.Size).Any(p => tile[p % Tile.Size, p / Tile.Size].A > 0))
                tiles.Add(tile);
        }

        const int columns = 16, cell = Tile.Size * Times + 4;
        // Rounds up, so 17 tiles take two rows.
        var page = new Picture(columns * cell, (tiles.Count + columns - 1) / columns * cell);
        for (int i = 0; i < tiles.Count; i++)
            for (int copy = 0; copy < Times * Times; copy++)
                page.Paste(tiles[i], i % columns * cell + copy % Times * Tile.Size, i / columns * cell + copy / Times * Tile.Size);
        return page;
    }
}
