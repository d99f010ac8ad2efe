using System.Collections.Concurrent;
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;

namespace Tessaly.World;

/// <summary>
/// Makes the chunks of a world from its seed. A position always gives the same chunk, on any thread and in any order:
/// chunks that never changed aren't saved but made again.
/// </summary>
public sealed class MapGenerator
{
    public enum GeneratorType
    {
        Flat = 0,
        CavesAndWood = 1,
    }

    /// <summary>From so many chunks on, a new world takes all cores; a step of the player doesn't.</summary>
    private const int ManyChunks = 32;

    /// <summary>In chunks. Whoever finds no wood before the first night has neither tools nor a door.</summary>
    private const int TreeRadius = 2;

    /// <summary>In blocks to each side. Nobody can make the first seeds, or the green ground on which wool grows back.</summary>
    private const int MeadowReach = 40;

    /// <summary>In columns. Only one tuft of grass in ten has seeds, and a flock needs room.</summary>
    private const int MeadowSize = 512;

    private readonly int _seed;
    private readonly bool _isChanged;
    private readonly FlatTerrainGenerator? _flatTerrain;
    private readonly MobGenerator? _mobGenerator;

    // One for each thread that was ever at work at the same time.
    private readonly ConcurrentBag<ChunkSculptor> _sculptors = [];

    public MapGenerator(GeneratorType type, int seed, bool isChanged)
        : this(type, seed, isChanged, Globals.IsSurvival ? new MobGenerator() : null)
    {
    }

    /// <param name="type">Meadow or land.</param>
    /// <param name="seed">The seed of the world, which the map holds too.</param>
    /// <param name="isChanged">Whether new chunks count as changed, so that they are saved.</param>
    /// <param name="mobGenerator">Who lets creatures into new chunks, if anyone.</param>
    public MapGenerator(GeneratorType type, int seed, bool isChanged, MobGenerator? mobGenerator)
    {
        _seed = seed;
        _isChanged = isChanged;
        _mobGenerator = mobGenerator;
        if (type == GeneratorType.Flat)
            _flatTerrain = new FlatTerrainGenerator(Scenes.FindOnly<Map>());
    }

    /// <summary>Whether a survivor can begin at a cell of such a land: not down in a cave, and near a tree, seeds and pasture.</summary>
    public static bool IsHabitable(int seed, Vector3i start)
    {
        var sculptor = new ChunkSculptor(seed);
        Vector2i centre = Chunk.ToChunkPosition(start);
        Vector3i local = Chunk.ToLocalPosition(start);
        int surface = StandardTerrainMediumCaves.GetSurface(seed + start.X, start.Z);
        List<Vector2i> surroundings = [];
        new Bounds2i(centre, TreeRadius).GetVectorsIntoList(surroundings);
        int[] kinds = GenLayer.InitAllBiomeGenerators(seed).GetInts(
            start.X - MeadowReach, start.Z - MeadowReach, 2 * MeadowReach, 2 * MeadowReach);
        // Plains and savanna have tall grass, plains and forests a green ground.
        return kinds.Count(static kind => kind is BiomeGenBase.PlainsId or BiomeGenBase.SavannaId) >= MeadowSize
            && kinds.Count(static kind => kind is BiomeGenBase.PlainsId or BiomeGenBase.ForestId) >= MeadowSize
            && Holds(centre, content => content.HeightMap[local.X << Chunk.SizeZBits | local.Z] > surface)
            && surroundings.Exists(position => Holds(
                position, static content => Array.Exists(content.Blocks, static cell => cell.Id == BlockSet.WOOD_ID)));

        bool Holds(Vector2i position, Predicate<ChunkContent> condition)
        {
            ChunkContent content = ChunkContent.Create();
            sculptor.Fill(position, content);
            bool isMet = condition(content);
            ChunkContent.Dispose(content);
            return isMet;
        }
    }

    public Chunk GenerateChunk(Vector2i position) => CreateChunk(position, GenerateContent(position));

    /// <summary>Makes the chunks in the order of the list. Their creatures come with the next frame.</summary>
    public List<Chunk> GetChunks(IReadOnlyList<Vector2i> positions)
    {
        var contents = new ChunkContent[positions.Count];
        if (positions.Count < ManyChunks)
            for (int i = 0; i < contents.Length; i++)
                contents[i] = GenerateContent(positions[i]);
        else
            Parallel.For(0, contents.Length, i => contents[i] = GenerateContent(positions[i]));

        // Chunks announce what lives in them as they are made, so that happens on the caller's thread.
        var chunks = new List<Chunk>(contents.Length);
        for (int i = 0; i < contents.Length; i++)
            chunks.Add(CreateChunk(positions[i], contents[i]));
        if (_mobGenerator != null)
            ThreadProcessor.AddTask(() => _mobGenerator.Populate(CreatureType.Creature, chunks), ThreadProcessor.Priority.MainThread);
        return chunks;
    }

    private ChunkContent GenerateContent(Vector2i position)
    {
        ChunkContent content = ChunkContent.Create();
        if (_flatTerrain != null)
        {
            _flatTerrain.GenerateTerrain(position, _seed, content);
            return content;
        }

        if (!_sculptors.TryTake(out ChunkSculptor? sculptor))
            sculptor = new ChunkSculptor(_seed);
        sculptor.Fill(position, content);
        _sculptors.Add(sculptor);
        return content;
    }

    private Chunk CreateChunk(Vector2i position, ChunkContent content) =>
        new(position, content, Chunk.GenerateChunkSeed(_seed, position)) { WasChanged = _isChanged };
}
