using Art.Drawing;

namespace Art.Sky;

/// <summary>Sun, moon and stars, in texels as large as those of the blocks.</summary>
public static class SkyPictures
{
    private const int Size = 32;
    private const int Enlarged = 2;

    /// <summary>A small disc in a wide halo. At the horizon the game makes it twice as large, and orange.</summary>
    public static Picture Sun()
    {
        const float disc = 6.1f;
        Colour core = Colour.Hex("fffbe0"), rim = Colour.Hex("ffedae"), halo = Colour.Hex("ffdf94");
        return Draw((dx, dy, radius) =>
        {
            if (radius < disc)
                return radius < disc - 1 ? core : rim;
            float nearness = Math.Clamp((Size / 2f - radius) / (Size / 2f - disc), 0, 1);
            return halo.Fade(0.8f * nearness * MathF.Sqrt(nearness));
        });
    }

    /// <summary>Eight phases side by side, beginning with the full moon, which wanes first.</summary>
    public static Picture Moon()
    {
        var strip = new Picture(8 * Size * Enlarged, Size * Enlarged);
        for (int phase = 0; phase < 8; phase++)
            strip.Paste(MoonPhase(phase), phase * Size * Enlarged, 0);
        return strip;
    }

    public static Picture Star() => Draw((dx, dy, radius) =>
    {
        float cross = MathF.Min(MathF.Abs(dx), MathF.Abs(dy));
        Colour white = Colour.Hex("f4f8ff");
        if (radius < 3.2f)
            return white;
        return cross < 1.2f && radius < 11
            ? white.Fade(0.75f * (1 - radius / 11))
            : white.Fade(0.22f * Math.Clamp(1 - radius / 9, 0, 1));
    });

    private static Picture MoonPhase(int phase)
    {
        var ramp = new Ramp("e9e6d8", 0.12f);
        Colour night = Colour.Hex("39415c");
        // The shadow's edge is half an ellipse; it moves from right to left while the moon wanes.
        float edge = MathF.Cos(phase * MathF.PI / 4);
        return Draw((dx, dy, radius) =>
        {
            if (radius >= 10.5f)
                return Colour.Hex("cfd8ee").Fade(phase == 4 ? 0 : MathF.Floor(Math.Clamp((14.5f - radius) / 4, 0, 1) * 4) / 4 * 0.16f);
            float half = MathF.Sqrt(10.5f * 10.5f - dy * dy);
            bool lit = phase <= 4 ? dx <= half * edge : dx >= -half * edge;
            if (!lit)
                return night.Fade(0.35f);
            float tone = Crater(dx, dy, -3, -4, 2.6f) + Crater(dx, dy, 4, 1, 3.2f)
                + Crater(dx, dy, -4, 5, 2) + Crater(dx, dy, 2.5f, -6.5f, 1.6f);
            return ramp.At(tone - (dx + dy) * 0.012f);
        });
    }

    private static float Crater(float dx, float dy, float cx, float cy, float radius)
    {
        float x = dx - cx, y = dy - cy;
        return x * x + y * y > radius * radius ? 0 : x + y < -radius * 0.5f ? -0.8f : -0.45f;
    }

    private static Picture Draw(Func<float, float, float, Colour> colour)
    {
        var picture = new Picture(Size, Size);
        for (int y = 0; y < Size; y++)
            for (int x = 0; x < Size; x++)
            {
                float dx = x + 0.5f - Size / 2f, dy = y + 0.5f - Size / 2f;
                picture[x, y] = colour(dx, dy, MathF.Sqrt(dx * dx + dy * dy));
            }
        return picture.Enlarge(Enlarged);
    }
}
