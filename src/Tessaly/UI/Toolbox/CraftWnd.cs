using Tessaly.Blocks;

namespace Tessaly.UI;

/// <summary>Makes items from others.</summary>
public sealed class CraftWnd : ToolboxWnd
{
    public void SetRecipesList(IReadOnlyList<Recipe> recipes)
    {
    }
}
