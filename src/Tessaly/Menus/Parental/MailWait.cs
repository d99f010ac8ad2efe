using Tessaly.Texts;
using Tessaly.UI;

namespace Tessaly.Menus;

/// <summary>Covers the screen with a spinner while a mail is on its way, and tells the parent when it can't be sent.</summary>
public sealed class MailWait : MenuPage
{
    /// <param name="send">The routine that sends, given what to call at its end.</param>
    /// <param name="onSent">Goes on after the server has taken the mail.</param>
    /// <param name="onFailed">Goes on after the parent has read why it hasn't.</param>
    public void Send(Func<Action<bool>, IEnumerator<Wait?>> send, Prompts prompts, Action onSent, Action? onFailed = null)
    {
        Enabled = true;
        StartRoutine(send(isSent =>
        {
            Enabled = false;
            if (isSent)
                onSent();
            else
                prompts.Tell(LangResources.ParentalControlMessages.ParentalControl,
                    Language.Get(Mailer.IsSetUp ? "ParentalControl_MAIL_FAILED" : "ParentalControl_NO_MAIL"), onFailed);
        }));
    }
}
