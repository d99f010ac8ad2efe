using Tessaly.Blocks;

namespace Tessaly.Creatures;

/// <summary>Walks up to the player, through wooden doors if it must, and strikes.</summary>
public sealed class Zombie(MobTemplate template) : EntityMob(template)
{
    protected override byte LootId => BlockSet.ROTTEN_FLESH_ID;

    public override void AttackEntityAsMob(LivingEntity target)
    {
        // A worker may have switched it on already while its object still waits for the main thread.
        if (IsLive)
            StartRoutine(Strike(target));
    }

    protected override void AddTasks()
    {
        PathNavigate.CanPassClosedWoodenDoors = true;
        AddMonsterTasks(
            fleeSpeed: MoveSpeed,
            (3, new EntityAiBreakDoor(this)),
            (4, new EntityAiAttackOnCollide(this, MoveSpeed * 1.5f, findIfCantSeen: false, typeof(Player))));
    }

    /// <summary>The blow lands when the zombie faces the target, even if that has stepped back by then.</summary>
    private IEnumerator<Wait?> Strike(LivingEntity target)
    {
        PlayAttackAnimation();
        yield return Rotate(target.Position);
        PlayAttackSound();
        if (target.IsEntityAlive)
            base.AttackEntityAsMob(target);
    }
}
