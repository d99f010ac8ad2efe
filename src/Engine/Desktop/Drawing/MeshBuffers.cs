/*
 * Keeps one mesh's vertices, colours, indices and bones in driver buffers, tied together by a
 * vertex array that the renderer binds to draw. MeshBufferPool hands an object out and calls
 * Update, which compares version numbers and uploads only what differs. Dispose deletes nothing:
 * it marks the contents as outdated and puts the object back into the pool for a later mesh.
 */
namespace Engine.Desktop;

/// <summary>A mesh's copy on the graphics card.</summary>
internal sealed unsafe class MeshBuffers : IDisposable
{
    private readonly MeshBufferPool _pool;
    private readonly uint _positions = Gl.NewBuffer();
    private readonly uint _uv = Gl.NewBuffer();
    private readonly uint _colors = Gl.NewBuffer();
    private readonly uint _indices = Gl.NewBuffer();
    private readonly int[] _firstIndices = new int[Mesh.MaxSubmeshes];
    private readonly int[] _indexCounts = new int[Mesh.MaxSubmeshes];
    private uint _bones;
    private int _boneCapacity;
    private int _positionCapacity;
    private int _uvCapacity;
    private int _colorCapacity;
    private int _indexCapacity;
    private int _shapeVersion = -1;
    private int _colorVersion = -1;

    public MeshBuffers(MeshBufferPool pool)
    {
        _pool = pool;
        VertexArray = Gl.NewVertexArray();
        Gl.BindVertexArray(VertexArray);
        Gl.Attach(_positions, location: 0, parts: 3, Gl.Float);
        Gl.Attach(_uv, location: 1, parts: 2, Gl.Float);
        Gl.Attach(_colors, location: 2, parts: 4, Gl.UnsignedByte);
        // The vertex array remembers this binding, as it does the attributes, so it has to be
        // bound before.
        Gl.BindBuffer(Gl.ElementArrayBuffer, _indices);
    }

    public uint VertexArray { get; }

    /// <summary>How many vertices fit without new memory.</summary>
    public int Capacity => _positionCapacity;

    public int GetFirstIndex(int submesh) => _firstIndices[submesh];

    public int GetIndexCount(int submesh) => _indexCounts[submesh];

    public bool BelongsTo(MeshBufferPool pool) => _pool == pool;

    /// <summary>Copies what changed since the last call.</summary>
    public void Update(Mesh mesh)
    {
        if (_shapeVersion != mesh.ShapeVersion)
        {
            _shapeVersion = mesh.ShapeVersion;
            // Colours are filled up to the vertex count, so a new shape needs them again even if
            // their own version is the same.
            _colorVersion = -1;
            UpdateShape(mesh);
        }
        if (_colorVersion != mesh.ColorVersion)
        {
            _colorVersion = mesh.ColorVersion;
            Gl.BindBuffer(Gl.ArrayBuffer, _colors);
            Gl.Fill(Gl.ArrayBuffer, _pool.Complete(mesh.Colors, mesh.VertexCount), ref _colorCapacity);
        }
    }

    /// <summary>Gives the buffers back, to serve another mesh. It may be called on any thread.</summary>
    public void Dispose()
    {
        // This comes before the return, since the object may then be handed out again. Without it,
        // a next mesh with the same version numbers would be drawn in the old shape.
        _shapeVersion = _colorVersion = -1;
        _pool.Return(this);
    }

    private void UpdateShape(Mesh mesh)
    {
        Gl.BindBuffer(Gl.ArrayBuffer, _positions);
        Gl.Fill(Gl.ArrayBuffer, mesh.Vertices, ref _positionCapacity);
        Gl.BindBuffer(Gl.ArrayBuffer, _uv);
        Gl.Fill(Gl.ArrayBuffer, _pool.Complete(mesh.UV, mesh.VertexCount), ref _uvCapacity);

        int count = 0;
        // Runs over all possible submeshes, so that the counts of an earlier mesh are overwritten
        // with 0. Lists of 6 and 3 indices get the starts 0 and 6.
        for (int i = 0; i < Mesh.MaxSubmeshes; i++)
        {
            _firstIndices[i] = count;
            _indexCounts[i] = i < mesh.SubmeshCount ? mesh.GetIndices(i).Length : 0;
            count += _indexCounts[i];
        }
        // The index buffer belongs to the vertex array: bind that first, or another mesh would lose its own.
        Gl.BindVertexArray(VertexArray);
        Gl.Fill(Gl.ElementArrayBuffer, _pool.JoinIndices(mesh, count), ref _indexCapacity);
        if (!mesh.Bones.IsEmpty)
            UpdateBones(mesh);
    }

    private void UpdateBones(Mesh mesh)
    {
        if (_bones == 0)
            _bones = Gl.NewBuffer();
        // Needs the vertex array that UpdateShape bound. Attach leaves _bones as the array buffer,
        // which Fill then writes to.
        Gl.Attach(_bones, location: 3, parts: 1, Gl.Float);
        Gl.Fill(Gl.ArrayBuffer, mesh.Bones, ref _boneCapacity);
    }
}
