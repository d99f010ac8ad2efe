using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Meshing;

/// <summary>Builds fences: a post, and two rails towards each side that the fence joins.</summary>
public sealed class FenceBuilder : CubicBlockBuilder
{
    private const float UpperRail = 0f;
    private const float LowerRail = -0.375f;

    private static readonly Vector3[][] Vertices =
        Bounds2Vertices(new Bounds(new Vector3(0.4375f, 0f, -0.4375f), new Vector3(0.0625f, 0.5f, 0.0625f)));

    private static readonly Vector3[][] VerticesHalfBlock =
        Bounds2Vertices(new Bounds(new Vector3(0.4375f, -0.28125f, -0.4375f), new Vector3(0.0625f, 0.21875f, 0.0625f)));

    private static readonly Vector3[][] Post =
        Array.ConvertAll(Vertices, face => Array.ConvertAll(face, corner => corner + new Vector3(-0.4375f, 0f, 0.4375f)));

    // Where the rails of each side lie once they are turned: north, south, east, west.
    private static readonly Vector3[] RailShifts =
        [new(-0.4375f, -0.125f, 0.5625f), new(-0.4375f, -0.125f, 0f), new(0f, -0.125f, 0.4375f), new(-0.5625f, -0.125f, 0.4375f)];

    private static readonly Vector3[][][] UpperRails = [Rail(0, UpperRail), Rail(1, UpperRail), Rail(2, UpperRail), Rail(3, UpperRail)];
    private static readonly Vector3[][][] LowerRails = [Rail(0, LowerRail), Rail(1, LowerRail), Rail(2, LowerRail), Rail(3, LowerRail)];

    private FenceBuilder()
    {
    }

    public static bool BuildFence(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, CubeFace? onlyFace = null)
    {
        var block = (FenceBlock)blockData.Block!;
        BuildFaces(localPos, worldPos, map, mesh, onlyLight, blockData, vertical: true, 0);
        for (int side = 0; side < 4; side++)
            if (block.CheckNeighborBlocks(map, worldPos, Vector3i.Directions[side]))
                BuildFaces(localPos, worldPos, map, mesh, onlyLight, blockData, vertical: false, side);
        return true;
    }

    /// <summary>Builds the post, or both rails of a side.</summary>
    public static void BuildFaces(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, bool vertical, int side)
    {
        int visible = blockData.Block!.GetVisibleFaces(blockData, worldPos, map, null);
        foreach (CubeFace face in Faces)
        {
            if ((visible & 1 << (int)face) == 0)
                continue;
            if (vertical)
            {
                BuildFace(blockData, map, worldPos, face, onlyLight, (Vector3)localPos, mesh, vertical, side, UpperRail);
                continue;
            }
            // The ends of a rail touch the post and the neighbour.
            if (face is CubeFace.Top or CubeFace.Bottom)
                continue;
            BuildFace(blockData, map, worldPos, face, onlyLight, (Vector3)localPos, mesh, vertical, side, UpperRail);
            BuildFace(blockData, map, worldPos, face, onlyLight, (Vector3)localPos, mesh, vertical, side, LowerRail);
        }
    }

    /// <summary>Builds one side of the post or of a rail with its light.</summary>
    public static void BuildFace(
        BlockData blockData, Map map, Vector3i worldPos, CubeFace face, bool onlyLight, Vector3 position, MeshData mesh,
        bool vertical, int side, float railOffset)
    {
        var block = (FenceBlock)blockData.Block!;
        if (!onlyLight)
        {
            Vector3[][] piece = vertical ? Post : (railOffset == UpperRail ? UpperRails : LowerRails)[side];
            Rect picture = block.GetFace(face, CardinalDirections.None, blockData.Data);
            AddQuad(mesh, block.AtlasId, piece[(int)face], position, picture);
        }

        Vector3i look = Vector3i.Directions[(int)face];
        if (!vertical)
            look = (Vector3i)Turn((Vector3)look, side);
        bool isJoined = block.CheckNeighborBlocks(map, worldPos, look);
        BuildFaceLight(map, face, isJoined ? worldPos : worldPos + look, mesh, 4);
    }

    // Lays the upright piece down along z for north and south, along x for east and west.
    private static Vector3 Turn(Vector3 v, int side) => side < 2 ? v.TurnX(1) : v.TurnZ(1);

    private static Vector3[][] Rail(int side, float offset) => Array.ConvertAll(
        VerticesHalfBlock,
        face => Array.ConvertAll(face, corner => Turn(corner, side) + RailShifts[side] + new Vector3(0f, offset, 0f)));
}
