using System.Net;
using System.Net.Sockets;

namespace Tessaly.Tests.Online;

/// <summary>A port on loopback that neither takes nor refuses a connection: its queue is full, and nobody empties it.</summary>
internal sealed class SilentHost : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly TcpClient[] _queue = [new(), new(), new()];

    public SilentHost()
    {
        _listener.Start(backlog: 0);
        Port = ((IPEndPoint)_listener.LocalEndpoint).Port;
        foreach (TcpClient waiting in _queue)
            _ = waiting.ConnectAsync(IPAddress.Loopback, Port);
    }

    public int Port { get; }

    public void Dispose()
    {
        Array.ForEach(_queue, static waiting => waiting.Dispose());
        _listener.Dispose();
    }
}
