using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Meshing;

/// <summary>
/// Builds everything that is a box. Vertices are relative to the centre of the cell, in the scene's orientation,
/// where +x is map -x. A light-only build appends the colours of a full build and nothing else, in the same order.
/// </summary>
public class CubicBlockBuilder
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

    protected CubicBlockBuilder()
    {
    }

    /// <summary>Builds a block that looks the same from wherever it was placed. Answers whether any face shows.</summary>
    public static bool BuildSimpleCube(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, Block block,
        CubeFace? onlyFace = null)
    {
        int visible = block.GetVisibleFaces(blockData, worldPos, map, onlyFace);
        foreach (CubeFace face in Faces)
        {
            if ((visible & 1 << (int)face) == 0)
                continue;
            Vector3[] vertices = block.Vertices[(int)face];
            if (!onlyLight)
                BuildFace(face, block, (Vector3)localPos, mesh, vertices, blockData.Data);
            BuildFaceLight(map, face, worldPos + block.GetAlphaCoords(face), mesh, vertices.Length);
        }
        return visible != 0;
    }

    /// <summary>Builds a whole block whose front was turned when it was placed: its pictures move to other sides.</summary>
    public static bool BuildDirectionalCube(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, Block block,
        CubeFace? onlyFace = null)
    {
        CardinalDirections direction = block.GetDirection(blockData.Data);
        int visible = block.GetVisibleFaces(blockData, worldPos, map, onlyFace);
        foreach (CubeFace face in Faces)
        {
            if ((visible & 1 << (int)face) == 0)
                continue;
            CubeFace side = block.TransformFace(face, direction);
            if (!onlyLight)
                BuildFace(face, block, (Vector3)localPos, mesh, block.Vertices[(int)side], blockData.Data);
            BuildFaceLight(map, side, worldPos + block.GetAlphaCoords(side), mesh, 4);
        }
        return visible != 0;
    }

    /// <summary>Builds a box that doesn't fill its cell and is turned with the block, such as a ladder.</summary>
    public static bool BuildAsymmetricCube(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, Block block,
        CubeFace? onlyFace = null)
    {
        CardinalDirections direction = block.GetDirection(blockData.Data);
        int quarters = QuarterTurns(direction);
        int visible = block.GetVisibleFaces(blockData, worldPos, map, onlyFace);
        foreach (CubeFace face in Faces)
        {
            if ((visible & 1 << (int)face) == 0)
                continue;
            if (!onlyLight)
            {
                Vector3[] vertices = Array.ConvertAll(block.Vertices[(int)face], vertex => vertex.TurnY(quarters));
                BuildFace(face, block, (Vector3)localPos, mesh, vertices, blockData.Data);
            }
            CubeFace side = block.TransformFace(face, direction);
            BuildFaceLight(map, side, worldPos + block.GetAlphaCoords(side), mesh, 4);
        }
        return visible != 0;
    }

    /// <summary>Appends one side with its picture, without colours.</summary>
    public static void BuildFace(
        CubeFace face, Block block, Vector3 position, MeshData mesh, Vector3[] vertices, byte blockMetaData) =>
        AddQuad(mesh, block.AtlasId, vertices, position, block.GetFace(face, CardinalDirections.North, blockMetaData));

    /// <summary>Appends the colours of one side in the light of a cell, and answers that light.</summary>
    public static int BuildFaceLight(Map map, CubeFace face, Vector3i alphaCell, MeshData mesh, int vertexCount)
    {
        int level = FaceLight.GetLevel(map, alphaCell);
        BuildUtils.AddColors(mesh.Colors, FaceLight.GetColor(level, BaseFaceLight[(int)face]), vertexCount);
        return level;
    }

    /// <summary>Appends the colours of one side in full light, for blocks that aren't in the world.</summary>
    public static void BuildSimpleFaceLight(CubeFace face, MeshData mesh, int vertexCount) =>
        BuildUtils.AddColors(mesh.Colors, Color32.Grey(BaseFaceLight[(int)face]), vertexCount);

    /// <summary>Makes the mesh of a block that is held or lies on the ground.</summary>
    public static MeshData BuildCubeTool(Block block, byte blockMetaData, Vector2 offset)
    {
        var mesh = new MeshData();
        foreach (CubeFace face in Faces)
        {
            BuildFace(face, block, Vector3.Zero, mesh, block.Vertices[(int)face], blockMetaData);
            BuildSimpleFaceLight(face, mesh, 4);
        }
        if (offset.LengthSquared() >= 1e-10f)
            mesh.Translate(new Vector3(offset, 0f));
        return mesh;
    }

    /// <summary>The corners of a box inside the cell, four for each face.</summary>
    public static Vector3[][] Bounds2Vertices(Bounds box) => Array.ConvertAll(
        VerticesTemplate,
        face => Array.ConvertAll(face, corner => box.Center + corner * box.Extents));

    /// <summary>How a block is turned about the vertical axis that looks in a direction.</summary>
    public static Quaternion DirectionToRotation(CardinalDirections direction) =>
        Rotations.FromEuler(0f, QuarterTurns(direction) * 90f, 0f);

    protected static void AddQuad(MeshData mesh, int submesh, Vector3[] vertices, Vector3 position, Rect picture)
    {
        BuildUtils.AddFaceIndices(mesh.Vertices.Count, mesh.Indices[submesh]);
        BuildUtils.AddVertices(mesh.Vertices, vertices, position);
        BuildUtils.AddFaceUV(picture, mesh.UV);
    }

    private static int QuarterTurns(CardinalDirections direction) => direction switch
    {
        CardinalDirections.South => 2,
        CardinalDirections.East => 1,
        CardinalDirections.West => -1,
        _ => 0,
    };
}
