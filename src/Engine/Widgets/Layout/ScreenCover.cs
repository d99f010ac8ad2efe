/*
 * Fits the widget on enabling and again in each late frame, so that it follows changes of window,
 * scale and parent.
 */
namespace Engine.Widgets;

/// <summary>Keeps the widget on its object as large as the screen, and in its middle.</summary>
public sealed class ScreenCover : Component
{
    private Widget? _widget;

    protected internal override int Order => -400;

    protected override void OnEnabled() => Fit();

    protected internal override void OnLateFrame() => Fit();

    private void Fit()
    {
        _widget ??= SceneObject.GetOrAdd<Widget>();
        Vector3 scale = SceneObject.Scale;
        // Dividing cancels the scale: at 0.5 the height becomes 1280 units. Rounding up avoids a
        // gap.
        _widget.SetSize((int)MathF.Ceiling(Interface.Width / scale.X), (int)MathF.Ceiling(Interface.Height / scale.Y));
        // Offset of the pivot from the middle, in parts of the screen: TopLeft gives (-0.5, 0.5).
        Vector2 pivot = _widget.Pivot.ToVector() - new Vector2(0.5f);
        Vector3 local = SceneObject.Parent?.ToLocal(new Vector3(pivot * Interface.Size, 0f)) ?? new Vector3(pivot * Interface.Size, 0f);
        local = local with { Z = SceneObject.LocalPosition.Z };
        if (local != SceneObject.LocalPosition)
            SceneObject.LocalPosition = local;
    }
}
