/*
 * Draws a pack of bevelled plates, bolts and glowing lines by overriding BlockSheet's surface
 * methods with the Technology palette. Bark and Facets call the base drawing first and paint over
 * it, while others start with a full coat of their own. Panels serves the three plank surfaces and
 * Gate both door halves, so a change there reaches all of them. The glow colour is a field here
 * and not part of the palette.
 */
using Art.Drawing;

namespace Art.Blocks;

/// <summary>Plates, bolts and veins of light.</summary>
public sealed class TechnologyBlocks() : BlockSheet(PackPalettes.Technology)
{
    private readonly Ramp _glow = new("6ff2f5", 0.16f);

    protected override void Stone(Tile t)
    {
        // A joint of 0 leaves no gap, because the edge distance is never below 0, so the plates
        // touch and only tone and lighting part them.
        t.Stones(P.Stone, P.Stone, 3, 3, 3021, 0, 0.35f, 0.28f, 0.6f);
        t.Mottle(0.15f, 6, 3022);
    }

    // Without jitter the stones settle into a honeycomb.
    protected override void Cobble(Tile t) => t.Stones(P.Cobble, P.Mortar, 4, 4, 3031, 1.2f, 0.45f, 0.2f, 0);

    protected override void GrassTop(Tile t)
    {
        t.Fill(P.Grass);
        t.Mottle(0.35f, 4, 3041);
        Tufts(t, 44, 3042);
        for (int i = 0; i < 7; i++)
            t.Put((int)(Noise.Hash(i, 0, 3043) * 32), (int)(Noise.Hash(i, 1, 3043) * 32), _glow, 0.1f);
    }

    protected override void Bark(Tile t)
    {
        base.Bark(t);
        // Of every 16 rows, 11 are lit and 5 stay bark; a run brightens downwards from -0.5 to
        // -0.5 + 10 × 0.06 = 0.1.
        for (int y = 0; y < Size; y++)
            if (y % 16 < 11)
                t.Put(13 + (int)MathF.Round(Noise.Soft(0, y / 32f, 1, 4, 3045) * 1.5f), y, _glow, -0.5f + y % 16 * 0.06f);
    }

    protected override void Planks(Tile t) => Panels(t, P.Planks, 3051);
    protected override void PinePlanks(Tile t) => Panels(t, P.PinePlanks, 3053);
    protected override void JunglePlanks(Tile t) => Panels(t, P.JunglePlanks, 3055);

    private void Panels(Tile t, Ramp ramp, int seed)
    {
        t.Fill(ramp);
        for (int row = 0; row < 2; row++)
        {
            int top = row * 16, shift = row * 12;
            // The bevel is as wide as the tile, so its right edge wraps round to meet its left: in
            // row 1 column 43 becomes 11, beside 12. That pair forms the joint.
            t.Bevel(shift, top, Size, 16, 0.4f);
            t.Bevel(shift + 3, top + 3, 18, 10, -0.25f);
            for (int x = 24; x < 29; x++)
                t.Put(x + shift, top + 7, P.Mortar, x % 2 * 0.3f);
        }
        t.Mottle(0.14f, 2, 16, seed);
    }

    protected override void Bricks(Tile t)
    {
        t.Bricks(P.Brick, P.BrickMortar, 16, 8, 3061, 0.4f, 0.2f);
        for (int row = 0; row < 4; row++)
            for (int x = 3 + row % 2 * 8; x < 40; x += 16)
                t.Shade(x, row * 8 + 3, -0.6f);
    }

    protected override void StoneBrick(Tile t)
    {
        // Shift 0 has to be given: the default would move the lower row by 8, and the bolts, at 2
        // and 12 within each plate, would miss its corners.
        t.Bricks(P.StoneBrick, P.Mortar, 16, 16, 3065, 0.4f, 0.15f, 0);
        foreach (int y in new[] { 2, 12, 18, 28 })
            foreach (int x in new[] { 2, 12, 18, 28 })
            {
                t.Shade(x, y, -0.7f);
                t.Shade(x + 1, y + 1, 0.2f);
            }
    }

    protected override void Glass(Tile t)
    {
        t.Box(0, 0, Size, Size, P.Steel, -0.1f);
        for (int y = 2; y < 30; y++)
            for (int x = 2; x < 30; x++)
                t.Clear(x, y);
        t.Bevel(0, 0, Size, Size, 0.4f);
        for (int i = 2; i < 9; i++)
        {
            foreach ((int x, int y) in new[] { (i, 2), (2, i), (31 - i, 29), (29, 31 - i) })
                t.Put(x, y, _glow, 0);
        }
    }

    protected override void Ingots(Tile t, Ramp metal, int seed)
    {
        t.Fill(P.Mortar, 0.2f);
        foreach ((int x, int y) in new[] { (1, 1), (17, 1), (1, 17), (17, 17) })
        {
            t.Box(x, y, 14, 14, metal, 0);
            t.Bevel(x, y, 14, 14, 0.5f);
            t.Bevel(x + 4, y + 4, 6, 6, -0.35f);
        }
    }

    protected override void Facets(Tile t, Ramp gem)
    {
        base.Facets(t, gem);
        t.Box(11, 11, 10, 10, gem, 0.75f);
        // The sunk ring lies one texel outside the bright square, which spans 11 to 20, so the
        // square keeps an even tone.
        t.Bevel(10, 10, 12, 12, -0.4f);
    }

    protected override void Weave(Tile t, Ramp wool)
    {
        t.Fill(wool);
        // Checks of 4 × 4 take turns between threads running across and down; either fades from
        // 0.21 on its first texel to -0.21 on its fourth.
        t.Shade((x, y) => (x / 4 + y / 4) % 2 == 0 ? (y % 4 - 1.5f) * -0.14f : (x % 4 - 1.5f) * -0.14f);
    }

    protected override void WoodDoorTop(Tile t)
    {
        Gate(t, true);
        t.Box(8, 8, 16, 8, P.Glass, -0.2f);
        t.Bevel(7, 7, 18, 10, -0.5f);
    }

    protected override void WoodDoorBottom(Tile t)
    {
        Gate(t, false);
        t.Box(25, 2, 4, 6, P.Mortar, 0.1f);
        t.Box(26, 3, 2, 2, P.Emerald, 0.4f);
        t.Bevel(6, 12, 20, 13, 0.4f);
    }

    private void Gate(Tile t, bool top)
    {
        DoorLeaf(t, P.Planks, top);
        t.Box(3, 0, 2, Size, _glow, -0.3f);
        // Darkens the row where the halves meet, the last of the top or the first of the bottom,
        // and comes after the strip so as to cross it.
        for (int x = 0; x < Size; x++)
            t.Shade(x, top ? Size - 1 : 0, -0.5f);
    }

    protected override void FurnaceSide(Tile t)
    {
        t.Fill(P.Steel, -0.3f);
        t.Bevel(0, 0, Size, Size, 0.45f);
        t.Bevel(3, 3, 26, 26, -0.3f);
        for (int y = 10; y < 24; y += 4)
            t.Box(8, y, 16, 1, P.Mortar, 0);
    }

    protected override void SandstoneSide(Tile t)
    {
        t.Bricks(P.Sandstone, P.Mortar, 32, 8, 3071, 0.3f, 0.25f, 0);
        t.Mottle(0.15f, 6, 3072);
    }
}
