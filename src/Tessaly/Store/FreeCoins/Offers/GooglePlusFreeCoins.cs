namespace Tessaly.Store;

/// <summary>Coins for visiting the game's social page, paid in advance.</summary>
public sealed class GooglePlusFreeCoins(PriceListEntry entry) : FreeCoinsItem(entry)
{
    public override void GetFreeCoins(string data) => Manager.VisitGooglePlus(this);
}
