using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Triangles to draw: vertices with texture coordinates and colours, and a list of indices for each material.
/// The contents live in main memory, so meshes work without a window; the drawing layer copies what changed.
/// </summary>
public sealed class Mesh
{
    public const int MaxSubmeshes = 4;

    private readonly List<int>[] _indices = [[], [], [], []];
    private float[] _bones = [];
    private List<Vector3> _vertices = [];
    private List<Vector2> _uv = [];
    private List<Color32> _colors = [];
    private Bounds _bounds;
    private int _boundsVersion = -1;

    /// <summary>Meshes that nobody destroyed give their buffers back too.</summary>
    ~Mesh() => DeviceCopy?.Dispose();

    public int VertexCount => _vertices.Count;

    public ReadOnlySpan<Vector3> Vertices => CollectionsMarshal.AsSpan(_vertices);

    public ReadOnlySpan<Vector2> UV => CollectionsMarshal.AsSpan(_uv);

    public ReadOnlySpan<Color32> Colors => CollectionsMarshal.AsSpan(_colors);

    /// <summary>The number of the bone that each vertex follows, as the graphics card takes it; empty for a rigid mesh.</summary>
    public ReadOnlySpan<float> Bones => _bones;

    public int SubmeshCount { get; set; } = 1;

    public bool IsDestroyed { get; private set; }

    /// <summary>The box around all vertices.</summary>
    public Bounds Bounds
    {
        get
        {
            if (_boundsVersion != ShapeVersion)
                _bounds = Bounds.Around(Vertices);
            _boundsVersion = ShapeVersion;
            return _bounds;
        }
    }

    /// <summary>Grows whenever vertices, texture coordinates or indices change.</summary>
    public int ShapeVersion { get; private set; }

    /// <summary>Grows whenever the colours change.</summary>
    public int ColorVersion { get; private set; }

    public ReadOnlySpan<int> GetIndices(int submesh) =>
        CollectionsMarshal.AsSpan(_indices[submesh]);

    /// <summary>Empties the mesh. Its buffers on the graphics card go to whichever mesh needs some of that size next.</summary>
    public void Clear()
    {
        ReleaseDeviceCopy();
        _vertices.Clear();
        _uv.Clear();
        _colors.Clear();
        _bones = [];
        foreach (List<int> list in _indices)
            list.Clear();
        SubmeshCount = 1;
        ShapeVersion++;
        ColorVersion++;
    }

    public void SetVertices(ReadOnlySpan<Vector3> vertices)
    {
        Replace(_vertices, vertices);
        ShapeVersion++;
    }

    public void SetUV(ReadOnlySpan<Vector2> uv)
    {
        Replace(_uv, uv);
        ShapeVersion++;
    }

    public void SetColors(ReadOnlySpan<Color32> colors)
    {
        Replace(_colors, colors);
        ColorVersion++;
    }

    public void SetBones(ReadOnlySpan<float> bones)
    {
        _bones = bones.ToArray();
        ShapeVersion++;
    }

    public void SetIndices(int submesh, ReadOnlySpan<int> indices)
    {
        Replace(_indices[submesh], indices);
        ShapeVersion++;
    }

    /// <summary>
    /// Takes what the lists hold and leaves its own lists in their place, emptied: a large mesh changes hands without a copy.
    /// There is one list of indices for each submesh.
    /// </summary>
    public void Exchange(ref List<Vector3> vertices, ref List<Vector2> uv, ref List<Color32> colors, List<int>[] indices)
    {
        Clear();
        (_vertices, vertices) = (vertices, _vertices);
        (_uv, uv) = (uv, _uv);
        (_colors, colors) = (colors, _colors);
        for (int i = 0; i < indices.Length; i++)
            (_indices[i], indices[i]) = (indices[i], _indices[i]);
        SubmeshCount = indices.Length;
    }

    /// <summary>Empties the mesh and gives back what the drawing layer holds for it.</summary>
    public void Destroy()
    {
        Clear();
        IsDestroyed = true;
        GC.SuppressFinalize(this);
    }

    /// <summary>What the drawing layer keeps for this mesh.</summary>
    internal IDisposable? DeviceCopy { get; set; }

    private void ReleaseDeviceCopy()
    {
        DeviceCopy?.Dispose();
        DeviceCopy = null;
    }

    private static void Replace<T>(List<T> list, ReadOnlySpan<T> values)
    {
        list.Clear();
        list.AddRange(values);
    }
}
