namespace Tessaly.Store;

/// <summary>Coins for visiting the community, paid in advance.</summary>
public sealed class VisiCommunityFreeCoins(PriceListEntry entry) : FreeCoinsItem(entry)
{
    public override void GetFreeCoins(string data) => Manager.VisitCommunity(this);
}
