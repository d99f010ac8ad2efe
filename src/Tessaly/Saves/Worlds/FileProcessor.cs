using Tessaly.Foundation;
using Tessaly.Gameplay;
using Tessaly.World;

namespace Tessaly.Saves;

/// <summary>Loads and saves the running world, file by file in one fixed order.</summary>
public sealed class FileProcessor
{
    // The save on leaving may come while an autosave still runs.
    private readonly Lock _saving = new();

    public static FileProcessor Instance { get; } = new();

    public ChunkProcessor ChunkProcessor { get; private set; } = null!;

    public Level Level { get; private set; } = null!;

    /// <summary>Only generated worlds have a list of their saved chunks.</summary>
    public SavedChunks? SavedChunks { get; private set; }

    public void Init(SavedGame savedGame, ChunkProcessor chunkProcessor, Level level)
    {
        FileBase.Init(savedGame);
        level.Load();
        chunkProcessor.Init(level.GetVersionPlatform());
        ChunkProcessor = chunkProcessor;
        Level = level;
        SavedChunks = null;
    }

    public void SetSavedChunks(SavedChunks savedChunks) => SavedChunks = savedChunks;

    /// <summary>Saves the chunks with their list, and the player and the world. Any thread may call this.</summary>
    public void Save(IReadOnlyCollection<Chunk> unsavedChunks)
    {
        lock (_saving)
        {
            SavedGame game = FileBase.SavedGame;
            // Also when no chunk has changed: without this folder the world would count as broken.
            Directory.CreateDirectory(game.RegionDirectory.FullName);
            List<Chunk> savedChunks = ChunkProcessor.SaveChunks(unsavedChunks);
            CopyState(Player.Instance!);
            // The level tells which save was done last. Whatever it relies on is there before it, and goes after it.
            if (Globals.MapType == MapType.Saved)
            {
                Level.Save();
                File.Delete(game.SavedChunks.FullName);
            }
            else
            {
                SavedChunks!.Add(savedChunks);
                SavedChunks.Save();
                Level.Save();
            }
            game.Init();
        }
    }

    private void CopyState(Player player)
    {
        Level.PlayerPosition = player.SafePosition;
        Level.PlayerRotation = player.SafeRotation;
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
        Level.Seed = Map.Instance!.Seed;
        Level.MapType = Globals.MapType;
        Level.MobType = Globals.MobType;

        // In creative the player takes from an endless store. What the file says of armour and potions stays as it is.
        (Level.MainInventory, Level.HotBar) = (null, null);
        if (!Globals.IsSurvival)
            return;
        Level.MainInventory = player.Inventory.MainInventory;
        Level.ArmorInventory = player.Inventory.ArmorInventory;
        Level.HotBar = player.Inventory.HotBar;
        Level.ActiveEffects = [.. player.ActivePotions.Values];
    }
}
