namespace Tessaly.Store;

/// <summary>Coins for following the video channel, paid in advance.</summary>
public sealed class YoutubeFreeCoins(PriceListEntry entry) : FreeCoinsItem(entry)
{
    public override void GetFreeCoins(string data) => Manager.FollowYoutubeChannel(this);
}
