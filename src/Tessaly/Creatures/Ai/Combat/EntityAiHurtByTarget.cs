/*
 * Makes the creature's RevengeTarget its AttackTarget and remembers it in _attacker. While the
 * same attacker stays, ContinueExecuting is false, so the work is done once in StartExecuting.
 */
using Tessaly.Foundation;

namespace Tessaly.Creatures;

/// <summary>Turns on whoever hurt the creature, however far away, and may rally those of its kind.</summary>
public sealed class EntityAiHurtByTarget(Mob entity, bool broadcastTarget) : EntityAiTarget(entity, 16f)
{
    private readonly List<Entity> _nearby = [];
    private LivingEntity? _attacker;

    public override bool ShouldExecute() => IsSuitableTarget(TaskOwner.RevengeTarget);

    public override bool ContinueExecuting() => TaskOwner.RevengeTarget is { } attacker && attacker != _attacker;

    public override void StartExecuting()
    {
        TaskOwner.AttackTarget = _attacker = TaskOwner.RevengeTarget;
        if (broadcastTarget)
            CallForHelp();
    }

    /// <summary>The grudge outlasts the task.</summary>
    public override void ResetTask()
    {
    }

    private void CallForHelp()
    {
        Vector3 p = TaskOwner.Position;
        // The box starts one block wide at the creature and is widened by TargetDistance sideways
        // and 10 up and down.
        AABB earshot = AABB.AABBPool.GetAABB(p.X, p.Y, p.Z, p.X + 1f, p.Y + 1f, p.Z + 1f).Expand(TargetDistance, 10f, TargetDistance);
        MapInstance.GetEntitiesWithinAABB(TaskOwner.GetType(), earshot, _nearby);
        // Those with a target of their own keep it, and an attacker of the same kind isn't set on
        // itself.
        foreach (Mob other in _nearby)
            if (other != _attacker)
                other.AttackTarget ??= _attacker;
        _nearby.Clear();
    }
}
