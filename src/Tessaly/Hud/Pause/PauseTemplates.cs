using Engine.Widgets;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>The recipes of the pause menu and of the window after death.</summary>
public static class PauseTemplates
{
    private const int PanelDepth = 30;
    private const int Width = 380;
    private const int ButtonWidth = 300;

    public static readonly Template GameMenu = new("GameMenuWnd", root =>
    {
        GameMenuWnd menu = root.Add<GameMenuWnd>();
        (menu.Background, menu.Content) = Frame(root);
        menu.Border = 26;
        AddTitle(menu.Content.SceneObject, "0.Label");
        menu.BackToGameBtn = Row("1.BackToGame");
        menu.PlayersListBtn = Row("2.PlayersList", "button-quiet");
        menu.OptionsBtn = Row("3.Options", "button-quiet");
        menu.ReportAbuseBtn = Row("4.ReportAbuse", "button-quiet");
        menu.ClearChatBtn = Row("5.ClearChat", "button-quiet");
        menu.QuitBtn = Row("6.Quit", "button-blue");

        UIButtonAdv Row(string name, string face = "button") =>
            Look.Button(menu.Content.SceneObject, name, "", 0f, 0f, ButtonWidth, face: face);
    });

    public static readonly Template Die = new("DieWnd", root =>
    {
        DieWnd window = root.Add<DieWnd>();
        (window.WndBackground, window.Content) = Frame(root);
        SceneObject rows = window.Content.SceneObject;
        window.DieLbl = AddTitle(rows, "0.DieLabel");
        window.ResurrectBtn = Look.Button(rows, "1.Resurrect", "", 0f, 0f, ButtonWidth, face: "button-blue");
        window.RespawnBtn = Look.Button(rows, "2.Respawn", "", 0f, 0f, ButtonWidth);
        window.CompassGroup = Look.Node(rows, "3.Compass");
        window.CompassHint = Look.Paragraph(window.CompassGroup, "Hint", "", 0f, 34f, ButtonWidth, Look.SmallTextSize);
        window.BuyCompassBtn = Look.Button(window.CompassGroup, "BuyCompass", "", 0f, -34f, ButtonWidth, face: "button-blue");
        window.QuitBtn = Look.Button(rows, "4.Quit", "", 0f, 0f, ButtonWidth, face: "button-quiet");
    });

    private static Label AddTitle(SceneObject rows, string name)
    {
        Label title = Look.TextIn(rows, name, "", 0f, 0f, ButtonWidth, 32, 24);
        title.MaxLines = 1;
        // Keeps the first button clear of the title's band.
        Look.Node(rows, name + " space").Add<Widget>().SetSize(ButtonWidth, 2);
        return title;
    }

    private static (Sprite Background, UITablePositioned Content) Frame(SceneObject root)
    {
        root.Add<Panel>().Depth = PanelDepth;
        Look.ScreenShade(root);
        Sprite background = Look.Sprite(root, "Background", "window", 0f, -7f, Width, 240, -10);
        UITablePositioned table = Look.Node(root, "Content").Add<UITablePositioned>();
        table.Columns = 1;
        table.Sorted = true;
        table.HideInactive = true;
        table.Padding = new Vector2(0f, 6f);
        table.Pivot = UITablePositioned.PivotPosition.Center;
        table.VerticalPivot = UITablePositioned.VerticalPivotPosition.Center;
        return (background, table);
    }
}
