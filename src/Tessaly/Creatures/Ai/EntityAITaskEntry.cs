namespace Tessaly.Creatures;

/// <summary>A task with its priority; the smaller number is the more important.</summary>
public sealed class EntityAITaskEntry(int priority, EntityAIBase action)
{
    public int Priority => priority;

    public EntityAIBase Action => action;
}
