/*
 * Runs an SMTP server inside the test process, so that mail sent by the game can be received and
 * examined. The constructor makes a certificate, binds a free loopback port and starts the server;
 * Settings then gives the game the lines it needs to reach it. The nested Desk checks logins and
 * stores mails, writing both results back to the server object, from which a test reads Mails and
 * HasSeenPassword. Dispose must be called to stop the listening task.
 */
using System.Buffers;
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using MimeKit;
using SmtpServer;
using SmtpServer.Authentication;
using SmtpServer.ComponentModel;
using SmtpServer.Protocol;
using SmtpServer.Storage;

namespace Tessaly.Tests.Menus;

/// <summary>A real SMTP server on loopback. It asks for STARTTLS and a login, and keeps what it is given.</summary>
internal sealed class MailServer : IDisposable
{
    private const string Account = "lock@game.example";
    private const string Password = "open sesame";
    private readonly CancellationTokenSource _stop = new();
    private readonly Task _running;
    /// <summary>
    /// Field initializers run before the constructor body, so the port is known when the endpoint
    /// is built and is the same one that Settings reports.
    /// </summary>
    private readonly int _port = FindFreePort();

    /// <param name="certifiedName">The host that the server's certificate is made out to; without one the server has no TLS.</param>
    public MailServer(string? certifiedName = "localhost")
    {
        // Made even when the server offers no TLS, so that the property is never null. It has to
        // be set before the options are built, because the endpoint callback reads it.
        Certificate = MakeCertificate(certifiedName ?? "localhost");
        ISmtpServerOptions options = new SmtpServerOptionsBuilder().ServerName("localhost").Endpoint(endpoint =>
        {
            // A login over a plain connection is accepted just in the case without a certificate,
            // where there is no TLS to protect it; otherwise the client has to switch to TLS
            // first.
            endpoint.Endpoint(new IPEndPoint(IPAddress.Loopback, _port))
                .AuthenticationRequired().AllowUnsecureAuthentication(certifiedName == null);
            if (certifiedName != null)
                endpoint.Certificate(Certificate);
        }).Build();
        var services = new ServiceProvider();
        // One desk is registered under both interfaces, as the store for mails and as the judge of
        // logins.
        var desk = new Desk(this);
        services.Add((IMessageStore)desk);
        services.Add((IUserAuthenticator)desk);
        _running = new SmtpServer.SmtpServer(options, services).StartAsync(_stop.Token);
    }

    /// <summary>It signs itself.</summary>
    public X509Certificate2 Certificate { get; }

    /// <summary>
    /// A concurrent queue, since mails arrive on the server's tasks while the test reads from its
    /// own thread. They are kept in the order in which they were stored.
    /// </summary>
    public ConcurrentQueue<MimeMessage> Mails { get; } = new();

    /// <summary>
    /// Turns true at the first login attempt, whether or not the account and password are right. A
    /// test can thus tell that the client gave away a password at all.
    /// </summary>
    public bool HasSeenPassword { get; private set; }

    public string Settings =>
        $"RecoveryMailHost = localhost\nRecoveryMailPort = {_port}\nRecoveryEmail = {Account}\nRecoveryEmailPassword = {Password}\n";

    public void Dispose()
    {
        _stop.Cancel();
        // Waiting on WhenAny does not rethrow the cancellation that has just been requested, which
        // a direct wait on the task could do. After ten seconds it gives up instead of blocking
        // the test run.
        Task.WhenAny(_running).Wait(TimeSpan.FromSeconds(10));
    }

    private static int FindFreePort()
    {
        // Port 0 lets the system pick a free port. The listener must be started before its
        // endpoint holds the real number, and it is closed on return so that the server can bind
        // that port.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }

    private static X509Certificate2 MakeCertificate(string host)
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var request = new CertificateRequest($"CN={host}", key, HashAlgorithmName.SHA256);
        var names = new SubjectAlternativeNameBuilder();
        names.AddDnsName(host);
        // Clients compare the host with the alternative names of a certificate, so the name is
        // entered here as well as in the subject. A different certifiedName therefore yields a
        // certificate that does not fit localhost.
        request.CertificateExtensions.Add(names.Build());
        using X509Certificate2 made = request.CreateSelfSigned(DateTimeOffset.Now.AddDays(-1), DateTimeOffset.Now.AddDays(1));
        // Exporting and loading again gives a certificate with a private key of its own, which
        // stays usable after the key and the first certificate are disposed of at the end of this
        // method.
        return X509CertificateLoader.LoadPkcs12(made.Export(X509ContentType.Pkcs12), null);
    }

    /// <summary>Apart from the server, since a session disposes of what it was handed.</summary>
    private sealed class Desk(MailServer server) : MessageStore, IUserAuthenticator
    {
        public override Task<SmtpResponse> SaveAsync(
            ISessionContext context, IMessageTransaction transaction, ReadOnlySequence<byte> buffer, CancellationToken cancellationToken)
        {
            // The buffer is copied into an array and parsed before the reply, so the stored
            // message does not depend on memory that belongs to the session.
            server.Mails.Enqueue(MimeMessage.Load(new MemoryStream(buffer.ToArray()), cancellationToken));
            return Task.FromResult(SmtpResponse.Ok);
        }

        public Task<bool> AuthenticateAsync(ISessionContext context, string user, string password, CancellationToken cancellationToken)
        {
            server.HasSeenPassword = true;
            return Task.FromResult(user == Account && password == Password);
        }
    }
}
