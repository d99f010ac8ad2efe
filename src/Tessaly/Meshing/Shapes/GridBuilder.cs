using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Meshing;

/// <summary>Builds crops: four upright pictures, two across each horizontal axis.</summary>
public static class GridBuilder
{
    /// <summary>The corners of the four pictures. Each is seen from outside alone.</summary>
    public static readonly Vector3[][] Vertices =
    [
        [new(-0.45f, -0.45f, 0.25f), new(-0.45f, 0.45f, 0.25f), new(0.45f, 0.45f, 0.25f), new(0.45f, -0.45f, 0.25f)],
        [new(0.45f, -0.45f, -0.25f), new(0.45f, 0.45f, -0.25f), new(-0.45f, 0.45f, -0.25f), new(-0.45f, -0.45f, -0.25f)],
        [new(0.25f, -0.45f, 0.45f), new(0.25f, 0.45f, 0.45f), new(0.25f, 0.45f, -0.45f), new(0.25f, -0.45f, -0.45f)],
        [new(-0.25f, -0.45f, -0.45f), new(-0.25f, 0.45f, -0.45f), new(-0.25f, 0.45f, 0.45f), new(-0.25f, -0.45f, 0.45f)],
    ];

    private static readonly CubeFace[] Faces = [CubeFace.Front, CubeFace.Back, CubeFace.Right, CubeFace.Left];

    private static readonly byte[] BaseFaceLight = [230, 230, 205, 205];

    /// <summary>Builds the cell, whatever stands around it.</summary>
    public static bool BuildGrid(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, CropsBlock block,
        CubeFace? onlyFace = null)
    {
        foreach (CubeFace face in Faces)
        {
            Vector3[] vertices = block.Vertices[(int)face];
            if (!onlyLight)
                BuildFace(face, block, (Vector3)localPos, mesh, vertices, blockData.Data);
            BuildFaceLight(map, face, worldPos + block.GetAlphaCoords(face), mesh, vertices.Length);
        }
        return true;
    }

    /// <summary>Appends one picture of the growth that the data byte tells, without colours.</summary>
    public static void BuildFace(
        CubeFace face, CropsBlock block, Vector3 position, MeshData mesh, Vector3[] vertices, byte blockMetaData)
    {
        BuildUtils.AddFaceIndices(mesh.Vertices.Count, mesh.Indices[block.AtlasId]);
        BuildUtils.AddVertices(mesh.Vertices, vertices, position);
        BuildUtils.AddFaceUV(block.GetFace(blockMetaData), mesh.UV);
    }

    public static int BuildFaceLight(Map map, CubeFace face, Vector3i alphaCell, MeshData mesh, int vertexCount)
    {
        int level = FaceLight.GetLevel(map, alphaCell);
        BuildUtils.AddColors(mesh.Colors, FaceLight.GetColor(level, BaseFaceLight[(int)face]), vertexCount);
        return level;
    }
}
