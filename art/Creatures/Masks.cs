/*
 * Turns a mask's word and the numbers after it into a test that says whether a spot is painted.
 * Read picks the test by name and count of numbers together, and the returned function is then
 * called for each pixel. Tests that use Spot.Folded mark both halves of the creature alike, while
 * those on Spot.Point can mark one side only.
 */
using System.Numerics;
using Art.Drawing;
using Engine.Models;

namespace Art.Creatures;

/// <summary>The words that say where on a creature a colour goes.</summary>
public static class Masks
{
    /// <summary>
    /// For a normal of length 1 this lets through slopes up to about 72 degrees away from the axis.
    /// </summary>
    private const float Facing = 0.3f;

    /// <summary>
    /// A wrong count of numbers matches no pattern and ends in the exception. "stripes" has an axis
    /// letter before its numbers, so it arrives with none and reads on by itself. In "band" the
    /// direction isn't normalised, so its length scales the width. For "patches" a share of 0.5
    /// puts the limit at 0.5, and 0.2 puts it at 0.686.
    /// </summary>
    public static Func<Spot, bool> Read(string name, Words words) => (name, words.HasNumber ? words.Numbers() : []) switch
    {
        ("front", []) => spot => spot.Normal.Z > Facing,
        ("top", []) => spot => spot.Normal.Y > Facing,
        ("above", [var y]) => spot => spot.Point.Y > y,
        ("below", [var y]) => spot => spot.Point.Y < y,
        ("ahead", [var z]) => spot => spot.Point.Z > z,
        ("behind", [var z]) => spot => spot.Point.Z < z,
        ("within", [var x]) => spot => spot.Folded.X < x,
        ("ball", { Length: 6 } n) => spot => IsInBall(spot.Folded, n),
        ("spot", { Length: 6 } n) => spot => IsInBall(spot.Point, n),
        ("band", { Length: 7 } n) => spot => MathF.Abs(Vector3.Dot(spot.Point - new Vector3(n), new Vector3(n.AsSpan(3)))) < n[6] / 2,
        ("patches", [var size, var share]) => spot => Grains.Lumps(spot.Point / size, 3) > 0.5f + (0.5f - share) * 0.62f,
        ("dots", [var gap, var radius]) => spot => IsOnDot(spot, gap, radius),
        ("spokes", [var count, var share]) => spot => IsOnStripe(MathF.Atan2(spot.Point.X, spot.Point.Z) / MathF.Tau * count + 0.5f, share),
        ("stripes", []) => ReadStripes(words),
        ("disc", [var x, var y, var rx, var ry]) => FromAhead(Shapes.Disc(x, y, rx, ry)),
        ("ring", [var x, var y, var inner, var outer]) => FromAhead(Shapes.Disc(x, y, outer).Without(Shapes.Disc(x, y, inner))),
        ("line", [var x0, var y0, var x1, var y1, var width]) => FromAhead(Shapes.Line(x0, y0, x1, y1, width)),
        ("shape", var corners) => FromAhead(Shapes.Polygon(corners)),
        _ => throw new FormatException($"\"{name}\" is unknown, or takes other numbers."),
    };

    private static Func<Spot, bool> ReadStripes(Words words)
    {
        // The letter's place in "xyz" is the index into the point.
        int axis = "xyz".IndexOf(words.Next(), StringComparison.Ordinal);
        float period = words.Positive(), share = words.Positive();
        return spot => IsOnStripe(spot.Point[axis] / period, share);
    }

    /// <summary>
    /// Stripes are centred on whole numbers: a share of 0.25 covers 0.125 to either side.
    /// </summary>
    private static bool IsOnStripe(float place, float share) => MathF.Abs(place - MathF.Round(place)) < share / 2;

    // Laid on from the side or from ahead, whichever the place faces more; each row is shifted by half a gap.
    private static bool IsOnDot(Spot spot, float gap, float radius)
    {
        float row = MathF.Round(spot.Point.Y / gap);
        // With a gap of 4, the row at height 4 is row 1, so its dots lie at 2 and 6 instead of 0
        // and 4.
        float along = (MathF.Abs(spot.Normal.X) > MathF.Abs(spot.Normal.Z) ? spot.Point.Z : spot.Point.X) / gap + row / 2;
        return new Vector2(along - MathF.Round(along), spot.Point.Y / gap - row).Length() * gap < radius;
    }

    /// <summary>
    /// The first three numbers are the centre and the next three the radii, so the ball may be
    /// stretched.
    /// </summary>
    private static bool IsInBall(Vector3 point, float[] ball) =>
        ((point - new Vector3(ball)) / new Vector3(ball.AsSpan(3))).LengthSquared() < 1;

    /// <summary>
    /// Depth is ignored, so the shape goes right through the body unless another mask such as
    /// "front" limits it.
    /// </summary>
    private static Func<Spot, bool> FromAhead(Shape shape) => spot => shape(spot.Folded.X, spot.Point.Y);
}
