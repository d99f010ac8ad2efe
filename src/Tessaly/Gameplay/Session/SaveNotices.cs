/*
 * Queues texts about trouble with the world's files and shows them one by one in the message
 * window. Tell only enqueues, and TellOnce drops a text it has passed on before; Step takes out at
 * most one per call. Showing it stops the world, and closing the window leads to OnRead, which
 * resumes play or opens the world anew.
 */
using System.Collections.Concurrent;
using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.Texts;
using Tessaly.UI;
using Tessaly.World;

namespace Tessaly.Gameplay;

/// <summary>Tells the player of trouble with the files of the world, in a window, as soon as no other one is in the way.</summary>
internal sealed class SaveNotices(Game game)
{
    private readonly ConcurrentQueue<string> _waiting = new();
    private readonly ConcurrentDictionary<string, bool> _told = [];

    private static bool IsOutdated => !Globals.IsMultiplayerMode && FileProcessor.Instance.ChunkProcessor.IsOutdated;

    /// <summary>Any thread may call this, at any time.</summary>
    public void Tell(string text) => _waiting.Enqueue(text);

    public void OnChunkLost() =>
        TellOnce(Globals.IsMultiplayerMode ? Language.Get("Game_ROOM_DAMAGED") : Language.Format("Game_CHUNKS_LOST", Salvage.FolderName));

    public void OnTooMuchFound() => TellOnce(Language.Format("Game_TOO_MUCH", Salvage.FolderName));

    public void OnLandMissed(string file)
    {
        string text = Language.Format("Game_FILES_MISSING", file);
        // Who waits to start again there can't play on.
        if (game.Player.IsDead)
            game.Departure.LeaveAfter(text, isKept: true);
        else
            TellOnce(text);
    }

    public void OnAutosaveWorkingChanged(bool isWorking)
    {
        if (isWorking)
            game.Hud.SystemMessagesWnd.Add(Language.Get("Game_AUTOSAVE_WORKS"));
        else
            Tell(Language.Get("Game_AUTOSAVE_FAILED"));
    }

    public void Step()
    {
        // With input off, the clock paused or no clock at all, texts stay queued for a later call.
        if (!game.UserInput.Enabled || TimeController.Instance is not { Paused: false })
            return;
        if (IsOutdated)
            TellOnce(Language.Get("Game_PLAYED_ELSEWHERE"));
        if (!_waiting.TryDequeue(out string? text))
            return;
        game.PauseMenu.StopWorld();
        game.Hud.MessageWnd.OnceClosed(OnRead);
        game.Hud.MessageWnd.Show(LangResources.Errors.Error, text);
        FirstLook.Give(game.Hud.MessageWnd);
    }

    private void TellOnce(string text)
    {
        // The whole text is the key: two file names give two notices, the same name twice only
        // one.
        if (_told.TryAdd(text, true))
            Tell(text);
    }

    private void OnRead(DefaultWnd.Result result)
    {
        if (game.Departure.IsLeaving)
            return;
        // Asked again at closing, so whichever text was read, an outdated world isn't played on.
        if (IsOutdated)
            game.Departure.OpenAnew();
        else
            game.BackToGame();
    }
}
