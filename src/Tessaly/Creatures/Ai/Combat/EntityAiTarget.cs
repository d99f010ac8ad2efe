namespace Tessaly.Creatures;

/// <summary>Chooses whom a creature attacks, and holds the target while it lives and stays in range.</summary>
public abstract class EntityAiTarget(Mob taskOwner, float targetDistance) : EntityAIBase(TaskMutex.Move)
{
    protected Mob TaskOwner => taskOwner;

    protected float TargetDistance => targetDistance;

    protected float TargetDistanceSqr => targetDistance * targetDistance;

    public override bool ContinueExecuting() =>
        taskOwner.AttackTarget is { IsEntityAlive: true } target && taskOwner.GetDistanceSqrToEntity(target) <= TargetDistanceSqr;

    public override void ResetTask() => taskOwner.AttackTarget = null;

    protected bool IsSuitableTarget(LivingEntity? candidate) => candidate is { IsEntityAlive: true } && candidate != taskOwner;
}
