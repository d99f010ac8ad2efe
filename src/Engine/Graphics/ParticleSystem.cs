using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Many small pictures that fly about and vanish. They start at the object and go their own way in the world; each system is
/// one mesh that faces the camera.
/// </summary>
public sealed class ParticleSystem : Drawable
{
    private readonly List<Particle> _particles = [];
    private readonly Mesh _mesh = new();
    private readonly List<Vector3> _vertices = [];
    private readonly List<Vector2> _uv = [];
    private readonly List<Color32> _colors = [];
    private readonly List<int> _indices = [];
    private float _due;

    /// <summary>Seconds that a particle lives, at least and at most.</summary>
    public (float Least, float Most) Lifetime { get; set; } = (1f, 1f);

    /// <summary>Units a second at the start.</summary>
    public (float Least, float Most) Speed { get; set; } = (1f, 1f);

    /// <summary>The side of the square picture.</summary>
    public (float Least, float Most) Size { get; set; } = (0.1f, 0.1f);

    /// <summary>The way particles go, in the object's space; the zero vector sends them to all sides.</summary>
    public Vector3 Direction { get; set; }

    /// <summary>How far they stray from the direction: 0 not at all, 1 by about as much as they go ahead.</summary>
    public float Spread { get; set; } = 0.3f;

    /// <summary>They start anywhere in a box of this size around the object.</summary>
    public Vector3 Area { get; set; }

    /// <summary>They start on the surface of this mesh, placed as the object is, and leave it outwards.</summary>
    public Mesh? Surface { get; set; }

    /// <summary>Units a second gained downwards in each second; below 0 they rise.</summary>
    public float Gravity { get; set; }

    /// <summary>Multiplies the picture; parts above 1 count as 1.</summary>
    public Color StartColor { get; set; } = Color.White;

    /// <summary>True when particles turn clear towards their end.</summary>
    public bool FadesOut { get; set; }

    /// <summary>Particles a second while the system plays.</summary>
    public float Rate { get; set; } = 10f;

    /// <summary>False when a playing system only shows what <see cref="Emit"/> adds.</summary>
    public bool EmitsContinuously { get; set; } = true;

    public bool IsPlaying { get; private set; }

    public int Count => _particles.Count;

    public override Mesh? Shape => _particles.Count > 0 ? _mesh : null;

    // Their places are the world's; the mesh only keeps them near its own origin, where floats are fine.
    public override Matrix4x4 ToWorld => Matrix4x4.CreateTranslation(SceneObject.Position);

    public void Play() => IsPlaying = true;

    /// <summary>Ends the continuous emission. What flies lives on.</summary>
    public void Stop()
    {
        IsPlaying = false;
        _due = 0f;
    }

    /// <summary>Removes all living particles.</summary>
    public void Clear() => _particles.Clear();

    /// <summary>Adds so many particles now, whether the system plays or not.</summary>
    public void Emit(int count)
    {
        Matrix4x4 place = SceneObject.LocalToWorld;
        for (int i = 0; i < count; i++)
            _particles.Add(Create(place));
    }

    /// <summary>True while particles live or more will come, here or in the systems beneath.</summary>
    public bool IsAlive(bool withChildren = true)
    {
        if (_particles.Count > 0 || (IsPlaying && EmitsContinuously))
            return true;
        return withChildren && SceneObject.GetAllInChildren<ParticleSystem>().Exists(system => system != this && system.IsAlive(withChildren: false));
    }

    protected internal override void OnFrame()
    {
        float seconds = Time.Delta;
        Span<Particle> particles = CollectionsMarshal.AsSpan(_particles);
        int living = 0;
        for (int i = 0; i < particles.Length; i++)
        {
            Particle particle = particles[i];
            particle.Age += seconds;
            if (particle.Age >= particle.Lifetime)
                continue;
            particle.Velocity.Y -= Gravity * seconds;
            particle.Position += particle.Velocity * seconds;
            particles[living++] = particle;
        }
        _particles.RemoveRange(living, _particles.Count - living);

        if (!IsPlaying || !EmitsContinuously)
            return;
        _due += Rate * seconds;
        int count = (int)_due;
        _due -= count;
        Emit(count);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        Clear();
    }

    protected override void OnDestroyed() => _mesh.Destroy();

    internal override void Prepare(Camera camera)
    {
        if (_particles.Count == 0)
            return;
        _vertices.Clear();
        _colors.Clear();
        Vector3 origin = SceneObject.Position;
        Vector3 right = camera.SceneObject.Right / 2f;
        Vector3 up = camera.SceneObject.Up / 2f;
        foreach (ref readonly Particle particle in CollectionsMarshal.AsSpan(_particles))
        {
            Vector3 centre = particle.Position - origin;
            Vector3 x = right * particle.Size;
            Vector3 y = up * particle.Size;
            _vertices.Add(centre - x - y);
            _vertices.Add(centre - x + y);
            _vertices.Add(centre + x + y);
            _vertices.Add(centre + x - y);
            Color32 color = particle.Color;
            if (FadesOut)
                color = color with { A = (byte)(color.A * (1f - particle.Age / particle.Lifetime)) };
            for (int corner = 0; corner < 4; corner++)
                _colors.Add(color);
        }
        while (_uv.Count < _vertices.Count)
            Shapes.AddQuad(_uv, _indices);
        _mesh.SetVertices(CollectionsMarshal.AsSpan(_vertices));
        _mesh.SetColors(CollectionsMarshal.AsSpan(_colors));
        _mesh.SetUV(CollectionsMarshal.AsSpan(_uv)[.._vertices.Count]);
        _mesh.SetIndices(0, CollectionsMarshal.AsSpan(_indices)[..(_particles.Count * 6)]);
    }

    private Particle Create(in Matrix4x4 place)
    {
        Vector3 start = new(Chance.Value - 0.5f, Chance.Value - 0.5f, Chance.Value - 0.5f);
        start *= Area;
        Vector3 way = Direction == Vector3.Zero ? GetRandomDirection() : Vector3.Normalize(Direction) + GetRandomDirection() * Spread;
        if (Surface is { VertexCount: > 0 } surface)
            (start, way) = GetSurfacePoint(surface);
        Vector3 velocity = Vector3.TransformNormal(way, place);
        if (velocity != Vector3.Zero)
            velocity = Vector3.Normalize(velocity);
        return new Particle
        {
            Position = Vector3.Transform(start, place),
            Velocity = velocity * Pick(Speed),
            Lifetime = Pick(Lifetime),
            Size = Pick(Size),
            Color = StartColor.ToColor32(),
        };
    }

    /// <summary>A point on one of the triangles, and the direction in which that triangle faces.</summary>
    private static (Vector3 Point, Vector3 Normal) GetSurfacePoint(Mesh surface)
    {
        ReadOnlySpan<int> indices = surface.GetIndices(0);
        int triangle = Chance.Range(0, indices.Length / 3) * 3;
        Vector3 a = surface.Vertices[indices[triangle]];
        Vector3 ab = surface.Vertices[indices[triangle + 1]] - a;
        Vector3 ac = surface.Vertices[indices[triangle + 2]] - a;
        float u = Chance.Value;
        float v = Chance.Value;
        if (u + v > 1f)
            (u, v) = (1f - u, 1f - v);
        return (a + ab * u + ac * v, Vector3.Cross(ab, ac));
    }

    private static Vector3 GetRandomDirection()
    {
        float height = Chance.Value * 2f - 1f;
        float angle = Chance.Value * MathF.Tau;
        float width = MathF.Sqrt(1f - height * height);
        return new Vector3(width * MathF.Cos(angle), height, width * MathF.Sin(angle));
    }

    private static float Pick((float Least, float Most) range) =>
        range.Least + (range.Most - range.Least) * Chance.Value;

    private struct Particle
    {
        public Vector3 Position;
        public Vector3 Velocity;
        public float Age;
        public float Lifetime;
        public float Size;
        public Color32 Color;
    }
}
