/*
 * Paints the chest, one arm and one leg into the cell, as far as the figure's features, styles and
 * ramps ask for them. Each method lays down plain boxes first and then details over them, so the
 * order of the calls is the order of the layers. Patterns are tests on x and y counted from the
 * upper left corner of the rectangle being painted. Rows 0 to 23 run from the top of a part to its
 * bottom.
 */
using Art.Drawing;

namespace Art.Skins;

public sealed partial class SkinPainter
{
    /// <summary>
    /// Each part has its top and underside in the eight rows above this one.
    /// </summary>
    private const int BodyTop = 40;
    private const int ChestLeft = 32, ArmLeft = 80;

    /// <summary>
    /// The chest's sides are 8, 16, 8 and 16 wide, so they need a table. Arms and legs have equal
    /// sides and multiply the side's number by 8 instead.
    /// </summary>
    private static (int Left, int Width) Chest(Side side) => side switch
    {
        Side.Right => (ChestLeft, 8),
        Side.Front => (ChestLeft + 8, 16),
        Side.Left => (ChestLeft + 24, 8),
        _ => (ChestLeft + 32, 16),
    };

    private void PaintChest()
    {
        Ramp shirt = figure.Ramp("shirt"), pants = figure.Ramp(figure.Has("dress") ? "dress" : "pants");
        Box(ChestLeft + 8, 32, 16, 8, shirt, 0.1f);
        Box(ChestLeft + 24, 32, 16, 8, pants, -0.3f);
        foreach (Side side in Sides)
        {
            (int left, int width) = Chest(side);
            Box(left, BodyTop, width, 24, shirt);
            // The last three rows belong to the trousers or the dress. Round stops at row 21 to
            // leave them free.
            Each(left, BodyTop + 21, width, 3, (_, _) => true, pants);
        }
        PaintClothes();
        // The neck shows over the shirt.
        Each(ChestLeft + 8, BodyTop, 16, 2, (x, y) => x > 5 + y && x < 10 - y, figure.Ramp("skin"), -0.2f);
        // Long hair falls 7, 8 or 9 rows depending on the column, and a ponytail is a strip four
        // wide. Both are painted after the clothes, so a cape has to rule them out or they would
        // cover it.
        if (figure.Style("hair") is "long" or "ponytail" && !figure.Has("cape"))
            Each(ChestLeft + 32, BodyTop, 16, 10, (x, y) => figure.Style("hair") == "long" ? y < 7 + x % 3 && x is > 0 and < 15 : x is > 5 and < 10, figure.Ramp("hair"));
    }

    /// <summary>
    /// Later calls cover earlier ones: a tie lies over a vest, and an emblem over a tie.
    /// </summary>
    private void PaintClothes()
    {
        const int front = ChestLeft + 8, back = ChestLeft + 32;
        Round("stripes", (_, y) => y % 6 is 2 or 3);
        Round("bands", (_, y) => y is 9 or 10 or 17 or 18);
        // Dividing by 3 gives a block of 3 × 3 pixels one hash, so whole squares turn on or off.
        Round("patches", (x, y) => y < 21 && Noise.Hash(x / 3, y / 3, 31) < 0.4f);
        Front("vest", (x, _) => x is < 5 or > 10);
        Round("vest", (_, _) => true, front: false);
        // The opening narrows downward: columns 4 to 11 in row 0, 5 to 10 in rows 1 and 2, and 6
        // to 9 from row 3 on.
        Front("jacket", (x, y) => x < 6 - Math.Max(0, 4 - y) / 2 || x > 9 + Math.Max(0, 4 - y) / 2);
        Round("jacket", (_, _) => true, front: false);
        // The cloth begins in row 5; columns 4 and 11 run the full height as straps.
        Front("apron", (x, y) => x is > 3 and < 12 && y > 4 || x is 4 or 11);
        // Makes a V: row 0 takes columns 3 to 5 and 10 to 12, row 4 only 7 and 8.
        Front("collar", (x, y) => y < 5 && Math.Abs(x - 7.5f) - 4 + y is > -2 and < 1.5f);
        Front("buttons", (x, y) => x == 8 && y % 5 == 4 && y < 20);
        Front("tie", (x, y) => x is 7 or 8 && y is > 1 and < 15);
        // Columns 7 and 8 are filled in row 3 alone, which pinches the bow into a knot.
        Front("bow", (x, y) => y is > 1 and < 5 && Math.Abs(x - 7.5f) < 4 && (Math.Abs(x - 7.5f) > 1 || y == 3));
        Front("badge", (x, y) => x is > 9 and < 13 && y is > 4 and < 8);
        Front("panel", (x, y) => x is > 3 and < 12 && y is > 5 and < 14);
        Front("emblem", (x, y) => Math.Abs(x - 7.5f) + Math.Abs(y - 9.5f) < 4.6f);
        Front("bolt", (x, y) => x - 11 + (y - 4) / 1.6f is > -1.2f and < 1.6f && y is > 3 and < 10 || y is 9 or 10 && x is > 5 and < 11 || x - 10 + (y - 10) / 1.6f is > -1.2f and < 1.6f && y is > 9 and < 17);
        Round("fringe", (x, y) => y is 16 or 17 || y == 18 && x % 2 == 0);
        Round("belt", (_, y) => y is 19 or 20);
        if (figure.Has("belt"))
            Each(front, BodyTop, 16, 24, (x, y) => x is > 5 and < 10 && y is 19 or 20, new Ramp("e9c46a"), 0.1f);
        if (figure.Has("panel"))
            Each(front, BodyTop, 16, 24, (x, y) => y is 8 or 11 && x is 6 or 9, figure.Ramp("eyes"), 0.3f);
        if (figure.Has("cape"))
            Box(back, BodyTop, 16, 24, figure.Ramp("cape"), -0.05f);
        // Comes last here, so skin shows through everything worn on the front.
        if (figure.Has("torn"))
            Each(front, BodyTop, 16, 24, (x, y) => Noise.Hash(x / 3, y / 2, 33) < 0.12f, figure.Ramp("skin"), -0.2f);

        void Front(string feature, Func<int, int, bool> where)
        {
            if (figure.Has(feature))
                Each(front, BodyTop, 16, 24, where, figure.Ramp(feature));
        }

        // Paints a feature on the sides of the chest. With front set to false it skips the front,
        // where vest and jacket have painted their own open shape.
        void Round(string feature, Func<int, int, bool> where, bool front = true)
        {
            if (!figure.Has(feature))
                return;
            foreach (Side side in Sides.Where(side => front || side != Side.Front))
                Each(Chest(side).Left, BodyTop, Chest(side).Width, 21, where, figure.Ramp(feature));
        }
    }

    private void PaintArm()
    {
        string sleeves = figure.Style("sleeves");
        Ramp skin = figure.Ramp("skin"), shirt = figure.Ramp(figure.Has("jacket") ? "jacket" : "shirt");
        // Rows that the sleeve covers, from the shoulder down. Other styles leave the arm bare.
        int covered = sleeves switch { "long" => 20, "short" => 8, _ => 0 };
        Box(ArmLeft + 8, 32, 8, 8, covered > 0 ? shirt : skin, 0.15f);
        Box(ArmLeft + 16, 32, 8, 8, figure.Has("gloves") ? figure.Ramp("gloves") : skin, -0.2f);
        foreach (Side side in Sides)
        {
            int left = ArmLeft + (int)side * 8;
            Box(left, BodyTop, 8, 24, skin);
            Box(left, BodyTop, 8, covered, shirt);
            // Darkens the last row of the sleeve as a hem. Without sleeves that row would be the
            // one above the arm.
            if (covered > 0)
                Each(left, BodyTop + covered - 1, 8, 1, (_, _) => true, shirt, -0.45f);
            // The same rows as on the chest, so the stripes line up. The height leaves out the
            // hem.
            if (figure.Has("stripes") && covered > 0)
                Each(left, BodyTop, 8, covered - 1, (_, y) => y % 6 is 2 or 3, figure.Ramp("stripes"));
            if (figure.Has("bands"))
                Each(left, BodyTop, 8, 24, (_, y) => y is 13 or 14, figure.Ramp("bands"));
            if (figure.Has("patches"))
                Each(left, BodyTop, 8, covered - 1, (x, y) => Noise.Hash(x / 3, y / 3, 35 + (int)side) < 0.4f, figure.Ramp("patches"));
            // Gloves cover rows 17 to 23, and so also the last three rows of a long sleeve with
            // its hem.
            if (figure.Has("gloves"))
                Box(left, BodyTop + 17, 8, 7, figure.Ramp("gloves"));
        }
    }

    private void PaintLeg()
    {
        Ramp pants = figure.Ramp("pants"), shoes = figure.Ramp("shoes");
        Box(8, 32, 8, 8, pants, 0.1f);
        Box(16, 32, 8, 8, shoes, -0.5f);
        foreach (Side side in Sides)
        {
            int left = (int)side * 8;
            Box(left, BodyTop, 8, 24, pants);
            // A dress reaches rows 0 to 10 of the leg, the last two darker; the trousers show
            // below it.
            if (figure.Has("dress"))
            {
                Box(left, BodyTop, 8, 10, figure.Ramp("dress"));
                Each(left, BodyTop + 9, 8, 2, (_, _) => true, figure.Ramp("dress"), -0.45f);
            }
            // Stops at row 18, where the shoes begin.
            if (figure.Has("patches"))
                Each(left, BodyTop, 8, 18, (x, y) => Noise.Hash(x / 3, y / 3, 39 + (int)side) < 0.4f, figure.Ramp("patches"));
            if (figure.Has("bands"))
                Each(left, BodyTop, 8, 24, (_, y) => y is 12 or 13, figure.Ramp("bands"));
            if (figure.Has("torn"))
                Each(left, BodyTop + 12, 8, 6, (x, y) => Noise.Hash(x / 2, y / 2, 41 + (int)side) < 0.25f, figure.Ramp("skin"), -0.2f);
            // Shoes come after all cloth, with a light first row as their upper edge.
            Box(left, BodyTop + 18, 8, 6, shoes);
            Each(left, BodyTop + 18, 8, 1, (_, _) => true, shoes, 0.4f);
        }
    }
}
