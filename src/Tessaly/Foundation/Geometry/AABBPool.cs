namespace Tessaly.Foundation;

/// <summary>
/// The boxes of one frame. Nobody gives a box back: the game clock rewinds the pool when a frame begins.
/// </summary>
/// <param name="maxNumCleans">After so many frames the pool shrinks.</param>
/// <param name="numEntriesToRemove">By at most so many boxes.</param>
/// <param name="spare">What it keeps beyond the need of the busiest frame, so that it doesn't shrink and grow in turns.</param>
public sealed class AABBPool(int maxNumCleans, int numEntriesToRemove, int spare = 0)
{
    private readonly int _maxNumCleans = maxNumCleans;
    private readonly int _numEntriesToRemove = numEntriesToRemove;
    private readonly List<AABB> _listAABB = [];
    private int _nextPoolIndex;
    private int _maxPoolIndex;
    private int _numCleans;

    /// <summary>The boxes that the pool owns, in use or not.</summary>
    public int Count => _listAABB.Count;

    public AABB GetAABB(float minX, float minY, float minZ, float maxX, float maxY, float maxZ)
    {
        int index = _nextPoolIndex++;
        if (index < _listAABB.Count)
            return _listAABB[index].SetBounds(minX, minY, minZ, maxX, maxY, maxZ);
        var box = new AABB(minX, minY, minZ, maxX, maxY, maxZ);
        _listAABB.Add(box);
        return box;
    }

    /// <summary>Hands out all boxes anew, and now and then gives back what no frame needed lately.</summary>
    public void CleanPool()
    {
        _maxPoolIndex = Math.Max(_maxPoolIndex, _nextPoolIndex);
        if (_numCleans++ == _maxNumCleans)
        {
            int keep = Math.Max(_listAABB.Count - _numEntriesToRemove, Math.Min(_maxPoolIndex + spare, _listAABB.Count));
            _listAABB.RemoveRange(keep, _listAABB.Count - keep);
            _maxPoolIndex = 0;
            _numCleans = 0;
        }
        _nextPoolIndex = 0;
    }

    public void ClearPool()
    {
        _nextPoolIndex = _maxPoolIndex = 0;
        _listAABB.Clear();
    }
}
