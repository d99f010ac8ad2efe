using Tessaly.Foundation;
using Tessaly.Settings;
using Tessaly.Texts;

namespace Tessaly.UI;

/// <summary>Asks for the player's name until it is one that the server takes.</summary>
internal sealed class NamePrompt(Prompts prompts, Action onStored, Action onCancel)
{
    /// <param name="title">The title, but for another try.</param>
    /// <param name="why">Stands above the field.</param>
    public void Show(string title, string why)
    {
        prompts.InputWnd.Input.Placeholder = LangResources.Messages.EnterNameInput;
        prompts.AskText(title, why, name => Store(name, why), onCancel, maxChars: Constants.InputMaxLengths.PlayerName);
    }

    private void Store(string name, string why)
    {
        if (name.Length == 0 || !StringUtils.IsPlayerName(name))
        {
            string fault = name.Length == 0 ? LangResources.Messages.EnterNameLabel : LangResources.Messages.EnglishOnly;
            prompts.Tell(LangResources.Messages.EnterNameInput, fault, () => Show(LangResources.Messages.EnterNameLabel, why));
            return;
        }
        OptionsStorage.PlayerName = name;
        Preferences.Save();
        onStored();
    }
}
