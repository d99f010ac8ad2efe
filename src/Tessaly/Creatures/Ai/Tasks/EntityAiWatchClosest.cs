/*
 * Turns the head to one chosen entity for 100 to 139 updates. ShouldExecute rolls the dice first,
 * which spares the search when the roll fails, and leaves its find in ClosestEntity for
 * StartExecuting to hand to HeadRotor. ResetTask clears both, so neither holds on to the entity.
 */
using Tessaly.Foundation;

namespace Tessaly.Creatures;

/// <summary>Now and then follows the player, or the nearest of another kind, with the head for some seconds.</summary>
public sealed class EntityAiWatchClosest(Mob watcher, Type watchedType, float distance) : EntityAIBase(TaskMutex.Look)
{
    private const float Possibility = 0.02f;
    private int _lookTime;

    public LivingEntity? ClosestEntity { get; private set; }

    public override bool ShouldExecute() => Chance.Value < Possibility && (ClosestEntity = FindClosest()) != null;

    public override bool ContinueExecuting() =>
        ClosestEntity is { IsEntityAlive: true } && watcher.GetDistanceSqrToEntity(ClosestEntity) <= distance * distance && _lookTime > 0;

    public override void StartExecuting()
    {
        Logger.Log(Logger.LogComponents.Mobs, "Start EntityAiWatchClosest: ", watcher.SceneObject.Name);
        _lookTime = 100 + Chance.Range(0, 40);
        watcher.HeadRotor.Target = ClosestEntity;
    }

    public override void UpdateTask() => _lookTime--;

    public override void ResetTask() => watcher.HeadRotor.Target = ClosestEntity = null;

    private LivingEntity? FindClosest()
    {
        // The player comes from Player.Instance and must pass a true distance test; other kinds
        // are sought in a box that reaches only 3 blocks up and down.
        if (watchedType == typeof(Player))
            return Player.Instance is { } player && watcher.GetDistanceSqrToEntity(player) < distance * distance ? player : null;
        AABB sight = watcher.BoundingBox.Expand(distance, 3f, distance);
        return MapInstance.FindNearestEntityWithinAABB(watchedType, sight, watcher) as LivingEntity;
    }
}
