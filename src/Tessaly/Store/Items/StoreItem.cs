using Tessaly.Foundation;
using Tessaly.Sounds;

namespace Tessaly.Store;

/// <summary>One entry of the catalogue. Each kind knows its texts and what buying it does.</summary>
public class StoreItem(PriceListEntry entry)
{
    /// <summary>Also the name of its picture, and what the wallet records.</summary>
    public string Id => entry.Id;

    public StoreItemType Type => entry.Type;

    /// <summary>In coins; for a coin pack, in money.</summary>
    public float Price => entry.Price;

    /// <summary>How many coins, resurrections or ingots it grants.</summary>
    public int PurchasedAmount { get; protected set; } = entry.PurchasedAmount;

    /// <summary>Can be bought again, and is never recorded as owned.</summary>
    public bool Consumable => entry.Consumable;

    public string DescriptionFromStoreConfig => entry.Description;

    /// <summary>Priced in coins.</summary>
    public virtual bool IsGameMarketItem => true;

    public virtual bool IsFreeCoinsItem => false;

    /// <summary>The currency of a price in money.</summary>
    public virtual string CurrencyISO => "";

    /// <summary>How much more a pack gives than the smallest one would for the same price.</summary>
    public int DiscountPercent { get; private set; }

    public virtual string Description => "Description";

    public virtual string Name => "Item";

    /// <param name="ratio">What the smallest pack gives for one unit of its price.</param>
    public virtual void CalculateFreeCoinsPercent(float ratio)
    {
    }

    /// <summary>Its name in analytics.</summary>
    public virtual string FlurryId() => Id.Replace(' ', '_');

    /// <summary>Hands the goods over. Paying and recording them is the caller's business.</summary>
    /// <param name="isRestored">The item came back with the server's copy of the wallet.</param>
    public virtual void Purchased(Account account, bool isRestored)
    {
        if (!isRestored)
            Audio.PlayCoinsPurchase();
    }

    // Single precision at every step: in double precision a bonus of 25 comes out as 24.
    protected void SetBonus(float ratio)
    {
        float expected = MathUtils.RoundToInt(Price) * ratio;
        float extra = PurchasedAmount - expected;
        if (expected > 0f && extra > 0f)
            DiscountPercent = (int)(extra / expected * 100f);
    }

    protected string WithAmount(string text) => text.Replace("[X]", PurchasedAmount.ToString());
}
