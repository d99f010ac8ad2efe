/*
 * Builds a store item from the text fields of one price list record. GetStoreItem reads the fields
 * into an entry, with defaults for missing ones, and GetItemByType hands that entry to the
 * constructor which the table of kinds names for its type. A corrupt number throws, and
 * StoreItemSet.ParseItems then keeps its former goods, because it replaces them only after all
 * records are built.
 */
using System.Globalization;

namespace Tessaly.Store;

/// <summary>Turns the records of a price list into items.</summary>
public static class StoreItemFactory
{
    private const string IdKey = "id";
    private const string NameKey = "name";
    private const string DescriptionKey = "description";
    private const string PriceKey = "price";
    private const string AmountKey = "purchased_amount";
    private const string ConsumableKey = "consumable";
    private const string TypeKey = "type";

    /// <summary>
    /// GetType searches these rows by name and GetItemByType by type, so a new kind of goods needs
    /// a row here to be offered.
    /// </summary>
    private static readonly Kind[] Kinds =
    [
        new("COINS",          StoreItemType.Coins,         static entry => new CoinsStoreItem(entry)),
        new("GET_FREE_COINS", StoreItemType.GetFreeCoins,  static entry => new GetFreeCoins(entry)),
        new("FREE_COINS",     StoreItemType.FreeCoinsItem, FreeCoinsItemFactory.GetFreeCoinsItem),
        new("SKIN",           StoreItemType.Skin,          static entry => new SkinStoreItem(entry)),
        new("SKIN_PACK",      StoreItemType.SkinPack,      static entry => new SkinPackStoreItem(entry)),
        new("ITEM",           StoreItemType.Item,          Plain),
        new("RESOURCES",      StoreItemType.Resources,     static entry => new ResourcesStoreItem(entry)),
        new("REMOVE_ADS",     StoreItemType.RemoveAds,     static entry => new RemoveAdsStoreItem(entry)),
        new("COMPASS",        StoreItemType.Compass,       static entry => new CompassStoreItem(entry)),
        new("RESURRECTIONS",  StoreItemType.Resurrections, static entry => new ResurrectionsStoreItem(entry)),
    ];

    /// <summary>The last cell of the coins store. It is in no price list.</summary>
    public static StoreItem GetFreeCoinStoreItem { get; } = new GetFreeCoins(new PriceListEntry("free_coins", StoreItemType.GetFreeCoins));

    /// <summary>Returns null for an offer that the game doesn't know.</summary>
    /// <exception cref="FormatException">A number of the record is corrupt.</exception>
    public static StoreItem? GetStoreItem(IReadOnlyDictionary<string, string> codedPurchase) => GetItemByType(new PriceListEntry(
        Id: codedPurchase.GetValueOrDefault(IdKey, ""),
        Type: GetType(codedPurchase.GetValueOrDefault(TypeKey, "")),
        Price: ParsePrice(codedPurchase.GetValueOrDefault(PriceKey, "0")),
        PurchasedAmount: codedPurchase.GetCount(AmountKey),
        // The format has it this way round: 0 means consumable.
        Consumable: codedPurchase.GetInt(ConsumableKey, 1) == 0,
        Name: codedPurchase.GetValueOrDefault(NameKey, ""),
        Description: codedPurchase.GetValueOrDefault(DescriptionKey, "")));

    /// <summary>
    /// The match is exact, so "coins" in lower case gives None just like an unknown word.
    /// </summary>
    public static StoreItemType GetType(string type) => Array.Find(Kinds, kind => kind.Name == type)?.Type ?? StoreItemType.None;

    /// <summary>
    /// None has no row, so an unknown type ends as a plain item, which ParseItems filters out.
    /// </summary>
    public static StoreItem? GetItemByType(PriceListEntry entry) =>
        Array.Find(Kinds, kind => kind.Type == entry.Type) is { } kind ? kind.Create(entry) : Plain(entry);

    /// <summary>
    /// The type is set to None even for "ITEM", so ParseItems leaves those records out too.
    /// </summary>
    private static StoreItem Plain(PriceListEntry entry) => new(entry with { Type = StoreItemType.None });

    /// <summary>
    /// "1.5" reads the same under any system language. A missing price arrives as "0" and is
    /// accepted, while an empty text, "-1" or "NaN" throws. The upper bound keeps prices within
    /// what CalcucalteCoinsDiscount can round to an int.
    /// </summary>
    private static float ParsePrice(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float price) && price is >= 0f and < int.MaxValue
            ? price
            : throw new FormatException($"\"{text}\" is no price.");

    private sealed record Kind(string Name, StoreItemType Type, Func<PriceListEntry, StoreItem?> Create);
}
