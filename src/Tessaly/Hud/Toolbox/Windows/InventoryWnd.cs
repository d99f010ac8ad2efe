using Tessaly.Ads;
using Tessaly.Blocks;
using Tessaly.Sounds;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>What the player carries; in creative games, everything there is.</summary>
public sealed class InventoryWnd : ToolboxWnd
{
    private const string Placement = "Inventory_Close_Ad";

    public event Action? ArmorButtonClicked;

    public event Action? CraftButtonClicked;

    public required Palette Palette { get; init; }

    /// <summary>Only survival games have it.</summary>
    public UIButtonAdv? CraftButton { get; init; }

    /// <summary>Only survival games have it, and they keep it hidden.</summary>
    public UIButtonAdv? ArmorButton { get; init; }

    public override Toolbox.WindowType WindowType => Toolbox.WindowType.Inventory;

    public override LocationType LocationType => LocationType.Inventory;

    /// <summary>Closing it is an occasion for an ad. Putting it away when it was only laid out is none.</summary>
    public override bool Enabled
    {
        get => base.Enabled;
        set
        {
            bool isClosing = !value && WindowStack.IsShowing<InventoryWnd>();
            base.Enabled = value;
            if (!isClosing)
                return;
            VedeZezuzAdController.ShowInterAd(Placement);
            VedeZezuzAdController.ShowAnalytics(Placement);
        }
    }

    /// <summary>Shows all stacks; without gaps when it is called before the window shows.</summary>
    public void Initialize()
    {
        if (!Enabled)
            Palette.Clear();
        RefreshPalette(
            [.. InventoryPlayer.Contents.OfType<ItemStack>().Where(stack => BlockSet.Instance[stack.ItemId] is not { DontAddToPalette: true })],
            Palette);
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (CraftButton != null)
            CraftButton.Clicked += () => CraftButtonClicked?.Invoke();
        if (ArmorButton == null)
            return;
        ArmorButton.Enabled = false;
        ArmorButton.Clicked += () =>
        {
            Audio.PlayButtonClick();
            ArmorButtonClicked?.Invoke();
        };
    }
}
