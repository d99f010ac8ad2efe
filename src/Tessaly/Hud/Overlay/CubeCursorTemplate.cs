/*
 * Builds the cube that CubeCursor drives, with two blended materials: a frame painted here pixel
 * by pixel, and a strip of crack pictures loaded from a file. The renderer starts out with the
 * frame; CubeCursor swaps the materials and moves the strip's texture offset one picture at a
 * time.
 */
namespace Tessaly.Hud;

/// <summary>The template of the frame around the aimed block.</summary>
public static class CubeCursorTemplate
{
    private const int FramePixels = 64;
    private const int LineWidth = 2;
    private static readonly Color32 Line = new(20, 18, 24, 190);
    private static readonly Color32 Inside = new(255, 255, 255, 26);

    public static readonly Template Instance = new("CubeCursor", root =>
    {
        var frame = new Material(Shaders.Blended, DrawFrame());
        root.Add(new CubeCursor
        {
            Renderer = root.Add(new MeshRenderer(Shapes.Cube(), frame)),
            CubeCursorMaterial = frame,
            BreakCursorMaterial = new Material(Shaders.Blended, Texture.Load("interface/cracks.png"))
            {
                TextureScale = new Vector2(CubeCursor.SpriteStep, 1f),
            },
        });
    });

    /// <summary>Dark edges show on bright blocks, the light between them on dark ones.</summary>
    private static Texture DrawFrame()
    {
        var pixels = new Color32[FramePixels * FramePixels];
        // The pixels lie row by row: index 129 is column 1 of row 2 and falls on the edge, 130 is
        // column 2 of row 2 and lies inside.
        for (int i = 0; i < pixels.Length; i++)
            pixels[i] = IsEdge(i % FramePixels) || IsEdge(i / FramePixels) ? Line : Inside;
        return new Texture(FramePixels, FramePixels, pixels) { Mipmaps = 3 };

        static bool IsEdge(int place) => place is < LineWidth or >= FramePixels - LineWidth;
    }
}
