using Tessaly.Blocks;
using Tessaly.Foundation;
using Tessaly.World;

namespace Tessaly.Creatures;

/// <summary>Holds the path of a creature, hands its next point to the legs and drops it when it leads nowhere.</summary>
public sealed class PathNavigate(Mob entity, Map map, float pathSearchRange)
{
    private const int ProgressPeriod = 100;
    private const float MinProgress = 1.5f;
    private const int MaxWaterDepth = 17;

    private PathEntity _currentPath;
    private int _totalTicks;
    private int _ticksAtLastPos;
    private Vector3 _lastPosCheck;

    public PathEntity CurrentPath => _currentPath;

    public float Speed { get; private set; }

    /// <summary>A creature under cover takes no path into the sun.</summary>
    public bool IsAvoidSun { get; set; }

    public bool CanPassOpenWoodenDoors { get; set; }

    /// <summary>The creature heads for closed doors too, and may break them.</summary>
    public bool CanPassClosedWoodenDoors { get; set; }

    public bool AvoidsWater { get; set; }

    public bool CanSwim { get; set; }

    public bool NoPath => _currentPath.IsFinished;

    public bool CanNavigate => entity.IsGrounded || (CanSwim && IsInFluid);

    private bool IsInFluid => entity.IsInWater || entity.HandleLavaMovement;

    private PathOptions Options => new(pathSearchRange, CanPassOpenWoodenDoors, CanPassClosedWoodenDoors, AvoidsWater, CanSwim);

    public PathEntity? GetPathToXYZ(Vector3 point) => CanNavigate
        ? map.GetEntityPathToXYZ(entity, Vector3i.RoundToInt(point.X), (int)point.Y, Vector3i.RoundToInt(point.Z), Options)
        : null;

    public PathEntity? GetPathToEntityLiving(LivingEntity target) =>
        CanNavigate ? map.GetPathEntityToEntity(entity, target, Options) : null;

    /// <summary>Without a new path the old one is dropped.</summary>
    public bool TryMoveToXYZ(Vector3 point, float speed) => SetPath(GetPathToXYZ(point), speed);

    /// <summary>Without a new path the old one stays.</summary>
    public bool TryMoveToEntityLiving(LivingEntity target, float speed) =>
        GetPathToEntityLiving(target) is { } path && SetPath(path, speed);

    /// <summary>Follows a path. The one that is being followed already keeps its progress.</summary>
    public bool SetPath(PathEntity? path, float speed)
    {
        if (path is not { } newPath)
        {
            _currentPath = default;
            return false;
        }
        if (!newPath.IsSamePath(_currentPath))
            _currentPath = newPath;
        if (IsAvoidSun)
            RemoveSunnyPath();
        if (_currentPath.PathLength == 0)
            return false;
        Speed = speed;
        BeginProgressPeriod(GetEntityPosition());
        return true;
    }

    public void ClearPathEntity()
    {
        _currentPath = default;
        entity.MoveHelper.Stop();
    }

    /// <summary>The step of a tick.</summary>
    public void OnUpdateNavigation()
    {
        _totalTicks++;
        if (!NoPath && CanNavigate)
            PathFollow();
        if (NoPath)
            return;
        Vector3 waypoint = _currentPath.GetVectorFromIndex(_currentPath.CurrentPathIndex);
        if (waypoint != Vector3.Zero)
            entity.MoveHelper.SetMoveTo(waypoint, Speed);
    }

    private void PathFollow()
    {
        Vector3 position = GetEntityPosition();
        int limit = _currentPath.CurrentPathIndex;
        while (limit < _currentPath.PathLength && _currentPath.GetPathPointFromIndex(limit).Y == (int)position.Y)
            limit++;
        for (int i = _currentPath.CurrentPathIndex; i < limit; i++)
            if (Vector3.Distance(position, _currentPath.GetVectorFromIndex(i)) < entity.Width)
                _currentPath.CurrentPathIndex = i + 1;
        TakeShortcut(position, limit);

        if (_totalTicks - _ticksAtLastPos <= ProgressPeriod)
            return;
        if (Vector3.Distance(position, _lastPosCheck) < MinProgress)
            ClearPathEntity();
        BeginProgressPeriod(position);
    }

    /// <summary>Skips to the farthest point on this level that can be walked to in a straight line.</summary>
    private void TakeShortcut(Vector3 position, int limit)
    {
        for (int i = limit - 1; i > _currentPath.CurrentPathIndex; i--)
        {
            if (!DirectPath.IsDirectPathBetweenPoints(entity, position, _currentPath.GetVectorFromIndex(i)))
                continue;
            _currentPath.CurrentPathIndex = i;
            return;
        }
    }

    private void BeginProgressPeriod(Vector3 position)
    {
        _ticksAtLastPos = _totalTicks;
        _lastPosCheck = position;
    }

    private void RemoveSunnyPath()
    {
        if (map.CanBlockSeeTheSky(entity.Position3i.X, (int)(entity.BoundingBox.MinY + 0.5f), entity.Position3i.Z))
            return;
        for (int i = 0; i < _currentPath.PathLength; i++)
            if (map.CanBlockSeeTheSky(_currentPath.GetPathPointFromIndex(i).MapCell))
                _currentPath.PathLength = i - 1;
    }

    private Vector3 GetEntityPosition() => entity.Position with { Y = GetPathableYPos() };

    /// <summary>The level of the feet, or for a swimmer that of the surface.</summary>
    private int GetPathableYPos()
    {
        if (!entity.IsInWater || !CanSwim)
            return (int)(entity.BoundingBox.MinY + 0.5f);
        int bottom = (int)entity.BoundingBox.MinY;
        Vector3i cell = entity.Position3i;
        for (int depth = 0; depth < MaxWaterDepth; depth++)
        {
            if (map.GetBlockData(cell).Id is not (BlockSet.WATER_ID or BlockSet.STILL_WATER_ID))
                return bottom + depth;
            cell.Y = bottom + depth + 1;
        }
        return bottom;
    }
}
