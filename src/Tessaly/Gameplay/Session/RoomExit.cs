using Engine.Widgets;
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

    private HUD Hud => game.Hud;

    private static FileProcessor Files => FileProcessor.Instance;

    public void LeaveRoom()
    {
        Hud.ChatWnd.Enabled = false;
        Hud.SystemMessagesWnd.Enabled = false;
        Hud.DialogWnd.Closed += OnLikeAnswered;
        Hud.DialogWnd.Show(
            Language.Get("Game_LIKE?"), LangResources.Messages.DoYouLikeWorld, Language.Get("Game_LIKE"), Language.Get("Game_DISLIKE"), 1f);
    }

    /// <summary>Puts the downloaded world among the player's own, under the name that was given.</summary>
    public static void KeepRoom()
    {
        string folder = string.Format(Constants.SavePathMap, OptionsStorage.PersistentDataPath, Globals.WorldName);
        string room = Globals.SavedGame!.Path.FullName;
        if (room != Path.GetFullPath(folder).TrimEnd(Path.DirectorySeparatorChar))
            WorldFolders.Replace(folder, room);
        Globals.SavedGame = new SavedGame(folder, Globals.WorldName!);
        FileBase.Init(Globals.SavedGame);
        Files.Level.Init();
    }

    private void OnLikeAnswered(DefaultWnd.Result result)
    {
        Hud.DialogWnd.Closed -= OnLikeAnswered;
        if (result == DefaultWnd.Result.LeftButton)
            Multiplayer.Instance.Like();
        else
            Multiplayer.Instance.Dislike();
        Multiplayer.Instance.Disconnect();
        AskForWorldName(LangResources.Messages.SaveWorldProposal);
    }

    private void AskForWorldName(string message)
    {
        Hud.InputWnd.Closed += OnWorldNameGiven;
        Hud.InputWnd.Show(
            LangResources.Messages.SaveWorldTitle, message, Multiplayer.Instance.JoinedRoomName, showText: true,
            Language.Get("Common_YES"), Language.Get("Common_NO"), Constants.InputMaxLengths.RoomName, KeyboardKind.Default,
            isPassword: false, focus: false, multiLine: false, changePanelDepth: false, trueTypeFont: true);
    }

    private void OnWorldNameGiven(DefaultWnd.Result result, string name)
    {
        Hud.InputWnd.Closed -= OnWorldNameGiven;
        if (result != DefaultWnd.Result.LeftButton)
        {
            game.Departure.LoadMenu();
        }
        else if (WorldNames.FindFault(name) is { } fault)
        {
            game.DelayedStart(() => ShowNameFault(fault), AfterClosing);
        }
        else
        {
            Globals.WorldName = name;
            game.Departure.SaveAndLeave();
        }
    }

    private void ShowNameFault(string fault)
    {
        Hud.MessageWnd.Closed += AskAgain;
        Hud.MessageWnd.Show(LangResources.Errors.Error, fault);

        void AskAgain(DefaultWnd.Result result)
        {
            Hud.MessageWnd.Closed -= AskAgain;
            AskForWorldName(LangResources.Errors.ErrorConnectionLost);
        }
    }
}
