namespace Engine.Widgets;

/// <summary>Keeps an object at a side of the screen, or of a widget.</summary>
public sealed class ScreenAnchor : Component
{
    public Side Side { get; set; } = Side.Center;

    /// <summary>The widget at whose side the object stays; the screen without one.</summary>
    public Widget? Container { get; set; }

    /// <summary>Moves the object by parts of the container's width and height.</summary>
    public Vector2 RelativeOffset { get; set; }

    /// <summary>Moves the object by units.</summary>
    public Vector2 PixelOffset { get; set; }

    protected internal override int Order => 100;

    /// <summary>Places the object now; otherwise that happens in each frame.</summary>
    public void Place()
    {
        Vector2 side = Side.ToVector() + RelativeOffset;
        Vector3 point;
        if (Alive(Container) is { } container)
        {
            // Its own anchors are applied later in the frame: the object would lag behind, and begin in the wrong place.
            container.UpdateAnchors();
            Rect rect = container.LocalRect;
            point = container.SceneObject.ToWorld(new Vector3(rect.X + rect.Width * side.X, rect.Y + rect.Height * side.Y, 0f));
        }
        else
        {
            point = new Vector3((side - new Vector2(0.5f)) * Interface.Size, 0f);
        }
        Vector3 local = SceneObject.Parent?.ToLocal(point) ?? point;
        local = new Vector3(local.X + PixelOffset.X, local.Y + PixelOffset.Y, SceneObject.LocalPosition.Z);
        if (local != SceneObject.LocalPosition)
            SceneObject.LocalPosition = local;
    }

    protected override void OnEnabled() => Place();

    protected internal override void OnLateFrame() => Place();
}
