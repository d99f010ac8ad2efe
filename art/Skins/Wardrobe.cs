/*
 * Maps each word to a delegate that paints one garment or pattern on a SkinPainter with two ramps,
 * a and b. Find looks a word up among the clothes, then the patterns, then the headwear. Clothes
 * choose their pixels by part of the body with small tests on a Spot, several of them shared
 * helpers below. Patterns name no part: they only call Print and Emboss, so where they land is up
 * to the painter. The skin and head entries also store the painter's skin ramp, which torn reads
 * back later.
 */
using static Art.Skins.Part;

namespace Art.Skins;

/// <summary>What figures wear around their bodies, by the words of the table.</summary>
public static class Wardrobe
{
    /// <summary>
    /// Y is -1 on a part's top and its height on the underside, so "Y &lt; 9" takes in the top and
    /// "Y &gt; 17" the underside, while a range such as "&gt; 12 and &lt; 20" leaves out both.
    /// Edges come from asking a test again one column further in: the trim of a jacket is where
    /// Opening fails at Out but holds at Out - 1, which is Out 4 in row 0 and Out 2 from row 6
    /// down. The buckle of the belt spans rows 18 to 20 at Out 0 and 1, less Out 0 in row 19, which
    /// leaves a ring. Shoes with equal ramps lower the tone of the sole, or it would not stand out.
    /// </summary>
    private static readonly Dictionary<string, Garment> Clothes = new()
    {
        ["skin"] = (p, a, _) =>
        {
            // Torn and the stencil letters m and n read this ramp, so they show this skin only
            // when they are painted after it.
            p.Skin = a;
            p.Cloth().Cover(Head, a, All).Cover(Chest, a, All).Cover(Arm, a, All).Cover(Leg, a, All);
            // Two pixels on either side of the head, in rows 7 and 8. They use the skin's own ramp
            // at a lower tone, so they suit whatever colour is given.
            p.Mark(Head, a, s => s.IsFlank && s.Deep == 7 && s.Y is > 6 and < 10, -0.7f);
        },
        ["head"] = (p, a, _) => p.Cloth().Cover(Head, p.Skin = a, All),
        ["belly"] = (p, a, _) => p.Cloth().Cover(Chest, a, s => s.IsFront && Oval(s, 12.5f, 6f, 11f)),
        ["tank"] = (p, a, _) => p.Cloth().Cover(Chest, a, s => !Neck(s, 4) && !(s.Y < 5 && s.Out > 5)),
        ["tee"] = (p, a, b) => p.Cloth().Cover(Chest, a, s => !Neck(s, 2)).Cover(Arm, b, s => s.Y < 9, -0.1f),
        ["shirt"] = (p, a, b) => p.Cloth().Cover(Chest, a, s => !Neck(s, 2)).Cover(Arm, b, s => s.Y < 20, -0.1f),
        ["suit"] = (p, a, _) => p.Cloth().Cover(Chest, a, All).Cover(Arm, a, s => s.Y < 20, -0.1f).Cover(Leg, a, All, -0.1f),
        ["jacket"] = (p, a, b) => p.Cloth().Cover(Chest, a, s => s.Y < 22 && !Opening(s)).Cover(Arm, a, s => s.Y < 20, -0.1f)
            .Mark(Chest, b, s => s.IsFront && s.Y < 22 && !Opening(s) && Opening(s with { Out = s.Out - 1 }), 0.4f),
        ["coat"] = (p, a, b) => p.Cloth().Cover(Chest, a, s => !Opening(s)).Cover(Arm, a, s => s.Y < 20, -0.1f)
            .Cover(Leg, a, s => s.Y < 11 && !(s.IsFront && s.X > 5))
            .Mark(Chest, b, s => s.IsFront && !Opening(s) && Opening(s with { Out = s.Out - 1 }), 0.3f)
            .Mark(Leg, b, s => s.IsFront && s.X == 5 && s.Y < 11, 0.3f),
        ["vest"] = (p, a, _) => p.Cloth().Cover(Chest, a, s => s.Y < 20 && !(s.IsFront && s.Out < 3)),
        ["apron"] = (p, a, _) => p.Cloth().Cover(Chest, a, s => s.IsFront && (s.Out < 5 && s.Y > 5 || s.Out == 4) || s.Y is 15 or 16)
            .Cover(Leg, a, s => s.IsFront && s.X > 1 && s.Y < 9),
        ["overalls"] = (p, a, b) => p.Cloth().Cover(Chest, a, s => s.Y > 15 || s.Out is 3 or 4 || s.IsFront && s.Out < 5 && s.Y > 7)
            .Cover(Leg, a, All).Mark(Chest, b, s => s.IsFront && s.Out == 3 && s.Y == 8, 0.5f),
        ["tabard"] = (p, a, b) => p.Cloth().Cover(Chest, a, s => s.Out < 6 && !Neck(s, 2)).Cover(Leg, a, s => s.Y < 9 && Inner(s) < 5)
            .Mark(Chest, b, s => s.Out == 5).Mark(Leg, b, s => s.Y < 9 && Inner(s) == 4 || s.Y == 8 && Inner(s) < 5),
        ["plate"] = (p, a, b) => p.Cloth().Cover(Chest, a, s => s.Y < 20 && !Neck(s, 1))
            .Mark(Chest, a, s => s.IsFront && s.X is 3 or 4 && s.Y is > 2 and < 9, 0.9f)
            .Mark(Chest, b, s => s.Y is 13 or 16 or 19 || s.IsFront && s.Y == 11 - s.Out / 3, -0.6f),
        ["pants"] = (p, a, _) => p.Cloth().Cover(Chest, a, s => s.Y > 20).Cover(Leg, a, All),
        ["shorts"] = (p, a, _) => p.Cloth().Cover(Chest, a, s => s.Y > 19).Cover(Leg, a, s => s.Y < 9),
        ["skirt"] = (p, a, b) => Skirt(p, a, b, 10),
        ["gown"] = (p, a, b) => Skirt(p, a, b, 22),
        ["cape"] = (p, a, b) => p.Cloth().Cover(Chest, a, s => s.Deep > 5 || s.Y < 2 && s.Out > 2).Cover(Leg, a, s => s.Deep > 6 && s.Y < 15)
            .Cover(Arm, a, s => s.Y < 2).Emboss(s => s.IsBack && s.U % 4 == 0 ? -0.05f : 0).Mark(Chest, b, s => s.IsFront && s.Y is 1 or 2 && s.Out is 3 or 4, 0.4f),
        ["mantle"] = (p, a, _) => p.Cloth().Cover(Chest, a, s => s.Y < 8 - s.Out / 3 + s.U % 2).Cover(Arm, a, s => s.Y < 5 + s.U % 2),
        ["pauldrons"] = (p, a, b) => p.Cloth().Cover(Arm, a, s => s.Y < 7, 0.15f).Mark(Arm, b, s => s.Y is 3 or 6, -0.5f),
        ["cuffs"] = (p, a, _) => p.Cover(Arm, a, s => s.Y is > 16 and < 20),
        ["bracers"] = (p, a, b) => p.Cover(Arm, a, s => s.Y is > 12 and < 20).Mark(Arm, b, s => s.Y is 14 or 17, -0.5f),
        ["gloves"] = (p, a, _) => p.Cloth().Cover(Arm, a, s => s.Y > 17).Mark(Arm, a, s => s.Y == 18, 0.5f),
        ["gauntlets"] = (p, a, b) => p.Cloth().Cover(Arm, a, s => s.Y > 12).Mark(Arm, b, s => s.Y is 13 or 14, 0.4f),
        ["claws"] = (p, a, _) => p.Mark(Arm, a, s => s.Y is > 20 and < 24 && s.X % 3 == 1).Mark(Leg, a, s => s.IsFront && s.Y > 21 && s.X % 3 == 0),
        ["socks"] = (p, a, b) => p.Cloth().Cover(Leg, a, s => s.Y > 12).Mark(Leg, b, s => s.Y is 14 or 16),
        ["shoes"] = (p, a, b) => p.Cover(Leg, a, s => s.Y > 19).Mark(Leg, b, s => s.Y > 22, a == b ? -0.7f : 0),
        ["boots"] = (p, a, b) => p.Cover(Leg, a, s => s.Y > 14).Mark(Leg, b, s => s.Y is 15 or 16, 0.4f).Mark(Leg, a, s => s.Y > 22, -0.7f),
        ["sandals"] = (p, a, _) => p.Mark(Leg, a, s => s.Y > 22 || s.Y is 15 or 18 or 21),
        ["knees"] = (p, a, _) => p.Cover(Leg, a, s => s.Deep < 3 && s.Y is > 8 and < 14 && (s.IsFlank || s.Out < 3), 0.1f),
        ["seams"] = (p, a, _) => p.Mark(Leg, a, s => s.Y is >= 0 and < 20 && (s.Side == Side.Right && s.X is 3 or 4 || s.IsFront && s.X == 0))
            .Mark(Arm, a, s => s.Y < 18 && (s.Side == Side.Right && s.X is 3 or 4 || s.IsFront && s.X == 0)),
        ["bands"] = (p, a, _) => p.Mark(Chest, a, s => s.Y is 13 or 14).Mark(Arm, a, s => s.Y is 13 or 14).Mark(Leg, a, s => s.Y is 11 or 12),
        ["belt"] = (p, a, b) => p.Cover(Chest, a, s => s.Y is > 17 and < 21)
            .Mark(Chest, b, s => s.IsFront && s.Out < 2 && s.Y is > 17 and < 21 && !(s.Out == 0 && s.Y == 19), 0.4f),
        ["knot"] = (p, a, _) => p.Cover(Chest, a, s => s.Y is > 16 and < 20 || s.IsFront && s.Y > 19 && s.Out - (s.Y - 20) / 2 is 1 or 2),
        ["sash"] = (p, a, _) => p.Cover(Chest, a, s => Across(s, 2)),
        ["strap"] = (p, a, b) => p.Mark(Chest, a, s => Across(s, 1)).Mark(Chest, b, s => Across(s, 0) && s.Y % 4 == 1, 0.5f),
        ["scarf"] = (p, a, b) => p.Cloth().Cover(Chest, a, s => s.Y < 4 || s.IsFront && s.X is > 9 and < 14 && s.Y < 14)
            .Print(b, s => s.Y < 4 ? s.U % 4 < 2 : s.Y % 4 < 2),
        ["collar"] = (p, a, _) => p.Mark(Chest, a, s => s.IsFront ? Neck(s, 5) && !Neck(s, 2) : s.Y < 1 && s.Out < 5),
        ["lapels"] = (p, a, _) => p.Mark(Chest, a, s => s.IsFront && s.Y < 18 && (s.X + s.Y / 2 is 11 or 12 || s.Y < 8 && s.X - s.Y / 2 is 3 or 4)),
        ["buttons"] = (p, a, _) => p.Mark(Chest, a, s => s.IsFront && s.Out == 0 && s.Y % 5 < 2 && s.Y is > 4 and < 18),
        ["zip"] = (p, a, _) => p.Mark(Chest, a, s => s.IsFront && (s.X == 8 && s.Y is > 1 and < 21 || s.Y == 15 && s.Out is > 2 and < 6)),
        ["yoke"] = (p, a, _) => p.Cover(Chest, a, s => s.Y < 10 - s.Out && !Neck(s, 2)).Cover(Arm, a, s => s.Y < 3),
        ["circuits"] = (p, a, _) => p.Mark(Chest, a, s => !s.IsFlank && (s.Y < 6 && s.Out == 5 || s.Y is > 5 and < 10 && s.Out == 10 - s.Y || s.Y is > 9 and < 18 && s.Out == 1), 0.4f)
            .Mark(Arm, a, s => s.X == 3 && s.Y is > 2 and < 12 || s.Y == 12, 0.4f).Mark(Leg, a, s => s.X == 3 && s.Y is > 1 and < 9 || s.Y == 9, 0.4f),
        ["icing"] = (p, a, _) => p.Mark(Arm, a, s => s.Y + Math.Abs(s.U % 4 - 2) is 16 or 17).Mark(Leg, a, s => s.Y + Math.Abs(s.U % 4 - 2) is 17 or 18)
            .Mark(Chest, a, s => s.Y + Math.Abs(s.U % 4 - 2) is 21 or 22),
        ["shell"] = (p, a, b) => p.Cloth().Cover(Chest, a, s => s.Deep > 2 || s.Out > 6).Print(b, s => Brick(s, 6, 5), -0.6f),
    };

    /// <summary>
    /// These tests use U and V, the place in the cell, so a pattern runs on from one side to the
    /// next where those are neighbours in the cell. Dots are two by two, and each band of five rows
    /// shifts them by three: columns 0 and 1 in row 0, then 3 and 4 in row 5. The wire of the
    /// lights hangs in row 2 at column 0 and in row 4 at column 8, since the distance from column 8
    /// is divided by 3. Half needs opposite tests in front and behind, because X starts at the left
    /// edge of each side as one looks at it. Cracks are bricks whose joints are pushed about by
    /// chance.
    /// </summary>
    private static readonly Dictionary<string, Garment> Patterns = new()
    {
        ["stripes"] = (p, a, _) => p.Print(a, s => s.V % 6 is 2 or 3),
        ["hoops"] = (p, a, _) => p.Print(a, s => s.V % 8 < 4),
        ["bars"] = (p, a, _) => p.Print(a, s => (s.U + 1) % 4 < 2),
        ["pinstripes"] = (p, a, _) => p.Print(a, s => s.U % 3 == 0),
        ["swirl"] = (p, a, _) => p.Print(a, s => (s.U + s.V) % 8 < 3),
        ["checks"] = (p, a, _) => p.Print(a, s => (s.U / 4 + s.V / 4) % 2 == 0),
        ["plaid"] = (p, a, _) => p.Print(a, s => s.U % 5 == 0 || s.V % 5 == 0).Print(a, s => s.U % 5 == 0 && s.V % 5 == 0, -0.7f),
        ["dots"] = (p, a, _) => p.Print(a, s => s.V % 5 < 2 && (s.U + s.V / 5 * 3) % 6 < 2),
        ["specks"] = (p, a, b) => p.Print(a, s => s.Chance(1, 1, 3) < 0.05f, 0.4f).Print(b, s => s.Chance(1, 1, 4) < 0.03f, 0.4f),
        ["zigzag"] = (p, a, b) => p.Print(a, s => (s.V + Math.Abs(s.U % 4 - 2)) % 10 is 6 or 7).Print(b, s => s.V % 10 == 0 && s.U % 2 == 0),
        ["patches"] = (p, a, b) => p.Print(a, s => s.Chance(3, 3, 31) < 0.3f).Print(b, s => s.Chance(4, 2, 32) < 0.12f),
        ["half"] = (p, a, _) => p.Print(a, s => s.Side == Side.Left || s.IsFront && s.X > 7 || s.IsBack && s.X < 8),
        ["torn"] = (p, _, _) => p.Print(p.Skin, s => s.Chance(3, 2, 33) < 0.13f, -0.2f),
        ["stitches"] = (p, a, _) => p.Print(a, s => s.V % 11 == 5 || s.V % 11 is 4 or 6 && s.U % 3 == 0),
        ["cracks"] = (p, a, _) => p.Print(a, s => Brick(s with { U = s.U + (int)(s.Chance(99, 2, 5) * 3), V = s.V + (int)(s.Chance(3, 99, 6) * 3) }, 9, 8), 0.2f),
        ["lights"] = (p, a, b) => p.Print(Dyes.Get("gold"), s => (s.V + Math.Abs(s.U % 16 - 8) / 3) % 8 == 4, -0.2f)
            .Print(a, s => s.U % 8 is 1 or 2 && s.V % 8 is 4 or 5, 0.4f).Print(b, s => s.U % 8 is 5 or 6 && s.V % 8 is 5 or 6, 0.4f),
        ["rainbow"] = (p, _, _) =>
        {
            // The order here is the order of the bands downwards, and the length sets how soon
            // they repeat.
            string[] colours = ["red", "orange", "yellow", "green", "sky", "violet"];
            // Bands are three rows high, but the added 2 leaves one red row at the top: row 0 is
            // red, 1 to 3 orange, 4 to 6 yellow, and red returns in 16 to 18. The lambdas share
            // the one variable i, so Print must run the test before it returns; kept for later, it
            // would see the final i.
            for (int i = 0; i < colours.Length; i++)
                p.Print(Dyes.Get(colours[i]), s => (s.V + 2) / 3 % colours.Length == i);
        },
        ["fur"] = (p, _, _) => p.Emboss(s => (Drawing.Noise.Hash(s.U, (s.V + s.U % 3) / 3, 11) - 0.5f) * 0.1f),
        ["scales"] = (p, _, _) => p.Emboss(s => (s.V % 3, (s.U + s.V / 3 * 2) % 4) switch { (2, 1 or 2) or (1, 0) => -0.07f, (0, 1 or 2) => 0.035f, _ => 0 }),
        ["mail"] = (p, _, _) => p.Emboss(s => (s.U + s.V) % 2 == 0 ? 0.05f : -0.08f),
        ["knit"] = (p, _, _) => p.Emboss(s => s.U % 2 == 0 ? 0.015f : -0.03f),
        ["quilt"] = (p, _, _) => p.Emboss(s => s.V % 4 == 3 ? -0.08f : s.V % 4 == 0 ? 0.04f : 0),
        ["bricks"] = (p, _, _) => p.Emboss(s => Brick(s, 8, 6) ? -0.11f : (s.Chance(4, 3, 13) - 0.5f) * 0.05f),
        ["wraps"] = (p, _, _) => p.Emboss(s => (s.V + s.U % 16 / 5) % 3 == 0 ? -0.12f : 0.01f),
        ["ribs"] = (p, _, _) => p.Emboss(s => s.U % 4 == 3 ? -0.08f : 0.01f),
    };

    /// <summary>
    /// The first table that has the word wins, so a headwear word that is also in Clothes or
    /// Patterns can't be reached. Case matters, and a word in none of them gives null.
    /// </summary>
    public static Garment? Find(string word) =>
        Clothes.GetValueOrDefault(word) ?? Patterns.GetValueOrDefault(word) ?? Headwear.Table.GetValueOrDefault(word);

    /// <summary>Inside an ellipse around the middle column.</summary>
    internal static bool Oval(Spot s, float row, float halfWidth, float halfHeight) =>
        MathF.Pow((s.Out + 0.5f) / halfWidth, 2) + MathF.Pow((s.Y - row) / halfHeight, 2) < 1;

    /// <summary>
    /// Accepts the top and underside of a part too, which tests on Y often leave out.
    /// </summary>
    private static bool All(Spot _) => true;

    /// <summary>
    /// A V in the front that narrows by one column a row: size 2 takes Out 0 to 2 in row 0 and 0 to
    /// 1 in row 1, and nothing lower. The collar is the difference between sizes 5 and 2, so it
    /// fits around the neck of a tee or shirt.
    /// </summary>
    private static bool Neck(Spot s, int size) => s.IsFront && s.Out + s.Y <= size && s.Y < size;

    /// <summary>
    /// The gap takes Out 0 to 3 in rows 0 to 2, one less in rows 3 to 5, and 0 to 1 from there
    /// down. Without the lower limit of 2 it would close further down.
    /// </summary>
    private static bool Opening(Spot s) => s.IsFront && s.Out < Math.Max(2, 4 - s.Y / 3);

    // Columns from where the legs meet.
    private static int Inner(Spot s) => s.IsFront ? 7 - s.X : s.IsBack ? s.X : 99;

    /// <summary>
    /// A slanting band around column 2 in row 0 and column 14 in row 19, with halfWidth columns to
    /// either side. The back counts X from the other edge, so that the band continues the one in
    /// front. On the top, where Y is -1, the whole-number division gives 0 and the band stays at
    /// column 2.
    /// </summary>
    private static bool Across(Spot s, int halfWidth) =>
        !s.IsFlank && s.Y < 20 && Math.Abs((s.IsBack ? 15 - s.X : s.X) - 2 - s.Y * 2 / 3) <= halfWidth;

    /// <summary>
    /// True on the joints, not on the bricks. Each course is moved by half a width: at 8 by 6 the
    /// upright joints are in columns 0 and 8, then 4 and 12, then 0 and 8 again. Multiplying before
    /// halving keeps odd widths in step, as two courses of 9 move by exactly 9.
    /// </summary>
    private static bool Brick(Spot s, int width, int height) => s.V % height == 0 || (s.U + s.V / height * width / 2) % width == 0;

    /// <summary>
    /// The length counts rows down the leg, and the hem is the last two of them: rows 8 and 9 for
    /// 10, rows 20 and 21 for 22. When cloth and hem are the same ramp, a lower tone keeps the hem
    /// visible. Every fourth column is embossed as a fold.
    /// </summary>
    private static void Skirt(SkinPainter p, Drawing.Ramp cloth, Drawing.Ramp hem, int length) =>
        p.Cloth().Cover(Chest, cloth, s => s.Y > 17).Cover(Leg, cloth, s => s.Y < length).Emboss(s => s.U % 4 == 1 ? -0.045f : 0)
            .Mark(Leg, hem, s => s.Y >= length - 2 && s.Y < length, cloth == hem ? -0.4f : 0);
}
