namespace Server.Access;

internal static class Addresses
{
    /// <summary>One spelling for an address that can reach the server's two ports in different ones.</summary>
    public static IPAddress Normalize(IPAddress address) =>
        address.IsIPv4MappedToIPv6 ? address.MapToIPv4() : address.Equals(IPAddress.IPv6Loopback) ? IPAddress.Loopback : address;
}
