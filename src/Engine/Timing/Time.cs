namespace Engine;

/// <summary>The two clocks of the running application: game time follows <see cref="Scale"/>, real time does not.</summary>
public static class Time
{
    /// <summary>A longer frame was not slow: the program stood still, as while the computer sleeps. The game stood still with it.</summary>
    private const double LongestFrame = 1d;

    /// <summary>How fast game time runs; 0 stands still.</summary>
    public static float Scale { get; set; } = 1f;

    /// <summary>Game seconds between the last frame and this one.</summary>
    public static float Delta { get; private set; }

    /// <summary>Real seconds between the last frame and this one.</summary>
    public static float RealDelta { get; private set; }

    /// <summary>Game seconds since the application started.</summary>
    public static double Now { get; private set; }

    /// <summary>Real seconds since the application started.</summary>
    public static double RealNow { get; private set; }

    /// <summary>Frames since the application started.</summary>
    public static long FrameCount { get; private set; }

    internal static void Reset()
    {
        Scale = 1f;
        Delta = RealDelta = 0f;
        Now = RealNow = 0d;
        FrameCount = 0;
    }

    /// <param name="isGameHeld">Game time stands still in this frame, whatever the scale.</param>
    internal static void Advance(double realSeconds, bool isGameHeld)
    {
        double gameSeconds = isGameHeld ? 0d : Math.Min(realSeconds, LongestFrame) * Scale;
        RealDelta = (float)realSeconds;
        Delta = (float)gameSeconds;
        RealNow += realSeconds;
        Now += gameSeconds;
        FrameCount++;
    }
}
