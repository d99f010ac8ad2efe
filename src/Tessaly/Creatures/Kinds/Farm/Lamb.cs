/*
 * Has no wool to give, dead or alive.
 */
using Tessaly.Blocks;

namespace Tessaly.Creatures;

public sealed class Lamb(MobTemplate template) : Sheep(template)
{
    /// <summary>
    /// Only the getter changes; a write still reaches the model through Sheep's setter.
    /// </summary>
    public override bool IsSheared => false;

    protected override MobTemplate Adult => MobTemplates.Sheep;

    public override IEnumerable<ItemStack> GetLoot() => [];

    public override IEnumerable<ItemStack> GetResources() => [];
}
