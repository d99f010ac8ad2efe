/*
 * Builds the common parts of the store windows in code. BuildFrame lays out a whole window around
 * its centre, with y pointing up, and returns a StoreFrame that holds the parts it later drives;
 * Card, Line, Badge and Amount make the pieces of single cells. The panel depths rise from the
 * frame to the list to the veil, and that order lets the veil cover the rows.
 */
using Engine.Widgets;
using Tessaly.Ads;
using Tessaly.Settings;
using Tessaly.UI;

namespace Tessaly.Store;

/// <summary>The parts that the windows of the store and of the skins share.</summary>
internal static class StoreLook
{
    // Over the death window, under the windows of the kit.
    public const int PanelDepth = 33;
    /// <summary>
    /// Has to stay above the three depths that BuildFrame uses: 33 for the frame, 34 for the list
    /// and 35 for the veil.
    /// </summary>
    public const int DialogDepth = 38;

    public const int UsualWidth = 880;

    /// <summary>What a window is wider than its list.</summary>
    public const int ListMargin = 70;

    public const float FadeSeconds = 0.15f;

    /// <summary>
    /// Added to the page size given to PageFit, so a window 880 wide is fitted as 904.
    /// </summary>
    private const int ScreenMargin = 24;

    private static readonly Color Gold = new(1f, 0.85f, 0.42f);

    /// <param name="header">The height of the space that is left free above the list.</param>
    public static StoreFrame BuildFrame(SceneObject root, int height, Vector2 cellSize, int width = UsualWidth, int header = 0)
    {
        const float listX = -6f;
        // A header shortens the list and lowers its centre by half as much, so the bottom edge
        // stays put. At height 600 the list spans -208 to 232; a header of 60 makes that -208 to
        // 172.
        float listY = 12f - header * 0.5f;
        int listWidth = width - ListMargin, listHeight = height - 160 - header;
        // The foot line with the coins and the back button lies 46 above the bottom edge: -254 at
        // height 600.
        float footY = 46f - height * 0.5f;
        root.Add<Panel>().Depth = PanelDepth;
        Sprite shade = Look.ScreenShade(root);
        SceneObject frame = Look.Node(root, "Frame");
        Look.Sprite(frame, "Purse", "field", 0f, footY, 190, 46);
        Look.Sprite(frame, "Currency", Constants.SpritesName.CoinsSpriteName, -68f, footY, 32, 32, depth: 1);
        Label coins = Line(frame, "Coins", 16f, footY, 126, 24);
        coins.Color = Gold;

        UIScrollViewAdv list = Look.ScrollArea(frame, "List", listX, listY, listWidth, listHeight, PanelDepth + 1);
        Grid grid = Look.Node(list.SceneObject, "Grid").Add(new Grid { CellWidth = cellSize.X, CellHeight = cellSize.Y });

        Sprite veil = Look.Sprite(frame, "Veil", "white", listX, listY, listWidth, listHeight);
        // Starts transparent, with its touch box off, to match a StoreFrame that is not busy;
        // SetLoaderState fades only when that state changes.
        veil.Color = default;
        // A panel of its own, one depth above the list's, puts the veil over the rows.
        veil.SceneObject.Add<Panel>().Depth = PanelDepth + 2;
        veil.SceneObject.Add(new TouchBox { IsEnabled = false });
        Loader loader = Look.Loader(veil.SceneObject, "Loader", 0f, 0f);
        loader.Enabled = false;

        return frame.Add(new StoreFrame
        {
            Shade = shade,
            Fit = frame.Add(new PageFit { PageWidth = width + ScreenMargin, PageHeight = height + ScreenMargin }),
            Background = Look.Window(frame, width, height),
            Title = Look.Title(frame, "", width, height),
            CoinsLabel = coins,
            BackButton = Look.Button(frame, "Back", "", 135f - width * 0.5f, footY, face: "button-quiet"),
            ScrollView = list,
            Grid = grid,
            FadeSprite = veil.SceneObject.Add(new TweenColor { Duration = FadeSeconds }),
            Loader = loader,
        });
    }

    /// <summary>Makes the whole cell a button, by which the list can be dragged too.</summary>
    public static UIButtonAdv Card(SceneObject root, int width, int height)
    {
        // The face is smaller than the cell by this much, which leaves a gap between neighbouring
        // cards, while the widget keeps the full size.
        const int gap = 8;
        root.Add<Widget>().SetSize(width, height);
        Sprite face = Look.Sprite(root, "Face", "row", 0f, 0f, width - gap, height - gap, -1);
        root.Add<DragRelay>();
        return root.Add(new UIButtonAdv { Face = face, Background = face, PressedSprite = "row-selected" });
    }

    public static Label Line(SceneObject parent, string name, float x, float y, int width, int size, Pivot pivot = Pivot.Center) =>
        Look.Line(parent, name, "", x, y, width, 34, size, pivot);

    /// <summary>The star on goods that are cheaper than usual. Returns its label.</summary>
    public static Label Badge(SceneObject parent, float x, float y, int size)
    {
        Sprite badge = Look.Sprite(parent, "Badge", "", x, y, size, size, depth: 3);
        // Picks both atlas and sprite, which is why the sprite is created without a name.
        StoreIcons.Show(badge, "badge");
        return Look.TextIn(badge.SceneObject, "Label", "", 0f, 0f, 52, 40, 15);
    }

    /// <summary>
    /// Unlike Line, passes no width or height for the text, and colours it like the coins in the
    /// frame.
    /// </summary>
    public static Label Amount(SceneObject parent, string name, float x, float y, int size, Pivot pivot)
    {
        Label label = Look.Text(parent, name, "", x, y, size, pivot);
        label.Color = Gold;
        return label;
    }
}
