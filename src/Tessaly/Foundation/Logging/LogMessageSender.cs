using System.Net.Sockets;

namespace Tessaly.Foundation;

/// <summary>Sends log messages to a viewer, one UDP datagram each. Any thread may send.</summary>
public sealed class LogMessageSender(string host, int port) : IDisposable
{
    private readonly UdpClient _socket = new(host, port);
    private readonly MemoryStream _dataBuf = new(1024);
    private readonly Lock _locker = new();

    public void Send(LogMessage message)
    {
        lock (_locker)
        {
            _dataBuf.Position = 0;
            int length = message.Serialize(_dataBuf);
            _socket.Send(_dataBuf.GetBuffer(), length);
        }
    }

    public void Dispose()
    {
        lock (_locker)
        {
            _socket.Dispose();
            _dataBuf.Dispose();
        }
    }
}
