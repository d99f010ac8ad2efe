using System.Collections.Concurrent;
using Server.Access;

namespace Server.Connections;

/// <summary>
/// Makes a device that floods the server wait, and an address that does so with many devices. Nothing of what they sent is
/// lost. What is spent outlives the connection, or coming back would bring fresh credit.
/// </summary>
internal sealed class Throttles(ServerOptions options)
{
    private readonly ConcurrentDictionary<string, Throttle> _devices = new();
    private readonly ConcurrentDictionary<IPAddress, Throttle> _addresses = new();

    /// <param name="sender">The device, or before the login the connection.</param>
    public async ValueTask Spend(string sender, IPAddress address, Request request, CancellationToken closed)
    {
        Throttle own = _devices.GetOrAdd(sender, static _ => new Throttle(Limits.RequestsPerSecond, Limits.RequestBurst));
        Throttle? shared = options.IsLimited(address)
            ? _addresses.GetOrAdd(Addresses.NetworkOf(address), static _ => new Throttle(Limits.RequestsPerAddressAndSecond, Limits.RequestBurstPerAddress))
            : null;
        TimeSpan wait = own.Spend(request.Weight);
        if (shared?.Spend(request.WeightForAddress) is { } sharedWait && sharedWait > wait)
            wait = sharedWait;
        if (wait == TimeSpan.Zero)
            return;
        try
        {
            await Task.Delay(wait, closed);
        }
        catch (OperationCanceledException)
        {
            // Or somebody who hangs up again and again could run up a debt for a whole school.
            own.Spend(-request.Weight);
            shared?.Spend(-request.WeightForAddress);
            throw;
        }
    }

    /// <summary>Keeps only those of the last seconds' senders.</summary>
    public void ForgetWholeOnes()
    {
        ForgetWholeOnes(_devices);
        ForgetWholeOnes(_addresses);
    }

    private static void ForgetWholeOnes<T>(ConcurrentDictionary<T, Throttle> throttles) where T : notnull
    {
        foreach (var entry in throttles)
        {
            if (entry.Value.IsWhole)
                throttles.TryRemove(entry);
        }
    }
}
