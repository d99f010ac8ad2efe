namespace Engine.Widgets;

/// <summary>Lets a scroll view follow the drags on this object: a row or a slot of the list.</summary>
public sealed class DragRelay : Component
{
    private ScrollView? _scrollView;

    /// <summary>The view that moves; the one around the object unless another is set.</summary>
    public ScrollView? ScrollView
    {
        get => Alive(_scrollView) ?? (_scrollView = SceneObject.GetInParents<ScrollView>());
        set => _scrollView = value;
    }

    protected override void OnEnabled()
    {
        TouchBox box = SceneObject.GetOrAdd<TouchBox>();
        box.Pressed += OnPressed;
        AtDisable(() => box.Pressed -= OnPressed);
        box.Dragged += OnDragged;
        AtDisable(() => box.Dragged -= OnDragged);
    }

    private void OnPressed(bool isPressed) => ScrollView?.Press(isPressed);

    private void OnDragged(Vector2 delta)
    {
        if (Pointer.IsDragging)
            ScrollView?.Drag(delta);
    }
}
