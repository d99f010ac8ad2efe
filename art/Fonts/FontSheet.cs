/*
 * Builds a font's two files: a picture in which each letter is a distance field, and a text table
 * of places, measures and kerning. The constructor reads the strokes and measures the spacing of
 * each letter; Save then packs the cells, draws them and writes the table, which Proof can read
 * back. Save only appends to the shared table, so use one instance for one Save. Letters are in
 * design units with y up, the sheet in pixels with y down, and Scale leads from one to the other.
 */
using System.Globalization;
using System.Numerics;
using System.Text;
using Art.Drawing;

namespace Art.Fonts;

/// <summary>Turns the letters into a distance field and a table of their measures.</summary>
public sealed class FontSheet
{
    /// <summary>
    /// The type size that the sheet's measures belong to; Proof divides the wanted size by it.
    /// </summary>
    public const int Base = 48;
    /// <summary>
    /// How many sheet pixels the field takes from the ink's edge to its lowest or highest value,
    /// and also the margin round each cell, so that the falloff has room.
    /// </summary>
    public const int Reach = 6;

    private const float Scale = 2.08f;
    private const int Ascent = 43, Descent = 12;
    private const int Width = 1024;

    private readonly SortedDictionary<int, Glyph> _glyphs;
    private readonly Dictionary<int, Spacing> _spacings = [];
    private readonly StringBuilder _table = new();

    public FontSheet(IEnumerable<string> letters)
    {
        var reader = new StrokeReader();
        reader.Read(letters);
        _glyphs = new(reader.Glyphs);
        Parallel.ForEach(_glyphs, pair =>
        {
            // Measuring only reads the glyph and runs in parallel; the dictionary can't take
            // writes from several threads, hence the lock.
            var spacing = new Spacing(pair.Value, Rune.IsLetterOrDigit(new Rune(pair.Key)));
            lock (_spacings)
                _spacings[pair.Key] = spacing;
        });
    }

    public int Count => _glyphs.Count;

    public Picture Save(string pathWithoutEnding)
    {
        Line("font", Base, Reach, Ascent, Descent, Ascent + Descent + 3);
        // The two spaces have no ink and so an empty cell; only their advance counts, 5.2 * 2.08,
        // written as 10.82.
        Line("glyph", ' ', 0, 0, 0, 0, 0, 0, 5.2f * Scale);
        Line("glyph", 0xA0, 0, 0, 0, 0, 0, 0, 5.2f * Scale);

        var places = new Dictionary<int, Cell>();
        var shelf = new Shelf(Width);
        // Shelf wants tall boxes first, since the tallest box sets the height of its row.
        foreach ((int code, Glyph glyph) in _glyphs.OrderByDescending(pair => Cell.Around(pair.Value).Height))
        {
            Cell cell = Cell.Around(glyph);
            places[code] = cell with { Place = shelf.Place(cell.Width, cell.Height) };
        }

        // The height is rounded up to a multiple of 4: 33 becomes 36.
        var sheet = new Picture(Width, (shelf.Height + 3) / 4 * 4);
        // No lock is needed, because the cells don't overlap and each thread writes only its own
        // pixels.
        Parallel.ForEach(places, pair => Draw(sheet, _glyphs[pair.Key], pair.Value));
        foreach (int code in _glyphs.Keys)
            AddGlyph(code, places[code]);
        AddKerning();

        Png.Save(sheet, pathWithoutEnding + ".png");
        File.WriteAllText(pathWithoutEnding + ".txt", _table.ToString());
        return sheet;
    }

    private static void Draw(Picture sheet, Glyph glyph, Cell cell)
    {
        for (int y = 0; y < cell.Height; y++)
            for (int x = 0; x < cell.Width; x++)
            {
                // Takes the middle of the pixel, turns y up and goes back to design units.
                var point = new Vector2(cell.Left + x + 0.5f, -(cell.Top + y + 0.5f)) / Scale;
                // The edge is 0.5 and ink is higher: 3 pixels outside gives 0.5 - 3 / 12 = 0.25.
                float value = Math.Clamp(0.5f - glyph.Distance(point) * Scale / (2 * Reach), 0, 1);
                sheet[cell.Place.X + x, cell.Place.Y + y] = new Colour(value, value, value, value);
            }
    }

    private void AddGlyph(int code, Cell cell)
    {
        Glyph glyph = _glyphs[code];
        Spacing spacing = _spacings[code];
        // Figures share one width, so that counters don't tremble.
        bool figure = code is >= '0' and <= '9';
        float ink = glyph.Right - glyph.Left;
        float advance = figure ? 13.2f : ink + spacing.Before + spacing.After;
        float before = figure ? (advance - ink) / 2 : spacing.Before;
        // Shifts the cell so that the ink's left side, wherever it was drawn, starts the wanted
        // room after the pen.
        float pen = (before - glyph.Left) * Scale;
        Line("glyph", code, cell.Place.X, cell.Place.Y, cell.Width, cell.Height, cell.Left + pen, Ascent + cell.Top, advance * Scale);
    }

    private void AddKerning()
    {
        int[] letters = [.. _glyphs.Keys.Where(code => code < 0x2000 && char.IsLetter((char)code) || code is '.' or ',' or '-')];
        foreach (int first in letters)
            foreach (int second in letters)
            {
                bool cyrillic = first >= 0x400, other = second >= 0x400;
                // Leaves out pairs of two letters beyond ASCII unless both are 0x400 or higher,
                // and letters from both sides of 0x400; the signs lie below 64 and pass.
                if (first > 127 && second > 127 && !(cyrillic && other) || (cyrillic != other && first > 64 && second > 64))
                    continue;
                // A capital never follows a small letter inside a word.
                if (char.IsLower((char)first) && char.IsUpper((char)second))
                    continue;
                float kern = Spacing.Kern(_spacings[first], _spacings[second]) * Scale;
                // Smaller shifts are left out, and Proof takes a missing pair as 0.
                if (MathF.Abs(kern) >= 1.5f)
                    Line("kern", first, second, kern);
            }
    }

    private void Line(string kind, params float[] numbers)
    {
        _table.Append(kind);
        foreach (float number in numbers)
            _table.Append('\t').Append(MathF.Round(number, 2).ToString(CultureInfo.InvariantCulture));
        _table.Append('\n');
    }

    // A glyph's rectangle in pixels round the pen's origin on the baseline, y down.
    private readonly record struct Cell(int Left, int Top, int Width, int Height, (int X, int Y) Place)
    {
        public static Cell Around(Glyph glyph)
        {
            // Rounds outward before adding the margin: ink from 1 to 9 reaches from 2.08 to 18.72,
            // so the cell runs from -4 to 25.
            int left = (int)MathF.Floor(glyph.Left * Scale) - Reach, right = (int)MathF.Ceiling(glyph.Right * Scale) + Reach;
            int top = (int)MathF.Floor(-glyph.Top * Scale) - Reach, bottom = (int)MathF.Ceiling(-glyph.Bottom * Scale) + Reach;
            return new(left, top, right - left, bottom - top, default);
        }
    }
}
