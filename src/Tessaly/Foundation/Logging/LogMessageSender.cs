/*
 * Writes each message into one reused buffer and sends the filled part as a datagram. A single
 * lock covers buffer, formatter and socket, so sends can't mix and Dispose waits for a running
 * one.
 */
using System.Net.Sockets;

namespace Tessaly.Foundation.VUDLogger;

/// <summary>Sends log messages to a viewer, one UDP datagram each. Any thread may send.</summary>
public sealed class LogMessageSender : IDisposable
{
    private readonly UdpClient _socket;
    private readonly MemoryStream _dataBuf = new(1024);
    private readonly LogMessage.Formatter _formatter;
    private readonly Lock _locker = new();

    public LogMessageSender(string host, int port)
    {
        _socket = new UdpClient(host, port);
        _formatter = new LogMessage.Formatter(_dataBuf);
    }

    public void Send(LogMessage message)
    {
        lock (_locker)
        {
            _dataBuf.Position = 0;
            int length = _formatter.Serialize(message);
            // GetBuffer is asked anew each time because the stream swaps its array when it grows.
            _socket.Send(_dataBuf.GetBuffer(), length);
        }
    }

    public void Dispose()
    {
        lock (_locker)
        {
            _socket.Dispose();
            _formatter.Dispose();
        }
    }
}
