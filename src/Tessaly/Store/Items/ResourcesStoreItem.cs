using Tessaly.Blocks;
using Tessaly.Creatures;
using Tessaly.Sounds;
using Tessaly.Texts;

namespace Tessaly.Store;

/// <summary>A pack of gold or diamonds for the running survival game. Its id tells which.</summary>
public sealed class ResourcesStoreItem(PriceListEntry entry) : StoreItem(entry)
{
    private const string GoldKey = "gold";
    private const string DiamondKey = "diamond";

    public override string Name => WithAmount(Language.Get(TextKey));

    public override string Description =>
        Id.Contains(GoldKey, StringComparison.OrdinalIgnoreCase) ? Language.Get(TextKey + "_DESCRIPTION") : "";

    /// <summary>Whether the player can carry the whole pack.</summary>
    public bool Fits =>
        Player.Instance is not { } player || player.Inventory.GetRoomFor(new ItemStack(GetResourceType())) >= PurchasedAmount;

    private string TextKey => "RESOURCES_" + Id.ToUpperInvariant();

    /// <summary>The id of the item that the pack holds; 0 when its id names none.</summary>
    public byte GetResourceType() =>
        Id.Contains(GoldKey) ? BlockSet.GOLD_INGOT_ID : Id.Contains(DiamondKey) ? BlockSet.DIAMOND_INGOT_ID : (byte)0;

    public override void CalculateFreeCoinsPercent(float ratio) => SetBonus(ratio);

    public override string FlurryId() => "RESOURCES_" + base.FlurryId();

    public override void Purchased(Account account, bool isRestored)
    {
        Audio.PlayCoinsPurchase();
        byte resource = GetResourceType();
        if (resource == 0)
            return;
        int stackSize = ItemSet.Instance[resource]!.MaxStackSize;
        for (int left = PurchasedAmount; left > 0; left -= stackSize)
            account.OnResourcePurchased(new ItemStack(resource, (byte)Math.Min(left, stackSize)));
    }
}
