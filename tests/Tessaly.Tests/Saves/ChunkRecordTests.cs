/*
 * Tests what a chunk record holds: what comes back after a save, how records of older versions are
 * read, and what becomes of data the game doesn't know. Some tests save a living chunk and load it
 * after a Restart; others build a record by hand from NewLevel, write it straight into the region
 * and let the game load it. Where the version matters, it is set and handed to Chunks.Init before
 * the load.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.World;

namespace Tessaly.Tests.Saves;

[Collection(ApplicationCollection.Name)]
public sealed class ChunkRecordTests : IDisposable
{
    private readonly TestSave _save = new();

    public void Dispose() => _save.Dispose();

    [Fact]
    public void Everything_in_a_chunk_comes_back()
    {
        _ = _save.Map.SurvivalController;
        Chunk chunk = _save.Map.GetChunk(Vector2i.Zero);
        chunk.SetBlock(new BlockData(BlockSet.GLASS_ID, 9, 13, 7), 3, 101, 5);
        chunk.SetBlock(new BlockData(BlockSet.CHEST_ID, 2, 1, 1), 1, 70, 2);
        chunk.SetBlock(new BlockData(BlockSet.FURNACE_ID, 3, 1, 1), 1, 70, 3);
        chunk.Biomes[5 * 16 + 6] = 4;
        var chest = new ChestTileEntity { [0] = new ItemStack(4, 40, 1), [26] = new ItemStack(200, 3, 17) };
        chunk.AddTileEntity(chest, new Vector3i(1, 70, 2));
        chunk.AddTileEntity(new FurnaceTileEntity { FurnaceBurnTime = 120, FurnaceCookTime = 30 }, new Vector3i(1, 70, 3));
        // A place in the scene, not in the map: with an x of -4.25 it still belongs to chunk (0,
        // 0), where the drop is found after loading.
        var place = new Vector3(-4.25f, 80f, 4.5f);
        DroppableItem drop = _save.Map.SurvivalController.AddDroppableItem(new ItemStack(4, 30), place, isDrop: true);
        // Copied before the save, so that the comparison rests on what was built and not on what
        // saving or loading leaves.
        BlockData[] cells = [.. chunk.Blocks];
        long createTime = drop.CreateTime;

        _save.Save(Vector2i.Zero);
        Assert.False(chunk.WasChanged);
        _save.Restart();
        Chunk loaded = _save.Load(0, 0);

        // Only number and data are compared; the other two values of a cell, such as the 13 and 7
        // above, are left out.
        Assert.Equal(cells.Select(Stored), loaded.Blocks.Select(Stored));
        Assert.Equal((4, 1, false), (loaded.Biomes[5 * 16 + 6], loaded.Biomes[0], loaded.WasChanged));
        ItemStack?[] items = loaded.GetChunkBlockTileEntity<ChestTileEntity>(new Vector3i(1, 70, 2))!.Contents;
        Assert.Equal((4, 40, 1), (items[0]!.ItemId, items[0]!.StackSize, items[0]!.ItemDurability));
        Assert.Equal((200, 3, 17), (items[26]!.ItemId, items[26]!.StackSize, items[26]!.ItemDurability));
        FurnaceTileEntity furnace = loaded.GetChunkBlockTileEntity<FurnaceTileEntity>(new Vector3i(1, 70, 3))!;
        // Only two of these were set above. The burn time of the current item is filled from the
        // 120 that remain.
        Assert.Equal((120, 120, 30), (furnace.FurnaceBurnTime, furnace.CurrentItemBurnTime, furnace.FurnaceCookTime));
        var item = Assert.IsType<DroppableItem>(Assert.Single(loaded.Entities));
        // The drop was made with isDrop true and comes back with false, while its time of creation
        // stays the same.
        Assert.Equal((30, createTime, false), (item.ItemStack.StackSize, item.CreateTime, item.IsDrop));
        Assert.Equal(place, item.NextPosition);

        static (byte, byte) Stored(BlockData cell) => (cell.Id, cell.Data);
    }

    /// <summary>
    /// The same stored 44 becomes 43 or stays, depending on the version. A chunk counts as changed
    /// exactly where a number was replaced, so the row with 0 stays unchanged.
    /// </summary>
    [Theory]
    [InlineData("1.2_u", 44, 43, true)]
    [InlineData("2.8_u", 44, 44, false)]
    [InlineData("2.9_u", 64, 62, true)]
    [InlineData("2.9_u", 66, 65, true)]
    [InlineData("2.9_u", 255, 0, true)]
    [InlineData("2.9_u", 0, 0, false)]
    public void Blocks_of_older_files_get_their_present_numbers(string version, byte stored, byte expected, bool isChanged)
    {
        var blocks = new byte[Chunk.BlocksCount];
        // Cells are stored by height, then z, then x: 50 + 3 * 128 + 2 * 2048 is 4530, the cell
        // (2, 50, 3) that is read below.
        blocks[50 + 3 * 128 + 2 * 2048] = stored;
        _save.Write(NewLevel(blocks), 0, 0);
        _save.Level.BuildVersion = version;
        _save.Chunks.Init(_save.Level.GetVersionPlatform());
        Chunk chunk = _save.Load(0, 0);
        Assert.Equal((expected, isChanged), (chunk.GetBlock(2, 50, 3).Id, chunk.WasChanged));
        // The file has 0 here, so loading itself lays the bedrock. That alone doesn't mark the
        // chunk as changed, as the rows with false show.
        Assert.Equal(BlockSet.BEDROCK_ID, chunk.GetBlock(9, 0, 9).Id);
        // NewLevel writes neither biomes nor block data, so these are the values that loading
        // falls back on.
        Assert.Equal((1, 0), (chunk.Biomes[7], chunk.GetBlock(2, 50, 3).Data));
    }

    [Fact]
    public void A_chest_and_a_furnace_of_an_earlier_version_are_as_they_were_left()
    {
        _ = _save.Map.SurvivalController;
        // With x and z at 0 the index is the height, so the chest stands at (0, 70, 0) and the
        // furnace on top of it. The tile entities below have to name the same cells.
        var blocks = new byte[Chunk.BlocksCount];
        (blocks[70], blocks[71]) = (BlockSet.CHEST_ID, BlockSet.FURNACE_ID);
        // Written out by hand: today's saver would add the fields that older worlds lack.
        var items = new NbtCompound("Items")
        {
            new NbtCompound { new NbtByte("Slot", 1), new NbtShort("id", 17), new NbtShort("Damage", 0), new NbtByte("Count", 40) },
        };
        NbtCompound level = NewLevel(blocks);
        level.Add(new NbtList(
            "TileEntities",
            new NbtCompound { new NbtString("id", "Chest"), new NbtInt("x", 0), new NbtInt("y", 70), new NbtInt("z", 0), items },
            new NbtCompound
            {
                new NbtString("id", "Furnace"), new NbtInt("x", 0), new NbtInt("y", 71), new NbtInt("z", 0),
                new NbtShort("BurnTime", 120), new NbtShort("CookTime", 30), items,
            }));
        _save.Write(level, 0, 0);

        Chunk chunk = _save.Load(0, 0);
        ItemStack stack = chunk.GetChunkBlockTileEntity<ChestTileEntity>(new Vector3i(0, 70, 0))![1]!;
        Assert.Equal((17, 40), (stack.ItemId, stack.StackSize));
        FurnaceTileEntity furnace = chunk.GetChunkBlockTileEntity<FurnaceTileEntity>(new Vector3i(0, 71, 0))!;
        // Both share one list of items, and its slot 1 is the fuel in a furnace.
        Assert.Equal((120, 30, 40), (furnace.FurnaceBurnTime, furnace.FurnaceCookTime, furnace.Fuel!.StackSize));
    }

    [Fact]
    public void What_others_stored_in_a_record_stays()
    {
        NbtCompound level = NewLevel(new byte[Chunk.BlocksCount]);
        level.Add(new NbtLong("InhabitedTime", 77));
        _save.Write(level, 0, 0);
        _save.Save(Vector2i.Zero);
        NbtFile record = _save.Read(0, 0);
        Assert.Equal(77, record.Query<NbtLong>("//Level/InhabitedTime").Value);
        // The record was written with zeros, so stone at (0, 1, 0) proves that the save did
        // replace the blocks. Without this the foreign tag would also be found if nothing had been
        // saved.
        Assert.Equal(BlockSet.STONE_ID, record.Query<NbtByteArray>("//Level/Blocks").Value[1]);
        Assert.Equal(NbtTagType.Compound, record.Query<NbtList>("//Level/TileEntities").ElementType);
    }

    [Fact]
    public void Files_with_things_that_this_game_does_not_have_are_copied_before_they_are_saved_over()
    {
        _ = _save.Map.SurvivalController;
        // The first number without an item is looked up, so the test goes on working when items
        // are added, as long as one number stays free.
        byte unknown = (byte)Enumerable.Range(1, 254).First(static id => ItemSet.Instance[(byte)id] == null);
        var cell = new Vector3i(1, 70, 2);
        _save.Map.SetBlock(new BlockData(BlockSet.CHEST_ID, 0, 0, 0), cell)
            .AddTileEntity(new ChestTileEntity { [0] = new ItemStack(unknown) }, cell);
        _save.Game.Player.Inventory.MainInventory[0] = new ItemStack(unknown);
        _save.Save(Vector2i.Zero);
        // Read before the second save, which writes over both files.
        byte[][] files = [File.ReadAllBytes(Path.Combine(_save.Folder, "level.dat")), File.ReadAllBytes(_save.RegionPath(0, 0))];

        _save.Restart();
        FileProcessor.Instance.Save([_save.Load(0, 0)]);
        // Sorted by name, the copy of level.dat comes before that of the region, as in the array
        // above. Both must hold the bytes from before the second save.
        Assert.Equal(files, Directory.GetFiles(Path.Combine(_save.Folder, Salvage.FolderName)).Order().Select(File.ReadAllBytes));
    }

    [Fact]
    public void Entities_that_are_not_made_yet_are_saved_too()
    {
        LoggedErrors.Expect("Unknown entity id: Unicorn");
        _save.Map.SurvivalController.AddDroppableItem(new ItemStack(4, 30), new Vector3(-4f, 80f, 4f), isDrop: false);
        _save.Save(Vector2i.Zero);
        NbtFile record = _save.Read(0, 0);
        record.Query<NbtList>("//Level/Entities").Add(new NbtCompound
        {
            new NbtString("id", "Unicorn"),
            new NbtList("Pos", new NbtDouble("", 1), new NbtDouble("", 70), new NbtDouble("", 1)),
            new NbtList("Rotation", new NbtFloat("", 1), new NbtFloat("", 1)),
        });
        _save.Write(record.Query<NbtCompound>("//Level"), 0, 0);

        Chunk chunk = null!;
        // Loaded on a thread of its own, the chunk comes back with no entities made yet. Join has
        // to come before the chunk is used, since the thread assigns it.
        var loader = new Thread(() => chunk = _save.Chunks.LoadChunks([Vector2i.Zero])[0]);
        loader.Start();
        loader.Join();
        Assert.Empty(chunk.Entities);
        _save.Chunks.SaveChunks([chunk]);
        // The drop and the unicorn are both still waiting, and a save at this moment must write
        // them all the same.
        Assert.Equal(2, _save.Read(0, 0).Query<NbtList>("//Level/Entities").Count);

        // One kind is unknown: it comes to life never, and is lost never.
        _save.Game.Tick();
        // The tick brought the drop to life. The next save has to put it together with the one
        // still waiting, without losing or doubling either.
        Assert.Single(chunk.Entities);
        _save.Chunks.SaveChunks([chunk]);
        Assert.Equal(2, _save.Read(0, 0).Query<NbtList>("//Level/Entities").Count);
    }

    /// <summary>
    /// The least that these tests need for a chunk at (0, 0). Blocks take a byte per cell and light
    /// half a byte, hence the halved lengths. Tests rely on what is left out: biomes, block data
    /// and tile entities are added by hand or have to be filled in by loading.
    /// </summary>
    private static NbtCompound NewLevel(byte[] blocks) => new("Level")
    {
        new NbtInt("xPos", 0),
        new NbtInt("zPos", 0),
        new NbtByteArray("Blocks", blocks),
        new NbtByteArray("SkyLight", new byte[Chunk.BlocksCount / 2]),
        new NbtByteArray("BlockLight", new byte[Chunk.BlocksCount / 2]),
    };
}
