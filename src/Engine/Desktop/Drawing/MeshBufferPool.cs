namespace Engine.Desktop;

/// <summary>
/// Hands out buffers by size and takes them back: a new one costs the driver a hundred times what refilling an old one does.
/// </summary>
internal sealed class MeshBufferPool
{
    // Meshes give their buffers back from the finalizer too, where only plain collections can be relied on.
    private readonly Stack<MeshBuffers>[] _idle = new Stack<MeshBuffers>[32];
    private Color32[] _colors = [];
    private Vector2[] _uv = [];
    private int[] _indices = [];

    public MeshBufferPool()
    {
        for (int i = 0; i < _idle.Length; i++)
            _idle[i] = new Stack<MeshBuffers>();
    }

    /// <summary>The up-to-date buffers of a mesh.</summary>
    public MeshBuffers Get(Mesh mesh)
    {
        if (mesh.DeviceCopy is not MeshBuffers buffers || !buffers.BelongsTo(this))
        {
            buffers = Take(mesh.VertexCount) ?? new MeshBuffers(this);
            mesh.DeviceCopy = buffers;
        }
        buffers.Update(mesh);
        return buffers;
    }

    public void Return(MeshBuffers buffers)
    {
        lock (_idle)
            GetIdle(buffers.Capacity).Push(buffers);
    }

    /// <summary>The colours of all vertices; those that the mesh doesn't give are white.</summary>
    public ReadOnlySpan<Color32> Complete(ReadOnlySpan<Color32> colors, int count) =>
        colors.Length >= count ? colors[..count] : Fill(ref _colors, colors, count, Color32.White);

    /// <summary>The texture coordinates of all vertices; those that the mesh doesn't give are 0.</summary>
    public ReadOnlySpan<Vector2> Complete(ReadOnlySpan<Vector2> uv, int count) =>
        uv.Length >= count ? uv[..count] : Fill(ref _uv, uv, count, Vector2.Zero);

    /// <summary>All index lists of a mesh, one after the other.</summary>
    public ReadOnlySpan<int> JoinIndices(Mesh mesh, int count)
    {
        Grow(ref _indices, count);
        int end = 0;
        for (int i = 0; i < mesh.SubmeshCount; i++)
        {
            ReadOnlySpan<int> list = mesh.GetIndices(i);
            list.CopyTo(_indices.AsSpan(end));
            end += list.Length;
        }
        return _indices.AsSpan(0, count);
    }

    private MeshBuffers? Take(int vertexCount)
    {
        lock (_idle)
            return GetIdle(Gl.GetCapacity(vertexCount)).TryPop(out MeshBuffers? buffers) ? buffers : null;
    }

    /// <summary>The idle buffers of a capacity, which is a power of two.</summary>
    private Stack<MeshBuffers> GetIdle(int capacity) => _idle[BitOperations.Log2((uint)capacity)];

    private static ReadOnlySpan<T> Fill<T>(ref T[] buffer, ReadOnlySpan<T> given, int count, T missing)
    {
        Grow(ref buffer, count);
        given.CopyTo(buffer);
        buffer.AsSpan(given.Length, count - given.Length).Fill(missing);
        return buffer.AsSpan(0, count);
    }

    private static void Grow<T>(ref T[] buffer, int count)
    {
        if (buffer.Length < count)
            buffer = new T[(int)BitOperations.RoundUpToPowerOf2((uint)count)];
    }
}
