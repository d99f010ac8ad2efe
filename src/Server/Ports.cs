using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Server;

/// <summary>Opens the listening sockets. Kestrel by itself can't find a port that is free on both IPv4 and IPv6.</summary>
internal static class Ports
{
    /// <summary>Listens on the address, or on both loopback addresses if there is none.</summary>
    public static Socket[] Open(IPAddress? address, int port)
    {
        for (int attempt = 0; ; attempt++)
        {
            try
            {
                return address is null ? OpenLoopback(port) : [Listen(address, port)];
            }
            catch (SocketException failure)
            {
                if (port != 0 || attempt == 10)
                    throw new ServerException($"Port {port} on {address?.ToString() ?? "localhost"} can't be used: {failure.Message}.", failure);
            }
        }
    }

    public static int PortOf(Socket socket) => ((IPEndPoint)socket.LocalEndPoint!).Port;

    public static string NameForPlayers(IPAddress? listen)
    {
        if (listen is null)
            return "localhost";
        if (!listen.Equals(IPAddress.Any) && !listen.Equals(IPAddress.IPv6Any))
            return listen.ToString();
        return NetworkInterface.GetAllNetworkInterfaces()
            .Where(card => card.OperationalStatus != OperationalStatus.Down && card.NetworkInterfaceType != NetworkInterfaceType.Loopback)
            .Select(card => card.GetIPProperties())
            .OrderByDescending(card => card.GatewayAddresses.Count > 0) // Without a router, any network will do.
            .SelectMany(card => card.UnicastAddresses)
            .FirstOrDefault(own => own.Address.AddressFamily == AddressFamily.InterNetwork)?.Address.ToString() ?? Dns.GetHostName();
    }

    private static Socket[] OpenLoopback(int port)
    {
        Socket first = Listen(IPAddress.Loopback, port);
        try
        {
            return [first, Listen(IPAddress.IPv6Loopback, PortOf(first))];
        }
        catch (SocketException failure) when (failure.SocketErrorCode != SocketError.AddressAlreadyInUse)
        {
            return [first]; // This machine has no IPv6.
        }
        catch
        {
            first.Dispose();
            throw;
        }
    }

    private static Socket Listen(IPAddress address, int port)
    {
        var socket = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp);
        try
        {
            if (address.Equals(IPAddress.IPv6Any))
                socket.DualMode = true;
            socket.Bind(new IPEndPoint(address, port));
            socket.Listen();
            return socket;
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }
}
