using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Meshing;

/// <summary>Builds one half of a door: a thin leaf at the side that its data byte tells.</summary>
public static class DoorBuilder
{
    private static readonly Vector3[][] Vertices =
        CubicBlockBuilder.Bounds2Vertices(new Bounds(new Vector3(0f, 0f, -0.4375f), new Vector3(0.5f, 0.5f, 0.0625f)));

    // Quarters about y, for the closed and the open leaf, and where the open leaf is moved.
    private static readonly int[] ClosedTurns = [2, -1, 0, 1];
    private static readonly int[] OpenTurns = [1, 2, -1, 0];
    private static readonly Vector3[] OpenShifts = [new(0.875f, 0f, 0f), new(0f, 0f, -0.875f), new(-0.875f, 0f, 0f), new(0f, 0f, 0.875f)];

    // By the low three bits of the data byte.
    private static readonly Vector3[][][] Leaves = [.. Enumerable.Range(0, 8).Select(Leaf)];

    public static bool BuildDoor(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData) =>
        CubicBlockBuilder.BuildShape(
            localPos, worldPos, map, mesh, onlyLight, blockData, Leaves[blockData.Data & 7], GetAlphaOffset);

    /// <summary>Makes the mesh of a whole door that is held or lies on the ground.</summary>
    public static MeshData BuildDoorTool(DoorBlock block) =>
        CubicBlockBuilder.BuildTool(block, (Leaves[2], 2, Vector3.Zero), (Leaves[2], 10, Vector3.UnitY));

    // The side that looks into the door's own cell takes the light from there.
    private static Vector3i GetAlphaOffset(CubeFace face, byte blockMetaData)
    {
        int open = (blockMetaData & OpeningRules.Open) / OpeningRules.Open;
        CubeFace inner = open == 0 ? CubeFace.Front : CubeFace.Back;
        if (face == inner || face is CubeFace.Top or CubeFace.Bottom)
            return Vector3i.Zero;
        int quarters = ((blockMetaData + 2) & 3) - open;
        return (Vector3i)((Vector3)Vector3i.Directions[(int)face]).TurnY(-quarters);
    }

    private static Vector3[][] Leaf(int data)
    {
        int direction = data & 3;
        bool isOpen = (data & OpeningRules.Open) != 0;
        int quarters = (isOpen ? OpenTurns : ClosedTurns)[direction];
        Vector3 shift = isOpen ? OpenShifts[direction] : Vector3.Zero;
        return Array.ConvertAll(Vertices, face => Array.ConvertAll(face, corner => corner.TurnY(quarters) + shift));
    }
}
