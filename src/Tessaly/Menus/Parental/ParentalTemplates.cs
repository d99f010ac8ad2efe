using Engine.Widgets;
using Tessaly.Settings;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>The recipes of the windows of the parental lock.</summary>
public static class ParentalTemplates
{
    private const int Inner = 420;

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
        var rows = new OptionRows(table, 0f);
        FrontLook.AddHint(root, "ParentalControl_HINT", 0f, -90f, 680, 64);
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
        ParentalControlRegisterWnd window = root.Add<ParentalControlRegisterWnd>();
        SceneObject rows = WindowTemplates.Frame(root, window);
        window.PasswordInput = AddPassword(rows, LangResources.ParentalControlMessages.SetPasswordMsg);
        window.ConfirmPasswordInput = AddPassword(rows, LangResources.ParentalControlMessages.ConfirmPasswordMsg);
        WindowTemplates.AddButtons(window, rows);
    });

    public static readonly Template Input = new("ParentalControlInputWnd", static root =>
    {
        ParentalControlInputWnd window = root.Add<ParentalControlInputWnd>();
        SceneObject rows = WindowTemplates.Frame(root, window);
        window.Message = Look.Paragraph(rows, "Message", "", 0f, 0f, Inner);
        window.Input = Look.Field(rows, "Input", "", 0f, 0f, Inner);
        WindowTemplates.AddButtons(window, rows);
        window.MiddleButton = Look.Button(rows, "Forgot", "", 0f, 0f, 408, 44, "button-blue");
    });

    private static TextField AddPassword(SceneObject rows, string caption)
    {
        Look.Paragraph(rows, "Caption", caption, 0f, 0f, Inner, 20);
        TextField field = Look.Field(rows, "Password", "", 0f, 0f, Inner);
        field.IsPassword = true;
        field.CharacterLimit = Constants.ParentalControlMaxPasswordLength;
        return field;
    }
}
