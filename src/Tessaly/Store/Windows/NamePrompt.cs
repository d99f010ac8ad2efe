using Engine.Widgets;
using Tessaly.Foundation;
using Tessaly.Settings;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Store;

/// <summary>Asks a nameless player for a name until it is one that the server takes: the wallet's sync has to log in.</summary>
internal sealed class NamePrompt
{
    private readonly InputWnd _inputWnd;
    private readonly MessageWnd _messageWnd;

    /// <param name="done">Gets true when a name was stored, false when the player gave up.</param>
    public NamePrompt(SceneObject? parent, Action<bool> done)
    {
        _inputWnd = WindowTemplates.Input.Clone<InputWnd>(parent, isActive: false);
        _messageWnd = WindowTemplates.Message.Clone<MessageWnd>(parent, isActive: false);
        _messageWnd.Closed += _ => Ask(LangResources.Messages.EnterNameLabel);
        _inputWnd.Closed += (result, name) =>
        {
            if (result != DefaultWnd.Result.LeftButton)
                done(false);
            else if (TryStore(name))
                done(true);
        };
    }

    public void Show() => Ask(LangResources.Messages.EnterStoreNameLabel);

    public void Hide()
    {
        _inputWnd.Hide();
        _messageWnd.Hide();
    }

    private void Ask(string title)
    {
        _inputWnd.Input.Placeholder = LangResources.Messages.EnterNameInput;
        _inputWnd.Show(title, LangResources.Messages.EnterNameMessage, "", showText: false, LangResources.Windows.Ok, LangResources.Windows.Cancel,
            Constants.InputMaxLengths.PlayerName, KeyboardKind.Default, isPassword: false, focus: true, multiLine: false,
            changePanelDepth: false, trueTypeFont: false);
    }

    private bool TryStore(string name)
    {
        if (name.Length == 0 || !StringUtils.IsStringAlphanumeric(name))
        {
            _messageWnd.Show(LangResources.Errors.Error, name.Length == 0 ? LangResources.Messages.EnterNameLabel : LangResources.Messages.EnglishOnly);
            return false;
        }
        OptionsStorage.PlayerName = name;
        Preferences.Save();
        return true;
    }
}
