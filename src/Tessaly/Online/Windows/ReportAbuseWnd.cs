/*
 * Collects whom and what to report, and hands out only the decision. Show empties the text and the
 * choice. OnReport closes with Report when both are there, and otherwise raises Refused and leaves
 * the window open. Cancelling, by button or through WindowStack, goes through OnCancel. A listener
 * of Closed reads SelectedItem and Input itself; closing clears neither, and they last until the
 * next Show.
 */
using Engine.Widgets;
using Protocol;
using Tessaly.Ads;
using Tessaly.Sounds;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Online;

/// <summary>Where another player is reported to whoever runs the server.</summary>
public sealed class ReportAbuseWnd : Component, IAnswered
{
    public enum Result
    {
        Cancel,
        Report,
    }

    /// <summary>After the window has hidden itself.</summary>
    public event Action<Result>? Closed;

    /// <summary>The report is not complete: the text says what is missing.</summary>
    public event Action<string>? Refused;

    public static bool IsShowing => WindowStack.IsShowing<ReportAbuseWnd>();

    public required PlayerPicker Picker { get; init; }

    /// <summary>What happened.</summary>
    public required TextField Input { get; init; }

    public required UIButtonAdv CancelButton { get; init; }

    public required UIButtonAdv ReportButton { get; init; }

    public UIButtonAdv EnterButton => ReportButton;

    public ListImageItem? SelectedItem => Picker.SelectedItem;

    public bool Visible
    {
        get => SceneObject.IsActiveSelf;
        set
        {
            SceneObject.SetActive(value);
            WindowStack.Set(this, value, OnCancel);
            if (value)
                AdsManager.ShowBannerAd(LocationType.ReportAbuse);
        }
    }

    public void Show(List<PlayerInfo> players)
    {
        Visible = true;
        Input.Value = "";
        // No id is passed, so nobody is chosen and a player has to be picked anew for each report.
        Picker.Show(players.Order(PlayersListWnd.RoomComparatorByUsersName));
    }

    public void Close(Result result)
    {
        Visible = false;
        Closed?.Invoke(result);
    }

    protected override void OnCreated()
    {
        CancelButton.Clicked += OnCancel;
        ReportButton.Clicked += OnReport;
        ReportButton.Collider.IsAnswer = true;
    }

    private void OnCancel()
    {
        Audio.PlayButtonClick();
        Close(Result.Cancel);
    }

    private void OnReport()
    {
        Audio.PlayButtonClick();
        // The player is asked for first, so with both missing only that text goes out. Spaces
        // alone count as no description.
        if (SelectedItem == null)
            Refused?.Invoke(LangResources.Messages.ChoosePlayer);
        else if (string.IsNullOrWhiteSpace(Input.Value))
            Refused?.Invoke(LangResources.Messages.EnterReportDescr);
        else
            Close(Result.Report);
    }
}
