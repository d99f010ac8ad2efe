/*
 * Renders islands of textured blocks for menu cards and for previews of the texture packs. All
 * picks an island, a set of tiles and a sky, and Paint places the blocks on a canvas of twice the
 * final size, then halves it, which smooths the edges. PaintBlock maps each pixel of a block to
 * its top or one of its two visible sides, and Sample fetches and lights the texel. Blocks simply
 * cover what was painted before them, so the order of the loops in Paint decides what is hidden.
 */
using Art.Blocks;
using Art.Drawing;
using static Art.Drawing.Fields;
using static Art.Interface.Skin;

namespace Art.Interface;

/// <summary>The pictures on the large buttons of the menus: small islands of the game's own blocks, seen from a corner.</summary>
public static class Islands
{
    private const int Width = 452, Height = 288;

    // Half the width of a block and the height of its side, in the picture of twice the size that is painted first.
    private const int Half = 40, Side = 46;

    // Letters stand for the tiles of a block's top and side, as (column, row).
    private static readonly Dictionary<char, ((int, int) Top, (int, int) Side)> Blocks = new()
    {
        ['g'] = ((0, 0), (3, 0)), ['d'] = ((2, 0), (2, 0)), ['s'] = ((1, 0), (1, 0)), ['a'] = ((2, 1), (2, 1)), ['w'] = ((15, 12), (15, 12)),
        ['l'] = ((5, 1), (4, 1)), ['L'] = ((5, 3), (5, 3)), ['p'] = ((4, 0), (4, 0)), ['b'] = ((7, 0), (7, 0)), ['k'] = ((6, 3), (6, 3)),
        ['G'] = ((1, 3), (1, 3)), ['E'] = ((4, 0), (1, 6)), ['D'] = ((4, 0), (1, 5)), ['v'] = ((3, 1), (3, 1)), ['r'] = ((1, 8), (1, 8)),
        ['y'] = ((2, 10), (2, 10)), ['u'] = ((0, 9), (0, 9)), ['W'] = ((0, 4), (0, 4)), ['o'] = ((7, 1), (7, 1)), ['c'] = ((0, 1), (0, 1)),
        ['i'] = ((1, 2), (1, 2)), ['x'] = ((2, 3), (2, 3)), ['f'] = ((14, 3), (13, 3)), ['B'] = ((4, 0), (3, 2)),
    };

    // An island is its layers side by side, the lowest at the left. In a layer x runs to the right and z down.
    private static readonly string[] Cottage =
    [
        ".ddddd.|ggggggg|.......|.......|bbbbb..|.......",
        "ddddddd|ggggggg|lppl...|lppl...|bbbbb..|bbbbb..",
        "ddddddd|ggggggg|p..p..L|p..G...|bbbbb..|bbbbb..",
        "ddddddd|ggggggg|lEpl...|lDGl...|bbbbb..|.......",
        "ddddddd|gvggggg|.......|.......|.......|.......",
        ".dddddd|gvvgggg|.......|.......|.......|.......",
        "..dddd.|.gvggg.|.......|.......|.......|.......",
    ];

    private static readonly string[] Meadow =
    [
        ".ddddd.|ggggggg|gg.....|.......|...LLL.|....L..",
        "ddddddd|ggggggg|g...l..|....l..|...LLL.|...LLL.",
        "ddddddd|ggggggg|.......|.......|...LLL.|....L..",
        "ddddddd|gggaaag|.......|.......|.......|.......",
        "ddddddd|ggawwwa|.......|.......|.......|.......",
        ".dddddd|ggawwwa|.......|.......|.......|.......",
        "..dddd.|.ggaaa.|.......|.......|.......|.......",
    ];

    private static readonly string[] Bridge =
    [
        ".....dd.|.....ggg|.......r|.......r",
        ".....ddd|....gggg|........|........",
        ".....ddd|....pggg|........|........",
        "........|...pppg.|........|........",
        "........|.gppp...|........|........",
        "ddd.....|gggp....|u.......|y.......",
        "dddd....|gggg....|u.......|........",
        ".dd.....|ggg.....|........|........",
    ];

    private static readonly string[] Castle =
    [
        "ggggggg|kkkkkk.|kkkkkk.|kk.kkk.|rr..kk.|....rr.",
        "ggggggg|kk..kk.|kk..kG.|kk..kk.|rr..kk.|....rr.",
        "ggggggg|k....k.|k....k.|.......|.......|.......",
        "ggggggg|k....k.|k....k.|k....k.|.......|.......",
        "ggggggg|kkEkkk.|kkDkkk.|.k.k...|.......|.......",
        "wwpwwww|.......|.......|.......|.......|.......",
        ".gvggg.|.......|.......|.......|.......|.......",
    ];

    private static readonly string[] Camp =
    [
        ".sssss.|ggggggg|lppl...|lppl...|pppp...|.......",
        "sssssss|ggggggg|p..p.l.|p..G.l.|ppppLLL|.....L.",
        "sssssss|ggggggg|lEpl...|lDGl...|pppp.L.|.......",
        "sssssss|gvggggg|.......|.......|.......|.......",
        "sssssss|gvggsix|.......|.......|.......|.......",
        ".ssssss|gvggi..|f......|.......|.......|.......",
        "..sixs.|.ggcs..|.......|.......|.......|.......",
    ];

    private static readonly string[] Tower =
    [
        ".ddddd.|ggggggg|.......|.......|.......|.......|.......",
        "ddddddd|ggggggg|.WWW...|.WWW...|.WWW...|.uuu..r|..o....",
        "ddddddd|ggggggg|.W.Wry.|.W.Wr..|.W.G...|.uuu...|.......",
        "ddddddd|ggggggg|.WEW...|.WDW...|.WGW...|.uuu...|.......",
        "ddddddd|ggvgggg|.......|.......|.......|.......|.......",
        ".dddddd|ggvgwwg|.......|.......|.......|.......|.......",
        "..dddd.|.gvggg.|.......|.......|y......|.......|.......",
    ];

    /// <summary>As many kinds of block as fit, to tell the texture packs apart.</summary>
    private static readonly string[] Hill =
    [
        ".sssss.|ggggggg|kkkk...|lppl.l.|bbbbLLL|.....L.",
        "sssssss|ggggggg|k..k.l.|p..G.l.|bbbbLLL|bbbbLLL",
        "sssssss|ggggggg|kEkk...|lDGl...|bbbb.L.|.......",
        "sssssss|gvggggg|.......|.......|.......|.......",
        "sssssss|gvgaaaa|.......|.......|.......|.......",
        ".sssssi|gvgawwa|B......|.......|.......|.......",
        "..sxss.|.ggaaa.|.......|.......|.......|.......",
    ];

    public static IEnumerable<Sprite> All()
    {
        // The menu cards share these tiles, while the pack pictures paint their own, so the same
        // hill can be compared from pack to pack.
        Picture tiles = Packs.All["medieval"].Paint();
        yield return new("card-worlds", Paint(Cottage, tiles, "6fb9ea", "fdeccb", 262));
        yield return new("card-new", Paint(Meadow, tiles, "58b0e8", "dff3fb", 262));
        yield return new("card-built", Paint(Castle, tiles, "7f9fe0", "fbdcd0", 232));
        yield return new("card-survival", Paint(Camp, tiles, "1d2a52", "e08a5c", 246, isNight: true));
        yield return new("card-creative", Paint(Tower, tiles, "4fb0ee", "eaf7ff", 262));
        foreach ((string name, BlockSheet blocks) in Packs.All)
            yield return new("pack-" + name, Paint(Hill, blocks.Paint(), "6fb9ea", "e6f4fb", 246));

        Picture together = Paint(Bridge, tiles, "6aa6e6", "fde0cf", 250);
        // Players are set on the finished picture, so their coordinates are in its final size, not
        // the doubled one. The faces are chosen by their place in the table of Avatars.
        Sprite[] faces = [.. Avatars.All()];
        AddPlayer(together, faces[0].Picture, 142, 172);
        AddPlayer(together, faces[8].Picture, 300, 160);
        yield return new("card-together", together);
    }

    /// <param name="back">How far down the far corner of the lowest layer lies.</param>
    private static Picture Paint(string[] island, Picture tiles, string top, string bottom, int back, bool isNight = false)
    {
        var canvas = new Canvas(2 * Width, 2 * Height);
        canvas.Fill(Box(-4, -4, 2 * Width + 8, 2 * Height + 8), Colour.Hex(top), Colour.Hex(bottom), 0, 2 * Height);
        if (isNight)
            AddStars(canvas);
        else
            AddClouds(canvas);

        // Gives rows[z][y][x]. The first row sets the number of layers, so the others need at
        // least as many, and layers should be equally wide because IsShaded looks up positions in
        // the layers above.
        string[][] rows = Array.ConvertAll(island, static row => row.Split('|'));
        // From the lowest layer up and from the far corner to the near one, so nearer and higher
        // blocks cover those behind. The block at x 6, y 2, z 2 of Cottage gets its far corner at
        // 452 + 4 * 40 = 612 and 262 + 8 * 20 - 2 * 46 = 330.
        for (int y = 0; y < rows[0].Length; y++)
            for (int z = 0; z < rows.Length; z++)
                for (int x = 0; x < rows[z][y].Length; x++)
                    if (Blocks.TryGetValue(rows[z][y][x], out var block))
                        PaintBlock(canvas.Picture, tiles, block, Width + (x - z) * Half,
                            back + (x + z) * Half / 2 - y * Side, IsShaded(rows, x, y, z));
        return canvas.Picture.Halve();
    }

    private static void AddClouds(Canvas canvas)
    {
        // The two boxes of a cloud are one field, so the translucent white does not double where
        // they overlap.
        foreach ((int x, int y, int size) in new[] { (40, 90, 36), (700, 150, 30), (90, 470, 26), (730, 440, 34) })
            canvas.Fill(Box(x, y, 4.5f * size, size, 6).Or(Box(x + size, y - 0.7f * size, 2 * size, size, 6)), White.Fade(0.8f));
    }

    private static void AddStars(Canvas canvas)
    {
        canvas.Fill(Oval(130, 120, 70, 70), Cream.Fade(0.12f));
        canvas.Fill(Oval(130, 120, 48, 48), Cream);
        (int X, int Y)[] stars = [(50, 250), (270, 60), (230, 190), (610, 50), (740, 100), (840, 50), (820, 220), (40, 40), (690, 180)];
        foreach ((int x, int y) in stars)
            canvas.Fill(Box(x, y, 9, 9, 2), Cream.Fade(0.85f));
    }

    /// <summary>The light comes from the upper left.</summary>
    private static bool IsShaded(string[][] rows, int x, int y, int z) =>
        Enumerable.Range(1, rows[z].Length - y - 1).Any(up => x >= (up + 1) / 2 && rows[z][y + up][x - (up + 1) / 2] != '.');

    /// <summary>Paints a block whose top has its far corner at a point.</summary>
    private static void PaintBlock(Picture picture, Picture tiles, ((int, int) Top, (int, int) Side) block, int left, int top, bool isShaded)
    {
        for (int y = 0; y < Half + Side; y++)
            for (int x = -Half; x < Half; x++)
            {
                // Counts from the top's far corner in units of Half, taken at the pixel's centre.
                // Across runs from -1 to 1, and down reaches 2.15 at the foot of the sides.
                float across = (x + 0.5f) / Half, down = (y + 0.5f) / Half;
                // Undoes the slant: u grows towards the lower right, as x does in the island, and
                // v towards the lower left, as z does. The right corner, across 1 and down 0.5,
                // gives u 1 and v 0.
                float u = down + across / 2, v = down - across / 2;
                // How far the pixel lies below the rhombus's lower edge, as a share of the side's
                // height. In the middle column that edge is at down 1, so depth is 0 there and 1
                // at 40 + 46 = 86 rows. Pixels that fit neither test lie outside the block and
                // keep what is behind them.
                float depth = (down - 1 + MathF.Abs(across) / 2) * Half / Side;
                if (u is >= 0 and < 1 && v is >= 0 and < 1)
                    picture.Blend(left + x, top + y, Sample(tiles, block.Top, u, v, isShaded ? 0.8f : 1.06f));
                else if (depth is >= 0 and < 1)
                    picture.Blend(left + x, top + y,
                        Sample(tiles, block.Side, across < 0 ? across + 1 : across, depth, across < 0 ? 0.96f : 0.72f));
            }
    }

    private static Colour Sample(Picture tiles, (int Column, int Row) tile, float u, float v, float light)
    {
        // Takes the nearest texel without smoothing. The callers keep u and v below 1, so the
        // lookup does not slip into the neighbouring tile.
        Colour texel = tiles[(int)((tile.Column + u) * Tile.Size), (int)((tile.Row + v) * Tile.Size)];
        // Light may be above 1, so the channels are capped. Alpha is kept, which lets blocks
        // behind show through clear texels.
        return new(MathF.Min(1, texel.R * light), MathF.Min(1, texel.G * light), MathF.Min(1, texel.B * light), texel.A);
    }

    /// <summary>A face on a pin that points at a spot of the ground.</summary>
    private static void AddPlayer(Picture picture, Picture avatar, int x, int y)
    {
        Picture face = avatar.Halve();
        // The halved avatar is 72 high, so its frame of 3 pixels ends at y - 13. The pointer
        // starts at y - 18 and overlaps it, which joins both into one outline.
        int left = x - face.Width / 2, top = y - 16 - face.Height;
        // Draws into the given picture itself; the caller goes on using its own reference and gets
        // nothing back.
        var canvas = new Canvas(picture);
        canvas.Fill(Oval(x, y + 2, 15, 7), Ink.Fade(0.3f));
        Field pin = Box(left - 3, top - 3, face.Width + 6, face.Height + 6, 20).Or(Polygon(x - 14, y - 18, x + 14, y - 18, x, y));
        canvas.Fill(pin.Grow(2), Ink);
        canvas.Fill(pin, Cream);
        for (int row = 0; row < face.Height; row++)
            for (int column = 0; column < face.Width; column++)
                picture.Blend(left + column, top + row, face[column, row]);
    }
}
