using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Meshing;

/// <summary>Builds plants and torches: two upright pictures that cross in the middle of the cell, seen from both sides.</summary>
public static class CrossBuilder
{
    private const byte BaseLight = 255;
    private const float TorchTilt = 30f;

    private static readonly Vector3[] Vertices =
    [
        new(-0.5f, -0.5f, -0.5f), new(-0.5f, 0.5f, -0.5f), new(0.5f, 0.5f, 0.5f), new(0.5f, -0.5f, 0.5f),
        new(-0.5f, -0.5f, 0.5f), new(-0.5f, 0.5f, 0.5f), new(0.5f, 0.5f, -0.5f), new(0.5f, -0.5f, -0.5f),
    ];

    private static readonly int[] Indices =
    [
        2, 1, 0, 3, 2, 0, 0, 2, 3, 0, 1, 2,
        6, 5, 4, 7, 6, 4, 4, 6, 7, 4, 5, 6,
    ];

    /// <summary>Builds the cell in its own light, whatever stands around it.</summary>
    public static bool BuildCross(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData)
    {
        if (!onlyLight)
        {
            var block = (CrossBlock)blockData.Block!;
            var position = (Vector3)localPos;
            if (block is TorchBlock)
                position += block.GetCenterOffset(blockData) * new Vector3(1f, 0f, 1f);
            AddPictures(mesh, block, blockData.Data, position);
        }
        BuildCrossLight(map, worldPos, mesh);
        return true;
    }

    public static void BuildCrossLight(Map map, Vector3i worldPos, MeshData mesh)
    {
        int level = FaceLight.GetLevel(map, worldPos, out byte alpha);
        AddFaceLight(mesh, level, alpha);
    }

    /// <summary>Makes the mesh of a plant or torch that is held or lies on the ground.</summary>
    public static MeshData BuildCrossTool(CrossBlock block)
    {
        var mesh = new MeshData();
        AddPictures(mesh, block, 0, new Vector3(0f, 0.75f, 0f));
        AddFaceLight(mesh, LightComputer.MaxLight, byte.MaxValue);
        return mesh;
    }

    private static void AddPictures(MeshData mesh, CrossBlock block, byte blockMetaData, Vector3 position)
    {
        Vector3[] vertices = Vertices;
        if (block is TorchBlock)
        {
            Quaternion tilt = GetTorchRotation(blockMetaData);
            vertices = Array.ConvertAll(Vertices, vertex => Vector3.Transform(vertex, tilt));
        }
        Rect picture = block.GetFace(blockMetaData);
        BuildUtils.AddIndices(mesh.Indices[block.AtlasId], Indices, mesh.Vertices.Count);
        BuildUtils.AddVertices(mesh.Vertices, vertices, position);
        BuildUtils.AddFaceUV(picture, mesh.UV);
        BuildUtils.AddFaceUV(picture, mesh.UV);
    }

    // Both pictures are equally bright.
    private static void AddFaceLight(MeshData mesh, int level, byte alpha) =>
        BuildUtils.AddColors(mesh.Colors, FaceLight.GetColor(level, BaseLight) with { A = alpha }, Vertices.Length);

    /// <summary>How a torch leans away from the wall that its data byte names.</summary>
    private static Quaternion GetTorchRotation(byte blockMetaData) => blockMetaData switch
    {
        1 => Rotations.FromEuler(0f, 0f, -TorchTilt),
        2 => Rotations.FromEuler(0f, 0f, TorchTilt),
        3 => Rotations.FromEuler(TorchTilt, 0f, 0f),
        4 => Rotations.FromEuler(-TorchTilt, 0f, 0f),
        _ => Quaternion.Identity,
    };
}
