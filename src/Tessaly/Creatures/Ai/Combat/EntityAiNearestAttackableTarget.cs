namespace Tessaly.Creatures;

/// <summary>Picks the player when near, also through walls.</summary>
/// <param name="entity">The hunter.</param>
/// <param name="distance">How near the player has to be.</param>
/// <param name="chance">It looks only once in so many times; 0 for always.</param>
public class EntityAiNearestAttackableTarget(Mob entity, float distance, int chance = 0) : EntityAiTarget(entity, distance)
{
    public override bool ShouldExecute() =>
        (chance <= 0 || Chance.OneIn(chance))
        && Player.Instance is { } player && TaskOwner.GetDistanceSqrToEntity(player) < TargetDistanceSqr;

    public override void StartExecuting() => TaskOwner.AttackTarget = Player.Instance;
}
