/*
 * Runs the pause menu, the escape key and the way out of a running game. Leaving a single-player
 * world is a chain: QuitToTitle starts SaveAndLeave, which takes the picture, settles the
 * background work and queues SaveGame for a worker, while LoadMenu polls until that worker has
 * raised _allowLoadScene. _isLeaving keeps the chain from running twice and holds off the pause
 * menu. _isClosing decides at the end of LoadMenu whether the program quits or the menu scene
 * loads.
 */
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

// The pause, and the way back to the menu: nothing leaves before the world is on disk.
public sealed partial class Game
{
    /// <summary>
    /// Added to Time.RealNow as a deadline for an autosave that is still running: begun at 100, the
    /// wait ends at 130 at the latest.
    /// </summary>
    private const double LongestAutosave = 30d;
    /// <summary>
    /// Both flags are written by the worker in SaveGame and read by the LoadMenu routine, hence
    /// volatile. The failure is stored before this one is raised, so whoever sees this flag set
    /// also sees the failure.
    /// </summary>
    private volatile bool _allowLoadScene;
    private volatile bool _isSaveFailed;
    private bool _isLeaving;
    private bool _isClosing;

    public void QuitToTitle()
    {
        if (Globals.IsMultiplayerMode)
        {
            LeaveRoom();
        }
        else
        {
            IsAttackOnPlayerDisabled = true;
            TimeController.ResumeTime();
            this.DelayedStart(() => StartRoutine(SaveAndLeave()), 0.01f);
        }
        AdsManager.HideAllBannerAds(false);
    }

    /// <summary>The windows of the game itself leave the escape key to it.</summary>
    private static bool IsAnyWindowShowing =>
        AdsManager.IsDisplayingFullscreenAds || WindowStack.Top is not (null or DieWnd or ToolboxWnd or GameMenuWnd);

    private void OnEscapePressed()
    {
        // The death screen, the toolbox and the pause menu don't count as windows here, because
        // the branches below close them. Another window on top of the stack, or a fullscreen ad,
        // keeps the key to itself.
        if (IsAnyWindowShowing || _playerSleeping || _isLeaving)
            return;
        if (DieWnd.IsShowing)
        {
            OnDieWndClosed(DieWnd.Result.QuitToTitle);
        }
        else if (ToolboxWnd.IsShowing)
        {
            CloseToolbox();
            SetInputState(true);
        }
        else if (GameMenuWnd.IsShowing)
        {
            OnGameMenuClosed(GameMenuWnd.Result.BackToGame);
        }
        else if (!Player.IsDead)
        {
            LockInput();
            this.DelayedStart(OpenPauseMenu, 0.1f);
        }
    }

    private void OpenPauseMenu()
    {
        // A tenth of a second has passed since the key was pressed, and the player may have died
        // or begun to leave meanwhile, so the conditions are checked again.
        if (_isLeaving || GameMenuWnd.IsShowing || Player.IsDead)
            return;
        if (ToolboxWnd.IsShowing)
            CloseToolbox();
        _hud.GameMenuWnd.Closed += OnGameMenuClosed;
        SetInputState(false);
        this.DelayedStart(TimeController.PauseTime, 0.1f);
        _hud.GameMenuWnd.Enabled = true;
    }

    private void OnGameMenuClosed(GameMenuWnd.Result result)
    {
        _hud.GameMenuWnd.Closed -= OnGameMenuClosed;
        _hud.GameMenuWnd.Enabled = false;
        if (result == GameMenuWnd.Result.QuitToTitle)
            QuitToTitle();
        else
            BackToGame();
    }

    private void BackToGame()
    {
        SetInputState(true);
        this.DelayedStartPause(TimeController.ResumeTime, 0.1f);
    }

    /// <summary>The player closes the window: the world is saved first, then the program ends.</summary>
    private bool SaveBeforeClosing()
    {
        // Set even when an exit is already under way: LoadMenu reads it last, so a walk to the
        // menu turns into the end of the program.
        _isClosing = true;
        if (!_isLeaving)
            QuitToTitle();
        return true;
    }

    private IEnumerator<Wait?> SaveAndLeave()
    {
        if (_isLeaving)
            yield break;
        // No yield lies between the check and this line, so a second routine started by another
        // exit path stops at the check.
        _isLeaving = true;
        SetInputState(false);
        if (_autoSaver != null)
            _autoSaver.Enabled = false;
        _hud.Fading(fadeOut: true, 0.05f);
        _hud.Loader.Enabled = true;
        yield return Wait.RealSeconds(0.1);
        string picture = string.Format(Constants.ScreenShotSaveTempPathMap, OptionsStorage.PersistentDataPath);
        TakePicture(picture);
        yield return Wait.EndOfFrame;

        // Chunks that were left lately are written before the rest of the queues is dropped.
        MapOptimizer.FinishPendingWork();
        ThreadProcessor.Instance!.Clear();
        double limit = Time.RealNow + LongestAutosave;
        while (_autoSaver is { Saving: true } && Time.RealNow < limit)
            yield return Wait.RealSeconds(0.1);
        // An autosave that outlasts the limit is only logged; the final save is queued all the
        // same.
        if (_autoSaver is { Saving: true })
            EngineLog.Warning("Waiting time exceeded limit!");
        Files.CopyState();
        ThreadProcessor.AddTask(() => SaveGame(picture), ThreadProcessor.Priority.High);
        StartRoutine(LoadMenu());
    }

    /// <summary>Writes the world on a worker. Whatever happens, the menu opens afterwards.</summary>
    private void SaveGame(string picture)
    {
        try
        {
            // This runs inside the try, so a failure to keep the room counts as a failed save too.
            if (Globals.IsMultiplayerMode)
                KeepRoom();
            KeepPicture(picture, Globals.SavedGame!);
            List<Chunk> chunks = GetChunksToSave();
            // Must follow GetChunksToSave, which keeps a creative world whole only while its type
            // is not yet Saved. Set earlier, a new flat world would lose its untouched chunks on
            // the first save.
            if (!Globals.IsSurvival)
                Globals.MapType = MapType.Saved;
            Files.Save(chunks);
        }
        catch (Exception error)
        {
            EngineLog.Exception(error);
            _isSaveFailed = true;
        }
        finally
        {
            // Raised after a failure as well; otherwise LoadMenu would poll without end.
            _allowLoadScene = true;
        }
    }

    /// <summary>A creative world is kept whole, a survival world only where it differs from what its seed makes.</summary>
    private List<Chunk> GetChunksToSave()
    {
        // True for a creative world until its type becomes Saved. After that it is treated like
        // survival: a chunk goes along if it was changed or holds entities or tile entities. Stubs
        // are left out either way.
        bool isWhole = !Globals.IsSurvival && Globals.MapType != MapType.Saved;
        var chunks = new List<Chunk>();
        foreach (Chunk? chunk in Map)
            if (chunk is { IsStub: false }
                && (isWhole || chunk.WasChanged || !chunk.Entities.IsEmpty || !chunk.TileEntities.IsEmpty))
                chunks.Add(chunk);
        return chunks;
    }

    /// <summary>A world without its picture is still a world.</summary>
    private static void TakePicture(string path)
    {
        try
        {
            ScreenShotMaker.Instance?.TakeScreenShot(path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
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
            // If no picture was taken, the move throws a FileNotFoundException. That is an
            // IOException, so it is logged below and the chunks are still saved.
            File.Move(picture, target, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Exception(new IOException(
                $"Problem with saving screenshot: screenshotFile: {target} screenshotTempFile: {picture}", error));
        }
    }

    private IEnumerator<Wait?> LoadMenu()
    {
        if (!_hud.Fade)
            _hud.Fading(fadeOut: true, 0.05f);
        yield return Wait.RealSeconds(0.05);
        while (!_allowLoadScene)
            yield return Wait.RealSeconds(0.02);
        if (_isSaveFailed)
        {
            // The screen is lit again for the message, and the routine rests until the player has
            // closed it. Only then does it quit or load the menu.
            bool isRead = false;
            _hud.Loader.Enabled = false;
            _hud.Fading(fadeOut: false, 0.05f);
            _hud.MessageWnd.Closed += _ => isRead = true;
            _hud.MessageWnd.Show(LangResources.Errors.Error, Language.Get("Game_SAVE_FAILED"));
            yield return Wait.Until(() => isRead);
        }
        if (_isClosing)
            Application.Quit();
        else
            Scenes.Load(MenuScene.Name);
    }
}
