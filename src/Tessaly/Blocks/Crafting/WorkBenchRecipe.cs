/*
 * Answers true where Recipe answers false, which keeps it out of CraftingFactory.SimpleRecipes.
 */
namespace Tessaly.Blocks;

/// <summary>Can't be made by hand.</summary>
public sealed class WorkBenchRecipe(ItemStack result, CraftGroup group, ItemStack[] components)
    : Recipe(result, group, CraftingFactory.DescriptionKey, components)
{
    public override bool IsWorkBenchNeeded => true;
}
