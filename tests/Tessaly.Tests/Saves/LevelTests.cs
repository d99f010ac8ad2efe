/*
 * Checks what a world keeps beside its chunks: level.dat with the player, the inventory and the
 * kind of game, and the list of saved chunks. A test either saves a running game or lets
 * WriteLevel make a level by hand, and then calls Restart so that Level is read from the file.
 * Saved looks at the raw tags, which matters where the file and the game express a value
 * differently. The game's state is partly static, so the class belongs to the application
 * collection.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Saves;

namespace Tessaly.Tests.Saves;

[Collection(ApplicationCollection.Name)]
public sealed class LevelTests : IDisposable
{
    private readonly TestSave _save = new();

    private string LevelPath => Path.Combine(_save.Folder, "level.dat");

    private Level Level => _save.Level;

    public void Dispose() => _save.Dispose();

    [Fact]
    public void A_new_world_has_no_place_yet()
    {
        Assert.Equal((false, -1, -Vector3.One, MapType.Saved), (Level.Exists, Level.CurrentItem, Level.PlayerPosition, Level.MapType));
        Assert.Null(Level.MainInventory);
    }

    [Fact]
    public void The_player_comes_back_as_it_was()
    {
        var player = _save.Game.Player;
        // One and the same stack lies in the main inventory and the hot bar. After loading it has
        // to be one object again, not two equal ones, or using up one would leave the other full.
        var tool = new ItemStack(4, 30);
        player.Inventory.MainInventory[5] = tool;
        player.Inventory.HotBar[2] = tool;
        player.Inventory.ArmorInventory[1] = new ItemStack(86, 1);
        player.SetCurrentItem(tool);
        player.AddPotionEffect(new PotionEffect(Potion.Poison.Id, 300, 1));
        player.SpawnBedPosition = new Vector3i(4, 65, -7);
        player.Health = 11;
        _save.Save();
        // Player/Health reads 20 although the player has 11; Level.Health must nevertheless give
        // 11 after the restart.
        Assert.Equal((20, 20), (Saved<NbtShort>("Player/Health").Value, Saved<NbtShort>("Player/foodLevel").Value));
        // Saves again over an existing level, so that the values must also survive being replaced.
        _save.Save();

        _save.Restart();
        Assert.Equal((11, 2, 4, 30), (Level.Health, Level.CurrentItem, Level.MainInventory![5]!.ItemId, Level.MainInventory[5]!.StackSize));
        Assert.Same(Level.MainInventory[5], Level.HotBar![2]);
        Assert.Equal((86, 4), (Level.ArmorInventory![1]!.ItemId, Level.ArmorInventory.Length));
        Assert.Equal((Potion.Poison.Id, 1), (Level.ActiveEffects![0].PotionId, Level.ActiveEffects[0].Amplifier));
        Assert.Equal((new Vector3i(4, 65, -7), 5, MapType.Random, GameType.Survival),
            (Level.SpawnBedPosition, Level.Seed, Level.MapType, Level.GameType));
    }

    [Fact]
    public void Files_tell_where_the_eyes_are_and_the_look_in_radians()
    {
        _save.Save();
        Level.PlayerPosition = new Vector3(10.25f, 64f, -3.5f);
        Level.PlayerRotation = Rotations.FromEuler(30f, 90f, 0f);
        Level.Save();
        NbtList position = Saved<NbtList>("Player/Pos");
        // The file holds 0.5 - 10.25 = -9.75 for X, 64 + 1.7 = 65.7 for the height of the eyes and
        // -3.5 + 0.5 = -3 for Z. The height is worked out as a float, hence the cast from 65.7f.
        Assert.Equal((-9.75, (double)65.7f, -3.0), (position.Get<double>(0), position.Get<double>(1), position.Get<double>(2)));
        NbtList rotation = Saved<NbtList>("Player/Rotation");
        // The turn comes first and with its sign changed: 90 degrees become -1.5708, while the
        // tilt of 30 degrees becomes 0.5236.
        Assert.Equal((-1.5708f, 0.5236f), (MathF.Round(rotation.Get<float>(0), 4), MathF.Round(rotation.Get<float>(1), 4)));
        _save.Restart();
        // Taking 1.7 off again as a float gives 63.999996 and not 64.
        Assert.Equal(new Vector3(10.25f, 63.999996f, -3.5f), Level.PlayerPosition);
        Vector3 angles = Rotations.ToEuler(Level.PlayerRotation);
        Assert.Equal((30, 90, 0), (MathF.Round(angles.X), MathF.Round(angles.Y), MathF.Round(angles.Z)));
    }

    [Theory]
    [InlineData(null, GameType.Creative, false)]
    [InlineData("1.2_u", GameType.Creative, false)]
    [InlineData("1.3_u", GameType.Survival, true)]
    [InlineData("2.9_u", GameType.Survival, true)]
    [InlineData("_J", GameType.Survival, true)]
    [InlineData("_j", GameType.Creative, false)]
    public void Older_versions_knew_neither_look_nor_survival(string? version, GameType gameType, bool hasRotation)
    {
        // The tag GameType is 0 in every case, so the version alone decides. The cases _J and _j
        // differ only in case and fall on different sides, so the comparison has to respect it.
        WriteLevel(version, new NbtInt("GameType", 0));
        _save.Restart();
        // WriteLevel stores a rotation each time; Identity therefore means that it was passed
        // over.
        Assert.Equal((gameType, hasRotation), (Level.GameType, Level.PlayerRotation != Quaternion.Identity));
    }

    [Fact]
    public void An_old_world_stays_creative_and_keeps_what_others_stored()
    {
        WriteLevel("1.2_u", new NbtString("generatorName", "islands"));
        _save.Restart();
        // This save raises the version to 2.9_u, by which a world without a kind would be for
        // survival. Creative must therefore be written down, and the unknown generatorName carried
        // along.
        _save.Save();
        _save.Restart();
        Assert.Equal(("2.9_u", GameType.Creative), (Level.BuildVersion, Level.GameType));
        Assert.Equal("islands", Saved<NbtString>("generatorName").Value);
    }

    [Fact]
    public void A_newer_world_that_names_no_kind_is_for_survival()
    {
        WriteLevel("2.9_u");
        _save.Restart();
        Assert.Equal(GameType.Survival, Level.GameType);
    }

    [Fact]
    public void Slots_are_read_by_their_numbers()
    {
        // Slot 101 is armour slot 1, and 35 lies in the main inventory. The id 300 comes back as
        // 44, which is 256 less.
        WriteLevel("2.9_u", Item(101, 300), Item(35, 4));
        _save.Restart();
        Assert.Equal((44, 4), (Level.ArmorInventory![1]!.ItemId, Level.MainInventory![35]!.ItemId));
        // Slot 104 lies beyond the four armour slots and 36 beyond the main inventory, while 254
        // is an id that is not accepted. Only the stack in slot 2 may remain.
        WriteLevel("2.9_u", Item(104, 4), Item(36, 4), Item(1, 254), Item(2, 4));
        _save.Restart();
        Assert.Same(Level.MainInventory[2], Assert.Single(Level.MainInventory.Concat(Level.ArmorInventory), stack => stack != null));

        static NbtCompound Item(byte slot, short id) =>
            [new NbtByte("Slot", slot), new NbtShort("id", id), new NbtByte("Count", 1), new NbtShort("Damage", 0)];
    }

    [Fact]
    public void The_list_of_saved_chunks_holds_each_once()
    {
        _save.Save();
        Assert.Equal((NbtTagType.Byte, 0), (Coords().ElementType, Coords().Count));
        _save.Save(new Vector2i(0, 0), new Vector2i(1, -1));
        _save.Restart();
        // The chunk (1, -1) is already in the list from before the restart, so the list has to be
        // read back and not just extended.
        _save.Save(new Vector2i(1, -1));
        Assert.Equal([(0, 0), (1, -1)], Coords().Cast<NbtList>().Select(static pair => (pair.Get<int>(0), pair.Get<int>(1))).Order());

        // A world that is saved whole needs no list.
        Globals.MapType = MapType.Saved;
        _save.Save();
        Assert.False(File.Exists(Path.Combine(_save.Folder, "saved.chk")));

        NbtList Coords() =>
            new NbtFileProcessor().LoadFile(Path.Combine(_save.Folder, "saved.chk")).Query<NbtList>("//Data/Coords");
    }

    /// <summary>
    /// Reads the file anew at each call and goes past Level, so it shows what is really on the
    /// disk.
    /// </summary>
    private T Saved<T>(string path) where T : NbtTag => new NbtFileProcessor().LoadFile(LevelPath).Query<T>("//Data/" + path);

    /// <summary>
    /// Makes a level with a fixed place and look. A null version leaves the tag out, as in the
    /// oldest worlds; compounds go into the inventory as items, and other tags go straight into
    /// Data.
    /// </summary>
    private void WriteLevel(string? version, params NbtTag[] tags)
    {
        // The element type is given because the list may stay empty and then has no item to take
        // it from.
        var inventory = new NbtList("Inventory", NbtTagType.Compound);
        var data = new NbtCompound("Data")
        {
            new NbtCompound("Player")
            {
                new NbtList("Pos", new NbtDouble("", 1), new NbtDouble("", 70), new NbtDouble("", 1)),
                new NbtList("Rotation", new NbtFloat("", 1), new NbtFloat("", 0)),
                inventory,
            },
        };
        if (version != null)
            data.Add(new NbtString("BuildVersion", version));
        foreach (NbtTag tag in tags)
            if (tag is NbtCompound item)
                inventory.Add(item);
            else
                data.Add(tag);
        new NbtFileProcessor().SaveCompressedFile(LevelPath, new NbtFile([data]));
    }
}
