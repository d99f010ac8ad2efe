namespace Tessaly.Creatures;

/// <summary>A harmless wanderer that runs away when it is hurt. Its kinds differ only in their rows of the table.</summary>
public abstract class Pet(MobTemplate template) : Mob(template)
{
    protected override void AddTasks()
    {
        Tasks.AddTask(0, new EntityAiSwimming(this));
        Tasks.AddTask(1, new EntityAiPanic(this, 0.48f));
        Tasks.AddTask(2, new EntityAiWander(this, 0.25f));
        Tasks.AddTask(3, new EntityAiWatchClosest(this, typeof(Player), 6f));
        Tasks.AddTask(4, new EntityAiLookIdle(this));
    }
}
