/*
 * Turns the level's properties back into tags, for the level file or for a caller that wants the
 * bytes. Save and Pack both go through UpdateTree, which changes the tree that Load or an earlier
 * save left in _file, or fills a new one when there is none. Both ways end in SetCommonValues,
 * which writes the values they share. The conversions of position, rotation and slots have to stay
 * the exact reverse of those in loading.
 */
using Tessaly.Blocks;
using Tessaly.Foundation;

namespace Tessaly.Saves;

public sealed partial class Level
{
    /// <summary>Writes everything into the level file. What other programs stored there stays.</summary>
    public void Save() => _nbtFileProcessor.SaveCompressedFile(SavedGame.LevelFile.FullName, UpdateTree());

    /// <summary>The contents of the level file, for a save that writes them together with others.</summary>
    internal byte[] Pack() => _nbtFileProcessor.Pack(UpdateTree());

    /// <summary>When the player's belongings have last changed, in seconds since 1970.</summary>
    internal static long GetLastPlayed(byte[] file) =>
        new NbtFileProcessor().LoadFile(new MemoryStream(file)).TryQuery<NbtLong>("//Data/LastPlayed")?.Value ?? 0;

    public static NbtCompound CreateInventoryItem(byte index, ItemStack stack, int hotkeySlot)
    {
        NbtCompound tag = TileEntityRecord.CreateItemTag(index, stack);
        // A negative number means that the stack isn't in the hotbar. The tag is then left out,
        // and ReadInventory puts the stack into its main slot only.
        if (hotkeySlot >= 0)
            tag.Add(new NbtByte("HotkeySlot", (byte)hotkeySlot));
        return tag;
    }

    /// <summary>
    /// The compound has no name, as elements of a list have none. The names inside are those that
    /// ReadEffects asks for.
    /// </summary>
    public static NbtCompound CreateActiveEffectsItem(PotionEffect effect) =>
        [new NbtByte("Id", effect.PotionId), new NbtInt("Duration", effect.Duration), new NbtByte("Amplifier", effect.Amplifier)];

    /// <summary>
    /// Serves the world's spawn and the player's bed, which use the same names in different
    /// compounds. ReadSpawn ignores a position unless all three are there.
    /// </summary>
    private static void SetSpawn(NbtCompound tag, Vector3i spawn)
    {
        tag.Set(new NbtInt("SpawnX", spawn.X));
        tag.Set(new NbtInt("SpawnY", spawn.Y));
        tag.Set(new NbtInt("SpawnZ", spawn.Z));
    }

    private NbtFile UpdateTree()
    {
        // The new tree is remembered before it is filled, so only the first save uses Fill. Later
        // ones go through Update until Init forgets the tree.
        if (_file == null)
            Fill(_file = new NbtFile());
        else
            Update(_file);
        return _file;
    }

    /// <summary>Writes a world's first level file, in which the player is well whatever happened before.</summary>
    private void Fill(NbtFile file)
    {
        // Many of these values only hold a place until SetCommonValues replaces them. Time has to
        // be here all the same, because SetCommonValues writes it only where the tag exists
        // already; GameType is here so that it is written for every kind of game.
        NbtCompound data = new("Data")
        {
            new NbtLong("Time", Time),
            new NbtLong("LastPlayed", 0),
            new NbtInt("SpawnX", 0),
            new NbtInt("SpawnY", 0),
            new NbtInt("SpawnZ", 0),
            new NbtString("LevelName", SavedGame.GameName),
            new NbtLong("SizeOnDisk", 0),
            new NbtLong("RandomSeed", Seed),
            new NbtInt("MapType", -1),
            new NbtInt("MobType", -1),
            new NbtInt("GameType", 0),
        };
        // SetCommonValues replaces the empty Pos and Rotation lists, but not the health and the
        // four food values. Those stay full in the first file, whatever the properties say.
        NbtCompound player = new("Player")
        {
            new NbtLong("SleepTimer", 0),
            new NbtList("Motion", new NbtDouble("", 0), new NbtDouble("", 0), new NbtDouble("", 0)),
            new NbtByte("OnGround", 0),
            new NbtShort("HurtTime", 0),
            new NbtShort("Health", FullHealth),
            new NbtShort("foodLevel", FullHealth),
            new NbtFloat("foodSaturationLevel", FullHealth),
            new NbtFloat("foodExhaustionLevel", 0f),
            new NbtInt("foodTimer", 0),
            new NbtInt("Dimension", 0),
            new NbtShort("Air", 300),
            new NbtList("Inventory", NbtTagType.Compound),
            new NbtList("ActiveEffects", NbtTagType.Compound),
            new NbtShort("CurrentItem", -1),
            new NbtList("Pos", NbtTagType.Double),
            new NbtInt("SpawnX", 0),
            new NbtInt("SpawnY", 0),
            new NbtInt("SpawnZ", 0),
            new NbtShort("AttackTime", 0),
            new NbtByte("Sleeping", 0),
            new NbtShort("Fire", 0),
            new NbtFloat("FallDistance", 0f),
            new NbtList("Rotation", NbtTagType.Float),
            new NbtInt("Score", 0),
            new NbtShort("DeathTime", 0),
        };
        data.Add(player);
        file.RootTag.Add(data);
        SetCommonValues(data, player);
    }

    private void Update(NbtFile file)
    {
        NbtCompound data = file.Query<NbtCompound>("//Data");
        NbtCompound player = file.Query<NbtCompound>("//Data/Player");
        // Health and food come from the properties only here, when a tree exists already. That is
        // the difference from Fill.
        player.Set(new NbtShort("Health", (short)Health));
        player.Set(new NbtShort("foodLevel", FoodLevel));
        player.Set(new NbtFloat("foodSaturationLevel", FoodSaturationLevel));
        player.Set(new NbtFloat("foodExhaustionLevel", FoodExhaustionLevel));
        player.Set(new NbtInt("foodTimer", FoodTimer));
        SetCommonValues(data, player);
    }

    private void SetCommonValues(NbtCompound data, NbtCompound player)
    {
        // A file that came without the time stays without it.
        if (data.Contains<NbtLong>("/Data/Time"))
            data.Set(new NbtLong("Time", Time));
        // The oldest worlds are creative without saying so. Saved with this version's number, they have to say it.
        if (data.Contains<NbtInt>("/Data/GameType"))
            data.Set(new NbtInt("GameType", (int)Globals.GameType));
        else if (GameType == GameType.Creative)
            data.Set(new NbtInt("GameType", (int)GameType));
        // Written even where the file had no spawn, so the fallback that ReadPlace took from the
        // player's position becomes fixed with the first save.
        SetSpawn(data, SpawnWorldPosition);
        data.Set(new NbtInt("MapType", (int)MapType));
        data.Set(new NbtInt("MobType", (int)MobType));

        // Earlier versions keep it at 0, or as it is.
        player.Set(new NbtLong("SleepTimer", SleptSince));
        SetPlace(player);
        SetSpawn(player, SpawnBedPosition);
        // The reverse of Read, where 1 means that the player doesn't fly.
        player.Set(new NbtByte("OnGround", (byte)(IsGravity ? 1 : 0)));
        player.Set(new NbtShort("CurrentItem", (short)CurrentItem));
        // The new list has to be compared before it replaces the old one below, or no change would
        // ever be seen.
        NbtList inventory = CreateInventory();
        // Compares the packed bytes, so a different order of the same stacks also counts as a
        // change. Armour is part of the list, effects aren't. In a new world with nothing in the
        // inventory both lists are empty, and LastPlayed stays 0.
        if (!NbtWriter.ToBytes([inventory]).SequenceEqual(NbtWriter.ToBytes([player.TryQuery<NbtList>("/Player/Inventory")])))
            data.Set(new NbtLong("LastPlayed", RegionFile.GetTimeAfter((int)(data.TryQuery<NbtLong>("/Data/LastPlayed")?.Value ?? 0))));
        player.Set(inventory);
        player.Set(CreateActiveEffects());
        // From now on the file counts as a newer one, as 2.9 is above 1.2. The next load therefore
        // looks for the rotation and the kind of game, which have to be written along with this
        // number.
        data.Set(new NbtString("BuildVersion", CurrentBuildVersion));
    }

    private void SetPlace(NbtCompound player)
    {
        // Undoes ReadPlace: the scene's (-10, 64, 10) is written as (10.5, 65.7, 10.5).
        player.Set(new NbtList("Pos",
            new NbtDouble("", HalfCell - PlayerPosition.X),
            new NbtDouble("", PlayerPosition.Y + EyeHeight),
            new NbtDouble("", PlayerPosition.Z + HalfCell)));
        Vector3 angles = Rotations.ToEuler(PlayerRotation);
        // Angles of 30 degrees about X and 90 about Y become the list -1.571, 0.524. The angle
        // about Z isn't stored, and loading takes it as 0.
        player.Set(new NbtList("Rotation",
            new NbtFloat("", -angles.Y * Rotations.DegreesToRadians), new NbtFloat("", angles.X * Rotations.DegreesToRadians)));
    }

    private NbtList CreateInventory()
    {
        // The element type is given outright, since an empty list has no element to take it from.
        var list = new NbtList("Inventory", NbtTagType.Compound);
        // Without a hotbar the main slots aren't written either. Otherwise a stack in main slot 12
        // that is also hotbar entry 2 gets index 12 and HotkeySlot 2; IndexOf gives -1 for one
        // that isn't in the hotbar.
        if (MainInventory is { } main && HotBar is { } hotBar)
            for (int i = 0; i < main.Length; i++)
                if (main[i] is { } stack)
                    list.Add(CreateInventoryItem((byte)i, stack, Array.IndexOf(hotBar, stack)));
        // With no armour array the comparison with null is false, and the loop doesn't run. Index
        // 1 is written as slot 101, and the highest, 103, still fits a byte.
        for (int i = 0; i < ArmorInventory?.Length; i++)
            if (ArmorInventory[i] is { } stack)
                list.Add(CreateInventoryItem((byte)(FirstArmorSlot + i), stack, -1));
        return list;
    }

    private NbtList CreateActiveEffects()
    {
        var list = new NbtList("ActiveEffects", NbtTagType.Compound);
        // A level that never had effects set writes an empty list, which replaces the one in the
        // tree.
        foreach (PotionEffect effect in ActiveEffects ?? [])
            list.Add(CreateActiveEffectsItem(effect));
        return list;
    }
}
