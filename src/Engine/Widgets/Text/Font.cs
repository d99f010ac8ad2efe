using System.Globalization;

namespace Engine.Widgets;

/// <summary>
/// Letters drawn from a distance field, sharp at every size and with an outline where one is wanted.
/// Measuring needs no window.
/// </summary>
public sealed class Font
{
    private const char Missing = '?';
    private static Font? _default;
    private readonly Dictionary<int, Glyph> _glyphs = [];
    private readonly Dictionary<(int, int), float> _kerning = [];

    private Font(Texture texture) => Texture = texture;

    /// <summary>The font of all labels that name no other.</summary>
    public static Font Default
    {
        get => _default ??= Load("fonts/round");
        set => _default = value;
    }

    public Texture Texture { get; }

    /// <summary>The size at which the letters were drawn, in pixels.</summary>
    public float BaseSize { get; private set; }

    /// <summary>How many pixels of the picture the field reaches beyond a letter's edge.</summary>
    public float Reach { get; private set; }

    /// <summary>From the top of a line to its base line, at the base size.</summary>
    public float Ascent { get; private set; }

    public float LineHeight { get; private set; }

    /// <summary>
    /// Reads a picture and the table beside it: one line "font" with base size, reach, ascent, descent and line height, then
    /// "glyph" with code point, x, y, width, height, offsets and advance, and "kern" with two code points and a distance.
    /// </summary>
    public static Font Load(string name)
    {
        Texture texture = Texture.Load(name + ".png");
        texture.Filter = TextureFilter.Linear;
        var font = new Font(texture);
        foreach (string line in File.ReadLines(Application.ContentPath(name + ".txt")))
            font.Read(line.Split('\t'));
        return font;
    }

    /// <summary>The letter, or a question mark for one that the font lacks.</summary>
    public Glyph Get(int codePoint) =>
        _glyphs.TryGetValue(codePoint, out Glyph glyph) ? glyph : _glyphs.GetValueOrDefault(Missing);

    public bool Has(int codePoint) => _glyphs.ContainsKey(codePoint);

    /// <summary>How much closer or further the second letter stands to the first.</summary>
    public float GetKerning(int first, int second) => _kerning.GetValueOrDefault((first, second));

    private void Read(string[] cells)
    {
        switch (cells[0])
        {
            case "font":
                BaseSize = Number(cells[1]);
                Reach = Number(cells[2]);
                Ascent = Number(cells[3]);
                LineHeight = Number(cells[5]);
                break;
            case "glyph":
                float width = Number(cells[4]);
                float height = Number(cells[5]);
                var uv = new Rect(Number(cells[2]) / Texture.Width, 1f - (Number(cells[3]) + height) / Texture.Height,
                    width / Texture.Width, height / Texture.Height);
                _glyphs[int.Parse(cells[1], CultureInfo.InvariantCulture)] =
                    new Glyph(uv, width, height, Number(cells[6]), Number(cells[7]), Number(cells[8]));
                break;
            case "kern":
                _kerning[((int)Number(cells[1]), (int)Number(cells[2]))] = Number(cells[3]);
                break;
        }
    }

    private static float Number(string cell) => float.Parse(cell, CultureInfo.InvariantCulture);
}
