/*
 * Collects what frames cost the calling thread and prints it phase by phase. Measure runs one
 * frame between two readings of the clocks and counters, while StepWatch and other callers report
 * parts of it through Note. Those parts name the causes of the slowest frames and feed the garbage
 * totals. Print reports the frames since the last Print, then empties the log and takes new
 * baselines for the process-wide counters.
 */
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Bench;

/// <summary>Notes what each frame costs the main thread, and tells where the worst ones spent it.</summary>
internal sealed class FrameLog
{
    private const int WorstShown = 3;
    private const int CausesShown = 4;
    /// <summary>
    /// Holds the parts of one frame, as the next Measure clears it; _garbage sums their bytes until
    /// Print.
    /// </summary>
    private readonly Dictionary<string, (long Ticks, long Bytes)> _steps = [];
    private readonly Dictionary<string, long> _garbage = [];
    private readonly List<Frame> _frames = [];
    /// <summary>
    /// Ordered by work time, so the mildest of the kept frames comes out first and is the one to
    /// drop.
    /// </summary>
    private readonly PriorityQueue<string, double> _worst = new();

    /// <summary>
    /// These counters are as of the last Print. They start at zero, so the first report covers
    /// everything since the process began.
    /// </summary>
    private long _allocated;
    private int _collections;
    private int _fullCollections;
    private TimeSpan _processorTime;

    /// <summary>
    /// The watcher is static, so a later FrameLog takes the reports over from an earlier one.
    /// </summary>
    public FrameLog() => StepWatch.Watcher = (type, ticks, bytes) => Note(type.Name, ticks, bytes);

    /// <summary>Adds to what a part of the present frame cost.</summary>
    public void Note(string part, long ticks, long bytes)
    {
        // The reference points into the dictionary, so both sums change in place; a new part
        // starts at zero.
        ref (long Ticks, long Bytes) sum = ref CollectionsMarshal.GetValueRefOrAddDefault(_steps, part, out _);
        sum.Ticks += ticks;
        sum.Bytes += bytes;
    }

    /// <summary>Runs one frame. Its own work is the time that the thread really ran: on a busy machine others take turns.</summary>
    public void Measure(Action frame)
    {
        _steps.Clear();
        TimeSpan pauses = GC.GetTotalPauseDuration();
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        long start = Stopwatch.GetTimestamp();
        double busy = ThreadTime;
        frame();
        busy = ThreadTime - busy;
        double passed = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        double pause = (GC.GetTotalPauseDuration() - pauses).TotalMilliseconds;

        // This comes after the readings, so the log's own work and garbage don't count towards the
        // frame.
        foreach ((string part, (_, long partBytes)) in _steps)
            CollectionsMarshal.GetValueRefOrAddDefault(_garbage, part, out _) += partBytes;
        _frames.Add(new Frame(busy, passed, pause, bytes));
        // With 8, 12 and 20 ms kept, a frame of 8 ms or less ends here and saves building the
        // text; one of 10 ms goes in and pushes out the 8.
        if (_worst.Count == WorstShown && _worst.TryPeek(out _, out double least) && busy <= least)
            return;
        string causes = string.Join(", ", _steps.OrderByDescending(static step => step.Value.Ticks).Take(CausesShown)
            .Select(static step => $"{step.Key} {step.Value.Ticks * 1000d / Stopwatch.Frequency:0.0}"));
        _worst.Enqueue($"frame {_frames.Count}: {busy:0.0} ms of work in {passed:0.0} ms, collector {pause:0.0} ms: {causes}", busy);
        if (_worst.Count > WorstShown)
            _worst.Dequeue();
    }

    /// <summary>Prints the distribution and starts anew.</summary>
    public void Print(string title)
    {
        double megabytes = (GC.GetTotalAllocatedBytes() - _allocated) / 1e6;
        (int collections, int full) = (GC.CollectionCount(0) - _collections, GC.CollectionCount(2) - _fullCollections);
        // At least one frame must have been measured: the last entry is read, and sums are divided
        // by the count.
        double[] busy = [.. _frames.Select(static frame => frame.Busy).Order()];
        long[] bytes = [.. _frames.Select(static frame => frame.Bytes).Order()];
        Console.WriteLine($"{title}: {busy.Length} frames; work in ms: median {At(busy, 0.5):0.00}, 95% {At(busy, 0.95):0.00}, "
            + $"99% {At(busy, 0.99):0.00}, worst {busy[^1]:0.00}; "
            + $"{busy.Count(static ms => ms > 4d)} over 4 ms, {busy.Count(static ms => ms > 16d)} over 16 ms");
        Console.WriteLine($"  garbage in bytes a frame: median {At(bytes, 0.5)}, mean {bytes.Average():0}, most {bytes[^1]}: "
            + string.Join(", ", _garbage.Where(static part => part.Value > 0).OrderByDescending(static part => part.Value).Take(8)
                .Select(part => $"{part.Key} {part.Value / busy.Length}")));
        double processor = (Environment.CpuUsage.TotalTime - _processorTime).TotalMilliseconds / busy.Length;
        Console.WriteLine($"  all threads: {processor:0.0} ms of work a frame, {megabytes:0.0} MB of garbage, "
            + $"{collections} collections, {full} of them full; heap {GC.GetTotalMemory(false) / 1e6:0} MB");
        // Goes from the mildest to the worst and leaves the queue empty for the next phase.
        while (_worst.TryDequeue(out string? line, out _))
            Console.WriteLine("  " + line);
        _frames.Clear();
        _garbage.Clear();
        (_allocated, _collections, _fullCollections) = (GC.GetTotalAllocatedBytes(), GC.CollectionCount(0), GC.CollectionCount(2));
        _processorTime = Environment.CpuUsage.TotalTime;
    }

    /// <summary>
    /// Rounds the rank down: with 100 values and a part of 0.95 it takes index 94, since 0.95 * 99
    /// is 94.05. The array must be sorted and not empty.
    /// </summary>
    private static T At<T>(T[] sorted, double part) => sorted[(int)(part * (sorted.Length - 1))];

    private static double ThreadTime
    {
        get
        {
            const int threadClock = 3;
            // Elsewhere the wall clock stands in, so time spent waiting counts as work there.
            if (!OperatingSystem.IsLinux())
                return Stopwatch.GetTimestamp() * 1000d / Stopwatch.Frequency;
            ReadClock(threadClock, out TimeValue time);
            return time.Seconds * 1000d + time.Nanoseconds / 1e6;
        }
    }

    [DllImport("libc", EntryPoint = "clock_gettime")]
    private static extern int ReadClock(int clock, out TimeValue time);

    /// <summary>
    /// Order and size of the fields must match what clock_gettime writes: two 64-bit numbers on
    /// 64-bit Linux.
    /// </summary>
    private readonly record struct TimeValue(long Seconds, long Nanoseconds);

    private readonly record struct Frame(double Busy, double Passed, double Pause, long Bytes);
}
