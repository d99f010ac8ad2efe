/*
 * Draws a grey cube at the origin and a row of coloured ones along each positive axis, so that a
 * swapped or mirrored axis shows at a glance. Build sets up the camera and the places, and Add
 * makes every cube and shades its faces.
 */
namespace Gallery;

/// <summary>The directions of the scene: is anything mirrored?</summary>
public sealed class Space : ScreenCommand
{
    public override string Description => "a grey cube at the origin, red at +x, green at +y, blue at +z, seen from behind and above";

    protected override void Build(IReadOnlyList<string> arguments)
    {
        var eye = new SceneObject("Camera") { LocalPosition = new Vector3(-2f, 4f, -6f) };
        // The camera's place plus this direction is (0.5, 0.5, 0.5), so it looks at a point close
        // to the origin.
        eye.LocalRotation = Rotations.Look(new Vector3(2.5f, -3.5f, 6.5f));
        eye.Add<Camera>().ClearColor = new Color(0.15f, 0.16f, 0.2f);
        Add(Vector3.Zero, new Color(0.7f, 0.7f, 0.7f));
        for (int i = 1; i <= 3; i++)
        {
            Add(Vector3.UnitX * i * 1.2f, new Color(1f, 0.3f, 0.3f));
            Add(Vector3.UnitY * i * 1.2f, new Color(0.3f, 0.9f, 0.3f));
            Add(Vector3.UnitZ * i * 1.2f, new Color(0.4f, 0.5f, 1f));
        }
    }

    private static void Add(Vector3 place, Color color)
    {
        Mesh cube = Shapes.Cube();
        Color32[] shades = new Color32[cube.VertexCount];
        // Whole division gives four vertices in a row the same grey, and each next four are 22
        // darker: 255, 233, 211 and so on. The twelfth group still gets 13, so up to 48 vertices
        // fit into a byte.
        for (int i = 0; i < shades.Length; i++)
            shades[i] = Color32.Grey((byte)(255 - i / 4 * 22));
        cube.SetColors(shades);
        new SceneObject("Cube") { LocalPosition = place }.Add(new MeshRenderer(cube, new Material(Shaders.Opaque) { Color = color }));
    }
}
