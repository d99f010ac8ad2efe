namespace Engine;

/// <summary>What a routine waits for. Yielding null waits for the next frame.</summary>
public abstract class Wait
{
    /// <summary>After the frame was drawn.</summary>
    public static readonly Wait EndOfFrame = new Marker();

    /// <summary>After the next physics step; there are 50 in a second of game time.</summary>
    public static readonly Wait PhysicsStep = new Marker();

    /// <summary>So many seconds of game time.</summary>
    public static Wait Seconds(double seconds) => new Clock(seconds, real: false);

    /// <summary>So many seconds of real time, also while the game is paused.</summary>
    public static Wait RealSeconds(double seconds) => new Clock(seconds, real: true);

    /// <summary>Until the condition holds; it is asked once a frame.</summary>
    public static Wait Until(Func<bool> condition) => new Condition(condition);

    /// <summary>Called when the routine reaches this wait.</summary>
    internal virtual void Begin()
    {
    }

    internal abstract bool IsOver { get; }

    private sealed class Marker : Wait
    {
        internal override bool IsOver => true;
    }

    private sealed class Clock(double seconds, bool real) : Wait
    {
        private double _end;

        internal override void Begin() => _end = Current + seconds;

        internal override bool IsOver => Current >= _end;

        private double Current => real ? Time.RealNow : Time.Now;
    }

    private sealed class Condition(Func<bool> condition) : Wait
    {
        internal override bool IsOver => condition();
    }
}
