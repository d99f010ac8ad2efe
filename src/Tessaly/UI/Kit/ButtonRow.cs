/*
 * Centres the active children that have a widget in a row, in the order of Children. Place runs
 * when the row is enabled and again on each frame, so a child that is shown, hidden or resized
 * moves the others without any call.
 */
using Engine.Widgets;

namespace Tessaly.UI;

/// <summary>Keeps the active children side by side around the middle of their object.</summary>
public sealed class ButtonRow : Component
{
    public float Gap { get; set; } = 16f;

    protected override void OnEnabled() => Place();

    protected override void OnFrame() => Place();

    private void Place()
    {
        // Each child adds its width and one gap, so starting at -Gap takes off the gap too many.
        // Widths 100 and 60 with a gap of 16 give -16 + 116 + 76 = 176; the row starts at -88 and
        // the centres land at -38 and 58.
        float length = -Gap;
        foreach (SceneObject child in SceneObject.Children)
            length += GetWidth(child);
        float x = -length * 0.5f;
        foreach (SceneObject child in SceneObject.Children)
        {
            float width = GetWidth(child);
            if (width == 0f)
                continue;
            var place = child.LocalPosition with { X = x + (width - Gap) * 0.5f };
            // Writes only a changed position, since this runs on every frame.
            if (place != child.LocalPosition)
                child.LocalPosition = place;
            x += width;
        }
    }

    /// <summary>
    /// The width includes the gap; 0 marks a child that takes no place in the row.
    /// </summary>
    private float GetWidth(SceneObject child) =>
        child.IsActiveSelf && !child.IsDestroyed && child.Get<Widget>() is { } widget ? widget.Width + Gap : 0f;
}
