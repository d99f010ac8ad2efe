/*
 * Drives the parental control pages through the on-screen menu, from choosing a password to
 * confirming a parent's address and mailing a second password. Register fills in a new password,
 * and AskForCode builds on it to reach the point where a code has been mailed or the sending has
 * failed. Tests that need mail start a MailServer, write its settings and put a matching Mailer
 * into the static ParentalControl.Mailer before they open a page.
 */
using MimeKit;
using Tessaly.Menus;
using Tessaly.Settings;
using Tessaly.Texts;
using static Tessaly.Tests.OnScreen;
using Words = Tessaly.Texts.LangResources.ParentalControlMessages;
using Xunit.Abstractions;

namespace Tessaly.Tests.Menus;

public sealed class ParentalTests(ITestOutputHelper output) : TestMenu(output)
{
    private const string Lock = "ParentaControl_PARENTAL_CONTROL";
    private const string Parent = "parent@home.example";

    public override void Dispose()
    {
        // The mailer is static, so one made for a test server would otherwise stay in place for
        // the tests that follow.
        ParentalControl.Mailer = new Mailer();
        base.Dispose();
    }

    [Fact]
    public void The_password_is_chosen_once_and_the_first_visit_switches_the_chat_off()
    {
        Click("MainMenu_OPTIONS", Lock);
        Register("abc", "abc");
        Assert.Equal(Words.TooShortPasswordMsg, Message);
        Press(Key.Enter);
        // Enter closes the message, and both fields must then be empty so that the next try starts
        // from nothing.
        Assert.Equal(("", ""), (Field!.Value, Menu.OptionsWnd.Parental.ParentalControlRegisterWnd.ConfirmPasswordInput.Value));
        // These differ in the case of one letter, which is enough for a refusal. With four
        // characters they pass the length check that "abc" failed.
        Register("wxyz", "wxyZ");
        Assert.Equal(Words.ConfirmPasswordErrorMsg, Message);
        Press(Key.Enter);
        Register("wxyz", "wxyz");
        Assert.True(ParentalControlWnd.IsShowing && !OptionsStorage.EnableChat);
        Preferences.SaveNow();
        Assert.DoesNotContain("wxyz", File.ReadAllText(Path.Combine(Game.Folder, "preferences.txt")));

        // Chat is switched on again by hand. The second visit asks for the password and must leave
        // that choice alone.
        Click("OptionsWnd_CHAT", "SinglePlayerWnd_BACK", Lock);
        Answer("WXYZ");
        Assert.Equal(Words.WrongPasswordMsg, Message);
        Press(Key.Enter);
        Answer("wxyz");
        Assert.True(ParentalControlWnd.IsShowing && OptionsStorage.EnableChat);

        // As whoever takes the lock away in the preferences.
        OptionsStorage.SetParentalControlPassword("");
        Click("SinglePlayerWnd_BACK", Lock);
        Register("abcd", "abcd");
        Assert.True(ParentalControlWnd.IsShowing && !OptionsStorage.EnableChat);
    }

    [Fact]
    public void An_address_counts_after_its_code_and_then_gets_a_second_password()
    {
        using var server = new MailServer();
        WriteSettings(server.Settings);
        ParentalControl.Mailer = new Mailer(server.Certificate);
        AskForCode();
        Assert.Equal(Words.SendConfirmCodeMsg, Message);
        MimeMessage mail = Assert.Single(server.Mails);
        Assert.Equal(("Tessaly", Parent), (mail.Subject, mail.To.Mailboxes.Single().Address));
        Press(Key.Enter);
        Answer("999");
        // A wrong code must leave the address unset; it is stored once the mailed code is entered.
        Assert.Equal((Words.WrongConfirmCodeMsg, ""), (Message, OptionsStorage.ParentalControlEmail));
        Press(Key.Enter);
        Answer(GetLastWord(mail));
        Assert.Equal(Parent, OptionsStorage.ParentalControlEmail);

        Click("SinglePlayerWnd_BACK", Lock, "ParentaControl_FORGOT_YOUR_PASSWORD", "Common_OK");
        Game.WaitFor("the mail", static () => Message != null);
        // The first mail held the code, so the second password has to be read from the newest one.
        string mailed = GetLastWord(server.Mails.Last());
        Preferences.SaveNow();
        Assert.DoesNotContain(mailed, File.ReadAllText(Path.Combine(Game.Folder, "preferences.txt")));
        Press(Key.Enter);
        Answer(mailed);
        // The mailed password opens the page while the old one stays valid, so asking for a mail
        // shuts out nobody who still knows the old one.
        Assert.True(ParentalControlWnd.IsShowing && OptionsStorage.IsParentalControlPassword("wxyz"));

        Click("ParentaControl_CHANGE_PASSWORD");
        Answer("third");
        // Choosing a new password ends both earlier ones, the mailed one included.
        Assert.Equal([false, false, true], new[] { "wxyz", mailed, "third" }.Select(OptionsStorage.IsParentalControlPassword));
    }

    /// <summary>
    /// With "localhost" the mailer gets no certificate to trust; with "elsewhere.example" it does,
    /// but the certificate is for another name. Either must end the sending before the password
    /// goes out.
    /// </summary>
    [Theory]
    [InlineData("localhost", false)]
    [InlineData("elsewhere.example", true)]
    [InlineData(null, true)]
    public void A_server_that_cannot_prove_its_name_gets_nothing_and_the_parent_is_told(string? certifiedName, bool isSignerTrusted)
    {
        using var server = new MailServer(certifiedName);
        WriteSettings(server.Settings);
        ParentalControl.Mailer = new Mailer(isSignerTrusted ? server.Certificate : null);
        AskForCode();
        Assert.Equal(Language.Get("ParentalControl_MAIL_FAILED"), Message);
        Assert.False(server.HasSeenPassword);
    }

    [Fact]
    public void Without_a_host_or_an_address_nothing_claims_to_be_sent()
    {
        // No settings are written here, so there is no mail host. AskForCode still returns,
        // because it waits for a message of whatever kind.
        AskForCode();
        Assert.Equal(Language.Get("ParentalControl_NO_MAIL"), Message);
        Click("Common_OK");
        Assert.True(Shows(Language.Get("ParentalControl_HINT_WITHOUT_MAIL")));
        Click("SinglePlayerWnd_BACK", Lock);
        Answer("wrong");
        Press(Key.Escape);
        Assert.Equal($"{Language.Get("ParentalControl_NO_ADDRESS")} {Language.Get("ParentalControl_README")}", Message);
    }

    /// <summary>
    /// The last case matters because "$" in a .NET regular expression also matches before a final
    /// line break, so a pattern ending in it would let the address through.
    /// </summary>
    [Theory]
    [InlineData("PARENT@HOME.EXAMPLE", true)]
    [InlineData("a.b+c@münchen.example", true)]
    [InlineData("\"a b\"@[10.0.0.1]", true)]
    [InlineData("a..b@home.example", false)]
    [InlineData("a.@home.example", false)]
    [InlineData("a@home", false)]
    [InlineData("a@home..example", false)]
    [InlineData("a@home.example\n", false)]
    public void Addresses_are_checked(string address, bool isValid) => Assert.Equal(isValid, ParentalControl.IsEmailvalid(address));

    /// <summary>
    /// Trimming comes first, as a line break at the end of the body would stick to the word: "code:
    /// 123\r\n" gives "123".
    /// </summary>
    private static string GetLastWord(MimeMessage mail) => mail.TextBody!.Trim().Split(' ')[^1];

    private void Register(string password, string confirmation)
    {
        Field!.Value = password;
        Press(Key.Enter);
        Answer(confirmation);
    }

    /// <summary>
    /// Leaves the menu with "wxyz" as the password and a message showing. That message may tell of
    /// success or failure, so the caller has to check which.
    /// </summary>
    private void AskForCode()
    {
        Click("MainMenu_OPTIONS", Lock);
        Register("wxyz", "wxyz");
        Click("ParentaControl_CHANGE_EMAIL");
        Answer(Parent);
        Game.WaitFor("the end of the sending", static () => Message != null);
    }
}
