using System.Globalization;
using System.Security.Cryptography;
using System.Text.RegularExpressions;
using Tessaly.Foundation;
using Tessaly.Settings;
using Tessaly.Texts;

namespace Tessaly.Menus;

/// <summary>The mails of the parental lock. What a mail holds becomes valid once it was sent, and is stored only as a hash.</summary>
public static partial class ParentalControl
{
    public const int MinPasswordLength = 4;
    private const int MailedPasswordLength = 10;

    // Nothing that is mistaken for something else when it is copied by hand.
    private const string MailedPasswordLetters = "abcdefghjkmnpqrstuvwxyz23456789";

    public static Mailer Mailer { get; internal set; } = new();

    /// <summary>A routine that mails a new code to an address, and then says whether it could.</summary>
    public static IEnumerator<Wait?> SendConfirmationCode(string email, Action<bool> done)
    {
        string code = RandomNumberGenerator.GetInt32(1000, 10000).ToString(CultureInfo.InvariantCulture);
        return Send(email, PlatformDependentConstants.GameName, $"{LangResources.ParentalControlMessages.ConfirmationCodeMsg} {code}",
            () => OptionsStorage.SetConfirmEmailCode(code), done);
    }

    /// <summary>A routine that mails a second password to the stored address. The old one stays valid: a child may have asked.</summary>
    public static IEnumerator<Wait?> SendPasswordToEmail(Action<bool> done)
    {
        string password = RandomNumberGenerator.GetString(MailedPasswordLetters, MailedPasswordLength);
        return Send(OptionsStorage.ParentalControlEmail,
            string.Format(LangResources.ParentalControlMessages.ResetPasswordEmailSubject, PlatformDependentConstants.GameName),
            string.Format(LangResources.ParentalControlMessages.ResetPasswordEmailBody, password),
            () => OptionsStorage.SetMailedParentalPassword(password), done);
    }

    public static bool IsEmailvalid(string? email)
    {
        if (string.IsNullOrEmpty(email))
            return false;
        try
        {
            return Address().IsMatch(Domain().Replace(email, DomainMapper));
        }
        catch (Exception error) when (error is ArgumentException or RegexMatchTimeoutException)
        {
            return false;
        }
    }

    private static string DomainMapper(Match match) => "@" + new IdnMapping().GetAscii(match.Groups[2].Value);

    private static IEnumerator<Wait?> Send(string email, string subject, string body, Action store, Action<bool> done)
    {
        Task<bool> sending = email.Length > 0 ? Mailer.SendEmail(email, subject, body) : Task.FromResult(false);
        yield return Wait.Until(() => sending.IsCompleted);
        if (sending.Result)
        {
            store();
            Preferences.Save();
        }
        done(sending.Result);
    }

    [GeneratedRegex("(@)(.+)$", RegexOptions.None, 250)]
    private static partial Regex Domain();

    [GeneratedRegex(
        """
        ^( ".+(?<!\\)" | [0-9a-z] ( \.(?!\.) | [-!\#$%&'*+/=?^`{}|~\w] )* (?<=[0-9a-z]) )
        @
        ( \[ ([0-9]{1,3}\.){3} [0-9]{1,3} \] | ([0-9a-z][-\w]*\.)+ [0-9a-z][-0-9a-z]{0,22}[0-9a-z] )\z
        """,
        RegexOptions.IgnoreCase | RegexOptions.IgnorePatternWhitespace | RegexOptions.CultureInvariant, 250)]
    private static partial Regex Address();
}
