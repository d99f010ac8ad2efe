namespace Tessaly.Foundation;

/// <summary>A ray from cell to cell, for walking along a line of sight.</summary>
public sealed class Rayi
{
    private const float ShortestDirection = 1e-5f;

    private Vector3 _direction;

    public Rayi(Vector3i origin, Vector3 direction)
    {
        Origin = origin;
        Direction = direction;
    }

    public Vector3i Origin { get; set; }

    /// <summary>Of length 1, or zero.</summary>
    public Vector3 Direction
    {
        get => _direction;
        set => _direction = value.Length() <= ShortestDirection ? Vector3.Zero : Vector3.Normalize(value);
    }

    /// <summary>The cell at that distance; each number is cut off towards zero.</summary>
    public Vector3i GetPoint(float distance) => (Vector3i)((Vector3)Origin + _direction * distance);
}
