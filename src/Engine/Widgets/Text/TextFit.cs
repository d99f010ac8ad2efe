namespace Engine.Widgets;

/// <summary>What happens when a text and its label differ in size.</summary>
public enum TextFit
{
    /// <summary>The label takes the size of its text.</summary>
    Free,

    /// <summary>The width stands, lines break, and the height follows.</summary>
    Height,

    /// <summary>The label stands, and letters grow smaller until the text fits.</summary>
    Shrink,

    /// <summary>The label stands, lines break, and what doesn't fit is left out.</summary>
    Clamp,
}
