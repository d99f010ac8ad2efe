/*
 * Unlocks a single skin on purchase. A restored one gets neither the sound nor the unlock here.
 */
using Tessaly.Texts;

namespace Tessaly.Store;

public sealed class SkinStoreItem(PriceListEntry entry) : StoreItem(entry)
{
    /// <summary>
    /// Blanks are dropped, so the id "Red Fox" looks up SKIN_REDFOX.
    /// </summary>
    public override string Name => Language.Get("SKIN_" + Id.Replace(" ", "").ToUpperInvariant());

    public override string FlurryId() => "SKIN_" + base.FlurryId();

    public override void Purchased(Account account, bool isRestored)
    {
        base.Purchased(account, isRestored);
        if (!isRestored)
            account.UnlockSkin(Id);
    }
}
