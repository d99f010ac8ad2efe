using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Meshing;

/// <summary>
/// Builds everything that is a box. Vertices are relative to the centre of the cell, in the scene's orientation,
/// where +x is map -x. A light-only build appends the colours of a full build and nothing else, in the same order.
/// </summary>
public static class CubicBlockBuilder
{
    /// <summary>All faces in the order in which every builder visits them.</summary>
    public static readonly CubeFace[] Faces =
        [CubeFace.Front, CubeFace.Back, CubeFace.Right, CubeFace.Left, CubeFace.Top, CubeFace.Bottom];

    /// <summary>How bright each side is drawn in full light, so that edges can be told apart.</summary>
    public static readonly byte[] BaseFaceLight = [230, 230, 205, 205, 255, 205];

    /// <summary>The corners of a box of half-size 1, four for each face.</summary>
    public static readonly Vector3[][] VerticesTemplate =
    [
        [new(-1, -1, 1), new(-1, 1, 1), new(1, 1, 1), new(1, -1, 1)],
        [new(1, -1, -1), new(1, 1, -1), new(-1, 1, -1), new(-1, -1, -1)],
        [new(1, -1, 1), new(1, 1, 1), new(1, 1, -1), new(1, -1, -1)],
        [new(-1, -1, -1), new(-1, 1, -1), new(-1, 1, 1), new(-1, -1, 1)],
        [new(1, 1, -1), new(1, 1, 1), new(-1, 1, 1), new(-1, 1, -1)],
        [new(-1, -1, -1), new(-1, -1, 1), new(1, -1, 1), new(1, -1, -1)],
    ];

    /// <summary>The corners of a whole block, four for each face.</summary>
    public static readonly Vector3[][] SimpleCubeVertices = Bounds2Vertices(new Bounds(Vector3.Zero, new Vector3(0.5f)));

    /// <summary>Builds one cell. When its block was turned, the pictures move to other sides. Answers whether any face shows.</summary>
    public static bool BuildCube(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData)
    {
        Block block = blockData.Block!;
        CardinalDirections direction = block.GetDirection(blockData.Data);
        Vector3[][] vertices = block.GetVertices(blockData);
        int visible = block.GetVisibleFaces(blockData, worldPos, map);
        foreach (CubeFace face in Faces)
        {
            if ((visible & 1 << (int)face) == 0)
                continue;
            CubeFace side = block.TransformFace(face, direction);
            if (!onlyLight)
                AddFace(mesh, block, face, blockData.Data, vertices[(int)side], (Vector3)localPos);
            BuildFaceLight(map, side, worldPos + block.GetAlphaCoords(side), mesh);
        }
        return visible != 0;
    }

    /// <summary>
    /// Builds one cell in a shape that its data byte chose, with the corners of each face. The last argument tells the way to
    /// the cell whose light falls on a face.
    /// </summary>
    public static bool BuildShape(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData,
        Vector3[][] vertices, Func<CubeFace, byte, Vector3i> getAlphaOffset)
    {
        Block block = blockData.Block!;
        int visible = block.GetVisibleFaces(blockData, worldPos, map);
        foreach (CubeFace face in Faces)
        {
            if ((visible & 1 << (int)face) == 0)
                continue;
            if (!onlyLight)
                AddFace(mesh, block, face, blockData.Data, vertices[(int)face], (Vector3)localPos);
            BuildFaceLight(map, face, worldPos + getAlphaOffset(face, blockData.Data), mesh);
        }
        return visible != 0;
    }

    /// <summary>Appends the colours of one side in the light of a cell.</summary>
    public static void BuildFaceLight(Map map, CubeFace face, Vector3i alphaCell, MeshData mesh) =>
        BuildUtils.AddColors(mesh.Colors, FaceLight.GetColor(FaceLight.GetLevel(map, alphaCell), BaseFaceLight[(int)face]), 4);

    /// <summary>Makes the mesh of a block that is held or lies on the ground.</summary>
    public static MeshData BuildCubeTool(Block block, byte blockMetaData, Vector3 offset = default) =>
        BuildTool(block, (block.Vertices, blockMetaData, offset));

    /// <summary>The same for a block of one or more parts, each with its corners, its data byte and its place.</summary>
    public static MeshData BuildTool(Block block, params ReadOnlySpan<(Vector3[][] Vertices, int MetaData, Vector3 Position)> parts)
    {
        var mesh = new MeshData();
        foreach (CubeFace face in Faces)
            foreach ((Vector3[][] vertices, int metaData, Vector3 position) in parts)
            {
                AddFace(mesh, block, face, (byte)metaData, vertices[(int)face], position);
                BuildUtils.AddColors(mesh.Colors, Color32.Grey(BaseFaceLight[(int)face]), 4);
            }
        return mesh;
    }

    /// <summary>The corners of a box inside the cell, four for each face.</summary>
    public static Vector3[][] Bounds2Vertices(Bounds box) => Array.ConvertAll(
        VerticesTemplate,
        face => Array.ConvertAll(face, corner => box.Center + corner * box.Extents));

    private static void AddFace(MeshData mesh, Block block, CubeFace face, byte metaData, Vector3[] vertices, Vector3 position) =>
        BuildUtils.AddQuad(mesh, block.AtlasId, vertices, position, block.GetFace(face, metaData));
}
