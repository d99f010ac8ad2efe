namespace Tessaly.Creatures;

/// <summary>A wild animal: it hunts the player in the dark, and in any light whoever hurt it.</summary>
public abstract class PassiveMob(MobTemplate template) : AnimalEntity(template)
{
    /// <summary>It hunts the player.</summary>
    public bool IsAngry => AttackTarget is Player;

    public override AgeableEntity? CreateChild(AgeableEntity partner) => null;

    public override void AttackEntityAsMob(LivingEntity target)
    {
        PlayAttackAnimation();
        PlayAttackSound();
        base.AttackEntityAsMob(target);
    }

    protected void AddHuntingTasks(float speed, bool callsForHelp)
    {
        Tasks.AddTask(1, new EntityAiSwimming(this));
        Tasks.AddTask(3, new EntityAiLeapAtTarget(this, 0.4f));
        Tasks.AddTask(4, new EntityAiAttackOnCollide(this, speed, findIfCantSeen: true));
        TargetTasks.AddTask(1, new EntityAiHurtByTarget(this, callsForHelp));
        TargetTasks.AddTask(2, new EntityAiNearestAttackableTargetByLightLevel(this, distance: 16f, lightLevel: 9));
    }
}
