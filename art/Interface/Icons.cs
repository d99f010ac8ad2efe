/*
 * Produces the small signs of the interface as sprites. All first turns text lines into icons,
 * then passes on the status rows, the parts of the movement pad and a few single pictures. The
 * status rows run through Row, which asks Draw for one picture per colour and derives the
 * half-filled ones from them. Everything is yielded lazily, so a picture is painted when the
 * caller reaches it.
 */
using Art.Drawing;
using static Art.Drawing.Fields;
using static Art.Interface.Skin;

namespace Art.Interface;

/// <summary>Signs on buttons, the status rows of the overlay and the movement pad.</summary>
public static class Icons
{
    public const string Heart =
        "12,3.6 4,11.4 ~1.4,14.8,3.4,19.6,7.6,19.6 ~10,19.6,11.4,18,12,16.2 ~12.6,18,14,19.6,16.4,19.6 ~20.6,19.6,22.6,14.8,20,11.4 f";
    private const string Shield =
        "12,21 ~14.2,19.2,17,18.4,20,18.4 ~20.4,10.8,17.6,5.4,12,2.8 ~6.4,5.4,3.6,10.8,4,18.4 ~7,18.4,9.8,19.2,12,21 f";

    public static IEnumerable<Sprite> All(IEnumerable<string> lines)
    {
        // A line is a name, one blank and then the strokes, which may hold further blanks. Empty
        // lines and those starting with two slashes are skipped; any other line needs the blank,
        // since without it the index is -1 and cutting out the name throws.
        foreach (string line in lines.Where(line => line.Length > 0 && !line.StartsWith("//")))
        {
            int blank = line.IndexOf(' ');
            var canvas = new Canvas(64, 64);
            canvas.Mark(Strokes(line[(blank + 1)..], 64));
            yield return new("icon-" + line[..blank], canvas.Picture);
            // These two are handed out a second time under another name, with the same picture
            // object and not a repainted one. The first letter is enough to tell them apart.
            if (line[..blank] is "lock" or "unlock")
                yield return new("OptItem_ParentaControl_" + (line[0] == 'l' ? "Lock" : "Unlock"), canvas.Picture);
        }
        foreach (Sprite sprite in Rows().Concat(Pad()))
            yield return sprite;
        yield return Coin();
        yield return Compass();
        yield return FlightArrow();
    }

    private static IEnumerable<Sprite> Rows()
    {
        Colour heart = Colour.Hex("e2453c"), food = Colour.Hex("c9772f"), sick = Colour.Hex("8aa33a"), steel = Colour.Hex("b9c4cc");
        foreach (Sprite sprite in Row("life", (c, colour) => Body(c, Strokes(Heart, 40), colour, 12, 13), heart, sick))
            yield return sprite;
        foreach (Sprite sprite in Row("eat", Drumstick, food, sick))
            yield return sprite;
        // Armour has no lit or poisoned state, so those names are filtered out and armor-empty,
        // armor-full and armor-half remain. Passing steel twice just fills the parameter.
        foreach (Sprite sprite in Row("armor", (c, colour) => Body(c, Strokes(Shield, 40), colour, 13, 12), steel, steel)
            .Where(s => !s.Name.Contains("-hl") && !s.Name.Contains("-poisoned")))
            yield return sprite;
    }

    /// <summary>
    /// Yields the empty picture and then a full and a half one for the four mixes of lit and
    /// poisoned, nine in all. The ending puts the light first, as in life-half-hl-poisoned.
    /// </summary>
    private static IEnumerable<Sprite> Row(string name, Action<Canvas, Colour> draw, Colour well, Colour poisoned)
    {
        Picture empty = Draw(draw, Colour.Hex("4a3f44"), false);
        yield return new(name + "-empty", empty);
        foreach (bool light in new[] { false, true })
            foreach (bool sick in new[] { false, true })
            {
                Picture full = Draw(draw, sick ? poisoned : well, light);
                // Starts from the whole full picture and replaces its right side by that of the
                // empty one. At a width of 40, columns 0 to 19 keep their colour and 20 to 39 look
                // empty.
                Picture half = full.Cut(0, 0, full.Width, full.Height);
                half.Paste(empty.Cut(full.Width / 2, 0, full.Width / 2, full.Height), full.Width / 2, 0);
                string ending = (light ? "-hl" : "") + (sick ? "-poisoned" : "");
                yield return new($"{name}-full{ending}", full);
                yield return new($"{name}-half{ending}", half);
            }
    }

    private static Picture Draw(Action<Canvas, Colour> draw, Colour colour, bool light)
    {
        var canvas = new Canvas(40, 40);
        draw(canvas, light ? colour.Shade(0.2f) : colour);
        return canvas.Picture;
    }

    /// <summary>
    /// Growing by 0.6 for the ink and shrinking by 2.2 for the colour leaves an outline 2.8 wide
    /// that mostly lies within the shape, so a 40 pixel sign stays inside its canvas. The shine's
    /// place is passed in because it depends on the shape.
    /// </summary>
    private static void Body(Canvas canvas, Field shape, Colour colour, float shineX, float shineY)
    {
        canvas.Fill(shape.Grow(0.6f), Ink);
        Field body = shape.Grow(-2.2f);
        canvas.Fill(body, colour.Shade(0.05f), colour.Shade(-0.07f), 6, 36);
        canvas.Fill(body.Without(body.Move(-1.5f, -3)), colour.Shade(-0.13f));
        canvas.Fill(Oval(shineX, shineY, 3.2f, 2.3f).Turn(-35, shineX, shineY), colour.Shade(0.3f).Fade(0.9f));
    }

    private static void Drumstick(Canvas canvas, Colour colour)
    {
        // The empty row's colour has a green of 63 / 255, about 0.25, and so pulls the bone four
        // fifths of the way towards it. The food and poisoned colours are above 0.3 and leave the
        // bone pale.
        Colour bone = Colour.Hex("fff3dd").Mix(colour, colour.G < 0.3f ? 0.8f : 0);
        Field bones = Line(9, 31, 18, 22, 5.5f).Or(Disc(6.5f, 29.5f, 3.6f)).Or(Disc(10.5f, 33.5f, 3.6f));
        canvas.Fill(bones.Grow(2), Ink);
        canvas.Fill(bones, bone);
        // Comes after the bones so that the meat covers the upper end of the shaft.
        Body(canvas, Oval(23.5f, 16.5f, 14.5f, 11.5f).Turn(-45, 23.5f, 16.5f), colour, 22, 11);
    }

    private static IEnumerable<Sprite> Pad()
    {
        var background = new Canvas(320, 320);
        background.Fill(Disc(160, 160, 158), Ink.Fade(0.35f));
        background.Fill(Disc(160, 160, 158).Rim(5), Cream.Fade(0.6f));
        yield return new("joystick", background.Picture);

        var cross = new Canvas(320, 320);
        // Both bars are joined into one field and filled once. Two separate fills of this
        // translucent cream would show a brighter square where they cross.
        Field bars = Box(108, 18, 104, 284, 26).Or(Box(18, 108, 284, 104, 26));
        cross.Fill(bars, Cream.Fade(0.22f));
        yield return new("joystick-cross", cross.Picture);

        var centre = new Canvas(96, 96);
        centre.Raised(Disc(48, 48, 44), Cream.Shade(-0.05f), 0, 96);
        yield return new("joystick-centre", centre.Picture);

        yield return Pointer("joystick-forward", 0, 96);
        yield return Pointer("joystick-right", 90, 96);
        yield return Pointer("joystick-backward", 180, 96);
        yield return Pointer("joystick-left", 270, 96);

        // The round plates under the buttons for jumping, sneaking and flying.
        var plate = new Canvas(144, 144);
        plate.Fill(Disc(72, 72, 70), Ink.Fade(0.42f));
        plate.Fill(Disc(72, 72, 70).Rim(5), Cream.Fade(0.7f));
        yield return new("round-button", plate.Picture);
        var pressed = new Canvas(144, 144);
        pressed.Fill(Disc(72, 72, 70), Amber.Fade(0.72f));
        pressed.Fill(Disc(72, 72, 70).Rim(5), Cream);
        yield return new("round-button-down", pressed.Picture);
    }

    /// <summary>
    /// The arrow is given in fractions of the size, pointing up, and is turned clockwise in degrees
    /// about the centre, so 90 points right. At size 96 its tip lies near y 21 before it is grown.
    /// </summary>
    private static Sprite Pointer(string name, float turn, int size)
    {
        var canvas = new Canvas(size, size);
        float s = size;
        Field arrow = Polygon(s * 0.5f, s * 0.22f, s * 0.8f, s * 0.7f, s * 0.2f, s * 0.7f).Grow(s * 0.06f).Turn(turn, s / 2, s / 2);
        canvas.Fill(arrow.Grow(3), Ink.Fade(0.85f));
        canvas.Fill(arrow, White);
        return new(name, canvas.Picture);
    }

    /// <summary>The arrow for rising. It lies on a whole button and leaves room for the name of its key.</summary>
    private static Sprite FlightArrow()
    {
        var canvas = new Canvas(64, 64);
        // With its growth and outline the arrow ends at y 42, so the rows below stay free for the
        // key's name.
        Field arrow = Polygon(32, 23, 42, 37, 22, 37).Grow(2);
        canvas.Fill(arrow.Grow(3), Ink.Fade(0.85f));
        canvas.Fill(arrow, White);
        return new("JoystickArrow2", canvas.Picture);
    }

    private static Sprite Compass()
    {
        var canvas = new Canvas(96, 96);
        canvas.Raised(Disc(48, 48, 46), Clay, 0, 96);
        canvas.Sunk(Disc(48, 48, 36), Cream.Shade(-0.06f));
        // Even steps, at multiples of 90 degrees, get marks 6 long; the diagonals between them get
        // 2.
        for (int i = 0; i < 8; i++)
            canvas.Fill(Line(48, 18, 48, i % 2 == 0 ? 24 : 20, 3).Turn(i * 45, 48, 48), Ink.Fade(0.6f));
        canvas.Fill(Polygon(48, 20, 56, 48, 40, 48).Grow(1), Berry);
        canvas.Fill(Polygon(48, 76, 56, 48, 40, 48).Grow(1), Ink.Shade(0.25f));
        // The hub covers the seam where the two halves of the needle share their base, so it is
        // painted last.
        canvas.Fill(Disc(48, 48, 4), Cream);
        return new("compass", canvas.Picture);
    }

    private static Sprite Coin()
    {
        var canvas = new Canvas(64, 64);
        // Radius 29 about the centre leaves 3 pixels on each side for the outline.
        Money.Coin(canvas, 32, 32, 29);
        return new("icon-coin", canvas.Picture);
    }
}
