/*
 * Builds the windows of the lock in code, one template for each, which ParentalEntry clones when
 * it first needs them. The waiting panel is used twice: on its own while a new password is mailed,
 * and as a part of the settings window while a code is. Each template creates the controls first
 * and hands them to the component, which adds the behaviour.
 */
using Engine.Widgets;
using Tessaly.Settings;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>The templates of the windows of the parental lock.</summary>
public static class ParentalTemplates
{
    public static readonly Template Waiting = new("MailWait", static root =>
    {
        root.Add<Panel>().Depth = WindowTemplates.PanelDepth;
        Look.ScreenShade(root);
        Look.Loader(root, "Loader", 0f, 20f);
        FrontLook.AddLine(root, "Text", "ParentalControl_SENDING", 0f, -45f, 600);
        root.Add<MailWait>();
    });

    public static readonly Template Window = new("ParentalControlWnd", static root =>
    {
        FrontLook.AddFrame(root, "ParentaControl_PARENTAL_CONTROL", 780, 430, OptionsTemplates.PanelDepth);
        SceneObject table = Look.Node(root, "Rows", y: 142f);
        table.LocalScale = new Vector3(1.2f);
        var rows = new OptionRows(table);
        // Which hint appears is decided while the window is built, by whether mail is set up at
        // that moment.
        FrontLook.AddHint(root, Mailer.IsSetUp ? "ParentalControl_HINT" : "ParentalControl_HINT_WITHOUT_MAIL", 0f, -90f, 680, 64);
        // The initialiser creates all the controls before Add receives the component, so OnCreated
        // finds the buttons it subscribes to.
        root.Add(new ParentalControlWnd
        {
            Chat = rows.AddSwitch("OptionsWnd_CHAT", "icon-chat"),
            ChangePassword = rows.AddLink("ParentaControl_CHANGE_PASSWORD", "icon-lock"),
            ChangeEmail = rows.AddLink("ParentaControl_CHANGE_EMAIL", "icon-edit"),
            BackBtn = FrontLook.AddButton(root, "Back", "SinglePlayerWnd_BACK", 0f, -168f, 240, face: "button-quiet"),
            Background = OptionsTemplates.AddBackground(root),
            MailWait = Waiting.Clone<MailWait>(root, isActive: false),
        });
    });

    public static readonly Template Register = new("ParentalControlRegisterWnd", static root =>
    {
        var frame = new WindowFrame(root);
        // Initialisers run from top to bottom, so their order here is the order in which the rows
        // are created: password, confirmation, buttons.
        frame.Attach(new ParentalControlRegisterWnd
        {
            Label = frame.Title,
            PasswordInput = AddPassword(frame.Rows, LangResources.ParentalControlMessages.SetPasswordMsg),
            ConfirmPasswordInput = AddPassword(frame.Rows, LangResources.ParentalControlMessages.ConfirmPasswordMsg),
            OkButton = frame.AddButtons(),
        });
    });

    public static readonly Template Input = new("ParentalControlInputWnd", static root =>
    {
        var frame = new WindowFrame(root);
        // The middle button starts without a caption because ShowWnd sets one at each opening.
        frame.Attach(new ParentalControlInputWnd
        {
            Label = frame.Title,
            Message = frame.AddMessage(),
            Input = frame.AddInput(),
            OkButton = frame.AddButtons(),
            MiddleButton = Look.Button(frame.Rows, "Forgot", "", 0f, 0f, 408, 44, "button-blue"),
        });
    });

    private static TextField AddPassword(SceneObject rows, string caption)
    {
        Look.Paragraph(rows, "Caption", caption, 0f, 0f, WindowFrame.Inner, 20);
        TextField field = Look.Field(rows, "Password", "", 0f, 0f, WindowFrame.Inner);
        field.IsPassword = true;
        // The same limit as in the later prompts for the password, so that whatever can be chosen
        // here can also be typed there.
        field.CharacterLimit = Constants.ParentalControlMaxPasswordLength;
        return field;
    }
}
