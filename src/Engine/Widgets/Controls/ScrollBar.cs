namespace Engine.Widgets;

/// <summary>Shows which part of a scroll view's content is seen, and moves it when it is dragged.</summary>
public sealed class ScrollBar : Component
{
    private const int SmallestThumb = 24;
    private float _value;
    private float _part = 1f;

    /// <summary>Where on the thumb the pointer holds it.</summary>
    private float _grip;

    /// <summary>The whole track; the foreground slides on it.</summary>
    public required Sprite Background { get; init; }

    public required Sprite Foreground { get; init; }

    public bool IsHorizontal { get; set; }

    /// <summary>0 at the top or left end of the content, 1 at the other. Setting it moves the view.</summary>
    public float Value
    {
        get => _value;
        set
        {
            _value = Math.Clamp(value, 0f, 1f);
            Place();
            Moved?.Invoke();
        }
    }

    /// <summary>The player or the code moved the bar, not the view.</summary>
    public event Action? Moved;

    /// <summary>Takes over where the view stands: units hidden before the area, in the area, and in all.</summary>
    internal void Show(float hidden, float seen, float all)
    {
        _part = all <= seen ? 1f : seen / all;
        _value = all <= seen ? 0f : Math.Clamp(hidden / (all - seen), 0f, 1f);
        Place();
    }

    protected override void OnEnabled()
    {
        TouchBox box = Background.SceneObject.GetOrAdd<TouchBox>();
        box.Pressed += OnPressed;
        AtDisable(() => box.Pressed -= OnPressed);
        box.Dragged += OnDragged;
        AtDisable(() => box.Dragged -= OnDragged);
        Place();
    }

    private float Track => IsHorizontal ? Background.Width : Background.Height;

    private void OnPressed(bool isPressed)
    {
        if (!isPressed)
            return;
        float thumb = GetThumb();
        _grip = GetPointer() - (Track - thumb) * _value;
        if (_grip < 0f || _grip > thumb)
            _grip = thumb * 0.5f;
        MoveToPointer();
    }

    private void OnDragged(Vector2 delta) => MoveToPointer();

    private void MoveToPointer()
    {
        float room = Track - GetThumb();
        Value = room <= 0f ? 0f : (GetPointer() - _grip) / room;
    }

    /// <summary>How far along the track the pointer is.</summary>
    private float GetPointer()
    {
        Vector3 point = Background.SceneObject.ToLocal(Pointer.Position);
        Rect rect = Background.LocalRect;
        return IsHorizontal ? point.X - rect.X : rect.YMax - point.Y;
    }

    private float GetThumb() => MathF.Min(Track, MathF.Max(SmallestThumb, Track * _part));

    private void Place()
    {
        if (Foreground == null || Background == null)
            return;
        Foreground.IsEnabled = Background.IsEnabled = _part < 0.999f;
        float thumb = GetThumb();
        float start = (Track - thumb) * _value;
        Rect rect = Background.LocalRect;
        Vector3 at = Background.SceneObject.LocalPosition;
        Foreground.Pivot = Pivot.Center;
        if (IsHorizontal)
        {
            Foreground.SetSize((int)thumb, Background.Height);
            at += new Vector3(rect.X + start + thumb * 0.5f, rect.Y + rect.Height * 0.5f, 0f);
        }
        else
        {
            Foreground.SetSize(Background.Width, (int)thumb);
            at += new Vector3(rect.X + rect.Width * 0.5f, rect.YMax - start - thumb * 0.5f, 0f);
        }
        Foreground.SceneObject.LocalPosition = at with { Z = Foreground.SceneObject.LocalPosition.Z };
    }
}
