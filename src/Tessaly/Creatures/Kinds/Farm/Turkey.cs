/*
 * Names its own template as Young and no Adult, so FarmAnimal neither makes its children newborn
 * nor replaces them later.
 */
using Tessaly.Blocks;

namespace Tessaly.Creatures;

/// <summary>Its children look like their parents from the start.</summary>
public sealed class Turkey(MobTemplate template) : FarmAnimal(template)
{
    protected override Paces Pace => new(Walk: 0.2f, Tempted: 0.25f, Panic: 0.48f);

    protected override MobTemplate Young => MobTemplates.Turkey;

    /// <summary>
    /// Leaves EntityAiEatGrass out of its tasks.
    /// </summary>
    protected override bool StopsAtGrass => false;

    public override IEnumerable<ItemStack> GetLoot() => [new ItemStack(BlockSet.RawChicken)];
}
