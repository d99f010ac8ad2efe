/*
 * Leads from the options page to the settings behind the lock. Start asks for the password if
 * there is one and otherwise has one chosen; both ways end in Open, which swaps the options page
 * for the locked one. A forgotten password branches off to a mail and then returns to the
 * question. The windows are made when first needed and kept in fields, and they are destroyed
 * together with the options.
 */
using Tessaly.Settings;
using Tessaly.Texts;
using Tessaly.UI;
using Words = Tessaly.Texts.LangResources.ParentalControlMessages;

namespace Tessaly.Menus;

/// <summary>The way from the options through the parental lock: choosing the password, giving it, and having forgotten it.</summary>
public sealed class ParentalEntry(OptionsWnd options)
{
    private ParentalControlWnd? _window;
    private ParentalControlRegisterWnd? _registerWnd;
    private ParentalControlInputWnd? _inputWnd;
    private MailWait? _mailWait;

    /// <summary>
    /// Closing the locked page enables the options again, which is the counterpart of Open
    /// disabling them.
    /// </summary>
    public ParentalControlWnd ParentalControlWnd => _window ??=
        Make<ParentalControlWnd>(ParentalTemplates.Window, window => window.Closed += () => options.Enabled = true);

    public ParentalControlRegisterWnd ParentalControlRegisterWnd => _registerWnd ??=
        Make<ParentalControlRegisterWnd>(ParentalTemplates.Register, window => window.Closed += OnRegistered);

    public ParentalControlInputWnd ParentalControlInputWnd => _inputWnd ??=
        Make<ParentalControlInputWnd>(ParentalTemplates.Input, window => window.Closed += OnPasswordGiven);

    public void Start()
    {
        if (OptionsStorage.HasParentalControlPassword)
            AskForPassword();
        else
            ParentalControlRegisterWnd.ShowWnd();
    }

    /// <summary>Hides whatever shows of the lock.</summary>
    public void Hide()
    {
        // Goes through the fields and not the properties, because a property would build a window
        // merely to hide it.
        _registerWnd?.Hide();
        _inputWnd?.Hide();
        _mailWait?.Enabled = false;
        _window?.Prompts.Hide();
        _window?.MailWait.Enabled = false;
        _window?.Enabled = false;
    }

    private void OnRegistered(DefaultWnd.Result result, string password, string confirmation)
    {
        // Any other button gives up, and no password is stored.
        if (result != DefaultWnd.Result.LeftButton)
            return;
        // The length is judged before the match: "abc" typed twice is too short, while "abcd" and
        // "abce" differ. After either message the window opens again.
        if (password.Length < ParentalControl.MinPasswordLength || password != confirmation)
        {
            Tell(password.Length < ParentalControl.MinPasswordLength ? Words.TooShortPasswordMsg : Words.ConfirmPasswordErrorMsg,
                ParentalControlRegisterWnd.ShowWnd);
            return;
        }
        OptionsStorage.SetParentalControlPassword(password);
        // Also where an earlier lock was taken away: whoever had set it may have switched the chat on.
        OptionsStorage.IsFirstEnterInParentalControl = true;
        Open();
    }

    private void AskForPassword()
    {
        ParentalControlInputWnd.ShowWnd(Words.ParentalControl, Words.EnterPasswordMsg, "", showText: false,
            LangResources.Windows.Ok, LangResources.Windows.Cancel, Words.ForgotYourPassword, isPassword: true);
        // ShowWnd hands on a maxChars of 0, so the limit for passwords is set here, once the
        // window is shown.
        ParentalControlInputWnd.Input.CharacterLimit = Constants.ParentalControlMaxPasswordLength;
    }

    private void OnPasswordGiven(DefaultWnd.Result result, string password)
    {
        if (result == DefaultWnd.Result.RightButton)
            return;
        // The right button has already returned and the middle one is handled here, so what
        // remains is an answer to be checked.
        if (result == DefaultWnd.Result.MiddleButton)
            OfferNewPassword();
        else if (OptionsStorage.IsParentalControlPassword(password))
            Open();
        else
            options.Prompts.Tell(Words.ParentalControl, Words.WrongPasswordMsg, OnWrongPasswordRead);
    }

    /// <summary>
    /// The left button tries again; every other way out of the message counts as having forgotten
    /// the password.
    /// </summary>
    private void OnWrongPasswordRead(DefaultWnd.Result result)
    {
        if (result == DefaultWnd.Result.LeftButton)
            AskForPassword();
        else
            OfferNewPassword();
    }

    private void OfferNewPassword()
    {
        // Both obstacles are ruled out before a mail is offered: first a missing address, then a
        // game without mail set up. In these cases the player is pointed to the readme instead.
        if (OptionsStorage.ParentalControlEmail.Length == 0)
            TellOfReadme("ParentalControl_NO_ADDRESS");
        else if (!Mailer.IsSetUp)
            TellOfReadme("ParentalControl_NO_MAIL");
        else
            Tell(Words.SendPasswordMsg, SendNewPassword);
    }

    private void SendNewPassword()
    {
        _mailWait ??= Make<MailWait>(ParentalTemplates.Waiting);
        _mailWait.Send(ParentalControl.SendPasswordToEmail, options.Prompts,
            onSent: () => Tell(Language.Get("ParentalControl_PASSWORD_SENT"), AskForPassword));
    }

    private void Open()
    {
        options.Enabled = false;
        // The page gets a background of its own just where that of the options is switched on.
        ParentalControlWnd.Show(options.Background.SceneObject.IsActiveSelf);
    }

    private void TellOfReadme(string obstacle) => Tell($"{Language.Get(obstacle)} {Language.Get("ParentalControl_README")}");

    private void Tell(string text, Action? then = null) => options.Prompts.Tell(Words.ParentalControl, text, then);

    private T Make<T>(Template template, Action<T>? wire = null) where T : Component
    {
        // The clone becomes a sibling of the options and not their child, so it can show while
        // they are disabled. For the same reason it does not go with them, and AtEnd has to
        // destroy it.
        T window = template.CloneHidden(options.SceneObject.Parent, wire);
        options.AtEnd(window.SceneObject.Destroy);
        return window;
    }
}
