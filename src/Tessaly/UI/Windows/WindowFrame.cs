using Engine.Widgets;

namespace Tessaly.UI;

/// <summary>What all small windows share: a shade, a background and a column of rows under a title. Add the rows from the top down.</summary>
public sealed class WindowFrame
{
    /// <summary>The width of a row.</summary>
    public const int Inner = Width - 60;

    private const int Width = 480;
    private readonly SceneObject _root;
    private readonly Sprite _background;
    private readonly UITablePositioned _table;
    private UIButtonAdv? _cancelButton;

    public WindowFrame(SceneObject root)
    {
        _root = root;
        root.Add<Panel>().Depth = WindowTemplates.PanelDepth;
        Look.DialogShade(root);
        // The title row stands in the band at the top of the background, closer to the edge than the buttons at the bottom.
        _background = Look.Window(root, Width, 200, y: -11f);
        _table = Look.Node(root, "Content").Add(
            new UITablePositioned { Columns = 1, Padding = new Vector2(0f, 6f), Pivot = UITablePositioned.PivotPosition.Center });
        Title = Look.Line(Rows, "Title", "", 0f, 0f, Width - 40, 32, 24);
        // Keeps the first row clear of the title band.
        Look.Node(Rows, "Space").Add<Widget>().SetSize(Inner, 2);
    }

    public Label Title { get; }

    /// <summary>Its children are the rows.</summary>
    public SceneObject Rows => _table.SceneObject;

    public Label AddMessage(string text = "") => Look.Paragraph(Rows, "Message", text, 0f, 0f, Inner);

    public Sprite AddDelimiter()
    {
        Sprite line = Look.Sprite(Rows, "Delimiter", "white", 0f, 0f, Inner, 2);
        line.Color = new Color(0f, 0f, 0f, 0.25f);
        return line;
    }

    public TextField AddInput(string placeholder = "") => Look.Field(Rows, "Input", placeholder, 0f, 0f, Inner);

    /// <summary>Adds the row with OK and Cancel, and returns OK.</summary>
    public UIButtonAdv AddButtons(bool hasCancel = true)
    {
        SceneObject row = Look.Node(Rows, "Buttons");
        row.Add<ButtonRow>();
        UIButtonAdv ok = Look.Button(row, "Ok", "", 0f, 0f, 196);
        if (hasCancel)
            _cancelButton = Look.Button(row, "Cancel", "", 0f, 0f, 196, face: "button-quiet");
        return ok;
    }

    /// <summary>Puts the window into the frame, whose background then follows the height of the rows.</summary>
    public T Attach<T>(T window) where T : DefaultWnd
    {
        (window.Background, window.Content, window.CancelButton) = (_background, _table, _cancelButton);
        window.ChangeSize = false;
        window.Border = 26;
        return _root.Add(window);
    }
}
