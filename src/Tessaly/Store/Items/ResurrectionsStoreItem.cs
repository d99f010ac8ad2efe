/*
 * Adds PurchasedAmount to the account's resurrections. It skips the base method and ignores
 * isRestored, so each call plays the sound and grants the whole amount.
 */
using Tessaly.Sounds;
using Tessaly.Texts;

namespace Tessaly.Store;

public sealed class ResurrectionsStoreItem(PriceListEntry entry) : StoreItem(entry)
{
    public override string Name => WithAmount(Language.Get("Store_Resurrections"));

    public override string Description => Language.Get("Store_Resurrections_DESCRIPTION");

    public override void Purchased(Account account, bool isRestored)
    {
        Audio.PlayCoinsPurchase();
        account.AddResurrections(PurchasedAmount);
    }
}
