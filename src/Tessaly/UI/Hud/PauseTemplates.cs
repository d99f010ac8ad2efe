/*
 * Builds the objects of two windows and hands their parts to GameMenuWnd and DieWnd. The pause
 * menu takes its frame from Frame and lets a table place its rows, while the window after death
 * puts each part at a fixed position. Labels and buttons are made with empty texts, so the
 * captions have to be set elsewhere.
 */
using Engine.Widgets;

namespace Tessaly.UI;

/// <summary>The recipes of the pause menu and of the window after death.</summary>
public static class PauseTemplates
{
    private const int PanelDepth = 30;
    private const int Width = 380;
    /// <summary>
    /// In the pause menu this leaves (380 - 300) / 2 = 40 on either side of a button, in the wider
    /// window after death (440 - 300) / 2 = 70.
    /// </summary>
    private const int ButtonWidth = 300;

    public static readonly Template GameMenu = new("GameMenuWnd", root =>
    {
        GameMenuWnd menu = root.Add<GameMenuWnd>();
        (menu.Background, menu.Content) = Frame(root);
        // The number in front of each name goes with the table's Sorted flag, and the rows are all
        // made at 0, 0 because the table places them. Keep the numbers in step with the wanted
        // order; in a plain text sort "10." would come before "2.".
        Look.TextIn(menu.Content.SceneObject, "0.Label", "", 0f, 0f, ButtonWidth, 36, 26);
        menu.BackToGameBtn = Row("1.BackToGame");
        menu.PlayersListBtn = Row("2.PlayersList", "button-quiet");
        menu.OptionsBtn = Row("3.Options", "button-quiet");
        menu.ReportAbuseBtn = Row("4.ReportAbuse", "button-quiet");
        menu.ClearChatBtn = Row("5.ClearChat", "button-quiet");
        menu.QuitBtn = Row("6.Quit", "button-blue");
        // An empty node that starts switched off; it hangs on the root, not in Content, so the
        // table doesn't count it as a row.
        menu.LoadingPanel = Look.Node(root, "LoadingPanel");
        menu.LoadingPanel.SetActive(false);

        // Reads menu.Content, so it can be called only after Frame has filled it.
        UIButtonAdv Row(string name, string face = "button") =>
            Look.Button(menu.Content.SceneObject, name, "", 0f, 0f, ButtonWidth, face: face);
    });

    public static readonly Template Die = new("DieWnd", root =>
    {
        DieWnd window = root.Add<DieWnd>();
        root.Add<Panel>().Depth = PanelDepth;
        Look.ScreenShade(root);
        Look.Sprite(root, "Background", "window", 0f, 0f, 440, 280, -10);
        window.DieLbl = Look.TextIn(root, "DieLabel", "", 0f, 90f, 400, 50, 28);
        window.ResurrectBtn = Look.Button(root, "Resurrect", "", 0f, 130f, ButtonWidth);
        window.RespawnBtn = Look.Button(root, "Respawn", "", 0f, 20f, ButtonWidth);
        window.QuitBtn = Look.Button(root, "Quit", "", 0f, -50f, ButtonWidth, face: "button-quiet");
        // Hint and button hang on one node, so switching that node hides both. Their positions
        // count from the group: the button at -50 ends up at -180 - 50 = -230 in the window.
        window.CompassGroup = Look.Node(root, "Compass", 0f, -180f);
        window.CompassHint = Look.Paragraph(window.CompassGroup, "Hint", "", 0f, 0f, 400, Look.SmallTextSize);
        window.BuyCompassBtn = Look.Button(window.CompassGroup, "BuyCompass", "", 0f, -50f, ButtonWidth, face: "button-blue");
    });

    private static (Sprite Background, UITablePositioned Content) Frame(SceneObject root)
    {
        root.Add<Panel>().Depth = PanelDepth;
        Look.ScreenShade(root);
        Sprite background = Look.Sprite(root, "Background", "window", 0f, 0f, Width, 240, -10);
        UITablePositioned table = Look.Node(root, "Content").Add<UITablePositioned>();
        table.Columns = 1;
        table.Sorted = true;
        // Rows that are switched off are left out, so a menu without some of its buttons has no
        // holes.
        table.HideInactive = true;
        table.Padding = new Vector2(0f, 6f);
        table.Pivot = UITablePositioned.PivotPosition.Center;
        table.VerticalPivot = UITablePositioned.VerticalPivotPosition.Center;
        return (background, table);
    }
}
