namespace Tessaly.Gameplay;

/// <summary>Turns a stick that speaks through two axes of the engine into a position that tells of its changes.</summary>
public sealed class JoystickAdapter : Component
{
    public event Action<Vector2>? PositionChanged;

    /// <summary>The names of the stick's axes. Without them the adapter rests.</summary>
    public (string Horizontal, string Vertical)? Axes { get; set; }

    public Vector2 Position { get; private set; }

    protected override void OnFrame()
    {
        if (Axes is not { } axes)
            return;
        var position = new Vector2(Input.GetAxis(axes.Horizontal), Input.GetAxis(axes.Vertical));
        if (Vector2.DistanceSquared(position, Position) < 1e-10f)
            return;
        Position = position;
        PositionChanged?.Invoke(position);
    }
}
