/*
 * Holds two clock values and a flag that picks how they are read. With the flag set, the queries
 * reduce the ends and the asked time to the time of day; otherwise they compare raw ticks. Both
 * ends belong to the period.
 */
namespace Tessaly.Foundation;

/// <summary>
/// A span of the game clock: of absolute ticks, or of times of day, when it may run past the start of the day at 06:00.
/// </summary>
public readonly struct TimeDatePeriod : IEquatable<TimeDatePeriod>
{
    private readonly bool _ignoreDate;
    private readonly TimeDate _start;
    private readonly TimeDate _stop;

    public TimeDatePeriod(TimeDate start, TimeDate stop, bool ignoreDate = true)
    {
        // Only absolute periods need ordered ends; for times of day, a stop before the start means
        // that the period wraps.
        if (!ignoreDate && stop < start)
            throw new ArgumentException("Start is greater than stop");
        _ignoreDate = ignoreDate;
        _start = start;
        _stop = stop;
    }

    public TimeDate Start => _start;

    public TimeDate Stop => _stop;

    public bool IsContains(TimeDate time)
    {
        if (!_ignoreDate)
            return _start <= time && time <= _stop;
        uint start = _start.ToTime();
        uint stop = _stop.ToTime();
        uint now = time.ToTime();
        // From 22000 to 2000, the times 23000 and 1000 are inside, and 10000 is outside.
        return stop >= start ? start <= now && now <= stop : now >= start || now <= stop;
    }

    /// <summary>How far the time is through the period, from 0 to 1.</summary>
    public float InverseLerp(TimeDate time)
    {
        long start = _ignoreDate ? _start.ToTime() : _start.Ticks;
        long stop = _ignoreDate ? _stop.ToTime() : _stop.Ticks;
        long now = _ignoreDate ? time.ToTime() : time.Ticks;
        if (_ignoreDate && stop < start)
        {
            // Unrolls the wrapped period: from 22000 to 2000, 1000 becomes 25000 and the stop
            // 26000, which gives 0.75. A time in the gap, such as 10000, stays below the start and
            // gives 0.
            if (now <= stop)
                now += TimeDate.TicksPerDay;
            stop += TimeDate.TicksPerDay;
        }
        if (now < start)
            return 0f;
        // A period of no length ends up at 1 here, never at a division by zero.
        return now < stop ? (now - start) / (float)(stop - start) : 1f;
    }

    public bool Equals(TimeDatePeriod other) => _start == other._start && _stop == other._stop;

    public override bool Equals(object? other) => other is TimeDatePeriod period && Equals(period);

    public override int GetHashCode() => _stop.GetHashCode() ^ (_start.GetHashCode() << 16);

    public override string ToString() => $"TimeDate: start {_start}, end {_stop}";

    /// <summary>From the earlier start to the later stop, by ticks.</summary>
    public static TimeDatePeriod operator +(TimeDatePeriod a, TimeDatePeriod b)
    {
        if (a._ignoreDate != b._ignoreDate)
            throw new ArgumentException("Time periods of different types");
        // A gap between the two is covered as well: 1000 to 2000 plus 5000 to 6000 gives 1000 to
        // 6000.
        return new TimeDatePeriod(
            a._start <= b._start ? a._start : b._start,
            a._stop >= b._stop ? a._stop : b._stop,
            a._ignoreDate);
    }

    public static bool operator ==(TimeDatePeriod a, TimeDatePeriod b) => a.Equals(b);

    public static bool operator !=(TimeDatePeriod a, TimeDatePeriod b) => !a.Equals(b);
}
