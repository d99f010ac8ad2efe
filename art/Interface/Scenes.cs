/*
 * Paints the pictures for choosing a mode or a texture pack and yields them one by one as sprites.
 * Build turns rows of letters into a landscape of block tiles, Big cuts out and enlarges an item
 * as a badge, and Framed adds badge and border and rounds the corners. Framed draws into the
 * picture it is given, so each sprite needs a freshly built view.
 */
using Art.Blocks;
using Art.Drawing;
using Art.Items;
using static Art.Drawing.Fields;
using static Art.Interface.Skin;

namespace Art.Interface;

/// <summary>Small views built from the game's own blocks: the two ways to play and the texture packs.</summary>
public static class Scenes
{
    private const int Cell = Tile.Size;

    // Letters stand for tiles of the block sheet (column, row).
    private static readonly Dictionary<char, (int Column, int Row)> _blocks = new()
    {
        ['g'] = (3, 0), ['d'] = (2, 0), ['s'] = (1, 0), ['c'] = (0, 1), ['p'] = (4, 0), ['l'] = (4, 1), ['L'] = (5, 3), ['b'] = (7, 0),
        ['G'] = (1, 3), ['D'] = (1, 5), ['E'] = (1, 6), ['t'] = (8, 11), ['i'] = (1, 2), ['x'] = (2, 3), ['f'] = (13, 3), ['C'] = (11, 1),
        ['r'] = (1, 8), ['y'] = (2, 10), ['w'] = (0, 4), ['u'] = (0, 9), ['m'] = (9, 1), ['o'] = (7, 1), ['F'] = (13, 0), ['h'] = (10, 11),
        ['k'] = (6, 3), ['B'] = (3, 2), ['P'] = (8, 7), ['S'] = (2, 1), ['W'] = (15, 12), ['q'] = (0, 12),
    };

    /// <summary>
    /// One letter is one cell, top row first; a letter without an entry in _blocks, such as the
    /// space, leaves the backdrop. D and E are the halves of the door, so E must stand right below
    /// D. No row may be longer than the first, which sets the picture's width.
    /// </summary>
    private static readonly string[] _survival =
    [
        "          ",
        " LLL      ",
        "LLLLL     ",
        "  l    bb ",
        "  l t  ppb",
        "gggggg DpG",
        "dddsscfEpC",
    ];

    private static readonly string[] _creative =
    [
        "      yy  ",
        "     ryyr ",
        "  uu roor ",
        "  wG rGGr ",
        " Fuw rppr ",
        "hgggggDggg",
        "ggddddEddd",
    ];

    private static readonly string[] _sample =
    [
        "LLkbG",
        "lgpbG",
        "dscqB",
    ];

    public static IEnumerable<Sprite> All()
    {
        Picture tiles = Packs.All["medieval"].Paint(), items = new ItemSheet(Packs.All["medieval"].Palette).Paint();
        foreach (bool selected in new[] { false, true })
        {
            string ending = selected ? "-selected" : "";
            yield return new("mode-survival" + ending, Framed(Build(_survival, tiles, "1d2a52", "d97a58"), Big(items, 2, 4), selected));
            yield return new("mode-creative" + ending, Framed(Build(_creative, tiles, "5ab4ea", "e9f6ff"), Big(items, 7, 3), selected));
        }
        foreach ((string name, BlockSheet blocks) in Packs.All)
            yield return new("pack-" + name, Framed(Build(_sample, blocks.Paint(), "6fbce8", "d9f0fb"), null, false));
    }

    private static Picture Build(string[] rows, Picture tiles, string top, string bottom)
    {
        var picture = new Picture(rows[0].Length * Cell, rows.Length * Cell);
        // The backdrop changes in bands of 12 pixels: rows 0 to 11 mix with a share of 0, rows 12
        // to 23 with 12 / Height. The share stays below 1, so the bottom colour is approached but
        // not reached.
        for (int y = 0; y < picture.Height; y++)
            for (int x = 0; x < picture.Width; x++)
                picture[x, y] = Colour.Hex(top).Mix(Colour.Hex(bottom), MathF.Floor(y / 12f) * 12 / picture.Height);
        for (int row = 0; row < rows.Length; row++)
            for (int column = 0; column < rows[row].Length; column++)
                if (_blocks.TryGetValue(rows[row][column], out (int Column, int Row) tile))
                    Lay(picture, tiles.Cut(tile.Column * Cell, tile.Row * Cell, Cell, Cell), column * Cell, row * Cell);
        return picture;
    }

    private static Picture Big(Picture items, int column, int row) => items.Cut(column * Icon.Size, row * Icon.Size, Icon.Size, Icon.Size).Enlarge(3);

    private static void Lay(Picture picture, Picture tile, int left, int top)
    {
        // Blending lets the backdrop show through the clear texels of a tile or badge.
        for (int y = 0; y < tile.Height; y++)
            for (int x = 0; x < tile.Width; x++)
                picture.Blend(left + x, top + y, tile[x, y]);
    }

    private static Picture Framed(Picture view, Picture? badge, bool selected)
    {
        var canvas = new Canvas(view);
        if (badge != null)
            Lay(view, badge, 8, view.Height - badge.Height - 6);
        Field frame = Box(0, 0, view.Width, view.Height, 18);
        // A mode that is not selected is dimmed, badge included; pack pictures have no badge and
        // stay bright.
        if (!selected && badge != null)
            canvas.Fill(frame, Ink.Fade(0.22f));
        canvas.Fill(frame.Rim(selected ? 12 : 8), Ink);
        // This rim starts 2.5 further in and is 5 thinner, so ink shows on both sides of it: 12 -
        // 2.5 - 7 = 2.5, and likewise 8 - 2.5 - 3.
        canvas.Fill(frame.Grow(-2.5f).Rim(selected ? 7 : 3), selected ? Amber.Shade(0.06f) : Clay);
        // The field is negative inside: half a pixel within the edge gives 1, the edge itself 0.5,
        // half a pixel outside 0. This comes last, because the tiles fill the square corners.
        for (int y = 0; y < view.Height; y++)
            for (int x = 0; x < view.Width; x++)
                view[x, y] = view[x, y].Fade(Math.Clamp(0.5f - frame(x + 0.5f, y + 0.5f), 0, 1));
        return view;
    }
}
