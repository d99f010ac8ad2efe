namespace Tessaly.Blocks;

/// <summary>One line in the table of recipes: how many of what, on which tab, and out of what.</summary>
internal readonly record struct RecipeRow(
    int Count, byte Result, CraftGroup Group, (int Count, byte Item)[] Components, bool ByHand = false)
{
    public Recipe ToRecipe()
    {
        ItemStack result = NewStack(Result, Count);
        ItemStack[] components = Array.ConvertAll(Components, component => NewStack(component.Item, component.Count));
        return ByHand
            ? new Recipe(result, Group, CraftingFactory.DescriptionKey, components)
            : new WorkBenchRecipe(result, Group, components);
    }

    private static ItemStack NewStack(byte item, int count) => new(ItemSet.Instance[item]!, (byte)count);
}
