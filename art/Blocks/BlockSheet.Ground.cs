/*
 * Paints the natural ground: grass, earth, rock, sand, snow, liquids and ores, with farmland and
 * roads. Most tiles are a fill with noise laid over it, and the seeds are fixed numbers, so tiles
 * differ by seed and not by a running random state. Overgrown hangs grass or snow over Dirt,
 * Overgrow spreads moss on whatever the tile holds, and Ore sets lumps into Stone. Tufts, Pebbles
 * and Hollow add small marks and need their ground painted first.
 */
using Art.Drawing;

namespace Art.Blocks;

// Earth, rock, ores and what lies on them.
public partial class BlockSheet
{
    protected virtual void GrassTop(Tile t)
    {
        t.Fill(P.Grass);
        t.Mottle(0.14f, 8, 11);
        t.Mottle(0.16f, 16, 12);
        Tufts(t, 52, 13);
    }

    protected virtual void Stone(Tile t)
    {
        t.Fill(P.Stone);
        t.Mottle(0.2f, 4, 8, 21);
        t.Mottle(0.24f, 7, 14, 22);
        t.Crack(5, 4, 9, 23);
        t.Crack(20, 14, 10, 27);
        t.Crack(9, 24, 6, 25);
    }

    protected virtual void Dirt(Tile t)
    {
        t.Fill(P.Dirt);
        t.Mottle(0.16f, 8, 31);
        t.Mottle(0.18f, 16, 32);
        // Lighter pebbles first, then fewer darker ones over them, both in the colour of the earth
        // and at half relief.
        Pebbles(t, P.Dirt, 9, 33, 0.25f, 0.5f);
        Pebbles(t, P.Dirt, 6, 35, -0.2f, 0.5f);
    }

    // Hillsides consist of these: the grass hangs far down, so that they look green and not striped.
    protected virtual void GrassSide(Tile t)
    {
        // GetLock starts from 18 rows, moves a whole lock by up to 4.5, takes 1.5 from its outer
        // columns and adds 1 to the inner ones, then jitters each column by up to 1.25. With both
        // hashes at 0.5 a lock reaches 16, 19, 19 and 16 rows.
        Overgrown(t, P.Grass, 16, 3, 43, GetLock);

        // Each lock is four texels wide and ends in a point.
        static float GetLock(int x) =>
            18 + (Noise.Hash(x / 4, 0, 41) - 0.5f) * 9 + (x % 4 is 0 or 3 ? -1.5f : 1) + (Noise.Hash(x, 1, 41) - 0.5f) * 2.5f;
    }

    protected virtual void SnowyGrassSide(Tile t)
    {
        Overgrown(t, P.Snow, 10, 8, 45, GetWave);

        // Snow ends in a soft wave around row 12. The jitter of up to 1.5 is shared by pairs of
        // columns, which makes the edge coarser than that of grass.
        static float GetWave(int x) => 12 + Noise.Soft(x / 32f, 0, 8, 1, 43) * 2.5f + (Noise.Hash(x / 2, 1, 43) - 0.5f) * 3;
    }

    /// <summary>Earth under a cover that hangs down as far as each column says, and is mottled with so many cells across and down.</summary>
    private void Overgrown(Tile t, Ramp cover, int across, int down, int seed, Func<int, float> getReach)
    {
        // The earth comes first because the cover leaves it bare below its reach and casts its
        // shadow on it.
        Dirt(t);
        for (int x = 0; x < Size; x++)
        {
            int reach = (int)MathF.Round(getReach(x));
            for (int y = 0; y < reach; y++)
            {
                float patch = Noise.Soft(x / 32f, y / 32f, across, down, seed) * 0.3f;
                // The light falls by 0.3 from top to tip, the first row gets an extra 0.2 and the
                // last two lose 0.15. At a reach of 18 that is 0.32 in row 0 and about -0.31 in
                // row 17. With a reach of 0 the loop is skipped, so nothing is divided by it.
                float light = 0.12f - 0.3f * y / reach + (y == 0 ? 0.2f : 0) - (y > reach - 3 ? 0.15f : 0);
                t.Put(x, y, cover, patch + light);
            }
            t.Shade(x, reach, -0.5f);
            t.Shade(x, reach + 1, -0.25f);
        }
    }

    protected virtual void Sand(Tile t)
    {
        t.Fill(P.Sand);
        // The ripple length of 10.667 is a third of 32, so three whole ripples fit the height. The
        // bend makes one full turn across the width, and so the sand joins at all edges.
        t.Light((x, y) => MathF.Sin((y + MathF.Sin(x * MathF.Tau / 32) * 2.5f) * MathF.Tau / 10.667f), 0.14f);
        t.Mottle(0.2f, 8, 51);
        t.Grain(0.45f, 52, 0.16f);
    }

    protected virtual void Gravel(Tile t)
    {
        t.Stones(P.Gravel, P.Gravel, 7, 7, 55, 0.7f, 0.45f, 0.55f, 0.9f);
    }

    protected virtual void Cobble(Tile t) => t.Stones(P.Cobble, P.Mortar, 4, 4, 61, 1.3f, 0.5f, 0.3f);

    protected virtual void MossyCobble(Tile t)
    {
        Cobble(t);
        Overgrow(t, 62, 0.26f);
    }

    /// <summary>
    /// Paints moss where the noise exceeds less and leaves other texels as they are. Four cells
    /// give the patches, and twelve at 0.45 fray their outline. Moss within 0.25 of the threshold
    /// is darkened as a rim: with less at 0.26, a value of 0.4 is dark and 0.6 is light. It uses
    /// seed and the two numbers after it.
    /// </summary>
    protected void Overgrow(Tile t, int seed, float less)
    {
        for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++)
            {
                float moss = Noise.Soft(x / 32f, y / 32f, 4, 4, seed) + Noise.Soft(x / 32f, y / 32f, 12, 12, seed + 1) * 0.45f;
                if (moss > less)
                    t.Put(x, y, P.Moss, Noise.Soft(x / 32f, y / 32f, 11, 11, seed + 2) * 0.5f + (moss > less + 0.25f ? 0.15f : -0.3f));
            }
    }

    protected virtual void Bedrock(Tile t)
    {
        t.Stones(P.Bedrock, P.Bedrock, 5, 4, 65, 1, 0.6f, 0.7f, 1);
        t.Grain(0.3f, 66);
    }

    protected virtual void Clay(Tile t)
    {
        t.Fill(P.Clay);
        t.Mottle(0.3f, 3, 71);
        t.Mottle(0.16f, 7, 14, 72);
    }

    protected virtual void Snow(Tile t)
    {
        t.Fill(P.Snow);
        t.Light((x, y) => Noise.Soft(x / 32f, y / 32f, 2, 3, 73), 0.9f);
        t.Grain(0.5f, 74, 0.05f);
    }

    // Sides lie in the shade, where white would turn as grey as concrete: a soft edge of snow above a blue shadow.
    protected virtual void SnowSide(Tile t)
    {
        var shadow = new Ramp(P.Snow.Base.Mix(Colour.Hex("8fb4f4"), 0.25f), 0.06f);
        for (int x = 0; x < Size; x++)
        {
            // The edge lies near row 9 and moves by 4 rows per unit of noise. Snow fades from 0.4
            // to about -0.2 above it; the shadow starts again at 0.7 and fades towards -0.4 at the
            // bottom.
            float edge = 9 + Noise.Soft(x / 32f, 0, 4, 1, 76) * 4;
            for (int y = 0; y < Size; y++)
                if (y < edge)
                    t.Put(x, y, P.Snow, 0.4f - 0.6f * y / edge);
                else
                    t.Put(x, y, shadow, 0.7f - 1.1f * (y - edge) / (Size - edge));
        }
        t.Mottle(0.2f, 4, 77);
    }

    protected virtual void Ice(Tile t)
    {
        for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++)
                t.Put(x, y, P.Ice, 0, 0.8f);
        t.Mottle(0.22f, 4, 75);
        // Each streak climbs to the right with a fainter texel beside it. The starts and lengths
        // keep them in the tile: the longest goes from (15, 27) to (26, 16).
        foreach ((int x, int y, int length) in new[] { (3, 13, 9), (6, 14, 5), (15, 27, 12), (19, 27, 6), (22, 9, 6) })
            for (int step = 0; step < length; step++)
            {
                t.Shade(x + step, y - step, 0.65f);
                t.Shade(x + step + 1, y - step, 0.35f);
            }
        t.Crack(14, 2, 8, 76, -0.3f);
    }

    protected virtual void Water(Tile t)
    {
        for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++)
            {
                // One full turn across the tile. The factors 3, 1 and 2 below are whole numbers,
                // so the waves close at the edges; a fraction would leave a seam.
                float a = MathF.Tau / 32;
                float wave = MathF.Sin(y * a * 3 + MathF.Sin(x * a) * 1.4f + MathF.Sin(x * a * 2 + 1) * 0.8f);
                // Crests above 0.82 jump to a tone of 0.55, while the rest stays below 0.15, so
                // they show as thin bright lines.
                t.Put(x, y, P.Water, wave > 0.82f ? 0.55f : wave * 0.18f, 0.72f);
            }
        t.Mottle(0.16f, 4, 77);
    }

    protected virtual void Lava(Tile t)
    {
        t.Fill(P.Lava);
        t.Mottle(0.5f, 4, 81);
        for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++)
            {
                // Above 0.22 the lava has a crust, whose thin rim up to 0.34 glows at 0.6 and
                // which darkens inwards: 0.5 gives -0.15. Below -0.45 the melt is brightened, and
                // in between the mottled fill remains.
                float crust = Noise.Soft(x / 32f, y / 32f, 4, 4, 82) + Noise.Soft(x / 32f, y / 32f, 9, 9, 83) * 0.4f;
                if (crust > 0.22f)
                    t.Put(x, y, P.LavaCrust, crust < 0.34f ? 0.6f : 0.1f - crust * 0.5f);
                else if (crust < -0.45f)
                    t.Shade(x, y, 0.5f);
            }
    }

    protected virtual void Obsidian(Tile t)
    {
        t.Stones(P.Obsidian, P.Obsidian, 3, 4, 85, 0, 0.25f, 0.45f, 1);
        t.Grain(0.9f, 86, 0.05f);
    }

    protected virtual void BlackRock(Tile t)
    {
        t.Fill(P.BlackRock);
        t.Mottle(0.4f, 4, 7, 91);
        t.Mottle(0.25f, 8, 14, 92);
        t.Crack(8, 6, 12, 93);
        t.Crack(23, 18, 9, 94);
    }

    protected virtual void RedRock(Tile t)
    {
        t.Stones(P.RedRock, P.RedRock, 6, 5, 95, 0.6f, 0.4f, 0.4f, 1);
        t.Grain(0.4f, 96);
    }

    protected virtual void SoulSand(Tile t)
    {
        t.Fill(P.SoulSand);
        t.Mottle(0.35f, 6, 97);
        t.Grain(0.3f, 98);
        foreach ((int x, int y, int size) in new[] { (5, 5, 4), (20, 3, 5), (12, 15, 5), (26, 17, 4), (4, 24, 5), (19, 26, 4) })
            Hollow(t, x, y, size, P.SoulSand);
    }

    protected virtual void GlowStone(Tile t)
    {
        t.Stones(P.GlowStone, P.Bronze, 4, 4, 101, 0.9f, 0.35f, 0.5f, 1);
        t.Grain(0.4f, 102, 0.2f);
    }

    /// <summary>
    /// Calls the virtual Stone first, so the ores share its cracks and follow an override of it.
    /// They differ in colour, seed and the number and size of lumps.
    /// </summary>
    private void Ore(Tile t, Ramp ramp, int seed, int groups = 5, float size = 2.5f)
    {
        Stone(t);
        t.Lumps(ramp, seed, groups, size);
    }

    protected virtual void GoldOre(Tile t) => Ore(t, P.Gold, 111);
    protected virtual void IronOre(Tile t) => Ore(t, P.IronOre, 112);
    protected virtual void CoalOre(Tile t) => Ore(t, P.Coal, 113, 6, 2.7f);
    protected virtual void DiamondOre(Tile t) => Ore(t, P.Diamond, 114);
    protected virtual void RubyOre(Tile t) => Ore(t, P.Ruby, 115, 7, 2f);
    protected virtual void LapisOre(Tile t) => Ore(t, P.Lapis, 116, 6, 2.2f);

    protected virtual void DryFarmland(Tile t) => Furrows(t, 0.15f);

    protected virtual void MoistFarmland(Tile t) => Furrows(t, -0.75f);

    /// <summary>
    /// Draws four furrows of 8 rows. Dry and moist earth differ just in the tone of the fill, so
    /// their furrows line up.
    /// </summary>
    protected void Furrows(Tile t, float tone)
    {
        t.Fill(P.Dirt, tone);
        t.Mottle(0.25f, 8, 121);
        t.Light((_, y) => MathF.Sin(y * MathF.Tau / 8), 0.32f);
        t.Grain(0.3f, 122, 0.3f);
    }

    protected virtual void DirtRoad(Tile t)
    {
        t.Fill(P.Dirt, 0.35f);
        t.Mottle(0.22f, 4, 125);
        Pebbles(t, P.Gravel, 14, 126, 0.3f);
        t.Grain(0.25f, 127, 0.25f);
    }

    protected virtual void Asphalt(Tile t)
    {
        t.Fill(P.Asphalt);
        t.Mottle(0.2f, 4, 128);
        t.Grain(0.7f, 129, 0.3f);
    }

    /// <summary>
    /// Each tuft is a short blade that fades downwards, 0.32, 0.224 and 0.16 for a light one, and
    /// half of them bend right at the tip. The second argument of Hash keeps the draws apart.
    /// Blades may start in the last row and reach y = 33, so Tile has to accept that.
    /// </summary>
    protected static void Tufts(Tile t, int count, int seed)
    {
        for (int i = 0; i < count; i++)
        {
            int x = (int)(Noise.Hash(i, 0, seed) * 32), y = (int)(Noise.Hash(i, 1, seed) * 32);
            float light = Noise.Hash(i, 2, seed) < 0.55f ? 0.32f : -0.34f;
            t.Shade(x, y, light);
            t.Shade(x, y + 1, light * 0.7f);
            if (Noise.Hash(i, 3, seed) < 0.5f)
                t.Shade(x + 1, y + 2, light * 0.5f);
        }
    }

    /// <summary>
    /// Pebbles are two rows high and 2 or 3 wide, lit at the upper left, with a shadow on the row
    /// beneath. Relief scales light and shadow but not the tone. Positions go up to 31, so boxes
    /// and shadows can pass the edge.
    /// </summary>
    protected static void Pebbles(Tile t, Ramp ramp, int count, int seed, float tone, float relief = 1)
    {
        for (int i = 0; i < count; i++)
        {
            int x = (int)(Noise.Hash(i, 0, seed) * 32), y = (int)(Noise.Hash(i, 1, seed) * 32);
            int width = Noise.Hash(i, 2, seed) < 0.5f ? 2 : 3;
            t.Box(x, y, width, 2, ramp, tone);
            t.Shade(x, y, 0.25f * relief);
            for (int k = 0; k < width; k++)
                t.Shade(x + k, y + 2, -0.4f * relief);
        }
    }

    /// <summary>
    /// Skipping the four corners rounds the pit. The top row is darkest at -1 and the rest
    /// brightens downwards, from -0.69 to -0.51 at size 5. The light lip lies on row y + size,
    /// outside the square, so the caller needs one row more than size.
    /// </summary>
    protected static void Hollow(Tile t, int x, int y, int size, Ramp ramp)
    {
        for (int j = 0; j < size; j++)
            for (int i = 0; i < size; i++)
                if ((i != 0 && i != size - 1) || (j != 0 && j != size - 1))
                    t.Put(x + i, y + j, ramp, j == 0 ? -1 : -0.75f + j * 0.06f);
        for (int i = 1; i < size - 1; i++)
            t.Shade(x + i, y + size, 0.4f);
    }
}
