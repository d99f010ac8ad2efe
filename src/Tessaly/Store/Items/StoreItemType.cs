/*
 * Sorts price list entries by kind; a StoreItem passes its entry's kind on.
 */
namespace Tessaly.Store;

public enum StoreItemType
{
    Coins,
    GetFreeCoins,
    FreeCoinsItem,
    Skin,
    SkinPack,
    Item,
    Resources,
    RemoveAds,
    Compass,
    Resurrections,
    None,
}
