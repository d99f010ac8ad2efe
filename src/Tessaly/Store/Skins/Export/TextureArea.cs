namespace Tessaly.Store;

/// <summary>
/// A rectangle of a skin that an export moves, copies, mirrors or clears. It counts from the top left and includes both ends.
/// </summary>
public sealed record TextureArea(
    Vector2 StartPoint, Vector2 EndPoint, Vector2 Shift = default, bool IsClear = false, bool IsCopy = false, bool IsMirror = false)
{
    public bool Covers(Vector2 point) =>
        point.X >= StartPoint.X && point.X <= EndPoint.X && point.Y >= StartPoint.Y && point.Y <= EndPoint.Y;

    /// <summary>Where one of its pixels goes.</summary>
    public Vector2 Move(Vector2 point) => (IsMirror ? point with { X = StartPoint.X + EndPoint.X - point.X } : point) + Shift;
}
