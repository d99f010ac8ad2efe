/*
 * Covers the making of chunks for the map: the flat world, batches of generated chunks with their
 * creatures, and the choice of a starting place for survivors. GetChunks returns the chunks at
 * once but leaves the creatures to the next frame, which TestWorld.Step plays. The nested Mobs
 * class records which chunks were handed over for that, so no real animals are needed.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Meshing;
using Tessaly.World;

namespace Tessaly.Tests.World;

[Collection(ApplicationCollection.Name)]
public sealed class MapGeneratorTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    [Fact]
    public void A_flat_world_is_a_meadow_within_its_limits()
    {
        // The second bounds limit the land to chunks (0, 0) to (1, 1). Chunk (1, 1) is still
        // inside, while (-1, 0) holds plain air down to y = 0.
        _world.Map.Init(new Bounds2i(Vector2i.Zero, 1), new Bounds2i(Vector2i.Zero, Vector2i.One), 0);
        var generator = new MapGenerator(MapGenerator.GeneratorType.Flat, 0, isChanged: true, mobGenerator: null);
        Chunk chunk = generator.GenerateChunk(Vector2i.One);
        Assert.True(chunk.WasChanged);
        // One above the grass at 49.
        Assert.Equal(50, chunk.GetHeight(3, 9));
        (int Y, byte Id, byte Light)[] column =
        [
            (0, BlockSet.BEDROCK_ID, 0x11), (1, BlockSet.DIRT_ID, 0x11), (48, BlockSet.DIRT_ID, 0x11),
            (49, BlockSet.DIRT_WITH_GRASS_ID, 0x11), (50, 0, 0x1F), (127, 0, 0x1F),
        ];
        foreach ((int y, byte id, byte light) in column)
            Assert.Equal((id, light), (chunk.GetBlock(3, y, 9).Id, chunk.GetBlock(3, y, 9).Light));

        Assert.Equal(new BlockData(0), generator.GenerateChunk(new Vector2i(-1, 0)).GetBlock(3, 0, 9));
    }

    [Fact]
    public void Many_chunks_at_once_are_those_made_one_by_one_and_their_creatures_come_with_the_next_frame()
    {
        var mobs = new Mobs();
        var generator = new MapGenerator(MapGenerator.GeneratorType.CavesAndWood, 5, isChanged: false, mobs);
        var positions = new List<Vector2i>();
        new Bounds2i(new Vector2i(-4, 9), 4).GetVectorsIntoList(positions);
        List<Chunk> chunks = generator.GetChunks(positions);

        // The result keeps the order of the request, whatever order the chunks were made in.
        Assert.Equal(positions, chunks.Select(chunk => chunk.Position));
        foreach (Chunk chunk in chunks.Where((_, i) => i % 9 == 0))
        {
            // Every ninth chunk is made again alone. These extra chunks are not among those
            // expected to get creatures below.
            Chunk alone = generator.GenerateChunk(chunk.Position);
            Assert.Equal(alone.Blocks, chunk.Blocks);
            Assert.Equal(alone.HeightMap, chunk.HeightMap);
            Assert.Equal(alone.Biomes, chunk.Biomes);
            Assert.False(chunk.WasChanged);
        }

        Assert.Empty(mobs.Chunks);
        // A chunk that is disposed of before the frame comes must be passed over, hence Skip(1)
        // below.
        chunks[0].Dispose();
        _world.Step();
        // The first ones get the animals, and those must not all live on one side.
        Assert.NotEqual(chunks.Skip(1), mobs.Chunks);
        // Compared as sets, because the order is meant to differ from that of the list.
        Assert.Equal(chunks.Skip(1).ToHashSet(), [.. mobs.Chunks]);
    }

    [Theory]
    [InlineData(288, false)] // A cave opens there.
    [InlineData(3, false)] // No tree.
    [InlineData(4, false)] // Forest all around: no tall grass, and so no seeds.
    [InlineData(1, false)] // Savanna all around: bare earth, on which no wool grows back.
    [InlineData(19, true)] // Snow, with a meadow beside it.
    public void A_survivor_begins_on_the_ground_and_near_a_tree_seeds_and_pasture(int seed, bool isHabitable) =>
        Assert.Equal(isHabitable, MapGenerator.IsHabitable(seed, MapOptimizer.DefaultPlayerPosition));

    private sealed class Mobs : MobGenerator
    {
        public List<Chunk> Chunks { get; } = [];

        public override void Decorate(Chunk? chunk, SeededRandom random, CreatureType type)
        {
            // Creatures must draw from the chunk's own generator, so that they depend on the chunk
            // and not on the order of the calls.
            Assert.Same(chunk!.Randomizer, random);
            Chunks.Add(chunk);
        }
    }
}
