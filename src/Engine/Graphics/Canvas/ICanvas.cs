namespace Engine;

/// <summary>Draws flat quads over everything else: the interface.</summary>
public interface ICanvas
{
    /// <summary>
    /// Draws the batches in their order, four vertices a quad, going round it. Quads may be mirrored, so both sides show.
    /// </summary>
    void Draw(ReadOnlySpan<CanvasVertex> vertices, ReadOnlySpan<CanvasBatch> batches);
}
