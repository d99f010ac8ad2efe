using System.Runtime.ExceptionServices;
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Settings;
using Tessaly.World;

namespace Tessaly.Saves;

/// <summary>Loads and saves the running world. A save is one step across all its files.</summary>
public sealed class FileProcessor
{
    // The save on leaving may come while an autosave still runs.
    private readonly Lock _saving = new();
    private long _lastTaken;
    private long _lastWritten;
    private ExceptionDispatchInfo? _lastFailure;

    // The level file as this game has read or written it last, and that of another machine.
    private byte[]? _level;
    private byte[]? _others;

    public static FileProcessor Instance { get; } = new();

    public SavedGame SavedGame => FileBase.SavedGame;

    public ChunkProcessor ChunkProcessor { get => field ?? throw FileBase.NoWorld(); private set; }

    public Level Level { get => field ?? throw FileBase.NoWorld(); private set; }

    /// <summary>Only generated worlds have a list of their saved chunks.</summary>
    public SavedChunks? SavedChunks { get; private set; }

    public void Init(SavedGame savedGame, ChunkProcessor chunkProcessor, Level level)
    {
        FileBase.Init(savedGame);
        level.Load();
        _others = null;
        _level = level.Exists ? File.ReadAllBytes(savedGame.LevelFile.FullName) : null;
        chunkProcessor.Init(level.GetVersionPlatform());
        ChunkProcessor = chunkProcessor;
        Level = level;
        SavedChunks = null;
    }

    public void SetSavedChunks(SavedChunks savedChunks) => SavedChunks = savedChunks;

    /// <summary>Saves the world with these chunks, at once. Main thread only.</summary>
    public void Save(IReadOnlyCollection<Chunk> unsavedChunks) => Write(TakeSnapshot(unsavedChunks));

    /// <summary>
    /// Notes the player, the clock and the chunks at one and the same moment, so that nothing that moves between them is saved
    /// twice or not at all. They change on the main thread, so only that may call this; it does not touch the disk.
    /// </summary>
    public WorldSnapshot TakeSnapshot(IEnumerable<Chunk> unsavedChunks)
    {
        EntityList.Instance?.HurryTheDying();
        ChunkProcessor.Keep(unsavedChunks);
        CopyState();
        return new WorldSnapshot(++_lastTaken, ChunkProcessor.Unsaved, Level.Pack(), isWhole: Globals.MapType == MapType.Saved);
    }

    /// <summary>
    /// Brings all of a snapshot to the disk or none of it. One that a newer save has overtaken ends as that one did. Any thread may
    /// call this.
    /// </summary>
    public void Write(WorldSnapshot snapshot)
    {
        lock (_saving)
        {
            if (snapshot.Number <= _lastWritten)
            {
                _lastFailure?.Throw();
                return;
            }
            (_lastWritten, _lastFailure) = (snapshot.Number, null);
            try
            {
                WriteFiles(snapshot);
            }
            catch (Exception error)
            {
                _lastFailure = ExceptionDispatchInfo.Capture(error);
                throw;
            }
        }
    }

    private void WriteFiles(WorldSnapshot snapshot)
    {
        if (Level.IsPartlyLoaded)
            Salvage.KeepCopy(SavedGame.Path.FullName, SavedGame.LevelFile.FullName);
        Level.IsPartlyLoaded = false;
        byte[]? found = null;
        ChunkProcessor.Commit(snapshot.Chunks, () => found = CheckLevel(), (transaction, chunks) =>
        {
            if (!snapshot.IsWhole)
                SavedChunks!.Save(transaction, chunks);
            // It may have come a little before its land.
            byte[]? others = found ?? _others;
            (_level, _others) = ChunkProcessor.IsOutdated ? (others ?? snapshot.Level, others) : (snapshot.Level, found);
            transaction.Add(Constants.LevelDatName, _level);
        });
        if (snapshot.IsWhole)
            Disk.Delete(SavedGame.SavedChunks.FullName);
        SavedGame.Init();
    }

    /// <summary>Returns the level file if another machine has written it, and notes whether belongings have changed there later than here.</summary>
    /// <exception cref="IOException">Another program keeps it to itself. To save now might write over what was done on that machine.</exception>
    private byte[]? CheckLevel()
    {
        try
        {
            // LevelFile may still name the place where the last save was kept until now.
            byte[] found = Disk.Read(() => File.ReadAllBytes(Path.Combine(SavedGame.Path.FullName, Constants.LevelDatName)));
            if (_level == null || found.AsSpan().SequenceEqual(_level))
                return null;
            ChunkProcessor.IsOutdated |= Level.GetLastPlayed(found) > Level.GetLastPlayed(_level);
            return found;
        }
        catch (Exception error) when (error is InvalidDataException or FileNotFoundException or DirectoryNotFoundException)
        {
            return null;
        }
    }

    private void CopyState()
    {
        Player player = Player.Instance!;
        // A sleeper's body lies in the floor beneath the bed.
        (Level.PlayerPosition, Level.PlayerRotation) = player.BeforeBed ?? (player.SafePosition, player.SafeRotation);
        Level.IsGravity = player.IsGravity;
        Level.Health = player.Health;
        Level.FoodLevel = player.FoodLevel;
        Level.FoodSaturationLevel = player.FoodSaturationLevel;
        Level.FoodExhaustionLevel = player.FoodExhaustionLevel;
        Level.FoodTimer = player.FoodTickTimer;
        Level.SpawnWorldPosition = player.SpawnWorldPosition;
        Level.SpawnBedPosition = player.SpawnBedPosition;
        Level.CurrentItem = player.Inventory.CurrentItemIndex;
        Level.Time = TimeController.Instance!.Ticks;
        Level.SleptSince = TimeController.Instance.SleptSince;
        Level.Seed = Map.Instance!.Seed;
        Level.MapType = Globals.MapType;
        Level.MobType = Globals.MobType;
        CopyBelongings(player);
    }

    private void CopyBelongings(Player player)
    {
        // In creative the player takes from an endless store. What the file says of armour and potions stays as it is.
        (Level.MainInventory, Level.HotBar) = (null, null);
        if (!Globals.IsSurvival)
            return;
        ItemStack?[] main = Copy(player.Inventory.MainInventory);
        Level.MainInventory = main;
        Level.HotBar = Array.ConvertAll(player.Inventory.HotBar, stack =>
            stack != null && Array.IndexOf(player.Inventory.MainInventory, stack) is >= 0 and var slot ? main[slot] : null);
        Level.ArmorInventory = Copy(player.Inventory.ArmorInventory);
        Level.ActiveEffects = [.. player.ActivePotions.Values];
    }

    private static ItemStack?[] Copy(ItemStack?[] stacks) => Array.ConvertAll(stacks, static stack => stack?.Copy());
}
