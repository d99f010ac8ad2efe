/*
 * Searches rooms by name and lists the results page by page. Closing the window stores the trimmed
 * text; its owner then calls ClearLists and AskForPage(0), AppendItems takes the answer, and
 * reaching the bottom asks for the next page. The window listens to the server only while it
 * awaits an answer, and to the scroll view only while more may follow. StopListening ends both.
 */
using Protocol;
using Tessaly.Ads;
using Tessaly.Online;
using Tessaly.Sounds;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>Searches rooms by name, and lists what was found under its field.</summary>
public sealed class SearchWnd : InputWnd
{
    /// <summary>
    /// Kept apart from the field, so that later pages belong to the submitted search even if the
    /// player has typed on.
    /// </summary>
    private string _lastSearchText = "";

    public event Action<RoomPack>? ItemSelected;

    public required BottomItemLoader BottomItemLoader { get; init; }

    public required UIScrollViewAdv ResultPanel { get; init; }

    public required UITablePositioned ResultTable { get; init; }

    private List<RoomListItem> Rows => ListTemplates.Rows(ResultTable);

    /// <summary>Asks the server for the rooms that hold the last text, from an index on.</summary>
    public void AskForPage(int fromIndex)
    {
        // Removing both handlers first keeps a repeated call from subscribing twice, and the
        // bottom from asking again while an answer is due.
        StopListening();
        BottomItemLoader.Enabled = true;
        // The loading row is part of the table, so showing it calls for a new layout.
        ResultTable.Reposition();
        Multiplayer.Instance.SearchRoomListed += AppendItems;
        Multiplayer.Instance.RoomSearch(_lastSearchText, fromIndex);
    }

    /// <summary>Shows one page of results, without the rooms that are listed already.</summary>
    public void AddItems(List<RoomPack> rooms)
    {
        BottomItemLoader.Enabled = false;
        // Sorts the given list in place, and this page only, measured against the searched text.
        rooms.Sort(RoomPack.RoomComparatorByName(_lastSearchText));
        if (ListTemplates.AddPage(rooms, ListTemplates.RoomItem, ResultTable, marksReadOnly: true, ListItemOnClick))
            ResultPanel.BottomReached += ResultPanelOnBottomReached;
        else if (rooms.Count == 0)
            ListTemplates.AddRow(ListTemplates.RoomItem, ResultTable, Rows.Count).ShowNotice(Language.Get("SearchWnd_NORESULTS"));
        ResultTable.Reposition();
        ResultPanel.StopScroll();
        ResultPanel.ResetPosition();
    }

    public void ClearLists()
    {
        // Comes first, so that a late answer can't fill the emptied list.
        StopListening();
        BottomItemLoader.Enabled = false;
        Rows.ForEach(static row => row.SceneObject.Destroy());
        ResultTable.Reposition();
        ResultPanel.StopScroll();
        ResultPanel.ResetPosition();
    }

    public void OnItemSelected(RoomPack room) => ItemSelected?.Invoke(room);

    public override void Hide()
    {
        StopListening();
        BottomItemLoader.Enabled = false;
        base.Hide();
    }

    protected override void OnEnabled()
    {
        Input.AddSubmit(OnSubmit);
        AdsManager.ShowBannerAd(LocationType.SearchWorld);
    }

    protected override void OnClosed(Result result)
    {
        // Stored before the base class reports the closing, because the listener searches with
        // this text at once. The field gets the trimmed text too: " cave " becomes "cave" in both.
        _lastSearchText = Input.Value = Input.Value.Trim();
        base.OnClosed(result);
    }

    protected override void OnDestroyed()
    {
        // The server object outlives the window, and would otherwise still hold and call its
        // handler.
        StopListening();
        base.OnDestroyed();
    }

    private void StopListening()
    {
        Multiplayer.Instance.SearchRoomListed -= AppendItems;
        ResultPanel.BottomReached -= ResultPanelOnBottomReached;
    }

    private void AppendItems(List<RoomPack> rooms)
    {
        // These came with another list, or answer an earlier search.
        if (Multiplayer.Instance.IsSearching)
            return;
        StopListening();
        AddItems(rooms);
    }

    private void ResultPanelOnBottomReached() => AskForPage(Rows.Count);

    private void ListItemOnClick(ListItem row)
    {
        Audio.PlayButtonClick();
        // Hidden before the event, so the password prompt or loader that follows doesn't share the
        // screen with the search.
        Hide();
        OnItemSelected(row.GetValue<RoomPack>()!);
    }
}
