namespace Tessaly.Store;

/// <summary>Coins for visiting the page whose address is the description, paid on return.</summary>
public sealed class VisitWebSiteFreeCoins(PriceListEntry entry) : FreeCoinsItem(entry)
{
    public override void GetFreeCoins(string data) => Manager.VisitWebSite(this);
}
