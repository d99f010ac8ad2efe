/*
 * Fills 256 main slots with the sub-items of each palette item in ItemSet, by ascending id, then
 * turns off use and wear.
 */
using Tessaly.Creatures;
using Tessaly.Texts;

namespace Tessaly.Blocks;

/// <summary>One of everything that can be built, and it never runs out.</summary>
public sealed class InventoryCreative(PlayerEntity player) : InventoryPlayer(player, Size)
{
    private const int Size = 256;

    public override string Name { get; } = Language.Get("InventoryCreative_CREATIVE_INVENTORY");

    public void Init()
    {
        foreach (Item item in ItemSet.Instance)
            if (!item.DontAddToPalette)
                foreach (ItemStack stack in item.GetSubItems())
                    AddItemStackToInventory(stack);
        // The flag is static, so it holds for every ItemStack, not just those stored here.
        SetPossibilityChangeItemStack(false);
    }
}
