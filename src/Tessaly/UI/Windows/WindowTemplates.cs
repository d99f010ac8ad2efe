/*
 * Builds four small windows in code, each in a callback that receives the template's root object.
 * The callback wraps the root in a WindowFrame, adds rows through it and passes the window
 * component to Attach, which supplies background, content and Cancel button. Rows stack in the
 * order they are added, so reordering the initializers reorders the window.
 */
using Engine.Widgets;

namespace Tessaly.UI;

/// <summary>The templates of the windows that every screen may need. They are made hidden; their owners show them.</summary>
public static class WindowTemplates
{
    /// <summary>Windows lie over the screen that they belong to.</summary>
    public const int PanelDepth = 40;

    public static readonly Template Dialog = new("DialogWnd", static root =>
    {
        var frame = new WindowFrame(root);
        // The argument is evaluated first, so AddButtons has made the Cancel button before Attach
        // copies it to the window.
        frame.Attach(new DialogWnd
        {
            Label = frame.Title,
            Message = frame.AddMessage(),
            Delimiter = frame.AddDelimiter(),
            OkButton = frame.AddButtons(),
        });
    });

    public static readonly Template Message = new("MessageWnd", static root =>
    {
        var frame = new WindowFrame(root);
        // Added ahead of the initializer, since the delimiter below it is not handed to the
        // window.
        Label text = frame.AddMessage();
        frame.AddDelimiter();
        frame.Attach(new MessageWnd { Label = frame.Title, TextLabel = text, OkButton = frame.AddButtons() });
    });

    public static readonly Template Input = new("InputWnd", static root =>
    {
        var frame = new WindowFrame(root);
        frame.Attach(new InputWnd
        {
            Label = frame.Title,
            Message = frame.AddMessage(),
            Delimiter = frame.AddDelimiter(),
            Input = frame.AddInput(),
            OkButton = frame.AddButtons(),
        });
    });

    public static readonly Template InputCheckbox = new("InputCheckboxWnd", static root =>
    {
        var frame = new WindowFrame(root);
        frame.Attach(new InputCheckboxWnd
        {
            Label = frame.Title,
            Message = frame.AddMessage(),
            Delimiter = frame.AddDelimiter(),
            Input = frame.AddInput(),
            Checkbox = Look.Toggle(frame.Rows, "Checkbox", "", 0f, 0f, WindowFrame.Inner),
            OkButton = frame.AddButtons(),
        });
    });
}
