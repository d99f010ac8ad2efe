using Tessaly.Ads;
using Tessaly.Foundation;
using Tessaly.Online;
using Tessaly.Settings;
using Tessaly.Sounds;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Store;

/// <summary>
/// A grid of goods: either the things that cost coins, or the coin packs. While the player is in a window that it leads to
/// (coins, free coins, skins) it is hidden, and it comes back when that one closes.
/// </summary>
public sealed class StoreWnd : Component
{
    private const int FewestColumns = 4;
    private const int MostColumns = 5;

    private bool _isInGame;
    private StoreItemType _showItemType = StoreItemType.None;
    private byte _showResType;

    /// <summary>What the player lacked the coins for: it is offered again when the window comes back.</summary>
    private StoreItem? _lastClickedItem;

    /// <summary>Closes the window that has taken over; null while none has.</summary>
    private Action? _closeSuccessor;

    private StoreWnd? _coinsStoreWnd;
    private FreeCoinsWnd? _freeCoinsWnd;
    private SkinListWnd? _skinListWnd;
    private BuyItemWnd? _previewStoreItem;
    private NamePrompt? _namePrompt;
    private DialogWnd? _dialogWnd;
    private MessageWnd? _messageWnd;

    public enum StoreTypeEnum
    {
        Coins,
        Items,
    }

    /// <summary>Tells whether the window had been opened from a game.</summary>
    public event Action<bool>? Closed;

    public static bool IsShowing => WindowStack.IsShowing<StoreWnd>();

    public static bool IsCoinsShowing => WindowStack.Find<StoreWnd>() is { StoreType: StoreTypeEnum.Coins };

    public required StoreTypeEnum StoreType { get; init; }

    public required StoreFrame Frame { get; init; }

    public required UIButtonAdv MoreCoinsButton { get; init; }

    public bool Enabled => SceneObject.IsActiveSelf;

    /// <summary>Shown, or waiting behind a window that it led to.</summary>
    public bool IsOpen => Enabled || _closeSuccessor != null;

    /// <summary>The buy dialog. It can show without this window.</summary>
    public BuyItemWnd PreviewStoreItem => _previewStoreItem ??= Make<BuyItemWnd>(StoreTemplates.BuyItem, dialog =>
    {
        dialog.Closed += BuyItemWndClosed;
        dialog.DialogBuyPressed += OnDialogBuyPressed;
    });

    private static StoreManager Store => StoreManager.Instance;

    private static bool HasMoreCoins => Store.IsCoinsStoreAvailable || Store.IsFreeCoinsStoreAvailable;

    private StoreWnd CoinsStoreWnd => _coinsStoreWnd ??= Make<StoreWnd>(StoreTemplates.Coins, window => window.Closed += _ => ComeBack());

    private FreeCoinsWnd FreeCoinsWnd => _freeCoinsWnd ??= Make<FreeCoinsWnd>(StoreTemplates.FreeCoins, window => window.Closed += ComeBack);

    private SkinListWnd SkinListWnd => _skinListWnd ??= Make<SkinListWnd>(SkinTemplates.SkinList, window => window.Closed += _ => ComeBack());

    private DialogWnd DialogWnd => _dialogWnd ??= Make<DialogWnd>(WindowTemplates.Dialog, window => window.Closed += OnUpdateDialogClosed);

    private MessageWnd MessageWnd => _messageWnd ??= Make<MessageWnd>(WindowTemplates.Message);

    /// <summary>Shows or hides the window.</summary>
    /// <param name="showItemType">An item of this kind is offered as soon as the goods are there.</param>
    /// <param name="showResType">For resources, the id of the item that the offered pack must hold.</param>
    public void SetEnableState(bool state, bool inGame, StoreItemType showItemType = StoreItemType.None, byte showResType = 0)
    {
        (_isInGame, _showItemType, _showResType) = (inGame, showItemType, showResType);
        SceneObject.SetActive(state);
        WindowStack.Set(this, state, OnEscapePressed);
        if (!state)
            return;
        Frame.Title.Text = Language.Get(StoreType == StoreTypeEnum.Items ? "Store_ItemsTitle" : "Store_Title");
        MoreCoinsButton.Text = Language.Get("Store_BUY_MORE_COINS");
        if (_lastClickedItem is { } item)
            Offer(item);
        _lastClickedItem = null;
        InitItems();
        CheckMPName();
    }

    /// <summary>Closes the window, with its dialogs and with whatever window it has led to.</summary>
    public void Close()
    {
        Logger.Log(Logger.LogComponents.Market, "Close");
        Action? closeSuccessor = _closeSuccessor;
        _closeSuccessor = null;
        closeSuccessor?.Invoke();
        _namePrompt?.Hide();
        _dialogWnd?.Hide();
        _messageWnd?.Hide();
        CloseBuyDialog();
        bool wasInGame = _isInGame;
        SetEnableState(false, inGame: false);
        Closed?.Invoke(wasInGame);
    }

    /// <summary>Withdraws an offer that is open, as its close button would.</summary>
    public void CloseBuyDialog()
    {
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
        Store.PurchaseFailed += OnPurchaseFailed;
        Store.UpdateAvailable += OnUpdateAvailable;
    }

    protected override void OnDisabled()
    {
        Store.PurchaseSucceeded -= OnPurchaseSucceeded;
        Store.PurchaseFailed -= OnPurchaseFailed;
        Store.UpdateAvailable -= OnUpdateAvailable;
        Store.MarketUpdated -= InitItems;
        Store.ConfigLoaded -= RestorePurchases;
    }

    private static void MarkActive() => Multiplayer.Instance.IsUserActive = true;

    private T Make<T>(Template template, Action<T>? subscribe = null) where T : Component
    {
        T window = template.Clone<T>(SceneObject.Parent, isActive: false);
        subscribe?.Invoke(window);
        return window;
    }

    private void CheckMPName()
    {
        if (OptionsStorage.PlayerName.Length > 0)
        {
            RestorePurchases();
            return;
        }
        _namePrompt ??= new NamePrompt(SceneObject.Parent, hasName =>
        {
            if (hasName)
                RestorePurchases();
            else
                Close();
        });
        _namePrompt.Show();
    }

    private void RestorePurchases()
    {
        Store.ConfigLoaded -= RestorePurchases;
        if (Store.IsConfigLoaded)
            Store.RestorePurchaseCoroutine();
        else
            Store.ConfigLoaded += RestorePurchases;
    }

    /// <summary>Lists the goods, or waits for the first sync of the wallet and lists them then.</summary>
    private void InitItems()
    {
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
        List<StoreItem> goods = StoreType == StoreTypeEnum.Coins ? StoreShelf.CoinPacks() : StoreShelf.Items(_isInGame);
        foreach (StoreItem item in goods)
        {
            StoreItemView cell = StoreTemplates.Cell.Clone<StoreItemView>(Frame.Grid.SceneObject);
            cell.Init(item);
            cell.Clicked += OnItemClicked;
        }
        Frame.LayOutList(Math.Clamp(goods.Count, FewestColumns, MostColumns));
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
            StepBehind(SkinListWnd.Close);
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
            MessageWnd.Show(LangResources.Store.PurchaseFailedTitle, LangResources.Store.PurchaseFailedHint);
            return;
        }
        _lastClickedItem = PreviewStoreItem.StoreItem;
        PreviewStoreItem.InitNotEnoughCoins((float)parameter!);
        PreviewStoreItem.Enabled = true;
    }

    private void BuyItemWndClosed(BuyItemWnd.Result result)
    {
        Audio.PlayButtonClick();
        MarkActive();
        if (result == BuyItemWnd.Result.Close)
            PreviewStoreItem.Enabled = false;
    }

    private void OnDialogBuyPressed(BuyItemWnd.DialogType type)
    {
        if (type == BuyItemWnd.DialogType.MoreCoins)
            MoreCoinsButtonClicked();
    }

    private void OnUpdateAvailable(sbyte errorId, string? message)
    {
        if (errorId != WalletSync.UpdateRequired)
            return;
        DialogWnd.Show(Language.Get("MainMenu_UPDATE_AVAILABLE"),
            string.IsNullOrEmpty(message) ? LangResources.Messages.CriticalUpdateAvailable : message,
            Language.Get("MainMenu_DOWNLOAD"), Language.Get("Common_CANCEL"), 1f);
    }

    private void OnUpdateDialogClosed(DefaultWnd.Result result)
    {
        if (result == DefaultWnd.Result.LeftButton)
            Application.OpenAddress(PlatformDependentConstants.UpdateLinkAtStore);
        Close();
    }

    private void MoreCoinsButtonClicked()
    {
        if (DefaultWnd.IsShowing || !HasMoreCoins)
            return;
        Audio.PlayButtonClick();
        MarkActive();
        if (!Store.IsCoinsStoreAvailable)
        {
            ShowFreeCoins();
            return;
        }
        StepBehind(CoinsStoreWnd.Close);
        CoinsStoreWnd.SetEnableState(true, _isInGame);
    }

    private void ShowFreeCoins()
    {
        StepBehind(FreeCoinsWnd.Close);
        FreeCoinsWnd.Show();
    }

    private void StepBehind(Action closeSuccessor)
    {
        _closeSuccessor = closeSuccessor;
        SetEnableState(false, _isInGame);
    }

    private void ComeBack()
    {
        if (_closeSuccessor == null)
            return;
        _closeSuccessor = null;
        SetEnableState(true, _isInGame);
    }

    private void CloseButtonClicked()
    {
        if (DefaultWnd.IsShowing)
            return;
        Audio.PlayButtonClick();
        Close();
    }

    private void OnEscapePressed()
    {
        _lastClickedItem = null;
        CloseButtonClicked();
    }
}
