/*
 * Sends one plain-text mail over SMTP, with host, port and account read from the game settings.
 * SendEmail reads those on the caller's thread, then connects, logs in, sends and disconnects on a
 * worker, and reports the outcome as a bool. An extra authority, when given, brings in IsTrusted
 * as the certificate check during the TLS handshake.
 */
using System.Net.Security;
using System.Security.Cryptography.X509Certificates;
using MailKit;
using MailKit.Net.Smtp;
using MailKit.Security;
using MimeKit;
using Tessaly.Foundation;

namespace Tessaly.Menus;

/// <summary>Sends mail through the account of the settings, never without TLS and never to a server that can't prove its name.</summary>
/// <param name="authority">Signs server certificates, beside the authorities that the system trusts.</param>
public sealed class Mailer(X509Certificate2? authority = null)
{
    private const int DefaultPort = 587;
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    public static bool IsSetUp => Host.Length > 0;

    private static string Host => GameSettings.Get("RecoveryMailHost");

    /// <summary>Sends on a worker. True when the server has taken the mail.</summary>
    public Task<bool> SendEmail(string recipient, string subject, string body)
    {
        // Without a host no worker starts, and the task returned is already complete.
        if (!IsSetUp)
            return Task.FromResult(false);
        string host = Host;
        int port = GameSettings.Port("RecoveryMailPort", DefaultPort);
        string account = GameSettings.Get("RecoveryEmail");
        string password = GameSettings.Get("RecoveryEmailPassword");
        return Task.Run(async () =>
        {
            try
            {
                using var mail = new MimeMessage { Subject = subject, Body = new TextPart("plain") { Text = body } };
                mail.From.Add(new MailboxAddress(PlatformDependentConstants.GameName, account));
                mail.To.Add(new MailboxAddress("", recipient));
                // One limit spans all the steps: if connecting takes 20 of the 30 seconds, 10
                // remain for the rest.
                using var limit = new CancellationTokenSource(Patience);
                using var client = new ReportingClient();
                if (authority != null)
                    client.ServerCertificateValidationCallback = IsTrusted;
                // StartTls fails when the server offers no encryption, so the password in the next
                // step never travels in the clear.
                await client.ConnectAsync(host, port, SecureSocketOptions.StartTls, limit.Token);
                await client.AuthenticateAsync(account, password, limit.Token);
                await client.SendAsync(mail, limit.Token);
                await client.DisconnectAsync(quit: true, limit.Token);
                return true;
            }
            catch (Exception error)
            {
                // Timeouts and refused logins end here too, so whoever awaits the task gets false
                // rather than an exception.
                EngineLog.Warning($"The mail can't be sent: {error.Message}");
                return false;
            }
        });
    }

    private bool IsTrusted(object sender, X509Certificate? certificate, X509Chain? chain, SslPolicyErrors errors)
    {
        // Only an unknown chain gets a second look. A wrong host name, alone or combined with a
        // chain error, is refused here.
        if (errors != SslPolicyErrors.RemoteCertificateChainErrors || certificate is not X509Certificate2 leaf)
            return errors == SslPolicyErrors.None;
        using var own = new X509Chain();
        // Makes the added authority the only root for this chain; the system's roots were already
        // tried.
        own.ChainPolicy.TrustMode = X509ChainTrustMode.CustomRootTrust;
        own.ChainPolicy.CustomTrustStore.Add(authority!);
        own.ChainPolicy.RevocationMode = X509RevocationMode.NoCheck;
        return own.Build(leaf);
    }

    /// <summary>Asks the server to tell the sending account whether the mail arrived.</summary>
    private sealed class ReportingClient : SmtpClient
    {
        /// <summary>
        /// Reports go to the envelope sender, here the From address.
        /// </summary>
        protected override DeliveryStatusNotification? GetDeliveryStatusNotifications(MimeMessage message, MailboxAddress mailbox) =>
            DeliveryStatusNotification.Success | DeliveryStatusNotification.Failure;
    }
}
