using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Meshing;

/// <summary>Builds crops: four upright pictures, two across each horizontal axis.</summary>
public static class GridBuilder
{
    // Each picture is seen from outside alone.
    private static readonly Vector3[][] Vertices =
    [
        [new(-0.45f, -0.45f, 0.25f), new(-0.45f, 0.45f, 0.25f), new(0.45f, 0.45f, 0.25f), new(0.45f, -0.45f, 0.25f)],
        [new(0.45f, -0.45f, -0.25f), new(0.45f, 0.45f, -0.25f), new(-0.45f, 0.45f, -0.25f), new(-0.45f, -0.45f, -0.25f)],
        [new(0.25f, -0.45f, 0.45f), new(0.25f, 0.45f, 0.45f), new(0.25f, 0.45f, -0.45f), new(0.25f, -0.45f, -0.45f)],
        [new(-0.25f, -0.45f, -0.45f), new(-0.25f, 0.45f, -0.45f), new(-0.25f, 0.45f, 0.45f), new(-0.25f, -0.45f, 0.45f)],
    ];

    /// <summary>Builds the cell in its own light, whatever stands around it.</summary>
    public static bool BuildGrid(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData)
    {
        var block = (CropsBlock)blockData.Block!;
        for (int i = 0; i < Vertices.Length; i++)
        {
            if (!onlyLight)
                BuildUtils.AddQuad(mesh, block.AtlasId, Vertices[i], (Vector3)localPos, block.GetFace(blockData.Data));
            CubicBlockBuilder.BuildFaceLight(map, CubicBlockBuilder.Faces[i], worldPos, mesh);
        }
        return true;
    }
}
