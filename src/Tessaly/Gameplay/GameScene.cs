/*
 * Builds in code the object tree of a playable world: shared services, the player, the map with
 * its sky, input, particles, a message panel and finally the Game component. BuildPlayer runs
 * before the map because the sky, the input, the screenshots and the particles are handed parts of
 * the player. Game comes near the end since it takes the map, optimizer, player, environment and
 * input made before it. GameSceneLoader brings the scene in by Name.
 */
using Tessaly.Ads;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.Meshing;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.Sounds;
using Tessaly.World;

namespace Tessaly.Gameplay;

/// <summary>The template of the scene in which a world is played.</summary>
public static class GameScene
{
    public const string Name = Constants.Scenes.Game;
    private const float FieldOfView = 60f;

    public static void Build()
    {
        // Whoever others lean on while they are created comes first.
        var services = new SceneObject("Services");
        services.Add<ScriptHost>();
        services.Add<ThreadProcessor>();
        services.Add<TimeController>();
        TexturePacks.Create(services);
        new SceneObject("Audio", services).Add<Audio>();
        services.Add<EntityList>();
        services.Add<ChunkProcessor>();
        services.Add<Level>();
        services.Add<SavedChunks>();

        Player player = BuildPlayer();
        var world = new SceneObject("Map");
        Map map = world.Add<Map>();
        world.Add<MapResources>();
        MapOptimizer optimizer = world.Add(new MapOptimizer { Map = map, Player = player });
        world.Add<ChunkletSight>();
        World.Environment environment = SkyRig.Create(world, player.Camera!, map);

        var input = new SceneObject("Input");
        PlayerInput userInput = input.Add(new PlayerInput { PlayerCamera = player.Camera! });
        input.Add(new ScreenShotMaker { MainCamera = player.Camera! });

        var particles = new SceneObject("Particles");
        particles.Add<ParticleGenerator>();
        BlockCrushParticles.Create(particles);
        EatParticles.Create(player.Head!);
        PotionEffectParticles.Create(player.Head!);

        var panel = new SceneObject("Messages");
        panel.Add<Engine.Widgets.Panel>().Depth = 200;
        panel.Add(new MemoryController { UiCameraPanel = panel });

        new SceneObject("Game").Add(new Game
        {
            Map = map, MapOptimizer = optimizer, Player = player, Environment = environment, UserInput = userInput,
        });
        AdLayer.AddToGame();
        if (Application.IsDevelopmentBuild)
            DebugPanel.Template.Clone();
    }

    internal static Player BuildPlayer()
    {
        var body = new SceneObject("Player");
        body.Add<ClipPlayer>();
        body.Add<PlayerModel>();
        Player player = body.Add<Player>();
        player.DirectionalSpawner = body.Add<DirectionalSpawner>();
        // The head is a child of the body and sits 0.2 below EyeHeight, so the camera on it
        // follows the body.
        var head = new SceneObject("Head", body) { LocalPosition = new Vector3(0f, player.EyeHeight - 0.2f, 0f) };
        // Only depth is cleared here, so what cameras of lower Depth have drawn stays visible
        // behind the blocks. The mask limits this camera to the World layer.
        player.Camera = head.Add(new Camera
        {
            FieldOfView = FieldOfView, Mask = Layers.Mask(Layers.World), Clear = CameraClear.Depth, Depth = 1,
        });
        return player;
    }
}
