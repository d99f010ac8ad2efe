using Tessaly.Foundation;

namespace Tessaly.World;

/// <summary>What a slide of the window brought.</summary>
/// <param name="New">The chunk positions that entered the window.</param>
/// <param name="Old">The chunks that left it. The stub stands where nothing was loaded.</param>
public sealed record ResizeResult(List<Vector2i> New, List<Chunk> Old);
