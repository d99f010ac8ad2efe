/*
 * Reads lines of text into glyphs, keyed by code point. Read goes through the lines twice, first
 * for the marks and then for the letters, which are either drawn by strokes or composed of an
 * earlier letter and marks. A stroke becomes a list of corners, Flatten rounds them into plain
 * points, and the Glyph keeps the result.
 */
using System.Globalization;
using System.Numerics;

namespace Art.Fonts;

/// <summary>Reads letters from the notation that letters.txt explains.</summary>
public sealed class StrokeReader
{
    private const float CapitalRise = 4;

    private readonly Dictionary<string, Glyph> _marks = [];

    public Dictionary<int, Glyph> Glyphs { get; } = [];

    public void Read(IEnumerable<string> lines)
    {
        // Kept as an array because the lines are gone through twice.
        string[] all = [.. lines.Where(line => line.Length > 0)];
        // A percent sign followed by a letter names a mark; followed by a blank it is the sign
        // itself, which the second pass reads.
        foreach (string line in all.Where(line => line[0] == '%' && line.Length > 1 && char.IsLetter(line[1])))
            _marks[line[1..line.IndexOf(' ')]] = ReadStrokes(line[(line.IndexOf(' ') + 1)..]);

        foreach (string line in all)
        {
            // Only a single character before the blank makes a letter line, and it takes two chars
            // when it is a surrogate pair. Other lines, the marks among them, are passed over.
            int blank = line.IndexOf(' ', 1);
            if (blank != (char.IsSurrogate(line[0]) ? 2 : 1))
                continue;
            int code = char.ConvertToUtf32(line, 0);
            string text = line[(blank + 1)..];
            if (!Glyphs.TryAdd(code, text.StartsWith("= ") ? Compose(text[2..]) : ReadStrokes(text)))
                throw new InvalidDataException($"'{line[..blank]}' is drawn twice");
        }
    }

    private Glyph Compose(string text)
    {
        string[] parts = text.Split(" | ", 2);
        string[] words = parts[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
        int code = char.ConvertToUtf32(words[0], 0);
        // The letter must stand earlier in the text, or this lookup throws. Its strokes are copied
        // into a new glyph, so the letter itself stays as it is.
        Glyph letter = Glyphs[code], glyph = new();
        glyph.Add(letter, default);
        foreach (string word in words.Skip(1))
        {
            string[] mark = word.Split(':');
            // A mark may carry its place and rise, as in "acute:6:1"; otherwise it goes to the
            // middle of the plain letter, whatever marks were added before.
            float x = mark.Length > 1 ? Number(mark[1]) : (letter.Left + letter.Right) / 2;
            float rise = mark.Length > 2 ? Number(mark[2]) : 0;
            bool below = mark[0] is "cedilla" or "comma" or "ogonek" or "apostrophe";
            // Marks above a tall capital go up by 4, on top of any rise given: a rise of 1 becomes
            // 5.
            if (!below && letter.Top > 14.5f && char.IsUpper(words[0], 0))
                rise += CapitalRise;
            glyph.Add(_marks[mark[0]], new Vector2(x, rise));
        }
        if (parts.Length > 1)
            glyph.Add(ReadStrokes(parts[1]), default);
        return glyph;
    }

    public static Glyph ReadStrokes(string text)
    {
        var glyph = new Glyph();
        foreach (string stroke in text.Split(" | "))
            ReadStroke(glyph, stroke.Split(' ', StringSplitOptions.RemoveEmptyEntries));
        return glyph;
    }

    private static void ReadStroke(Glyph glyph, string[] words)
    {
        var corners = new List<Corner>();
        // A last word "z" closes the stroke, and "f" closes and fills it.
        bool closed = words[^1] is "z" or "f";
        foreach (string word in words)
        {
            if (word is "z" or "f")
                continue;
            // The first character tells the kind: a dot, an arc, a curve or, without a sign, a
            // corner.
            float[] n = [.. word.TrimStart('@', '~', '.').Split(',').Select(Number)];
            switch (word[0])
            {
                case '.':
                    glyph.AddDot(new(n[0], n[1]));
                    break;
                case '@':
                    AddArc(corners, n);
                    break;
                case '~':
                    // The curve starts at the corner before it, so it can't be the first word of a
                    // stroke.
                    AddCurve(corners, corners[^1].Point, new(n[0], n[1]), new(n[2], n[3]), new(n[4], n[5]));
                    break;
                default:
                    // The third number says how far before the corner the rounding starts, the
                    // fourth how far after it ends: "10,4,2" uses 2 for both, "10,4,2,3" uses 2
                    // and 3.
                    float before = n.Length > 2 ? n[2] : 0;
                    corners.Add(new(new(n[0], n[1]), before, n.Length > 3 ? n[3] : before));
                    break;
            }
        }
        // A stroke of nothing but dots has no corners and adds no line.
        if (corners.Count > 0)
            glyph.AddLine(Flatten(corners, closed), words[^1] == "f");
    }

    private static void AddArc(List<Corner> corners, float[] n)
    {
        // The numbers are centre, two radii, and start and end in degrees. There is about one step
        // for 6 degrees but at least 4, so 0 to 90 takes 15 steps and 16 points. An end below the
        // start runs the other way.
        int steps = Math.Max(4, (int)(MathF.Abs(n[5] - n[4]) / 6));
        for (int i = 0; i <= steps; i++)
        {
            (float sin, float cos) = MathF.SinCos((n[4] + (n[5] - n[4]) * i / steps) * MathF.PI / 180);
            corners.Add(new(new(n[0] + n[2] * cos, n[1] + n[3] * sin), 0, 0));
        }
    }

    private static void AddCurve(List<Corner> corners, Vector2 a, Vector2 b, Vector2 c, Vector2 d)
    {
        // Starts at 1 because the curve's first point is already in the list.
        for (int i = 1; i <= 16; i++)
            corners.Add(new(Bezier(a, b, c, d, i / 16f), 0, 0));
    }

    private static Vector2[] Flatten(List<Corner> corners, bool closed)
    {
        var points = new List<Vector2>();
        int count = corners.Count;
        for (int i = 0; i < count; i++)
        {
            Corner corner = corners[i];
            // The ends of an open stroke lack a neighbour on one side and stay sharp even when a
            // rounding is given.
            if (corner.Before == 0 || (!closed && (i == 0 || i == count - 1)))
            {
                points.Add(corner.Point);
                continue;
            }
            // The remainder wraps round, so in a closed stroke the first and last corners are
            // neighbours.
            Vector2 from = Toward(corner.Point, corners[(i + count - 1) % count].Point, corner.Before);
            Vector2 to = Toward(corner.Point, corners[(i + 1) % count].Point, corner.After);
            // With this pull a curve is a quarter of an ellipse.
            const float pull = 0.5523f;
            for (int step = 0; step <= 12; step++)
                points.Add(Bezier(from, Vector2.Lerp(from, corner.Point, pull), Vector2.Lerp(to, corner.Point, pull), to, step / 12f));
        }
        if (closed)
            points.Add(points[0]);
        return [.. points];
    }

    private static Vector2 Toward(Vector2 from, Vector2 to, float distance)
    {
        float length = Vector2.Distance(from, to);
        // Stops at the neighbour when the distance is longer than the side, and avoids dividing by
        // zero when both points are the same.
        return length == 0 ? from : Vector2.Lerp(from, to, MathF.Min(1, distance / length));
    }

    private static Vector2 Bezier(Vector2 a, Vector2 b, Vector2 c, Vector2 d, float t)
    {
        float s = 1 - t;
        return a * (s * s * s) + b * (3 * s * s * t) + c * (3 * s * t * t) + d * (t * t * t);
    }

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    private readonly record struct Corner(Vector2 Point, float Before, float After);
}
