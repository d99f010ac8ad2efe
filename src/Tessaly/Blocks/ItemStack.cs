using Tessaly.World;

namespace Tessaly.Blocks;

public sealed class ItemStack
{
    public byte StackSize { get; set; }

    public int MaxStackSize => 64;

    public bool IsStackable => true;

    public bool NeedToRemove => StackSize == 0;

    public bool IsItemEqual(ItemStack other) => throw new NotImplementedException();

    public ItemStack SplitStack(byte count) => throw new NotImplementedException();

    public byte IncreaseItemCount(byte count) => throw new NotImplementedException();

    public void DecreaseItemCount(byte count) => throw new NotImplementedException();

    public ItemStack Copy() => throw new NotImplementedException();

    public void OnItemUse(Map map, Ray ray) => throw new NotImplementedException();
}
