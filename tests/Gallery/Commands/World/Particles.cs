/*
 * Places a camera and three emitters in a row, at x = -2, 0 and 2, so that each effect can be
 * judged by itself in one picture. Build describes each system in an object initializer and passes
 * it to Add, which gives it a scene object of its own, starts it and hands it back.
 */
namespace Gallery;

/// <summary>Crumbs, smoke and sparks of the particle system.</summary>
public sealed class Particles : ScreenCommand
{
    public override string Description => "falling crumbs, rising smoke, and sparks from the surface of a cube";

    protected override void Build(IReadOnlyList<string> arguments)
    {
        var eye = new SceneObject("Camera") { LocalPosition = new Vector3(0f, 1f, -6f) };
        eye.Add<Camera>().ClearColor = new Color(0.2f, 0.25f, 0.3f);

        // The crumbs show only a small cut of the atlas: the scale takes 0.0225 of its width and
        // height, and the offset says where the cut begins.
        Texture tiles = Texture.Load("atlases/classic/blocks.png");
        Add(new Vector3(-2f, 1f, 0f), new ParticleSystem
        {
            Material = new Material(Shaders.Cutout, tiles)
            {
                TextureOffset = new Vector2(0.07f, 0.95f),
                TextureScale = new Vector2(0.0225f),
            },
            Lifetime = (0.6f, 1f), Speed = (1f, 2f), Size = (0.1f, 0.15f), Gravity = 6f, Rate = 40f, Area = Vector3.One * 0.6f,
        });
        Add(Vector3.Zero, new ParticleSystem
        {
            Material = new Material(Shaders.Blended), StartColor = new Color(0.8f, 0.8f, 0.8f, 0.5f), Lifetime = (1f, 2f),
            Speed = (0.5f, 0.8f), Size = (0.1f, 0.3f), Direction = Vector3.UnitY, Rate = 20f, FadesOut = true,
        });
        Mesh cube = Shapes.Cube();
        // One mesh serves as the surface that emits the sparks and as the cube that is drawn, so
        // the two always match. The renderer goes on the object made by Add, which is reached
        // through the returned system.
        Add(new Vector3(2f, 1f, 0f), new ParticleSystem
        {
            Material = new Material(Shaders.Blended), StartColor = new Color(1f, 0.8f, 0.3f), Surface = cube, Lifetime = (0.4f, 0.8f),
            Speed = (0.3f, 0.6f), Size = (0.04f, 0.08f), Rate = 120f, FadesOut = true,
        }).SceneObject.Add(new MeshRenderer(cube, new Material(Shaders.Opaque) { Color = new Color(0.3f, 0.3f, 0.5f) }));
    }

    private static ParticleSystem Add(Vector3 place, ParticleSystem system)
    {
        new SceneObject("Particles") { LocalPosition = place }.Add(system);
        system.Play();
        return system;
    }
}
