/*
 * Builds the scene trees of the two windows. Both begin with Frame, which makes the panel, the
 * shade, the background and a table of one column; each then fills the table with rows and passes
 * the parts to its component. Texts are left empty here, as the components set them, and they also
 * fit the background to the rows.
 */
using Engine.Widgets;
using Tessaly.UI;

namespace Tessaly.Hud;

/// <summary>The templates of the pause menu and of the window after death.</summary>
public static class PauseTemplates
{
    private const int PanelDepth = 30;
    private const int Width = 380;
    /// <summary>
    /// Leaves 40 on either side of a centred button within the window's 380.
    /// </summary>
    private const int ButtonWidth = 300;

    /// <summary>
    /// The digits before the names carry the order of the rows, because the table is sorted. A new
    /// row needs a name that falls into its place.
    /// </summary>
    public static readonly Template GameMenu = new("GameMenuWnd", root =>
    {
        (Sprite background, UITablePositioned content) = Frame(root);
        SceneObject rows = content.SceneObject;
        root.Add(new GameMenuWnd
        {
            Background = background,
            Content = content,
            Border = 26,
            Title = AddTitle(rows, "0.Label"),
            BackToGameBtn = AddButton(rows, "1.BackToGame", "button"),
            PlayersListBtn = AddButton(rows, "2.PlayersList", "button-quiet"),
            OptionsBtn = AddButton(rows, "3.Options", "button-quiet"),
            ReportAbuseBtn = AddButton(rows, "4.ReportAbuse", "button-quiet"),
            ClearChatBtn = AddButton(rows, "5.ClearChat", "button-quiet"),
            QuitBtn = AddButton(rows, "6.Quit", "button-blue"),
        });
    });

    public static readonly Template Die = new("DieWnd", root =>
    {
        (Sprite background, UITablePositioned content) = Frame(root);
        SceneObject rows = content.SceneObject;
        // Hint and button share one row, 34 above and 34 below its middle, so switching this node
        // off removes the whole offer at once.
        SceneObject compass = Look.Node(rows, "3.Compass");
        root.Add(new DieWnd
        {
            WndBackground = background,
            Content = content,
            DieLbl = AddTitle(rows, "0.DieLabel"),
            ResurrectBtn = AddButton(rows, "1.Resurrect", "button-blue"),
            RespawnBtn = AddButton(rows, "2.Respawn", "button"),
            CompassGroup = compass,
            CompassHint = Look.Paragraph(compass, "Hint", "", 0f, 34f, ButtonWidth, Look.SmallTextSize),
            BuyCompassBtn = AddButton(compass, "BuyCompass", "button-blue", y: -34f),
            QuitBtn = AddButton(rows, "4.Quit", "button-quiet"),
        });
    });

    /// <summary>
    /// Rows leave y at 0, as the table places them. Only a button inside a group, such as the
    /// compass offer, needs its own offset.
    /// </summary>
    private static UIButtonAdv AddButton(SceneObject parent, string name, string face, float y = 0f) =>
        Look.Button(parent, name, "", 0f, y, ButtonWidth, face: face);

    /// <summary>
    /// Adds two rows, not one. The spacer's name extends the title's, so it sorts right behind it:
    /// "0.Label", "0.Label space", "1.BackToGame".
    /// </summary>
    private static Label AddTitle(SceneObject rows, string name)
    {
        Label title = Look.Line(rows, name, "", 0f, 0f, ButtonWidth, 32, 24);
        // Keeps the first button clear of the title's band.
        Look.Node(rows, name + " space").Add<Widget>().SetSize(ButtonWidth, 2);
        return title;
    }

    private static (Sprite Background, UITablePositioned Content) Frame(SceneObject root)
    {
        root.Add<Panel>().Depth = PanelDepth;
        Look.ScreenShade(root);
        // The height of 240 is only a start; the windows fit the background to the content when
        // they are shown.
        Sprite background = Look.Window(root, Width, 240, y: -7f);
        UITablePositioned table = Look.Node(root, "Content").Add<UITablePositioned>();
        table.Columns = 1;
        table.Sorted = true;
        // A row that is switched off takes no room, so the column closes up when the compass offer
        // is hidden.
        table.HideInactive = true;
        table.Padding = new Vector2(0f, 6f);
        table.Pivot = UITablePositioned.PivotPosition.Center;
        table.VectivalPivotPosition = UITablePositioned.VerticalPivotPosition.Center;
        return (background, table);
    }
}
