/*
 * Checks how MeshData's buffers become a Mesh and when they are given back. Quad fills submesh 1
 * with one face, and the tests call ToMesh with and without an existing mesh to see what it
 * writes, keeps or clears. xUnit makes a new instance for each test, so each gets its own
 * TestApplication.
 */
using Tessaly.Meshing;

namespace Tessaly.Tests.Meshing;

[Collection(ApplicationCollection.Name)]
public sealed class MeshDataTests : IDisposable
{
    private readonly TestApplication _application = new();

    public void Dispose() => _application.Dispose();

    [Fact]
    public void Buffers_fill_a_mesh_once()
    {
        MeshData data = Quad();
        Mesh mesh = data.ToMesh()!;
        Assert.Equal((4, 4), (mesh.VertexCount, mesh.SubmeshCount));
        Assert.Equal([2, 1, 0, 3, 2, 0], mesh.GetIndices(1));

        // The first call emptied the buffers, so this one leaves the mesh without vertices.
        data.ToMesh(mesh);
        Assert.Equal(0, mesh.VertexCount);
    }

    [Fact]
    public void Colours_alone_replace_colours_where_they_fit()
    {
        Mesh mesh = Quad().ToMesh()!;
        var light = new MeshData();
        BuildUtils.AddColors(light.Colors, Color32.Grey(7), 4);
        Assert.Same(mesh, light.ToMesh(mesh));
        Assert.Equal((4, Color32.Grey(7)), (mesh.VertexCount, mesh.Colors[3]));

        // One colour can't cover four vertices, so ToMesh returns null and the mesh keeps grey 7.
        BuildUtils.AddColors(light.Colors, Color32.Grey(9), 1);
        Assert.Null(light.ToMesh(mesh));
        Assert.Equal((4, Color32.Grey(7)), (mesh.VertexCount, mesh.Colors[3]));

        // Having no colours either, Empty clears the mesh instead of being refused.
        MeshData.Empty.ToMesh(mesh);
        Assert.Equal(0, mesh.VertexCount);
    }

    [Fact]
    public void Buffers_are_given_back_once()
    {
        MeshData data = MeshData.Create();
        data.Colors.Add(Color32.White);
        MeshData.Dispose(data);
        Assert.Empty(data.Colors);
        Assert.Equal("Already disposed", Assert.Throws<ArgumentException>(() => MeshData.Dispose(data)).Message);
        // The shared Empty may be given back repeatedly, unlike data from Create.
        MeshData.Dispose(MeshData.Empty);
        MeshData.Dispose(MeshData.Empty);
    }

    private static MeshData Quad()
    {
        var data = new MeshData();
        BuildUtils.AddFaceIndices(0, data.Indices[1]);
        BuildUtils.AddVertices(data.Vertices, CubicBlockBuilder.SimpleCubeVertices[0], Vector3.Zero);
        BuildUtils.AddFaceUV(new Rect(0f, 0f, 1f, 1f), data.UV);
        BuildUtils.AddColors(data.Colors, Color32.White, 4);
        return data;
    }
}
