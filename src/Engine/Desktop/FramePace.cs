using System.Diagnostics;
using static SDL.SDL3;

namespace Engine.Desktop;

/// <summary>Sleeps between frames, since not every driver waits for the monitor.</summary>
internal sealed class FramePace
{
    private readonly Stopwatch _clock = Stopwatch.StartNew();
    private double _due;

    /// <summary>Returns when the next frame is due. Time that slow frames have lost is not made up for.</summary>
    public void Wait(int framesPerSecond)
    {
        double now = _clock.Elapsed.TotalSeconds;
        _due = Math.Max(_due + 1d / framesPerSecond, now);
        if (_due > now)
            SDL_DelayNS((ulong)((_due - now) * 1e9));
    }
}
