namespace Engine.Widgets;

/// <summary>Groups the widgets beneath its object: they are drawn at its depth, and can be clipped to an area.</summary>
public sealed class Panel : Component
{
    private static int _panelVersion;
    private static int _pass;
    private int _clipPass = -1;
    private Rect? _screenClip;

    /// <summary>Panels of a higher depth lie in front of all others.</summary>
    public int Depth { get; set; }

    public bool Clips { get; set; }

    public Vector2 ClipCenter { get; set; }

    public Vector2 ClipSize { get; set; }

    /// <summary>Moves the area while the content scrolls beneath it.</summary>
    public Vector2 ClipOffset { get; set; }

    /// <summary>The area in the panel's own space.</summary>
    public Rect ClipRect
    {
        get
        {
            Vector2 corner = ClipCenter + ClipOffset - ClipSize * 0.5f;
            return new Rect(corner.X, corner.Y, ClipSize.X, ClipSize.Y);
        }
    }

    /// <summary>Grows when a panel comes or goes, or an object moves to another parent: then widgets look for theirs again.</summary>
    internal static int TreeVersion => _panelVersion + SceneObject.TreeVersion;

    /// <summary>Grows when a widget of the panel appears, vanishes or changes its size.</summary>
    internal int ContentVersion { get; private set; }

    /// <summary>The area in screen pixels, cut by those of the panels around; null when nothing clips.</summary>
    internal Rect? ScreenClip
    {
        get
        {
            if (_clipPass != _pass)
            {
                _clipPass = _pass;
                _screenClip = FindScreenClip();
            }
            return _screenClip;
        }
    }

    /// <summary>
    /// How far content that reaches from min to max must move to lie inside the area, or to fill it where it is larger.
    /// </summary>
    public Vector2 GetConstrainOffset(Vector2 min, Vector2 max)
    {
        Rect area = ClipRect;
        return new Vector2(Constrain(min.X, max.X, area.X, area.XMax), Constrain(min.Y, max.Y, area.Y, area.YMax));
    }

    /// <summary>True when any of the widget shows in the area.</summary>
    public bool IsVisible(Widget widget)
    {
        BeginPass();
        return widget.IsLive && widget.IsOnScreen(ScreenClip);
    }

    protected override void OnEnabled() => _panelVersion++;

    protected override void OnDisabled() => _panelVersion++;

    /// <summary>From here on the clip areas count as changed.</summary>
    internal static void BeginPass() => _pass++;

    internal static void NoteChange(Widget widget)
    {
        if (widget.SceneObject != null && widget.Panel is { } panel)
            panel.ContentVersion++;
    }

    private static float Constrain(float min, float max, float areaMin, float areaMax)
    {
        float surplus = MathF.Max(0f, max - min - (areaMax - areaMin));
        float low = areaMin - surplus;
        float high = areaMax + surplus;
        return min < low ? low - min : max > high ? high - max : 0f;
    }

    private Rect? FindScreenClip()
    {
        Rect? around = SceneObject.Parent?.GetInParents<Panel>()?.ScreenClip;
        if (!Clips)
            return around;
        Rect rect = ClipRect;
        Vector2 a = Interface.ToScreen(SceneObject.ToWorld(new Vector3(rect.X, rect.Y, 0f)));
        Vector2 b = Interface.ToScreen(SceneObject.ToWorld(new Vector3(rect.XMax, rect.YMax, 0f)));
        Vector2 min = Vector2.Min(a, b);
        Vector2 max = Vector2.Max(a, b);
        if (around is { } outer)
        {
            min = Vector2.Max(min, new Vector2(outer.X, outer.Y));
            max = Vector2.Max(min, Vector2.Min(max, new Vector2(outer.XMax, outer.YMax)));
        }
        return new Rect(min.X, min.Y, max.X - min.X, max.Y - min.Y);
    }
}
