/*
 * Holds one letter as lines, filled areas and dots, and answers how far a point is from its ink.
 * The adding methods also widen the bounds, which FontSheet and Spacing use for cells and room, so
 * a glyph must be complete before it is measured. Distance changes nothing and can then run on
 * several threads.
 */
using System.Numerics;

namespace Art.Fonts;

/// <summary>A letter as flattened strokes of a round pen, in units of the design grid.</summary>
public sealed class Glyph
{
    /// <summary>Half the width of the pen.</summary>
    public const float Pen = 1.12f;

    private const float DotSize = 1.5f;

    public List<Vector2[]> Lines { get; } = [];

    public List<Vector2[]> Areas { get; } = [];

    public List<Vector2> Dots { get; } = [];

    /// <summary>
    /// The bounds start inside out so that the first point replaces them; a glyph without ink keeps
    /// Left above Right.
    /// </summary>
    public float Left { get; private set; } = float.MaxValue;

    public float Right { get; private set; } = float.MinValue;

    public float Bottom { get; private set; } = float.MaxValue;

    public float Top { get; private set; } = float.MinValue;

    public void AddLine(Vector2[] points, bool filled)
    {
        (filled ? Areas : Lines).Add(points);
        // The outline of an area is also drawn with the pen, closed by repeating its first point.
        if (filled)
            Lines.Add([.. points, points[0]]);
        foreach (Vector2 point in points)
            Include(point, Pen);
    }

    public void AddDot(Vector2 point)
    {
        Dots.Add(point);
        Include(point, DotSize);
    }

    public void Add(Glyph other, Vector2 shift)
    {
        foreach (Vector2[] line in other.Lines)
            AddLine([.. line.Select(p => p + shift)], false);
        // The outline already came over with the other glyph's Lines, so AddLine would add it a
        // second time.
        foreach (Vector2[] area in other.Areas)
            Areas.Add([.. area.Select(p => p + shift)]);
        foreach (Vector2 dot in other.Dots)
            AddDot(dot + shift);
    }

    /// <summary>How far a point lies from the ink's edge; negative inside.</summary>
    public float Distance(Vector2 point)
    {
        float best = float.MaxValue;
        foreach (Vector2[] line in Lines)
            for (int i = 1; i < line.Length; i++)
                best = MathF.Min(best, DistanceToSegment(point, line[i - 1], line[i]));
        // Up to here the distance is to the middle of the stroke; taking off the pen's half width
        // makes it the distance to the edge.
        best -= Pen;
        foreach (Vector2 dot in Dots)
            best = MathF.Min(best, Vector2.Distance(point, dot) - DotSize);
        // Within an area the point is ink however far the outline is. A point 2 from the outline's
        // middle has 0.88 so far and gets -1.12 - 2 = -3.12.
        foreach (Vector2[] area in Areas)
            if (Contains(area, point))
                best = MathF.Min(best, -Pen - MathF.Abs(best + Pen));
        return best;
    }

    private void Include(Vector2 point, float reach)
    {
        Left = MathF.Min(Left, point.X - reach);
        Right = MathF.Max(Right, point.X + reach);
        Bottom = MathF.Min(Bottom, point.Y - reach);
        Top = MathF.Max(Top, point.Y + reach);
    }

    private static float DistanceToSegment(Vector2 p, Vector2 a, Vector2 b)
    {
        Vector2 along = b - a;
        float length = along.LengthSquared();
        // The length is squared, as the projection needs. Two equal points, such as a closing
        // point given twice, would divide by zero.
        float t = length == 0 ? 0 : Math.Clamp(Vector2.Dot(p - a, along) / length, 0, 1);
        return Vector2.Distance(p, a + along * t);
    }

    private static bool Contains(Vector2[] area, Vector2 p)
    {
        bool inside = false;
        // Counts crossings to the right. A level edge fails the first test, so the division is
        // never by zero.
        for (int i = 0, j = area.Length - 1; i < area.Length; j = i++)
            if (area[i].Y > p.Y != area[j].Y > p.Y
                && p.X < (area[j].X - area[i].X) * (p.Y - area[i].Y) / (area[j].Y - area[i].Y) + area[i].X)
                inside = !inside;
        return inside;
    }
}
