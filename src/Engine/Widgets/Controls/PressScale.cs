namespace Engine.Widgets;

/// <summary>Lets an object grow a little under the pointer and shrink while it is pressed.</summary>
public sealed class PressScale : Component
{
    private Vector3 _normal;
    private Vector3 _wanted;
    private TouchBox? _box;
    private SceneObject? _target;

    /// <summary>What changes its size; the object itself unless set.</summary>
    public SceneObject Target
    {
        get => _target ?? SceneObject;
        set => _target = value;
    }

    public float HoverScale { get; set; } = 1.03f;

    public float PressedScale { get; set; } = 0.96f;

    /// <summary>Seconds that the change takes.</summary>
    public float Duration { get; set; } = 0.08f;

    /// <summary>Takes the target's present size as the one to return to.</summary>
    public void Restart() => _normal = _wanted = Target.LocalScale;

    protected override void OnEnabled()
    {
        Restart();
        _box = SceneObject.GetOrAdd<TouchBox>();
        _box.Hovered += OnHovered;
        AtDisable(() => _box.Hovered -= OnHovered);
        _box.Pressed += OnPressed;
        AtDisable(() => _box.Pressed -= OnPressed);
    }

    protected override void OnDisabled() => Target.LocalScale = _normal;

    protected internal override void OnFrame()
    {
        Vector3 scale = Target.LocalScale;
        if (scale == _wanted)
            return;
        float part = MathF.Min(1f, Time.RealDelta / Duration);
        Target.LocalScale = Vector3.Distance(scale, _wanted) < 0.001f ? _wanted : Vector3.Lerp(scale, _wanted, part);
    }

    private void OnHovered(bool isHovered) => _wanted = _normal * (isHovered ? HoverScale : 1f);

    private void OnPressed(bool isPressed) =>
        _wanted = _normal * (isPressed ? PressedScale : Pointer.Hovered == _box ? HoverScale : 1f);
}
