/*
 * Answers Craft as its window type, the value by which ToolboxWnd.ActiveWindow tells the windows
 * apart.
 */
using Tessaly.Blocks;

namespace Tessaly.UI;

/// <summary>Makes items from others.</summary>
public sealed class CraftWnd : ToolboxWnd
{
    public override Toolbox.WindowType WindowType => Toolbox.WindowType.Craft;

    public void SetRecipesList(IReadOnlyList<Recipe> recipes)
    {
    }

    public void Initialize()
    {
    }
}
