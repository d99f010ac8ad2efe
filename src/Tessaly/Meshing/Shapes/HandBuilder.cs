using Tessaly.Foundation;
using Tessaly.Settings;

namespace Tessaly.Meshing;

/// <summary>Builds the player's bare arm, cut from the chosen skin.</summary>
public static class HandBuilder
{
    // A skin sheet counts 64 × 64 units; a skin takes 16 × 8 of them, four skins a row.
    private const float SheetUnits = 64f;
    private const int SkinWidth = 16;
    private const int SkinHeight = 8;
    private const int SkinsInRow = 4;
    private const int SkinsInPack = 24;

    private static readonly Quaternion Pose = Rotations.FromEuler(26.3f, 342f, 146f);

    private static readonly Vector3[][] Vertices = Array.ConvertAll(
        CubicBlockBuilder.Bounds2Vertices(new Bounds(Vector3.Zero, new Vector3(0.25f, 1f, 0.25f))),
        static face => Array.ConvertAll(face, static corner => Vector3.Transform(corner, Pose)));

    // The column and row of each face inside the skin.
    private static readonly (byte X, byte Y)[] TexCoords = [(13, 5), (10, 5), (11, 5), (12, 5), (11, 4), (12, 4)];

    private static readonly byte[] Shading = [255, 230, 255, 255, 230, 230];

    /// <summary>Makes the arm in pooled buffers, which the caller gives back.</summary>
    public static MeshData BuildHand()
    {
        MeshData mesh = MeshData.Create();
        foreach (CubeFace face in CubicBlockBuilder.Faces)
        {
            BuildUtils.AddQuad(mesh, 0, Vertices[(int)face], Vector3.Zero, GetFace(face));
            BuildUtils.AddColors(mesh.Colors, Color32.Grey(Shading[(int)face]), 4);
        }
        return mesh;
    }

    /// <summary>The arm's picture in the chosen skin.</summary>
    public static Rect GetFace(CubeFace face)
    {
        // The high byte names the sheet. The cells after the last skin are empty, so numbers beyond it start over.
        int skin = (OptionsStorage.Skin & 0xFF) % SkinsInPack;
        (byte x, byte y) = TexCoords[(int)face];
        int left = SkinWidth * (skin % SkinsInRow) + x;
        int top = SkinHeight * (skin / SkinsInRow) + y;
        int height = face < CubeFace.Top ? 3 : 1;
        return new Rect(left / SheetUnits, 1f - (top + height) / SheetUnits, 1f / SheetUnits, height / SheetUnits);
    }
}
