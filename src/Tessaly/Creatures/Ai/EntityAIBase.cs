using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>One thing that a creature may be doing. Its scheduler may update and reset it again after a reset.</summary>
public abstract class EntityAIBase(TaskMutex mutexBits)
{
    /// <summary>What the task occupies while it runs.</summary>
    public TaskMutex MutexBits { get; } = mutexBits;

    protected static Map MapInstance => Entity.Map!;

    /// <summary>Whether the idle task may start now. It may choose its goal here, or count down a delay.</summary>
    public abstract bool ShouldExecute();

    public virtual bool ContinueExecuting() => ShouldExecute();

    public virtual void StartExecuting()
    {
    }

    public virtual void ResetTask()
    {
    }

    public virtual void UpdateTask()
    {
    }
}
