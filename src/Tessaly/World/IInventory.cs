using Tessaly.Blocks;

namespace Tessaly.World;

/// <summary>Something with slots for item stacks: the player, a chest, a furnace.</summary>
public interface IInventory
{
    /// <summary>The key of its name in the text catalogue.</summary>
    string Name { get; }

    ItemStack? this[int index] { get; set; }

    int InventoryStackLimit { get; }

    /// <summary>The slots themselves.</summary>
    ItemStack?[] Contents { get; }

    /// <summary>Takes up to so many items out of a slot; null when it is empty.</summary>
    ItemStack? DecreaseStackSize(int index, byte count);

    void Clear(int index);

    void Clear();
}
