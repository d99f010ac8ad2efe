using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Saves;
using Tessaly.Settings;

namespace Tessaly.Store;

/// <summary>The catalogue: the goods of the price list by id, in its order. A corrupt list leaves it as it was.</summary>
public sealed class StoreItemSet
{
    /// <summary>Seconds. Shorter than the splash, so that no store window ever waits for the list.</summary>
    private const double DownloadPatience = 4d;

    private readonly HashSet<StoreItemType> _kindsOnOffer = [];
    private OrderedDictionary<string, StoreItem> _items = [];

    public bool Initialized { get; private set; }

    public bool CoinsStoreAvailable => _kindsOnOffer.Contains(StoreItemType.Coins);

    public bool FreeCoinsStoreAvailable => _kindsOnOffer.Contains(StoreItemType.FreeCoinsItem);

    public bool ResourcesAvailable => _kindsOnOffer.Contains(StoreItemType.Resources);

    public bool RemoveAdsAvailable => _kindsOnOffer.Contains(StoreItemType.RemoveAds);

    public bool CompassAvailable => _kindsOnOffer.Contains(StoreItemType.Compass);

    public bool ResurrectionAvailable => _kindsOnOffer.Contains(StoreItemType.Resurrections);

    public IReadOnlyDictionary<string, StoreItem> AllItems() => _items;

    public StoreItem? GetItem(string id) => _items.GetValueOrDefault(id);

    /// <summary>The first item of an id stays.</summary>
    public void AddItem(StoreItem item) => _items.TryAdd(item.Id, item);

    /// <summary>Replaces the goods with those of a price list.</summary>
    /// <exception cref="FormatException">The list is corrupt, or there is nothing in it.</exception>
    public void ParseItems(string text)
    {
        Logger.Log(Logger.LogComponents.Market, "Parse");
        StoreItem[] items = [.. JsonUtils.ParsePurchaesList(text).Select(StoreItemFactory.GetStoreItem).OfType<StoreItem>()
            .Where(static item => item.Type != StoreItemType.None)];
        // The login page of a hotel's network reads as a list without goods.
        if (items.Length == 0)
            throw new FormatException("It lists no goods.");
        _items = [];
        foreach (StoreItem item in items)
        {
            AddItem(item);
            UpdateValidInfo(item);
        }
        CalculateResourceDiscount(BlockSet.GOLD_INGOT_ID);
        CalculateResourceDiscount(BlockSet.DIAMOND_INGOT_ID);
        Initialized = true;
    }

    /// <summary>Takes the list that was kept, or else the one that comes with the game.</summary>
    public void InitDefaultItems()
    {
        Logger.Log(Logger.LogComponents.Market, "InitDefaultItems");
        if (TryParse(FileHelper.LoadPriceList(), "cached"))
            return;
        FileHelper.ForgetPriceList();
        TryParse(FileHelper.LoadBuiltInPriceList(), "built-in");
        // Even a store without goods has to open.
        Initialized = true;
    }

    public void InitItems(Action priceListLoaded)
    {
        if (Initialized)
            priceListLoaded();
    }

    /// <summary>
    /// Downloads the price list and caches it, or falls back on <see cref="InitDefaultItems"/>. The callback runs either way.
    /// </summary>
    public IEnumerator<Wait?> DownloadMarket(Action callback)
    {
        string address = Constants.PriceListURL;
        Logger.Log(Logger.LogComponents.Market, "Start downloading Market config ", address);
        WebRequest? request = OpenURL(address);
        double deadline = Time.RealNow + DownloadPatience;
        yield return Wait.Until(() => request is not { IsDone: false } || Time.RealNow > deadline);
        if (request is { IsDone: true, Error: null } && TryParse(request.Text, "downloaded"))
        {
            FileHelper.RewritePriceList(request.Text);
        }
        else
        {
            Logger.Log(Logger.LogComponents.Market, "ERROR DOWNLOADING MARKET");
            InitDefaultItems();
        }
        callback();
    }

    /// <summary>Compares the coin packs with the smallest one, by their prices in whole units of money.</summary>
    public void CalcucalteCoinsDiscount()
    {
        CoinsStoreItem[] packs = [.. _items.Values.OfType<CoinsStoreItem>()];
        if (packs.Where(static pack => MathUtils.RoundToInt(pack.Price) >= 1 && pack.PurchasedAmount >= 1)
            .MinBy(static pack => pack.PurchasedAmount) is { } smallest)
        {
            SetBonuses(packs, smallest.PurchasedAmount / MathUtils.RoundToInt(smallest.Price));
        }
    }

    private void UpdateValidInfo(StoreItem item) => _kindsOnOffer.Add(item.Type);

    private void CalculateResourceDiscount(byte type)
    {
        ResourcesStoreItem[] packs = [.. _items.Values.OfType<ResourcesStoreItem>().Where(pack => pack.GetResourceType() == type)];
        if (packs.MinBy(static pack => pack.PurchasedAmount) is { } smallest)
            SetBonuses(packs, smallest.PurchasedAmount / smallest.Price);
    }

    private static void SetBonuses(IEnumerable<StoreItem> packs, float ratio)
    {
        foreach (StoreItem pack in packs)
            pack.CalculateFreeCoinsPercent(ratio);
    }

    private bool TryParse(string text, string source)
    {
        try
        {
            ParseItems(text);
            return true;
        }
        catch (FormatException error)
        {
            EngineLog.Warning($"The {source} price list can't be used: {error.Message}");
            return false;
        }
    }

    private static WebRequest? OpenURL(string url)
    {
        try
        {
            return WebRequest.GetDirectly(url);
        }
        catch (ArgumentException error)
        {
            Logger.LogError(Logger.LogComponents.Market, error.Message);
            return null;
        }
    }
}
