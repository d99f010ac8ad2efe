namespace Tessaly.Creatures;

/// <summary>Hunts the player only while the hunter stands in no more than that light.</summary>
public sealed class EntityAiNearestAttackableTargetByLightLevel(Mob entity, float distance, int lightLevel, int chance = 0)
    : EntityAiNearestAttackableTarget(entity, distance, chance)
{
    private bool IsDark => TaskOwner.Model.GetLight() <= lightLevel;

    public override bool ShouldExecute() => IsDark && base.ShouldExecute();

    public override bool ContinueExecuting() => IsDark && base.ContinueExecuting();
}
