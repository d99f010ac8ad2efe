using Tessaly.Ads;
using Tessaly.Creatures;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.Menus;
using Tessaly.Meshing;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.Texts;
using Tessaly.World;

namespace Tessaly.Gameplay;

/// <summary>The way back to the menu: nothing leaves before the world is on disk.</summary>
internal sealed class Departure(Game game)
{
    private const double LongestAutosave = 30d;
    private volatile bool _allowLoadScene;
    private volatile bool _isSaveFailed;
    private bool _isClosing;

    public bool IsLeaving { get; private set; }

    private HUD Hud => game.Hud;

    private Map Map => game.Map;

    private MapOptimizer MapOptimizer => game.MapOptimizer;

    private Player Player => game.Player;

    private static FileProcessor Files => FileProcessor.Instance;

    public void QuitToTitle()
    {
        if (Globals.IsMultiplayerMode)
        {
            game.RoomExit.LeaveRoom();
        }
        else
        {
            Player.IsAttackDisabled = true;
            TimeController.ResumeTime();
            game.DelayedStart(SaveAndLeave, 0.01f);
        }
        AdsManager.HideAllBannerAds(false);
    }

    /// <summary>The player closes the window: the world is saved first, then the program ends.</summary>
    public bool SaveBeforeClosing()
    {
        _isClosing = true;
        if (!IsLeaving)
            QuitToTitle();
        return true;
    }

    public void SaveAndLeave() => game.StartRoutine(SaveThenLeave());

    /// <summary>Leaves without saving.</summary>
    public void LoadMenu()
    {
        _allowLoadScene = true;
        game.StartRoutine(LeaveWhenAllowed());
    }

    private IEnumerator<Wait?> SaveThenLeave()
    {
        if (IsLeaving)
            yield break;
        IsLeaving = true;
        game.SetInputState(false);
        game.AutoSaver?.Enabled = false;
        Hud.Fading(fadeOut: true, 0.05f);
        Hud.Loader.Enabled = true;
        yield return Wait.RealSeconds(0.1);
        string picture = string.Format(Constants.ScreenShotSaveTempPathMap, OptionsStorage.PersistentDataPath);
        TakePicture(picture);
        yield return Wait.EndOfFrame;

        // Chunks that were left lately are written before the rest of the queues is dropped.
        MapOptimizer.FinishPendingWork();
        ThreadProcessor.Instance!.Clear();
        double limit = Time.RealNow + LongestAutosave;
        while (game.AutoSaver is { Saving: true } && Time.RealNow < limit)
            yield return Wait.RealSeconds(0.1);
        if (game.AutoSaver is { Saving: true })
            EngineLog.Warning("Waiting time exceeded limit!");
        Files.CopyState();
        ThreadProcessor.AddTask(() => SaveGame(picture), ThreadProcessor.Priority.High);
        game.StartRoutine(LeaveWhenAllowed());
    }

    /// <summary>Writes the world on a worker. Whatever happens, the menu opens afterwards.</summary>
    private void SaveGame(string picture)
    {
        try
        {
            if (Globals.IsMultiplayerMode)
                RoomExit.KeepRoom();
            KeepPicture(picture, Globals.SavedGame!);
            List<Chunk> chunks = GetChunksToSave();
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
            _allowLoadScene = true;
        }
    }

    /// <summary>A creative world is kept whole, a survival world only where it differs from what its seed makes.</summary>
    private List<Chunk> GetChunksToSave()
    {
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
            File.Move(picture, target, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            EngineLog.Exception(new IOException(
                $"Problem with saving screenshot: screenshotFile: {target} screenshotTempFile: {picture}", error));
        }
    }

    private IEnumerator<Wait?> LeaveWhenAllowed()
    {
        if (!Hud.Fade)
            Hud.Fading(fadeOut: true, 0.05f);
        yield return Wait.RealSeconds(0.05);
        while (!_allowLoadScene)
            yield return Wait.RealSeconds(0.02);
        if (_isSaveFailed)
        {
            bool isRead = false;
            Hud.Loader.Enabled = false;
            Hud.Fading(fadeOut: false, 0.05f);
            Hud.MessageWnd.Closed += _ => isRead = true;
            Hud.MessageWnd.Show(LangResources.Errors.Error, Language.Get("Game_SAVE_FAILED"));
            yield return Wait.Until(() => isRead);
        }
        if (_isClosing)
            Application.Quit();
        else
            Scenes.Load(MenuScene.Name);
    }
}
