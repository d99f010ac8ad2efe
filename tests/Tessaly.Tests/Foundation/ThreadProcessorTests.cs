/*
 * Checks the scheduler that runs queued tasks on worker threads or, for Priority.MainThread,
 * within the frames of the application. Tests with workers wait on the scheduler's counters or its
 * idle state, and those with main-thread tasks call Step to let them run. Together they cover
 * order, the time limit of a frame, failing tasks, clearing, shutdown and the rule that there is
 * one scheduler at a time.
 */
using Tessaly.Foundation;
using Priority = Tessaly.Foundation.ThreadProcessor.Priority;
using TaskType = Tessaly.Foundation.ThreadProcessor.TaskType;

namespace Tessaly.Tests.Foundation;

[Collection(ApplicationCollection.Name)]
public sealed class ThreadProcessorTests : IDisposable
{
    /// <summary>
    /// The priorities that run off the main thread. The index into this array also serves as the
    /// row in the table of the first test.
    /// </summary>
    private static readonly Priority[] Workers = [Priority.High, Priority.Normal, Priority.BelowNormal, Priority.Low];

    private readonly TestApplication _application = new();
    /// <summary>
    /// Initializers run from top to bottom, so the application exists before the scheduler joins
    /// its scene.
    /// </summary>
    private readonly ThreadProcessor _processor = new SceneObject("threads").Add<ThreadProcessor>();

    public void Dispose() => _application.Dispose();

    [Fact]
    public void No_task_of_eight_threads_is_lost_and_each_worker_keeps_their_order()
    {
        const int Callers = 8;
        const int TasksEach = 12_500;
        int[,] seen = new int[Workers.Length, Callers];
        int outOfOrder = 0;

        Parallel.For(0, Callers, new ParallelOptions { MaxDegreeOfParallelism = Callers }, caller =>
        {
            for (int i = 0; i < TasksEach; i++)
            {
                int worker = i % Workers.Length;
                // Counts a caller's tasks per worker: i = 9 goes to worker 1 as its number 2,
                // after i = 1 and i = 5.
                int number = i / Workers.Length;
                ThreadProcessor.AddTask(
                    () =>
                    {
                        // No lock is needed as long as one thread serves each priority, because a
                        // row is then touched by that thread alone. The error counter is shared by
                        // all four and needs Interlocked.
                        if (seen[worker, caller]++ != number)
                            Interlocked.Increment(ref outOfOrder);
                    },
                    Workers[worker]);
            }
        });

        Assert.True(SpinWait.SpinUntil(() => _processor.FinishedTasksCount == Callers * TasksEach, TimeSpan.FromSeconds(30)));
        Assert.Equal(0, outOfOrder);
        Assert.Equal(Callers * TasksEach, seen.Cast<int>().Sum());
    }

    [Fact]
    public void A_frame_takes_main_thread_tasks_for_fifteen_milliseconds()
    {
        var clock = new Clock();
        // A clock moved by the tasks themselves makes the time limit independent of the speed of
        // the machine.
        _processor.Clock = clock;
        var done = new List<int>();
        for (int i = 0; i < 20; i++)
        {
            int number = i;
            ThreadProcessor.AddTask(
                () =>
                {
                    done.Add(number);
                    clock.Milliseconds += 4;
                },
                Priority.MainThread);
        }

        _application.Step();
        // Tasks start at 0, 4, 8 and 12 milliseconds. After the fourth the clock shows 16, past
        // the limit of 15, so the other sixteen wait and need four more frames.
        Assert.Equal([0, 1, 2, 3], done);
        _application.Step(frames: 4);
        Assert.Equal(Enumerable.Range(0, 20), done);
    }

    [Fact]
    public void A_failing_task_is_logged_and_the_next_one_runs()
    {
        LoggedErrors.Expect("broken");
        var lines = new List<string>();
        void Listen(string text, string stack, LogKind kind) => lines.Add(text);
        EngineLog.Written += Listen;
        bool called = false;
        ThreadProcessor.AddTask(() => throw new InvalidOperationException("broken"), Priority.MainThread, () => called = true);
        ThreadProcessor.AddTask(() => { }, Priority.MainThread);
        // The first error of a process may take a frame's whole share of time.
        _application.Step(2);
        // Written is static, so a listener left on it would hear the logs of later tests.
        EngineLog.Written -= Listen;

        Assert.StartsWith("ThreadProcessot task exception: System.InvalidOperationException: broken", Assert.Single(lines));
        Assert.False(called);
        // Only the second task counts as finished; the failed one is left out, and its callback
        // has not run.
        Assert.Equal(1, _processor.FinishedTasksCount);
    }

    [Fact]
    public void Clearing_drops_what_it_says_but_never_a_save()
    {
        using var gate = new ManualResetEventSlim();
        var done = new List<string>();
        // Holds the worker at the gate. Once the queue is empty the worker has taken this task,
        // and whatever is added next to its queue stays there to be cleared.
        ThreadProcessor.AddTask(gate.Wait, Priority.BelowNormal);
        SpinWait.SpinUntil(() => _processor.QueuedTasksCount == 0);
        foreach (TaskType type in new[] { TaskType.Default, TaskType.Default, TaskType.AutoSave, TaskType.Save })
            ThreadProcessor.AddTask(() => done.Add(type.ToString()), Priority.BelowNormal, type: type);
        ThreadProcessor.AddTask(() => done.Add("main thread"), Priority.MainThread, type: TaskType.AutoSave);

        _processor.Clear(TaskType.Default);
        // Of the four tasks behind the gate, AutoSave and Save are left. Clear without an argument
        // drops AutoSave too, and the main-thread task does not run afterwards either.
        Assert.Equal(2, _processor.QueuedTasksCount);
        _processor.Clear();
        Assert.Equal(1, _processor.QueuedTasksCount);
        gate.Set();
        // Blocks until the save has run, so the list can be read afterwards.
        _processor.WaitForSaves();
        _application.Step();
        Assert.Equal(["Save"], done);
        Assert.True(_processor.IsIdle);
    }

    [Fact]
    public void It_is_never_idle_while_a_task_passes_from_hand_to_hand()
    {
        for (int round = 0; round < 200; round++)
        {
            bool hasArrived = false;
            // The inner task is queued while the outer one still runs. If the scheduler looked
            // idle between the two, the wait would end early and hasArrived would be false; 200
            // rounds give that gap many chances to show.
            ThreadProcessor.AddTask(() => ThreadProcessor.AddTask(() => hasArrived = true, Priority.High), Priority.Low);
            Assert.True(SpinWait.SpinUntil(() => _processor.IsIdle, TimeSpan.FromMinutes(1)));
            Assert.True(hasArrived);
        }
    }

    [Fact]
    public void The_scheduler_ends_after_its_saves_and_takes_its_threads_along()
    {
        LoggedErrors.Expect("ThreadProcessor is not initialized");
        Thread? worker = null;
        // Keeps the worker busy for a moment, so the save is probably still waiting when the
        // scheduler is destroyed.
        ThreadProcessor.AddTask(() => Thread.Sleep(20), Priority.Low);
        ThreadProcessor.AddTask(() => worker = Thread.CurrentThread, Priority.Low, type: TaskType.Save);

        _processor.SceneObject.DestroyNow();
        // The worker is set only by the save, so DestroyNow must have waited for it.
        Assert.NotNull(worker);
        Assert.Null(ThreadProcessor.Instance);
        Assert.True(worker.Join(TimeSpan.FromSeconds(30)));

        bool hasRun = false;
        // Without a scheduler the task is not kept for later: the expected error is logged and the
        // task never runs.
        ThreadProcessor.AddTask(() => hasRun = true, Priority.MainThread);
        _application.Step();
        Assert.False(hasRun);
    }

    [Fact]
    public void A_second_scheduler_removes_itself()
    {
        var second = new SceneObject("second");
        second.Add<ThreadProcessor>();
        _application.Step();
        Assert.True(second.IsDestroyed);
        Assert.Same(_processor, ThreadProcessor.Instance);
    }

    private sealed class Clock : TimeProvider
    {
        public long Milliseconds { get; set; }

        public override long TimestampFrequency => 1000;

        public override long GetTimestamp() => Milliseconds;
    }
}
