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

    /// <summary>Builds the cell, whatever stands around it.</summary>
    public static bool BuildCross(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData)
    {
        if (!onlyLight)
            BuildCross((Vector3)localPos, mesh, blockData);
        BuildCrossLight(map, worldPos, mesh);
        return true;
    }

    /// <summary>Appends the two pictures without colours.</summary>
    public static void BuildCross(Vector3 position, MeshData mesh, BlockData blockData)
    {
        var block = (CrossBlock)blockData.Block!;
        Vector3[] vertices = Vertices;
        if (blockData.Id == BlockSet.TORCH_ID)
        {
            Quaternion tilt = GetTorchRotation(blockData.Data);
            vertices = Array.ConvertAll(Vertices, vertex => Vector3.Transform(vertex, tilt));
            position += block.GetCenterOffset(blockData) * new Vector3(1f, 0f, 1f);
        }
        AddPictures(mesh, block, vertices, position, block.GetFace(blockData.Data));
    }

    /// <summary>Appends the colours in the light of the block's own cell. Both pictures are equally bright.</summary>
    public static void BuildCrossLight(Map map, Vector3i position, MeshData mesh)
    {
        int level = FaceLight.GetLevel(map, position);
        AddFaceLight(level, mesh.Colors);
        AddFaceLight(level, mesh.Colors);
    }

    public static void AddFaceLight(int level, List<Color32> colors) =>
        BuildUtils.AddColors(colors, FaceLight.GetColor(level, BaseLight), 4);

    /// <summary>How a torch leans away from the wall that its data byte names.</summary>
    public static Quaternion GetTorchRotation(byte blockMetaData) => blockMetaData switch
    {
        1 => Rotations.FromEuler(0f, 0f, -TorchTilt),
        2 => Rotations.FromEuler(0f, 0f, TorchTilt),
        3 => Rotations.FromEuler(TorchTilt, 0f, 0f),
        4 => Rotations.FromEuler(-TorchTilt, 0f, 0f),
        _ => Quaternion.Identity,
    };

    /// <summary>Makes the mesh of a plant or torch that is held or lies on the ground.</summary>
    public static MeshData BuildCrossTool(CrossBlock block)
    {
        var mesh = new MeshData();
        AddPictures(mesh, block, Vertices, Vector3.Zero, block.GetFace(0));
        AddFaceLight(LightComputer.MaxLight, mesh.Colors);
        AddFaceLight(LightComputer.MaxLight, mesh.Colors);
        mesh.Translate(new Vector3(0f, 0.75f, 0f));
        return mesh;
    }

    private static void AddPictures(MeshData mesh, Block block, Vector3[] vertices, Vector3 position, Rect picture)
    {
        BuildUtils.AddIndices(mesh.Indices[block.AtlasId], Indices, mesh.Vertices.Count);
        BuildUtils.AddVertices(mesh.Vertices, vertices, position);
        BuildUtils.AddFaceUV(picture, mesh.UV);
        BuildUtils.AddFaceUV(picture, mesh.UV);
    }
}
