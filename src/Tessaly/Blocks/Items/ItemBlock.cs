using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>Places a block. Most bear the id of their block and look like it; the others are flat icons.</summary>
public class ItemBlock : Item
{
    private readonly byte _blockId;

    public ItemBlock(byte id) : this(id, id) => IsBlock = true;

    protected ItemBlock(byte id, byte blockId) : base(id) => _blockId = blockId;

    public override byte GetBlockId() => _blockId;

    public override void OnItemUse(Map map, ItemStack stack, Ray ray) => BlockPlacement.Place(map, stack, ray, Block!);

    public override List<ItemStack> GetSubItems() => IsBlock ? Block!.GetSubBlocks() : base.GetSubItems();
}
