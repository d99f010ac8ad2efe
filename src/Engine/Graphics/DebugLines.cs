namespace Engine;

/// <summary>Shows the lines that developers draw into the world. In a scene without one of these, drawing them costs nothing.</summary>
public sealed class DebugLines : Drawable
{
    /// <summary>Half a line's width, as a share of its distance from the camera.</summary>
    private const float HalfWidth = 0.002f;

    private readonly List<(Vector3 From, Vector3 To, Color Color, double Until)> _lines = [];
    private readonly Mesh _mesh = new();

    public static bool AreShown => One<DebugLines>.Instance != null;

    public override Mesh? Shape => _mesh;

    public override Matrix4x4 ToWorld => Matrix4x4.Identity;

    internal IEnumerable<(Vector3 From, Vector3 To)> Lines => _lines.Select(static line => (line.From, line.To));

    // Last frame's lines go before anybody draws new ones.
    protected internal override int Order => -1000;

    /// <summary>A line for this frame, and for so many seconds more. Main thread only.</summary>
    public static void Draw(Vector3 from, Vector3 to, Color color, float duration = 0f) =>
        One<DebugLines>.Instance?._lines.Add((from, to, color, Time.RealNow + duration));

    protected override void OnCreated()
    {
        One.Claim(this, "The scene shows debug lines already.");
        Material = new Material(Shaders.Cutout);
        AtEnd(_mesh.Destroy);
    }

    protected internal override void OnFrame() => _lines.RemoveAll(static line => line.Until < Time.RealNow);

    /// <summary>Each line becomes a ribbon that faces the camera.</summary>
    internal override void Prepare(Camera camera)
    {
        Vector3 eye = camera.SceneObject.Position;
        (List<Vector3> vertices, List<Vector2> uv, List<Color32> colors, List<int> indices) = ([], [], [], []);
        foreach ((Vector3 from, Vector3 to, Color color, _) in _lines)
        {
            Vector3 across = Vector3.Cross(to - from, from - eye);
            if (across == Vector3.Zero)
                continue;
            across = Vector3.Normalize(across) * HalfWidth;
            (Vector3 near, Vector3 far) = (across * Vector3.Distance(from, eye), across * Vector3.Distance(to, eye));
            vertices.AddRange([from - near, from + near, to + far, to - far]);
            colors.AddRange(Enumerable.Repeat(color.ToColor32(), 4));
            Shapes.AddQuad(uv, indices);
        }
        _mesh.Exchange(ref vertices, ref uv, ref colors, [indices]);
    }
}
