using Tessaly.Texts;

namespace Tessaly.Store;

/// <summary>Coins for following the account that the description names.</summary>
public sealed class TwitterFollowFreeCoins(PriceListEntry entry) : FreeCoinsItem(entry)
{
    public override bool ShowInputWnd => true;

    public override void GetFreeCoins(string data) => Manager.FollowOnTwitter(this, data);

    public override string GetInputWndMessage() => LangResources.Store.CheckTwitterMessage;
}
