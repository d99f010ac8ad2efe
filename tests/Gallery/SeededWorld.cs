using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.World;
using Environment = Tessaly.World.Environment;
using GameMap = Tessaly.World.Map;

namespace Gallery;

/// <summary>The land of a seed around a column, lit and built, as a game shows it.</summary>
internal static class SeededWorld
{
    /// <summary>Adds what the land needs to a scene that isn't running yet.</summary>
    public static GameMap AddTo(SceneObject scene)
    {
        scene.Add<ScriptHost>();
        scene.Add<ThreadProcessor>();
        scene.Add<TimeController>();
        scene.Add<MapResources>();
        TexturePacks.Create(scene);
        return scene.Add<GameMap>();
    }

    /// <summary>Generates and lights all chunks up to a distance, and one more all around.</summary>
    public static void Generate(GameMap map, int seed, Vector2i center, int radius)
    {
        var loaded = new Bounds2i(center, radius + 1);
        map.Init(loaded, Bounds2i.Infinite, seed);
        List<Vector2i> positions = [];
        loaded.GetVectorsIntoList(positions);
        foreach (Chunk chunk in new MapGenerator(MapGenerator.GeneratorType.CavesAndWood, seed, false, null).GetChunks(positions))
            map.SetChunk(chunk);
        foreach (Vector2i position in positions)
            LightComputer.ComputeLightForChunk(position);

        new Bounds2i(center, radius).GetVectorsIntoList(positions);
        foreach (Vector2i position in positions)
            foreach (Chunklet chunklet in map.GetChunk(position).Chunklets)
                chunklet.Enable();
    }

    /// <summary>Builds what is to be seen of the land, under the sky of a time of day.</summary>
    public static void Show(GameMap map, Environment environment, TimeOnly time)
    {
        TimeController clock = TimeController.Instance!;
        clock.Init(new TimeDate(time.Hour, time.Minute, 0).Ticks);
        environment.Init(isSurvivalMode: true);
        new SunLightController(map, environment, clock).UpdateLighting(SunLightController.GetLightOffset(clock.DayTicks));
        foreach (Chunk? chunk in map)
            foreach (Chunklet chunklet in chunk?.Chunklets ?? [])
                if (chunklet is { NearPlayer: true, IsVisible: true })
                    chunklet.BuildSync();
    }
}
