/*
 * Holds a colour as four floats and offers the arithmetic for painting with it. Mix and Fade work
 * directly on the stored parts, while Shade goes through the Oklab space and back, so that equal
 * amounts look like equal steps of lightness. Each operation returns a new value.
 */
namespace Art.Drawing;

/// <summary>A colour with alpha; its parts run from 0 to 1.</summary>
public readonly record struct Colour(float R, float G, float B, float A = 1)
{
    public static readonly Colour Clear = new(0, 0, 0, 0);

    /// <summary>Reads "RRGGBB" or "RRGGBBAA".</summary>
    public static Colour Hex(string text)
    {
        // Six digits are moved up by one byte and given full alpha: "72c043" becomes 72C043FF, so
        // red is 114 / 255 = 0.447. Text that isn't hex throws.
        uint value = Convert.ToUInt32(text, 16);
        if (text.Length == 6)
            value = value << 8 | 0xFF;
        return new((value >> 24) / 255f, (value >> 16 & 255) / 255f, (value >> 8 & 255) / 255f, (value & 255) / 255f);
    }

    public Colour Fade(float alpha) => this with { A = A * alpha };

    /// <summary>
    /// The share isn't clamped: above 1 the result goes on past the other colour. Alpha is mixed
    /// too.
    /// </summary>
    public Colour Mix(Colour other, float share) => new(
        R + (other.R - R) * share, G + (other.G - G) * share, B + (other.B - B) * share, A + (other.A - A) * share);

    /// <summary>Changes the lightness as the eye sees it: shadows turn cooler, lights warmer.</summary>
    public Colour Shade(float amount)
    {
        (float l, float a, float b) = ToLab();
        // The limits keep shaded colours just short of black and white.
        float light = Math.Clamp(l + amount, 0.03f, 0.99f);
        // Colour strength follows lightness: going from 0.5 to 0.4 keeps 0.8 of it, never less
        // than 0.6 or more than 1.05. The floor of 0.01 avoids a division by zero for black.
        float keep = Math.Clamp(light / Math.Max(l, 0.01f), 0.6f, 1.05f);
        return FromLab(light, a * keep + amount * 0.02f, b * keep + amount * 0.08f) with { A = A };
    }

    private (float L, float A, float B) ToLab()
    {
        // The matrices expect linear light, so the sRGB curve has to be undone first.
        float r = Linear(R), g = Linear(G), b = Linear(B);
        float l = MathF.Cbrt(0.4122214708f * r + 0.5363325363f * g + 0.0514459929f * b);
        float m = MathF.Cbrt(0.2119034982f * r + 0.6806995451f * g + 0.1073969566f * b);
        float s = MathF.Cbrt(0.0883024619f * r + 0.2817188376f * g + 0.6299787005f * b);
        return (0.2104542553f * l + 0.7936177850f * m - 0.0040720468f * s,
            1.9779984951f * l - 2.4285922050f * m + 0.4505937099f * s,
            0.0259040371f * l + 0.7827717662f * m - 0.8086757660f * s);
    }

    private static Colour FromLab(float light, float a, float b)
    {
        // Cubing undoes the cube roots of ToLab.
        float l = Cube(light + 0.3963377774f * a + 0.2158037573f * b);
        float m = Cube(light - 0.1055613458f * a - 0.0638541728f * b);
        float s = Cube(light - 0.0894841775f * a - 1.2914855480f * b);
        return new(
            Encoded(4.0767416621f * l - 3.3077115913f * m + 0.2309699292f * s),
            Encoded(-1.2684380046f * l + 2.6097574011f * m - 0.3413193965f * s),
            Encoded(-0.0041960863f * l - 0.7034186147f * m + 1.7076147010f * s));
    }

    private static float Cube(float x) => x * x * x;

    private static float Linear(float c) => c <= 0.04045f ? c / 12.92f : MathF.Pow((c + 0.055f) / 1.055f, 2.4f);

    private static float Encoded(float c)
    {
        // A shaded colour can fall outside what sRGB can show, so its parts are cut to the range
        // here.
        c = Math.Clamp(c, 0, 1);
        return c <= 0.0031308f ? c * 12.92f : 1.055f * MathF.Pow(c, 1 / 2.4f) - 0.055f;
    }
}
