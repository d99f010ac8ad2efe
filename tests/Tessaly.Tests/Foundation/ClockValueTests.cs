/*
 * Checks the game clock, which counts 24000 ticks a day, 1000 an hour, starting from six in the
 * morning, and the periods built from two such times. Unless told otherwise, a period ignores the
 * date and may run across the start of the day.
 */
using Tessaly.Foundation;

namespace Tessaly.Tests.Foundation;

public sealed class ClockValueTests
{
    /// <summary>
    /// 4:30 is 22.5 hours after six, hence 22500. One minute is 16.67 ticks and is cut to 16.
    /// </summary>
    [Theory]
    [InlineData(6, 0, 0u)]
    [InlineData(0, 0, 18000u)]
    [InlineData(18, 0, 12000u)]
    [InlineData(4, 30, 22500u)]
    [InlineData(6, 1, 16u)]
    [InlineData(19, 30, 13500u)]
    public void The_day_begins_at_six(int hours, int minutes, uint ticks)
    {
        var time = new TimeDate(hours, minutes, 0);
        Assert.Equal(ticks, time.Ticks);
        Assert.Equal(hours, ((DateTime)time).AddSeconds(5).Hour);
    }

    /// <summary>
    /// Both ends belong to the period. 84000 is three whole days plus 12000, so it matches the
    /// start.
    /// </summary>
    [Theory]
    [InlineData(23000, 13000, 23000, true)]
    [InlineData(23000, 13000, 0, true)]
    [InlineData(23000, 13000, 13000, true)]
    [InlineData(23000, 13000, 13001, false)]
    [InlineData(23000, 13000, 22999, false)]
    [InlineData(12000, 13500, 84000, true)]
    public void Times_of_day_may_run_past_the_start_of_the_day(uint start, uint stop, uint time, bool expected) =>
        Assert.Equal(expected, new TimeDatePeriod(new TimeDate(start), new TimeDate(stop)).IsContains(new TimeDate(time)));

    /// <summary>
    /// From 22500 to 0 is 1500 ticks, and 23250 lies 750 into it. One tick before the start counts
    /// as not begun, not as nearly over.
    /// </summary>
    [Theory]
    [InlineData(22500, 0, 22499, 0f)]
    [InlineData(22500, 0, 23250, 0.5f)]
    [InlineData(22500, 0, 0, 1f)]
    [InlineData(0, 12000, 3000, 0.25f)]
    [InlineData(0, 12000, 12000, 1f)]
    public void A_period_tells_how_much_of_it_is_over(uint start, uint stop, uint time, float expected) =>
        Assert.Equal(expected, new TimeDatePeriod(new TimeDate(start), new TimeDate(stop)).InverseLerp(new TimeDate(time)));

    [Fact]
    public void Absolute_periods_do_not_run_backwards()
    {
        Assert.Throws<ArgumentException>(() => new TimeDatePeriod(new TimeDate(100), new TimeDate(50), ignoreDate: false));
        TimeDatePeriod sum = new TimeDatePeriod(new TimeDate(22500), new TimeDate(0))
            + new TimeDatePeriod(new TimeDate(0), new TimeDate(12000));
        // The sum starts at 0, the smaller of the two starts as plain numbers, not at 22500.
        Assert.Equal((0u, 12000u), (sum.Start.Ticks, sum.Stop.Ticks));
    }
}
