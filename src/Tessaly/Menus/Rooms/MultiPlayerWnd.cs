/*
 * Shows the server's rooms in three lists and reports the player's choices through events. Refresh
 * empties the lists and asks for the first page of each; the answers arrive through
 * PopulateRoomList, which finds the list by its room type, and reaching a list's end asks for
 * more. Enabling the window also starts a routine that repeats the question while the notice of an
 * empty server shows.
 */
using Protocol;
using Tessaly.Ads;
using Tessaly.Foundation;
using Tessaly.Online;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>The server's rooms in three lists side by side.</summary>
public sealed class MultiPlayerWnd : MenuPage
{
    private const double SecondsBetweenQuestions = 3d;

    public enum Result
    {
        Cancel,
        Upload,
        Search,
        Join,
    }

    public event Action<Result>? Closed;

    /// <summary>Comes before the window closes.</summary>
    public event Action<RoomPack>? RoomSelected;

    public static bool IsShoving => WindowStack.IsShowing<MultiPlayerWnd>();

    public required UIButtonAdv CancelButton { get; init; }

    public required UIButtonAdv CreateRoomButton { get; init; }

    public required UIButtonAdv RefreshButton { get; init; }

    public required UIButtonAdv SearchButton { get; init; }

    /// <summary>By the number of players.</summary>
    public required List OnlineList { get; init; }

    /// <summary>The rooms that guests may only look at.</summary>
    public required List EntranceList { get; init; }

    public required List RatingList { get; init; }

    /// <summary>Shows when the server has no room at all.</summary>
    public required SceneObject EmptyNotice { get; init; }

    private List[] Lists => [OnlineList, EntranceList, RatingList];

    /// <summary>Empties the lists and asks for their first pages.</summary>
    public void Refresh()
    {
        ClearLists();
        AskForRooms();
    }

    public void PopulateRoomList(List<RoomPack> rooms, RoomType type)
    {
        // Rooms of a type that no list bears are dropped. The notice depends on all three lists,
        // so an empty answer doesn't bring it up while another list has rooms. If the first answer
        // after a refresh is empty, it shows until a later one brings a room.
        Array.Find(Lists, list => list.RoomType == type)?.AddItems(rooms, ListTemplates.RoomItem, ListItemOnClick);
        EmptyNotice.SetActive(Array.TrueForAll(Lists, static list => list.Count == 0));
    }

    public void ClearLists()
    {
        // The notice goes as well, since nothing is known until the server answers. This also
        // keeps the waiting routine from asking in the meantime.
        EmptyNotice.SetActive(false);
        Array.ForEach(Lists, static list => list.Clear());
    }

    public void Reposition() => Array.ForEach(Lists, static list => list.Table.Reposition());

    public void Close() => OnClosed(Result.Cancel, disable: true);

    public void OnRoomSelected(RoomPack room) => RoomSelected?.Invoke(room);

    protected override void OnCreated()
    {
        // Going back thus ends with the same Cancel result as the button.
        Back = Close;
        CancelButton.Clicked += Close;
        // The lists stay up at this point, because the share road hides them itself after reading
        // the saved worlds.
        CreateRoomButton.Clicked += () => OnClosed(Result.Upload, disable: false);
        SearchButton.Clicked += () => OnClosed(Result.Search, disable: true);
        RefreshButton.Clicked += FrontLook.WithClick(Refresh);
        foreach (List list in Lists)
            list.EndReached += OnEndReached;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Reposition();
        this.DelayedStart(static () => AdsManager.ShowBannerAd(LocationType.MultiplayerSelectMap), 0.5f);
        StartRoutine(AwaitFirstRoom());
    }

    /// <summary>
    /// The number of rooms already listed is the index to go on from: after 20 rooms the question
    /// starts at 20, and 0 asks for the first page.
    /// </summary>
    private static void OnEndReached(RoomType roomType, int itemCount) => Multiplayer.Instance.ListRooms(roomType, itemCount);

    private void AskForRooms() => Array.ForEach(Lists, static list => OnEndReached(list.RoomType, 0));

    /// <summary>Whoever waits for a friend's room sees it without a click.</summary>
    private IEnumerator<Wait?> AwaitFirstRoom()
    {
        while (true)
        {
            // Waits before the first look, which gives the ordinary refresh time to be answered.
            // While the notice shows the lists are empty, so they need no clearing before the
            // question is repeated.
            yield return Wait.RealSeconds(SecondsBetweenQuestions);
            if (EmptyNotice.IsActiveSelf)
                AskForRooms();
        }
    }

    private void ListItemOnClick(ListItem row)
    {
        OnRoomSelected(row.GetValue<RoomPack>()!);
        OnClosed(Result.Join, disable: true);
    }

    private void OnClosed(Result result, bool disable)
    {
        // Comes before the event, so that a listener may show the window again without having it
        // disabled afterwards.
        if (disable)
            Enabled = false;
        Closed?.Invoke(result);
    }
}
