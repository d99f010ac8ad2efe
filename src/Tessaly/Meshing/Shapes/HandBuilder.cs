using Tessaly.Blocks;
using Tessaly.Saves;

namespace Tessaly.Meshing;

/// <summary>Builds the player's bare arm, cut from the chosen skin.</summary>
public sealed class HandBuilder : CubicBlockBuilder
{
    // A skin sheet counts 64 × 64 units; a skin takes 16 × 8 of them, four skins a row.
    private const int SheetUnits = 64;
    private const int SkinWidth = 16;
    private const int SkinHeight = 8;
    private const int SkinsInRow = 4;

    private static readonly Vector3[][] Vertices =
        Bounds2Vertices(new Bounds(Vector3.Zero, new Vector3(0.25f, 1f, 0.25f)));

    // The column and row of each face inside the skin.
    private static readonly (byte X, byte Y)[] TexCoords = [(13, 5), (10, 5), (11, 5), (12, 5), (11, 4), (12, 4)];

    private static readonly byte[] Shading = [255, 230, 255, 255, 230, 230];

    private static readonly Quaternion Pose = Rotations.FromEuler(26.3f, 342f, 146f);

    private static readonly Rect[] Pictures = new Rect[6];

    private HandBuilder()
    {
    }

    /// <summary>Makes the arm in pooled buffers, which the caller gives back.</summary>
    public static MeshData BuildHand()
    {
        SetFace();
        MeshData mesh = MeshData.Create();
        foreach (CubeFace face in Faces)
            BuildFace(face, mesh, Vector3.Zero);
        foreach (CubeFace face in Faces)
            BuildUtils.AddColors(mesh.Colors, Color32.Grey(Shading[(int)face]), 4);
        return mesh;
    }

    /// <summary>Finds the arm's pictures in the chosen skin.</summary>
    public static void SetFace()
    {
        // Skins of later packs lie whole sheets further down, where the repeated picture is the same.
        int skin = OptionsStorage.Skin;
        int left = SkinWidth * (skin % SkinsInRow);
        int top = SkinHeight * (skin / SkinsInRow);
        foreach (CubeFace face in Faces)
        {
            (byte x, byte y) = TexCoords[(int)face];
            int height = face is CubeFace.Top or CubeFace.Bottom ? 1 : 3;
            Pictures[(int)face] = ToPicture(left + x, top + y, 1, height);
        }
    }

    public static Rect GetFace(CubeFace face) => (uint)face < 6 ? Pictures[(int)face] : default;

    public static void BuildFace(CubeFace face, MeshData mesh, Vector3 position)
    {
        Vector3[] vertices = Array.ConvertAll(Vertices[(int)face], corner => Vector3.Transform(corner, Pose));
        AddQuad(mesh, 0, vertices, position, GetFace(face));
    }

    private static Rect ToPicture(float x, float y, float width, float height) =>
        new(x / SheetUnits, 1f - (y + height) / SheetUnits, width / SheetUnits, height / SheetUnits);
}
