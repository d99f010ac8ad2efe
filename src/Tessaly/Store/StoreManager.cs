using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.Texts;

namespace Tessaly.Store;

/// <summary>The way into the store: it holds the catalogue, sells its goods, and has the wallet synced before they are shown.</summary>
public sealed class StoreManager
{
    private static readonly PerRun<StoreManager> Current = new(static () => new StoreManager());
    private readonly Account _account = Account.Instance;
    private readonly StoreItemSet _storeItemSet = new();
    private readonly WalletSync _sync = new();
    private bool _isInitialized;
    private bool _isDownloading;

    private StoreManager()
    {
        _account.PurchasesRestored += OnPurchasesRestored;
        _sync.Failed += EndSync;
        _sync.BuildRefused += (errorCode, message) => UpdateAvailable?.Invoke(errorCode, message);
    }

    public enum FailedReason
    {
        /// <summary>Comes with the missing coins, as a float.</summary>
        NotEnoughMoney,
        /// <summary>May come with a text that says why.</summary>
        MarketFailed,
    }

    public event Action? ConfigLoaded;

    /// <summary>A sync of the wallet has ended, with or without the server.</summary>
    public event Action? MarketUpdated;

    /// <summary>An item was bought, or came back with the server's copy of the wallet.</summary>
    public event Action<StoreItem>? PurchaseSucceeded;

    public event Action<FailedReason, object?>? PurchaseFailed;

    /// <summary>The server knows a newer build: its error code and its message.</summary>
    public event Action<sbyte, string?>? UpdateAvailable;

    public static StoreManager Instance => Current.Value;

    /// <summary>The price list is loaded.</summary>
    public bool IsConfigLoaded { get; private set; }

    /// <summary>The price list is loaded and the wallet was synced: goods can be shown.</summary>
    public bool IsInitialized => _storeItemSet.Initialized && _isInitialized;

    public bool IsCoinsStoreAvailable => _storeItemSet.CoinsStoreAvailable;

    /// <summary>True only while there is an offer that the player could take now.</summary>
    public bool IsFreeCoinsStoreAvailable => _storeItemSet.FreeCoinsStoreAvailable && OpenOffers().Any();

    public bool IsRemoveAdsAvailable => _storeItemSet.RemoveAdsAvailable;

    public bool IsResourcesAvailable => _storeItemSet.ResourcesAvailable;

    public bool IsResurrectionsAvailable => _storeItemSet.ResurrectionAvailable;

    public bool IsCompassAvailable => _storeItemSet.CompassAvailable;

    /// <summary>Fetches the price list, once in a run, and announces it.</summary>
    public void Init()
    {
        _storeItemSet.InitItems(OnPriceListLoad);
        if (_storeItemSet.Initialized || _isDownloading)
            return;
        _isDownloading = true;
        Immortal.Run(_storeItemSet.DownloadMarket(OnPriceListLoad));
    }

    /// <summary>Takes a price list at once, in place of <see cref="Init"/>.</summary>
    public void LoadItems(string priceList)
    {
        _storeItemSet.ParseItems(priceList);
        OnPriceListLoad();
    }

    public void LoadBuiltInItems() => LoadItems(FileHelper.LoadBuiltInPriceList());

    /// <summary>The goods by id, in the order of the price list.</summary>
    public IReadOnlyDictionary<string, StoreItem> AllItems() => _storeItemSet.AllItems();

    public StoreItem? GetItem(string id) => _storeItemSet.GetItem(id);

    /// <summary>True for a durable item that the player has.</summary>
    public bool IsOwned(StoreItem item) => !item.Consumable && _account.IsItemAlreadyBought(item.Id);

    /// <summary>The free-coin offers that the player can take now.</summary>
    public IEnumerable<FreeCoinsItem> OpenOffers() =>
        AllItems().Values.OfType<FreeCoinsItem>().Where(offer => !IsOwned(offer) && offer.CanBeShowen());

    public void Purchase(string itemId)
    {
        if (GetItem(itemId) is { } item)
            Purchase(item);
        else
            OnPurchaseFailed(FailedReason.MarketFailed);
    }

    public void Purchase(StoreItem storeItem)
    {
        Logger.LogWarning(Logger.LogComponents.Market, $"StoreManager.Purchase [storeItem.IsGameMarketItem = {storeItem.IsGameMarketItem}, "
            + $"id = {storeItem.Id}, isConnected = {WalletSync.IsConnected}");
        if (storeItem.IsGameMarketItem)
            SellForCoins(storeItem);
        else
            GiveAway(storeItem);
    }

    public void OnPurchaseFailed(FailedReason reason, object? par = null)
    {
        Logger.LogWarning(Logger.LogComponents.Market, "StoreManager OnPurchaseFailed(FailedReason reason, object par = null)");
        PurchaseFailed?.Invoke(reason, par);
    }

    /// <summary>
    /// Starts a sync of the wallet with the server's copy. It ends with <see cref="MarketUpdated"/>, unless this build is too old.
    /// Every offer starts one: its window may have stood open since before the player bought on another machine.
    /// </summary>
    public void RestorePurchaseCoroutine()
    {
        Logger.LogWarning(Logger.LogComponents.Market, "StoreManager RestorePurchaseCoroutine()");
        _sync.Start();
    }

    /// <summary>Somebody else is about to use the connection. A sync that went on waiting would close it under them.</summary>
    public void AbandonSync() => _sync.Stop();

    private void SellForCoins(StoreItem item)
    {
        if (item is ResourcesStoreItem { Fits: false })
        {
            OnPurchaseFailed(FailedReason.MarketFailed, Language.Get("Toolbox_NoRoom"));
            return;
        }
        if (item.Price > _account.Coins)
        {
            Logger.LogWarning(Logger.LogComponents.Market, "StoreManager Purchase(StoreItem storeItem) Not enough coins");
            PurchaseFailed?.Invoke(FailedReason.NotEnoughMoney, item.Price - _account.Coins);
            return;
        }
        _account.Coins -= (int)item.Price;
        _account.AddPurchase(item.Id);
        item.Purchased(_account, isRestored: false);
        Complete(item);
    }

    // No money is taken anywhere: a coin pack costs a click.
    private void GiveAway(StoreItem item)
    {
        item.Purchased(_account, isRestored: false);
        _account.AddPurchase(item.Id);
        Complete(item);
    }

    private void Complete(StoreItem item)
    {
        // First, because a game brings bought gold to the disk here: after a kill it may be unpaid, but never lost.
        PurchaseSucceeded?.Invoke(item);
        _account.CompletePurchase();
    }

    private void OnPriceListLoad()
    {
        _storeItemSet.CalcucalteCoinsDiscount();
        IsConfigLoaded = true;
        ConfigLoaded?.Invoke();
    }

    private void OnPurchasesRestored(bool needUpdate)
    {
        Logger.LogWarning(Logger.LogComponents.Market, $"StoreManager OnPurchasesRestored(bool needUpdate) : {needUpdate}");
        if (needUpdate)
        {
            foreach (StoreItem item in AllItems().Values.Where(IsOwned))
            {
                item.Purchased(_account, isRestored: true);
                PurchaseSucceeded?.Invoke(item);
            }
        }
        EndSync();
    }

    private void EndSync()
    {
        _sync.Stop();
        _isInitialized = true;
        MarketUpdated?.Invoke();
    }
}
