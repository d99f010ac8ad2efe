namespace Tessaly.Store;

/// <summary>What the price list says about one item.</summary>
public sealed record PriceListEntry(
    string Id, StoreItemType Type, float Price = 0f, int PurchasedAmount = 0,
    bool Consumable = false, string Name = "", string Description = "");
