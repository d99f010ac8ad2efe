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
    private int _hasToldOfLostChunks;
    private int _hasToldOfTooMuch;
    private int _hasHeardOfMissingFiles;

    /// <summary>What the player still has to hear of missing files, or null. The menu waits for it.</summary>
    public string? MissingFiles { get; private set; }

    /// <summary>Any thread may call this, at any time.</summary>
    public void Tell(string text) => _waiting.Enqueue(text);

    public void OnChunkLost()
    {
        if (Interlocked.Exchange(ref _hasToldOfLostChunks, 1) == 0)
            Tell(Globals.IsMultiplayerMode ? Language.Get("Game_ROOM_DAMAGED") : Language.Format("Game_CHUNKS_LOST", Salvage.FolderName));
    }

    public void OnTooMuchFound()
    {
        if (Interlocked.Exchange(ref _hasToldOfTooMuch, 1) == 0)
            Tell(Language.Format("Game_TOO_MUCH", Salvage.FolderName));
    }

    public void OnFilesMissed(string files)
    {
        if (Interlocked.Exchange(ref _hasHeardOfMissingFiles, 1) != 0)
            return;
        MissingFiles = Language.Format("Game_FILES_MISSED", files, Salvage.FolderName);
        Tell(MissingFiles);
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
        bool isPlaying = game.UserInput.Enabled && TimeController.Instance is { Paused: false };
        if (_waiting.IsEmpty || !isPlaying || WindowStack.Top != null || !_waiting.TryDequeue(out string? text))
            return;
        if (text == MissingFiles)
            MissingFiles = null;
        game.SetInputState(false);
        game.PauseMenu.StopWorld();
        game.Hud.MessageWnd.OnceClosed(OnRead);
        game.Hud.MessageWnd.Show(LangResources.Errors.Error, text);
        FirstLook.Give(game.Hud.MessageWnd);
    }

    private void OnRead(DefaultWnd.Result result)
    {
        if (!game.Departure.IsLeaving)
            game.BackToGame();
    }
}
