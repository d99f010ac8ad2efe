using System.Diagnostics;

namespace Engine;

/// <summary>Finds out which components a frame's time and garbage go to. The benchmarks switch it on.</summary>
internal readonly ref struct StepWatch
{
    private readonly Component? _component;
    private readonly long _bytes;
    private readonly long _start;

    /// <summary>Charges a component with all that happens until the watch is disposed.</summary>
    public StepWatch(Component component)
    {
        if (Watcher != null)
            (_component, _bytes, _start) = (component, GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());
    }

    /// <summary>Hears of each step of a frame or a routine: the component's type, the time in stopwatch ticks and the bytes of garbage.</summary>
    public static Action<Type, long, long>? Watcher { get; set; }

    public void Dispose()
    {
        if (_component != null)
            Watcher?.Invoke(_component.GetType(), Stopwatch.GetTimestamp() - _start, GC.GetAllocatedBytesForCurrentThread() - _bytes);
    }
}
