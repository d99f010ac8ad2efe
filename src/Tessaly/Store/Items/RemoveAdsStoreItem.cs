/*
 * Has the account remove the ads, whether the item is bought or restored. The base call plays its
 * sound only on purchase.
 */
using Tessaly.Texts;

namespace Tessaly.Store;

public sealed class RemoveAdsStoreItem(PriceListEntry entry) : StoreItem(entry)
{
    public override string Name => Language.Get("Store_RemoveAds");

    public override string Description => Language.Get("Store_RemoveAds_DESCRIPTION");

    public override void Purchased(Account account, bool isRestored)
    {
        base.Purchased(account, isRestored);
        account.RemoveAds();
    }
}
