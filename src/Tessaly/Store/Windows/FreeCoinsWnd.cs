/*
 * Builds a row for each open offer and starts the one that is clicked, after asking for an account
 * if the offer wants one. The outcome comes back through the events of FreeCoinsManager, which are
 * subscribed only while the window is enabled: a gain rebuilds the list, a failure asks again,
 * shows a message or just unlocks the list. InitItems does each rebuild and sets the veil by
 * whether the store is initialized. While an offer runs or a question is open, Frame.IsBusy is on
 * and holds off the rebuild in OnFrame.
 */
using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Sounds;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Store;

/// <summary>Lists the free-coin offers, starts one at a time, and explains why one didn't pay.</summary>
public sealed class FreeCoinsWnd : StorePage
{
    /// <summary>
    /// Whether a rewarded video was available when the list was last built; OnFrame compares it
    /// with the present state.
    /// </summary>
    private bool _hadVideo;

    /// <summary>Raised after the window has hidden itself.</summary>
    public event Action? Closed;

    public static bool IsShowing => WindowStack.IsShowing<FreeCoinsWnd>();

    /// <summary>Stands in for the list once the last offer is taken.</summary>
    public required Label NoOffersLabel { get; init; }

    public bool Enabled
    {
        get => SceneObject.IsActiveSelf;
        set
        {
            SceneObject.SetActive(value);
            WindowStack.Set(this, value, OnClosed);
        }
    }

    private static FreeCoinsManager Manager => FreeCoinsManager.Instance;

    public void Show()
    {
        Enabled = true;
        Frame.Title.Text = Language.Get("Store_FreeTitle");
        NoOffersLabel.Text = Language.Get("Store_NO_OFFERS");
        InitItems();
    }

    public override void Close()
    {
        Prompts.Hide();
        Enabled = false;
        Closed?.Invoke();
    }

    protected override void OnCreated() => Frame.BackButton.Clicked += OnClosed;

    protected override void OnEnabled()
    {
        Manager.CoinsGained += OnItemCoinsGained;
        AtDisable(() => Manager.CoinsGained -= OnItemCoinsGained);
        Manager.CoinsGainFailed += OnCoinsGainFailed;
        AtDisable(() => Manager.CoinsGainFailed -= OnCoinsGainFailed);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        // Without this, a window closed while it waits for the sync would still rebuild its list
        // when the sync ends.
        Store.MarketUpdated -= InitItems;
    }

    /// <summary>The next video is ready only a moment after the last.</summary>
    protected override void OnFrame()
    {
        // Only the change from no video to a ready one rebuilds the list, and InitItems then
        // updates _hadVideo, so this does not repeat in each frame. The IsBusy check keeps a
        // rebuild from lifting the veil under a running offer or an open question.
        if (!_hadVideo && !Frame.IsBusy && AdsManager.IsRewardedAvailable)
            InitItems();
    }

    private void OnClosed()
    {
        Audio.PlayButtonClick();
        Close();
    }

    private void InitItems()
    {
        // Drops the wait that has just ended or is still pending, so that repeated calls before
        // the store is initialized leave one subscription, not several.
        Store.MarketUpdated -= InitItems;
        _hadVideo = AdsManager.IsRewardedAvailable;
        Frame.ClearList();
        Frame.SetLoaderState(!Store.IsInitialized);
        NoOffersLabel.IsEnabled = Store.IsInitialized && !Store.IsFreeCoinsStoreAvailable;
        if (!Store.IsInitialized)
        {
            Store.MarketUpdated += InitItems;
            return;
        }
        foreach (FreeCoinsItem offer in Store.OpenOffers())
        {
            // The row copies the offer's name and amount once, so the update has to come before
            // row.Init.
            offer.UpdateInfo();
            FreeCoinsItemView row = StoreTemplates.Row.Clone<FreeCoinsItemView>(Frame.Grid.SceneObject);
            row.Init(offer);
            row.Clicked += OnItemClicked;
        }
        Frame.LayOutList(cellsPerLine: 1);
    }

    private void OnItemClicked(FreeCoinsItem offer)
    {
        Audio.PlayButtonClick();
        MarkActive();
        if (offer.ShowInputWnd)
            AskForAccount(offer, offer.GetInputWndMessage());
        else
            Start(offer, "");
    }

    private void Start(FreeCoinsItem offer, string text)
    {
        // The veil goes up before the offer starts: if the manager answers inside GetFreeCoins,
        // its handler changes the veil last and that state stands.
        Frame.SetLoaderState(true);
        offer.GetFreeCoins(text);
    }

    // The questions are whole sentences: they stand above the field, under the offer's name.
    private void AskForAccount(FreeCoinsItem offer, string question)
    {
        // Locks the list without a spinner, since it is the player who is awaited. Cancelling runs
        // InitItems, which lifts the veil again.
        Frame.SetLoaderState(true, showSpinner: false);
        Prompts.AskText(offer.Name, question, account => Start(offer, account), onCancel: InitItems);
    }

    private void AskForAccountAgain(FreeCoinsItem offer, string question)
    {
        AskForAccount(offer, question);
        Prompts.InputWnd.SetPrevText();
    }

    private void OnItemCoinsGained(FreeCoinsItem offer)
    {
        MarkActive();
        InitItems();
    }

    private void OnCoinsGainFailed(CoinsGainFailedReason reason)
    {
        MarkActive();
        // The two Twitter cases need the current offer to ask for the account again. If
        // CurrentItem is null their guards fail, and the default case only unlocks the list.
        switch (reason)
        {
            case CoinsGainFailedReason.NoRewardedAds:
                AskToTryLater(LangResources.Store.RewardedVideoPorblemTitle);
                break;
            case CoinsGainFailedReason.ProblemToVisitWebSite:
                AskToTryLater("");
                break;
            case CoinsGainFailedReason.CheckTweetProblem when Manager.CurrentItem is { } offer:
                AskForAccountAgain(offer, LangResources.Store.CheckTweetFailedMessage);
                break;
            case CoinsGainFailedReason.CheckTwitterFollowProblem when Manager.CurrentItem is { } offer:
                AskForAccountAgain(offer, LangResources.Store.CheckTwitterFollowFailedMessage);
                break;
            default:
                Frame.SetLoaderState(false);
                break;
        }
    }

    private void AskToTryLater(string title)
    {
        Frame.SetLoaderState(true, showSpinner: false);
        // Dismissing the message unlocks the rows that are already there; the list is not rebuilt.
        Prompts.Tell(title, LangResources.Store.TryAgainLater, () => Frame.SetLoaderState(false));
    }
}
