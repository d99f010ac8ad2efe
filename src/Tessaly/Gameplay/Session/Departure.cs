using Tessaly.Ads;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.Menus;
using Tessaly.Meshing;
using Tessaly.Online;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.Texts;
using Tessaly.UI;
using Tessaly.World;

namespace Tessaly.Gameplay;

/// <summary>The way back to the menu: nothing leaves before the world is on disk.</summary>
internal sealed class Departure(Game game)
{
    private const double LongestAutosave = 30d;
    private bool _isClosing;
    private bool _isSaving;
    private bool _comesBack;

    /// <summary>The player is on the way out, or has lost the room: there is no way back into play.</summary>
    public bool IsLeaving { get; set; }

    private HUD Hud => game.Hud;

    private MapOptimizer MapOptimizer => game.MapOptimizer;

    private Player Player => game.Player;

    private static FileProcessor Files => FileProcessor.Instance;

    private static bool IsRoomOpen => Globals.IsMultiplayerMode && Multiplayer.Instance.IsConnected;

    public void QuitToTitle()
    {
        if (Globals.IsMultiplayerMode)
        {
            game.RoomExit.LeaveRoom();
        }
        else
        {
            Player.IsAttackDisabled = true;
            TimeController.ResumeTime(game);
            // By the real clock: the window may be closed while an ad or the pause panel holds game time.
            game.DelayedStartPause(SaveAndLeave, 0.01f);
        }
        AdsManager.HideAllBannerAds(false);
    }

    /// <summary>The player closes the window: the world is saved first, or the room hears the rest. Then the program ends.</summary>
    public bool SaveBeforeClosing()
    {
        _isClosing = true;
        // A room lives on without this player; only a copy of it that is being written is waited for.
        if (Globals.IsMultiplayerMode && !_isSaving)
            game.RoomExit.LeaveAtOnce();
        else if (!IsLeaving)
            QuitToTitle();
        return true;
    }

    public void SaveAndLeave() => game.StartRoutine(SaveThenLeave());

    /// <summary>There is a later state of the world on the disk.</summary>
    public void OpenAnew()
    {
        _comesBack = true;
        SaveAndLeave();
    }

    /// <summary>The player reads why there is no way to play on. Then the world is saved.</summary>
    public void LeaveAfter(string text)
    {
        LookUp();
        Hud.MessageWnd.OnceClosed(_ => SaveAndLeave());
        Hud.MessageWnd.Show(LangResources.Errors.Error, text);
        FirstLook.Give(Hud.MessageWnd);
    }

    /// <summary>Leaves without saving any further.</summary>
    public void LoadMenu() => game.StartRoutine(FadeToMenu());

    private IEnumerator<Wait?> SaveThenLeave()
    {
        if (_isSaving)
            yield break;
        _isSaving = IsLeaving = true;
        game.Sleeping.GetUp();
        game.SetInputState(false);
        game.AutoSaver?.Enabled = false;
        if (Hud.MessageWnd.Enabled)
            Hud.MessageWnd.Close(DefaultWnd.Result.LeftButton);
        Hud.Fading(fadeOut: true, 0.05f);
        Hud.Loader.Enabled = true;
        MultiplayerGame.Instance?.DestroyEnemies();
        yield return Wait.RealSeconds(0.1);
        // What was built there may still be on its way.
        while (IsRoomOpen)
            yield return null;
        string picture = string.Format(Constants.ScreenShotSaveTempPathMap, OptionsStorage.PersistentDataPath);
        TakePicture(picture);
        yield return Wait.EndOfFrame;

        MapOptimizer.StopRebuilding();
        ThreadProcessor.Instance!.Clear();
        double limit = Time.RealNow + LongestAutosave;
        while (game.AutoSaver is { Saving: true } && Time.RealNow < limit)
            yield return Wait.RealSeconds(0.1);
        if (game.AutoSaver is { Saving: true })
            EngineLog.Warning("Waiting time exceeded limit!");
        SaveGame(picture);
    }

    /// <summary>Notes the world as it is and lets a worker write it. The menu opens when that has worked.</summary>
    private void SaveGame(string picture)
    {
        WorldSnapshot? snapshot = null;
        if (Try(() => snapshot = TakeSnapshot()) == null)
            ThreadProcessor.AddTask(Write, ThreadProcessor.Priority.High, type: ThreadProcessor.TaskType.Save);
        else
            OfferAnotherTry(picture);

        void Write()
        {
            Exception? failure = Try(() => Files.Write(snapshot!));
            if (failure == null)
                KeepPicture(picture, Globals.SavedGame!);
            ThreadProcessor.AddTask(failure == null ? LoadMenu : () => OfferAnotherTry(picture), ThreadProcessor.Priority.MainThread);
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
    private void OfferAnotherTry(string picture)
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
                SaveGame(picture);
            else
                LoadMenu();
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
    private static void TakePicture(string path)
    {
        try
        {
            ScreenShotMaker.Instance?.TakeScreenShot(path);
        }
        catch (Exception error) when (Disk.IsFailure(error))
        {
            EngineLog.Exception(error);
        }
    }

    private static void KeepPicture(string picture, SavedGame world)
    {
        string target = world.Screenshot.FullName;
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            Disk.Rename(picture, target);
        }
        catch (Exception error) when (Disk.IsFailure(error))
        {
            EngineLog.Exception(new IOException(
                $"Problem with saving screenshot: screenshotFile: {target} screenshotTempFile: {picture}", error));
        }
    }

    private IEnumerator<Wait?> FadeToMenu()
    {
        if (!Hud.Fade)
            Hud.Fading(fadeOut: true, 0.05f);
        yield return Wait.RealSeconds(0.05);
        while (IsRoomOpen)
            yield return null;
        if (_isClosing)
        {
            Application.Quit();
            yield break;
        }
        if (_comesBack)
            MainMenu.BuildProgressBar().SetProgress(0, Language.Get("MainMenu_LOADING") + "...");
        Scenes.Load(_comesBack ? GameScene.Name : MenuScene.Name);
    }
}
