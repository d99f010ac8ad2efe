using System.Diagnostics;

namespace Engine;

/// <summary>Finds out which components a frame's time and garbage go to. The benchmarks switch it on.</summary>
internal static class StepWatch
{
    /// <summary>Hears of each frame step: the component's type, the time in stopwatch ticks and the bytes of garbage.</summary>
    public static Action<Type, long, long>? Watcher { get; set; }

    public static void Run(Component component, Action<Component> step)
    {
        if (Watcher is not { } watcher)
        {
            component.Guarded(step);
            return;
        }
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        long start = Stopwatch.GetTimestamp();
        component.Guarded(step);
        watcher(component.GetType(), Stopwatch.GetTimestamp() - start, GC.GetAllocatedBytesForCurrentThread() - bytes);
    }
}
