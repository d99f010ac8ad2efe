/*
 * Moves a player along +z at a fixed height over generated land, so that the world has to keep up
 * with it. Build reads the arguments and puts the scene together, but leaves Start to a Stage,
 * which calls it on the first frame. Start prepares the player and the sky and sets the optimizer
 * going; once the initial build is complete, the player is enabled and Flight moves it in every
 * frame. Chunks come from a generator wrapped as a provider.
 */
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.Meshing;
using Tessaly.Settings;
using Tessaly.World;
using Environment = Tessaly.World.Environment;
using GameMap = Tessaly.World.Map;

namespace Gallery;

/// <summary>A player who floats over a land without end. The world is loaded, lit, built and dropped on the way.</summary>
public sealed class Stroll : ScreenCommand
{
    public override string Description => "SEED SPEED [RADIUS]: crosses a world at so many blocks a second";

    protected override void Build(IReadOnlyList<string> arguments)
    {
        int seed = arguments.Count > 0 ? int.Parse(arguments[0]) : 5;
        float speed = arguments.Count > 1 ? float.Parse(arguments[1]) : 8f;
        // The radius is a static option and not part of this scene, so it is set before anything
        // of the world is made.
        OptionsStorage.ChunkletLookRadius = arguments.Count > 2 ? int.Parse(arguments[2]) : 4;

        var scene = new SceneObject("Stroll");
        GameMap map = SeededWorld.AddTo(scene);
        scene.Add<EntityList>();
        Player player = GameScene.BuildPlayer();
        Environment environment = SkyRig.Create(scene, player.Camera!, map);
        scene.Add(new Stage(() => Start(map, environment, player, seed, speed)));
    }

    private static void Start(GameMap map, Environment environment, Player player, int seed, float speed)
    {
        player.InitInventory(null, null, null);
        player.IsGravity = false;
        environment.Init(isSurvivalMode: true);
        var generator = new MapGenerator(MapGenerator.GeneratorType.CavesAndWood, seed, false, null);
        MapOptimizer optimizer = map.SceneObject.Add(new MapOptimizer { Map = map, Player = player });
        // The handler is attached before Init, so that the end of the build can't be missed.
        // Flight is added only here, and so the player doesn't move over land that hasn't been
        // built.
        optimizer.InitialBuildCompleted += () =>
        {
            player.Enable();
            player.SceneObject.Add(new Flight(player, speed));
        };
        optimizer.Init(new Generated(generator), seed, playerPosition: null, Bounds2i.Infinite);
    }

    private sealed class Flight(Player player, float speed) : Component
    {
        protected override void OnFrame()
        {
            // View and height are set anew in each frame, and only z grows. The step is speed
            // times the time of the frame: at speed 8, a frame of 0.05 seconds moves the player by
            // 0.4 blocks.
            player.Look(Rotations.FromEuler(12f, 0f, 0f));
            player.SetPosition((player.Position + Vector3.UnitZ * speed * Time.Delta) with { Y = 84f });
        }
    }

    /// <summary>Nothing is saved here.</summary>
    private sealed class Generated(MapGenerator generator) : ChunkProviderBase
    {
        public override void SaveChunks(IReadOnlyList<Chunk> chunks)
        {
        }

        /// <summary>
        /// Each request goes to the generator, so land that is asked for again is generated again
        /// and not read from a save.
        /// </summary>
        protected override List<Chunk> CreateChunks(IReadOnlyList<Vector2i> positions) => generator.GetChunks(positions);
    }
}
