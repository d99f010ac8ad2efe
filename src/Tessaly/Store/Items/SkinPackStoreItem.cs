using Tessaly.Texts;

namespace Tessaly.Store;

/// <summary>All skins of a pack at once.</summary>
public sealed class SkinPackStoreItem(PriceListEntry entry) : StoreItem(entry)
{
    private readonly string _name = entry.Name;

    /// <summary>The price list knows one language only, so its name serves for packs that the texts don't have.</summary>
    public override string Name => Language.Find($"SKIN_PACK_{Id.ToUpperInvariant()}") ?? _name;

    public override string Description => Language.Get("SKIN_SKINPACK");

    public override string FlurryId() => "SKIN_PACK_" + base.FlurryId();

    public override void Purchased(Account account, bool isRestored)
    {
        base.Purchased(account, isRestored);
        account.UnlockSkinPack(Id);
    }
}
