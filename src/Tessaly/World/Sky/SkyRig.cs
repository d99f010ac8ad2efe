namespace Tessaly.World;

/// <summary>
/// The sky's own little scene around the origin: a camera that draws it behind the world, sun, moon, stars and clouds.
/// </summary>
public static class SkyRig
{
    private const int MoonPhasesCount = 8;
    private const float SunSize = 22f;
    private const float MoonSize = 14f;
    private const float CloudsHeight = 20f;
    private const float CloudsScale = 1f;

    /// <summary>Makes the sky for the player's camera, which then draws over it.</summary>
    public static Environment Create(SceneObject parent, Camera playerCamera, Map map)
    {
        var rig = new SceneObject("Sky", parent, isActive: false);
        Camera background = AddCamera(rig, playerCamera);
        Environment environment = rig.Add<Environment>();
        environment.BackgroundCamera = background;
        background.ClearColor = environment.BackgroundColor(EnvironmentType.Air);
        environment.PlayerCamera = playerCamera.SceneObject;
        environment.Map = map;
        environment.Sun = AddSun(rig, background.SceneObject);
        environment.Moon = AddMoon(rig, background.SceneObject);
        environment.Stars = AddStars(rig);
        // They wait for the environment's start: the world has no seed before.
        environment.Stars.SetActive(false);
        environment.Clouds = AddClouds(rig);
        rig.SetActive(true);
        return environment;
    }

    private static Camera AddCamera(SceneObject rig, Camera playerCamera)
    {
        SceneObject node = AddNode(rig, "Background camera");
        Camera camera = node.Add<Camera>();
        camera.Mask = Layers.Mask(Layers.Sky);
        camera.Depth = playerCamera.Depth - 1;
        camera.FieldOfView = playerCamera.FieldOfView;
        camera.Target = playerCamera.Target;
        node.Add<CloudsCameraTracker>().PlayerCamera = playerCamera.SceneObject;
        playerCamera.Clear = CameraClear.Depth;
        return camera;
    }

    private static SunController AddSun(SceneObject rig, SceneObject eye)
    {
        SunController controller = AddNode(rig, "Sun").Add<SunController>();
        controller.Sun = AddDisc(controller.SceneObject, SunSize, new Material(Shaders.Sky, Texture.Load("sky/sun.png")));
        controller.BackgroundCamera = eye;
        return controller;
    }

    private static MoonController AddMoon(SceneObject rig, SceneObject eye)
    {
        MoonController controller = AddNode(rig, "Moon").Add<MoonController>();
        Texture phases = Texture.Load("sky/moon.png");
        for (int i = 0; i < MoonPhasesCount; i++)
            controller.MoonPhases.Add(new Material(Shaders.Sky, phases)
            {
                TextureOffset = new Vector2(i / (float)MoonPhasesCount, 0f),
                TextureScale = new Vector2(1f / MoonPhasesCount, 1f),
            });
        controller.Moon = AddDisc(controller.SceneObject, MoonSize, controller.MoonPhases[0]);
        controller.BackgroundCamera = eye;
        return controller;
    }

    private static StarsController AddStars(SceneObject rig)
    {
        SceneObject dome = AddNode(rig, "Stars");
        dome.Add(new MeshRenderer(null, new Material(Shaders.Sky, Texture.Load("sky/star.png"))));
        return dome.Add<StarsController>();
    }

    private static CloudController AddClouds(SceneObject rig)
    {
        SceneObject layer = AddNode(rig, "Clouds");
        layer.LocalPosition = new Vector3(0f, CloudsHeight, 0f);
        layer.LocalScale = new Vector3(CloudsScale);
        CloudController clouds = layer.Add<CloudController>();
        clouds.CloudTemplate = new Template(
            "Cloud", static cloud => cloud.Add(new MeshRenderer(null, new Material(Shaders.Sky))));
        return clouds;
    }

    private static SceneObject AddDisc(SceneObject parent, float size, Material material)
    {
        SceneObject disc = AddNode(parent, "Disc");
        disc.LocalScale = new Vector3(size);
        disc.Add(new MeshRenderer(Shapes.Square(), material));
        return disc;
    }

    private static SceneObject AddNode(SceneObject parent, string name) => new(name, parent) { Layer = Layers.Sky };
}
