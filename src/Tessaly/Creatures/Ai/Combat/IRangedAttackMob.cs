namespace Tessaly.Creatures;

/// <summary>A creature that attacks from afar.</summary>
public interface IRangedAttackMob
{
    void AttackEntityWithRangedAttack(LivingEntity target);
}
