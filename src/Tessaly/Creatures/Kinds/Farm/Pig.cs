/*
 * Leaves one to three porkchops, and passes this loot and its paces on to Piglet.
 */
using Tessaly.Blocks;

namespace Tessaly.Creatures;

public class Pig(MobTemplate template) : FarmAnimal(template)
{
    protected override Paces Pace => new(Walk: 0.25f, Tempted: 0.3f, Panic: 0.48f, Following: 0.28f);

    protected override MobTemplate Young => MobTemplates.Piglet;

    public override IEnumerable<ItemStack> GetLoot() => [OneToThree(BlockSet.RAW_PORKCHOP_ID)];
}
