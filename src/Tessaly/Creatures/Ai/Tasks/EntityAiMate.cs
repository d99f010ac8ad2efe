/*
 * Brings two animals together over 60 updates and then tries for a child. ShouldExecute stores the
 * partner, UpdateTask walks to it and counts, and ContinueExecuting gives up when the partner dies
 * or is no longer in love. ResetTask has to zero the count, since no start step does so for the
 * next pair.
 */
namespace Tessaly.Creatures;

/// <summary>Leads an animal in love to another, and lets them have a child after three seconds.</summary>
public sealed class EntityAiMate(AnimalEntity animal, float speed) : EntityAIBase(TaskMutex.None)
{
    private const int CourtingTicks = 60;
    private const float Range = 8f;
    private const float MatingDistance = 3f;

    private readonly List<Entity> _nearby = [];
    private AnimalEntity? _targetMate;
    private int _spawnBabyDelay;

    public override bool ShouldExecute() => animal.IsInLove && (_targetMate = FindMate()) != null;

    public override bool ContinueExecuting() =>
        _targetMate is { IsEntityAlive: true, IsInLove: true } && _spawnBabyDelay < CourtingTicks;

    public override void UpdateTask()
    {
        if (_targetMate is not { } mate)
            return;
        animal.LookHelper.SetLookPositionWithEntity(mate, 10f, 0f);
        animal.PathNavigate.TryMoveToEntityLiving(mate, speed);
        // The 60th update also makes ContinueExecuting false, so the two must by then be less than
        // 3 blocks apart (squared distance under 9), or they part without a child.
        if (++_spawnBabyDelay >= CourtingTicks && animal.GetDistanceSqrToEntity(mate) < MatingDistance * MatingDistance)
            SpawnBaby(mate);
    }

    public override void ResetTask()
    {
        animal.PathNavigate.ClearPathEntity();
        _targetMate = null;
        _spawnBabyDelay = 0;
    }

    private AnimalEntity? FindMate()
    {
        MapInstance.GetEntitiesWithinAABB(typeof(AnimalEntity), animal.BoundingBox.Expand(Range, Range, Range), _nearby);
        AnimalEntity? nearest = null;
        foreach (AnimalEntity other in _nearby)
            if (animal.CanMateWith(other)
                && (nearest == null || animal.GetDistanceSqrToEntity(other) < animal.GetDistanceSqrToEntity(nearest)))
                nearest = other;
        _nearby.Clear();
        return nearest;
    }

    private void SpawnBaby(AnimalEntity mate)
    {
        // When no child is made, neither parent is sent to rest.
        if (animal.CreateChild(mate) is not { } child)
            return;
        child.GrowingAge = AgeableEntity.NewbornAge;
        // The child takes its MetaData from one parent or the other, at even odds.
        child.MetaData = (Chance.OneIn(2) ? animal : mate).MetaData;
        animal.RestAfterBreeding();
        mate.RestAfterBreeding();
    }
}
