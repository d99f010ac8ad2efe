namespace Engine;

/// <summary>
/// Shows, in one draw, a mesh whose vertices follow nodes beneath its object. The mesh is shared and never changes: the graphics card
/// moves the vertices. What belongs to an inactive node is not shown.
/// </summary>
public sealed class SkinnedMeshRenderer : Drawable
{
    public const int MaxBones = 24;

    // How far a pose may reach beyond the resting mesh, as a share of its longest side.
    private const float Reach = 0.35f;

    private readonly Mesh _mesh;
    private readonly Node[] _nodes;
    private readonly Matrix4x4[] _places;
    private readonly Matrix4x4[] _fromRest;
    private readonly Matrix4x4[] _pose;

    /// <param name="root">The object that will carry the renderer.</param>
    /// <param name="bones">The node of each of the mesh's bone numbers, all standing as the mesh was made.</param>
    public SkinnedMeshRenderer(Mesh mesh, SceneObject root, SceneObject[] bones)
    {
        _mesh = mesh;
        var nodes = new List<Node>();
        AddChildren(root, -1);
        _nodes = [.. nodes];
        _places = new Matrix4x4[_nodes.Length];
        _fromRest = new Matrix4x4[bones.Length];
        _pose = new Matrix4x4[bones.Length];
        PlaceNodes();
        for (int i = 0; i < _nodes.Length; i++)
            if (_nodes[i].Bone >= 0)
                Matrix4x4.Invert(_places[i], out _fromRest[_nodes[i].Bone]);

        void AddChildren(SceneObject parent, int parentIndex)
        {
            foreach (SceneObject child in parent.Children)
            {
                nodes.Add(new Node(child, parentIndex, Array.IndexOf(bones, child)));
                AddChildren(child, nodes.Count - 1);
            }
        }
    }

    public override Mesh Shape => _mesh;

    /// <summary>A new, plain mesh that has the shape of the present pose.</summary>
    public Mesh Bake()
    {
        ReadOnlySpan<Matrix4x4> pose = GetPose();
        var vertices = new List<Vector3>(_mesh.VertexCount);
        for (int i = 0; i < _mesh.VertexCount; i++)
            vertices.Add(Vector3.Transform(_mesh.Vertices[i], pose[(int)_mesh.Bones[i]]));
        var indices = new List<int>(_mesh.GetIndices(0).Length);
        foreach (int index in _mesh.GetIndices(0))
            if (pose[(int)_mesh.Bones[index]].M44 != 0f)
                indices.Add(index);
        List<Vector2> uv = [.. _mesh.UV];
        List<Color32> colors = [.. _mesh.Colors];
        var baked = new Mesh();
        baked.Exchange(ref vertices, ref uv, ref colors, [indices]);
        return baked;
    }

    internal override Bounds GetReach(Mesh mesh)
    {
        Bounds rest = mesh.Bounds;
        return rest with { Extents = rest.Extents + new Vector3(MathF.Max(rest.Size.Y, rest.Size.Z) * Reach) };
    }

    /// <summary>For each bone, what takes its vertices from rest to where they are now; all zero for a hidden one.</summary>
    internal ReadOnlySpan<Matrix4x4> GetPose()
    {
        PlaceNodes();
        for (int i = 0; i < _nodes.Length; i++)
            if (_nodes[i].Bone is >= 0 and var bone)
                _pose[bone] = _fromRest[bone] * _places[i];
        return _pose;
    }

    // From the local poses, not the world's: far from the origin those have lost the digits that tell an ear from a head.
    private void PlaceNodes()
    {
        for (int i = 0; i < _nodes.Length; i++)
        {
            (SceneObject node, int parent, _) = _nodes[i];
            Matrix4x4 place = default;
            if (node.IsActiveSelf && !node.IsDestroyed)
            {
                place = Matrix4x4.CreateFromQuaternion(node.LocalRotation);
                place.Translation = node.LocalPosition;
            }
            _places[i] = parent < 0 ? place : place * _places[parent];
        }
    }

    private readonly record struct Node(SceneObject Object, int Parent, int Bone);
}
