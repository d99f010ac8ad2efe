/*
 * Draws the parts of the interface, each on a canvas of its own. All yields them one by one, and
 * several names share a method that takes size, colour or state. The four numbers at the end of a
 * sprite are the borders that are not stretched, so corners and strips must lie within them;
 * sprites without these numbers have borders of 0. Shapes are laid from back to front, as later
 * fills cover earlier ones.
 */
using Art.Drawing;
using static Art.Drawing.Fields;
using static Art.Interface.Skin;

namespace Art.Interface;

/// <summary>Windows, buttons and everything else that is pressed, pulled or written on; two pixels a unit.</summary>
public static class Widgets
{
    public static IEnumerable<Sprite> All()
    {
        // The box reaches well past the picture of 8 pixels, so no soft edge gets into it.
        yield return Solid("white", 8, Box(-8, -8, 32, 32));
        yield return Solid("circle", 64, Disc(32, 32, 31));
        yield return Shadow();
        yield return Window();
        yield return Inner("panel", 64, 16, DarkCocoa);
        yield return Inner("field", 64, 14, Colour.Hex("3a2e30"));
        yield return Row("row", Cocoa.Shade(0.04f));
        yield return Row("row-selected", Amber.Shade(-0.08f));
        yield return Button("button", Leaf, false);
        yield return Button("button-down", Leaf, true);
        yield return Button("button-quiet", Clay, false);
        yield return Button("button-quiet-down", Clay, true);
        yield return Button("button-blue", Blue, false);
        yield return Button("button-blue-down", Blue, true);
        yield return Button("button-red", Berry, false);
        yield return Button("button-red-down", Berry, true);
        yield return Ring("frame", 14, 6, Ink);
        yield return Ring("focus", 24, 6, Cream);
        yield return Popup();
        yield return Slot("slot", false);
        yield return Slot("slot-selected", true);
        yield return Toggle("toggle-off", false);
        yield return Toggle("toggle-on", true);
        yield return Radio("radio-off", false);
        yield return Radio("radio-on", true);
        yield return Inner("slider-track", 24, 11, DarkCocoa.Shade(-0.05f));
        yield return Bar("slider-fill", 24, Amber);
        yield return Knob();
        yield return Inner("scroll-track", 20, 9, DarkCocoa.Shade(-0.05f));
        yield return Bar("scroll-thumb", 20, Clay.Shade(0.1f));
        yield return Loader();
        yield return Cross();
        yield return Tooltip();
    }

    private static Sprite Solid(string name, int size, Field shape)
    {
        var canvas = new Canvas(size, size);
        canvas.Fill(shape, White);
        return new(name, canvas.Picture);
    }

    /// <summary>An empty frame: it rounds off the picture beneath it, or marks where the keys are.</summary>
    private static Sprite Ring(string name, int radius, int width, Colour colour)
    {
        // The border takes in the round corner and 2 pixels more, and 4 pixels stay between the
        // borders to be stretched: radius 14 gives a border of 16 and a picture of 36.
        int border = radius + 2;
        var canvas = new Canvas(2 * border + 4, 2 * border + 4);
        canvas.Fill(Box(0, 0, 2 * border + 4, 2 * border + 4, radius).Rim(width), colour);
        return new(name, canvas.Picture, border, border, border, border);
    }

    private static Sprite Shadow()
    {
        var canvas = new Canvas(96, 96);
        // The box spans 24 to 72 of 96 pixels, which leaves 24 on each side for the blur to run
        // out.
        canvas.Blur(Box(24, 24, 48, 48, 16), new Colour(0.1f, 0.05f, 0.08f, 0.62f), 44);
        return new("shadow", canvas.Picture, 46, 46, 46, 46);
    }

    private static Sprite Window()
    {
        const int width = 128, height = 176, band = 84;
        var canvas = new Canvas(width, height);
        Field outer = Box(0, 0, width, height, 26);
        canvas.Raised(outer, Cocoa, 0, height, 4);
        // The band is cut from the shrunken window shape, so it follows the rounded top corners
        // and leaves the outline of 4 free.
        Field title = outer.Grow(-4).And(Box(0, 0, width, band));
        canvas.Fill(title, Amber.Shade(0.02f), Amber.Shade(-0.09f), 0, band);
        canvas.Fill(title.Without(title.Move(0, 4)), Amber.Shade(0.16f));
        canvas.Fill(Box(4, band, width - 8, 4), Ink);
        canvas.Fill(Box(4, band + 4, width - 8, 6), Cocoa.Shade(-0.1f));
        // The top border of 96 takes in the band down to 84, the ink line to 88 and the dark strip
        // to 94, so none of them is stretched in height.
        return new("window", canvas.Picture, 34, band + 12, 34, 34);
    }

    private static Sprite Inner(string name, int size, float radius, Colour colour)
    {
        var canvas = new Canvas(size, size);
        canvas.Sunk(Box(0, 0, size, size, radius), colour, size < 30 ? 2 : 3);
        // Leaves 4 pixels to stretch when the size is even: 64 gives 30, 24 gives 10.
        int border = size / 2 - 2;
        return new(name, canvas.Picture, border, border, border, border);
    }

    private static Sprite Row(string name, Colour colour)
    {
        // There is no ink outline here: a light strip above and a dark one below mark the edges.
        var canvas = new Canvas(48, 48);
        Field shape = Box(0, 0, 48, 48, 14);
        canvas.Fill(shape, colour);
        canvas.Fill(shape.Without(shape.Move(0, 2.5f)), colour.Shade(0.12f));
        canvas.Fill(shape.Without(shape.Move(0, -2.5f)), colour.Shade(-0.12f));
        return new(name, canvas.Picture, 18, 18, 18, 18);
    }

    private static Sprite Button(string name, Colour colour, bool down)
    {
        const int width = 72, height = 88;
        // When pressed, the top sinks by 4 while the foot stays: the face runs from 3 to 77 when
        // up and from 7 to 82 when down, with a lip of 8 or 3 beneath. The picture keeps its size,
        // so both states share the same borders.
        int drop = down ? 4 : 0, lip = down ? 3 : 8;
        var canvas = new Canvas(width, height);
        canvas.Fill(Box(0, drop, width, height - drop, 20), Ink);
        canvas.Fill(Box(3, drop + 3, width - 6, height - drop - 6, 17), colour.Shade(-0.2f));
        Field face = Box(3, drop + 3, width - 6, height - drop - 6 - lip, 17);
        Colour tone = down ? colour.Shade(-0.07f) : colour;
        canvas.Fill(face, tone.Shade(0.06f), tone.Shade(-0.035f), 0, height);
        if (down)
            canvas.Fill(face.Without(face.Move(0, 4)), colour.Shade(-0.16f));
        else
            canvas.Fill(face.Without(face.Move(0, 3)), colour.Shade(0.19f).Fade(0.9f));
        // The lower border is the largest because it holds the lip and the lower corners of the
        // face, which start at 77 - 17 = 60 when up, within the border that starts at 88 - 32 =
        // 56.
        return new(name, canvas.Picture, 24, 28, 24, 32);
    }

    private static Sprite Popup()
    {
        var canvas = new Canvas(72, 72);
        canvas.Raised(Box(0, 0, 72, 72, 16), Clay.Shade(-0.05f), 0, 72);
        return new("popup", canvas.Picture, 24, 24, 24, 24);
    }

    private static Sprite Slot(string name, bool selected)
    {
        const int size = 112;
        var canvas = new Canvas(size, size);
        Field outer = Box(0, 0, size, size, 20);
        canvas.Fill(outer, Ink.Fade(0.95f));
        canvas.Fill(outer.Grow(-3), selected ? Amber.Shade(0.06f) : Clay.Shade(-0.08f),
            selected ? Amber.Shade(-0.06f) : Clay.Shade(-0.18f), 0, size);
        float frame = selected ? 11 : 8;
        // A wider frame gets a smaller inner radius, so the inner corner keeps in step with the
        // outer one: 20 - 8 * 0.7 = 14.4, and 12.3 for a frame of 11.
        Field floor = Box(frame, frame, size - 2 * frame, size - 2 * frame, 20 - frame * 0.7f);
        canvas.Fill(floor, Ink.Fade(0.8f));
        Field ground = floor.Grow(-2.5f);
        // Darker than earth and wood, of which most things are made.
        Colour colour = selected ? Colour.Hex("4a3630") : Colour.Hex("3a2f31");
        canvas.Fill(ground, colour);
        canvas.Fill(ground.Without(ground.Move(0, 5)), colour.Shade(-0.09f));
        return new(name, canvas.Picture, 28, 28, 28, 28);
    }

    private static Sprite Toggle(string name, bool on)
    {
        var canvas = new Canvas(64, 64);
        canvas.Sunk(Box(2, 2, 60, 60, 16), on ? Leaf : DarkCocoa);
        if (on)
            canvas.Mark(Strokes("4.5,12.5 10,6.5 19.5,18", 64, 1.6f));
        return new(name, canvas.Picture);
    }

    private static Sprite Radio(string name, bool on)
    {
        var canvas = new Canvas(64, 64);
        canvas.Sunk(Disc(32, 32, 30), DarkCocoa);
        if (on)
            canvas.Raised(Disc(32, 32, 17), Leaf.Shade(0.08f), 15, 49);
        return new(name, canvas.Picture);
    }

    private static Sprite Bar(string name, int size, Colour colour)
    {
        var canvas = new Canvas(size, size);
        // A radius just under half the size makes the ends almost half circles: 24 gives 11.
        canvas.Raised(Box(0, 0, size, size, size / 2f - 1), colour, 0, size, 2);
        int border = size / 2 - 2;
        return new(name, canvas.Picture, border, border, border, border);
    }

    private static Sprite Knob()
    {
        var canvas = new Canvas(60, 60);
        canvas.Raised(Disc(30, 30, 29), Cream.Shade(-0.08f), 0, 60);
        // The gradient from 18 to 42 reaches one pixel beyond this disc, which spans 19 to 41.
        canvas.Raised(Disc(30, 30, 11), Amber, 18, 42, 2);
        return new("slider-knob", canvas.Picture);
    }

    private static Sprite Loader()
    {
        var canvas = new Canvas(128, 128);
        // Twelve spokes stand 30 degrees apart, and their opacity climbs from 0.12 to 0.12 + 0.88
        // * 11 / 11 = 1, so they look like a fading trail.
        for (int i = 0; i < 12; i++)
            canvas.Fill(Line(64, 10, 64, 30, 10).Turn(i * 30, 64, 64), White.Fade(0.12f + 0.88f * i / 11f));
        return new("loader", canvas.Picture);
    }

    private static Sprite Cross()
    {
        var canvas = new Canvas(48, 48);
        // Both arms form one field, so growing it gives a single outline round the whole cross.
        Field cross = Line(24, 7, 24, 41, 4).Or(Line(7, 24, 41, 24, 4));
        // White alone is lost on snow and clouds, ink alone in caves.
        canvas.Fill(cross.Grow(4), Ink);
        canvas.Fill(cross, White);
        return new("cross", canvas.Picture);
    }

    private static Sprite Tooltip()
    {
        var canvas = new Canvas(40, 40);
        canvas.Fill(Box(0, 0, 40, 40, 14), Ink.Fade(0.72f));
        // The sprite is listed as backing, so a look-up must use that name.
        return new("backing", canvas.Picture, 17, 17, 17, 17);
    }

    /// <summary>White strokes with a dark outline, like the interface's texts.</summary>
    public static void Mark(this Canvas canvas, Field strokes)
    {
        // The grown shape also lies under the strokes, so it must go first or it would cover them.
        canvas.Fill(strokes.Grow(3), Ink.Fade(0.9f));
        canvas.Fill(strokes, White);
    }
}
