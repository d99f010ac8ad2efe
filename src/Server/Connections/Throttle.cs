using System.Diagnostics;

namespace Server.Connections;

/// <summary>What a device or an address may still send. It earns so much a second, up to a burst.</summary>
internal sealed class Throttle(int perSecond, int burst)
{
    private readonly Lock _lock = new();
    private double _credit = burst;
    private long _counted = Stopwatch.GetTimestamp();

    /// <summary>Nothing is spent, so that a new one would be just the same.</summary>
    public bool IsWhole
    {
        get
        {
            Spend(0);
            return _credit >= burst;
        }
    }

    /// <summary>Returns how long to wait until that much has been earned. A negative weight gives credit back.</summary>
    public TimeSpan Spend(int weight)
    {
        lock (_lock)
        {
            long now = Stopwatch.GetTimestamp();
            double earned = Stopwatch.GetElapsedTime(_counted, now).TotalSeconds * perSecond;
            (_credit, _counted) = (Math.Min(_credit + earned, burst) - weight, now);
            return TimeSpan.FromSeconds(Math.Max(0, -_credit / perSecond));
        }
    }
}
