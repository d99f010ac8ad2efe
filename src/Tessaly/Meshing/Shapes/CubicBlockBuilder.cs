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

    /// <summary>Builds one cell, and returns whether any face shows.</summary>
    public static bool BuildSimpleCube(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, CubeFace? onlyFace = null) =>
        BuildBox(localPos, worldPos, map, mesh, onlyLight, blockData, onlyFace, blockData.Block!.Vertices, CardinalDirections.North);

    /// <summary>The same for a block whose pictures move to other sides when it is turned.</summary>
    public static bool BuildDirectionalCube(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, CubeFace? onlyFace = null)
    {
        Block block = blockData.Block!;
        return BuildBox(localPos, worldPos, map, mesh, onlyLight, blockData, onlyFace, block.Vertices, block.GetDirection(blockData.Data));
    }

    /// <summary>The same for a block whose box turns too.</summary>
    public static bool BuildAsymmetricCube(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, CubeFace? onlyFace = null)
    {
        Block block = blockData.Block!;
        CardinalDirections direction = block.GetDirection(blockData.Data);
        int quarters = DirectionToRotation(direction);
        var sides = new Vector3[Faces.Length][];
        foreach (CubeFace face in Faces)
            sides[(int)block.TransformFace(face, direction)] = Array.ConvertAll(block.Vertices[(int)face], corner => corner.TurnY(quarters));
        return BuildBox(localPos, worldPos, map, mesh, onlyLight, blockData, onlyFace, sides, direction);
    }

    /// <summary>The quarter turns about the vertical axis that make a block face that way instead of north.</summary>
    public static int DirectionToRotation(CardinalDirections direction) => direction switch
    {
        CardinalDirections.South => 2,
        CardinalDirections.East => 1,
        CardinalDirections.West => -1,
        _ => 0,
    };

    /// <summary>
    /// Builds one cell in a shape that its data byte chose, with the corners of each face. The function returns the way to
    /// the cell whose light falls on a face.
    /// </summary>
    public static bool BuildShape(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData,
        Vector3[][] vertices, Func<CubeFace, byte, Vector3i> getAlphaOffset, CubeFace? onlyFace = null)
    {
        Block block = blockData.Block!;
        CubeFaceMask visible = block.GetVisibleFaces(blockData, worldPos, map, onlyFace);
        foreach (CubeFace face in Faces)
        {
            if (!visible.Contains(face))
                continue;
            if (!onlyLight)
                BuildFace(face, block, (Vector3)localPos, mesh, vertices[(int)face], blockData.Data);
            BuildFaceLight(map, face, worldPos + getAlphaOffset(face, blockData.Data), mesh);
        }
        return visible != CubeFaceMask.None;
    }

    /// <summary>Appends one face with its picture, without colours.</summary>
    public static void BuildFace(CubeFace face, Block block, Vector3 position, MeshData mesh, Vector3[] vertices, byte metaData) =>
        BuildUtils.AddQuad(mesh, block.AtlasId, vertices, position, block.GetFace(face, metaData));

    /// <summary>Appends the colours of one side in the light of a cell, and returns the level of that light.</summary>
    public static int BuildFaceLight(Map map, CubeFace face, Vector3i alphaCell, MeshData mesh)
    {
        int level = FaceLight.GetLevel(map, alphaCell, out byte alpha);
        BuildUtils.AddColors(mesh.Colors, FaceLight.GetColor(level, BaseFaceLight[(int)face]) with { A = alpha }, 4);
        return level;
    }

    /// <summary>Appends the shading of one side, for a mesh that is lit as a whole.</summary>
    public static void BuildSimpleFaceLight(CubeFace face, MeshData mesh) =>
        BuildUtils.AddColors(mesh.Colors, Color32.Grey(BaseFaceLight[(int)face]), 4);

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
                BuildFace(face, block, position, mesh, vertices[(int)face], (byte)metaData);
                BuildSimpleFaceLight(face, mesh);
            }
        return mesh;
    }

    /// <summary>The corners of a box inside the cell, four for each face.</summary>
    public static Vector3[][] Bounds2Vertices(Bounds box) => Array.ConvertAll(
        VerticesTemplate,
        face => Array.ConvertAll(face, corner => box.Center + corner * box.Extents));

    private static bool BuildBox(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, CubeFace? onlyFace,
        Vector3[][] sides, CardinalDirections direction)
    {
        Block block = blockData.Block!;
        CubeFaceMask visible = block.GetVisibleFaces(blockData, worldPos, map, onlyFace);
        foreach (CubeFace face in Faces)
        {
            if (!visible.Contains(face))
                continue;
            CubeFace side = block.TransformFace(face, direction);
            if (!onlyLight)
                BuildFace(face, block, (Vector3)localPos, mesh, sides[(int)side], blockData.Data);
            BuildFaceLight(map, side, worldPos + block.GetAlphaCoords(side), mesh);
        }
        return visible != CubeFaceMask.None;
    }
}
