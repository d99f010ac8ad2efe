using Tessaly.Foundation;

namespace Tessaly.World;

/// <summary>The section that stands for everything outside the loaded world. It counts as solid rock.</summary>
public sealed class ChunkletStub(Chunk chunk) : Chunklet(Vector3i.Zero, chunk)
{
    public override bool IsSolid => true;

    public override bool IsSurroundedBySolids => true;

    public override BlockData GetBlock(int x, int y, int z) => BlockData.Stub;
}
