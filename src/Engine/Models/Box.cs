namespace Engine.Models;

/// <summary>A piece of a model: a box that may have round edges and may narrow towards one end. Lengths are in model units.</summary>
/// <param name="Joint">The index of the joint that carries it.</param>
/// <param name="Place">Takes the box, which lies around the origin, to its place in the resting model.</param>
public sealed record Box(string Name, int Joint, Vector3 Size, Matrix4x4 Place)
{
    /// <summary>The radius of its edges.</summary>
    public float Round { get; init; }

    /// <summary>The end towards which it narrows, or zero.</summary>
    public Vector3 TaperAxis { get; init; }

    /// <summary>How wide that end is against the other one.</summary>
    public float Taper { get; init; } = 1f;

    /// <summary>True for a box that gets twice as many pixels each way, as a face needs.</summary>
    public bool IsFine { get; init; }

    /// <summary>Where the picture of each of <see cref="BoxSide.All"/> lies in a skin.</summary>
    public SkinPatch[] Patches { get; init; } = new SkinPatch[BoxSide.All.Length];

    /// <summary>The point of the model at a place of a side's picture (0 to 1 from its lower left), and the way it faces.</summary>
    public (Vector3 Point, Vector3 Normal) GetSurface(BoxSide side, float u, float v)
    {
        Vector3 point = (side.Normal * 0.5f + side.Right * (u - 0.5f) + side.Up * (v - 0.5f)) * Size;
        Vector3 normal = side.Normal;
        if (Round > 0f)
        {
            Vector3 core = Vector3.Max(Size / 2f - new Vector3(Round), Vector3.Zero);
            Vector3 inner = Vector3.Clamp(point, -core, core);
            normal = Vector3.Normalize(point - inner);
            point = inner + normal * Round;
        }
        if (TaperAxis != Vector3.Zero)
        {
            float width = float.Lerp(1f, Taper, Vector3.Dot(point / Size, TaperAxis) + 0.5f);
            point *= Vector3.Lerp(new Vector3(width), Vector3.One, Vector3.Abs(TaperAxis));
        }
        return (Vector3.Transform(point, Place), Vector3.Normalize(Vector3.TransformNormal(normal, Place)));
    }
}
