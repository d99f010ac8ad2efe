using System.Globalization;
using System.Text;

namespace Engine.Widgets;

/// <summary>
/// Breaks a text into lines and places its letters. <c>[RRGGBB]</c> colours what follows, <c>[s]</c> and <c>[/s]</c>
/// strike it through. The server's list of bad words knows these tags too.
/// </summary>
internal sealed class TextLayout
{
    private const string Ellipsis = "...";
    private readonly List<PlacedGlyph> _glyphs = [];
    private readonly List<TextLine> _lines = [];
    private Font _font = null!;
    private float _scale;

    public IReadOnlyList<PlacedGlyph> Glyphs => _glyphs;

    public IReadOnlyList<TextLine> Lines => _lines;

    public float Width { get; private set; }

    public float LineHeight { get; private set; }

    /// <summary>A line ends within a word.</summary>
    public bool BreaksWord { get; private set; }

    public float Height => _lines.Count * LineHeight;

    /// <summary>Lays the text out for letters of a size. A width or a number of lines of 0 sets no limit.</summary>
    public void Build(string text, Font font, float size, float width, int maxLines, bool hasTags)
    {
        _font = font;
        _scale = size / font.BaseSize;
        LineHeight = font.LineHeight * _scale;
        _glyphs.Clear();
        _lines.Clear();
        Width = 0f;
        BreaksWord = false;
        ReadGlyphs(text, hasTags);
        int start = 0;
        bool goesOn = true;
        while (goesOn)
        {
            bool isLast = maxLines > 0 && _lines.Count == maxLines - 1;
            start = AddLine(start, width, isLast, out goesOn);
            goesOn &= !isLast;
        }
    }

    /// <summary>How far a text without tags fits into a width, from an index on or, with the direction -1, back from there.</summary>
    public static int FindEnd(string text, int index, int direction, Font font, float size, float width)
    {
        float scale = size / font.BaseSize;
        float x = 0f;
        Rune last = default;
        while (index != (direction < 0 ? 0 : text.Length))
        {
            _ = direction < 0
                ? Rune.DecodeLastFromUtf16(text.AsSpan(0, index), out Rune rune, out int length)
                : Rune.DecodeFromUtf16(text.AsSpan(index), out rune, out length);
            (Rune first, Rune second) = direction < 0 ? (rune, last) : (last, rune);
            x += (font.Get(rune.Value).Advance + font.GetKerning(first.Value, second.Value)) * scale;
            if (x > width)
                break;
            index += direction * length;
            last = rune;
        }
        return index;
    }

    /// <summary>The pen's place before a letter of the text, or after the last one: x and the line.</summary>
    public (float X, int Line) GetCaret(int index)
    {
        for (int line = 0; line < _lines.Count; line++)
        {
            TextLine found = _lines[line];
            for (int i = found.First; i < found.First + found.Count; i++)
                if (_glyphs[i].Index >= index)
                    return (_glyphs[i].X, line);
            bool isNext = line + 1 < _lines.Count && _glyphs[_lines[line + 1].First - 1].Index >= index;
            if (line == _lines.Count - 1 || isNext)
                return (GetEnd(found), line);
        }
        return (0f, 0);
    }

    /// <summary>The index in the text of the gap between letters that is nearest to a place.</summary>
    public int GetIndex(float x, int line, int textLength)
    {
        if (_lines.Count == 0)
            return 0;
        TextLine found = _lines[Math.Clamp(line, 0, _lines.Count - 1)];
        for (int i = found.First; i < found.First + found.Count; i++)
            if (x < _glyphs[i].X + _glyphs[i].Glyph.Advance * _scale * 0.5f)
                return _glyphs[i].Index;
        int next = found.First + found.Count;
        return next < _glyphs.Count ? _glyphs[next].Index : textLength;
    }

    /// <summary>The index in the text at which a line starts; beyond the last line that is the text's end.</summary>
    public int GetStart(int line, int textLength) =>
        line < _lines.Count && _lines[line].First < _glyphs.Count ? _glyphs[_lines[line].First].Index : textLength;

    private float GetEnd(TextLine line)
    {
        if (line.Count == 0)
            return 0f;
        PlacedGlyph last = _glyphs[line.First + line.Count - 1];
        return last.X + last.Glyph.Advance * _scale;
    }

    private void ReadGlyphs(string text, bool hasTags)
    {
        Color32? color = null;
        bool isStruck = false;
        for (int i = 0; i < text.Length; i++)
        {
            if (hasTags && text[i] == '[' && TryReadTag(text.AsSpan(i), ref color, ref isStruck, out int length))
            {
                i += length - 1;
                continue;
            }
            int index = i;
            int code = text[i];
            if (char.IsHighSurrogate(text[i]) && i + 1 < text.Length && char.IsLowSurrogate(text[i + 1]))
                code = char.ConvertToUtf32(text[i], text[++i]);
            if (code > '\x7F' && !_font.Has(code))
            {
                // A letter that the font lacks shows one question mark, however many characters it has. Its accent alone shows none.
                i = index + StringInfo.GetNextTextElementLength(text.AsSpan(index)) - 1;
                if (CharUnicodeInfo.GetUnicodeCategory(code) is UnicodeCategory.NonSpacingMark or UnicodeCategory.Format)
                    continue;
            }
            if (code != '\r')
                _glyphs.Add(new PlacedGlyph { Glyph = code == '\n' ? default : _font.Get(code), Code = code, Index = index, Color = color, IsStruck = isStruck });
        }
    }

    private static bool TryReadTag(ReadOnlySpan<char> text, ref Color32? color, ref bool isStruck, out int length)
    {
        length = 0;
        if (text.StartsWith("[s]"))
        {
            isStruck = true;
            length = 3;
        }
        else if (text.StartsWith("[/s]"))
        {
            isStruck = false;
            length = 4;
        }
        else if (text.Length >= 8 && text[7] == ']'
            && int.TryParse(text[1..7], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out int rgb))
        {
            color = new Color32((byte)(rgb >> 16), (byte)(rgb >> 8), (byte)rgb);
            length = 8;
        }
        return length > 0;
    }

    /// <summary>Adds one line and returns where the next one starts.</summary>
    private int AddLine(int start, float width, bool isLast, out bool goesOn)
    {
        float x = 0f;
        float inked = 0f;
        int afterBlank = -1;
        int end = start;
        goesOn = false;
        for (; end < _glyphs.Count; end++)
        {
            PlacedGlyph glyph = _glyphs[end];
            if (glyph.Code == '\n')
            {
                goesOn = true;
                break;
            }
            if (end > start)
                x += _font.GetKerning(_glyphs[end - 1].Code, glyph.Code) * _scale;
            float next = x + glyph.Glyph.Advance * _scale;
            bool isBlank = glyph.Code == ' ';
            if (width > 0f && next > width + 0.01f && end > start && !isBlank)
            {
                goesOn = true;
                if (!isLast && afterBlank > start)
                    end = afterBlank;
                else
                    BreaksWord = true;
                break;
            }
            glyph.X = x;
            _glyphs[end] = glyph;
            x = next;
            if (isBlank)
                afterBlank = end + 1;
            else
                inked = x;
        }
        bool endsWithBreak = end < _glyphs.Count && _glyphs[end].Code == '\n';
        if (isLast && goesOn)
        {
            EndWithDots(start, end, width);
            return _glyphs.Count;
        }
        if (goesOn && !endsWithBreak)
            inked = MeasureInk(start, end);
        Close(start, end - start, inked);
        return endsWithBreak ? end + 1 : end;
    }

    private float MeasureInk(int start, int end)
    {
        while (end > start && _glyphs[end - 1].Code == ' ')
            end--;
        return end == start ? 0f : _glyphs[end - 1].X + _glyphs[end - 1].Glyph.Advance * _scale;
    }

    /// <summary>The text is longer than its last line: it ends with as many letters as leave room for three dots.</summary>
    private void EndWithDots(int start, int end, float width)
    {
        Glyph dot = _font.Get('.');
        float dots = dot.Advance * _scale * Ellipsis.Length;
        if (width > 0f)
            while (end > start && MeasureInk(start, end) + dots > width)
                end--;
        float x = MeasureInk(start, end);
        PlacedGlyph like = end > start ? _glyphs[end - 1] : default;
        _glyphs.RemoveRange(end, _glyphs.Count - end);
        for (int i = 0; i < Ellipsis.Length; i++, x += dot.Advance * _scale)
            _glyphs.Add(like with { Glyph = dot, Code = '.', X = x });
        Close(start, _glyphs.Count - start, x);
    }

    private void Close(int first, int count, float width)
    {
        _lines.Add(new TextLine(first, count, width));
        Width = MathF.Max(Width, width);
    }
}
