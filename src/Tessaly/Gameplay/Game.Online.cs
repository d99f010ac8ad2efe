/*
 * Leads the player out of a room through a chain of windows, each opened by the answer to the one
 * before: a rating, the disconnection, then a name for a copy of the world. A refusal leads to the
 * menu, a faulty name to a message and back to the question, and a good name to saving. Every
 * handler leaves its window's event as it runs, because the windows are used again and a handler
 * left behind would answer twice.
 */
using Engine.Widgets;
using Tessaly.Foundation;
using Tessaly.Menus;
using Tessaly.Online;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Gameplay;

/// <summary>The way out of an online room: a word about it, then a copy of its world for those who want to go on alone.</summary>
public sealed partial class Game
{
    private const float AfterClosing = 0.1f;

    private void LeaveRoom()
    {
        _hud.ChatWnd.Enabled = false;
        _hud.SystemMessagesWnd.Enabled = false;
        _hud.DialogWnd.Closed += OnLikeAnswered;
        _hud.DialogWnd.Show(
            Language.Get("Game_LIKE?"), LangResources.Messages.DoYouLikeWorld, Language.Get("Game_LIKE"), Language.Get("Game_DISLIKE"), 1f);
    }

    private void OnLikeAnswered(DefaultWnd.Result result)
    {
        _hud.DialogWnd.Closed -= OnLikeAnswered;
        // Any result but the left button counts as a dislike. The rating is sent before
        // Disconnect, while the room is still joined.
        if (result == DefaultWnd.Result.LeftButton)
            Multiplayer.Instance.Like();
        else
            Multiplayer.Instance.Dislike();
        Multiplayer.Instance.Disconnect();
        AskForWorldName(LangResources.Messages.SaveWorldProposal);
    }

    /// <summary>
    /// Asked once after the rating and again after each faulty name, with the room's own name as
    /// the proposal.
    /// </summary>
    private void AskForWorldName(string message)
    {
        _hud.InputWnd.Closed += OnWorldNameGiven;
        _hud.InputWnd.Show(
            LangResources.Messages.SaveWorldTitle, message, Multiplayer.Instance.JoinedRoomName, showText: true,
            Language.Get("Common_YES"), Language.Get("Common_NO"), Constants.InputMaxLengths.RoomName, KeyboardKind.Default,
            isPassword: false, focus: false, multiLine: false, changePanelDepth: false, trueTypeFont: true);
    }

    private void OnWorldNameGiven(DefaultWnd.Result result, string name)
    {
        _hud.InputWnd.Closed -= OnWorldNameGiven;
        if (result != DefaultWnd.Result.LeftButton)
        {
            // Refusing keeps no copy; the way to the menu is opened and taken at once.
            _allowLoadScene = true;
            StartRoutine(LoadMenu());
        }
        else if (MainMenuManager.FindFault(name) is { } fault)
        {
            // All windows share one mark of being shown; the one that closes must not take it from the next.
            this.DelayedStart(() => ShowNameFault(fault), AfterClosing);
        }
        else
        {
            // Set before the routine starts, since KeepRoom builds the folder from this name.
            Globals.WorldName = name;
            StartRoutine(SaveAndLeave());
        }
    }

    private void ShowNameFault(string fault)
    {
        _hud.MessageWnd.Closed += AskAgain;
        _hud.MessageWnd.Show(LangResources.Errors.Error, fault);

        void AskAgain(DefaultWnd.Result result)
        {
            _hud.MessageWnd.Closed -= AskAgain;
            AskForWorldName(LangResources.Errors.ErrorConnectionLost);
        }
    }

    /// <summary>Puts the downloaded world among the player's own, under the name that was given.</summary>
    private static void KeepRoom()
    {
        string folder = string.Format(Constants.SavePathMap, OptionsStorage.PersistentDataPath, Globals.WorldName);
        string room = Globals.SavedGame!.Path.FullName;
        // The target is made absolute and loses its closing separator before the comparison, so
        // "saves/Home/" is known as the folder the room already lies in. In that case nothing is
        // replaced, as source and target are one.
        if (room != Path.GetFullPath(folder).TrimEnd(Path.DirectorySeparatorChar))
            WorldFolders.Replace(folder, room);
        // Only now does the saved game point to the new folder; the file classes are set up on it
        // next, and the level after them.
        Globals.SavedGame = new SavedGame(folder, Globals.WorldName!);
        FileBase.Init(Globals.SavedGame);
        Files.Level.Init();
    }
}
