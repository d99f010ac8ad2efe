namespace Tessaly.Store;

/// <summary>Coins for a post to friends.</summary>
public sealed class PostFBFreeCoins(PriceListEntry entry) : FreeCoinsItem(entry)
{
    public override void GetFreeCoins(string data) => Manager.ProcessFBAction(FBAction.Post, this);
}
