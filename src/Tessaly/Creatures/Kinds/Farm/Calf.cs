/*
 * Naming an Adult makes it start newborn and later be replaced.
 */
namespace Tessaly.Creatures;

public sealed class Calf(MobTemplate template) : Cow(template)
{
    protected override MobTemplate Adult => MobTemplates.Cow;
}
