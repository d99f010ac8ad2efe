namespace Engine.Widgets;

/// <summary>Something flat with a size of whole units: it is laid out, measured and most often drawn.</summary>
public class Widget : Component
{
    private readonly EdgeAnchor?[] _anchors = new EdgeAnchor?[4];
    private int _width = 100;
    private int _height = 100;
    private PanelLink _panel = new();

    public int Width
    {
        get
        {
            EnsureSize();
            return _width;
        }
        set => SetSize(value, _height);
    }

    public int Height
    {
        get
        {
            EnsureSize();
            return _height;
        }
        set => SetSize(_width, value);
    }

    public Pivot Pivot { get; set; } = Pivot.Center;

    /// <summary>Who lies over whom at the same z of the same panel: higher numbers do.</summary>
    public int Depth { get; set; }

    public Color Color { get; set; } = Color.White;

    /// <summary>Multiplies the colour. Buttons use it to show their state.</summary>
    public Color Tint { get; set; } = Color.White;

    public EdgeAnchor? LeftAnchor
    {
        get => _anchors[0];
        set => SetAnchor(0, value);
    }

    public EdgeAnchor? RightAnchor
    {
        get => _anchors[1];
        set => SetAnchor(1, value);
    }

    public EdgeAnchor? BottomAnchor
    {
        get => _anchors[2];
        set => SetAnchor(2, value);
    }

    public EdgeAnchor? TopAnchor
    {
        get => _anchors[3];
        set => SetAnchor(3, value);
    }

    /// <summary>The widget's rectangle in its object's own space.</summary>
    public Rect LocalRect
    {
        get
        {
            EnsureSize();
            Vector2 pivot = Pivot.ToVector();
            return new Rect(-pivot.X * _width, -pivot.Y * _height, _width, _height);
        }
    }

    /// <summary>The panel that draws the widget, if it lies in one.</summary>
    public Panel? Panel => _panel.Find(SceneObject);

    public event Action? SizeChanged;

    internal int Id { get; } = Interface.NextId();

    internal long SortKey { get; private set; }

    public void SetSize(int width, int height)
    {
        if (width == _width && height == _height)
            return;
        _width = width;
        _height = height;
        OnSizeChanged();
        SizeChanged?.Invoke();
    }

    public void ClearAnchors() => LeftAnchor = RightAnchor = BottomAnchor = TopAnchor = null;

    /// <summary>Moves and sizes the widget as its anchors ask, now; otherwise that happens at the end of each frame.</summary>
    public void UpdateAnchors()
    {
        if (!HasAnchors)
            return;
        Rect rect = LocalRect;
        Vector3 position = SceneObject.LocalPosition;
        (float left, float right) = Place(LeftAnchor, RightAnchor, position.X + rect.X, rect.Width, isVertical: false);
        (float bottom, float top) = Place(BottomAnchor, TopAnchor, position.Y + rect.Y, rect.Height, isVertical: true);
        SetSize((int)MathF.Round(right - left), (int)MathF.Round(top - bottom));
        Vector2 pivot = Pivot.ToVector();
        var moved = new Vector3(left + pivot.X * (right - left), bottom + pivot.Y * (top - bottom), position.Z);
        if (moved != position)
            SceneObject.LocalPosition = moved;
    }

    /// <summary>Adds the widget's quads, in its object's own space.</summary>
    protected internal virtual void Draw(CanvasBuilder canvas)
    {
    }

    /// <summary>Called before the size is read, for widgets that take it from their content.</summary>
    protected virtual void EnsureSize()
    {
    }

    protected virtual void OnSizeChanged() => Panel.NoteChange(this);

    protected override void OnEnabled()
    {
        Interface.Add(this);
        Interface.SetAnchored(this, HasAnchors);
        Panel.NoteChange(this);
    }

    protected override void OnDisabled()
    {
        Panel.NoteChange(this);
        Interface.Remove(this);
    }

    internal void UpdateSortKey()
    {
        long panel = Math.Clamp((Panel?.Depth ?? 0) + 0x4000, 0, 0x7FFF);
        // Eighths of a unit, so that rounding errors of scaled parents don't decide who is in front.
        long z = Math.Clamp(0x800000 - (long)MathF.Round(SceneObject.LocalToWorld.M43 * 8f), 0, 0xFFFFFF);
        long depth = Math.Clamp(Depth + 0x800000, 0, 0xFFFFFF);
        SortKey = panel << 48 | z << 24 | depth;
    }

    internal bool IsOnScreen(Rect? clip)
    {
        Rect rect = LocalRect;
        Matrix4x4 toWorld = SceneObject.LocalToWorld;
        Vector3 middle = Vector3.Transform(new Vector3(rect.X + rect.Width * 0.5f, rect.Y + rect.Height * 0.5f, 0f), toWorld);
        float reachX = (MathF.Abs(toWorld.M11) * rect.Width + MathF.Abs(toWorld.M21) * rect.Height) * 0.5f / Interface.Ratio;
        float reachY = (MathF.Abs(toWorld.M12) * rect.Width + MathF.Abs(toWorld.M22) * rect.Height) * 0.5f / Interface.Ratio;
        Vector2 center = Interface.ToScreen(middle);
        Rect area = clip ?? new Rect(0f, 0f, Screen.Width, Screen.Height);
        return center.X + reachX > area.X && center.X - reachX < area.XMax
            && center.Y + reachY > area.Y && center.Y - reachY < area.YMax;
    }

    private bool HasAnchors => Array.Exists(_anchors, static anchor => anchor != null);

    private void SetAnchor(int edge, EdgeAnchor? anchor)
    {
        _anchors[edge] = anchor;
        if (IsLive)
            Interface.SetAnchored(this, HasAnchors);
    }

    /// <summary>The two ends along one axis, in the parent's space.</summary>
    private (float Low, float High) Place(EdgeAnchor? low, EdgeAnchor? high, float start, float length, bool isVertical)
    {
        if (low == null && high == null)
            return (start, start + length);
        if (low == null)
            return (GetEdge(high!, isVertical) - length, GetEdge(high!, isVertical));
        float first = GetEdge(low, isVertical);
        return (first, high == null ? first + length : MathF.Max(first, GetEdge(high, isVertical)));
    }

    private float GetEdge(EdgeAnchor anchor, bool isVertical)
    {
        Rect area = WidgetBounds.GetArea(anchor.Target);
        var local = new Vector3(area.X + area.Width * anchor.Relative, area.Y + area.Height * anchor.Relative, 0f);
        Vector3 world = anchor.Target.ToWorld(local);
        Vector3 point = SceneObject.Parent?.ToLocal(world) ?? world;
        return (isVertical ? point.Y : point.X) + anchor.Absolute;
    }
}
