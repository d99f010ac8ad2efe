/*
 * Lays out the window that lists the worlds, the window for a new one and a single row of the
 * list. Each template's delegate fills the root it is given and ends by adding the window
 * component, which receives references to the parts it has to drive. BuildRow stands apart from
 * the templates: its caller passes the parent and the shared dictionary of pictures, and has to
 * fill and activate the row it gets back. No click handlers are attached here.
 */
using Engine.Widgets;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>The templates of the list of worlds and of the window for a new one.</summary>
public static class WorldTemplates
{
    /// <summary>
    /// The scroll area, the extent inside it and the background of each row all take this width, so
    /// the rows fill the list from edge to edge.
    /// </summary>
    private const int ListWidth = 730;
    private const int ModeGroup = 7;

    public static readonly Template List = new("SinglePlayerWnd", root =>
    {
        FrontLook.AddFrame(root, "SinglePlayerWnd_TITLE", 800, 596);
        UIScrollViewAdv view = Look.ScrollArea(root, "Worlds", 0f, 10f, ListWidth, 456, FrontLook.PageDepth + 1);
        Widget extent = Look.Node(view.SceneObject, "Extent").Add<Widget>();
        extent.Pivot = Pivot.TopLeft;
        extent.Width = ListWidth;
        SceneObject empty = Look.Node(root, "Empty");
        Look.Sprite(empty, "Picture", "card-new", 0f, 70f, 226, 144);
        Look.Sprite(empty, "Frame", "frame", 0f, 70f, 230, 148, depth: 1);
        FrontLook.AddHint(empty, "SinglePlayerWnd_EMPTY", 0f, -50f, 480, 70).FontSize = Look.TextSize;
        // The initializer makes the buttons before Add is called, so the component already holds
        // all its parts when it joins the object.
        root.Add(new SinglePlayerWnd
        {
            ScrollView = view,
            Extent = extent,
            EmptyNotice = empty,
            BackButton = FrontLook.AddButton(root, "Back", "SinglePlayerWnd_BACK", -245f, -255f, 240, face: "button-quiet"),
            NewGameButton = FrontLook.AddButton(root, "New", "SinglePlayerWnd_CREATE", 245f, -255f, 240),
        });
    });

    public static readonly Template NewGame = new("NewGameWnd", root =>
    {
        // Leaves 50 on either side of the 580 wide frame. Pairs of width 230 at -125 and 125 keep
        // to it: they run from -240 to -10 and from 10 to 240. The two popups share one place, as
        // do the hint and the warning, so the window has to show one of each pair at a time.
        const int inner = 480;
        Label title = FrontLook.AddFrame(root, "", 580, 440, WindowTemplates.PanelDepth);
        SceneObject warning = Look.Node(root, "Flat warning", y: -88f);
        FrontLook.AddHint(warning, "Front_FLAT_SURVIVAL", -85f, 0f, 310, 84).Tint = FrontLook.Accent;
        root.Add(new NewGameWnd
        {
            ChangeSize = false,
            Label = title,
            Message = FrontLook.AddLine(root, "Message", "", -inner / 2, 143f, inner, 20, Pivot.Left),
            Input = Look.Field(root, "Input", LangResources.Messages.EnterWorldName, 0f, 101f, inner),
            SurvivalChkBx = AddMode(root, "NewGameWnd_SURVIVAL", -125f, isOn: true),
            CreativeChkBx = AddMode(root, "NewGameWnd_CREATIVE", 125f, isOn: false),
            PopupList = Caption.Bind(
                Look.Popup(root, "Land", 0f, -14f, inner), "NewGameWnd_RANDOM_MAP", "NewGameWnd_FLATMAP", "NewGameWnd_PREDEFINED_MAP"),
            PopupListMobs = Caption.Bind(Look.Popup(root, "Creatures", 0f, -14f, inner), "NewGameWnd_NORMAL", "NewGameWnd_PEACEFUL"),
            Hint = FrontLook.AddHint(root, "", 0f, -88f, inner, 76),
            FlatWarning = warning,
            RandomLandButton = FrontLook.AddButton(warning, "Random", "NewGameWnd_RANDOM_MAP", 160f, 0f, 160, face: "button-blue"),
            CancelButton = Look.Button(root, "Cancel", "", -125f, -170f, 230, face: "button-quiet"),
            OkButton = Look.Button(root, "Ok", "", 125f, -170f, 230),
        });
    });

    /// <summary>Makes one hidden row of the list.</summary>
    internal static SavedGameListItem BuildRow(SceneObject list, Dictionary<string, Task<Texture?>> pictures)
    {
        // The picture, 156 wide, runs from -356 to -200. The text starts at -182 and, being 340
        // wide, ends at 158, short of the touch area of the first button, which begins at 180.
        const float pictureX = -278f;
        const float textX = -182f;
        var root = new SceneObject("World", list, isActive: false);
        Sprite background = root.Add<Sprite>();
        background.SpriteName = "row";
        // Six less than the step from row to row, which leaves a gap between neighbours.
        background.SetSize(ListWidth, SinglePlayerWnd.RowStep - 6);
        Look.Sprite(root, "No picture", "field", pictureX, 0f, 158, 88, depth: 1);
        Look.Sprite(root, "No picture mark", "icon-block", pictureX, 0f, 40, 40, depth: 1).Color = Color.White.WithAlpha(0.3f);
        Look.Sprite(root, "Frame", "frame", pictureX, 0f, 160, 90, depth: 3);
        Label name = FrontLook.AddLine(root, "Name", "", textX, 24f, 340, 26, Pivot.Left);
        name.HasTags = false;
        Label date = FrontLook.AddLine(root, "Date", "", textX, -30f, 340, 16, Pivot.Left);
        date.Tint = Look.Quiet;
        var row = new SavedGameListItem
        {
            Label = name,
            Background = background,
            DateLabel = date,
            GameTypeLbl = FrontLook.AddLine(root, "Mode", "", textX, -6f, 340, Look.SmallTextSize, Pivot.Left),
            ScreenshotTexture = WorldPicture.Build(root, pictureX, 0f, 156, 86, pictures),
            UploadOnlineButton = AddRowButton(root, "SinglePlayerWnd_UPLOAD_ONLINE", "icon-upload", 222f),
            DeleteButton = AddRowButton(root, "SinglePlayerWnd_DELETE", "icon-trash", 314f),
        };
        root.Add<DragRelay>();
        return root.Add(row);
    }

    private static UIIconButton AddRowButton(SceneObject row, string key, string icon, float x)
    {
        UIIconButton button = Look.IconButton(row, key, icon, x, 12f, 46);
        button.Background.Depth = 1;
        button.Icon.Depth = 2;
        FrontLook.AddLine(button.SceneObject, "Label", key, 0f, -38f, 88, 15);
        // The touch area takes in the label below the icon as well. The button sits 12 above the
        // middle of the row, so -12 centres the area on the row; at 84 wide it stays 8 clear of
        // the other button, 92 away.
        button.Collider.Center = new Vector3(0f, -12f, 0f);
        button.Collider.Size = new Vector3(84f, 84f, 0f);
        button.SceneObject.Add<DragRelay>();
        return button;
    }

    /// <summary>
    /// The group ties the two modes together, so the callers must start just one of them switched
    /// on. The text is looked up once, when the window is built.
    /// </summary>
    private static Toggle AddMode(SceneObject root, string key, float x, bool isOn)
    {
        Toggle toggle = Look.Toggle(root, key, Language.Get(key), x, 42f, 230, isRadio: true);
        toggle.Value = isOn;
        toggle.Group = ModeGroup;
        return toggle;
    }
}
