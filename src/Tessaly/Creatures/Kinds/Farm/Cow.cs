/*
 * Leaves one to three beef and, two times in three, leather; Calf inherits both this loot and the
 * paces.
 */
using Tessaly.Blocks;

namespace Tessaly.Creatures;

public class Cow(MobTemplate template) : FarmAnimal(template)
{
    protected override Paces Pace => new(Walk: 0.2f, Tempted: 0.25f, Panic: 0.48f);

    protected override MobTemplate Young => MobTemplates.Calf;

    public override IEnumerable<ItemStack> GetLoot() => [OneToThree(BlockSet.RAW_BEEF_ID), .. Mostly(BlockSet.Leather)];
}
