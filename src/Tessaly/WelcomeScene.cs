/*
 * Builds a fixed scene: a camera, a floor of 9 × 7 = 63 cubes and three cubes above it, all
 * textured from one atlas.
 */
namespace Tessaly;

/// <summary>A few blocks to look at.</summary>
internal static class WelcomeScene
{
    public static void Build()
    {
        var eye = new SceneObject("Camera") { LocalPosition = new Vector3(0f, 3f, -7f) };
        // From (0, 3, -7) this direction passes through (0, 0.6, 0), just above the floor.
        eye.LocalRotation = Rotations.Look(new Vector3(0f, -2.4f, 7f));
        eye.Add<Camera>();
        Texture tiles = Texture.Load("atlases/classic/blocks.png");
        tiles.Mipmaps = 5;
        for (int x = -4; x <= 4; x++)
            for (int z = -2; z <= 4; z++)
                AddBlock(tiles, new Vector3(x, -1f, z), column: 0, row: 0);
        AddBlock(tiles, new Vector3(-1f, 0f, 0f), column: 1, row: 0);
        AddBlock(tiles, new Vector3(1f, 0f, 1f), column: 4, row: 0);
        AddBlock(tiles, new Vector3(1f, 1f, 1f), column: 4, row: 0);
    }

    private static void AddBlock(Texture tiles, Vector3 position, int column, int row)
    {
        const float tile = 1f / 16f;
        // Rows count down from the highest offset: column 4, row 0 gives (4/16, 15/16) = (0.25,
        // 0.9375).
        var material = new Material(Shaders.Cutout, tiles)
        {
            TextureOffset = new Vector2(column, 15 - row) * tile, TextureScale = new Vector2(tile),
        };
        new SceneObject("Block") { LocalPosition = position }.Add(new MeshRenderer(Shapes.Cube(), material));
    }
}
