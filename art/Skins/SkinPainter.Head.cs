/*
 * Paints the head: skin first, then a face of flesh or of metal, then hair, beard and headgear,
 * each over the ones before. PaintHead fixes that order, and the shapes depend on it, since hair
 * may cover the ears and a hat covers the hair. HairReach decides how far down each column of hair
 * goes, and Strand gives each pixel its tone. Columns and rows in the tests count from the upper
 * left corner of a side of 16 × 16 pixels.
 */
using Art.Drawing;

namespace Art.Skins;

public sealed partial class SkinPainter
{
    /// <summary>
    /// The rows above hold the top of the head, at column 16, and its underside, at column 32.
    /// </summary>
    private const int HeadTop = 16;

    private void PaintHead()
    {
        Ramp skin = figure.Ramp("skin");
        Box(16, 0, 16, 16, skin, 0.1f);
        Box(32, 0, 16, 16, skin, -0.35f);
        // The side's number picks its strip of 16 columns.
        foreach (Side side in Sides)
            Box((int)side * 16, HeadTop, 16, 16, skin);
        if (figure.Has("metal"))
            PaintMetalFace();
        else
            PaintFace();
        PaintHair();
        PaintBeard();
        PaintHeadgear();
    }

    private void PaintFace()
    {
        const int left = 16;
        Ramp skin = figure.Ramp("skin"), eyes = figure.Ramp("eyes"), white = new("f8f6f2", 0.1f);
        // Each eye is three pixels square, in rows 7 to 9. The outer column, 3 or 12, is white,
        // and the two inner ones are coloured, dark above and lighter below.
        foreach (int x in new[] { 3, 10 })
        {
            bool outerLeft = x == 3;
            for (int y = 7; y < 10; y++)
                for (int i = 0; i < 3; i++)
                {
                    bool isWhite = i == (outerLeft ? 0 : 2);
                    Put(left + x + i, HeadTop + y, isWhite ? white : eyes, isWhite ? 0 : y == 7 ? -0.5f : y == 9 ? 0.25f : -0.1f);
                }
            // The glint goes to the left coloured column of both eyes, 4 and 10, so they seem lit
            // from one direction. It has to follow the loop, which would paint over it.
            Put(left + x + (outerLeft ? 1 : 0), HeadTop + 7, white, 0.4f);
            // Eyebrows take the hair's colour, or darkened skin on a bald head.
            for (int i = 0; i < 3; i++)
                Put(left + x + i, HeadTop + 5, figure.Style("hair") == "none" ? skin : figure.Ramp("hair"), -0.45f);
        }
        Put(left + 7, HeadTop + 10, skin, -0.35f);
        Put(left + 8, HeadTop + 10, skin, -0.5f);
        Ramp lips = figure.Has("lips") ? figure.Ramp("lips") : skin;
        for (int x = 6; x < 10; x++)
            Put(left + x, HeadTop + 13, lips, figure.Has("lips") ? 0 : -0.8f);
        Put(left + 5, HeadTop + 12, skin, -0.6f);
        Put(left + 10, HeadTop + 12, skin, -0.6f);
        // Cheeks are the skin's own base colour with some red mixed in, so they suit any skin.
        foreach (int x in new[] { 2, 3, 12, 13 })
            Put(left + x, HeadTop + 11, new Ramp(skin.Base.Mix(Colour.Hex("e8606a"), 0.22f)), 0);
        if (figure.Has("fangs"))
        {
            Put(left + 6, HeadTop + 14, white);
            Put(left + 9, HeadTop + 14, white);
        }
        if (figure.Has("scars"))
            for (int i = 0; i < 5; i++)
                Put(left + 11 + i % 2, HeadTop + 10 + i, skin, -0.9f);
        if (figure.Has("paint"))
            Each(left, HeadTop, 16, 16, (x, y) => y is 11 or 13 && x is > 10 and < 15, figure.Ramp("paint"));
        // Ears.
        foreach (int ear in new[] { 7, 39 })
        {
            Put(ear, HeadTop + 8, skin, -0.5f);
            Put(ear, HeadTop + 9, skin, -0.3f);
            Put(ear + 1, HeadTop + 8, skin, 0.25f);
            Put(ear + 1, HeadTop + 9, skin, 0.1f);
            if (figure.Has("earrings"))
                Put(ear, HeadTop + 11, figure.Ramp("earrings"), 0.3f);
        }
    }

    private void PaintMetalFace()
    {
        Ramp skin = figure.Ramp("skin"), dark = new("26323c", 0.12f);
        // A dark plate over columns 2 to 13 and rows 6 to 10, on which the eyes are then set.
        Each(16, HeadTop, 16, 16, (x, y) => y is > 5 and < 11 && x is > 1 and < 14, dark);
        foreach (int x in new[] { 4, 10 })
            Each(16 + x, HeadTop + 7, 2, 2, (_, _) => true, figure.Ramp("eyes"), 0.3f);
        // Leaves gaps between columns 4, 6, 8 and 10, which makes a grille for a mouth.
        Each(16, HeadTop, 16, 16, (x, y) => y == 13 && x is > 3 and < 12 && x % 2 == 0, dark);
        // A light top row and a dark bottom row give each side a bevelled edge.
        foreach (Side side in Sides)
            for (int i = 0; i < 16; i++)
            {
                Put((int)side * 16 + i, HeadTop, skin, 0.6f);
                Put((int)side * 16 + i, HeadTop + 15, skin, -0.6f);
            }
        foreach (int x in new[] { 6, 38 })
            Each(x, HeadTop + 6, 4, 4, (_, _) => true, figure.Ramp("antenna"));
        Each(22, 6, 4, 4, (_, _) => true, figure.Ramp("antenna"), 0.3f);
    }

    private void PaintHair()
    {
        string style = figure.Style("hair");
        if (style is "" or "none")
            return;
        Ramp hair = figure.Ramp("hair");
        for (int y = 0; y < 16; y++)
            for (int x = 0; x < 16; x++)
                Strand(16 + x, y, hair, style, 0.18f);
        foreach (Side side in Sides)
            for (int x = 0; x < 16; x++)
            {
                int reach = HairReach(side, x, style);
                // Tone falls by 0.02 a row, and the last row is much darker, which sets the hair
                // off from the skin.
                for (int y = 0; y < reach; y++)
                    Strand((int)side * 16 + x, HeadTop + y, hair, style, y == reach - 1 ? -0.35f : 0.05f - y * 0.02f);
            }
        if (style == "bun")
        {
            // The disc takes squared distances below 20 and the ring those between 20 and 28, so
            // they meet without overlapping.
            Each(16, 0, 16, 16, (x, y) => (x - 7.5f) * (x - 7.5f) + (y - 9) * (y - 9) < 20, hair, 0.35f);
            Each(16, 0, 16, 16, (x, y) => MathF.Abs((x - 7.5f) * (x - 7.5f) + (y - 9) * (y - 9) - 24) < 4, hair, -0.6f);
        }
    }

    private void Strand(int x, int y, Ramp hair, string style, float tone)
    {
        // Curls share a hash in blocks of 2 × 2 pixels and differ strongly; other hair shares it
        // five rows deep in a single column, which gives fine vertical streaks.
        float strand = style == "curly"
            ? (Noise.Hash(x / 2, y / 2, 21) - 0.5f) * 0.9f
            : (Noise.Hash(x, y / 5, 23) - 0.5f) * 0.5f;
        Put(x, y, hair, tone + strand);
    }

    // How many rows of a side the hair covers, counted from the top.
    private static int HairReach(Side side, int x, string style)
    {
        // Pairs of columns share a value, so the edge is ragged in steps two wide.
        int jag = (int)(Noise.Hash(x / 2, (int)side, 25) * 2.4f);
        // Distance from the face: column 13 on the right side and column 2 on the left both give
        // 2. Front and back get 99, which fails every test for nearness.
        int inFront = side switch { Side.Right => 15 - x, Side.Left => x, _ => 99 };
        if (side == Side.Front)
        {
            // Distance from the nearer edge of the face, 0 in the outermost columns.
            int temple = Math.Min(x, 15 - x);
            int fringe = style switch
            {
                "slick" => temple < 2 ? 5 : x is 7 or 8 ? 4 : 2,
                "spiky" => 2 + x % 3 + jag / 2,
                "short" => 3 + jag / 2,
                _ => 3 + (x < 6 ? 1 : 0) + jag / 2,
            };
            // Only the outermost column on each edge may hang lower than the fringe, so long hair
            // frames the face without covering the eyes.
            if (temple > 0)
                return fringe;
            return style switch { "long" or "curly" => 14, "bob" => 12, _ => fringe };
        }
        int length = style switch
        {
            "long" => 16,
            "curly" => 14,
            "bob" => 13,
            "short" or "slick" or "spiky" => side == Side.Back ? 11 : 6,
            _ => side == Side.Back ? 12 : 6,
        };
        // Long styles step back beside the face: 5 rows in the two nearest columns, 7 in the next
        // two, then the full length.
        if (side != Side.Back && style is "long" or "curly" or "bob" && inFront < 4)
            return inFront < 2 ? 5 : 7;
        // Short sides get two more rows at distances 5 and 6 as sideburns. The limit of 16 keeps
        // the hair within its side.
        return Math.Min(16, length + (length < 16 ? jag / 2 : 0) + (side != Side.Back && inFront is > 4 and < 7 && length < 9 ? 2 : 0));
    }

    private void PaintBeard()
    {
        if (figure.Has("moustache"))
            Each(16, HeadTop, 16, 16, (x, y) => y == 11 && x is > 4 and < 11 || y == 12 && x is 4 or 5 or 10 or 11, figure.Ramp("moustache"), -0.1f);
        if (!figure.Has("beard"))
            return;
        Ramp beard = figure.Ramp("beard");
        // Row 13 stays open in columns 6 to 9, where the mouth is, and row 11 in columns 3, 4, 11
        // and 12. The beard covers all pixels of a moustache.
        Each(16, HeadTop, 16, 16, (x, y) => y > 10 && !(y == 13 && x is > 5 and < 10) && (y > 11 || x is < 3 or > 12 or > 4 and < 11), beard);
        // Five columns on each side continue the beard from the face, and the first six rows of
        // the underside carry it under the chin.
        Each(0, HeadTop, 16, 16, (x, y) => y > 9 && x > 10, beard);
        Each(32, HeadTop, 16, 16, (x, y) => y > 9 && x < 5, beard);
        Each(32, 0, 16, 16, (_, y) => y < 6, beard, -0.4f);
    }

    /// <summary>
    /// Several things can be worn at once; the later ones lie on top.
    /// </summary>
    private void PaintHeadgear()
    {
        if (figure.Has("cap"))
            Cover("cap", 5, 5, 0.1f);
        if (figure.Has("helmet"))
        {
            Cover("helmet", 5, 8, 0.1f);
            // The rim is the last row that Cover painted, row 4 in front and row 7 elsewhere.
            // Change these numbers together with the 5 and 8 above.
            foreach (Side side in Sides)
                Each((int)side * 16, HeadTop + (side == Side.Front ? 4 : 7), 16, 1, (_, _) => true, figure.Ramp("helmet"), -0.5f);
        }
        if (figure.Has("hood"))
            Cover("hood", 4, 16, 0);
        if (figure.Has("scarf"))
            Cover("scarf", 4, 6, 0);
        if (figure.Has("crown"))
            foreach (Side side in Sides)
                Each((int)side * 16, HeadTop, 16, 5, (x, y) => y > 1 || x % 4 is 1 or 2, figure.Ramp("crown"), 0.1f);
        if (figure.Has("band"))
            foreach (Side side in Sides)
                Each((int)side * 16, HeadTop + 3, 16, 2, (_, _) => true, figure.Ramp("band"));
        if (figure.Has("visor"))
            foreach (Side side in Sides.Where(side => side != Side.Back))
                Each((int)side * 16, HeadTop + 5, 16, 1, (_, _) => true, figure.Ramp("visor"));
        if (figure.Has("visor"))
            Each(16, HeadTop, 16, 16, (x, y) => y is 6 or 10 && x is > 1 and < 14 || y is > 5 and < 11 && x is 2 or 7 or 8 or 13, figure.Ramp("visor"));
        // Two frames, in columns 2 to 6 and 9 to 13, joined by a bridge in row 7.
        if (figure.Has("glasses"))
            Each(16, HeadTop, 16, 16, (x, y) => y is 6 or 10 && x is > 1 and < 7 or > 8 and < 14 || y is > 5 and < 11 && x is 2 or 6 or 9 or 13 || y == 7 && x is 7 or 8, figure.Ramp("glasses"));
        if (figure.Has("patch"))
        {
            Each(16, HeadTop, 16, 16, (x, y) => y is > 5 and < 11 && x is > 8 and < 14, figure.Ramp("patch"));
            // Whole-number division rounds towards zero, so the strap runs in row 5 from column 9
            // to 5 and drops to row 6 for columns 4 to 2.
            Each(16, HeadTop, 16, 16, (x, y) => y == 5 - (x - 9) / 5 && x < 10 && x > 1, figure.Ramp("patch"));
        }
        if (figure.Has("flower"))
        {
            Each(32, HeadTop, 16, 16, (x, y) => Math.Abs(x - 5) + Math.Abs(y - 4) < 3, figure.Ramp("flower"), 0.1f);
            // Column 37 is 32 + 5, the middle of the flower.
            Put(37, HeadTop + 4, new Ramp("ffd84a"), 0.3f);
        }
    }

    /// <summary>
    /// Covers the whole top and the upper rows of the sides, with its own depth in front so that
    /// the face stays free.
    /// </summary>
    private void Cover(string feature, int front, int round, float tone)
    {
        Ramp ramp = figure.Ramp(feature);
        Box(16, 0, 16, 16, ramp, tone + 0.15f);
        foreach (Side side in Sides)
            Box((int)side * 16, HeadTop, 16, side == Side.Front ? front : round, ramp, tone);
    }
}
