/*
 * Leaves no loot and lays no eggs, unlike the Chicken it grows into.
 */
using Tessaly.Blocks;

namespace Tessaly.Creatures;

public sealed class Chick(MobTemplate template) : Chicken(template)
{
    protected override MobTemplate Adult => MobTemplates.Chicken;

    public override IEnumerable<ItemStack> GetLoot() => [];

    public override IEnumerable<ItemStack> GetResources() => [];
}
