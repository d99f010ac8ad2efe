using System.Reflection;
using Tessaly.Blocks;
using Tessaly.Foundation;

namespace Tessaly.Meshing;

/// <summary>
/// Flat tables of the opaque whole cubes that follow all rules of <see cref="Block"/>. They make up nearly all of the world,
/// so <see cref="ChunkletBuilder"/> builds them without asking their block about each face.
/// </summary>
internal sealed class OrdinaryCubes
{
    private const int CornersOfFace = 4;
    private const int CornersOfCube = 6 * CornersOfFace;

    // A kind that changes any of these takes the general road. Two of them are out of nameof's reach.
    private static readonly string[] Rules =
    [
        nameof(Block.Build), nameof(Block.GetAlphaCoords), nameof(Block.GetDirection), nameof(Block.TransformFace),
        "GetFaceDirection", "IsFaceVisible",
    ];

    private static readonly Lazy<OrdinaryCubes> Table = new(static () => new OrdinaryCubes());

    private readonly Vector2[]?[] _corners = new Vector2[]?[256];
    private readonly int[] _dataMask = new int[256];

    private OrdinaryCubes()
    {
        foreach (Block block in BlockSet.Instance)
        {
            if (block.AtlasId != 0 || block.Vertices != CubicBlockBuilder.SimpleCubeVertices || Overrides(block, Rules))
                continue;
            _dataMask[block.Id] = Overrides(block, nameof(Block.GetFace)) ? 255 : 0;
            _corners[block.Id] = GetCorners(block, _dataMask[block.Id]);
        }
    }

    public static OrdinaryCubes Instance => Table.Value;

    public bool Contains(int id) => _corners[id] != null;

    /// <summary>The texture coordinates of a cube's corners, four for each face.</summary>
    public ReadOnlySpan<Vector2> GetCorners(int id, int data) =>
        _corners[id].AsSpan((data & _dataMask[id]) * CornersOfCube, CornersOfCube);

    private static Vector2[] GetCorners(Block block, int dataMask)
    {
        var corners = new List<Vector2>((dataMask + 1) * CornersOfCube);
        for (int data = 0; data <= dataMask; data++)
            foreach (CubeFace face in CubicBlockBuilder.Faces)
                BuildUtils.AddFaceUV(block.GetFace(face, (byte)data), corners);
        return [.. corners];
    }

    private static bool Overrides(Block block, params string[] names) => block.GetType()
        .GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
        .Any(method => names.Contains(method.Name)
            && method.DeclaringType != typeof(Block)
            && method.GetBaseDefinition().DeclaringType == typeof(Block));
}
