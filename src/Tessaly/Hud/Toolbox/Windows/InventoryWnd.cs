using Tessaly.Ads;
using Tessaly.Blocks;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>What the player carries; in creative games, everything there is.</summary>
public sealed class InventoryWnd : ToolboxWnd
{
    private const string Placement = "Inventory_Close_Ad";

    public event Action? CraftButtonClicked;

    public Palette Palette { get; set; } = null!;

    /// <summary>Only survival games have it.</summary>
    public UIButtonAdv? CraftButton { get; set; }

    public override Toolbox.WindowType WindowType => Toolbox.WindowType.Inventory;

    public override LocationType LocationType => LocationType.Inventory;

    /// <summary>Shows all stacks without gaps.</summary>
    public void Initialize() => InitPalette(
        [.. InventoryPlayer.Contents.Where(stack => stack != null && BlockSet.Instance[stack.ItemId] is not { DontAddToPalette: true })],
        Palette);

    protected override void OnCreated()
    {
        base.OnCreated();
        if (CraftButton != null)
            CraftButton.Clicked += () => CraftButtonClicked?.Invoke();
    }

    protected override void OnDisabled()
    {
        // A window that goes with its scene was not closed by the player.
        if (IsDestroyed)
            return;
        VedeZezuzAdController.ShowInterAd(Placement);
        VedeZezuzAdController.ShowAnalytics(Placement);
    }
}
