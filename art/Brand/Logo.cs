/*
 * Draws the game's name and its icon out of distance fields, filled one over the other on a
 * Canvas. Name joins the glyphs of a stroke typeface into one field, samples it once and then
 * fills shifted and grown copies of the sample as outline, side, face and edges. Icon cuts sun and
 * stepped hills to a rounded tile. Both call Sprout twice, first in ink and grown as an outline,
 * then in green on top.
 */
using System.Numerics;
using Art.Drawing;
using Art.Fonts;
using static Art.Drawing.Fields;

namespace Art.Brand;

/// <summary>The game's name as a picture, and its sign: a sprout on terraced hills.</summary>
public static class Logo
{
    private static readonly Colour Ink = Colour.Hex("33242c");
    private static readonly Colour Green = Colour.Hex("72c043");

    /// <summary>"Tessaly" in thick letters with a sprout on the last but one.</summary>
    public static Picture Name(string[] letters)
    {
        const int width = 1024, height = 360;
        const float scale = 11.4f, pen = 1.72f, baseline = 260;
        // The letters must be read before Glyphs is asked for them below.
        var reader = new StrokeReader();
        reader.Read(letters);

        var canvas = new Canvas(width, height);
        // Or takes the smaller distance, so starting from the largest float lets the first letter
        // win everywhere.
        Field word = (_, _) => float.MaxValue;
        float x = 40, stem = 0;
        foreach (char letter in "Tessaly")
        {
            Glyph glyph = reader.Glyphs[letter];
            var spacing = new Spacing(glyph, true);
            x += spacing.Before * scale;
            // Declared inside the loop, so each letter's lambda keeps its own value; capturing x
            // would set all the letters at the place where the loop ends.
            float left = x - (glyph.Left + Glyph.Pen) * scale;
            if (letter == 'l')
                stem = left;
            // Adding Glyph.Pen and taking off pen swaps the typeface's stroke thickness for this
            // one. Multiplying by scale turns glyph units back into pixels, which Canvas needs for
            // an edge one pixel soft.
            word = word.Or(
                (px, py) => (glyph.Distance(new Vector2((px - left) / scale, (baseline - py) / scale)) + Glyph.Pen - pen) * scale);
            x += (glyph.Right - glyph.Left + spacing.After + 0.95f) * scale;
        }

        // Each fill below asks for the shape at every pixel, some more than once, so the distances
        // are worked out once and kept in the red part. This needs Picture to keep floats
        // unclamped, as distances are negative inside and may be far above 1.
        Picture field = Sample(word, width, height);
        Field shape = (px, py) => field[Math.Clamp((int)px, 0, width - 1), Math.Clamp((int)py, 0, height - 1)].R;
        // The dark sprout goes under the word's outline and the green one on top of the face, so
        // the two calls must share the same place and size.
        Sprout(canvas, stem, baseline - 14.4f * scale - pen * scale + 5, 62, Ink, 9);
        for (int depth = 16; depth >= 0; depth -= 4)
            canvas.Fill(shape.Move(0, depth).Grow(9), Ink);
        // The copies step down from 14 to 2 and stack into the letters' side; depth 0 is left to
        // the face.
        for (int depth = 14; depth > 0; depth -= 2)
            canvas.Fill(shape.Move(0, depth), Colour.Hex("a3542c"));
        canvas.Fill(shape, Colour.Hex("fff2cf"), Colour.Hex("f5a93c"), 70, 275);
        // The shape without its copy 5 pixels lower leaves a strip along upper edges; the next
        // line does the same for lower edges with a copy 6 pixels higher.
        canvas.Fill(shape.Without(shape.Move(0, 5)), new Colour(1, 1, 1, 0.85f));
        canvas.Fill(shape.Without(shape.Move(0, -6)), Colour.Hex("d97a2a").Fade(0.6f));
        Sprout(canvas, stem, baseline - 14.4f * scale - pen * scale + 5, 62, Green, 0);
        return canvas.Picture;
    }

    /// <summary>The window's icon.</summary>
    public static Picture Icon(int size)
    {
        var canvas = new Canvas(size, size);
        // Measures are given for a tile of 256, and s brings them to the wanted size.
        float s = size / 256f;
        Field tile = Box(4 * s, 4 * s, 248 * s, 248 * s, 54 * s);
        canvas.Fill(tile, Ink);
        Field inside = tile.Grow(-9 * s);
        canvas.Fill(inside, Colour.Hex("6cc0ea"), Colour.Hex("ffeec2"), 20 * s, 190 * s);
        canvas.Fill(inside.And(Disc(186 * s, 72 * s, 26 * s)), Colour.Hex("fff8dc"));
        canvas.Fill(inside.And(Steps(s, 150, 20, 1.3f)), Colour.Hex("9fd08c"));
        canvas.Fill(inside.And(Steps(s, 178, 24, 4.4f)), Colour.Hex("5faa55"));
        canvas.Fill(inside.And(Steps(s, 206, 14, 2.2f)), Colour.Hex("8a5f3c"));
        Sprout(canvas, 128 * s, 206 * s, 92 * s, Ink, 8 * s);
        Sprout(canvas, 128 * s, 206 * s, 92 * s, Colour.Hex("8edb4e"), 0);
        return canvas.Picture;
    }

    // Hills that climb in steps, as everything in this world does.
    private static Field Steps(float s, float height, float swing, float phase) => (x, y) =>
    {
        // Columns are 16 wide and tops snap to multiples of 8. With height 150, swing 20 and phase
        // 1.3, column 32 gives 167.6, which becomes 168.
        const float step = 16;
        float column = MathF.Floor(x / s / step) * step;
        float top = MathF.Round((height + MathF.Sin(column / 42 + phase) * swing) / step * 2) * step / 2;
        // Negative below the top, so the ground is the inside.
        return top * s - y;
    };

    private static void Sprout(Canvas canvas, float x, float foot, float size, Colour colour, float grow)
    {
        float s = size / 100;
        Field stalk = Line(x, foot, x, foot - 62 * s, 15 * s);
        Field left = Leaf(x - 2 * s, foot - 52 * s, -1, s), right = Leaf(x + 2 * s, foot - 60 * s, 1, s * 1.12f);
        canvas.Fill(stalk.Or(left).Or(right).Grow(grow), colour);
        // A grown sprout is only an outline; light and shade belong to the plain one.
        if (grow > 0)
            return;
        canvas.Fill(left.Without(left.Move(0, 7 * s)).Or(right.Without(right.Move(0, 7 * s))), colour.Shade(0.12f));
        canvas.Fill(right.Without(right.Move(0, -9 * s)).Or(left.Without(left.Move(0, -9 * s))), colour.Shade(-0.12f));
    }

    // The lens where two circles meet.
    private static Field Leaf(float x, float y, int side, float s)
    {
        // The circles' centres lie 52 * s apart, which leaves a lens 36 * s thick with one tip
        // near (x, y). Side mirrors both the centres and the turn, so either leaf points outwards
        // and up.
        Field lens = Disc(x + side * 34 * s, y + 22 * s, 44 * s).And(Disc(x + side * 34 * s, y - 30 * s, 44 * s));
        return lens.Turn(side * -32, x, y);
    }

    private static Picture Sample(Field field, int width, int height)
    {
        var picture = new Picture(width, height);
        // Rows are sampled in parallel, so the field must not change shared state; each row writes
        // only its own pixels.
        Parallel.For(0, height, y =>
        {
            for (int x = 0; x < width; x++)
                picture[x, y] = new Colour(field(x + 0.5f, y + 0.5f), 0, 0);
        });
        return picture;
    }
}
