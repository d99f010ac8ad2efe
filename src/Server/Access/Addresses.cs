using System.Net.Sockets;

namespace Server.Access;

internal static class Addresses
{
    /// <summary>One spelling for an address that can reach the server's two ports in different ones.</summary>
    public static IPAddress Normalize(IPAddress address) =>
        address.IsIPv4MappedToIPv6 ? address.MapToIPv4() : address.Equals(IPAddress.IPv6Loopback) ? IPAddress.Loopback : address;

    /// <summary>What the limits for an address count by: with IPv6, each machine can take any address of its network.</summary>
    public static IPAddress NetworkOf(IPAddress address) =>
        address.AddressFamily == AddressFamily.InterNetworkV6 ? new IPAddress([.. address.GetAddressBytes()[..8], .. new byte[8]]) : address;
}
