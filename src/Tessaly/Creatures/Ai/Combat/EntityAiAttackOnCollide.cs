using Tessaly.Foundation;

namespace Tessaly.Creatures;

/// <summary>Runs at the creature's target and strikes it once a second.</summary>
/// <param name="attacker">Who strikes.</param>
/// <param name="speed">How fast it runs.</param>
/// <param name="findIfCantSeen">The chase goes on without a path.</param>
/// <param name="targetType">The only kind that is chased, or null for any.</param>
public sealed class EntityAiAttackOnCollide(Mob attacker, float speed, bool findIfCantSeen, Type? targetType = null)
    : EntityAIBase(TaskMutex.Move | TaskMutex.Look)
{
    private const int AttackPeriod = 20;
    private const float ReachInWidths = 2.2f;
    private const float LastStep = 1.75f;
    private const float Closest = 0.25f;

    private LivingEntity? _entityTarget;
    private PathEntity? _entityPathEntity;
    private int _attackTick;
    private int _changePathCounter;
    private bool _isClosingIn;

    public override bool ShouldExecute()
    {
        if (attacker.AttackTarget is not { IsEntityAlive: true } target || (targetType != null && target.GetType() != targetType))
            return false;
        _entityTarget = target;
        _entityPathEntity = attacker.PathNavigate.GetPathToEntityLiving(target);
        return _entityPathEntity != null;
    }

    public override bool ContinueExecuting() =>
        attacker.AttackTarget != null && _entityTarget is { IsEntityAlive: true }
        && (findIfCantSeen || _isClosingIn || !attacker.PathNavigate.NoPath);

    public override void StartExecuting()
    {
        attacker.PathNavigate.SetPath(_entityPathEntity, speed);
        _changePathCounter = 0;
    }

    public override void UpdateTask()
    {
        if (_entityTarget is not { } target)
            return;
        attacker.LookHelper.SetLookPositionWithEntity(target, 30f, 30f);
        float distanceSqr = attacker.GetDistanceSqrToEntity(target);
        float reach = ReachInWidths * attacker.Width;
        bool isInReach = distanceSqr <= reach * reach && CanTouch(target);
        // A path ends up to 1.7 blocks from its target, which is beyond the arm of a slim attacker or behind a corner.
        float lastStep = MathF.Max(LastStep, reach);
        _isClosingIn = !isInReach && distanceSqr < lastStep * lastStep;
        if (_isClosingIn)
            CloseIn(target);
        else
            Chase(target);

        _attackTick = Math.Max(0, _attackTick - 1);
        if (!isInReach || _attackTick > 0)
            return;
        _attackTick = AttackPeriod;
        attacker.AttackEntityAsMob(target);
    }

    public override void ResetTask()
    {
        _entityTarget = null;
        attacker.PathNavigate.ClearPathEntity();
    }

    /// <summary>No blow goes through a wall or a floor. Heads may meet over a fence, and bodies beneath a low ceiling.</summary>
    private bool CanTouch(LivingEntity target)
    {
        AABB own = attacker.BoundingBox, other = target.BoundingBox;
        return MapInstance.IsWayFree(own.Center, other.Center)
            || MapInstance.IsWayFree(own.Center with { Y = own.MaxY }, other.Center with { Y = other.MaxY });
    }

    private void Chase(LivingEntity target)
    {
        if (--_changePathCounter > 0)
            return;
        _changePathCounter = Chance.Range(4, 11);
        attacker.PathNavigate.TryMoveToEntityLiving(target, speed);
    }

    private void CloseIn(LivingEntity target)
    {
        attacker.PathNavigate.SetPath(null, speed);
        attacker.MoveHelper.SetMoveTo(target.Position, speed, Closest);
        _changePathCounter = 0;
    }
}
