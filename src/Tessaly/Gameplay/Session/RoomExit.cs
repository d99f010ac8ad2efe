using Engine.Widgets;
using Protocol;
using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.Menus;
using Tessaly.Online;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Gameplay;

/// <summary>The way out of an online room: a word about it, then a copy of its world for those who want to go on alone.</summary>
internal sealed class RoomExit(Game game)
{
    private const float AfterClosing = 0.1f;

    /// <summary>Seconds. A long list of changes takes so long on a slow line.</summary>
    private const double LongestList = 30d;

    private readonly Multiplayer _server = Multiplayer.Instance;
    private string _reason = "";
    private bool _isRoomGone;

    private HUD Hud => game.Hud;

    private static FileProcessor Files => FileProcessor.Instance;

    /// <summary>From the hand-over on. A connection that was lost while the world loaded is told of now.</summary>
    public void Subscribe()
    {
        _server.ConnectionLost += OnConnectionLost;
        game.AtEnd(() => _server.ConnectionLost -= OnConnectionLost);
        _server.RoomJoinFailed += OnRoomClosed;
        game.AtEnd(() => _server.RoomJoinFailed -= OnRoomClosed);
        if (!_server.IsConnected)
            OnConnectionLost();
    }

    public void LeaveRoom()
    {
        Begin();
        Hud.DialogWnd.OnceClosed(OnLikeAnswered);
        Hud.DialogWnd.Show(
            Language.Get("Game_LIKE?"), LangResources.Messages.DoYouLikeWorld, Language.Get("Game_LIKE"), Language.Get("Game_DISLIKE"), 1f);
    }

    /// <summary>The room hears the rest of what the player has built, and a copy waits for what the others have.</summary>
    public IEnumerator<Wait?> CloseLine(bool isKept)
    {
        if (MultiplayerGame.Instance is { } room)
        {
            yield return room.SendLastEdits();
            double end = Time.RealNow + LongestList;
            yield return Wait.Until(() => !isKept || room.IsListRead || !_server.IsInRoom || Time.RealNow > end);
        }
        _server.Disconnect();
        yield return Wait.Until(() => !_server.IsConnected);
    }

    /// <summary>Puts the downloaded world among the player's own, under the name that was given.</summary>
    public static void KeepRoom()
    {
        string folder = WorldNames.FindToReplace(Globals.WorldName!).Path.FullName;
        string room = Globals.SavedGame!.Path.FullName;
        if (room != folder)
        {
            WorldFolders.Replace(folder, room);
            // Noted at once: if anything fails from here on, the next attempt would look for the room where it no longer is.
            Globals.SavedGame = SavedGame.Inspect(folder, Globals.WorldName!);
        }
        FileBase.Init(Globals.SavedGame);
        Files.Level.Init();
    }

    private void Begin()
    {
        game.Departure.IsLeaving = true;
        MultiplayerGame.Instance!.Windows.CloseAll();
    }

    private void OnRoomClosed(sbyte error, string? text) => _isRoomGone = error == GameEvent.ERROR_JOIN_ROOM_DOESNT_EXIST;

    private void OnConnectionLost()
    {
        if (game.Departure.IsLeaving)
            return;
        Begin();
        _reason = (_server.ReasonOfLoss ?? LangResources.Errors.ErrorConnectionLost) + " ";
        _server.HardDisconnect();
        if (!MultiplayerGame.Instance!.IsWorthCopying)
        {
            game.Departure.LeaveAfter(_reason, isKept: false);
            return;
        }
        AskForWorldName();
        FirstLook.Give(Hud.InputWnd);
    }

    private void OnLikeAnswered(DefaultWnd.Result result)
    {
        if (result == DefaultWnd.Result.LeftButton)
            _server.Like();
        else
            _server.Dislike();
        game.StartRoutine(CloseLine(isKept: true));
        AskForWorldName();
    }

    private void AskForWorldName()
    {
        Hud.InputWnd.OnceClosed(OnWorldNameGiven);
        Hud.InputWnd.Show(
            LangResources.Messages.SaveWorldTitle,
            _isRoomGone ? Language.Get("Game_ROOM_GONE") : _reason + LangResources.Messages.SaveWorldProposal,
            WorldNames.FindFree(_server.JoinedRoomName), showText: true,
            Language.Get("Common_YES"), Language.Get("Common_NO"), Constants.InputMaxLengths.RoomName, KeyboardKind.Default,
            isPassword: false, focus: true, multiLine: false, changePanelDepth: false, trueTypeFont: true);
    }

    private void OnWorldNameGiven(DefaultWnd.Result result, string name)
    {
        if (result != DefaultWnd.Result.LeftButton)
            game.Departure.Leave(isKept: false);
        else if (WorldNames.FindFault(name) is { } fault)
            game.DelayedStart(() => ShowNameFault(fault), AfterClosing);
        else if (WorldNames.FindToReplace(name) is { IsCorrect: true } world)
            game.DelayedStart(() => AskToReplace(world.GameName), AfterClosing);
        else
            Keep(name);
    }

    private void ShowNameFault(string fault)
    {
        Hud.MessageWnd.OnceClosed(_ => AskForWorldName());
        Hud.MessageWnd.Show(LangResources.Messages.EnterWorldName, fault);
    }

    private void AskToReplace(string name)
    {
        Hud.DialogWnd.OnceClosed(OnAnswered);
        Hud.DialogWnd.Message!.HasTags = false;
        Hud.DialogWnd.Show(LangResources.Messages.OverwriteRoom, string.Format(LangResources.Messages.OverwriteRoomConfirm, name),
            LangResources.Windows.Ok, LangResources.Windows.Cancel, 1f, isLoss: true);

        void OnAnswered(DefaultWnd.Result result)
        {
            if (result == DefaultWnd.Result.LeftButton)
                Keep(name);
            else
                AskForWorldName();
        }
    }

    private void Keep(string name)
    {
        Globals.WorldName = name;
        game.Departure.Leave(isKept: true);
    }
}
