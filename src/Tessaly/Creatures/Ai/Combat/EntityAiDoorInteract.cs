using Tessaly.Blocks;
using Tessaly.Foundation;

namespace Tessaly.Creatures;

/// <summary>Finds the closed wooden door that a creature has run into, and notices when it has got past it.</summary>
public class EntityAiDoorInteract(Mob entity) : EntityAIBase(TaskMutex.None)
{
    private const float PathReachSqr = 1.5f * 1.5f;
    private bool _hasStoppedDoorInteraction;
    private Vector2 _offsetAtStart;

    protected Mob Owner => entity;

    /// <summary>The cell of the map that was looked at last.</summary>
    protected Vector3i DoorCell { get; private set; }

    protected DoorBlock? TargetDoor { get; private set; }

    private Vector2 OffsetToDoor => new(-DoorCell.X + 0.5f - entity.Position.X, DoorCell.Z + 0.5f - entity.Position.Z);

    public override bool ShouldExecute() =>
        entity is { IsCollidedHorizontally: true, MoveHelper.IsUpdate: true, PathNavigate.CanPassClosedWoodenDoors: true }
        && (FindDoorOnPath() || FindDoorAtBody());

    public override bool ContinueExecuting() => !_hasStoppedDoorInteraction;

    public override void StartExecuting()
    {
        _hasStoppedDoorInteraction = false;
        _offsetAtStart = OffsetToDoor;
    }

    public override void UpdateTask() => _hasStoppedDoorInteraction |= Vector2.Dot(OffsetToDoor, _offsetAtStart) < 0f;

    private bool FindDoorOnPath()
    {
        PathEntity path = entity.PathNavigate.CurrentPath;
        for (int i = 0; i < Math.Min(path.CurrentPathIndex + 2, path.PathLength); i++)
        {
            PathPoint point = path.GetPathPointFromIndex(i);
            if (entity.GetDistanceSqr(point.X, entity.Position.Y, point.Z) <= PathReachSqr && FindDoor(point.MapCell + Vector3i.Up))
                return true;
        }
        return false;
    }

    /// <summary>A panel stands at either wall of its cell, so a body that touches it is in that cell or in the one before.</summary>
    private bool FindDoorAtBody()
    {
        Vector3 knees = entity.NextPosition + new Vector3(0f, 0.5f, 0f);
        Vector3 ahead = entity.Model.SceneObject.Forward * entity.Width;
        return FindDoor(Vector3i.Scene2MapPosition(knees)) || FindDoor(Vector3i.Scene2MapPosition(knees + ahead));
    }

    private bool FindDoor(Vector3i cell)
    {
        DoorCell = cell;
        TargetDoor = MapInstance.GetBlock(cell) is DoorBlock { Id: BlockSet.CLOSED_WOOD_DOOR_ID } door ? door : null;
        return TargetDoor != null;
    }
}
