using Tessaly.Foundation;

namespace Tessaly.World;

/// <summary>
/// The game clock: 20 ticks a second of unpaused time, 24000 ticks a day, tick 0 of a day at six in the morning.
/// It comes first in a frame and ticks at most once; what a slow frame leaves over is worked off in the next ones.
/// </summary>
public sealed class TimeController : Component
{
    public const int TickPerSecond = 20;
    public const int SecondsToTicksRatio = TickPerSecond;
    public const int DayStart = 0;
    public const int EveningStart = 12000;
    public const int NightStart = 13800;
    public const int MorningStart = 22200;

    /// <summary>Whoever sleeps wakes up now.</summary>
    public const int SleepEnd = 23399;

    private const float SecondsPerTick = 0.05f;
    private const int SleepStart = 12541;

    /// <summary>What slow frames leave over beyond this is lost. A world that made up for minutes of them would race for as long.</summary>
    private const float MostBacklog = 0.25f;

    private readonly Dictionary<int, List<Action>> _tickCustomSubscribers = [];
    private readonly HashSet<object> _holders = [];

    // Replaced at each change, so that a callback may subscribe while the periods are walked.
    private int[] _customTickKeys = [];
    private float _currentTime;

    /// <summary>The live clock, or null outside the game scene.</summary>
    public static TimeController? Instance => One<TimeController>.Instance;

    public static bool IsDay => Today is >= DayStart and < EveningStart;

    public static bool IsSunSet => Today is >= EveningStart and < NightStart;

    public static bool IsNight => Today is >= NightStart and < MorningStart;

    public static bool IsSunRise => Today >= MorningStart;

    public static bool CanSleep => Today is >= SleepStart and < SleepEnd;

    public event Action? Tick;

    /// <summary>On every second tick.</summary>
    public event Action? RedStoneTick;

    /// <summary>Ticks since the world began.</summary>
    public long Ticks { get; set; }

    /// <summary>The first tick of the night that was last slept through; 0 when there was none.</summary>
    public long SleptSince { get; set; }

    /// <summary>Ticks since six in the morning.</summary>
    public int DayTicks => (int)(Ticks % TimeDate.TicksPerDay);

    public TimeDate Now => new((uint)Ticks);

    /// <summary>Somebody holds the world.</summary>
    public bool Paused => _holders.Count > 0;

    /// <summary>The world also waits while the window is minimised: nobody could see what happens to the player.</summary>
    public bool IsRunning => !Paused && !Application.IsPaused;

    /// <summary>The seconds that the last frame brought the world: none while it stands still.</summary>
    public float Delta => IsRunning ? Time.Delta : 0f;

    /// <summary>The share of a tick that the last frame covered.</summary>
    public float ElapsedPartialTicks { get; private set; }

    /// <summary>How much of the present tick is over, from 0 to 1.</summary>
    public float TickShare => Math.Min(1f, _currentTime / SecondsPerTick);

    /// <summary>
    /// The share of its gap that a body closes in this frame. It arrives as the tick ends, so an even walk looks even, however the
    /// frames fall between the ticks.
    /// </summary>
    public float GlideShare => TickShare < 1f ? ElapsedPartialTicks / (1f - TickShare + ElapsedPartialTicks) : 1f;

    protected override int Order => int.MinValue;

    private static int Today => Instance!.DayTicks;

    private long WokenAt => SleptSince - SleptSince % TimeDate.TicksPerDay + SleepEnd;

    /// <summary>
    /// Stops the world. Several may hold it at once, such as a menu and an ad's countdown, and it goes on when the last one lets go.
    /// </summary>
    public static void PauseTime(object holder) => Instance?._holders.Add(holder);

    /// <summary>Lets the world go on as far as this holder is concerned.</summary>
    public static void ResumeTime(object holder) => Instance?._holders.Remove(holder);

    public void Init(long ticks) => Ticks = ticks;

    /// <summary>Sets the clock to the end of the night. For the world no time has passed.</summary>
    public void SkipNight()
    {
        SleptSince = Ticks + 1;
        Init(WokenAt);
    }

    /// <summary>
    /// The ticks that the world has lived through since then. Those of the last night in bed don't count; an earlier one is always
    /// more than half a day ago.
    /// </summary>
    public long CountSince(long tick) => Ticks - tick - (tick < SleptSince ? WokenAt - SleptSince + 1 : 0);

    /// <summary>The next tick that the world lived through.</summary>
    public long After(long tick) => (tick + 1 == SleptSince ? WokenAt : tick) + 1;

    /// <summary>So many seconds of the world's time, for routines.</summary>
    public Wait Seconds(float seconds) => Wait.Until(() => (seconds -= Delta) <= 0f);

    /// <summary>Calls the action on every tick whose number is divisible by the period.</summary>
    public void SubscribeToTicksCustom(Action action, int period)
    {
        if (period <= 0)
            throw new ArgumentException("Period argument should be greater than 0.");
        if (!_tickCustomSubscribers.TryGetValue(period, out List<Action>? actions))
            _tickCustomSubscribers.Add(period, actions = []);
        actions.Add(action);
        _customTickKeys = [.. _tickCustomSubscribers.Keys];
    }

    /// <summary>Ends such a subscription. A period that nobody ever used ends the action's subscriptions to all others.</summary>
    public void UnsubscribeFromTicksCustom(Action action, int period)
    {
        if (_tickCustomSubscribers.TryGetValue(period, out List<Action>? actions))
        {
            actions.Remove(action);
            return;
        }
        foreach (List<Action> others in _tickCustomSubscribers.Values)
            others.Remove(action);
    }

    protected override void OnCreated() => One.Claim(this, "Duplicate TimeController");

    protected override void OnFrame()
    {
        AABB.AABBPool.CleanPool();
        if (!IsRunning)
            return;
        _currentTime = MathF.Min(_currentTime + Time.Delta, MostBacklog);
        ElapsedPartialTicks = Math.Min(1f, Time.Delta * TickPerSecond);
        // Ticks that slow frames have left over wait too while game time stands still, as under a full-screen ad.
        if (_currentTime < SecondsPerTick || Time.Delta == 0f)
            return;
        // Before the events: one of them that fails must not make time run faster.
        _currentTime -= SecondsPerTick;
        Ticks++;
        Tick?.Invoke();
        RunCustomTicks();
        if (Ticks % 2 == 0)
            RedStoneTick?.Invoke();
    }

    private void RunCustomTicks()
    {
        foreach (int period in _customTickKeys)
        {
            if (Ticks % period != 0)
                continue;
            List<Action> actions = _tickCustomSubscribers[period];
            for (int i = 0; i < actions.Count; i++)
                actions[i]();
        }
    }
}
