/*
 * Keeps the eating of ItemFood and adds the id of a block, which OnItemUse hands to
 * BlockPlacement.Place when the item is used on the map.
 */
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Blocks;

/// <summary>Food that can be planted as well.</summary>
public sealed class ItemSeedFood(byte id, byte blockId, short healAmount, float saturationModifier)
    : ItemFood(id, healAmount, saturationModifier), IPlantable
{
    public override byte GetBlockId() => blockId;

    /// <summary>
    /// Crop whatever the position, so Block.CanSustainPlant accepts it on farmland only.
    /// </summary>
    public EnumPlantType GetPlantType(Map map, Vector3i position) => EnumPlantType.Crop;

    public int GetPlantId(Map map, Vector3i position) => GetBlockId();

    public override void OnItemUse(Map map, ItemStack stack, Ray ray) => BlockPlacement.Place(map, stack, ray, Block!);
}
