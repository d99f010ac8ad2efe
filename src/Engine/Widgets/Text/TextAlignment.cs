namespace Engine.Widgets;

/// <summary>Where the lines of a label stand. By itself a label follows its pivot.</summary>
public enum TextAlignment
{
    Automatic,
    Left,
    Center,
    Right,
}
