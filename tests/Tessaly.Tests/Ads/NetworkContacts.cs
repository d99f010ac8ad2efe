using System.Collections.Concurrent;
using System.Diagnostics.Tracing;
using System.Net;

namespace Tessaly.Tests.Ads;

/// <summary>Hears from the runtime of every name that this process looks up and every address that it connects to.</summary>
internal sealed class NetworkContacts : EventListener
{
    public ConcurrentQueue<string> Hosts { get; } = new();

    protected override void OnEventSourceCreated(EventSource source)
    {
        if (source.Name is "System.Net.Sockets" or "System.Net.NameResolution")
            EnableEvents(source, EventLevel.Informational);
    }

    protected override void OnEventWritten(EventWrittenEventArgs written)
    {
        if (written is { EventName: "ResolutionStart", Payload: [string name] })
            Hosts.Enqueue(name);
        else if (written is { EventName: "ConnectStart", Payload: [string address] } && address.StartsWith("InterNetwork"))
            Hosts.Enqueue(Read(address).ToString());
    }

    /// <summary>From "FAMILY:SIZE:{BYTES}". The bytes begin with the port, in version 6 followed by a flow label.</summary>
    private static IPAddress Read(string address)
    {
        byte[] bytes = [.. address.Split('{', '}')[1].Split(',').Select(byte.Parse)];
        return new IPAddress(address.StartsWith("InterNetworkV6") ? bytes[6..22] : bytes[2..6]);
    }
}
