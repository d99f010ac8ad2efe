/*
 * Joins the food values that it hands to ItemFood with a use on the map that places the item's
 * block through BlockPlacement.
 */
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>Food that can be planted as well.</summary>
public sealed class ItemSeedFood(byte id, byte blockId, short healAmount, float saturationModifier)
    : ItemFood(id, healAmount, saturationModifier)
{
    public override byte BlockId => blockId;

    public override void OnItemUse(Map map, ItemStack stack, Ray ray) => BlockPlacement.Place(map, stack, ray, Block!);
}
