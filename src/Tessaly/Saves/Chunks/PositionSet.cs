using Tessaly.Foundation;

namespace Tessaly.Saves;

/// <summary>Chunk positions. Any thread may ask and change them.</summary>
public sealed class PositionSet
{
    private readonly HashSet<Vector2i> _positions = [];

    public bool Contains(Vector2i position)
    {
        lock (_positions)
            return _positions.Contains(position);
    }

    public void Add(Vector2i position)
    {
        lock (_positions)
            _positions.Add(position);
    }

    public void AddRange(IEnumerable<Vector2i> positions)
    {
        lock (_positions)
            _positions.UnionWith(positions);
    }

    /// <summary>The positions in the order in which they came.</summary>
    public Vector2i[] ToArray()
    {
        lock (_positions)
            return [.. _positions];
    }
}
