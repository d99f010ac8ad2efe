using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Meshing;

/// <summary>Builds one half of a door: a thin leaf at the side that its data byte tells.</summary>
public sealed class DoorBuilder : CubicBlockBuilder
{
    private const int OpenBit = 4;

    private static readonly Vector3[][] Vertices =
        Bounds2Vertices(new Bounds(new Vector3(0f, 0f, -0.4375f), new Vector3(0.5f, 0.5f, 0.0625f)));

    // Quarters about y, for the closed and the open leaf, and where the open leaf is moved.
    private static readonly int[] ClosedTurns = [2, -1, 0, 1];
    private static readonly int[] OpenTurns = [1, 2, -1, 0];
    private static readonly Vector3[] OpenShifts = [new(0.875f, 0f, 0f), new(0f, 0f, -0.875f), new(-0.875f, 0f, 0f), new(0f, 0f, 0.875f)];

    // By the low three bits of the data byte.
    private static readonly Vector3[][][] Leaves = [.. Enumerable.Range(0, 8).Select(Leaf)];

    private DoorBuilder()
    {
    }

    public static bool BuildDoor(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, CubeFace? onlyFace = null)
    {
        var block = (DoorBlock)blockData.Block!;
        int visible = block.GetVisibleFaces(blockData, worldPos, map, null);
        foreach (CubeFace face in Faces)
        {
            if ((visible & 1 << (int)face) == 0)
                continue;
            if (!onlyLight)
                BuildFace(face, block, (Vector3)localPos, mesh, blockData.Data);
            BuildFaceLight(map, face, worldPos + GetAlphaOffset(face, blockData.Data), mesh, 4);
        }
        return visible != 0;
    }

    public static void BuildFace(CubeFace face, DoorBlock block, Vector3 position, MeshData mesh, byte blockMetaData) =>
        AddQuad(
            mesh, block.AtlasId, Leaves[blockMetaData & 7][(int)face], position,
            block.GetFace(face, CardinalDirections.None, blockMetaData));

    /// <summary>Makes the mesh of a whole door that is held or lies on the ground.</summary>
    public static MeshData BuildDoorTool(DoorBlock block)
    {
        var mesh = new MeshData();
        foreach (CubeFace face in Faces)
        {
            BuildFace(face, block, Vector3.Zero, mesh, 2);
            BuildSimpleFaceLight(face, mesh, 4);
            BuildFace(face, block, Vector3.UnitY, mesh, 10);
            BuildSimpleFaceLight(face, mesh, 4);
        }
        return mesh;
    }

    // The side that looks into the door's own cell takes the light from there.
    private static Vector3i GetAlphaOffset(CubeFace face, byte blockMetaData)
    {
        int open = (blockMetaData & OpenBit) / OpenBit;
        CubeFace inner = open == 0 ? CubeFace.Front : CubeFace.Back;
        if (face == inner || face is CubeFace.Top or CubeFace.Bottom)
            return Vector3i.Zero;
        int quarters = ((blockMetaData + 2) & 3) - open;
        return (Vector3i)((Vector3)Vector3i.Directions[(int)face]).TurnY(-quarters);
    }

    private static Vector3[][] Leaf(int data)
    {
        int direction = data & 3;
        bool isOpen = (data & OpenBit) != 0;
        int quarters = (isOpen ? OpenTurns : ClosedTurns)[direction];
        Vector3 shift = isOpen ? OpenShifts[direction] : Vector3.Zero;
        return Array.ConvertAll(Vertices, face => Array.ConvertAll(face, corner => corner.TurnY(quarters) + shift));
    }
}
