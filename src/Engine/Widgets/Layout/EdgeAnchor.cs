namespace Engine.Widgets;

/// <summary>Ties one edge of a widget to another object: a widget, or a panel that clips.</summary>
public sealed class EdgeAnchor(SceneObject target, float relative, int absolute = 0)
{
    public SceneObject Target { get; set; } = target;

    /// <summary>The place on the target: 0 is its left or bottom edge, 1 its right or top edge.</summary>
    public float Relative { get; set; } = relative;

    /// <summary>Units to the right or up from there.</summary>
    public int Absolute { get; set; } = absolute;
}
