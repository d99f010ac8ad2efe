namespace Engine;

/// <summary>Simple meshes.</summary>
public static class Shapes
{
    // The corners of each side go round clockwise as seen from outside, from the picture's lower left.
    private static readonly (Vector3 Normal, Vector3 Right, Vector3 Up)[] Sides =
    [
        (Vector3.UnitZ, -Vector3.UnitX, Vector3.UnitY),
        (-Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY),
        (Vector3.UnitX, Vector3.UnitZ, Vector3.UnitY),
        (-Vector3.UnitX, -Vector3.UnitZ, Vector3.UnitY),
        (Vector3.UnitY, Vector3.UnitX, Vector3.UnitZ),
        (-Vector3.UnitY, Vector3.UnitX, -Vector3.UnitZ),
    ];

    /// <summary>A square of side 1 around the origin that shows to -z, as to a viewer who looks along +z.</summary>
    public static Mesh Square() => Build(Sides.AsSpan(1, 1), 0f);

    /// <summary>A cube of side 1 around the origin, with the whole picture on each side.</summary>
    public static Mesh Cube() => Build(Sides, 0.5f);

    /// <summary>Adds the corners of a picture, clockwise from its lower left, and the two triangles between them.</summary>
    internal static void AddQuad(List<Vector2> uv, List<int> indices)
    {
        int first = uv.Count;
        uv.AddRange([Vector2.Zero, Vector2.UnitY, Vector2.One, Vector2.UnitX]);
        indices.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
    }

    private static Mesh Build(ReadOnlySpan<(Vector3 Normal, Vector3 Right, Vector3 Up)> sides, float distance)
    {
        var vertices = new List<Vector3>();
        var uv = new List<Vector2>();
        var indices = new List<int>();
        foreach ((Vector3 normal, Vector3 right, Vector3 up) in sides)
        {
            Vector3 centre = normal * distance;
            vertices.AddRange([centre - right / 2f - up / 2f, centre - right / 2f + up / 2f, centre + right / 2f + up / 2f, centre + right / 2f - up / 2f]);
            AddQuad(uv, indices);
        }
        var mesh = new Mesh();
        mesh.SetVertices([.. vertices]);
        mesh.SetUV([.. uv]);
        mesh.SetIndices(0, [.. indices]);
        return mesh;
    }
}
