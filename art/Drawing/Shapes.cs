/*
 * Describes areas as functions that answer whether a point is inside, so shapes are combined by
 * wrapping one function in another and nothing is drawn here. Edges count as inside for discs,
 * boxes and lines.
 */
namespace Art.Drawing;

/// <summary>Tells whether a point lies inside.</summary>
public delegate bool Shape(float x, float y);

/// <summary>Simple outlines and what can be made of them.</summary>
public static class Shapes
{
    public static Shape Disc(float cx, float cy, float rx, float ry) =>
        (x, y) => (x - cx) * (x - cx) / (rx * rx) + (y - cy) * (y - cy) / (ry * ry) <= 1;

    public static Shape Disc(float cx, float cy, float radius) => Disc(cx, cy, radius, radius);

    public static Shape Box(float left, float top, float right, float bottom) =>
        (x, y) => x >= left && x <= right && y >= top && y <= bottom;

    /// <summary>A line with round ends that may taper.</summary>
    public static Shape Line(float x0, float y0, float x1, float y1, float width, float endWidth = -1) => (x, y) =>
    {
        float dx = x1 - x0, dy = y1 - y0;
        // The place of the nearest point on the line, from 0 at the start to 1 at the end;
        // clamping it makes the ends round.
        float t = Math.Clamp(((x - x0) * dx + (y - y0) * dy) / (dx * dx + dy * dy), 0, 1);
        float px = x - x0 - dx * t, py = y - y0 - dy * t;
        // The width follows t, so a taper from 4 to 2 is 3 wide halfway. A negative endWidth means
        // no taper.
        float half = (width + ((endWidth < 0 ? width : endWidth) - width) * t) / 2;
        return px * px + py * py <= half * half;
    };

    /// <summary>A filled polygon; the numbers are x and y by turns.</summary>
    public static Shape Polygon(params float[] points) => (x, y) =>
    {
        // Each edge crossed by a ray toward larger x flips the answer, so an odd number of
        // crossings means inside.
        bool inside = false;
        for (int i = 0, j = points.Length - 2; i < points.Length; j = i, i += 2)
            if (points[i + 1] > y != points[j + 1] > y
                && x < (points[j] - points[i]) * (y - points[i + 1]) / (points[j + 1] - points[i + 1]) + points[i])
                inside = !inside;
        return inside;
    };

    public static Shape And(this Shape a, Shape b) => (x, y) => a(x, y) && b(x, y);

    public static Shape Or(this Shape a, Shape b) => (x, y) => a(x, y) || b(x, y);

    public static Shape Without(this Shape a, Shape b) => (x, y) => a(x, y) && !b(x, y);

    /// <summary>
    /// The point is moved back instead of the shape forward.
    /// </summary>
    public static Shape Move(this Shape a, float dx, float dy) => (x, y) => a(x - dx, y - dy);

    public static Shape Turn(this Shape a, float degrees, float cx = 16, float cy = 16)
    {
        (float sin, float cos) = MathF.SinCos(degrees * MathF.PI / 180);
        // This turns the point backwards, which turns the shape forwards: at 90 degrees, what lay
        // at larger x lies at larger y.
        return (x, y) => a(cx + (x - cx) * cos + (y - cy) * sin, cy - (x - cx) * sin + (y - cy) * cos);
    }
}
