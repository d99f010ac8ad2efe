namespace Tessaly.Ads;

/// <summary>The system's own dialogs, over everything that the game shows. They may call back on any thread.</summary>
public interface IDialogs
{
    void ShowToast(string message, bool longDuration);

    /// <summary>Only its button closes it.</summary>
    void ShowAlert(string title, string message, string okText, Action onOk);

    /// <summary>The escape key or a click beside it closes it without an answer.</summary>
    void ShowConfirm(string title, string message, string okText, string cancelText, Action<bool> onResult);

    /// <summary>Like a confirmation, with a field in place of the message. Cancelled, it calls back with an empty text.</summary>
    void ShowPrompt(string title, string hint, string okText, string cancelText, Action<bool, string> onResult);
}
