/*
 * Paints reusable surfaces onto a Tile through extension methods that keep no state of their own.
 * Bricks, Stones and Boards begin with Fill, which wipes earlier layers, so they belong first;
 * Mottle, Grain, Lumps, Crack and Frame work over what is already there. Variation comes from
 * Noise, keyed by position or item number and the seed, and some methods also draw on neighbouring
 * seeds such as seed + 1. Coordinates may run past the edge, because Tile wraps them.
 */
using Art.Drawing;

namespace Art.Blocks;

/// <summary>Surfaces that many tiles share.</summary>
public static class Patterns
{
    private const int Size = Tile.Size;

    /// <summary>Soft patches of lighter and darker tone.</summary>
    public static void Mottle(this Tile tile, float amount, int cells, int seed) =>
        tile.Mottle(amount, cells, cells, seed);

    /// <summary>
    /// Dividing by Size turns the position into a fraction of the tile, so the cell counts say how
    /// finely the noise is divided across and down; unequal counts stretch the patches.
    /// </summary>
    public static void Mottle(this Tile tile, float amount, int cellsX, int cellsY, int seed) =>
        tile.Shade((x, y) => amount * Noise.Soft(x / (float)Size, y / (float)Size, cellsX, cellsY, seed));

    /// <summary>Single texels that stand out a little.</summary>
    public static void Grain(this Tile tile, float amount, int seed, float share = 0.5f) =>
        tile.Shade((x, y) => Noise.Hash(x, y, seed) < share ? amount * (Noise.Hash(x, y, seed + 1) * 2 - 1) : 0);

    /// <summary>Rows of stones with mortar between; each stone has a tone of its own.</summary>
    public static void Bricks(this Tile tile, Ramp brick, Ramp mortar, int width, int height, int seed,
        float relief = 0.25f, float spread = 0.25f, int shift = -1)
    {
        tile.Fill(mortar, -0.1f);
        // Any negative shift means half a brick; 0 is a real value and lines up the upright
        // joints.
        if (shift < 0)
            shift = width / 2;
        for (int row = 0; row < Size / height; row++)
            for (int column = 0; column < Size / width; column++)
            {
                // A shifted brick runs over the right edge and wraps. With width 32 and shift 16,
                // row 1 covers 16 to 46, which is 16 to 31 and 0 to 14, leaving column 15 as the
                // joint.
                int left = column * width + row % 2 * shift, top = row * height;
                float tone = (Noise.Hash(column, row, seed) - 0.5f) * 2 * spread;
                tile.Box(left, top, width - 1, height - 1, brick, tone);
                tile.Bevel(left, top, width - 1, height - 1, relief);
            }
    }

    /// <summary>Rounded stones that fill the tile like a jigsaw.</summary>
    public static void Stones(this Tile tile, Ramp stone, Ramp gap, int across, int down, int seed,
        float joint = 1.3f, float relief = 0.5f, float spread = 0.3f, float jitter = 0.75f)
    {
        tile.Fill(gap, -0.2f);
        float[] heights = new float[Size * Size];
        for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++)
            {
                (float edge, float tone) = NearestStone(x + 0.5f, y + 0.5f, across, down, seed, jitter);
                if (edge < joint)
                    continue;
                // The rim starts at 0.35 above the gap's 0, giving a visible step, and levels off
                // at 1 once the edge value is 1.95 past the joint.
                heights[y * Size + x] = MathF.Min(1, (edge - joint) / 3 + 0.35f);
                tile.Put(x, y, stone, (tone - 0.5f) * 2 * spread);
            }
        // Has to wait for the whole array, since lighting compares neighbours on both sides of a
        // texel.
        tile.Light((x, y) => heights[y * Size + x], relief);
    }

    /// <summary>Boards across the tile, with grain, gaps and staggered ends.</summary>
    public static void Boards(this Tile tile, Ramp wood, int count, int seed, float spread = 0.15f, bool ends = true, bool nails = true)
    {
        tile.Fill(wood);
        int height = Size / count;
        for (int board = 0; board < count; board++)
        {
            int top = board * height;
            float tone = (Noise.Hash(board, 0, seed) - 0.5f) * 2 * spread;
            for (int y = top; y < top + height; y++)
                for (int x = 0; x < Size; x++)
                {
                    float grain = Noise.Soft(x / (float)Size, y / (float)Size, 3, Size, seed + board);
                    tile.Shade(x, y, tone + grain * 0.18f);
                }
            for (int x = 0; x < Size; x++)
            {
                tile.Shade(x, top, 0.22f);
                tile.Shade(x, top + height - 1, -0.65f);
            }
            if (!ends)
                continue;
            // For a hash from 0 up to 1, even boards end between 4 and 11 and odd ones between 20
            // and 27, so neighbouring joints stay apart and the nails at end - 2 and end + 3 fall
            // within the tile.
            int end = (int)(Noise.Hash(board, 1, seed) * 8) + board % 2 * 16 + 4;
            for (int y = top; y < top + height - 1; y++)
            {
                tile.Shade(end, y, -0.55f);
                tile.Shade(end + 1, y, 0.15f);
            }
            if (!nails)
                continue;
            tile.Shade(end - 2, top + height / 2 - 1, -0.5f);
            tile.Shade(end + 3, top + height / 2 - 1, -0.5f);
        }
    }

    /// <summary>Lumps of another material in small groups, with a dark rim below and one bright spot.</summary>
    public static void Lumps(this Tile tile, Ramp ramp, int seed, int groups = 5, float size = 2.5f)
    {
        for (int group = 0; group < groups; group++)
        {
            // The groups sit on a slanted grid with some play, so that they keep apart.
            float cx = (group * 0.4f + 0.1f + Noise.Hash(group, 0, seed) * 0.12f) * Size;
            float cy = (group / (float)groups + 0.08f + Noise.Hash(group, 1, seed) * 0.08f) * Size;
            tile.Lump(ramp, (int)cx, (int)cy, size * (0.9f + Noise.Hash(group, 2, seed) * 0.35f));
            float side = Noise.Hash(group, 3, seed) < 0.5f ? -1 : 1;
            tile.Lump(ramp, (int)(cx + side * size * 1.7f), (int)(cy + size * 1.25f), size * 0.62f);
            if (Noise.Hash(group, 4, seed) < 0.55f)
                tile.Lump(ramp, (int)(cx - side * size * 1.5f), (int)(cy + size * 1.5f), size * 0.5f);
        }
    }

    private static void Lump(this Tile tile, Ramp ramp, int cx, int cy, float radius)
    {
        int reach = (int)radius + 2;
        for (int y = -reach; y <= reach; y++)
            for (int x = -reach; x <= reach; x++)
            {
                // Blends square and diamond distance into a rough octagon: a texel 2 to the side
                // counts 2 × 0.87 = 1.74, one 2 off both ways 1 + 1.48 = 2.48.
                float distance = MathF.Max(MathF.Abs(x), MathF.Abs(y)) * 0.5f + (MathF.Abs(x) + MathF.Abs(y)) * 0.37f;
                if (distance <= radius)
                    tile.Put(cx + x, cy + y, ramp, -(x + y) / radius * 0.36f);
                else if (distance <= radius + 1)
                    tile.Shade(cx + x, cy + y, x + y > 0 ? 0.12f : -0.4f);
            }
        // At the default size the main lump and the second, of radius 1.55, get a highlight; the
        // third, at 1.25, is too small.
        if (radius > 1.4f)
            tile.Put(cx - (int)(radius * 0.4f), cy - (int)(radius * 0.4f), ramp, 0.95f);
    }

    /// <summary>A thin line that wanders down the tile.</summary>
    public static void Crack(this Tile tile, int x, int y, int length, int seed, float amount = -0.35f)
    {
        for (int i = 0; i < length; i++)
        {
            tile.Shade(x, y, amount);
            tile.Shade(x + 1, y + 1, -amount * 0.4f);
            float turn = Noise.Hash(i, 0, seed);
            x += turn < 0.35f ? -1 : turn > 0.6f ? 1 : 0;
            // One number steers both steps, and every range moves at least one way: 0.2 goes left,
            // 0.5 down, 0.7 down and right, 0.9 only right.
            y += turn is > 0.3f and < 0.85f ? 1 : 0;
        }
    }

    /// <summary>A raised frame round the tile with a sunk middle.</summary>
    public static void Frame(this Tile tile, int width, float relief = 0.35f)
    {
        tile.Bevel(0, 0, Size, Size, relief);
        tile.Bevel(width, width, Size - 2 * width, Size - 2 * width, -relief);
    }

    /// <summary>
    /// Finds the two nearest stone centres among the 5 × 5 cells around the point. The edge value
    /// is the difference of their distances: 0 midway between two stones and growing towards a
    /// centre.
    /// </summary>
    private static (float Edge, float Tone) NearestStone(float x, float y, int across, int down, int seed, float jitter)
    {
        float cellX = Size / (float)across, cellY = Size / (float)down;
        int column = (int)(x / cellX), row = (int)(y / cellY);
        float first = float.MaxValue, second = float.MaxValue, tone = 0;
        for (int j = row - 2; j <= row + 2; j++)
            for (int i = column - 2; i <= column + 2; i++)
            {
                // The hashes use the wrapped cell so that opposite edges see the same stones,
                // while the centre uses the unwrapped one so that distances carry on across the
                // edge.
                int wi = Noise.Wrap(i, across), wj = Noise.Wrap(j, down);
                float px = (i + 0.5f + (Noise.Hash(wi, wj, seed) - 0.5f) * jitter + (wj % 2 == 0 ? 0.25f : -0.25f)) * cellX;
                float py = (j + 0.5f + (Noise.Hash(wi, wj, seed + 1) - 0.5f) * jitter) * cellY;
                float distance = MathF.Sqrt((px - x) * (px - x) + (py - y) * (py - y));
                if (distance < first)
                {
                    second = first;
                    first = distance;
                    tone = Noise.Hash(wi, wj, seed + 2);
                }
                else if (distance < second)
                    second = distance;
            }
        return (second - first, tone);
    }
}
