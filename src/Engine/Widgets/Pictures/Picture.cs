namespace Engine.Widgets;

/// <summary>A whole picture of its own: one from a file, say, or a preview.</summary>
public sealed class Picture : Widget
{
    /// <summary>What is shown; nothing is drawn without it.</summary>
    public Texture? Texture { get; set; }

    /// <summary>The part that shows, from the bottom left; the whole picture is (0, 0, 1, 1).</summary>
    public Rect UV { get; set; } = new(0f, 0f, 1f, 1f);

    protected internal override void Draw(CanvasBuilder canvas)
    {
        if (Texture != null)
            canvas.Add(Texture, LocalRect, UV, (Color * Tint).ToColor32());
    }
}
