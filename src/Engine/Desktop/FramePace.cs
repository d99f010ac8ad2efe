using System.Diagnostics;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>Sleeps between frames, since not every driver waits for the monitor.</summary>
internal sealed class FramePace
{
    private const double UsualRate = 60d;

    private readonly Stopwatch _clock = Stopwatch.StartNew();
    private double _due;

    /// <summary>
    /// How many frames a second the sleep allows on a monitor: the usual number, or the next higher one of which each is seen
    /// equally long. A monitor that shows each frame once sets the pace itself, so the sleep has to end sooner: in time with its
    /// own clock it would miss a picture every few seconds.
    /// </summary>
    public static double GetRate(double monitorRate) => (int)((monitorRate + 1d) / UsualRate) switch
    {
        < 1 => UsualRate,
        1 => monitorRate + 1d,
        var times => monitorRate / times,
    };

    /// <summary>Returns when the next frame is due. Time that slow frames have lost is not made up for.</summary>
    public void Wait(double framesPerSecond)
    {
        double now = _clock.Elapsed.TotalSeconds;
        _due = Math.Max(_due + 1d / framesPerSecond, now);
        if (_due > now)
            SDL_DelayNS((ulong)((_due - now) * 1e9));
    }
}
