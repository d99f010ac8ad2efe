using System.Runtime.InteropServices;
using Tessaly.Foundation;
using Tessaly.Settings;

namespace Tessaly.Meshing;

/// <summary>
/// Buffers into which geometry is built, on any thread. The main thread turns them into a mesh and gives them back.
/// A light-only build fills the colours alone.
/// </summary>
public sealed class MeshData : IPoolable
{
    /// <summary>Stands for nothing to draw. It belongs to nobody and is never given back.</summary>
    public static readonly MeshData Empty = new();

    // A quarter of a pixel on each side of a tile of 32.
    private const float PicturePart = 63f / 64f;

    private static readonly PoolOfGame<ObjectPool<MeshData>> Pool = new(
        static () => new ObjectPool<MeshData>(10, (uint)(16 * OptionsStorage.ChunkletLookRadius + 8)));

    private List<Vector3> _vertices = [];
    private List<Vector2> _uv = [];
    private List<Color32> _colors = [];
    private bool _isDisposed;

    public MeshData()
    {
    }

    /// <summary>Copies the contents of a mesh.</summary>
    public MeshData(Mesh mesh)
    {
        Vertices.AddRange(mesh.Vertices);
        UV.AddRange(mesh.UV);
        Colors.AddRange(mesh.Colors);
        for (int i = 0; i < mesh.SubmeshCount; i++)
            Indices[i].AddRange(mesh.GetIndices(i));
    }

    public List<Vector3> Vertices => _vertices;

    public List<Vector2> UV => _uv;

    public List<Color32> Colors => _colors;

    /// <summary>A list of triangle corners for each submesh: opaque, transparent, water, lava.</summary>
    public List<int>[] Indices { get; } = [[], [], [], []];

    /// <summary>How one can see through the chunklet; null where the buffers don't come from a full build of one.</summary>
    internal Passages? Passages { get; set; }

    /// <summary>The idle buffers of the running game. Whoever touches them holds the lock on the pool.</summary>
    public static ObjectPool<MeshData> Cache => Pool.Current;

    /// <summary>Takes idle buffers, which then belong to the caller.</summary>
    public static MeshData Create()
    {
        ObjectPool<MeshData> cache = Cache;
        lock (cache)
        {
            MeshData data = cache.Get();
            data._isDisposed = false;
            return data;
        }
    }

    /// <summary>Gives buffers back.</summary>
    public static void Dispose(MeshData data)
    {
        if (data == Empty)
            return;
        ObjectPool<MeshData> cache = Cache;
        lock (cache)
        {
            if (data._isDisposed)
                throw new ArgumentException("Already disposed");
            data._isDisposed = true;
            cache.Put(data);
        }
    }

    public void OnGetFromPool()
    {
    }

    public void OnPutToPool() => Clear();

    public List<int> GetIndices(int submesh) => Indices[submesh];

    public void Clear()
    {
        Passages = null;
        Vertices.Clear();
        UV.Clear();
        Colors.Clear();
        foreach (List<int> list in Indices)
            list.Clear();
    }

    /// <summary>
    /// Writes the buffers into a mesh: a full build replaces everything, a light-only build just the colours.
    /// Returns null when the colours don't fit the mesh, which then stays as it was.
    /// </summary>
    public Mesh? ToMesh(Mesh? mesh = null, Vector3i? chunklet = null)
    {
        mesh ??= new Mesh();
        if (Vertices.Count > 0)
        {
            DrawInPictures();
            mesh.Exchange(ref _vertices, ref _uv, ref _colors, Indices);
            return mesh;
        }
        if (Colors.Count == 0)
        {
            mesh.Clear();
            return mesh;
        }
        if (Colors.Count == mesh.VertexCount)
        {
            mesh.SetColors(CollectionsMarshal.AsSpan(Colors));
            return mesh;
        }
        EngineLog.Warning(
            $"Mesh {chunklet?.ToString() ?? "unknown"} is invalid! meshData colors: {Colors.Count}, mesh vertices: {mesh.VertexCount}");
        return null;
    }

    public void Rotate(Quaternion rotation)
    {
        foreach (ref Vector3 vertex in CollectionsMarshal.AsSpan(Vertices))
            vertex = Vector3.Transform(vertex, rotation);
    }

    public void Translate(Vector3 offset)
    {
        foreach (ref Vector3 vertex in CollectionsMarshal.AsSpan(Vertices))
            vertex += offset;
    }

    /// <summary>
    /// Takes the edge off each quad's picture. Right on the edge of a tile, rounding would let pixels of its neighbour in.
    /// </summary>
    private void DrawInPictures()
    {
        Span<Vector2> uv = CollectionsMarshal.AsSpan(UV);
        for (int i = 0; i + 3 < uv.Length; i += 4)
        {
            Vector2 center = (uv[i] + uv[i + 2]) / 2f;
            for (int corner = i; corner < i + 4; corner++)
                uv[corner] = center + (uv[corner] - center) * PicturePart;
        }
    }
}
