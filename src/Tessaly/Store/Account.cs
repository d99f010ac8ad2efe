using System.Text;
using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.Settings;

namespace Tessaly.Store;

/// <summary>
/// The player's wallet: coins, resurrections and owned goods. It lives in the preferences, and the game server keeps a copy as
/// a short text. Of two copies the one with the larger <see cref="MarketOperationVersion"/> is the newer.
/// </summary>
public sealed class Account
{
    private const string CoinsKey = "Coins";
    private const string MarketOperationVersionKey = "MarketOperationVersion";
    private const string ResurrectionKey = "Resurrections";
    private const string IdKey = "PurchaseId";

    private static readonly string[] StoredKeys = [Constants.Prefs.WalletCoins, Constants.Prefs.Purchases, Constants.Prefs.Resurrections];
    private static readonly PerRun<Account> Current = new(static () => new Account());
    private int _coins;
    private bool _isInDoubt;

    private Account()
    {
        // Where the wallet was never stored, it takes over the coins of an older installation.
        _coins = Math.Max(0, Preferences.GetInt(Constants.Prefs.WalletCoins, OptionsStorage.Coins));
        // Damage elsewhere in the preferences is no reason to doubt the wallet.
        _isInDoubt = Preferences.HasLostValues && Preferences.GetString(Constants.Prefs.WalletSum) != GetSum();
        // The server's copy has what damage took from this one, so that copy has to count as the newer.
        if (_isInDoubt && !Array.TrueForAll(StoredKeys, Preferences.Has))
            MarketOperationVersion = 0;
        // Empty ones are stored too: a missing one is a lost one.
        (Coins, Purchases, Resurrections) = (Coins, Purchases, Resurrections);
    }

    /// <summary>Raised by every assignment, also of the same value.</summary>
    public event Action<int>? CoinsValueChanged;

    public event Action? AdsRemoved;

    public event Action? CompassUnlocked;

    /// <summary>The server's copy was examined; true when it replaced the wallet.</summary>
    public event Action<bool>? PurchasesRestored;

    /// <summary>One stack of bought gold or diamonds, for the player's inventory.</summary>
    public event Action<ItemStack>? ResourcePurchased;

    public event Action<string>? SkinUnlocked;

    public event Action<string>? SkinPackUnlocked;

    public static Account Instance => Current.Value;

    public int Coins
    {
        get => _coins;
        set
        {
            if (value < 0)
                throw new ArgumentOutOfRangeException(null, "Coins value can`t be < 0");
            OptionsStorage.Coins = _coins = value;
            Preferences.SetInt(Constants.Prefs.WalletCoins, value);
            StoreSum();
            CoinsValueChanged?.Invoke(value);
        }
    }

    public bool IsCompassUnlocked { get => OptionsStorage.ShowCompass; set => OptionsStorage.ShowCompass = value; }

    /// <summary>Counts the operations on the wallet.</summary>
    public int MarketOperationVersion
    {
        get => OptionsStorage.MarketOperationVersion;
        set
        {
            OptionsStorage.MarketOperationVersion = value;
            StoreSum();
        }
    }

    /// <summary>The ids of the owned durable goods, joined by "&amp;".</summary>
    public string Purchases
    {
        get => OptionsStorage.Purchases;
        set
        {
            OptionsStorage.Purchases = value;
            StoreSum();
        }
    }

    public int Resurrections
    {
        get => OptionsStorage.Resurrections;
        set
        {
            OptionsStorage.Resurrections = value;
            StoreSum();
        }
    }

    /// <summary>There is nothing in it to lose. The first copy that an early version uploaded has no higher counter than this.</summary>
    private bool IsUnused => this is { MarketOperationVersion: 0, Coins: 0, Resurrections: 0, Purchases: "" };

    /// <summary>Returns one empty id when nothing is owned.</summary>
    public string[] GetPurchases() => Purchases.Split('&');

    public bool IsItemAlreadyBought(string storeItemId)
    {
        ReadOnlySpan<char> owned = Purchases;
        foreach (Range id in owned.Split('&'))
            if (owned[id].SequenceEqual(storeItemId))
                return true;
        return false;
    }

    public void AddCoins(int amount) => Coins = int.CreateSaturating((long)Coins + amount);

    public void AddResurrections(int amount) => Resurrections = int.CreateSaturating((long)Resurrections + amount);

    /// <summary>Counts an operation, and records the id if it names a durable item. A pack is owned through its skins.</summary>
    public void AddPurchase(string purchaseId)
    {
        if (StoreManager.Instance.GetItem(purchaseId) is { Consumable: false } and not SkinPackStoreItem
            && !IsItemAlreadyBought(purchaseId))
        {
            Purchases = Purchases.Length == 0 ? purchaseId : $"{Purchases}&{purchaseId}";
        }
        MarketOperationVersion++;
    }

    /// <summary>Brings the wallet to the disk and to the server. Neither may see it before the whole purchase is in it.</summary>
    public void CompletePurchase()
    {
        Preferences.SaveNow();
        PersistPurchasesCoroutine();
    }

    /// <summary>Spends a resurrection; false when none is left.</summary>
    public bool ResurrectPlayer()
    {
        if (Resurrections <= 0)
            return false;
        Resurrections--;
        MarketOperationVersion++;
        Preferences.SaveNow();
        return true;
    }

    public void RemoveAds()
    {
        Ads.AdsManager.RemoveAds();
        OptionsStorage.ShowAds = false;
        AdsRemoved?.Invoke();
    }

    public void UnlockCompass()
    {
        IsCompassUnlocked = true;
        CompassUnlocked?.Invoke();
    }

    public void UnlockSkin(string id) => SkinUnlocked?.Invoke(id);

    public void UnlockSkinPack(string id)
    {
        SkinPackSet.GetSkinPackById(id)?.OnUnlockSkinPack();
        SkinPackUnlocked?.Invoke(id);
    }

    public void OnResourcePurchased(ItemStack itemStack) => ResourcePurchased?.Invoke(itemStack);

    public void OnPurchasesRestored(bool needUpdate) => PurchasesRestored?.Invoke(needUpdate);

    /// <summary>The text that the game server keeps.</summary>
    public string EncodePurchases()
    {
        var text = new StringBuilder("{\n")
            .Append($"{CoinsKey}: {Coins},\n")
            .Append($"{MarketOperationVersionKey}: {MarketOperationVersion},\n")
            .Append($"{ResurrectionKey}: {Resurrections},\n");
        foreach (string id in GetPurchases())
            text.Append($"{IdKey}: {id},\n");
        return text.Append('}').ToString();
    }

    /// <summary>Takes the server's copy if it is newer, and uploads the wallet if it is not, or if there is no sound copy.</summary>
    public void DecodePurchases(string? purchases)
    {
        Backup? copy = string.IsNullOrEmpty(purchases) ? null : ReadBackup(purchases);
        // After damage even a wallet of the same counter may hold a wrong number.
        int version = _isInDoubt ? MarketOperationVersion - 1 : MarketOperationVersion;
        _isInDoubt = false;
        if (copy is { } backup && (backup.Version > version || IsUnused))
        {
            Logger.Log(Logger.LogComponents.Market, $"Server version  {backup.Version} Market version: {MarketOperationVersion}");
            (MarketOperationVersion, Coins, Resurrections, Purchases) = backup;
            OnPurchasesRestored(true);
            // While the copy was on its way, a purchase may have written the older wallet over it.
            CompletePurchase();
            return;
        }
        Logger.Log(Logger.LogComponents.Market, $"Persist {MarketOperationVersion}");
        if (!IsUnused)
            PersistPurchasesCoroutine();
        OnPurchasesRestored(false);
    }

    /// <summary>Uploads the wallet if the server's copy is known. Otherwise the next sync will.</summary>
    public void PersistPurchasesCoroutine() => WalletSync.Upload(this);

    private void StoreSum() => Preferences.SetString(Constants.Prefs.WalletSum, GetSum());

    private string GetSum() => ShortSum.Of(EncodePurchases());

    private static Backup? ReadBackup(string text)
    {
        try
        {
            Dictionary<string, string> values = JsonUtils.ParseSavedPurchases(text);
            return new Backup(values.GetCount(MarketOperationVersionKey), values.GetCount(CoinsKey),
                values.GetCount(ResurrectionKey), values.GetValueOrDefault(IdKey, ""));
        }
        catch (FormatException error)
        {
            EngineLog.Warning($"The server's copy of the wallet is corrupt and was ignored: {error.Message}");
            return null;
        }
    }

    private readonly record struct Backup(int Version, int Coins, int Resurrections, string Purchases);
}
