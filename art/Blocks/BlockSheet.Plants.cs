/*
 * Paints plants, crops and bales onto tiles, where a later call in a painter covers or shades what
 * an earlier one left, so the order of calls matters. Solid blocks start with a fill, while grass,
 * flower and crops draw only their own pixels and leave the rest of the tile untouched. Recurring
 * shapes live in helpers: Gourd and GourdTop serve pumpkin and melon, and Blade is the stroke from
 * which grass, flower, wheat and the herbs of root crops are built. The painters share nothing but
 * the palette P; variation comes from Noise with seeds given in the code. Literals such as 31 and
 * 32f assume a tile of 32 pixels.
 */
using Art.Drawing;

namespace Art.Blocks;

// Wood, leaves, crops and fruit.
public partial class BlockSheet
{
    protected virtual void Bark(Tile t)
    {
        t.Fill(P.Bark);
        t.Mottle(0.3f, 8, 3, 301);
        for (int x = 0; x < Size; x += 4)
            for (int y = 0; y < Size; y++)
            {
                // The dark groove and the light edge beside it take the same shift, so that they
                // wander together and stay one pixel apart.
                int shift = (int)MathF.Round(Noise.Soft(x / 32f, y / 32f, 8, 4, 302) * 1.6f);
                t.Shade(x + shift, y, -0.65f);
                t.Shade(x + shift + 1, y, 0.35f);
            }
        t.Grain(0.2f, 303, 0.3f);
    }

    protected virtual void LogEnd(Tile t)
    {
        t.Fill(P.Bark, -0.1f);
        for (int y = 3; y < 29; y++)
            for (int x = 3; x < 29; x++)
            {
                float dx = x - 15.5f, dy = y - 15.5f;
                // The mean of the square and the round distance gives a square with rounded
                // corners. At (3, 15) it is about 12.5, which is wood; at (3, 3) it is (12.5 +
                // 17.7) / 2 = 15.1, beyond 14.2, so the bark stays.
                float radius = MathF.Max(MathF.Abs(dx), MathF.Abs(dy)) * 0.5f + MathF.Sqrt(dx * dx + dy * dy) * 0.5f;
                if (radius > 14.2f)
                    continue;
                // Noise comes only after the outline test, so the rings wobble, about 3.6 pixels
                // apart (2π / 1.75), while the outline keeps its shape.
                radius += Noise.Soft(x / 32f, y / 32f, 4, 4, 305) * 0.7f;
                t.Put(x, y, P.Planks, MathF.Sin(radius * 1.75f) > 0.25f ? -0.35f : 0.2f);
            }
        t.Box(15, 15, 2, 2, P.Planks, -0.7f);
        t.Mottle(0.15f, 6, 306);
    }

    protected virtual void Leaves(Tile t) => Foliage(t, P.Leaves, 311, 3.1f);

    protected virtual void JungleLeaves(Tile t) => Foliage(t, P.JungleLeaves, 313, 4.2f);

    // Leaves lie over each other like shingles, so that a crown has depth although it is solid.
    protected static void Foliage(Tile t, Ramp ramp, int seed, float size)
    {
        t.Fill(ramp, -0.6f);
        const int count = 96;
        for (int i = 0; i < count; i++)
        {
            int cx = (int)(Noise.Hash(i, 0, seed) * 32), cy = (int)(Noise.Hash(i, 1, seed) * 32);
            // Leaves drawn later lie on top and are lighter: the tone climbs from about -0.43 for
            // the first to 0.28 for the last, before the random part. Drawing them in another
            // order would lose the depth.
            float tone = (i / (float)count - 0.6f) * 0.72f + (Noise.Hash(i, 2, seed) - 0.5f) * 0.16f;
            bool slant = Noise.Hash(i, 3, seed) < 0.5f;
            for (int y = -4; y <= 4; y++)
                for (int x = -4; x <= 4; x++)
                {
                    float along = slant ? x + y : x - y, across = slant ? x - y : x + y;
                    // A diamond stretched along one diagonal. It reaches 1.05 * size / 2 pixels
                    // from its centre, about 2 for a size of 4.2, so the window of ±4 is wide
                    // enough up to a size of about 9. Near an edge the pixels passed to Put lie
                    // outside the tile.
                    if (MathF.Abs(along) / size + MathF.Abs(across) / (size * 0.62f) <= 1.05f)
                        t.Put(cx + x, cy + y, ramp, tone + (x + y < 0 ? 0.14f : x + y > 1 ? -0.16f : 0));
                }
        }
    }

    protected virtual void BaleEnd(Tile t)
    {
        t.Fill(P.Straw, -0.1f);
        // Halving the coordinates as integers gives four neighbouring pixels one value, so the
        // straw ends show as 2 × 2 dots.
        t.Shade((x, y) => Noise.Hash(x / 2, y / 2, 321) * 0.7f - 0.35f);
        t.Grain(0.5f, 322, 0.4f);
        t.Bevel(0, 0, Size, Size, 0.25f);
    }

    protected virtual void BaleSide(Tile t)
    {
        t.Fill(P.Straw);
        t.Mottle(0.45f, 4, 32, 323);
        t.Mottle(0.25f, 9, 16, 324);
        foreach (int x in new[] { 7, 22 })
        {
            t.Box(x, 0, 3, Size, P.RedWool, -0.1f);
            for (int y = 0; y < Size; y++)
            {
                t.Shade(x, y, 0.3f);
                // Falls on the straw just right of the three-pixel band, as the band's shadow.
                t.Shade(x + 3, y, -0.5f);
            }
        }
    }

    protected virtual void Sponge(Tile t)
    {
        t.Fill(P.Sponge);
        t.Mottle(0.3f, 6, 325);
        for (int i = 0; i < 16; i++)
        {
            // One pore to each 8 × 8 cell of a 4 × 4 grid, moved at random within it, which
            // spreads them evenly without visible rows. Pore 6 starts from column 2, row 1, at
            // (16, 8).
            int x = i % 4 * 8 + (int)(Noise.Hash(i, 0, 326) * 5), y = i / 4 * 8 + (int)(Noise.Hash(i, 1, 326) * 5);
            Hollow(t, x, y, Noise.Hash(i, 2, 326) < 0.4f ? 4 : 3, P.Sponge);
        }
    }

    protected virtual void CactusSide(Tile t)
    {
        t.Fill(P.Cactus);
        t.Light((x, _) => MathF.Sin(x * MathF.Tau / 8), 0.4f);
        t.Mottle(0.15f, 4, 8, 331);
        for (int i = 0; i < 4; i++)
            for (int y = 2 + i % 2 * 4; y < Size; y += 8)
            {
                t.Put(i * 8 + 2, y, P.Snow, 0);
                t.Shade(i * 8 + 2, y + 1, -0.6f);
            }
    }

    protected virtual void CactusTop(Tile t)
    {
        t.Fill(P.Cactus, 0.15f);
        t.Mottle(0.2f, 5, 333);
        t.Frame(3, 0.4f);
        for (int i = 0; i < 8; i++)
        {
            double angle = i * Math.PI / 4;
            for (int r = 3; r < 11; r++)
                t.Shade(16 + (int)Math.Round(Math.Cos(angle) * r), 16 + (int)Math.Round(Math.Sin(angle) * r), -0.4f);
        }
        t.Box(15, 15, 3, 3, P.Straw, 0.3f);
    }

    protected virtual void CactusBottom(Tile t)
    {
        t.Fill(P.Cactus, -0.3f);
        t.Box(4, 4, 24, 24, P.Straw, 0.2f);
        t.Mottle(0.25f, 5, 335);
    }

    protected virtual void PumpkinSide(Tile t) => Gourd(t, P.Pumpkin, 341);

    protected virtual void MelonSide(Tile t)
    {
        Gourd(t, P.Melon, 343);
        for (int x = 0; x < Size; x += 8)
            for (int y = 0; y < Size; y++)
            {
                // The stripe is two pixels wide and runs near the middle of a rib, since Gourd has
                // its grooves at multiples of 8 and its crests at x = 4, 12, 20 and 28.
                int wobble = (int)MathF.Round(Noise.Soft(x / 32f, y / 32f, 4, 8, 344) * 1.5f);
                t.Shade(x + 3 + wobble, y, -0.55f);
                t.Shade(x + 4 + wobble, y, -0.55f);
            }
    }

    private static void Gourd(Tile t, Ramp ramp, int seed)
    {
        t.Fill(ramp);
        // The sine is zero at x = 0, 8, 16 and 24, so a groove falls on the tile's edge and the
        // four ribs carry on into the next block.
        t.Light((x, _) => MathF.Abs(MathF.Sin(x * MathF.PI / 8)), 0.55f);
        t.Mottle(0.18f, 4, 8, seed);
        for (int x = 0; x < Size; x++)
        {
            t.Shade(x, 0, 0.2f);
            t.Shade(x, Size - 2, -0.15f);
            t.Shade(x, Size - 1, -0.35f);
        }
    }

    protected virtual void PumpkinTop(Tile t)
    {
        GourdTop(t, P.Pumpkin);
        t.Box(13, 13, 6, 6, P.Plant, -0.4f);
        t.Bevel(13, 13, 6, 6, 0.4f);
    }

    protected virtual void MelonEnd(Tile t)
    {
        GourdTop(t, P.Melon);
        t.Box(14, 14, 4, 4, P.Straw, -0.1f);
    }

    private static void GourdTop(Tile t, Ramp ramp)
    {
        t.Fill(ramp);
        for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++)
            {
                float dx = x - 15.5f, dy = y - 15.5f;
                // The cosine makes eight ribs around the centre; the second term darkens towards
                // the lower right, by up to about 0.19 in the corner.
                t.Shade(x, y, MathF.Cos(MathF.Atan2(dy, dx) * 8) * 0.35f - (dx + dy) * 0.006f);
            }
        t.Mottle(0.15f, 6, 346);
    }

    protected virtual void PumpkinFace(Tile t) => Face(t, P.Dark, -0.2f);

    protected virtual void LitPumpkinFace(Tile t) => Face(t, P.Flame, 0.3f);

    private void Face(Tile t, Ramp inside, float tone)
    {
        // Goes through the virtual painter, so a pack that overrides PumpkinSide gets its own skin
        // on both the plain and the lit face.
        PumpkinSide(t);
        string[] face =
        [
            "..........................",
            "...####............####...",
            "..######..........######..",
            "..######..........######..",
            "..######..........######..",
            "...####............####...",
            "............##............",
            "...........####...........",
            "..........................",
            ".##....................##.",
            ".####................####.",
            "..######..######..######..",
            "...####################...",
            ".....######..#########....",
            ".......####..######.......",
        ];
        Stencil(t, face, 3, 8, inside, tone);
    }

    /// <summary>Cuts a shape into the surface: lit at the lower right edge, dark at the upper left.</summary>
    protected static void Stencil(Tile t, string[] shape, int left, int top, Ramp inside, float tone)
    {
        // Cells beyond the shape count as empty, which lets the loops below run one cell past it
        // on all sides to paint the rim. The first row sets the width for all rows, and a shape
        // without rows would throw.
        bool Inside(int x, int y) => y >= 0 && y < shape.Length && x >= 0 && x < shape[y].Length && shape[y][x] == '#';
        for (int y = -1; y <= shape.Length; y++)
            for (int x = -1; x <= shape[0].Length; x++)
            {
                if (Inside(x, y))
                    t.Put(left + x, top + y, inside, tone + (Inside(x, y - 1) && Inside(x - 1, y) ? 0 : -0.4f));
                else if (Inside(x - 1, y) || Inside(x, y - 1))
                    t.Shade(left + x, top + y, 0.35f);
                else if (Inside(x + 1, y) || Inside(x, y + 1))
                    t.Shade(left + x, top + y, -0.4f);
            }
    }

    protected virtual void TallGrass(Tile t)
    {
        for (int i = 0; i < 15; i++)
        {
            int x = 2 + i * 2, height = 12 + (int)(Noise.Hash(i, 0, 351) * 17);
            Blade(t, P.Grass, x, height, (Noise.Hash(i, 1, 351) - 0.5f) * 9, (Noise.Hash(i, 2, 351) - 0.5f) * 0.9f);
        }
    }

    protected virtual void Flower(Tile t)
    {
        Blade(t, P.Plant, 15, 20, 1, -0.2f);
        Blade(t, P.Plant, 16, 20, 1, -0.4f);
        Blade(t, P.Plant, 14, 10, -6, 0.2f);
        Blade(t, P.Plant, 17, 11, 7, 0);
        for (int y = -5; y <= 5; y++)
            for (int x = -5; x <= 5; x++)
            {
                float radius = MathF.Sqrt(x * x + y * y), angle = MathF.Atan2(y, x);
                // The radius swings between 1.9 and 5.3 five times a turn, which makes five
                // petals; the offset of 1.57, a quarter turn, points one of them straight up. The
                // heart, at 1.7, stays inside the narrowest part.
                if (radius < 3.6f + MathF.Cos(angle * 5 + 1.57f) * 1.7f)
                    t.Put(16 + x, 9 + y, radius < 1.7f ? P.Flame : P.Petal, 0.1f - (x + y) * 0.07f);
            }
    }

    /// <summary>
    /// Draws from the bottom row upwards, lighter towards the tip. Only the column is clamped, so a
    /// height above 32 would run to negative rows; a height of zero or less draws nothing.
    /// </summary>
    protected static void Blade(Tile t, Ramp ramp, int x, int height, float lean, float tone)
    {
        for (int i = 0; i < height; i++)
        {
            float rise = i / (float)height;
            // Squaring the rise keeps the foot upright and bends the tip: with a lean of -6 and
            // height 10 the top pixel moves round(-6 * 0.81) = -5.
            int at = x + (int)MathF.Round(lean * rise * rise);
            t.Put(Math.Clamp(at, 0, 31), 31 - i, ramp, tone - 0.35f + rise * 0.6f);
            // The lower part gets a second, darker column on the right, so the blade tapers.
            if (rise < 0.55f)
                t.Put(Math.Clamp(at + 1, 0, 31), 31 - i, ramp, tone - 0.6f + rise * 0.6f);
        }
    }

    private void Wheat(Tile t, int age)
    {
        // Nothing else is yellow or has bright ears, so that one glance tells what to reap, also at dusk.
        bool isRipe = age == 7;
        Ramp ramp = isRipe ? P.Straw : P.Plant;
        float ear = isRipe ? 0.4f : -0.2f;
        int height = 4 + age * 3 + (isRipe ? 2 : 0);
        for (int i = 0; i < 10; i++)
        {
            int x = 1 + i * 3, tall = height + (int)(Noise.Hash(i, age, 361) * 4) - 1;
            Blade(t, ramp, x, tall, (Noise.Hash(i, 2, 361) - 0.5f) * (age + 1) * 0.5f, (Noise.Hash(i, 3, 361) - 0.5f) * 0.4f);
            // The row of the blade's topmost pixel, since Blade ends at 31 - (tall - 1).
            int top = 32 - tall;
            // Negative or zero up to age 3, so ears first show at age 4 with one row and grow to
            // seven rows at age 7. Even rows have one grain and odd rows two, on either side of
            // the stalk.
            for (int k = 0; k < age * 2 - 7; k++)
            {
                t.Put(Math.Clamp(x + k % 2, 0, 31), top + k, ramp, ear + 0.25f - k % 2 * 0.5f);
                if (k % 2 == 1)
                    t.Put(Math.Clamp(x - 1, 0, 31), top + k, ramp, ear);
            }
        }
    }

    private void Roots(Tile t, int age)
    {
        for (int i = 0; i < 4; i++)
            Herb(t, 4 + i * 8, 5 + age * 4, age, i);
    }

    protected virtual void RipeCarrots(Tile t)
    {
        for (int i = 0; i < 4; i++)
        {
            Herb(t, 4 + i * 8, 18, 3, i);
            Crown(t, 4 + i * 8, P.Carrot);
        }
    }

    protected virtual void RipePotatoes(Tile t)
    {
        for (int i = 0; i < 4; i++)
        {
            Herb(t, 4 + i * 8, 15, 4, i);
            Crown(t, 4 + i * 8, P.Potato);
        }
    }

    /// <summary>
    /// Comes after Herb, so that the root covers the feet of the stalks in the bottom four rows.
    /// </summary>
    private static void Crown(Tile t, int x, Ramp ramp)
    {
        t.Box(x - 2, 28, 5, 4, ramp);
        t.Bevel(x - 2, 28, 5, 4, 0.35f);
    }

    private void Herb(Tile t, int x, int height, int age, int seed)
    {
        for (int side = -2; side <= 2; side++)
        {
            // Outer stalks are shorter by an amount that grows with age: at age 3 the factor is 1
            // + 3 / 2 = 2, so the outermost lose 4 pixels. Adding 3 to side keeps the argument of
            // the hash positive.
            int tall = height - Math.Abs(side) * (1 + age / 2) + (int)(Noise.Hash(seed, side + 3, 371) * 3);
            Blade(t, P.Plant, x, tall, side * (1 + age * 0.4f), side * 0.1f);
            if (age < 2)
                continue;
            // Three leaflet pixels sit around the leaned tip, the middle one a row lower. Younger
            // herbs, below age 2, are bare stalks.
            int tip = x + (int)MathF.Round(side * (1 + age * 0.4f));
            for (int k = 0; k < 3; k++)
                t.Put(Math.Clamp(tip - 1 + k, 0, 31), 32 - tall + k % 2, P.Plant, 0.35f - k * 0.2f);
        }
    }
}
