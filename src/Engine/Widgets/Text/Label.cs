namespace Engine.Widgets;

/// <summary>A text of one or more lines. Tags in square brackets colour it or strike it through.</summary>
public sealed class Label : Widget
{
    private const float OutlineUnits = 1.6f;
    private const int SmallestSize = 8;
    private readonly TextLayout _layout = new();
    private Font? _font;
    private string _text = "";
    private int _fontSize = 20;
    private int _maxLines;
    private TextFit _fit;
    private bool _hasTags = true;
    private bool _isDirty = true;
    private bool _isFitting;
    private float _printedFontSize;

    public string Text
    {
        get => _text;
        set
        {
            if (_text == value)
                return;
            _text = value ?? "";
            Invalidate();
        }
    }

    public Font Font
    {
        get => _font ?? Font.Default;
        set
        {
            if (_font == value)
                return;
            _font = value;
            Invalidate();
        }
    }

    /// <summary>The size of the letters in units.</summary>
    public int FontSize
    {
        get => _fontSize;
        set => Change(ref _fontSize, value);
    }

    /// <summary>How many lines may show; 0 sets no limit.</summary>
    public int MaxLines
    {
        get => _maxLines;
        set => Change(ref _maxLines, value);
    }

    public TextFit Fit
    {
        get => _fit;
        set => Change(ref _fit, value);
    }

    /// <summary>False shows square brackets as they are: what a player types stays as typed.</summary>
    public bool HasTags
    {
        get => _hasTags;
        set => Change(ref _hasTags, value);
    }

    public TextAlignment Alignment { get; set; }

    public bool HasOutline { get; set; }

    public Color OutlineColor { get; set; } = new(0.09f, 0.08f, 0.12f);

    /// <summary>The size of the text itself.</summary>
    public Vector2 PrintedSize
    {
        get
        {
            EnsureLayout();
            return new Vector2(_layout.Width, _layout.Height);
        }
    }

    /// <summary>The size of the letters as they are drawn: less than <see cref="FontSize"/> where they had to shrink.</summary>
    public float PrintedFontSize
    {
        get
        {
            EnsureLayout();
            return _printedFontSize;
        }
    }

    /// <summary>The height of one line.</summary>
    public float LineHeight
    {
        get
        {
            EnsureLayout();
            return _layout.LineHeight;
        }
    }

    /// <summary>
    /// The top left corner of the gap before a letter, in the label's own space; the index counts in <see cref="Text"/>.
    /// </summary>
    public Vector2 GetCaretPosition(int index)
    {
        EnsureLayout();
        (float x, int line) = _layout.GetCaret(index);
        return new Vector2(GetLineStart(line) + x, GetTop() - line * _layout.LineHeight);
    }

    /// <summary>The index of the gap between letters that is nearest to a point of the label's own space.</summary>
    public int GetIndexAt(Vector2 point)
    {
        EnsureLayout();
        int line = Math.Clamp((int)MathF.Floor((GetTop() - point.Y) / _layout.LineHeight), 0, _layout.Lines.Count - 1);
        return _layout.GetIndex(point.X - GetLineStart(line), line, _text.Length);
    }

    protected override void EnsureSize() => EnsureLayout();

    protected override void OnSizeChanged()
    {
        if (!_isFitting)
            _isDirty = true;
        base.OnSizeChanged();
    }

    protected internal override void Draw(CanvasBuilder canvas)
    {
        EnsureLayout();
        if (_text.Length == 0)
            return;
        Color32 color = (Color * Tint).ToColor32();
        if (color.A == 0)
            return;
        float pixels = _printedFontSize * canvas.PixelsPerUnit;
        float range = 2f * Font.Reach * pixels / Font.BaseSize;
        if (HasOutline)
        {
            // The field ends at its reach, and a wider outline would show its square edge.
            float grow = MathF.Min(OutlineUnits * canvas.PixelsPerUnit * MathF.Min(1f, _printedFontSize / 20f), range * 0.5f - 0.75f);
            DrawLines(canvas, (OutlineColor * Tint).WithAlpha(Color.A * Tint.A).ToColor32(), range, grow, isOutline: true);
        }
        DrawLines(canvas, color, range, 0f, isOutline: false);
    }

    private void DrawLines(CanvasBuilder canvas, Color32 color, float range, float grow, bool isOutline)
    {
        float scale = _printedFontSize / Font.BaseSize;
        for (int line = 0; line < _layout.Lines.Count; line++)
        {
            float left = GetLineStart(line);
            float top = GetTop() - line * _layout.LineHeight;
            canvas.SnapTo(new Vector2(left, top - Font.Ascent * scale));
            TextLine found = _layout.Lines[line];
            for (int i = found.First; i < found.First + found.Count; i++)
            {
                PlacedGlyph placed = _layout.Glyphs[i];
                Color32 ink = isOutline || placed.Color is not { } own ? color : own with { A = color.A };
                if (placed.Glyph.Width > 0f)
                {
                    var area = new Rect(left + placed.X + placed.Glyph.OffsetX * scale,
                        top - (placed.Glyph.OffsetY + placed.Glyph.Height) * scale,
                        placed.Glyph.Width * scale, placed.Glyph.Height * scale);
                    canvas.Add(Font.Texture, area, placed.Glyph.UV, ink, range, grow);
                }
                if (placed.IsStruck && !isOutline)
                    canvas.Fill(new Rect(left + placed.X, top - Font.Ascent * scale * 0.68f, placed.Glyph.Advance * scale, 0.06f * _printedFontSize), ink);
            }
        }
    }

    private float GetTop()
    {
        Rect rect = LocalRect;
        return rect.YMax - (rect.Height - _layout.Height) * (1f - Pivot.ToVector().Y);
    }

    private float GetLineStart(int line)
    {
        Rect rect = LocalRect;
        float part = Alignment switch
        {
            TextAlignment.Left => 0f,
            TextAlignment.Center => 0.5f,
            TextAlignment.Right => 1f,
            _ => Pivot.ToVector().X,
        };
        return rect.X + (rect.Width - _layout.Lines[line].Width) * part;
    }

    private void Change<T>(ref T field, T value) where T : struct
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        Invalidate();
    }

    /// <summary>A label that shows takes its new size at once; others do when they are first measured or shown.</summary>
    private void Invalidate()
    {
        _isDirty = true;
        if (IsLive)
            EnsureLayout();
    }

    private void EnsureLayout()
    {
        if (!_isDirty)
            return;
        _isDirty = false;
        _printedFontSize = _fontSize;
        switch (_fit)
        {
            case TextFit.Free:
                Build(0f, _maxLines);
                Resize((int)MathF.Ceiling(_layout.Width), (int)MathF.Ceiling(_layout.Height));
                break;
            case TextFit.Height:
                Build(Width, _maxLines);
                Resize(Width, (int)MathF.Ceiling(_layout.Height));
                break;
            case TextFit.Clamp:
                int lines = Math.Max(1, (int)(Height / (Font.LineHeight * _fontSize / Font.BaseSize) + 0.05f));
                Build(Width, _maxLines > 0 ? Math.Min(lines, _maxLines) : lines);
                break;
            case TextFit.Shrink:
                Shrink();
                break;
        }
    }

    private void Shrink()
    {
        while (true)
        {
            Build(_maxLines == 1 ? 0f : Width, 0);
            bool fits = _layout.Width <= Width + 0.5f && _layout.Height <= Height + 0.5f
                && (_maxLines == 0 || _layout.Lines.Count <= _maxLines);
            // Letters give up a quarter of their size to keep a word whole, and no more.
            fits &= !_layout.BreaksWord || _printedFontSize <= _fontSize * 0.75f;
            if (fits || _printedFontSize <= SmallestSize)
                return;
            _printedFontSize--;
        }
    }

    private void Build(float width, int maxLines) =>
        _layout.Build(_text, Font, _printedFontSize, width, maxLines, _hasTags);

    private void Resize(int width, int height)
    {
        _isFitting = true;
        SetSize(width, height);
        _isFitting = false;
    }
}
