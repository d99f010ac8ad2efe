/*
 * Starts newborn, because it names an Adult to grow into.
 */
namespace Tessaly.Creatures;

public sealed class Foal(MobTemplate template) : Horse(template)
{
    protected override MobTemplate Adult => MobTemplates.Horse;
}
