using Engine.Widgets;
using Tessaly.Foundation;

namespace Tessaly.UI;

/// <summary>A row that can be clicked, and the record that it shows. Rows can be pooled.</summary>
public class ListItem : Component, IPoolable
{
    private object? _value;
    private DragRelay? _dragScrollView;

    public required Label Label { get; init; }

    public Sprite? Background { get; set; }

    /// <summary>The row itself, as wide as what <see cref="SetAnchor"/> ties it to.</summary>
    public Widget? Widget { get; set; }

    public string Text
    {
        get => Label.Text;
        set => Label.Text = value;
    }

    public Color TextColor
    {
        get => Label.Color;
        set => Label.Color = value;
    }

    /// <summary>Whether the row's object is active.</summary>
    public bool Enabled
    {
        get => SceneObject.IsActiveSelf;
        set => SceneObject.SetActive(value);
    }

    public DragRelay DragScrollView => _dragScrollView ??= SceneObject.GetOrAdd<DragRelay>();

    public event Action<ListItem>? OnClick;

    public void ButtonOnClick() => OnClick?.Invoke(this);

    public void SetValue(object? value) => _value = value;

    public string? GetValue() => GetValue<string>();

    /// <summary>The record, or nothing where it is of another type.</summary>
    public T? GetValue<T>() => _value is T value ? value : default;

    public void EnableBackground(bool enabled) => Background?.SceneObject.SetActive(enabled);

    /// <summary>Ties the left and right edge of the row to an object.</summary>
    public void SetAnchor(SceneObject anchor)
    {
        if (Widget == null)
            return;
        Widget.LeftAnchor = new EdgeAnchor(anchor, 0f);
        Widget.RightAnchor = new EdgeAnchor(anchor, 1f);
        Widget.UpdateAnchors();
    }

    public virtual void OnGetFromPool() => Enabled = true;

    public virtual void OnPutToPool()
    {
        Enabled = false;
        OnClick = null;
    }

    protected override void OnCreated()
    {
        TouchBox box = SceneObject.GetOrAdd<TouchBox>();
        box.Clicked += ButtonOnClick;
    }

    protected override void OnFirstFrame() => SceneObject.ChangeLabelFont();
}
