/*
 * Damages a saved world, its disk or its surroundings, and checks that what was built, stored and
 * carried is still there and that the player gets the right message the right number of times.
 * Most tests first save a small world with BuildAndLeave, change its files while it is closed,
 * then load it again. After Load, Read expects one message, closes it and waits for play or the
 * menu; after Enter, tests look at DefaultWnd.IsShowing to prove that nothing more was said. Files
 * must be changed after SaveAndLeave unless the test is about a change during play, since a
 * running game writes them too.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.Hud;
using Tessaly.Menus;
using Tessaly.Saves;
using Tessaly.Texts;
using Tessaly.UI;
using Tessaly.World;
using Xunit.Abstractions;

namespace Tessaly.Tests.Play;

/// <summary>Whole games on a disk that is full, with files that are missing or corrupt, and beside a second game.</summary>
[Collection(ApplicationCollection.Name)]
public sealed class NothingIsLostTests(ITestOutputHelper output) : IDisposable
{
    /// <summary>
    /// Frames to step until an autosave is under way; Autosave then waits for its end.
    /// </summary>
    private const int AutosaveFrames = 610;
    private readonly TestGame _game = new(output);

    private string Home => Path.Combine(_game.Folder, "Home");

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_chest_outlasts_a_walk_on_a_full_disk_and_the_player_is_told_once()
    {
        _game.Enter("Home", GameType.Survival);
        Vector3i cell = _game.FindGround(2, 0) + Vector3i.Up;
        using (FailingDisk.Full())
        {
            _game.Place(BlockSet.CHEST_ID, cell);
            // The chest is filled after placing, so its contents exist only in memory when the
            // disk refuses them.
            ChestAt(cell)![0] = new ItemStack(BlockSet.STONE_ID, 64);
            GoTo(cell + new Vector3i(120, 0, 0));
            // ChestAt gives null once the chunk is away. Without this wait the chest might be
            // found later just because it had never left.
            _game.WaitFor("the chest's chunk to leave", () => ChestAt(cell) == null);
            Read(Language.Get("Game_AUTOSAVE_FAILED"));
            // Time for two more autosaves, which fail as well but must not bring the message back.
            _game.Step(2 * AutosaveFrames);
            Assert.False(DefaultWnd.IsShowing);
            GoTo(cell + new Vector3i(2, 0, 0));
            Assert.Equal(64, ChestAt(cell)![0]!.StackSize);
            // Away again, so that the save on leaving has to include a chest whose chunk is not
            // near the player.
            GoTo(cell + new Vector3i(120, 0, 0));

            _game.Game.QuitToTitle();
            _game.WaitFor("the question", static () => DefaultWnd.IsShowing);
            // Escape must not answer the question: the window is still there to be closed below,
            // after the disk has room again.
            PlayerInput.OnEscapePressed();
        }
        // The left button tries the save again, now outside the using block and so with a working
        // disk. The right button, used in another test, gives the save up.
        Scenes.FindOnly<DialogWnd>().Close(DefaultWnd.Result.LeftButton);
        _game.WaitFor("the menu", static () => TestGame.IsInMenu);
        Assert.NotEqual(0, new SavedGame(Home, "Home").Screenshot.Length);
        _game.Enter("Home");
        GoTo(cell + new Vector3i(2, 0, 0));
        Assert.Equal(64, ChestAt(cell)![0]!.StackSize);
    }

    [Fact]
    public void Who_leaves_on_the_edge_of_a_drop_comes_back_on_it()
    {
        _game.Enter("Home", GameType.Survival);
        // Feet below 64 and eyes above it: the file can't hold that height exactly.
        Vector3i ledge = _game.Player.Position3i with { Y = 62 };
        // Clears 3 columns of 7 cells, so the single stone put back stands alone and a slip would
        // be a fall of several cells.
        for (int x = -1; x <= 1; x++)
            for (int y = -3; y <= 3; y++)
                _game.Map.RemoveBlock(ledge + new Vector3i(x, y, 0));
        _game.Place(BlockSet.STONE_ID, ledge);
        // 0.625 and 0.5 are exact in binary, so the position can be compared for equality. So far
        // out on the stone, a small rounding in the file could be enough to let the player drop.
        Vector3 edge = Vector3i.Map2ScenePosition(ledge) + new Vector3(0.625f, 0.5f, 0f);
        _game.Player.SetPosition(edge);
        _game.Step(30);
        // Proves that the spot holds before the save, so a difference afterwards comes from saving
        // or loading.
        Assert.Equal(edge, _game.Player.SafePosition);

        _game.SaveAndLeave();
        _game.Enter("Home");
        _game.Step(30);
        Assert.Equal(edge, _game.Player.SafePosition);
    }

    [Theory]
    [InlineData(GameType.Creative)]
    [InlineData(GameType.Survival)]
    public void A_program_that_ends_on_the_spot_has_saved_the_world(GameType gameType)
    {
        _game.Enter("Home", gameType);
        Vector3i cell = _game.FindGround(2, 0) + Vector3i.Up;
        _game.Place(BlockSet.GLASS_ID, cell);
        // No SaveAndLeave and no autosave comes before this, so ending the program has to write
        // the glass itself.
        _game.Restart();
        _game.Enter("Home");
        Assert.Equal(BlockSet.GLASS_ID, _game.Map.GetBlockData(cell).Id);
    }

    [Fact]
    public void A_player_may_give_up_a_save_that_fails()
    {
        // The disk stays full until the method ends, so the menu can only be reached without a
        // successful save.
        _game.Enter("Home");
        using FailingDisk disk = FailingDisk.Full();
        _game.Game.QuitToTitle();
        _game.WaitFor("the question", static () => DefaultWnd.IsShowing);
        Scenes.FindOnly<DialogWnd>().Close(DefaultWnd.Result.RightButton);
        _game.WaitFor("the menu", static () => TestGame.IsInMenu);
    }

    [Fact]
    public void The_autosave_sees_what_was_thrown_and_what_a_furnace_did()
    {
        _game.Enter("Home", GameType.Survival);
        Vector3i cell = _game.FindGround(20, 0) + Vector3i.Up;
        Vector3i heap = _game.FindGround(0, 20) + Vector3i.Up;
        _game.Place(BlockSet.FURNACE_ID, cell);
        // The first autosave stores the furnace while it is still empty. What follows changes only
        // its contents and the things lying about, and sets no block, so the second autosave has
        // to notice those changes by themselves.
        Autosave();
        FurnaceAt(cell).Result = new ItemStack(BlockSet.GLASS_ID, 3);
        _game.Map.SurvivalController.AddDroppableItem(new ItemStack(BlockSet.STONE_ID, 64), Vector3i.Map2ScenePosition(heap), isDrop: true);
        Autosave();

        // As after a kill, nothing more is saved.
        Scenes.Load(MenuScene.Name);
        _game.Enter("Home");
        Assert.Equal(3, FurnaceAt(cell).Result!.StackSize);
        Assert.Equal(64,
            _game.Map.OfType<Chunk>().SelectMany(chunk => chunk.Entities).OfType<DroppableItem>().Sum(drop => drop.ItemStack.StackSize));

        FurnaceTileEntity FurnaceAt(Vector3i at) =>
            _game.Map.GetChunk(Chunk.ToChunkPosition(at)).GetChunkBlockTileEntity<FurnaceTileEntity>(at)!;
    }

    [Fact]
    public void An_animal_that_changes_its_chunk_between_two_autosaves_is_there_once()
    {
        // The age serves as a mark to find this one pig among the others. It may change during
        // play, so the check accepts anything above 500,000 and not just the exact number.
        const int mark = 1_000_000;
        _game.Enter("Home", GameType.Survival);
        Vector3 first = Vector3i.Map2ScenePosition(_game.FindGround(20, 0) + Vector3i.Up);
        var pig = (AgeableEntity)EntityList.Instance!.Instantiate("Pig", first);
        pig.GrowingAge = mark;
        Autosave();
        Vector3i second = _game.FindGround(-20, 0) + Vector3i.Up;
        // The first autosave left a record of the pig in its old chunk. If the second wrote only
        // the new chunk, the pig would load twice; if it wrote only the old one, not at all.
        // Assert.Single catches both.
        pig.SetPosition(_game.Map.GetChunk(Chunk.ToChunkPosition(second)), Vector3i.Map2ScenePosition(second));
        Autosave();

        Scenes.Load(MenuScene.Name);
        _game.Enter("Home");
        Assert.Single(_game.Map.OfType<Chunk>().SelectMany(chunk => chunk.Entities).OfType<AgeableEntity>(),
            static animal => animal.GrowingAge > mark / 2);
    }

    [Theory]
    [InlineData("no list")]
    [InlineData("list of another shape")]
    [InlineData("map type")]
    [InlineData("position NaN")]
    [InlineData("position far")]
    [InlineData("position deep")]
    [InlineData("spawn and position")]
    public void What_was_built_outlasts(string damage)
    {
        Vector3i cell = BuildAndLeave(damage == "map type" ? GameType.Creative : GameType.Survival);
        string list = Path.Combine(Home, "saved.chk");
        if (damage == "no list")
            File.Delete(list);
        else if (damage == "list of another shape")
            new NbtFileProcessor()
                .SaveCompressedFile(list, new NbtFile([new NbtCompound("Data") { new NbtList("Coords", new NbtInt("", 1)) }]));
        else
            ChangeLevel(damage);

        _game.Enter("Home");
        // With a damaged position the player may start anywhere, so the glass is looked up only
        // after its land is loaded.
        GoTo(cell + new Vector3i(2, 0, 0));
        Assert.Equal(BlockSet.GLASS_ID, _game.Map.GetBlockData(cell).Id);
    }

    [Fact]
    public void Who_has_no_health_in_a_creative_world_can_act_and_leave()
    {
        BuildAndLeave(GameType.Creative);
        ChangeLevel("health");
        _game.Enter("Home");
        // A health of 0 in the file must not count as death here, or the player would be stuck in
        // a mode that expects none.
        Assert.False(_game.Player.IsDead);
        _game.SaveAndLeave();
    }

    [Fact]
    public void More_than_play_can_make_is_left_out_copied_and_told_of_once()
    {
        _game.Enter("Home", GameType.Survival);
        Vector3i cell = _game.FindGround(2, 0) + Vector3i.Up;
        _game.Place(BlockSet.CHEST_ID, cell);
        ChestAt(cell)![0] = new ItemStack(BlockSet.STONE_ID, 64);
        _game.SaveAndLeave();
        string path = Path.Combine(Home, "region", "r.0.0.mcr");
        // Puts the chest's entry into the record three times, although a cell holds one chest. The
        // returned bytes are what the copy in "Damaged" has to match.
        byte[] file = ChangeRecord(path, Chunk.ToChunkPosition(cell), static level =>
            level.Set(new NbtList("TileEntities", [.. Enumerable.Repeat(level.Query<NbtList>("/Level/TileEntities")[0], 3)])));

        _game.Load("Home");
        Read(Language.Format("Game_TOO_MUCH", "Damaged"));
        _game.SaveAndLeave();
        // Exactly one copy, equal byte for byte to the file as it was before the game repaired it.
        Assert.Equal(file, File.ReadAllBytes(Assert.Single(Directory.GetFiles(Path.Combine(Home, "Damaged")))));
        _game.Enter("Home");
        _game.Step(10);
        Assert.False(DefaultWnd.IsShowing);
        // Leaving out the surplus must not cost the chest itself: one entry stays, with its
        // contents.
        Assert.Equal(64, ChestAt(cell)![0]!.StackSize);
    }

    [Theory]
    [InlineData(GameType.Creative)]
    [InlineData(GameType.Survival)]
    public void No_number_in_a_cell_or_a_stack_upsets_a_game(GameType gameType)
    {
        Vector2i home = Chunk.ToChunkPosition(BuildAndLeave(gameType));
        // A fixed seed makes the same noise in each run, so a failure can be repeated.
        var random = new Random(1);
        ChangeRecord(Path.Combine(Home, "region", "r.0.0.mcr"), home, level =>
        {
            foreach (string name in new[] { "Blocks", "Data", "SkyLight", "BlockLight", "Biomes" })
                random.NextBytes(level.Query<NbtByteArray>("/Level/" + name).Value);
        });

        _game.Enter("Home");
        _game.Step(200);
        foreach (short damage in new short[] { short.MinValue, -1, 17, 300, short.MaxValue })
            for (int id = 0; id <= byte.MaxValue; id++)
            {
                var stack = new ItemStack((byte)id, byte.MaxValue, damage);
                if (!TileEntityRecord.IsUsable(stack))
                    continue;
                // The drop gets its own copy, so nothing that happens to it can alter the stack
                // tried in the inventory, and it is disposed at once so that up to 1280 drops
                // don't pile up.
                if (gameType == GameType.Survival)
                    _game.Map.SurvivalController.AddDroppableItem(
                        stack.Copy(), _game.Player.Position + new Vector3(40f, 0f, 0f), isDrop: false).Dispose();
                // The same stack is put where the game shows or uses it: bag, bar and hand. The
                // single frame below then runs the game with it.
                _game.Player.Inventory.MainInventory[0] = _game.Player.Inventory.HotBar[0] = stack;
                _game.Player.SetCurrentItem(stack);
                _game.Game.Hud.Toolbox.SyncWithInventory();
                Assert.NotNull(stack.DisplayItemName);
                _game.Step();
            }
        _game.SaveAndLeave();
    }

    [Fact]
    public void Land_without_a_level_is_set_aside_before_a_new_world_takes_its_name()
    {
        BuildAndLeave(GameType.Creative);
        byte[] land = File.ReadAllBytes(Path.Combine(Home, "region", "r.0.0.mcr"));
        File.Delete(Path.Combine(Home, "level.dat"));
        _game.Load("Home");
        // The copy lies beside the worlds and not inside "Home", because the whole folder has to
        // make way for the new world of that name.
        string kept = Path.Combine(_game.Folder, "Damaged", "Home");
        Read(Language.Format("Game_WORLD_SET_ASIDE", "Home", kept));
        _game.SaveAndLeave();
        Assert.Equal(land, File.ReadAllBytes(Path.Combine(kept, "region", "r.0.0.mcr")));
    }

    [Theory]
    [InlineData(GameType.Creative, false)]
    [InlineData(GameType.Survival, false)]
    [InlineData(GameType.Survival, true)]
    public void A_corrupt_region_costs_only_its_corrupt_chunks_and_is_told_of_once(GameType gameType, bool isTableEmptied)
    {
        // Announced before the damage is done, since loading the bad chunk is expected to log an
        // error.
        LoggedErrors.Expect("can't be loaded");
        Vector3i cell = BuildAndLeave(gameType);
        string path = Path.Combine(Home, "region", "r.0.0.mcr");
        byte[] file = File.ReadAllBytes(path);
        // The chunk next to the one with the first glass. It holds BuildAndLeave's second glass,
        // which may be lost, while the first must survive.
        Vector2i bad = Chunk.ToChunkPosition(cell) + new Vector2i(1, 0);
        // The file starts with a table of 4-byte big-endian entries, 32 to a row, with the sector
        // number in the upper three bytes. For chunk (1, 0) the entry is at byte 4; a value of
        // 0x00000201 gives sector 2, so byte 8192, and 50 beyond it, at 8242, one bit is flipped.
        file[(System.Buffers.Binary.BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(4 * (bad.X + 32 * bad.Z))) >> 8) * 4096 + 50] ^= 1;
        // Wipes the table only after it was used to find the bad chunk. The chunks then have to be
        // found without it, which adds a message of its own ahead of the one about lost chunks.
        if (isTableEmptied)
            Array.Clear(file, 0, 4096);
        File.WriteAllBytes(path, file);

        _game.Load("Home");
        if (isTableEmptied)
            Read(Language.Format("Game_WORLD_MENDED", "Damaged"));
        Read(Language.Format("Game_CHUNKS_LOST", "Damaged"));
        Assert.Equal(BlockSet.GLASS_ID, _game.Map.GetBlockData(cell).Id);
        _game.SaveAndLeave();
        // The copy has to show the damage as it was, so it must be taken before any repair is
        // written.
        Assert.Contains(Directory.GetFiles(Path.Combine(Home, "Damaged")), copy => File.ReadAllBytes(copy).SequenceEqual(file));
        _game.Enter("Home");
        _game.Step(10);
        Assert.False(DefaultWnd.IsShowing);
    }

    [Theory]
    [InlineData("level.dat", 100, nameof(InvalidDataException))]
    [InlineData("region/r.0.0.mcr", 0, nameof(FileProcessorException))]
    public void A_world_that_cannot_be_opened_says_so_and_is_left_alone(string name, int length, string error)
    {
        LoggedErrors.Expect(error);
        BuildAndLeave(GameType.Creative);
        string path = Path.Combine(Home, name);
        // Cuts the file off: 100 bytes leave a broken level, 0 bytes an empty region file.
        byte[] corrupt = File.ReadAllBytes(path)[..length];
        File.WriteAllBytes(path, corrupt);

        Scenes.Load(GameScene.Name);
        Read(LangResources.Messages.WorldIsCorrupted, thenPlays: false);
        // The refusal must not write anything, so the damaged file stays as it was for whoever
        // wants to rescue it.
        Assert.Equal(corrupt, File.ReadAllBytes(path));
        // A world that failed to open must not keep the next one from starting.
        _game.Enter("Another");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_region_file_that_another_program_takes_away_comes_back_without_a_word(bool isLeaving)
    {
        Vector3i cell = BuildAndLeave(GameType.Survival);
        string path = Path.Combine(Home, "region", "r.0.0.mcr");
        _game.Enter("Home");
        // Taken away while the game is running, so the loss can only be noticed at the next save.
        File.Delete(path);
        _game.Place(BlockSet.GLASS_ID, cell + Vector3i.Up);
        if (!isLeaving)
        {
            Autosave();
            Assert.True(File.Exists(path));
        }
        _game.SaveAndLeave();
        _game.Enter("Home");
        // The upper glass is new, the first one shares its chunk, and the third stands in a chunk
        // that wasn't touched in this session. Only if the file is written whole do all three come
        // back.
        Assert.All(new[] { cell, cell + Vector3i.Up, cell + new Vector3i(Chunk.SizeX, 0, 0) },
            place => Assert.Equal(BlockSet.GLASS_ID, _game.Map.GetBlockData(place).Id));
        Assert.False(DefaultWnd.IsShowing);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_starts_again_waits_for_land_whose_file_is_away(bool isBack)
    {
        Vector3i cell = BuildAndLeave(GameType.Survival);
        string path = Path.Combine(Home, "region", "r.0.0.mcr");
        _game.Enter("Home");
        // Far enough for the land at home to leave the map, so that a new start there has to read
        // the file again.
        GoTo(cell + new Vector3i(2000, 0, 0));
        Autosave();
        Autosave();
        File.Move(path, path + ".away");
        _game.Player.Health = 0;
        _game.WaitFor("death", static () => DieWnd.IsShowing);
        _game.Game.Hud.DieWnd.RespawnBtn.Collider.Click();
        _game.Step(200);
        // Still dead after 200 frames: the respawn waits and doesn't create fresh land over what
        // the missing file holds.
        Assert.True(_game.Player.IsDead);
        if (isBack)
            File.Move(path + ".away", path);
        else
            Read(Language.Format("Game_FILES_MISSING", "r.0.0.mcr"), thenPlays: false);
        if (!isBack)
            return;
        _game.WaitFor("the start", static () => TestGame.IsPlaying);
        // The glass proves that the old land was read and none was made in its place.
        Assert.Equal(BlockSet.GLASS_ID, _game.Map.GetBlockData(cell).Id);
        Assert.True(_game.Map.CanBlockSeeTheSky(_game.Player.Position3i));
    }

    /// <summary>The folder is synchronised, file by file, while the player goes on here.</summary>
    [Theory]
    [InlineData("level.dat")]
    [InlineData("region/r.0.0.mcr")]
    public void Land_chests_and_belongings_go_on_as_they_were_left_on_another_machine(string firstFile)
    {
        Vector3i glass = BuildAndLeave(GameType.Survival), chest = glass + Vector3i.Up;
        _game.Enter("Home");
        _game.Place(BlockSet.CHEST_ID, chest);
        ChestAt(chest)![0] = new ItemStack(BlockSet.DIAMOND_BLOCK_ID, 64);
        _game.SaveAndLeave();
        string laptop = Path.Combine(_game.Folder, "Laptop");
        new DirectoryInfo(Home).CopyTo(new DirectoryInfo(laptop), [""]);
        _game.Enter("Laptop");
        // On the other machine the blocks move from the chest into the bag. They must never be
        // seen in both places, or in neither, once the files arrive here.
        _game.Player.Inventory.MainInventory[3] = ChestAt(chest)![0];
        ChestAt(chest)![0] = null;
        _game.SaveAndLeave();

        _game.Enter("Home");
        Vector3i built = glass + new Vector3i(-2 * Chunk.SizeX, 1, 0);
        _game.Place(BlockSet.GLASS_ID, built);
        _game.Player.Inventory.MainInventory[4] = new ItemStack(BlockSet.DIRT_ID, 1);
        Autosave();
        // The file named by the test arrives first, then both in a fixed order, so one row begins
        // with the level and the other with the land. The autosave after each copy makes the game
        // meet a folder that is only half up to date.
        foreach (string file in (string[])[firstFile, "level.dat", "region/r.0.0.mcr"])
        {
            File.Copy(Path.Combine(laptop, file), Path.Combine(Home, file), overwrite: true);
            Autosave();
        }
        Read(Language.Get("Game_PLAYED_ELSEWHERE"));
        for (int day = 0; day < 2; day++)
        {
            // Chest and bag are as the laptop left them, but the glass built here meanwhile stays.
            // The second round checks the same after a save and a new load.
            Assert.Equal((null, 64, BlockSet.GLASS_ID),
                (ChestAt(chest)![0], _game.Player.Inventory.MainInventory[3]?.StackSize, _game.Map.GetBlockData(built).Id));
            _game.SaveAndLeave();
            _game.Enter("Home");
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    [InlineData(false, true)]
    [InlineData(true, true)]
    public void A_world_that_lacks_a_region_file_is_opened_without_it_only_by_who_has_been_told(bool isBack, bool wasCopyBrokenOff = false)
    {
        Vector3i cell = BuildAndLeave(GameType.Survival);
        string path = Path.Combine(Home, "region", "r.0.0.mcr");
        File.Move(path, path + ".away");
        // A copying program that was cut short leaves empty files. They are to be treated like
        // missing ones, with the same message.
        if (wasCopyBrokenOff)
            Array.ForEach([path, Path.Combine(Home, "saved.chk")], static file => File.WriteAllBytes(file, []));
        _game.Load("Home");
        Read($"{Language.Format("Game_FILES_MISSING", "r.0.0.mcr")} {Language.Get("Game_NEW_LAND_INSTEAD")}", thenPlays: false);
        // Overwriting is needed for the rows in which an empty file already lies at this path.
        if (isBack)
            File.Move(path + ".away", path, overwrite: true);
        // Having been told once, the player gets in without a message, both at once and after a
        // restart. Without the file the glass is gone and its cell reads 0.
        for (int i = 0; i < 2; i++)
        {
            _game.Enter("Home");
            _game.Step(10);
            Assert.False(DefaultWnd.IsShowing);
            Assert.Equal(isBack ? BlockSet.GLASS_ID : 0, _game.Map.GetBlockData(cell).Id);
            _game.SaveAndLeave();
            _game.Restart();
        }
    }

    [Fact]
    public void A_damaged_world_waits_until_there_is_room_for_a_copy_of_it()
    {
        LoggedErrors.Allow(FailingDisk.Message);
        Vector3i cell = BuildAndLeave(GameType.Creative);
        string path = Path.Combine(Home, "region", "r.0.0.mcr");
        byte[] file = File.ReadAllBytes(path);
        // Clears the table entries 128 to 255: at 4 bytes each and 32 to a row, those are the
        // chunks with Z from 4 to 7.
        file.AsSpan(512, 512).Clear();
        File.WriteAllBytes(path, file);
        using (FailingDisk.Full())
        {
            _game.Load("Home");
            Read(Language.Get("SinglePlayerWnd_FILES_FAILED"), thenPlays: false);
        }
        // Without room for a copy the game must not mend the file, as the damaged state would then
        // be lost for good.
        Assert.Equal(file, File.ReadAllBytes(path));
        _game.Load("Home");
        Read(Language.Format("Game_WORLD_MENDED", "Damaged"));
        Assert.Equal((BlockSet.GLASS_ID, new Vector2i(7, 7)), (_game.Map.GetBlockData(cell).Id, FileProcessor.Instance.ChunkProcessor.GetMapSize()));
    }

    [Fact]
    public void A_world_belongs_to_one_game_at_a_time()
    {
        _game.Enter("Home");
        Assert.True(WorldLock.IsTaken(Home));
        _game.SaveAndLeave();

        // The test holds the lock here in place of a second game.
        using (WorldLock.TryTake(Home))
        {
            DateTime saved = File.GetLastWriteTimeUtc(Path.Combine(Home, "level.dat"));
            _game.Load("Home");
            Read(Language.Get("Game_WORLD_IS_OPEN"), thenPlays: false);
            Assert.Throws<IOException>(() => WorldFolders.Delete(Home));
            // An unchanged write time shows that neither the refused load nor the refused deletion
            // touched the level.
            Assert.Equal(saved, File.GetLastWriteTimeUtc(Path.Combine(Home, "level.dat")));
        }
        _game.Enter("Home");
    }

    /// <summary>
    /// Leaves a saved world with two pieces of glass, one at the returned cell and one a chunk
    /// further along X. Tests can thus damage one chunk and look for the other.
    /// </summary>
    private Vector3i BuildAndLeave(GameType gameType)
    {
        _game.Enter("Home", gameType);
        Vector3i cell = _game.FindGround(2, 0) + Vector3i.Up;
        _game.Place(BlockSet.GLASS_ID, cell);
        _game.Place(BlockSet.GLASS_ID, cell + new Vector3i(Chunk.SizeX, 0, 0));
        _game.SaveAndLeave();
        return cell;
    }

    /// <summary>Returns the region file as it is then.</summary>
    private static byte[] ChangeRecord(string path, Vector2i chunk, Action<NbtCompound> change)
    {
        var files = new NbtFileProcessor();
        RegionFile region = RegionFile.Load(path)!;
        NbtFile record = files.LoadFile(region, chunk)!;
        change(record.Query<NbtCompound>("//Level"));
        files.SaveFile(region, chunk, record);
        File.WriteAllBytes(path, region.Contents);
        return File.ReadAllBytes(path);
    }

    private void ChangeLevel(string damage)
    {
        var files = new NbtFileProcessor();
        string path = Path.Combine(Home, "level.dat");
        NbtFile level = files.LoadFile(path);
        // The pair is used only by the branches that change the position. Its default, NaN and
        // infinity, serves both "position NaN" and "spawn and position"; the latter also gets an
        // impossible spawn height.
        NbtCompound data = level.Query<NbtCompound>("//Data");
        (double x, double y) = damage switch
        {
            "position far" => (1e30, 70d),
            "position deep" => (60d, -1e9),
            _ => (double.NaN, double.PositiveInfinity),
        };
        if (damage == "map type")
            data.Set(new NbtInt("MapType", 7));
        else if (damage == "health")
            level.Query<NbtCompound>("//Data/Player").Set(new NbtShort("Health", 0));
        else
            level.Query<NbtCompound>("//Data/Player")
                .Set(new NbtList("Pos", new NbtDouble("", x), new NbtDouble("", y), new NbtDouble("", 60d)));
        if (damage == "spawn and position")
            data.Set(new NbtInt("SpawnY", int.MinValue));
        files.SaveCompressedFile(path, level);
    }

    /// <summary>
    /// Compares the whole text, so a message with the right key but a wrong file name fails.
    /// Waiting for play or the menu at the end keeps the next step from running into a change of
    /// scene.
    /// </summary>
    private void Read(string text, bool thenPlays = true)
    {
        _game.WaitFor("the message", static () => DefaultWnd.IsShowing);
        MessageWnd window = Scenes.FindOnly<MessageWnd>();
        Assert.Equal(text, window.TextLabel.Text);
        window.Close(DefaultWnd.Result.LeftButton);
        _game.WaitFor("what follows the message", () => thenPlays ? TestGame.IsPlaying : TestGame.IsInMenu);
    }

    /// <summary>
    /// Holds the player in place until the land around has come. It doesn't wait for background
    /// work to finish, so a save may still be running afterwards.
    /// </summary>
    private void GoTo(Vector3i cell)
    {
        _game.WaitFor("the land there", () =>
        {
            _game.Player.SetPosition(cell);
            return Vector2i.Directions.All(side => _game.Map.IsChunkPresent(Chunk.ToChunkPosition(cell) + side));
        });
    }

    /// <summary>
    /// Both parts are needed: the frames let a save start, and the wait lets its files reach the
    /// disk before a test changes or reads them.
    /// </summary>
    private void Autosave()
    {
        _game.Step(AutosaveFrames);
        _game.WaitFor("the end of the save", static () => ThreadProcessor.Instance is { IsIdle: true });
    }

    /// <summary>
    /// Looks the chest up anew at each call, because a chunk that comes back, or a world loaded
    /// again, has other objects than before.
    /// </summary>
    private ChestTileEntity? ChestAt(Vector3i cell) =>
        _game.Map.GetChunk(Chunk.ToChunkPosition(cell)).GetChunkBlockTileEntity<ChestTileEntity>(cell);
}
