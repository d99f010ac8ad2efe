using Tessaly.Foundation;

namespace Tessaly.Creatures;

/// <summary>Strolls to some place nearby, about every twelve seconds.</summary>
public sealed class EntityAiWander(Mob entity, float speed) : EntityAIBase(TaskMutex.Move)
{
    private const int StuckCheckPeriod = 10;
    private Vector3 _position;
    private Vector3 _prevPosition;
    private int _ticks;

    public override bool ShouldExecute()
    {
        if (!Chance.OneIn(80) || RandomPositionGenerator.FindRandomTarget(entity, 10, 7) is not { } target)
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
