using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Meshing;

/// <summary>Builds one half of a bed, turned as its data byte tells.</summary>
public static class BedBuilder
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

    public static bool BuildBed(
        Vector3i localPos, Vector3i worldPos, Map map, MeshData mesh, bool onlyLight, BlockData blockData, CubeFace? onlyFace = null) =>
        CubicBlockBuilder.BuildShape(
            localPos, worldPos, map, mesh, onlyLight, blockData, Halves[blockData.Data & 3], static (_, _) => Vector3i.Zero, onlyFace);

    /// <summary>Makes the mesh of a whole bed that is held or lies on the ground.</summary>
    public static MeshData BuildBedTool(BedBlock block) =>
        CubicBlockBuilder.BuildTool(block, (Halves[2], 2, Vector3.Zero), (Halves[2], 10, Vector3.UnitZ));

    private static Vector3[][] Half(int direction) =>
        Array.ConvertAll(Vertices, face => Array.ConvertAll(face, corner => corner.TurnY(direction)));
}
