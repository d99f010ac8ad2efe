using Tessaly.Blocks;

namespace Tessaly.World;

/// <summary>A tile entity with a fixed number of slots.</summary>
public abstract class InventoryTileEntity(int slots) : TileEntity, IInventory
{
    public abstract string Name { get; }

    public int InventoryStackLimit => 64;

    public ItemStack?[] Contents { get; } = new ItemStack?[slots];

    public ItemStack? this[int index]
    {
        get => Contents[index];
        set => Contents[index] = value;
    }

    /// <summary>Takes up to so many items out of a slot.</summary>
    public ItemStack? DecreaseStackSize(int index, byte count)
    {
        if (Contents[index] is not { } stack)
            return null;
        if (count >= stack.StackSize)
        {
            Clear(index);
            return stack;
        }
        ItemStack taken = stack.SplitStack(count);
        if (stack.StackSize == 0)
            Clear(index);
        return taken;
    }

    public void Clear(int index) => Contents[index] = null;

    public void Clear() => Array.Clear(Contents);
}
