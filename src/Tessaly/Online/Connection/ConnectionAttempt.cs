using System.Net.Sockets;

namespace Tessaly.Online;

/// <summary>A connection that is being made in the background. Disposing of its socket gives it up.</summary>
internal sealed class ConnectionAttempt
{
    private readonly Task<Exception?> _work;

    public ConnectionAttempt(string host, int port, int timeoutMSec) => _work = Task.Run(() => Open(host, port, timeoutMSec));

    public Socket Socket { get; } = new(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true, LingerState = new LingerOption(true, 0) };

    public bool HasEnded => _work.IsCompleted;

    /// <summary>
    /// Once it has ended: a <see cref="TcpSocketException"/> if the host is unknown or refuses, a <see cref="TimeoutException"/>
    /// if it is silent, else null.
    /// </summary>
    public Exception? Failure => _work.Result;

    private async Task<Exception?> Open(string host, int port, int timeoutMSec)
    {
        try
        {
            // This tries each of the host's addresses: a name often has one of either kind, and a server listens on one.
            await Socket.ConnectAsync(host, port).WaitAsync(TimeSpan.FromMilliseconds(timeoutMSec));
            return null;
        }
        catch (Exception error)
        {
            Socket.Dispose();
            return error is TimeoutException ? new TimeoutException("TimeOut Exception") : new TcpSocketException("Failed to connect server.", error);
        }
    }
}
