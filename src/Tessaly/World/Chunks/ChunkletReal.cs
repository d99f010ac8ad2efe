using Tessaly.Foundation;

namespace Tessaly.World;

/// <summary>A section of a loaded chunk.</summary>
public sealed class ChunkletReal(Vector3i position, Chunk chunk) : Chunklet(position, chunk);
