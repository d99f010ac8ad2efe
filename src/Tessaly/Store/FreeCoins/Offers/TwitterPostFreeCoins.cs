using Tessaly.Texts;

namespace Tessaly.Store;

/// <summary>Coins for posting the description. The addresses in it are looked for on the player's page.</summary>
public sealed class TwitterPostFreeCoins(PriceListEntry entry) : FreeCoinsItem(entry)
{
    public override bool ShowInputWnd => true;

    public override void GetFreeCoins(string data) => Manager.PostOnTwitter(this, data);

    public override string GetInputWndMessage() => LangResources.Store.CheckTwitterMessage;
}
