/*
 * Feeds input to the static Pointer for as long as the component is enabled. Finger events are
 * passed on as they come, but only for the main finger, while hovering and the wheel are polled
 * once a frame through Step.
 */
namespace Engine.Widgets;

/// <summary>Hands the main finger, the wheel and the pointer to the touch boxes.</summary>
internal sealed class PointerStep : Component
{
    protected internal override int Order => -500;

    protected override void OnEnabled()
    {
        Fingers.Down += OnDown;
        AtDisable(() => Fingers.Down -= OnDown);
        Fingers.Moved += OnMoved;
        AtDisable(() => Fingers.Moved -= OnMoved);
        Fingers.Up += OnUp;
        AtDisable(() => Fingers.Up -= OnUp);
    }

    /// <summary>
    /// Reset clears the fields directly, so no box hears that it lost the hover, the press or the
    /// selection.
    /// </summary>
    protected override void OnDisabled() => Pointer.Reset();

    protected internal override void OnFrame() => Pointer.Step();

    protected internal override void OnApplicationFocus(bool hasFocus)
    {
        // The box gets its release but no click, and a later finger-up finds nothing held.
        if (!hasFocus)
            Pointer.LetGo();
    }

    private static void OnDown(int finger, Vector2 point)
    {
        if (finger == Fingers.Main)
            Pointer.Press(point);
    }

    private static void OnMoved(int finger, Vector2 point)
    {
        if (finger == Fingers.Main)
            Pointer.Move(point);
    }

    private static void OnUp(int finger, Vector2 point, float seconds)
    {
        if (finger == Fingers.Main)
            Pointer.Release(point);
    }
}
