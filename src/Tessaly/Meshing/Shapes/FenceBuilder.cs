using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Meshing;

/// <summary>Builds fences: a post, and two rails towards each side that the fence joins.</summary>
public static class FenceBuilder
{
    private const float UpperRail = -0.125f;
    private const float LowerRail = -0.5f;

    private static readonly Vector3[][] Post =
        CubicBlockBuilder.Bounds2Vertices(new Bounds(Vector3.Zero, new Vector3(0.0625f, 0.5f, 0.0625f)));

    // A rail while it still stands upright.
    private static readonly Vector3[][] VerticesHalfBlock = CubicBlockBuilder.Bounds2Vertices(
        new Bounds(new Vector3(0.4375f, -0.28125f, -0.4375f), new Vector3(0.0625f, 0.21875f, 0.0625f)));

    // Where the rails of each side lie once they are turned: north, south, east, west.
    private static readonly Vector3[] RailShifts =
        [new(-0.4375f, 0f, 0.5625f), new(-0.4375f, 0f, 0f), new(0f, 0f, 0.4375f), new(-0.5625f, 0f, 0.4375f)];

    // By the side of the fence.
    private static readonly Vector3[][][] UpperRails = [.. Enumerable.Range(0, 4).Select(side => Rail(side, UpperRail))];
    private static readonly Vector3[][][] LowerRails = [.. Enumerable.Range(0, 4).Select(side => Rail(side, LowerRail))];

    public static bool BuildFence(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData)
    {
        var block = (FenceBlock)blockData.Block!;
        CubeFaceMask visible = block.GetVisibleFaces(blockData, worldPos, map);
        foreach (CubeFace face in CubicBlockBuilder.Faces)
            if (visible.Contains(face))
                BuildFace(Post, face, Vector3i.Directions[(int)face]);

        for (int side = 0; side < 4; side++)
        {
            if (!block.CheckNeighborBlocks(map, worldPos, Vector3i.Directions[side]))
                continue;
            // The ends of a rail, its top and bottom before it was turned, touch the post and the neighbour.
            for (var face = CubeFace.Front; face < CubeFace.Top; face++)
            {
                var look = (Vector3i)Turn((Vector3)Vector3i.Directions[(int)face], side);
                BuildFace(UpperRails[side], face, look);
                BuildFace(LowerRails[side], face, look);
            }
        }
        return true;

        void BuildFace(Vector3[][] piece, CubeFace face, Vector3i look)
        {
            if (!onlyLight)
                CubicBlockBuilder.BuildFace(face, block, (Vector3)localPos, mesh, piece[(int)face], blockData.Data);
            bool isJoined = block.CheckNeighborBlocks(map, worldPos, look);
            CubicBlockBuilder.BuildFaceLight(map, face, isJoined ? worldPos : worldPos + look, mesh);
        }
    }

    // Lays the upright piece down along z for north and south, along x for east and west.
    private static Vector3 Turn(Vector3 v, int side) => side < 2 ? v.TurnX(1) : v.TurnZ(1);

    private static Vector3[][] Rail(int side, float height) => Array.ConvertAll(
        VerticesHalfBlock,
        face => Array.ConvertAll(face, corner => Turn(corner, side) + RailShifts[side] + new Vector3(0f, height, 0f)));
}
