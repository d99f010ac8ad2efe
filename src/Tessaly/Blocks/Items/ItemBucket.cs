using Tessaly.Creatures;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>A bucket with that block in it. An empty one milks cows.</summary>
public sealed class ItemBucket : Item
{
    private readonly byte _containerId;

    public ItemBucket(byte id, byte containerId) : base(id)
    {
        _containerId = containerId;
        MaxStackSize = 1;
    }

    public override bool OnItemUse(Map map, ItemStack stack, Entity entity)
    {
        if (entity is not Cow || _containerId != BlockSet.AIR_ID)
            return false;
        Exchange(Player.Instance!, stack, BlockSet.BucketMilk);
        return true;
    }

    /// <summary>Puts another bucket where the stack lies.</summary>
    internal static void Exchange(PlayerEntity player, ItemStack stack, byte bucketId)
    {
        var bucket = new ItemStack(bucketId);
        if (!player.Inventory.Replace(stack, bucket))
            return;
        if (player is Player local)
            local.SetCurrentItem(bucket);
        player.Inventory.CheckInventoryItems();
    }
}
