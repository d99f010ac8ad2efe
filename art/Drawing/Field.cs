/*
 * Builds shapes as functions that give a signed distance, and combines them into new functions.
 * Nothing is computed until a caller such as Canvas asks for a point, and then the call runs
 * through the whole chain, so deep combinations cost time at every pixel. The sign says inside or
 * outside, and the size of the value is what Grow, Rim and soft edges rely on.
 */
using System.Numerics;
using Art.Fonts;

namespace Art.Drawing;

/// <summary>The distance of a point to a shape's edge, negative inside.</summary>
public delegate float Field(float x, float y);

/// <summary>Smooth shapes for pictures that may have any size.</summary>
public static class Fields
{
    public static Field Box(float left, float top, float width, float height, float radius = 0) => (x, y) =>
    {
        // The box is shrunk by the radius and the radius is taken off the distance again, which
        // rounds the corners. For a box of 10 by 10 with radius 2, the corner itself gets 2.83 - 2
        // = 0.83 and lies outside.
        float dx = MathF.Abs(x - left - width / 2) - width / 2 + radius, dy = MathF.Abs(y - top - height / 2) - height / 2 + radius;
        float outside = new Vector2(MathF.Max(dx, 0), MathF.Max(dy, 0)).Length();
        return outside + MathF.Min(MathF.Max(dx, dy), 0) - radius;
    };

    public static Field Disc(float cx, float cy, float radius) =>
        (x, y) => new Vector2(x - cx, y - cy).Length() - radius;

    public static Field Oval(float cx, float cy, float rx, float ry) => (x, y) =>
    {
        // An estimate: the scaled length is divided by its slope to bring it back to pixels. It is
        // exact when both radii are equal. At the centre the slope is 0, so the smaller radius is
        // returned instead.
        float dx = (x - cx) / rx, dy = (y - cy) / ry, length = MathF.Sqrt(dx * dx + dy * dy);
        float slope = MathF.Sqrt(dx * dx / (rx * rx) + dy * dy / (ry * ry));
        return slope < 0.0001f ? -MathF.Min(rx, ry) : length * (length - 1) / slope;
    };

    public static Field Line(float x0, float y0, float x1, float y1, float width) => (x, y) =>
    {
        Vector2 along = new(x1 - x0, y1 - y0), to = new(x - x0, y - y0);
        // The clamp holds the nearest place between the two ends, which makes the ends round.
        float t = Math.Clamp(Vector2.Dot(to, along) / along.LengthSquared(), 0, 1);
        return (to - along * t).Length() - width / 2;
    };

    /// <summary>A filled shape with straight sides; the numbers are x and y by turns.</summary>
    public static Field Polygon(params float[] n) => (x, y) =>
    {
        // Starting j at the last corner closes the outline. The lines of width 0 give the plain
        // distance, and the polygon test supplies the sign.
        float best = float.MaxValue;
        for (int i = 0, j = n.Length - 2; i < n.Length; j = i, i += 2)
            best = MathF.Min(best, Line(n[j], n[j + 1], n[i], n[i + 1], 0)(x, y));
        return Shapes.Polygon(n)(x, y) ? -best : best;
    };

    /// <summary>Strokes in the notation of the typeface on a grid of 24 units, y up.</summary>
    public static Field Strokes(string strokes, float size, float pen = Glyph.Pen)
    {
        Glyph glyph = StrokeReader.ReadStrokes(strokes);
        // The grid's 24 units fill the size, y is flipped because pictures count downwards, and
        // the result is scaled back to pixels.
        float scale = size / 24;
        return (x, y) => (glyph.Distance(new Vector2(x / scale, 24 - y / scale)) + Glyph.Pen - pen) * scale;
    }

    public static Field Or(this Field a, Field b) => (x, y) => MathF.Min(a(x, y), b(x, y));

    /// <summary>
    /// The larger value wins, so a point must be inside both. Outside a corner this can be less
    /// than the true distance, so Grow keeps such corners pointed.
    /// </summary>
    public static Field And(this Field a, Field b) => (x, y) => MathF.Max(a(x, y), b(x, y));

    public static Field Without(this Field a, Field b) => (x, y) => MathF.Max(a(x, y), -b(x, y));

    public static Field Grow(this Field a, float by) => (x, y) => a(x, y) - by;

    /// <summary>
    /// The point is moved backwards, which moves the shape forwards by dx and dy.
    /// </summary>
    public static Field Move(this Field a, float dx, float dy) => (x, y) => a(x - dx, y - dy);

    /// <summary>The band along the edge, inside the shape.</summary>
    public static Field Rim(this Field a, float width) => (x, y) => MathF.Abs(a(x, y) + width / 2) - width / 2;

    public static Field Turn(this Field a, float degrees, float cx, float cy)
    {
        (float sin, float cos) = MathF.SinCos(degrees * MathF.PI / 180);
        // The point is turned the opposite way, so positive degrees turn the shape clockwise where
        // y runs down.
        return (x, y) => a(cx + (x - cx) * cos + (y - cy) * sin, cy - (x - cx) * sin + (y - cy) * cos);
    }
}
