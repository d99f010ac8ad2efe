namespace Engine.Widgets;

/// <summary>A letter with its place in a laid-out text, in units from the line's left end.</summary>
internal struct PlacedGlyph
{
    public Glyph Glyph;
    public int Code;

    /// <summary>The letter's index in the text.</summary>
    public int Index;

    public float X;
    public Color32? Color;
    public bool IsStruck;
}
