/*
 * Cures the player first, then lets ItemBucket.Exchange deal with the empty bucket, and returns a
 * bucket itself when the stack has run down to 0.
 */
using Tessaly.Creatures;

namespace Tessaly.Blocks;

/// <summary>Milk ends what bad food does.</summary>
public sealed class ItemBucketMilk : Item
{
    public ItemBucketMilk(byte id) : base(id) => MaxStackSize = 1;

    public override ItemStack OnEaten(ItemStack stack, PlayerEntity player)
    {
        player.CurePotionEffects(stack);
        ItemBucket.Exchange(player, stack, BlockSet.BucketEmpty);
        return stack.StackSize != 0 ? stack : new ItemStack(BlockSet.BucketEmpty);
    }
}
