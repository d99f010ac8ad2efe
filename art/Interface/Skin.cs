/*
 * Holds the shared colours and two ways to give a flat shape depth. Raised and Sunk both fill the
 * whole shape with ink first and then a shrunken copy with the colour, so the edge left uncovered
 * is the outline. The strips of light and shadow come last, on top of the colour.
 */
using Art.Drawing;

namespace Art.Interface;

/// <summary>The colours that all interface pictures share.</summary>
public static class Skin
{
    public static readonly Colour Ink = Colour.Hex("2b2129");
    public static readonly Colour Cocoa = Colour.Hex("6b5750");
    public static readonly Colour DarkCocoa = Colour.Hex("473834");
    public static readonly Colour Clay = Colour.Hex("a9846a");
    public static readonly Colour Amber = Colour.Hex("e9a23b");
    public static readonly Colour Leaf = Colour.Hex("5fa351");
    public static readonly Colour Blue = Colour.Hex("4a93b8");
    public static readonly Colour Berry = Colour.Hex("d3503f");
    public static readonly Colour Cream = Colour.Hex("fff6e6");
    public static readonly Colour White = new(1, 1, 1);

    /// <summary>A raised thing: dark outline, lighter top, darker foot.</summary>
    public static void Raised(this Canvas canvas, Field shape, Colour colour, float top, float bottom, float outline = 3)
    {
        canvas.Fill(shape, Ink);
        Field face = shape.Grow(-outline);
        // The colour runs between the heights top and bottom of the canvas, so they should fit the
        // shape: a disc of radius 17 around y = 32 takes 15 and 49.
        canvas.Fill(face, colour.Shade(0.07f), colour.Shade(-0.04f), top, bottom);
        // The face less itself moved down by 3 leaves a strip along its upper edge.
        canvas.Fill(face.Without(face.Move(0, 3)), colour.Shade(0.2f).Fade(0.85f));
        canvas.Fill(face.Without(face.Move(0, -3)), colour.Shade(-0.16f).Fade(0.7f));
    }

    /// <summary>A hollow: darker at its upper edge, a line of light at its foot.</summary>
    public static void Sunk(this Canvas canvas, Field shape, Colour colour, float outline = 3)
    {
        canvas.Fill(shape, Ink.Fade(0.9f));
        Field floor = shape.Grow(-outline);
        canvas.Fill(floor, colour);
        canvas.Fill(floor.Without(floor.Move(0, 4)), colour.Shade(-0.11f));
        canvas.Fill(floor.Without(floor.Move(0, -2)), colour.Shade(0.1f).Fade(0.8f));
    }
}
