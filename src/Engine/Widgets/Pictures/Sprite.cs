namespace Engine.Widgets;

/// <summary>A picture out of an atlas. One with borders is stretched between them, so that its corners keep their shape.</summary>
public sealed class Sprite : Widget
{
    private SpriteAtlas? _atlas;

    public SpriteAtlas Atlas
    {
        get => _atlas ?? SpriteAtlas.Default;
        set => _atlas = value;
    }

    /// <summary>The picture's name in the atlas. One that is missing draws nothing.</summary>
    public string SpriteName { get; set; } = "";

    /// <summary>How much of the picture shows, from 0 to 1.</summary>
    public float Fill { get; set; } = 1f;

    /// <summary>Fills from the bottom up instead of from the left.</summary>
    public bool FillsUpward { get; set; }

    /// <summary>Enlarges the borders: a sprite on a scaled-down object looks like those beside it.</summary>
    public float BorderScale { get; set; } = 1f;

    protected internal override void Draw(CanvasBuilder canvas)
    {
        if (Fill <= 0f || !Atlas.TryGet(SpriteName, out SpriteFrame frame))
            return;
        Color32 color = (Color * Tint).ToColor32();
        if (color.A == 0)
            return;
        Rect area = LocalRect;
        float fill = MathF.Min(Fill, 1f);
        area = FillsUpward ? area with { Height = area.Height * fill } : area with { Width = area.Width * fill };
        if (frame.HasBorders)
        {
            DrawStretched(canvas, frame, area, color);
            return;
        }
        // A picture without borders is cut off, not squeezed.
        Vector4 pixels = FillsUpward
            ? new Vector4(0f, 0f, frame.Width, frame.Height * fill)
            : new Vector4(0f, 0f, frame.Width * fill, frame.Height);
        DrawPiece(canvas, frame, area, pixels, color);
    }

    private void DrawStretched(CanvasBuilder canvas, SpriteFrame frame, Rect area, Color32 color)
    {
        // Borders that are larger than the area share its size.
        float scaleX = MathF.Min(BorderScale / Atlas.PixelsPerUnit, area.Width / MathF.Max(1f, frame.Left + frame.Right));
        float scaleY = MathF.Min(BorderScale / Atlas.PixelsPerUnit, area.Height / MathF.Max(1f, frame.Top + frame.Bottom));
        ReadOnlySpan<float> x = [area.X, area.X + frame.Left * scaleX, area.XMax - frame.Right * scaleX, area.XMax];
        ReadOnlySpan<float> y = [area.Y, area.Y + frame.Bottom * scaleY, area.YMax - frame.Top * scaleY, area.YMax];
        ReadOnlySpan<float> u = [0f, frame.Left, frame.Width - frame.Right, frame.Width];
        ReadOnlySpan<float> v = [0f, frame.Bottom, frame.Height - frame.Top, frame.Height];
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
                DrawPiece(canvas, frame, new Rect(x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]),
                    new Vector4(u[column], v[row], u[column + 1], v[row + 1]), color);
    }

    /// <summary>Draws a piece of the frame; its pixels count from the frame's bottom left: left, bottom, right, top.</summary>
    private void DrawPiece(CanvasBuilder canvas, SpriteFrame frame, Rect area, Vector4 pixels, Color32 color)
    {
        if (area.Width <= 0f || area.Height <= 0f)
            return;
        Texture texture = Atlas.Texture;
        float bottom = texture.Height - frame.Y - frame.Height;
        var uv = new Rect((frame.X + pixels.X) / texture.Width, (bottom + pixels.Y) / texture.Height,
            (pixels.Z - pixels.X) / texture.Width, (pixels.W - pixels.Y) / texture.Height);
        canvas.Add(texture, area, uv, color);
    }
}
