namespace Tessaly.Foundation;

/// <summary>A value of the game clock in ticks. The day has 24000 of them and begins at 06:00.</summary>
public readonly struct TimeDate : IEquatable<TimeDate>
{
    public const uint TicksPerDay = 24000;
    public const uint TicksPerHour = 1000;
    public const float TicksPerMinute = 16.666666f;
    public const float TicksPerSeconds = 0.27777776f;

    private const long TicksFromMidnight = 6000;
    private const float SecondsPerTick = 3.6f;

    private readonly uint _ticks;

    public TimeDate(uint ticks) => _ticks = ticks;

    public TimeDate(int hours, int minutes, int seconds)
    {
        // Single precision all the way: wider sums put many minutes on another tick.
        float ticks = (float)(hours * (long)TicksPerHour);
        ticks += (float)(minutes * TicksPerMinute);
        ticks += (float)(seconds * TicksPerSeconds);
        ticks -= TicksFromMidnight;
        _ticks = (uint)Wrap((long)ticks, TicksPerDay);
    }

    public uint Ticks => _ticks;

    /// <summary>The part of the day that is over, from 0 at 06:00 up to 1.</summary>
    public float Normalized => ToTime() / (float)TicksPerDay;

    /// <summary>The time of day in ticks.</summary>
    public uint ToTime() => _ticks % TicksPerDay;

    public bool Equals(TimeDate other) => _ticks == other._ticks;

    public override bool Equals(object? other) => other is TimeDate time && Equals(time);

    public override int GetHashCode() => (int)_ticks;

    public override string ToString() => $"TimeDate: ticks = {_ticks}, time = {(DateTime)this}";

    public static TimeDate operator +(TimeDate a, TimeDate b) => new(a._ticks + b._ticks);

    public static bool operator >(TimeDate a, TimeDate b) => a._ticks > b._ticks;

    public static bool operator <(TimeDate a, TimeDate b) => a._ticks < b._ticks;

    public static bool operator >=(TimeDate a, TimeDate b) => a._ticks >= b._ticks;

    public static bool operator <=(TimeDate a, TimeDate b) => a._ticks <= b._ticks;

    public static bool operator ==(TimeDate a, TimeDate b) => a._ticks == b._ticks;

    public static bool operator !=(TimeDate a, TimeDate b) => a._ticks != b._ticks;

    /// <summary>The time of day on the first day of the calendar.</summary>
    public static explicit operator DateTime(TimeDate time)
    {
        float units = time._ticks * SecondsPerTick;
        units *= 1000f;
        units *= 1000f;
        units *= 10f;
        return new DateTime(Wrap((long)units + 6 * TimeSpan.TicksPerHour, TimeSpan.TicksPerDay));
    }

    private static long Wrap(long value, long length) => (value % length + length) % length;
}
