namespace Tessaly.Blocks;

// Items with an icon of their own that place a block of another id.

public sealed class ItemFence(byte id, byte blockId) : ItemBlock(id, blockId);
public sealed class ItemDoor : ItemBlock { public ItemDoor(byte id, byte blockId) : base(id, blockId) => MaxStackSize = 1; }
public sealed class ItemBed : ItemBlock { public ItemBed(byte id, byte blockId) : base(id, blockId) => MaxStackSize = 1; }
