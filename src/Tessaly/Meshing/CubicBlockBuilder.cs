using Tessaly.Blocks;

namespace Tessaly.Meshing;

/// <summary>
/// Builds everything that is a box. Vertices are relative to the centre of the cell, in the scene's orientation,
/// where +x is map -x.
/// </summary>
public partial class CubicBlockBuilder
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

    /// <summary>The corners of a box inside the cell, four for each face.</summary>
    public static Vector3[][] Bounds2Vertices(Bounds box) => Array.ConvertAll(
        VerticesTemplate,
        face => Array.ConvertAll(face, corner => box.Center + corner * box.Extents));
}
