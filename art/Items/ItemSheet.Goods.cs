/*
 * Draws food and raw materials into the icon each method is given, from back to front. Where one
 * drawing serves several goods, the caller passes the ramps. Potato is also the base of two other
 * icons, which add to its finished drawing. Parts that should look like one body are joined with
 * Or before Add, because each Add lights the edges of its own shape.
 */
using Art.Drawing;
using static Art.Drawing.Shapes;

namespace Art.Items;

// Food and raw materials.
public sealed partial class ItemSheet
{
    private readonly Ramp _rawPork = new("ee9a92", 0.13f);
    /// <summary>
    /// Also colours the spider eye and the strands behind it, so a change shows there too.
    /// </summary>
    private readonly Ramp _rawBeef = new("c9403c", 0.15f);
    private readonly Ramp _rawChicken = new("f0c3a6", 0.12f);
    private readonly Ramp _cooked = new("9a5a30", 0.15f);
    private readonly Ramp _roast = new("c9823c", 0.16f);
    private readonly Ramp _rotten = new("8b6a3a", 0.15f);
    private readonly Ramp _mould = new("7f9a3c", 0.16f);

    private void Coal(Icon icon)
    {
        icon.Add(Polygon(8, 10, 15, 5, 24, 8, 28, 16, 24, 25, 13, 27, 5, 20), _p.Coal, 0.1f);
        // The facets are made by tone alone: one lighter, one darker, the rest left as added.
        icon.Shade(Polygon(8, 10, 15, 5, 17, 13, 11, 17), 0.45f);
        icon.Shade(Polygon(17, 13, 28, 16, 24, 25, 16, 21), -0.25f);
        icon.Shine(12, 9, 2);
    }

    private void String(Icon icon)
    {
        // Draws four nested rings. The outer radius starts at 12 and falls by 2.6, and a ring is
        // 1.6 wide, so gaps of 1 stay open between them. The second and fourth ring are darker by
        // 0.35.
        for (int i = 0; i < 4; i++)
            icon.Add(Disc(16, 16, 12 - i * 2.6f, 9 - i * 2.2f).Without(Disc(16, 16, 10.4f - i * 2.6f, 7.4f - i * 2.2f)).Turn(-30),
                _p.Wool, i % 2 * -0.35f, 0.3f);
        icon.Add(Line(22, 22, 28, 27, 1.8f), _p.Wool, -0.1f, 0.2f);
        icon.Shine(9, 12, 3);
    }

    private void Seeds(Icon icon, Ramp ramp)
    {
        (float X, float Y, float Turn)[] seeds =
            [(10f, 9f, 30f), (21f, 8f, -20f), (8f, 20f, -40f), (17f, 17f, 20f), (25f, 19f, 50f), (15f, 26f, -60f)];
        // Each seed turns about its own middle and so keeps its place.
        foreach ((float x, float y, float turn) in seeds)
            icon.Add(Disc(x, y, 2.6f, 3.8f).Turn(turn, x, y), ramp, 0.1f);
        icon.Shine(16, 15);
    }

    private void Ingot(Icon icon, Ramp metal)
    {
        // The body goes first and darkest; the light top and the left end are laid over it, so
        // three tones tell the sides apart.
        icon.Add(Polygon(3, 20, 8, 11, 24, 6, 29, 14, 29, 19, 9, 27), metal, -0.35f, 0.15f);
        icon.Add(Polygon(8, 11, 24, 6, 29, 13.5f, 10, 20), metal, 0.25f, 0.25f);
        icon.Add(Polygon(3, 20, 8, 11, 10.5f, 20, 9, 27), metal, -0.05f, 0.15f);
        icon.Shine(13, 13, 1);
        icon.Shine(14, 13, 1);
        icon.Shine(15, 12, 1);
        icon.Shine(16, 12, 1);
    }

    private void Feather(Icon icon)
    {
        icon.Add(Disc(18, 13, 4.8f, 12).Turn(42, 18, 13), _p.Wool, 0.1f);
        icon.Add(Line(4.5f, 27.5f, 24, 7, 1.6f), _p.Clay, 0, 0);
        // The notches must be cut after the adding, which would fill them again.
        icon.Cut(Polygon(25, 14, 19, 17, 26, 18));
        icon.Cut(Polygon(9, 13, 13, 17, 10, 18));
        icon.Shine(17, 9, 3);
    }

    private void Wheat(Icon icon)
    {
        foreach ((float top, float bottom) in new[] { (10f, 11f), (17f, 15f), (24f, 19f) })
        {
            icon.Add(Line(bottom, 28, top, 12, 1.8f), _p.Straw, -0.2f, 0.2f);
            // Four pairs of grains sit 2.8 apart; the right one hangs 1 lower and is darker.
            for (int k = 0; k < 4; k++)
            {
                icon.Add(Disc(top - 1.8f, 6 + k * 2.8f, 1.8f, 2), _p.Straw, 0.15f);
                icon.Add(Disc(top + 1.8f, 7 + k * 2.8f, 1.8f, 2), _p.Straw, -0.05f);
            }
        }
        icon.Add(Box(10, 21, 20, 24), _p.RedWool, 0, 0.3f);
        icon.Shine(15, 6);
    }

    private void Bread(Icon icon)
    {
        icon.Add(Line(8, 20, 23, 12, 11, 12), _roast, 0.1f);
        // The cuts climb with the loaf: their upper ends lie at 17.5 - 10 * 0.35 = 14, then at
        // about 12.1 and 10.2.
        foreach (float x in new[] { 10f, 15.5f, 21f })
            icon.Add(Line(x - 1, 17.5f - x * 0.35f, x + 2.4f, 22 - x * 0.35f, 2), _p.Paper, -0.1f, 0.2f);
        icon.Shine(7, 15, 1);
        icon.Shine(12, 11, 2);
    }

    private void Stick(Icon icon)
    {
        // The last two numbers are the widths at the ends, so the stick narrows from 4 to 3.4.
        icon.Add(Line(6, 26, 25, 6, 4, 3.4f), _p.Planks, 0.1f);
        icon.Shine(12, 18, 4);
    }

    private void Diamond(Icon icon)
    {
        icon.Add(Polygon(9, 5, 23, 5, 30, 13, 16, 29, 2, 13), _p.Diamond, 0);
        icon.Shade(Polygon(9, 5, 16, 5, 11, 13, 2, 13), 0.4f);
        icon.Shade(Polygon(21, 13, 30, 13, 16, 29), -0.45f);
        icon.Shade(Polygon(11, 13, 21, 13, 16, 29), 0.15f);
        // Tones add up: in row 13 the dark right facet is lowered by 0.45 + 0.25 = 0.7.
        icon.Shade(Box(3, 12.6f, 29, 13.6f), -0.25f);
        icon.Shine(9, 9, 3);
    }

    private void Chop(Icon icon, Ramp meat, Ramp fat)
    {
        icon.Add(Line(22, 12, 28.5f, 5, 3.2f), _p.Wool, 0.1f);
        icon.Add(Disc(27.5f, 4, 2.2f).Or(Disc(29, 7, 2)), _p.Wool, 0.1f);
        icon.Add(Disc(13, 18, 10.5f, 9.5f).Or(Disc(20, 13.5f, 6.5f)), fat, 0.05f);
        // The meat is smaller than the fat beneath it: its left edge lies at 13.6 - 7.8 = 5.8
        // against 13 - 10.5 = 2.5, so a rim of fat stays visible.
        icon.Add(Disc(13.6f, 18.2f, 7.8f, 6.6f).Or(Disc(19.5f, 14.2f, 4)), meat, 0.1f);
        icon.Shade(Line(9, 19, 13, 15, 1.2f).Or(Line(12, 22, 17, 17, 1.2f)), -0.35f);
        icon.Shine(12, 14, 2);
    }

    private void Steak(Icon icon, Ramp meat, Ramp fat)
    {
        // Fat and meat need the same turn, or the rim between them would become uneven.
        icon.Add(Disc(14, 15, 11, 9).Or(Disc(22, 20, 7, 6)).Turn(-15), fat, 0);
        icon.Add(Disc(14, 15, 8.6f, 6.6f).Or(Disc(22, 20, 4.6f, 3.8f)).Turn(-15), meat, 0.1f);
        icon.Shade(Line(10, 17, 17, 12, 1.2f).Or(Line(14, 21, 23, 15, 1.2f)), -0.45f);
        icon.Shine(9, 14, 3);
    }

    private void Drumstick(Icon icon, Ramp meat)
    {
        icon.Add(Line(6, 26, 14, 18, 3), _p.Wool, 0.1f);
        icon.Add(Disc(5, 24, 2.4f).Or(Disc(8, 27, 2.4f)), _p.Wool, 0.1f);
        // The width falls from 15 to 6 along the line, which makes the club shape and covers the
        // upper end of the bone.
        icon.Add(Line(20, 12, 13, 19, 15, 6), meat, 0);
        icon.Shine(16, 9, 3);
    }

    private void RottenFlesh(Icon icon)
    {
        icon.Add(Polygon(4, 13, 11, 6, 17, 9, 25, 5, 28, 14, 23, 18, 26, 25, 15, 24, 10, 28, 8, 21), _rotten, 0.1f);
        icon.Add(Disc(12, 13, 3.2f, 2.6f).Or(Disc(21, 12, 2.6f)).Or(Disc(17, 20, 3, 2.2f)), _mould, 0, 0.3f);
        icon.Shine(10, 9, 2);
    }

    private void Leather(Icon icon)
    {
        icon.Add(Polygon(5, 5, 11, 8, 21, 8, 27, 5, 29, 11, 25, 16, 29, 25, 23, 28, 16, 25, 9, 28, 3, 25, 7, 16, 3, 11), _p.BrownWool, 0.15f);
        // The crease runs along x = 16, about which the outline of the hide is symmetrical.
        icon.Shade(Box(15.4f, 10, 16.6f, 23), -0.3f);
        icon.Shine(9, 12, 2);
    }

    private void Carrot(Icon icon)
    {
        icon.Add(Line(21, 10, 26, 4, 3, 2).Or(Line(20, 10, 19, 3, 3, 2)).Or(Line(22, 11, 29, 10, 3, 2)), _p.Plant, 0.1f);
        // Added after the leaves, so the root covers where they start; it narrows from 10 to 1.5.
        icon.Add(Line(19, 13, 5, 27, 10, 1.5f), _p.Carrot, 0.1f);
        icon.Shade(Line(13, 15, 16, 17, 1).Or(Line(14, 21, 12, 19, 1)), -0.4f);
        icon.Shine(15, 13, 2);
    }

    private void Potato(Icon icon, Ramp skin)
    {
        icon.Add(Disc(16, 16, 12, 8.5f).Turn(-35), skin, 0.05f);
        icon.Shade(Box(11, 18, 13, 19).Or(Box(19, 12, 21, 13)).Or(Box(18, 20, 20, 21)), -0.6f);
        icon.Shine(12, 13, 3);
    }

    private void BakedPotato(Icon icon)
    {
        Potato(icon, _roast);
        // Add replaces ramp and tone, so marks of the potato under the opening vanish. The
        // negative relief makes it look sunken.
        icon.Add(Disc(16, 15, 7, 2.8f).Turn(-35), _p.Flame, 0.5f, -0.2f);
        icon.Add(Disc(16, 15, 2, 1.6f), _p.Wool, 0.2f, 0.1f);
    }

    private void PoisonousPotato(Icon icon)
    {
        Potato(icon, _mould);
        icon.Add(Line(21, 10, 24, 5, 2, 1.6f).Or(Line(10, 21, 7, 25, 2, 1.6f)), _p.Plant, 0.2f);
    }

    private void SpiderEye(Icon icon)
    {
        icon.Add(Line(10, 23, 4.5f, 27, 4, 2).Or(Line(13, 26, 10, 29.5f, 3, 1.6f)), _rawBeef, -0.3f);
        icon.Add(Disc(17.5f, 14.5f, 11), _rawBeef, 0.05f);
        icon.Add(Disc(18.5f, 13.5f, 6.4f), _p.Flame, 0.1f, 0.25f);
        // The pupil turns about the middle it shares with the iris and so stays centred.
        icon.Add(Disc(18.5f, 13.5f, 2, 5.4f).Turn(20, 18.5f, 13.5f), _p.Dark, 0, 0.1f);
        icon.Shine(12, 9, 3);
    }

    private void Egg(Icon icon)
    {
        // The narrow disc reaches up to 15.5 - 11 = 4.5 and the wide one down to 19 + 9.5 = 28.5;
        // joined, they taper towards the top.
        icon.Add(Disc(16, 19, 8.5f, 9.5f).Or(Disc(16, 15.5f, 6.8f, 11)), _p.Paper, 0.2f);
        icon.Shade(Disc(20, 21, 1.4f).Or(Disc(14, 24, 1.2f)).Or(Disc(18, 13, 1)), -0.4f);
        icon.Shine(12, 13, 2);
    }
}
