using Tessaly.Foundation;

namespace Tessaly.Creatures;

/// <summary>Strolls to some place nearby, as a rule about every twelve seconds.</summary>
/// <param name="entity">The stroller.</param>
/// <param name="speed">How fast it walks.</param>
/// <param name="rest">It sets out once in so many times.</param>
public sealed class EntityAiWander(Mob entity, float speed, int rest = 80) : EntityAIBase(TaskMutex.Move)
{
    private const int StuckCheckPeriod = 10;
    private Vector3 _position;
    private Vector3 _prevPosition;
    private int _ticks;

    public override bool ShouldExecute()
    {
        if (!Chance.OneIn(rest) || RandomPositionGenerator.FindRandomTarget(entity, 10, 7) is not { } target)
            return false;
        _position = target;
        return true;
    }

    public override bool ContinueExecuting() => !entity.PathNavigate.NoPath;

    public override void StartExecuting()
    {
        Logger.Log(Logger.LogComponents.Mobs, "Start AIWander: (", entity.SceneObject.Name, ")");
        entity.PathNavigate.TryMoveToXYZ(_position, speed);
        _prevPosition = entity.Position;
        // A check in the first tick would take a creature that hasn't moved yet for one that is stuck.
        _ticks = 0;
    }

    public override void UpdateTask()
    {
        if (++_ticks < StuckCheckPeriod)
            return;
        _ticks = 0;
        if (entity.Position.EqualToByPrecision(_prevPosition, 0.01f))
            entity.PathNavigate.ClearPathEntity();
        _prevPosition = entity.Position;
    }
}
