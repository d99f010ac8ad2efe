namespace Engine.Widgets;

/// <summary>Measures objects by the widgets on them and beneath them.</summary>
public static class WidgetBounds
{
    /// <summary>The box around all live widgets of an object, in its own space; empty at the origin when there is none.</summary>
    public static Bounds Measure(SceneObject root) => Measure(root, root);

    /// <summary>The same in the space of another object.</summary>
    public static Bounds Measure(SceneObject root, SceneObject space)
    {
        if (!Matrix4x4.Invert(space.LocalToWorld, out Matrix4x4 toSpace))
            return default;
        var min = new Vector3(float.MaxValue);
        var max = new Vector3(float.MinValue);
        Collect(root, toSpace, ref min, ref max);
        return min.X > max.X ? default : Bounds.FromCorners(min, max);
    }

    /// <summary>What others can be tied to on an object: its widget's rectangle, its panel's clip area, or a point.</summary>
    public static Rect GetArea(SceneObject target)
    {
        if (target.Get<Widget>() is { } widget)
            return widget.LocalRect;
        return target.Get<Panel>() is { Clips: true } panel ? panel.ClipRect : default;
    }

    private static void Collect(SceneObject node, in Matrix4x4 toSpace, ref Vector3 min, ref Vector3 max)
    {
        if (node.IsDestroyed || !node.IsActiveSelf)
            return;
        for (int i = 0; i < node.Components.Count; i++)
            if (node.Components[i] is Widget { IsEnabled: true, IsDestroyed: false } widget)
                Enclose(widget.LocalRect, node.LocalToWorld * toSpace, ref min, ref max);
        for (int i = 0; i < node.Children.Count; i++)
            Collect(node.Children[i], toSpace, ref min, ref max);
    }

    private static void Enclose(Rect rect, in Matrix4x4 matrix, ref Vector3 min, ref Vector3 max)
    {
        for (int corner = 0; corner < 4; corner++)
        {
            var local = new Vector3((corner & 1) == 0 ? rect.X : rect.XMax, (corner & 2) == 0 ? rect.Y : rect.YMax, 0f);
            Vector3 point = Vector3.Transform(local, matrix);
            min = Vector3.Min(min, point);
            max = Vector3.Max(max, point);
        }
    }
}
