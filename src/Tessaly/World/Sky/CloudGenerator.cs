using Tessaly.Meshing;

namespace Tessaly.World;

/// <summary>Draws the shapes of clouds from noise and turns them into flat squares.</summary>
public sealed class CloudGenerator
{
    private const int Spread = 10000;
    private const float Scale = 5f;

    private static readonly Vector3[] CloudCellVertices =
        [new(-0.5f, -0.5f, -0.5f), new(-0.5f, -0.5f, 0.5f), new(0.5f, -0.5f, 0.5f), new(0.5f, -0.5f, -0.5f)];

    /// <summary>A square of cells; 1 stands for cloud. The middle is always cloud, the rim seldom.</summary>
    public byte[,] GenerateCloud(int cells, float density)
    {
        int offset = Chance.Range(-Spread, Spread);
        int center = cells / 2;
        var grid = new byte[cells, cells];
        for (int i = 0; i < cells; i++)
            for (int j = 0; j < cells; j++)
            {
                int fromCenter = (i - center) * (i - center) + (j - center) * (j - center);
                float value = PerlinSimplexNoise.Noise((i + offset) / Scale, (j + offset) / Scale);
                value *= fromCenter / (float)(center * center);
                grid[i, j] = Math.Clamp(value + value, 0f, 1f) < density ? (byte)1 : (byte)0;
            }
        return grid;
    }

    /// <summary>Makes pooled buffers, which the caller gives back.</summary>
    public MeshData RenderCloud(byte[,] grid)
    {
        MeshData mesh = MeshData.Create();
        for (int i = 0; i < grid.GetLength(0); i++)
            for (int j = 0; j < grid.GetLength(1); j++)
            {
                if (grid[i, j] == 0)
                    continue;
                BuildUtils.AddFaceIndices(mesh.Vertices.Count, mesh.Indices[0]);
                BuildUtils.AddVertices(mesh.Vertices, CloudCellVertices, new Vector3(i, 0f, j));
            }
        return mesh;
    }
}
