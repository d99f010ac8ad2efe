namespace Tessaly.Meshing;

/// <summary>
/// Keeps the meshes of all chunklets together from filling the memory. A fence alone takes as much as 25 blocks, and a room of
/// some kilobytes can be full of them.
/// </summary>
public sealed class ViewBudget
{
    /// <summary>The vertices that a chunklet may have once the budget is spent.</summary>
    public const int MostInChunklet = 1 << 13;

    // Five times what the richest land shows at the longest view. The rest is enough for twenty thousand fences.
    private const int Most = 1 << 22;

    private int _vertices;
    private int _isTold;

    /// <summary>From now on some blocks are not shown. Raised once, on the thread that builds.</summary>
    public event Action? Spent;

    /// <summary>Counts the mesh of a chunklet in the place of its older one.</summary>
    public void Replace(ref int older, int vertices) => Interlocked.Add(ref _vertices, vertices - Interlocked.Exchange(ref older, vertices));

    /// <summary>Whether the next chunklet has to do with less.</summary>
    public bool IsSpent()
    {
        if (Volatile.Read(ref _vertices) <= Most)
            return false;
        if (Interlocked.Exchange(ref _isTold, 1) == 0)
            Spent?.Invoke();
        return true;
    }
}
