/*
 * Creates the toolbox node under the given parent, fills in the references that Toolbox and
 * Hotkeys hold, and returns the toolbox. The slots, backdrop, palette button and name label are
 * children of the strip, while the windows are its siblings: Toolbox.SetHotbarPosition therefore
 * shifts the former sideways and leaves the windows in place.
 */
using Engine.Widgets;

namespace Tessaly.UI;

/// <summary>Builds the hotbar into the overlay.</summary>
public static class ToolboxTemplate
{
    public static Toolbox Build(SceneObject parent)
    {
        SceneObject node = Look.Node(parent, "Toolbox", 0f, -304f);
        Toolbox toolbox = node.Add<Toolbox>();
        SceneObject strip = Look.Node(node, "Hotkeys");
        Hotkeys hotkeys = toolbox.Hotkeys = strip.Add<Hotkeys>();
        hotkeys.Items = Look.Node(strip, "Items").Add<UITablePositioned>();
        hotkeys.Items.Padding = new Vector2(2f, 0f);
        hotkeys.BackOuter = Look.Sprite(strip, "BackOuter", "panel", 0f, 20f, 530, 72);
        hotkeys.ShowPaletteBtn = Look.IconButton(strip, "ShowPalette", "icon-bag", 300f, 20f);
        hotkeys.BlockNameLabel = BlockNameLabel.Build(strip);
        toolbox.Inventory = Look.Node(node, "Inventory").Add<InventoryWnd>();
        toolbox.Craft = Look.Node(node, "Craft").Add<CraftWnd>();
        toolbox.Furnace = Look.Node(node, "Furnace").Add<FurnaceWnd>();
        toolbox.Chest = Look.Node(node, "Chest").Add<ChestWnd>();
        return toolbox;
    }
}
