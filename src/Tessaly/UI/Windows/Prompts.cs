using Engine.Widgets;
using Tessaly.Texts;

namespace Tessaly.UI;

/// <summary>
/// The message, the question and the text input of one owner, made on first use. Each showing replaces the handler of the one
/// before, so the answer to one question never reaches the handler of another.
/// </summary>
public sealed class Prompts(SceneObject? parent)
{
    private MessageWnd? _messageWnd;
    private DialogWnd? _dialogWnd;
    private InputWnd? _inputWnd;
    private Action<DefaultWnd.Result>? _onMessageClosed;
    private Action<DefaultWnd.Result>? _onDialogClosed;
    private Action<DefaultWnd.Result, string>? _onInputClosed;

    public MessageWnd MessageWnd => _messageWnd ??= WindowTemplates.Message.CloneHidden<MessageWnd>(
        parent, window => window.Closed += result => Take(ref _onMessageClosed)?.Invoke(result));

    public DialogWnd DialogWnd => _dialogWnd ??= WindowTemplates.Dialog.CloneHidden<DialogWnd>(
        parent, window => window.Closed += result => Take(ref _onDialogClosed)?.Invoke(result));

    public InputWnd InputWnd => _inputWnd ??= WindowTemplates.Input.CloneHidden<InputWnd>(
        parent, window => window.Closed += (result, text) => Take(ref _onInputClosed)?.Invoke(result, text));

    /// <summary>Shows a message, and goes on however it is closed.</summary>
    public void Tell(string title, string text, Action? then = null) => Tell(title, text, _ => then?.Invoke());

    public void Tell(string title, string text, Action<DefaultWnd.Result> closed)
    {
        _onMessageClosed = closed;
        MessageWnd.TextLabel.HasTags = false;
        MessageWnd.Show(title, text);
    }

    /// <summary>Asks a question with two answers. Escape gives the right one.</summary>
    public void Ask(string title, string? message, string left, string right, Action onLeft, Action? onRight, bool isLoss = false)
    {
        _onDialogClosed = result => (result == DefaultWnd.Result.LeftButton ? onLeft : onRight)?.Invoke();
        DialogWnd.Message!.HasTags = false;
        DialogWnd.Show(title, message, left, right, 1f, isLoss);
    }

    /// <summary>Asks for one line of text, with OK and Cancel. A limit of 0 is none.</summary>
    public void AskText(string title, string? message, Action<string> onOk, Action? onCancel = null,
        string text = "", int maxChars = 0, bool isPassword = false, KeyboardKind keyboard = KeyboardKind.Default)
    {
        _onInputClosed = (result, typed) =>
        {
            if (result == DefaultWnd.Result.LeftButton)
                onOk(typed);
            else
                onCancel?.Invoke();
        };
        InputWnd.Show(title, message, text, showText: true, LangResources.Windows.Ok, LangResources.Windows.Cancel, maxChars,
            keyboard, isPassword, focus: true, multiLine: false, changePanelDepth: false, trueTypeFont: true);
    }

    /// <summary>Hides whatever shows, unanswered.</summary>
    public void Hide()
    {
        (_onMessageClosed, _onDialogClosed, _onInputClosed) = (null, null, null);
        _messageWnd?.Hide();
        _dialogWnd?.Hide();
        _inputWnd?.Hide();
    }

    private static T? Take<T>(ref T? handler) where T : class => Interlocked.Exchange(ref handler, null);
}
