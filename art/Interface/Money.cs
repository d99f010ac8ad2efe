/*
 * Paints the store's pictures and supplies the coin that Icons reuses. All names each sprite and
 * hands Draw an action, which runs on a fresh square canvas. Coin, Gem and Bar draw one object at
 * a given place, so piles are made by calling them repeatedly, with later objects lying in front.
 */
using Art.Drawing;
using static Art.Drawing.Fields;
using static Art.Interface.Skin;

namespace Art.Interface;

/// <summary>Coins, packs and other pictures of the store.</summary>
public static class Money
{
    private static readonly Colour Gold = Colour.Hex("f2bb35");

    public static IEnumerable<Sprite> All()
    {
        yield return Draw("coins_icon", 64, c => { Coin(c, 24, 40, 21); Coin(c, 41, 25, 21); });
        yield return Draw("coins3", 192, c =>
        {
            // The middle coin is last and therefore lies on top of the other four.
            foreach ((float x, float y) in new[] { (60f, 66f), (132f, 62f), (46f, 128f), (144f, 130f), (96f, 104f) })
                Coin(c, x, y, 42);
        });
        yield return Draw("dollar", 64, c =>
        {
            c.Raised(Box(3, 13, 58, 38, 8), Leaf.Shade(0.03f), 13, 51);
            c.Raised(Disc(32, 32, 11), Cream.Shade(-0.05f), 21, 43, 2);
            c.Fill(Disc(12, 32, 3).Or(Disc(52, 32, 3)), Cream.Fade(0.8f));
        });
        yield return Draw("diamond_small_pack", 192, c => { Gem(c, 62, 118, 58); Gem(c, 134, 122, 52); Gem(c, 98, 70, 64); });
        yield return Draw("gold_small_pack", 192, c => { Bar(c, 12, 108); Bar(c, 92, 108); Bar(c, 52, 56); });
        yield return Arrow("dropbox_arrow_up", 0);
        yield return Arrow("dropbox_arrow_down", 180);
    }

    /// <summary>
    /// All measures follow from the radius, so the coin keeps its proportions at any size. The mark
    /// is laid out for a radius of 24 and scaled by s, which is 0.875 for a radius of 21.
    /// </summary>
    public static void Coin(Canvas canvas, float x, float y, float radius)
    {
        canvas.Raised(Disc(x, y, radius), Gold, y - radius, y + radius, radius * 0.1f);
        Field inner = Disc(x, y, radius * 0.66f);
        canvas.Fill(inner, Gold.Shade(-0.1f));
        canvas.Fill(inner.Grow(-radius * 0.07f), Gold.Shade(0.03f));
        // Two leaves on a stem are our mint's mark.
        float s = radius / 24;
        Field leaves = Oval(x - 6 * s, y - 2 * s, 7 * s, 3.6f * s).Turn(35, x - 6 * s, y - 2 * s)
            .Or(Oval(x + 6 * s, y - 4 * s, 7 * s, 3.6f * s).Turn(-35, x + 6 * s, y - 4 * s)).Or(Line(x, y + 1 * s, x, y + 11 * s, 3 * s));
        canvas.Fill(leaves, Gold.Shade(-0.25f));
    }

    /// <summary>
    /// The point is the gem's middle: it reaches 0.6 of the size to either side and 0.56 up and
    /// down. Four facets are tinted over the base; the upper right and lower left ones are left
    /// bare and show plain blue. The outline stays 3.5 pixels at any size.
    /// </summary>
    public static void Gem(Canvas canvas, float x, float y, float size)
    {
        Colour blue = Colour.Hex("56cfd6");
        float w = size * 0.6f, h = size * 0.56f, t = size * 0.2f;
        Field shape = Polygon(x - w * 0.6f, y - h, x + w * 0.6f, y - h, x + w, y - t, x, y + h, x - w, y - t);
        canvas.Fill(shape.Grow(3.5f), Ink);
        canvas.Fill(shape, blue);
        canvas.Fill(Polygon(x - w * 0.6f, y - h, x + w * 0.6f, y - h, x + w * 0.35f, y - t, x - w * 0.35f, y - t), blue.Shade(0.2f));
        canvas.Fill(Polygon(x - w * 0.6f, y - h, x - w, y - t, x - w * 0.35f, y - t), blue.Shade(0.1f));
        canvas.Fill(Polygon(x + w * 0.35f, y - t, x + w, y - t, x, y + h), blue.Shade(-0.17f));
        canvas.Fill(Polygon(x - w * 0.35f, y - t, x + w * 0.35f, y - t, x, y + h), blue.Shade(-0.04f));
    }

    /// <summary>
    /// Here x and y are the upper left of the bounds, and w and h are scale factors, not lengths:
    /// at 1 the bar is 88 by 48.
    /// </summary>
    public static void Bar(Canvas canvas, float x, float y, float w = 1, float h = 1)
    {
        Field shape = Polygon(x, y + 48 * h, x + 14 * w, y, x + 74 * w, y, x + 88 * w, y + 48 * h);
        canvas.Fill(shape.Grow(3.5f), Ink);
        canvas.Fill(shape, Gold.Shade(-0.05f));
        // The light band ends 14 down, where the slanted side has moved out from 14 to about 10,
        // so its corners lie on the bar's edge.
        canvas.Fill(Polygon(x + 14 * w, y, x + 74 * w, y, x + 78 * w, y + 14 * h, x + 10 * w, y + 14 * h), Gold.Shade(0.14f));
        canvas.Fill(Line(x + 20 * w, y + 34 * h, x + 34 * w, y + 20 * h, 5 * w), White.Fade(0.5f));
    }

    private static Sprite Arrow(string name, float turn) => Draw(name, 40, c =>
    {
        // The triangle spans y 13 to 27, evenly about the turning point at 20, so the arrow turned
        // by 180 degrees fills the same rows.
        Field arrow = Polygon(20, 13, 31, 27, 9, 27).Grow(3).Turn(turn, 20, 20);
        c.Fill(arrow.Grow(2.5f), Ink.Fade(0.9f));
        c.Fill(arrow, White);
    });

    private static Sprite Draw(string name, int size, Action<Canvas> draw)
    {
        var canvas = new Canvas(size, size);
        draw(canvas);
        return new(name, canvas.Picture);
    }
}
