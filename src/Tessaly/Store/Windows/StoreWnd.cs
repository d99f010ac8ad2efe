/*
 * Runs one store window from opening to closing. SetEnableState stores what the caller asked for,
 * InitItems then lists the goods or waits for MarketUpdated, and a click goes through
 * OnItemClicked to a direct purchase, the buy dialog or another window. Stepping aside goes
 * through StepBehind, and the other window's Closed event leads to ComeBack, which shows this one
 * again unless Close had already let go of the successor. The dialog and the successors are made
 * at first use and kept in fields.
 */
using Tessaly.Foundation;
using Tessaly.Settings;
using Tessaly.Sounds;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Store;

/// <summary>
/// A grid of goods: either the things that cost coins, or the coin packs. While the player is in a window that it leads to
/// (coins, free coins, skins) it is hidden, and it comes back when that one closes.
/// </summary>
public sealed class StoreWnd : StorePage
{
    private const int FewestColumns = 4;
    private const int MostColumns = 5;

    /// <summary>
    /// Kept while the window waits behind another, because StepBehind passes it back in; Close
    /// resets it to false.
    /// </summary>
    private bool _isInGame;
    private StoreItemType _showItemType = StoreItemType.None;
    private byte _showResType;

    /// <summary>What the player lacked the coins for: it is offered again when the window comes back.</summary>
    private StoreItem? _lastClickedItem;

    private StoreWnd? _coinsStoreWnd;
    private FreeCoinsWnd? _freeCoinsWnd;
    private SkinListWnd? _skinListWnd;
    private BuyItemWnd? _previewStoreItem;

    public enum StoreTypeEnum
    {
        Coins,
        Items,
    }

    /// <summary>Tells whether the window had been opened from a game.</summary>
    public event Action<bool>? Closed;

    public static bool IsShowing => WindowStack.IsShowing<StoreWnd>();

    /// <summary>
    /// Also false when no store window is found, because the pattern does not match null.
    /// </summary>
    public static bool IsCoinsShowing => WindowStack.Find<StoreWnd>() is { StoreType: StoreTypeEnum.Coins };

    public required StoreTypeEnum StoreType { get; init; }

    public required UIButtonAdv MoreCoinsButton { get; init; }

    public bool Enabled => SceneObject.IsActiveSelf;

    /// <summary>Shown, or waiting behind a window that it led to.</summary>
    public bool IsOpen => Enabled || HasSuccessor;

    /// <summary>The buy dialog. It can show without this window.</summary>
    public BuyItemWnd PreviewStoreItem => _previewStoreItem ??= MakeBeside<BuyItemWnd>(StoreTemplates.BuyItem, dialog =>
    {
        dialog.Closed += BuyItemWndClosed;
        dialog.DialogBuyPressed += OnDialogBuyPressed;
    });

    /// <summary>
    /// Filtered anew at each read, so a method that needs it more than once keeps a copy. The list
    /// of items depends on _isInGame, which must be set before.
    /// </summary>
    private List<StoreItem> Goods => StoreType == StoreTypeEnum.Coins ? StoreShelf.CoinPacks() : StoreShelf.Items(_isInGame);

    private StoreWnd CoinsStoreWnd =>
        _coinsStoreWnd ??= MakeBeside<StoreWnd>(StoreTemplates.Coins, window => window.Closed += _ => ComeBack());

    private FreeCoinsWnd FreeCoinsWnd =>
        _freeCoinsWnd ??= MakeBeside<FreeCoinsWnd>(StoreTemplates.FreeCoins, window => window.Closed += ComeBack);

    private SkinListWnd SkinListWnd =>
        _skinListWnd ??= MakeBeside<SkinListWnd>(SkinTemplates.SkinList, window => window.Closed += _ => ComeBack());

    /// <summary>Shows or hides the window.</summary>
    /// <param name="showItemType">An item of this kind is offered as soon as the goods are there.</param>
    /// <param name="showResType">For resources, the id of the item that the offered pack must hold.</param>
    public void SetEnableState(bool state, bool inGame, StoreItemType showItemType = StoreItemType.None, byte showResType = 0)
    {
        (_isInGame, _showItemType, _showResType) = (inGame, showItemType, showResType);
        SceneObject.SetActive(state);
        // The stack gets the back button's own handler, so closing through it also plays the click
        // and is refused while a DefaultWnd shows.
        WindowStack.Set(this, state, CloseButtonClicked);
        if (!state)
            return;
        Frame.Title.Text = Language.Get(StoreType == StoreTypeEnum.Items ? "Store_ItemsTitle" : "Store_Title");
        MoreCoinsButton.Text = Language.Get("Store_BUY_MORE_COINS");
        // Hiding returns before this point, so the item outlives the trip to the coins window;
        // clearing it below makes the offer once only.
        if (_lastClickedItem is { } item)
            Offer(item);
        _lastClickedItem = null;
        InitItems();
        CheckMPName();
    }

    public override void Close()
    {
        Logger.Log(Logger.LogComponents.Market, "Close");
        // The successor is let go before it is closed, so its Closed event finds nothing to wait
        // for and ComeBack leaves this window hidden.
        CloseSuccessor();
        Prompts.Hide();
        CloseBuyDialog();
        // Read before SetEnableState overwrites it with false, as the listeners are told the old
        // value.
        bool wasInGame = _isInGame;
        SetEnableState(false, inGame: false);
        Closed?.Invoke(wasInGame);
    }

    /// <summary>Withdraws an offer that is open, as its close button would.</summary>
    public void CloseBuyDialog()
    {
        // The field is read, not the property, which would create the dialog just to close it.
        if (_previewStoreItem is { Enabled: true } dialog)
            dialog.OnClose(BuyItemWnd.Result.Close);
    }

    protected override void OnCreated()
    {
        Frame.BackButton.Clicked += CloseButtonClicked;
        MoreCoinsButton.Clicked += MoreCoinsButtonClicked;
    }

    protected override void OnEnabled()
    {
        Store.PurchaseSucceeded += OnPurchaseSucceeded;
        AtDisable(() => Store.PurchaseSucceeded -= OnPurchaseSucceeded);
        ListenToStore(OnPurchaseFailed);
    }

    protected override void OnDisabled()
    {
        // The base drops the wait for the price list, and the next line drops the wait for the
        // wallet, so neither event reaches a hidden window.
        base.OnDisabled();
        Store.MarketUpdated -= InitItems;
    }

    protected override void OnWalletReplaced()
    {
        // Only takes away cells that are no longer on offer; goods that have become available are
        // listed at the next InitItems.
        List<StoreItem> goods = Goods;
        foreach (StoreItemView cell in Frame.Grid.SceneObject.GetAllInChildren<StoreItemView>())
            if (!goods.Contains(cell.StoreItem))
                cell.SceneObject.Destroy();
        Frame.Grid.Reposition();
        if (_previewStoreItem?.StoreItem is { } offered && !goods.Contains(offered))
            CloseBuyDialog();
    }

    private void CheckMPName()
    {
        // Without a stored name the sync waits for the prompt, and cancelling that closes the
        // whole store window.
        if (OptionsStorage.PlayerName.Length > 0)
            RestorePurchases();
        else
            new NamePrompt(Prompts, onStored: RestorePurchases, onCancel: Close)
                .Show(LangResources.Messages.EnterStoreNameLabel, LangResources.Messages.EnterNameMessage);
    }

    /// <summary>Lists the goods, or waits for the first sync of the wallet and lists them then.</summary>
    private void InitItems()
    {
        // Removing first keeps the handler from being added twice when the window is shown again
        // before the first sync; removing an absent handler does nothing.
        Store.MarketUpdated -= InitItems;
        Frame.ClearList();
        Frame.SetLoaderState(!Store.IsInitialized);
        MoreCoinsButton.Enabled = StoreType == StoreTypeEnum.Items && Store.IsInitialized && HasMoreCoins;
        if (Store.IsInitialized)
            AddItems();
        else
            Store.MarketUpdated += InitItems;
    }

    private void AddItems()
    {
        List<StoreItem> goods = Goods;
        foreach (StoreItem item in goods)
        {
            StoreItemView cell = StoreTemplates.Cell.Clone<StoreItemView>(Frame.Grid.SceneObject);
            cell.Init(item);
            cell.Clicked += OnItemClicked;
        }
        // Two goods still get 4 columns, and seven get 5, with the last two on a second row.
        Frame.LayOutList(Math.Clamp(goods.Count, FewestColumns, MostColumns));
        // Takes the same path as a click, so a wanted skin pack opens the skin list straight away
        // instead of the buy dialog.
        if (StoreShelf.Preselect(goods, _showItemType, _showResType) is { } wanted)
            OnItemClicked(wanted);
    }

    private void OnItemClicked(StoreItem item)
    {
        Audio.PlayButtonClick();
        MarkActive();
        if (!item.IsGameMarketItem)
        {
            Store.Purchase(item);
        }
        else if (item.Type == StoreItemType.GetFreeCoins)
        {
            ShowFreeCoins();
        }
        else if (item.Type == StoreItemType.SkinPack)
        {
            StepBehind(SkinListWnd);
            SkinListWnd.Show(item.Id, _isInGame);
        }
        else
        {
            Offer(item);
        }
    }

    private void Offer(StoreItem item)
    {
        PreviewStoreItem.Init(item);
        PreviewStoreItem.Enabled = true;
    }

    private void OnPurchaseSucceeded(StoreItem item)
    {
        // Consumables can be bought again, so their cells stay.
        if (item.Consumable)
            return;
        Frame.Grid.SceneObject.GetAllInChildren<StoreItemView>().Find(cell => cell.StoreItem.Id == item.Id)?.SceneObject.Destroy();
        Frame.Grid.Reposition();
    }

    private void OnPurchaseFailed(StoreManager.FailedReason reason, object? parameter)
    {
        Logger.Log(Logger.LogComponents.Market, $"On purchase failed {reason}");
        if (reason == StoreManager.FailedReason.MarketFailed)
        {
            // A parameter that is not a string becomes null, and then the usual hint is shown.
            TellOfFailedPurchase(parameter as string);
            return;
        }
        _lastClickedItem = PreviewStoreItem.StoreItem;
        // Every reason but MarketFailed must bring a boxed float: unboxing throws on null and on
        // any other type, such as an int.
        PreviewStoreItem.InitNotEnoughCoins((float)parameter!);
        PreviewStoreItem.Enabled = true;
    }

    private void BuyItemWndClosed(BuyItemWnd.Result result)
    {
        Audio.PlayButtonClick();
        MarkActive();
        if (result != BuyItemWnd.Result.Close)
            return;
        PreviewStoreItem.Enabled = false;
        _lastClickedItem = null;
    }

    private void OnDialogBuyPressed(BuyItemWnd.DialogType type)
    {
        if (type == BuyItemWnd.DialogType.MoreCoins)
            MoreCoinsButtonClicked();
    }

    private void MoreCoinsButtonClicked()
    {
        if (DefaultWnd.IsShowing || !HasMoreCoins)
            return;
        Audio.PlayButtonClick();
        MarkActive();
        // HasMoreCoins was true above, so when the coins store is not available the free coins
        // are.
        if (!Store.IsCoinsStoreAvailable)
        {
            ShowFreeCoins();
            return;
        }
        StepBehind(CoinsStoreWnd);
        CoinsStoreWnd.SetEnableState(true, _isInGame);
    }

    private void ShowFreeCoins()
    {
        StepBehind(FreeCoinsWnd);
        FreeCoinsWnd.Show();
    }

    private void StepBehind(StorePage successor)
    {
        // Set before hiding, so that IsOpen does not turn false in between.
        WaitBehind(successor);
        SetEnableState(false, _isInGame);
    }

    private void ComeBack()
    {
        if (!StopWaiting())
            return;
        SetEnableState(true, _isInGame);
    }

    private void CloseButtonClicked()
    {
        if (DefaultWnd.IsShowing)
            return;
        Audio.PlayButtonClick();
        Close();
    }
}
