/*
 * Checks how TimeController turns frame times into world ticks of 0.05 seconds, and what hour of
 * the day they make. Steps of chosen length are fed to the application and the tick count is
 * compared. Long steps build up a backlog, and many tiny ones after them show how much of it is
 * still worked off without adding noticeable time.
 */
using Tessaly.World;

namespace Tessaly.Tests.World;

[Collection(ApplicationCollection.Name)]
public sealed class ClockTests : IDisposable
{
    private readonly TestApplication _application = new();
    private readonly TimeController _clock = new SceneObject("Clock").Add<TimeController>();

    public void Dispose() => _application.Dispose();

    [Fact]
    public void A_slow_frame_is_worked_off_one_tick_at_a_time()
    {
        _application.Step(1, 0.2);
        // 0.2 seconds are worth four ticks, but a frame runs only one. The partial tick stays at 1
        // while the rest waits, and the short frames then bring the count to 4.
        Assert.Equal((1, 1f), (_clock.Ticks, _clock.ElapsedPartialTicks));
        _application.Step(10, 0.0001);
        Assert.Equal(4, _clock.Ticks);

        TimeController.PauseTime(this);
        _application.Step(10, 0.2);
        Assert.Equal(4, _clock.Ticks);
    }

    [Fact]
    public void The_world_waits_for_a_minimised_window_and_for_a_sleeping_computer_and_does_not_race_afterwards()
    {
        Application.SetPaused(PauseReasons.Minimised, true);
        // A whole minute passes here, and none of it may be made up for after the pause.
        _application.Step(600, 0.1);
        Application.SetPaused(PauseReasons.Minimised, false);
        _application.Step(100, 0.0001);
        Assert.Equal(0, _clock.Ticks);

        _application.Step(1, 600);
        _application.Step(100, 0.0001);
        // Ten minutes in one frame would be 12000 ticks; the backlog is cut so that 5 remain.
        Assert.Equal(5, _clock.Ticks);
    }

    [Fact]
    public void After_minutes_of_slow_frames_the_world_goes_on_at_its_own_pace()
    {
        // At 0.1 seconds a frame two ticks fall due and one is run, so the clock lags further with
        // each frame. The 600 normal steps make ten seconds, and at most 5 ticks of the lag may
        // show up in them.
        _application.Step(3000, 0.1);
        long before = _clock.Ticks;
        _application.Step(600);
        Assert.InRange(_clock.Ticks - before, 10 * TimeController.TickPerSecond, 10 * TimeController.TickPerSecond + 5);
    }

    [Fact]
    public void A_failing_tick_takes_its_time_like_any_other()
    {
        LoggedErrors.Expect("broken");
        _clock.Tick += () => throw new InvalidOperationException("broken");
        _application.Step(20, 0.012);
        // 20 * 0.012 = 0.24 seconds hold four full ticks. A tick that throws is still counted and
        // its time is used up.
        Assert.Equal(4, _clock.Ticks);
    }

    [Fact]
    public void Periods_are_counted_from_the_start_of_the_world()
    {
        List<long> ticks = [];
        Action action = () => ticks.Add(_clock.Ticks);
        _clock.Init(7);
        _clock.SubscribeToTicksCustom(action, 5);
        // The clock runs from 7 to 13. The action is called at 10, a multiple of 5, and at 12 it
        // is moved to a period of 1, so that 13 follows.
        _clock.SubscribeToTicksCustom(() => _clock.SubscribeToTicksCustom(action, 1), 12);
        _application.Step(6, 0.05);
        Assert.Equal([10, 13], ticks);

        // The period given here does not match the subscription, yet the action is removed.
        _clock.UnsubscribeFromTicksCustom(action, 99);
        _application.Step(6, 0.05);
        Assert.Equal([10, 13], ticks);
        Assert.Throws<ArgumentException>(() => _clock.SubscribeToTicksCustom(action, 0));
    }

    /// <summary>
    /// The pairs 12540 and 12541, 23398 and 23399 stand on either side of the time for sleeping.
    /// Outside it the day need not have begun: 12540 and 23999 are neither. 24000 wraps round to
    /// the start of the day.
    /// </summary>
    [Theory]
    [InlineData(24000, 0, true, false)]
    [InlineData(12540, -3, false, false)]
    [InlineData(12541, -3, false, true)]
    [InlineData(13799, -9, false, true)]
    [InlineData(13800, -11, false, true)]
    [InlineData(22200, -10, false, true)]
    [InlineData(23398, -5, false, true)]
    [InlineData(23399, -5, false, false)]
    [InlineData(23999, -2, false, false)]
    public void The_day_has_its_phases(long ticks, int lightOffset, bool isDay, bool canSleep)
    {
        _clock.Init(ticks);
        Assert.Equal((isDay, canSleep), (TimeController.IsDay, TimeController.CanSleep));
        Assert.Equal(lightOffset, SunLightController.GetLightOffset(_clock.DayTicks));
    }
}
