namespace Tessaly.World;

/// <summary>Places one thing into a chunk. It keeps nothing between two calls, so any thread may use it.</summary>
public interface IDecorator
{
    /// <param name="chunk">The chunk that is being made, and the draws for it.</param>
    /// <param name="x">The local column.</param>
    /// <param name="y">The first cell above the column's ground.</param>
    /// <param name="z">The local column.</param>
    void Decorate(ChunkCanvas chunk, int x, int y, int z);
}
