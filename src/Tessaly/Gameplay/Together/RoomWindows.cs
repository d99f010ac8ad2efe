using Tessaly.Foundation;
using Tessaly.Hud;
using Tessaly.Online;
using Tessaly.Settings;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Gameplay;

/// <summary>What a room puts on the screen: the chat, the list of players, reports and the server's notices.</summary>
internal sealed class RoomWindows
{
    private const double SecondsOfNotice = 5d;

    private readonly Game _game;
    private readonly Multiplayer _server = Multiplayer.Instance;
    private double _readOnlyToldAt = double.NegativeInfinity;

    public RoomWindows(Game game)
    {
        _game = game;
        Hud.Initialized += TellOfReadOnly;
        Hud.ChatBtnClick += NewMessageWndShow;
        Hud.PlayersListBtnClick += ShowPlayers;
        Hud.ReportAbuseBtnClick += ShowAbuseWindow;
        _server.ChatMsgReceived += ShowChatMessage;
        game.AtEnd(() => _server.ChatMsgReceived -= ShowChatMessage);
        _server.PopupMessage += ShowNotice;
        game.AtEnd(() => _server.PopupMessage -= ShowNotice);
    }

    private HUD Hud => _game.Hud;

    private ChatInputMessageWindow ChatInput => field ??= Wire(Hud.ChatInputWindow);

    private PlayersListWnd PlayersList => field ??= Wire(Hud.PlayersListWnd);

    private ReportAbuseWnd AbuseReport => field ??= Wire(Hud.ReportAbuseWnd);

    public void ShowPlayers()
    {
        _game.Belongings.CloseToolbox();
        PlayersList.Show([.. _server.Enemies.Values]);
    }

    /// <summary>The server says so only after an edit, and this game sends none. Whoever goes on trying reads it again and again.</summary>
    public void TellOfReadOnly()
    {
        if (!_server.IsReadOnlyGuest || Time.Now < _readOnlyToldAt + SecondsOfNotice)
            return;
        _readOnlyToldAt = Time.Now;
        Hud.SystemMessagesWnd.Add(LangResources.Messages.ReadOnly);
    }

    /// <summary>Closes whatever is open, unanswered.</summary>
    public void CloseAll()
    {
        WindowStack.Find<MessageWnd>()?.Close(DefaultWnd.Result.LeftButton);
        WindowStack.Find<ChatInputMessageWindow>()?.Close(WindowButtonType.CancelButton);
        WindowStack.Find<ReportAbuseWnd>()?.Close(ReportAbuseWnd.Result.Cancel);
        WindowStack.Find<PlayersListWnd>()?.Close();
        WindowStack.Find<GameMenuWnd>()?.Close();
        _game.Menus?.HideOptions();
        _game.Shopping.CloseStore();
        _game.Belongings.CloseToolbox();
    }

    private ChatInputMessageWindow Wire(ChatInputMessageWindow window)
    {
        window.Closed += (text, button) =>
        {
            Hud.ChatWnd.Enabled = Hud.Enabled;
            if (button == WindowButtonType.OkButton && text.Length > 0)
                IfInRoom(() => _server.SendChatMessage(window.ColorHex + text));
        };
        return window;
    }

    private PlayersListWnd Wire(PlayersListWnd window)
    {
        window.ReportButton.Clicked += () =>
        {
            window.Close();
            Hud.OnReportAbuseBtnClick();
        };
        return window;
    }

    private ReportAbuseWnd Wire(ReportAbuseWnd window)
    {
        window.Refused += fault => Hud.MessageWnd.Show(Language.Get("HUD_REPORT_ABUSE"), fault);
        window.Closed += result =>
        {
            if (result != ReportAbuseWnd.Result.Report)
                return;
            // Until the line is better, the window may serve for the next report.
            (int id, string text) = (window.Picker.Selected!.Id, window.Input.Value);
            IfInRoom(() => _server.ReportAbuse(id, text));
        };
        return window;
    }

    /// <summary>While the line hangs nobody knows whether it comes back, or takes along what was sent.</summary>
    private void IfInRoom(Action send) => _game.DelayedStart(() =>
    {
        if (_server.IsInRoom)
            send();
        else
            Hud.SystemMessagesWnd.Add(Language.Get("MultiplayerGame_NOT_SENT"));
    }, Wait.Until(() => _server.IsRoomAnswering || !_server.IsInRoom));

    private void NewMessageWndShow()
    {
        _game.Belongings.CloseToolbox();
        ChatInput.Show(Language.Get("MultiplayerGame_ENTER_MESSAGE"), Constants.InputMaxLengths.ChatMessage);
        // Who answers looks at the question, and the others go on talking.
        Hud.ChatWnd.Enabled = true;
    }

    private void ShowAbuseWindow()
    {
        _game.Belongings.CloseToolbox();
        AbuseReport.Show([.. _server.Enemies.Values]);
    }

    private void ShowChatMessage(string text, int? writer)
    {
        if (!Hud.IsLaidOut)
        {
            // A newcomer still has the loading panel in view.
            _game.DelayedStart(() => ShowChatMessage(text, writer), Wait.Until(() => Hud.IsLaidOut));
            return;
        }
        if (writer is { } player)
            ChatHistory.Add(text, player);
        else if (PlayersListWnd.IsShowing)
            PlayersList.Show([.. _server.Enemies.Values]); // Somebody has come or gone.

        // Only what a player writes may have a colour: a name can't hide itself or dye the line.
        int plain = writer == null ? text.Length : ChatHistory.GetSender(text)?.Length ?? 0;
        string line = text[..plain].Replace('[', '(').Replace(']', ')') + text[plain..];
        if (writer != null)
            Hud.ChatWnd.Add(line);
        else if (OptionsStorage.EnableChat)
            Hud.ChatWnd.Add(line, Look.Quiet);
        else
            Hud.SystemMessagesWnd.Add(line);
    }

    private void ShowNotice(string text)
    {
        if (_game.Departure.IsLeaving)
            return;
        CloseAll();
        Hud.MessageWnd.TextLabel.HasTags = false;
        Hud.MessageWnd.Show(LangResources.Messages.Warning, text);
        FirstLook.Give(Hud.MessageWnd);
    }
}
