/*
 * Leaves one leather two times in three, and nothing otherwise; Foal inherits this and the paces.
 */
using Tessaly.Blocks;

namespace Tessaly.Creatures;

public class Horse(MobTemplate template) : FarmAnimal(template)
{
    protected override Paces Pace => new(Walk: 0.2f, Tempted: 0.25f, Panic: 0.58f);

    protected override MobTemplate Young => MobTemplates.Foal;

    public override IEnumerable<ItemStack> GetLoot() => Mostly(BlockSet.Leather);
}
