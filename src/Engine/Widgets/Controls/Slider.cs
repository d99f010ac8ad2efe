namespace Engine.Widgets;

/// <summary>A value from 0 to 1 on a track, set by pressing and dragging; or a bar that only shows one.</summary>
public sealed class Slider : Component
{
    private float _value;

    public required Widget Background { get; init; }

    /// <summary>Covers the track from the left up to the value; optional.</summary>
    public Sprite? Foreground { get; set; }

    /// <summary>Stands at the value; optional.</summary>
    public SceneObject? Thumb { get; set; }

    /// <summary>How many values there are: with 5, those are 0, 0.25, 0.5, 0.75 and 1. Below 2 every value counts.</summary>
    public int Steps { get; set; }

    /// <summary>False for a bar that the player can't move.</summary>
    public bool IsInteractive { get; set; } = true;

    public float Value
    {
        get => _value;
        set
        {
            value = Math.Clamp(value, 0f, 1f);
            if (Steps > 1)
                value = MathF.Round(value * (Steps - 1)) / (Steps - 1);
            if (_value == value)
                return;
            _value = value;
            ForceUpdate();
            Changed?.Invoke(value);
        }
    }

    public event Action<float>? Changed;

    /// <summary>The player let the slider go.</summary>
    public event Action? Released;

    /// <summary>Places the bar and the thumb now.</summary>
    public void ForceUpdate()
    {
        if (Background == null)
            return;
        Rect rect = Background.LocalRect;
        if (Foreground != null)
            Foreground.Fill = _value;
        if (Thumb == null)
            return;
        Vector3 start = Background.SceneObject == SceneObject ? Vector3.Zero : Background.SceneObject.LocalPosition;
        Thumb.LocalPosition = Thumb.LocalPosition with { X = start.X + rect.X + rect.Width * _value };
    }

    protected override void OnEnabled()
    {
        if (IsInteractive)
        {
            TouchBox box = Background.SceneObject.GetOrAdd<TouchBox>();
            box.Pressed += OnPressed;
            AtDisable(() => box.Pressed -= OnPressed);
            box.Dragged += OnDragged;
            AtDisable(() => box.Dragged -= OnDragged);
        }
        ForceUpdate();
    }

    private void OnPressed(bool isPressed)
    {
        if (isPressed)
            MoveToPointer();
        else
            Released?.Invoke();
    }

    private void OnDragged(Vector2 delta) => MoveToPointer();

    private void MoveToPointer()
    {
        Rect rect = Background.LocalRect;
        Value = (Background.SceneObject.ToLocal(Pointer.Position).X - rect.X) / rect.Width;
    }
}
