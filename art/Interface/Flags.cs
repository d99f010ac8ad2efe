/*
 * Paints small flags of 144 by 96 pixels from a table of drawing actions. All runs an action on a
 * fresh canvas, then lays the folds of the cloth and an ink rim over it and finally makes the
 * corners transparent. The actions fill past the edges and leave the cutting to that last step, so
 * it has to stay last. Coordinates in the actions are absolute and fit this size only.
 */
using Art.Drawing;
using static Art.Drawing.Fields;
using static Art.Interface.Skin;

namespace Art.Interface;

/// <summary>Twelve flags of lands that exist in this game only.</summary>
public static class Flags
{
    private const int Width = 144, Height = 96;

    private const string Sprout = "12,4 12,14 | 12,14 ~8,14,5,16,4.4,20 ~9,20,11.6,18,12,14 f | 12,12 ~16,12,19,14,19.6,18 ~15,18,12.4,16,12,12 f";

    /// <summary>
    /// The index of an action is the number in its sprite's name, so reordering renames flags.
    /// Strokes are centred by hand: a heart of 72 is moved by (144 - 72) / 2 = 36 and (96 - 72) / 2
    /// = 12.
    /// </summary>
    private static readonly Action<Canvas>[] Paintings =
    [
        c => { Back(c, "3f9a63"); Shape(c, Strokes(Sprout, 84).Move(30, 4), "fff1d0"); },
        c => { Back(c, "f2b53c"); Shape(c, Disc(72, 48, 20), "d9482f"); Rays(c, "d9482f"); },
        c => { Back(c, "3f86c4"); Waves(c, "fff6e6"); },
        c => { Back(c, "f5ead2"); Shape(c, Polygon(10, 86, 52, 22, 82, 86), "4f7f9c"); Shape(c, Polygon(62, 86, 98, 36, 134, 86), "3a5f7c"); },
        c => { Back(c, "7a4a9a"); Star(c, 72, 50, 30, "ffd65c"); },
        c => { Stripes(c, "7d4a94", "f7d98a", "3f9a86", "fff4e0"); },
        c => { Back(c, "2f3f66"); Shape(c, Disc(62, 48, 26).Without(Disc(74, 42, 22)), "fff0c0"); Star(c, 100, 40, 11, "fff0c0"); },
        c => { Quarters(c, "e8a33c", "4a3b44"); },
        c => { Back(c, "fff4e0"); Shape(c, Box(0, 38, Width, 20), "3f9a8a"); Shape(c, Box(38, 0, 20, Height), "3f9a8a"); },
        c => { Back(c, "d8604a"); Shape(c, Strokes(Icons.Heart, 72).Move(36, 12), "fff4e0"); },
        c => { Back(c, "4aa0a8"); Shape(c, Polygon(0, 0, 62, 48, 0, 96), "f7d25c"); Shape(c, Disc(22, 48, 10), "c2483a"); },
        c => { Back(c, "8cc152"); Shape(c, Polygon(72, 12, 104, 48, 72, 84, 40, 48).Rim(10), "fff9e8"); Shape(c, Disc(72, 48, 9), "fff9e8"); },
    ];

    public static IEnumerable<Sprite> All()
    {
        for (int i = 0; i < Paintings.Length; i++)
        {
            var canvas = new Canvas(Width, Height);
            Paintings[i](canvas);
            // Cloth moves in folds of light and shade.
            canvas.Fill(Box(0, 0, Width, Height),
                (x, _) => MathF.Sin(x / 15) is var fold && fold > 0 ? White.Fade(fold * 0.1f) : Ink.Fade(-fold * 0.13f));
            Field cloth = Box(1, 1, Width - 2, Height - 2, 12);
            canvas.Fill(cloth.Rim(4), Ink);
            Picture picture = canvas.Picture;
            // Scales the alpha by how far a pixel's centre lies within the cloth: kept whole from
            // half a pixel inside, gone from half a pixel outside, which gives a smooth edge.
            for (int y = 0; y < Height; y++)
                for (int x = 0; x < Width; x++)
                    picture[x, y] = picture[x, y].Fade(Math.Clamp(0.5f - cloth(x + 0.5f, y + 0.5f), 0, 1));
            yield return new($"flag-{i}", picture);
        }
    }

    private static void Back(Canvas canvas, string colour) => Shape(canvas, Box(-9, -9, Width + 18, Height + 18), colour);

    private static void Shape(Canvas canvas, Field shape, string colour) => canvas.Fill(shape, Colour.Hex(colour));

    /// <summary>
    /// One triangle above the centre is turned in steps of 30 degrees. Its base is 24 from the
    /// centre, so a gap of 4 remains to the sun's disc of radius 20.
    /// </summary>
    private static void Rays(Canvas canvas, string colour)
    {
        for (int i = 0; i < 12; i++)
            Shape(canvas, Polygon(68, 24, 76, 24, 72, 12).Turn(i * 30, 72, 48), colour);
    }

    private static void Waves(Canvas canvas, string colour)
    {
        for (int i = 0; i < 3; i++)
        {
            float middle = 26 + i * 23;
            // A hand-made distance to a band 9 pixels tall. Measuring straight up and down
            // overstates the distance where the wave slopes; at its steepest, 5 / 11, the true one
            // is about 0.91 of it, hence the factor 0.9.
            Shape(canvas, (x, y) => (MathF.Abs(y - middle - MathF.Sin(x / 11) * 5) - 4.5f) * 0.9f, colour);
        }
    }

    private static void Star(Canvas canvas, float x, float y, float size, string colour)
    {
        // Ten corners as x and y in turn, 36 degrees apart from the top, alternating between the
        // tips and the notches at 0.45 of the size. For size 30 at (72, 50) the first is (72, 20)
        // and the second about (79.9, 39.1).
        float[] points = new float[20];
        for (int i = 0; i < 10; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.PI / 5);
            float radius = i % 2 == 0 ? size : size * 0.45f;
            points[i * 2] = x + sin * radius;
            points[i * 2 + 1] = y - cos * radius;
        }
        Shape(canvas, Polygon(points).Grow(1.5f), colour);
    }

    private static void Stripes(Canvas canvas, params string[] colours)
    {
        // Whole-number division can lose part of a pixel, so a stripe is one wider than its share
        // and the next covers the surplus. Four colours start at 0, 36, 72 and 108, each 37 wide.
        for (int i = 0; i < colours.Length; i++)
            Shape(canvas, Box(i * Width / colours.Length, 0, Width / colours.Length + 1, Height), colours[i]);
    }

    private static void Quarters(Canvas canvas, string first, string second)
    {
        Back(canvas, first);
        // The second colour takes the upper right and lower left, meeting at the centre (72, 48);
        // the first stays visible in the other two.
        Shape(canvas, Box(72, -9, 90, 57).Or(Box(-9, 48, 81, 60)), second);
    }
}
