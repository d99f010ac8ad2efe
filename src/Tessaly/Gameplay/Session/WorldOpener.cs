using Tessaly.Ads;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.Menus;
using Tessaly.Meshing;
using Tessaly.Online;
using Tessaly.Saves;
using Tessaly.Texts;
using Tessaly.UI;
using Tessaly.World;

namespace Tessaly.Gameplay;

/// <summary>From what the menus chose to a world that is being built.</summary>
internal sealed class WorldOpener(Game game)
{
    private const int MaxRandomSeed = 1023;
    private const float HighestPlace = 2048f;
    private static readonly PerRun<HashSet<string>> ToldOf = new(static () => []);
    private static readonly Bounds2i CreativeLimits = new(Vector2i.Zero, new Vector2i(7, 7));
    private string? _refusal;

    private HUD Hud => game.Hud;

    private Map Map => game.Map;

    private MapOptimizer MapOptimizer => game.MapOptimizer;

    private Player Player => game.Player;

    private ItemGO Hand => game.Player.Model.ItemGo!;

    private PlayerInput UserInput => game.UserInput;

    private static FileProcessor Files => FileProcessor.Instance;

    /// <summary>Reads the level of the chosen world. What it says about the game wins over what the menus set.</summary>
    public void OpenLevel()
    {
        SavedGame world = Globals.SavedGame!;
        // Nothing is written to the folder of an online room.
        if (!Globals.IsMultiplayerMode && !TryLock(world))
            return;
        try
        {
            if (!Globals.IsMultiplayerMode)
                PutInOrder(world);
            Files.Init(world, Scenes.FindOnly<ChunkProcessor>(), Scenes.FindOnly<Level>());
        }
        catch (Exception error) when (IsUnreadable(error))
        {
            EngineLog.Exception(error);
            _refusal = Disk.IsFailure(error) ? Language.Get("SinglePlayerWnd_FILES_FAILED") : LangResources.Messages.WorldIsCorrupted;
            return;
        }
        Level level = Files.Level;
        if (level.Exists)
        {
            Globals.MapType = Globals.IsMultiplayerMode ? MapType.Saved : level.MapType;
            Globals.MobType = Globals.IsMultiplayerMode ? MobType.Normal : level.MobType;
            Globals.GameType = Globals.IsMultiplayerMode ? GameType.Creative : level.GameType;
        }
        else if (Globals.MapType == MapType.Saved && !Salvage.HoldsLand(world.Path.FullName))
        {
            // The choice of the last world; a new one has nothing saved yet.
            Globals.MapType = MapType.Random;
        }
        var savedChunks = Scenes.FindOnly<SavedChunks>();
        if (Globals.MapType == MapType.Saved)
            savedChunks.Destroy();
        else
            Files.SetSavedChunks(savedChunks);
    }

    /// <summary>Restores the player and the clock, and begins to build the land. False when the world can't be played.</summary>
    public bool TryStart()
    {
        if (_refusal != null || !TryGetLimits(out Bounds2i limits))
            return false;
        if (Globals.IsSurvival)
            limits = Bounds2i.Infinite;
        Vector3? startPosition = RestorePlayer(limits, out int seed, out long time);
        TimeController clock = TimeController.Instance!;
        clock.Init(time);
        clock.SleptSince = Files.Level.SleptSince;
        TimeController.PauseTime(game);
        if (Globals.MapType == MapType.Random && !Files.Level.Exists)
            seed = DrawSeed();
        game.StartRules();
        ShowProgress();
        return TryLoadWorld(seed, startPosition, limits);
    }

    /// <summary>The world stays as it is on disk; the only way leads back to the menu.</summary>
    public void ShowRefusal()
    {
        Multiplayer.Instance.HardDisconnect();
        MapOptimizer.SceneObject.SetActive(false);
        UserInput.Enabled = false;
        Hand.SceneObject.Destroy();
        Player.SceneObject.Destroy();
        Hud.Enabled = false;
        if (ProgressBar.Instance is { } panel)
            panel.Enabled = false;
        new SceneObject("Keys").Add<MenuKeys>();
        game.Departure.LeaveAfter(_refusal ?? LangResources.Messages.WorldIsCorrupted, isKept: false);
        // Slower than the line above, as before a world that can be played.
        Hud.Fading(fadeOut: false, 0.5f);
    }

    private static bool IsUnreadable(Exception error) =>
        error is FileProcessorException or InvalidDataException || Disk.IsFailure(error);

    private static int DrawSeed()
    {
        int seed;
        do
            seed = Chance.Range(1, MaxRandomSeed + 1);
        while (Globals.IsSurvival && !MapGenerator.IsHabitable(seed, MapOptimizer.DefaultPlayerPosition));
        return seed;
    }

    private bool TryLock(SavedGame world)
    {
        if (WorldLock.TryTake(world.Path.FullName) is not { } held)
        {
            _refusal = Language.Get("Game_WORLD_IS_OPEN");
            return false;
        }
        // The scheduler ends after the last save, so the lock goes with it.
        ThreadProcessor.Instance!.AfterLastTask += held.Dispose;
        return true;
    }

    /// <summary>
    /// Finishes or drops a save that was cut off, mends the land, and keeps a new world from being built over one without a level.
    /// </summary>
    private void PutInOrder(SavedGame world)
    {
        string folder = world.Path.FullName;
        SaveTransaction.Recover(folder);
        if (RegionMender.Mend(folder))
            game.SaveNotices.Tell(Language.Format("Game_WORLD_MENDED", Salvage.FolderName));
        world.Init();
        // Land without a level is what was asked for where a world comes ready-made.
        if (world.LevelFile.Exists || (Globals.MapType == MapType.Saved && Salvage.HoldsLand(folder)))
            return;
        if (Salvage.HoldsLand(folder))
            game.SaveNotices.Tell(Language.Format("Game_WORLD_SET_ASIDE", world.GameName, Salvage.SetAside(folder)));
        else if (world.SavedChunks.Exists)
            world.SavedChunks.Delete();
        world.Init();
    }

    /// <summary>Loads or generates the land around the player, and begins to build it.</summary>
    private bool TryLoadWorld(int seed, Vector3? startPosition, Bounds2i limits)
    {
        MapGenerator? generator = Globals.IsMultiplayerMode
            ? null
            : new MapGenerator(
                Globals.MapType == MapType.Flat ? MapGenerator.GeneratorType.Flat : MapGenerator.GeneratorType.CavesAndWood,
                seed,
                isChanged: !Globals.IsSurvival);
        try
        {
            var provider = new SinglePlayerChunkProvider(generator, Files);
            if (!HasHeardOfMissingFiles())
                return false;
            provider.ChunkLost += game.SaveNotices.OnChunkLost;
            Files.ChunkProcessor.TooMuchFound += game.SaveNotices.OnTooMuchFound;
            game.AtEnd(() => Files.ChunkProcessor.TooMuchFound -= game.SaveNotices.OnTooMuchFound);
            MapOptimizer.LandMissed += game.SaveNotices.OnLandMissed;
            Map.ViewBudget.Spent += () => game.SaveNotices.Tell(Language.Get("Game_NOT_ALL_SHOWN"));
            MapOptimizer.Init(provider, seed, startPosition, limits);
        }
        catch (Exception error) when (IsUnreadable(error))
        {
            EngineLog.Exception(error);
            return false;
        }
        // Elsewhere a chunk that can't be read is a hole in the land. Here the player would stand in it.
        return !Map.GetChunk(Chunk.ToChunkPosition(Player.Position3i)).IsStub;
    }

    /// <summary>
    /// A missing file may be back in a moment. So nothing takes its place before the player has heard of it, and comes again.
    /// </summary>
    private bool HasHeardOfMissingFiles()
    {
        if (Files.SavedChunks is not { MissingFiles: { Length: > 0 } files } || !ToldOf.Value.Add($"{Globals.SavedGame}: {files}"))
            return true;
        _refusal = $"{Language.Format("Game_FILES_MISSING", files)} {Language.Get("Game_NEW_LAND_INSTEAD")}";
        return false;
    }

    /// <summary>Gives the player what the level remembers, and returns where to begin.</summary>
    private Vector3? RestorePlayer(Bounds2i limits, out int seed, out long time)
    {
        Level level = Files.Level;
        seed = 0;
        time = 0;
        if (!level.Exists)
        {
            Player.InitInventory(null, null, null);
            return null;
        }
        Player.Rotation = level.PlayerRotation;
        if (!Globals.IsSurvival)
            Player.IsGravity = level.IsGravity;
        Player.SpawnWorldPosition = IsInside(Vector3i.Map2ScenePosition(level.SpawnWorldPosition), limits)
            ? level.SpawnWorldPosition
            : FindMiddle(limits);
        Player.SpawnBedPosition = level.SpawnBedPosition.Y >= 0 && IsInside(Vector3i.Map2ScenePosition(level.SpawnBedPosition), limits)
            ? level.SpawnBedPosition
            : PlayerEntity.NoBed;
        Player.FoodLevel = level.FoodLevel;
        Player.FoodSaturationLevel = level.FoodSaturationLevel;
        Player.FoodExhaustionLevel = level.FoodExhaustionLevel;
        Player.FoodTickTimer = level.FoodTimer;
        // Only survival has a death window, and without one a dead player could neither act nor leave.
        Player.Health = Globals.IsSurvival ? level.Health : Math.Max(level.Health, 1);
        seed = level.Seed;
        time = level.Time;
        Player.InitInventory(level.MainInventory, level.ArmorInventory, level.HotBar);
        return IsInside(level.PlayerPosition, limits)
            ? RoundHeight(level.PlayerPosition)
            : Vector3i.Map2ScenePosition(Player.SpawnWorldPosition);
    }

    /// <summary>
    /// The file holds the height of the eyes, so the feet may come back a rounding error too low. On an edge that would count as
    /// standing in a wall, and push the player off.
    /// </summary>
    private static Vector3 RoundHeight(Vector3 place) => place with { Y = MathF.Round(place.Y * 1024f) / 1024f };

    /// <summary>False also for what is no number.</summary>
    private static bool IsInside(Vector3 place, Bounds2i limits) =>
        place.Y is >= -1f and <= HighestPlace && float.IsFinite(place.X + place.Z)
        && limits.Contains(Chunk.ToChunkPosition(Vector3i.Scene2MapPosition(place)));

    /// <summary>Whoever starts there is lifted out of the ground.</summary>
    private static Vector3i FindMiddle(Bounds2i limits) => new(
        (limits.Min.X + limits.Max.X + 1) * Chunk.SizeX / 2, Chunk.SizeY / 2, (limits.Min.Z + limits.Max.Z + 1) * Chunk.SizeZ / 2);

    /// <summary>The chunks that belong to the world. A saved world that can't be read has none.</summary>
    private bool TryGetLimits(out Bounds2i limits)
    {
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
            if (error.InnerException is FileNotFoundException missing)
                _refusal = Language.Format("Game_FILES_MISSING", missing.FileName);
            return false;
        }
    }

    /// <summary>The loading panel goes on from where the menus left it.</summary>
    private void ShowProgress()
    {
        if (ProgressBar.Instance is not { } panel)
            return;
        int start = panel.Progress;
        MapOptimizer.InitialBuildProgressChanged += percent => panel.SetProgress(start + (100 - start) * percent / 100, null);
        MapOptimizer.InitialMeshesStarted += () => panel.SetProgress(panel.Progress, Language.Get("MapGenerator_BUILDING_WORLD"));
        panel.CancelButtonClicked += OnLoadingCancelled;
    }

    private void OnLoadingCancelled()
    {
        if (AdsManager.IsDisplayingFullscreenAds)
            return;
        if (ProgressBar.Instance is { } panel)
            panel.CancelButtonClicked -= OnLoadingCancelled;
        LoadingPanelManager.CancelToMenu();
    }
}
