/*
 * Builds the scene objects of the chat input, the player list, the abuse report and the player
 * row. Each template adds its widgets to the root it is given and hands them to one component,
 * which does the work later. AddFrame lays the panel, the shade, the window and the title, and has
 * to run before AddPicker, whose scrolled table takes its depth from that panel. PlayerPicker then
 * clones PlayerRow for each player it lists.
 */
using Engine.Widgets;
using Protocol;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Online;

/// <summary>The templates of the windows that a room adds to the game.</summary>
public static class OnlineTemplates
{
    /// <summary>Under the windows of the kit, which bring their messages.</summary>
    private const int PanelDepth = WindowTemplates.PanelDepth - 5;

    private const int RowWidth = 260;
    private const int RowHeight = 56;

    public static readonly Template ChatInput = new("ChatInputMessageWindow", root =>
    {
        // The component sits on the root and the parts on a node below it, since the component's
        // Scale overwrites the scale of the root. ContentScale survives on the node: 1.25 under a
        // root at 0.8 gives 1.
        SceneObject node = Look.Node(root, "Content");
        node.LocalScale = new Vector3(ChatInputMessageWindow.ContentScale);
        (Sprite background, _) = AddFrame(node, "MultiplayerGame_YOUR_MESSAGE", 600, 264);
        root.Add(new ChatInputMessageWindow
        {
            Background = background,
            Input = Look.Field(node, "Input", "", 0f, 44f, 540),
            ColorPreviewSpite = Look.Sprite(node, "Colour", "white", -250f, -16f, 36, 36),
            RedSlider = AddSlider(node, -136f, new Color(1f, 0.3f, 0.25f)),
            GreenSlider = AddSlider(node, 28f, new Color(0.35f, 0.85f, 0.3f)),
            BlueSlider = AddSlider(node, 192f, new Color(0.3f, 0.5f, 1f)),
            OkButton = Look.Button(node, "Ok", LangResources.Windows.Ok, -104f, -84f, 196),
            CancelButton = Look.Button(node, "Cancel", LangResources.Windows.Cancel, 104f, -84f, 196, face: "button-quiet"),
        });
        // At 40 wide around a swatch of 36, it leaves a rim of 2 on each side.
        Look.Sprite(node, "Colour frame", "frame", -250f, -16f, 40, 40, depth: 1);
    });

    public static readonly Template PlayersList = new("PlayersListWnd", root =>
    {
        (_, Label title) = AddFrame(root, "GameMenuWnd_PLAYERS_LIST", 800, 560);
        Label room = Look.TextIn(root, "Room", "", 0f, 204f, 720, 30, 20);
        // Brackets in a room's name are to show as they are and not act as colour tags.
        room.HasTags = false;
        room.Color = Look.Quiet;
        root.Add(new PlayersListWnd
        {
            Label = title,
            WorldLabel = room,
            Picker = AddPicker(root, "PlayersListWnd_MESSAGE", -8f, 370),
            BackButton = Look.Button(root, "Back", Language.Get("HelpWnd_BACK"), -250f, -235f, 240, face: "button-quiet"),
            ReportButton = Look.Button(root, "Report", Language.Get("HUD_REPORT_ABUSE"), 250f, -235f, 240, face: "button-red"),
        });
    });

    public static readonly Template ReportAbuse = new("ReportAbuseWnd", root =>
    {
        AddFrame(root, "HUD_REPORT_ABUSE", 800, 560);
        TextField input = Look.Field(root, "Input", Language.Get("ReportAbuseWnd_ENTER_ABUSE"), 0f, -166f, 740);
        input.CharacterLimit = EventFactory.MaxAbuseTextLength;
        // The picker is 340 high around 44, so it ends at -126 and leaves room for the field at
        // -166 and the buttons at -235.
        root.Add(new ReportAbuseWnd
        {
            Picker = AddPicker(root, "ReportAbuseWnd_SELECT_USER", 44f, 340),
            Input = input,
            CancelButton = Look.Button(root, "Cancel", Language.Get("Common_CANCEL"), -250f, -235f, 240, face: "button-quiet"),
            ReportButton = Look.Button(root, "Send", Language.Get("ReportAbuseWnd_SEND"), 250f, -235f, 240, face: "button-red"),
        });
    });

    internal static readonly Template PlayerRow = new("Player", root =>
    {
        // Places count from the middle of the row, whose left edge is at -130. The face, 40 wide
        // around -100, ends at -80, and the name runs from -70 to 120, which is 10 short of the
        // right edge.
        ListImageItem row = root.Add(new ListImageItem
        {
            Background = Look.Sprite(root, "Background", "row", 0f, 0f, RowWidth, RowHeight, -1),
            Image = Look.Sprite(root, "Face", "", 30f - RowWidth / 2, 0f, 40, 40),
            Label = Look.Line(root, "Name", "", 60f - RowWidth / 2, 0f, RowWidth - 70, 32, pivot: Pivot.Left),
        });
        row.Label.HasTags = false;
        root.Add<TouchBox>().Size = new Vector3(RowWidth, RowHeight, 0f);
        root.Add<DragRelay>();
    });

    /// <summary>
    /// The title is a key of Language, not the text itself. The chat window keeps the background to
    /// work out its height, and the player list keeps the title to write the number of players into
    /// it.
    /// </summary>
    private static (Sprite Background, Label Title) AddFrame(SceneObject root, string title, int width, int height)
    {
        root.Add<Panel>().Depth = PanelDepth;
        Look.ScreenShade(root);
        return (Look.Window(root, width, height), Look.Title(root, Language.Get(title), width, height));
    }

    private static Slider AddSlider(SceneObject root, float x, Color channel)
    {
        Slider slider = Look.Slider(root, "Channel", x, -16f, 126);
        slider.Foreground!.SpriteName = "white";
        slider.Foreground.Height = 8;
        slider.Foreground.Color = channel;
        return slider;
    }

    /// <summary>
    /// Puts two fields side by side: the names span -370 to -94 and the lines -70 to 370. The text
    /// keeps 14 from the sides of its field and 12 from its top and bottom.
    /// </summary>
    private static PlayerPicker AddPicker(SceneObject root, string prompt, float y, int height)
    {
        const int width = 440;
        const float x = 150f;
        Look.Sprite(root, "Names", "field", -232f, y, RowWidth + 16, height, -5);
        Look.Sprite(root, "Lines", "field", x, y, width, height, -5);
        Label messages = Look.TextIn(root, "Messages", "", x + 14f - width / 2, y + height / 2 - 12f, width - 28, height - 24, 20, Pivot.TopLeft);
        return root.Add(new PlayerPicker
        {
            PlayersTable = ListTemplates.AddScrolledTable(root, -232f, y, RowWidth, height - 16).Table,
            Messages = messages,
            Prompt = Language.Get(prompt),
        });
    }
}
