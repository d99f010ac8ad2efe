using Tessaly.Ads;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.Menus;
using Tessaly.Meshing;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.Texts;
using Tessaly.UI;
using Tessaly.World;

namespace Tessaly.Gameplay;

/// <summary>The one road out of a world: get up, close the room's line, save the world if it is kept, then what is next.</summary>
internal sealed class Departure(Game game)
{
    private const double LongestAutosave = 30d;
    private Action _next = static () => Scenes.Load(MenuScene.Name);
    private bool _isOnRoad;

    /// <summary>The player is on the way out, or has lost the room: there is no way back into play.</summary>
    public bool IsLeaving
    {
        get;
        set
        {
            field = value;
            game.InputSwitch.Apply();
        }
    }

    private HUD Hud => game.Hud;

    private MapOptimizer MapOptimizer => game.MapOptimizer;

    private static FileProcessor Files => FileProcessor.Instance;

    /// <summary>Where the world's picture waits until the world itself is saved.</summary>
    private static string Picture => string.Format(Constants.ScreenShotSaveTempPathMap, OptionsStorage.PersistentDataPath);

    public void QuitToTitle()
    {
        if (Globals.IsMultiplayerMode)
            game.RoomExit.LeaveRoom();
        else
            Leave(isKept: true);
        AdsManager.HideAllBannerAds(false);
    }

    /// <summary>The player closes the window. The program ends once the world is saved, or the room has heard the rest.</summary>
    public bool SaveBeforeClosing()
    {
        _next = Application.Quit;
        // A room lives on without this player.
        Leave(isKept: !Globals.IsMultiplayerMode);
        return true;
    }

    /// <summary>There is a later state of the world on the disk.</summary>
    public void OpenAnew()
    {
        _next = static () =>
        {
            MainMenu.BuildProgressBar().SetProgress(0, Language.Get("MainMenu_LOADING") + "...");
            Scenes.Load(GameScene.Name);
        };
        Leave(isKept: true);
    }

    /// <summary>The player reads why there is no way to play on.</summary>
    public void LeaveAfter(string text, bool isKept)
    {
        LookUp();
        Hud.MessageWnd.OnceClosed(_ => Leave(isKept));
        Hud.MessageWnd.Show(LangResources.Errors.Error, text);
        FirstLook.Give(Hud.MessageWnd);
    }

    public void Leave(bool isKept)
    {
        if (_isOnRoad)
            return;
        _isOnRoad = IsLeaving = true;
        game.StartRoutine(TakeRoad(isKept));
    }

    private IEnumerator<Wait?> TakeRoad(bool isKept)
    {
        game.Player.IsAttackDisabled = true;
        game.Sleeping.GetUp();
        game.AutoSaver?.Enabled = false;
        WindowStack.Find<DefaultWnd>()?.Hide();
        Hud.Fading(fadeOut: true, 0.05f);
        Hud.Loader.Enabled = true;
        MultiplayerGame.Instance?.DestroyEnemies();
        yield return Wait.RealSeconds(0.1);
        if (Globals.IsMultiplayerMode)
            yield return game.StartRoutine(game.RoomExit.CloseLine(isKept));
        if (!isKept)
        {
            _next();
            yield break;
        }
        MapOptimizer.StopRebuilding();
        ThreadProcessor.Instance!.Clear();
        double limit = Time.RealNow + LongestAutosave;
        yield return Wait.Until(() => game.AutoSaver is not { Saving: true } || Time.RealNow > limit);
        if (game.AutoSaver is { Saving: true })
            EngineLog.Warning("Waiting time exceeded limit!");
        SaveGame();
    }

    /// <summary>Notes the world as it is and lets a worker write it. The menu opens when that has worked.</summary>
    private void SaveGame()
    {
        TakePicture();
        WorldSnapshot? snapshot = null;
        if (Try(() => snapshot = TakeSnapshot()) == null)
            ThreadProcessor.AddTask(Write, ThreadProcessor.Priority.High, type: ThreadProcessor.TaskType.Save);
        else
            OfferAnotherTry();

        void Write()
        {
            Exception? failure = Try(() => Files.Write(snapshot!));
            if (failure == null && File.Exists(Picture))
                KeepPicture(Globals.SavedGame!);
            ThreadProcessor.AddTask(failure == null ? () => _next() : OfferAnotherTry, ThreadProcessor.Priority.MainThread);
        }
    }

    /// <summary>What the step failed with, or null.</summary>
    private static Exception? Try(Action step)
    {
        try
        {
            step();
            return null;
        }
        catch (Exception error)
        {
            EngineLog.Exception(error);
            return error;
        }
    }

    private WorldSnapshot TakeSnapshot()
    {
        if (Globals.IsMultiplayerMode)
            RoomExit.KeepRoom();
        // A creative world is kept whole, a survival world only where it differs from what its seed makes.
        bool isWhole = !Globals.IsSurvival && Globals.MapType != MapType.Saved;
        if (isWhole)
            Globals.MapType = MapType.Saved;
        return Files.TakeSnapshot(MapOptimizer.ChunkProvider.LiveChunks.Where(chunk => isWhole || chunk.NeedsSaving));
    }

    /// <summary>Nothing is given up but by the button that says so.</summary>
    private void OfferAnotherTry()
    {
        LookUp();
        Hud.DialogWnd.OnceClosed(OnAnswered);
        Hud.DialogWnd.Show(
            LangResources.Errors.Error, Language.Get("Game_SAVE_FAILED"),
            Language.Get("Game_SAVE_AGAIN"), Language.Get("Game_SAVE_GIVE_UP"), 1f);
        WindowStack.Push(Hud.DialogWnd);
        FirstLook.Give(Hud.DialogWnd);

        void OnAnswered(DefaultWnd.Result result)
        {
            Hud.Loader.Enabled = true;
            if (result == DefaultWnd.Result.LeftButton)
                SaveGame();
            else
                _next();
        }
    }

    /// <summary>Shows the world again, which stands still, so that the player sees a window.</summary>
    private void LookUp()
    {
        TimeController.PauseTime(this);
        Hud.Loader.Enabled = false;
        Hud.Fading(fadeOut: false, 0.05f);
    }

    /// <summary>A world without its picture is still a world.</summary>
    private static void TakePicture()
    {
        try
        {
            ScreenShotMaker.Instance?.TakeScreenShot(Picture);
        }
        catch (Exception error) when (Disk.IsFailure(error))
        {
            EngineLog.Exception(error);
        }
    }

    private static void KeepPicture(SavedGame world)
    {
        string target = world.Screenshot.FullName;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            Disk.Rename(Picture, target);
        }
        catch (Exception error) when (Disk.IsFailure(error))
        {
            EngineLog.Exception(new IOException(
                $"Problem with saving screenshot: screenshotFile: {target} screenshotTempFile: {Picture}", error));
        }
    }
}
