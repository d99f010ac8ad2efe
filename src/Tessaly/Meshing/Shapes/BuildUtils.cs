using System.Runtime.InteropServices;

namespace Tessaly.Meshing;

/// <summary>Appends the pieces of a quad to the buffers of a mesh. All shapes share its order of corners.</summary>
public static class BuildUtils
{
    /// <summary>Appends a quad with its picture, without colours.</summary>
    public static void AddQuad(MeshData mesh, int submesh, Vector3[] vertices, Vector3 position, Rect picture)
    {
        AddFaceIndices(mesh.Vertices.Count, mesh.Indices[submesh]);
        AddVertices(mesh.Vertices, vertices, position);
        AddFaceUV(picture, mesh.UV);
    }

    public static void AddIndices(List<int> list, int[] indices, int offset)
    {
        foreach (int index in indices)
            list.Add(index + offset);
    }

    public static void AddVertices(List<Vector3> list, Vector3[] vertices, Vector3 offset)
    {
        Span<Vector3> target = Extend(list, vertices.Length);
        for (int i = 0; i < vertices.Length; i++)
            target[i] = vertices[i] + offset;
    }

    public static void AddFaceUV(Rect face, List<Vector2> list)
    {
        Span<Vector2> target = Extend(list, 4);
        target[0] = new Vector2(face.XMax, face.Y);
        target[1] = new Vector2(face.XMax, face.YMax);
        target[2] = new Vector2(face.X, face.YMax);
        target[3] = new Vector2(face.X, face.Y);
    }

    /// <summary>Appends the two triangles of the quad whose first vertex has the number <paramref name="start"/>.</summary>
    public static void AddFaceIndices(int start, List<int> list) => FillFaceIndices(start, Extend(list, 6));

    public static void AddColors(List<Color32> list, Color32 color, int count) => Extend(list, count).Fill(color);

    internal static void FillFaceIndices(int start, Span<int> target)
    {
        target[0] = start + 2;
        target[1] = start + 1;
        target[2] = start;
        target[3] = start + 3;
        target[4] = start + 2;
        target[5] = start;
    }

    /// <summary>Appends so many places for the caller to fill.</summary>
    internal static Span<T> Extend<T>(List<T> list, int count)
    {
        int start = list.Count;
        CollectionsMarshal.SetCount(list, start + count);
        return CollectionsMarshal.AsSpan(list).Slice(start, count);
    }
}
