/*
 * Places slabs whose variant travels in the stack's durability, which also gives the stack its
 * name. A use finds the site, then either puts a half slab into the target cell or merges with the
 * slab that was hit. Both ways share the checks for height and room and the write, and the stack
 * shrinks after the write has succeeded.
 */
using Tessaly.Foundation;
using Tessaly.Texts;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>Places half slabs. On top of an equal one, the two become a whole block.</summary>
public sealed class ItemSlab : ItemBlock
{
    private const int VariantBits = 7;

    private readonly byte _doubleSlabBlock;

    public ItemSlab(byte id, byte doubleSlabId) : base(id)
    {
        _doubleSlabBlock = doubleSlabId;
        HasSubtypes = true;
    }

    private SlabBlock Slab => (SlabBlock)Block!;

    public override string GetName(ItemStack stack) => Slab.GetFullSlabName(stack.ItemDurability);

    public override string GetDisplayName(ItemStack stack) =>
        Language.Format("ItemSet_SLAB_OF", LangResources.Translate(GetName(stack)), LangResources.Translate(LangResources.Blocks.Slab));

    public override void OnItemUse(Map map, ItemStack stack, Ray ray)
    {
        if (stack.StackSize == 0 || BlockPlacement.FindSite(map, ray) is not var (target, support, side))
            return;
        BlockData below = map.GetBlockData(support);
        var variant = (byte)stack.ItemDurability;
        // The mask drops the bits above the variant: a slab with data 10 matches variant 2, since
        // 10 & 7 = 2.
        bool isDouble = side == CardinalDirections.Top && below.Id == Slab.Id && (below.Data & VariantBits) == variant;
        if (!isDouble && !Slab.CanBePlaced(map, side, support))
            return;
        Block slab = isDouble ? BlockSet.Instance[_doubleSlabBlock]! : Slab;
        var cell = new BlockData(slab, variant, 1, 1);
        // A merge overwrites the slab that was hit, so the target cell stays as it was.
        Vector3i written = isDouble ? support : target;
        if (written.Y >= BlockPlacement.TopLayer
            || BlockPlacement.IsOccupied(map, slab.GetCollisionBoundingBox(cell, written, map))
            || !BlockPlacement.Write(map, written, cell))
            return;
        BlockPlacement.TakeOne(stack);
        map.NotifyBlockChange(written);
        slab.OnBlockAdded(map, written);
    }
}
