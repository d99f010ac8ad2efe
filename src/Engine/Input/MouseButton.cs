namespace Engine;

/// <summary>The buttons of the mouse that the engine tells of.</summary>
public enum MouseButton
{
    Left,
    Right,
}
