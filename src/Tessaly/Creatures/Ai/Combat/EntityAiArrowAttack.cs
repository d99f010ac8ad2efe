/*
 * Drives a mob towards its attack target and fires through the shooter whenever a countdown hits
 * zero. Each tick steers first, then turns the head, then counts down. ResetTask clears the target
 * and both counters for the next run.
 */
namespace Tessaly.Creatures;

/// <summary>Comes within range of the target, stands, and shoots the more often the nearer it is.</summary>
public sealed class EntityAiArrowAttack(
    IRangedAttackMob shooter, float speed, int minRangedAttackTime, int maxRangedAttackTime, float attackDistance)
    : EntityAIBase(TaskMutex.Move | TaskMutex.Look)
{
    private const int TicksBeforeStanding = 20;

    private readonly Mob _entityHost =
        shooter as Mob ?? throw new ArgumentException("ArrowAttackGoal requires Mob implements RangedAttackMob");

    private LivingEntity? _attackTarget;
    /// <summary>
    /// Below zero no shot is due: the first tick only sets a delay.
    /// </summary>
    private int _rangedAttackTime = -1;
    private int _clearPathTicks;

    public override bool ShouldExecute() => (_attackTarget = _entityHost.AttackTarget) is { IsEntityAlive: true };

    /// <summary>
    /// With the target gone the task still lasts until the path is walked, so UpdateTask has to
    /// cope with null.
    /// </summary>
    public override bool ContinueExecuting() => ShouldExecute() || !_entityHost.PathNavigate.NoPath;

    public override void UpdateTask()
    {
        if (_attackTarget is not { } target)
            return;
        float distance = Vector3.Distance(_entityHost.Position, target.Position with { Y = target.BoundingBox.MinY });
        KeepInRange(target, distance);
        _entityHost.LookHelper.SetLookPositionWithEntity(target, 30f, 30f);

        // Out of range at zero the shot is lost; the next tick reaches -1 and sets a new delay.
        if (--_rangedAttackTime > 0 || (_rangedAttackTime == 0 && distance > attackDistance))
            return;
        // Through the walls of a house it would only hit the flock beside it.
        if (_rangedAttackTime == 0 && _entityHost.EntitySenses.CanSee(target))
            shooter.AttackEntityWithRangedAttack(target);
        // With times 20 and 60, a target at half the attack distance gives 40 ticks.
        _rangedAttackTime = (int)(minRangedAttackTime + distance / attackDistance * (maxRangedAttackTime - minRangedAttackTime));
    }

    public override void ResetTask()
    {
        _entityHost.SpeedModifier = 1f;
        _attackTarget = null;
        _clearPathTicks = 0;
        _rangedAttackTime = -1;
    }

    private void KeepInRange(LivingEntity target, float distance)
    {
        // Counts ticks since the start, so a mob already in range still walks on at first.
        _clearPathTicks++;
        if (distance > attackDistance)
        {
            _entityHost.SpeedModifier = 2f;
            _entityHost.PathNavigate.TryMoveToEntityLiving(target, speed);
        }
        else if (_clearPathTicks >= TicksBeforeStanding)
        {
            _entityHost.SpeedModifier = 1f;
            _entityHost.PathNavigate.ClearPathEntity();
        }
    }
}
