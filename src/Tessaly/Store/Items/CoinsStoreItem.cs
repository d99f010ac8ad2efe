using Tessaly.Sounds;
using Tessaly.Texts;

namespace Tessaly.Store;

/// <summary>A pack of coins: the only goods that are priced in money.</summary>
public sealed class CoinsStoreItem(PriceListEntry entry) : StoreItem(entry)
{
    public override bool IsGameMarketItem => false;

    public override string CurrencyISO => "USD";

    public override string Name => $"{PurchasedAmount} {Language.Get("Store_COINS")}";

    public override void CalculateFreeCoinsPercent(float ratio) => SetBonus(ratio);

    public override void Purchased(Account account, bool isRestored)
    {
        Audio.PlayCoinsPurchase();
        account.AddCoins(PurchasedAmount);
    }
}
