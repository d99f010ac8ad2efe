/*
 * Paints the view back to front on one small picture, so the order of the calls in Paint decides
 * what hides what. Sky fills the whole picture, the clouds are blended over it, and each later
 * layer is drawn from its own top edge down to the bottom, covering what lies behind. Hills works
 * in columns, takes its pixels from Ground and sets trees as it goes. The variation comes from
 * Noise.Hash with a seed for each range. At the end the picture is enlarged by Texel.
 */
using Art.Drawing;

namespace Art.Brand;

/// <summary>The view behind splash and menu: terraced hills by a lake on a fresh morning, in large texels.</summary>
public static class Landscape
{
    /// <summary>
    /// Hills walks in columns of 8 pixels, so Width must stay a multiple of 8 (400 gives 50
    /// columns), or a strip at the right would be left without ground.
    /// </summary>
    private const int Width = 400, Height = 225, Texel = 4;

    public static Picture Paint()
    {
        var picture = new Picture(Width, Height);
        Sky(picture);
        Cloud(picture, 40, 46, 62);
        Cloud(picture, 276, 30, 36);
        Cloud(picture, 338, 52, 56);
        // From here each range starts lower and has more detail than the one before, which makes
        // it look nearer. The lake must come after the two far ranges, which it covers from row
        // 168, and before the third, which sinks to let it show.
        Hills(picture, 128, 22, 1.1f, new("a9cfd6", 0.05f), 0, 11);
        Hills(picture, 146, 20, 3.3f, new("8cc09a", 0.07f), 0.25f, 12);
        Lake(picture, 168);
        Hills(picture, 172, 17, 5.1f, new("6fae52", 0.09f), 0.5f, 13, 118, 262);
        Hills(picture, 200, 11, 0.4f, new("549a3d", 0.11f), 1, 14);
        return picture.Enlarge(Texel);
    }

    private static void Sky(Picture picture)
    {
        Colour top = Colour.Hex("5aaee4"), low = Colour.Hex("fdeecb");
        for (int y = 0; y < Height; y++)
            for (int x = 0; x < Width; x++)
            {
                // A pinch of order between the bands keeps them from looking like stripes.
                float dither = ((x + y * 2) % 4 - 1.5f) * 0.012f;
                // The height is cut into 18 bands. The dither is at most 0.018, about a third of a
                // band (0.056), so it only mixes pixels near a border.
                float share = MathF.Floor(Math.Clamp(y / 160f + dither, 0, 1) * 18) / 18;
                // Squaring keeps the blue longer: halfway down, a share of 0.5 mixes in only 0.25
                // of the low colour.
                Colour colour = top.Mix(low, share * share);
                // The sun is a flat disc up to radius 15, with a halo in rings 6 wide around it.
                // At radius 20 the halo's share is 4 * 0.08 = 0.32, and beyond 38 it is 0.
                float dx = x - 350.5f, dy = y - 92.5f, radius = MathF.Sqrt(dx * dx + dy * dy);
                if (radius < 15)
                    colour = Colour.Hex("fffbe6");
                else if (radius < 44)
                    colour = colour.Mix(Colour.Hex("fff3c4"), MathF.Floor((44 - radius) / 6) * 0.08f);
                picture[x, y] = colour;
            }
    }

    private static void Cloud(Picture picture, int left, int top, int width)
    {
        // Four bars of 5 rows make a cloud. With a width of 62 their insets are 20, 10, 0 and 7
        // and their lengths 27, 46, 58 and 43; the last bar is thinner in colour, as the
        // underside.
        for (int part = 0; part < 4; part++)
        {
            int inset = new[] { width / 3, width / 6, 0, width / 8 }[part];
            int length = width - inset - new[] { width / 4, width / 10, 4, width / 5 }[part];
            for (int y = 0; y < 5; y++)
                for (int x = 0; x < length; x++)
                    picture.Blend(left + inset + x, top + part * 5 + y, new Colour(1, 1, 1, part == 3 ? 0.6f : 0.88f));
        }
    }

    private static void Lake(Picture picture, int top)
    {
        for (int y = top; y < Height; y++)
            for (int x = 0; x < Width; x++)
            {
                // Dividing x by 7 gives seven neighbours the same hash, so glints are short level
                // dashes. The limit falls from 0.12 at the shore to 0.008 in the bottom row, so
                // they grow rare towards the viewer.
                bool glint = Noise.Hash(x / 7, y, 21) < 0.12f - (y - top) * 0.002f;
                picture[x, y] = Colour.Hex("5fb4dc").Mix(Colour.Hex("3f86bd"), (y - top) / 40f).Mix(Colour.Hex("fff4d0"), glint ? 0.6f : 0);
            }
    }

    // Hills end at the shore: between "from" and "to" the ground sinks below the lake.
    private static void Hills(
        Picture picture, float height, float swing, float phase, Ramp ramp, float detail, int seed, int from = 0, int to = 0)
    {
        const int step = 8;
        for (int column = 0; column < Width / step; column++)
        {
            // For 118 to 262 the middle is 190 and the reach 72. Column 23 (x = 184) gives (72 -
            // 6) / 16 * 8 = 33 pixels of sink, and columns outside the span give 0. When "to" is 0
            // the range doesn't sink.
            float middle = (from + to) / 2f, reach = (to - from) / 2f;
            float sink = to > 0 ? Math.Clamp((reach - MathF.Abs(column * step - middle)) / 16, 0, 6) * 8 : 0;
            float wave = MathF.Sin(column * 0.21f + phase) * swing + MathF.Sin(column * 0.53f + phase * 2) * swing * 0.4f;
            // Rounding to multiples of 4 turns the two sines into terraces.
            int top = (int)MathF.Round((height + wave + sink) / 4) * 4;
            for (int y = Math.Max(0, top); y < Height; y++)
                for (int x = column * step; x < (column + 1) * step; x++)
                    picture[x, y] = Ground(x, y, top, ramp, detail, seed);
            // Detail is also the size of the trees, so a range with detail 0 has none. Trees stand
            // only where the ground doesn't sink. The next column is painted afterwards, so its
            // ground covers any part of a crown that hangs below its top.
            if (detail > 0 && sink == 0 && Noise.Hash(column, 1, seed) < 0.2f)
                Tree(picture, column * step + 4, top, detail, ramp, seed + column);
        }
    }

    private static Colour Ground(int x, int y, int top, Ramp ramp, float detail, int seed)
    {
        int depth = y - top;
        // The fine grain grows with detail and fades out on far hills, while the patches of 4 by 4
        // pixels are equally strong on all.
        float grain = (Noise.Hash(x, y, seed) - 0.5f) * 0.7f * detail + (Noise.Hash(x / 4, y / 4, seed + 1) - 0.5f) * 0.5f;
        if (depth < 1)
            return ramp.At(0.6f);
        // The ground darkens for 40 rows below the bright top row and then stays even, so tall
        // slopes don't run into black.
        return ramp.At(0.15f + grain * 0.6f - Math.Min(depth, 40) * 0.012f);
    }

    private static void Tree(Picture picture, int x, int foot, float size, Ramp ground, int seed)
    {
        // Size 1 gives a trunk of at least 18 and a crown of at least 11; size 0.25 gives at least
        // 9 and 5. The 2 and the 3 pick separate hashes, so height and crown vary on their own.
        int height = (int)(7 + 11 * size + Noise.Hash(seed, 2, 5) * 7 * size), crown = (int)(4 + 7 * size + Noise.Hash(seed, 3, 5) * 2);
        Ramp leaves = new(ground.Base.Mix(Colour.Hex("2f6f35"), 0.5f), 0.1f), bark = new(ground.Base.Mix(Colour.Hex("6d4a30"), 0.7f), 0.1f);
        for (int y = foot - height; y < foot; y++)
            for (int i = 0; i < 1 + (int)(size * 2.4f); i++)
                picture.Blend(x + i, y, bark.At(i == 0 ? 0.3f : -0.3f));
        for (int y = -crown; y <= crown; y++)
            for (int i = -crown; i <= crown; i++)
            {
                // Corners are cut in steps.
                if (Math.Abs(i) + Math.Abs(y) > crown * 1.55f)
                    continue;
                // Up and to the left, i + y is negative and the tone rises, so light falls from
                // there, as on the trunk with its brighter first column.
                float tone = -(i + y) / (float)crown * 0.4f + (Noise.Hash((x + i) / 2, (foot + y) / 2, seed) - 0.5f) * 0.7f;
                picture.Blend(x + i + 1, foot - height + y, leaves.At(tone));
            }
    }
}
