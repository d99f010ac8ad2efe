/*
 * Relays the craft button: OnCraftButtonClicked raises CraftButtonClicked, and does nothing
 * without a subscriber.
 */
namespace Tessaly.UI;

/// <summary>The player's stacks.</summary>
public sealed class InventoryWnd : ToolboxWnd
{
    public event Action? CraftButtonClicked;

    public void Initialize()
    {
    }

    public void OnCraftButtonClicked() => CraftButtonClicked?.Invoke();
}
