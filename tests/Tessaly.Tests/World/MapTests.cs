/*
 * Checks edits of single blocks and the sliding window of chunks that a map keeps loaded. The
 * constructor listens to the map's three events and writes each into a list, so a test can tell
 * which edits were reported and which were silent. Place and Remove are edits as a player makes
 * them, with rules, light and events; SetBlock writes a cell directly and gets around those rules.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Tests.World;

[Collection(ApplicationCollection.Name)]
public sealed class MapTests : IDisposable
{
    /// <summary>
    /// The y of the highest ground block; the air starts at Top + 1.
    /// </summary>
    private const int Top = TestWorld.GroundHeight - 1;
    private readonly TestWorld _world = new();
    private readonly List<string> _events = [];

    public MapTests()
    {
        _world.Map.BlockAdded += (_, cell) => _events.Add($"added {cell.Id}");
        _world.Map.BlockActioned += (_, cell) => _events.Add($"actioned {cell.Id}");
        _world.Map.BlockRemoved += (_, cell) => _events.Add($"removed {cell.Id}");
    }

    private Map Map => _world.Map;

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Above the world, below it, and beyond the loaded chunks along x and along z. The window
    /// covers chunks -1 to 1, which is -16 to 31 in blocks.
    /// </summary>
    [Theory]
    [InlineData(0, 128, 0)]
    [InlineData(0, -1, 0)]
    [InlineData(32, 64, 0)]
    [InlineData(0, 64, -17)]
    public void Outside_the_loaded_world_nothing_can_be_changed(int x, int y, int z)
    {
        Assert.Equal(BlockData.Stub, _world[x, y, z]);
        Assert.False(_world.Place(BlockSet.STONE_ID, x, y, z));
        Assert.False(_world.Remove(x, y, z));
        Map.SetBlock(TestWorld.Cell(BlockSet.STONE_ID), x, y, z);
        Assert.Equal(BlockData.Stub, _world[x, y, z]);
        Assert.Empty(_events);
        // One stub instance answers for every place that is not loaded, so a height written into
        // it would show up everywhere outside.
        Assert.All(StubChunk.Instance.HeightMap, height => Assert.Equal(0, height));
    }

    [Fact]
    public void A_chunk_of_air_is_made_only_for_an_empty_place_of_the_window()
    {
        Map map = _world.Map;
        Chunk land = map.GetChunk(Vector2i.Zero);
        // Moves the window one chunk along x. The chunks that enter are still missing, which gives
        // the test an empty place inside the window.
        map.Resize(map.MinChunk + Vector2i.Right, map.MaxChunk + Vector2i.Right);
        Assert.Same(land, map.GetChunkInstance(Vector2i.Zero));
        Assert.True(map.GetChunkInstance(map.MaxChunk + Vector2i.Right).IsStub);

        Chunk made = map.GetChunkInstance(map.MaxChunk);
        // MaxChunk is that of the moved window by now. The chunk made on demand is also stored, so
        // a second request finds the same one.
        Assert.Same(made, map.GetChunk(map.MaxChunk));
        Assert.True(made.GetBlock(0, 0, 0).IsAir);
    }

    [Fact]
    public void The_bottom_of_the_world_stays()
    {
        Assert.False(_world.Remove(0, 0, 0));
        Assert.False(_world.Place(BlockSet.GLASS_ID, 0, 0, 0));
        Assert.Equal(BlockSet.BEDROCK_ID, _world[0, 0, 0].Id);
        Assert.Empty(_events);
    }

    [Theory]
    [InlineData(BlockSet.STONE_ID, 1, 1)]
    [InlineData(BlockSet.GLASS_ID, 15, 1)]
    [InlineData(BlockSet.TORCH_ID, 15, 14)]
    public void A_new_block_starts_with_the_light_that_suits_it(byte id, int skyLight, int blockLight)
    {
        // At y = 100 the cell lies under the open sky. Stone shuts the light out and starts at 1,
        // glass keeps the 15 of the sky, and the torch adds its own 14.
        Assert.True(_world.Place(id, 3, 100, 3));
        BlockData cell = _world[3, 100, 3];
        Assert.Equal((id, skyLight, blockLight), (cell.Id, cell.SkyLight, cell.BlockLight));
    }

    [Fact]
    public void Edits_tell_what_happened()
    {
        _world.Place(BlockSet.STONE_ID, 0, 70, 0);
        // The same block once more counts as an action on it, not as an addition.
        _world.Place(BlockSet.STONE_ID, 0, 70, 0);
        Map.SetBlockAndRecompute(TestWorld.Cell(BlockSet.GLASS_ID), new Vector3i(0, 70, 0), invokeEvent: false);
        _world.Remove(0, 70, 0);
        // The silent change to glass is missing from the list, but the removal reports 20, the
        // glass, and not the stone placed at first: the event carries the cell that was there
        // last.
        Assert.Equal(["added 1", "actioned 1", "removed 20"], _events);
        Assert.True(Map.GetChunk(Vector2i.Zero).WasChanged);
    }

    [Fact]
    public void Where_the_top_of_a_column_goes_the_sky_reaches_down_to_the_next_opaque_block()
    {
        _world.Place(BlockSet.GLASS_ID, 5, Top + 1, 5);
        _world.Place(BlockSet.GLASS_ID, 5, Top + 2, 5);
        _world.Place(BlockSet.STONE_ID, 5, Top + 3, 5);
        Assert.Equal(Top + 4, Map.GetChunk(Vector2i.Zero).GetHeight(5, 5));
        // Under the stone the glass gets its light from the side only, one less than 15.
        Assert.Equal(14, _world[5, Top + 2, 5].SkyLight);

        _world.Remove(5, Top + 3, 5);
        // The height is one above the highest opaque block. Glass does not count, so the height
        // drops from Top + 4 past both panes to the ground.
        Assert.Equal(Top + 1, Map.GetChunk(Vector2i.Zero).GetHeight(5, 5));
        Assert.Equal(15, _world[5, Top + 1, 5].SkyLight);
    }

    [Fact]
    public void A_column_without_any_opaque_block_has_height_0()
    {
        // Remove refuses the bottom block, so it is written over directly. Only then can the
        // column be without any opaque block.
        Map.SetBlock(TestWorld.Air, 0, 0, 0);
        for (int y = 1; y <= Top; y++)
            _world.Remove(0, y, 0);
        Assert.Equal(0, Map.GetChunk(Vector2i.Zero).GetHeight(0, 0));
    }

    [Fact]
    public void A_gap_shows_the_blocks_around_it()
    {
        Chunk chunk = Map.GetChunk(Vector2i.Zero);
        BlockData hidden = _world[1, 30, 0];
        // Hides the block as a mesher does for one that is covered on all sides; removing a
        // neighbour must undo this.
        chunk.HideBlock(hidden, 1, 30, 0);
        Assert.False(_world[1, 30, 0].IsBlockVisible);
        _world.Remove(0, 30, 0);
        Assert.True(_world[1, 30, 0].IsBlockVisible);

        // The mesher saw stone, but glass stands there by now.
        _world.Place(BlockSet.GLASS_ID, 1, 30, 0);
        // HideBlock gets the cell as it was read earlier and does nothing if another block is
        // there now, so a late mesher cannot hide a newer block.
        chunk.HideBlock(hidden, 1, 30, 0);
        Assert.True(_world[1, 30, 0].IsBlockVisible);
    }

    [Fact]
    public void A_slide_of_the_window_keeps_what_stays_inside()
    {
        Chunk kept = Map.GetChunk(new Vector2i(1, 0));
        ResizeResult result = Map.Resize(new Vector2i(0, -1), new Vector2i(2, 1));
        // One column of chunks enters at x = 2 and is only reported as missing; the column at x =
        // -1 leaves and is handed back to the caller.
        Assert.Equal([new(2, -1), new(2, 0), new(2, 1)], result.New);
        Assert.Equal([new(-1, -1), new(-1, 0), new(-1, 1)], result.Old.ConvertAll(chunk => chunk.Position));
        Assert.Same(kept, Map.GetChunk(new Vector2i(1, 0)));
        Assert.True(_world[-1, 30, 0].IsStub);

        // The window may move but not change its size: this one would be four chunks wide instead
        // of three. The refusal must leave the old window as it was.
        Assert.Throws<NotSupportedException>(() => Map.Resize(Vector2i.Zero, new Vector2i(3, 3)));
        Assert.Same(kept, Map.GetChunk(new Vector2i(1, 0)));
    }

    [Fact]
    public void A_chunk_that_comes_too_late_is_disposed_of()
    {
        _world.Place(BlockSet.GLASS_ID, 0, 70, 0);
        Chunk second = TestWorld.NewChunk(Vector2i.Zero);
        Chunk outside = TestWorld.NewChunk(new Vector2i(9, 9));
        // The map takes charge of a chunk even when it refuses it: whether the place is taken or
        // outside the window, it disposes of the chunk, and the caller must not use it again.
        Assert.False(Map.SetChunk(second));
        Assert.False(Map.SetChunk(outside));
        Assert.True(second.IsDisposed && outside.IsDisposed);
        // The edit survives, so the loaded chunk was not replaced by the fresh one.
        Assert.Equal(BlockSet.GLASS_ID, _world[0, 70, 0].Id);
    }
}
