using System.Diagnostics;

namespace Tessaly.Foundation;

/// <summary>
/// Runs the game's longer work on four threads, one for each priority, and hands what touches the scene back to the main
/// thread, a few milliseconds of it in each frame.
/// </summary>
public sealed class ThreadProcessor : Component
{
    public enum Priority
    {
        MainThread = -1,
        High = 0,
        Normal = 1,
        BelowNormal = 2,
        Low = 3,
    }

    public enum TaskType
    {
        Default = 0,
        AutoSave = 1,

        /// <summary>Writes what would otherwise be lost: no <see cref="Clear()"/> drops it, nor does the scheduler's end.</summary>
        Save = 2,
    }

    /// <summary>The longest that queued tasks hold up a frame, unless one of them is longer.</summary>
    public const int MainThreadTasksTimeout = 15;

    private static Thread? _mainThread;

    /// <summary>The scheduler whose worker this thread is.</summary>
    [ThreadStatic]
    private static ThreadProcessor? _own;

    /// <summary>How long the end waits for tasks that run.</summary>
    private static readonly TimeSpan LongestTask = TimeSpan.FromSeconds(10);

    private readonly ThreadProcess[] _threads = new ThreadProcess[4];
    private readonly Queue<InputTask> _inputMainThread = new();
    private readonly object _saves = new();
    private volatile bool _isTerminated;
    private long _runThreadsCounter;
    private int _pendingSaves;
    private int _finishedTasksCount;
    private int _openTasks;

    public static ThreadProcessor? Instance => One<ThreadProcessor>.Instance;

    /// <summary>True on the thread that steps the application. Before the first scheduler there is no other thread.</summary>
    public static bool IsMainThread => _mainThread == null || _mainThread == Thread.CurrentThread;

    /// <summary>The scheduler has ended, and every save that it accepted is written.</summary>
    public event Action? AfterLastTask;

    public int FinishedTasksCount
    {
        get => Volatile.Read(ref _finishedTasksCount);
        set => Volatile.Write(ref _finishedTasksCount, value);
    }

    /// <summary>A momentary figure.</summary>
    public int QueuedTasksCount => _threads.Sum(worker => worker.Input.Count) + _inputMainThread.Count;

    /// <summary>True while any thread has something to do.</summary>
    public bool IsBusy => Interlocked.Read(ref _runThreadsCounter) > 0;

    /// <summary>No task waits or runs. The two figures above can't tell: between the looks at them, a task may pass from one to the other.</summary>
    public bool IsIdle => Volatile.Read(ref _openTasks) == 0;

    /// <summary>Measures the frame's share of queued tasks.</summary>
    internal TimeProvider Clock { get; set; } = TimeProvider.System;

    /// <summary>Queues a task. Its errors go to the log, and then its callback isn't called.</summary>
    /// <returns>False when there is no scheduler: the task will never run.</returns>
    public static bool AddTask(
        Action task, Priority priority = Priority.Normal, Action? completeCallback = null, TaskType type = TaskType.Default)
    {
        // What a worker still does after the end of its scheduler is no business of the next game's.
        ThreadProcessor? live = Instance;
        if (_own != null && _own != live)
            return false;
        if (live?.TryAdd(priority, new InputTask(task, completeCallback, type)) == true)
            return true;
        // For a worker it has ended just now.
        if (_own == null)
            EngineLog.Error("ThreadProcessor is not initialized  yet");
        return false;
    }

    /// <summary>Does what touches the scene: at once on the main thread, and queued from any other.</summary>
    public static void OnMainThread(Action work)
    {
        if (IsMainThread)
            work();
        else
            AddTask(work, Priority.MainThread);
    }

    /// <summary>Drops every queued task but the saves.</summary>
    public void Clear() => Clear(static _ => true);

    /// <summary>Drops the queued tasks of one type, and with them all that wait for the main thread. Saves stay.</summary>
    public void Clear(TaskType type) => Clear(task => task.Type == type);

    /// <summary>Returns once every queued <see cref="TaskType.Save"/> has run. Not for the workers themselves.</summary>
    public void WaitForSaves()
    {
        lock (_saves)
            while (_pendingSaves > 0)
                Monitor.Wait(_saves);
    }

    protected override void OnCreated()
    {
        if (!One.TryClaim(this))
        {
            SceneObject.Destroy();
            return;
        }

        AtEnd(StopWorkers);
        _mainThread = Thread.CurrentThread;
        for (int i = 0; i < _threads.Length; i++)
            _threads[i] = new ThreadProcess((Priority)i, WorkerThread);
        foreach (ThreadProcess worker in _threads)
            worker.Start();
    }

    protected override void OnFrame()
    {
        if (_inputMainThread.Count == 0)
            return;
        Interlocked.Increment(ref _runThreadsCounter);
        long start = Clock.GetTimestamp();
        while (Clock.GetElapsedTime(start).TotalMilliseconds < MainThreadTasksTimeout && TryTake(_inputMainThread, out InputTask task))
            Run(task);
        Interlocked.Decrement(ref _runThreadsCounter);
    }

    private void StopWorkers()
    {
        lock (_saves)
            _isTerminated = true;
        foreach (ThreadProcess worker in _threads)
            worker.Wake();
        // Workers die with the process, so what they still have to write comes first.
        while (TryTake(_inputMainThread, out InputTask task))
            if (task.Type == TaskType.Save)
                Run(task);
        WaitForSaves();
        // Nobody may reach into a scene that is gone, or into the next one.
        long start = Stopwatch.GetTimestamp();
        foreach (ThreadProcess worker in _threads)
            if (!worker.Join(LongestTask - Stopwatch.GetElapsedTime(start)))
                EngineLog.Warning($"A task of the {worker.Priority} worker goes on after the end.");
        AfterLastTask?.Invoke();
    }

    private bool TryAdd(Priority priority, InputTask task)
    {
        if (task.Type != TaskType.Save)
        {
            if (!_isTerminated)
                Enqueue(priority, task);
            return !_isTerminated;
        }

        // A save that is accepted is written: the scheduler can't end between the two steps.
        lock (_saves)
        {
            if (_isTerminated)
                return false;
            _pendingSaves++;
            Enqueue(priority, task);
            return true;
        }
    }

    private void Enqueue(Priority priority, InputTask task)
    {
        Interlocked.Increment(ref _openTasks);
        if (priority == Priority.MainThread)
            lock (_inputMainThread)
                _inputMainThread.Enqueue(task);
        else
            _threads[(int)priority].Add(task);
    }

    private static bool TryTake(Queue<InputTask> queue, out InputTask task)
    {
        // The first look needs no lock: whoever adds a task wakes the worker afterwards.
        task = default;
        if (queue.Count == 0)
            return false;
        lock (queue)
            return queue.TryDequeue(out task);
    }

    private void WorkerThread(ThreadProcess worker)
    {
        _own = this;
        Interlocked.Increment(ref _runThreadsCounter);
        while (true)
        {
            // Asked before the queue is looked at: after the end no save is added, so an empty queue stays empty.
            bool isEnding = _isTerminated;
            if (TryTake(worker.Input, out InputTask task))
            {
                if (_isTerminated && task.Type != TaskType.Save)
                    continue;
                SetLowerWorkers(worker.Priority, ThreadPriority.Lowest);
                Run(task);
                SetLowerWorkers(worker.Priority, ThreadPriority.Normal);
                continue;
            }

            Interlocked.Decrement(ref _runThreadsCounter);
            if (isEnding)
                return;
            worker.Wait();
            Interlocked.Increment(ref _runThreadsCounter);
        }
    }

    private void Run(InputTask task)
    {
        try
        {
            task.Task();
            Interlocked.Increment(ref _finishedTasksCount);
            task.CompleteCallback?.Invoke();
        }
        catch (Exception error)
        {
            EngineLog.Error("ThreadProcessot task exception: " + error);
        }
        finally
        {
            Interlocked.Decrement(ref _openTasks);
            if (task.Type == TaskType.Save)
                FinishSave();
        }
    }

    private void Clear(Func<InputTask, bool> isDropped)
    {
        lock (_inputMainThread)
            Drop(_inputMainThread, static _ => true);
        foreach (ThreadProcess worker in _threads)
        {
            lock (worker.Input)
                Drop(worker.Input, isDropped);
            worker.SetThreadPriority(ThreadPriority.Lowest);
        }
    }

    private void Drop(Queue<InputTask> queue, Func<InputTask, bool> isDropped)
    {
        for (int i = queue.Count; i > 0; i--)
            if (queue.Dequeue() is var task && (task.Type == TaskType.Save || !isDropped(task)))
                queue.Enqueue(task);
            else
                Interlocked.Decrement(ref _openTasks);
    }

    private void SetLowerWorkers(Priority priority, ThreadPriority threadPriority)
    {
        for (int i = (int)priority + 1; i < _threads.Length; i++)
            _threads[i].SetThreadPriority(threadPriority);
    }

    private void FinishSave()
    {
        lock (_saves)
        {
            _pendingSaves--;
            Monitor.PulseAll(_saves);
        }
    }

    private readonly record struct InputTask(Action Task, Action? CompleteCallback, TaskType Type);

    /// <summary>One thread with its queue. The queue is the lock that guards it.</summary>
    private sealed class ThreadProcess
    {
        private readonly AutoResetEvent _inputPresent = new(false);
        private readonly Thread _thread;

        public ThreadProcess(Priority priority, Action<ThreadProcess> body)
        {
            Priority = priority;
            _thread = new Thread(() => body(this)) { IsBackground = true, Name = priority.ToString() };
        }

        public Priority Priority { get; }

        public Queue<InputTask> Input { get; } = new();

        public void Start() => _thread.Start();

        public void Add(InputTask task)
        {
            lock (Input)
                Input.Enqueue(task);
            Wake();
        }

        public void Wake() => _inputPresent.Set();

        public void Wait() => _inputPresent.WaitOne();

        public bool Join(TimeSpan limit) => _thread.Join(limit > TimeSpan.Zero ? limit : TimeSpan.Zero);

        public void SetThreadPriority(ThreadPriority priority)
        {
            try
            {
                _thread.Priority = priority;
            }
            catch (ThreadStateException)
            {
                // The scheduler has ended, and this thread with it.
            }
        }
    }
}
