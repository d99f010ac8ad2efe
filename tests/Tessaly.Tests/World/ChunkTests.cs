/*
 * Checks what a chunk keeps for its blocks: counts for each chunklet, biomes, light, interactable
 * items, tile entities and redraw marks, and what remains of this once it is disposed. The tests
 * work on the chunk at the origin of a TestWorld, which is solid below y = 64 and empty above.
 * Chunks return their arrays for reuse when disposed, so holding and letting go are tested along
 * with it. Random ticks are counted by a block of the test's own.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Tests.World;

[Collection(ApplicationCollection.Name)]
public sealed class ChunkTests : IDisposable
{
    private readonly TestWorld _world = new();

    private Chunk Chunk => _world.Map.GetChunk(Vector2i.Zero);

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// The cases fit (x + 512) * 2^21 + (z + 512) * 2^11 + mapSeed in 32 bits. For x = 1535 the
    /// first part is 2047 and fills the top eleven bits, which makes the seed negative; x = z =
    /// -512 leaves just the map seed.
    /// </summary>
    [Theory]
    [InlineData(5, 0, 0, 1074790405)]
    [InlineData(1, 1535, 0, -1048575)]
    [InlineData(0, -512, -512, 0)]
    public void Each_chunk_has_a_seed_of_its_own(int mapSeed, int x, int z, int seed) =>
        Assert.Equal(seed, Chunk.GenerateChunkSeed(mapSeed, new Vector2i(x, z)));

    [Fact]
    public void Chunklets_know_how_full_they_are()
    {
        // A chunklet has 16 * 16 * 16 = 4096 cells. Number 3 covers y from 48 to 63 and number 4
        // starts at 64, right above the ground.
        Assert.Equal((4096, 0), Counts(3));
        Assert.Equal((0, 4096), Counts(4));
        Assert.True(Chunk.Chunklets[2].IsSolid && Chunk.Chunklets[7].IsEmpty);

        Chunk.SetBlock(TestWorld.Cell(BlockSet.STONE_ID), 1, 64, 1);
        Assert.Equal((1, 4095), Counts(4));
        Chunk.SetBlock(TestWorld.Cell(BlockSet.GLASS_ID), 1, 64, 1);
        // Glass is neither solid nor empty, so the two counts need not add up to 4096.
        Assert.Equal((0, 4095), Counts(4));
        Chunk.SetBlock(TestWorld.Air, 1, 64, 1);
        Assert.Equal((0, 4096), Counts(4));
    }

    [Fact]
    public void A_biome_that_only_another_program_knows_counts_as_plains()
    {
        Chunk.Biomes[1] = 2;
        // No biome is known under 200, so it must read as plains rather than fail.
        Chunk.Biomes[2] = 200;
        Assert.Equal(["Plains", "Desert", "Plains"], Enumerable.Range(0, 3).Select(z => Chunk.GetBiome(0, z).BiomeName));
    }

    [Fact]
    public void Light_is_stored_in_two_halves()
    {
        BlockData cell = new BlockData(0).WithBlockLight(9).WithSkyLight(15);
        // Block light has the upper four bits and sky light the lower: 9 and 15 make 0x9F.
        // Changing one must leave the other alone.
        Assert.Equal(0x9F, cell.Light);
        Assert.Equal(0x3F, cell.WithBlockLight(3).Light);
        Assert.Equal((0x40, 0x11), (BlockData.Stub.FacesMask, BlockData.Stub.Light));
        Assert.True(BlockData.Stub.IsObstacle && !BlockData.Stub.IsDestroyable && !BlockData.Stub.IsEmpty);
    }

    [Fact]
    public void A_chunk_that_is_gone_reads_as_the_edge_of_the_world_and_ignores_writes()
    {
        Chunk chunk = Chunk;
        BlockData[] cells = chunk.Blocks;
        // The hold stands for a worker that still reads the arrays while the chunk is disposed
        // under it.
        Assert.True(chunk.TryHold());
        chunk.Dispose();
        // Disposing twice must do no harm, such as giving the same arrays back a second time.
        chunk.Dispose();

        Assert.Equal(BlockData.Stub, _world[0, 10, 0]);
        Assert.False(chunk.SetBlock(TestWorld.Air, 0, 10, 0));
        Assert.False(_world.Place(BlockSet.GLASS_ID, 0, 10, 0));
        // The refused writes must not have reached the old arrays either, since the holder still
        // reads them.
        Assert.Equal(BlockSet.STONE_ID, cells[Chunk.Index(0, 10, 0)].Id);
        Assert.IsType<ChunkletStub>(_world.Map.GetChunkletData(Vector3i.Zero));

        // Somebody still works on the arrays, so they are nobody else's.
        Assert.NotSame(cells, ChunkContent.Create().Blocks);
        // With the last hold gone the arrays are free, and the next content created gets them.
        chunk.LetGo();
        Assert.Same(cells, ChunkContent.Create().Blocks);
    }

    [Fact]
    public void A_place_has_one_randomly_ticked_block_and_one_tile_entity()
    {
        Chunk chunk = Chunk;
        var position = new Vector3i(3, 70, 4);
        Block stone = BlockSet.Instance[BlockSet.STONE_ID]!;
        Block chest = BlockSet.Instance[BlockSet.CHEST_ID]!;
        chunk.AddInteractableItem(new InteractableItem(position, stone));
        chunk.AddInteractableItem(new InteractableItem(position, chest));
        // The second item at the same place has replaced the first, even though its block is
        // another.
        Assert.Equal(new InteractableItem(position, chest), Assert.Single(chunk.InteractableItems));

        var first = new ChestTileEntity();
        chunk.AddTileEntity(first, position);
        // The cell holds no chest yet, so the entity is not listed, though it has already been
        // given its position and chunk.
        Assert.Empty(chunk.TileEntities);
        Assert.Equal((3, 70, 4, chunk), (first.X, first.Y, first.Z, first.Chunk));

        chunk.SetBlock(TestWorld.Cell(BlockSet.CHEST_ID), position);
        chunk.AddTileEntity(first, position);
        var second = new ChestTileEntity();
        chunk.AddTileEntity(second, position);
        // A later entity pushes out the earlier one at its place, and asking for another type
        // there gives null.
        Assert.Same(second, chunk.GetChunkBlockTileEntity<ChestTileEntity>(position));
        Assert.Null(chunk.GetChunkBlockTileEntity<FurnaceTileEntity>(position));
        Assert.Single(chunk.TileEntities);
    }

    [Fact]
    public void A_mark_asks_for_the_most_that_anyone_wants()
    {
        Chunklet chunklet = Chunk.Chunklets[3];
        // Marks count only once the chunklet is enabled.
        chunklet.SetPriorityDirty();
        Assert.Equal(DirtyStatus.None, chunklet.Dirty);

        chunklet.Enable();
        chunklet.SetLightDirty();
        Assert.Equal(DirtyStatus.None, chunklet.Dirty);
        chunklet.SetDirty();
        chunklet.SetPriorityDirty();
        chunklet.SetDirty();
        // A plain mark after an urgent one must not lower it.
        Assert.Equal(DirtyStatus.PriorityDirty, chunklet.Dirty);

        Chunk.Dispose();
        Assert.Equal(
            "ChunkletGO Vector3i(0, 3, 0) was disposed",
            Assert.Throws<InvalidOperationException>(chunklet.SetDirty).Message);
    }

    [Fact]
    public void About_every_third_random_tick_reaches_a_chunk()
    {
        var crop = new Counter();
        Chunk.AddInteractableItem(new InteractableItem(new Vector3i(1, 64, 1), crop));
        var controller = new RandomTicksController(_world.Map);
        for (int i = 0; i < 5000; i++)
            controller.UpdateTick();
        // Chance decides, so the bounds are wide: 1300 to 1700 out of 5000 is 26 to 34 percent.
        Assert.InRange(crop.Ticks, 1300, 1700);

        int before = crop.Ticks;
        Chunk.Dispose();
        for (int i = 0; i < 100; i++)
            controller.UpdateTick();
        Assert.Equal(before, crop.Ticks);
    }

    private (int Solid, int Empty) Counts(int section) =>
        (Chunk.Chunklets[section].SolidBlocksCount, Chunk.Chunklets[section].EmptyBlocksCount);

    /// <summary>
    /// Does nothing but count, so Ticks shows how often the controller reached its place.
    /// </summary>
    private sealed class Counter() : Block(200, BlockMaterial.Plants)
    {
        public int Ticks { get; private set; }

        public override void UpdateTick(Map map, Vector3i pos) => Ticks++;
    }
}
