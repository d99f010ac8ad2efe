/*
 * Draws how a block cracks, stage by stage. Grow first walks seven branches out from the middle
 * and notes in one shared array when each pixel opens; Paint then renders a stage by comparing
 * those times with the stage's own. So a later stage contains all cracks of the earlier ones.
 */
using Art.Drawing;

namespace Art.Blocks;

/// <summary>The ten stages of a block that breaks, side by side in a strip of sixteen.</summary>
public static class Cracks
{
    private const int Stages = 10;

    public static Picture Paint()
    {
        float[] opened = new float[Tile.Size * Tile.Size];
        // The largest float means that no crack ever reaches the pixel.
        Array.Fill(opened, float.MaxValue);
        for (int branch = 0; branch < 7; branch++)
            Grow(opened, 15, 16, branch * MathF.Tau / 7 + 0.3f, 0, branch, 2);

        var strip = new Picture(16 * Tile.Size, Tile.Size);
        for (int stage = 0; stage < Stages; stage++)
            for (int y = 0; y < Tile.Size; y++)
                for (int x = 0; x < Tile.Size; x++)
                    strip[stage * Tile.Size + x, y] = Texel(opened, x, y, (stage + 1f) / Stages);
        return strip;
    }

    private static Colour Texel(float[] opened, int x, int y, float now)
    {
        if (IsOpen(x, y))
            return new Colour(0.08f, 0.06f, 0.08f, 0.82f);
        // The far lip of a crack catches the light.
        return IsOpen(x - 1, y - 1) ? new Colour(1, 1, 1, 0.28f) : Colour.Clear;

        bool IsOpen(int i, int j) => i is >= 0 and < Tile.Size && j is >= 0 and < Tile.Size && opened[j * Tile.Size + i] <= now;
    }

    private static void Grow(float[] opened, float x, float y, float direction, float time, int seed, int forks)
    {
        for (int step = 0; x is >= 0 and < Tile.Size && y is >= 0 and < Tile.Size; step++)
        {
            int i = (int)y * Tile.Size + (int)x;
            // Where branches cross, the earliest time counts.
            opened[i] = MathF.Min(opened[i], time);
            direction += (Noise.Hash(step / 2, seed, 3) - 0.5f) * 0.95f;
            x += MathF.Cos(direction);
            y += MathF.Sin(direction);
            time += 0.03f + Noise.Hash(seed, 1, 5) * 0.022f;
            // Forks at steps 6, 13, 20 and so on, to alternate sides. The forks argument shrinks
            // with each level and so ends the recursion; the loop ends at the tile's edge.
            if (forks > 0 && step % 7 == 6)
                Grow(opened, x, y, direction + (step % 14 == 6 ? 0.95f : -0.95f), time + 0.05f, seed * 7 + step, forks - 1);
        }
    }
}
