using Tessaly.Texts;

namespace Tessaly.Store;

/// <summary>The cell that leads to the free-coin offers. There is nothing to buy.</summary>
public sealed class GetFreeCoins(PriceListEntry entry) : StoreItem(entry)
{
    public override string Name => Language.Get("Store_GET_FREE_COINS");

    public override void Purchased(Account account, bool isRestored)
    {
    }
}
