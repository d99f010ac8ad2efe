namespace Tessaly.Creatures;

/// <summary>Whoever hurts one has the whole pack to deal with.</summary>
public sealed class Wolf(MobTemplate template) : PassiveMob(template)
{
    protected override void AddTasks()
    {
        AddHuntingTasks(MoveSpeed * 1.4f, callsForHelp: true);
        Tasks.AddTask(6, new EntityAiMate(this, MoveSpeed));
        Tasks.AddTask(7, new EntityAiWander(this, MoveSpeed));
        Tasks.AddTask(9, new EntityAiWatchClosest(this, typeof(Player), 8f));
        Tasks.AddTask(9, new EntityAiLookIdle(this));
    }
}
