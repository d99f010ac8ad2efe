/*
 * Lays out the windows around a common frame. Each template hands the size of its content to
 * Frame, which adds the margins, title band, background and close button and returns the y of the
 * content's top. Positions count from the window's centre with y upwards, so the templates place
 * palettes and hints by subtracting from that top. AddPalette makes the scrolling slot fields.
 */
using Engine.Widgets;

namespace Tessaly.UI;

/// <summary>The recipes of the windows above the hotbar.</summary>
public static class ToolboxWindows
{
    private const int PanelDepth = 10;
    private const int Band = 48;
    private const int Margin = 20;

    /// <summary>What a survivor carries.</summary>
    public static readonly Template Inventory = new("Inventory", root =>
    {
        const int cell = 64;
        const int buttonRow = 66;
        InventoryWnd window = root.Add<InventoryWnd>();
        Vector2 field = new(9 * cell, 4 * cell);
        // The height is 256 for the slots plus 66 for the button row, 322 in all; the frame
        // becomes 406 high and top comes out at 139.
        float top = Frame(root, window, "HelpWnd_INVENTORY", field.X, field.Y + buttonRow);
        window.Palette = AddPalette(root, 0f, top - field.Y * 0.5f, 9, 4, cell);
        float y = top - field.Y - buttonRow * 0.5f - 4f;
        AddHint(root, "Toolbox_InventoryHint", -100f, y, 360);
        window.CraftButton = Look.Button(root, "Craft", Language.Get("Game_CRAFT"), field.X * 0.5f - 95f, y, 186);
    });

    /// <summary>All there is, in creative games.</summary>
    public static readonly Template Everything = new("Everything", root =>
    {
        const int cell = 60;
        const int bar = 22;
        InventoryWnd window = root.Add<InventoryWnd>();
        float top = Frame(root, window, "InventoryCreative_CREATIVE_INVENTORY", 13 * cell + bar, 7 * cell);
        // The field is 780 wide in a content of 802. Moving it left by half of the 22 keeps that
        // strip free at its right side.
        window.Palette = AddPalette(root, -bar * 0.5f, top - 3.5f * cell, 13, 7, cell);
    });

    public static readonly Template Chest = new("Chest", root =>
    {
        const int cell = 50;
        const int gap = 30;
        ChestWnd window = root.Add<ChestWnd>();
        Vector2 field = new(9 * cell, 4 * cell);
        float top = Frame(root, window, "HelpWnd_INVENTORY", 2f * field.X + gap, field.Y);
        // Half a field plus half the gap: 240, so the two fields of 450 run from -465 to -15 and
        // from 15 to 465.
        float x = (field.X + gap) * 0.5f;
        window.InventoryPalette = AddPalette(root, -x, top - field.Y * 0.5f, 9, 4, cell);
        window.ChestPalette = AddPalette(root, x, top - 1.5f * cell, 9, 3, cell);
        // Frame centred the title over the whole window; here it moves over the player's half, and
        // its height is reused for the chest's title.
        window.Label.SceneObject.LocalPosition = window.Label.SceneObject.LocalPosition with { X = -x };
        Vector3 title = window.Label.SceneObject.LocalPosition;
        window.ChestLabel = Look.Text(root, "Chest title", Language.Get("COMMON_CHEST"), x, title.Y, 24);
        // The chest has three lines against the player's four, so the hint is centred in the free
        // fourth line.
        AddHint(root, "Toolbox_ChestHint", x, top - 3.5f * cell, (int)field.X);
    });

    public static readonly Template Furnace = new("Furnace", root => Frame(root, root.Add<FurnaceWnd>(), "Common_Furnace", 600f, 300f));

    public static readonly Template Craft = new("Craft", root => Frame(root, root.Add<CraftWnd>(), "Game_CRAFT", 600f, 300f));

    public static readonly Template Armor = new("Armor", root => Frame(root, root.Add<ArmorWnd>(), "Game_ARMOR", 600f, 300f));

    /// <summary>Builds what all windows share around content of a size, and answers the content's top.</summary>
    private static float Frame(SceneObject root, ToolboxWnd window, string titleKey, float width, float height)
    {
        int fullWidth = (int)width + 2 * Margin;
        int fullHeight = (int)height + Band + 2 * Margin - 4;
        // The background is centred on the root, so half its height is its top edge.
        float top = fullHeight * 0.5f;
        root.Add<Panel>().Depth = PanelDepth;
        window.BackgroundOuter = Look.Sprite(root, "Background", "window", 0f, 0f, fullWidth, fullHeight, -10);
        window.BackgroundOuter.SceneObject.Add<TouchBox>();
        window.Label = Look.Text(root, "Title", Language.Get(titleKey), 0f, top - 23f, 24);
        window.CloseButton = Look.IconButton(root, "Close", "icon-close", fullWidth * 0.5f - 27f, top - 24f, 38, "button-red");
        // Must match the 4 taken off fullHeight: content then ends exactly one Margin above the
        // bottom edge, as in the inventory, where 139 - 322 = -183 and the edge is at -203.
        return top - Band - Margin + 4f;
    }

    private static Palette AddPalette(SceneObject root, float x, float y, int columns, int lines, int cell)
    {
        // One above the window's own panel depth, which sets the slots apart from the background.
        UIScrollViewAdv view = Look.ScrollArea(root, "Palette", x, y, columns * cell, lines * cell, PanelDepth + 1);
        // The gaps between the slots belong to the field too, not to the window behind it.
        view.SceneObject.Parent!.Find("Drag area")!.Add<Widget>().SetSize(columns * cell, lines * cell);
        Palette palette = view.SceneObject.Add<Palette>();
        palette.ScrollView = view;
        // Shifted half a cell right and down, so the offset follows the cell size: 32 for cells of
        // 64.
        palette.Items = Look.Node(view.SceneObject, "Items", cell * 0.5f, -cell * 0.5f).Add<Grid>();
        palette.Items.MaxPerLine = columns;
        palette.CellSize = cell;
        return palette;
    }

    private static void AddHint(SceneObject root, string key, float x, float y, int width) =>
        Look.TextIn(root, "Hint", Language.Get(key), x, y, width, 46, 17).Color = Look.Quiet;
}
