/*
 * Builds the agreement, the help windows, the store buttons and the page of controls from code.
 * The templates hold delegates that fill a given root, so texts are looked up when they run.
 * AddKeys makes the table of keys for both the Help template and BuildControls, which is no
 * template: it builds its page at once under a parent and connects it to the home page.
 */
using System.Text.RegularExpressions;
using Engine.Widgets;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>The templates of the smaller windows: the controls, the agreement, the help and the stores.</summary>
public static partial class HelpTemplates
{
    /// <summary>
    /// AddKeys lays its rows out for this size, from 232 down to -208, above the button at -246, so
    /// change these numbers together.
    /// </summary>
    private const int ControlsWidth = 740;
    private const int ControlsHeight = 580;

    private static readonly Color Stripe = new(0f, 0f, 0f, 0.12f);

    public static readonly Template Eula = new("EulaWnd", static root =>
    {
        // The three buttons of 220 at -245, 0 and 245 span 710, as wide as the inner panel. The
        // label starts empty and EulaWnd.OnCreated fills it.
        const int width = 660;
        FrontLook.AddFrame(root, "EulaWnd_TITLE", 760, 580);
        Look.Sprite(root, "Inner", "panel", 0f, 14f, width + 50, 424);
        UIScrollViewAdv view = Look.ScrollArea(root, "Text", -6f, 14f, width, 400, FrontLook.PageDepth + 1);
        EulaWnd window = root.Add(new EulaWnd
        {
            ScrollView = view,
            Label = Look.Paragraph(view.SceneObject, "Label", "", 4f, 0f, width - 8, 19, Pivot.TopLeft),
            DeclineButton = FrontLook.AddButton(root, "Decline", "EulaWnd_DECLINE", 0f, -242f, 220, face: "button-quiet"),
            AcceptButton = FrontLook.AddButton(root, "Accept", "EulaWnd_ACCEPT", 245f, -242f, 220),
        });
        FrontLook.AddBackButton(window, -245f, -242f, 220);
    });

    public static readonly Template OnlineHelp = new("OnlineHelpWnd", static root =>
    {
        FrontLook.AddFrame(root, "OptionsWnd_HELP", 680, 430);
        // Two columns, filled row by row: i / 2 is a whole division, so button 3 stands at 156 and
        // 120 - 64 = 56. GetNames sorts by value, so Buttons follows the values of HelpType.
        root.Add(new OnlineHelpWnd
        {
            Buttons =
            [
                .. Enum.GetNames<OnlineHelpWnd.HelpType>().Select((name, i) =>
                    Look.Button(root, name, "", i % 2 == 0 ? -156f : 156f, 120f - i / 2 * 64f, 300, face: "button-blue")),
            ],
            BackBtn = FrontLook.AddButton(root, "Back", "HelpWnd_BACK", 0f, -165f, 240, face: "button-quiet"),
        });
    });

    public static readonly Template Help = new("HelpWnd", static root =>
    {
        FrontLook.AddFrame(root, "OptionsWnd_HELP", ControlsWidth, ControlsHeight);
        AddKeys(root);
        root.Add(new HelpWnd { DoneButton = FrontLook.AddButton(root, "Done", "Front_DONE", 0f, -246f, 240) });
    });

    public static readonly Template Promo = new("PromoButtons", static root =>
    {
        root.Add<Panel>().Depth = FrontLook.PageDepth;
        root.Add<ButtonRow>();
        root.Add(new PromoButtons
        {
            Amazon = Store("PromoButtons_TABLET"),
            AppStore = Store("PromoButtons_PHONE"),
            Mac = Store("PromoButtons_LAPTOP"),
            WindowStore = Store("PromoButtons_COMPUTER"),
            GooglePlay = Store("PromoButtons_HANDHELD"),
        });

        UIButtonAdv Store(string key) => FrontLook.AddButton(root, key, key, 0f, 0f, 180, face: "button-blue");
    });

    /// <summary>The page that says what mouse and keys do.</summary>
    internal static MenuPage BuildControls(SceneObject parent, HomePage home)
    {
        MenuPage page = FrontLook.AddPage(parent, "ControlsPanel", "Front_CONTROLS_TITLE", ControlsWidth, ControlsHeight);
        // Set before the button is made, which gets the value that Back has at that moment.
        page.Back = () => home.ReturnFrom(page);
        page.DefaultButton = FrontLook.AddButton(page.SceneObject, "Understood", "Front_UNDERSTOOD", 0f, -246f, 240, page.Back);
        home.ControlsButton.Clicked += FrontLook.WithClick(() => home.Open(page));
        AddKeys(page.SceneObject);
        return page;
    }

    /// <summary>
    /// The text has a line for each key: its name, a bar, and what it does. Letters in braces are those of an American keyboard,
    /// and show as what stands there on the player's own.
    /// </summary>
    private static void AddKeys(SceneObject page)
    {
        const float top = 232f;
        const float height = 440f;
        SceneObject? table = null;
        page.Add(new Caption(() =>
        {
            // A repeated run replaces the old rows; the first finds no table.
            table?.Destroy();
            table = Look.Node(page, "Keys");
            // Enum.Parse throws if the text has a name in braces that Key lacks.
            string[] lines = InBraces().Replace(Language.Get("Front_CONTROLS_TEXT"), static found => Input.GetName(Enum.Parse<Key>(found.Groups[1].Value))).Split('\n');
            foreach ((int index, string line) in lines.Index())
            {
                // A line without a bar gives a single part, which then shows in both columns.
                string[] parts = line.Split('|');
                // The middle of the row: with 11 lines each is 40 high, the first at 212 and the
                // last at -188.
                float y = top - (index + 0.5f) * height / lines.Length;
                if (index % 2 == 0)
                    Look.Sprite(table, "Stripe", "white", 0f, y, ControlsWidth - 50, (int)(height / lines.Length)).Color = Stripe;
                Label key = FrontLook.AddLine(table, "Key", "", -85f, y, 250, 19, Pivot.Right);
                (key.Text, key.Color) = (parts[0], FrontLook.Accent);
                FrontLook.AddLine(table, "Meaning", "", -60f, y, 395, 19, Pivot.Left).Text = parts[^1];
            }
        }));
    }

    [GeneratedRegex(@"\{(\w+)\}")]
    private static partial Regex InBraces();
}
