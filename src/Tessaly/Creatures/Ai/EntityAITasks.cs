/*
 * Keeps a creature's tasks in one list and the running ones in another. OnUpdateTasks first stops
 * and starts tasks, or merely resets failing ones, and then updates what the running list holds.
 * Mutex bits tell which tasks clash, and priority tells which of them yields.
 */
namespace Tessaly.Creatures;

/// <summary>Decides in each tick which of a creature's tasks run. Only every third tick starts and removes tasks.</summary>
public sealed class EntityAITasks
{
    public const int UpdateTickPeriod = 3;

    private readonly List<EntityAITaskEntry> _taskEntries = [];
    private readonly List<EntityAITaskEntry> _executingTaskEntries = [];
    private int _tickCount;

    public IReadOnlyList<EntityAITaskEntry> TaskEntries => _taskEntries;

    public void AddTask(int priority, EntityAIBase task)
    {
        _taskEntries.Add(new EntityAITaskEntry(priority, task));
        _executingTaskEntries.EnsureCapacity(_taskEntries.Count);
    }

    public void RemoveTask(EntityAIBase task)
    {
        if (_taskEntries.Find(entry => entry.Action == task) is not { } found)
            return;
        if (_executingTaskEntries.Remove(found))
            task.ResetTask();
        _taskEntries.Remove(found);
    }

    public void OnUpdateTasks()
    {
        // Tests the old count, so the first call chooses, then the fourth and the seventh.
        if (_tickCount++ % UpdateTickPeriod == 0)
            ChooseTasks();
        else
            ResetFailingTasks();
        foreach (EntityAITaskEntry entry in _executingTaskEntries)
            entry.Action.UpdateTask();
    }

    private void ChooseTasks()
    {
        int started = 0;
        foreach (EntityAITaskEntry entry in _taskEntries)
        {
            if (_executingTaskEntries.Contains(entry))
            {
                if (CanUse(entry) && CanContinue(entry))
                    continue;
                entry.Action.ResetTask();
                _executingTaskEntries.Remove(entry);
            }
            // CanUse comes first because ShouldExecute may count down a delay or choose a goal,
            // which a blocked task doesn't do. A task stopped just above may start again here.
            if (!CanUse(entry) || !entry.Action.ShouldExecute())
                continue;
            // New entries go to the end, so the last ones, as many as were started, are those to
            // start below.
            _executingTaskEntries.Add(entry);
            started++;
        }
        // New tasks start only now, so that the reset of one that they pushed out can't undo their start.
        for (int i = _executingTaskEntries.Count - started; i < _executingTaskEntries.Count; i++)
            _executingTaskEntries[i].Action.StartExecuting();
    }

    /// <summary>
    /// A reset entry stays in the running list and still gets updates until ChooseTasks visits it
    /// and may drop it.
    /// </summary>
    private void ResetFailingTasks()
    {
        foreach (EntityAITaskEntry entry in _executingTaskEntries)
            if (!CanContinue(entry))
                entry.Action.ResetTask();
    }

    /// <summary>A running task keeps out those that need the same and are no more important.</summary>
    private bool CanUse(EntityAITaskEntry entry)
    {
        // While a Move task of priority 2 runs, another of priority 2 is refused but one of
        // priority 1 gets in; the old one then fails this test when it is next visited.
        foreach (EntityAITaskEntry other in _executingTaskEntries)
            if (other != entry && entry.Priority >= other.Priority && !AreTasksCompatible(entry, other))
                return false;
        return true;
    }

    private static bool CanContinue(EntityAITaskEntry entry) => entry.Action.ContinueExecuting();

    private static bool AreTasksCompatible(EntityAITaskEntry a, EntityAITaskEntry b) =>
        (a.Action.MutexBits & b.Action.MutexBits) == TaskMutex.None;
}
