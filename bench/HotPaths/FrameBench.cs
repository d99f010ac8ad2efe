using BenchmarkDotNet.Attributes;
using Engine.Desktop;

namespace Bench;

/// <summary>
/// One frame of the main thread without the driver's own time: 1,350 meshes as large as pieces of the world, of which the
/// camera sees about a quarter. The aim is 4 ms for everything, the game included.
/// </summary>
public class FrameBench : ApplicationBench
{
    private const int Side = 13;
    private const int Layers = 8;
    private const int Faces = 300;
    private SceneRenderer _renderer = null!;
    private SceneObject _camera = null!;

    protected override void SetUp()
    {
        _renderer = DrawWithoutDriver();
        _camera = new SceneObject("Camera") { LocalPosition = new Vector3(0f, 64f, 0f) };
        _camera.Add<Camera>();
        Material[] materials = [new(Shaders.Opaque), new(Shaders.Cutout), new(Shaders.Opaque), new(Shaders.Opaque)];
        for (int x = 0; x < Side; x++)
            for (int z = 0; z < Side; z++)
                for (int y = 0; y < Layers; y++)
                    new SceneObject("Piece") { LocalPosition = new Vector3(x - Side / 2, y, z - Side / 2) * 16f }
                        .Add(new MeshRenderer(MakePiece(), materials));
    }

    [Benchmark]
    public int Frame()
    {
        _camera.LocalRotation = Rotations.FromEuler(10f, (float)Time.Now * 20f, 0f);
        Application.Step(1d / 60d);
        return _renderer.DrawCount;
    }

    /// <summary>Two thirds of the faces are opaque, the others are leaves.</summary>
    private static Mesh MakePiece()
    {
        var random = new Random(1);
        var vertices = new Vector3[Faces * 4];
        int[] indices = new int[Faces * 6];
        for (int face = 0; face < Faces; face++)
        {
            var corner = new Vector3(random.Next(16), random.Next(16), random.Next(16));
            Vector3[] corners = [corner, corner + Vector3.UnitY, corner + Vector3.UnitY + Vector3.UnitX, corner + Vector3.UnitX];
            corners.CopyTo(vertices, face * 4);
            new[] { 0, 1, 2, 0, 2, 3 }.Select(index => face * 4 + index).ToArray().CopyTo(indices, face * 6);
        }
        var mesh = new Mesh { SubmeshCount = 4 };
        mesh.SetVertices(vertices);
        mesh.SetUV(new Vector2[vertices.Length]);
        mesh.SetColors(new Color32[vertices.Length]);
        mesh.SetIndices(0, indices.AsSpan(0, Faces * 4));
        mesh.SetIndices(1, indices.AsSpan(Faces * 4));
        return mesh;
    }
}
