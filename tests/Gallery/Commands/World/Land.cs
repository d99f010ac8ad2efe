/*
 * Flies a camera level over land generated around its starting point. Build reads the seed, time
 * and view, sets up the scene and gives Start to a Stage as a callback. Start generates the chunks
 * before it shows them, while Flight moves the camera frame by frame.
 */
using Tessaly.Foundation;
using Tessaly.Settings;
using Tessaly.World;
using Environment = Tessaly.World.Environment;
using GameMap = Tessaly.World.Map;

namespace Gallery;

/// <summary>A seeded world from the air, at any time of day.</summary>
public sealed class Land : ScreenCommand
{
    private const int Radius = 6;
    private const float Speed = 6f;

    public override string Description => "SEED TIME [X Y Z YAW PITCH]: flies over a world at a time of day (12:00, 18:30, 00:00)";

    protected override void Build(IReadOnlyList<string> arguments)
    {
        int seed = arguments.Count > 0 ? int.Parse(arguments[0]) : 5;
        TimeOnly time = arguments.Count > 1 ? TimeOnly.Parse(arguments[1]) : new TimeOnly(12, 0);
        // The view is taken only when all five numbers are there, otherwise the default applies as
        // a whole.
        float[] view = arguments.Count > 6 ? [.. arguments.Skip(2).Take(5).Select(float.Parse)] : [0f, 92f, 0f, 30f, 18f];
        // The stored look radius is set to the same radius that Start generates.
        OptionsStorage.ChunkletLookRadius = Radius;

        var scene = new SceneObject("Land");
        GameMap map = SeededWorld.AddTo(scene);
        // YAW comes before PITCH in the arguments, but the pitch goes first into FromEuler, hence
        // view[4] before view[3].
        Camera camera = new SceneObject("Player camera", scene)
        {
            LocalPosition = new Vector3(view[0], view[1], view[2]),
            LocalRotation = Rotations.FromEuler(view[4], view[3], 0f),
        }.Add<Camera>();
        camera.Mask = Layers.Mask(Layers.World);
        Environment environment = SkyRig.Create(scene, camera, map);
        scene.Add(new Stage(() => Start(map, environment, camera, seed, time)));
        scene.Add(new Flight(camera.SceneObject));
    }

    private static void Start(GameMap map, Environment environment, Camera camera, int seed, TimeOnly time)
    {
        Vector3i eye = Vector3i.Scene2MapPosition(camera.SceneObject.Position);
        SeededWorld.Generate(map, seed, Chunk.ToChunkPosition(eye), Radius);
        SeededWorld.Show(map, environment, time);
    }

    private sealed class Flight(SceneObject camera) : Component
    {
        /// <summary>
        /// Dropping y keeps the height constant however the camera is tilted. It also shortens the
        /// step: at a pitch of 18 degrees the speed is about 5.7 instead of 6.
        /// </summary>
        protected override void OnFrame() => camera.Position += camera.Forward * new Vector3(1f, 0f, 1f) * Speed * Time.Delta;
    }
}
