namespace Tessaly.Creatures;

/// <summary>
/// The points that a creature walks to, and how far it has come. It is a value that holds its first point itself, so that
/// the usual path of one point makes no garbage. The default has no points and is finished.
/// </summary>
public struct PathEntity
{
    private readonly PathPoint _first;
    private readonly PathPoint[]? _others;

    public PathEntity(PathPoint first, params PathPoint[] others)
    {
        _first = first;
        _others = others;
        PathLength = 1 + others.Length;
    }

    /// <summary>The point that is being walked to.</summary>
    public int CurrentPathIndex { get; set; }

    /// <summary>How many of the points are in use; the navigator may cut the path short.</summary>
    public int PathLength { get; set; }

    public readonly bool IsFinished => CurrentPathIndex >= PathLength;

    public readonly PathPoint GetPathPointFromIndex(int index) => index == 0 ? _first : _others![index - 1];

    /// <summary>Where in the scene a body heads for: the middle of the cell, or a herd would drift to one side.</summary>
    public readonly Vector3 GetVectorFromIndex(int index)
    {
        PathPoint point = GetPathPointFromIndex(index);
        return new Vector3(point.X, point.Y, point.Z);
    }

    public readonly bool IsSamePath(in PathEntity other) =>
        _others != null && other._others != null && _first == other._first && _others.AsSpan().SequenceEqual(other._others);
}
