namespace Tessaly.Store;

/// <summary>Coins for following the picture feed, paid in advance.</summary>
public sealed class InstagramFreeCoins(PriceListEntry entry) : FreeCoinsItem(entry)
{
    public override void GetFreeCoins(string data) => Manager.FollowInstagram(this);
}
