/*
 * Makes a hurt creature run, with its speed modifier doubled, to points away from its
 * RevengeTarget. FindEscape stores each point in _position for the move that follows.
 * ContinueExecuting heeds the timer alone, so a creature that finds no further way out still
 * panics until 100 updates are over.
 */
namespace Tessaly.Creatures;

/// <summary>Runs from whoever hurt the creature, for five seconds.</summary>
public sealed class EntityAiPanic(Mob entity, float speed) : EntityAIBase(TaskMutex.Move)
{
    private const int PanicTicks = 100;
    private Vector3 _position;
    private int _panicTimer;

    public override bool ShouldExecute() => FindEscape();

    public override bool ContinueExecuting() => _panicTimer > 0;

    public override void StartExecuting()
    {
        _panicTimer = PanicTicks;
        entity.SpeedModifier = 2f;
        entity.PathNavigate.TryMoveToXYZ(_position, speed);
    }

    public override void UpdateTask()
    {
        _panicTimer--;
        if (entity.PathNavigate.NoPath && FindEscape())
            entity.PathNavigate.TryMoveToXYZ(_position, speed);
    }

    public override void ResetTask() => entity.SpeedModifier = 1f;

    /// <summary>
    /// Reads the attacker's position anew on each call; on failure _position keeps its old value.
    /// </summary>
    private bool FindEscape()
    {
        if (entity.RevengeTarget is not { } attacker
            || RandomPositionGenerator.FindRandomTargetBlockAwayFrom(entity, 9, 4, attacker.Position) is not { } escape)
            return false;
        _position = escape;
        return true;
    }
}
