/*
 * Grows trees, veins, cacti and flowers in one hand-made chunk and compares the cells with shapes
 * worked out beforehand. The chunk's content and canvas are fields shared by the helpers of a
 * test: Reset lays flat ground and starts the canvas, a decorator then writes through the canvas,
 * and Id and Count read the cells back. Plant repeats this with rising seeds until the tree has
 * the trunk that the test needs, so each try starts on fresh ground.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Tests.World;

public sealed class DecoratorTests
{
    /// <summary>
    /// The first y above the ground: the top block lies at 59, and trees and plants start at 60.
    /// </summary>
    private const int Ground = 60;

    private readonly ChunkContent _content = new();
    private readonly ChunkCanvas _chunk = new();

    /// <summary>
    /// The spread is a tenth of the count but at least one: 40 gives 36 to 44, while 4 still gives
    /// 3 to 5. The upper bound of Attempts is exclusive, hence most + 1.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 2)]
    [InlineData(2, 1, 3)]
    [InlineData(4, 3, 5)]
    [InlineData(5, 4, 6)]
    [InlineData(10, 9, 11)]
    [InlineData(40, 36, 44)]
    public void Attempts_vary_by_a_tenth(int count, int fewest, int most) =>
        Assert.Equal((fewest, most + 1), new DecoratorsPerChunk(count, new GrassDecorator()).Attempts);

    [Fact]
    public void A_high_tree_is_widest_in_the_middle()
    {
        Plant(new HighTreeDecorator(), BiomeGenBase.ForestId, 8, 8, height => height == 21);
        // Radii run from the top layer, Ground + 20, down to Ground + 8. A layer of radius 3 is 7
        // by 7 cells, less one for the trunk: 48 leaves.
        int[] radii = [1, 1, 1, 2, 2, 2, 3, 3, 3, 2, 2, 2, 1];
        for (int i = 0; i < radii.Length; i++)
            Assert.Equal((2 * radii[i] + 1) * (2 * radii[i] + 1) - 1, Count(BlockSet.LEAVES_ID, Ground + 20 - i));
        Assert.Equal(0, Count(BlockSet.LEAVES_ID, Ground + 7));
        Assert.Equal(Ground + 22, _chunk.GetHeight(8, 8));
        // Column 11 is three cells from the trunk, under the rim of the widest layers, so the open
        // sky above it must have been shut out.
        Assert.Equal(0, _content.Blocks[Chunk.Index(11, Ground, 8)].SkyLight);
    }

    [Theory]
    [InlineData(8, 4, 11 * 11 - 11)]
    [InlineData(4, 8, 11 * 10)]
    public void The_widest_fir_reaches_over_the_side(int x, int z, int leavesInLowestLayer)
    {
        // With an odd top nine layers above the lowest one, that layer has a radius of five.
        int lowest = Plant(new FirtreeDecorator(), BiomeGenBase.TaigaId, x, z,
            height => (Ground + height) % 2 == 0 && TopOfLeaves() == Ground + height + 9);
        // One row of eleven leaves misses this layer in both cases, which leaves 110: the row at z
        // = -1 for a fir at z = 4, the row at x = -1 for one at x = 4.
        Assert.Equal(leavesInLowestLayer, Count(BlockSet.LEAVES_ID, Ground + lowest));
        // Cells lie in order of z, then y. The cell before z = 0 is therefore z = 15 of the layer
        // below, where the row at z = -1 turns up; a row at x = -1 leaves no such trace.
        Assert.Equal(z == 4 ? BlockSet.LEAVES_ID : 0, _content.Blocks[Chunk.Index(8, Ground + lowest - 1, 15)].Id);
    }

    [Fact]
    public void A_vein_wraps_within_its_chunk_and_keeps_the_top_block_and_the_bedrock()
    {
        Reset(BiomeGenBase.PlainsId);
        // The ground is laid once, so the ore of all 500 veins adds up while y runs through 0 to
        // 59 again and again.
        for (int seed = 0; seed < 500; seed++)
        {
            _chunk.Start(_content, new Vector2i(-3, 2), seed);
            new WorldGenMinable(BlockSet.GOLD_ORE_ID, 32).Decorate(_chunk, _chunk.ChunkX + 15, seed % Ground, _chunk.ChunkZ + 15);
        }
        Assert.Equal(0, Count(BlockSet.GOLD_ORE_ID, 0));
        Assert.Equal(0, Count(BlockSet.GOLD_ORE_ID, Ground - 1));
        Assert.True(Count(BlockSet.GOLD_ORE_ID, 1) > 0 && Count(BlockSet.GOLD_ORE_ID, Ground - 2) > 0);
        // All veins are centred on the local column (7, 7).
        int[] columns =
            [.. Enumerable.Range(0, 16).Select(x => Enumerable.Range(0, Ground).Count(y => Id(x, y, 7) == BlockSet.GOLD_ORE_ID))];
        // Every layer from 1 to 58 has ore in the middle column, and the counts thin out towards
        // both sides.
        Assert.Equal(Ground - 2, columns[7]);
        Assert.True(columns[0] < columns[4] && columns[15] < columns[11]);
    }

    [Fact]
    public void A_cactus_draws_before_it_looks_at_the_ground_and_flowers_never_draw()
    {
        Reset(BiomeGenBase.DesertId);
        // Stone instead of the desert's top block keeps the cactus from growing, but its one draw
        // must still be spent.
        _content.Blocks[Chunk.Index(5, Ground - 1, 5)] = GeneratedCells.Stone;
        var expected = new SeededRandom(3);
        expected.Next(4);
        new CactusDecorator().Decorate(_chunk, 5, Ground, 5);
        new FlowerDecorator().Decorate(_chunk, 6, Ground, 6);
        Assert.Equal(BlockSet.FLOWER_ID, Id(6, Ground, 6));
        Assert.Equal(0, Id(5, Ground, 5));
        // Both generators began with seed 3. Their next raw draws agree only if the cactus drew
        // once and the flower not at all; an extra draw would shift everything decorated later.
        Assert.Equal(expected.NextRaw(), _chunk.Random.NextRaw());
    }

    /// <summary>Plants with one seed after the other until the trunk, whose height is returned, is as wanted.</summary>
    private int Plant(IDecorator tree, byte biome, int x, int z, Func<int, bool> isWanted)
    {
        for (int seed = 0; seed < 1000; seed++)
        {
            Reset(biome);
            _chunk.Random.Reseed(seed);
            var draws = new SeededRandom(seed);
            tree.Decorate(_chunk, x, Ground, z);
            // Repeats the decorator's first draw to learn the trunk height: 16 to 21 for a high
            // tree, 4 to 6 for a fir. This holds only while the decorators draw the height first
            // and with these bounds.
            int height = tree is HighTreeDecorator ? draws.Next(16, 22) : draws.Next(4, 7);
            if (isWanted(height))
                return height;
        }
        throw new InvalidOperationException("No seed grows such a tree.");
    }

    private void Reset(byte biome)
    {
        Array.Clear(_content.Blocks);
        // Bedrock at 0, stone from 1 to 58, the biome's top block at 59 and open air above.
        // Filling whole runs works because the 16 cells of a layer's row along z, and then the
        // layers, follow one another in the array.
        BlockData top = GeneratedCells.Ground(BiomeGenBase.BiomeList[biome].TopBlock);
        for (int x = 0; x < Chunk.SizeX; x++)
        {
            _content.Blocks.AsSpan(Chunk.Index(x, 0, 0), 16).Fill(GeneratedCells.Bedrock);
            _content.Blocks.AsSpan(Chunk.Index(x, 1, 0), (Ground - 2) * 16).Fill(GeneratedCells.Stone);
            _content.Blocks.AsSpan(Chunk.Index(x, Ground - 1, 0), 16).Fill(top);
            _content.Blocks.AsSpan(Chunk.Index(x, Ground, 0), (Chunk.SizeY - Ground) * 16).Fill(GeneratedCells.OpenAir);
        }
        Array.Fill(_content.HeightMap, (byte)Ground);
        Array.Fill(_content.Biomes, biome);
        _chunk.Start(_content, Vector2i.Zero, 3);
    }

    private byte Id(int x, int y, int z) => _content.Blocks[Chunk.Index(x, y, z)].Id;

    private int Count(byte id, int y) =>
        Enumerable.Range(0, Chunk.ColumnsCount).Count(column => Id(column >> 4, y, column & 15) == id);

    /// <summary>
    /// Last throws if no leaves are found, so this may be asked only after a tree has grown.
    /// </summary>
    private int TopOfLeaves() => Enumerable.Range(Ground, 40).Last(y => Count(BlockSet.LEAVES_ID, y) > 0);
}
