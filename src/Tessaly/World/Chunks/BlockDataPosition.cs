using Tessaly.Foundation;

namespace Tessaly.World;

/// <summary>A cell and where it stands in the world.</summary>
public readonly record struct BlockDataPosition(BlockData BlockData, Vector3i Position);
