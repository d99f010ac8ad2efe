/*
 * Packs four 0 to 255 channels into one int and takes them apart again. The packers all end in
 * PackInt, whose offsets the readers share, so a change of layout must go through those constants.
 * The float readers divide by 255 what the integer readers return. Big-endian conversion reverses
 * the byte order for data that wants red on top.
 */
namespace Tessaly.Foundation;

/// <summary>Colours packed into 32 bits, red in the lowest byte and alpha in the highest.</summary>
public static class Colour
{
    public static readonly int White = PackFloat(1f, 1f, 1f, 1f);
    public static readonly int Black = PackFloat(0f, 0f, 0f, 1f);
    public static readonly int Grey = PackFloat(0.5f, 0.5f, 0.5f, 1f);
    public static readonly int DarkGrey = PackFloat(0.25f, 0.25f, 0.25f, 1f);
    public static readonly int LightGrey = PackFloat(0.75f, 0.75f, 0.75f, 1f);
    public static readonly int Red = PackFloat(1f, 0f, 0f, 1f);
    public static readonly int Green = PackFloat(0f, 1f, 0f, 1f);
    public static readonly int Blue = PackFloat(0f, 0f, 1f, 1f);
    public static readonly int Yellow = PackFloat(1f, 1f, 0f, 1f);
    public static readonly int Cyan = PackFloat(0f, 1f, 1f, 1f);
    public static readonly int Magenta = PackFloat(1f, 0f, 1f, 1f);
    public static readonly int Orange = PackFloat(1f, 0.5f, 0f, 1f);
    public static readonly int SpringGreen = PackFloat(0.5f, 1f, 0f, 1f);
    public static readonly int Turquoise = PackFloat(0f, 1f, 0.5f, 1f);
    public static readonly int Ocean = PackFloat(0f, 0.5f, 1f, 1f);
    public static readonly int Violet = PackFloat(0.5f, 0f, 1f, 1f);
    public static readonly int Raspberry = PackFloat(1f, 0f, 0.5f, 1f);

    private const int RedOffset = 0;
    private const int GreenOffset = 8;
    private const int BlueOffset = 16;
    private const int AlphaOffset = 24;
    private const int AlphaMask = 255 << AlphaOffset;

    /// <summary>
    /// Each channel keeps only its low eight bits, so values out of range wrap instead of clamping:
    /// 256 becomes 0 and -1 becomes 255.
    /// </summary>
    public static int PackInt(int r, int g, int b, int a) =>
        (r & 255) << RedOffset | (g & 255) << GreenOffset | (b & 255) << BlueOffset | (a & 255) << AlphaOffset;

    /// <summary>
    /// The cast cuts the fraction off: 0.5 gives 127.5, stored as 127, which reads back as about
    /// 0.498.
    /// </summary>
    public static int PackFloat(float r, float g, float b, float a) =>
        PackInt((int)(r * 255f), (int)(g * 255f), (int)(b * 255f), (int)(a * 255f));

    public static int RedI(int rgba) => rgba >> RedOffset & 255;

    public static int GreenI(int rgba) => rgba >> GreenOffset & 255;

    public static int BlueI(int rgba) => rgba >> BlueOffset & 255;

    /// <summary>
    /// An alpha of 128 or more makes the int negative, and the shift then drags in sign bits that
    /// the mask removes.
    /// </summary>
    public static int AlphaI(int rgba) => rgba >> AlphaOffset & 255;

    public static float RedF(int rgba) => RedI(rgba) / 255f;

    public static float GreenF(int rgba) => GreenI(rgba) / 255f;

    public static float BlueF(int rgba) => BlueI(rgba) / 255f;

    public static float AlphaF(int rgba) => AlphaI(rgba) / 255f;

    /// <summary>Fills the array, or a new one, with red, blue, green and alpha: blue comes before green.</summary>
    public static float[] ToArray(int rgba, float[]? array = null)
    {
        // A given array is overwritten and returned; it needs at least four places.
        array ??= new float[4];
        (array[0], array[1], array[2], array[3]) = (RedF(rgba), BlueF(rgba), GreenF(rgba), AlphaF(rgba));
        return array;
    }

    public static int ToBigEndian(int rgba) => RedI(rgba) << 24 | GreenI(rgba) << 16 | BlueI(rgba) << 8 | AlphaI(rgba);

    /// <summary>
    /// PackInt's masks drop the higher bytes left by the shifts: for 0x11223344, green arrives as
    /// 0x1122 and is stored as 0x22.
    /// </summary>
    public static int FromBigEndian(int value) => PackInt(value >>> 24, value >>> 16, value >>> 8, value);

    public static int WithAlphaI(int colour, int alpha) => colour & ~AlphaMask | (alpha & 255) << AlphaOffset;

    /// <summary>
    /// Changes the caller's array in place and leaves red, green and blue alone.
    /// </summary>
    public static void WithAlphaI(int[] colours, int alpha)
    {
        for (int i = 0; i < colours.Length; i++)
            colours[i] = WithAlphaI(colours[i], alpha);
    }

    public static string ToString(int rgba) => $"{RedI(rgba)}:{GreenI(rgba)}:{BlueI(rgba)}:{AlphaI(rgba)}";
}
