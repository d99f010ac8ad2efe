using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Meshing;

/// <summary>
/// Builds the mesh of a chunklet, on any thread. Blocks append their faces cell by cell: z outermost, x innermost.
/// A light-only build appends the colours alone, in the same order.
/// </summary>
public static class ChunkletBuilder
{
    /// <summary>Calls back once with the buffers, which then belong to the callback.</summary>
    public static void Build(Chunklet chunklet, Action<MeshData>? meshCallback, bool onlyLight)
    {
        if (meshCallback == null)
            return;
        if (!IsShown(chunklet) || !chunklet.Chunk.TryHold())
        {
            meshCallback(MeshData.Empty);
            return;
        }

        MeshData mesh = MeshData.Create();
        try
        {
            new ChunkletBuild(chunklet, mesh, onlyLight).Run();
        }
        catch
        {
            MeshData.Dispose(mesh);
            throw;
        }
        finally
        {
            chunklet.Chunk.LetGo();
        }
        meshCallback(mesh);
    }

    private static bool IsShown(Chunklet chunklet) =>
        chunklet.NearPlayer
        && !chunklet.IsHidden
        && !chunklet.IsEmpty
        && Chunklet.Map!.IsCorrectChunkPosition((Vector2i)chunklet.Position)
        && !chunklet.IsSurroundedBySolids;
}
