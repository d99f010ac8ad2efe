/*
 * Builds the windows above the hotbar, and the rows of the recipe list, from code. Each template
 * holds a delegate that fills a given root, so translated texts are looked up when it runs. A
 * window's builder first makes a ToolboxFrame around the size of its content, then lays the
 * content out downward from frame.Top, with x counted from the middle. The parts are created in
 * the object initializer, so a component such as InventoryWnd has its buttons and palette before
 * it is added and its OnCreated subscribes to them.
 */
using Engine.Widgets;
using Tessaly.Blocks;
using Tessaly.Store;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>The templates of the windows above the hotbar.</summary>
public static class ToolboxWindows
{
    /// <summary>What a survivor carries.</summary>
    public static readonly Template Inventory = new("Inventory", root =>
    {
        const int cell = 64;
        const int buttonRow = 66;
        Vector2 field = new(9 * cell, 4 * cell);
        var frame = new ToolboxFrame(root, "HelpWnd_INVENTORY", field.X, field.Y + buttonRow);
        // The middle of the button row lies half a row and 4 units below the grid: Top is 139
        // here, so y is 139 - 256 - 33 - 4 = -154. The hint can take the left side because
        // InventoryWnd switches the armor button there off when it is created.
        float y = frame.Top - field.Y - buttonRow * 0.5f - 4f;
        AddHint(root, "Toolbox_InventoryHint", -100f, y, 360);
        root.Add(new InventoryWnd
        {
            Frame = frame,
            Palette = AddPalette(root, 0f, frame.Top - field.Y * 0.5f, 9, 4, cell),
            CraftButton = Look.Button(root, "Craft", Language.Get("Game_CRAFT"), field.X * 0.5f - 95f, y, 186),
            ArmorButton = Look.Button(root, "Armor", Language.Get("Game_ARMOR"), 95f - field.X * 0.5f, y, 186),
        });
    });

    /// <summary>All there is, in creative games.</summary>
    public static readonly Template Everything = new("Everything", root =>
    {
        const int cell = 56;
        var frame = new ToolboxFrame(root, "InventoryCreative_CREATIVE_INVENTORY", 14 * cell, 8 * cell);
        // Craft and armor buttons stay null here, and InventoryWnd.OnCreated skips them.
        root.Add(new InventoryWnd { Frame = frame, Palette = AddPalette(root, 0f, frame.Top - 4f * cell, 14, 8, cell) });
    });

    /// <summary>
    /// The player's slots at the left, the chest's at the right. The chest shows 3 rows against 4,
    /// and the hint fills the place of its fourth, centred 3.5 cells below Top.
    /// </summary>
    public static readonly Template Chest = new("Chest", root =>
    {
        const int cell = 50;
        const int gap = 30;
        Vector2 field = new(9 * cell, 4 * cell);
        var frame = new ToolboxFrame(root, "HelpWnd_INVENTORY", 2f * field.X + gap, field.Y);
        // Each half is centred half a field and half a gap from the middle: (450 + 30) / 2 = 240,
        // so the left grid ends at -15 and the right one begins at 15.
        float x = (field.X + gap) * 0.5f;
        SceneObject title = frame.Title.SceneObject;
        // Moved to -x, the frame's title heads the inventory alone; the chest's label is then set
        // at the same height.
        title.LocalPosition = title.LocalPosition with { X = -x };
        root.Add(new ChestWnd
        {
            Frame = frame,
            InventoryPalette = AddPalette(root, -x, frame.Top - field.Y * 0.5f, 9, 4, cell),
            ChestPalette = AddPalette(root, x, frame.Top - 1.5f * cell, 9, 3, cell),
            ChestLabel = Look.Text(root, "Chest title", Language.Get("COMMON_CHEST"), x, title.LocalPosition.Y, 24),
        });
        AddHint(root, "Toolbox_ChestHint", x, frame.Top - 3.5f * cell, (int)field.X);
    });

    /// <summary>At the right the source stands above the flame and the fuel, with an arrow to the result and what it is good for.</summary>
    public static readonly Template Furnace = new("Furnace", root =>
    {
        const int cell = 52;
        const int heading = 32;
        const int side = 280;
        const int hint = 52;
        const float left = -92f;
        Vector2 field = new(6 * cell, 6 * cell);
        var frame = new ToolboxFrame(root, "Common_Furnace", field.X + side, field.Y + heading + hint);
        float top = frame.Top;
        // Slots, gauges and captions are placed relative to this node. The content spans -296 to
        // 296 and the side takes the last 280, so its middle is field.X / 2 = 156; the node stands
        // 10 further right.
        SceneObject fire = Look.Node(root, "Fire", field.X * 0.5f + 10f, top - 132f);
        Sprite flame = AddGauge(fire, "Flame", "icon-flame", left, 50, new Color(1f, 0.58f, 0.16f));
        flame.FillsUpward = true;
        Sprite arrow = AddGauge(fire, "Arrow", "icon-onward", -8f, 60, new Color(1f, 0.86f, 0.42f));
        root.Add(new FurnaceWnd
        {
            Frame = frame,
            PaletteLabel = Look.TextIn(root, "Heading", "", side * -0.5f, top - heading * 0.5f + 4f, (int)field.X, heading, 18),
            Palette = AddPalette(root, side * -0.5f, top - heading - field.Y * 0.5f, 6, 6, cell),
            Source = ToolboxTemplate.AddSlot(fire, "Source", left, 70f, 64),
            Fuel = ToolboxTemplate.AddSlot(fire, "Fuel", left, -62f, 64),
            Result = ToolboxTemplate.AddSlot(fire, "Result", 84f, 4f, 80),
            FireIcon = flame.SceneObject.Add(new FireIcon { Lit = flame }),
            ProgressArrow = arrow.SceneObject.Add(new ProgressArrow { Lit = arrow }),
            Description = CraftDescriptionSection.Build(fire, -168f, 264, 80),
        });
        AddCaption(fire, "Toolbox_FurnaceSource", left, 116f);
        AddCaption(fire, "Toolbox_FurnaceFuel", left, -108f);
        AddCaption(fire, "Toolbox_FurnaceResult", 84f, 58f);
        AddHint(root, "Toolbox_FurnaceHint", 0f, top - heading - field.Y - hint * 0.5f - 6f, (int)field.X + side);
    });

    /// <summary>
    /// Details of the recipe stand at the left, tabs above a list of 7 rows at the right. With 622
    /// units in all, left is -311 and middle 124, so the list spans -41 to 289 and bar keeps the
    /// last 22 free.
    /// </summary>
    public static readonly Template Craft = new("Craft", root =>
    {
        const int row = 50;
        const int lines = 7;
        const int side = 270;
        const int list = 330;
        const int tabs = 54;
        const int bar = 22;
        const int details = 240;
        var frame = new ToolboxFrame(root, "Game_CRAFT", side + list + bar, lines * row + tabs);
        float left = (side + list + bar) * -0.5f;
        float middle = left + side + list * 0.5f;
        SceneObject recipe = Look.Node(root, "Recipe", left + side * 0.5f - 10f, frame.Top);
        root.Add(new CraftWnd
        {
            Frame = frame,
            CraftButton = AddCraftButton(recipe, details, lines * row + tabs),
            CraftDescriptionSection = CraftDescriptionSection.Build(recipe, -152f, details, 100),
            GroupButtons = new Dictionary<CraftGroup, UIButtonAdv>
            {
                [CraftGroup.Block] = AddGroup("Toolbox_Blocks", -1),
                [CraftGroup.Tool] = AddGroup("Toolbox_Tools", 0),
                [CraftGroup.Item] = AddGroup("Toolbox_Others", 1),
            },
            CraftRecipesList = AddRecipesList(root, middle, frame.Top - tabs - lines * row * 0.5f, list, lines, row),
        });

        // The place counts thirds of the list from its middle: 330 / 3 = 110, so the tabs stand at
        // 14, 124 and 234, each 104 wide with 6 between them.
        UIButtonAdv AddGroup(string key, int place) =>
            Look.Button(root, key, Language.Get(key), middle + place * list / 3f, frame.Top - 22f, list / 3 - 6, 42, "button-quiet");
    });

    /// <summary>A row of the list of recipes.</summary>
    public static readonly Template Recipe = new("Recipe", root =>
    {
        // This is 4 less than the list's 330 in Craft, as the height of 46 is 4 less than its row
        // of 50. Change them together, or rows overlap or drift apart.
        const int width = 326;
        CraftListItem row = root.Add(new CraftListItem
        {
            Background = root.Add(new Sprite { SpriteName = "row", Width = width, Height = 46 }),
            ToolBtn = ToolboxTemplate.AddSlot(root, "Result", 25f - width * 0.5f, 0f, 40, isTouchable: false),
            Label = Look.Line(root, "Name", "", 54f - width * 0.5f, 0f, width - 66, 40, 19, Pivot.Left),
        });
    });

    public static readonly Template Armor = new("Armor", root =>
    {
        const int cell = 56;
        const int field = 6 * cell;
        const int figure = 230;
        // Three columns: 230 for the figure, 110 for the armor slots and 336 for the palette, 676
        // together.
        const int width = figure + 110 + field;
        var frame = new ToolboxFrame(root, "Game_ARMOR", width, field);
        float y = frame.Top - field * 0.5f;
        root.Add(new ArmorWnd
        {
            Frame = frame,
            PlayerIcon = PlayerIcon.Build(root, (figure - width) * 0.5f, y, figure, field - 4),
            ArmorIcons = AddArmorIcons(Look.Node(root, "Icons", figure + 46f - width * 0.5f, y)),
            Palette = AddPalette(root, (width - field) * 0.5f, y, 6, 6, cell),
        });
    });

    /// <summary>
    /// The visible area holds exactly columns times lines cells around x and y. The grid starts
    /// half a cell inward, so that the first slot, placed by its middle, lies whole in the corner.
    /// </summary>
    private static Palette AddPalette(SceneObject root, float x, float y, int columns, int lines, int cell)
    {
        UIScrollViewAdv view = Look.ScrollArea(root, "List", x, y, columns * cell, lines * cell, ToolboxFrame.PanelDepth + 1);
        Grid items = Look.Node(view.SceneObject, "Items", cell * 0.5f, -cell * 0.5f).Add(new Grid { MaxPerLine = columns });
        return view.SceneObject.Add(new Palette { ScrollView = view, Items = items, CellSize = cell });
    }

    private static CraftRecipesList AddRecipesList(SceneObject root, float x, float y, int width, int lines, int row)
    {
        UIScrollViewAdv view = Look.ScrollArea(root, "List", x, y, width, lines * row, ToolboxFrame.PanelDepth + 1);
        Grid rows = Look.Node(view.SceneObject, "Rows", width * 0.5f, -row * 0.5f).Add(new Grid { MaxPerLine = 1, IsSorted = true, CellHeight = row });
        return view.SceneObject.Add(new CraftRecipesList { ScrollView = view, Table = rows });
    }

    private static void AddCaption(SceneObject node, string key, float x, float y) =>
        Look.Line(node, key, Language.Get(key), x, y, 100, 24, 18);

    /// <summary>Returns the lit picture, which lies over a dark one.</summary>
    private static Sprite AddGauge(SceneObject node, string name, string sprite, float x, int size, Color color)
    {
        // The dark picture stays whole at the same place, one step lower, and shows wherever the
        // lit one is not filled.
        Look.Sprite(node, name + " behind", sprite, x, 4f, size, size).Color = new Color(0.3f, 0.26f, 0.25f);
        Sprite gauge = Look.Sprite(node, name, sprite, x, 4f, size, size, 1);
        gauge.Color = color;
        return gauge;
    }

    /// <summary>What the chosen recipe makes at the top; what it takes, and the button, at the bottom.</summary>
    private static CraftButton AddCraftButton(SceneObject node, int width, int height)
    {
        const int slots = 3;
        // The node lies at the top of the content, so the lower parts are placed from the height:
        // for 404 the slots are at -300 and the button at -374.
        SceneObject row = Look.Node(node, "Components", 0f, 104f - height);
        // Sets the slots side by side, which are all made at 0, 0: 3 * 66 + 2 * 8 = 214 fits the
        // width of 240.
        row.Add<ButtonRow>().Gap = 8f;
        return node.Add(new CraftButton
        {
            Result = ToolboxTemplate.AddSlot(node, "Result", 0f, -48f, 88),
            Items = [.. Enumerable.Range(0, slots).Select(i => ToolboxTemplate.AddSlot(row, i.ToString(), 0f, 0f, 66))],
            Button = Look.Button(node, "Craft", Language.Get("Toolbox_Craft"), 0f, 30f - height, width),
        });
    }

    private static ArmorIcons AddArmorIcons(SceneObject node)
    {
        // The index of an outline is cast to ArmorType to name its slot, so this order has to
        // agree with the values of that enum.
        string[] outlines = ["icon-helmet", "icon-chestplate", "icon-leggings", "icon-boots"];
        return node.Add(new ArmorIcons { Icons = [.. outlines.Select(AddSlot)] });

        ToolBtn AddSlot(string outline, int place)
        {
            // Centres four slots on the node, at 129, 43, -43 and -129. The 1.5 is (4 - 1) / 2 and
            // changes with the number of outlines.
            ToolBtn slot = ToolboxTemplate.AddSlot(node, ((ArmorType)place).ToString(), 0f, (1.5f - place) * 86f, 74);
            Look.Sprite(slot.SceneObject, ArmorIcons.BackgroundIcon, outline, 0f, 0f, 44, 44, 1).Color = new Color(1f, 1f, 1f, 0.3f);
            return slot;
        }
    }

    private static void AddHint(SceneObject root, string key, float x, float y, int width) =>
        Look.TextIn(root, "Hint", Language.Get(key), x, y, width, 46, 17).Color = Look.Quiet;
}
