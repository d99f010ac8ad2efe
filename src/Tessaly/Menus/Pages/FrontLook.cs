using Engine.Widgets;
using Tessaly.Sounds;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>What the pages of the menus share. Texts are given by key, and follow the language.</summary>
internal static class FrontLook
{
    /// <summary>The pages lie over the fade and under the windows of the kit.</summary>
    public const int PageDepth = 10;

    /// <summary>What stands in a corner of the screen keeps this far from its edges.</summary>
    public const float Margin = 14f;

    /// <summary>The height of the buttons in the upper corners.</summary>
    public const int CornerHeight = 46;

    /// <summary>The colour of what the eye should find first in a text.</summary>
    public static readonly Color Accent = new(1f, 0.83f, 0.48f);

    /// <summary>The tint of a row under the pointer.</summary>
    public static readonly Color Hover = new(1.2f, 1.18f, 1.12f);

    private const int BarWidth = 420;
    private static Texture? _landscape;

    /// <summary>The land behind splash and menu; it fills the window whatever its shape.</summary>
    public static void AddLandscape(SceneObject parent)
    {
        Picture picture = Look.Node(parent, "Landscape").Add<Picture>();
        picture.Texture = _landscape ??= LoadSmooth("interface/landscape.png");
        picture.Depth = -1000;
        picture.SceneObject.Add<PictureCover>();
    }

    public static void AddLogo(SceneObject parent, float y, int width)
    {
        Picture logo = Look.Node(parent, "Logo", 0f, y).Add<Picture>();
        logo.Texture = LoadSmooth("interface/logo.png");
        logo.SetSize(width, width * logo.Texture.Height / logo.Texture.Width);
    }

    public static LoadingBar AddLoadingBar(SceneObject parent, float y)
    {
        Look.Sprite(parent, "Track", "slider-track", 0f, y, BarWidth, 24, depth: 1);
        Sprite fill = Look.Sprite(parent, "Fill", "slider-fill", 0f, y, BarWidth, 24, depth: 2);
        Label percent = Look.Text(parent, "Percent", "0%", 0f, y - 34f);
        return new LoadingBar(fill, percent);
    }

    /// <summary>A framed page with a title, hidden until somebody shows it.</summary>
    public static MenuPage AddPage(SceneObject parent, string name, string title, int width, int height)
    {
        var page = new SceneObject(name, parent, isActive: false);
        AddFrame(page, title, width, height);
        return page.Add<MenuPage>();
    }

    /// <summary>Gives a window its panel, its frame and its title.</summary>
    public static Label AddFrame(SceneObject window, string title, int width, int height, int depth = PageDepth)
    {
        window.Add<Panel>().Depth = depth;
        Look.Window(window, width, height).SceneObject.Add<TouchBox>();
        Label label = Look.Title(window, "", width, height);
        return title.Length == 0 ? label : Caption.Bind(label, title);
    }

    /// <summary>One line of text, which shrinks where it is wider than its space.</summary>
    public static Label AddLine(
        SceneObject parent, string name, string key, float x, float y, int width, int size = Look.TextSize, Pivot pivot = Pivot.Center)
    {
        Label label = Look.Line(parent, name, "", x, y, width, size * 3 / 2, size, pivot);
        return key.Length == 0 ? label : Caption.Bind(label, key);
    }

    /// <summary>A quiet explanation of a few lines.</summary>
    public static Label AddHint(SceneObject parent, string key, float x, float y, int width, int height = 52)
    {
        Label label = Look.TextIn(parent, "Hint", "", x, y, width, height, Look.SmallTextSize);
        label.Color = Look.Quiet;
        return key.Length == 0 ? label : Caption.Bind(label, key);
    }

    /// <summary>A button that clicks and acts.</summary>
    public static UIButtonAdv AddButton(
        SceneObject parent, string name, string key, float x, float y, int width, Action? action = null, string face = "button")
    {
        UIButtonAdv button = Look.Button(parent, name, "", x, y, width, face: face);
        Caption.Bind(button.Label, key);
        if (action != null)
            button.Clicked += WithClick(action);
        return button;
    }

    /// <summary>The button that does what Escape does on its page.</summary>
    public static void AddBackButton(MenuPage page, float x, float y, int width, string key = "Front_BACK") =>
        AddButton(page.SceneObject, "Back", key, x, y, width, () => page.Back!(), "button-quiet");

    /// <summary>A large button with a picture above its caption.</summary>
    public static UIButtonAdv AddCard(SceneObject parent, string name, string key, string picture, float x, float y, string face)
    {
        UIButtonAdv card = Look.Button(parent, name, "", x, y, 252, 220, face);
        card.Label.SetSize(228, 38);
        card.Label.FontSize = 26;
        card.Label.SceneObject.LocalPosition = new Vector3(0f, -75f, 0f);
        Caption.Bind(card.Label, key);
        Look.Sprite(card.SceneObject, "Picture", picture, 0f, 24f, 226, 144, depth: 1);
        Look.Sprite(card.SceneObject, "Frame", "frame", 0f, 24f, 230, 148, depth: 3);
        return card;
    }

    /// <summary>A point that stays at a side of the screen, or of a widget, so many units from it.</summary>
    public static SceneObject AddCorner(SceneObject parent, Side side, float x, float y, Widget? container = null)
    {
        SceneObject corner = Look.Node(parent, side.ToString());
        corner.Add(new ScreenAnchor { Side = side, Container = container, PixelOffset = new Vector2(x, y) });
        return corner;
    }

    /// <summary>Where the buttons of an upper corner begin, beneath the banner.</summary>
    public static SceneObject AddTopLeft(SceneObject page, Widget topBanner) =>
        AddCorner(page, Side.BottomLeft, Margin, -Margin - CornerHeight / 2, topBanner);

    /// <inheritdoc cref="AddTopLeft"/>
    public static SceneObject AddTopRight(SceneObject page, Widget topBanner) =>
        AddCorner(page, Side.BottomRight, -Margin, -Margin - CornerHeight / 2, topBanner);

    public static Action WithClick(Action action) => () =>
    {
        Audio.PlayButtonClick();
        action();
    };

    private static Texture LoadSmooth(string name)
    {
        Texture texture = Texture.Load(name);
        texture.Filter = TextureFilter.Linear;
        return texture;
    }
}
