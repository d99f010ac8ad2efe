using Engine.Widgets;
using Protocol;
using Tessaly.Settings;
using Tessaly.Store;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Online;

/// <summary>The players of the room in a column, and beside it what the chosen one has written lately.</summary>
public sealed class PlayerPicker : Component
{
    public required UITablePositioned PlayersTable { get; init; }

    public required Label Messages { get; init; }

    /// <summary>Stands in place of the lines until a player is chosen.</summary>
    public required string Prompt { get; init; }

    public ListImageItem? SelectedItem { get; private set; }

    public PlayerInfo? Selected => SelectedItem?.GetValue<PlayerInfo>();

    /// <summary>Lists those who have a name, in the order given, and chooses the one with that id.</summary>
    public void Show(IEnumerable<PlayerInfo> players, int? chosenId = null)
    {
        ListImageItem? chosen = null;
        foreach (SceneObject old in PlayersTable.SceneObject.Children.ToArray())
            old.Destroy();
        foreach (PlayerInfo player in players.Where(static player => !string.IsNullOrEmpty(player.Name)))
        {
            var row = OnlineTemplates.PlayerRow.Clone<ListImageItem>(PlayersTable.SceneObject);
            SkinIcons.ShowFace(row.Image, player.SkinId);
            row.Text = player.Name!;
            row.SetValue(player);
            row.OnClick += _ => Select(row);
            if (player.Id == chosenId)
                chosen = row;
        }
        PlayersTable.Reposition();
        if (chosen == null)
            PlayersTable.SceneObject.GetInParents<ScrollView>()!.ResetPosition();
        Select(chosen);
    }

    protected override void OnEnabled()
    {
        Multiplayer.Instance.ChatMsgReceived += OnChatMsgReceived;
        AtDisable(() => Multiplayer.Instance.ChatMsgReceived -= OnChatMsgReceived);
    }

    private void Select(ListImageItem? row)
    {
        Alive(SelectedItem)?.Background!.SpriteName = "row";
        SelectedItem = row;
        row?.Background!.SpriteName = "button-blue";
        ShowLines();
    }

    private void OnChatMsgReceived(string text, int? writer)
    {
        // Whoever reports somebody who has left goes on reading what they wrote.
        if (Selected == null || Multiplayer.Instance.Enemies.ContainsKey(Selected.Id))
            ShowLines();
    }

    private void ShowLines()
    {
        Queue<string>? lines = OptionsStorage.EnableChat && Selected != null ? ChatHistory.Get(Selected.Id) : null;
        // Only the lines themselves have tags, and each ends with its own.
        Messages.HasTags = lines != null;
        Messages.Text = (Selected, lines) switch
        {
            (null, _) => Multiplayer.Instance.Enemies.Count > 0 ? Prompt : Language.Get("PlayersListWnd_ALONE"),
            (_, not null) => string.Join("[/s][FFFFFF]\n", lines),
            _ when !OptionsStorage.EnableChat => Language.Get("CHAT_ChatDisabled"),
            var (player, _) => string.Format(LangResources.Messages.NoMessagesFromPlayer, player.Name),
        };
    }
}
