using Engine.Widgets;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>What the first screens of the game share.</summary>
internal static class FrontLook
{
    private const int BarWidth = 420;

    /// <summary>The land behind splash and menu; it fills the window whatever its shape.</summary>
    public static void AddLandscape(SceneObject parent)
    {
        Picture picture = Look.Node(parent, "Landscape").Add<Picture>();
        picture.Texture = Texture.Load("interface/landscape.png");
        picture.Texture.Filter = TextureFilter.Linear;
        picture.Depth = -1000;
        picture.SceneObject.Add<PictureCover>();
    }

    public static void AddLogo(SceneObject parent, float y, int width)
    {
        Picture logo = Look.Node(parent, "Logo", 0f, y).Add<Picture>();
        logo.Texture = Texture.Load("interface/logo.png");
        logo.Texture.Filter = TextureFilter.Linear;
        logo.SetSize(width, width * logo.Texture.Height / logo.Texture.Width);
    }

    public static LoadingBar AddLoadingBar(SceneObject parent, float y)
    {
        Look.Sprite(parent, "Track", "slider-track", 0f, y, BarWidth, 24, depth: 1);
        Sprite fill = Look.Sprite(parent, "Fill", "slider-fill", 0f, y, BarWidth, 24, depth: 2);
        Label percent = Look.Text(parent, "Percent", "0%", 0f, y - 34f);
        return new LoadingBar(fill, percent);
    }

    /// <summary>A framed panel with a title, hidden until somebody shows it.</summary>
    public static SceneObject AddPanel(SceneObject parent, string name, string title, int width, int height, int depth = 10)
    {
        var panel = new SceneObject(name, parent, isActive: false);
        panel.Add<Panel>().Depth = depth;
        Look.Sprite(panel, "Background", "window", 0f, 0f, width, height, -10).SceneObject.Add<TouchBox>();
        Look.TextIn(panel, "Title", Language.Get(title), 0f, height * 0.5f - 27f, width - 60, 34, 24).MaxLines = 1;
        return panel;
    }
}
