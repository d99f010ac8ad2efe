/*
 * Builds the skins window, its preview dialog, a cell and a row of the pack list in code. Each
 * template fills the root it is given and ends by adding the component, whose required members tie
 * it to the widgets just made. Texts passed as "" are placeholders that Show or Init fills later.
 * SkinListWnd clones Cell for each skin and the drop-down clones PackRow for each pack, while the
 * drop-down itself is part of the window. Sizes derive from the constants at the top, which the
 * layout code of those classes partly shares.
 */
using Engine.Widgets;
using Tessaly.Settings;
using Tessaly.UI;
using static Tessaly.Store.StoreLook;

namespace Tessaly.Store;

/// <summary>The templates of the skins window and its parts. Clone the window hidden.</summary>
public static class SkinTemplates
{
    internal const int Columns = 8;
    /// <summary>
    /// Also used by the drop-down when it sizes the background: nine rows make 9 * 48 + 2 * 8 =
    /// 448.
    /// </summary>
    internal const int ListRim = 8;
    private const int Width = Columns * CellWidth + ListMargin, Height = 632, Header = 52;
    private const int CellWidth = 120, CellHeight = 140;
    private const int PackWidth = 340, PackHeight = 48;

    public static readonly Template SkinList = new("SkinListWnd", static root =>
    {
        // With the present sizes headY is 316 - 80 = 236, and edge is 480, half the width of eight
        // cells.
        const float headY = Height * 0.5f - 80f, edge = Columns * CellWidth * 0.5f;
        StoreFrame frame = BuildFrame(root, Height, new Vector2(CellWidth, CellHeight), Width, Header);
        SceneObject node = frame.SceneObject;
        // SkinListWnd counts on a whole pack being in view: 24 skins make three rows of eight, 3 *
        // 140 = 420 high in a window of 632.
        frame.ScrollView.VerticalBar!.SceneObject.SetActive(false);
        Vector2 back = frame.BackButton.Position;
        UIButtonAdv buy = Look.Button(node, "BuySkinPack", "", edge - 140f, headY, 260, PackHeight);
        // This button and the badge start hidden, until ShowPackOffer knows the pack. Badge
        // returns the label, so it is the label's parent that is switched and becomes FreeGroup.
        buy.Enabled = false;
        Label badge = Badge(node, edge - 290f, headY, 64);
        badge.SceneObject.Parent!.SetActive(false);
        root.Add(new SkinListWnd
        {
            Frame = frame,
            SkinPackDropDownMenu = BuildDropDown(Look.Node(node, "Packs", PackWidth * 0.5f - edge - 2f, headY)),
            BuySkinPackBtn = buy,
            FreeGroup = badge.SceneObject.Parent!,
            FreeLabel = badge,
            ExportToVedezezuzButton = Look.Button(node, "Export", "", back.X + 190f, back.Y, 160, face: "button-quiet"),
            MoreCoinsButton = Look.Button(node, "MoreCoins", "", -back.X, back.Y, face: "button-blue"),
        });
    });

    internal static readonly Template Preview = new("SkinPreviewWnd", static root =>
    {
        root.Add<Panel>().Depth = DialogDepth;
        Look.DialogShade(root);
        Look.Window(root, 460, 580);
        Look.Sprite(root, "Currency", Constants.SpritesName.CoinsSpriteName, -28f, -184f, 34, 34);
        Label hint = Look.TextIn(root, "Hint", "", 0f, -144f, 400, 24, 16);
        hint.Color = Look.Quiet;
        root.Add(new SkinPreviewWnd
        {
            Name = Look.Title(root, "", 460, 580),
            PlayerIcon = PlayerIcon.Build(root, 0f, 48f, 404, 356),
            Hint = hint,
            Price = Amount(root, "Price", -4f, -184f, 26, Pivot.Left),
            BuyBtn = Look.Button(root, "Buy", "", -104f, -242f, 196),
            CloseBtn = Look.Button(root, "Close", "", 104f, -242f, 196, face: "button-quiet"),
        });
    });

    internal static readonly Template Cell = new("SkinItemView", static root =>
    {
        // Groups the coin and the amount, so that SkinItemView hides both with one SetActive.
        SceneObject price = Look.Node(root, "PriceField", 37f, -12f);
        Look.Sprite(price, "Currency", Constants.SpritesName.CoinsSpriteName, 0f, 0f, 22, 22, depth: 2);
        root.Add(new SkinItemView
        {
            Button = Card(root, CellWidth, CellHeight),
            Selection = Look.Sprite(root, "Selection", "slot-selected", 0f, 0f, CellWidth - 4, CellHeight - 4),
            SkinIcon = Look.Sprite(root, "Icon", "", 0f, 11f, 81, 108, depth: 1),
            Name = Look.Line(root, "Name", "", 0f, -52f, CellWidth - 18, 22, 15),
            PriceField = price,
            PriceLabel = Amount(price, "Price", 0f, -18f, 14, Pivot.Center),
        });
    });

    internal static readonly Template PackRow = new("SkinPackItemView", static root =>
    {
        // The rim is taken off on both sides: 340 - 16 = 324, so end is 162. The name then runs
        // from -104 to 92, clear of the check mark, which begins at 123.
        const int width = PackWidth - 2 * ListRim;
        const float end = width * 0.5f;
        root.Add<Widget>().SetSize(width, PackHeight);
        Sprite face = Look.Sprite(root, "Face", "", 0f, 0f, width, PackHeight);
        Sprite check = Look.Sprite(root, "Check", "icon-check", end - 26f, 0f, 26, 26, depth: 2);
        check.Color = new Color(0.62f, 0.9f, 0.5f);
        root.Add(new SkinPackItemView
        {
            Button = root.Add(new UIButtonAdv { Background = face }),
            Backgrounds = [Stripe(0.2f), Stripe(0.04f)],
            Selection = Look.Sprite(root, "Selection", "row-selected", 0f, 0f, width, PackHeight, 1),
            Icon = Look.Sprite(root, "Icon", "", 28f - end, 0f, 44, 44, depth: 2),
            Name = PackName(root, 58f - end, width - 128),
            SkinCountLabel = Amount(root, "Count", end - 12f, 0f, Look.SmallTextSize, Pivot.Right),
            ChechkIcon = check,
        });

        // Both stripes are made for each row, and Init switches one off by index % 2: row 0 loses
        // the first and shows 0.04, row 1 shows 0.2.
        Sprite Stripe(float darkness)
        {
            Sprite stripe = Look.Sprite(root, "Background", "white", 0f, 0f, width, PackHeight, -1);
            stripe.Color = new Color(0f, 0f, 0f, darkness);
            return stripe;
        }
    });

    private static SkinPackDropDownMenu BuildDropDown(SceneObject node)
    {
        const float end = PackWidth * 0.5f;
        UIButtonAdv button = Look.Button(node, "Header", "", 0f, 0f, PackWidth, PackHeight, "button-quiet");
        // Placed 24 below the button's centre, which is its lower edge. The first row is centred 8
        // + 24 = 32 further down, below the rim.
        SceneObject list = Look.Open(Look.Node(node, "List", 0f, PackHeight * -0.5f));
        list.Add<Panel>().Depth = PanelDepth + 3;
        Sprite background = Look.Sprite(list, "Background", "popup", 0f, 0f, PackWidth, PackHeight, -10);
        // Hung from its top edge, so that it grows downwards only when InitItems sets the height
        // for its rows.
        background.Pivot = Pivot.Top;
        background.SceneObject.Add<TouchBox>();
        return node.Add(new SkinPackDropDownMenu
        {
            Button = button,
            Icon = Look.Sprite(button.SceneObject, "Icon", "", 34f - end, 2f, 40, 40, depth: 1),
            Name = PackName(button.SceneObject, 66f - end, PackWidth - 116),
            Arrow = Look.Sprite(button.SceneObject, "Arrow", "dropbox_arrow_down", end - 28f, 2f, 20, 20, depth: 1),
            DropDownList = list,
            ListBackground = background,
            Container = Look.Node(list, "Rows", 0f, -ListRim - PackHeight * 0.5f).Add(new Grid { MaxPerLine = 1, CellHeight = PackHeight }),
        });
    }

    private static Label PackName(SceneObject parent, float x, int width) => Line(parent, "Name", x, 1f, width, 21, Pivot.Left);
}
