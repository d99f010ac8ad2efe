using Tessaly.Foundation;
using Tessaly.Settings;
using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Store;

/// <summary>Asks a nameless player for a name until it is one that the server takes: the wallet's sync has to log in.</summary>
internal sealed class NamePrompt(Prompts prompts, Action onStored, Action onCancel)
{
    public void Show() => Ask(LangResources.Messages.EnterStoreNameLabel);

    private void Ask(string title)
    {
        prompts.InputWnd.Input.Placeholder = LangResources.Messages.EnterNameInput;
        prompts.AskText(title, LangResources.Messages.EnterNameMessage, Store, onCancel, maxChars: Constants.InputMaxLengths.PlayerName);
    }

    private void Store(string name)
    {
        name = name.Trim();
        if (name.Length == 0 || !StringUtils.IsPlayerName(name))
        {
            string fault = name.Length == 0 ? LangResources.Messages.EnterNameLabel : LangResources.Messages.EnglishOnly;
            prompts.Tell(LangResources.Errors.Error, fault, () => Ask(LangResources.Messages.EnterNameLabel));
            return;
        }
        OptionsStorage.PlayerName = name;
        Preferences.Save();
        onStored();
    }
}
