using Tessaly.World;

namespace Tessaly.Meshing;

public static class ChunkletBuilder
{
    public static void Build(Chunklet chunklet, Action<MeshData> callback, bool onlyLight) => callback(MeshData.Empty);
}
