/*
 * Shows the lists of rooms and the search window, and passes a room chosen in either to the join
 * road. The windows' close events drive the path: the lists lead to the main menu, to sharing or
 * to the search, and the search leads back to the lists or on to its first page of results. One
 * flag decides whether showing the lists also asks the server again, so a step that makes them
 * stale has to clear it.
 */
using Engine.Widgets;
using Protocol;
using Tessaly.Foundation;
using Tessaly.Settings;
using Tessaly.Sounds;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>Where a room is chosen: the three lists and the search.</summary>
public sealed class LobbyRoad(MainMenu menu, MultiplayerRoad road)
{
    private bool _wasRefreshed;

    public MultiPlayerWnd MultiPlayerWnd => menu.GetWindow<MultiPlayerWnd>(RoomTemplates.Lists, window =>
    {
        // A window being set up holds no rooms yet, so it must not count as refreshed.
        _wasRefreshed = false;
        window.Closed += OnListsClosed;
        window.RoomSelected += road.Join.Start;
    });

    public SearchWnd SearchWnd => menu.GetWindow<SearchWnd>(RoomTemplates.Search, window =>
    {
        window.Closed += OnSearchClosed;
        window.ItemSelected += road.Join.Start;
    });

    /// <summary>Shows the lists as they were left.</summary>
    public void Show()
    {
        // Reaching for the window comes before the test, because its setup may clear the flag.
        MultiPlayerWnd.Enabled = true;
        if (!_wasRefreshed)
            MultiPlayerWnd.Refresh();
        _wasRefreshed = true;
    }

    public void ShowAnew()
    {
        _wasRefreshed = false;
        Show();
    }

    /// <summary>
    /// Looks for an existing window, since the property could make one only to hide it.
    /// </summary>
    public void Hide() => WindowStack.Find<MultiPlayerWnd>()?.Enabled = false;

    public void OnRoomListed(RoomType roomType, List<RoomPack> rooms) => MultiPlayerWnd.PopulateRoomList(rooms, roomType);

    /// <summary>
    /// The first fault wins, and null means that the text may be searched for.
    /// </summary>
    private static string? FindFault(string text) => text switch
    {
        "" => LangResources.Messages.PleaseEnterWorldName,
        _ when !Tools.IsASCIIString(text) => LangResources.Messages.EnglishOnly,
        _ when !Tools.IsAllowedName(text) => LangResources.Messages.SpecialCharacter,
        _ => null,
    };

    private void OnListsClosed(MultiPlayerWnd.Result result)
    {
        Audio.PlayButtonClick();
        // Join needs no branch: RoomSelected has started the join road by then.
        if (result == MultiPlayerWnd.Result.Cancel)
            road.ShowMainMenu();
        else if (result == MultiPlayerWnd.Result.Upload)
            road.Share.Start();
        else if (result == MultiPlayerWnd.Result.Search)
            ShowSearch();
    }

    private void ShowSearch()
    {
        // The search may find rooms that the lists don't know yet.
        _wasRefreshed = false;
        SearchWnd.Show(LangResources.Windows.Search, null, "", showText: false, LangResources.Windows.Search, LangResources.Windows.Cancel,
            Constants.InputMaxLengths.RoomName, KeyboardKind.Default, isPassword: false, focus: true, multiLine: false,
            changePanelDepth: false, trueTypeFont: true);
        // Hiding the window leaves its rows, so those of an earlier search go here.
        SearchWnd.ClearLists();
    }

    private void OnSearchClosed(DefaultWnd.Result result, string text)
    {
        if (result != DefaultWnd.Result.LeftButton)
        {
            SearchWnd.Hide();
            Show();
        }
        else if (FindFault(text) is { } fault)
        {
            SearchWnd.Hide();
            road.Fail(fault, ShowSearch, LangResources.Windows.Search);
        }
        else
        {
            // The window stays open for the results. It stored the trimmed text before it reported
            // the closing, and AskForPage searches for that.
            SearchWnd.ClearLists();
            SearchWnd.AskForPage(0);
        }
    }
}
