/*
 * Paints the smooth, pale surfaces of one texture pack by overriding drawing methods of
 * BlockSheet, which receives the pack's palette through the constructor. An override gets a Tile
 * and draws on it in layers: a base coat from Fill, Box or Bricks sets material and tone, then
 * Mottle, Shade and Bevel add to the tone. Order matters, since a later coat or Put replaces the
 * tone gathered so far. Surfaces not overridden keep the base sheet's drawing.
 */
using Art.Drawing;

namespace Art.Blocks;

/// <summary>Smooth concrete, parquet and clean lines.</summary>
public sealed class ModernBlocks() : BlockSheet(PackPalettes.Modern)
{
    protected override void Stone(Tile t)
    {
        t.Fill(P.Stone);
        t.Mottle(0.35f, 3, 2021);
        t.Mottle(0.2f, 6, 2022);
        // Four 2 × 2 pits, dark at the upper left and bright at the lower right, stand 16 texels
        // apart, also across the wrapped edge. Put replaces the tone, so the mottling must come
        // first.
        foreach ((int x, int y) in new[] { (7, 7), (23, 7), (7, 23), (23, 23) })
        {
            t.Put(x, y, P.Stone, -0.9f);
            t.Put(x + 1, y, P.Stone, -0.6f);
            t.Put(x, y + 1, P.Stone, -0.6f);
            t.Put(x + 1, y + 1, P.Stone, 0.3f);
        }
    }

    // Pairs of pavers that turn from field to field.
    protected override void Cobble(Tile t)
    {
        t.Fill(P.Mortar);
        for (int field = 0; field < 16; field++)
        {
            int x = field % 4 * 8, y = field / 4 * 8;
            // Adding the row number flips the direction from row to row: field 0 is upright, field
            // 4 gives 4 + 1 = 5 and lies flat. Without it whole columns would share one direction.
            bool upright = (field + field / 4) % 2 == 0;
            for (int half = 0; half < 2; half++)
            {
                int left = x + (upright ? half * 4 : 0), top = y + (upright ? 0 : half * 4);
                // Sizes 3 and 7 leave mortar one texel wide in the 8 × 8 field.
                int width = upright ? 3 : 7, height = upright ? 7 : 3;
                t.Box(left, top, width, height, P.Cobble, (Noise.Hash(field, half, 2031) - 0.5f) * 0.5f);
                t.Bevel(left, top, width, height, 0.2f);
            }
        }
    }

    protected override void GrassTop(Tile t)
    {
        t.Fill(P.Grass);
        t.Shade((x, _) => x < 16 ? 0.05f : -0.05f);
        t.Mottle(0.2f, 6, 2041);
        Tufts(t, 30, 2042);
    }

    protected override void Dirt(Tile t)
    {
        t.Fill(P.Dirt);
        t.Mottle(0.2f, 8, 2045);
        t.Mottle(0.15f, 16, 2047);
        Pebbles(t, P.Dirt, 8, 2046, 0.3f, 0.5f);
    }

    protected override void Planks(Tile t) => Parquet(t, P.Planks, 2051);
    protected override void PinePlanks(Tile t) => Parquet(t, P.PinePlanks, 2053);
    protected override void JunglePlanks(Tile t) => Parquet(t, P.JunglePlanks, 2055);

    private static void Parquet(Tile t, Ramp wood, int seed) => t.Boards(wood, 4, seed, 0.45f, nails: false);

    protected override void Bricks(Tile t) => t.Bricks(P.Brick, P.BrickMortar, 16, 8, 2061, 0.15f, 0.3f);

    protected override void StoneBrick(Tile t)
    {
        t.Bricks(P.StoneBrick, P.Mortar, 32, 16, 2063, 0.25f, 0.25f);
        t.Mottle(0.2f, 4, 2064);
    }

    protected override void Glass(Tile t)
    {
        t.Box(0, 0, Size, Size, P.Glass, 0.2f);
        for (int y = 1; y < 31; y++)
            for (int x = 1; x < 31; x++)
                t.Clear(x, y);
        Gleam(t);
    }

    protected override void Weave(Tile t, Ramp wool)
    {
        t.Fill(wool);
        t.Mottle(0.3f, 5, 2065);
        t.Shade((x, _) => x % 4 == 3 ? -0.25f : x % 4 == 0 ? 0.15f : 0);
    }

    protected override void Ingots(Tile t, Ramp metal, int seed)
    {
        t.Fill(metal);
        // One cell across and 32 down stretches the noise into level streaks, like brushed metal.
        t.Mottle(0.3f, 1, 32, seed);
        t.Bevel(0, 0, Size, Size, 0.55f);
        for (int i = 0; i < Size; i++)
        {
            t.Shade(i, 15, -0.5f);
            t.Shade(i, 16, 0.4f);
        }
    }

    protected override void WoodDoorTop(Tile t)
    {
        DoorLeaf(t, P.Planks, true);
        t.Box(5, 4, 6, 28, P.Glass, 0);
        t.Bevel(4, 3, 8, 30, -0.4f);
        t.Box(25, 20, 2, 12, P.Steel, 0.3f);
    }

    protected override void WoodDoorBottom(Tile t)
    {
        DoorLeaf(t, P.Planks, false);
        t.Box(5, 0, 6, 26, P.Glass, 0);
        // The bevel starts at -2, so its top rows wrap to 30 and 31; the steel plate drawn last
        // covers rows 29 to 31 and hides them.
        t.Bevel(4, -2, 8, 29, -0.4f);
        t.Box(25, 0, 2, 10, P.Steel, 0.2f);
        t.Box(0, 29, Size, 3, P.Steel, 0);
    }

    protected override void FurnaceSide(Tile t)
    {
        t.Fill(P.Steel, 0.2f);
        t.Mottle(0.3f, 1, 32, 2071);
        t.Bevel(0, 0, Size, Size, 0.5f);
    }

    protected override void Sand(Tile t)
    {
        t.Fill(P.Sand);
        t.Mottle(0.4f, 4, 2075);
        t.Grain(0.6f, 2076, 0.12f);
    }

    protected override void SandstoneSide(Tile t)
    {
        t.Bricks(P.Sandstone, P.Sand, 32, 16, 2077, 0.3f, 0.25f);
        t.Mottle(0.2f, 4, 2078);
    }
}
