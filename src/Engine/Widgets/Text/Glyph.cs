namespace Engine.Widgets;

/// <summary>One letter of a font, in pixels at the font's base size.</summary>
/// <param name="UV">Its place in the font's picture.</param>
/// <param name="OffsetX">From the pen to the left edge of the picture.</param>
/// <param name="OffsetY">From the top of the line down to the top edge of the picture.</param>
/// <param name="Advance">How far the pen moves on.</param>
public readonly record struct Glyph(Rect UV, float Width, float Height, float OffsetX, float OffsetY, float Advance);
