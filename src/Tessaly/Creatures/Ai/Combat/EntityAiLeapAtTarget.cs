/*
 * Gives a grounded creature one push towards its target, then runs until it is grounded again.
 * ShouldExecute must come first, as it stores the target that StartExecuting reads without a null
 * check.
 */
using Tessaly.Foundation;

namespace Tessaly.Creatures;

/// <summary>Pounces on a target that is two to four blocks away.</summary>
public sealed class EntityAiLeapAtTarget(Mob leaper, float leapMotionY) : EntityAIBase(TaskMutex.Move | TaskMutex.Jump)
{
    private LivingEntity? _leapTarget;

    public override bool ShouldExecute()
    {
        _leapTarget = leaper.AttackTarget;
        return _leapTarget is { IsEntityAlive: true } && leaper.GetDistanceSqrToEntity(_leapTarget) is >= 4f and <= 16f
            && leaper.IsGrounded && Chance.OneIn(5);
    }

    public override bool ContinueExecuting() => !leaper.IsGrounded;

    public override void StartExecuting()
    {
        // Dropping Y before normalizing keeps the level push at 0.4 however high the target
        // stands.
        Vector3 direction = ((_leapTarget!.Position - leaper.Position) with { Y = 0f }).NormalizedOrZero();
        leaper.Motion = (leaper.Motion * 1.2f + direction * 0.4f) with { Y = leapMotionY };
    }
}
