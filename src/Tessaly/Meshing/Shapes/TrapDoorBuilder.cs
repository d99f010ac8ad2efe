using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Meshing;

/// <summary>Builds trapdoors: a lid at the top of the cell that stands at one side when it is open.</summary>
public static class TrapDoorBuilder
{
    // The upper and lower side are wound towards the inside, so the lid needs a material that shows both sides.
    private static readonly Vector3[][] Vertices =
    [
        .. CubicBlockBuilder.Bounds2Vertices(new Bounds(new Vector3(0f, 0.40625f, 0f), new Vector3(0.5f, 0.09375f, 0.5f)))[..4],
        [new(0.5f, 0.5f, 0.5f), new(0.5f, 0.5f, -0.5f), new(-0.5f, 0.5f, -0.5f), new(-0.5f, 0.5f, 0.5f)],
        [new(-0.5f, 0.3125f, 0.5f), new(-0.5f, 0.3125f, -0.5f), new(0.5f, 0.3125f, -0.5f), new(0.5f, 0.3125f, 0.5f)],
    ];

    private static readonly Vector3[] OpenShifts =
        [new(0.8125f, 0f, 0f), new(0f, 0f, 0.8125f), new(-0.8125f, 0f, 0f), new(0f, 0f, -0.8125f)];

    // By the low three bits of the data byte.
    private static readonly Vector3[][][] Lids = [.. Enumerable.Range(0, 8).Select(Lid)];

    public static bool BuildTrapDoor(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData) =>
        CubicBlockBuilder.BuildShape(
            localPos, worldPos, map, mesh, onlyLight, blockData, Lids[blockData.Data & 7], GetAlphaOffset);

    /// <summary>Makes the mesh of a trapdoor that is held or lies on the ground.</summary>
    public static MeshData BuildDoorTool(TrapDoorBlock block) => CubicBlockBuilder.BuildTool(block, (Lids[2], 2, Vector3.Zero));

    private static Vector3i GetAlphaOffset(CubeFace face, byte blockMetaData)
    {
        if (face is CubeFace.Top or CubeFace.Bottom)
            return Vector3i.Zero;
        int lift = (blockMetaData & OpeningRules.Open) != 0 ? 3 : 0;
        return (Vector3i)((Vector3)Vector3i.Directions[(int)face]).TurnZ(lift).TurnY(blockMetaData & 3);
    }

    private static Vector3[][] Lid(int data)
    {
        int direction = data & 3;
        bool isOpen = (data & OpeningRules.Open) != 0;
        Vector3 shift = isOpen ? OpenShifts[direction] : Vector3.Zero;
        return Array.ConvertAll(
            Vertices,
            face => Array.ConvertAll(face, corner => corner.TurnZ(isOpen ? 1 : 0).TurnY(-direction) + shift));
    }
}
