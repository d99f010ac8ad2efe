/*
 * Writes the linear blend of both colours to the object's widget, leaving its Tint alone.
 */
namespace Engine.Widgets;

/// <summary>Fades a widget from one colour to another.</summary>
public sealed class TweenColor : WidgetTween
{
    private Widget? _widget;

    public Color From { get; set; } = Color.White;

    public Color To { get; set; } = Color.White;

    protected override void Apply(float factor)
    {
        // Looked up until a widget is found, then kept.
        if ((_widget ??= SceneObject.Get<Widget>()) is { } widget)
            widget.Color = Color.Lerp(From, To, factor);
    }
}
