/*
 * Unlocks the compass on the account, on restore as well as on purchase. Only the sound, which the
 * base call plays, is left out on restore.
 */
using Tessaly.Texts;

namespace Tessaly.Store;

/// <summary>Shows the player's position in survival.</summary>
public sealed class CompassStoreItem(PriceListEntry entry) : StoreItem(entry)
{
    public override string Name => Language.Get("Store_COMPASS");

    public override string Description => Language.Get("Store_COMPASS_DESCRIPTION");

    public override void Purchased(Account account, bool isRestored)
    {
        base.Purchased(account, isRestored);
        account.UnlockCompass();
    }
}
