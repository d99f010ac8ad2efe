/*
 * Lays out the windows in which rooms are listed, searched and made. Each window template builds
 * its parts and hands them to the window's required properties, and the roads get the finished
 * windows by passing the template to the menu. The row of a saved world is a template too, but it
 * is cloned once for each world in the chooser. AddList and AddField hold the layout that repeats
 * within a window.
 */
using Engine.Widgets;
using Protocol;
using Tessaly.Online;
using Tessaly.Saves;
using Tessaly.Settings;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>The templates of the windows in which rooms are listed, searched and made.</summary>
public static class RoomTemplates
{
    /// <summary>
    /// The form's lines, fields and toggle and the chooser's table share this width. The world rows
    /// are cut from it: 480 gives a row of 470 and a name of 430.
    /// </summary>
    private const int FormWidth = 480;

    /// <summary>
    /// The last argument of AddList is the column: -1, 0 and 1 set the lists side by side around
    /// the middle. Each list needs a room type of its own, because the server's answers find their
    /// list by it.
    /// </summary>
    public static readonly Template Lists = new("MultiPlayerWnd", root =>
    {
        FrontLook.AddFrame(root, "MainMenu_MULTIPLAYER", 840, 596);
        root.Add(new MultiPlayerWnd
        {
            OnlineList = AddList(root, "MultiPlayerWnd_ONLINE_USERS", RoomType.RoomsByPlayerNumber, -1),
            EntranceList = AddList(root, "MultiPlayerWnd_READONLY", RoomType.RoomsReadOnly, 0),
            RatingList = AddList(root, "MultiPlayerWnd_RATING", RoomType.RoomsByRating, 1),
            EmptyNotice = FrontLook.AddHint(root, "MultiPlayerWnd_EMPTY", 0f, 10f, 230, 160).SceneObject,
            CancelButton = FrontLook.AddButton(root, "Back", "SinglePlayerWnd_BACK", -312f, -255f, 170, face: "button-quiet"),
            RefreshButton = FrontLook.AddButton(root, "Refresh", "MultiPlayerWnd_REFRESH", -122f, -255f, 180, face: "button-blue"),
            SearchButton = FrontLook.AddButton(root, "Search", "MultiPlayerWnd_SEARCH", 73f, -255f, 180, face: "button-blue"),
            CreateRoomButton = FrontLook.AddButton(root, "Upload", "MultiPlayerWnd_UPLOAD", 288f, -255f, 220),
        });
    });

    public static readonly Template Search = new("SearchWnd", root =>
    {
        // The widths build on each other: a row of 600 would give results of 620 and a frame of
        // 700.
        const int width = ListTemplates.RowWidth + 20;
        Label title = FrontLook.AddFrame(root, "", width + 80, 596, WindowTemplates.PanelDepth);
        // The backdrop shares its position with the table but is 16 units higher, 394 against 378,
        // so the rows keep clear of its edges.
        Look.Sprite(root, "Results", "field", 0f, -20f, width, 394, -5);
        (UIScrollViewAdv view, UITablePositioned table) = ListTemplates.AddScrolledTable(root, 0f, -20f, width, 378);
        // HideOnClose is off because the OK button starts a search whose results appear in this
        // same window. The lobby road hides it when the player cancels or the text has a fault.
        root.Add(new SearchWnd
        {
            ChangeSize = false,
            HideOnClose = false,
            Label = title,
            Input = Look.Field(root, "Input", Language.Get("MainMenu_ROOMNAME"), 0f, 212f, width),
            ResultPanel = view,
            ResultTable = table,
            BottomItemLoader = ListTemplates.AddLoadingRow(table),
            CancelButton = Look.Button(root, "Cancel", "", -105f, -255f, 190, face: "button-quiet"),
            OkButton = Look.Button(root, "Ok", "", 105f, -255f, 190),
        });
    });

    public static readonly Template Create = new("CreateRoomWnd", root =>
    {
        // The window gets this label and changes its text between form and chooser in
        // SetControlsState.
        Label title = FrontLook.AddFrame(root, "", 580, 460, WindowTemplates.PanelDepth);
        // Form and chooser are separate nodes over the same area, and SetControlsState shows one
        // at a time. That is why their buttons can share the height of -180. A part added to the
        // wrong node would vanish with it.
        SceneObject form = Look.Node(root, "Form");
        // With the pivot at the left, -240 is the left edge of the fields 480 wide, so the line
        // starts flush with them.
        FrontLook.AddLine(form, "World", "CreateRoomWnd_SELECT_SAVED_ROOM", -FormWidth / 2, 152f, FormWidth, 20, Pivot.Left);
        UIButtonAdv world = Look.Button(form, "Choose", "", 0f, 108f, FormWidth, face: "button-blue");
        // The button bears the name of a saved world, and nothing in that name is to be taken for
        // a tag.
        world.Label.HasTags = false;
        FrontLook.AddLine(form, "Name", "CreateRoomWnd_ENTER_ROOM_NAME", -FormWidth / 2, 58f, FormWidth, 20, Pivot.Left);
        SceneObject chooser = Look.Node(root, "Worlds");
        root.Add(new CreateRoomWnd
        {
            ChangeSize = false,
            Label = title,
            Form = form,
            SelectRoomBtn = world,
            Input = AddField(form, "CreateRoomWnd_ENTER_ROOM_NAME", 16f, isPassword: false),
            PasswordInput = AddField(form, "CreateRoomWnd_ENTER_ROOM_PASS", -44f, isPassword: true),
            ReadOnlyChkBx = Look.Toggle(form, "ReadOnly", Language.Get("CreateRoomWnd_READONLY"), 0f, -106f, FormWidth),
            CancelButton = FrontLook.AddButton(form, "Cancel", "CreateRoomWnd_BACK", -125f, -180f, 230, face: "button-quiet"),
            OkButton = FrontLook.AddButton(form, "Ok", "CreateRoomWnd_START", 125f, -180f, 230),
            SavedGamesList = chooser,
            SavedGamesTable = ListTemplates.AddScrolledTable(chooser, 0f, 14f, FormWidth, 310).Table,
            SavedGamesCancelButton = FrontLook.AddButton(chooser, "Cancel", "Common_CANCEL", 0f, -180f, 230, face: "button-quiet"),
        });
    });

    private static readonly Template WorldRow = new("World", root =>
    {
        ListItem row = root.Add(new ListItem
        {
            Background = Look.Sprite(root, "Background", "row", 0f, 0f, FormWidth - 10, 54, -1),
            Label = FrontLook.AddLine(root, "Name", "", 0f, 0f, FormWidth - 50),
        });
        row.Label.HasTags = false;
        // As large as the background, so the row takes clicks over its whole visible area.
        root.Add<TouchBox>().Size = new Vector3(FormWidth - 10, 54f, 0f);
        root.Add<DragRelay>();
    });

    /// <summary>
    /// The world is attached to its row, from which the create window and the upload read it back.
    /// The caller adds the click handler, and the table is put in order when the chooser opens.
    /// </summary>
    internal static ListItem AddWorldRow(UITablePositioned table, SavedGame world)
    {
        ListItem row = WorldRow.Clone<ListItem>(table.SceneObject);
        row.Text = world.GameName;
        row.SetValue(world);
        return row;
    }

    private static List AddList(SceneObject root, string heading, RoomType type, int column)
    {
        const float scale = 0.85f;
        // Columns stand one scaled width apart, and the backdrop is 4 units narrower, which leaves
        // a gap between neighbours. A list width of 320 would give a step of 272 and a backdrop of
        // 268.
        float x = column * ListTemplates.Width * scale;
        Look.Sprite(root, "Column", "field", x, -2f, (int)(ListTemplates.Width * scale) - 4, 438, -5);
        // The list is built large and then shrunk, so its height is divided by the scale first:
        // 460 / 0.85 gives 541, which shrinks back to about 460.
        List list = ListTemplates.Build(root, heading, x, 14f, (int)(460 / scale));
        list.SceneObject.LocalScale = new Vector3(scale);
        list.RoomType = type;
        Caption.Bind(list.Label, heading).Color = FrontLook.Accent;
        return list;
    }

    private static TextField AddField(SceneObject form, string key, float y, bool isPassword)
    {
        // Above the name stands a line that says the same.
        TextField field = Look.Field(form, key, isPassword ? Language.Get(key) : "", 0f, y, FormWidth);
        field.IsPassword = isPassword;
        // The join prompt and the search use the same limits, so a password or name made here can
        // be typed in full there.
        field.CharacterLimit = isPassword ? Constants.InputMaxLengths.Password : Constants.InputMaxLengths.RoomName;
        return field;
    }
}
