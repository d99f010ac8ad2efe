/*
 * Puts together the options window from a frame, four tabs and a group of rows for each tab, and
 * leaves the behaviour to OptionsWnd. Build serves both templates, which differ only in whether
 * the view distance gets a slider. The order of its steps carries meaning: groups and packs are
 * later found by their index, and rows lie in the order in which they are made.
 */
using Engine.Widgets;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>The template of the options: for the menu, and without the view distance for a running game.</summary>
public static class OptionsTemplates
{
    /// <summary>Over the game's overlay and its pause menu, under the windows of the kit.</summary>
    internal const int PanelDepth = 34;

    public static readonly Template Options = new("OptionsWnd", static root => Build(root, hasViewDistance: true));

    public static readonly Template InGame = new("OptionsWnd", static root => Build(root, hasViewDistance: false));

    /// <summary>Darkens a running game behind a window. It is hidden until somebody asks for it.</summary>
    internal static Sprite AddBackground(SceneObject root)
    {
        Sprite shade = Look.ScreenShade(root);
        shade.SceneObject.SetActive(false);
        return shade;
    }

    private static void Build(SceneObject root, bool hasViewDistance)
    {
        FrontLook.AddFrame(root, "OptionsWnd_OPTIONS", 780, 596, PanelDepth);
        // OptionsWnd scales this node as a whole; the tabs hang on the root and so keep their
        // size.
        SceneObject table = Look.Node(root, "Groups", y: 166f);
        var groups = new List<(SceneObject, UIButtonAdv)>();
        // These four calls must keep the order of OptionsGroupType, which OptionsWnd uses as an
        // index into the list.
        OptionRows player = AddGroup("OptionsWnd_MULTIPLAYER");
        OptionRows picture = AddGroup("OptionsWnd_GRAPHICS");
        OptionRows controls = AddGroup("OptionsWnd_CONTROL");
        OptionRows packs = AddGroup("TexturePack_Label");
        // The initializer runs from top to bottom, so moving a line here moves its row on the
        // screen. Without the view distance, the brightness takes the first place and no gap is
        // left. The row for the screen's orientation comes last in its group, so hiding it leaves
        // no hole either.
        var window = new OptionsWnd
        {
            Background = AddBackground(root),
            GroupTable = table,
            Groups = groups,
            BackBtn = FrontLook.AddButton(root, "Back", "SinglePlayerWnd_BACK", 0f, -255f, 240, face: "button-quiet"),
            Username = player.AddLink("OptionsWnd_USERNAME", "icon-edit"),
            Skin = player.AddFigure("OptionsWnd_SKIN", "icon-player"),
            ParentalControlOption = player.AddLink("ParentaControl_PARENTAL_CONTROL", "OptItem_ParentaControl_Unlock"),
            ChunkLoadRadius = hasViewDistance ? picture.AddSlider("OptionsWnd_CHUNK_LOAD_RADIUS", "icon-eye") : null,
            DarkAreaBrightness = picture.AddSlider("OptionsWnd_DarkAreaBrightness", "icon-flame"),
            EnableClouds = picture.AddSwitch("OptionsWnd_EnableClouds", "icon-cloud"),
            Sound = picture.AddSwitch("OptionsWnd_ENABLE_SOUND", "icon-sound"),
            LockScreenOrientation = picture.AddSwitch("OptionsWnd_LockScreenOrientation", "icon-refresh"),
            SplitControls = controls.AddSwitch("OptionsWnd_SLITCONTROLS", "icon-mouse"),
            InvertYAxis = controls.AddSwitch("OptionsWnd_INVERTY", "icon-arrow-down"),
            AutoJump = controls.AddSwitch("OptionsWnd_AutoJump", "icon-jump"),
            HideMovePad = controls.AddSwitch("OptionsWnd_HideMovePad", "icon-keys"),
            Help = controls.AddSwitch("OptionsWnd_LEFTHANDED", "icon-hand"),
            Packs = AddPacks(packs),
        };
        // A desktop's screen doesn't turn.
        window.LockScreenOrientation.SceneObject.SetActive(false);
        root.Add(window);

        OptionRows AddGroup(string key)
        {
            SceneObject group = Look.Node(table, key);
            // Count is read before this group is added, so the tabs lie at -268.5, -89.5, 89.5 and
            // 268.5. The 1.5 centres exactly four of them.
            UIButtonAdv tab = FrontLook.AddButton(root, key, key, (groups.Count - 1.5f) * 179f, 205f, 172, face: "button-quiet");
            tab.Label.FontSize = 20;
            tab.Label.MaxLines = 2;
            groups.Add((group, tab));
            return new OptionRows(group);
        }
    }

    /// <summary>
    /// The number sets the place on the page. The position in this array is the AtlasTypeEnum value
    /// that a click stores, so it must follow that enum.
    /// </summary>
    private static TextureOptionWndItem[] AddPacks(OptionRows rows) =>
    [
        rows.AddPack("TexturePack_CLASSIC", "pack-classic", 0),
        rows.AddPack("TexturePack_MEDIEVAL", "pack-medieval", 1),
        rows.AddPack("TexturePack_MODERN", "pack-modern", 2),
        rows.AddPack("TexturePack_TECHNOLOGY", "pack-technology", 3),
    ];
}
