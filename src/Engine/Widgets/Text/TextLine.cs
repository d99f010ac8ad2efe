namespace Engine.Widgets;

/// <summary>A line of a laid-out text: its letters and its width without trailing blanks.</summary>
internal readonly record struct TextLine(int First, int Count, float Width);
