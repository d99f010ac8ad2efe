/*
 * Pins down which calls EntityAITasks makes on its tasks, and in which order. Add registers a Task
 * that writes each start, reset and update into the shared list, and Step empties that list, runs
 * one tick and returns what was written. The results depend on how many ticks have passed, so the
 * number of Step calls before a check matters.
 */
using Tessaly.Creatures;

namespace Tessaly.Tests.Creatures;

public sealed class SchedulerTests
{
    private readonly EntityAITasks _tasks = new();
    private readonly List<string> _calls = [];

    [Fact]
    public void A_failing_task_is_reset_in_every_tick_but_removed_and_started_only_in_every_third()
    {
        Task task = Add("a", 1, TaskMutex.Move);
        Assert.Equal("start a, update a", Step());
        task.IsPossible = false;
        // Tasks are chosen in ticks 1, 4 and 7. The failure in ticks 2 and 3 only resets the task,
        // which is still updated; tick 4 removes it. Possible again from tick 5, it has to wait
        // for tick 7.
        Assert.Equal(["reset a, update a", "reset a, update a", "reset a"], [Step(), Step(), Step()]);
        task.IsPossible = true;
        Assert.Equal(["", "", "start a, update a"], [Step(), Step(), Step()]);
    }

    /// <summary>
    /// A lower number is more important. Priority 1 displaces the old 5, an equal 5 doesn't, and 9
    /// runs beside it because Look and Move don't overlap.
    /// </summary>
    [Theory]
    [InlineData(1, TaskMutex.Move, "reset old, start new, update new")]
    [InlineData(5, TaskMutex.Move | TaskMutex.Look, "update old")]
    [InlineData(9, TaskMutex.Look, "start new, update old, update new")]
    public void Only_a_more_important_task_pushes_out_one_that_needs_the_same(int priority, TaskMutex mutex, string expected)
    {
        Task newcomer = Add("new", priority, mutex);
        newcomer.IsPossible = false;
        Add("old", 5, TaskMutex.Move);
        // Three ticks let the old task start alone and make the next Step a tick in which tasks
        // are chosen.
        for (int i = 0; i < 3; i++)
            Step();
        newcomer.IsPossible = true;
        Assert.Equal(expected, Step());
    }

    private Task Add(string name, int priority, TaskMutex mutex)
    {
        var task = new Task(name, mutex, _calls);
        _tasks.AddTask(priority, task);
        return task;
    }

    private string Step()
    {
        _calls.Clear();
        _tasks.OnUpdateTasks();
        return string.Join(", ", _calls);
    }

    private sealed class Task(string name, TaskMutex mutex, List<string> calls) : EntityAIBase(mutex)
    {
        public bool IsPossible { get; set; } = true;

        public override bool ShouldExecute() => IsPossible;

        public override void StartExecuting() => calls.Add($"start {name}");

        public override void ResetTask() => calls.Add($"reset {name}");

        public override void UpdateTask() => calls.Add($"update {name}");
    }
}
