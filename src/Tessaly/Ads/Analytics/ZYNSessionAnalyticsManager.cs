/*
 * Counts real seconds from the first frame and, at set minutes from 1 to 50, sends an analytics
 * event and calls that minute's listeners. OnFirstFrame starts the Count routine, which asks
 * GetMilestone at each full minute whether a milestone exists and is switched on. One that is off
 * sends nothing, calls nobody and leaves currentMinutes as it was. The listeners are static
 * events, so subscribing needs no instance, but a listener that comes after its minute has passed
 * is not called for it.
 */
namespace Tessaly.Ads;

/// <summary>Reports how long the program has been running, at milestones that are each switched on by themselves.</summary>
public sealed class ZYNSessionAnalyticsManager : Component
{
    /// <summary>
    /// The count ends on the 50-minute milestone, as 3000 / 60 = 50. A later milestone needs a
    /// higher value here as well as an arm in GetMilestone.
    /// </summary>
    private const int LastSecond = 3000;

    /// <summary>The names of the events.</summary>
    public enum SessionThreshold
    {
        /// <summary>
        /// Count sends these member names as they are spelled, through ToString, so renaming one
        /// changes the event that is reported.
        /// </summary>
        Session_1_Minutes,
        Session_2_Minutes,
        Session_3_Minutes,
        Session_4_Minutes,
        Session_5_Minutes,
        Session_10_Minutes,
        Session_15_Minutes,
        Session_20_Minutes,
        Session_25_Minutes,
        Session_30_Minutes,
        Session_35_Minutes,
        Session_40_Minutes,
        Session_45_Minutes,
        Session_50_Minutes,
    }

    public static ZYNSessionAnalyticsManager? Instance => One<ZYNSessionAnalyticsManager>.Instance;

    /// <summary>
    /// Each switch is false unless it is set at creation, so a plain new instance reports nothing.
    /// </summary>
    public bool for1minutes { get; init; }
    public bool for2minutes { get; init; }
    public bool for3minutes { get; init; }
    public bool for4minutes { get; init; }
    public bool for5minutes { get; init; }
    public bool for10minutes { get; init; }
    public bool for15inutes { get; init; }
    public bool for20inutes { get; init; }
    public bool for25inutes { get; init; }
    public bool for30inutes { get; init; }
    public bool for35inutes { get; init; }
    public bool for40inutes { get; init; }
    public bool for45inutes { get; init; }
    public bool for50inutes { get; init; }

    /// <summary>The last milestone that was reported.</summary>
    public int currentMinutes { get; private set; }

    public static event Action? on1minuteMethod, on2minuteMethod, on3minuteMethod, on4minuteMethod, on5minuteMethod,
        on10minuteMethod, on15minuteMethod, on20minuteMethod, on25minuteMethod, on30minuteMethod, on35minuteMethod,
        on40minuteMethod, on45minuteMethod, on50minuteMethod;

    public static ZYNSessionAnalyticsManager WithAllMilestones() => new()
    {
        for1minutes = true, for2minutes = true, for3minutes = true, for4minutes = true, for5minutes = true,
        for10minutes = true, for15inutes = true, for20inutes = true, for25inutes = true, for30inutes = true,
        for35inutes = true, for40inutes = true, for45inutes = true, for50inutes = true,
    };

    /// <summary>
    /// Without an analysis manager the event is dropped silently.
    /// </summary>
    public static void SendAnalytics(string name) => ZYNAnalysisManager.Instance?.CustomEvent(name);

    protected override void OnCreated() => One<ZYNSessionAnalyticsManager>.Replace(this);

    protected override void OnFirstFrame() => StartRoutine(Count());

    /// <summary>
    /// The listeners are read at the moment of the call. A minute without an arm, such as 0 or 6,
    /// gives the default tuple, whose IsOn is false, so Count passes over it.
    /// </summary>
    private (bool IsOn, SessionThreshold Event, Action? Listeners) GetMilestone(int minutes) => minutes switch
    {
        1 => (for1minutes, SessionThreshold.Session_1_Minutes, on1minuteMethod),
        2 => (for2minutes, SessionThreshold.Session_2_Minutes, on2minuteMethod),
        3 => (for3minutes, SessionThreshold.Session_3_Minutes, on3minuteMethod),
        4 => (for4minutes, SessionThreshold.Session_4_Minutes, on4minuteMethod),
        5 => (for5minutes, SessionThreshold.Session_5_Minutes, on5minuteMethod),
        10 => (for10minutes, SessionThreshold.Session_10_Minutes, on10minuteMethod),
        15 => (for15inutes, SessionThreshold.Session_15_Minutes, on15minuteMethod),
        20 => (for20inutes, SessionThreshold.Session_20_Minutes, on20minuteMethod),
        25 => (for25inutes, SessionThreshold.Session_25_Minutes, on25minuteMethod),
        30 => (for30inutes, SessionThreshold.Session_30_Minutes, on30minuteMethod),
        35 => (for35inutes, SessionThreshold.Session_35_Minutes, on35minuteMethod),
        40 => (for40inutes, SessionThreshold.Session_40_Minutes, on40minuteMethod),
        45 => (for45inutes, SessionThreshold.Session_45_Minutes, on45minuteMethod),
        50 => (for50inutes, SessionThreshold.Session_50_Minutes, on50minuteMethod),
        _ => default,
    };

    private IEnumerator<Wait?> Count()
    {
        yield return Wait.RealSeconds(0.5);
        // Checked only once: with no manager by now, the whole count is given up, and the
        // listeners are not called either.
        if (ZYNAnalysisManager.Instance == null)
            yield break;
        Wait oneSecond = Wait.RealSeconds(1);
        for (int second = 0; second <= LastSecond; second++)
        {
            yield return oneSecond;
            // At second 300 the remainder is 0 and 300 / 60 = 5, so the five-minute milestone is
            // looked up; at 301 GetMilestone isn't called at all.
            if (second % 60 != 0 || GetMilestone(second / 60) is not { IsOn: true } milestone)
                continue;
            SendAnalytics(milestone.Event.ToString());
            // Set before the listeners run, so that they already read the new minute.
            currentMinutes = second / 60;
            milestone.Listeners?.Invoke();
        }
    }
}
