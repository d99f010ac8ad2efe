/*
 * Builds the store's windows and list cells in code: each Template pairs a name with a builder
 * that fills the root object it is given and adds the component that drives it. BuildStore serves
 * both grids of goods, which differ in type and height. The components receive their parts in
 * their initialisers, so a frame has to be built before the window that uses it.
 */
using Engine.Widgets;
using Tessaly.Settings;
using Tessaly.UI;
using static Tessaly.Store.StoreLook;

namespace Tessaly.Store;

/// <summary>The templates of the store's windows and cells. Clone the windows hidden.</summary>
public static class StoreTemplates
{
    private const int ListWidth = UsualWidth - ListMargin;
    /// <summary>
    /// Integer division drops the remainder: a list 903 wide would give cells of 180. The 5 matches
    /// MostColumns in StoreWnd, so a full row fits the list.
    /// </summary>
    private const int CellWidth = ListWidth / 5;
    private const int CellHeight = 184;
    private const int RowHeight = 88;
    private const int TallWindow = 600;
    private const int LowWindow = 400;

    public static readonly Template Items = new("ItemsStoreWnd", static root => BuildStore(root, StoreWnd.StoreTypeEnum.Items, TallWindow));

    public static readonly Template Coins = new("CoinsStoreWnd", static root => BuildStore(root, StoreWnd.StoreTypeEnum.Coins, LowWindow));

    public static readonly Template FreeCoins = new("FreeCoinsWnd", static root =>
    {
        // A cell as wide as the list makes the grid a single column of rows.
        StoreFrame frame = BuildFrame(root, TallWindow, new Vector2(ListWidth, RowHeight));
        root.Add(new FreeCoinsWnd { Frame = frame, NoOffersLabel = Line(frame.SceneObject, "NoOffers", 0f, 12f, ListWidth, 24) });
    });

    public static readonly Template BuyItem = new("BuyItemWnd", static root =>
    {
        root.Add<Panel>().Depth = DialogDepth;
        Look.Window(root, 460, 400);
        // Buy and MoreCoins stand on the same spot, (-104, -152), with the same width, so they
        // cover each other if both are visible.
        root.Add(new BuyItemWnd
        {
            FadeSprite = Look.ScreenShade(root).SceneObject.Add(
                new TweenColor { From = Look.Shade with { A = 0f }, To = Look.LightShade, Duration = FadeSeconds }),
            Name = Look.Title(root, "", 460, 400),
            ItemIcon = Look.Sprite(root, "Icon", "", 0f, 68f, 140, 140),
            Description = Look.TextIn(root, "Description", "", 0f, -38f, 400, 60, 20),
            CurrencyIcon = Look.Sprite(root, "Currency", "", -28f, -88f, 34, 34),
            Price = Amount(root, "Price", -4f, -88f, 26, Pivot.Left),
            BuyBtn = Look.Button(root, "Buy", "", -104f, -152f, 196),
            CloseBtn = Look.Button(root, "Close", "", 104f, -152f, 196, face: "button-quiet"),
            BuyMoreCoinsBtn = Look.Button(root, "MoreCoins", "", -104f, -152f, 196, face: "button-blue"),
        });
    });

    internal static readonly Template Cell = new("StoreItemView", static root =>
    {
        // Made ahead of the initialiser, which uses both the label and its parent object.
        Label badge = Badge(root, 46f, 54f, 62);
        Label name = Look.TextIn(root, "Name", "", 0f, -34f, CellWidth - 24, 30, Look.SmallTextSize);
        name.HasTags = false;
        root.Add(new StoreItemView
        {
            Button = Card(root, CellWidth, CellHeight),
            Icon = Look.Sprite(root, "Icon", "", 0f, 30f, 100, 100, depth: 1),
            NameLabel = name,
            CurrencyIcon = Look.Sprite(root, "Currency", Constants.SpritesName.CoinsSpriteName, 0f, -64f, 26, 26, depth: 1),
            PriceLabel = Amount(root, "Price", 0f, -64f, Look.TextSize, Pivot.Center),
            FreeGroup = badge.SceneObject.Parent!,
            FreeLabel = badge,
        });
    });

    internal static readonly Template Row = new("FreeCoinsItemView", static root =>
    {
        // Half the row, since positions count from its centre: 52 - end lies 52 in from the left
        // edge. The name starts 100 in and is ListWidth - 260 wide, so it stops 160 short of the
        // right edge and leaves that room for the coins.
        const float end = ListWidth * 0.5f;
        Look.Sprite(root, "Currency", Constants.SpritesName.CoinsSpriteName, end - 44f, 0f, 36, 36, depth: 1);
        root.Add(new FreeCoinsItemView
        {
            Button = Card(root, ListWidth, RowHeight),
            Icon = Look.Sprite(root, "Icon", "", 52f - end, 0f, 64, 64, depth: 1),
            Name = Look.TextIn(root, "Name", "", 100f - end, 0f, ListWidth - 260, 56, 24, Pivot.Left),
            CoinsLabel = Amount(root, "Coins", end - 70f, 0f, 26, Pivot.Right),
        });
    });

    private static void BuildStore(SceneObject root, StoreWnd.StoreTypeEnum type, int height)
    {
        // Built first, because the MoreCoins button is placed on the frame and takes its height
        // from the back button; so both stay on one line whether the window is 600 or 400 high.
        StoreFrame frame = BuildFrame(root, height, new Vector2(CellWidth, CellHeight));
        root.Add(new StoreWnd
        {
            StoreType = type,
            Frame = frame,
            MoreCoinsButton = Look.Button(frame.SceneObject, "MoreCoins", "", 305f, frame.BackButton.Position.Y, face: "button-blue"),
        });
    }
}
