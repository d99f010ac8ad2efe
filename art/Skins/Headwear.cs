/*
 * Maps the name of each hairstyle, hat or helmet to a function that paints it with up to two
 * ramps. Most entries describe a shape as a test on a Spot, which says whether a cell is covered.
 * Looks that share a shape go through Hair, Beard, Brimmed or Banded, and the small functions
 * between the table and those supply ragged edges, partings, strands and openings. Calls on the
 * painter are chained, and their order counts, because later layers lie over earlier ones.
 */
using Art.Drawing;
using static Art.Skins.Part;

namespace Art.Skins;

/// <summary>Hair, hats and helmets. What sticks out of them is added by the stencil of the same name.</summary>
internal static class Headwear
{
    /// <summary>
    /// Y counts rows from the top, and Out counts columns from the middle of a side to its edge, 0
    /// to 7. An entry that names its last argument _ ignores the second ramp. For Hair, the numbers
    /// after the fringe are the rows covered at the sides and at the back, and the last test, if
    /// given, is the hair that falls on the chest part. An entry can set p.Hair or p.Skin while it
    /// paints, which changes the painter and not just the picture.
    /// </summary>
    public static readonly Dictionary<string, Garment> Table = new()
    {
        ["short"] = (p, a, _) => Hair(p, a, s => 3 + Jag(s) / 2, 6, 11),
        ["spiky"] = (p, a, _) => Hair(p, a, s => 2 + s.X % 3, 6, 11),
        ["slick"] = (p, a, _) => Hair(p, a, s => s.Out > 5 ? 5 : s.Out == 0 ? 4 : 2, 6, 11),
        ["swept"] = (p, a, _) => Hair(p, a, s => s.Out == 7 ? 7 : 6 - s.X / 3, 8, 12),
        ["bob"] = (p, a, _) => Hair(p, a, s => s.Out == 7 ? 13 : 4, 13, 13),
        ["bun"] = (p, a, _) => Hair(p, a, Parted, 7, 12),
        ["buns"] = (p, a, _) => Hair(p, a, Parted, 7, 12),
        ["long"] = (p, a, _) => Hair(p, a, s => s.Out == 7 ? 16 : Parted(s), 17, 17,
            s => s.IsBack && s.Out < 7 && s.Y < 8 + s.X % 3 || s.IsFront && s.Out > 5 && s.Y < s.Out - 1),
        ["pony"] = (p, a, _) => Hair(p, a, s => 3 + (s.X < 6 ? 1 : 0), 7, 16, s => s.IsBack && s.Out < 2 && s.Y < 11 - s.Out),
        ["braids"] = (p, a, b) => Hair(p, a, s => s.Out == 7 ? 16 : Parted(s), 16, 14, s => s.IsFront && s.Out is 5 or 6 && s.Y < 12)
            .Mark(Chest, b, s => s.IsFront && s.Out is 5 or 6 && s.Y == 9, -0.2f),
        ["tails"] = (p, a, _) => Hair(p, a, s => 4 - s.X % 2, 8, 13),
        ["curly"] = (p, a, _) => Hair(p, a, s => s.Out == 7 ? 12 : 3, 12, 14)
            .Cover(Hat, a, s => s.Y < (s.IsFront ? s.Out == 7 ? 9 : 2 : s.Deep < 3 ? 8 : 12) + Jag(s) / 2).Emboss(s => (s.Chance(2, 2, 21) - 0.5f) * 0.12f),
        ["mohawk"] = (p, a, _) => p.Cloth().Cover(Head, p.Hair = a, s => s.Out < 2 && s.Y < (s.IsFront ? 3 : 12)),
        ["mane"] = (p, a, _) => p.Cloth().Cover(Hat, a, s => !s.IsFront && s.Y < 16 || s.IsFront && !Wardrobe.Oval(s, 9f, 7f + s.Y % 2, 7f)).Emboss(Strands),
        ["beard"] = (p, a, _) => Beard(p, a),
        ["longbeard"] = (p, a, _) => Beard(p, a).Cloth().Cover(Chest, a, s => s.IsFront && s.Y < 11 - s.Out * 3 / 2).Emboss(Strands),
        ["muzzle"] = (p, a, _) => p.Cover(Head, a, s => s.IsFront && Wardrobe.Oval(s, 13f, 4.6f, 3.6f)),
        ["face"] = (p, a, _) => p.Cloth().Cover(Head, p.Skin = a, s => s.IsFront && Wardrobe.Oval(s, 10f, 7.2f, 6.6f)),
        ["veil"] = (p, a, _) => p.Cloth().Cover(Head, a, s => s.Y > 10).Cover(Chest, a, s => s.IsFront && s.Out + s.Y < 5),
        ["mask"] = (p, a, _) => p.Cover(Head, a, s => s.IsFront ? s.Y is > 4 and < 11 && !(s.Out == 0 && s.Y > 8) : s.Y is 6 or 7),
        ["cowl"] = (p, a, _) => p.Cloth().Cover(Head, a, s => !(s.IsFront && s.Y > 4 && s.Out < 7 - Math.Max(0, s.Y - 13))),
        ["band"] = (p, a, _) => p.Cloth().Cover(Hat, a, s => s.Y is 3 or 4, 0.15f),
        ["bandana"] = (p, a, _) => p.Cloth().Cover(Hat, a, s => s.Y < 4 + s.Deep / 5 || s.IsBack && s.Out < 2 && s.Y < 12),
        ["cap"] = (p, a, b) => p.Cloth().Cover(Hat, a, s => s.Y < 5).Mark(Hat, b, s => s.Y is 4 or 5 && s.Deep < 4, -0.4f)
            .Mark(Hat, b, s => s.IsFront && s.Out < 1 && s.Y is 1 or 2, 0.5f),
        ["beanie"] = (p, a, b) => Brimmed(p, a, b),
        ["stocking"] = (p, a, b) => Brimmed(p, a, b),
        ["pointed"] = (p, a, b) => Brimmed(p, a, b),
        ["furhat"] = (p, a, b) => p.Cloth().Cover(Hat, a, s => s.Y < 5 || s.Deep > 3 && s.Y < 13).Cover(Hat, b, s => s.IsFront && s.Y < 5).Emboss(Strands),
        ["tophat"] = (p, a, b) => Banded(p, a, b),
        ["widehat"] = (p, a, b) => Banded(p, a, b),
        ["wizard"] = (p, a, b) => Banded(p, a, b),
        ["toque"] = (p, a, b) => Banded(p, a, b),
        ["helmet"] = (p, a, b) => p.Cloth().Cover(Hat, a, s => s.Y < (s.Deep < 3 ? 5 : 9), 0.1f).Mark(Hat, b, s => s.Out < 1 && s.Y < (s.IsFront ? 4 : 8), 0.3f),
        ["casque"] = (p, a, b) => p.Cloth().Cover(Hat, a, s => s.Y < 15 && !(s.IsFront && s.Y > 5 && (s.Out is > 0 and < 6 || s.Out == 0 && s.Y > 10)), 0.1f)
            .Mark(Hat, b, s => s.Y == 4, 0.3f),
        ["helm"] = (p, a, b) => p.Cloth().Cover(Hat, a, s => s.Y < 16 && !(s.IsFront && s.Y is 7 or 8 && s.Out is > 0 and < 6), 0.1f)
            .Mark(Hat, b, s => s.IsFront && (s.Out == 0 || s.Y == 6), 0.4f).Mark(Hat, Dyes.Get("coal"), s => s.IsFront && s.Y is 11 or 13 && s.Out is 2 or 4),
        ["dome"] = (p, a, b) => p.Cloth().Cover(Hat, a, s => s.Y < 16 && !(s.IsFront && Window(s, 0)), 0.1f)
            .Mark(Hat, b, s => s.IsFront && !Window(s, 0) && Window(s, 1) || s.IsFlank && s.X is > 5 and < 10 && s.Y is > 6 and < 11),
        ["hood"] = (p, a, b) => p.Cloth().Cover(Hat, a, s => s.Y < 16 && !(s.IsFront && Arch(s, 0))).Cover(Chest, a, s => s.Y < 2 || s.IsBack && s.Y < 7 - s.Out / 2)
            .Mark(Hat, b, s => s.IsFront && !Arch(s, 0) && Arch(s, 1), 0.35f),
        ["cage"] = (p, a, _) => p.Mark(Hat, a, s => s.Deep < 5 && s.Y is 11 or 14 || s.IsFront && s.Y is > 10 and < 15 && s.Out is 2 or 7),
        ["crown"] = (p, a, b) => p.Cover(Hat, a, s => s.Y is >= 0 and < 4 && (s.Y > 0 || s.U % 4 is 0 or 3), 0.2f).Mark(Hat, b, s => s.Y == 2 && s.U % 4 is 0 or 3),
        ["wreath"] = (p, a, b) => p.Mark(Hat, a, s => s.Y is > 1 and < 5 && (s.U + s.Y) % 3 > 0).Mark(Hat, b, s => s.Y is 2 or 3 && s.U % 5 < 2, 0.3f),
        ["phones"] = (p, a, b) => p.Cover(Hat, b, s => s.Deep is 7 or 8 && s.Y < 7)
            .Cover(Hat, a, s => s.IsFlank && s.Y is > 5 and < 13 && s.Deep is > 3 and < 11 || s.IsFront && s.Out == 7 && s.Y is > 6 and < 12),
        ["visor"] = (p, a, b) => p.Mark(Hat, b, s => s.Y is 7 or 8 || s.Deep < 3 && s.Y is > 5 and < 11, -0.5f)
            .Mark(Hat, a, s => s.IsFront && s.Out < 7 && s.Y is > 6 and < 10).Mark(Hat, a, s => s.IsFront && s.Y is > 6 and < 10 && s.X + s.Y is 11 or 12, 1),
        ["goggles"] = (p, _, b) => p.Mark(Hat, b, s => s.Y is 2 or 3),
    };

    /// <summary>
    /// Gives 0, 1 or 2 for a chance from 0 up to 1. Callers halve it in whole numbers, so only a 2
    /// counts, and about a quarter of the draws make the edge one row longer.
    /// </summary>
    private static int Jag(Spot s) => (int)(s.Chance(2, 99, 25) * 2.6f);

    /// <summary>
    /// Hair parted in the middle: 2 rows at Out 0 and 1, then lower towards the edge, up to 6 at
    /// Out 7. Multiplying before the whole division is what gives the steps between.
    /// </summary>
    private static int Parted(Spot s) => 2 + s.Out * 4 / 7;

    /// <summary>
    /// Taking off a half centres the shift around zero, from -0.04 to 0.04, so the strands don't
    /// change the overall tone.
    /// </summary>
    private static float Strands(Spot s) => (s.Chance(1, 5, 23) - 0.5f) * 0.08f;

    /// <summary>
    /// An opening with cut corners, in rows 4 to 13, whose middle is 8.5. Row 4 is open for Out up
    /// to 4, row 8 up to 5. With grow at 1 each limit moves out by one, so what lies in the larger
    /// window but not in the smaller is a frame, as "dome" uses it.
    /// </summary>
    private static bool Window(Spot s, int grow) => s.Out < 6 + grow && s.Y > 3 - grow && s.Y < 14 + grow && s.Out + Math.Abs(s.Y - 8.5f) < 9 + grow;

    /// <summary>
    /// Narrow at the top and wider below: row 4 is open for Out up to 2, and from row 7 on up to 5.
    /// It has no lower limit, so the caller's own limit on rows ends it. The frame of "hood" comes
    /// from grow, as with Window.
    /// </summary>
    private static bool Arch(Spot s, int grow) => s.Y > 3 - grow && s.Out < Math.Min(6, s.Y - 1) + grow;

    /// <summary>Hair that reaches so many rows down in front, at the sides and behind, and may fall on the shoulders.</summary>
    private static SkinPainter Hair(SkinPainter p, Ramp hair, Func<Spot, int> fringe, int sides, int back, Func<Spot, bool>? fall = null)
    {
        // Also stored on the painter, so the ramp outlasts this call.
        p.Hair = hair;
        // Front cells ask the fringe, cells deeper than 10 count as the back, and the rest are the
        // sides. Short sides get a strip three rows longer at depths 4 and 5: for "short" that is
        // 9 instead of 6. Sides of 9 or more are long enough without it.
        int Reach(Spot s) => s.IsFront ? fringe(s) : s.Deep > 10 ? back + Jag(s) / 2 : sides + (s.Deep is 4 or 5 && sides < 9 ? 3 : 0);
        // Min stops at the 16 rows of the head, as "long" asks for 17. Without a fall the test is
        // false everywhere, so nothing lands on the chest.
        return p.Cloth().Cover(Head, hair, s => s.Y < Math.Min(16, Reach(s))).Cover(Chest, hair, s => fall?.Invoke(s) ?? false).Emboss(Strands);
    }

    /// <summary>
    /// Starts at row 11 in front, or at 12 for Out 3 and 4, and leaves a gap in row 13 around the
    /// middle. At the sides it covers only the part near the face. Unlike Hair, it doesn't set
    /// p.Hair.
    /// </summary>
    private static SkinPainter Beard(SkinPainter p, Ramp hair) => p.Cloth()
        .Cover(Head, hair, s => s.IsFront ? s.Y > (s.Out is 3 or 4 ? 11 : 10) && !(s.Y == 13 && s.Out < 2) : s.Y > 9 && s.Deep < 6).Emboss(Strands);

    /// <summary>
    /// Two rows of cloth over a brim in rows 2 to 4. The emboss shifts every other column by -0.03,
    /// which gives the look of ribs.
    /// </summary>
    private static void Brimmed(SkinPainter p, Ramp cloth, Ramp brim) =>
        p.Cloth().Cover(Hat, cloth, s => s.Y < 2).Cover(Hat, brim, s => s.Y is > 1 and < 5, 0.15f).Emboss(s => s.U % 2 * -0.03f);

    /// <summary>
    /// The felt must go on first, since both marks lie over it. The second one paints rows 3 and 4
    /// in the same felt at -0.3, which sets them off from the crown above the band.
    /// </summary>
    private static void Banded(SkinPainter p, Ramp felt, Ramp band) =>
        p.Cloth().Cover(Hat, felt, s => s.Y < 5).Mark(Hat, band, s => s.Y is 1 or 2).Mark(Hat, felt, s => s.Y is 3 or 4, -0.3f);
}
