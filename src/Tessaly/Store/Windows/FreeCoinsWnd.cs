using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Online;
using Tessaly.Sounds;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Store;

/// <summary>Lists the free-coin offers, starts one at a time, and explains why one didn't pay.</summary>
public sealed class FreeCoinsWnd : Component
{
    private MessageWnd? _messageWnd;
    private InputWnd? _inputWnd;

    /// <summary>The offer for which the player's account name is being asked.</summary>
    private FreeCoinsItem? _prompted;
    private bool _hadVideo;

    /// <summary>Raised after the window has hidden itself.</summary>
    public event Action? Closed;

    public static bool IsShowing => WindowStack.IsShowing<FreeCoinsWnd>();

    public required StoreFrame Frame { get; init; }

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

    public void Close()
    {
        _inputWnd?.Hide();
        _messageWnd?.Hide();
        Enabled = false;
        Closed?.Invoke();
    }

    protected override void OnCreated() => Frame.BackButton.Clicked += OnClosed;

    protected override void OnEnabled()
    {
        Manager.CoinsGained += OnItemCoinsGained;
        Manager.CoinsGainFailed += OnCoinsGainFailed;
    }

    protected override void OnDisabled()
    {
        Manager.CoinsGained -= OnItemCoinsGained;
        Manager.CoinsGainFailed -= OnCoinsGainFailed;
        StoreManager.Instance.MarketUpdated -= InitItems;
    }

    /// <summary>The next video is ready only a moment after the last.</summary>
    protected override void OnFrame()
    {
        if (!_hadVideo && !Frame.IsBusy && AdsManager.IsRewardedAvailable)
            InitItems();
    }

    private static void MarkActive() => Multiplayer.Instance.IsUserActive = true;

    private void OnClosed()
    {
        Audio.PlayButtonClick();
        Close();
    }

    private void InitItems()
    {
        StoreManager store = StoreManager.Instance;
        store.MarketUpdated -= InitItems;
        _hadVideo = AdsManager.IsRewardedAvailable;
        Frame.ClearList();
        Frame.SetLoaderState(!store.IsInitialized);
        NoOffersLabel.IsEnabled = store.IsInitialized && !store.IsFreeCoinsStoreAvailable;
        if (!store.IsInitialized)
        {
            store.MarketUpdated += InitItems;
            return;
        }
        foreach (FreeCoinsItem offer in store.OpenOffers())
        {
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
        Frame.SetLoaderState(true);
        offer.GetFreeCoins(text);
    }

    // The questions are whole sentences: they stand above the field, under the offer's name.
    private InputWnd AskForAccount(FreeCoinsItem offer, string question)
    {
        if (_inputWnd == null)
        {
            _inputWnd = WindowTemplates.Input.Clone<InputWnd>(SceneObject.Parent, isActive: false);
            _inputWnd.Closed += OnInputWndClosed;
        }
        _prompted = offer;
        Frame.SetLoaderState(true, showSpinner: false);
        _inputWnd.Show(offer.Name, question, "", showText: false, LangResources.Windows.Ok, LangResources.Windows.Cancel, maxChars: 0,
            KeyboardKind.Default, isPassword: false, focus: true, multiLine: false, changePanelDepth: false, trueTypeFont: false);
        return _inputWnd;
    }

    private void OnInputWndClosed(DefaultWnd.Result result, string text)
    {
        if (result == DefaultWnd.Result.LeftButton)
            Start(_prompted!, text);
        else
            InitItems();
    }

    private void OnItemCoinsGained(FreeCoinsItem offer)
    {
        MarkActive();
        InitItems();
    }

    private void OnCoinsGainFailed(CoinsGainFailedReason reason)
    {
        MarkActive();
        switch (reason)
        {
            case CoinsGainFailedReason.NoRewardedAds:
                AskToTryLater(LangResources.Store.RewardedVideoPorblemTitle);
                break;
            case CoinsGainFailedReason.ProblemToVisitWebSite:
                AskToTryLater("");
                break;
            case CoinsGainFailedReason.CheckTweetProblem when Manager.CurrentItem is { } offer:
                AskForAccount(offer, LangResources.Store.CheckTweetFailedMessage).SetPrevText();
                break;
            case CoinsGainFailedReason.CheckTwitterFollowProblem when Manager.CurrentItem is { } offer:
                AskForAccount(offer, LangResources.Store.CheckTwitterFollowFailedMessage).SetPrevText();
                break;
            default:
                Frame.SetLoaderState(false);
                break;
        }
    }

    private void AskToTryLater(string title)
    {
        if (_messageWnd == null)
        {
            _messageWnd = WindowTemplates.Message.Clone<MessageWnd>(SceneObject.Parent, isActive: false);
            _messageWnd.Closed += _ => Frame.SetLoaderState(false);
        }
        Frame.SetLoaderState(true, showSpinner: false);
        _messageWnd.Show(title, LangResources.Store.TryAgainLater);
    }
}
