/*
 * Fills the level's properties from the tree of tags in the level file. Load forgets the tree of
 * an earlier load, parses the file, keeps the new tree in _file for the next save to change, and
 * hands it to Read. Read has to start with the build version, because that decides whether the
 * rotation and the kind of game are taken from the file. It has to end with MendNumbers, which
 * brings the raw values into range and adds to the IsPartlyLoaded flag that ReadInventory sets.
 */
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;

namespace Tessaly.Saves;

public sealed partial class Level
{
    /// <summary>Takes everything from the level file, or the values of a new world when there is none.</summary>
    /// <exception cref="FileProcessorException">The file is corrupt.</exception>
    public void Load()
    {
        Init();
        // This stays when the file has no MapType tag, since Read then falls back on the present
        // value.
        MapType = MapType.Saved;
        if (!Exists)
        {
            // Without a file only these two and MapType are set. Everything else keeps what it
            // held, so the inventories and effects may still be null when the world is first
            // saved.
            CurrentItem = -1;
            PlayerPosition = -Vector3.One;
            return;
        }
        try
        {
            // The tree is kept whole, so that tags nobody reads here survive the next save.
            _file = _nbtFileProcessor.LoadFile(SavedGame.LevelFile.FullName);
            Read(_file);
        }
        catch (Exception error) when (!Disk.IsFailure(error))
        {
            // What Disk.IsFailure accepts goes to the caller as it is. Any other error, also one
            // from a tag that Read can't convert, counts as corruption and keeps its cause as the
            // inner exception.
            throw new FileProcessorException($"The level file of {SavedGame.GameName} is corrupt: {error.Message}", error);
        }
    }

    /// <summary>
    /// A missing list gives no elements. The cast is lazy, so an element of another kind fails only
    /// while the caller enumerates.
    /// </summary>
    private static IEnumerable<NbtCompound> Compounds(NbtFile file, string path) =>
        file.TryQuery<NbtList>(path)?.Cast<NbtCompound>() ?? [];

    /// <summary>
    /// Needs all three coordinates; a position with one missing counts as none, and the caller
    /// chooses the substitute.
    /// </summary>
    private static Vector3i? ReadSpawn(NbtFile file, string path) =>
        file.TryQuery<NbtInt>(path + "/SpawnX") is { } x && file.TryQuery<NbtInt>(path + "/SpawnY") is { } y
        && file.TryQuery<NbtInt>(path + "/SpawnZ") is { } z
            ? new Vector3i(x.Value, y.Value, z.Value)
            : null;

    private void Read(NbtFile file)
    {
        BuildVersion = file.TryQuery<NbtString>("//Data/BuildVersion")?.Value;
        bool isNewer = BuildVersion != null && GetVersionPlatform().HasNewerLevelFile;
        ReadPlace(file, isNewer);

        Seed = (int)(file.TryQuery<NbtLong>("//Data/RandomSeed")?.Value ?? Seed);
        // The casts to enums check nothing, so undefined numbers get as far as MendNumbers.
        MapType = (MapType?)file.TryQuery<NbtInt>("//Data/MapType")?.Value ?? MapType;
        MobType = (MobType?)file.TryQuery<NbtInt>("//Data/MobType")?.Value ?? MobType;
        IsGravity = file.TryQuery<NbtByte>("//Data/Player/OnGround") is { } grounded ? grounded.Value == 1 : IsGravity;
        // A file without a version is creative. One of version "2.9_u" that lacks the tag is
        // survival.
        GameType = isNewer ? (GameType?)file.TryQuery<NbtInt>(GameTypePath)?.Value ?? GameType.Survival : GameType.Creative;
        Time = file.TryQuery<NbtLong>("//Data/Time")?.Value ?? Time;
        SleptSince = file.TryQuery<NbtLong>("//Data/Player/SleepTimer")?.Value ?? 0;
        CurrentItem = file.TryQuery<NbtShort>("//Data/Player/CurrentItem")?.Value ?? CurrentItem;
        Health = file.TryQuery<NbtShort>("//Data/Player/Health")?.Value ?? FullHealth;
        ReadFood(file);
        ReadInventory(file);
        ReadEffects(file);
        MendNumbers();
    }

    /// <summary>A world may come from anybody, so no number of it is trusted. Whether the player stands inside it is for the game to say.</summary>
    private void MendNumbers()
    {
        // Has to come before the replacements below, which would hide the unknown kinds. The |=
        // keeps what ReadInventory found.
        IsPartlyLoaded |= !Enum.IsDefined(GameType) || !Enum.IsDefined(MapType);
        // The kinds that keep most: survival keeps the inventory, and a creative world is saved whole.
        if (!Enum.IsDefined(GameType))
            GameType = GameType.Survival;
        // Relies on the mended GameType: an unknown kind of game is survival by now, and so leads
        // to Random here.
        if (!Enum.IsDefined(MapType))
            MapType = GameType == GameType.Creative && !SavedGame.SavedChunks.Exists ? MapType.Saved : MapType.Random;
        if (!Enum.IsDefined(MobType))
            MobType = MobType.Normal;
        // One test covers all four components: a NaN or infinity in any of them spoils the sum. So
        // does a huge number, as 1e20 squared is beyond the range of a float.
        if (!float.IsFinite(PlayerRotation.LengthSquared()))
            PlayerRotation = Quaternion.Identity;
        // Half the range is left free, so that adding ticks to the time doesn't overflow soon.
        Time = Time is >= 0 and < long.MaxValue / 2 ? Time : 0;
        // Compares with the mended Time, so the order matters: where Time fell back to 0, a
        // positive SleptSince does too.
        SleptSince = SleptSince >= 0 && SleptSince <= Time ? SleptSince : 0;
        Health = Math.Clamp(Health, 0, FullHealth);
        FoodLevel = Math.Clamp(FoodLevel, (short)0, FullHealth);
        // NaN fails both comparisons and becomes 0, whereas Math.Clamp would return it. A value of
        // 25 also becomes 0, not 20.
        FoodSaturationLevel = FoodSaturationLevel is >= 0f and <= FullHealth ? FoodSaturationLevel : 0f;
        FoodExhaustionLevel = FoodExhaustionLevel is >= 0f and <= FullHealth ? FoodExhaustionLevel : 0f;
        FoodTimer = Math.Clamp(FoodTimer, 0, PlayerEntity.UpdateTickCount);
        // Too high an entry selects nothing instead of the last one, and -5 becomes -1.
        CurrentItem = CurrentItem < InventoryPlayer.MaxHotBarSize ? Math.Max(CurrentItem, -1) : -1;
        ActiveEffects!.RemoveAll(static effect => Potion.GetPotion(effect.PotionId) == null);
    }

    private void ReadPlace(NbtFile file, bool hasRotation)
    {
        // The file holds radians, the turn about Y first and negated, then the one about X.
        // SetPlace writes the reverse.
        if (hasRotation && file.TryQuery<NbtList>("//Data/Player/Rotation") is { } rotation)
            PlayerRotation = Rotations.FromEuler(rotation.Get<float>(1) * Rotations.RadiansToDegrees, -rotation.Get<float>(0) * Rotations.RadiansToDegrees, 0f);
        NbtList position = file.Query<NbtList>("//Data/Player/Pos");
        // X is mirrored between file and scene. The file's (10.5, 65.7, 10.5) becomes (-10, 64,
        // 10), and SetPlace turns that back.
        PlayerPosition = new Vector3(
            HalfCell - (float)position.Get<double>(0), (float)position.Get<double>(1) - EyeHeight, (float)position.Get<double>(2) - HalfCell);
        // Falls back on the position just read, so that has to come first. The casts cut towards
        // zero: -3.7 gives -3.
        SpawnWorldPosition = ReadSpawn(file, "//Data")
            ?? new Vector3i((int)PlayerPosition.X, (int)PlayerPosition.Y, (int)PlayerPosition.Z);
        SpawnBedPosition = ReadSpawn(file, "//Data/Player") ?? PlayerEntity.NoBed;
    }

    private void ReadFood(NbtFile file)
    {
        (FoodLevel, FoodSaturationLevel, FoodExhaustionLevel, FoodTimer) = (FullHealth, FullHealth, 0f, 0);
        // The four values are taken together or not at all; if one is missing, the player is fully
        // fed.
        if (file.TryQuery<NbtShort>("//Data/Player/foodLevel") is { } level
            && file.TryQuery<NbtFloat>("//Data/Player/foodSaturationLevel") is { } saturation
            && file.TryQuery<NbtFloat>("//Data/Player/foodExhaustionLevel") is { } exhaustion
            && file.TryQuery<NbtInt>("//Data/Player/foodTimer") is { } timer)
            (FoodLevel, FoodSaturationLevel, FoodExhaustionLevel, FoodTimer) = (level.Value, saturation.Value, exhaustion.Value, timer.Value);
    }

    private void ReadInventory(NbtFile file)
    {
        MainInventory = new ItemStack?[MainSlots];
        ArmorInventory = new ItemStack?[ArmorSlots];
        HotBar = new ItemStack?[InventoryPlayer.MaxHotBarSize];
        foreach (NbtCompound tag in Compounds(file, InventoryPath))
        {
            ItemStack stack = TileEntityRecord.ReadStack(tag);
            int slot = tag.Query<NbtByte>("//Slot").Value;
            if (!TileEntityRecord.IsUsable(stack))
                continue;
            // Slots 100 to 103 are armour, so 101 goes to index 1. The next check then keeps them
            // out of the main slots.
            if (slot is >= FirstArmorSlot and < FirstArmorSlot + ArmorSlots)
                ArmorInventory[slot - FirstArmorSlot] = stack;
            if (slot >= MainSlots)
                continue;
            MainInventory[slot] = stack;
            // The hotbar gets the same object as the main slot, not a second stack.
            if (tag.TryQuery<NbtByte>("//HotkeySlot") is { Value: < InventoryPlayer.MaxHotBarSize } entry)
                HotBar[entry.Value] = stack;
        }
        // Fewer stacks than entries means that some were lost: unusable ones, ones in a slot such
        // as 50, or two in the same slot, where the later wins. This assignment overwrites the
        // flag, so MendNumbers has to run afterwards.
        IsPartlyLoaded = MainInventory.Concat(ArmorInventory).Count(static stack => stack != null) < Compounds(file, InventoryPath).Count();
    }

    private void ReadEffects(NbtFile file)
    {
        ActiveEffects = [];
        foreach (NbtCompound tag in Compounds(file, "//Data/Player/ActiveEffects"))
            ActiveEffects.Add(new PotionEffect(
                tag.Query<NbtByte>("//Id").Value, tag.Query<NbtInt>("//Duration").Value, tag.Query<NbtByte>("//Amplifier").Value));
    }
}
