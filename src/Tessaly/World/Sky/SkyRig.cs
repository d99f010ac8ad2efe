/*
 * Builds the sky as a tree of objects under one inactive root and returns the Environment that
 * refers to its parts. Create calls a helper for each part and wakes the root last. The parts go
 * on the sky layer, which the background camera draws before the player's camera, except the cave
 * darkness. No state is kept here, but the player's camera is changed: from then on it clears
 * depth alone.
 */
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
        // Inactive until all parts are attached, so that no component starts in a half-built sky.
        var rig = new SceneObject("Sky", parent, isActive: false);
        Camera background = AddCamera(rig, playerCamera);
        Environment environment = rig.Add(new Environment
        {
            BackgroundCamera = background,
            PlayerCamera = playerCamera.SceneObject,
            Map = map,
            Sun = AddSun(rig, background.SceneObject),
            Moon = AddMoon(rig, background.SceneObject),
            Stars = AddStars(rig),
            Clouds = AddClouds(rig),
        });
        AddCaveDarkness(rig, playerCamera.SceneObject, map);
        // Comes after the environment is made, since the colour is asked of it, while it needs the
        // camera first.
        background.ClearColor = environment.BackgroundColor(EnvironmentType.Air);

        // They wait for the environment's start: the world has no seed before.
        environment.Stars.SetActive(false);
        rig.SetActive(true);
        return environment;
    }

    private static Camera AddCamera(SceneObject rig, Camera playerCamera)
    {
        SceneObject node = AddNode(rig, "Background camera");
        Camera camera = node.Add<Camera>();
        camera.Mask = Layers.Mask(Layers.Sky);
        // One less than the player's camera, so the sky is drawn first and the world covers it.
        camera.Depth = playerCamera.Depth - 1;
        camera.FieldOfView = playerCamera.FieldOfView;
        camera.Target = playerCamera.Target;
        node.Add(new CloudsCameraTracker { PlayerCamera = playerCamera.SceneObject });
        // A full clear would wipe out the sky that the background camera has just drawn into the
        // same target.
        playerCamera.Clear = CameraClear.Depth;
        return camera;
    }

    private static SunController AddSun(SceneObject rig, SceneObject eye)
    {
        SceneObject node = AddNode(rig, "Sun");
        SceneObject disc = AddDisc(node, SunSize, new Material(Shaders.Sky, Texture.Load("sky/sun.png")));
        // The controller sits on the node, not on the disc: it switches the disc off at night and
        // must itself go on running.
        return node.Add(new SunController { Sun = disc, BackgroundCamera = eye });
    }

    private static MoonController AddMoon(SceneObject rig, SceneObject eye)
    {
        Texture picture = Texture.Load("sky/moon.png");
        var phases = new Material[MoonPhasesCount];
        // The picture holds the phases side by side. Phase 3 starts at 3 / 8 = 0.375 and is 0.125
        // wide. Without the cast to float each offset would be 0.
        for (int i = 0; i < phases.Length; i++)
            phases[i] = new Material(Shaders.Sky, picture)
            {
                TextureOffset = new Vector2(i / (float)MoonPhasesCount, 0f),
                TextureScale = new Vector2(1f / MoonPhasesCount, 1f),
            };
        SceneObject node = AddNode(rig, "Moon");
        return node.Add(new MoonController { Moon = AddDisc(node, MoonSize, phases[0]), MoonPhases = phases, BackgroundCamera = eye });
    }

    private static StarsController AddStars(SceneObject rig)
    {
        SceneObject node = AddNode(rig, "Stars");
        // No mesh yet: StarsController makes it on its first frame, when the seed is known.
        MeshRenderer dome = node.Add(new MeshRenderer(null, new Material(Shaders.Sky, Texture.Load("sky/star.png"))));
        return node.Add(new StarsController { Dome = dome });
    }

    private static CloudController AddClouds(SceneObject rig)
    {
        SceneObject layer = AddNode(rig, "Clouds");
        layer.LocalPosition = new Vector3(0f, CloudsHeight, 0f);
        layer.LocalScale = new Vector3(CloudsScale);
        var cloud = new Template("Cloud", static cloud => cloud.Add(new MeshRenderer(null, new Material(Shaders.Sky))));
        return layer.Add(new CloudController { CloudTemplate = cloud });
    }

    /// <summary>The player's camera draws it, after the solid land, which hides most of it.</summary>
    private static void AddCaveDarkness(SceneObject rig, SceneObject eyes, Map map)
    {
        // Made without AddNode, which would put it on the sky layer and so before the background
        // camera.
        var node = new SceneObject("Cave darkness", rig);
        MeshRenderer dome = node.Add(new MeshRenderer(null, new Material(Shaders.Cutout)));
        node.Add(new CaveDarkness { Eyes = eyes, Map = map, Dome = dome });
    }

    private static SceneObject AddDisc(SceneObject parent, float size, Material material)
    {
        SceneObject disc = AddNode(parent, "Disc");
        // SunController reads this scale on its first frame and takes it as the sun's normal size.
        disc.LocalScale = new Vector3(size);
        disc.Add(new MeshRenderer(Shapes.Square(), material));
        return disc;
    }

    /// <summary>
    /// Sets the layer on each object by itself, so discs go through here as well as their parents.
    /// </summary>
    private static SceneObject AddNode(SceneObject parent, string name) => new(name, parent) { Layer = Layers.Sky };
}
