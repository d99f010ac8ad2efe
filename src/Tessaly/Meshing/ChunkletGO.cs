using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Meshing;

public sealed class ChunkletGO : Component
{
    public bool IsEmpty => true;

    public bool IsActive => SceneObject.IsActive;

    public static ChunkletGO Create(Vector3i position, Map map, Chunklet chunklet) => throw new NotImplementedException();

    public void SetMesh(MeshData meshData)
    {
    }

    public void Disable() => SceneObject.SetActive(false);
}
