using Engine.Widgets;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>The scrolling column of recipes.</summary>
public sealed class CraftRecipesList : Component
{
    /// <summary>Places the rows.</summary>
    public required Grid Table { get; init; }

    public required UIScrollViewAdv ScrollView { get; init; }

    public void Reposition() => Table.Reposition();

    /// <summary>Back to the first row, and at rest.</summary>
    public void ResetDraggablePanel()
    {
        ScrollView.ResetPosition();
        ScrollView.StopScroll();
    }
}
