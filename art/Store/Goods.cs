/*
 * Draws the pictures of the store one by one as the caller walks through All. Each goes through
 * Draw, which gives a drawing method a fresh canvas and wraps the result as a sprite under its id.
 * The larger goods have a method each, while the offers share one recipe: a coloured tile with a
 * sign cut from the lines of strokes. Within a picture the order of calls matters, since later
 * shapes cover earlier ones.
 */
using Art.Drawing;
using Art.Interface;
using static Art.Drawing.Fields;
using static Art.Interface.Skin;

namespace Art.Store;

/// <summary>The pictures of the store's goods and of the free-coin offers, each under the id that the price list gives it.</summary>
public static class Goods
{
    /// <summary>
    /// The drawing methods use fixed coordinates for this size, with 96 as the middle, so another
    /// value would not scale the pictures.
    /// </summary>
    private const int Size = 192;
    /// <summary>
    /// Badge and the offer tiles are laid out for this smaller square, with 64 as the middle.
    /// </summary>
    private const int OfferSize = 128;

    private static readonly Colour Gold = Colour.Hex("f2bb35");
    private static readonly Colour Wood = Colour.Hex("9a6238");
    private static readonly Colour Plum = Colour.Hex("8d62b0");

    /// <summary>An offer shows a sign of the interface on a coloured tile.</summary>
    private static readonly (string Id, string Sign, Colour Colour)[] Offers =
    [
        ("sponsored_video", "play", Amber),
        ("twitter_post", "edit", Blue),
        ("twitter_follow", "player", Leaf),
        ("google_plus", "players", Amber),
        ("community_quorv", "chat", Plum),
        ("community_brennick", "block", Clay),
        ("youtube", "eye", Blue),
        ("facebook_like", "heart", Berry),
        ("instagram", "camera", Leaf),
    ];

    /// <param name="signs">The lines of the interface's signs: a name, then its strokes.</param>
    public static IEnumerable<Sprite> All(string[] signs)
    {
        yield return Draw("coins_small_pack", c => { Money.Coin(c, 70, 112, 44); Money.Coin(c, 122, 92, 44); });
        yield return Draw("coins_medium_pack", c => { Stack(c, 128, 150, 7); Stack(c, 58, 156, 4); Money.Coin(c, 98, 144, 36); });
        yield return Draw("coins_large_pack", Sack);
        // The chest decides where the treasure lies and the caller what it is, so coins and gems
        // share one drawing.
        yield return Draw("coins_huge_pack", c => Chest(c, (x, y) => Money.Coin(c, x, y, 24)));
        yield return Draw("diamond_large_pack", c => Chest(c, (x, y) => Money.Gem(c, x, y, 44)));
        yield return Draw("gold_large_pack", Ingots);
        yield return Draw("resurrections", WingedHeart);
        yield return Draw("compass", Compass);
        yield return Draw("remove_ads", CrossedScreen);
        yield return Draw("free_coins", Parcel);
        yield return Draw("badge", Badge, OfferSize);
        foreach ((string id, string sign, Colour colour) in Offers)
        {
            // The space after the name keeps "play" from matching the line of "player", and
            // "player" that of "players". The cut drops name and space: for "play" the strokes
            // begin at index 5. A sign without a line makes First throw, after the eleven goods
            // above have been handed out.
            string strokes = signs.First(line => line.StartsWith(sign + ' '))[(sign.Length + 1)..];
            yield return Draw(id, c =>
            {
                // The tile runs from 4 to 124, which leaves a margin of 4 on each side of the 128.
                c.Raised(Box(4, 4, 120, 120, 26), colour, 4, 124, 4);
                // Centres the sign: 22 + 84 + 22 = 128.
                c.Mark(Strokes(strokes, 84).Move(22, 22));
            }, OfferSize);
        }
    }

    /// <summary>
    /// Piles coins upwards from bottom, so that each covers the back of the one below.
    /// </summary>
    private static void Stack(Canvas c, float x, float bottom, int coins)
    {
        for (int i = 0; i < coins; i++)
        {
            // Coins are 12 thick but 16 apart, which leaves room for the ink between them. The
            // sideways shift repeats as -2, 0, 2 to make the pile uneven. In a pile of 7 at x 128
            // and bottom 150, the top coin has i = 6, so y is 54 and shifted 126.
            float y = bottom - i * 16, shifted = x + (i % 3 - 1) * 2;
            // The edge of a coin seen at a slant: lower oval, upper oval and a box that joins
            // them.
            Field side = Oval(shifted, y, 38, 17).Or(Box(shifted - 38, y - 12, 76, 12)).Or(Oval(shifted, y - 12, 38, 17));
            // The grown shape goes first; the fill after it leaves only a rim of 3 showing as the
            // outline.
            c.Fill(side.Grow(3), Ink);
            c.Fill(side, Gold.Shade(-0.1f));
            c.Fill(Oval(shifted, y - 12, 38, 17), Gold.Shade(0.1f));
            c.Fill(Oval(shifted, y - 12, 24, 9), Gold.Shade(-0.02f));
        }
    }

    private static void Sack(Canvas c)
    {
        c.Raised(Polygon(78, 62, 62, 22, 84, 28, 98, 16, 112, 28, 132, 22, 114, 62).Grow(7), Clay, 10, 70, 4);
        c.Raised(Oval(96, 124, 68, 58).Or(Polygon(76, 56, 116, 56, 146, 100, 46, 100)), Clay, 56, 182, 4);
        // The band is drawn over the place where the gathered top and the body overlap, and hides
        // the join.
        c.Raised(Box(66, 50, 60, 18, 9), Berry, 50, 68);
        Money.Coin(c, 96, 124, 34);
        Money.Coin(c, 162, 162, 23);
    }

    private static void Chest(Canvas c, Action<float, float> treasure)
    {
        c.Raised(Box(22, 16, 148, 96, 22), Wood, 16, 112, 4);
        c.Sunk(Box(36, 30, 120, 80, 12), Wood.Shade(-0.25f));
        // The points run from the back at y 62 to the front at y 100, so nearer pieces overlap
        // those behind.
        foreach ((float x, float y) in new[] { (96f, 62f), (68f, 78f), (124f, 78f), (44f, 98f), (148f, 98f), (80f, 100f), (114f, 100f) })
            treasure(x, y);
        // The front starts at y 104 and comes after the treasure, so it hides the lower parts and
        // the pieces seem to lie inside.
        c.Raised(Box(14, 104, 164, 76, 10), Wood, 104, 180, 4);
        c.Fill(Box(18, 140, 156, 3), Ink.Fade(0.35f));
        c.Raised(Box(30, 104, 20, 76, 3), Gold, 104, 180);
        c.Raised(Box(142, 104, 20, 76, 3), Gold, 104, 180);
        c.Raised(Box(80, 104, 32, 42, 7), Gold, 104, 146);
        c.Fill(Disc(96, 121, 5).Or(Box(94, 121, 4, 14)), Ink);
    }

    /// <summary>
    /// Stacks three, two and one bars. Each row moves 30 right, half the spacing of 60, and 40 up:
    /// row 1 has bars at x 36 and 96 with y 88, row 2 one at x 66 with y 48.
    /// </summary>
    private static void Ingots(Canvas c)
    {
        for (int row = 0; row < 3; row++)
            for (int i = 0; i < 3 - row; i++)
                Money.Bar(c, 6 + row * 30 + i * 60, 128 - row * 40, 0.68f, 0.78f);
    }

    private static void WingedHeart(Canvas c)
    {
        Field left = Line(70, 100, 18, 56, 26).Or(Line(70, 110, 20, 88, 24)).Or(Line(74, 120, 32, 116, 22));
        // The right wing is the left one read at Size - x, so a tip at 18 appears again at 174.
        // Both are joined into one shape before the heart covers their inner ends.
        c.Raised(left.Or((x, y) => left(Size - x, y)), Cream.Shade(-0.06f), 40, 130, 4);
        c.Raised(Oval(96, 36, 38, 16).Without(Oval(96, 36, 22, 4)), Gold, 20, 52);
        Field heart = Disc(72, 94, 30).Or(Disc(120, 94, 30)).Or(Polygon(54, 112, 96, 92, 138, 112, 96, 164).Grow(5));
        c.Raised(heart, Berry.Shade(0.03f), 64, 170, 4);
        c.Fill(Oval(66, 86, 11, 7).Turn(-40, 66, 86), White.Fade(0.7f));
    }

    private static void Compass(Canvas c)
    {
        c.Raised(Disc(96, 24, 20).Without(Disc(96, 24, 8)), Gold, 4, 44);
        c.Raised(Disc(96, 108, 78), Gold, 30, 186, 4);
        c.Sunk(Disc(96, 108, 62), Cream.Shade(-0.04f));
        // Eight marks, 45 degrees apart, are turned about the middle of the dial. Even ones are 10
        // long and fall on the quarters, odd ones only 3.
        for (int i = 0; i < 8; i++)
            c.Fill(Line(96, 56, 96, i % 2 == 0 ? 66 : 59, 4).Turn(i * 45, 96, 108), Ink.Fade(0.6f));
        // Both halves of the needle share a base at y 108 and have tips 46 away, at 62 and 154.
        // They must turn by the same angle about the same point to stay in one line.
        c.Fill(Polygon(96, 62, 109, 108, 83, 108).Grow(1).Turn(30, 96, 108), Berry);
        c.Fill(Polygon(96, 154, 109, 108, 83, 108).Grow(1).Turn(30, 96, 108), Ink.Shade(0.25f));
        c.Raised(Disc(96, 108, 10), Gold, 98, 118, 2);
    }

    private static void CrossedScreen(Canvas c)
    {
        c.Raised(Box(38, 54, 116, 84, 12), Blue, 54, 138, 4);
        c.Fill(Polygon(84, 78, 116, 96, 84, 114).Grow(3), Cream);
        // Ring and bar are joined into one shape, so no edge shows where they meet. The bar's ends
        // lie about 76 from the middle, within the ring's radius of 88.
        c.Raised(Disc(96, 96, 88).Rim(20).Or(Line(42, 42, 150, 150, 20)), Berry, 8, 184);
    }

    private static void Parcel(Canvas c)
    {
        foreach (int side in new[] { -1, 1 })
        {
            // The loops sit at x 68 and 124 and tilt in opposite directions. They come first, so
            // that the lid covers their lower ends.
            float x = 96 + side * 28;
            c.Raised(Oval(x, 42, 32, 20).Without(Oval(x, 42, 13, 5)).Turn(side * -25, x, 42), Gold, 16, 68);
        }
        c.Raised(Box(32, 84, 128, 96, 10), Leaf.Shade(-0.04f), 84, 180, 4);
        c.Raised(Box(22, 58, 148, 38, 9), Leaf.Shade(0.04f), 58, 96, 4);
        c.Raised(Box(82, 58, 28, 122, 3), Gold, 58, 180);
        Money.Coin(c, 152, 156, 30);
    }

    private static void Badge(Canvas c)
    {
        Field rosette = Disc(64, 64, 52);
        // Twelve discs, 30 degrees apart, scallop the edge. Their centres lie 49 from the middle
        // and their radius is 13, so the rosette reaches 62, from 2 to 126.
        for (int i = 0; i < 12; i++)
            rosette = rosette.Or(Disc(64, 15, 13).Turn(i * 30, 64, 64));
        c.Raised(rosette, Berry, 2, 126, 4);
    }

    /// <summary>
    /// Runs the drawing at once, on a canvas of its own, so nothing carries over from one picture
    /// to the next.
    /// </summary>
    private static Sprite Draw(string name, Action<Canvas> draw, int size = Size)
    {
        var canvas = new Canvas(size, size);
        draw(canvas);
        return new(name, canvas.Picture);
    }
}
