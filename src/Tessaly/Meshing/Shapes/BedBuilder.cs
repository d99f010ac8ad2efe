using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Meshing;

/// <summary>Builds one half of a bed, turned as its data byte tells.</summary>
public sealed class BedBuilder : CubicBlockBuilder
{
    // The right side is wound towards the inside, so the bed needs a material that shows both sides.
    private static readonly Vector3[][] Vertices =
    [
        [new(-0.5f, -0.5f, 0.5f), new(-0.5f, 0.0625f, 0.5f), new(0.5f, 0.0625f, 0.5f), new(0.5f, -0.5f, 0.5f)],
        [new(0.5f, -0.5f, -0.5f), new(0.5f, 0.0625f, -0.5f), new(-0.5f, 0.0625f, -0.5f), new(-0.5f, -0.5f, -0.5f)],
        [new(0.5f, -0.5f, -0.5f), new(0.5f, 0.0625f, -0.5f), new(0.5f, 0.0625f, 0.5f), new(0.5f, -0.5f, 0.5f)],
        [new(-0.5f, -0.5f, -0.5f), new(-0.5f, 0.0625f, -0.5f), new(-0.5f, 0.0625f, 0.5f), new(-0.5f, -0.5f, 0.5f)],
        [new(-0.5f, 0.0625f, -0.5f), new(0.5f, 0.0625f, -0.5f), new(0.5f, 0.0625f, 0.5f), new(-0.5f, 0.0625f, 0.5f)],
        [new(0.5f, -0.3125f, -0.5f), new(-0.5f, -0.3125f, -0.5f), new(-0.5f, -0.3125f, 0.5f), new(0.5f, -0.3125f, 0.5f)],
    ];

    // By the low two bits of the data byte.
    private static readonly Vector3[][][] Halves = [.. Enumerable.Range(0, 4).Select(Half)];

    private BedBuilder()
    {
    }

    public static bool BuildBed(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, CubeFace? onlyFace = null)
    {
        var block = (BedBlock)blockData.Block!;
        int visible = block.GetVisibleFaces(blockData, worldPos, map, onlyFace);
        foreach (CubeFace face in Faces)
        {
            if ((visible & 1 << (int)face) == 0)
                continue;
            if (!onlyLight)
                BuildFace(face, block, (Vector3)localPos, mesh, blockData.Data);
            Vector3 look = ((Vector3)Vector3i.Directions[(int)face]).TurnY(-(blockData.Data & 3));
            BuildFaceLight(map, face, worldPos + (Vector3i)look, mesh, 4);
        }
        return visible != 0;
    }

    public static void BuildFace(CubeFace face, BedBlock block, Vector3 position, MeshData mesh, byte blockMetaData) =>
        AddQuad(
            mesh, block.AtlasId, Halves[blockMetaData & 3][(int)face], position,
            block.GetFace(face, CardinalDirections.None, blockMetaData));

    /// <summary>Makes the mesh of a whole bed that is held or lies on the ground.</summary>
    public static MeshData BuildBedTool(BedBlock block)
    {
        var mesh = new MeshData();
        foreach (CubeFace face in Faces)
        {
            BuildFace(face, block, Vector3.Zero, mesh, 2);
            BuildSimpleFaceLight(face, mesh, 4);
            BuildFace(face, block, Vector3.UnitZ, mesh, 10);
            BuildSimpleFaceLight(face, mesh, 4);
        }
        return mesh;
    }

    private static Vector3[][] Half(int direction) =>
        Array.ConvertAll(Vertices, face => Array.ConvertAll(face, corner => corner.TurnY(direction)));
}
