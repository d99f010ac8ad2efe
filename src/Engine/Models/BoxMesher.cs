namespace Engine.Models;

/// <summary>Turns boxes into one mesh in scene lengths, shaded by its vertex colours, with each vertex on the bone of its joint.</summary>
public sealed class BoxMesher
{
    private readonly List<Vector3> _vertices = [];
    private readonly List<Vector2> _uv = [];
    private readonly List<Color32> _colors = [];
    private readonly List<float> _bones = [];
    private readonly List<int> _indices = [];
    private readonly Vector2 _skinSize;

    private BoxMesher(BoxModel model) => _skinSize = new Vector2(SkinLayout.Width, model.SkinHeight);

    public static Mesh Build(BoxModel model) => Build(model, model.Boxes);

    /// <summary>The mesh of only some of a model's boxes.</summary>
    public static Mesh Build(BoxModel model, IEnumerable<Box> boxes)
    {
        var mesher = new BoxMesher(model);
        foreach (Box box in boxes)
            for (int side = 0; side < BoxSide.All.Length; side++)
                mesher.AddSide(box, BoxSide.All[side], box.Patches[side]);
        return mesher.ToMesh();
    }

    /// <summary>The vertices of a box, in model units.</summary>
    public static IEnumerable<Vector3> GetPoints(Box box) =>
        from side in BoxSide.All
        from v in GetCuts(box, side.Measure(box.Size).Y)
        from u in GetCuts(box, side.Measure(box.Size).X)
        select box.GetSurface(side, u, v).Point;

    private void AddSide(Box box, BoxSide side, SkinPatch patch)
    {
        Vector2 size = side.Measure(box.Size);
        float[] columns = GetCuts(box, size.X), rows = GetCuts(box, size.Y);
        for (int row = 0; row < rows.Length; row++)
        {
            for (int column = 0; column < columns.Length; column++)
            {
                int corner = _vertices.Count;
                (Vector3 point, Vector3 normal) = box.GetSurface(side, columns[column], rows[row]);
                _vertices.Add(point * BoxModel.Unit);
                _uv.Add(new Vector2(patch.X + columns[column] * patch.Width, patch.Y + rows[row] * patch.Height) / _skinSize);
                _colors.Add(Shade(normal));
                _bones.Add(box.Joint);
                int above = corner + columns.Length;
                if (row + 1 < rows.Length && column + 1 < columns.Length)
                    _indices.AddRange([corner, above, above + 1, corner, above + 1, corner + 1]);
            }
        }
    }

    /// <summary>Where a side of that length has vertices: at its ends, and where its round edges begin.</summary>
    private static float[] GetCuts(Box box, float length) => (box.Round / length) switch
    {
        0f => [0f, 1f],
        >= 0.5f => [0f, 0.5f, 1f],
        var share => [0f, share, 1f - share, 1f],
    };

    /// <summary>Light from above, and a little from ahead so that faces are bright.</summary>
    private static Color32 Shade(Vector3 normal) =>
        Color32.Grey((byte)(255f * MathF.Min(1f, 0.86f + normal.Y * (normal.Y > 0f ? 0.14f : 0.27f) + MathF.Max(normal.Z, -0.3f) * 0.1f)));

    private Mesh ToMesh()
    {
        var mesh = new Mesh();
        mesh.SetVertices([.. _vertices]);
        mesh.SetUV([.. _uv]);
        mesh.SetColors([.. _colors]);
        mesh.SetBones([.. _bones]);
        mesh.SetIndices(0, [.. _indices]);
        return mesh;
    }
}
