/*
 * Runs the settings page behind the lock, where each row's click starts a chain of prompts and
 * each accepted answer is stored, saved and shown again through SaveAndRefresh. A refused answer
 * shows a message first and then the same question again. A new address passes through SendCode
 * and AskForCode before it is stored. Show has to be called to open the page, because it also
 * handles the first visit and fills the rows.
 */
using Engine.Widgets;
using Tessaly.Settings;
using Tessaly.UI;
using Words = Tessaly.Texts.LangResources.ParentalControlMessages;

namespace Tessaly.Menus;

/// <summary>What lies behind the parental lock: the switch of the chat, the password, and the address for a forgotten one.</summary>
public sealed class ParentalControlWnd : MenuPage
{
    public event Action? Closed;

    public static bool IsShowing => WindowStack.IsShowing<ParentalControlWnd>();

    public required OptionWndItem Chat { get; init; }

    public required OptionWndItem ChangePassword { get; init; }

    public required OptionWndItem ChangeEmail { get; init; }

    public required UIButtonAdv BackBtn { get; init; }

    public required Sprite Background { get; init; }

    public required MailWait MailWait { get; init; }

    /// <summary>
    /// Built from this page's scene object at the first reading, then reused by all the questions
    /// of the page.
    /// </summary>
    public Prompts Prompts => field ??= new Prompts(SceneObject);

    /// <summary>The first time, it switches the chat off: that is what a parent has come for.</summary>
    public void Show(bool enableBackground)
    {
        // Comes before SaveAndRefresh, so that the one save covers both changes and the switch
        // already shows the chat as off. Later visits leave the parent's choice alone.
        if (OptionsStorage.IsFirstEnterInParentalControl)
        {
            OptionsStorage.EnableChat = false;
            OptionsStorage.IsFirstEnterInParentalControl = false;
        }
        Background.SceneObject.SetActive(enableBackground);
        Enabled = true;
        SaveAndRefresh();
    }

    public void Close()
    {
        // While a dialog shows, the back button does nothing: the question has to be answered or
        // dismissed before the page can go.
        if (DefaultWnd.IsShowing)
            return;
        Enabled = false;
        Closed?.Invoke();
    }

    protected override void OnCreated()
    {
        Back = Close;
        DefaultButton = BackBtn;
        BackBtn.Clicked += FrontLook.WithClick(Close);
        Chat.Clicked += FrontLook.WithClick(SwitchChat);
        ChangePassword.Clicked += FrontLook.WithClick(AskForPassword);
        ChangeEmail.Clicked += FrontLook.WithClick(AskForEmail);
    }

    private void SaveAndRefresh()
    {
        // A lock that a killed game forgets would be no lock.
        Preferences.Save();
        Chat.SetValue(OptionsStorage.EnableChat);
        ChangeEmail.SetValue(OptionsStorage.ParentalControlEmail);
    }

    private void SwitchChat()
    {
        OptionsStorage.EnableChat = !OptionsStorage.EnableChat;
        SaveAndRefresh();
    }

    private void AskForPassword() => Prompts.AskText(
        Words.ParentalControl, Words.EnterNewPasswordMsg, SetPassword,
        maxChars: Constants.ParentalControlMaxPasswordLength, isPassword: true);

    private void SetPassword(string password)
    {
        // With a minimum of 4, "abc" is refused and "abcd" is taken. The old password stays in
        // force until a long enough one is given.
        if (password.Length < ParentalControl.MinPasswordLength)
        {
            Tell(Words.TooShortPasswordMsg, AskForPassword);
            return;
        }
        OptionsStorage.SetParentalControlPassword(password);
        SaveAndRefresh();
    }

    private void AskForEmail() =>
        Prompts.AskText(Words.ParentalControl, Words.EnterNewEmailMsg, SendCode, keyboard: KeyboardKind.EmailAddress);

    private void SendCode(string email)
    {
        if (!ParentalControl.IsEmailvalid(email))
        {
            Tell(email.Length == 0 ? Words.EmptyEmailFiledMsg : Words.IncorrectEmailMsg, AskForEmail);
            return;
        }
        // The address is only handed on to the next step here, not stored. The question for the
        // code follows only where the mail could be sent, since only then is there a stored code
        // to compare with.
        MailWait.Send(done => ParentalControl.SendConfirmationCode(email, done), Prompts,
            onSent: () => Tell(Words.SendConfirmCodeMsg, () => AskForCode(email)));
    }

    private void AskForCode(string email) => Prompts.AskText(Words.ParentalControl, Words.EnterConfirmCodeMsg, code =>
    {
        // A wrong code leads back to the same question with the same address, and no further mail
        // is sent. Until the right one is given, the earlier address stays stored.
        if (!OptionsStorage.IsConfirmEmailCode(code))
        {
            Tell(Words.WrongConfirmCodeMsg, () => AskForCode(email));
            return;
        }
        OptionsStorage.ParentalControlEmail = email;
        SaveAndRefresh();
    });

    private void Tell(string text, Action then) => Prompts.Tell(Words.ParentalControl, text, then);
}
