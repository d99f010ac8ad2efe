namespace Engine.Widgets;

/// <summary>
/// The area of an object that can be touched. The topmost one under the pointer gets the events: pressed, dragged for each
/// move, released, and clicked when it was not dragged.
/// </summary>
public sealed class TouchBox : Component
{
    private Vector3? _center;
    private Vector3? _size;
    private PanelLink _panel = new();

    /// <summary>The middle of the box in its object's space; that of the object's widget until it is set.</summary>
    public Vector3 Center
    {
        get => _center ?? WidgetCenter;
        set => _center = value;
    }

    /// <summary>The size of the box; that of the object's widget until it is set.</summary>
    public Vector3 Size
    {
        get => _size ?? WidgetSize;
        set => _size = value;
    }

    /// <summary>True when the pointer goes down on the box, false when it is let go.</summary>
    public event Action<bool>? Pressed;

    public event Action? Clicked;

    /// <summary>The pointer moved so many units while it holds the box. A box that listens to this is not clicked after a drag.</summary>
    public event Action<Vector2>? Dragged;

    public event Action<bool>? Hovered;

    /// <summary>The box was the last to be pressed, or no longer is.</summary>
    public event Action<bool>? Selected;

    /// <summary>Somebody listens for clicks: the box does more than cover what lies behind it.</summary>
    public bool TakesClicks => Clicked != null;

    /// <summary>The button answers a question, which is a new one each time it shows.</summary>
    public bool IsAnswer { get; set; }

    /// <summary>
    /// A double click is one click. Some players click everything twice, and want neither two things nor the first click undone.
    /// Whoever goes on clicking means it.
    /// </summary>
    public bool IsClickedOnce { get; set; }

    /// <summary>The box takes the clicks, but the player sees what they are meant for.</summary>
    public bool IsGlass { get; set; }

    /// <summary>Presses the box or lets it go as the pointer does; keys press the buttons on the screen so.</summary>
    public void Press(bool isPressed) => Raise(Pressed, isPressed);

    public void Click()
    {
        try
        {
            Clicked?.Invoke();
        }
        catch (Exception error)
        {
            EngineLog.Exception(error);
        }
    }

    internal bool TakesDrags => Dragged != null;

    internal int Id { get; private set; } = Interface.NextId();

    internal Panel? Panel => _panel.Find(SceneObject);

    /// <summary>Decides who lies on top: the object's own widget, else the foremost beneath it.</summary>
    internal long SortKey
    {
        get
        {
            long key = 0;
            FindKey(SceneObject, ref key);
            return key;
        }
    }

    internal bool Contains(Vector3 world)
    {
        Vector3 size = Size;
        Matrix4x4 toWorld = SceneObject.LocalToWorld;
        // Most boxes are far away, and this is cheaper than turning the point into their space.
        float reach = (size.X + size.Y + Center.Length()) * MathF.Max(MathF.Abs(toWorld.M11) + MathF.Abs(toWorld.M12), MathF.Abs(toWorld.M21) + MathF.Abs(toWorld.M22));
        if (MathF.Abs(world.X - toWorld.M41) > reach || MathF.Abs(world.Y - toWorld.M42) > reach)
            return false;
        Vector3 offset = SceneObject.ToLocal(world with { Z = SceneObject.Position.Z }) - Center;
        return MathF.Abs(offset.X) <= size.X * 0.5f && MathF.Abs(offset.Y) <= size.Y * 0.5f;
    }

    internal void Drag(Vector2 delta) => Raise(Dragged, delta);

    internal void Hover(bool isHovered) => Raise(Hovered, isHovered);

    internal void Select(bool isSelected) => Raise(Selected, isSelected);

    protected override void OnEnabled()
    {
        Interface.EnsureDriver();
        if (IsAnswer)
            Id = Interface.NextId();
        Pointer.Add(this);
    }

    protected override void OnDisabled() => Pointer.Remove(this);

    private Vector3 WidgetSize =>
        SceneObject.Get<Widget>() is { } widget ? new Vector3(widget.Width, widget.Height, 0f) : Vector3.Zero;

    private Vector3 WidgetCenter
    {
        get
        {
            Rect rect = SceneObject.Get<Widget>()?.LocalRect ?? default;
            return new Vector3(rect.X + rect.Width * 0.5f, rect.Y + rect.Height * 0.5f, 0f);
        }
    }

    private static bool FindKey(SceneObject node, ref long key)
    {
        if (node.Get<Widget>() is { IsLive: true } widget)
        {
            widget.UpdateSortKey();
            key = Math.Max(key, widget.SortKey);
            return true;
        }
        bool isFound = false;
        for (int i = 0; i < node.Children.Count; i++)
            isFound |= FindKey(node.Children[i], ref key);
        return isFound;
    }

    private static void Raise<T>(Action<T>? handlers, T value)
    {
        try
        {
            handlers?.Invoke(value);
        }
        catch (Exception error)
        {
            EngineLog.Exception(error);
        }
    }
}
