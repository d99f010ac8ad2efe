using Engine.Widgets;

namespace Tessaly.UI;

/// <summary>The recipes of the windows that every screen may need. They are made hidden; their owners show them.</summary>
public static class WindowTemplates
{
    /// <summary>Windows lie over the screen that they belong to.</summary>
    public const int PanelDepth = 40;

    private const int Width = 480;
    private const int Inner = Width - 60;

    public static readonly Template Dialog = new("DialogWnd", root =>
    {
        DialogWnd window = root.Add<DialogWnd>();
        SceneObject rows = Frame(root, window);
        AddMessage(window, rows);
        AddButtons(window, rows);
    });

    public static readonly Template Message = new("MessageWnd", root =>
    {
        MessageWnd window = root.Add<MessageWnd>();
        SceneObject rows = Frame(root, window);
        window.TextLabel = Look.Paragraph(rows, "Message", "", 0f, 0f, Inner);
        AddButtons(window, rows);
    });

    public static readonly Template Input = new("InputWnd", root => BuildInput(root, root.Add<InputWnd>()));

    public static readonly Template InputCheckbox = new("InputCheckboxWnd", root =>
    {
        InputCheckboxWnd window = root.Add<InputCheckboxWnd>();
        BuildInput(root, window, rows => window.Checkbox = Look.Toggle(rows, "Checkbox", "", 0f, 0f, Inner));
    });

    /// <summary>Builds the parts that all windows share, and answers the object whose children become its rows.</summary>
    public static SceneObject Frame(SceneObject root, DefaultWnd window, int width = Width)
    {
        root.Add<Panel>().Depth = PanelDepth;
        Look.ScreenShade(root);
        // The title row stands in the band at the top of the background, closer to the edge than the buttons at the bottom.
        window.Background = Look.Sprite(root, "Background", "window", 0f, -11f, width, 200, -10);
        window.ChangeSize = false;
        window.Border = 26;
        SceneObject rows = Look.Node(root, "Content");
        UITablePositioned table = rows.Add<UITablePositioned>();
        table.Columns = 1;
        table.Padding = new Vector2(0f, 6f);
        table.Pivot = UITablePositioned.PivotPosition.Center;
        window.Content = table;
        window.Label = Look.TextIn(rows, "Title", "", 0f, 0f, width - 40, 32, 24);
        window.Label.MaxLines = 1;
        // Keeps the first row clear of the title band.
        Look.Node(rows, "Space").Add<Widget>().SetSize(Inner, 2);
        return rows;
    }

    /// <summary>Adds the row with OK and Cancel.</summary>
    public static void AddButtons(DefaultWnd window, SceneObject rows, bool hasCancel = true)
    {
        SceneObject row = Look.Node(rows, "Buttons");
        row.Add<ButtonRow>();
        window.OkButton = Look.Button(row, "Ok", "", 0f, 0f, 196);
        if (hasCancel)
            window.CancelButton = Look.Button(row, "Cancel", "", 0f, 0f, 196, face: "button-quiet");
    }

    private static void AddMessage(DialogWnd window, SceneObject rows)
    {
        window.Message = Look.Paragraph(rows, "Message", "", 0f, 0f, Inner);
        window.Delimiter = Look.Sprite(rows, "Delimiter", "white", 0f, 0f, Inner, 2);
        window.Delimiter.Color = new Color(0f, 0f, 0f, 0.25f);
    }

    private static void BuildInput(SceneObject root, InputWnd window, Action<SceneObject>? addMore = null)
    {
        SceneObject rows = Frame(root, window);
        AddMessage(window, rows);
        window.Input = Look.Field(rows, "Input", "", 0f, 0f, Inner);
        addMore?.Invoke(rows);
        AddButtons(window, rows);
    }
}
