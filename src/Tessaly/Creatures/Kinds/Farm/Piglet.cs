/*
 * Is a newborn Pig until the Adult replaces it.
 */
namespace Tessaly.Creatures;

public sealed class Piglet(MobTemplate template) : Pig(template)
{
    protected override MobTemplate Adult => MobTemplates.Pig;
}
