/*
 * Paints profile pictures of 144 by 144 pixels, one for each entry of a table of background
 * colours and drawing methods. All lays down a rounded plate, lets the entry's method draw on it
 * and then goes over the rim again. The drawing methods build a face from shared helpers: Part and
 * Pair give outlined, shaded shapes, PairFlat gives plain ones. Later fills cover earlier ones, so
 * the order of calls within a face is its stacking from back to front. A Field yields a signed
 * distance that is negative inside the shape.
 */
using Art.Drawing;
using static Art.Drawing.Fields;
using static Art.Interface.Skin;

namespace Art.Interface;

/// <summary>Twelve faces that players choose from for their profile.</summary>
public static class Avatars
{
    private const int Size = 144;
    private const float Middle = Size / 2f;

    /// <summary>
    /// The position in this table becomes the number in the sprite's name, and Islands picks
    /// entries 0 and 8, here Fox and Penguin, by number. Inserting or reordering entries therefore
    /// changes what those names and that picture show.
    /// </summary>
    private static readonly (string Back, Action<Canvas> Draw)[] Faces =
    [
        ("7fc4dd", Fox), ("f0b65c", Bear), ("a7cf78", Rabbit), ("c99ae0", Owl), ("f7d774", Frog), ("f29a8a", Cat),
        ("8fd3b4", Panda), ("f2c7d6", Pig), ("9db8e8", Penguin), ("f6c98f", Robot), ("b6dd8c", Dragon), ("e8a0b8", Bee),
    ];

    public static IEnumerable<Sprite> All()
    {
        for (int i = 0; i < Faces.Length; i++)
        {
            var canvas = new Canvas(Size, Size);
            Field plate = Box(2, 2, Size - 4, Size - 4, 34);
            canvas.Fill(plate, Ink);
            Colour back = Colour.Hex(Faces[i].Back);
            // Shrinking the plate by 4 leaves the ink beneath visible as a rim of 4 pixels, the
            // same width that Clip restores.
            canvas.Fill(plate.Grow(-4), back.Shade(0.06f), back.Shade(-0.07f), 0, Size);
            Faces[i].Draw(canvas);
            // Has to follow the drawing of the face, because ears and cheeks may have covered the
            // rim.
            Clip(canvas.Picture, plate);
            yield return new($"avatar-{i}", canvas.Picture);
        }
    }

    /// <summary>
    /// Blends ink over the band where the plate's distance runs from about -4 to 0. Both factors
    /// soften an edge: at -4 they give 0.5 times 1, at -2 full ink, at 0 again a half and from 0.5
    /// outwards nothing. Pixels beyond the plate are thus left as they were, not erased.
    /// </summary>
    private static void Clip(Picture picture, Field plate)
    {
        for (int y = 0; y < picture.Height; y++)
            for (int x = 0; x < picture.Width; x++)
                if (plate(x + 0.5f, y + 0.5f) > -4)
                    picture.Blend(x, y, Ink.Fade(
                        Math.Clamp(plate(x + 0.5f, y + 0.5f) + 4.5f, 0, 1) * Math.Clamp(0.5f - plate(x + 0.5f, y + 0.5f), 0, 1)));
    }

    /// <summary>
    /// The ink goes first, so that 3.5 pixels of it stay visible round the base colour. Taking away
    /// a copy moved up and left leaves a crescent at the lower right, which is darkened; the copy
    /// moved down and right leaves one at the upper left, which is lightened.
    /// </summary>
    private static void Part(Canvas canvas, Field shape, string colour)
    {
        Colour base_ = Colour.Hex(colour);
        canvas.Fill(shape.Grow(3.5f), Ink);
        canvas.Fill(shape, base_);
        canvas.Fill(shape.Without(shape.Move(-2, -5)), base_.Shade(-0.09f));
        canvas.Fill(shape.Without(shape.Move(2, 4)), base_.Shade(0.08f));
    }

    /// <summary>
    /// The shape is mirrored before Part shades it, so both halves are lit from the upper left
    /// instead of having mirrored light.
    /// </summary>
    private static void Pair(Canvas canvas, Field left, string colour)
    {
        Part(canvas, left, colour);
        Part(canvas, Mirror(left), colour);
    }

    private static void PairFlat(Canvas canvas, Field left, string colour)
    {
        canvas.Fill(left, Colour.Hex(colour));
        canvas.Fill(Mirror(left), Colour.Hex(colour));
    }

    /// <summary>
    /// Reflects by asking the shape about the opposite column: a disc centred at x 38 appears at
    /// 144 - 38 = 106. Distances stay the same, so the result can be grown or combined like any
    /// other field.
    /// </summary>
    private static Field Mirror(Field shape) => (x, y) => shape(Size - x, y);

    /// <summary>
    /// The pupils are mirrored but the glints are placed one by one, since both must sit left of
    /// their pupil's centre. For size 7 a glint lies 1.75 to the left and 2.8 up.
    /// </summary>
    private static void Eyes(Canvas canvas, float apart, float y, float size = 7)
    {
        Field eye = Oval(Middle - apart, y, size, size * 1.2f);
        PairFlat(canvas, eye, "2b2129");
        canvas.Fill(Disc(Middle - apart - size * 0.25f, y - size * 0.4f, size * 0.36f), White);
        canvas.Fill(Disc(Middle + apart - size * 0.25f, y - size * 0.4f, size * 0.36f), White);
    }

    /// <summary>
    /// Keeps the part of a ring that lies below y. The ring's centre is 0.55 widths above y, so
    /// with the default width of 9 the disc ends 4.05 below y; a larger width makes the mouth both
    /// wider and deeper.
    /// </summary>
    private static void Smile(Canvas canvas, float y, float width = 9)
    {
        Field curve = Disc(Middle, y - width * 0.55f, width).Rim(3.4f).And(Box(0, y, Size, Size));
        canvas.Fill(curve, Ink);
    }

    private static void Cheeks(Canvas canvas, float apart, float y) => PairFlat(canvas, Oval(Middle - apart, y, 7, 4.5f), "f2897a90");

    private static void Fox(Canvas c)
    {
        Pair(c, Polygon(30, 66, 34, 26, 64, 46), "e9813a");
        PairFlat(c, Polygon(38, 56, 40, 38, 53, 47), "3a2a2e");
        Part(c, Polygon(24, 76, 44, 48, 100, 48, 120, 76, 72, 124).Grow(4), "ef8a3f");
        PairFlat(c, Polygon(26, 78, 54, 80, 70, 122).Grow(2), "fff1de");
        Eyes(c, 22, 76);
        Part(c, Oval(72, 116, 7, 5), "3a2a2e");
    }

    private static void Bear(Canvas c)
    {
        Pair(c, Disc(38, 46, 15), "9a6440");
        PairFlat(c, Disc(38, 46, 8), "d9a878");
        Part(c, Oval(72, 82, 46, 42), "a86f47");
        c.Fill(Oval(72, 98, 22, 17), Colour.Hex("e8c49a"));
        Eyes(c, 22, 76);
        c.Fill(Oval(72, 91, 8, 5.5f), Ink);
        Smile(c, 101);
        Cheeks(c, 34, 92);
    }

    private static void Rabbit(Canvas c)
    {
        Pair(c, Oval(50, 36, 11, 30).Turn(-8, 50, 36), "f4ece4");
        PairFlat(c, Oval(50, 38, 5, 21).Turn(-8, 50, 38), "f3b0ac");
        Part(c, Oval(72, 88, 42, 36), "fbf4ec");
        Eyes(c, 20, 84);
        c.Fill(Oval(72, 96, 5.5f, 4), Colour.Hex("e87f80"));
        Smile(c, 104, 7);
        // The tooth starts at 107, where the smile above it reaches its lowest point, and is
        // painted later so that it hangs from the mouth.
        c.Fill(Box(68, 107, 8, 8, 2), White);
        Cheeks(c, 31, 98);
    }

    private static void Owl(Canvas c)
    {
        Pair(c, Polygon(30, 60, 30, 30, 58, 44), "7a5a8a");
        Part(c, Oval(72, 82, 46, 44), "8b6a9c");
        PairFlat(c, Disc(52, 74, 20), "f5e6cf");
        Eyes(c, 18, 74, 10);
        Part(c, Polygon(64, 86, 80, 86, 72, 102), "f2a93c");
        for (int i = 0; i < 3; i++)
            c.Fill(Oval(54 + i * 18, 114, 6, 4), Colour.Hex("6a4d7a"));
    }

    private static void Frog(Canvas c)
    {
        Pair(c, Disc(44, 48, 18), "6fb04a");
        Part(c, Oval(72, 86, 50, 36), "7cbf53");
        PairFlat(c, Disc(44, 47, 13), "fffbe8");
        Eyes(c, 28, 48, 7);
        // A smile too wide for the helper: the box cuts the ring at y 92 and leaves the arc down
        // to 110.
        c.Fill(Disc(72, 70, 40).Rim(4).And(Box(0, 92, Size, 60)), Ink);
        Cheeks(c, 40, 88);
    }

    private static void Cat(Canvas c)
    {
        Pair(c, Polygon(28, 68, 32, 28, 62, 48), "6f7280");
        PairFlat(c, Polygon(37, 57, 39, 42, 51, 50), "f0a9a2");
        Part(c, Oval(72, 82, 46, 38), "7d8190");
        foreach (float x in new[] { 60f, 72f, 84f })
            c.Fill(Line(x, 50, x, 60, 5), Colour.Hex("585b68"));
        Eyes(c, 22, 80);
        c.Fill(Polygon(67, 92, 77, 92, 72, 98).Grow(1.5f), Colour.Hex("f08a86"));
        Smile(c, 102, 8);
        // Two whiskers a side start 8 pixels apart and meet at y 96. The right ends are mirrored
        // by hand: 144 - 30 = 114 and 144 - 48 = 96.
        foreach (float y in new[] { 92f, 100f })
        {
            c.Fill(Line(30, y, 48, 96, 2.2f), Cream);
            c.Fill(Line(114, y, 96, 96, 2.2f), Cream);
        }
    }

    private static void Panda(Canvas c)
    {
        Pair(c, Disc(36, 46, 16), "33303a");
        Part(c, Oval(72, 84, 47, 41), "fbf8f2");
        PairFlat(c, Oval(51, 78, 13, 16).Turn(25, 51, 78), "33303a");
        // The centres 53 and 91 are those that Eyes reaches with 19 on either side of 72, so
        // change them together.
        c.Fill(Disc(53, 77, 6).Or(Disc(91, 77, 6)), White);
        Eyes(c, 19, 78, 4);
        c.Fill(Oval(72, 96, 7, 5), Ink);
        Smile(c, 105, 8);
    }

    private static void Pig(Canvas c)
    {
        Pair(c, Polygon(30, 62, 34, 34, 60, 46), "e88a94");
        Part(c, Oval(72, 84, 47, 40), "f4a6ac");
        Eyes(c, 25, 76);
        Part(c, Oval(72, 96, 18, 13), "ee8f98");
        PairFlat(c, Oval(66, 96, 3, 5), "8c3f4e");
        Cheeks(c, 37, 94);
    }

    private static void Penguin(Canvas c)
    {
        Part(c, Oval(72, 86, 46, 50), "3f4a66");
        c.Fill(Oval(56, 88, 22, 28).Or(Oval(88, 88, 22, 28)).Or(Oval(72, 104, 32, 28)), Colour.Hex("fbf8f2"));
        Eyes(c, 17, 80);
        Part(c, Polygon(61, 90, 83, 90, 72, 103).Grow(2), "f2a93c");
        Cheeks(c, 31, 98);
    }

    private static void Robot(Canvas c)
    {
        c.Fill(Line(72, 40, 72, 20, 7), Ink);
        Part(c, Disc(72, 20, 7), "e8604c");
        Pair(c, Box(18, 72, 14, 26, 5), "7f93a3");
        Part(c, Box(30, 40, 84, 80, 20), "a3b7c6");
        c.Fill(Box(39, 56, 66, 34, 14), Ink);
        c.Fill(Disc(56, 73, 8).Or(Disc(88, 73, 8)), Colour.Hex("6ff0f0"));
        // Four bars of 7 pixels with gaps of 4 run from 52 to 92, which centres them on 72.
        for (int i = 0; i < 4; i++)
            c.Fill(Box(52 + i * 11, 99, 7, 9, 2), Colour.Hex("5f7383"));
    }

    private static void Dragon(Canvas c)
    {
        Pair(c, Polygon(44, 52, 30, 20, 60, 42).Grow(2), "f5e2b8");
        Part(c, Oval(72, 84, 46, 42), "4fa87c");
        // The upper spike comes first, so the outline of the lower one overlaps its foot.
        foreach ((float x, float y) in new[] { (72f, 42f), (72f, 56f) })
            Part(c, Polygon(x - 7, y + 7, x, y - 8, x + 7, y + 7), "f2b33c");
        c.Fill(Oval(72, 104, 32, 18), Colour.Hex("7fcb9e"));
        Eyes(c, 23, 78);
        PairFlat(c, Oval(61, 98, 3, 4), "2b5f48");
        Smile(c, 108, 11);
    }

    private static void Bee(Canvas c)
    {
        c.Fill(Line(60, 46, 48, 24, 5).Or(Line(84, 46, 96, 24, 5)), Ink);
        Pair(c, Disc(47, 22, 6), "3a2f36");
        Part(c, Oval(72, 84, 45, 42), "f7c53f");
        // Must repeat the oval of the body above, because it cuts the stripes off at the body's
        // edge.
        Field body = Oval(72, 84, 45, 42);
        c.Fill(body.And(Box(0, 48, Size, 10)), Colour.Hex("3a2f36"));
        c.Fill(body.And(Box(0, 110, Size, 9)), Colour.Hex("3a2f36"));
        Eyes(c, 20, 80);
        Smile(c, 98);
        Cheeks(c, 33, 94);
    }
}
