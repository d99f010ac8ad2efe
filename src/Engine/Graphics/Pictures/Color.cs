/*
 * Keeps colours as floats for mixing and tinting, which may leave the range of 0 to 1, and cuts
 * them to bytes on the way to Color32.
 */
namespace Engine;

/// <summary>A colour of four floats from 0 to 1, to reckon with.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1f)
{
    public static readonly Color White = new(1f, 1f, 1f);

    public static readonly Color Black = new(0f, 0f, 0f);

    public static readonly Color Clear = new(0f, 0f, 0f, 0f);

    public Vector4 ToVector4() => new(R, G, B, A);

    public Color32 ToColor32() => new(ToByte(R), ToByte(G), ToByte(B), ToByte(A));

    public Color WithAlpha(float alpha) => this with { A = alpha };

    public static Color Lerp(Color from, Color to, float part) => new(
        from.R + (to.R - from.R) * part,
        from.G + (to.G - from.G) * part,
        from.B + (to.B - from.B) * part,
        from.A + (to.A - from.A) * part);

    public static Color operator *(Color a, Color b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);

    /// <summary>
    /// Adding a half before the cast rounds to the nearest step: 0.5 gives 128, and 1 gives 255.5,
    /// cut to 255.
    /// </summary>
    private static byte ToByte(float value) => (byte)(Math.Clamp(value, 0f, 1f) * 255f + 0.5f);
}
