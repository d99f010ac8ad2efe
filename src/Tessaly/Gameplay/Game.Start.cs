/*
 * Turns the choice made in the menus into a world under construction. OpenLevel has to run before
 * StartWorld: it opens Files, settles the game's kinds in Globals and, if reading fails, only sets
 * _isCorrupted. StartWorld then finds the limits, restores the player and the clock, subscribes
 * the rules and has TryLoadWorld start the build. Data that can't be read ends in
 * ShowCorruptedWorld, whose message leads to the menu without a save.
 */
using Tessaly.Ads;
using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Menus;
using Tessaly.Meshing;
using Tessaly.Saves;
using Tessaly.Texts;
using Tessaly.UI;
using Tessaly.World;

namespace Tessaly.Gameplay;

// From what the menus chose to a world that is being built.
public sealed partial class Game
{
    private const int MaxRandomSeed = 1023;
    /// <summary>
    /// Holds for creative worlds that are not Saved. A Saved one asks the chunk processor for its
    /// size, and survival replaces the limits with Bounds2i.Infinite.
    /// </summary>
    private static readonly Bounds2i CreativeLimits = new(Vector2i.Zero, new Vector2i(7, 7));
    private int _startProgress;
    private bool _isCorrupted;

    /// <summary>
    /// The errors that count as a damaged world and lead to the message. Other exceptions pass
    /// through the filters that use this, so a programming error is not reported as a broken save.
    /// </summary>
    private static bool IsUnreadable(Exception error) =>
        error is FileProcessorException or IOException or InvalidDataException or UnauthorizedAccessException;

    /// <summary>Reads the level of the chosen world. What it says about the game wins over what the menus set.</summary>
    private void OpenLevel()
    {
        try
        {
            Files.Init(Globals.SavedGame!, Scenes.FindOnly<ChunkProcessor>(), Scenes.FindOnly<Level>());
        }
        catch (Exception error) when (IsUnreadable(error))
        {
            EngineLog.Exception(error);
            _isCorrupted = true;
            return;
        }
        Level level = Files.Level;
        // In a room the kinds stored in the level are passed over: it is Saved, Normal and
        // Creative whatever the level says.
        if (level.Exists)
        {
            Globals.MapType = Globals.IsMultiplayerMode ? MapType.Saved : level.MapType;
            Globals.MobType = Globals.IsMultiplayerMode ? MobType.Normal : level.MobType;
            Globals.GameType = Globals.IsMultiplayerMode ? GameType.Creative : level.GameType;
        }
        else if (Globals.MapType == MapType.Saved)
        {
            // The choice of the last world; a new one has nothing saved yet.
            Globals.MapType = MapType.Random;
        }

        // Without a level the list is what a first save that was cut off left of another land.
        FileInfo list = Globals.SavedGame!.SavedChunks;
        // A list survives only beside an existing level whose type is not Saved, such as Random or
        // Flat. For a Saved world the component that would hold it is destroyed below as well.
        if (list.Exists && (Globals.MapType == MapType.Saved || !level.Exists))
            list.Delete();
        var savedChunks = Scenes.FindOnly<SavedChunks>();
        if (Globals.MapType == MapType.Saved)
            savedChunks.Destroy();
        else
            Files.SetSavedChunks(savedChunks);
    }

    private void StartWorld()
    {
        // The order matters: after a failed OpenLevel the limits are not asked for, since Files
        // may not be ready to answer.
        if (_isCorrupted || !TryGetLimits(out Bounds2i limits))
        {
            ShowCorruptedWorld();
            return;
        }
        // Comes before the clock and the seed are used, because the level supplies both.
        Vector3? startPosition = RestorePlayer(out int seed, out long time);
        TimeController clock = TimeController.Instance!;
        clock.Init(time);
        clock.Paused = true;
        _sunLightController = new SunLightController(Map, Environment, clock);
        Environment.Init(Globals.IsSurvival);
        // Only a random world without a level draws a seed. An existing level keeps the seed
        // RestorePlayer read, and a new flat world stays at 0.
        if (Globals.MapType == MapType.Random && !Files.Level.Exists)
            seed = Chance.Range(1, MaxRandomSeed + 1);
        if (Globals.IsSurvival)
        {
            StartSurvival();
            limits = Bounds2i.Infinite;
        }
        // The first chunks announce their torches while they are loaded.
        if (!Globals.IsMultiplayerMode)
            SubscribeParticles();

        // The bar may already have moved before this scene. The starting value is kept so that the
        // build fills only what is left of it.
        _startProgress = ProgressBar.Instance?.Progress ?? 0;
        // Subscribed before TryLoadWorld, so that progress reported during MapOptimizer.Init is
        // not missed.
        MapOptimizer.InitialBuildProgressChanged += OnInitialBuildProgressChanged;
        MapOptimizer.InitialMeshesStarted += static () =>
            ProgressBar.Instance?.SetProgress(ProgressBar.Instance.Progress, Language.Get("MapGenerator_BUILDING_WORLD"));
        if (!TryLoadWorld(seed, startPosition, limits))
        {
            ShowCorruptedWorld();
            return;
        }
        // Reached only once the world could be loaded, so no autosaver exists for a world that was
        // refused above.
        if (!Globals.IsMultiplayerMode)
            _autoSaver = SceneObject.Add<AutoSaver>();
        if (ProgressBar.Instance is { } panel)
            panel.CancelButtonClicked += OnLoadingCancelled;
        SubscribeInput();
    }

    /// <summary>Loads or generates the land around the player, and begins to build it.</summary>
    private bool TryLoadWorld(int seed, Vector3? startPosition, Bounds2i limits)
    {
        // A room gets no generator, which leaves the provider with Files as its source of chunks.
        MapGenerator? generator = Globals.IsMultiplayerMode
            ? null
            : new MapGenerator(
                Globals.MapType == MapType.Flat ? MapGenerator.GeneratorType.Flat : MapGenerator.GeneratorType.CavesAndWood,
                seed,
                isChanged: !Globals.IsSurvival);
        // Two things make the answer false: an error that IsUnreadable accepts, and a stub in the
        // chunk where the player stands. StartWorld shows the same message for both.
        try
        {
            MapOptimizer.Init(new SinglePlayerChunkProvider(generator, Files), seed, startPosition, limits);
        }
        catch (Exception error) when (IsUnreadable(error))
        {
            EngineLog.Exception(error);
            return false;
        }
        // Elsewhere a chunk that can't be read is a hole in the land. Here the player would stand in it.
        return !Map.GetChunk(Chunk.ToChunkPosition(Player.Position3i)).IsStub;
    }

    /// <summary>Gives the player what the level remembers, and answers where to begin.</summary>
    private Vector3? RestorePlayer(out int seed, out long time)
    {
        Level level = Files.Level;
        // What a world without a level starts with: seed 0, time 0, an inventory set up from nulls
        // and, by the null returned, no position of its own.
        seed = 0;
        time = 0;
        if (!level.Exists)
        {
            Player.InitInventory(null, null, null);
            return null;
        }
        Player.Rotation = level.PlayerRotation;
        // A survival game does not take gravity from the level, so flying can't be carried into
        // it.
        if (!Globals.IsSurvival)
            Player.IsGravity = level.IsGravity;
        Player.SpawnWorldPosition = level.SpawnWorldPosition;
        Player.SpawnBedPosition = level.SpawnBedPosition;
        Player.FoodLevel = level.FoodLevel;
        Player.FoodSaturationLevel = level.FoodSaturationLevel;
        Player.FoodExhaustionLevel = level.FoodExhaustionLevel;
        Player.FoodTickTimer = level.FoodTimer;
        Player.Health = level.Health;
        seed = level.Seed;
        time = level.Time;
        Player.InitInventory(level.MainInventory, level.ArmorInventory, level.HotBar);
        return level.PlayerPosition;
    }

    /// <summary>The chunks that belong to the world. A saved world that can't be read has none.</summary>
    private static bool TryGetLimits(out Bounds2i limits)
    {
        // Assigned before the try because an out parameter needs a value on every return,
        // including the one in the catch.
        limits = CreativeLimits;
        if (Globals.MapType != MapType.Saved)
            return true;
        try
        {
            limits = new Bounds2i(Vector2i.Zero, Files.ChunkProcessor.GetMapSize());
            return true;
        }
        catch (Exception error) when (IsUnreadable(error))
        {
            EngineLog.Exception(error);
            return false;
        }
    }

    /// <summary>The world stays as it is on disk; the only way leads back to the menu.</summary>
    private void ShowCorruptedWorld()
    {
        MapOptimizer.SceneObject.SetActive(false);
        UserInput.Enabled = false;
        Hand.SceneObject.Destroy();
        Player.SceneObject.Destroy();
        _hud.Fading(fadeOut: false, 0.5f);
        _hud.Enabled = false;
        if (ProgressBar.Instance is { } panel)
            panel.Enabled = false;
        MessageWnd message = _hud.MessageWnd;
        // Subscribed before the window is shown, and removed again in Leave, so one closing starts
        // one LoadMenu.
        message.Closed += Leave;
        message.Show(LangResources.Errors.Error, LangResources.Messages.WorldIsCorrupted);

        void Leave(DefaultWnd.Result result)
        {
            message.Closed -= Leave;
            // No save runs on this path, so nothing else would raise the flag and LoadMenu would
            // wait for ever.
            _allowLoadScene = true;
            StartRoutine(LoadMenu());
        }
    }

    /// <summary>
    /// Expects StartWorld to have created _sunLightController and RestorePlayer to have set up the
    /// inventory, since it subscribes to both. The death sequence hangs on two of these events:
    /// PlayerDie opens the window, and RespawnAction hands the game back.
    /// </summary>
    private void StartSurvival()
    {
        SurvivalController rules = Map.SurvivalController;
        _sunLightController.SubscribeForTicks();
        DroppableItem.ItemPickedUp += OnItemPickedUp;
        Block.Clicked += OnBlockClicked;
        Player.Inventory.NotifyInventoryChanged += _hud.Toolbox.SyncWithInventory;
        rules.PlayerDie += OnPlayerDie;
        Player.HealthsChanged += _hud.PlayerEntityHealthsChanged;
        Player.FoodLevelChanged += _hud.PlayerEntityFoodLevelChanged;
        Player.NotifyPoisonStateChanged += _hud.PlayerEntityPoisonChanged;
        Player.NotifyHungerStateChanged += _hud.PlayerEntityHungerChanged;
        Player.NotifyPlayerDamaged += OnPlayerDamaged;
        Player.Inventory.ArmorDamaged += OnArmorChanged;
        Player.RespawnAction += OnRespawned;
        _hud.Toolbox.LongPress += rules.OnPaletteLongPress;
        new RandomTicksController(Map).SubscribeEvent();
        // No level, or a level without a list of effects, gives an empty sequence, so the loop
        // needs no check of its own.
        foreach (PotionEffect effect in Files.Level.Exists ? Files.Level.ActiveEffects ?? [] : [])
            Player.AddPotionEffect(effect);
    }

    private static void SubscribeParticles()
    {
        TimeController.Instance!.Tick += ParticleGenerator.Instance!.UpdateTick;
        Chunk.NotifyAddNeedParticlesBlock += AddNeedParticlesBlock;
        Chunk.NotifyRemoveNeedParticlesBlock += RemoveNeedParticlesBlock;
    }

    private static void AddNeedParticlesBlock(InteractableItem item, Chunk chunk) => chunk.AddNeedParticlesBlock(item);

    private static void RemoveNeedParticlesBlock(InteractableItem item, Chunk chunk)
    {
        chunk.RemoveNeedParticlesBlock(item);
        // The chunk has forgotten the block by now, but a particle may still be there for its
        // position, so it is removed as well.
        ParticleGenerator.Instance?.RemoveParticle(item.Position);
    }

    /// <summary>
    /// Maps the build's percentage onto the rest of the bar. From a start of 40, a build at 50
    /// gives 40 + 60 * 50 / 100 = 70, and 100 gives 100. The division is in whole numbers and
    /// rounds down.
    /// </summary>
    private void OnInitialBuildProgressChanged(int percent) =>
        ProgressBar.Instance?.SetProgress(_startProgress + (100 - _startProgress) * percent / 100, null);

    private void OnLoadingCancelled()
    {
        if (AdsManager.IsDisplayingFullscreenAds)
            return;
        // Removed before the scene is loaded, so a second click can't ask for the menu again.
        if (ProgressBar.Instance is { } panel)
            panel.CancelButtonClicked -= OnLoadingCancelled;
        // Goes straight to the menu: neither SaveAndLeave nor SaveGame is involved, so nothing is
        // written here.
        Scenes.Load(MenuScene.Name);
    }
}
