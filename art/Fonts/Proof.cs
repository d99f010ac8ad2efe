/*
 * Reads back the picture and table that FontSheet saves and sets sample lines on a page. Page
 * loads the font, fills the background and calls Write for each line; Write moves the pen from
 * letter to letter, and Draw turns the distance field into soft-edged ink through Sample.
 */
using System.Globalization;
using Art.Drawing;

namespace Art.Fonts;

/// <summary>Sets a text with the finished font files, the way the game does, to judge the letters.</summary>
public sealed class Proof
{
    /// <summary>
    /// By code: x and y on the sheet, width, height, shift from the pen, shift from the line's top,
    /// advance.
    /// </summary>
    private readonly Dictionary<int, float[]> _glyphs = [];
    /// <summary>
    /// By the left code and then the right one, in sheet pixels.
    /// </summary>
    private readonly Dictionary<(int, int), float> _kerning = [];
    private readonly float[] _font = [];
    private readonly Picture _sheet;

    private Proof(string pathWithoutEnding)
    {
        _sheet = Png.Load(pathWithoutEnding + ".png");
        foreach (string line in File.ReadLines(pathWithoutEnding + ".txt"))
        {
            string[] words = line.Split('\t');
            float[] n = [.. words.Skip(1).Select(word => float.Parse(word, CultureInfo.InvariantCulture))];
            if (words[0] == "font")
                _font = n;
            else if (words[0] == "glyph")
                _glyphs[(int)n[0]] = n[1..];
            else
                _kerning[((int)n[0], (int)n[1])] = n[2];
        }
    }

    /// <summary>Sets lines that begin with their size: "24 Some text".</summary>
    public static Picture Page(string font, string[] lines)
    {
        var proof = new Proof(font);
        var page = new Picture(1000, 900);
        for (int y = 0; y < page.Height; y++)
            for (int x = 0; x < page.Width; x++)
                page[x, y] = Colour.Hex("f4efe6");
        float top = 10;
        foreach (string line in lines.Where(line => line.Length > 3))
        {
            // The size takes exactly two characters and the text starts at the fourth, so 8 is
            // written as "08".
            float size = float.Parse(line[..2], CultureInfo.InvariantCulture);
            proof.Write(page, 10, top, size, line[3..], Colour.Hex("2b2530"));
            top += size * 1.2f;
        }
        return page;
    }

    private void Write(Picture target, float x, float y, float size, string text, Colour colour)
    {
        float scale = size / _font[0];
        // No letter has code 0, so the first one gets no kerning.
        int before = 0;
        foreach (System.Text.Rune rune in text.EnumerateRunes())
        {
            // A letter missing from the font is shown as '?', which the table must contain.
            if (!_glyphs.TryGetValue(rune.Value, out float[]? glyph))
                glyph = _glyphs['?'];
            x += _kerning.GetValueOrDefault((before, rune.Value)) * scale;
            Draw(target, glyph, x, y, scale, colour);
            x += glyph[6] * scale;
            before = rune.Value;
        }
    }

    private void Draw(Picture target, float[] glyph, float x, float y, float scale, Colour colour)
    {
        float left = x + glyph[4] * scale, top = y + glyph[5] * scale;
        for (int py = (int)top; py < top + glyph[3] * scale; py++)
            for (int px = (int)left; px < left + glyph[2] * scale; px++)
            {
                // The middle of the page pixel, measured in sheet pixels from the cell's corner.
                float u = (px + 0.5f - left) / scale, v = (py + 0.5f - top) / scale;
                // Nearer the rim, Sample would mix in pixels from outside the cell. The empty cell
                // of a space is skipped here too.
                if (u < 0.5f || v < 0.5f || u > glyph[2] - 0.5f || v > glyph[3] - 0.5f)
                    continue;
                float field = Sample(glyph[0] + u - 0.5f, glyph[1] + v - 0.5f);
                // Turns the field into a distance in page pixels, so the edge fades over about one
                // pixel at any size. At size 24 with a reach of 6, 0.55 gives 0.05 * 12 * 0.5 +
                // 0.5 = 0.8.
                float alpha = Math.Clamp((field - 0.5f) * 2 * _font[1] * scale + 0.5f, 0, 1);
                target.Blend(px, py, colour.Fade(alpha));
            }
    }

    private float Sample(float x, float y)
    {
        int x0 = (int)x, y0 = (int)y;
        float fx = x - x0, fy = y - y0;
        // FontSheet writes the same value to all four parts, so red is enough.
        float top = _sheet[x0, y0].R * (1 - fx) + _sheet[x0 + 1, y0].R * fx;
        float bottom = _sheet[x0, y0 + 1].R * (1 - fx) + _sheet[x0 + 1, y0 + 1].R * fx;
        return top * (1 - fy) + bottom * fy;
    }
}
