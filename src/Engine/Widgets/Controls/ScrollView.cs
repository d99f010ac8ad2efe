namespace Engine.Widgets;

/// <summary>
/// Moves the content of a clipping panel, which lies on the same object. Content that is let go glides on; pulled beyond its
/// end it follows half as far and springs back.
/// </summary>
public class ScrollView : Component
{
    private const float WheelUnits = 70f;
    private const float Friction = 4f;
    private const float SpringSpeed = 13f;
    private const float WheelSpeed = 18f;

    /// <summary>The wheel pulls content no further beyond its end, or the list would tremble there while two fingers go on.</summary>
    private const float WheelReach = 1f;

    private const float Rest = 0.01f;
    private Panel? _panel;
    private Bounds _contentBounds;
    private int _boundsVersion = -1;
    private int _shownVersion = -1;
    private Vector2 _wheel;
    private bool _isPressed;
    private ScrollBar? _verticalBar;
    private ScrollBar? _horizontalBar;

    public Panel Panel => _panel ??= SceneObject.GetOrAdd<Panel>();

    public bool MovesHorizontally { get; set; }

    public bool MovesVertically { get; set; } = true;

    /// <summary>The corner of the content that shows after a reset. Content that fits the area stays at its top.</summary>
    public Pivot ContentPivot { get; set; } = Pivot.TopLeft;

    /// <summary>How fast the content glides, in units a second.</summary>
    public Vector2 Momentum { get; set; }

    /// <summary>True while content that was pulled too far moves back.</summary>
    public bool IsSpringing { get; set; }

    public ScrollBar? VerticalBar
    {
        get => Alive(_verticalBar);
        set => SetBar(ref _verticalBar, value);
    }

    public ScrollBar? HorizontalBar
    {
        get => Alive(_horizontalBar);
        set => SetBar(ref _horizontalBar, value);
    }

    /// <summary>The box around all content, in the view's own space.</summary>
    public Bounds ContentBounds
    {
        get
        {
            if (_boundsVersion != Panel.ContentVersion)
            {
                _boundsVersion = Panel.ContentVersion;
                _contentBounds = WidgetBounds.Measure(SceneObject);
            }
            return _contentBounds;
        }
    }

    /// <summary>Measures the content again: something in it has moved.</summary>
    public void InvalidateBounds() => _boundsVersion = _shownVersion = -1;

    /// <summary>Back to the start of the content.</summary>
    public void ResetPosition()
    {
        InvalidateBounds();
        Vector2 pivot = ContentPivot.ToVector();
        Momentum = _wheel = Vector2.Zero;
        IsSpringing = false;
        SetAmount(pivot.X, ContentBounds.Size.Y < Panel.ClipRect.Height ? 0f : 1f - pivot.Y);
    }

    /// <summary>Shows a part of the content: 0 is its left or top end, 1 its right or bottom end.</summary>
    public void SetAmount(float x, float y)
    {
        Bounds content = ContentBounds;
        Rect area = Panel.ClipRect;
        var offset = new Vector2(
            float.Lerp(area.X - content.Min.X, area.XMax - content.Max.X, x),
            float.Lerp(area.YMax - content.Max.Y, area.Y - content.Min.Y, y));
        MoveRelative(offset);
        UpdateScrollbars();
    }

    /// <summary>Moves the content by units of the view's own space, as far as it may move in that direction.</summary>
    public void MoveRelative(Vector2 offset)
    {
        if (!MovesHorizontally)
            offset.X = 0f;
        if (!MovesVertically)
            offset.Y = 0f;
        if (offset == Vector2.Zero)
            return;
        Vector3 scale = SceneObject.LocalScale;
        SceneObject.LocalPosition += new Vector3(offset.X * scale.X, offset.Y * scale.Y, 0f);
        Panel.ClipOffset -= offset;
    }

    /// <summary>Brings content that lies too far back into the area. Returns whether it had to move.</summary>
    public bool RestrictWithinBounds(bool instant)
    {
        Vector2 offset = GetOvershoot();
        if (offset.Length() <= Rest)
            return false;
        if (instant)
        {
            MoveRelative(offset);
            Momentum = _wheel = Vector2.Zero;
            IsSpringing = false;
        }
        else
        {
            IsSpringing = true;
        }
        return true;
    }

    /// <summary>Shows on the bars how much of the content lies where.</summary>
    public void UpdateScrollbars()
    {
        _shownVersion = Panel.ContentVersion;
        Bounds content = ContentBounds;
        Rect area = Panel.ClipRect;
        VerticalBar?.Show(content.Max.Y - area.YMax, area.Height, content.Size.Y);
        HorizontalBar?.Show(area.X - content.Min.X, area.Width, content.Size.X);
    }

    public void Press(bool isPressed)
    {
        _isPressed = isPressed;
        if (isPressed)
        {
            Momentum = _wheel = Vector2.Zero;
            IsSpringing = false;
        }
        else
        {
            RestrictWithinBounds(instant: false);
        }
    }

    /// <summary>Follows the pointer, which moved so many units of the interface.</summary>
    public virtual void Drag(Vector2 delta)
    {
        Vector3 scale = SceneObject.Scale;
        Vector2 offset = Soften(new Vector2(delta.X / scale.X, delta.Y / scale.Y));
        MoveRelative(offset);
        float seconds = MathF.Max(Time.RealDelta, 0.005f);
        Momentum = Vector2.Lerp(Momentum, offset / seconds, 0.5f);
        UpdateScrollbars();
    }

    /// <summary>Turns the wheel: positive notches show what lies further up, or further left where only that moves.</summary>
    public virtual void Scroll(float delta)
    {
        Momentum = Vector2.Zero;
        IsSpringing = false;
        _wheel += (MovesVertically ? -Vector2.UnitY : Vector2.UnitX) * (delta * WheelUnits);
        StepWheel(1f / 60f);
    }

    protected override void OnEnabled()
    {
        Interface.EnsureDriver();
        Pointer.Add(this);
    }

    protected override void OnDisabled()
    {
        Pointer.Remove(this);
        _isPressed = false;
        Momentum = _wheel = Vector2.Zero;
    }

    protected internal override void OnLateFrame()
    {
        float seconds = Time.RealDelta;
        if (_shownVersion != Panel.ContentVersion)
            UpdateScrollbars();
        if (_isPressed)
        {
            // A finger that rests before it lifts throws nothing.
            Momentum *= MathF.Exp(-seconds * 12f);
            return;
        }
        if (_wheel != Vector2.Zero)
            StepWheel(seconds);
        else if (Momentum != Vector2.Zero)
            Glide(seconds);
        else if (IsSpringing)
            Spring(seconds);
    }

    private void StepWheel(float seconds)
    {
        // Slow fingers turn by less than half a unit at a time.
        Vector2 part = _wheel.Length() < 0.5f ? _wheel : _wheel * (1f - MathF.Exp(-seconds * WheelSpeed));
        _wheel -= part;
        MoveRelative(part);
        Vector2 overshoot = GetOvershoot();
        if (overshoot.Length() > WheelReach)
        {
            MoveRelative(overshoot - Vector2.Normalize(overshoot) * WheelReach);
            _wheel = Vector2.Zero;
        }
        UpdateScrollbars();
        if (_wheel == Vector2.Zero)
            RestrictWithinBounds(instant: false);
    }

    private void Glide(float seconds)
    {
        bool isOut = GetOvershoot().Length() > Rest;
        MoveRelative(Momentum * seconds);
        Momentum *= MathF.Exp(-seconds * (isOut ? Friction * 6f : Friction));
        if (Momentum.Length() < 8f)
        {
            Momentum = Vector2.Zero;
            RestrictWithinBounds(instant: false);
        }
        UpdateScrollbars();
    }

    private void Spring(float seconds)
    {
        Vector2 offset = GetOvershoot();
        if (offset.Length() < 0.2f)
        {
            MoveRelative(offset);
            IsSpringing = false;
        }
        else
        {
            MoveRelative(offset * (1f - MathF.Exp(-seconds * SpringSpeed)));
        }
        UpdateScrollbars();
    }

    /// <summary>What the content lacks to lie right. Content that is smaller than the area belongs at its start.</summary>
    private Vector2 GetOvershoot()
    {
        Bounds content = ContentBounds;
        Rect area = Panel.ClipRect;
        Vector2 offset = Panel.GetConstrainOffset(new Vector2(content.Min.X, content.Min.Y), new Vector2(content.Max.X, content.Max.Y));
        if (content.Size.X < area.Width)
            offset.X = float.Lerp(area.X - content.Min.X, area.XMax - content.Max.X, ContentPivot.ToVector().X);
        if (content.Size.Y < area.Height)
            offset.Y = area.YMax - content.Max.Y;
        if (!MovesHorizontally)
            offset.X = 0f;
        if (!MovesVertically)
            offset.Y = 0f;
        return offset;
    }

    /// <summary>Beyond its end the content follows only half as far.</summary>
    private Vector2 Soften(Vector2 offset) => GetOvershoot().Length() > Rest ? offset * 0.5f : offset;

    private void SetBar(ref ScrollBar? field, ScrollBar? bar)
    {
        if (field != null)
            field.Moved -= OnBarMoved;
        field = bar;
        if (bar != null)
            bar.Moved += OnBarMoved;
    }

    private void OnBarMoved()
    {
        Momentum = _wheel = Vector2.Zero;
        IsSpringing = false;
        SetAmount(HorizontalBar?.Value ?? 0f, VerticalBar?.Value ?? 0f);
    }
}
