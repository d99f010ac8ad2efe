/*
 * Saves a plot as a world folder, running the engine on a scratch directory for the length of one
 * call. Save sets up storage and the world, then a scene whose map takes the plot's blocks as lit
 * chunks. The chunks are written before the level, and last the region file's dates are blanked,
 * which needs that file to exist.
 */
using System.Numerics;
using Engine;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.World;

namespace Art.Maps;

/// <summary>Hands a plot to the game, which lights and saves it like any other world. One at a time: the game has one map.</summary>
public static class WorldWriter
{
    private const int Chunks = Plot.Size / Chunk.SizeX;
    private const int RegionTableBytes = 4096;

    public static void Save(Plot plot, string name, string folder)
    {
        DirectoryInfo scratch = Directory.CreateTempSubdirectory("tessaly-art-");
        Application.Start(scratch.FullName);
        try
        {
            OptionsStorage.Init();
            // The old world goes entirely. A region file left over from it could make the Single
            // below throw.
            if (Directory.Exists(folder))
                Directory.Delete(folder, recursive: true);
            var world = new SavedGame(folder, name);
            world.RegionDirectory.Create();
            FileBase.Init(world);
            var scene = new SceneObject(name);
            scene.Add<ThreadProcessor>();
            scene.Add<ChunkProcessor>().SaveChunks(Load(plot, scene.Add<Map>()));
            SaveLevel(plot, scene.Add<Level>());
            // Single throws unless there is exactly one region file, so a plot has to fit into one
            // region.
            ForgetDates(world.RegionDirectory.GetFiles().Single());
        }
        finally
        {
            // Runs after a failure too. The application stops before the directory it was started
            // on is deleted.
            Application.Stop();
            scratch.Delete(recursive: true);
        }
    }

    private static List<Chunk> Load(Plot plot, Map map)
    {
        // Both corners belong to the bounds: with 4 chunks to a side they would be 0 and 3.
        var limits = new Bounds2i(Vector2i.Zero, new Vector2i(Chunks - 1, Chunks - 1));
        map.Init(limits, limits, seed: 0);
        List<Vector2i> positions = [];
        limits.GetVectorsIntoList(positions);
        List<Chunk> chunks = positions.ConvertAll(position => CreateChunk(plot, position));
        chunks.ForEach(chunk => map.SetChunk(chunk));
        // Lighting is given a position and not a chunk, so the chunks must be in the map by now.
        positions.ForEach(position => LightComputer.ComputeLightForChunk(position));
        return chunks;
    }

    private static Chunk CreateChunk(Plot plot, Vector2i position)
    {
        ChunkContent content = ChunkContent.Create();
        for (int x = 0; x < Chunk.SizeX; x++)
            for (int z = 0; z < Chunk.SizeZ; z++)
                for (int y = 0; y < Chunk.SizeY; y++)
                {
                    (byte id, byte data) = plot[Chunk.ToWorldPosition(position, x, y, z)];
                    content.Blocks[Chunk.Index(x, y, z)] = new BlockData(id, data, 0, 0);
                }
        return new Chunk(position, content);
    }

    private static void SaveLevel(Plot plot, Level level)
    {
        Vector3 start = Vector3i.Map2ScenePosition(plot.Start);
        Globals.GameType = level.GameType = GameType.Creative;
        level.MapType = MapType.Saved;
        level.PlayerPosition = start - Vector3.UnitY / 2;
        // The view is taken from one unit above the start, hence the extra UnitY that is
        // subtracted.
        level.PlayerRotation = Rotations.Look(Vector3i.Map2ScenePosition(plot.Sight) - start - Vector3.UnitY);
        level.SpawnWorldPosition = plot.Start;
        level.SpawnBedPosition = PlayerEntity.NoBed;
        level.IsGravity = true;
        level.Save();
    }

    /// <summary>The second table of a region file says when each chunk was written. Without it every run gives the same bytes.</summary>
    private static void ForgetDates(FileInfo region)
    {
        using FileStream file = region.OpenWrite();
        // Skips the first table and clears bytes 4096 to 8191. OpenWrite doesn't truncate, so the
        // rest of the file stays as it is.
        file.Position = RegionTableBytes;
        file.Write(new byte[RegionTableBytes]);
    }
}
