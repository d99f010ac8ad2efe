/*
 * Builds the cursor's object: a CubeCursor component, its two materials and a cube that is drawn
 * with the frame material. The material with the cracks is only handed to the cursor here; no
 * renderer gets it.
 */
namespace Tessaly.UI;

/// <summary>The recipe of the frame around the aimed block.</summary>
public static class CubeCursorTemplate
{
    /// <summary>
    /// Static fields are set from top to bottom, so this stands before Instance, whose recipe reads
    /// it.
    /// </summary>
    private static readonly Color FrameColor = new(0.05f, 0.05f, 0.05f, 0.35f);

    public static readonly Template Instance = new("CubeCursor", root =>
    {
        CubeCursor cursor = root.Add<CubeCursor>();
        Texture cracks = Texture.Load("interface/cracks.png");
        cursor.CubeCursorMaterial = new Material(Shaders.Blended) { Color = FrameColor };
        // The cracks are scaled by CubeCursor.SpriteStep along X and left whole along Y, so the
        // picture and that step have to change together.
        cursor.BreakCursorMaterial = new Material(Shaders.Blended, cracks)
        {
            TextureScale = new Vector2(CubeCursor.SpriteStep, 1f),
        };
        root.Add(new MeshRenderer(Shapes.Cube(), cursor.CubeCursorMaterial));
    });
}
