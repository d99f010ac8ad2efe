using Tessaly.Texts;

namespace Tessaly.Store;

/// <summary>An offer of coins for doing something. Its description in the price list says what: an address, a text, amounts.</summary>
public class FreeCoinsItem(PriceListEntry entry) : StoreItem(entry)
{
    /// <summary>The player is asked for a text before the offer starts.</summary>
    public virtual bool ShowInputWnd => false;

    public override bool IsFreeCoinsItem => true;

    public override string Description => DescriptionFromStoreConfig;

    public override string Name => Language.Get("FREE_COINS_" + Id.ToUpperInvariant());

    protected static FreeCoinsManager Manager => FreeCoinsManager.Instance;

    public override string FlurryId() => "FREE_COINS_" + base.FlurryId();

    public override void Purchased(Account account, bool isRestored)
    {
        base.Purchased(account, isRestored: false);
        if (!isRestored)
            account.AddCoins(PurchasedAmount);
    }

    /// <summary>Starts the offer; the <see cref="FreeCoinsManager"/> tells how it ends.</summary>
    /// <param name="data">What the player typed, where <see cref="ShowInputWnd"/> is set.</param>
    public virtual void GetFreeCoins(string data)
    {
    }

    /// <summary>Brings the amount up to date before the offer is listed.</summary>
    public virtual void UpdateInfo()
    {
    }

    public virtual bool CanBeShowen() => true;

    public virtual string GetInputWndMessage() => "";
}
