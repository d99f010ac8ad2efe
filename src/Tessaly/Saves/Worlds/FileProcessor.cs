using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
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

    /// <summary>
    /// Notes how the player and the clock are, for the saves that follow. Both change on the main thread, so only that may call this.
    /// </summary>
    public void CopyState()
    {
        Player player = Player.Instance!;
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
        CopyBelongings(player);
    }

    /// <summary>Saves the chunks with their list, and the world with the noted state. Any thread may call this.</summary>
    public void Save(IReadOnlyCollection<Chunk> unsavedChunks)
    {
        lock (_saving)
        {
            SavedGame game = FileBase.SavedGame;
            // Also when no chunk has changed: without this folder the world would count as broken.
            Directory.CreateDirectory(game.RegionDirectory.FullName);
            List<Chunk> savedChunks = ChunkProcessor.SaveChunks(unsavedChunks);
            Level.Seed = Map.Instance!.Seed;
            Level.MapType = Globals.MapType;
            Level.MobType = Globals.MobType;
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
