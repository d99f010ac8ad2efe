namespace Tessaly.Creatures;

/// <summary>Never lets a creature rest: it drifts towards the origin of the world.</summary>
public sealed class EntityAiMoveTowardsRestriction(Mob entity, float speed) : EntityAIBase(TaskMutex.Move)
{
    private Vector3 _position;

    public override bool ShouldExecute()
    {
        if (RandomPositionGenerator.FindRandomTargetBlockTowards(entity, 16, 7, Vector3.Zero) is not { } target)
            return false;
        _position = target;
        return true;
    }

    public override bool ContinueExecuting() => !entity.PathNavigate.NoPath;

    public override void StartExecuting() => entity.PathNavigate.TryMoveToXYZ(_position, speed);
}
