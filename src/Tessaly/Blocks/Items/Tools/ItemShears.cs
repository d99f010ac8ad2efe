/*
 * Shears sheep that are grown and still have their wool; other entities are refused.
 */
using Tessaly.Creatures;
using Tessaly.World;

namespace Tessaly.Blocks;

public sealed class ItemShears : ItemTool
{
    /// <summary>
    /// The Custom material has 0 uses, which would mean no wear at all, so the real number replaces
    /// it after the base constructor.
    /// </summary>
    public ItemShears(byte id) : base(id, 1, ToolMaterial.Custom) => MaxDurability = 238;

    public override bool OnItemUse(Map map, ItemStack stack, Entity entity)
    {
        if (entity is not Sheep { IsSheared: false, IsChild: false } sheep)
            return false;
        sheep.Shear();
        return true;
    }
}
