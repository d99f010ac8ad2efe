using Engine.Widgets;
using Tessaly.Blocks;
using Tessaly.Store;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Hud;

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
        float top = Frame(root, window, "HelpWnd_INVENTORY", field.X, field.Y + buttonRow);
        window.Palette = AddPalette(root, 0f, top - field.Y * 0.5f, 9, 4, cell);
        float y = top - field.Y - buttonRow * 0.5f - 4f;
        AddHint(root, "Toolbox_InventoryHint", -100f, y, 360);
        window.CraftButton = Look.Button(root, "Craft", Language.Get("Game_CRAFT"), field.X * 0.5f - 95f, y, 186);
        window.ArmorButton = Look.Button(root, "Armor", Language.Get("Game_ARMOR"), 95f - field.X * 0.5f, y, 186);
    });

    /// <summary>All there is, in creative games.</summary>
    public static readonly Template Everything = new("Everything", root =>
    {
        const int cell = 56;
        InventoryWnd window = root.Add<InventoryWnd>();
        float top = Frame(root, window, "InventoryCreative_CREATIVE_INVENTORY", 14 * cell, 8 * cell);
        window.Palette = AddPalette(root, 0f, top - 4f * cell, 14, 8, cell);
    });

    public static readonly Template Chest = new("Chest", root =>
    {
        const int cell = 50;
        const int gap = 30;
        ChestWnd window = root.Add<ChestWnd>();
        Vector2 field = new(9 * cell, 4 * cell);
        float top = Frame(root, window, "HelpWnd_INVENTORY", 2f * field.X + gap, field.Y);
        float x = (field.X + gap) * 0.5f;
        window.InventoryPalette = AddPalette(root, -x, top - field.Y * 0.5f, 9, 4, cell);
        window.ChestPalette = AddPalette(root, x, top - 1.5f * cell, 9, 3, cell);
        window.Label.SceneObject.LocalPosition = window.Label.SceneObject.LocalPosition with { X = -x };
        Vector3 title = window.Label.SceneObject.LocalPosition;
        window.ChestLabel = Look.Text(root, "Chest title", Language.Get("COMMON_CHEST"), x, title.Y, 24);
        AddHint(root, "Toolbox_ChestHint", x, top - 3.5f * cell, (int)field.X);
    });

    public static readonly Template Furnace = new("Furnace", root =>
    {
        const int cell = 52;
        const int heading = 32;
        const int side = 280;
        const int hint = 52;
        FurnaceWnd window = root.Add<FurnaceWnd>();
        Vector2 field = new(6 * cell, 6 * cell);
        float top = Frame(root, window, "Common_Furnace", field.X + side, field.Y + heading + hint);
        float x = (field.X + side) * -0.5f;
        window.PaletteLabel = Look.TextIn(root, "Heading", "", x + field.X * 0.5f, top - heading * 0.5f + 4f, (int)field.X, heading, 18);
        window.Palette = AddPalette(root, x + field.X * 0.5f, top - heading - field.Y * 0.5f, 6, 6, cell);
        AddFire(window, Look.Node(root, "Fire", x + field.X + side * 0.5f + 10f, top - 132f));
        AddHint(root, "Toolbox_FurnaceHint", 0f, top - heading - field.Y - hint * 0.5f - 6f, (int)field.X + side);
    });

    public static readonly Template Craft = new("Craft", root =>
    {
        const int row = 50;
        const int lines = 7;
        const int side = 270;
        const int list = 330;
        const int tabs = 54;
        const int bar = 22;
        CraftWnd window = root.Add<CraftWnd>();
        float top = Frame(root, window, "Game_CRAFT", side + list + bar, lines * row + tabs);
        float left = (side + list + bar) * -0.5f;
        AddRecipe(window, Look.Node(root, "Recipe", left + side * 0.5f - 10f, top), lines * row + tabs);

        float middle = left + side + list * 0.5f;
        AddGroup(CraftGroup.Block, "Toolbox_Blocks", -1);
        AddGroup(CraftGroup.Tool, "Toolbox_Tools", 0);
        AddGroup(CraftGroup.Item, "Toolbox_Others", 1);
        window.ScrollView = AddScrollArea(root, middle, top - tabs - lines * row * 0.5f, list, lines * row);
        window.Rows = Look.Node(window.ScrollView.SceneObject, "Rows", list * 0.5f, -row * 0.5f).Add<Grid>();
        window.Rows.MaxPerLine = 1;
        window.Rows.IsSorted = true;
        window.Rows.CellHeight = row;

        void AddGroup(CraftGroup group, string key, int place) => window.GroupButtons[group] =
            Look.Button(root, key, Language.Get(key), middle + place * list / 3f, top - 22f, list / 3 - 6, 42, "button-quiet");
    });

    /// <summary>A row of the list of recipes.</summary>
    public static readonly Template Recipe = new("Recipe", root =>
    {
        const int width = 326;
        CraftListItem row = root.Add<CraftListItem>();
        row.Background = root.Add<Sprite>();
        row.Background.SpriteName = "row";
        row.Background.SetSize(width, 46);
        row.ToolBtn = ToolboxTemplate.AddSlot(root, "Result", 25f - width * 0.5f, 0f, 40, isTouchable: false);
        row.Label = Look.TextIn(root, "Name", "", 54f - width * 0.5f, 0f, width - 66, 40, 19, Pivot.Left);
        row.Label.MaxLines = 1;
    });

    public static readonly Template Armor = new("Armor", root =>
    {
        const int cell = 56;
        const int field = 6 * cell;
        const int figure = 230;
        const int width = figure + 110 + field;
        ArmorWnd window = root.Add<ArmorWnd>();
        float y = Frame(root, window, "Game_ARMOR", width, field) - field * 0.5f;
        window.PlayerIcon = PlayerIcon.Build(root, (figure - width) * 0.5f, y, figure, field - 4);
        window.ArmorIcons = AddArmorIcons(Look.Node(root, "Icons", figure + 46f - width * 0.5f, y));
        window.Palette = AddPalette(root, (width - field) * 0.5f, y, 6, 6, cell);
    });

    /// <summary>Builds what all windows share around content of a size, and answers the content's top.</summary>
    private static float Frame(SceneObject root, ToolboxWnd window, string titleKey, float width, float height)
    {
        int fullWidth = (int)width + 2 * Margin;
        int fullHeight = (int)height + Band + 2 * Margin - 4;
        float top = fullHeight * 0.5f;
        root.Add<Panel>().Depth = PanelDepth;
        window.BackgroundOuter = Look.Sprite(root, "Background", "window", 0f, 0f, fullWidth, fullHeight, -10);
        window.BackgroundOuter.SceneObject.Add<TouchBox>();
        window.Label = Look.Text(root, "Title", Language.Get(titleKey), 0f, top - 23f, 24);
        window.CloseButton = Look.IconButton(root, "Close", "icon-close", fullWidth * 0.5f - 27f, top - 24f, 38, "button-red");
        return top - Band - Margin + 4f;
    }

    private static Palette AddPalette(SceneObject root, float x, float y, int columns, int lines, int cell)
    {
        UIScrollViewAdv view = AddScrollArea(root, x, y, columns * cell, lines * cell);
        Palette palette = view.SceneObject.Add<Palette>();
        palette.ScrollView = view;
        palette.Items = Look.Node(view.SceneObject, "Items", cell * 0.5f, -cell * 0.5f).Add<Grid>();
        palette.Items.MaxPerLine = columns;
        palette.CellSize = cell;
        return palette;
    }

    private static UIScrollViewAdv AddScrollArea(SceneObject root, float x, float y, int width, int height)
    {
        UIScrollViewAdv view = Look.ScrollArea(root, "List", x, y, width, height, PanelDepth + 1);
        // The gaps belong to the list too, not to the window behind it.
        view.SceneObject.Parent!.Find("Drag area")!.Add<Widget>().SetSize(width, height);
        return view;
    }

    /// <summary>The source above the flame and the fuel, an arrow to the result, and what it is good for.</summary>
    private static void AddFire(FurnaceWnd window, SceneObject node)
    {
        const float left = -92f;
        window.Source = ToolboxTemplate.AddSlot(node, "Source", left, 70f, 64);
        window.Fuel = ToolboxTemplate.AddSlot(node, "Fuel", left, -62f, 64);
        window.Result = ToolboxTemplate.AddSlot(node, "Result", 84f, 4f, 80);
        AddCaption("Toolbox_FurnaceSource", left, 116f);
        AddCaption("Toolbox_FurnaceFuel", left, -108f);
        AddCaption("Toolbox_FurnaceResult", 84f, 58f);
        window.FireIcon = AddGauge("Flame", "icon-flame", left, 4f, 50, new Color(1f, 0.58f, 0.16f));
        window.FireIcon.FillsUpward = true;
        window.ProgressArrow = AddGauge("Arrow", "icon-onward", -8f, 4f, 60, new Color(1f, 0.86f, 0.42f));
        window.Description = Look.TextIn(node, "Description", "", 0f, -168f, 264, 80, 17);
        window.Description.Color = Look.Quiet;

        void AddCaption(string key, float x, float y) => Look.TextIn(node, key, Language.Get(key), x, y, 100, 24, 18).MaxLines = 1;

        Sprite AddGauge(string name, string sprite, float x, float y, int size, Color color)
        {
            Look.Sprite(node, name + " behind", sprite, x, y, size, size).Color = new Color(0.3f, 0.26f, 0.25f);
            Sprite gauge = Look.Sprite(node, name, sprite, x, y, size, size, 1);
            gauge.Color = color;
            return gauge;
        }
    }

    /// <summary>What the chosen recipe makes, takes and is good for, from the top down.</summary>
    private static void AddRecipe(CraftWnd window, SceneObject node, int height)
    {
        const int slots = 3;
        const int width = 240;
        CraftButton craft = window.CraftButton = node.Add<CraftButton>();
        craft.Result = ToolboxTemplate.AddSlot(node, "Result", 0f, -48f, 88);
        window.Description = Look.TextIn(node, "Description", "", 0f, -152f, width, 100, 17);
        window.Description.Color = Look.Quiet;
        SceneObject row = Look.Node(node, "Components", 0f, 104f - height);
        row.Add<ButtonRow>().Gap = 8f;
        craft.Items = [.. Enumerable.Range(0, slots).Select(i => ToolboxTemplate.AddSlot(row, i.ToString(), 0f, 0f, 66))];
        craft.Button = Look.Button(node, "Craft", Language.Get("Toolbox_Craft"), 0f, 30f - height, width);
    }

    private static ArmorIcons AddArmorIcons(SceneObject node)
    {
        string[] outlines = ["icon-helmet", "icon-chestplate", "icon-leggings", "icon-boots"];
        return node.Add(new ArmorIcons { Icons = [.. outlines.Select(AddSlot)] });

        ToolBtn AddSlot(string outline, int place)
        {
            ToolBtn slot = ToolboxTemplate.AddSlot(node, ((ArmorType)place).ToString(), 0f, (1.5f - place) * 86f, 74);
            Look.Sprite(slot.SceneObject, ArmorIcons.BackgroundIcon, outline, 0f, 0f, 44, 44, 1).Color = new Color(1f, 1f, 1f, 0.3f);
            return slot;
        }
    }

    private static void AddHint(SceneObject root, string key, float x, float y, int width) =>
        Look.TextIn(root, "Hint", Language.Get(key), x, y, width, 46, 17).Color = Look.Quiet;
}
