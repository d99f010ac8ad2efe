/*
 * Shows the other players, sorted by name, with the lines of the chosen one beside them. Show
 * makes the window visible, sets the title and the report button, and lets Picker rebuild its
 * rows. Closing goes through Close, from the Back button or from WindowStack, and raises Closed
 * once the window is hidden.
 */
using Engine.Widgets;
using Protocol;
using Tessaly.Ads;
using Tessaly.Sounds;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Online;

/// <summary>Who else is in the room, and what each of them has written.</summary>
public sealed class PlayersListWnd : Component, IAnswered
{
    /// <summary>
    /// ReportAbuseWnd sorts by this too. Case doesn't count, so "anna" comes before "Bob".
    /// </summary>
    public static readonly IComparer<PlayerInfo> RoomComparatorByUsersName =
        Comparer<PlayerInfo>.Create(static (a, b) => string.Compare(a.Name, b.Name, StringComparison.OrdinalIgnoreCase));

    public event Action? Closed;

    public static bool IsShowing => WindowStack.IsShowing<PlayersListWnd>();

    public required Label Label { get; init; }

    public required Label WorldLabel { get; init; }

    public required PlayerPicker Picker { get; init; }

    public required UIButtonAdv BackButton { get; init; }

    public UIButtonAdv EnterButton => BackButton;

    /// <summary>Whoever shows the window answers this button.</summary>
    public required UIButtonAdv ReportButton { get; init; }

    public bool Visible
    {
        get => SceneObject.IsActiveSelf;
        set
        {
            SceneObject.SetActive(value);
            WindowStack.Set(this, value, Close);
            AdsManager.HideAllBannerAds(false);
        }
    }

    /// <summary>Where the window shows already, whoever is chosen stays so.</summary>
    public void Show(List<PlayerInfo> players)
    {
        // Read before Visible is set, or a window just opened would take over the choice from its
        // last showing. Picker looks for the id among the new players; when it is gone, nobody is
        // chosen.
        int? chosen = Visible ? Picker.Selected?.Id : null;
        Visible = true;
        Label.Text = Language.Format("PlayersListWnd_TITLE", players.Count);
        ReportButton.Enabled = players.Count > 0;
        Picker.Show(players.Order(RoomComparatorByUsersName), chosen);
    }

    public void Close()
    {
        Visible = false;
        Closed?.Invoke();
    }

    public void SetRoomName(string roomName) => WorldLabel.Text = $"{Language.Get("MainMenu_ROOMNAME")}: {ServerText.Name(roomName)}";

    protected override void OnCreated() => BackButton.Clicked += () =>
    {
        Audio.PlayButtonClick();
        Close();
    };
}
