using System.Diagnostics;

namespace Server.Connections;

/// <summary>Makes a connection that floods the server wait. Nothing of what it sent is lost.</summary>
internal sealed class Throttle
{
    private double _credit = Limits.RequestBurst;
    private long _counted = Stopwatch.GetTimestamp();

    public Task Spend(int weight, CancellationToken closed)
    {
        long now = Stopwatch.GetTimestamp();
        double earned = Stopwatch.GetElapsedTime(_counted, now).TotalSeconds * Limits.RequestsPerSecond;
        (_credit, _counted) = (Math.Min(_credit + earned, Limits.RequestBurst) - weight, now);
        return _credit >= 0 ? Task.CompletedTask : Task.Delay(TimeSpan.FromSeconds(-_credit / Limits.RequestsPerSecond), closed);
    }
}
