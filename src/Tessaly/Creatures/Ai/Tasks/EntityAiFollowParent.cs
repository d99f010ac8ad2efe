/*
 * Sends a child after a grown animal that ShouldExecute picks and stores in _parentAnimal. From
 * then on UpdateTask renews the path at intervals, while ContinueExecuting checks that same adult
 * and looks for no other. ResetTask forgets it, so the next start rests on a new search.
 */
namespace Tessaly.Creatures;

/// <summary>Keeps a child near the nearest grown animal, of whatever kind.</summary>
public sealed class EntityAiFollowParent(AnimalEntity child, float speed) : EntityAIBase(TaskMutex.None)
{
    private const float NearSqr = 3f * 3f;
    private const float FarSqr = 16f * 16f;
    private const int NewPathPeriod = 10;

    private readonly List<Entity> _nearby = [];
    private AnimalEntity? _parentAnimal;
    private int _repeatCountTick;

    public override bool ShouldExecute()
    {
        if (!child.IsChild || FindAdult() is not { } adult || child.GetDistanceSqrToEntity(adult) < NearSqr)
            return false;
        _parentAnimal = adult;
        return true;
    }

    public override bool ContinueExecuting() =>
        _parentAnimal is { IsEntityAlive: true } && child.GetDistanceSqrToEntity(_parentAnimal) is >= NearSqr and <= FarSqr;

    public override void StartExecuting() => _repeatCountTick = 0;

    public override void UpdateTask()
    {
        // The count starts at 0, so the first update sets out at once; after that it runs down
        // from 10, and each tenth update asks for a path.
        if (--_repeatCountTick > 0 || _parentAnimal == null)
            return;
        _repeatCountTick = NewPathPeriod;
        child.PathNavigate.TryMoveToEntityLiving(_parentAnimal, speed);
    }

    public override void ResetTask() => _parentAnimal = null;

    private AnimalEntity? FindAdult()
    {
        MapInstance.GetEntitiesWithinAABB(typeof(AnimalEntity), child.BoundingBox.Expand(8f, 4f, 8f), _nearby);
        AnimalEntity? nearest = null;
        // Skipping children also skips the searcher itself. Of two adults equally far away, the
        // later in the list wins.
        foreach (AnimalEntity other in _nearby)
            if (!other.IsChild && (nearest == null || child.GetDistanceSqrToEntity(other) <= child.GetDistanceSqrToEntity(nearest)))
                nearest = other;
        _nearby.Clear();
        return nearest;
    }
}
