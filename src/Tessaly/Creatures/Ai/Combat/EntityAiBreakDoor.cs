using Tessaly.Sounds;

namespace Tessaly.Creatures;

/// <summary>Breaks a closed wooden door after twelve seconds in front of it.</summary>
public sealed class EntityAiBreakDoor(Mob entity) : EntityAiDoorInteract(entity)
{
    private const int BreakingTicks = 240;
    private const float ReachSqr = 2f * 2f;
    private int _breakingTime;

    private bool IsDoorClosed => MapInstance.GetBlock(DoorCell) == TargetDoor && TargetDoor!.IsInTheWay(MapInstance, DoorCell);

    /// <summary>A stroll is no reason: it would let the flock out while nobody is near.</summary>
    public override bool ShouldExecute() => Owner.AttackTarget != null && base.ShouldExecute() && IsDoorClosed;

    public override bool ContinueExecuting() =>
        _breakingTime <= BreakingTicks && Owner.GetDistanceSqr(-DoorCell.X, DoorCell.Y, DoorCell.Z) < ReachSqr && IsDoorClosed;

    public override void StartExecuting()
    {
        base.StartExecuting();
        _breakingTime = 0;
    }

    public override void UpdateTask()
    {
        base.UpdateTask();
        // The door may have been opened, or exchanged for one of iron, since the last full check.
        if (++_breakingTime != BreakingTicks || !IsDoorClosed)
            return;
        Audio.PlayHit(TargetDoor!.Id);
        TargetDoor.BreakBlock(MapInstance, DoorCell);
    }
}
