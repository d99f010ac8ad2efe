using Tessaly.Blocks;

namespace Tessaly.World;

public sealed class ChestTileEntity() : InventoryTileEntity(ChestSize)
{
    public const int ChestSize = 27;
    public const string InventoryChestName = "inventory.chest";

    public override string Id => "Chest";

    public override string Name => InventoryChestName;

    /// <summary>The first empty slot, or -1.</summary>
    public int FirstEmptyStackIndex => Array.IndexOf(Contents, null);

    /// <summary>The slot that takes the next items of the stack, or -1.</summary>
    public int this[ItemStack stack]
    {
        get
        {
            int index = GetFirstAvailableStackIndex(stack);
            return index == -1 ? FirstEmptyStackIndex : index;
        }
    }

    /// <summary>The first slot with the same items and room for more, or -1.</summary>
    public int GetFirstAvailableStackIndex(ItemStack stack) => Array.FindIndex(
        Contents, held => held != null && held.IsItemEqual(stack) && held.IsStackable && held.StackSize < held.MaxStackSize);

    /// <summary>Moves up to so many items of the stack into the chest. What doesn't fit stays on the stack.</summary>
    /// <returns>Whether there was room for any.</returns>
    public bool AddItemStack(ItemStack stack, byte count)
    {
        int slot = this[stack];
        if (slot == -1)
            return false;
        int remaining = count;
        while (slot != -1 && remaining > 0)
        {
            int added = remaining;
            if (Contents[slot] is { } held)
                added = held.IncreaseItemCount((byte)remaining);
            else
                Contents[slot] = stack.Copy((byte)remaining);
            stack.DecreaseItemCount((byte)added);
            remaining -= added;
            slot = this[stack];
        }
        return true;
    }

    /// <summary>Empties the slots whose stacks are used up.</summary>
    public void CheckInventoryItems()
    {
        for (int i = 0; i < Contents.Length; i++)
            if (Contents[i] is { NeedToRemove: true })
                Clear(i);
    }
}
