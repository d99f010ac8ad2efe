using Tessaly.Ads;
using Tessaly.Foundation;

namespace Tessaly.Store;

/// <summary>Decides which goods a store window lists, and which of them it offers unasked.</summary>
internal static class StoreShelf
{
    public static List<StoreItem> CoinPacks()
    {
        StoreManager store = StoreManager.Instance;
        List<StoreItem> goods = [.. store.AllItems().Values.Where(item => item.Type == StoreItemType.Coins && !store.IsOwned(item))];
        if (store.IsFreeCoinsStoreAvailable)
            goods.Add(StoreItemFactory.GetFreeCoinStoreItem);
        return goods;
    }

    public static List<StoreItem> Items(bool isInGame) => [.. StoreManager.Instance.AllItems().Values.Where(item => item.Type switch
    {
        // These have windows of their own.
        StoreItemType.Coins or StoreItemType.FreeCoinsItem or StoreItemType.Skin => false,
        StoreItemType.GetFreeCoins => StoreManager.Instance.IsFreeCoinsStoreAvailable,
        StoreItemType.Resources => isInGame && Globals.IsSurvival,
        StoreItemType.RemoveAds => AdsManager.CanRemoveAds,
        StoreItemType.SkinPack => SkinPackSet.GetSkinPackById(item.Id) is not { IsUnlocked: true },
        _ => true,
    } && !StoreManager.Instance.IsOwned(item))];

    /// <summary>The cheapest pack of the resource; of any other kind, the last item.</summary>
    public static StoreItem? Preselect(List<StoreItem> goods, StoreItemType type, byte resource) => type == StoreItemType.Resources
        ? goods.OfType<ResourcesStoreItem>().Where(pack => pack.GetResourceType() == resource).MinBy(static pack => pack.Price)
        : goods.FindLast(item => item.Type == type);
}
