/*
 * Turns lines of text into small pictures and stamps them on a figure through its painter. The
 * constructor sorts the lines by their first word, and Stamp takes those under one name, unfolds
 * their rows, finds the areas for their place and puts down each letter as a tone of some ramp.
 * The letters m, n and h use the painter's skin and hair, so these must be set before stamping.
 */
using Art.Drawing;

namespace Art.Skins;

/// <summary>The small pictures on a figure, drawn pixel by pixel: faces, horns, badges, wings.</summary>
public sealed class Stencils(IEnumerable<string> lines)
{
    /// <summary>
    /// After the name come the place, the top row and then the rows of the picture. Lines may share
    /// a name: all are kept, in their order.
    /// </summary>
    private readonly ILookup<string, string[]> _byName = lines.Where(line => line.Length > 0 && !line.StartsWith("//"))
        .Select(line => line.Split(' ', StringSplitOptions.RemoveEmptyEntries)).ToLookup(words => words[0], words => words[1..]);

    /// <summary>Returns false when there is no stencil of that name.</summary>
    public bool Stamp(string name, SkinPainter painter, Ramp a, Ramp b)
    {
        // An unknown name gives an empty sequence here, so nothing is drawn.
        foreach (string[] words in _byName[name])
        {
            string[] rows = Unfold(words[0], words[2..]);
            foreach (Area area in Areas(words[0].TrimEnd('=')))
                for (int y = 0; y < rows.Length; y++)
                    for (int x = 0; x < rows[y].Length; x++)
                    {
                        // Centres each row by its own length: 6 letters in an area 16 wide start
                        // at column 5. Dots leave the pixel alone, and what runs over the sides or
                        // bottom is cut off.
                        int column = (area.Width - rows[y].Length) / 2 + x, row = int.Parse(words[1]) + y;
                        if (rows[y][x] != '.' && column >= 0 && column < area.Width && row < area.Height)
                            Put(painter, area.Left + column, area.Top + row, rows[y][x], a, b);
                    }
        }
        return _byName.Contains(name);
    }

    /// <summary>
    /// Rows are left halves, mirrored so that "ab." becomes "ab..ba". A place ending in "=" keeps
    /// them as written, and a wing is doubled both ways instead.
    /// </summary>
    private static string[] Unfold(string place, string[] rows) => place switch
    {
        "wing" => [.. rows.SelectMany(row => Enumerable.Repeat(string.Concat(row.PadRight(8, '.').Select(c => $"{c}{c}")), 2))],
        _ when place.EndsWith('=') => rows,
        _ => [.. rows.Select(row => row + string.Concat(row.Reverse()))],
    };

    private static Area[] Areas(string place) => place switch
    {
        "face" => [Part.Head[Side.Front]],
        "ears" => [Part.Head[Side.Right], Part.Head[Side.Left]],
        "hat" => [Part.Hat[Side.Front]],
        "chest" => [Part.Chest[Side.Front]],
        "back" => [Part.Chest[Side.Back]],
        "both" => [Part.Chest[Side.Front], Part.Chest[Side.Back]],
        "crest" => [Part.Crest],
        "profile" => [Part.Profile],
        "peak" => [Part.Crest, Part.Profile],
        "wing" => [Part.Wing],
        _ => throw new InvalidDataException($"a figure has no {place}"),
    };

    /// <summary>
    /// Without hair, h falls back to the skin at a lower tone.
    /// </summary>
    private static void Put(SkinPainter painter, int u, int v, char letter, Ramp a, Ramp b)
    {
        (Ramp ramp, float tone) = letter switch
        {
            'a' => (a, 0f), 'A' => (a, 0.6f), 'd' => (a, -0.7f),
            'b' => (b, 0f), 'B' => (b, 0.6f), 'e' => (b, -0.7f),
            'm' => (painter.Skin, -0.4f), 'n' => (painter.Skin, -1f),
            'h' => (painter.Hair ?? painter.Skin, painter.Hair == null ? -1f : -0.5f),
            'w' => (Dyes.Get("white"), 0.2f), 'k' => (Dyes.Get("black"), 0f), 'r' => (Dyes.Get("wine"), 0f),
            'p' => (Dyes.Get("pink"), -0.3f), 'y' => (Dyes.Get("gold"), 0.1f),
            _ => throw new InvalidDataException($"a stencil has no letter {letter}"),
        };
        painter.Put(u, v, ramp, tone);
    }
}
